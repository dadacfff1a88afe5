namespace BelmoraNet.OAuth2;

/// <summary>Asks the token endpoint for tokens of one kind, one request at a time.</summary>
sealed class RequestSender(NetworkParameters settings)
{
    WebCall? running;

    public string Url => settings.GetApiBaseUrl() + "/main/v2/oauth/token";

    /// <summary>What the last request brought, if it succeeded.</summary>
    public AuthenticationTokens? Tokens { get; private set; }

    /// <summary>Aborts the request that runs, and forgets what the last one brought.</summary>
    public void Reset()
    {
        running?.Abort();
        (running, Tokens) = (null, null);
    }

    /// <summary>What the log may know of a grant.</summary>
    public Table Details(string grant) => new() { ["grant_type"] = grant, ["client_id"] = settings.ClientId, ["url"] = Url };

    public void SendRequest(string grant, Dictionary<string, string> fields, Action<OAuthError?> onComplete)
    {
        ArgumentNullException.ThrowIfNull(onComplete);
        Reset();
        if (!settings.Trusts(Url))
        {
            onComplete(new("insecure_host", "The host must be reached through https"));
            return;
        }
        KeyValuePair<string, string>[] form =
            [new("grant_type", grant), new("client_id", settings.ClientId), new("client_secret", settings.ClientSecret), .. fields];
        running = new(new(HttpMethod.Post, Url) { Content = new FormUrlEncodedContent(form) }, reply => onComplete(Read(reply)));
    }

    OAuthError? Read(WebReply reply)
    {
        if (!reply.Arrived)
            return reply.TimedOut ? new("timeout", "The request timed out") : new("no_response", "There was no response");

        var refusal = Wire.TryRead<OAuthError>(reply.Text) ?? new();
        if (string.IsNullOrEmpty(refusal.error) && Wire.TryRead<AuthenticationTokens>(reply.Text) is { access_token.Length: > 0 } tokens
            && !tokens.access_token.Any(char.IsControl))        // a line break would end the header that it is sent in
        {
            tokens.InitExpiration();
            Tokens = tokens;
            return null;
        }
        if (string.IsNullOrEmpty(refusal.error))
            (refusal.error, refusal.error_description) = ("invalid_response", "The reply holds no token");
        refusal.IsTheServersWord = refusal.status > 0;
        if (!refusal.IsTheServersWord)
            refusal.status = reply.Status;
        return refusal;
    }
}
