/*
 * Checks two answers of an action space: whether a worker may be placed in a given slot, and which
 * slot is proposed to the player. The tests write workers straight into the slot arrays and then
 * ask the space, without playing a turn. Slots count from 0. For a placement, -1 means a place
 * beyond the numbered slots, which Gain1Coin gives to a Normal worker and which a Grande can take
 * where the slots are full.
 */
using static korvo.Logic.QLN.ActionSpaceType;
using static korvo.Logic.QLN.GamePhase;
using static korvo.Logic.QLN.WorkerType;

namespace korvo.Logic.QLN.Tests;

public class ActionSpaceTests
{
    /// <summary>
    /// The planner flag turns the season rule round: in summer a Normal worker enters
    /// S_BuildStructure only without it and W_TrainAWorker only with it. A Messenger reaches the
    /// winter space without the flag, but in slot 0 and not at -1. A Traveler may go back to a
    /// summer space in winter if the slot is free.
    /// </summary>
    [Theory]
    [InlineData(SummerPhase, Normal,    S_BuildStructure,  0, false, true)]
    [InlineData(SummerPhase, Normal,    S_BuildStructure,  1, false, false)]    // two players use one slot
    [InlineData(SummerPhase, Normal,    S_BuildStructure,  0, true,  false)]
    [InlineData(SummerPhase, Normal,    S_DrawVineCard,    0, false, false)]
    [InlineData(SummerPhase, Normal,    S_DrawVineCard,   -1, false, false)]
    [InlineData(SummerPhase, Grande,    S_DrawVineCard,   -1, false, true)]
    [InlineData(SummerPhase, Chef,      S_DrawVineCard,    0, false, true)]
    [InlineData(SummerPhase, Chef,      S_GiveATour,       0, false, false)]    // the player's own worker
    [InlineData(SummerPhase, Chef,      S_PlantVines,      0, false, false)]    // another chef
    [InlineData(SummerPhase, Normal,    Gain1Coin,        -1, false, true)]
    [InlineData(SummerPhase, Normal,    Gain1Coin,        -1, true,  false)]
    [InlineData(SummerPhase, Normal,    W_TrainAWorker,    0, false, false)]
    [InlineData(SummerPhase, Normal,    W_TrainAWorker,    0, true,  true)]
    [InlineData(SummerPhase, Messenger, W_TrainAWorker,    0, false, true)]
    [InlineData(SummerPhase, Messenger, W_TrainAWorker,   -1, false, false)]
    [InlineData(WinterPhase, Normal,    S_BuildStructure,  0, false, false)]
    [InlineData(WinterPhase, Traveler,  S_BuildStructure,  0, false, true)]
    [InlineData(WinterPhase, Traveler,  S_BuildStructure,  0, true,  false)]
    [InlineData(WinterPhase, Traveler,  S_DrawVineCard,    0, false, false)]
    [InlineData(WinterPhase, Traveler,  S_BuildStructure, -1, false, false)]
    public void WorkersGoWhereSeasonSlotAndKindAllow(GamePhase phase, WorkerType worker, ActionSpaceType space, int slot, bool planner, bool allowed)
    {
        var game = new RulesFixture(phase: phase);
        // These three occupants decide the rows for their spaces: a Chef may enter over another
        // player's Normal worker, but neither over a worker of his own player nor over another
        // Chef.
        game.Space(S_DrawVineCard).WorkerFields[0] = new Worker { Owner = game[1].Id };
        game.Space(S_GiveATour).WorkerFields[0] = new Worker { Owner = game[0].Id };
        game.Space(S_PlantVines).WorkerFields[0] = new Worker { Owner = game[1].Id, WorkerType = Chef };

        Assert.Equal(allowed, game.Space(space).CanPlaceInSpot(game.Game, slot, game[0], worker, planner));
    }

    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(1, 1, true)]
    [InlineData(0, 1, false)]       // the player's own
    public void ASoldatoOpensTheSpaceToOthersWhoCanPayHim(int owner, int lira, bool allowed)
    {
        var game = new RulesFixture(specialWorkers: [Soldato, Chef]);
        var tour = game.Space(S_GiveATour);
        tour.WorkerFields[0] = new Worker { Owner = game[owner].Id, WorkerType = Soldato };
        game[0].Lira = lira;

        // A Normal worker is otherwise refused at -1 here, so the one allowed case rests on the
        // other player's Soldato and the one lira to pay him.
        Assert.Equal(allowed, tour.CanPlaceInSpot(game.Game, -1, game[0], Normal, false));
    }

    /// <summary>
    /// Each array runs parallel to the three slots. One bonus gives its own slot, two ordinary ones
    /// give -1, and PlaceOrMoveStarAction wins over EarnLiraAction, hence slot 2 in the last row.
    /// </summary>
    public static TheoryData<QLNActionBase?[]?, int> Bonuses => new()
    {
        { null, 0 },
        { [null, null, null], 0 },
        { [null, new EarnLiraAction(), null], 1 },
        { [new EarnLiraAction(), new DrawAction(), null], -1 },
        { [new EarnLiraAction(), null, new PlaceOrMoveStarAction()], 2 },
    };

    /// <summary>
    /// The rows hold action objects, which xUnit can't turn into text for its test list, so they
    /// are read only when the test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Bonuses), DisableDiscoveryEnumeration = true)]
    public void TheOnlyBonusOrTheSpecialOneIsProposed(QLNActionBase?[]? bonuses, int slot)
    {
        var game = new RulesFixture(5);
        // The space belongs to no board; its three empty slots match the three bonuses, so only
        // the bonuses decide.
        var space = new ActionSpace { Season = Season.Summer, WorkerFields = new Worker?[3], BonusOnlyActions = bonuses };

        Assert.Equal(slot, space.GetSuggestedSlot(game.Game, game[0], Normal, false));
    }
}
