/*
 * Signs the player in and out for the private token. GetPrivateAccessToken answers at once if a
 * valid token is there, or else joins the waiters; a new attempt begins with the refresh token if
 * there is one, otherwise with the login screen. Both ways end in Accept, which keeps the tokens,
 * fetches the user's details and only then releases the waiters. Callbacks may come late, so they
 * compare the attempt or the tokens they began with to the present ones before they change
 * anything.
 */
namespace BelmoraNet.OAuth2;

/// <summary>The player's way in, by the stored token or through the login screen, and out again.</summary>
public sealed partial class OAuthGate
{
    const string Failure = "Private access token failure";

    SSOHandler? ssoHandler;
    Action? showLoginUI;

    public User? UserDetails { get; set; }
    /// <summary>
    /// An empty refresh token in memory counts as none, and the stored one is read instead.
    /// </summary>
    public string? RefreshToken => privateTokens?.refresh_token is { Length: > 0 } token ? token : StoredRefreshToken.Read();

    static OAuthError Aborted => new("Abort", "User didn't complete the SSO");

    public void SetSSOHandler(SSOHandler? handler) => ssoHandler = handler;
    public void SetShowLoginUI(Action? action) => showLoginUI = action;

    /// <inheritdoc cref="GetPublicAccessToken"/>
    public int? GetPrivateAccessToken(Action<OAuthError?>? completion)
    {
        if (HasPrivateToken)
            return AtOnce(completion);
        // Whoever joins an attempt under way starts nothing, so neither a refresh token nor a
        // login handler is asked of them.
        var underWay = forPrivate.Attempt != null;
        var token = underWay ? null : RefreshToken;
#pragma warning disable CA2208 // What is missing is the call of that name.
        if (!underWay && token == null && ssoHandler == null)
            throw new ArgumentException("SetSSOHandler() must be called first with a valid SSO starter function", nameof(SetSSOHandler));
#pragma warning restore CA2208
        return forPrivate.Join(completion, token != null ? () => SignInWith(token) : AskThePlayer);
    }

    /// <summary>Forgets the player of an earlier run. Nothing need be running.</summary>
    public static void Forget(IPreferences preferences) => StoredRefreshToken.Delete(preferences);

    /// <summary>Forgets the player. A sign-in that is under way ends as aborted, and stores nothing.</summary>
    public void LogOut()
    {
        (privateTokens, UserDetails) = (null, null);
        StoredRefreshToken.Delete();
        forPrivate.Flush(Aborted);
    }

    void SignInWith(string refreshToken)
    {
        const string grant = "refresh_token";
        var details = forPrivate.Sender.Details(grant);
        forPrivate.Sender.SendRequest(grant, new() { ["refresh_token"] = refreshToken }, error =>
        {
            if (error == null)
            {
                Accept("Authentication successful", details);
                return;
            }
            BelmoLogger.Error(Receiving, Failure, With(details, error));
            // Only a refusal that stands in the reply itself costs the player the stored token. A
            // 503 that comes from HTTP alone leaves it for the next try.
            if (error is { IsTheServersWord: true, status: >= 400 })
            {
                privateTokens = null;
                StoredRefreshToken.Delete();
            }
            // The same attempt goes on at the login screen, so the waiters hear of this error only
            // when there is no handler.
            if (ssoHandler != null)
                AskThePlayer();
            else
                forPrivate.Flush(error);
        });
    }

    void AskThePlayer()
    {
        const string grant = "password";
        // Kept so that the login screen's callbacks can tell whether their attempt is still the
        // present one. After a logout, Login answers as aborted without sending the password, and
        // the other two do nothing.
        var attempt = forPrivate.Attempt;
        var details = new Table(forPrivate.Sender.Details(grant)) { ["username"] = BelmoLogger.Masked };
        showLoginUI?.Invoke();
        ssoHandler?.Invoke(Login, Succeeded, Abort);

        void Login(string login, string password, Action<OAuthError?> completion)
        {
            if (forPrivate.Attempt != attempt)
            {
                completion(Aborted);
                return;
            }
            BelmoLogger.Info(Sending, "Getting private access token", details);
            forPrivate.Sender.SendRequest(grant, new() { ["username"] = login, ["password"] = password }, completion);
        }

        void Succeeded()
        {
            // The screen's word alone isn't enough: Accept needs the tokens that the sender got
            // from a login.
            if (forPrivate.Attempt == attempt && forPrivate.Sender.Tokens != null)
                Accept("Private access token success", details);
        }

        void Abort()
        {
            if (forPrivate.Attempt != attempt)
                return;
            BelmoLogger.Warning(Receiving, Failure, With([], Aborted));
            forPrivate.Flush(Aborted);
        }
    }

    void Accept(string message, Table details)
    {
        var tokens = privateTokens = forPrivate.Sender.Tokens!;
        // A reply without a refresh token leaves the stored one in place, where RefreshToken still
        // finds it.
        if (!string.IsNullOrEmpty(tokens.refresh_token))
            StoredRefreshToken.Write(tokens.refresh_token);
        BelmoLogger.Info(Receiving, message, With(details, tokens));

        // Sent without asking for a token: one that is short of its scope would wait here for itself.
        var attempt = forPrivate.Attempt;
        var request = new GetUserDetailsEndpoint(this, settings, Extras.Partners | Extras.Boardgames | Extras.Onlinegames | Extras.Features);
        request._Execute(request.FullUrl, (user, error) =>
        {
            // The player has logged out or other tokens have come in the meantime, so this reply
            // must not bring back the old user.
            if (privateTokens != tokens)
                return;
            if (error != null)
            {
                Log.Info($"status : {error.status}, error : {error.error}");
                BelmoLogger.Error(Receiving, "Unable to retreive the UserDetails after the authentication");
            }
            // Missing details don't undo the sign-in: the earlier ones stay, and the waiters are
            // released without an error.
            UserDetails = user ?? UserDetails;
            if (forPrivate.Attempt == attempt)
                forPrivate.Flush(null);
        });
    }
}
