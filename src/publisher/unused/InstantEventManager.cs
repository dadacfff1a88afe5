namespace BelmoraNet;

/// <summary>Runs each event at once, on the caller's thread.</summary>
public sealed class InstantEventManager : IEventManager
{
    public void QueueEvent(Action action) => action();
    public void QueueEvent<T>(Action<T> action, T value) => action(value);
    public void QueueEvent<T1, T2>(Action<T1, T2> action, T1 first, T2 second) => action(first, second);
}
