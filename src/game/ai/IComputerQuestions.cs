/*
 * Turns the interactions that a game raises, apart from the undo prompt, into calls on the
 * computer player who answers for the given player. A question goes through Ask, which writes a
 * console trace if verbose is set and then looks the player up with Computer. The matching Do
 * method then gets the Table, the port for the answers and the arguments passed on to it. When
 * Computer returns null, the ?. drops the call. An implementer has to supply Table and Computer,
 * while Answers falls back to the port itself unless it is redirected, as PendingQuestion does.
 */
using System.Runtime.CompilerServices;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// How a computer player is asked each question of the rules: in its search, on the server and in the client alike.
/// A port that names this interface has the whole table. A class that asks something in its own way declares that operation;
/// if it derives from such a port, it must name the interface again, or nobody calls its operation.
/// </summary>
interface IComputerQuestions : IQLNMessageManager
{
    /// <summary>The game that asks.</summary>
    Game Table { get; }

    /// <summary>Where the answers go.</summary>
    IQLNMessageManager Answers => this;

    /// <summary>Tells the questions on the console.</summary>
    bool verbose => false;

    /// <summary>Who answers for a player; null leaves the question to somebody else.</summary>
    IQLNAI? Computer(Guid playerId);

    /// <summary>
    /// With no text to add, this binds to the plain Ask overload, and the trace is just the
    /// question's name. The arguments after ?. are evaluated only if a computer player was found,
    /// so Table and Answers aren't read for anybody else.
    /// </summary>
    void IQLNMessageManager.InteractionSelectWineToAge(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectWineToAge(Table, Answers, playerId);

    /// <summary>
    /// The interpolated text picks the Ask overload with the TraceText handler, since C# prefers a
    /// handler to a string here. The text therefore follows the question's name instead of
    /// replacing it.
    /// </summary>
    void IQLNMessageManager.InteractionBuildStructure(Guid playerId, int discount, int maxValue, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} discount: {discount}")?.DoBuildStructure(Table, Answers, playerId, discount, maxValue);

    void IQLNMessageManager.InteractionSelectBuySellField(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectBuySellField(Table, Answers, playerId);

    /// <summary>
    /// Mind the order: minimumDiscardIndex comes after fromcard in the question, but directly after
    /// cardType in the call. It isn't part of the trace.
    /// </summary>
    void IQLNMessageManager.InteractionSelectDiscards(
        Guid playerId, int amount, CardType cardType, SpecificCardType fromcard, int minimumDiscardIndex) =>
        Ask(playerId, $"{Name(playerId)} amount: {amount} cardType: {cardType}")
            ?.DoSelectDiscards(Table, Answers, playerId, amount, cardType, minimumDiscardIndex);

    void IQLNMessageManager.InteractionSelectGrapesToDiscard(Guid playerId, int amount, int minValue, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} amount: {amount} minValue: {minValue}")?.DoSelectGrapesToDiscard(Table, Answers, playerId, amount, minValue);

    /// <summary>
    /// The third argument is the label, which replaces the method's own name in the trace. It
    /// brings its own full stop and space, because Ask adds those only to a name it fills in
    /// itself.
    /// </summary>
    void IQLNMessageManager.InteractionSelectSpecificWinesToAge(Guid playerId, SpecificCardType fromCard, int maxCount) =>
        Ask(playerId, $"{Name(playerId)} maxCount: {maxCount}", "InteractionAgeSpecificWines. ")
            ?.DoSelectSpecificWinesToAge(Table, Answers, playerId, maxCount);

    void IQLNMessageManager.InteractionDestroyStructure(Guid playerId) =>
        Ask(playerId, $"{Name(playerId)}")?.DoDestroyStructure(Table, Answers, playerId);

    void IQLNMessageManager.InteractionChooseWorkerType(Guid playerId, SpecificCardType fromCard) =>
        Ask(playerId, $"{Name(playerId)}")?.DoChooseWorkerType(Table, Answers, playerId);

    /// <summary>
    /// Handled as a yes-or-no question through DoOptional. There is no action to weigh, so null
    /// goes in its place, and DoOptional has to cope with that.
    /// </summary>
    void IQLNMessageManager.InteractionOracle(Guid playerId, CardType thisType) =>
        Ask(playerId, $"{Name(playerId)}")?.DoOptional(Table, Answers, playerId, null);

    void IQLNMessageManager.InteractionPlaceOrMoveStar(Guid playerId, SpecificCardType fromCard) =>
        Ask(playerId, $"{Name(playerId)}")?.DoPlaceOrMoveStar(Table, Answers, playerId);

    /// <summary>
    /// The one who steals decides, so that player is looked up and not the victim. The action to
    /// accept or decline isn't in the arguments; it is read from the round description, which must
    /// already hold it when the question is raised.
    /// </summary>
    void IQLNMessageManager.InteractionChooseWinterOverSummer(
        Guid stealingPlayerId, Guid victimPlayerId, SpecificCardType fromCard, WorkerType fromWorker) =>
        Ask(stealingPlayerId, $"{Name(stealingPlayerId)}")?.DoOptional(Table, Answers, stealingPlayerId, Table.RoundDescription.ActionToComplete);

    void IQLNMessageManager.InteractionSelectWineTokenToSell(Guid playerId, SpecificCardType fromCard) =>
        Ask(playerId, $"{Name(playerId)}")?.DoSelectWineTokenToSell(Table, Answers, playerId);

    void IQLNMessageManager.InteractionSelectCardToDraft(Guid playerId) =>
        Ask(playerId, $"{Name(playerId)}")?.DoSelectCardToDraft(Table, Answers, playerId);

    void IQLNMessageManager.InteractionSelectWineToDiscard(Guid playerId, WineType wineType, int minValue, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} wineType: {wineType} minValue: {minValue}")
            ?.DoSelectWineToDiscard(Table, Answers, playerId, wineType, minValue);

    void IQLNMessageManager.InteractionSelectGrapeToEarn(Guid playerId, int value, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} value: {value}")?.DoSelectGrapeToEarn(Table, Answers, playerId, value);

    void IQLNMessageManager.InteractionChooseStructureCardLocation(Guid playerId, StructureCard structureCard, SpecificCardType fromCard) =>
        Ask(playerId, $"{Name(playerId)}")?.DoChooseStructureCardLocation(Table, Answers, playerId);

    void IQLNMessageManager.InteractionEndTurn(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoEndTurn(Table, Answers, playerId);

    /// <summary>
    /// The card is reduced to one flag: true for S_Organizer, false for any other card or none.
    /// </summary>
    void IQLNMessageManager.InteractionWakeUpChart(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoWakeUpChart(Table, Answers, playerId, fromcard == SpecificCardType.S_Organizer);

    void IQLNMessageManager.InteractionSelectWorkerToRetrieve(
        Guid playerId, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, SpecificCardType fromcard, bool thisSeasonAndNormalOnly) =>
        Ask(playerId)?.DoSelectWorkerToRetrieve(Table, Answers, playerId, grandeOnly, illegalAction, illegalIndex, thisSeasonAndNormalOnly);

    void IQLNMessageManager.InteractionSelectGrapesToSell(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectGrapesToSell(Table, Answers, playerId);

    /// <summary>
    /// The trace lists only the types of the actions, while the computer player gets the list
    /// itself.
    /// </summary>
    void IQLNMessageManager.InteractionSelectAction(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard, WorkerType fromWorker) =>
        Ask(playerId, $"{Name(playerId)} {actions.ConvertAll(action => action.Type)}")?.DoSelectAction(Table, Answers, playerId, actions);

    void IQLNMessageManager.InteractionSelectTwoActions(Guid playerId, List<QLNActionBase> actions, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} {actions.ConvertAll(action => action.Type)}")?.DoSelectTwoActions(Table, Answers, playerId, actions);

    void IQLNMessageManager.InteractionSelectVinesToSwitch(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectVinesToSwitch(Table, Answers, playerId);

    void IQLNMessageManager.InteractionSelectVineToUproot(Guid playerId, int amount, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectVineToUproot(Table, Answers, playerId, amount);

    /// <summary>
    /// The cast expects an OptionalAction and throws on any other type. It stands behind the ?., so
    /// it runs only when a computer player answers; DoOptional then gets the action inside, not its
    /// wrapper.
    /// </summary>
    void IQLNMessageManager.InteractionOptional(Guid playerId, QLNActionBase action, SpecificCardType fromcard, WorkerType fromWorker) =>
        Ask(playerId, $"{Name(playerId)} {action}")?.DoOptional(Table, Answers, playerId, ((OptionalAction)action).Action);

    void IQLNMessageManager.InteractionFillOrder(Guid playerId, bool ignoreTypes, SpecificCardType fromcard, OrderCard? specificOrder) =>
        Ask(playerId, $"{Name(playerId)} ignoreTypes: {ignoreTypes}")?.DoFillOrder(Table, Answers, playerId, ignoreTypes);

    void IQLNMessageManager.InteractionHarvestAction(Guid playerId, SpecificCardType fromcard) =>
        Ask(playerId)?.DoHarvestAction(Table, Answers, playerId);

    /// <summary>
    /// mustBeType goes to the computer player but not into the trace.
    /// </summary>
    void IQLNMessageManager.InteractionMakeWine(
        Guid playerId, bool ignoreCellar, int minValue, bool supervisor, SpecificCardType fromcard, WineType mustBeType) =>
        Ask(playerId, $"{Name(playerId)} ignoreCellar: {ignoreCellar} minValue: {minValue} supervisor: {supervisor}")
            ?.DoMakeWine(Table, Answers, playerId, ignoreCellar, minValue, supervisor, mustBeType);

    /// <summary>
    /// Both halves of the text are interpolated strings, so their sum still converts to the
    /// TraceText handler. A plain literal in the sum would make it an ordinary string, which would
    /// bind to the other overload as a label and push the question's name out of the trace.
    /// </summary>
    void IQLNMessageManager.InteractionPlant(
        Guid playerId, bool ignoreFieldValue, bool ignorePrerequisites, bool agriculturist, bool scorefor4Value, SpecificCardType fromcard) =>
        Ask(playerId, $"{Name(playerId)} ignoreFieldValue: {ignoreFieldValue} ignorePrerequisites: {ignorePrerequisites} "
            + $"agriculturist: {agriculturist} scorefor4Value: {scorefor4Value}")
            ?.DoPlant(Table, Answers, playerId, ignoreFieldValue, ignorePrerequisites, agriculturist, scorefor4Value);

    void IQLNMessageManager.InteractionPlayVisitor(Guid playerId, CardType cardType, SpecificCardType fromcard) =>
        Ask(playerId)?.DoPlayVisitor(Table, Answers, playerId, cardType);

    /// <summary>
    /// The label ends without a full stop so that it runs into the text: with a maxAmount of 2 the
    /// trace begins "InteractionSelect 2 Opponents", followed by the player's name.
    /// </summary>
    void IQLNMessageManager.InteractionSelectOpponents(
        Guid playerId, int maxAmount, SpecificCardType fromcard, WorkerType fromWorker, List<Guid>? allowedOpponents) =>
        Ask(playerId, $"{maxAmount} Opponents {Name(playerId)}", "InteractionSelect ")
            ?.DoSelectOpponents(Table, Answers, playerId, maxAmount, allowedOpponents);

    /// <summary>
    /// selectingMamas chooses which of the player's two selections the trace shows, and it also
    /// goes on to the computer player.
    /// </summary>
    void IQLNMessageManager.InteractionSelectParent(Guid playerId, bool selectingMamas, SpecificCardType specificCard) =>
        Ask(playerId, $"{(selectingMamas ? Table.Players[playerId].MamasToSelect : Table.Players[playerId].PapasToSelect)}")
            ?.DoSelectParent(Table, Answers, playerId, selectingMamas);

    /// <summary>
    /// A plain literal binds to the string overload, so here it is the label: the trace shows this
    /// name instead of the method's own.
    /// </summary>
    void IQLNMessageManager.InteractionSelectBothParents(Guid playerId, SpecificCardType specificCard, bool innkeeperOverride) =>
        Ask(playerId, "InteractionSelectParent. ")?.DoSelectBothParents(Table, Answers, playerId);

    /// <summary>
    /// An implementer's own method takes the place of this body, as in PendingQuestion, which calls
    /// its computer player directly and so skips both the trace and the lookup.
    /// </summary>
    void IQLNMessageManager.InteractionPlaceWorker(Guid playerId, bool planner, SpecificCardType fromcard) =>
        Ask(playerId)?.DoPlaceWorker(Table, Answers, playerId, planner);

    void IQLNMessageManager.InteractionPlayerTurn(Guid playerId, SpecificCardType fromcard, bool keepplayer) =>
        Ask(playerId)?.DoPlayerTurn(Table, Answers, playerId);

    void IQLNMessageManager.InteractionSelectNumberOfOpponents(Guid playerId, int maxAmount, SpecificCardType fromcard) =>
        Ask(playerId)?.DoSelectNumberOfOpponents(Table, Answers, playerId, maxAmount);

    /// <summary>
    /// Empty on purpose of the table: Ask isn't called, so nothing is traced, no computer player is
    /// consulted and no answer goes out.
    /// </summary>
    void IQLNMessageManager.InteractionPromptUndo(Guid playerId, SpecificCardType fromcard)
    {
    }

    /// <summary>
    /// Serves the trace texts only. The id must belong to a player at the Table.
    /// </summary>
    private string Name(Guid playerId) => Table.Players[playerId].Name;

    /// <summary>
    /// The overload for questions without interpolated text. The compiler fills in question with
    /// the name of the calling method, so callers leave it out; a label, if given, is written in
    /// its place.
    /// </summary>
    private IQLNAI? Ask(Guid playerId, string? label = null, [CallerMemberName] string question = "")
    {
        // The + binds tighter than the ??, so the full stop belongs to the question's name alone:
        // InteractionEndTurn gives "InteractionEndTurn. ", while a label is written exactly as it
        // came.
        if (verbose)
            TraceText.Write(label ?? question + ". ");
        // Comes after the trace, so a question is told even when nobody here answers it.
        return Computer(playerId);
    }

    /// <summary>
    /// The overload for interpolated text. The empty name in the attribute stands for the receiver,
    /// so the compiler passes this port to the constructor of TraceText. The handler is built in
    /// the caller, before this body runs.
    /// </summary>
    private IQLNAI? Ask(
        Guid playerId, [InterpolatedStringHandlerArgument("")] ref TraceText text, string? label = null, [CallerMemberName] string question = "")
    {
        // The parentheses matter: without them the text would belong to the right side of the ??,
        // and a question with a label would lose it.
        if (verbose)
            TraceText.Write((label ?? question + ". ") + text.ToString());
        // The same lookup as in the other overload; keep the two alike, since only the form of the
        // trace text decides which one a question reaches.
        return Computer(playerId);
    }
}
