using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>
/// The one message over everything: what the game waits for, or what went wrong, with a button where the player can do something. Each
/// message replaces the one before, unless that one holds on to the top until its button is pressed.
/// </summary>
public sealed class LoadingBlockerManager : qvSceneSingleton<LoadingBlockerManager>
{
    readonly List<Delay> timers = [];
    Action? buttonAction;
    bool forceStayOnTop;

    public required Text Message { get; init; }
    public required Button ActionButton { get; init; }
    public required Text ButtonText { get; init; }
    /// <summary>Darkens all that lies behind.</summary>
    public required SceneObject Panel { get; init; }
    public required qvPanelTweener Tweener { get; init; }
    /// <summary>The box with its states "Small" and "Large".</summary>
    public required qvPanelTweener BoxTweener { get; init; }

    /// <summary>The older menus don't switch the <see cref="Panel"/>.</summary>
    public Version Version { get; init; } = Version.v20;

    /// <summary>A message is on the screen.</summary>
    public bool Active => Tweener.CurrentTransition == "Enter";

    /// <summary>Shows a message that ends with <see cref="HideBlock"/> alone. It replaces any other.</summary>
    public void ShowBlock(Words text)
    {
        CancelTimers();
        if (Version == Version.v20)
            Panel.Active = true;
        ActionButton.Object.Active = false;
        Show(text, "Small");
    }

    /// <summary>Shows a message with a button, unless another one stays on top.</summary>
    /// <param name="delay">Seconds until the button appears.</param>
    /// <param name="forceTop">Other messages with a button are refused until this one ends.</param>
    /// <param name="delayPanel">When not 0, what lies behind is darkened no earlier than the button appears.</param>
    public void ShowBlock(
        Words text, Words buttontext, Action? buttonAction = null, float delay = 0, bool forceTop = false, float delayPanel = 0, bool large = false)
    {
        if (forceStayOnTop)
        {
            Db.LogError($"Cannot show LoadingBlock, because {Message.Content} is set to forceStayOnTop");
            return;
        }
        CancelTimers();
        forceStayOnTop = forceTop;
        this.buttonAction = buttonAction;
        ButtonText.Words = buttontext;
        ActivateAfter(delay, ActionButton.Object, waits: delay != 0);
        if (Version == Version.v20)
            ActivateAfter(delay, Panel, waits: delayPanel != 0);
        Show(text, large ? "Large" : "Small");
    }

    /// <summary>Tells the player something in a box with "OK".</summary>
    public static void Tell(Words text, Action? then = null) => Instance.ShowBlock(text, Term("Generic/Ok"), then);

    /// <summary>Tells why something failed. The player's own cancelling needs no word.</summary>
    public static void Tell(Exception? failure)
    {
        if (failure is not OperationCanceledException)
            Tell(failure == null ? Term("Errors/General") : Literal(failure.Message));
    }

    public void HideBlock()
    {
        forceStayOnTop = false;
        Leave();
    }

    /// <summary>Lets other messages come again, and leaves this one.</summary>
    public void UnBlockForce() => forceStayOnTop = false;

    public void ButtonClicked()
    {
        if (!ActionButton.Live || !ActionButton.IsInteractable)
            return;
        Leave();
        forceStayOnTop = false;
        buttonAction?.Invoke();
    }

    protected override void SetUp()
    {
        ActionButton.Clicked += ButtonClicked;
        // There is only one answer, so the keys need no selection.
        Object.Add(new Modal { IsOpen = () => Active, Cancel = ButtonClicked, Submit = ButtonClicked });
    }

    void Show(Words text, string size)
    {
        Db.Log("Loading Blocker called from: " + Environment.StackTrace, this);
        Message.Words = text;
        Tweener.Enter();
        BoxTweener.GoToTransition(size);
        if (InputTypeHelper.Controller)
            FocusManager.Instance.RequestFocus(ActionButton.Object);
    }

    void Leave()
    {
        CancelTimers();
        Tweener.Exit();
        if (InputTypeHelper.Controller)
            FocusManager.Instance.RevokeFocus(ActionButton.Object);
    }

    void ActivateAfter(float seconds, SceneObject o, bool waits)
    {
        o.Active = !waits;
        if (waits)
            timers.Add(After(seconds, () => o.Active = true));
    }

    void CancelTimers()
    {
        foreach (var timer in timers)
            timer.Cancel();
        timers.Clear();
    }
}
