using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static System.FormattableString;

namespace Vineyard.Client.Cards;

/// <summary>What is seen on a field: its soil, the vines, a structure, the sign that it is sold.</summary>
public static class FieldArt
{
    public static readonly Vector2 Vine = new(54, 70), Structure = new(101, 160), SmallStructure = new(80, 108);

    static readonly float[] Dots = [0.1f, 8.5f];

    /// <summary>Furrows that run towards the player, green where vines grow.</summary>
    public static SceneObject AddSoil(this IElement parent, float x, float y, float width, float height, bool planted)
    {
        var soil = parent.Object.Add("Soil").At(x, y, width, height);
        soil.Add(new Clip { Radius = Radius.Inset });
        soil.AddBox("Earth", Palette.SoilFill, 0).Fill().Grained(0.4f);
        var rows = string.Concat(Enumerable.Range(-7, 15).Select(row => Invariant($"M{width / 2 + row * 13} 0L{width / 2 + row * 27} {height + 6}")));
        soil.AddStroke("Rows", $"{rows}", planted ? Palette.VineRows : Palette.Furrows, planted ? 7 : 2.2f, planted ? Dots : null);
        return soil;
    }

    /// <summary>A planted vine. Its value stands at the left, because the next one may cover the right.</summary>
    public static Shape AddPlantedVine(this IElement parent, SpecificCardType id)
    {
        var vine = ShownGame.Find<VineRecord>(id)!;
        var paper = AddSmallCard(parent, id, Vine, border: 2.5f, band: 14, picture: 32, CardColour.Vine);
        var name = Localization.Translate(id + "_Title").Split(' ')[0];
        paper.AddLine("Name", Literal(name), Lettering.NameNarrow, 4.5f, 9.4f, 47, color: Palette.Paper);
        foreach (var (i, (kind, value)) in GrapesOf(vine.Red, vine.White).Index())
            paper.AddBead(kind, kind, value, 17.2f).CentredAt(13 + i * 17.5f, 58.5f, 17.2f, 17.2f);
        return paper;
    }

    /// <summary>A structure on its place, with a text that can be read.</summary>
    public static Shape AddStandingStructure(this IElement parent, SpecificCardType id)
    {
        var paper = AddSmallCard(parent, id, Structure, border: 3, band: 18.5f, picture: 62, CardColour.Structure);
        var (kind, icon) = StructureCardController.KindOf(id);
        paper.AddLine("Name", Term(id + "_Title"), Lettering.PlateRow, Structure.X / 2, 12.3f, 91, Align.Middle, Palette.Paper);
        paper.AddPieces("Kind", Structure.X / 2, 93, Align.Middle, 3,
            Pieces.Icon(icon, 12.5f), Pieces.Said(Term(kind), Lettering.PlateLabel, Palette.ClayDeep));
        paper.AddText("Rules", Term(id + "_Text"), Lettering.StructureTextTight).At(4, 101, 93, 56).Fitted().Balanced = true;
        return paper;
    }

    /// <summary>A structure without its text. The foot is left free.</summary>
    public static Shape AddSmallStructure(this IElement parent, SpecificCardType id)
    {
        var paper = AddSmallCard(parent, id, SmallStructure, border: 3, band: 16, picture: 55, CardColour.Structure);
        paper.AddLine("Name", Term(id + "_Title"), Lettering.NameNarrow, SmallStructure.X / 2, 11, SmallStructure.X - 10, Align.Middle, Palette.Paper);
        paper.Object.Find("Picture")!.AnchorMin = new(-0.22f, 0);       // without the signpost at its left
        (paper.Object.Name, paper.CatchesPointer) = ("Paper", true);
        return paper;
    }

    /// <summary>Covers the soil of a field that belongs to somebody else.</summary>
    public static SceneObject AddSoldSign(this IElement parent, float x, float y, float width, float height)
    {
        var cover = parent.AddBox("Sold", Palette.PanelClosed, Radius.Inset).At(x, y, width, height).Grained(0.4f);
        var middle = Math.Max(22, height / 2 - 18);
        cover.AddBox("Post", Palette.WoodDeep, 1.5f, Palette.Ink, Stroke.Ink).At(width / 2 - 3, middle + 10, 6, Math.Min(44, height - middle - 16));
        cover.AddBox("Board", Fill.Down(Palette.WoodLight, Palette.Wood), 4, Palette.Ink, Stroke.Ink).CentredAt(width / 2, middle, 72, 30).Turned(-5)
            .AddLine("Word", Term("Mat/Sold"), Lettering.Stamp, 36, 15, 66, Align.Middle);
        return cover.Object;
    }

    /// <summary>The kinds of beads for the colours that are there.</summary>
    public static IEnumerable<(string Kind, int Value)> GrapesOf(int red, int white) =>
        new (string, int Value)[] { ("grape-red", red), ("grape-white", white) }.Where(grape => grape.Value > 0);

    static Shape AddSmallCard(IElement parent, SpecificCardType id, Vector2 size, float border, float band, float picture, CardColour colour)
    {
        var paper = parent.AddBox(id.ToString(), Palette.Paper, 2 * border).Sized(size.X, size.Y);
        paper.Shadows = Shadows.Token;
        var inside = paper.Object.Add("Inside").At(border, border, size.X - 2 * border, band + picture);
        inside.Add(new Clip { Radius = 3 });
        inside.AddImage("Picture", TemplateHolder.GetCardSprite(id)).Fill(0, band - 0.5f, 0, 0).Fit = PictureFit.Cover;
        inside.AddBox("Band", colour.Band, 0).At(0, 0, inside.Width, band);
        return paper;
    }
}
