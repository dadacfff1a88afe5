namespace Vineyard.Client.Toolkit;

/// <summary>Keeps a panel inside the part of the screen that nothing covers.</summary>
public sealed class SafeAreaManager : Component
{
    /// <summary>Leaves as much room on the right as on the left.</summary>
    public bool Symmetrical { get; init; }
    /// <summary>Takes the whole height whatever covers it.</summary>
    public bool FullHeight { get; init; }

    /// <summary>The panel's anchors for a safe area.</summary>
    public (Vector2 Min, Vector2 Max) Anchors(Vector2 screen, Vector2 safeMin, Vector2 safeMax)
    {
        if (Symmetrical)
        {
            safeMin.X = Math.Max(safeMin.X, screen.X - safeMax.X);
            safeMax.X = screen.X - safeMin.X;
        }
        if (FullHeight)
            (safeMin.Y, safeMax.Y) = (0, screen.Y);
        return (safeMin / screen, safeMax / screen);
    }

    protected override void Tick()
    {
        var (min, max) = Stage.Screen.SafeArea;
        (Object.AnchorMin, Object.AnchorMax) = Anchors(Stage.Screen.Size, min, max);
    }
}
