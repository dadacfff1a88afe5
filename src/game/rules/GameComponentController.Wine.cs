/*
 * Clears the flag at index value in the player's row for that wine type; a missing wine throws
 * first.
 */
namespace korvo.Logic.QLN;

/// <summary>Taking wine out of a cellar.</summary>
public static partial class GameComponentController
{
    public static void RemoveWine(Player player, WineType wineType, int value)
    {
        var wines = player.Wines(wineType);
        if (!wines[value])
            throw new RuleException("Doesn't have wine");
        wines[value] = false;
    }
}
