namespace Vineyard.Client.Basics;

/// <summary>The pictures in texts: where a card says "(2L)", its readers see two coins.</summary>
public static class TextIcons
{
    // A token's place is the number of its picture.
    static readonly string[] Tokens =
    [
        "2L", "3L", "1L", "4L", "5L", "6L", "7L", "8L", "9L",
        "0VP", "1VP", "2VP", "3VP", "4VP",
        "DrawWVC", "DrawWOC", "DrawWC", "DrawSVC",
        "Worker", "WC", "WVC", "WOC", "SVC", "AnyCard", "Rooster", "WineAny",
        "TO1L", "1GrapeAny", "1GrapeRed", "1GrapeWhite", "TO2L",
        "GrapeAny", "GrapeRed", "GrapeWhite", "Influence",
    ];

    /// <summary>The pictures for a text of the given colour.</summary>
    public static IReadOnlyList<Picture> For(Color text) =>
        [.. Tokens.Select(token => Pictures.Get("text/" + token, ("text", text.ToString()[..7])))];

    /// <summary>Puts the tag of its picture in the place of each token.</summary>
    public static string Replace(string text)
    {
        if (!text.Contains('('))
            return text;
        for (var i = 0; i < Tokens.Length; i++)
        {
            // An icon without a number shows the word before it once more and stays on its line.
            if (!Tokens[i].Any(char.IsAsciiDigit))
                text = text.Replace($" ({Tokens[i]})", $"\u00A0<sprite={i}>", StringComparison.Ordinal);
            text = text.Replace($"({Tokens[i]})", $"<sprite={i}>", StringComparison.Ordinal);
        }
        return text;
    }
}
