using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using SkiaSharp.HarfBuzz;

namespace Vineyard.Scene;

public enum FontWeight { Regular = 400, Medium = 500, SemiBold = 600, Bold = 700, ExtraBold = 800 }
public enum FontWidth { Normal, SemiCondensed, Condensed }

/// <summary>One cut of the typeface.</summary>
public sealed record Face(FontWeight Weight = FontWeight.Medium, FontWidth Width = FontWidth.Normal, bool Italic = false);

/// <summary>Glyphs of one typeface at size 1, and where they stand. Without a typeface they are boxes for letters that no font has.</summary>
sealed record GlyphRun(SKTypeface? Typeface, ushort[] Glyphs, SKPoint[] Points);

/// <summary>A shaped piece of text at size 1, and how far it reaches.</summary>
sealed record ShapedText(GlyphRun[] Runs, int GlyphCount, float Width);

/// <summary>The typeface in its cuts, and text shaped in it. Every word is shaped once. Letters that it lacks come from the system's fonts.</summary>
static class Fonts
{
    public const float BoxWidth = 0.75f;
    const float ShapingSize = 64;
    const int LongestKept = 64;

    static readonly ConcurrentDictionary<(FontWeight, FontWidth), SKTypeface> Faces = new();
    static readonly Dictionary<SKTypeface, SKShaper> Shapers = [];
    static readonly Dictionary<int, SKTypeface?> Substitutes = [];
    static readonly Dictionary<(string, Face, bool), ShapedText> Shaped = [];
    static readonly Lazy<SKTypeface[]> OfTheSystem = new(() =>      // fonts of fixed pixels have no tables
        [.. SKFontManager.Default.FontFamilies.Select(SKTypeface.FromFamilyName).Where(typeface => typeface?.TableCount > 0)]);
    static readonly Lock Gate = new();

    /// <summary>Height above and below the baseline for size 1.</summary>
    public static (float Ascent, float Descent) Metrics => (1.069f, 0.293f);

    /// <summary>Gets everything ready for the first text, on the thread pool: it takes a tenth of a second.</summary>
    public static void Prepare() => Task.Run(() => Shape("A", new()));

    public static SKFont Font(SKTypeface typeface, Face face, float size) => new(typeface, size)
    {
        Subpixel = true,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
        SkewX = face.Italic ? -0.2f : 0,
    };

    /// <param name="toTheLeft">The way in which it is written; brackets turn with it.</param>
    public static ShapedText Shape(string text, Face face, bool toTheLeft = false)
    {
        lock (Gate)         // a shaper is used by one thread at a time
        {
            if (Shaped.TryGetValue((text, face, toTheLeft), out var known))
                return known;
            if (Shaped.Count > 20_000)
                Shaped.Clear();
            var (runs, x) = (new List<GlyphRun>(), 0f);
            var stretches = ByTypeface(text, Load(face));
            if (toTheLeft)
                stretches.Reverse();
            foreach (var (typeface, letters) in stretches)
                runs.Add(typeface == null ? Boxes(letters, ref x) : Glyphs(letters, typeface, face, toTheLeft, ref x));
            var shaped = new ShapedText([.. runs], runs.Sum(run => run.Points.Length), x);
            if (text.Length <= LongestKept)
                Shaped[(text, face, toTheLeft)] = shaped;
            return shaped;
        }
    }

    static List<(SKTypeface? Typeface, string Letters)> ByTypeface(string text, SKTypeface own)
    {
        var stretches = new List<(SKTypeface?, string)>();
        var (current, letters) = ((SKTypeface?)own, new StringBuilder());
        foreach (var rune in text.EnumerateRunes())
        {
            var letter = Rune.IsControl(rune) ? new Rune(' ') : rune;
            var typeface = Clings(letter) ? current : letter.IsAscii || Has(own, letter.Value) ? own : Substitute(letter.Value);
            if (typeface != current && letters.Length > 0)
            {
                stretches.Add((current, letters.ToString()));
                letters.Clear();
            }
            current = typeface;
            letters.Append(letter.ToString());
        }
        if (letters.Length > 0)
            stretches.Add((current, letters.ToString()));
        return stretches;
    }

    /// <summary>Accents and joiners belong to the letter before them.</summary>
    static bool Clings(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format;

    // Not every system can be asked for a letter; then its fonts are looked through.
    static SKTypeface? Substitute(int letter)
    {
        if (Substitutes.TryGetValue(letter, out var known))
            return known;
        return Substitutes[letter] = SKFontManager.Default.MatchCharacter(letter) ?? OfTheSystem.Value.FirstOrDefault(typeface => Has(typeface, letter));
    }

    static bool Has(SKTypeface typeface, int letter)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(letter);
    }

    static GlyphRun Glyphs(string letters, SKTypeface typeface, Face face, bool toTheLeft, ref float x)
    {
        if (!Shapers.TryGetValue(typeface, out var shaper))
            Shapers[typeface] = shaper = new(typeface);
        using var font = Font(typeface, face, ShapingSize);
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(letters);
        buffer.Direction = toTheLeft ? HarfBuzzSharp.Direction.RightToLeft : HarfBuzzSharp.Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        var (result, left) = (shaper.Shape(buffer, font), x);
        x += result.Width / ShapingSize;
        return new(typeface, [.. result.Codepoints.Select(c => (ushort)c)],
            [.. result.Points.Select(p => new SKPoint(left + p.X / ShapingSize, p.Y / ShapingSize))]);
    }

    static GlyphRun Boxes(string letters, ref float x)
    {
        var (count, left) = (letters.EnumerateRunes().Count(letter => !Clings(letter)), x);
        x += count * BoxWidth;
        return new(null, [], [.. Enumerable.Range(0, count).Select(i => new SKPoint(left + i * BoxWidth, 0))]);
    }

    static SKTypeface Load(Face face) => Faces.GetOrAdd((face.Weight, face.Width), static cut =>
    {
        var (weight, width) = cut;
        var name = $"OpenSans{(width == FontWidth.Normal ? "" : "_" + width)}-{weight}.ttf";
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", name);
        return SKTypeface.FromFile(file) ?? throw new FileNotFoundException($"The font {name} is missing", file);
    });
}
