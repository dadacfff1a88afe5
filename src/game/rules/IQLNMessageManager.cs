/*
 * Carries questions and news from the rules to whatever shows or plays a game, and lists the forms
 * in which answers come back. A step that needs a decision is asked through the port; the answer
 * then lies in RoundDescription, where a Complete method checks and applies it before a Display
 * call reports the result. Offers holds the shape that a person's answer must have, so the two
 * change together. Methods with an empty body are optional: if a parameter changes here, an
 * implementation with the old signature still compiles as an unrelated method and is no longer
 * called. Those without a body must be implemented.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN;

/// <summary>
/// All that the rules tell the world. A request for a decision is the last thing the engine does, so an implementation
/// may answer from inside the call; arguments that are kept beyond the call must be copied. What a port doesn't declare, it ignores.
/// </summary>
public interface IQLNMessageManager : IMessageManagerBase
{
    // A player must decide something.
    void InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) { }
    void InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) { }
    void InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) { }
    /// <summary>
    /// For a DiscardAction, Offers takes only a list with exactly as many entries as the action's
    /// Amount.
    /// </summary>
    void InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) { }
    /// <summary>
    /// The answer is a flat list of type and value pairs. Offers looks at each second number and
    /// refuses a grape below the action's MinValue: with a minimum of 3, a pair ending in 2 fails.
    /// </summary>
    void InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) { }
    /// <summary>
    /// The answer holds type and value pairs for one to maxCount wines. An empty list, an odd
    /// length or the same wine named twice raises a RuleException.
    /// </summary>
    void InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) { }
    void InteractionDestroyStructure(Guid playerId) { }
    void InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) { }
    void InteractionOracle(Guid playerId, CardType thisType) { }
    /// <summary>
    /// The answer is two numbers, of which Offers checks the first: it may be -1 but nothing lower.
    /// </summary>
    void InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) { }
    void InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) { }
    void InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) { }
    void InteractionSelectCardToDraft(Guid playerId) { }
    void InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) { }
    void InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) { }
    void InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) { }
    void InteractionEndTurn(Guid playerId, SpecificCardType fromcard) { }
    void InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) { }
    /// <summary>
    /// The answer is worker, space type and slot. The worker is an index into AvailableWorkers; a
    /// negative one means passing, and then both others must be -1. Slots run from -1, beside the
    /// slots, to 2. With a worker, type -1 is read as the player's own yoke.
    /// </summary>
    void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) { }
    /// <summary>
    /// Of the three numbers in the answer, the first is the space type and the third an index. On
    /// the player's own vineyard, Offers takes only -1 or 0 for that index.
    /// </summary>
    void InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) { }
    /// <summary>
    /// Answered with two lists, of which one may be empty but not both, although the rules
    /// themselves accept a sale of nothing.
    /// </summary>
    void InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) { }
    /// <summary>
    /// The answer is an index into actions, so the order of the list must be kept when it is shown.
    /// Offers wants the chosen step to meet its preconditions; if no step in the list does, it lets
    /// any index through, because the step is then skipped.
    /// </summary>
    void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) { }
    /// <summary>
    /// Answered with a list of indexes into actions. Each must point to a step that can be done,
    /// unless none can.
    /// </summary>
    void InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) { }
    void InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) { }
    void InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) { }
    void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) { }
    void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) { }
    /// <summary>
    /// The answer begins with the card's index in the hand. It either ends there or goes on with
    /// two numbers for each wine of the order, so an order for two wines takes 1 or 5 numbers.
    /// </summary>
    void InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) { }
    /// <summary>
    /// Answered with one number, which Offers passes to PreconditionController.CanHarvest.
    /// </summary>
    void InteractionHarvestAction(Guid playerId, SpecificCardType fromcard) { }
    /// <summary>
    /// Grapes come as type and value pairs, and an odd length means that a last number, 0 or 1, is
    /// the charmat flag: two grapes take 4 numbers, or 5 with the flag. Offers also works out the
    /// resulting wine and refuses it if the cellar has no room up to its value.
    /// </summary>
    void InteractionMakeWine(Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) { }
    void InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) { }
    /// <summary>
    /// The answer is the card's index in the whole hand, not among the visitors only. Cards of
    /// another type count as steps that can't be done.
    /// </summary>
    void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) { }
    void InteractionSelectOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) { }
    void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) { }
    void InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) { }
    void InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) { }
    void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) { }

    // A player's answer. The engine never calls these; each implementation takes them to the rules in its own way.
    void RequestCompleteBoolean(Guid playerId, bool boolean);
    /// <summary>
    /// What the number means depends on the step being completed, for instance an index into the
    /// offered actions or into the hand.
    /// </summary>
    void RequestCompleteInteger(Guid playerId, int integer);
    /// <summary>
    /// The list is flat and bare, so its length and order are all that tell the parts of an answer
    /// apart.
    /// </summary>
    void RequestCompleteIntegerList(Guid playerId, List<int> list);
    /// <summary>
    /// Used where one answer has two parts, as in a sale of grapes.
    /// </summary>
    void RequestCompleteIntegerList2(Guid playerId, List<int> list, List<int> list2);
    void RequestEndTurn(Guid playerId);
    void RequestPromptUndo(Guid playerId);

    // Something has changed; the game already holds the new state.
    void DisplayDestroyStructure(Guid playerId, int index, SpecificCardType specificCardType) { }
    void DisplayChooseWorkerType(Guid playerId, WorkerType workerType, bool usableNow) { }
    /// <summary>
    /// Hides the member of the same name in the base interface and has no default. One public
    /// method with this signature implements both.
    /// </summary>
    new void DisplayAITakeover(Guid surrenderid);
    void DisplayPlayerTurnEnded(Guid playerId) { }
    void DisplayVictory(List<Guid> scoreorder) { }
    void DisplayStartTutorial(int tutorialIndex) { }
    void DisplayParentCards(Guid activeplayerId, ParentCardType mamacard, ParentCardType papacard, bool innkeeperOverride) { }
    void DisplayRefreshWorkers(Guid playerId, int normalWorkersCount) { }
    void DisplayChangeCurrentPlayer(Guid newPlayerId) { }
    void DisplayClearWakeUpChart() { }
    void DisplayGetTemporaryWorker(Guid playerId) { }
    void DisplayWakeUpChartPlacement(Guid playerId, int selectedindex) { }
    void DisplayEarnLira(Guid playerId, int amount) { }
    void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards) { }
    void DisplayEarnScore(Guid playerId, int amount) { }
    void DisplayGamePhase(GamePhase gamePhase) { }
    void DisplayPassed(Guid playerId) { }
    void DisplayPassedUnasked(Guid playerId) { }
    /// <summary>
    /// Despite the parameter names, both arrays are full copies of the tracks after ageing, indexed
    /// by value, not just the grapes that moved.
    /// </summary>
    void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites) { }
    /// <summary>
    /// Here wineValue is the value before the step. A wine that ages twice from 4 is reported with
    /// 4 and then with 5.
    /// </summary>
    void DisplayAgeSingleWine(Guid playerId, WineType wineType, int wineValue) { }
    /// <summary>
    /// Sent once for the whole cellar, even if no wine could move. The arrays are copies of the new
    /// tracks, indexed by value.
    /// </summary>
    void DisplayAgeWines(Guid playerId, bool[] redWines, bool[] whiteWines, bool[] blushWines, bool[] sparklingWines) { }
    void DisplayBuildStructure(Guid playerId, StructureType structureType) { }
    void DisplayBuildStructureCard(Guid playerId, SpecificCardType structure) { }
    void DisplayBuySellField(Guid playerId, int fieldId, bool bought) { }
    void DisplayChangeResidualPayment(Guid playerId, int amount, int from) { }
    void DisplayDiscardCards(Guid playerId, List<SpecificCardType> cardTypes, List<int> indexes) { }
    void DisplayDiscardCrushed(Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues) { }
    void DisplayDiscardWine(Guid playerId, WineType wineType, int value) { }
    void DisplayDrawParents(Guid playerId, ParentCardType mamaCard, ParentCardType papaCard, bool innkeeperOverride) { }
    void DisplayEarnCrushed(Guid playerId, CrushedType crushedType, int value, int actualValue) { }
    void DisplaySignalEarnLiraPerCardInHand(Guid playerId) { }
    void DisplaySignalEarnScoreForDifferentVineTypes(Guid playerId) { }
    void DisplayEarnWine(Guid playerId, WineType wineType, int value, int actualValue) { }
    void DisplayGiveTour(Guid playerId, int amount, bool usetasingroom) { }
    void DisplayUproot(Guid playerId, int vines) { }
    void DisplayFieldHarvested(Guid playerId, int fieldId) { }
    void DisplayMakeWine(
        Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues, int wineValue, WineType winetype, bool ignoreCellar, bool supervisor) { }
    void DisplayPlacedWorker(Guid playerId, int fromindex, ActionSpaceType actiontype, int toindex) { }
    void DisplayPlant(
        Guid playerId, SpecificCardType cardType, int fieldid, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) { }
    void DisplayRetrieveWorker(Guid playerId, ActionSpaceType currentActionSpace, int workerIndex, bool extraWorker) { }
    void DisplaySelectAction(Guid playerId, int actionselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    void DisplaySelectTwoActions(Guid playerId, List<int> actionsselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    void DisplaySellGrapes(Guid playerId, List<int> redGrapes, List<int> whiteGrapes, int earnedLira) { }
    void DisplayStealCard(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType specificCardType, int cardIndex) { }
    void DisplaySuffleDiscard(CardType cardType) { }
    void DisplaySwitchVines(Guid playerId, int field1, int index1, int field2, int index2) { }
    void DisplayTrainWorker(Guid playerId, int discount, bool usableNow) { }
    void DisplayUpgradeCellar(Guid playerId, bool tolarge, int discount) { }
    void DisplayResidualPayment(Guid playerId, int residualPayment) { }
    void DisplayPlayedVisitor(Guid playerId, SpecificCardType specificCardType) { }
    /// <summary>
    /// An overload without the player exists in QLNDummyMessageManager, but it doesn't implement
    /// this one.
    /// </summary>
    void DisplayRemoveAllWorkers(Guid onlyThisPlayer) { }
    void DisplayCardDrawWarning(Guid playerId) { }
    void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction) { }
    void DisplayPlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex) { }
    void DisplayActivatedMessenger(Guid playerId, ActionSpaceType actionSpaceType, int index) { }
    void DisplayNoLegalActions(Guid playerId) { }
    void DisplayPaySoldato(Guid payingPlayerId, Guid soldatoPlayerId, ActionSpaceType actionSpaceType) { }
}
