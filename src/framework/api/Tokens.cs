using System.Text;
using Newtonsoft.Json.Linq;

namespace korvo.BaseLogic;

/// <summary>The tokens of a signed-in account.</summary>
public class TokenInfo
{
    public string? AccessToken { get; set; }
    public string? RefreshToken { get; set; }
    public DateTime ExpiresOn { get; set; }
    public DateTime RefreshTokenExpiresOn { get; set; }
    public Guid korvoId { get; set; }

    /// <summary>The account and the expiry come from the access token itself.</summary>
    public static TokenInfo From(IdentityServerTokenAnswer answer)
    {
        var claims = JWTToken.Read(answer.access_token ?? "");
        return new()
        {
            AccessToken = answer.access_token,
            RefreshToken = answer.refresh_token,
            ExpiresOn = DateTime.UnixEpoch.AddSeconds(claims.exp),
            korvoId = Guid.Parse(claims.korvouserid ?? ""),
        };
    }
}

/// <summary>The claims of an access token. Times are seconds since 1970.</summary>
public class JWTToken
{
    public long nbf { get; set; }
    public long exp { get; set; }
    public string? iss { get; set; }
    public string[]? aud { get; set; }
    public string? client_id { get; set; }
    public string? sub { get; set; }
    public long auth_time { get; set; }
    public string? idp { get; set; }
    public string? korvouserid { get; set; }
    public string[]? scope { get; set; }
    public string[]? amr { get; set; }

    public static JWTToken Read(string accessToken) =>
        JsonHelper.Deserialize<JWTToken>(PayloadOf(accessToken)) ?? throw new FormatException("The token has no claims");

    /// <summary>The claims as JSON. Only the server can check the signature; here it merely has to be well formed.</summary>
    public static string PayloadOf(string accessToken)
    {
        if (accessToken.Split('.') is not [var header, var payload, var signature])
            throw new FormatException("Token must consist from 3 delimited by dot parts");

        Decode(signature);
        JObject.Parse(Decode(header));
        return Decode(payload);
    }

    static string Decode(string part) => part.Length % 4 == 1
        ? throw new FormatException("Illegal base64url string!")
        : Encoding.UTF8.GetString(Convert.FromBase64String(part.Replace('-', '+').Replace('_', '/').PadRight((part.Length + 3) / 4 * 4, '=')));
}
