namespace korvo.Logic.QLN;

/// <summary>The kinds of steps the rules run. Saved games and turn steps hold the numbers, as with every enumeration of the model.</summary>
public enum ActionType
{
    Optional = 0, Continue, StartGame, ScoringAndEndGame, StartSpring,
    StartSummer = 5, StartFall, StartWinter, StartEndOfYear, PlayerTurn,
    Discard = 10, Draw, PlayVisitor, BuildStructure, NotUsed,
    TastingRoom = 15, RewardForOpponentActionStart, RewardForOpponentActionEnd, TakeFromDiscard, Plant,
    PromptUndo = 20, Harvest, MakeWine, TrainWorker, FillOrder,
    SelectAction = 25, EarnLiraForEmptyFields, GainScoreForPlantedFields, EarnLira, EarnScore,
    EarnWine = 30, DiscardWine, Uproot, DiscardCrushed, EarnCrushed,
    SwitchVines = 35, EarnScoreForStructures, EarnScoreForPlantedFields, ChangeResidualPayment, EarnScoreForDifferentVineTypes,
    RetrieveWorker = 40, Organizer, EarnScoreForForeignWorkers, EarnLiraPerCardInHand, EarnScoreForWorkerTotal,
    EarnScorePerWineOfType = 45, SelectTwoActions, EarnScoreForStructureAmount, Manager, Caravan,
    SellGrapes = 50, BuySellFields, Banker, Vendor, Handyman,
    EarnScoreForVinesTotal = 55, Swindler, VolunteerCrew, WeddingParty, AgeWines,
    AgeCrushed = 60, UpgradeCellar, Queen, AgeOneWine, Mentor,
    BuildSpecificStructure = 65, Politician, Innkeeper, Motivator, Governor,
    GuestSpeaker = 70, ShuffleDiscard, ChangePlayer, DrawParents, WakeUpChart,
    EndTurn = 75, PlaceWorker, ResidualPayment, CheckVictory, RetrieveAllWorkers,
    PlaceOrMoveStar = 80, TradeOneForOne, SellWineToken, InnkeeperWorker, AddTrigger,
    RemoveTrigger = 85, AgeSpecificWines, ChooseWorkerType, ChooseStructureCardLocation, DraftCards,
    PassDraftCards = 90, DestroyStructure, Oracle, StealCard, ChooseWinterOverSummer,
}
