/*
 * Shows the lettering styles in a scrolling table of two columns, and beside it headlines and
 * texts with tags. The table is read from the Lettering class by reflection, while the other
 * samples are written out here.
 */
using System.Reflection;
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class LetteringPage
{
    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "Lettering");
        // Only public static fields of type Letters count, so a style added as such a field turns
        // up by itself, and one written as a property does not.
        var styles = typeof(Lettering).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.FieldType == typeof(Letters)).ToList();
        // Adding 1 before halving rounds the rows up: 7 styles need 4 rows, 176 high.
        var table = page.AddScrollArea("Letterings").At(8, 28, 586, 450).Content.Add("Table").Sized(0, (styles.Count + 1) / 2 * 44);
        for (var i = 0; i < styles.Count; i++)
        {
            var letters = (Letters)styles[i].GetValue(null)!;
            var (x, y) = (4 + i % 2 * 284, i / 2 * 44);
            // The sample is capped at size 24 because its line is only 22 high; the caption below
            // still gives the real size.
            table.AddText("Sample", Literal("Give a tour, gain 2"), letters with { Size = Math.Min(letters.Size, 24) }).At(x, y, 280, 22).OneLine(Align.Start);
            table.AddText("Name", Literal($"{styles[i].Name} {letters.Size:0.#} {letters.Weight} {letters.Width}"),
                new Letters(8.6f, FontWeight.Medium, FontWidth.SemiCondensed), Palette.TextSoft)
                .At(x, y + 20, 280, 12).Align = Align.Start;
        }

        page.Heading(600, 8, "Headlines");
        var valley = page.AddValley("Valley", 600, 30, 362, 220);
        valley.AddHeadline("Large", Literal("Vineyard"), 64).At(0, 20, 359, 90);
        valley.AddHeadline("Small", Literal("Who plays?")).At(0, 130, 359, 60);

        page.Heading(600, 272, "Tags in a text");
        var sheet = page.AddSheet("Sheet").At(600, 294, 362, 136);
        // Markup makes the tags work, whereas the other samples on this page pass through Literal.
        sheet.AddText("Rich", Markup("<b>Bold</b>, <i>slanted</i>, <size=150%>large</size> and <color=#A81F3D>red</color> words, "
            + "and pictures <sprite=0> <sprite=1> <sprite=2> that stand in the line."), Lettering.Body).Fill(18).With(text =>
        {
            (text.Align, text.AlignDown) = (Align.Start, Align.Start);
        });
        sheet.AddText("Balanced", Literal("Lines of about the same length look calmer than a last one with one word"), Lettering.CardText)
            .Fill(40, 76, 40, 10).Balanced = true;
    }
}
