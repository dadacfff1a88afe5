/*
 * Holds a colour as four floats and converts it from hex text, and back to hex text or Skia's
 * bytes. Blending and multiplying don't clamp, so parts may leave 0 to 1 on the way; Byte brings
 * them into range when they are written out.
 */
using System.Globalization;

namespace Vineyard.Scene;

/// <summary>A colour of four parts, normally 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA".</summary>
    public static Color Hex(string text) =>
        TryHex(text, out var color) ? color : throw new FormatException($"\"{text}\" isn't a colour");

    public static bool TryHex(ReadOnlySpan<char> text, out Color color)
    {
        // What the caller is left with when the text can't be read.
        color = White;
        if (text.StartsWith("#"))
            text = text[1..];
        // Eight hex digits just fill a uint, so the length check also rules out overflow.
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var n))
            return false;
        // Six digits get an opaque alpha: 1A2B3C becomes 1A2B3CFF.
        if (text.Length == 6)
            n = n << 8 | 0xFF;
        color = new((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
        return true;
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };
    /// <summary>The same colour, its opacity multiplied.</summary>
    public Color Faded(float by) => this with { A = A * by };
    public Color Mix(Color other, float share) => Lerp(this, other, share);

    /// <summary>
    /// A share outside 0 to 1 extrapolates: from 0 to 1 at 1.5 gives 1.5.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(float.Lerp(a.R, b.R, t), float.Lerp(a.G, b.G, t), float.Lerp(a.B, b.B, t), float.Lerp(a.A, b.A, t));

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>"#RRGGBBAA"</summary>
    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    public SKColor ToSkia() => new(Byte(R), Byte(G), Byte(B), Byte(A));

    /// <summary>
    /// Clamping first keeps the cast from overflowing; 0.5 gives 127.5, rounded to 128.
    /// </summary>
    static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
