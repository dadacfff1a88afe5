namespace Vineyard.Client.Toolkit;

/// <summary>How a state follows a new screen: all but <see cref="Custom"/> fill the parent, and those that exit keep their way out.</summary>
public enum ScreenRelatedTweenPosition { Center, ExitLeft, ExitRight, ExitTop, ExitBottom, Custom }

/// <summary>A named place and shape of a panel.</summary>
public sealed record qvPanelTransitionHolder(string TransitionName, float TransitionTime, Ease EaseType)
    : TransitionState(TransitionName, TransitionTime, EaseType)
{
    public required Quaternion LocalRotation { get; init; }
    public required Vector3 LocalScale { get; init; }
    public required Vector2 AnchorMin { get; init; }
    public required Vector2 AnchorMax { get; init; }
    public required Vector2 AnchoredPosition { get; init; }
    public required Vector2 SizeDelta { get; init; }
    public required Vector2 Pivot { get; init; }
    public ScreenRelatedTweenPosition ScreenRelation { get; init; } = ScreenRelatedTweenPosition.Custom;

    /// <summary>The place and shape that an element has now.</summary>
    public static qvPanelTransitionHolder Of(SceneObject o, string name, float time, Ease ease) => new(name, time, ease)
    {
        LocalRotation = o.LocalRotation,
        LocalScale = o.LocalScale,
        AnchorMin = o.AnchorMin,
        AnchorMax = o.AnchorMax,
        AnchoredPosition = o.AnchoredPosition,
        SizeDelta = o.SizeDelta,
        Pivot = o.Pivot,
    };

    /// <summary>The state after the screen has changed.</summary>
    public qvPanelTransitionHolder OnNewScreen() => ScreenRelation == ScreenRelatedTweenPosition.Custom ? this : this with
    {
        LocalRotation = Quaternion.Identity,
        LocalScale = Vector3.One,
        AnchorMin = Vector2.Zero,
        AnchorMax = Vector2.One,
        AnchoredPosition = ScreenRelation == ScreenRelatedTweenPosition.Center ? Vector2.Zero : AnchoredPosition,
        SizeDelta = Vector2.Zero,
        Pivot = new(0.5f),
    };

    public override void Apply(SceneObject o)
    {
        (o.LocalRotation, o.LocalScale) = (LocalRotation, LocalScale);
        (o.AnchorMin, o.AnchorMax, o.Pivot) = (AnchorMin, AnchorMax, Pivot);
        (o.AnchoredPosition, o.SizeDelta) = (AnchoredPosition, SizeDelta);
    }

    public override void Move(SceneObject o, Tween tween) => tween
        .Rotation(o, LocalRotation).Scale(o, LocalScale)
        .AnchorMin(o, AnchorMin).AnchorMax(o, AnchorMax).Pivot(o, Pivot)
        .AnchoredPosition(o, AnchoredPosition).SizeDelta(o, SizeDelta);
}

/// <summary>
/// Moves, shows and hides a panel by the names of its states. A name with "Enter" in it shows the panel before it moves; one with
/// "Exit" hides it when it has arrived: transparent, deaf to the pointer and inactive.
/// </summary>
/// <example><code>
/// panel.Add&lt;qvPanelTweener&gt;()
///     .State("Enter", p => p.At(8, 42, 161, 400))
///     .State("Exit", p => p.At(-170, 42, 161, 400), time: 0.3f)
///     .BeginAt("Exit");
/// </code></example>
public sealed class qvPanelTweener : Tweener
{
    CanvasGroup? group;

    /// <summary>Panels appear without moving, and hidden ones stay active. The options switch it.</summary>
    public static bool FastPanelSwitching { get => Fast.Value; set => Fast.Value = value; }
    static readonly PerClient<bool> Fast = new(() => false);

    /// <summary>The panel stays active when it is hidden, for those that go on working unseen.</summary>
    public bool DontDisableOnHide { get; init; }

    /// <summary>The panel comes out of nothing when it enters and fades away when it leaves.</summary>
    public bool Fades { get; init; }

    /// <summary>Raised with the name of each transition that starts to move.</summary>
    public event Action<string>? EventsCalledOnTween;

    /// <summary>Adds a state: the place and shape that the panel gets from <paramref name="place"/>.</summary>
    public qvPanelTweener State(
        string name, Action<SceneObject> place, float time = 0.5f, Ease ease = Ease.QuadInOut,
        ScreenRelatedTweenPosition relation = ScreenRelatedTweenPosition.Custom)
    {
        place(Object);
        Add(qvPanelTransitionHolder.Of(Object, name, time, ease) with { ScreenRelation = relation });
        return this;
    }

    /// <summary>The state in which the scene begins. With "Exit" the panel is hidden in the first frame, when all in it has woken.</summary>
    public qvPanelTweener BeginAt(string name)
    {
        Begin(name);
        return this;
    }

    public void Enter(Action? onComplete = null) => StartTransition("Enter", onComplete);
    public void Exit(Action? onComplete = null) => StartTransition("Exit", onComplete);

    /// <summary>Gives the panel another width or height, now and in all its states.</summary>
    public void Resize(float? width, float? height)
    {
        Object.SizeDelta = Changed(Object.SizeDelta);
        Replace(state => state is qvPanelTransitionHolder place ? place with { SizeDelta = Changed(place.SizeDelta) } : state);

        Vector2 Changed(Vector2 size) => new(width ?? size.X, height ?? size.Y);
    }

    public override void UpdateAllTransitions()
    {
        Replace(state => ((qvPanelTransitionHolder)state).OnNewScreen());
        GoToTransition(CurrentTransition);
    }

    /// <summary>Deactivates the panel if it has left and may be inactive.</summary>
    public void DeactivateWhenHidden()
    {
        if (IsExit(CurrentTransition) && !FastPanelSwitching && !DontDisableOnHide)
            Object.Active = false;
    }

    protected override bool Jumps => FastPanelSwitching;

    protected override void Start() => FindGroup();

    protected override void Starting(string transitionname)
    {
        if (IsEnter(transitionname))
        {
            var before = Object.Active ? FindGroup().Opacity : 0;
            Show();
            if (Fades)
                FindGroup().Opacity = before;
        }
        EventsCalledOnTween?.Invoke(transitionname);
    }

    protected override void Moving(string transitionname, Tween tween)
    {
        if (Fades)
            tween.Opacity(FindGroup(), IsExit(transitionname) ? 0 : 1);
    }

    protected override void Arrived(string transitionname)
    {
        if (IsExit(transitionname))
            Hide();
    }

    protected override void Jumped(string transitionname)
    {
        if (IsEnter(transitionname))
            Show();
        else if (IsExit(transitionname))
            Hide();
    }

    CanvasGroup FindGroup()
    {
        if (group != null)
            return group;
        group = Object.GetOrAdd<CanvasGroup>();
        if (CurrentTransition == "Exit")
            Hide();
        return group;
    }

    void Show()
    {
        var shown = FindGroup();
        (shown.Opacity, shown.BlocksPointer) = (1, true);
        Object.Active = true;
    }

    void Hide()
    {
        var hidden = FindGroup();
        (hidden.Opacity, hidden.BlocksPointer) = (0, false);
        DeactivateWhenHidden();
    }
}
