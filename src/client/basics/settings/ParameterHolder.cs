using System.Reflection;

namespace Vineyard.Client.Basics;

/// <summary>The edition, the computer players' names, and what belongs to the program as a whole.</summary>
public sealed class ParameterHolder
{
    public static ParameterHolder Instance => Configuration.Instance.Client;

    /// <summary>The base duration in seconds of what moves in the interface. The speed in the options sets it.</summary>
    public static float GUIMovementDuration { get => MovementDuration.Value; set => MovementDuration.Value = value; }
    static readonly PerClient<float> MovementDuration = new(() => 0.35f);

    public static bool IsDebugBuild => Instance.DebugBuild;

    /// <summary>The libraries may be older: only what has changed is compiled.</summary>
    static Assembly Program => Assembly.GetEntryAssembly()!;

    public static string Version { get; } = typeof(ParameterHolder).Assembly.GetName().Version!.ToString(3);
    /// <summary>Tells one build from another: "+" and the commit it was made from, to stand behind a version. Empty when that isn't known.</summary>
    public static string Commit { get; } =
        CommitIn(Program.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion);
    public static DateTime BuildTime { get; } = File.GetLastWriteTime(Program.Location);

    /// <summary>The carrier edition.</summary>
    public bool IsZUVA { get; init; }
    /// <summary>The publisher's edition.</summary>
    public bool IsBelmora { get; set; }
#if DEBUG
    public bool DebugBuild { get; set; } = true;
#else
    public bool DebugBuild { get; set; }
#endif

    /// <summary>The log tells all. Any player may switch that, so it opens nothing else.</summary>
    public bool DebugLog { get => debugLog ?? DebugBuild; set => debugLog = value; }
    bool? debugLog;

    /// <summary>A debug build sends its plain requests through a proxy on this machine.</summary>
    public bool UseDebugProxy { get; init; }
    /// <summary>The line that marks a test server is never shown, or always.</summary>
    public bool DisableBetaMarker { get; init; }
    /// <inheritdoc cref="DisableBetaMarker"/>
    public bool ForceBetaMarker { get; init; }

    /// <summary>The edition has a parental lock. It guards only while it is also on.</summary>
    public bool UseParentalLock { get; set; }
    public bool ParentalLockOn { get; set; }

    /// <summary>The menu tells that accounts live on a new server.</summary>
    public bool AccountsHaveMoved { get; set; }

    /// <summary>What this game is called among the maker's games.</summary>
    public required string Prefix { get; init; }

    /// <summary>The computer players, each with the name of its difficulty.</summary>
    public required IReadOnlyList<string> AINames { get; init; }
    /// <inheritdoc cref="AINames"/>
    public required IReadOnlyList<string> AIDifficulties { get; init; }

    /// <summary>Raised with each change of the catalogue; the menu then marks it as new.</summary>
    public int DLCVersion { get; init; } = 1;
    /// <inheritdoc cref="DLCVersion"/>
    public int NewGamesVersion { get; init; } = 1;

    /// <summary>A moment in UTC, such as 2030-01-31T12:00:00Z, before which nobody counts as out of time.</summary>
    public string NoKicksBefore { get; set; } = "";

    /// <summary>Where the legal documents lie. One without an address isn't there: nobody can read it, and nobody is asked to accept it.</summary>
    public string LicenseAddress { get; set; } = "";
    /// <summary>By language; "en" serves for those that aren't there.</summary>
    public IReadOnlyDictionary<string, string> PrivacyAddresses { get; set; } = new Dictionary<string, string>();
    /// <summary>The one for the player's language.</summary>
    public string PrivacyAddress => PrivacyAddresses.GetValueOrDefault(Localization.Language) ?? PrivacyAddresses.GetValueOrDefault("en", "");
    /// <inheritdoc cref="LicenseAddress"/>
    public string TermsAddress { get; set; } = "";

    public bool HasLicense => WebAddress.Is(LicenseAddress);
    public bool HasPrivacy => WebAddress.Is(PrivacyAddress);
    public bool HasTerms => WebAddress.Is(TermsAddress);

    /// <summary>What a platform with achievements of its own calls ours, by their names.</summary>
    public IReadOnlyDictionary<string, string> PlatformAchievementIds { get; init; } = new Dictionary<string, string>();

    /// <summary>The servers between which a developer can switch, such as https://play.example.org. Empty where there is none.</summary>
    public string ProductionServer { get; set; } = "";
    /// <inheritdoc cref="ProductionServer"/>
    public string StagingServer { get; set; } = "";

    /// <summary>The picture of a player who has no other.</summary>
    public string GetStandardAvatarName() => Prefix + "_std";

    /// <summary>A computer player's name without the difficulty: "Pino" of "Pino (easy)".</summary>
    public static string TrimAIName(string name) => name.IndexOf('(', StringComparison.Ordinal) is var at and > 0 ? name[..(at - 1)] : name;

    static string CommitIn(string? version) =>
        version?.IndexOf('+', StringComparison.Ordinal) is { } at and >= 0 ? version[at..Math.Min(at + 11, version.Length)] : "";
}
