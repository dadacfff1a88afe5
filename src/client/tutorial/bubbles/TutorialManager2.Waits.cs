using Vineyard.Client.Session;

namespace Vineyard.Client.Tutorial;

// What a step can wait for besides a click: an answer, a command, an event. Each wait ends once, or with the lesson.
public sealed partial class TutorialManager2
{
    public enum EventType { None }

    readonly List<(Predicate<object> Fits, Deferred Over)> waits = [];
    Action? confirmCallback, cancelCallback;

    /// <summary>Holds the game up once, at the next <see cref="WaitForPlaceholderBlock"/>, until it resolves what it is given.</summary>
    public Action<Deferred>? PlaceholderBlocker { get; set; }

    public void OnConfirmClicked() => Answer(confirmCallback);
    public void OnCancelClicked() => Answer(cancelCallback);

    /// <summary>Lets a click go on after so many movement times.</summary>
    public void ShowBlocker(float delay) => GameScope.After(delay * Times.D, WaitForAClick);

    public Promise OnAnyInteraction() => WaitFor(news => news is ICommand);
    public Promise OnEventTriggered(EventType type) => WaitFor(news => type.Equals(news));

    /// <summary>Resolves when a player is asked for a move, or anybody for the empty id. What is answered automatically doesn't count.</summary>
    public Promise OnInteraction(Guid playerId) => WaitFor(news =>
        news is InteractionEndTurnCommand or InteractionPlayerTurnCommand or InteractionOptionalCommand && news is IInteraction asked
        && !AutoReplyManager.Instance.Contains(asked) && (playerId == Guid.Empty || asked.PlayerId == playerId));

    public async Promise EndTurn(Guid playerId)
    {
        await OnInteraction(playerId);
        await OnInteraction(playerId);
        MessageManager.Instance.RequestEndTurn(playerId);
    }

    public ICommand OnCommand(ICommand command)
    {
        if (Running)
            Tell(command);
        return command;
    }

    public void EventTriggered(EventType type) => Tell(type);

    public Promise WaitForPlaceholderBlock()
    {
        if (!Running || PlaceholderBlocker is not { } block)
            return Deferred.Resolved;
        var released = new Deferred();
        PlaceholderBlocker = null;
        block(released);
        return released;
    }

    Promise WaitFor(Predicate<object> fits)
    {
        waits.Add((fits, new()));
        return waits[^1].Over.InGame();
    }

    // Whoever is released may wait again, for the next one.
    void Tell(object news)
    {
        var ended = waits.FindAll(wait => wait.Fits(news));
        waits.RemoveAll(ended.Contains);
        foreach (var wait in ended)
            wait.Over.Resolve();
    }

    void Answer(Action? callback)
    {
        (confirmCallback, cancelCallback, Bubble.Buttons.Active) = (null, null, false);
        callback?.Invoke();
    }

    void ForgetWaits()
    {
        waits.Clear();
        (confirmCallback, cancelCallback, PlaceholderBlocker) = (null, null, null);
    }
}
