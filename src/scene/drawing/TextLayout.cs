using System.Globalization;

namespace Vineyard.Scene;

/// <summary>A text broken into lines, every piece at its place. Made once and drawn until the text or its width changes.</summary>
sealed class TextLayout
{
    public readonly record struct Glyphs(SKTextBlob Blob, Color? Color);
    public readonly record struct Icon(int Sprite, SKRect Area, Color? Color);

    /// <summary>
    /// A word, a part of one or an icon, with the space after it; the space doesn't count at the end of a line. All its letters are written in
    /// one direction: see <see cref="Bidi"/>.
    /// </summary>
    readonly record struct Piece(TextRun Run, string Text, float Width, float Space, bool Break, bool Glued, byte Level, byte SpaceLevel, byte Paragraph);

    const string Ellipsis = "…";
    const float IconHeight = 1.25f;     // as a multiple of the text's size
    const float Overlong = 1.15f;       // a word so much longer than its line is broken; a shorter one may stick out

    readonly List<(int From, int To, float Width)> lines = [];
    readonly List<Piece> pieces = [];
    readonly IReadOnlyList<Picture> sprites;
    readonly float tracking;
    /// <summary>Those of all runs, character by character, and those of their paragraphs. Nearly all texts have none.</summary>
    readonly byte[]? levels, paragraphs;

    /// <param name="limit">The width and the lines that there are: what goes beyond them gives way to an ellipsis.</param>
    public TextLayout(List<TextRun> runs, IReadOnlyList<Picture> sprites, float wrapWidth, float lineHeight, float tracking, bool balanced,
        (float Width, int Lines)? limit = null)
    {
        (this.sprites, this.tracking) = (sprites, tracking);
        if (runs.Exists(run => Bidi.MayRunLeft(run.Text)))
            (levels, paragraphs) = FindLevels(string.Concat(runs.Select(run => run.Text)));
        Cut(runs, wrapWidth);
        FillLines(wrapWidth);
        if (balanced && lines.Count > 1)
            Balance(wrapWidth);
        if (limit is var (width, count))
            Shorten(width, count);
        LineHeight = lineHeight;
        Width = lines.Count == 0 ? 0 : lines.Max(l => l.Width);
    }

    public float Width { get; }
    public float LineHeight { get; }
    public int LineCount => lines.Count;
    public float Height => LineCount * LineHeight;
    public List<Glyphs> Texts { get; } = [];
    public List<Icon> Icons { get; } = [];
    /// <summary>They stand for letters that no font has.</summary>
    public List<(SKRect Area, Color? Color)> Boxes { get; } = [];
    public bool Shortened { get; private set; }

    /// <summary>Puts the lines into a box. An alignment is 0 for left or top, 0.5 for the middle, 1 for right or bottom.</summary>
    public void Place(Vector2 box, float alignX, float alignY)
    {
        Texts.Clear();
        Icons.Clear();
        Boxes.Clear();
        var (ascent, descent) = Fonts.Metrics;
        var top = (box.Y - Height) * alignY;
        for (var n = 0; n < lines.Count; n++)
        {
            var (from, to, width) = lines[n];
            if (from == to)
                continue;
            var size = pieces.GetRange(from, to - from).Max(p => p.Run.Size);
            var baseline = top + n * LineHeight + LineHeight / 2 + (ascent - descent) / 2 * size;
            // What runs to the left begins at the right edge of the whole, which stays where it is.
            var x = alignX == 0 && RunsLeft(pieces[from].Paragraph) ? Width - width : (box.X - width) * alignX;
            foreach (var (piece, gap) in FromLeftToRight(from, to))
            {
                if (gap)
                {
                    x += piece.Space;
                    continue;
                }
                if (piece.Run.Sprite >= 0)
                {
                    var height = piece.Run.Size * IconHeight;
                    Icons.Add(new(piece.Run.Sprite, SKRect.Create(x, baseline - height * 0.8f, piece.Width, height), piece.Run.Color));
                }
                else if (piece.Text.Length > 0)
                {
                    PlaceLetters(piece, x, baseline);
                }
                x += piece.Width;
            }
        }
    }

