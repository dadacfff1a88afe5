using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>
/// The one message over everything: what the game waits for, or news, with a button where the player can do something. A wait replaces the
/// one before. News stay until they have been read: more of them queue up, and what a wait covers comes back after it.
/// </summary>
public sealed class LoadingBlockerManager : qvSceneSingleton<LoadingBlockerManager>
{
    /// <summary>Seconds after which any wait can be put away. What it waited for goes on behind.</summary>
    public const float Patience = 8;

    readonly List<Delay> timers = [];
    readonly List<News> unread = [];
    Action? buttonAction;
    bool forceStayOnTop, tells;

    public required Text Message { get; init; }
    public required Button ActionButton { get; init; }
    public required Text ButtonText { get; init; }
    /// <summary>Darkens all that lies behind.</summary>
    public required SceneObject Panel { get; init; }
    public required qvPanelTweener Tweener { get; init; }
    /// <summary>The box with its states "Small" and "Large".</summary>
    public required qvPanelTweener BoxTweener { get; init; }

    /// <summary>A message is on the screen.</summary>
    public bool Active => Tweener.CurrentTransition == "Enter";

    /// <summary>Shows what the game waits for, until <see cref="HideBlock"/>. It replaces any other wait.</summary>
    public void ShowBlock(Words text)
    {
        CancelTimers();
        Darken();
        (tells, buttonAction, ButtonText.Words) = (false, null, Term("Generic/Close"));
        ActivateAfter(Patience, ActionButton.Object, waits: true);
        Show(text, "Small");
    }

    /// <summary>Shows a wait with a button of its own, unless another one stays on top.</summary>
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
        (forceStayOnTop, tells) = (forceTop, false);
        this.buttonAction = buttonAction;
        ButtonText.Words = buttontext;
        ActivateAfter(delay, ActionButton.Object, waits: delay != 0);
        Darken(delay, waits: delayPanel != 0);
        Show(text, large ? "Large" : "Small");
    }

    /// <summary>Tells the player something in a box with "OK", in place of a wait and behind other news. The same twice is read once.</summary>
    /// <param name="then">Runs when it has been read, whatever comes between.</param>
    public static void Tell(Words text, Action? then = null, bool large = false) => Instance.Add(new(text, then, large));

    /// <summary>Ends a wait. News stay.</summary>
    public void HideBlock()
    {
        forceStayOnTop = false;
        if (!tells)
            GoOn();
    }

    /// <summary>Lets other messages come again, and leaves this one.</summary>
    public void UnBlockForce() => forceStayOnTop = false;

    public void ButtonClicked()
    {
        if (!ActionButton.Live || !ActionButton.IsInteractable)
            return;
        var action = buttonAction;
        if (tells)
        {
            action = unread[0].Then;
            unread.RemoveAt(0);
        }
        forceStayOnTop = false;
        GoOn();
        action?.Invoke();
    }

    protected override void SetUp()
    {
        ActionButton.Clicked += ButtonClicked;
        // There is only one answer, so the keys need no selection.
        Object.Add(new Modal { IsOpen = () => Active, Cancel = ButtonClicked, Submit = ButtonClicked });
    }

    void Add(News news)
    {
        if (unread.FindIndex(other => other.Text == news.Text) is >= 0 and var known)
            unread[known] = unread[known] with { Then = unread[known].Then + news.Then };
        else
            unread.Add(news);
        if (!tells && !forceStayOnTop)
            ShowNews(rest: 0);
    }

    /// <summary>Shows the next news, or nothing.</summary>
    void GoOn()
    {
        if (unread.Count > 0)
            ShowNews(Active ? Times.Glance : 0);        // the second half of a double click must not answer this one, too
        else
            Leave();
    }

    void ShowNews(float rest)
    {
        CancelTimers();
        Darken();
        (tells, ButtonText.Words) = (true, Term("Generic/Ok"));
        ActivateAfter(rest, ActionButton.Object, waits: rest != 0);
        Show(unread[0].Text, unread[0].Large ? "Large" : "Small");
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
        tells = false;
        Tweener.Exit();
        if (InputTypeHelper.Controller)
            FocusManager.Instance.RevokeFocus(ActionButton.Object);
    }

    void Darken(float after = 0, bool waits = false) => ActivateAfter(after, Panel, waits);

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

    sealed record News(Words Text, Action? Then, bool Large);
}
