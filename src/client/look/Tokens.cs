namespace Vineyard.Client.Look;

/// <summary>Things that carry a number: it always stands in the thing itself.</summary>
public static class Tokens
{
    static readonly Color OnCoin = Color.Hex("#6B3D08");

    public static Image AddCoin(this IElement parent, string name, int number, float size) =>
        parent.AddToken(name, "tokens/coin", number, size, 0.54f, OnCoin);

    /// <summary>Victory points.</summary>
    public static Image AddRosette(this IElement parent, string name, int number, float size) =>
        parent.AddToken(name, "tokens/rosette", number, size, 0.42f, Palette.WineRed, down: -0.075f);

    /// <summary>A grape or a wine with its value: "grape-red", "wine-blush" ...</summary>
    public static Image AddBead(this IElement parent, string name, string kind, int value, float size) =>
        parent.AddToken(name, "tokens/" + kind, value, size, 0.58f, kind is "grape-red" or "wine-red" ? Palette.TextOnDark : Palette.Text);

    /// <summary>How many coins less something costs.</summary>
    public static Shape AddSale(this IElement parent, int coins)
    {
        var pill = parent.AddShape("Sale", Palette.Green).Sized(17, 13);
        (pill.Radius, pill.Line, pill.CatchesPointer) = (Radius.Pill, Palette.Ink, false);
        pill.AddText("Coins", -coins, new(9, FontWeight.ExtraBold), Palette.TextOnDark).Fill().Wraps = false;
        return pill;
    }

    static Image AddToken(this IElement parent, string name, string picture, int number, float size, float letters, Color color, float down = 0)
    {
        var token = parent.AddImage(name, picture).Sized(size, size);
        var text = token.AddText("Number", $"{number}", size * letters, FontWeight.ExtraBold, color).Fill(0, size * down, 0, -size * down);
        text.Wraps = false;
        if (number is > 9 or < 0) (text.FontSize, text.LetterWidth) = (size * letters * 0.84f, FontWidth.SemiCondensed);
        return token;
    }
}
