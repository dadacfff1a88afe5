namespace Vineyard.Client.Toolkit;

/// <summary>Values that come and go with time, between 1 - amplitude and 1.</summary>
public static class EasingHelper
{
    /// <summary>A saw-tooth that starts again every <paramref name="duration"/> seconds.</summary>
    public static float Lin(double elapsed, float duration, float amplitude) =>
        duration == 0 || amplitude == 0 ? 1 : (float)(elapsed / duration - Math.Floor(elapsed / duration)) * amplitude - amplitude + 1;

    /// <summary>A wave that begins at its lowest point.</summary>
    public static float Sin(double elapsed, float duration, float amplitude) =>
        duration == 0 || amplitude == 0 ? 1 : (float)(Math.Sin(2 * Math.PI * elapsed / duration - Math.PI / 2) + 1) * 0.5f * amplitude - amplitude + 1;

    /// <summary>Eases from 0 to 1 within a part of the way only.</summary>
    public static float Between(this Ease ease, float value, float start, float end) =>
        value <= start ? 0 : value >= end ? 1 : ease.At((value - start) / (end - start));
}
