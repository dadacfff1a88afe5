namespace Vineyard.Client.Network;

/// <summary>Signing in, as the screens see it. That only gets a token: the connection opens with the first call, and ends with the scene.</summary>
public sealed class SRManager : qvSceneSingleton<SRManager>
{
    public ITokens Tokens { get; set; } = null!;

    public static bool IsOnline => Net.CoreHub.IsConnected;

    /// <summary>Brings a valid token, or rejects with the reason. Nothing is done before this has returned.</summary>
    public static Promise<string> Connect()
    {
        var token = new Deferred<string>();
        _ = Settle();
        return token;

        async Promise Settle()
        {
            await Task.Yield();
            var result = await ConnectAsync();
            _ = result.IsError ? token.Reject(result.Error, new ServerException(result.Error, CallFate.NotSent)) : token.Resolve(result.Value);
        }
    }

    /// <summary>Brings a valid token, or the reason why there is none. Never throws.</summary>
    /// <inheritdoc cref="ITokens.AccessTokenAsync"/>
    public static async Task<ValueOrError<string>> ConnectAsync(bool mayAsk = true)
    {
        try
        {
            return await Instance.Tokens.AccessTokenAsync(default, mayAsk);
        }
        catch (Exception e)
        {
            Db.LogException("Signing in has failed", e);
            return ValueOrError<string>.Fail(e.Message);
        }
    }

    public static Task Logout() => Net.CoreHub.Logout();

    protected override void OnDestroy() => Net.CoreHub.Dispose();
}
