/*
 * Carries sign-in data: the token endpoint's raw answer, the reply that hands tokens on, and the
 * proofs of identity that the Apple and Google commands embed.
 */
namespace korvo.BaseLogic;

/// <summary>What the token endpoint answers.</summary>
public class IdentityServerTokenAnswer
{
    /// <summary>
    /// These names follow the OAuth token response, so renaming them would break the mapping from
    /// JSON.
    /// </summary>
    public string? access_token { get; set; }
    /// <summary>
    /// A lifetime in seconds. TokenInfo.From does not use it and reads the expiry from the token's
    /// exp claim.
    /// </summary>
    public int expires_in { get; set; }
    public string? token_type { get; set; }
    public string? refresh_token { get; set; }
}

public class TokenApiReply : EmptyApiReply
{
    public TokenInfo? TokenInfo { get; set; }
    public korvoAccountInfo? korvoAccountInfo { get; set; }
    public bool BelmoraSteamNotLinked { get; set; }
    public string? BelmoraUserId { get; set; }

    public TokenApiReply() { }
    public TokenApiReply(TokenInfo? tokenInfo) => TokenInfo = tokenInfo;
}

public class AppleIdentityVerificationData
{
    public string? PlayerId { get; set; }
    public string? TeamPlayerId { get; set; }
    public string? BundleId { get; set; }
    public string? PublicKeyUrl { get; set; }
    public string? Signature { get; set; }
    public string? Salt { get; set; }
    public ulong Timestamp { get; set; }
}

public class GoogleIdentityVerificationData
{
    public string? GoogleToken { get; set; }
    public string? GoogleIdentToken { get; set; }
    public string? GoolgeId { get; set; }
    public string? OneTimeKey { get; set; }
}
