/*
 * Sends HTTP requests and reports whether an address accepts a connection. Send checks the
 * address, runs the request on the shared client under a time limit, and returns status and bytes
 * as a WebReply. It turns a timeout and a failed secure connection into exceptions of their own,
 * while Answers turns its connection failures into false. The client comes from NewClient, which
 * sets proxy and size limit but leaves time limits to Send.
 */
using System.Net;
using System.Net.Sockets;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

public sealed record WebReply(HttpStatusCode Status, byte[] Bytes)
{
    /// <summary>
    /// Not modified, 304, counts as success too, though such a reply has no body: a caller that
    /// sends conditional requests must look at Status before it uses Bytes.
    /// </summary>
    public bool IsSuccess => (int)Status is >= 200 and <= 299 or 304;
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes);
}

/// <summary>The client's plain HTTP requests. Nothing leaves the house unencrypted, and no redirection is followed.</summary>
public static class Web
{
    /// <summary>
    /// 16 &lt;&lt; 20 is 16,777,216 bytes. HttpClient fails a request whose buffered reply is
    /// larger.
    /// </summary>
    const int LargestReply = 16 << 20;
    static readonly TimeSpan Limit = TimeSpan.FromSeconds(60), Knock = TimeSpan.FromSeconds(2);

    static readonly PerClient<HttpClient> Client = new(NewClient);

    /// <summary>Throws when there is no reply; a reply of any status is a result.</summary>
    public static async Task<WebReply> Send(HttpRequestMessage request, CancellationToken cancellation, TimeSpan? limit = null)
    {
        // Comes before the client is used, so that a rejected address causes no traffic. A request
        // without an address is checked as an empty text.
        ConnectionOptions.Checked(request.RequestUri?.OriginalString ?? "");
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        patience.CancelAfter(limit ?? Limit);
        try
        {
            var client = Client.Value;
            using var response = await Task.Run(() => client.SendAsync(request, patience.Token), patience.Token);
            return new(response.StatusCode, await response.Content.ReadAsByteArrayAsync(patience.Token));
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            // The caller has not cancelled, so it was the time limit that ran out. A cancellation
            // by the caller passes the filter by and stays an OperationCanceledException.
            throw new TimeoutException("Timeout");
        }
        catch (HttpRequestException e) when (e.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            Db.LogWarning($"No secure connection: {e.GetBaseException().Message}");
            // LoginErrors.Readable lets exactly this text through unchanged; with other words the
            // player would read that the server is not reachable.
            throw new HttpRequestException(e.HttpRequestError, LoginErrors.Certificate);
        }
    }

    /// <summary>Whether anybody listens at an address. It takes two seconds at most, and sends no request.</summary>
    public static async Task<bool> Answers(string? address, CancellationToken cancellation)
    {
        // Uri gives port -1 for a scheme that has no default port, and there is nothing to connect
        // to then.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Port < 0)
            return false;
        // The token is not given to Task.Run, as that would throw when it is already cancelled.
        // Inside, cancellation ends in false like any refusal.
        return await Task.Run(async () =>
        {
            // Behind a proxy it is the proxy that gets knocked at, so true says only that the
            // proxy listens. Without one for this address the address itself is used.
            var door = Outbound.IsDirect(uri) ? uri : HttpClient.DefaultProxy.GetProxy(uri) ?? uri;
            using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
            patience.CancelAfter(Knock);
            try
            {
                await socket.ConnectAsync(door.DnsSafeHost, door.Port, patience.Token);
                return true;
            }
            catch (Exception e) when (e is SocketException or OperationCanceledException)
            {
                return false;
            }
        }, CancellationToken.None);
    }

    static HttpClient NewClient()
    {
        var handler = Outbound.NewHandler();
        if (ParameterHolder.Instance is { UseDebugProxy: true, DebugBuild: true })
            handler.Proxy = new WebProxy("127.0.0.1", 8888);
        // The client's own timeout is off because it would cut short any longer limit that a
        // caller passes to Send.
        return new(handler) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LargestReply };
    }
}
