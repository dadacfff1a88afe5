using System.Text.RegularExpressions;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A region of the map.</summary>
/// <param name="Middle">Where its signs stand, in the units of the map's pictures.</param>
/// <param name="Corner">Where the tick stands when it is chosen.</param>
/// <param name="Gift">The icon of what a new star brings.</param>
sealed partial record Region(string Name, Vector2 Middle, Vector2 Corner, string Gift, int Amount = 1)
{
    public static readonly Vector2 MapSize = new(104, 84);

    /// <summary>In the order of the game's regions.</summary>
    public static readonly Region[] All =
    [
        new("Firenze",  new(55, 19), new(62, 9),  "winter-visitor"),
        new("Arezzo",   new(84, 32), new(94, 22), "order"),
        new("Pisa",     new(29, 30), new(12, 24), "coin", 2),
        new("Siena",    new(62, 43), new(69, 32), "coin"),
        new("Livorno",  new(36, 54), new(23, 50), "summer-visitor"),
        new("Grosseto", new(67, 69), new(88, 59), "vine"),
        new("Lucca",    new(22, 14), new(10, 8),  "structure"),
    ];

    public Words Title => Term("Region/" + Name);
    public Words GiftRule => Term($"Region/{Name}Bonus");
    public int Points => GameLogicController.RegionBonus[Index];
    int Index => Array.IndexOf(All, this);

    /// <summary>Its gift is a card, and there is none left.</summary>
    public bool IsUsedUp(Game game) =>
        Enum.GetValues<CardType>().Any(type => Icons.NameOf(type) == Gift && game.Deck(type).Count + game.DiscardPile(type).Count == 0);

    /// <summary>Its border as path data, from its picture.</summary>
    public string Outline => Border().Match(File.ReadAllText(Path.Combine(Pictures.Folder, "map", Name + ".svg"))).Groups[1].Value;

    /// <summary>Who has stars here, the most first; equals in the order of their seats.</summary>
    public List<(Guid Player, int Stars)> Ranking(Game game) =>
        [.. game.PlayerGuidsSorted.Select(id => (id, Stars: StarsOf(id, game))).Where(entry => entry.Stars > 0).OrderByDescending(entry => entry.Stars)];

    public int StarsOf(Guid player, Game game) => game.StarsInRegions[Index].GetValueOrDefault(player);

    /// <summary>The player who alone has the most stars, in a game where that gives points.</summary>
    public Guid? Leader(Game game) => game.HasOption(LorvaneOptions.ExcludeRegionScoring) ? null : GameLogicController.RegionLeader(game, Index);

    [GeneratedRegex("id=\"shape\" d=\"([^\"]+)\"")]
    private static partial Regex Border();
}
