namespace korvo.BaseLogic;

/// <summary>The account to which a sign-in through another provider led.</summary>
public class ThirdPartyLoginInfo
{
    public string? korvoAccountId { get; set; }
}
