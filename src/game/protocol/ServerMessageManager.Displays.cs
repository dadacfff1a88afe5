/*
 * Takes the notices by which the rules tell what has happened in a game, and does nothing with
 * them. The methods neither read nor change state and don't call one another, so their order has
 * no effect here. Whatever a notice reports must therefore be done to the game by the rules
 * themselves; a change made only in a display method would be missing on the server. The part of
 * this class that does act is the one with the questions, where computers give their answers.
 */
namespace korvo.Logic.QLN;

/// <summary>Nothing is shown on the server, and nothing of it is sent: every client runs the rules itself.</summary>
public partial class ServerMessageManager
{
    public void DisplayDestroyStructure(Guid playerId, int index, SpecificCardType specificCardType) { }
    public void DisplayChooseWorkerType(Guid playerId, WorkerType workerType, bool usableNow) { }
    /// <summary>
    /// No clock is touched here; due times and quotas are kept in the game's MetaGameInfos.
    /// </summary>
    public void DisplayPlayerTurnEnded(Guid playerId) { }
    /// <summary>
    /// The order of the players is dropped, so no result is stored or rated from here.
    /// </summary>
    public void DisplayVictory(List<Guid> scoreorder) { }
    public void DisplayStartTutorial(int tutorialIndex) { }
    public void DisplayParentCards(Guid activeplayerId, ParentCardType mamacard, ParentCardType papacard, bool innkeeperOverride) { }
    public void DisplayRefreshWorkers(Guid playerId, int normalWorkersCount) { }
    /// <summary>
    /// Whose move it is has to be read from the game, as OnlineGame.Awaited does, and not gathered
    /// from these calls.
    /// </summary>
    public void DisplayChangeCurrentPlayer(Guid newPlayerId) { }
    public void DisplayClearWakeUpChart() { }
    public void DisplayGetTemporaryWorker(Guid playerId) { }
    public void DisplayWakeUpChartPlacement(Guid playerId, int selectedindex) { }
    public void DisplayEarnLira(Guid playerId, int amount) { }
    /// <summary>
    /// The cards drawn are named in the list, yet needn't be sent: a client that runs the same
    /// messages from the same seed draws the same ones.
    /// </summary>
    public void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards) { }
    /// <summary>
    /// The amount isn't added up here. CreateCompactGameState, for one, reads the score from the
    /// player in the game.
    /// </summary>
    public void DisplayEarnScore(Guid playerId, int amount) { }
    public void DisplayGamePhase(GamePhase gamePhase) { }
    public void DisplayPassed(Guid playerId) { }
    public void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites) { }
    public void DisplayAgeSingleWine(Guid playerId, WineType wineType, int wineValue) { }
    public void DisplayAgeWines(Guid playerId, bool[] redWines, bool[] whiteWines, bool[] blushWines, bool[] sparklingWines) { }
    public void DisplayBuildStructure(Guid playerId, StructureType structureType) { }
    public void DisplayBuySellField(Guid playerId, int fieldId, bool bought) { }
    public void DisplayChangeResidualPayment(Guid playerId, int amount, int from) { }
    public void DisplayDiscardCards(Guid playerId, List<SpecificCardType> cardTypes, List<int> indexes) { }
    public void DisplayDiscardCrushed(Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues) { }
    public void DisplayDiscardWine(Guid playerId, WineType wineType, int value) { }
    public void DisplayDrawParents(Guid playerId, ParentCardType mamaCard, ParentCardType papaCard, bool innkeeperOverride) { }
    public void DisplayEarnCrushed(Guid playerId, CrushedType crushedType, int value, int actualValue) { }
    public void DisplaySignalEarnLiraPerCardInHand(Guid playerId) { }
    public void DisplaySignalEarnScoreForDifferentVineTypes(Guid playerId) { }
    public void DisplayEarnWine(Guid playerId, WineType wineType, int value, int actualValue) { }
    public void DisplayGiveTour(Guid playerId, int amount, bool usetasingroom) { }
    public void DisplayFieldHarvested(Guid playerId, int fieldId) { }
    public void DisplayMakeWine(
        Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues, int wineValue, WineType winetype, bool ignoreCellar, bool supervisor) { }
    public void DisplayPlacedWorker(Guid playerId, int fromindex, ActionSpaceType actiontype, int toindex) { }
    public void DisplayPlant(
        Guid playerId, SpecificCardType cardType, int fieldid, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) { }
    public void DisplayRetrieveWorker(Guid playerId, ActionSpaceType currentActionSpace, int workerIndex, bool extraWorker) { }
    public void DisplaySelectAction(Guid playerId, int actionselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    public void DisplaySelectTwoActions(Guid playerId, List<int> actionsselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) { }
    public void DisplaySellGrapes(Guid playerId, List<int> redGrapes, List<int> whiteGrapes, int earnedLira) { }
    public void DisplayStealCard(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType specificCardType, int cardIndex) { }
    /// <summary>
    /// Only the kind of card is passed, not the new order of the pile. A client has to reach that
    /// order by running the rules from the game's seed.
    /// </summary>
    public void DisplaySuffleDiscard(CardType cardType) { }
    public void DisplaySwitchVines(Guid playerId, int field1, int index1, int field2, int index2) { }
    public void DisplayTrainWorker(Guid playerId, int discount, bool usableNow) { }
    public void DisplayUpgradeCellar(Guid playerId, bool tolarge, int discount) { }
    public void DisplayResidualPayment(Guid playerId, int residualPayment) { }
    public void DisplayPlayedVisitor(Guid playerId, SpecificCardType specificCardType) { }
    /// <summary>
    /// The overload for one player. It isn't virtual, so a subclass that overrides the one without
    /// parameters isn't told of these calls.
    /// </summary>
    public void DisplayRemoveAllWorkers(Guid onlyThisPlayer) { }
    public void DisplayCardDrawWarning(Guid playerId) { }
    /// <summary>
    /// This has no way to answer or skip the action, as it returns nothing and gets no port. The
    /// rules must go on by themselves after it.
    /// </summary>
    public void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction) { }
    public void DisplayPlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex) { }
    public void DisplayActivatedMessenger(Guid playerId, ActionSpaceType actionSpaceType, int index) { }
    public void DisplayNoLegalActions(Guid playerId) { }
    public void DisplayPaySoldato(Guid payingPlayerId, Guid soldatoPlayerId, ActionSpaceType actionSpaceType) { }
    /// <summary>
    /// This and the next method are virtual, unlike those above, so a subclass can react to them by
    /// overriding.
    /// </summary>
    public virtual void DisplayRemoveAllWorkers() { }
    public virtual void DisplayInnkeeperNotAllowed(WorkerType randomReplacement) { }
}
