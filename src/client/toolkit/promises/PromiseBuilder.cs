/*
 * Drives async Promise methods and the awaits inside them. Start makes the Deferred that callers
 * get as Task, then runs the method up to its first unsettled await. PromiseAwaiter registers
 * MoveNext with Always, so the method goes on inside the call that settles the awaited promise.
 * The method's end settles the Deferred, and GetResult throws a rejection again in the method that
 * awaits it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Vineyard.Client.Toolkit;

/// <summary>Lets the compiler make <c>async Promise</c> methods. An exception in one is logged, once, and rejects its promise.</summary>
public sealed class PromiseBuilder
{
    const string Logged = "Logged";

    Deferred deferred = null!;
    IAsyncStateMachine machine = null!;

    public Promise Task => deferred;

    public static PromiseBuilder Create() => new();

    public void Start<TMachine>(ref TMachine stateMachine) where TMachine : IAsyncStateMachine
    {
        deferred = new(NameOf<TMachine>.Method, "", 0);
        // When the state machine is a struct, this boxes a copy, and each resumption must run on
        // that copy or the method loses its place. The builder is a class, so the copy shares it.
        machine = stateMachine;
        machine.MoveNext();
    }

    public void SetStateMachine(IAsyncStateMachine stateMachine) => machine = stateMachine;

    public void SetResult() => Settle(null);

    public void SetException(Exception exception)
    {
        LogOnce(exception);
        Settle(exception);
    }

    public void AwaitOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine stateMachine)
        where TAwaiter : INotifyCompletion where TMachine : IAsyncStateMachine => awaiter.OnCompleted(machine.MoveNext);

    public void AwaitUnsafeOnCompleted<TAwaiter, TMachine>(ref TAwaiter awaiter, ref TMachine stateMachine)
        where TAwaiter : ICriticalNotifyCompletion where TMachine : IAsyncStateMachine => awaiter.OnCompleted(machine.MoveNext);

    static void LogOnce(Exception exception)
    {
        // The mark travels with the exception object, so a failure that passes through three
        // awaiting methods is logged by the innermost only.
        if (exception is OperationCanceledException || exception.Data.Contains(Logged))
            return;
        exception.Data[Logged] = true;
        Db.LogException(exception.Message, exception);
    }

    // The method may have been resumed by a task, which has nobody to hand a callback's exception to.
    void Settle(Exception? error)
    {
        try
        {
            _ = error == null ? deferred.Resolve() : deferred.RejectWith(error);
        }
        catch (Exception e)
        {
            LogOnce(e);
        }
    }

    static class NameOf<TMachine>
    {
        /// <summary>
        /// A state machine named &lt;Then&gt;d__1 inside Promises gives "Promises.Then".
        /// </summary>
        public static readonly string Method = $"{typeof(TMachine).DeclaringType?.Name}.{typeof(TMachine).Name.TrimStart('<').Split('>')[0]}";
    }
}

/// <summary>Goes on in the call that settles a promise. A rejection is thrown.</summary>
public readonly struct PromiseAwaiter(Promise promise) : INotifyCompletion
{
    public bool IsCompleted => promise.IsFulfilled;

    public void OnCompleted(Action continuation) => promise.Always(continuation);

    public void GetResult()
    {
        if (promise.IsRejected)
            ExceptionDispatchInfo.Throw(promise.Error ?? new InvalidOperationException("A promise was rejected"));
    }
}

/// <inheritdoc cref="PromiseAwaiter"/>
public readonly struct PromiseAwaiter<T>(Promise<T> promise) : INotifyCompletion
{
    public bool IsCompleted => promise.IsFulfilled;

    public void OnCompleted(Action continuation) => promise.Always(continuation);

    public T GetResult()
    {
        new PromiseAwaiter(promise).GetResult();
        var result = default(T)!;
        // The promise has resolved by now, so the callback runs at once and fills the result
        // before the return.
        promise.Done(value => result = value);
        return result;
    }
}
