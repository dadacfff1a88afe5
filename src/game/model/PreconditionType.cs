/*
 * Gives each precondition record class the number that tells it apart, one value to one class.
 */
namespace korvo.Logic.QLN;

/// <summary>The kinds of tests that guard a step.</summary>
public enum PreconditionType
{
    /// <summary>
    /// The first name of each row is pinned and the rest count on. A sixth name in this row would
    /// silently share 5 with CanBuildSpecificStructure, so new kinds go at the end.
    /// </summary>
    CanPlayQueen = 0, MinLira, MinScore, MinResidual, CanBuildAnyStructure,
    CanBuildSpecificStructure = 5, CanBuildThenPlant, CanBuildOrPlant, HasCardType, HasWine,
    HasStructure = 10, CanPlantSpecificVine, CanPlantAnyVine, CanHarvest, CanHarvestOrMakeWine,
    CanSwitchVines = 15, CanMakeWine, CanFulfilSpecificOrder, CanFulfilAnyOrder, CanBuySellField,
    DiscardPilesHaveCards = 20, HasCrushed, HasMinCards, HasMinWorkers, CanSellGrapeBuySellField,
    CanPlaySeasonalVisitor = 25, CanUproot, CanUpgradeCellar, IsOrIsNotSeason, HasAvailableWorker,
    HasRetrievableWorker = 30, CanTrain, CanSellGrape, CanTradeOneForOne, HasSpaceForStructureCard,
    LogicalOr = 35, CanDoActionSpaceAfterRetrieving, CanDoActionSpaceAfterPayingLira, CanDestroyStructureCard, HasStar,
}
