/*
 * Each hub call passes through InvokeMethodAsync into Answer, which waits for the account's
 * allowance, checks the method's limit and the account, unpacks the request, runs the hub method,
 * packs its reply and only then sends what the outbox has gathered. Hub methods therefore work
 * with plain signals, while requests and replies travel as signals whose C holds zipped JSON. A
 * failure discards the outbox and reaches the caller as a HubException, unless the connection
 * itself has ended. OnConnectedAsync has to run first for a connection, because it stores the
 * counter that InvokeMethodAsync reads.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>Around every call of the hub: unpacks the request within its limits, packs the reply, and turns a failure into one sentence.</summary>
sealed partial class CallFilter(Accounts accounts, Allowances allowances, Replies replies, TimeProvider time, ILogger<CallFilter> log) : IHubFilter
{
    public const string TooMuch = "That was too much at once. Please wait a while.";
    /// <summary>
    /// LengthOfAList caps what a reply to an EmptySignal is charged: 64 &lt;&lt; 10 characters at
    /// 16 &lt;&lt; 10 for each call use up at most 4 of the account's calls.
    /// </summary>
    const int MostUploads = 2, LengthOfAList = 64 << 10;

    /// <summary>
    /// Filled on a method's first call, so that its attribute is looked up by reflection once and
    /// then shared by all connections. A method without the attribute gets the defaults.
    /// </summary>
    static readonly ConcurrentDictionary<MethodInfo, LimitAttribute> Limits = [];

    public Task OnConnectedAsync(HubLifetimeContext context, Func<HubLifetimeContext, Task> next)
    {
        // One counter for each connection. It is boxed so that calls running at the same time can
        // change the same int through Interlocked.
        context.Context.Items[typeof(CallFilter)] = new StrongBox<int>();
        return next(context);
    }

    public async ValueTask<object?> InvokeMethodAsync(HubInvocationContext invocationContext, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        // The hub lets the calls of a line wait for each other, except for those that take a stream.
        if (invocationContext.HubMethodArguments is [IkorvoSignal])
            return await Answer(invocationContext, next);

        var uploads = (StrongBox<int>)invocationContext.Context.Items[typeof(CallFilter)]!;
        try
        {
            // With two uploads running, a third brings the count to 3 and ends the connection. The
            // finally block takes its own increment back as well, so the count matches the calls
            // still inside.
            if (Interlocked.Increment(ref uploads.Value) <= MostUploads)
                return await Answer(invocationContext, next);
            invocationContext.Context.Abort();
            throw new HubException(TooMuch);
        }
        finally
        {
            Interlocked.Decrement(ref uploads.Value);
        }
    }

    async ValueTask<object?> Answer(HubInvocationContext call, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        var limit = Limits.GetOrAdd(call.HubMethod, method => method.GetCustomAttribute<LimitAttribute>() ?? new());
        // The local line is kept beside outbox.Line because DeleteAccount clears the latter, and
        // the catch block still has to know whether the connection has ended.
        var (outbox, caller, line) = (call.ServiceProvider.GetRequiredService<Outbox>(), Tokens.AccountOf(call.Context.User), call.Context.ConnectionAborted);
        (outbox.Caller, outbox.Line) = ((caller, call.Context.ConnectionId), line);
        try
        {
            // Before anything else, since even a refusal costs something.
            if (allowances.Call(caller) is { Ticks: > 0 } wait)
                await Task.Delay(wait, time, line);
            // Counted for each account and method name, after the wait. A call that is refused
            // further down has used up its turn all the same.
            Refusal.Unless(allowances.Take(caller.ToString(), call.HubMethodName, limit.Calls, TimeSpan.FromMinutes(limit.Minutes)), TooMuch);
            Refusal.Unless(accounts.Exists(caller), "The account is gone.");
            var envelope = call.HubMethodArguments is [IkorvoSignal only] ? only : null;
            if (call.HubMethod.GetParameters() is [var request] && request.ParameterType.IsAssignableTo(typeof(IkorvoSignal)))
                call = new(call.Context, call.ServiceProvider, call.Hub, call.HubMethod, [Unpack(envelope?.C, request.ParameterType, limit)]);

            // S is read from the envelope as it arrived, since call now holds the unpacked
            // request. Without an S there is nothing to recognise a repetition by, so the method
            // simply runs. A method marked Once must take a single signal, or envelope would be
            // null here.
            var reply = limit.Once && envelope!.S != Guid.Empty
                ? await replies.Once((caller, envelope.S), () => next(call).AsTask())
                : await next(call);
            if (reply is IkorvoSignal signal)
                reply = Pack(signal, caller, isChosen: call.HubMethodArguments is not [EmptySignal]);
            // After packing, so that a reply that can't be packed discards its notices too.
            outbox.Send();
            return reply;
        }
        catch (Exception exception)
        {
            outbox.Discard();
            outbox.Send();
            // These two carry sentences meant for the caller. The message of any other exception
            // goes only to the log.
            if (exception is Refusal or RuleException)
                throw new HubException(exception.Message);
            if (exception is OperationCanceledException && line.IsCancellationRequested)
                throw;      // nobody waits for the answer any more

            Failed(exception, call.HubMethodName);
            throw new HubException("The server could not do that.");
        }
    }

    static object Unpack(byte[]? packed, Type type, LimitAttribute limit)
    {
        try
        {
            var json = ZipHelper.UnzipText(packed!, limit.Size);
            // The entries are counted before any object is made. JSON that holds just null gives
            // no request and ends as the same refusal as broken JSON.
            return !HasLongList(json, limit.Entries) && JsonHelper.Deserialize(json, type) is { } request ? request : throw new InvalidDataException();
        }
        catch (Exception exception) when (exception is InvalidDataException or JsonException)
        {
            throw new Refusal("The request can't be read.");
        }
    }

    /// <summary>A few bytes of a list can become a large object each, so it is counted before any is made.</summary>
    static bool HasLongList(string json, int most)
    {
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        // One count for each depth. The last line of the loop writes at Depth + 1, hence the room
        // beyond MaxDepth.
        var entries = new int[reader.MaxDepth!.Value + 2];
        while (reader.Read())
        {
            if (reader.TokenType is JsonToken.EndArray or JsonToken.EndObject or JsonToken.PropertyName)
                continue;
            // Values count at their own depth, and each new value resets the depth below it. With
            // most = 2, [1,2,3] reaches 3 and is too long, while [[1,2],[3]] passes: two entries
            // outside, then two and one inside. Properties of an object count through their
            // values, and the root at depth 0 is no entry.
            if (++entries[reader.Depth] > most && reader.Depth > 0)
                return true;
            entries[reader.Depth + 1] = 0;
        }
        return false;
    }

    /// <param name="isChosen">Whoever asks without a word gets a list that others may have filled, so its length isn't theirs to pay for.</param>
    IkorvoSignal Pack(IkorvoSignal reply, Guid caller, bool isChosen)
    {
        var json = JsonHelper.Serialize(reply);
        allowances.Carried(caller, isChosen ? json.Length : Math.Min(json.Length, LengthOfAList));
        // A fresh signal of the same type, so that the contents travel only inside C. Each reply
        // type needs a constructor without parameters.
        var packed = (IkorvoSignal)Activator.CreateInstance(reply.GetType())!;
        packed.C = ZipHelper.ZipText(json);
        return packed;
    }

    [LoggerMessage(LogLevel.Error, "The call {Method} failed")]
    partial void Failed(Exception exception, string method);
}
