/*
 * Builds coins, rosettes, beads and price signs, with their numbers scaled to the size asked for.
 * Coins and rosettes share AddToken and differ in picture, lettering and offset; beads are drawn
 * as discs in the colour that BeadColour gives. The numbers are set once here, and nothing keeps
 * them up to date.
 */
namespace Vineyard.Client.Look;

/// <summary>Things that carry a number: it always stands in the thing itself.</summary>
public static class Tokens
{
    public static Image AddCoin(this IElement parent, string name, int number, float size) =>
        parent.AddToken(name, "tokens/coin", number, size, 0.54f, Palette.TextOnCoin);

    /// <summary>Victory points.</summary>
    public static Image AddRosette(this IElement parent, string name, int number, float size) =>
        parent.AddToken(name, "tokens/rosette", number, size, 0.42f, Palette.WineRed, down: -0.075f);

    /// <summary>A grape or a wine with its value: "grape-red", "wine-blush" ... It is flat: a light behind the figure turns a 1 into a 7.</summary>
    public static Shape AddBead(this IElement parent, string name, string kind, int value, float size)
    {
        // Looked up first, so an unknown kind throws before anything is added to the parent.
        var colour = BeadColour(kind);
        var bead = parent.AddDisc(name, colour, Palette.Ink, size * 0.065f).Sized(size, size);
        bead.LineInside = true;
        // Beads of 18 or less go without the arc of light at their upper left.
        if (size > 18)
            bead.AddShape("Light", Color.Clear).Fill().With(light => (light.Path, light.Line, light.LineWidth, light.CatchesPointer) = (
                $"M{size * 0.14f} {size * 0.44f}A{size * 0.37f} {size * 0.37f} 0 0 1 {size * 0.27f} {size * 0.215f}", Color.White.WithAlpha(0.45f),
                    size * 0.05f, false));
        // Two digits get smaller letters to stay inside the disc: at size 20, a 7 is set at 13.4
        // and a 12 at 11.2.
        bead.AddText("Number", value, Lettering.Number(size * (value > 9 ? 0.56f : 0.67f)), Palette.TextOn(colour)).Fill().Wraps = false;
        return bead;
    }

    /// <summary>
    /// Also gives the bead's number its colour by way of TextOn. A new kind needs its case here, or
    /// AddBead throws.
    /// </summary>
    public static Color BeadColour(string kind) => kind switch
    {
        "grape-red"      => Palette.GrapeRed,
        "grape-white"    => Palette.GrapeWhite,
        "wine-red"       => Palette.WineRed,
        "wine-white"     => Palette.WineWhite,
        "wine-blush"     => Palette.WineBlush,
        "wine-sparkling" => Palette.WineSparkling,
        _ => throw new ArgumentException($"There are no beads of {kind}", nameof(kind)),
    };

    /// <summary>How many coins less something costs.</summary>
    public static Shape AddSale(this IElement parent, int coins)
    {
        var pill = parent.AddShape("Sale", Palette.Gain).Sized(17, 13);
        (pill.Radius, pill.Line, pill.CatchesPointer) = (Radius.Pill, Palette.Ink, false);
        // Takes the saving as a positive number and shows it negated: 2 reads as -2.
        pill.AddText("Coins", -coins, Lettering.Sale, Palette.TextOnDark).Fill().Wraps = false;
        return pill;
    }

    static Image AddToken(this IElement parent, string name, string picture, int number, float size, float letters, Color color, float down = 0)
    {
        var token = parent.AddImage(name, picture).Sized(size, size);
        // Opposite insets move the text without changing its height. A rosette of 40 has down at
        // -0.075, so its number stands 3 higher than the middle.
        var text = token.AddText("Number", number, Lettering.Number(size * letters), color).Fill(0, size * down, 0, -size * down);
        text.Wraps = false;
        // Two digits or a minus sign need more room, so the letters become smaller and narrower.
        // On a coin of 40 they go from 21.6 to about 18.1.
        if (number is > 9 or < 0)
            (text.FontSize, text.LetterWidth) = (size * letters * 0.84f, FontWidth.SemiCondensed);
        return token;
    }

    /// <summary>The full price, struck out, on a disc of 19.</summary>
    public static Shape AddOldPrice(this IElement parent, int cost)
    {
        // Gets no size here, so the caller must make it 19 by 19: the stroke has fixed
        // coordinates, from 1.5, 13.5 to 17.5, 5.5, and crosses the middle at 9.5 only at that
        // size.
        var disc = parent.AddBox("OldPrice", Palette.Paper, line: Palette.Ink3);
        disc.AddStroke("Struck", $"M1.5 13.5l16 -8", Palette.Refusal, 1.3f);
        disc.AddText("Cost", cost, Lettering.BuildingCost, Palette.TextSoft).Fill();
        return disc;
    }
}
