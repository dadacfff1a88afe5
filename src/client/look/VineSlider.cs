/*
 * Builds a slider from shapes and draws its filled part by hand as a stem with leaves.
 * AddVineSlider stacks line, vine and knob in that order and hands the vine to the Slider as its
 * bar. DrawVine knows nothing of the value: it goes by the width the vine has when it is painted.
 */
using SkiaSharp;

namespace Vineyard.Client.Look;

/// <summary>A slider on which a vine grows up to a grape.</summary>
public static class VineSlider
{
    const float Thickness = 6, Knob = 25, LeafPitch = 17, FirstLeaf = 10;

    static readonly SKPath Leaf = SKPath.ParseSvgPathData("M0 0C-4 -2 -5 -7 0 -11C5 -7 4 -2 0 0Z");

    public static Slider AddVineSlider(this IElement parent, string name, float value = 0, float max = 1, bool wholeNumbers = false)
    {
        var root = parent.AddShape(name, Color.Clear).Sized(170, Knob);
        var group = root.Object.Add<CanvasGroup>();
        var line = root.AddShape("Line", Palette.SliderLine);
        // Insets of (25 - 6) / 2 = 9.5 above and below leave a strip 6 high.
        line.Object.Fill(0, (Knob - Thickness) / 2, 0, (Knob - Thickness) / 2);
        (line.Radius, line.CatchesPointer) = (Thickness / 2, false);
        foreach (var end in new[] { 0, 1 })
            line.AddDisc("End", Palette.SliderEnd).CentredAt(0, 0, 3.4f, 3.4f, from: end, fromDown: 0.5f);

        var vine = root.Object.Add("Vine");
        vine.Add(new Drawing(DrawVine) { CatchesPointer = false });
        var knob = root.AddDisc("Knob", Palette.Paper, Palette.Ink, 1.4f).CentredAt(0, 0, Knob, Knob, fromDown: 0.5f);
        knob.Shadows = [new(0, 1.4f, 1.4f, Palette.Ink.WithAlpha(0.4f))];
        knob.AddIcon("Grape", "grape-red").Centred(18, 18);
        root.Object.Add(new FocusRing(knob.Object));

        var slider =
            root.Object.Add(new Slider { Max = max, WholeNumbers = wholeNumbers, Bar = vine.Fill(0, 0, 0, 0), Knob = knob.Object, Colors = StateColors.None });
        // Colors is None, so a disabled slider shows by this alone: the group fades all parts
        // together.
        slider.StateChanged += state => group.Opacity = state == WidgetState.Disabled ? 0.4f : 1;
        slider.SetWithoutEvent(value);
        return slider;
    }

    static void DrawVine(Painter painter)
    {
        var (length, middle, canvas) = (painter.Size.X, painter.Size.Y / 2, painter.Canvas);
        if (length < 1)
            return;
        using var stem = painter.Paint(Palette.Leaf);
        canvas.DrawRoundRect(SKRect.Create(0, middle - Thickness / 2, length, Thickness), Thickness / 2, Thickness / 2, stem);

        using var light = painter.Paint(Palette.LeafLight);
        using var edge = painter.Paint(Palette.LeafDeep);
        (edge.Style, edge.StrokeWidth) = (SKPaintStyle.Stroke, 0.8f);
        // Half a knob is taken off the length first. At length 60 that leaves 47.5: leaves 0 and 1
        // are full, leaf 2 has (47.5 - 34) / 17 = 0.79 of its size, and leaf 3 would need more
        // than 51.
        for (var i = 0; i * LeafPitch < length - Knob / 2; i++)
        {
            var grown = Math.Clamp((length - Knob / 2 - i * LeafPitch) / LeafPitch, 0, 1);      // the last leaf is still growing
            canvas.Save();
            canvas.Translate(FirstLeaf + i * LeafPitch, middle + (i % 2 == 0 ? -2 : 2));
            // The path has its foot at the origin, so turning and scaling leave the foot on the
            // stem. The tip points right, upwards at 28 degrees and downwards at 150.
            canvas.RotateDegrees(i % 2 == 0 ? 28 : 150);
            canvas.Scale(grown);
            canvas.DrawPath(Leaf, i % 2 == 0 ? stem : light);
            canvas.DrawPath(Leaf, edge);
            canvas.Restore();
        }
    }
}
