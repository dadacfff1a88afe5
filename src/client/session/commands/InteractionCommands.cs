/*
 * Turns each question of the rules into a record that can wait, be posed and be matched by type.
 * The rules call a method of IQLNMessageManager; IQuestionCommands implements it by building the
 * matching record and passing it to Queue, which the implementing class supplies. When the command
 * is executed, IInteraction sends it to Decisions.Pose, which brings it to the screen or to a
 * computer player. A new question needs a record, a port method here and, if a computer can face
 * it, a case in ComputerQuestions.Ask.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// The decisions. What a person is shown for each stands in PersonQuestions; a computer is asked by the rules, through PendingQuestion.

public sealed record InteractionBuildStructureCommand(Guid PlayerId, int Discount, int MaxValue, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// The card object is kept by reference. ComputerQuestions does not pass it on, so a computer
/// player has to find it through the game.
/// </summary>
public sealed record InteractionChooseStructureCardLocationCommand(Guid PlayerId, StructureCard StructureCard, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// Two players are involved, so the record uses their roles as names and has to supply the
/// interface's PlayerId itself.
/// </summary>
public sealed record InteractionChooseWinterOverSummerCommand(
    Guid StealingPlayerId, Guid VictimPlayerId, SpecificCardType Fromcard, WorkerType FromWorkerType) : IInteraction
{
    /// <summary>
    /// The thief decides, not the victim. Decisions.Pose looks up the seat by this id, so it
    /// settles whether a person or a computer is asked.
    /// </summary>
    public Guid PlayerId => StealingPlayerId;
}
public sealed record InteractionChooseWorkerTypeCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// Without a Fromcard parameter the interface's default applies, and the decision reports
/// SpecificCardType.NONE. The same holds for the Oracle and draft decisions.
/// </summary>
public sealed record InteractionDestroyStructureCommand(Guid PlayerId) : IInteraction;
/// <summary>
/// The parameter must be spelled Fromcard exactly. Its property then implements the interface
/// member; a spelling such as FromCard would still compile, but readers going through IInteraction
/// would get NONE.
/// </summary>
public sealed record InteractionEndTurnCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// SpecificOrder may be null, and is passed along unchanged from the port.
/// </summary>
public sealed record InteractionFillOrderCommand(Guid PlayerId, bool IgnoreTypes, SpecificCardType Fromcard, OrderCard? SpecificOrder) : IInteraction;
public sealed record InteractionHarvestActionCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionMakeWineCommand(
    Guid PlayerId, bool IgnoreCellar, int MinValue, bool Supervisor, SpecificCardType Fromcard, WineType MustBeType) : IInteraction;
/// <summary>
/// Carries the action on offer, which ComputerQuestions hands to DoOptional.
/// InteractionChooseWinterOverSummerCommand ends in the same call but takes its action from the
/// round description.
/// </summary>
public sealed record InteractionOptionalCommand(Guid PlayerId, QLNActionBase Action, SpecificCardType Fromcard, WorkerType FromWorker) : IInteraction;
public sealed record InteractionOracleCommand(Guid PlayerId, CardType ThisType) : IInteraction;
public sealed record InteractionPlaceOrMoveStarCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlaceWorkerCommand(Guid PlayerId, bool Planner, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlantCommand(
    Guid PlayerId, bool IgnoreFieldValue, bool IgnorePrerequisites, bool Agriculturist, bool Scorefor4Value, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionPlayVisitorCommand(Guid PlayerId, CardType CardType, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// Marks the start of a turn and is not shown: Decisions.Pose writes it to the log, marks TurnStart
/// and returns before anything reaches the screen or a computer player.
/// </summary>
public sealed record InteractionPlayerTurnCommand(Guid PlayerId, SpecificCardType Fromcard, bool Keepplayer) : IInteraction;
/// <summary>
/// Goes to the screen even when the seat belongs to a computer, but Decisions.Pose does not start
/// the AI for it.
/// </summary>
public sealed record InteractionPromptUndoCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// The list is the decision's own when it comes through the port, which copies it. Code that builds
/// this record directly has to see to that itself.
/// </summary>
public sealed record InteractionSelectActionCommand(
    Guid PlayerId, List<QLNActionBase> Actions, SpecificCardType Fromcard, WorkerType FromWorker) : IInteraction;
/// <summary>
/// Like InteractionSelectParentCommand, this counts as the beginning of a turn in
/// Decisions.BeginsATurn, so posing it marks TurnStart.
/// </summary>
public sealed record InteractionSelectBothParentsCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectBuySellFieldCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectCardToDraftCommand(Guid PlayerId) : IInteraction;
/// <summary>
/// Begins a turn only when ActionController.AsksForHandLimit says so for the game; other discards
/// leave the turn mark where it was.
/// </summary>
public sealed record InteractionSelectDiscardsCommand(
    Guid PlayerId, int Amount, CardType CardType, SpecificCardType Fromcard, int MinimumDiscardIndex) : IInteraction;
public sealed record InteractionSelectGrapeToEarnCommand(Guid PlayerId, int Value, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectGrapesToDiscardCommand(Guid PlayerId, int Amount, int MinValue, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectGrapesToSellCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectNumberOfOpponentsCommand(Guid PlayerId, int MaxAmount, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// AllowedOpponents distinguishes null from an empty list, and both survive the way through the
/// port. Amount receives what the port calls maxAmount.
/// </summary>
public sealed record InteractionSelectOpponentsCommand(
    Guid PlayerId, int Amount, SpecificCardType Fromcard, WorkerType FromWorker, List<Guid>? AllowedOpponents) : IInteraction;
public sealed record InteractionSelectParentCommand(Guid PlayerId, bool SelectingMamas, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectSpecificWinesToAgeCommand(Guid PlayerId, SpecificCardType Fromcard, int MaxCount) : IInteraction;
public sealed record InteractionSelectTwoActionsCommand(Guid PlayerId, List<QLNActionBase> Actions, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectVineToUprootCommand(Guid PlayerId, int Amount, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectVinesToSwitchCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineToAgeCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineToDiscardCommand(Guid PlayerId, WineType WineType, int MinValue, SpecificCardType Fromcard) : IInteraction;
public sealed record InteractionSelectWineTokenToSellCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;
/// <summary>
/// IllegalAction and IllegalIndex belong together: a kind of action space and a position in it.
/// </summary>
public sealed record InteractionSelectWorkerToRetrieveCommand(
    Guid PlayerId, bool GrandeOnly, ActionSpaceType IllegalAction, int IllegalIndex, SpecificCardType Fromcard, bool ThisSeasonAndNormalOnly) : IInteraction;
public sealed record InteractionWakeUpChartCommand(Guid PlayerId, SpecificCardType Fromcard) : IInteraction;

/// <summary>A port that turns each question of the rules into its decision. Lists are copied: the game goes on with its own.</summary>
public interface IQuestionCommands : IQLNMessageManager
{
    /// <summary>
    /// The only member this interface adds without a body. It returns nothing, so the rules get no
    /// answer from the call that raised the question.
    /// </summary>
    void Queue(IInteraction decision);

    /// <summary>
    /// This method and those below are explicit implementations: they are called through the
    /// interface, not through the implementing class's own type. A class may still supply its own
    /// version of any of them, which then replaces the one here.
    /// </summary>
    void IQLNMessageManager.InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) =>
        Queue(new InteractionSelectWineToAgeCommand(playerId, fromcard));
    /// <summary>
    /// Arguments are matched by position throughout. Where neighbours share a type, as discount and
    /// maxValue do, the compiler will not notice a swap.
    /// </summary>
    void IQLNMessageManager.InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) =>
        Queue(new InteractionBuildStructureCommand(playerId, discount, maxValue, fromcard));
    void IQLNMessageManager.InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) =>
        Queue(new InteractionSelectBuySellFieldCommand(playerId, fromcard));
    /// <summary>
    /// fromcard stands before minimumDiscardIndex, in the port as in the record, although most
    /// questions end with the card.
    /// </summary>
    void IQLNMessageManager.InteractionSelectDiscards(Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) =>
        Queue(new InteractionSelectDiscardsCommand(playerId, amount, cardType, fromcard, minimumDiscardIndex));
    void IQLNMessageManager.InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) =>
        Queue(new InteractionSelectGrapesToDiscardCommand(playerId, amount, minValue, fromcard));
    void IQLNMessageManager.InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) =>
        Queue(new InteractionSelectSpecificWinesToAgeCommand(playerId, fromCard, maxCount));
    /// <summary>
    /// The question comes without a card, so nothing is lost here; the decision's Fromcard is NONE.
    /// </summary>
    void IQLNMessageManager.InteractionDestroyStructure(Guid playerId) => Queue(new InteractionDestroyStructureCommand(playerId));
    void IQLNMessageManager.InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) =>
        Queue(new InteractionChooseWorkerTypeCommand(playerId, fromCard));
    /// <summary>
    /// thisType is kept in the record for the screen's side; the computer's question does not use
    /// it.
    /// </summary>
    void IQLNMessageManager.InteractionOracle(Guid playerId, CardType thisType) => Queue(new InteractionOracleCommand(playerId, thisType));
    void IQLNMessageManager.InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) =>
        Queue(new InteractionPlaceOrMoveStarCommand(playerId, fromCard));
    /// <summary>
    /// Both Guids are passed in the order thief, victim. A swap would compile and put the question
    /// to the victim.
    /// </summary>
    void IQLNMessageManager.InteractionChooseWinterOverSummer(Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) =>
        Queue(new InteractionChooseWinterOverSummerCommand(stealingPlayerId, victimPlayerId, fromCard, fromWorker));
    void IQLNMessageManager.InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) =>
        Queue(new InteractionSelectWineTokenToSellCommand(playerId, fromCard));
    void IQLNMessageManager.InteractionSelectCardToDraft(Guid playerId) => Queue(new InteractionSelectCardToDraftCommand(playerId));
    void IQLNMessageManager.InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) =>
        Queue(new InteractionSelectWineToDiscardCommand(playerId, wineType, minValue, fromcard));
    void IQLNMessageManager.InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) =>
        Queue(new InteractionSelectGrapeToEarnCommand(playerId, value, fromcard));
    /// <summary>
    /// Passes the card object itself. Only lists are copied in this port.
    /// </summary>
    void IQLNMessageManager.InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) =>
        Queue(new InteractionChooseStructureCardLocationCommand(playerId, structureCard, fromCard));
    void IQLNMessageManager.InteractionEndTurn(Guid playerId, SpecificCardType fromcard) => Queue(new InteractionEndTurnCommand(playerId, fromcard));
    void IQLNMessageManager.InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) => Queue(new InteractionWakeUpChartCommand(playerId, fromcard));
    void IQLNMessageManager.InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) =>
        Queue(new InteractionPlaceWorkerCommand(playerId, planner, fromcard));
    void IQLNMessageManager.InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) =>
        Queue(new InteractionSelectWorkerToRetrieveCommand(playerId, grandeOnly, illegalAction, illegalIndex, fromcard, thisSeasonAndNormalOnly));
    void IQLNMessageManager.InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) =>
        Queue(new InteractionSelectGrapesToSellCommand(playerId, fromcard));
    /// <summary>
    /// The spread builds a new list, so if the rules add a third action to their list of two
    /// afterwards, the decision still offers two. The copy is shallow: the action objects are
    /// shared with the rules. A null list would throw here.
    /// </summary>
    void IQLNMessageManager.InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) =>
        Queue(new InteractionSelectActionCommand(playerId, [.. actions], fromcard, fromWorker));
    /// <summary>
    /// Copied for the same reason as in InteractionSelectAction, and just as shallowly.
    /// </summary>
    void IQLNMessageManager.InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) =>
        Queue(new InteractionSelectTwoActionsCommand(playerId, [.. actions], fromcard));
    void IQLNMessageManager.InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) =>
        Queue(new InteractionSelectVinesToSwitchCommand(playerId, fromcard));
    void IQLNMessageManager.InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) =>
        Queue(new InteractionSelectVineToUprootCommand(playerId, amount, fromcard));
    /// <summary>
    /// A single action is passed by reference, so a later change to that object would show in the
    /// waiting decision.
    /// </summary>
    void IQLNMessageManager.InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) =>
        Queue(new InteractionOptionalCommand(playerId, action, fromcard, fromWorker));
    void IQLNMessageManager.InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) =>
        Queue(new InteractionPlayerTurnCommand(playerId, fromcard, keepplayer));
    /// <summary>
    /// specificOrder may be null and goes through untouched.
    /// </summary>
    void IQLNMessageManager.InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) =>
        Queue(new InteractionFillOrderCommand(playerId, ignoreTypes, fromcard, specificOrder));
    void IQLNMessageManager.InteractionHarvestAction(
        Guid playerId, SpecificCardType fromcard) => Queue(new InteractionHarvestActionCommand(playerId, fromcard));
    void IQLNMessageManager.InteractionMakeWine(
        Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) =>
        Queue(new InteractionMakeWineCommand(playerId, ignoreCellar, minValue, supervisor, fromcard, mustBeType));
    void IQLNMessageManager.InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) =>
        Queue(new InteractionPlantCommand(playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value, fromcard));
    void IQLNMessageManager.InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) =>
        Queue(new InteractionPlayVisitorCommand(playerId, cardType, fromcard));
    /// <summary>
    /// The conditional call keeps null as null, while a list becomes a new one: null stays null, an
    /// empty list becomes another empty list, and two players become a separate list of the same
    /// two.
    /// </summary>
    void IQLNMessageManager.InteractionSelectOpponents(
        Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) =>
        Queue(new InteractionSelectOpponentsCommand(playerId, maxAmount, fromcard, fromWorker, allowedOpponents?.ToList()));
    void IQLNMessageManager.InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        Queue(new InteractionSelectNumberOfOpponentsCommand(playerId, maxAmount, fromcard));
    /// <summary>
    /// What the port calls specificCard fills the record's Fromcard, so it is the card
    /// Decisions.Pose looks up.
    /// </summary>
    void IQLNMessageManager.InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) =>
        Queue(new InteractionSelectParentCommand(playerId, selectingMamas, specificCard));
    /// <summary>
    /// innkeeperOverride is not carried into the decision; whoever handles the command sees only
    /// the player and the card.
    /// </summary>
    void IQLNMessageManager.InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) =>
        Queue(new InteractionSelectBothParentsCommand(playerId, specificCard));
    void IQLNMessageManager.InteractionPromptUndo(Guid playerId, SpecificCardType fromcard) => Queue(new InteractionPromptUndoCommand(playerId, fromcard));
}
