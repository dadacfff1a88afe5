/*
 * Takes one wine out of a player's cellar by clearing its flag, after refusing an unknown wine
 * type or a value at which the player has none.
 */
namespace korvo.Logic.QLN;

/// <summary>Taking wine out of a cellar.</summary>
public static partial class GameComponentController
{
    public static void RemoveWine(Player player, WineType wineType, int value)
    {
        var wines = wineType switch
        {
            WineType.Red => player.RedWines,
            WineType.White => player.WhiteWines,
            WineType.Blush => player.BlushWines,
            WineType.Sparkling => player.SparklingWines,
            _ => throw new RuleException("Unknown wine type"),
        };
        // The value is the index itself, with no shift, so it must lie within the row.
        if (!wines[value])
            throw new RuleException("Doesn't have wine");
        wines[value] = false;
    }
}
