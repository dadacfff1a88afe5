using System.Net.Sockets;
using System.Net.WebSockets;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals.Chat;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Newtonsoft.Json;

namespace Vineyard.Client.Network;

/// <summary>One connection with one token, and all that knows the hub library: it is loaded when the first line is made.</summary>
sealed class HubLine
{
    const string Refusal = "HubException: ";
    // A network that drops everything closes nothing. Whoever doesn't answer a ping is gone.
    static readonly TimeSpan Ping = TimeSpan.FromSeconds(5), Pong = TimeSpan.FromSeconds(10);

    /// <summary>By this the server knows a program that comes back, and ends its lost line: what that still delivers would be obeyed too late.</summary>
    static readonly PerClient<string> Program = new(() => Guid.NewGuid().ToString());

    static readonly HttpMessageInvoker Door = new(Outbound.NewHandler());

    readonly HubConnection connection;
    readonly string url;

    public HubLine(string url, string token, Action<NewMessagesSignal> pushed)
    {
        this.url = url;
        connection = Builder(url, token).Build();
        connection.On(PushBatch.Method, pushed);
        connection.Closed += error =>
        {
            Closed?.Invoke(error?.Message ?? "");
            return Task.CompletedTask;
        };
    }

    /// <summary>With the reason, on one of the library's threads.</summary>
    public event Action<string>? Closed;

    public bool IsConnected => connection.State == HubConnectionState.Connected;

    /// <summary>A connection that isn't open yet.</summary>
    public static IHubConnectionBuilder Builder(string url, string? token)
    {
        var builder = new HubConnectionBuilder().WithUrl(ConnectionOptions.Checked(url), options =>
        {
            (options.Transports, options.SkipNegotiation) = (HttpTransportType.WebSockets, true);
            options.WebSocketFactory = (upgrade, cancellation) => Dial(upgrade, token, cancellation);
        });
        builder.Services.AddSingleton<Microsoft.AspNetCore.SignalR.Protocol.IHubProtocol, BoundedProtocol>();
        return builder;
    }

    /// <summary>Settles when the limit says so, whatever the other side does.</summary>
    public Task Open(CancellationToken limit) => Task.Run(() => connection.StartAsync(limit), limit).WaitAsync(limit);
    public Task Close() => Task.Run(() => connection.DisposeAsync().AsTask());

    public Task<T> Invoke<T>(string method, object argument, CancellationToken cancellation) => connection.InvokeAsync<T>(method, argument, cancellation);

    /// <summary>A failure in words. Of a refusal, only the server's own sentence.</summary>
    public string Explain(Exception failure)
    {
        var words = failure switch
        {
            HubException { Message: var text } when text.IndexOf(Refusal, StringComparison.Ordinal) is var at and >= 0 => text[(at + Refusal.Length)..],
            WebSocketException { Message: var text } when text.Contains("'401'", StringComparison.Ordinal) => $"{url} {CoreHub.Unauthorized}",
            _ when failure.GetBaseException() is SocketException { SocketErrorCode: SocketError.ConnectionRefused } =>
                $"{url} No connection could be made because the target machine actively refused it.",
            OperationCanceledException or ObjectDisposedException => $"{url} closed",
            _ => failure.Message,
        };
        return Refusals.Shorten(words);
    }

    /// <summary>What a call's failure tells of it.</summary>
    public static CallFate FateAfter(Exception failure) => failure switch
    {
        ServerException => CallFate.Refused,
        JsonException => CallFate.Unreadable,
        HubException { Message: var text } when text.Contains(Refusal, StringComparison.Ordinal) => CallFate.Refused,
        InvalidOperationException or ObjectDisposedException => CallFate.NotSent,       // the line was down before the call went out
        _ => CallFate.Unknown,
    };

    static async ValueTask<WebSocket> Dial(WebSocketConnectionContext upgrade, string? token, CancellationToken cancellation)
    {
        var socket = new ClientWebSocket();
        try
        {
            (socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (Ping, Pong);
            socket.Options.SetRequestHeader("Program", Program.Value);
            socket.Options.SetRequestHeader("Rules", $"{korvo.Logic.QLN.GameLogicController.NewestVersion}");
            if (token != null)
                socket.Options.SetRequestHeader("Authorization", "Bearer " + token);
            await socket.ConnectAsync(upgrade.Uri, Door, cancellation);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
