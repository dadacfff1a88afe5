/*
 * Puts tags, a scrolling list, drag and drop, answer plates and an open dropdown on one page. The
 * tags come from AddTag, which takes a person by index from People, and Specimens.States supplies
 * the states that tags and plates are posed in. Dragging works between two separate parts: the
 * handlers on the tags and the one on the slot, which copies a name.
 */
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class ListsPage
{
    /// <summary>
    /// Read by index: the tags and the dropdown below depend on the order and on there being at
    /// least six entries.
    /// </summary>
    static readonly (string Name, string Note, string Picture)[] People =
    [
        ("Marta", "You", "qln_0"), ("Guest", "Another person at this screen", "qln_3"), ("Pino", "Computer, easy", "ai_0"),
        ("Olga", "Computer, medium", "ai_1"), ("Aldo", "Computer, hard", "ai_2"), ("Bruno", "Computer, hard", "ai_3"),
    ];

    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "Tags");
        var sheet = page.AddSheet("Sheet").At(16, 30, 250, 318);
        // The index serves both as the row and as the person. Row 5 belongs to the seated tag
        // below, so more than five states would overlap it.
        foreach (var (i, (state, caption)) in Specimens.States.Index())
            AddTag(sheet, i, caption).At(14, 16 + i * 49, 222, 38).Pressable().Posed(state);
        AddTag(sheet, 5, "seated").At(14, 16 + 5 * 49, 222, 38).AddTick(15).AtCorner(2);

        page.Heading(290, 8, "A long list");
        var list = page.AddSheet("Long list").At(290, 30, 270, 180).AddScrollArea("Rows").Fill(10);
        // No positions are given here, since the content of the scroll area arranges its rows.
        for (var i = 0; i < People.Length; i++)
            AddTag(list.Content, i);

        page.Heading(290, 224, "Drag a tag into the slot");
        var from = page.AddSheet("From").At(290, 246, 270, 102).Object.Add("Tags").Fill(8);
        from.Add(new Stack(down: true) { Spacing = Space.S, Margin = Space.Xs, Stretches = true });
        // Persons 2 and 3, Pino and Olga, are the ones that can be dragged.
        for (var i = 2; i < 4; i++)
            AddTag(from, i).Object.Add(new DragHandler());

        var slot = page.AddShape("Slot", Palette.PanelInset).At(290, 368, 270, 60);
        (slot.Radius, slot.Line, slot.LineWidth, slot.Dashes) = (Radius.Plate, Palette.Ink3, 1.4f, [5, 4]);
        slot.AddText("Guest", Literal("Nobody yet"), Lettering.Body, Palette.TextSoft).Fill();
        // Only the text is copied, from the element called Title in the dropped tag to the one
        // called Guest in the slot. Renaming either breaks the drop.
        slot.Object.Add<DropHandler>().OnDropEvent += dropped => slot.Object.Find<Text>("Guest").Content = dropped.Object.Find<Text>("Title").Content;

        page.Heading(584, 8, "Answers on the scene");
        var valley = page.AddValley("Answers", 584, 30, 370, 190);
        string[] icons = ["any-card", "coin", "victory-point", "grape-any", "vine", "order"];
        for (var i = 0; i < icons.Length; i++)
        {
            // The states come first, and any icons left over become normal plates with the caption
            // "chosen".
            var (state, caption) = i < Specimens.States.Length ? Specimens.States[i] : (WidgetState.Normal, "chosen");
            // Three plates to a row: plate 4 stands in column 1, row 1, at 130, 102.
            var plate = valley.AddLargePlate(caption).Posed(state).At(14 + i % 3 * 116, 20 + i / 3 * 82, 106, 68);
            plate.On = caption == "chosen";
            plate.Content.AddIcon("Icon", icons[i]).CentredAt(0, 25, 34, 34, from: 0.5f);
            plate.Content.AddText("Label", Literal(caption), Lettering.Button).Fill(4, 44, 4, 4);
        }

        page.Heading(584, 246, "An open list");
        page.AddDropdown("Open", [.. People.Select(person => Literal(person.Name))], 2).At(584, 270, 160, 28).Open();
    }

    /// <summary>
    /// A note replaces the person's own one, and null keeps it: index 5 with "seated" shows Bruno
    /// without "Computer, hard". The index must lie within People.
    /// </summary>
    static Shape AddTag(IElement parent, int i, string? note = null)
    {
        var (name, own, picture) = People[i];
        return parent.AddPerson(name, Literal(name), Literal(note ?? own), Pictures.Get("avatars/" + picture));
    }
}
