using System.Runtime.CompilerServices;

namespace Vineyard.Client.Toolkit;

/// <summary>
/// The end of something that takes its time. Callbacks run in the order in which they were registered, in the very call that
/// settles the promise, or at once when it is settled already. A method can be written <c>async Promise</c>, and await others.
/// </summary>
[AsyncMethodBuilder(typeof(PromiseBuilder))]
public interface Promise
{
    bool IsResolved { get; }
    bool IsRejected { get; }
    /// <summary>Settled, either way.</summary>
    bool IsFulfilled => IsResolved || IsRejected;
    /// <summary>Why it was rejected, if it was told.</summary>
    Exception? Error { get; }

    Promise Done(Action callback);
    Promise Fail(Action callback);
    /// <summary>Runs the callback after success and after failure.</summary>
    Promise Always(Action callback);
}

/// <summary>A promise that may bring a value. One that was settled without gives the type's default.</summary>
public interface Promise<out T> : Promise
{
    Promise<T> Done(params IEnumerable<Action<T>> callbacks);
    Promise<T> Fail(params IEnumerable<Action<T>> callbacks);
    Promise<T> Always(params IEnumerable<Action<T>> callbacks);

    new Promise<T> Done(Action callback);
    new Promise<T> Fail(Action callback);
    new Promise<T> Always(Action callback);
}
