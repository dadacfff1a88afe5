/*
 * Queues the questions that the rules put to a player, as commands in the same queue as the
 * reports, so a question comes up only after the events before it. Asking doesn't wait for an
 * answer: a method returns as soon as TryDisplay does, and the answer comes in later through one
 * of the Request methods. OpenDecision and DecisionNumber don't change here but in Pose. After a
 * failed call into the rules CallRules has the question asked again, so these methods must stay
 * free of side effects that a second call would double.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// The questions of the rules. They wait in the display queue, behind what led to them.
partial class MessageManager
{
    public void InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectWineToAgeCommand(playerId, fromcard));
    /// <summary>
    /// The discount comes before maxValue. Both are integers, so (2, 5) and (5, 2) compile alike
    /// but ask different questions.
    /// </summary>
    public void InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) =>
        TryDisplay(new InteractionBuildStructureCommand(playerId, discount, maxValue, fromcard));
    public void InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectBuySellFieldCommand(playerId, fromcard));
    public void InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) =>
        TryDisplay(new InteractionSelectDiscardsCommand(playerId, amount, cardType, fromcard, minimumDiscardIndex));
    /// <summary>
    /// The amount and minValue are neighbours of the same type; keep this order at the call and in
    /// the command.
    /// </summary>
    public void InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectGrapesToDiscardCommand(playerId, amount, minValue, fromcard));
    /// <summary>
    /// Here the card stands before the number, while InteractionBuildStructure and
    /// InteractionSelectDiscards give the amounts first.
    /// </summary>
    public void InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) =>
        TryDisplay(new InteractionSelectSpecificWinesToAgeCommand(playerId, fromCard, maxCount));
    public void InteractionDestroyStructure(Guid playerId) => TryDisplay(new InteractionDestroyStructureCommand(playerId));
    public void InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) =>
        TryDisplay(new InteractionChooseWorkerTypeCommand(playerId, fromCard));
    public void InteractionOracle(Guid playerId, CardType thisType) => TryDisplay(new InteractionOracleCommand(playerId, thisType));
    public void InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) =>
        TryDisplay(new InteractionPlaceOrMoveStarCommand(playerId, fromCard));
    /// <summary>
    /// Two players are named, the one who steals and then the one who is robbed. Swapped Guids
    /// would compile and turn the roles around.
    /// </summary>
    public void InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) =>
        TryDisplay(new InteractionChooseWinterOverSummerCommand(stealingPlayerId, victimPlayerId, fromCard, fromWorker));
    public void InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) =>
        TryDisplay(new InteractionSelectWineTokenToSellCommand(playerId, fromCard));
    public void InteractionSelectCardToDraft(Guid playerId) => TryDisplay(new InteractionSelectCardToDraftCommand(playerId));
    public void InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectWineToDiscardCommand(playerId, wineType, minValue, fromcard));
    public void InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectGrapeToEarnCommand(playerId, value, fromcard));
    /// <summary>
    /// Takes the StructureCard object itself, where DisplayBuildStructureCard takes only a
    /// SpecificCardType. It is passed on without a copy at this point.
    /// </summary>
    public void InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) =>
        TryDisplay(new InteractionChooseStructureCardLocationCommand(playerId, structureCard, fromCard));
    public void InteractionEndTurn(Guid playerId, SpecificCardType fromcard) => TryDisplay(new InteractionEndTurnCommand(playerId, fromcard));
    public void InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) => TryDisplay(new InteractionWakeUpChartCommand(playerId, fromcard));
    public void InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) =>
        TryDisplay(new InteractionPlaceWorkerCommand(playerId, planner, fromcard));
    /// <summary>
    /// illegalAction and illegalIndex belong together: one names the action space, the other the
    /// place on it. The two flags, grandeOnly and thisSeasonAndNormalOnly, are passed on as they
    /// come, and no check here stops a caller from setting both.
    /// </summary>
    public void InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) =>
        TryDisplay(new InteractionSelectWorkerToRetrieveCommand(playerId, grandeOnly, illegalAction, illegalIndex, fromcard, thisSeasonAndNormalOnly));
    public void InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectGrapesToSellCommand(playerId, fromcard));
    /// <summary>
    /// The list is copied with its order and length, so an action keeps the position it had in the
    /// rules' list, even if the rules clear that list before the player sees the question. The
    /// action objects in it are the same ones, not copies.
    /// </summary>
    public void InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) =>
        TryDisplay(new InteractionSelectActionCommand(playerId, [.. actions], fromcard, fromWorker));
    /// <summary>
    /// Copies the list for the same reason as InteractionSelectAction, but has no fromWorker to
    /// pass on.
    /// </summary>
    public void InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectTwoActionsCommand(playerId, [.. actions], fromcard));
    public void InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectVinesToSwitchCommand(playerId, fromcard));
    public void InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectVineToUprootCommand(playerId, amount, fromcard));
    /// <summary>
    /// Offers a single action, so there is no list to copy. The action object goes into the command
    /// as it is.
    /// </summary>
    public void InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) =>
        TryDisplay(new InteractionOptionalCommand(playerId, action, fromcard, fromWorker));
    public void InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) =>
        TryDisplay(new InteractionPlayerTurnCommand(playerId, fromcard, keepplayer));
    /// <summary>
    /// specificOrder may be null, and null is passed on unchanged, so the command can tell that no
    /// particular order was named.
    /// </summary>
    public void InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) =>
        TryDisplay(new InteractionFillOrderCommand(playerId, ignoreTypes, fromcard, specificOrder));
    public void InteractionHarvestAction(Guid playerId, SpecificCardType fromcard) => TryDisplay(new InteractionHarvestActionCommand(playerId, fromcard));
    /// <summary>
    /// The two flags are kept apart by minValue, so a swap of neighbours fails to compile here,
    /// unlike in DisplayMakeWine, where they stand side by side.
    /// </summary>
    public void InteractionMakeWine(Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) =>
        TryDisplay(new InteractionMakeWineCommand(playerId, ignoreCellar, minValue, supervisor, fromcard, mustBeType));
    public void InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) =>
        TryDisplay(new InteractionPlantCommand(playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value, fromcard));
    public void InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) =>
        TryDisplay(new InteractionPlayVisitorCommand(playerId, cardType, fromcard));
    /// <summary>
    /// The question mark keeps null as null instead of making it an empty list. The two differ:
    /// null says that no list was given, an empty one that it names nobody. A list that is given
    /// gets copied, so later changes by the rules don't reach the waiting question.
    /// </summary>
    public void InteractionSelectOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) =>
        TryDisplay(new InteractionSelectOpponentsCommand(playerId, maxAmount, fromcard, fromWorker, allowedOpponents?.ToList()));
    /// <summary>
    /// Asks for a number and not for players, so no list of allowed opponents goes with it.
    /// </summary>
    public void InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        TryDisplay(new InteractionSelectNumberOfOpponentsCommand(playerId, maxAmount, fromcard));
    /// <summary>
    /// selectingMamas travels inside the command, so one command type serves both values of the
    /// flag. Choosing both parents at once has a command of its own.
    /// </summary>
    public void InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) =>
        TryDisplay(new InteractionSelectParentCommand(playerId, selectingMamas, specificCard));
    /// <summary>
    /// As with DisplayParentCards, innkeeperOverride isn't part of the command.
    /// </summary>
    public void InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) =>
        TryDisplay(new InteractionSelectBothParentsCommand(playerId, specificCard));
    /// <summary>
    /// CallRules treats this command differently from the others. If the rules queue it and then
    /// throw, the commands of that call are cut off, but the first prompt among them is put back,
    /// and CallRules returns normally instead of throwing and asking again. It is found by its
    /// type, so a prompt wrapped in another command would be lost with the rest.
    /// </summary>
    public void InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) => TryDisplay(new InteractionPromptUndoCommand(playerId, fromcard));
}
