/*
 * Passes bug reports and diagnostics requests to the shared CoreHub, and builds, without sending
 * it, a POST request with a bearer token and a JSON body.
 */
using System.Net.Http.Headers;
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about faults.</summary>
public sealed class korvoDiagnosticsHub(CoreHub hub)
{
    public Task<ValueOrError<EmptySignal>> RequestDiagnosticsNotification(RequestDiagnosticsNotificationSignal signal) =>
        hub.ExecuteAsync<EmptySignal, RequestDiagnosticsNotificationSignal>(signal);

    public Task<ValueOrError<EmptySignal>> ReportBug(ReportBugSignal signal) => hub.ReportBug(signal);

    /// <summary>
    /// The bytes go out unchanged, so they must already be JSON in UTF-8. HttpClient won't send one
    /// message twice: a retry needs a new one.
    /// </summary>
    public static HttpRequestMessage CreateHttpRequest(string accessToken, string url, byte[] data) => new(HttpMethod.Post, url)
    {
        Headers = { Authorization = new("Bearer", accessToken) },
        Content = new ByteArrayContent(data) { Headers = { ContentType = new MediaTypeHeaderValue("application/json", "utf-8") } },
    };
}
