namespace BelmoraNet.OAuth2;

/// <summary>
/// Gives endpoints their tokens: the program's own (public) and the signed-in player's (private). However many wait for a kind, one request
/// is sent. For the main thread only.
/// </summary>
public sealed partial class OAuthGate
{
    public const string DebugModuleName = "OAuthGate";
    const string Sending = DebugModuleName + ".sender", Receiving = DebugModuleName + ".receiver";

    readonly NetworkParameters settings;
    readonly TokenWaiters forPublic, forPrivate;
    AuthenticationTokens? publicTokens, privateTokens;

    public OAuthGate(NetworkParameters networkParameters)
    {
        ArgumentNullException.ThrowIfNull(networkParameters);
        (settings, forPublic, forPrivate) = (networkParameters, new(networkParameters), new(networkParameters));
    }

    public string? AccessToken => Current?.access_token;
    public int TokenLifeSpan => Current?.expires_in ?? -1;
    public string? TokenScope => Current is { HasExpired: false } tokens ? tokens.scope : null;
    public bool HasPublicToken => ValidPublic != null;
    public bool HasPrivateToken => ValidPrivate != null;

    AuthenticationTokens? Current => privateTokens ?? publicTokens;
    AuthenticationTokens? ValidPrivate => Current?.Grants("private") == true ? Current : null;
    AuthenticationTokens? ValidPublic =>
        publicTokens?.Grants("public") == true ? publicTokens : privateTokens?.Grants("public") == true ? privateTokens : null;

    /// <returns>The id to cancel with; none when the completion has been called at once.</returns>
    public int? GetPublicAccessToken(Action<OAuthError?>? completion) => HasPublicToken ? AtOnce(completion) : forPublic.Join(completion, RequestPublicToken);

    /// <summary>False for an id that isn't waiting. When the last one leaves, the request ends.</summary>
    public bool CancelAccessTokenRequest(int callbackId) => forPrivate.Cancel(callbackId) || forPublic.Cancel(callbackId);

    /// <summary>The token for a request of a kind. The player's expired one never stands in the way of a public request.</summary>
    internal string? AccessTokenFor(bool privateScope) => (privateScope ? ValidPrivate ?? privateTokens : ValidPublic ?? publicTokens)?.access_token;

    void RequestPublicToken()
    {
        const string grant = "client_credentials";
        var details = forPublic.Sender.Details(grant);
        BelmoLogger.Info(Sending, "Getting public access token", details);
        forPublic.Sender.SendRequest(grant, [], error =>
        {
            if (error != null)
                BelmoLogger.Error(Receiving, "Public access token failure", With(details, error));
            else
                BelmoLogger.Info(Receiving, "Public access token success", With(details, publicTokens = forPublic.Sender.Tokens!));
            forPublic.Flush(error);
        });
    }

    static int? AtOnce(Action<OAuthError?>? completion)
    {
        completion?.Invoke(null);
        return null;
    }

    static Table With(Table details, OAuthError error) =>
        new(details) { ["status"] = error.status, ["error"] = error.error, ["error_description"] = error.error_description };

    static Table With(Table details, AuthenticationTokens tokens) => new(details) { ["expires_in"] = tokens.expires_in, ["scope"] = tokens.scope };
}
