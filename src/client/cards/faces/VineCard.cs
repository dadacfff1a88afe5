/*
 * Draws a vine: its grape values at the upper left and again below the picture, then the
 * structures it needs. SetLacking stores which of those the player is without and redraws, and
 * Draw marks them. The face is rebuilt from the vine's record each time, so nothing drawn on it
 * outlasts a redraw.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Cards;

public sealed class VineCard(SpecificCardType id) : Card(id)
{
    static readonly CardColour Colour = CardColour.Vine;

    IReadOnlyList<StructureType> lacking = [];

    /// <summary>Marks what the vine needs and the player hasn't built.</summary>
    public void SetLacking(IReadOnlyList<StructureType> buildings)
    {
        // Compares the items in order, so the same buildings in another order cause a redraw.
        if (lacking.SequenceEqual(buildings))
            return;
        // The caller's list itself is kept. Pass a new list for a change, because a list altered
        // in place equals itself here and nothing is redrawn.
        lacking = buildings;
        Redraw();
    }

    protected override void Draw(SceneObject face)
    {
        var vine = ShownGame.Find<VineRecord>(SpecificType)!;
        // A colour with value 0 drops out here, and so gets no disc, no icon and no room beside
        // the title.
        var grapes = new (string Name, int Value, Color Colour, Color Text)[]
        {
            ("Red",   vine.Red,   Palette.GrapeRed,   Palette.TextOnDark),
            ("White", vine.White, Palette.GrapeWhite, Palette.Text),
        }.Where(grape => grape.Value > 0).ToArray();

        face.AddPaper(Colour, TemplateHolder.GetCardSprite(SpecificType));
        // One grape starts the title at 33, two at 51: 15 to the right of the last disc's centre.
        face.AddTitle(Colour, SpecificType + "_Title", left: 15 + 18 * grapes.Length);
        for (var i = 0; i < grapes.Length; i++)
            face.AddIndex(grapes[i].Name, 18 + 18 * i, grapes[i].Colour).AddText("Value", grapes[i].Value, Lettering.CountMedium, grapes[i].Text).Fill();

        // What it yields and what it needs, once more in the open.
        var (icon, number, gap) = grapes.Length == 1 ? (30, 22, 6) : (25, 18, 5);
        var yields = face.AddRow("Yields", 0).At(0, 122, Sizes.Card.X, 36);
        yields.Align = Align.Middle;
        foreach (var (name, value, _, _) in grapes)
        {
            // Only a second grape finds something in the row already, so the gap falls between the
            // two.
            if (yields.Object.Children.Count > 0)
                yields.Object.Add("Gap").Sized(gap, 1);
            yields.AddIcon(name, "grape-" + name.ToLowerInvariant()).Sized(icon, icon);
            yields.AddText("Value", value, Lettering.Number(number)).With(text => text.Sized(text.PreferredSize.X + 3, 28));
        }
        // One gap sets the needs apart from the grapes, whether one or two icons follow.
        if (vine.Trellis || vine.Irrigation)
            yields.Object.Add("Gap").Sized(gap, 1);
        if (vine.Trellis)
            AddNeed(yields, StructureType.Trellis);
        if (vine.Irrigation)
            AddNeed(yields, StructureType.Irrigation);
        // Any entry in the list colours this line, while AddNeed marks only icons that are drawn.
        // The list should therefore name only what this vine needs.
        var (letters, ink) = lacking.Count == 0 ? (Lettering.VineNeeds, Palette.TextSoft) : (Lettering.VineLacks, Palette.Refusal);
        face.AddText("Needs", Term(Needs(vine)), letters, ink).At(6, 163, Sizes.Card.X - 12, 16).Fitted();
    }

    void AddNeed(Stack row, StructureType building)
    {
        var icon = row.AddIcon(building.ToString(), Icons.NameOf(building)).Sized(23, 23);
        if (lacking.Contains(building))
            icon.AddBox("Lacking", Color.Clear, line: Palette.Refusal, lineWidth: 2).Fill(-3.5f).AddTick(12, bad: true).At(20, -3, 12, 12);
    }

    static string Needs(VineRecord vine) => (vine.Trellis, vine.Irrigation) switch
    {
        (true, true) => "Cards/NeedsBoth",
        (true, false) => "Cards/NeedsTrellis",
        (false, true) => "Cards/NeedsIrrigation",
        _ => "Cards/GrowsAnywhere",
    };
}
