namespace Vineyard.Scene;

/// <summary>A text broken into lines, every piece at its place. Made once and drawn until the text or its width changes.</summary>
sealed class TextLayout
{
    public readonly record struct Glyphs(SKTextBlob Blob, Color? Color);
    public readonly record struct Icon(int Sprite, SKRect Area, Color? Color);

    /// <summary>A word or an icon with the space after it; the space doesn't count at the end of a line.</summary>
    readonly record struct Piece(TextRun Run, string Text, float Width, float Space, bool Break, bool Glued);

    const float IconHeight = 1.25f;     // as a multiple of the text's size
    const float Overlong = 1.15f;       // a word so much longer than its line is broken; a shorter one may stick out

    readonly List<(int From, int To, float Width)> lines = [];
    readonly List<Piece> pieces = [];
    readonly IReadOnlyList<Picture> sprites;
    readonly float tracking;

    public TextLayout(List<TextRun> runs, IReadOnlyList<Picture> sprites, float wrapWidth, float lineHeight, float tracking, bool balanced)
    {
        (this.sprites, this.tracking) = (sprites, tracking);
        Cut(runs, wrapWidth);
        FillLines(wrapWidth);
        if (balanced && lines.Count > 1) Balance(wrapWidth);
        LineHeight = lineHeight;
        Width = lines.Count == 0 ? 0 : lines.Max(l => l.Width);
    }

    public float Width { get; }
    public float LineHeight { get; }
    public int LineCount => lines.Count;
    public float Height => LineCount * LineHeight;
    public List<Glyphs> Texts { get; } = [];
    public List<Icon> Icons { get; } = [];

    /// <summary>Puts the lines into a box. An alignment is 0 for left or top, 0.5 for the middle, 1 for right or bottom.</summary>
    public void Place(Vector2 box, float alignX, float alignY)
    {
        Texts.Clear();
        Icons.Clear();
        var (ascent, descent) = Fonts.Metrics;
        var top = (box.Y - Height) * alignY;
        for (var n = 0; n < lines.Count; n++)
        {
            var (from, to, width) = lines[n];
            if (from == to) continue;
            var size = pieces.GetRange(from, to - from).Max(p => p.Run.Size);
            var baseline = top + n * LineHeight + LineHeight / 2 + (ascent - descent) / 2 * size;
            var x = (box.X - width) * alignX;
            for (var i = from; i < to; i++)
            {
                var piece = pieces[i];
                if (piece.Run.Sprite >= 0)
                {
                    var height = piece.Run.Size * IconHeight;
                    Icons.Add(new(piece.Run.Sprite, SKRect.Create(x, baseline - height * 0.8f, piece.Width, height), piece.Run.Color));
                }
                else if (piece.Text.Length > 0)
                {
                    Texts.Add(new(Blob(piece, x, baseline), piece.Run.Color));
                }
                x += piece.Width + piece.Space;
            }
        }
    }

    SKTextBlob Blob(Piece piece, float x, float baseline)
    {
        var shaped = Fonts.Shape(piece.Text, piece.Run.Face);
        var size = piece.Run.Size;
        var points = new SKPoint[shaped.Points.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = new(x + (shaped.Points[i].X + i * tracking) * size, baseline + shaped.Points[i].Y * size);
        using var font = Fonts.Font(piece.Run.Face, size);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(shaped.Glyphs, font, points);
        return builder.Build()!;
    }

    void Cut(List<TextRun> runs, float wrapWidth)
    {
        var glued = false;
        foreach (var run in runs)
        {
            if (run.Sprite >= 0)
            {
                var width = run.Sprite < sprites.Count ? sprites[run.Sprite].Width / sprites[run.Sprite].Height : 0;
                pieces.Add(new(run, "", run.Size * IconHeight * width, 0, false, glued));
                glued = true;
                continue;
            }
            var space = Fonts.Shape(" ", run.Face).Width + tracking;
            var at = 0;
            while (at < run.Text.Length)
            {
                if (run.Text[at] is '\n' or '\r')
                {
                    if (run.Text[at] == '\n') pieces.Add(new(run, "", 0, 0, true, true));
                    at++;
                    glued = false;
                    continue;
                }
                var end = at;
                while (end < run.Text.Length && run.Text[end] is not (' ' or '\n' or '\r')) end++;
                var after = end;
                while (after < run.Text.Length && run.Text[after] == ' ') after++;
                var word = run.Text[at..end];
                while (wrapWidth > 0 && word.Length > 1 && WidthOf(word, run) > wrapWidth * Overlong)
                {
                    var start = word[..FittingLength(word, run, wrapWidth)];
                    pieces.Add(new(run, start, WidthOf(start, run), 0, false, glued));
                    (word, glued) = (word[start.Length..], false);
                }
                pieces.Add(new(run, word, WidthOf(word, run), (after - end) * space * run.Size, false, glued || word.Length == 0));
                glued = after == end;
                at = after;
            }
        }
    }

    float WidthOf(string word, TextRun run)
    {
        if (word.Length == 0) return 0;
        var shaped = Fonts.Shape(word, run.Face);
        return (shaped.Width + shaped.Glyphs.Length * tracking) * run.Size;
    }

    int FittingLength(string word, TextRun run, float wrapWidth)
    {
        var (fits, tooLong) = (1, word.Length);
        while (tooLong - fits > 1)
        {
            var middle = (fits + tooLong) / 2;
            if (WidthOf(word[..middle], run) <= wrapWidth) fits = middle;
            else tooLong = middle;
        }
        return fits < word.Length && char.IsLowSurrogate(word[fits]) ? fits + 1 : fits;
    }

    void FillLines(float wrapWidth)
    {
        lines.Clear();
        var (from, width, space) = (0, 0f, 0f);
        for (var i = 0; i < pieces.Count; i++)
        {
            if (pieces[i].Break)
            {
                lines.Add((from, i, width));
                (from, width, space) = (i + 1, 0, 0);
                continue;
            }
            if (!pieces[i].Glued && i > from && width + space + WordFrom(i) > wrapWidth + 0.01f)
            {
                lines.Add((from, i, width));
                (from, width, space) = (i, 0, 0);
            }
            width += space + pieces[i].Width;
            space = pieces[i].Space;
        }
        lines.Add((from, pieces.Count, width));
    }

    /// <summary>Width of a word with all that is glued to it: it may change its look in the middle.</summary>
    float WordFrom(int i)
    {
        var width = pieces[i].Width;
        while (pieces[i].Space == 0 && i + 1 < pieces.Count && pieces[i + 1] is { Glued: true, Break: false }) width += pieces[++i].Width;
        return width;
    }

    /// <summary>Finds the smallest width that needs no more lines, so that they come out alike.</summary>
    void Balance(float wrapWidth)
    {
        var count = lines.Count;
        var (low, high) = (0f, wrapWidth);
        for (var round = 0; round < 12; round++)
        {
            var middle = (low + high) / 2;
            FillLines(middle);
            if (lines.Count > count || lines.Any(l => l.Width > middle + 0.01f)) low = middle;
            else high = middle;
        }
        FillLines(high);
    }
}
