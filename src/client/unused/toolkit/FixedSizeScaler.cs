namespace Vineyard.Client.Toolkit;

/// <summary>Scales a panel that is made for one size until it fits in its parent.</summary>
public sealed class FixedSizeScaler : Component
{
    /// <summary>The size that the panel is made for in the mobile layout.</summary>
    public required Vector2 ReferenceResolution { get; init; }
    /// <summary>The room that the panel is made for in the desktop layout.</summary>
    public required Vector2 DesktopReferenceResolution { get; init; }
    /// <summary>The panel's size in the desktop layout.</summary>
    public Vector2 DesktopMenuResolution { get; init; }
    /// <summary>In the mobile layout the panel fills the parent's width, or its height. With both or neither it takes the parent's size.</summary>
    public bool MaxWidth { get; init; }
    /// <inheritdoc cref="MaxWidth"/>
    public bool MaxHeight { get; init; }
    /// <summary>In the desktop layout the panel isn't scaled.</summary>
    public bool MobileOnly { get; init; }

    protected override void Start()
    {
        if (ReferenceResolution * DesktopReferenceResolution is { X: not 0, Y: not 0 })
            return;
        Db.LogError("Null values in reference resolutions are not allowed!", this);
        Enabled = false;
    }

    protected override void Tick()
    {
        var desktop = DesktopViewManagerX.DesktopViewEnabled;
        if (desktop && MobileOnly)
        {
            Object.Scale = 1;
            return;
        }
        var room = Object.Parent!.Size;
        var fit = room / (desktop ? DesktopReferenceResolution : ReferenceResolution);
        var scale = Math.Min(fit.X, fit.Y);
        Object.Scale = scale;
        Object.SizeDelta = desktop ? DesktopMenuResolution
            : MaxWidth == MaxHeight ? room
            : MaxWidth ? ReferenceResolution with { X = room.X / scale }
            : ReferenceResolution with { Y = room.Y / scale };
    }
}
