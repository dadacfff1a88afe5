using System.Collections.Concurrent;

namespace Vineyard.Scene;

/// <summary>Brings results of tasks and of other threads back to the thread of the scene, once a frame and in order.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    readonly int thread = Environment.CurrentManagedThreadId;

    /// <summary>Wakes a host that sleeps until something happens.</summary>
    internal Action? Posted { get; set; }

    public bool IsCurrent => Environment.CurrentManagedThreadId == thread;

    /// <summary>Refuses a change of the scene from another thread. It also logs: nobody may be watching that thread.</summary>
    public void Assert()
    {
        if (IsCurrent)
            return;
        const string text = "The scene is changed from another thread than its own";
        Log.Error(text + Environment.NewLine + Environment.StackTrace);
        throw new InvalidOperationException(text);
    }

    /// <summary>Runs an action on the main thread in the next frame. Any thread may call this.</summary>
    public void Post(Action action) => Post(static a => ((Action)a!)(), action);

    public override void Post(SendOrPostCallback d, object? state)
    {
        queue.Enqueue((d, state));
        Posted?.Invoke();
    }

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (IsCurrent)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Exception? error = null;
        Post(_ =>
        {
            try
            {
                d(state);
            }
            catch (Exception e)
            {
                error = e;
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
        if (error != null)
            throw new InvalidOperationException("A call on the main thread failed", error);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void Drain()
    {
        for (var count = queue.Count; count > 0 && queue.TryDequeue(out var item); count--)
        {
            try
            {
                item.Call(item.State);
            }
            catch (Exception e)
            {
                Log.Error(e);
            }
        }
    }
}
