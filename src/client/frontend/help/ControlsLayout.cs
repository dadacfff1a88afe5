/*
 * Builds the two sheets that explain the controls: mouse and gamepad deeds on the left, keys on
 * the right. Each name in the two lists is also the end of a term under "Controls/", which Parts
 * cuts into what is done and what it does. The rows have fixed steps, so a longer list needs a
 * greater Height.
 */
using System.Text.RegularExpressions;

namespace Vineyard.Client.Frontend;

/// <summary>What mouse, gamepad and keys do, on two sheets. A text is cut at its first colon into the deed and what comes of it.</summary>
static partial class ControlsLayout
{
    const float Width = 372, Height = 406;

    static readonly (string Name, string Icon)[] Deeds =
        [("Click", "mouse"), ("OpenPlace", "tour"), ("Hold", "large-worker"), ("Hover", "any-card"), ("Gamepad", "gamepad")];

    static readonly string[] Keys =
        ["Arrows", "Return", "End", "Undo", "Escape", "Space", "Numbers", "Tab", "Map", "Parents", "History", "Glossary", "Chat", "Seasons"];

    /// <summary>
    /// A space must follow the colon, so "10:30" is not cut; a no-break space before it goes away
    /// with it.
    /// </summary>
    [GeneratedRegex("\u00A0?: ")]
    private static partial Regex Colon { get; }

    public static void AddControls(this IElement parent)
    {
        // The plaques of the films below stay out of sight until somebody scrolls.
        var both = parent.Object.Add("MenuInfo").Sized(Signposts.Wide, Height + 4);
        var mouse = AddSheet(both, "Mouse", "Help/Mouse", 0);
        foreach (var (index, (name, icon)) in Deeds.Index())
        {
            // The fifth plate ends at 46 + 4 * 70 + 64 = 390, within the height of 406.
            var tag = mouse.AddPlate(name).At(12, 46 + index * 70, Width - 24, 64);
            tag.AddIcon("Icon", icon, Palette.ClayDeep).CentredAt(32, 32, 34, 34);
            var (deed, effect) = Parts(name);
            tag.AddText("Text", Markup(deed == "" ? effect : $"<b>{deed}</b>\n{effect}"), Lettering.Paragraph).Fill(64, 0, 8, 0).Align = Align.Start;
        }

        var keys = AddSheet(both, "Keys", "Help/Keys", Width + Signposts.Gap);
        foreach (var (index, name) in Keys.Index())
        {
            var (key, effect) = Parts(name);
            // The fourteenth key starts at 374.8 and ends at 397.3, just inside the sheet.
            var y = 42 + index * 25.6f;
            var cap = keys.AddPlaque(name);
            var top = cap.AddPlaque("Top").Fill(0, 0, 0, 2.5f).With(face => face.Fill = Palette.Paper);
            // The cap is as wide as its text plus 16, but at least 26. Caps end at 98, so a text
            // of 40 gives one from 42 to 98.
            var width = Math.Max(26, top.AddText("Key", Markup(key), Lettering.Button).Fill().OneLine().PreferredSize.X + 16);
            cap.At(98 - width, y, width, 22.5f);
            keys.AddText(name + "Text", Markup(effect), Lettering.Paragraph).At(112, y, Width - 124, 23).OneLine(Align.Start);
        }
    }

    static Shape AddSheet(SceneObject parent, string name, string heading, float x)
    {
        var sheet = parent.AddSheet(name).At(x, 0, Width, Height);
        sheet.Object.Add<DrawnOnce>();
        sheet.AddText("Heading", Term(heading), Lettering.Heading).At(16, 11, Width - 32, 24).Align = Align.Start;
        return sheet;
    }

    /// <summary>
    /// "Click: take it: now" gives "Click" and "Take it: now", as only the first colon cuts. With
    /// no colon, or nothing after it, the deed is empty and the first piece is the effect.
    /// </summary>
    static (string Deed, string Effect) Parts(string name) => Colon.Split(Term("Controls/" + name).Tagged, 2) switch
    {
        [var deed, [var first, .. var rest]] => (deed, char.ToUpperInvariant(first) + rest),
        var whole => ("", whole[0]),
    };
}
