using korvo.BaseLogic;

namespace Vineyard.Client.Identity;

// What players prove their identity with. None of it is ever stored.

public sealed record Credentials(string? UserName, string? Password)
{
    /// <summary>Keeps the password out of any log.</summary>
    public override string ToString() => nameof(Credentials);
}

public sealed class UserNameAndPasswordStore
{
    Credentials held = new(null, null);

    public Credentials GetCredentials() => held;
    public void UpsertCredentials(string? userName, string? password) => held = new(userName, password);
    public void ClearCredentials() => held = new(null, null);
}

public sealed class AndroidTokenStore
{
    public string? Token { get; set; }
}

public sealed class SteamTokenStore
{
    public string? Token { get; set; }
}

public sealed class GameCenterTokenStore
{
    public AppleIdentityVerificationData? AppleIdentityVerificationData { get; set; }
}