    static (byte[] Levels, byte[] Paragraphs) FindLevels(string text)
    {
        var (levels, paragraphs) = (new byte[text.Length], new byte[text.Length]);
        for (var from = 0; from < text.Length;)
        {
            var end = text.IndexOf('\n', from) is >= 0 and var at ? at : text.Length;
            var paragraph = Bidi.Resolve(text.AsSpan(from..end), levels.AsSpan(from..end));
            paragraphs.AsSpan(from..Math.Min(end + 1, text.Length)).Fill(paragraph);
            from = end + 1;
        }
        return (levels, paragraphs);
    }

    /// <summary>The pieces of a line, and the gaps after them.</summary>
    IEnumerable<(Piece Piece, bool IsGap)> FromLeftToRight(int from, int to)
    {
        var parts = new List<(Piece Piece, bool IsGap)>();
        for (var i = from; i < to; i++)
        {
            parts.Add((pieces[i], false));
            if (pieces[i].Space > 0 && i < to - 1)
                parts.Add((pieces[i], true));
        }
        return levels == null ? parts : Bidi.Order(parts.ConvertAll(part => part.IsGap ? part.Piece.SpaceLevel : part.Piece.Level)).Select(i => parts[i]);
    }

    void PlaceLetters(Piece piece, float x, float baseline)
    {
        var (size, before) = (piece.Run.Size, 0);
        foreach (var run in Fonts.Shape(piece.Text, piece.Run.Face, RunsLeft(piece.Level)).Runs)
        {
            var points = new SKPoint[run.Points.Length];
            for (var i = 0; i < points.Length; i++)
                points[i] = new(x + (run.Points[i].X + before++ * tracking) * size, baseline + run.Points[i].Y * size);
            if (run.Typeface == null)
            {
                Boxes.AddRange(points.Select(at =>
                    (SKRect.Create(at.X + 0.1f * size, at.Y - 0.7f * size, (Fonts.BoxWidth - 0.2f) * size, 0.7f * size), piece.Run.Color)));
                continue;
            }
            using var font = Fonts.Font(run.Typeface, piece.Run.Face, size);
            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(run.Glyphs, font, points);
            if (builder.Build() is { } blob)
                Texts.Add(new(blob, piece.Run.Color));
        }
    }

    void Cut(List<TextRun> runs, float wrapWidth)
    {
        var (glued, before) = (false, 0);
        foreach (var run in runs)
        {
            var start = before;
            before += run.Text.Length;
            if (run.Sprite >= 0)
            {
                var width = run.Sprite < sprites.Count ? sprites[run.Sprite].Width / sprites[run.Sprite].Height : 0;
                Add(run, "", run.Size * IconHeight * width, 0, glued, start);
                glued = true;
                continue;
            }
            var space = Fonts.Shape(" ", run.Face).Width + tracking;
            var at = 0;
            while (at < run.Text.Length)
            {
                if (run.Text[at] is '\n' or '\r')
                {
                    if (run.Text[at] == '\n')
                        pieces.Add(new(run, "", 0, 0, true, true, 0, 0, 0));
                    at++;
                    glued = false;
                    continue;
                }
                var end = at;
                while (end < run.Text.Length && run.Text[end] is not (' ' or '\n' or '\r'))
                    end++;
                var after = end;
                while (after < run.Text.Length && run.Text[after] == ' ')
                    after++;
                var word = run.Text[at..end];
                if (wrapWidth > 0 && word.Length > 1 && WidthOf(word, run) > wrapWidth * Overlong)
                {
                    var from = 0;
                    for (int to; (to = FittingEnd(word, from, run, wrapWidth, atLeastOne: true)) < word.Length; (from, glued) = (to, false))
                        AddWord(run, word[from..to], 0, glued, start + at + from);
                    word = word[from..];
                }
                AddWord(run, word, (after - end) * space * run.Size, glued || word.Length == 0, start + end - word.Length);
                glued = after == end;
                at = after;
            }
        }
    }

