namespace Vineyard.Client.Identity;

/// <summary>How this build signs its player in: assets/LoginOptions.json.</summary>
public sealed class LoginOptions
{
    /// <summary>The result of each login is shown, and waits for "OK".</summary>
    public bool DebugMode { get; set; }
    /// <summary>A desktop asks for e-mail address and password.</summary>
    public bool DisableSteam { get; set; }
    /// <summary>A desktop registers a throw-away account in each run.</summary>
    public bool AlwaysNewUser { get; set; }
}
