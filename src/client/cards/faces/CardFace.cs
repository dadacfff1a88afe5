namespace Vineyard.Client.Cards;

/// <summary>What the faces of all cards have in common. A face is 140 x 196; the number at its upper left is what is read in the hand.</summary>
static class CardFace
{
    const float ArtBottom = 112;

    public static readonly Color Ground = Palette.CardGround;
    static readonly Letters[] Titles = [Lettering.CardTitle, Lettering.CardTitleLong, Lettering.CardTitleLongest];

    /// <summary>Paper, a band in the colour of the card's kind, the picture, and ground for text below it.</summary>
    public static void AddPaper(this SceneObject face, CardColour colour, Picture picture)
    {
        const float border = Sizes.CardBorder, band = Sizes.CardBand;
        var inside = face.AddPaper(colour.Deep);
        inside.AddShape("Ground", Ground).Fill();
        inside.AddImage("Picture", picture).At(0, band, 130, 85);
        inside.AddShape("Line", colour.Deep.Mix(Color.White, 0.35f).WithAlpha(0.55f)).At(0, ArtBottom - border, 130, 1.2f);
        inside.AddShape("Band", Fill.Down(colour.Band.Mix(Color.White, 0.08f), colour.Band)).At(0, 0, 130, band);
        inside.AddShape("Edge", colour.Deep).At(0, band - 0.8f, 130, 1.2f);
        inside.AddShape("Grain", Color.Clear).Grained().Fill();
    }

    /// <summary>The card's paper, and on it the area inside its border.</summary>
    public static SceneObject AddPaper(this SceneObject face, Color edge)
    {
        var paper = face.AddShape("Paper", Palette.Paper).Fill();
        (paper.Radius, paper.Shadows) = (Radius.Card, Shadows.Card);
        (paper.Line, paper.LineInside) = (edge.Mix(Palette.Ink, 0.35f), true);
        var inside = face.Add("Inside").Fill(Sizes.CardBorder);
        inside.Add(new Clip { Radius = 5.5f });
        return inside;
    }

    /// <summary>The name, in the widest letters that have room beside the card's index.</summary>
    public static void AddTitle(this SceneObject face, CardColour colour, string term, float left)
    {
        var width = Sizes.Card.X - Sizes.CardBorder - 3 - left;
        var title = face.AddText("Title", Term(term), Titles[0], colour.Title).At(left, Sizes.CardBorder, width, Sizes.CardBand);
        (title.Align, title.Wraps) = (Align.Start, false);
        foreach (var letters in Titles)
            if (title.In(letters).PreferredSize.X <= width)
                break;
    }

    /// <summary>Where a name ends, with some space.</summary>
    public static float EndOf(Text title) => Sizes.Card.X - Sizes.CardBorder - 3 - title.Object.Width + title.PreferredSize.X + 5;

    /// <summary>A disc at the upper left with a number or an icon on it.</summary>
    public static Shape AddIndex(this SceneObject face, string name, float x, Color colour)
    {
        var disc = face.AddShape(name, colour).CentredAt(x, 17, Sizes.CardIndex, Sizes.CardIndex);
        (disc.Ellipse, disc.Line, disc.LineWidth) = (true, Palette.Ink, 1.4f);
        return disc;
    }
}
