namespace Vineyard.Client.Toolkit;

/// <summary>
/// Switches the interface between its two layouts: the desktop's, arranged for a mouse around a content area of 8:7, and the mobile
/// one. It stands on the root of the interface and remembers the player's choice.
/// </summary>
public sealed class DesktopViewManagerX : qvSceneSingleton<DesktopViewManagerX>
{
    const float ContentRatio = 8 / 7f;

    readonly List<DesktopViewPart> parts = [];
    bool desktop;
    (bool Desktop, Vector2 Size)? applied;

    /// <summary>The layout that is wanted, desktop or mobile. The elements follow in the next frame.</summary>
    public static bool DesktopViewEnabled => InstanceOrNull?.desktop ?? true;

    /// <summary>The size in canvas units that the desktop layout is made for.</summary>
    public Vector2 ReferenceResolution { get; init; } = new(977.8f, 550);
    /// <summary>Keeps the shape of the content area in both layouts.</summary>
    public AspectFitter? Fitter { get; init; }
    /// <summary>Chooses that shape in the mobile layout.</summary>
    public AspectRatioLimiterX? Limiter { get; init; }
    /// <summary>They jump to the state "DesktopView" or "MobileView".</summary>
    public List<qvPanelTweener> PanelTweeners { get; } = [];
    /// <summary>Shown in one of the layouts only.</summary>
    public List<SceneObject> DesktopObjects { get; } = [];
    /// <inheritdoc cref="DesktopObjects"/>
    public List<SceneObject> MobileObjects { get; } = [];
    /// <summary>Fitters for the desktop layout only.</summary>
    public List<AspectFitter> DesktopAspectRatioFitters { get; } = [];
    /// <summary>From this shape of the interface on they stay inside their parent, below it they cover it.</summary>
    public float FitInParentOrEnvelopeParent { get; init; }

    /// <summary>Raised after each switch, and after a change of the window's size, with true for the desktop layout.</summary>
    public event Action<bool>? StateChangedEvent;

    public void ToggleDesktopView(bool value) => desktop = value;

    protected override void SetUp() => desktop = Preferences.DesktopViewEnabled.On;

    protected override void Tick()
    {
        if (applied != (desktop, Object.Size))
        {
            var switched = desktop;
            UpdateView();
            applied = (switched, Object.Size);      // the switch may have changed the canvas
            Preferences.DesktopViewEnabled.On = switched;
        }
        var covers = Object.Width / Object.Height < FitInParentOrEnvelopeParent;
        foreach (var fitter in DesktopAspectRatioFitters)
            if (fitter.Covers != covers)
                fitter.Covers = covers;
    }

    internal void Register(DesktopViewPart part) => parts.Add(part);

    void UpdateView()
    {
        if (Object.Get<CanvasScaleLimiterX>() is { } scaler)
            scaler.Enabled = !desktop;
        if (Limiter != null)
            Limiter.Enabled = !desktop;
        if (desktop)
        {
            if (Fitter != null)
                Fitter.Ratio = ContentRatio;
            (Stage.Screen.Reference, Stage.Screen.Match) = (ReferenceResolution, CanvasMatch.Expand);
        }
        foreach (var fitter in DesktopAspectRatioFitters)
        {
            fitter.Enabled = desktop;
            if (!desktop)
                fitter.Object.SizeDelta = Vector2.Zero;
        }
        foreach (var o in desktop ? MobileObjects : DesktopObjects)
            o.Active = false;
        foreach (var o in desktop ? DesktopObjects : MobileObjects)
            o.Active = true;
        foreach (var panel in PanelTweeners)
            panel.GoToTransition(desktop ? "DesktopView" : "MobileView");

        parts.RemoveAll(part => part.Destroyed);
        foreach (var part in parts.ToArray())
            part.Switch(desktop);
        StateChangedEvent?.Invoke(desktop);
    }
}
