using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The sun: the one button that confirms every decision and ends the turn. It pulses while a press is expected.</summary>
public sealed class EndTurnButton : qvSceneSingleton<EndTurnButton>
{
    /// <summary>In seconds: the second half of a double click must not confirm the next question too.</summary>
    const double DoubleClick = 0.25;

    Guid currentPlayer;
    Action? confirmAction;
    double pressed = double.NegativeInfinity;

    public required SunButton Button { get; init; }
    /// <summary>The word beside the sun for what it will do.</summary>
    public required Text Verb { private get; init; }

    public bool Active => Button.Interactable;
    /// <summary>The next end of a turn doesn't wait for a press.</summary>
    public bool Skip { get; set; }

    /// <param name="action">What a press does. Without one it ends the player's turn.</param>
    /// <param name="verb">The term of the word beside the sun.</param>
    public void Activate(Guid playerId, Action? action, string? verb = null)
    {
        (currentPlayer, confirmAction) = (playerId, action);
        if (action == null && Skip)
        {
            Skip = false;
            RequestEndTurn();
            return;
        }
        Button.Interactable = true;
        Object.Get<KeyboardPanel>()?.MoveFocus(Button.Object);       // or Return would mean undo
        Button.WithTooltip(Term(verb ?? (action == null ? "Board/EndTurn" : "Board/Confirm")));
        Verb.Words = verb == null || OpenOffer.Instance.MayRefuse ? default : Term(verb);
    }

    /// <summary>
    /// The turn can only end once all is shown. The sun shines already now, and keeps the press until then: nobody has to wait for their own move.
    /// </summary>
    public void ActivateAhead(Guid playerId)
    {
        if (Skip || Active)
            return;
        Activate(playerId, () => Skip = true);
        Button.WithTooltip(Term("Board/EndTurn"));
    }

    public void Deactivate()
    {
        Button.Interactable = false;
        Button.WithTooltip(default);
        Verb.Words = default;
    }

    /// <summary>The press.</summary>
    public void EndTurn()
    {
        if (!Active || Stage.Clock.Time < pressed + Math.Min(DoubleClick, Times.D))
            return;
        pressed = Stage.Clock.Time;
        Deactivate();
        Audio.PlaySound("Click");
        MainGameScreenManager.Instance.ShowSkipAnimationsButton();
        if (confirmAction != null)
            confirmAction();
        else
            RequestEndTurn();
    }

    protected override void SetUp() => Stage.Events.WidgetUsed += LeaveTheChosen;

    /// <summary>The next press would let go what a key has just chosen, so the keys go on to what may be chosen too, and at last come here.</summary>
    void LeaveTheChosen()
    {
        if (!InputTypeHelper.UsesKeys || Stage.Events.Selected?.Get<Selectable>() is not { IsChosen: true } chosen)
            return;
        var all = chosen.Object.Parent!.AllBelow<Selectable>().ToList();
        var at = all.IndexOf(chosen);
        if (all[at..].Concat(all[..at]).FirstOrDefault(other => other is { IsInteractable: true, IsChosen: false }) is { } next)
            next.TakeSelection();
        else
            Answering.LeadToTheSun();
    }

    void RequestEndTurn()
    {
        HandCardController.Instance.ClearHidden();
        Db.Log($"END TURN: {currentPlayer}");
        MessageManager.Instance.RequestEndTurn(currentPlayer);
    }
}