    /// <summary>A piece for each stretch of one level.</summary>
    /// <param name="start">Its place among the characters of all runs.</param>
    void AddWord(TextRun run, string word, float space, bool glued, int start)
    {
        for (var from = 0; levels != null && from < word.Length;)
        {
            var to = from + 1;
            while (to < word.Length && levels[start + to] == levels[start + from] && !Bidi.IsInvisible(word[to]) && !Bidi.IsInvisible(word[from]))
                to++;
            if (to == word.Length)
            {
                (word, start) = (word[from..], start + from);
                break;
            }
            if (!Bidi.IsInvisible(word[from]))
            {
                Add(run, word[from..to], WidthOf(word[from..to], run, levels[start + from]), 0, glued, start + from);
                glued = true;
            }
            from = to;
        }
        if (levels != null && word is [var sign] && Bidi.IsInvisible(sign))
            word = "";
        Add(run, word, WidthOf(word, run, levels?[Math.Min(start, levels.Length - 1)] ?? 0), space, glued, start, spaceAt: start + word.Length);
    }

    void Add(TextRun run, string text, float width, float space, bool glued, int at, int spaceAt = 0)
    {
        var (own, next) = (Math.Min(at, (levels?.Length ?? 0) - 1), Math.Min(spaceAt, (levels?.Length ?? 0) - 1));
        pieces.Add(new(run, text, width, space, false, glued, levels?[own] ?? 0, levels?[next] ?? 0, paragraphs?[own] ?? 0));
    }

    static bool RunsLeft(byte level) => level % 2 == 1;

    float WidthOf(string word, TextRun run, byte level = 0)
    {
        if (word.Length == 0)
            return 0;
        var shaped = Fonts.Shape(word, run.Face, RunsLeft(level));
        return (shaped.Width + shaped.GlyphCount * tracking) * run.Size;
    }

    /// <summary>How far a word gets in some room. It is measured letter by letter, so that the time is that of the letters that fit.</summary>
    int FittingEnd(string word, int from, TextRun run, float room, bool atLeastOne)
    {
        var at = from;
        while (at < word.Length)
        {
            var length = StringInfo.GetNextTextElementLength(word, at);
            room -= WidthOf(word.Substring(at, length), run);
            if (room < 0 && !(atLeastOne && at == from))
                break;
            at += length;
        }
        return at;
    }

    void Shorten(float width, int count)
    {
        var more = lines.Count > count;
        if (more)
            lines.RemoveRange(count, lines.Count - count);
        var (from, to, reach) = lines[^1];
        if (!more && reach <= width + 0.01f || pieces.Count == 0)
            return;

        var last = pieces[Math.Min(from, pieces.Count - 1)];
        var run = last.Run with { Sprite = -1 };
        var (room, end) = (width - WidthOf(Ellipsis, run), from);
        for (; end < to && pieces[end].Width <= room; end++)
            room -= pieces[end].Width + pieces[end].Space;
        if (end < to && pieces[end] is var cut && cut.Text[..FittingEnd(cut.Text, 0, cut.Run, room, atLeastOne: false)] is { Length: > 0 } start)
            pieces[end++] = cut with { Text = start, Width = WidthOf(start, cut.Run, cut.Level) };
        pieces.RemoveRange(end, pieces.Count - end);
        if (end > from)
            pieces[^1] = pieces[^1] with { Space = 0 };
        pieces.Add(new(run, Ellipsis, WidthOf(Ellipsis, run), 0, false, true, last.Paragraph, last.Paragraph, last.Paragraph));
        lines[^1] = (from, pieces.Count, pieces.Skip(from).Sum(piece => piece.Width + piece.Space));
        Shortened = true;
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
        while (pieces[i].Space == 0 && i + 1 < pieces.Count && pieces[i + 1] is { Glued: true, Break: false })
            width += pieces[++i].Width;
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
            if (lines.Count > count || lines.Any(l => l.Width > middle + 0.01f))
                low = middle;
            else
                high = middle;
        }
        FillLines(high);
    }
}
