namespace Vineyard.Scene;

public enum Ease { Linear, QuadInOut, QuadOut, BounceOut, Smooth }

public static class Eases
{
    /// <summary>The share of the way that is done after a share of the time, both 0 to 1.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.QuadInOut => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.QuadOut => 1 - (1 - t) * (1 - t),
        Ease.BounceOut => Bounce(t),
        Ease.Smooth => t * t * (3 - 2 * t),
        _ => t,
    };

    static float Bounce(float t)
    {
        const float height = 7.5625f, width = 2.75f;
        var (start, floor) = t switch
        {
            < 1 / width => (0f, 0f),
            < 2 / width => (1.5f / width, 0.75f),
            < 2.5f / width => (2.25f / width, 0.9375f),
            _ => (2.625f / width, 0.984375f),
        };
        return height * (t - start) * (t - start) + floor;
    }
}
