using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Vineyard.Scene;

/// <summary>
/// Draws a turned picture straight into the pixels of a window. The general way of the drawing library takes ten times as long
/// on a processor, and a card in flight is drawn sixty times a second.
/// </summary>
static unsafe class Stamp
{
    const int One = 1 << 16;
    /// <summary>Rounding may lead a hair over the edge, where the picture's memory ends. So near to it there is nothing to see.</summary>
    const float Slack = 0.01f;
    const ulong InEach = 0x0001_0001_0001_0001, Opaque = 0xFF00_0000_FF00_0000;

    /// <param name="target">Opaque or premultiplied pixels, in the same order of colours as the picture.</param>
    /// <param name="picture">Its outermost pixels must be clear: they are the soft edge.</param>
    /// <param name="way">From the picture's pixels to the target's.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Draw(SKPixmap target, SKRectI clip, SKPixmap picture, in Matrix3x2 way, float opacity)
    {
        if (!Matrix3x2.Invert(way, out var back))
            return;
        var area = DisplayList.Map(SKRect.Create(picture.Width, picture.Height), way);
        clip.Intersect(new((int)MathF.Floor(area.Left), (int)MathF.Floor(area.Top), (int)MathF.Ceiling(area.Right), (int)MathF.Ceiling(area.Bottom)));
        clip.Intersect(SKRectI.Create(target.Width, target.Height));
        if (clip.IsEmpty)
            return;

        var source = (byte*)picture.GetPixels();
        var (width, height, sourceRow) = (picture.Width, picture.Height, picture.RowBytes);
        var strength = Vector128.Create((ushort)MathF.Round(opacity * 256));
        var (stepX, stepY) = ((int)(back.M11 * One), (int)(back.M12 * One));
        for (var y = clip.Top; y < clip.Bottom; y++)
        {
            // Where the middle of the row's first pixel lies in the picture, seen from the middle of its first pixel.
            var start = Vector2.Transform(new(clip.Left + 0.5f, y + 0.5f), back) - new Vector2(0.5f);
            var (first, last) = (0f, (float)clip.Width - 1);
            Limit(start.X, back.M11, width - 1, ref first, ref last);
            Limit(start.Y, back.M12, height - 1, ref first, ref last);
            var (from, to) = ((int)MathF.Ceiling(first), (int)MathF.Floor(last));
            if (from > to)
                continue;

            var u = (int)((start.X + from * back.M11) * One);
            var v = (int)((start.Y + from * back.M12) * One);
            var count = to - from + 1;
            if (!Holds(width, u, stepX, count) || !Holds(height, v, stepY, count))
                continue;

            var pixel = (uint*)target.GetPixels(clip.Left + from, y);
            for (; count > 0; count--, pixel++, u += stepX, v += stepY)
            {
                var corner = source + (v >> 16) * sourceRow + (u >> 16) * 4;
                var upper = *(ulong*)corner;
                var lower = *(ulong*)(corner + sourceRow);
                if ((upper | lower) == 0)
                    continue;
                var mixed = Mix(upper, lower, (u >> 8) & 255, (v >> 8) & 255);
                if (opacity < 1)
                    mixed = mixed * strength >>> 8;
                if (opacity < 1 || (upper & lower & Opaque) != Opaque)
                    mixed += Widen(*pixel) * Vector128.Create((ushort)(256 - mixed.GetElement(3))) >>> 8;
                *pixel = Vector128.Narrow(mixed, mixed).AsUInt32().ToScalar();
            }
        }
    }

    /// <summary>
    /// Whether all steps lie in the picture, with a neighbour after each. In one that is shown as thin as a hair they are so long that rounding leads
    /// further out than the slack.
    /// </summary>
    static bool Holds(int length, int start, int step, int count)
    {
        var (end, limit) = (start + (long)step * (count - 1), (long)(length - 1) * One);
        return start >= 0 && start < limit && end >= 0 && end < limit;
    }

    /// <summary>Mixes four neighbours by their nearness.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Mix(ulong upper, ulong lower, int right, int down)
    {
        var column = (Widen(upper) * Vector128.Create((ushort)(256 - down)) + Widen(lower) * Vector128.Create((ushort)down)) >>> 8;
        column *= Vector128.Create((ulong)(256 - right) * InEach, (ulong)right * InEach).AsUInt16();
        return (column + Vector128.CreateScalarUnsafe(column.AsUInt64().GetElement(1)).AsUInt16()) >>> 8;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static Vector128<ushort> Widen(ulong pixels) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(pixels).AsByte());

    /// <summary>Narrows a range of steps to those where a value that grows by <paramref name="step"/> lies between 0 and its limit, with some slack.</summary>
    static void Limit(float start, float step, float limit, ref float first, ref float last)
    {
        if (Math.Abs(step) < 1e-7f)
        {
            if (start < Slack || start > limit - Slack)
                last = -1;
            return;
        }
        var (a, b) = ((Slack - start) / step, (limit - Slack - start) / step);
        first = Math.Max(first, Math.Min(a, b));
        last = Math.Min(last, Math.Max(a, b));
    }
}
