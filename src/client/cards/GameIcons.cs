/*
 * Adds lookups to Icons itself, so that callers write Icons.Of(building): NameOf turns the enum
 * value into a name, and Of fetches the picture of that name.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>The icons of the things in a game.</summary>
public static class GameIcons
{
    /// <summary>
    /// Indexed by the number of the StructureType, so the order must follow that enum.
    /// </summary>
    static readonly string[] Buildings = ["trellis", "yoke", "tasting-room", "irrigation", "cottage", "windmill", "medium-cellar", "large-cellar"];

    extension(Icons)
    {
        public static string NameOf(CardType cards) => Icons.Cards[(int)cards];
        public static string NameOf(StructureType building) => Buildings[(int)building];
        public static Picture Of(CardType cards) => Icons.Picture(Icons.NameOf(cards));
        public static Picture Of(StructureType building) => Icons.Picture(Icons.NameOf(building));
    }
}
