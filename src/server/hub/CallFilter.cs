using System.Collections.Concurrent;
using System.Reflection;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>Around every call of the hub: unpacks the request within its limits, packs the reply, and turns a failure into one sentence.</summary>
sealed partial class CallFilter(Accounts accounts, Allowances allowances, TimeProvider time, ILogger<CallFilter> log) : IHubFilter
{
    public const string TooMuch = "That was too much at once. Please wait a while.";

    static readonly ConcurrentDictionary<MethodInfo, LimitAttribute> Limits = [];

    public async ValueTask<object?> InvokeMethodAsync(HubInvocationContext invocationContext, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        var call = invocationContext;
        var limit = Limits.GetOrAdd(call.HubMethod, method => method.GetCustomAttribute<LimitAttribute>() ?? new());
        var (outbox, caller) = (call.ServiceProvider.GetRequiredService<Outbox>(), Tokens.AccountOf(call.Context.User));
        outbox.Caller = (caller, call.Context.ConnectionId);
        try
        {
            // Before anything else, since even a refusal costs something.
            if (allowances.Call(caller) is { Ticks: > 0 } wait)
                await Task.Delay(wait, time);
            Refusal.Unless(
                limit.Calls == 0 || allowances.Take(caller.ToString(), call.HubMethodName, limit.Calls, TimeSpan.FromMinutes(limit.Minutes)), TooMuch);
            Refusal.Unless(accounts.Exists(caller), "The account is gone.");
            if (call.HubMethod.GetParameters() is [var request] && request.ParameterType.IsAssignableTo(typeof(IkorvoSignal)))
                call = new(call.Context, call.ServiceProvider, call.Hub, call.HubMethod,
                    [Unpack((call.HubMethodArguments[0] as IkorvoSignal)?.C, request.ParameterType, limit)]);

            var reply = await next(call);
            if (reply is IkorvoSignal signal)
                reply = Pack(signal, caller);
            outbox.Send();
            return reply;
        }
        catch (Exception exception)
        {
            outbox.Discard();
            outbox.Send();
            if (exception is Refusal or RuleException)
                throw new HubException(exception.Message);

            Failed(exception, call.HubMethodName);
            throw new HubException("The server could not do that.");
        }
    }

    static object Unpack(byte[]? packed, Type type, LimitAttribute limit)
    {
        try
        {
            var json = ZipHelper.UnzipText(packed!, limit.Size);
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
        var entries = new int[reader.MaxDepth!.Value + 2];
        while (reader.Read())
        {
            if (reader.TokenType is JsonToken.EndArray or JsonToken.EndObject or JsonToken.PropertyName)
                continue;
            if (++entries[reader.Depth] > most && reader.Depth > 0)
                return true;
            entries[reader.Depth + 1] = 0;
        }
        return false;
    }

    IkorvoSignal Pack(IkorvoSignal reply, Guid caller)
    {
        var json = JsonHelper.Serialize(reply);
        allowances.Carried(caller, json.Length);
        var packed = (IkorvoSignal)Activator.CreateInstance(reply.GetType())!;
        packed.C = ZipHelper.ZipText(json);
        return packed;
    }

    [LoggerMessage(LogLevel.Error, "The call {Method} failed")]
    partial void Failed(Exception exception, string method);
}
