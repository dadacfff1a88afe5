namespace Vineyard.Client.Identity;

/// <summary>For developers: the next connection is refused, and the one after it signs in again.</summary>
public static class TokenCleaner
{
    public static void InvalidateAccessToken()
    {
        var identity = korvoIdentityManager.Instance;
        identity.Services.Store.SaveToken(new("invalid", null, DateTimeOffset.UtcNow.AddDays(1), identity.korvoId));
        Db.LogAlways("The stored token is spoilt.");
    }
}
