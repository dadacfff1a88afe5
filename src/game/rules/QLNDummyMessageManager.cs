namespace korvo.Logic.QLN;

/// <summary>A port that ignores everything, for games that nobody watches. Others override what they need.</summary>
public class QLNDummyMessageManager : IQLNMessageManager
{
    public virtual void InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) { }
    public virtual void InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) { }
    public virtual void InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) { }
    public virtual void InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) { }
    public virtual void InteractionDestroyStructure(Guid playerId) { }
    public virtual void InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) { }
    public virtual void InteractionOracle(Guid playerId, CardType thisType) { }
    public virtual void InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) { }
    public virtual void InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) { }
    public virtual void InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) { }
    public virtual void InteractionSelectCardToDraft(Guid playerId) { }
    public virtual void InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) { }
    public virtual void InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) { }
    public virtual void InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) { }
    public virtual void InteractionEndTurn(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) { }
    public virtual void InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) { }
    public virtual void InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) { }
    public virtual void InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) { }
    public virtual void InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) { }
    public virtual void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) { }
    public virtual void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) { }
    public virtual void InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) { }
    public virtual void InteractionHarvestAction(Guid playerId, SpecificCardType fromcard) { }
    public virtual void InteractionMakeWine(Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) { }
    public virtual void InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) { }
    public virtual void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) { }
    public virtual void InteractionSelectOpponents(
        Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) { }
    public virtual void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) { }
    public virtual void InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) { }
    public virtual void InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) { }
    public virtual void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) { }

    public virtual void RequestCompleteBoolean(Guid playerId, bool boolean) { }
    public virtual void RequestCompleteInteger(Guid playerId, int integer) { }
    public virtual void RequestCompleteIntegerList(Guid playerId, List<int> list) { }
    public virtual void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2) { }
    public virtual void RequestEndTurn(Guid playerId) { }
    public virtual void RequestPromptUndo(Guid playerId) { }

    public virtual void DisplayDestroyStructure(Guid playerId, int index, SpecificCardType specificCardType) { }
    public virtual void DisplayChooseWorkerType(Guid playerId, WorkerType workerType, bool usableNow) { }
    public virtual void DisplayAITakeover(Guid surrenderid) { }
    public virtual void DisplayPlayerTurnEnded(Guid playerId) { }
    public virtual void DisplayVictory(List<Guid> scoreorder) { }
    public virtual void DisplayStartTutorial(int tutorialIndex) { }
    public virtual void DisplayParentCards(Guid activeplayerId, ParentCardType mamacard, ParentCardType papacard, bool innkeeperOverride) { }
    public virtual void DisplayRefreshWorkers(Guid playerId, int normalWorkersCount) { }
    public virtual void DisplayChangeCurrentPlayer(Guid newPlayerId) { }
    public virtual void DisplayClearWakeUpChart() { }
    public virtual void DisplayGetTemporaryWorker(Guid playerId) { }
    public virtual void DisplayWakeUpChartPlacement(Guid playerId, int selectedindex) { }
    public virtual void DisplayEarnLira(Guid playerId, int amount) { }
    public virtual void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards) { }
    public virtual void DisplayEarnScore(Guid playerId, int amount) { }
    public virtual void DisplayGamePhase(GamePhase gamePhase) { }
    public virtual void DisplayPassed(Guid playerId) { }
    public virtual void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites) { }
    public virtual void DisplayAgeSingleWine(Guid playerId, WineType wineType, int wineValue) { }
    public virtual void DisplayAgeWines(Guid playerId, bool[] redWines, bool[] whiteWines, bool[] blushWines, bool[] sparklingWines) { }
    public virtual void DisplayBuildStructure(Guid playerId, StructureType structureType) { }
    public virtual void DisplayBuySellField(Guid playerId, int fieldId, bool bought) { }
    public virtual void DisplayChangeResidualPayment(Guid playerId, int amount, int from) { }
    public virtual void DisplayDiscardCards(Guid playerId, List<SpecificCardType> cardTypes, List<int> indexes) { }
    public virtual void DisplayDiscardCrushed(Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues) { }
    public virtual void DisplayDiscardWine(Guid playerId, WineType wineType, int value) { }
    public virtual void DisplayDrawParents(Guid playerId, ParentCardType mamaCard, ParentCardType papaCard, bool innkeeperOverride) { }
    public virtual void DisplayEarnCrushed(Guid playerId, CrushedType crushedType, int value, int actualValue) { }
    public virtual void DisplaySignalEarnLiraPerCardInHand(Guid playerId) { }
    public virtual void DisplaySignalEarnScoreForDifferentVineTypes(Guid playerId) { }
    public virtual void DisplayEarnWine(Guid playerId, WineType wineType, int value, int actualValue) { }
    public virtual void DisplayGiveTour(Guid playerId, int amount, bool usetasingroom) { }
    public virtual void DisplayFieldHarvested(Guid playerId, int fieldId) { }
    public virtual void DisplayMakeWine(
        Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues, int wineValue, WineType winetype, bool ignoreCellar, bool supervisor) { }
    public virtual void DisplayPlacedWorker(Guid playerId, int fromindex, ActionSpaceType actiontype, int toindex) { }
    public virtual void DisplayPlant(
        Guid playerId, SpecificCardType cardType, int fieldid, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) { }
    public virtual void DisplayRetrieveWorker(Guid playerId, ActionSpaceType currentActionSpace, int workerIndex, bool extraWorker) { }
    public virtual void DisplaySelectAction(Guid playerId, int actionselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    public virtual void DisplaySelectTwoActions(
        Guid playerId, List<int> actionsselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    public virtual void DisplaySellGrapes(Guid playerId, List<int> redGrapes, List<int> whiteGrapes, int earnedLira) { }
    public virtual void DisplayStealCard(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType specificCardType, int cardIndex) { }
    public virtual void DisplaySuffleDiscard(CardType cardType) { }
    public virtual void DisplaySwitchVines(Guid playerId, int field1, int index1, int field2, int index2) { }
    public virtual void DisplayTrainWorker(Guid playerId, int discount, bool usableNow) { }
    public virtual void DisplayUpgradeCellar(Guid playerId, bool tolarge, int discount) { }
    public virtual void DisplayResidualPayment(Guid playerId, int residualPayment) { }
    public virtual void DisplayPlayedVisitor(Guid playerId, SpecificCardType specificCardType) { }
    public virtual void DisplayRemoveAllWorkers(Guid onlyThisPlayer) { }
    public virtual void DisplayCardDrawWarning(Guid playerId) { }
    public virtual void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction) { }
    public virtual void DisplayPlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex) { }
    public virtual void DisplayActivatedMessenger(Guid playerId, ActionSpaceType actionSpaceType, int index) { }
    public virtual void DisplayNoLegalActions(Guid playerId) { }
    public virtual void DisplayPaySoldato(Guid payingPlayerId, Guid soldatoPlayerId, ActionSpaceType actionSpaceType) { }

    public virtual void DisplayRemoveAllWorkers() { }
    public virtual void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) { }
}
