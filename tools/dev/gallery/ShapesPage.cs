/*
 * Samples of the drawing layer: fills and lines, ways to fit a picture, rows and grids, and
 * clipping. The first row pairs two arrays by index, and the rest places its elements directly. No
 * game rules are involved, only shapes, pictures and the palette.
 */
using Vineyard.Client.Look;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>What the scene layer draws by itself.</summary>
static class ShapesPage
{
    public static void Build(SceneObject page)
    {
        page.Heading(16, 8, "Fills and lines");
        // Kept in step with the names below, one for one. The seventh spells out its type because
        // a bare new(...) cannot be followed by a call such as Grained.
        Shape[] shapes =
        [
            new(Palette.Leaf),
            new(Fill.Down(Palette.GoldLight, Palette.Gold)) { Radius = 14 },
            new(Fill.Across(Palette.Frost, Palette.FrostLight, Palette.Frost)) { Radius = Radius.Pill },
            new(Fill.Round(Palette.Paper, Palette.Clay)) { Ellipse = true },
            new(Palette.Panel) { Radius = 8, Line = Palette.Ink, LineWidth = 3, LineInside = true },
            new(Palette.Panel) { Radius = 8, Line = Palette.Ink, LineWidth = 1.5f, Dashes = [5, 4] },
            new Shape(Palette.Panel) { Radius = 8, Shadows = Shadows.CardLifted }.Grained(1),
            new(Palette.Gold)
                { Path = "M40 2L50 24L74 26L56 42L62 64L40 52L18 64L24 42L6 26L30 24Z", Line = Palette.Ink, LineWidth = 2, Shadows = Shadows.GlowChosen },
        ];
        string[] names = ["plain", "down", "across", "round", "line inside", "dashes", "shadow and grain", "path and glow"];
        // Eight samples in steps of 118 end at 936. The caption's x is 40 further right than the
        // sample's, at the middle of its 80.
        for (var i = 0; i < shapes.Length; i++)
        {
            page.Add(names[i]).At(30 + i * 118, 40, 80, 66).Add(shapes[i]);
            page.Caption(70 + i * 118, 118, names[i]);
        }

        page.Heading(16, 146, "Pictures");
        // The same picture in three equal square frames, so that only the fit makes a difference.
        foreach (var (fit, x) in new[] { (PictureFit.Inside, 30), (PictureFit.Cover, 148), (PictureFit.Stretch, 266) })
        {
            page.AddShape("Frame", Palette.PanelClosed).At(x, 172, 100, 100).AddImage(fit.ToString(), "cards/S_TourGuide").Fill().Fit = fit;
            page.Caption(x + 50, 284, fit.ToString());
        }
        page.AddImage("Turned", "tokens/rosette").At(400, 190, 70, 70).Turned(20);
        page.AddImage("Tinted", "tokens/rosette").At(500, 190, 70, 70).Color = new(0.6f, 0.6f, 0.8f);
        page.AddImage("Faded", "tokens/rosette").At(600, 190, 70, 70).Faded(0.4f);
        page.Caption(435, 284, "turned");
        page.Caption(535, 284, "tinted");
        page.Caption(635, 284, "faded");

        page.Heading(16, 308, "Groups arrange what is in them");
        // The members get sizes but no positions; the row places them.
        var row = page.AddRow("Row", Space.M).At(30, 336, 300, 60);
        foreach (var size in new[] { 30, 50, 20, 40 })
            row.AddShape("Member", Palette.Clay).Sized(size, size).Radius = Radius.Inset;
        var grid = page.Add("Grid").At(380, 336, 300, 80).Add(new Grid { CellSize = new(44, 24), Spacing = Space.S });
        // Fourteen cells of 44 would take 616 without gaps, so the width of 300 forces the grid to
        // wrap.
        for (var i = 0; i < 14; i++)
            grid.AddShape("Member", Palette.Frost).Radius = Radius.Inset;

        page.Heading(720, 146, "Cut off");
        // The picture reaches to 150, 130 in a frame of 100 x 100, so the clip takes off 50 on the
        // right and 30 below. Its radius repeats that of the frame to keep the corners round.
        var cut = page.AddShape("Cut", Palette.PanelClosed).At(740, 172, 100, 100);
        (cut.Radius, _) = (30, cut.Object.Add(new Clip { Radius = 30 }));
        cut.AddImage("Inside", "buildings/Windmill").At(20, 30, 130, 100);
    }
}
