namespace Vineyard.Client.Toolkit;

/// <summary>Chooses by the window's shape how many canvas units fit in it, for the mobile layout.</summary>
public sealed class CanvasScaleLimiterX : Component
{
    public float MinAspectRatio { get; init; }
    public float MaxAspectRatio { get; init; } = float.MaxValue;
    /// <summary>Between the two ratios: 0 follows the width, 1 the height.</summary>
    public float MatchWidthOrHeight { get; init; }
    public Vector2 ReferenceResolution { get; init; }
    /// <summary>The reference for windows that are narrower than the smallest ratio.</summary>
    public Vector2 MinResolution { get; init; }
    /// <summary>The reference for windows that are wider than the largest ratio.</summary>
    public Vector2 MaxResolution { get; init; }

    /// <summary>The reference for a ratio, enlarged by the part of the screen that is cut off, and the side that it follows.</summary>
    public (Vector2 Reference, float Match) Choose(float ratio, Vector2 screen, Vector2 safe)
    {
        var (reference, match) = ratio < MinAspectRatio ? (MinResolution, 0)
            : ratio > MaxAspectRatio ? (MaxResolution, 1)
            : (ReferenceResolution, MatchWidthOrHeight);
        return (safe.X > 0 && safe.Y > 0 ? reference * screen / safe : reference, match);
    }

    protected override void OnEnable() => Handle();
    protected override void OnSizeChanged() => Handle();

    void Handle()
    {
        var screen = Stage.Screen;
        var (min, max) = screen.SafeArea;
        (screen.Reference, screen.MatchFactor) = Choose(Object.Width / Object.Height, screen.Size, max - min);
        screen.Match = CanvasMatch.WidthOrHeight;
    }
}
