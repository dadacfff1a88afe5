using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;

namespace Vineyard.Client.Network;

/// <summary>One connection with one token, and all that knows the hub library: it is loaded when the first line is made.</summary>
sealed class HubLine
{
    const string Refusal = "HubException: ";

    readonly HubConnection connection;
    readonly string url;

    /// <param name="delays">Before each attempt to mend a lost connection. After the last it is given up.</param>
    public HubLine(string url, string token, TimeSpan[] delays, Action<NewMessagesSignal> pushed)
    {
        this.url = url;
        connection = new HubConnectionBuilder()
            .WithUrl(ConnectionOptions.Checked(url), options =>
            {
                (options.Transports, options.SkipNegotiation) = (HttpTransportType.WebSockets, true);
                options.Headers["Authorization"] = "Bearer " + token;
            })
            .AddJsonProtocol(json => json.PayloadSerializerOptions.PropertyNamingPolicy = null)
            .WithAutomaticReconnect(delays)
            .Build();
        connection.On(PushBatch.Method, pushed);
        connection.Reconnecting += error => Tell(() => Lost?.Invoke(error?.Message ?? ""));
        connection.Reconnected += _ => Tell(() => Mended?.Invoke());
        connection.Closed += _ => Tell(() => Closed?.Invoke());
    }

    // These come on the library's threads.
    public event Action<string>? Lost;
    public event Action? Mended;
    public event Action? Closed;

    public bool IsConnected => connection.State == HubConnectionState.Connected;
    public bool IsMending => connection.State == HubConnectionState.Reconnecting;

    public Task Open() => Task.Run(() => connection.StartAsync());
    public Task Close() => Task.Run(() => connection.DisposeAsync().AsTask());

    public Task<T> Invoke<T>(string method, object argument, CancellationToken cancellation) => connection.InvokeAsync<T>(method, argument, cancellation);

    /// <summary>A failure in words. Of a refusal, only the server's own sentence.</summary>
    public string Explain(Exception failure) => failure switch
    {
        HubException { Message: var text } when text.IndexOf(Refusal, StringComparison.Ordinal) is var at and >= 0 => text[(at + Refusal.Length)..],
        System.Net.WebSockets.WebSocketException { Message: var text } when text.Contains("'401'", StringComparison.Ordinal) => $"{url} {CoreHub.Unauthorized}",
        _ when failure.GetBaseException() is System.Net.Sockets.SocketException { SocketErrorCode: System.Net.Sockets.SocketError.ConnectionRefused } =>
            $"{url} No connection could be made because the target machine actively refused it.",
        OperationCanceledException or ObjectDisposedException => $"{url} closed",
        _ => failure.Message,
    };

    /// <summary>What a call's failure tells of it.</summary>
    public static CallFate FateAfter(Exception failure) => failure switch
    {
        ServerException => CallFate.Refused,
        HubException { Message: var text } when text.Contains(Refusal, StringComparison.Ordinal) => CallFate.Refused,
        InvalidOperationException or ObjectDisposedException => CallFate.NotSent,       // the line was down before the call went out
        _ => CallFate.Unknown,
    };

    static Task Tell(Action tell)
    {
        tell();
        return Task.CompletedTask;
    }
}
