namespace Vineyard.Server;

/// <summary>What the server's operator may choose, as "--name value" or in the environment.</summary>
sealed class Settings
{
    /// <summary>The folder of the store, the bug reports and the pictures.</summary>
    public string Data { get; set; } = Path.Combine(PlayersFolder(), "server");

    /// <summary>With the secret: how the game introduces itself when it asks for a token.</summary>
    public string ClientId { get; set; } = "vineyard";
    public string ClientSecret { get; set; } = "";

    /// <summary>For each address; registrations count too.</summary>
    public int SignInsPerMinute { get; set; } = 20;

    /// <summary>At a time, in all and from one address. A school or a mobile network may stand behind one.</summary>
    public int Connections { get; set; } = 5000;
    public int ConnectionsPerAddress { get; set; } = 200;

    /// <summary>The addresses of proxies in front of the server, with commas between. What they say of their callers' addresses is believed.</summary>
    public string Proxies { get; set; } = "";

    /// <summary>What one account or address may do. Off only where a single machine plays many people, to test or to measure.</summary>
    public bool Limits { get; set; } = true;

    /// <summary>Account ids or e-mail addresses, with commas between. Addresses aren't verified: register one before it is named here.</summary>
    public string Administrators { get; set; } = "";

    public bool IsAdministrator(string idOrAddress) =>
        Administrators.Split(',', StringSplitOptions.TrimEntries).Contains(idOrAddress, StringComparer.OrdinalIgnoreCase);

    /// <summary>Of the disk: what bug reports may fill, and what they must leave free for games.</summary>
    public int ReportMegabytes { get; set; } = 1000;
    public int FreeMegabytes { get; set; } = 1000;

    public int PasswordRounds { get; set; } = 210_000;

    // The clocks of ranked games: the most that a player can have for a turn, and what each turn adds to what is left.
    public int RankedMinutes { get; set; } = 24 * 60;
    public int RankedMinutesAdded { get; set; } = 8 * 60;
    public int FastMinutes { get; set; } = 10;
    public int FastMinutesAdded { get; set; } = 1;

    /// <summary>The clock of a game that its players didn't choose themselves.</summary>
    public (int Minutes, int Added) Clock(GameType type, bool fast) =>
        fast ? (FastMinutes, FastMinutesAdded) : (RankedMinutes, type == GameType.Casual ? RankedMinutes : RankedMinutesAdded);

    static string PlayersFolder() => Environment.GetEnvironmentVariable("VINEYARD_DATA") is { Length: > 0 } named
        ? named
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vineyard");
}
