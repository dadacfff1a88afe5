using System.Text.Json.Serialization;

namespace BelmoraNet.OAuth2;

/// <summary>One reply of the token endpoint.</summary>
public sealed class AuthenticationTokens
{
    public AuthenticationTokens() => InitExpiration();

    public AuthenticationTokens(string? accessToken, string? refreshToken, int expiresIn = 0, string scope = "")
    {
        (access_token, refresh_token, expires_in, this.scope) = (accessToken, refreshToken, expiresIn, scope);
        InitExpiration();
    }

    public string? access_token { get; init; }
    public string? refresh_token { get; init; }
    public int expires_in { get; init; }
    public string? scope { get; init; } = "";

    [JsonIgnore] public DateTime expirationDate { get; private set; }
    [JsonIgnore] public bool HasExpired => expirationDate.ToUniversalTime() < DateTime.UtcNow;

    public void InitExpiration() => expirationDate = DateTime.UtcNow.AddSeconds(expires_in).ToLocalTime();

    internal bool Grants(string kind) => !HasExpired && scope?.Contains(kind, StringComparison.Ordinal) == true;
}

public sealed class OAuthError : WebError
{
    public OAuthError() { }
    public OAuthError(string error, string description, int status = -1) : base(error, status) => error_description = description;

    public string? error_description { get; set; }

    /// <summary>The status stands in the reply itself. That of HTTP may come from a server that is only down, or from something on the way.</summary>
    [JsonIgnore] public bool IsTheServersWord { get; set; }
}

/// <summary>Tries a login and a password. It may be called again after a failure.</summary>
public delegate void LoginFunction(string login, string password, Action<OAuthError?> completion);

/// <summary>The program's login screen. It ends with <paramref name="succeeded"/> after a good login, or with <paramref name="aborted"/>.</summary>
public delegate void SSOHandler(LoginFunction login, Action succeeded, Action aborted);
