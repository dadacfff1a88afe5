namespace Vineyard.Client.Toolkit;

/// <summary>
/// The one panel that asks the player yes or no. The answer runs when the panel has left the screen. A question may hold the panel
/// exclusively; later ones are then dropped.
/// </summary>
public sealed class YesNoActionPanelManager : qvSceneSingleton<YesNoActionPanelManager>
{
    /// <summary>So long a question of consequence offers no yes: the second click of a double click was meant for what stood there before.</summary>
    const double Deliberation = 0.5;

    Action? action1, action2, unanswered;
    double asked;
    bool exclusivelyHeld, open, shown, careful, mayBeLeft;

    /// <summary>Writes a question on the panel.</summary>
    public required Action<Words> ShowContent { get; init; }
    public required Button YesButton { get; init; }
    public required Button NoButton { get; init; }
    /// <summary>The only button of a notice.</summary>
    public Button? OkButton { get; init; }
    /// <summary>Folds the panel away, so that the player can look at the board, and back.</summary>
    public required Button HideYesNoButton { get; init; }
    /// <summary>Keeps the pointer from all that lies behind an open question.</summary>
    public required Graphic Blocker { get; init; }
    public required qvPanelTweener Tweener { get; init; }

    /// <summary>The last question.</summary>
    public Words Content { get; private set; }
    /// <summary>It is on the screen.</summary>
    public bool Active { get; private set; }

    /// <param name="content">The question.</param>
    /// <param name="exclusive">Holds the panel until the question is answered, hidden or folded away.</param>
    /// <param name="disableyes">The yes button answers no.</param>
    /// <param name="disableno">The no button answers yes.</param>
    /// <param name="hideyesno">Lets the player fold the panel away.</param>
    /// <param name="careful">For what can't be taken back. Return says no, until the player walks to yes, and a double click doesn't answer.</param>
    /// <param name="mayBeLeft">Escape closes the panel without an answer. Otherwise it says no.</param>
    public void Init(
        Words content, Action? yes = null, Action? no = null, bool exclusive = false, bool disableyes = false, bool disableno = false,
        bool hideyesno = false, bool hideYes = false, bool hideNo = false, bool careful = false, bool mayBeLeft = false)
    {
        if (!Ask(content, disableyes ? no : yes, disableno ? yes : no, careful))
            return;
        this.mayBeLeft = mayBeLeft;
        exclusivelyHeld = exclusive;
        HideYesNoButton.Object.Active = hideyesno;
        YesButton.Object.Active = !hideYes;
        NoButton.Object.Active = !hideNo;
        MoveFocus();
    }

    /// <summary>
    /// Asks and tells whether the answer is yes. A question that isn't shown, is hidden or gives way to another one counts as answered with no.
    /// </summary>
    public Task<bool> Show(Words content)
    {
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);      // whoever waits may ask the next question
        if (Ask(content, () => answer.TrySetResult(true), () => answer.TrySetResult(false)))
        {
            unanswered = () => answer.TrySetResult(false);
            MoveFocus();
        }
        else
        {
            answer.SetResult(false);
        }
        return answer.Task;
    }

    /// <summary>A notice with one button. It resolves when it has been read, and also when it can't be shown, is hidden or gives way.</summary>
    public Promise Tell(Words content)
    {
        var read = new Deferred();
        void Resolve() => read.Resolve();
        if (!Ask(content, Resolve, Resolve))
            return read.Resolve();
        unanswered = () => After(0, Resolve);
        if (OkButton != null)
        {
            OkButton.Object.Active = true;
            YesButton.Object.Active = false;
            NoButton.Object.Active = false;
        }
        MoveFocus();
        return read;
    }

    public void DoAction1() => Answer(action1);
    public void DoAction2() => Answer(action2);

    /// <summary>Closes the panel without an answer.</summary>
    public void Hide()
    {
        open = exclusivelyHeld = Active = false;
        Tweener.Exit();
        Uncover();
        LeaveUnanswered();
    }

    public void ToggleVisibility()
    {
        if (!open || !HideYesNoButton.Live || !HideYesNoButton.IsInteractable)
            return;
        SetShown(!shown);
        if (!shown)
            exclusivelyHeld = false;
        Tweener.StartTransition(shown ? "Enter" : "Hide");
        MoveFocus();
    }

    protected override void SetUp()
    {
        Uncover();
        YesButton.Clicked += DoAction1;
        NoButton.Clicked += DoAction2;
        OkButton?.Clicked += DoAction1;
        HideYesNoButton.Clicked += ToggleVisibility;
        Object.Add(new Modal { IsOpen = () => Active, Cancel = Leave, Submit = () => Press(careful ? NoButton : YesButton) });

        void Press(Button button) => (OkButton is { Live: true } ? OkButton : button).Click();

        void Leave()
        {
            if (mayBeLeft)
                Hide();
            else
                Press(NoButton);
        }
    }

    protected override void Tick() => OfferYes();

    bool Ask(Words content, Action? yes, Action? no, bool careful = false)
    {
        if (Active && !open)
            Tweener.CancelTransition();        // the last answer runs before the next question
        if (exclusivelyHeld)
        {
            Db.Log($"Use of YesNoPanel, but panel taken exclusively with this content: {Content}\n Not shown content: {content}");
            return false;
        }
        LeaveUnanswered();
        ShowContent(Content = content);
        (action1, action2) = (yes, no);
        YesButton.Object.Active = NoButton.Object.Active = true;
        OkButton?.Object.Active = false;
        HideYesNoButton.Object.Active = false;
        (this.careful, mayBeLeft, asked) = (careful, false, Stage.Clock.Time);
        Tweener.Enter();
        SetShown(true);
        open = Active = true;
        return true;
    }

    void Answer(Action? action)
    {
        if (!open)
            return;      // a double click answers once
        open = exclusivelyHeld = false;
        unanswered = null;
        Tweener.StartTransition("Exit", Finish, onCancel: Finish);

        void Finish()
        {
            Active = false;
            Uncover();
            action?.Invoke();
        }
    }

    /// <summary>What is folded away can't be answered.</summary>
    void SetShown(bool value)
    {
        shown = Blocker.CatchesPointer = NoButton.Interactable = value;
        OfferYes();
    }

    void OfferYes() => YesButton.Interactable = shown && (!careful || Stage.Clock.Time >= asked + Deliberation);

    void Uncover() => Blocker.CatchesPointer = HideYesNoButton.Object.Active = false;

    void LeaveUnanswered()
    {
        var question = unanswered;
        unanswered = null;
        question?.Invoke();
    }

    void MoveFocus() => Object.GetOrAdd<KeyboardPanel>().MoveFocus((
        !shown ? HideYesNoButton
        : OkButton is { Object.Active: true } ? OkButton
        : YesButton.Object.Active && !careful ? YesButton : NoButton).Object);
}
