/*
 * Lays out a gallery page of buttons and switches. The left half goes through StateNames and Row,
 * which are given the same x and pitch so that their columns line up. The right half places single
 * pieces by hand, as they stand together in a bar and in a sheet of options.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

static class ButtonsPage
{
    public static void Build(SceneObject page)
    {
        const float x = 145, pitch = 104;
        page.Heading(16, 8, "Buttons");
        page.StateNames(x, 18, pitch);
        page.Row(x, 56, pitch, () => page.AddPill("Pass", Literal("Pass"), "pass"), "a step");
        page.Row(x, 104, pitch, () => page.AddGoldPill("Leave", Literal("Leave")), "the one step\nforward");
        // The sheet is added before the row that is to lie on it, and its middle, 130 + 46 / 2 =
        // 153, is that row's y.
        page.AddSheet("Sheet").At(92, 130, 522, 46);
        page.Row(x, 153, pitch, () => page.AddFlatPill("Reset", Literal("Reset")), "on a sheet");
        page.Row(x, 204, pitch, () => page.AddRoundButton("Undo", "undo"), "a sign alone");
        page.Row(x, 272, pitch, () => page.AddSunButton("Confirm"), "confirm");
        page.Heading(16, 324, "Switches");
        page.Row(x, 362, pitch, () => page.AddSwitch("On", on: true), "on");
        page.Row(x, 410, pitch, () => page.AddSwitch("Off"), "off");

        page.Heading(660, 8, "Together");
        page.AddPrompt("Prompt").At(690, 46, 220, 27).Words = Literal("Place a worker");
        page.AddRoundButton("Undo", "undo").Middle(672, 59.5f);
        page.AddPill("Pass", Literal("Pass"), "pass").Middle(730, 112);
        page.AddSunButton("Confirm").Middle(812, 112);
        page.Caption(800, 150, "the bar under the board");

        var sheet = page.AddSheet("Options").At(660, 184, 290, 190);
        var y = 30f;
        foreach (var (icon, name, on) in new[] { ("sound", "Effects", true), ("music", "Music", true), ("view", "Quick panels", false) })
        {
            sheet.AddIcon(name + " icon", icon, Palette.ClayDeep).CentredAt(30, y, 20, 20);
            sheet.AddText(name + " name", Literal(name), Lettering.Body).At(52, y - 10, 150, 20).Align = Align.Start;
            sheet.AddSwitch(name, on).CentredAt(247, y, 46, 24);
            // y runs 30, 82, 134, so a line at y - 26 falls midway between two rows, at 56 and
            // 108. The first row has none above it.
            if (y > 30)
                sheet.AddShape("Line", Color.Hex("#EADCC0")).At(20, y - 26, 250, 1.2f);
            y += 52;
        }
        page.Caption(805, 388, "rows of a sheet");
    }
}
