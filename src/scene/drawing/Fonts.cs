using System.Collections.Concurrent;
using SkiaSharp.HarfBuzz;

namespace Vineyard.Scene;

public enum FontWeight { Regular = 400, Medium = 500, SemiBold = 600, Bold = 700, ExtraBold = 800 }
public enum FontWidth { Normal, SemiCondensed, Condensed }

/// <summary>One cut of the typeface.</summary>
public sealed record Face(FontWeight Weight = FontWeight.Medium, FontWidth Width = FontWidth.Normal, bool Italic = false);

/// <summary>A shaped piece of text at size 1: its glyphs, where they stand, how far it reaches.</summary>
sealed record ShapedText(ushort[] Glyphs, SKPoint[] Points, uint[] Clusters, float Width);

/// <summary>The typeface in its cuts, and text shaped in it. Every word is shaped once.</summary>
static class Fonts
{
    const float ShapingSize = 64;

    static readonly ConcurrentDictionary<(FontWeight, FontWidth), (SKTypeface Face, SKShaper Shaper)> Faces = new();
    static readonly Dictionary<(string, Face), ShapedText> Words = [];
    static readonly Lock Gate = new();

    /// <summary>Gets everything ready for the first text, on the thread pool: it takes a tenth of a second.</summary>
    public static void Prepare() => Task.Run(() => Shape("A", new()));

    public static SKFont Font(Face face, float size) => new(Load(face).Face, size)
    {
        Subpixel = true,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
        SkewX = face.Italic ? -0.2f : 0,
    };

    public static ShapedText Shape(string text, Face face)
    {
        lock (Gate)         // a shaper is used by one thread at a time
        {
            if (Words.TryGetValue((text, face), out var known)) return known;
            if (Words.Count > 20_000) Words.Clear();
            using var font = Font(face, ShapingSize);
            var result = Load(face).Shaper.Shape(text, font);
            return Words[(text, face)] = new(
                [.. result.Codepoints.Select(c => (ushort)c)],
                [.. result.Points.Select(p => new SKPoint(p.X / ShapingSize, p.Y / ShapingSize))],
                result.Clusters, result.Width / ShapingSize);
        }
    }

    /// <summary>Height above and below the baseline for size 1.</summary>
    public static (float Ascent, float Descent) Metrics => (1.069f, 0.293f);

    static (SKTypeface Face, SKShaper Shaper) Load(Face face) => Faces.GetOrAdd((face.Weight, face.Width), static cut =>
    {
        var (weight, width) = cut;
        var name = $"OpenSans{(width == FontWidth.Normal ? "" : "_" + width)}-{weight}.ttf";
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", name);
        var typeface = SKTypeface.FromFile(file) ?? throw new FileNotFoundException($"The font {name} is missing", file);
        return (typeface, new SKShaper(typeface));
    });
}
