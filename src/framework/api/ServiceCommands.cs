/*
 * Defines the bodies posted for version checks, merge keys, logs and push ids; each class only
 * adds its endpoint name to the Services prefix and holds values for the sender to fill.
 */
namespace korvo.BaseLogic;

// The first generation of commands for everything but accounts.

public class CheckVersionApiCommand : IkorvoApiCommand
{
    public override string Command => Services + "CheckVersion";
    public string? AccountId { get; set; }
    public string? GameUID { get; set; }
    public int ClientVersion { get; set; }
    public string? BuildTimeStamp { get; set; }
}

public class MergeKeySetRequestCommand : IkorvoApiCommand
{
    /// <summary>
    /// Adds no data of its own, so the inherited GameId is all that the caller can set.
    /// </summary>
    public override string Command => Services + "MergeKeySetRequest";
}

public class UploadLogApiCommand : IkorvoApiCommand
{
    public override string Command => Services + "UploadLog";
    public string? Log { get; set; }
    public string? BugReport { get; set; }
    public DateTime LogTime { get; set; }
    public string? DeviceType { get; set; }
    public string? Version { get; set; }
    public string? Prefix { get; set; }
    public string? BuildTimeStamp { get; set; }
    /// <summary>
    /// JSON usually carries bytes as Base64, which turns 3 bytes into 4 characters, so allow for a
    /// body about a third larger.
    /// </summary>
    public byte[]? ZippedJsonLocalGame { get; set; }
}

public class ReportPushClientIdCommand : IkorvoApiCommand
{
    public override string Command => Services + "ReportPushClientId";
    public string? Prefix { get; set; }
    public string? ClientId { get; set; }
}
