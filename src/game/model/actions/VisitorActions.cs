namespace korvo.Logic.QLN;

// Effects that belong to one visitor or space alone, offers to opponents, stars and trades.

public sealed class BankerAction() : QLNActionBase(ActionType.Banker);
public sealed class CaravanAction() : QLNActionBase(ActionType.Caravan);
public sealed class GovernorAction() : QLNActionBase(ActionType.Governor);
public sealed class GuestSpeakerAction() : QLNActionBase(ActionType.GuestSpeaker);
public sealed class HandymanAction() : QLNActionBase(ActionType.Handyman);
public sealed class InnkeeperAction() : QLNActionBase(ActionType.Innkeeper);
public sealed class ManagerAction() : QLNActionBase(ActionType.Manager);
public sealed class MentorAction() : QLNActionBase(ActionType.Mentor);
public sealed class MotivatorAction() : QLNActionBase(ActionType.Motivator);
public sealed class OrganizerAction() : QLNActionBase(ActionType.Organizer);
public sealed class PoliticianAction() : QLNActionBase(ActionType.Politician);
public sealed class QueenAction() : QLNActionBase(ActionType.Queen);
public sealed class SwindlerAction() : QLNActionBase(ActionType.Swindler);
public sealed class VendorAction() : QLNActionBase(ActionType.Vendor);
public sealed class VolunteerCrewAction() : QLNActionBase(ActionType.VolunteerCrew);
public sealed class WeddingPartyAction() : QLNActionBase(ActionType.WeddingParty) { public int MaxAmount; }

public sealed class TastingRoomAction() : QLNActionBase(ActionType.TastingRoom);
public sealed class PlaceOrMoveStarAction() : QLNActionBase(ActionType.PlaceOrMoveStar);
public sealed class TradeOneForOneAction() : QLNActionBase(ActionType.TradeOneForOne);

/// <summary>Offers a step to every opponent; the matching end rewards the card's player for the answers.</summary>
public sealed class RewardForOpponentActionStart() : QLNActionBase(ActionType.RewardForOpponentActionStart)
{
    public QLNActionBase OpponentAction = null!;
    public bool CanDoActionSelf;
}

public sealed class RewardForOpponentActionEnd() : QLNActionBase(ActionType.RewardForOpponentActionEnd)
{
    public int LiraAward;                   // these three for each opponent who took the step
    public int ScoreAward;
    public int GreenOrYellowAward;          // draws of a vine or summer visitor card
    public int ScoreAwardRefusal;           // for each opponent who refused
    public int MaxTimes;                    // most takers rewarded; 0 or less: all
}

public sealed class InnkeeperWorkerAction() : QLNActionBase(ActionType.InnkeeperWorker)
{
    public List<Guid> AllowedOpponents = null!;
    public Guid victimPlayerId;
}

public sealed class ChooseWinterOverSummerAction() : QLNActionBase(ActionType.ChooseWinterOverSummer)
{
    public Guid victimPlayerId;
}
