/*
 * Draws a vineyard in small from an Estate, in a dense form or a roomier one with headings.
 * DrawEstate works downwards with a running y that is moved on after each section, so the sections
 * depend on their order. Insets and blocks are laid down before the rows of beads that belong on
 * them. The names given to fields, beads and buildings match those that Estate.NewSince returns,
 * so a change on one side needs the same change on the other.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A vineyard in small, as wide as a panel: fields, crush pad, cellar, buildings.</summary>
static class EstateLayout
{
    /// <summary>
    /// A block takes three values at Pitch plus a small gap. Block 1 starts at 19.5 + 45.5 = 65,
    /// and value 4, centred at 12.5 + 4 * 15 = 72.5, is the first in it.
    /// </summary>
    const float Left = 19.5f, Pitch = 15, Block = 45.5f;

    /// <summary>
    /// Must be kept in step with the sums in DrawEstate. The building row is centred at 147.8 when
    /// dense and at 204 otherwise, and its icons of 21 reach down to 158.3 and 214.5.
    /// </summary>
    public static float Height(bool dense) => dense ? 161 : 222;

    /// <param name="dense">Without headings, for a panel that has more to hold.</param>
    public static void DrawEstate(this SceneObject area, Estate estate, bool dense)
    {
        var (fieldHeight, row) = dense ? (35, 15.2f) : (42, 16.5f);
        for (var i = 0; i < 3; i++)
            area.AddField($"Field{i}", estate.Fields[i], fieldHeight).At(7 + i * 50, 0, 47, fieldHeight);

        // From here y is the middle of a section's first row, not its top. That is why insets
        // begin at y - 8 and headings at y - 22.5.
        var y = fieldHeight + (dense ? 12f : 30);
        AddHeading("Mat/CrushPad");
        area.AddInset("CrushPad", Palette.PanelInset).At(Left, y - 8, 136, row + 16).WithTooltip(Term("Mat/CrushPad"));
        for (var track = 0; track < 2; track++)
            area.AddTrack(estate, track, y + track * row);

        y += row + (dense ? 19 : 37);
        // Four wine rows have three gaps between their middles, with 8 to spare above and below.
        var height = 3 * row + 16;
        AddHeading("Mat/Cellar");
        for (var block = 0; block < 3; block++)
            area.AddBlock(estate, block, height).At(Left + Block * block, y - 8, Block - 0.9f, height);
        for (var track = 2; track < 6; track++)
            area.AddTrack(estate, track, y + (track - 2) * row);

        y += height + (dense ? 5 : 13);
        for (var i = 0; i < 6; i++)
            area.AddBuilding(estate, Estate.AllBuildings[i], 19 + i * 24.5f, y);

        // Reads the y of the moment, so it has to be called after y has moved to the section and
        // before it moves on.
        void AddHeading(string term)
        {
            if (!dense)
                area.AddSmallHeading(Term(term)).At(8, y - 22.5f, 140, 12);
        }
    }

    public static Text AddSmallHeading(this IElement parent, Words words) =>
        parent.AddText("Heading", words, Lettering.EstateHeading, Palette.TextSoft).With(text => text.Align = Align.Start);

    /// <summary>The values of a field's vines, side by side around a middle.</summary>
    public static void AddYield(this IElement parent, Estate.Field field, float y, float size)
    {
        // Two beads step aside by 0.58 of their size, a single one stays in the middle. At size
        // 15.6 they stand about 9 to either side and leave a gap of some 2.5. A colour worth zero
        // gets no bead.
        var apart = field is { Red: > 0, White: > 0 } ? size * 0.58f : 0;
        if (field.Red > 0)
            parent.AddBead("Red", "grape-red", field.Red, size).CentredAt(-apart, y, size, size, from: 0.5f);
        if (field.White > 0)
            parent.AddBead("White", "grape-white", field.White, size).CentredAt(apart, y, size, size, from: 0.5f);
    }

    /// <summary>This year's point of a building has been taken.</summary>
    public static Shape AddUsedMark(this IElement parent)
    {
        // Comes without place or size, which the caller sets; the sign follows with a margin of
        // 1.8.
        var disc = parent.AddDisc("Used", Palette.Gain, Palette.Paper);
        disc.AddIcon("Sign", "confirm", Palette.Paper).Fill(1.8f);
        return disc;
    }

    static Shape AddField(this SceneObject area, string name, Estate.Field field, float height)
    {
        var plot = area.AddInset(name, field.Sold ? Palette.PanelClosed : Palette.Soil);
        plot.Line = field.Sold ? Palette.Line : Palette.SoilLine;
        // A sold field ends here, with neither yield nor tooltip.
        if (field.Sold)
        {
            plot.AddText("Load", Term("Mat/Sold"), Lettering.FieldLoad).Fill();
            return plot;
        }
        if (field.BuiltOn)
            plot.AddIcon("Structure", "structure").CentredAt(0, height * 0.36f, 18, 18, from: 0.5f);
        plot.AddYield(field, height * 0.35f, 15.6f);
        // Shows the red and white values added up against the capacity, which Estate.Of sets to 5,
        // 6 and 7 for the three fields.
        plot.AddText("Load", Term("Mat/ValueOf", field.Red + field.White, field.Capacity), Lettering.FieldLoad).At(0, height - 13.5f, 47, 12);
        if (field.Harvested)
            plot.AddIcon("Harvested", "harvest").CentredAt(-3, 2, 12, 12, from: 1);
        var harvested = field.Harvested ? Term("Mat/Harvested") : default;
        return plot.WithTooltip(Words.Join("\n", Term("Panel/FieldInfo", field.Capacity), Term("Panel/VinesPlanted", field.Vines), harvested));
    }

    static Shape AddBlock(this SceneObject area, Estate estate, int block, float height)
    {
        if (estate.MissingCellar(block) is not { } type)
            return area.AddInset($"Cellar{block}", Palette.PanelInset).WithTooltip(Term("Mat/Cellar"));
        var cover = area.AddInset($"No {type}", Palette.PanelClosed).WithTooltip(About(type));
        cover.AddIcon("Icon", Icons.NameOf(type)).CentredAt(0, height * 0.34f, 23, 23, from: 0.5f).Color = Color.White.WithAlpha(0.7f);
        // AddTrack draws beads on a closed block too, and the coin would lie among them. For block
        // 1 HoldsWine tests values 4 to 6 of the wine rows.
        if (!estate.HoldsWine(block))       // some visitors need no cellar
            cover.AddCoin("Price", GameComponentController.GetStructureCost(type), 17).CentredAt(0, height * 0.73f, 17, 17, from: 0.5f);
        return cover;
    }

    static void AddTrack(this SceneObject area, Estate estate, int track, float y)
    {
        var (kind, lowest) = Estate.Tracks[track];
        area.AddIcon("Kind", kind).CentredAt(12.5f, y, 13.5f, 13.5f);
        for (var value = lowest; value <= 9; value++)
        {
            var x = 12.5f + Pitch * value;
            // A bead is drawn whatever the cellar says; the dot for a free place needs the block's
            // building, except in the two grape rows.
            if (estate.HasBead(track, value))
                area.AddBead($"{kind} {value}", kind, value, Pitch).CentredAt(x, y, Pitch, Pitch);
            else if (track < 2 || estate.MissingCellar((value - 1) / 3) == null)
                area.AddDisc("Free", Palette.Line).CentredAt(x, y, 4.4f, 4.4f);
        }
    }

    static void AddBuilding(this SceneObject area, Estate estate, StructureType building, float x, float y)
    {
        // Used is null for an unbuilt building and for one without a yearly point, so the
        // comparisons with true below leave both unmarked.
        var (built, used) = (estate.Has(building), estate.Used(building));
        var size = built ? 21 : 17;
        var icon = area.AddIcon(built ? $"{building}" : $"No {building}", Icons.NameOf(building)).CentredAt(x, y, size, size);
        icon.Color = Color.White.WithAlpha(built ? 1 : 0.2f);
        icon.WithTooltip(Words.Join("\n", About(building), used == true ? Term("Mat/UsedThisYear") : default));
        if (used == true)
            icon.AddUsedMark().CentredAt(8, 6, 10, 10, 0.5f, 0.5f);
    }

    static Words About(StructureType building) => Term("Generic/Named", Term(building + "_Title"), Term(building + "_Info"));

    static Shape AddInset(this SceneObject area, string name, Color color) => area.AddShape(name, color).With(inset => inset.Radius = Radius.Inset);
}
