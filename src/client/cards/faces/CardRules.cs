/*
 * Lays out rules text as a column of parts with dividers between them. AddRules splits the text,
 * shrinks all parts together until they fit, then places them from the top down. The area needs
 * its size beforehand, since measuring relies on it.
 */
namespace Vineyard.Client.Cards;

/// <summary>The rules text of a card. Lines that stand alone, such as "or", divide it into parts.</summary>
static class CardRules
{
    const float Largest = 10, Smallest = Lettering.Smallest, Divider = 10, Air = 2;

    /// <summary>Fills an area with the parts of a text, in the largest letters with which all of it has room.</summary>
    public static void AddRules(this SceneObject area, string rules)
    {
        // Even lines are parts and odd ones dividers: "A\nor\nB" gives parts A and B. Even an
        // empty text gives one part, so the division below never meets zero.
        var lines = rules.Split('\n');
        var parts = lines.Where((_, i) => i % 2 == 0).Select((part, i) => AddPart(area, i, part)).ToArray();
        var room = area.Height - (parts.Length - 1) * Divider;
        // The body is empty because Height sets the size as it measures. The parts keep the last
        // size tried, even if that is still too large.
        for (var size = Largest; size >= Smallest && parts.Sum(part => Height(part, size) + Air) > room; size -= 0.2f)
        {
        }

        var free = (room - parts.Sum(part => part.Measure(area.Width).Y)) / parts.Length;
        var y = 0f;
        for (var i = 0; i < parts.Length; i++)
        {
            if (i > 0)
            {
                AddDivider(area, lines[2 * i - 1], y);
                y += Divider;
            }
            var height = parts[i].Measure(area.Width).Y + free;
            parts[i].At(0, y, area.Width, height);
            y += height;
        }
    }

    static Text AddPart(SceneObject area, int index, string part)
    {
        var text = area.AddText($"Rule {index}", Markup(part), Lettering.CardText);
        text.Balanced = true;
        return text;
    }

    static float Height(Text part, float size)
    {
        part.FontSize = size;
        return part.Measure(part.Object.Parent!.Width).Y;
    }

    static void AddDivider(SceneObject area, string word, float y)
    {
        var label = area.AddText("Or", Markup(word), Lettering.CardOr, Palette.TextSoft).At(0, y, area.Width, Divider);
        var line = (area.Width - label.PreferredSize.X) / 2 - 8;
        area.AddShape("Line", Palette.Line).At(2, y + Divider / 2, line, 1);
        area.AddShape("Line", Palette.Line).At(-2 - line, y + Divider / 2, line, 1, from: 1);
    }
}
