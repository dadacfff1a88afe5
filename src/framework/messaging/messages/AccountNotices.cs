/*
 * Pushed notices that concern an account or its connection rather than the play in a game. They
 * only carry data: the base constructor writes the full class name into MessageType, and
 * PushBatch.Read finds the class by it. Renaming a class or its namespace therefore cuts off
 * receivers that know the old name.
 */
namespace korvo.Logic.Base.korvoMessaging;

public enum LimitCodes { Friends = 0, Games = 1 }

/// <summary>The server refused one more friend or game.</summary>
public class NotifyLimitReachedMessage : korvoMessageBase
{
    public LimitCodes ErrorCode { get; set; }
    public int CurrentCount { get; set; }
    public int Limit { get; set; }
    public bool Persistent { get; set; }
}

/// <summary>The legal documents that the account has yet to accept.</summary>
public class NotifyNotSignedPrivacyAgreement : korvoMessageBase
{
    public bool MissingEula { get; set; }
    public bool MissingPrivacy { get; set; }
    public bool MissingTerms { get; set; }
}

public class NotifyOldClientVersion : korvoMessageBase
{
    public bool Persistent { get; set; }
    public string? ErrorMessage { get; set; }
}

public class NotifyServerException : korvoMessageBase
{
    public bool Persistent { get; set; }
    public string? ErrorMessage { get; set; }
}

public class NotifySessionExpire : korvoMessageBase
{
    public bool Persistent { get; set; }
    public string? ErrorMessage { get; set; }
}

/// <summary>
/// Adds nothing to the base's fields, so its MessageType alone tells a receiver what it is.
/// </summary>
public class NotifyHeartbeatMessage : korvoMessageBase;
