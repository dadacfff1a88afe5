namespace Vineyard.Client.Toolkit;

/// <summary>Asks every <see cref="ActivityUpdater"/> once a frame whether it is active; inactive objects can't do that themselves.</summary>
public sealed class ActivityManager : qvSceneSingleton<ActivityManager>
{
    readonly List<ActivityUpdater> updaters = [];
    Vector2 lastResolution;

    /// <summary>The window's size has changed since the last frame. True in the first one.</summary>
    public bool ResolutionChanged { get; private set; } = true;

    public void Add(ActivityUpdater updater) => updaters.Add(updater);
    public void Remove(ActivityUpdater updater) => updaters.Remove(updater);

    protected override void Tick()
    {
        ResolutionChanged = Stage.Screen.Pixels != lastResolution;
        lastResolution = Stage.Screen.Pixels;
        foreach (var updater in updaters.ToArray())
            if (!updater.Destroyed)
                updater.UpdateActivity();
    }
}

/// <summary>Decides each frame whether its object is active, also while it isn't.</summary>
public abstract class ActivityUpdater : Component
{
    protected override void Wake() => (ActivityManager.InstanceOrNull ?? Stage.Root.Add<ActivityManager>()).Add(this);
    protected override void OnDestroy() => ActivityManager.InstanceOrNull?.Remove(this);

    protected internal abstract void UpdateActivity();
}

/// <summary>Hides an object whose children are all hidden.</summary>
public sealed class ActivatableElementGroup : ActivityUpdater
{
    protected internal override void UpdateActivity() => Object.Active = Object.Children.Any(child => child.Active);
}

/// <summary>Keeps its object active, or inactive, whoever switches it.</summary>
public sealed class TouchActivity(bool activate = true) : ActivityUpdater
{
    protected internal override void UpdateActivity() => Object.Active = activate;
}

/// <summary>Shows an object that was hidden after it woke, once.</summary>
public sealed class ActivateOnPlay : ActivityUpdater
{
    protected internal override void UpdateActivity()
    {
        Object.Active = true;
        ActivityManager.Instance.Remove(this);
    }
}
