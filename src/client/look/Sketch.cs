namespace Vineyard.Client.Look;

/// <summary>Boxes, strokes, lines of words and small signs: what is only seen.</summary>
public static class Sketch
{
    public static readonly float[] ComingDashes = [4, 3.6f], OpenDashes = [3, 3.4f];

    /// <summary>A shape that is only seen: the pointer goes through it.</summary>
    public static Shape AddBox(this IElement parent, string name, Fill fill, float radius = Radius.Pill, Color? line = null, float lineWidth = 1) =>
        parent.AddShape(name, fill)
            .With(box => (box.Radius, box.Line, box.LineWidth, box.CatchesPointer) = (radius, line is { } color ? color : (Fill?)null, lineWidth, false));

    /// <summary>An ellipse that is only seen.</summary>
    public static Shape AddDisc(this IElement parent, string name, Fill fill, Color? line = null, float lineWidth = 1) =>
        parent.AddBox(name, fill, 0, line, lineWidth).With(disc => disc.Ellipse = true);

    /// <summary>A line along SVG path data, which counts from the parent's upper left.</summary>
    public static Shape AddStroke(this IElement parent, string name, FormattableString path, Color color, float width, float[]? dashes = null) =>
        parent.AddBox(name, Color.Clear, 0, color, width).Fill().With(stroke => (stroke.Path, stroke.Dashes) = (FormattableString.Invariant(path), dashes));

    /// <summary>One line of words whose middle stands at a height. It begins, is centred or ends at x, and shrinks to its width.</summary>
    public static Text AddLine(this IElement parent, string name, Words words, Letters letters, float x, float y,
        float width, Align align = Align.Start, Color? color = null) =>
        parent.AddText(name, words, letters, color).At(x - width * (int)align / 2, y - letters.Size, width, 2 * letters.Size).OneLine(align).Fitted();

    /// <summary>The sign of what is chosen, or of a bad choice. A letter may stand in it.</summary>
    public static Shape AddTick(this IElement parent, float size, bool bad = false, Words letter = default)
    {
        var disc = parent.AddBox("Tick", bad ? Palette.Refusal : Palette.Gold, line: Palette.Ink, lineWidth: size * 0.06f).Sized(size, size);
        var ink = bad ? Palette.Paper : Palette.Ink;
        if (letter.IsEmpty)
            disc.AddIcon("Sign", bad ? "alert" : "confirm", ink).Fill(size * 0.21f);
        else
            disc.AddText("Letter", letter, Lettering.Number(size * 0.65f), ink).Fill().Wraps = false;
        return disc;
    }

    /// <summary>Lays a tick on the upper right corner of a plate, where a shadow takes the place of its line.</summary>
    public static Shape AtCorner(this Shape tick, float inset) =>
        tick.CentredAt(-inset, inset, tick.Object.Width, tick.Object.Height, from: 1).With(disc => (disc.Line, disc.Shadows) = (null, Shadows.Token));

    /// <summary>The sign of what will come.</summary>
    public static Shape AddPlus(this IElement parent, string icon = "plus") =>
        parent.AddBox("Plus", Palette.Gain, line: Palette.Paper, lineWidth: 1.2f).With(disc => disc.AddIcon("Sign", icon, Palette.Paper).Fill(2.6f));
}
