/*
 * Builds the gallery page for widgets that hold a value: sliders, choices, text fields and
 * dropdowns above, counters and progress marks below. Build lays out each kind with Row, which
 * calls its delegate once for each entry of Specimens.States, while StateNames captions the
 * columns from the same x and pitch. All places are fixed numbers, so a further row or state has
 * to be fitted in by hand.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class ValuesPage
{
    static readonly string[] Sizes = ["1280 x 720", "1600 x 900", "1920 x 1080", "2560 x 1440"];

    public static void Build(SceneObject page)
    {
        const float x = 184, pitch = 173;
        page.AddSheet("Sheet").At(92, 30, 870, 282);
        page.Heading(16, 8, "Values");
        page.StateNames(x, 18, pitch);
        // The delegate adds to this on each of its five calls, so the sliders stand at 0.18, 0.36,
        // 0.54, 0.72 and 0.90.
        var filled = 0f;
        page.Row(x, 62, pitch, () => page.AddVineSlider("Volume", filled += 0.18f).Sized(130, 25), "a vine grows\nup to the grape");
        page.Row(x, 116, pitch, () => page.AddChoice("Speed", [Literal("Calm"), Literal("Normal"), Literal("Quick")], 1).Sized(152, 27), "a few words");
        page.Row(x, 170, pitch, () => page.AddField("Name", Literal("Your name")).Sized(140, 28), "text to type");
        page.Row(x, 224, pitch, () => page.AddField("Name").With(field => field.SetWithoutEvent("Marta")).Sized(140, 28));
        page.Row(x, 278, pitch, () => page.AddDropdown("Size", [.. Sizes.Select(Literal)], 2).Sized(140, 28), "one of many");

        page.Heading(16, 330, "Counters");
        page.AddCounter("Least", 2, 2, 6).Middle(140, 372);
        page.AddCounter("Players", 4, 2, 6).Middle(250, 372);
        page.AddCounter("Most", 6, 2, 6).Middle(360, 372);
        page.Caption(140, 398, "the least");
        page.Caption(360, 398, "the most");

        page.Heading(480, 330, "What is chosen so far");
        page.AddProgress("Some", 1, 2).At(480, 362, 60, 20);
        page.AddProgress("All", 2, 2).At(560, 362, 60, 20);
    }
}
