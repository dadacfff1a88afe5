using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

// One call: connect, pack, invoke, unpack. None is ever repeated here, and every result arrives on the main thread.
partial class CoreHub
{
    public const int TimeoutInSeconds = 60;
    public const string TimedOut = "Timeout";

    /// <summary>Of each method, the last call whose reply never came. If the player asks for the same once more, it goes out as that call.</summary>
    readonly Dictionary<string, (string Wish, Guid Id)> unanswered = [];

    /// <summary>The calls that wait for their result.</summary>
    public int OpenCalls { get; private set; }

    /// <summary>
    /// A failure rejects with a reply that holds nothing but the <c>Error</c>; who awaits the promise gets it as a
    /// <see cref="ServerException"/>. Nothing is done before this has returned.
    /// </summary>
    public Promise<TReply> Execute<TReply, TRequest>(TRequest signal, [CallerMemberName] string methodname = "")
        where TReply : korvoBaseSignal<TReply>, new() where TRequest : korvoBaseSignal<TRequest>, new()
    {
        var def = new Deferred<TReply>(methodname, "", 0);
        _ = Settle();
        return def;

        async Promise Settle()
        {
            var result = await Call<TReply, TRequest>(methodname, signal, signal.GameId);
            _ = result.IsError ? def.Reject(new() { Error = result.Error }, new ServerException(result.Error, result.Fate)) : def.Resolve(result.Value);
        }
    }

    /// <summary>Never throws.</summary>
    public Task<ValueOrError<TReply>> ExecuteAsync<TReply, TRequest>(TRequest signal, [CallerMemberName] string methodname = "")
        where TReply : korvoBaseSignal<TReply>, new() where TRequest : korvoBaseSignal<TRequest>, new() =>
        Call<TReply, TRequest>(methodname, signal, Guid.Empty);

    /// <summary>A rejection becomes an error without a text.</summary>
    public static Task<ValueOrError<TReply>> PromiseToTask<TReply, TRequest>(Func<TRequest, Promise<TReply>> function, TRequest parameter)
    {
        var result = new TaskCompletionSource<ValueOrError<TReply>>();
        function(parameter).Done(reply => result.SetResult(reply)).Fail(() => result.SetResult(ValueOrError<TReply>.Fail("")));
        return result.Task;
    }

    /// <summary>A report is too long for one call, so it goes as a stream of blocks. It has arrived when the server says so.</summary>
    public Task<ValueOrError<EmptySignal>> ReportBug(ReportBugSignal signal) => Call<EmptySignal>("StreamBug", async (open, cancellation) =>
    {
        await open.Invoke<int>("StreamBug", signal.Blocks().ToAsyncEnumerable(), cancellation);
        return new();
    });

    async Task<ValueOrError<TReply>> Call<TReply, TRequest>(string method, TRequest signal, Guid game)
        where TReply : korvoBaseSignal<TReply>, new() where TRequest : korvoBaseSignal<TRequest>, new()
    {
        var id = unanswered.TryGetValue(method, out var lost) && lost.Wish == Wish(signal) ? lost.Id : Guid.NewGuid();
        var result = await Call<TReply>(method, async (open, cancellation) =>
        {
            var envelope = signal.Pack();
            (envelope.GamePrefix, envelope.GameId, envelope.S) = (ParameterHolder.Instance.Prefix, game, id);
            var packed = await open.Invoke<TReply>(method, envelope, cancellation).ConfigureAwait(false);
            var reply = await Task.Run(packed.Unpack, CancellationToken.None).ConfigureAwait(false);      // a long game takes more than a frame
            return string.IsNullOrEmpty(reply.Error) ? reply : throw new ServerException(reply.Error, CallFate.Refused);
        });
        if (result is { IsError: true, Fate: CallFate.Unknown })
            unanswered[method] = (Wish(signal), id);
        else if (!result.IsError || result.Fate != CallFate.NotSent)
            unanswered.Remove(method);
        return result;
    }

    /// <summary>What is asked for, whenever that is.</summary>
    static string Wish(IkorvoSignal signal) => TimeOfWriting().Replace(JsonHelper.Serialize(signal), "");

    [GeneratedRegex($"\"{nameof(ChatThreadMessage.TimeUTC)}\":\"[^\"]*\"")]
    private static partial Regex TimeOfWriting();

    async Task<ValueOrError<T>> Call<T>(string method, Func<HubLine, CancellationToken, Task<T>> invoke)
    {
        OpenCalls++;
        var result = await Send(method, invoke);
        OpenCalls--;
        return result;
    }

    // The limit counts the time of connecting, but doesn't cut it short: the player may be typing a password.
    async Task<ValueOrError<T>> Send<T>(string method, Func<HubLine, CancellationToken, Task<T>> invoke)
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(TimeoutInSeconds), Time);
        var then = signOuts;
        await Task.Yield();
        if (then != signOuts)       // it would ask for the next player, and go out in their name
            return ValueOrError<T>.Fail(ClosedError.Error!, CallFate.NotSent);
        if (await Connect() is { IsError: true } failed)
            return ValueOrError<T>.Fail(failed.Error, CallFate.NotSent);
        if (line is not { } open)
            return ValueOrError<T>.Fail(ClosedError.Error!, CallFate.NotSent);
        if (limit.IsCancellationRequested)
            return TimeOut(CallFate.NotSent);
        try
        {
            return await invoke(open, limit.Token);
        }
        catch (OperationCanceledException) when (limit.IsCancellationRequested)
        {
            return TimeOut(CallFate.Unknown);
        }
        catch (Exception e)
        {
            var why = open.Explain(e);
            Db.LogFailure($"{method}: {why}");
            return ValueOrError<T>.Fail(why, HubLine.FateAfter(e));
        }

        ValueOrError<T> TimeOut(CallFate fate)
        {
            Db.LogError($"{method}: {TimedOut}");
            return ValueOrError<T>.Fail(TimedOut, fate);
        }
    }
}
