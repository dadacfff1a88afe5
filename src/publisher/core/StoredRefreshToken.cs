namespace BelmoraNet.OAuth2;

/// <summary>
/// The player's refresh token between two runs, enciphered under the device's identifier. That changes with the user agent, and so with
/// every version: the agent that enciphered the token is kept beside it.
/// </summary>
static class StoredRefreshToken
{
    const string TokenKey = "RefreshToken", AgentKey = "RefreshTokenAgent";

    static IPreferences Preferences => CoreApplication.Running.Host.Preferences;

    /// <summary>Null for none, and for one that can't be deciphered.</summary>
    public static string? Read()
    {
        if (Preferences[TokenKey] is not { } stored)
            return null;
        var agent = Preferences[AgentKey] ?? CoreApplication.GetUserAgent();
        if (StringCipher.TryDecrypt(stored, UniqueId.GetUniqueId(agent)) is not { Length: > 0 } token)
            return null;
        if (agent != CoreApplication.GetUserAgent())
            Write(token);
        return token;
    }

    public static void Write(string token) =>
        (Preferences[TokenKey], Preferences[AgentKey]) = (StringCipher.Encrypt(token, UniqueId.GetUniqueId()), CoreApplication.GetUserAgent());

    public static void Delete() => Delete(Preferences);
    public static void Delete(IPreferences preferences) => preferences[TokenKey] = preferences[AgentKey] = null;
}
