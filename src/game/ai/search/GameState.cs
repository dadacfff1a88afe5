/*
 * Names the kind of decision that goes with each Decide call of IQLNAI; the opening book, the
 * search and MoveText branch on it to treat some decisions specially, such as a worker placement.
 */
namespace korvo.Logic.QLN.AI;

/// <summary>What a player is asked to decide.</summary>
public enum GameState
{
    BuildStructure, EndTurn, FillOrder, HarvestAction, MakeWine, Optional, PlaceWorker, SelectOpponents, SelectNumberOfOpponents,
    Plant, PlayVisitor, SelectAction, SelectBuySellField, SelectDiscards, SelectGrapesToDiscard, SelectGrapesToSell, SelectGrapeToEarn,
    SelectTwoActions, SelectVinesToSwitch, SelectVineToUproot, SelectWineToAge, SelectWineToDiscard, SelectWorkerToRetrieve,
    SelectMama, SelectPapa, SelectBothParents, WakeUpChart, PlaceOrMoveStar, SelectWineTokenToSell, SelectCardToDraft,
    ChooseStructureCardLocation, ChooseWorkerType, DestroyStructure, SelectSpecificWinesToAge,
}
