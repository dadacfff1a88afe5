using System.Reflection;
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class LetteringPage
{
    public static void Build(SceneObject page)
    {
        page.AddHeadline("Headline", "Vineyard", 60).At(16, 6, 330, 80);
        page.AddHeadline("Small headline", "Who plays?").At(360, 20, 220, 60);

        var styles = typeof(Lettering).GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.FieldType == typeof(Letters)).ToList();
        for (var i = 0; i < styles.Count; i++)
        {
            var letters = (Letters)styles[i].GetValue(null)!;
            var (x, y) = (16 + i / 10 * 290, 96 + i % 10 * 38);
            page.AddText("Sample", "Give a tour, gain 2", letters).At(x, y, 280, 22).Align = Align.Start;
            page.AddText("Name", $"{styles[i].Name} {letters.Size:0.#} {letters.Weight} {letters.Width}", new Letters(8.6f, FontWeight.Medium, FontWidth.SemiCondensed), Palette.TextSoft)
                .At(x, y + 19, 280, 12).Align = Align.Start;
        }

        page.Heading(610, 8, "Tags in a text");
        var sheet = page.AddSheet("Sheet").At(610, 30, 340, 180);
        sheet.AddText("Rich", "<b>Bold</b>, <i>slanted</i>, <size=150%>large</size> and <color=#A81F3D>red</color> words, and pictures <sprite=0> <sprite=1> <sprite=2> that stand in the line.", Lettering.Body).Fill(18).With(text =>
        {
            (text.Align, text.AlignDown) = (Align.Start, Align.Start);
        });
        sheet.AddText("Balanced", "Lines of about the same length look calmer than a last one with one word", Lettering.CardText).Fill(40, 110, 40, 10).Balanced = true;
    }
}
