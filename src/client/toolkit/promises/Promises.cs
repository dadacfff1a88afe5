namespace Vineyard.Client.Toolkit;

/// <summary>Promises that settle whatever happens, and the bridge to tasks.</summary>
public static class Promises
{
    public static PromiseAwaiter GetAwaiter(this Promise promise) => new(promise);
    public static PromiseAwaiter<T> GetAwaiter<T>(this Promise<T> promise) => new(promise);

    /// <summary>The promise of one more step. A failure of either rejects it.</summary>
    public static async Promise Then(this Promise first, Func<Promise> next)
    {
        await first;
        await next();
    }

    /// <inheritdoc cref="Then(Promise, Func{Promise})"/>
    public static async Promise Then(this Promise first, Action next)
    {
        await first;
        next();
    }

    /// <summary>Follows a promise as long as a scope lasts; its end cancels.</summary>
    public static Promise Within(this Promise promise, Scope scope)
    {
        var result = new Deferred();
        var release = scope.OnEnd(() => result.Cancel());
        promise.Always(() =>
        {
            release();
            _ = scope.Ended ? result.Cancel() : promise.IsResolved ? result.Resolve() : result.RejectWith(promise.Error);
        });
        return result;
    }

    /// <summary>Resolves at the tween's completion. One that is stopped cancels.</summary>
    public static Promise Finished(this Tween tween)
    {
        var result = new Deferred();
        if (tween.Done)
            return result.Resolve();
        tween.OnComplete(() => result.Resolve()).OnEnd(() => result.Cancel());
        return result;
    }

    /// <summary>Resolves after some seconds. The component's destruction cancels.</summary>
    public static Promise Pause(this Component owner, double seconds) => owner.Tween((float)seconds).Finished();

    public static Promise Entered(this ITweener tweener) => tweener.Reach("Enter");
    public static Promise Left(this ITweener tweener) => tweener.Reach("Exit");

    /// <summary>Moves to a state. Resolves on arrival, on interruption, and at once for a state that isn't there; destruction cancels.</summary>
    public static Promise Reach(this ITweener tweener, string transitionname)
    {
        var result = new Deferred($"{tweener.Object.Name} to \"{transitionname}\"", "", 0);
        if (!tweener.Object.Exists())
            return result.Cancel();
        tweener.StartTransition(transitionname, () => result.Resolve(), () => _ = tweener.Object.Exists() ? result.Resolve() : result.Cancel());
        return tweener.HasTransition(transitionname) ? result : result.Resolve();
    }

    /// <summary>Plays a named queue of transitions.</summary>
    public static Promise Played(this qvTransitionQueueManager queues, string queueName)
    {
        var result = new Deferred($"The queue \"{queueName}\"", "", 0);
        queues.Play(queueName, () => result.Resolve());
        return result;
    }

    public static async Task AsTask(this Promise promise) => await promise;
    public static async Task<T> AsTask<T>(this Promise<T> promise) => await promise;

    /// <summary>Settles on the main thread, when that is where it was asked for.</summary>
    public static async Promise AsPromise(this Task task) => await task;

    /// <inheritdoc cref="AsPromise(Task)"/>
    public static Promise<T> AsPromise<T>(this Task<T> task)
    {
        var result = new Deferred<T>();
        var settled = Resolve();
        settled.Fail(() => result.RejectWith(settled.Error));
        return result;

        async Promise Resolve() => _ = result.Resolve(await task);
    }
}
