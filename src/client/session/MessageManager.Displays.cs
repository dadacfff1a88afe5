/*
 * Turns what the rules report during a call into commands for the display queue, to be shown
 * later. A method here packs its arguments into one command, hands that to TryDisplay and returns;
 * it draws nothing and sets no state of its own. The queue keeps the order of the calls, so events
 * appear as the rules made them. CallRules depends on this: when a call into the rules fails, it
 * cuts off the commands queued since the call began, and an effect made outside the queue would
 * stay behind.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// What the rules report. Lists are copied: the game goes on before they are shown.
partial class MessageManager
{
    public void DisplayDestroyStructure(Guid playerId, int index, SpecificCardType specificCardType) =>
        TryDisplay(new DisplayDestroyStructureCommand(playerId, index, specificCardType));
    public void DisplayChooseWorkerType(Guid playerId, WorkerType workerType, bool usableNow) =>
        TryDisplay(new DisplayChooseWorkerTypeCommand(playerId, workerType, usableNow));
    public void DisplayAITakeover(Guid surrenderid) => TryDisplay(new DisplayAITakeoverCommand(surrenderid));
    public void DisplayPlayerTurnEnded(Guid playerId) => TryDisplay(new DisplayPlayerTurnEndedCommand(playerId));
    /// <summary>
    /// The copy keeps the ids in the order given. That order is all the command has to go by, so
    /// don't sort the list or pass it through a set on the way.
    /// </summary>
    public void DisplayVictory(List<Guid> scoreorder) => TryDisplay(new DisplayVictoryCommand([.. scoreorder]));
    public void DisplayStartTutorial(int tutorialIndex) => TryDisplay(new DisplayStartTutorialCommand(tutorialIndex));
    /// <summary>
    /// The command is built from the player and the two cards; innkeeperOverride doesn't travel
    /// with it.
    /// </summary>
    public void DisplayParentCards(Guid activeplayerId, ParentCardType mamacard, ParentCardType papacard, bool innkeeperOverride) =>
        TryDisplay(new DisplayParentCardsCommand(activeplayerId, mamacard, papacard));
    public void DisplayRefreshWorkers(Guid playerId, int normalWorkersCount) => TryDisplay(new DisplayRefreshWorkersCommand(playerId, normalWorkersCount));
    public void DisplayChangeCurrentPlayer(Guid newPlayerId) => TryDisplay(new DisplayChangeCurrentPlayerCommand(newPlayerId));
    public void DisplayClearWakeUpChart() => TryDisplay(new DisplayClearWakeUpChartCommand());
    public void DisplayGetTemporaryWorker(Guid playerId) => TryDisplay(new DisplayGetTemporaryWorkerCommand(playerId));
    public void DisplayWakeUpChartPlacement(Guid playerId, int selectedindex) => TryDisplay(new DisplayWakeUpChartPlacementCommand(playerId, selectedindex));
    public void DisplayEarnLira(Guid playerId, int amount) => TryDisplay(new DisplayEarnLiraCommand(playerId, amount));
    /// <summary>
    /// If the rules report two new cards and then empty their list, the command still holds both.
    /// The amount goes along as a number of its own and isn't compared with the count of newcards
    /// here.
    /// </summary>
    public void DisplayDrawCards(Guid playerId, CardType cardType, int amount, List<SpecificCardType> newcards) =>
        TryDisplay(new DisplayDrawCardsCommand(playerId, cardType, amount, [.. newcards]));
    public void DisplayEarnScore(Guid playerId, int amount) => TryDisplay(new DisplayEarnScoreCommand(playerId, amount));
    public void DisplayGamePhase(GamePhase gamePhase) => TryDisplay(new DisplayGamePhaseCommand(gamePhase));
    public void DisplayPassed(Guid playerId) => TryDisplay(new DisplayPassedCommand(playerId));
    /// <summary>
    /// Carries the same data as DisplayPassed. Only the type of the command tells the two apart
    /// once they are queued, so merging them would need a flag.
    /// </summary>
    public void DisplayPassedUnasked(Guid playerId) => TryDisplay(new DisplayPassedUnaskedCommand(playerId));
    public void DisplayUproot(Guid playerId, int vines) => TryDisplay(new DisplayUprootCommand(playerId, vines));
    public void DisplayBuildStructureCard(Guid playerId, SpecificCardType structure) =>
        TryDisplay(new DisplayBuildStructureCardCommand(playerId, structure));
    /// <summary>
    /// Arrays need the copy as much as lists do: if the caller hands over an array that it goes on
    /// changing, a slot set to false later would otherwise already be false when this is shown.
    /// </summary>
    public void DisplayAgeCrushed(Guid playerId, bool[] newReds, bool[] newWhites) =>
        TryDisplay(new DisplayAgeCrushedCommand(playerId, [.. newReds], [.. newWhites]));
    public void DisplayAgeSingleWine(Guid playerId, WineType wineType, int wineValue) =>
        TryDisplay(new DisplayAgeSingleWineCommand(playerId, wineType, wineValue));
    /// <summary>
    /// The four arrays are copied in one go, so together they show a single moment of the game.
    /// They have the same type, and the compiler won't notice if two change places: keep red,
    /// white, blush, sparkling.
    /// </summary>
    public void DisplayAgeWines(Guid playerId, bool[] redWines, bool[] whiteWines, bool[] blushWines, bool[] sparklingWines) =>
        TryDisplay(new DisplayAgeWinesCommand(playerId, [.. redWines], [.. whiteWines], [.. blushWines], [.. sparklingWines]));
    public void DisplayBuildStructure(Guid playerId, StructureType structureType) => TryDisplay(new DisplayBuildStructureCommand(playerId, structureType));
    public void DisplayBuySellField(Guid playerId, int fieldId, bool bought) => TryDisplay(new DisplayBuySellFieldCommand(playerId, fieldId, bought));
    /// <summary>
    /// Both numbers are plain integers, the amount first and then from, so a swapped pair compiles.
    /// </summary>
    public void DisplayChangeResidualPayment(Guid playerId, int amount, int from) =>
        TryDisplay(new DisplayChangeResidualPaymentCommand(playerId, amount, from));
    /// <summary>
    /// Both lists are copied within the same call. Entries that stood at the same position in the
    /// two still do when the command runs, even if the rules have since removed cards from their
    /// own lists.
    /// </summary>
    public void DisplayDiscardCards(Guid playerId, List<SpecificCardType> cardTypes, List<int> indexes) =>
        TryDisplay(new DisplayDiscardCardsCommand(playerId, [.. cardTypes], [.. indexes]));
    public void DisplayDiscardCrushed(Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues) =>
        TryDisplay(new DisplayDiscardCrushedCommand(playerId, [.. crushedTypes], [.. crushedValues]));
    public void DisplayDiscardWine(Guid playerId, WineType wineType, int value) => TryDisplay(new DisplayDiscardWineCommand(playerId, wineType, value));
    public void DisplayDrawParents(Guid playerId, ParentCardType mamaCard, ParentCardType papaCard, bool innkeeperOverride) =>
        TryDisplay(new DisplayDrawParentsCommand(playerId, mamaCard, papaCard));
    /// <summary>
    /// Two integers follow each other, value and then actualValue. Both go into the command even
    /// when they are equal; nothing here compares them or picks one.
    /// </summary>
    public void DisplayEarnCrushed(Guid playerId, CrushedType crushedType, int value, int actualValue) =>
        TryDisplay(new DisplayEarnCrushedCommand(playerId, crushedType, value, actualValue));
    /// <summary>
    /// Only the player goes into this command. A sum of lira travels in the command of
    /// DisplayEarnLira, which is a separate entry in the queue.
    /// </summary>
    public void DisplaySignalEarnLiraPerCardInHand(Guid playerId) => TryDisplay(new DisplaySignalEarnLiraPerCardInHandCommand(playerId));
    public void DisplaySignalEarnScoreForDifferentVineTypes(Guid playerId) => TryDisplay(new DisplaySignalEarnScoreForDifferentVineTypesCommand(playerId));
    public void DisplayEarnWine(Guid playerId, WineType wineType, int value, int actualValue) =>
        TryDisplay(new DisplayEarnWineCommand(playerId, wineType, value, actualValue));
    public void DisplayGiveTour(Guid playerId, int amount, bool usetasingroom) => TryDisplay(new DisplayGiveTourCommand(playerId, amount, usetasingroom));
    public void DisplayFieldHarvested(Guid playerId, int fieldId) => TryDisplay(new DisplayFieldHarvestedCommand(playerId, fieldId));
    /// <summary>
    /// Types and values of the grapes are copied together, as in DisplayDiscardCrushed, while the
    /// wine itself is given by wineValue and winetype. The two flags at the end are easily swapped:
    /// ignoreCellar comes first, supervisor second.
    /// </summary>
    public void DisplayMakeWine(
        Guid playerId, List<CrushedType> crushedTypes, List<int> crushedValues, int wineValue, WineType winetype, bool ignoreCellar, bool supervisor) =>
        TryDisplay(new DisplayMakeWineCommand(playerId, [.. crushedTypes], [.. crushedValues], wineValue, winetype, ignoreCellar, supervisor));
    /// <summary>
    /// The indexes stand on either side of the action type: fromindex before it, toindex after it.
    /// Both are integers, so check the order at the call, because the compiler can't.
    /// </summary>
    public void DisplayPlacedWorker(Guid playerId, int fromindex, ActionSpaceType actiontype, int toindex) =>
        TryDisplay(new DisplayPlacedWorkerCommand(playerId, fromindex, actiontype, toindex));
    /// <summary>
    /// The four flags come in the same order as in InteractionPlant, but here the card and the
    /// field stand before them. Keep both orders in step when a flag is added, since swapped flags
    /// compile.
    /// </summary>
    public void DisplayPlant(
        Guid playerId, SpecificCardType cardType, int fieldid, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value) =>
        TryDisplay(new DisplayPlantCommand(playerId, cardType, fieldid, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value));
    public void DisplayRetrieveWorker(Guid playerId, ActionSpaceType currentActionSpace, int workerIndex, bool extraWorker) =>
        TryDisplay(new DisplayRetrieveWorkerCommand(playerId, currentActionSpace, workerIndex, extraWorker));
    /// <summary>
    /// Only the number of the chosen action is queued. The list it was chosen from stays with the
    /// caller, which is why it isn't copied here, and the command can't look the action up in it.
    /// </summary>
    public void DisplaySelectAction(Guid playerId, int actionselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) =>
        TryDisplay(new DisplaySelectActionCommand(playerId, actionselected));
    /// <summary>
    /// The chosen numbers are copied because they go into the command; actionsToSelectFrom doesn't,
    /// as in DisplaySelectAction.
    /// </summary>
    public void DisplaySelectTwoActions(Guid playerId, List<int> actionsselected, List<QLNActionBase> actionsToSelectFrom, SpecificCardType fromCard) =>
        TryDisplay(new DisplaySelectTwoActionsCommand(playerId, [.. actionsselected]));
    public void DisplaySellGrapes(Guid playerId, List<int> redGrapes, List<int> whiteGrapes, int earnedLira) =>
        TryDisplay(new DisplaySellGrapesCommand(playerId, [.. redGrapes], [.. whiteGrapes], earnedLira));
    /// <summary>
    /// The thief comes first and the victim second. Both are Guids, so a mix-up compiles and would
    /// report the theft the wrong way round.
    /// </summary>
    public void DisplayStealCard(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType specificCardType, int cardIndex) =>
        TryDisplay(new DisplayStealCardCommand(stealingPlayerId, victimPlayerId, specificCardType, cardIndex));
    public void DisplaySuffleDiscard(CardType cardType) => TryDisplay(new DisplaySuffleDiscardCommand(cardType));
    /// <summary>
    /// The four integers form two pairs, field and index for each vine. For instance, (0, 1, 2, 0)
    /// names index 1 in field 0 and index 0 in field 2.
    /// </summary>
    public void DisplaySwitchVines(Guid playerId, int field1, int index1, int field2, int index2) =>
        TryDisplay(new DisplaySwitchVinesCommand(playerId, field1, index1, field2, index2));
    public void DisplayTrainWorker(Guid playerId, int discount, bool usableNow) => TryDisplay(new DisplayTrainWorkerCommand(playerId, discount, usableNow));
    public void DisplayUpgradeCellar(Guid playerId, bool tolarge, int discount) => TryDisplay(new DisplayUpgradeCellarCommand(playerId, tolarge, discount));
    public void DisplayResidualPayment(Guid playerId, int residualPayment) => TryDisplay(new DisplayResidualPaymentCommand(playerId, residualPayment));
    public void DisplayPlayedVisitor(Guid playerId, SpecificCardType specificCardType) =>
        TryDisplay(new DisplayPlayedVisitorCommand(playerId, specificCardType));
    public void DisplayRemoveAllWorkers(Guid onlyThisPlayer) => TryDisplay(new DisplayRemoveAllWorkersCommand(onlyThisPlayer));
    public void DisplayCardDrawWarning(Guid playerId) => TryDisplay(new DisplayCardDrawWarningCommand(playerId));
    /// <summary>
    /// The action object is handed on as it is, without a copy at this point, unlike the lists
    /// above. Code that changes an action after reporting it should keep in mind that the command
    /// is shown later.
    /// </summary>
    public void DisplayOptionalActionUnavailable(Guid playerId, QLNActionBase impossibleAction) =>
        TryDisplay(new DisplayOptionalActionUnavailableCommand(playerId, impossibleAction));
    public void DisplayPlaceOrMoveStar(Guid playerId, int fromIndex, int toIndex) =>
        TryDisplay(new DisplayPlaceOrMoveStarCommand(playerId, fromIndex, toIndex));
    public void DisplayActivatedMessenger(Guid playerId, ActionSpaceType actionSpaceType, int index) =>
        TryDisplay(new DisplayActivatedMessengerCommand(playerId, actionSpaceType, index));
    public void DisplayNoLegalActions(Guid playerId) => TryDisplay(new DisplayNoLegalActionsCommand(playerId));
    /// <summary>
    /// The player who pays comes first, the owner of the soldato second; the compiler can't tell
    /// the two Guids apart.
    /// </summary>
    public void DisplayPaySoldato(Guid payingPlayerId, Guid soldatoPlayerId, ActionSpaceType actionSpaceType) =>
        TryDisplay(new DisplayPaySoldatoCommand(payingPlayerId, soldatoPlayerId, actionSpaceType));
}
