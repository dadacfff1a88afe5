namespace Vineyard.Client.Look;

public static class Icons
{
    /// <summary>The kinds of cards, in the order in which the game numbers them.</summary>
    public static readonly string[] Cards = ["any-card", "vine", "summer-visitor", "order", "winter-visitor", "any-visitor", "structure"];

    /// <summary>An icon by its file name. Signs of one colour take the given one.</summary>
    public static Image AddIcon(this IElement parent, string name, string icon, Color? color = null) =>
        parent.AddImage(name, Picture(icon, color));

    public static Picture Picture(string icon, Color? color = null) =>
        Pictures.Get("icons/" + icon, ("text", (color ?? Palette.Text).ToString()[..7]));

    public static bool IsCard(string icon) => Cards.Contains(icon);
}
