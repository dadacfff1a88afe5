using korvo.Logic.QLN;

namespace Vineyard.Client.Look;

public static class Icons
{
    static readonly string[]
        Cards     = ["any-card", "vine", "summer-visitor", "order", "winter-visitor", "any-visitor", "structure"],
        Buildings = ["trellis", "yoke", "tasting-room", "irrigation", "cottage", "windmill", "medium-cellar", "large-cellar"];

    /// <summary>An icon by its file name. Signs of one colour take the given one.</summary>
    public static Image AddIcon(this IElement parent, string name, string icon, Color? color = null) =>
        parent.AddImage(name, Picture(icon, color));

    public static Picture Picture(string icon, Color? color = null) =>
        Pictures.Get("icons/" + icon, ("text", (color ?? Palette.Text).ToString()[..7]));

    public static bool IsCard(string icon) => Cards.Contains(icon);
    public static string NameOf(CardType cards) => Cards[(int)cards];
    public static string NameOf(StructureType building) => Buildings[(int)building];
    public static Picture Of(CardType cards) => Picture(NameOf(cards));
    public static Picture Of(StructureType building) => Picture(NameOf(building));
}
