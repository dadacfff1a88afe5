using System.Collections.Concurrent;
using System.Reflection;

namespace Vineyard.Scene;

/// <summary>
/// Behaviour on a scene object. Its life: <see cref="Wake"/> once when its object is first active, <see cref="OnEnable"/>,
/// <see cref="Start"/> before its first tick, <see cref="Tick"/> and <see cref="EndOfFrame"/> each frame while active,
/// <see cref="OnDisable"/>, <see cref="OnDestroy"/>.
/// </summary>
public abstract class Component : IElement, IOwner
{
    SceneObject? owner;
    bool enabled = true;
    bool woken;
    internal bool Started;
    internal Vector2 LastSize;

    /// <summary>The object that carries the component.</summary>
    public SceneObject Object => owner ?? throw new InvalidOperationException($"{GetType().Name} isn't on an object yet");
    public Stage Stage => Object.Stage ?? throw new InvalidOperationException($"{Object} isn't on a stage yet");

    /// <summary>The component's own switch. It lives while this is on and its object is active.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            owner?.TouchLayout();
            UpdateLife();
        }
    }

    /// <summary>True between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool Live { get; private set; }
    protected bool Attached => owner != null;
    public bool Destroyed { get; private set; }
    bool IOwner.Ended => Destroyed;

    /// <summary>The component was put on its object, which may be hidden or not on a stage yet.</summary>
    protected internal virtual void OnAdded() { }
    protected internal virtual void Wake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void Start() { }
    protected internal virtual void Tick() { }
    /// <summary>After all ticks, timers and tweens of the frame, before it is laid out and drawn.</summary>
    protected internal virtual void EndOfFrame() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }
    /// <summary>The size of the object's rectangle changed since the last frame; also called in the first one.</summary>
    protected internal virtual void OnSizeChanged() { }
    /// <summary>The window gained or lost the focus.</summary>
    protected internal virtual void OnAppFocus(bool focused) { }
    protected internal virtual void OnAppQuit() { }

    /// <summary>Runs a routine that ends with this component.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Stage.Routines.Run(steps, this);

    /// <summary>A timer that ends with this component.</summary>
    public Delay After(double seconds, Action action) => Stage.Delays.After(seconds, action, this);

    /// <summary>A tween that ends with this component.</summary>
    public Tween Tween(float duration, Ease ease = Ease.QuadInOut) => Stage.Tweens.Start(duration, ease, this);

    /// <summary>Takes the component off its object.</summary>
    public void Destroy()
    {
        if (Destroyed)
            return;
        owner?.Remove(this);
        End();
    }

    public override string ToString() => $"{GetType().Name} of {owner?.Path ?? "nothing"}";

    internal void Attach(SceneObject target)
    {
        if (owner != null)
            throw new InvalidOperationException($"{this} is already on an object");
        owner = target;
        OnAdded();
    }

    internal void UpdateLife()
    {
        var shouldLive = enabled && !Destroyed && owner is { ActiveInTree: true };
        if (owner is { ActiveInTree: true } && !woken && !Destroyed)
        {
            woken = true;
            Guard(Wake);
            shouldLive = enabled && !Destroyed && owner.ActiveInTree;
        }
        if (shouldLive == Live)
            return;
        Live = shouldLive;
        if (Live)
        {
            Stage.Enlist(this);
            Guard(OnEnable);
        }
        else
        {
            Guard(OnDisable);
        }
    }

    internal void End()
    {
        if (Destroyed)
            return;
        Destroyed = true;
        UpdateLife();
        if (woken)
            Guard(OnDestroy);
    }

    internal void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Error(e, this);
        }
    }

    /// <summary>Which of the frame's steps a class overrides, so that the others cost nothing.</summary>
    internal Steps Overridden => StepsOf.GetOrAdd(GetType(), static type =>
        (Overrides(type, nameof(Tick)) ? Steps.Tick : 0) |
        (Overrides(type, nameof(EndOfFrame)) ? Steps.EndOfFrame : 0) |
        (Overrides(type, nameof(OnSizeChanged)) ? Steps.Size : 0));

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);

    static readonly ConcurrentDictionary<Type, Steps> StepsOf = new();

    [Flags]
    internal enum Steps { Tick = 1, EndOfFrame = 2, Size = 4 }
}
