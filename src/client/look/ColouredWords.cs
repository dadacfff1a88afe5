namespace Vineyard.Client.Look;

public static class ColouredWords
{
    /// <summary>Sets some words off from the rest of their text.</summary>
    public static Words In(this Words words, Color color) =>
        words.IsEmpty ? words : Markup($"<color={color.ToString()[..7]}>") + words + Markup("</color>");
}
