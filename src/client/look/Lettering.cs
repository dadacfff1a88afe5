using static Vineyard.Scene.FontWeight;
using static Vineyard.Scene.FontWidth;

namespace Vineyard.Client.Look;

/// <summary>A size and cut of the typeface.</summary>
public readonly record struct Letters(float Size, FontWeight Weight, FontWidth Width = Normal, float LineHeight = 1.3f);

/// <summary>The lettering of the game by what it is for: <c>sheet.AddText("Title", "Rules", Lettering.Question)</c>.</summary>
public static class Lettering
{
    /// <summary>Nothing is set smaller.</summary>
    public const float Smallest = 8.6f;

    public static readonly Letters
        Question   = new(17,    Bold),
        Heading    = new(15,    Bold),
        Prompt     = new(12.5f, SemiBold),
        PanelName  = new(12,    Bold),
        RivalName  = new(10,    Bold),
        Button     = new(11,    Bold),
        CountLarge = new(17,    ExtraBold),
        Count      = new(12,    ExtraBold),
        CountSmall = new(10.4f, Bold,   SemiCondensed),
        Place      = new(9.6f,  Bold,   SemiCondensed, 1.09f),
        PlaceSmall = new(9,     Bold,   SemiCondensed, 1.09f),
        CardTitle  = new(11.8f, Bold),
        CardTitleLong    = new(10.6f, Bold, SemiCondensed),      // over 15 letters
        CardTitleLongest = new(10,    Bold, Condensed),          // over 21 letters
        CardText   = new(10,    Medium, SemiCondensed),
        Label      = new(8.8f,  Bold,   SemiCondensed),
        Body       = new(12.4f, SemiBold),
        Note       = new(9.4f,  Medium);

    public static Text AddText(this IElement parent, string name, string term, Letters letters, Color? color = null) =>
        parent.AddText(name, color: color ?? Palette.Text).In(letters).Write(term);

    /// <summary>Shows a term in the player's language, and what is no term as it stands.</summary>
    public static Text Write(this Text text, string termOrText)
    {
        if (Localization.Has(termOrText)) text.Term = termOrText;
        else text.Content = termOrText;
        return text;
    }

    /// <summary>Sets a text in another size and cut.</summary>
    public static Text In(this Text text, Letters letters)
    {
        (text.FontSize, text.Face, text.LineHeight) = (letters.Size, new(letters.Weight, letters.Width), letters.LineHeight);
        return text;
    }

    /// <summary>A large title in wine red with an edge of paper, 34 to 96 high.</summary>
    public static Text AddHeadline(this IElement parent, string name, string term, float size = 34) =>
        parent.AddText(name, term, new(size, ExtraBold)).With(text =>
        {
            text.Object.Add<DrawnOnce>();
            (text.Tracking, text.Edge, text.EdgeWidth) = (-0.02f, Palette.Paper, 0.085f);
            text.Fill = Fill.Down(Color.Hex("#B5294A"), Color.Hex("#7C1733"));
            text.Shadow = new(0, size * 0.035f + 0.5f, size * 0.03f + 0.5f, Color.Hex("#6B3418").WithAlpha(0.5f));
        });
}
