namespace Vineyard.Scene;

/// <summary>Everything that is on: the tree of objects, its clock, what waits and moves, what the player does. Hosts step it once a frame.</summary>
public sealed class Stage : IDisposable
{
    [ThreadStatic] static Stage? current;

    readonly List<Component> starting = [], ticking = [], ending = [], sized = [];
    readonly SynchronizationContext? outerContext;

    public Stage()
    {
        Clock = new();
        Delays = new(Clock);
        Tweens = new(Clock);
        Routines = new(Clock);
        Sound = new(Clock);
        Scope = new(this);
        outerContext = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        current = this;

        Root = new("Stage") { Pivot = Vector2.Zero };
        Screen = new(this);
        Events = new(this);
        Root.BecomeRoot(this);
        Content = Root.Add("Content").Fill();
        Overlay = Root.Add("Overlay").Fill();
    }

    /// <summary>The stage of this thread, for code that has no element at hand.</summary>
    public static Stage Current => current ?? throw new InvalidOperationException("There is no stage on this thread");
    public static bool Exists => current != null;

    public SceneObject Root { get; }
    /// <summary>Where the screens stand.</summary>
    public SceneObject Content { get; }
    /// <summary>Drawn over all screens: flying pieces, tooltips, what is dragged.</summary>
    public SceneObject Overlay { get; }

    public Clock Clock { get; }
    public Delays Delays { get; }
    public Tweens Tweens { get; }
    public Routines Routines { get; }
    /// <summary>The present stretch of time, until <see cref="RenewScope"/>.</summary>
    public Scope Scope { get; private set; }
    public MainThread MainThread { get; } = new();
    public Screen Screen { get; }
    public Input Input { get; } = new();
    public EventSystem Events { get; }
    public Sound Sound { get; }

    /// <summary>The window, or what stands for it where there is none.</summary>
    public IWindow Window { get; internal set; } = null!;

    /// <summary>The colour behind everything.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>Something looks different since the last drawing.</summary>
    public bool Changed { get; internal set; } = true;
    internal bool SoftShadows { get; set; } = true;
    internal bool LayoutChanged { get; set; } = true;

    /// <summary>Set by <see cref="Quit"/>: the host closes after this frame.</summary>
    public bool Quitting { get; private set; }

    /// <inheritdoc cref="Delays.After"/>
    public Delay After(double seconds, Action action) => Delays.After(seconds, action);
    /// <inheritdoc cref="Tweens.Start"/>
    public Tween Tween(float duration, Ease ease = Ease.QuadInOut) => Tweens.Start(duration, ease);
    /// <inheritdoc cref="Routines.Run"/>
    public Routine Run(IEnumerator<Wait> steps) => Routines.Run(steps);

    /// <summary>Ends the scope and begins the next. What its end sets off still belongs to the old one, and so never runs.</summary>
    public void RenewScope()
    {
        Scope.End();
        Scope = new(this);
    }

    public void Quit()
    {
        if (Quitting)
            return;
        Quitting = true;
        foreach (var component in Root.AllBelow<Component>(includeInactive: true))
            component.Guard(component.OnAppQuit);
    }

    /// <summary>One frame: input, starts, ticks, delays, tweens, routines, the start of what came with them, the end of the frame, layout.</summary>
    /// <param name="delta">How far the scene moves on, in seconds.</param>
    /// <param name="real">How long it took the player, if that is longer.</param>
    public void Step(float delta, double? real = null)
    {
        Clock.Advance(delta, real ?? delta);
        MainThread.Drain();
        Guard(static stage => stage.Events.Dispatch());
        StartNew();
        RunAll(ticking, static c => c.Tick());
        Delays.Run();
        Tweens.Step();
        Routines.Step(endOfFrame: false);
        StartNew();
        RunAll(ending, static c => c.EndOfFrame());
        Arrange();
        Routines.Step(endOfFrame: true);
        Arrange();
        Input.EndFrame();
        Guard(static stage => stage.Sound.Step());
    }

    public void Dispose()
    {
        Root.Destroy();
        Sound.Close();
        if (current == this)
            current = null;
        if (SynchronizationContext.Current == MainThread)
            SynchronizationContext.SetSynchronizationContext(outerContext);
        ClientLife.End();
    }

    internal void Enlist(Component component)
    {
        if (!component.Started)
            starting.Add(component);
        var steps = component.Overridden;
        if (steps.HasFlag(Component.Steps.Tick) && !ticking.Contains(component))
            ticking.Add(component);
        if (steps.HasFlag(Component.Steps.EndOfFrame) && !ending.Contains(component))
            ending.Add(component);
        if (steps.HasFlag(Component.Steps.Size) && !sized.Contains(component))
            sized.Add(component);
    }

    internal void AppFocus(bool focused)
    {
        if (!focused)
            Input.ReleaseAll();
        Sound.SetFocus(focused);
        foreach (var component in Root.AllBelow<Component>())
            component.Guard(() => component.OnAppFocus(focused));
    }

    void Guard(Action<Stage> part)
    {
        try
        {
            part(this);
        }
        catch (Exception e)
        {
            Log.Error(e);
        }
    }

    void StartNew()
    {
        for (var i = 0; i < starting.Count; i++)        // a start may add others
        {
            var component = starting[i];
            if (!component.Live || component.Started)
                continue;
            component.Started = true;
            component.Guard(component.Start);
        }
        starting.Clear();
    }

    static void RunAll(List<Component> list, Action<Component> step)
    {
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var component = list[i];
            if (!component.Live || !component.Started)
                continue;
            try
            {
                step(component);
            }
            catch (Exception e)
            {
                Log.Error(e, component);
            }
        }
        list.RemoveAll(c => !c.Live);
    }

    void Arrange()
    {
        for (var round = 0; LayoutChanged && round < 4; round++)
        {
            LayoutChanged = false;
            Layout.Arrange(Root, Root.Size);
            var count = sized.Count;
            for (var i = 0; i < count; i++)
            {
                var component = sized[i];
                if (!component.Live || component.Object.Size == component.LastSize)
                    continue;
                component.LastSize = component.Object.Size;
                component.Guard(component.OnSizeChanged);
            }
            sized.RemoveAll(c => !c.Live);
        }
    }
}
