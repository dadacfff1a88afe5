/*
 * Holds the operator's choices and their defaults. GameServer fills one instance from the
 * configuration and shares it, while CommandLine reads names, descriptions and defaults by
 * reflection. Renaming a property therefore renames its option.
 */
using System.ComponentModel;

namespace Vineyard.Server;

/// <summary>What the server's operator may choose, as "--name value" or in the environment.</summary>
sealed class Settings
{
    /// <summary>
    /// A relative folder counts from the working directory, and GameServer.Build makes it absolute.
    /// </summary>
    [Description("the folder of the store, the bug reports and the pictures")]
    public string Data { get; set; } = Path.Combine(PlayersFolder(), "server");

    [Description("how the game introduces itself when it asks for a token")]
    public string ClientId { get; set; } = "vineyard";

    [Description("the word that goes with it")]
    public string ClientSecret { get; set; } = "";

    [Description("from one address; registrations count too")]
    public int SignInsPerMinute { get; set; } = 20;

    [Description("at a time, in all")]
    public int Connections { get; set; } = 5000;

    [Description("at a time; a school or a mobile network may stand behind one")]
    public int ConnectionsPerAddress { get; set; } = 200;

    /// <summary>
    /// Left empty, forwarded headers aren't read at all. A damaged entry from the environment
    /// throws when Visitors is made, and Program reports it.
    /// </summary>
    [Description("addresses of the proxies in front, with commas between: what they say of their callers is believed")]
    public string Proxies { get; set; } = "";

    /// <summary>
    /// When false, Visitors sets no limits on connections or requests, but its timeouts stay.
    /// </summary>
    [Description("what one account or address may do; false only where one machine plays many people, to test or to measure")]
    public bool Limits { get; set; } = true;

    [Description("account ids or e-mail addresses, with commas between; addresses aren't verified, so register one before it is named here")]
    public string Administrators { get; set; } = "";

    public bool IsAdministrator(string idOrAddress) =>
        Administrators.Split(',', StringSplitOptions.TrimEntries).Contains(idOrAddress, StringComparer.OrdinalIgnoreCase);

    [Description("what bug reports may fill of the disk")]
    public int ReportMegabytes { get; set; } = 1000;

    [Description("what bug reports must leave free on the disk for games")]
    public int FreeMegabytes { get; set; } = 1000;

    [Description("the work that a password's hash takes")]
    public int PasswordRounds { get; set; } = 210_000;

    [Description("the most that a player can have for a turn of a ranked game")]
    public int RankedMinutes { get; set; } = 24 * 60;

    /// <summary>
    /// 480 minutes. Clock passes it over for casual games, which get RankedMinutes added instead:
    /// 1440 by default.
    /// </summary>
    [Description("what each turn adds to what is left")]
    public int RankedMinutesAdded { get; set; } = 8 * 60;

    /// <summary>
    /// Clock asks about fast first, so a fast casual game has 10 minutes and 1 more each turn.
    /// </summary>
    [Description("the same for fast games")]
    public int FastMinutes { get; set; } = 10;

    [Description("and what each turn adds there")]
    public int FastMinutesAdded { get; set; } = 1;

    /// <summary>The clock of a game that its players didn't choose themselves.</summary>
    public (int Minutes, int Added) Clock(GameType type, bool fast) =>
        fast ? (FastMinutes, FastMinutesAdded) : (RankedMinutes, type == GameType.Casual ? RankedMinutes : RankedMinutesAdded);

    /// <summary>
    /// An empty variable counts as unset. It names the folder above the server's: /srv/vineyard
    /// makes the default for Data /srv/vineyard/server. DoNotVerify gives the path even when the
    /// folder doesn't exist yet.
    /// </summary>
    static string PlayersFolder() => Environment.GetEnvironmentVariable("VINEYARD_DATA") is { Length: > 0 } named
        ? named
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vineyard");
}
