using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace BelmoraNet;

/// <summary>What came of a request: a reply, or why there is none.</summary>
sealed record WebReply(int Status, byte[] Body, string? Failure = null, bool TimedOut = false)
{
    public bool Arrived => Failure == null;
    public bool Succeeded => Status is >= 200 and < 300;
    public string Text => Encoding.UTF8.GetString(Body).TrimStart('\uFEFF');
}

/// <summary>One HTTP request. It ends once, on the main thread, unless it is aborted.</summary>
sealed class WebCall
{
    const int MostBytes = 8 << 20;

    static readonly ConcurrentDictionary<(bool Follows, bool Local), HttpClient> Clients = new();

    readonly Action abort;

    /// <summary>For requests that carry a secret or a token: no redirect may lead them elsewhere.</summary>
    public WebCall(HttpRequestMessage request, Action<WebReply> ended)
    {
        request.Headers.TryAddWithoutValidation("User-Agent", CoreApplication.GetUserAgent());
        if (request.Content != null)
            request.Headers.CacheControl = new() { NoCache = true };
        var source = new CancellationTokenSource();
        var (main, token) = (Stage.Current.MainThread, source.Token);
        abort = source.Cancel;
        Background.Run(async () =>
        {
            var reply = await Send(request, follows: false, token);
            main.Post(() =>
            {
                if (!token.IsCancellationRequested)
                    ended(reply);
            });
            return reply;
        });
    }

    public static bool IsWebAddress([NotNullWhen(true)] string? text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    /// <summary>Gets what anybody may get. The task never fails.</summary>
    /// <param name="within">How long somebody will wait; as long as any request if it isn't said.</param>
    public static Task<WebReply> Fetch(string address, TimeSpan? within = null) => !IsWebAddress(address)
        ? Task.FromResult(new WebReply(-1, [], "Not a web address"))
        : Background.Run(async () =>
        {
            using var limit = new CancellationTokenSource(within ?? Timeout.InfiniteTimeSpan);
            return await Send(new(HttpMethod.Get, address), follows: true, limit.Token);
        });

    /// <summary>The reply is never handled, even one that has arrived already.</summary>
    public void Abort() => abort();

    static async Task<WebReply> Send(HttpRequestMessage request, bool follows, CancellationToken token)
    {
        using (request)
        {
            try
            {
                using var response = await Clients.GetOrAdd((follows, request.RequestUri!.IsLoopback), NewClient).SendAsync(request, token);
                return new((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync(token));
            }
            catch (Exception e)     // whatever it is, somebody waits for the end
            {
                return new(-1, [], e.Message, TimedOut: e.InnerException is TimeoutException);
            }
        }
    }

    static HttpClient NewClient((bool Follows, bool Local) kind) =>
        new(new SocketsHttpHandler { AllowAutoRedirect = kind.Follows, UseProxy = !kind.Local, UseCookies = false })
        {
            Timeout = TimeSpan.FromSeconds(30),
            MaxResponseContentBufferSize = MostBytes,
        };
}
