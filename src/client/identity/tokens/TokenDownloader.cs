using System.Text;
using korvo.BaseLogic;
using Newtonsoft.Json.Linq;
using Vineyard.Client.Network;

namespace Vineyard.Client.Identity;

/// <summary>The client of the token endpoint: posts a grant, and stores the token that it brings.</summary>
public sealed class TokenDownloader(TokenStore store, Options<ConnectionOptions> options)
{
    /// <summary>A silent server must not hold up the connection that waits for the token.</summary>
    static readonly TimeSpan Limit = TimeSpan.FromSeconds(15);

    public string? Scope => options.Value.IdentitySettings.Scope;

    /// <summary>Never throws. The error of a refusal is the server's reply as it came.</summary>
    public async Task<ValueOrError<TokenInfo>> DownloadToken(OrderedDictionary<string, string> fields, CancellationToken cancellation)
    {
        try
        {
            var settings = options.Value.IdentitySettings;
            using var request = new HttpRequestMessage(HttpMethod.Post, settings.TokenEndpoint) { Content = new FormUrlEncodedContent(fields) };
            request.Headers.Authorization = new("Basic", EncodeCredentialHelper.EncodeCredential(settings.ClientId, settings.ClientSecret));
            var reply = await Web.Send(request, cancellation, Limit);
            if (!reply.IsSuccess)
                return ValueOrError<TokenInfo>.Fail(string.IsNullOrWhiteSpace(reply.Text) ? $"Status Code: {(int)reply.Status}" : reply.Text,
                    LoginErrors.IsRefusal(reply) ? CallFate.Refused : default);

            var answer = JsonHelper.Deserialize<IdentityServerTokenAnswer>(reply.Text) ?? new();
            var record = Read(answer);
            cancellation.ThrowIfCancellationRequested();        // a logout may have come between the reply and this frame
            store.SaveNew(record, TimeSpan.FromSeconds(answer.expires_in));
            return record;
        }
        catch (Exception e)
        {
            return ValueOrError<TokenInfo>.Fail((e is HttpRequestException ? e.GetBaseException() : e).Message);
        }
    }

    static TokenInfo Read(IdentityServerTokenAnswer answer)
    {
        var claims = JObject.Parse(JWTToken.PayloadOf(answer.access_token ?? ""));
        var expiry = DateTimeOffset.FromUnixTimeSeconds((long?)claims[nameof(JWTToken.exp)] ?? 0);
        return new(answer.access_token, answer.refresh_token, expiry, Guid.Parse((string?)claims[nameof(JWTToken.korvouserid)] ?? ""));
    }
}

public static class EncodeCredentialHelper
{
    public static string EncodeCredential(string? userName, string? password)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(userName);
        return Convert.ToBase64String(Encoding.UTF8.GetBytes($"{userName}:{password}"));
    }
}

public static class DictionaryExtensions
{
    /// <summary>A blank value is none.</summary>
    public static void AddIfPresent(this IDictionary<string, string> map, string key, string? value)
    {
        if (!string.IsNullOrWhiteSpace(value))
            map.Add(key, value);
    }
}
