using System.Runtime.CompilerServices;

namespace Vineyard.Client.Toolkit;

/// <summary>
/// A promise in the hands of the one who keeps it. The first settlement counts, later ones are ignored. A callback that throws
/// ends the settlement: the callbacks after it never run, and whoever settled gets the exception.
/// </summary>
/// <remarks>Settle every promise on every path, failures included: one that stays open holds up the game.</remarks>
public class Deferred<T>([CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) : Promise<T>
{
    enum When { Always, Success, Failure }

    readonly List<(When When, Action<T> Call)> callbacks = [];
    T value = default!;
    Exception? error;
    LinkedListNode<OpenPromises.Origin>? listed;

    public bool IsResolved { get; private set; }
    public bool IsRejected { get; private set; }
    public bool IsFulfilled => IsResolved || IsRejected;
    public Exception? Error => IsRejected ? error ?? value as Exception : null;

    /// <summary>The view for those who only wait.</summary>
    public Promise<T> Promise() => this;

    public Deferred<T> Resolve() => Settle(true, default!);
    public Deferred<T> Resolve(T value) => Settle(true, value);
    public Deferred<T> Reject() => Settle(false, default!);
    public Deferred<T> Reject(T value) => Settle(false, value);

    /// <summary>Rejects with a reason, whatever the type of the value.</summary>
    public Deferred<T> RejectWith(Exception? reason)
    {
        if (!IsFulfilled)
            error = reason;
        return Settle(false, reason is T carried ? carried : default!);
    }

    /// <summary>Rejects with a value for those who listen and a reason for those who await.</summary>
    public Deferred<T> Reject(T value, Exception reason)
    {
        if (!IsFulfilled)
            error = reason;
        return Settle(false, value);
    }

    /// <summary>Rejects because nobody needs the result any more. That is no error.</summary>
    public Deferred<T> Cancel() => RejectWith(new OperationCanceledException());

    public Promise<T> Done(params IEnumerable<Action<T>> callbacks) => Register(When.Success, callbacks);
    public Promise<T> Fail(params IEnumerable<Action<T>> callbacks) => Register(When.Failure, callbacks);
    public Promise<T> Always(params IEnumerable<Action<T>> callbacks) => Register(When.Always, callbacks);

    public Promise<T> Done(Action callback) => Done(_ => callback());
    public Promise<T> Fail(Action callback) => Fail(_ => callback());
    public Promise<T> Always(Action callback) => Always(_ => callback());

    Promise Promise.Done(Action callback) => Done(callback);
    Promise Promise.Fail(Action callback) => Fail(callback);
    Promise Promise.Always(Action callback) => Always(callback);

    Deferred<T> Register(When when, IEnumerable<Action<T>> added)
    {
        foreach (var callback in added)
        {
            if (when switch { When.Success => IsResolved, When.Failure => IsRejected, _ => IsFulfilled })
                callback(value);
            else
                callbacks.Add((when, callback));
        }
        if (!IsFulfilled)
            listed ??= OpenPromises.Add(new(member, file, line));
        return this;
    }

    Deferred<T> Settle(bool success, T result)
    {
        if (IsFulfilled)
            return this;
        (IsResolved, IsRejected, value) = (success, !success, result);
        if (listed != null)
            OpenPromises.Remove(listed);
        var outcome = success ? When.Success : When.Failure;
        for (var i = 0; i < callbacks.Count; i++)
            if (callbacks[i].When == outcome || callbacks[i].When == When.Always)
                callbacks[i].Call(result);
        callbacks.Clear();
        return this;
    }
}

/// <summary>A deferred for which only the end counts.</summary>
public sealed class Deferred([CallerMemberName] string member = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    : Deferred<object?>(member, file, line)
{
    /// <summary>For what is over at once.</summary>
    public static Promise Resolved => new Deferred().Resolve();

    /// <summary>
    /// Resolves when all of the promises have, rejects with the first that does. It carries no value; nothing to wait for is
    /// resolved at once.
    /// </summary>
    public static Promise When(params IEnumerable<Promise> promises)
    {
        var all = new Deferred();
        var open = promises.ToList();
        var count = open.Count;
        if (count == 0)
            all.Resolve();
        foreach (var promise in open)
        {
            promise.Fail(() => all.RejectWith(promise.Error)).Done(() =>
            {
                if (--count == 0)
                    all.Resolve();
            });
        }
        return all;
    }
}
