/*
 * Numbers the steps of the rules from 0 to 94, without a gap or a duplicate. The value written at
 * each fifth member pins the count there, so a slip inside one run cannot shift the members behind
 * the next pin. Renaming a member leaves its number alone; moving one does not.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>The kinds of steps the rules run. Saved games and turn steps hold the numbers, as with every enumeration of the model.</summary>
public enum ActionType
{
    /// <summary>
    /// Optional is also what an ActionType field holds until it is set, since 0 is the default of
    /// an enumeration.
    /// </summary>
    Optional = 0, [NoComplete] Continue, [NoComplete] StartGame, [NoComplete] ScoringAndEndGame, [NoComplete] StartSpring,
    [NoComplete] StartSummer = 5, [NoComplete] StartFall, [NoComplete] StartWinter, [NoComplete] StartEndOfYear, [NoComplete] PlayerTurn,
    /// <summary>
    /// Members without a value count on from the pin: Draw is 11, PlayVisitor 12. Taking out Draw
    /// would turn a stored 12 into BuildStructure. One member too many in this run would get 15
    /// like TastingRoom, and C# accepts such a duplicate silently.
    /// </summary>
    Discard = 10, [NoComplete] Draw, PlayVisitor, BuildStructure, NotUsed,
    TastingRoom = 15, RewardForOpponentActionStart, RewardForOpponentActionEnd, TakeFromDiscard, Plant,
    PromptUndo = 20, Harvest, MakeWine, [NoComplete] TrainWorker, FillOrder,
    SelectAction = 25, [NoComplete] EarnLiraForEmptyFields, [NoComplete] GainScoreForPlantedFields, [NoComplete] EarnLira, [NoComplete] EarnScore,
    [NoComplete] EarnWine = 30, DiscardWine, Uproot, DiscardCrushed, EarnCrushed,
    SwitchVines = 35, [NoComplete] EarnScoreForStructures, [NoComplete] EarnScoreForPlantedFields,
    [NoComplete] ChangeResidualPayment, [NoComplete] EarnScoreForDifferentVineTypes,
    RetrieveWorker = 40, Organizer, [NoComplete] EarnScoreForForeignWorkers, [NoComplete] EarnLiraPerCardInHand, [NoComplete] EarnScoreForWorkerTotal,
    [NoComplete] EarnScorePerWineOfType = 45, SelectTwoActions, [NoComplete] EarnScoreForStructureAmount, Manager, Caravan,
    SellGrapes = 50, BuySellFields, Banker, Vendor, Handyman,
    [NoComplete] EarnScoreForVinesTotal = 55, Swindler, VolunteerCrew, WeddingParty, [NoComplete] AgeWines,
    [NoComplete] AgeCrushed = 60, [NoComplete] UpgradeCellar, Queen, AgeOneWine, Mentor,
    [NoComplete] BuildSpecificStructure = 65, [NoComplete] Politician, Innkeeper, Motivator, Governor,
    GuestSpeaker = 70, [NoComplete] ShuffleDiscard, [NoComplete] ChangePlayer, [NoComplete] DrawParents, WakeUpChart,
    EndTurn = 75, PlaceWorker, [NoComplete] ResidualPayment, [NoComplete] CheckVictory, [NoComplete] RetrieveAllWorkers,
    PlaceOrMoveStar = 80, TradeOneForOne, SellWineToken, InnkeeperWorker, AddTrigger,
    RemoveTrigger = 85, AgeSpecificWines, ChooseWorkerType, ChooseStructureCardLocation, DraftCards,
    /// <summary>
    /// The last number is 94, so a new kind appended here gets 95 and disturbs no stored number.
    /// </summary>
    PassDraftCards = 90, DestroyStructure, Oracle, StealCard, ChooseWinterOverSummer,
}
