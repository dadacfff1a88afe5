using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>Around every call of the hub: unpacks the request, packs the reply, and turns a failure into one sentence.</summary>
sealed partial class CallFilter(Accounts accounts, ILogger<CallFilter> log) : IHubFilter
{
    /// <summary>In bytes, unpacked.</summary>
    public const int LargestSignal = 4 << 20;

    public async ValueTask<object?> InvokeMethodAsync(HubInvocationContext invocationContext, Func<HubInvocationContext, ValueTask<object?>> next)
    {
        var call = invocationContext;
        var (outbox, caller) = (call.ServiceProvider.GetRequiredService<Outbox>(), Tokens.AccountOf(call.Context.User));
        outbox.Caller = (caller, call.Context.ConnectionId);
        try
        {
            Refusal.Unless(accounts.Exists(caller), "The account is gone.");
            if (call.HubMethod.GetParameters() is [var request] && request.ParameterType.IsAssignableTo(typeof(IkorvoSignal)))
                call = new(call.Context, call.ServiceProvider, call.Hub, call.HubMethod,
                    [Unpack((call.HubMethodArguments[0] as IkorvoSignal)?.C, request.ParameterType)]);

            var reply = await next(call);
            return reply is IkorvoSignal signal ? Pack(signal) : reply;
        }
        catch (Exception exception)
        {
            outbox.Discard();
            if (exception is Refusal or RuleException)
                throw new HubException(exception.Message);

            Failed(exception, call.HubMethodName);
            throw new HubException("The server could not do that.");
        }
    }

    public static object Unpack(byte[]? packed, Type type)
    {
        try
        {
            return JsonHelper.Deserialize(ZipHelper.UnzipText(packed!, LargestSignal), type) ?? throw new InvalidDataException();
        }
        catch (Exception exception) when (exception is InvalidDataException or JsonException)
        {
            throw new Refusal("The request can't be read.");
        }
    }

    static IkorvoSignal Pack(IkorvoSignal reply)
    {
        var packed = (IkorvoSignal)Activator.CreateInstance(reply.GetType())!;
        packed.C = ZipHelper.ZipText(JsonHelper.Serialize(reply));
        return packed;
    }

    [LoggerMessage(LogLevel.Error, "The call {Method} failed")]
    partial void Failed(Exception exception, string method);
}
