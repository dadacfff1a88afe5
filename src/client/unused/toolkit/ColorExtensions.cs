namespace Vineyard.Client.Toolkit;

/// <summary>Shades of a colour by hue, saturation and value, each 0 to 1.</summary>
public static class ColorExtensions
{
    /// <summary>Multiplies saturation, value and opacity.</summary>
    public static Color Multiply(this Color color, float saturation, float value, float alpha)
    {
        var (h, s, v) = color.ToHsv();
        return FromHsv(h, s * saturation, v * value, color.A * alpha);
    }

    /// <summary>Adds to each part. Nothing is clamped, so a later step back gives the same colour.</summary>
    public static Color Add(this Color color, float hue, float saturation, float value, float alpha)
    {
        var (h, s, v) = color.ToHsv();
        return FromHsv(h + hue, s + saturation, v + value, color.A + alpha);
    }

    /// <summary>Replaces the parts that are given; a negative one is kept.</summary>
    public static Color Set(this Color color, float hue = -1, float saturation = -1, float value = -1, float alpha = -1)
    {
        var (h, s, v) = color.ToHsv();
        return FromHsv(hue < 0 ? h : hue, saturation < 0 ? s : saturation, value < 0 ? v : value, alpha < 0 ? color.A : alpha);
    }

    /// <summary>Multiplies the opacity.</summary>
    public static Color Alpha(this Color color, float alpha) => color.Faded(alpha);

    static (float H, float S, float V) ToHsv(this Color color)
    {
        var max = Math.Max(color.R, Math.Max(color.G, color.B));
        var range = max - Math.Min(color.R, Math.Min(color.G, color.B));
        if (range == 0)
            return (0, 0, max);
        var hue = max == color.R ? (color.G - color.B) / range
            : max == color.G ? (color.B - color.R) / range + 2
            : (color.R - color.G) / range + 4;
        return (Mathx.Mod(hue / 6, 1), range / max, max);
    }

    static Color FromHsv(float hue, float saturation, float value, float alpha)
    {
        return new(Part(5), Part(3), Part(1), alpha);

        float Part(int offset)
        {
            var k = Mathx.Mod(offset + hue * 6, 6);
            return value - value * saturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1);
        }
    }
}
