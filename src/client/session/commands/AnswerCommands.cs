/*
 * Carries a player's answer from the input to the game in two steps. Each request record holds the
 * answer's values and names, through Display, the command that applies them. DoExecute changes no
 * game state itself: it checks that the question is still the same, closes it, and passes the
 * display on, either to the interaction queue or, for the end of an online turn, to the sender.
 */
namespace Vineyard.Client.Session;

/// <summary>A player's answer on its way in.</summary>
public abstract record AnswerRequest(Guid PlayerId) : ICommand
{
    /// <summary>
    /// Taken when the record is constructed, not when it runs, so a request must be created while
    /// its question is open. Built at number 4 and run at 5, it resolves without doing anything.
    /// </summary>
    readonly int decision = MessageManager.InstanceOrNull?.DecisionNumber ?? 0;

    /// <summary>What applies the answer to the game.</summary>
    public abstract AnswerDisplay Display { get; }

    public Promise DoExecute()
    {
        // The second half of a double click must not answer the next question.
        var messages = MessageManager.Instance;
        if (decision != messages.DecisionNumber)
            return Deferred.Resolved;
        messages.CloseDecision();
        if (GameHolder.Current.KindOf(PlayerId) == SeatKind.Person)
            GameRoads.Screen?.Prompt(null);
        // The promise returned here is that of the sending, whereas the other answers resolve as
        // soon as their display is queued.
        if (this is RequestEndTurnCommand && !GameHolder.Current.IsLocal)
            return messages.Turn.Send(GameHolder.Game, Display).UnlessLeaving();
        // GivenHere makes an online display go through Turn.Add instead of being applied directly.
        messages.TryInteraction(Display with { GivenHere = true });
        return Deferred.Resolved;
    }
}

public sealed record RequestCompleteBooleanCommand(Guid PlayerId, bool Boolean) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestCompleteBooleanCommand(PlayerId, Boolean);
}

public sealed record RequestCompleteIntegerCommand(Guid PlayerId, int Integer) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestCompleteIntegerCommand(PlayerId, Integer);
}

public sealed record RequestCompleteIntegerListCommand(Guid PlayerId, List<int> List) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestCompleteIntegerListCommand(PlayerId, List);
}

public sealed record RequestCompleteIntegerList2Command(Guid PlayerId, List<int> List, List<int> List2) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestCompleteIntegerList2Command(PlayerId, List, List2);
}

public sealed record RequestPromptUndoCommand(Guid PlayerId) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestPromptUndoCommand(PlayerId);
}

public sealed record RequestEndTurnCommand(Guid PlayerId) : AnswerRequest(PlayerId)
{
    public override AnswerDisplay Display => new DisplayRequestEndTurnCommand(PlayerId);
}
