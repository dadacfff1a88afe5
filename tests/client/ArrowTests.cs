using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Vineyard.Client.Tests;

/// <summary>The rooms of the client stand on floors. The compiler holds the order of its six projects, this the order inside them.</summary>
public partial class ArrowTests
{
    internal static readonly string Client = Path.GetFullPath(Path.Combine(Here(), "../../src/client"));

    [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex Namespace { get; }

    [GeneratedRegex("""\bHex\(|"#[0-9A-Fa-f]{6}|new Color\(0""")]
    private static partial Regex OwnColour { get; }

    [GeneratedRegex(@"new Letters\(|Letters \w+ = new\(|(?:new|AddText)\([^;]*, FontWeight\.|using static .*FontWeight|FontSize = \d|with \{ Size = \d")]
    private static partial Regex OwnLettering { get; }

    /// <summary>From the ground up. A room knows only those that stand before it.</summary>
    static readonly string[] Floors =
    [
        "Basics", "Toolkit", "Look", "Settings", "Network", "Identity", "Session", "Cards", "Table", "Decisions", "Play",
        "Menus", "Frontend", "Tutorial", "Profile", "Online", "Developer",
    ];

    [GeneratedRegex(@"Vineyard\.Client\.(\w+)")]
    private static partial Regex RoomName { get; }

    [Fact]
    public void NoRoomKnowsOneThatStandsOnIt() => Assert.Empty(
        from file in Rooms.SelectMany(FilesOf)
        let code = File.ReadAllText(file)
        let own = Array.IndexOf(Floors, Namespace.Match(code).Groups[1].Value.Split('.')[^1])
        from known in RoomName.Matches(code).Select(match => match.Groups[1].Value).Distinct()
        where Array.IndexOf(Floors, known) > own
        select $"{Path.GetFileName(file)} knows {known}");

    [Fact]
    public void EachRoomHasItsNamespace() => Assert.Empty(
        from room in Rooms.Except(["unused"])       // what lies there keeps that of its own room
        let expected = "Vineyard.Client." + room switch
        {
            "net" => "Network",         // "Net" is the registry of the hubs
            "menu" => "Menus",          // "Menu" is a property of many
            "options" => "Settings",    // "Options" is a type of the net
            _ => char.ToUpperInvariant(room[0]) + room[1..],
        }
        from file in FilesOf(room)
        where Namespace.Match(File.ReadAllText(file)).Groups[1].Value != expected
        select file);

    [Fact]
    public void ColoursAndLetteringsAreWrittenOnlyInTheirTables()
    {
        Assert.Empty(LinesWith(OwnColour, "Palette", "CardColour", "PlayerColour", "SeasonLight"));
        Assert.Empty(LinesWith(OwnLettering, "Lettering"));
    }

    static IEnumerable<string> LinesWith(Regex pattern, params string[] tables) =>
        from file in Rooms.SelectMany(FilesOf)
        where !tables.Contains(Path.GetFileNameWithoutExtension(file))
        from line in File.ReadLines(file)
        where pattern.IsMatch(line)
        select $"{Path.GetFileName(file)}: {line.Trim()}";

    static IEnumerable<string> Rooms => Directory.GetDirectories(Client).Select(room => Path.GetFileName(room)).Except(["bin", "obj"]);

    static string[] FilesOf(string room) => Directory.GetFiles(Path.Combine(Client, room), "*.cs", SearchOption.AllDirectories);

    static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
