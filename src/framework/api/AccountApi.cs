namespace korvo.BaseLogic;

/// <summary>Creates an account.</summary>
public class RegisterAccountCommand : IkorvoApiCommandV2
{
    public HttpVerb HttpVerb => HttpVerb.POST;
    public string Command => "/api/Account";
    public korvoAccountBase? Account { get; set; }

    /// <summary>The server makes up the address and the password.</summary>
    public bool AlwaysNewUser { get; set; }

    public string? DisplayName { get; set; }
    public string? GamePrefix { get; set; }
}

public class RegisterAccountReply : EmptyApiReply
{
    public korvoAccountBase? Account { get; set; }
}

/// <summary>Succeeds with a valid access token.</summary>
public class AuthAccountTestCommand : IkorvoApiCommandV2
{
    public HttpVerb HttpVerb => HttpVerb.GET;
    public string Command => "/api/Account";
}

/// <summary>What an account signs in with.</summary>
public class korvoAccountBase
{
    public string? Email { get; set; }
    public string? Password { get; set; }
    public Guid korvoUserId { get; set; }
}
