namespace BelmoraNet;

/// <summary>Texts that are kept from one run to the next. Every change is saved at once.</summary>
public interface IPreferences
{
    /// <summary>Null where nothing is stored; storing null deletes.</summary>
    string? this[string key] { get; set; }
}

/// <summary>All that the services take from the program that they run in.</summary>
public sealed record PublisherHost
{
    public required string ProductName { get; init; }
    public required string Version { get; init; }
    /// <summary>Where the services may keep files.</summary>
    public required string DataFolder { get; init; }
    public required IPreferences Preferences { get; init; }

    /// <summary>Makes a secret fit to be stored.</summary>
    public required Func<string, string> Seal { get; init; }
    /// <summary>Null for what doesn't open.</summary>
    public required Func<string, string?> Unseal { get; init; }

    /// <summary>The door to the browser. It gets addresses as the server wrote them, and lets only web addresses pass.</summary>
    public required Action<string> OpenAddress { get; init; }

    public bool IsDebugBuild { get; init; }
    public SystemLanguage SystemLanguage { get; init; } = LanguageHelper.Of(Window.Locale);
    /// <summary>In place of asking the system.</summary>
    public Func<bool>? HasNetwork { get; init; }
}
