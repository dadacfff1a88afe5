using System.Collections.Concurrent;

namespace BelmoraNet;

public interface IEventManager
{
    void QueueEvent(Action action);
    void QueueEvent<T>(Action<T> action, T value);
    void QueueEvent<T1, T2>(Action<T1, T2> action, T1 first, T2 second);
}

/// <summary>Runs what any thread has queued on the main thread, in the next frame and in order.</summary>
public sealed class EventManager : Component, IEventManager
{
    static readonly PerClient<IEventManager?> Registered = new(() => null);

    readonly ConcurrentQueue<(Delegate Action, Action Run)> queued = new();

    public static IEventManager? Instance { get => Registered.Value; private set => Registered.Value = value; }

    public void QueueEvent(Action action) => queued.Enqueue((action, action));
    public void QueueEvent<T>(Action<T> action, T value) => queued.Enqueue((action, () => action(value)));
    public void QueueEvent<T1, T2>(Action<T1, T2> action, T1 first, T2 second) => queued.Enqueue((action, () => action(first, second)));

    protected override void OnEnable() => Instance ??= this;

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    // The stage catches and logs what is thrown here. The events behind the one that failed have their turn in the next frame.
    protected override void Tick()
    {
        for (var due = queued.Count; due > 0 && queued.TryDequeue(out var next); due--)
        {
            try
            {
                next.Run();
            }
            catch
            {
                var method = next.Action.Method;
                var described = new { method.Name, DeclaringType = method.DeclaringType?.FullName, Signature = method.ToString() };
                BelmoLogger.Error(nameof(EventManager), "There was an error when calling the function " + method.Name,
                    Reflection.HashtableFromObject(described));
                throw;
            }
        }
    }
}
