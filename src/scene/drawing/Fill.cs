/*
 * Holds colours with their places and turns them into a Skia paint for a given area. The factory
 * methods choose the kind and the stops, with Even spacing the colours where no places are given;
 * Paint then multiplies each stop by the tint and builds the shader. Fills compare by content, so
 * two built separately from the same values are equal.
 */
namespace Vineyard.Scene;

public enum FillKind { Plain, Down, Across, Round }

/// <summary>One colour, or a gradient of several: down, across, or from the middle out.</summary>
public sealed class Fill : IEquatable<Fill>
{
    readonly FillKind kind;
    /// <summary>
    /// Stops keeps an array it is given without copying it, so the caller must not change it later:
    /// equality and hash rest on it.
    /// </summary>
    readonly (float At, Color Color)[] stops;

    Fill(FillKind kind, (float, Color)[] stops) => (this.kind, this.stops) = (kind, stops);

    public static Fill Plain(Color color) => new(FillKind.Plain, [(0, color)]);
    public static Fill Down(params Color[] colors) => new(FillKind.Down, Even(colors));
    public static Fill Across(params Color[] colors) => new(FillKind.Across, Even(colors));
    public static Fill Round(params Color[] colors) => new(FillKind.Round, Even(colors));
    /// <summary>A gradient with each colour at its own place, 0 to 1.</summary>
    public static Fill Stops(FillKind kind, params (float At, Color Color)[] stops) => new(kind, stops);

    public static implicit operator Fill(Color color) => Plain(color);

    public bool IsPlain => kind == FillKind.Plain;

    /// <summary>What lies behind it can't be made out.</summary>
    public bool Covers => stops.All(stop => stop.Color.A > 0.8f);

    public bool Equals(Fill? other) => other != null && kind == other.kind && stops.AsSpan().SequenceEqual(other.stops);
    public override bool Equals(object? obj) => Equals(obj as Fill);
    public override int GetHashCode()
    {
        var hash = new HashCode();
        hash.Add(kind);
        foreach (var stop in stops)
            hash.Add(stop);
        return hash.ToHashCode();
    }

    /// <summary>A paint for the area, multiplied by a colour.</summary>
    internal SKPaint Paint(SKRect area, Color tint)
    {
        var paint = new SKPaint { IsAntialias = true };
        // Only the first stop counts here; its place and the area are ignored.
        if (kind == FillKind.Plain)
        {
            paint.Color = (stops[0].Color * tint).ToSkia();
            return paint;
        }
        var colors = stops.Select(s => (s.Color * tint).ToSkia()).ToArray();
        var places = stops.Select(s => s.At).ToArray();
        var middle = new SKPoint(area.MidX, area.MidY);
        paint.IsDither = true;
        // The round gradient is a circle of radius 0.5 stretched about the middle: an area of 200
        // by 100 gets an ellipse reaching 100 across and 50 down, and the corners beyond take the
        // last colour. The floor of 0.01 keeps the matrix invertible for an empty area.
        paint.Shader = kind switch
        {
            FillKind.Down => SKShader.CreateLinearGradient(new(0, area.Top), new(0, area.Bottom), colors, places, SKShaderTileMode.Clamp),
            FillKind.Across => SKShader.CreateLinearGradient(new(area.Left, 0), new(area.Right, 0), colors, places, SKShaderTileMode.Clamp),
            _ => SKShader.CreateRadialGradient(middle, 0.5f, colors, places, SKShaderTileMode.Clamp,
                SKMatrix.CreateScale(Math.Max(area.Width, 0.01f), Math.Max(area.Height, 0.01f), middle.X, middle.Y)),
        };
        return paint;
    }

    /// <summary>
    /// Three colours land at 0, 0.5 and 1. A single one is put at 0, as 0 / 0 would give NaN.
    /// </summary>
    static (float, Color)[] Even(Color[] colors) =>
        [.. colors.Select((color, i) => (colors.Length == 1 ? 0 : i / (colors.Length - 1f), color))];
}
