/*
 * Runs work on the thread pool and keeps one shared count of it, which Any reads from whatever
 * thread asks.
 */
namespace BelmoraNet;

/// <summary>The services' work on the thread pool, counted.</summary>
static class Background
{
    static int running;

    public static bool Any => Volatile.Read(ref running) > 0;

    public static Task<T> Run<T>(Func<Task<T>> work)
    {
        // Counted before the start, so Any can't miss work that is still queued.
        Interlocked.Increment(ref running);
        var task = Task.Run(work);
        // Runs after failed or cancelled work too.
        task.ContinueWith(_ => Interlocked.Decrement(ref running), TaskScheduler.Default);
        return task;
    }
}
