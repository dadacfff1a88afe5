namespace BelmoraNet.RestApi;

/// <summary>A request that only succeeds or fails.</summary>
public abstract class Endpoint(OAuthGate oauthGate, NetworkParameters networkParameters, bool mustUsePrivateScope)
    : BaseEndpoint(oauthGate, networkParameters, mustUsePrivateScope)
{
    /// <param name="onCompletion">Runs once, with null for success.</param>
    public void Execute(Action<WebError?>? onCompletion) => SendWithToken((_, error) => onCompletion?.Invoke(error));

    /// <summary>Sends to a full address on the REST host, with the token that the gate holds now.</summary>
    public void _Execute(string fullUrl, Action<WebError?>? onCompletion) => Send(fullUrl, (_, error) => onCompletion?.Invoke(error));
}

/// <summary>A request that brings something.</summary>
public abstract class Endpoint<TResult>(OAuthGate oauthGate, NetworkParameters networkParameters, bool mustUsePrivateScope)
    : BaseEndpoint(oauthGate, networkParameters, mustUsePrivateScope) where TResult : class
{
    /// <param name="onCompletion">Runs once, with either the result or the error.</param>
    public void Execute(Action<TResult?, WebError?>? onCompletion) => SendWithToken(Reading(onCompletion));

    /// <inheritdoc cref="Endpoint._Execute"/>
    public void _Execute(string fullUrl, Action<TResult?, WebError?>? onCompletion) => Send(fullUrl, Reading(onCompletion));

    /// <summary>Reads the body of a successful reply. It throws for one that makes no sense, and the request then counts as failed.</summary>
    protected abstract TResult ProcessResponse(string body);

    Action<string?, WebError?> Reading(Action<TResult?, WebError?>? onCompletion) => (body, error) =>
    {
        TResult? result = null;
        try
        {
            if (body != null)
                result = ProcessResponse(body);
        }
        catch (Exception e)
        {
            error = Failed("Unreadable response", GetHTTPResponseStatus, new() { ["url"] = Address.ForTheLog(FullUrl), ["reason"] = e.Message });
        }
        onCompletion?.Invoke(result, error);
    };
}
