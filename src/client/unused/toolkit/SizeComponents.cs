namespace Vineyard.Client.Toolkit;

/// <summary>Gives an element its parent's height and shrinks it in parents that are lower than it was made for.</summary>
public sealed class UIScaling(SceneObject parent) : Component
{
    const float DesignHeight = 550;

    protected override void Tick()
    {
        Object.Scale = Math.Min(1, parent.Height / DesignHeight);
        Object.SizeDelta = Object.SizeDelta with { Y = Math.Max(DesignHeight, parent.Height) };
    }
}

/// <summary>Scales an element until one of its sides has a length in its parent.</summary>
public sealed class ScaleToSize(ScaleToSize.Mode mode, float size) : Component
{
    public enum Mode { Width, Height }

    protected override void OnSizeChanged() => SetSize(mode, size);

    public void SetSize(Mode newMode, float newSize)
    {
        (mode, size) = (newMode, newSize);
        var own = mode == Mode.Width ? Object.Width : Object.Height;
        if (own > 0)
            Object.Scale = size / own;
    }
}

/// <summary>Gives an element the share of the screen that it was designed with, or all of it.</summary>
public sealed class SizeAdapter(Vector2 startSize, Vector2 startScreen, UISizeHelper.Fittype fittype = default) : Component
{
    protected override void Start() => UISizeHelper.AdaptSize(Object.GetOrAdd<LayoutElement>(), fittype, startSize, startScreen);
}

/// <summary>Gives the cells of a grid the share of the screen that they were designed with.</summary>
public sealed class GridLayoutSizeAdapter(Vector2 startSize, Vector2 startScreen) : Component
{
    protected override void Start() => Object.Get<Grid>()!.CellSize = startSize / startScreen * Stage.Screen.Size;
}

/// <summary>Makes the cells of a grid square, so large that a number of them fills its width.</summary>
public sealed class GridCellSizeResize : Component
{
    public int CellAmount { get; init; } = 2;
    /// <summary>What each cell leaves free.</summary>
    public int PixelAdjust { get; init; } = 5;
    /// <summary>Fewer children than that number get larger cells.</summary>
    public bool DoMaxSize { get; init; }

    protected override void Start() => Resize();

    /// <summary>The largest that a cell can get.</summary>
    public Vector2 GetMaxSize() => CellFor(DoMaxSize ? 1 : CellAmount);

    public void Resize() => Object.Get<Grid>()!.CellSize = CellFor(DoMaxSize ? Math.Min(CellAmount, Object.Children.Count) : CellAmount);

    Vector2 CellFor(int cells) => new(MathF.Round(Object.Width / Math.Max(1, cells) - PixelAdjust));
}
