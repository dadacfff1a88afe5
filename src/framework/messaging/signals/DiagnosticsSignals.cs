namespace korvo.BaseLogic.korvoMessaging.Signals;

public class RequestDiagnosticsNotificationSignal : korvoBaseSignal<RequestDiagnosticsNotificationSignal>;

/// <summary>A bug report. It is too long for one call, so it travels as a stream of blocks.</summary>
public class ReportBugSignal : korvoBaseSignal<ReportBugSignal>
{
    public const int BlockSize = 4096;

    public List<ConsoleLogEntry>? Log { get; set; }

    /// <summary>What the player wrote.</summary>
    public string? BugReport { get; set; }

    public DateTime LogTime { get; set; }
    public string? DeviceType { get; set; }
    public string? Version { get; set; }
    public string? Prefix { get; set; }
    public string? BuildTimeStamp { get; set; }
    public Dictionary<string, string>? PlayerPrefs { get; set; }

    /// <summary>Only of a local game or a tutorial.</summary>
    public byte[]? ZippedJsonLocalGame { get; set; }

    /// <summary>The same game at the start of the turn.</summary>
    public byte[]? ZippedJsonLastStadium { get; set; }

    public string? BaseLogicVersion { get; set; }
    public string? GameLogicVersion { get; set; }
    public string? InitialBaseLogicVersion { get; set; }
    public string? InitialGameLogicVersion { get; set; }
    public string? DeviceModel { get; set; }

    /// <summary>In megabytes, as is the graphics memory.</summary>
    public int SystemMemory { get; set; }

    public int GraphicsMemory { get; set; }
    public string? OperatingSystem { get; set; }
    public float Dpi { get; set; }
    public int ResolutionHeight { get; set; }
    public int ResolutionWidth { get; set; }

    /// <summary>The items of the upload: the packed report, cut up.</summary>
    public IEnumerable<byte[]> Blocks() => Pack().C!.Chunk(BlockSize);
}
