namespace Vineyard.Scene;

/// <summary>How the canvas follows a window of another shape than the reference: shows all of it, or goes by one side.</summary>
public enum CanvasMatch { Expand, Shrink, WidthOrHeight }

/// <summary>
/// The window as the scene sees it. Everything in the scene is measured in canvas units; the reference size says how many
/// fit in the window, <see cref="Scale"/> how many pixels one is.
/// </summary>
public sealed class Screen
{
    readonly Stage stage;
    Vector2 pixels = new(1280, 720), reference = new(1280, 720);
    CanvasMatch match;
    float matchFactor;

    internal Screen(Stage stage)
    {
        this.stage = stage;
        Fit();
    }

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 Pixels
    {
        get => pixels;
        set
        {
            pixels = Vector2.Max(value, Vector2.One);
            Fit();
        }
    }

    /// <summary>The size in canvas units that the screens are made for.</summary>
    public Vector2 Reference
    {
        get => reference;
        set
        {
            reference = value;
            Fit();
        }
    }
    public CanvasMatch Match
    {
        get => match;
        set
        {
            match = value;
            Fit();
        }
    }
    /// <summary>With <see cref="CanvasMatch.WidthOrHeight"/>: 0 follows the width, 1 the height.</summary>
    public float MatchFactor
    {
        get => matchFactor;
        set
        {
            matchFactor = value;
            Fit();
        }
    }

    /// <summary>Size of the canvas in its own units.</summary>
    public Vector2 Size { get; private set; }
    public float Width => Size.X;
    public float Height => Size.Y;
    /// <summary>Pixels for one canvas unit.</summary>
    public float Scale { get; private set; }
    /// <summary>Pixels for one inch.</summary>
    public float Dpi { get; set; } = 96;
    /// <summary>A desktop window has no notches: all of it is safe.</summary>
    public (Vector2 Min, Vector2 Max) SafeArea => (Vector2.Zero, Size);

    /// <summary>From pixels that count down from the upper left to the canvas.</summary>
    public Vector2 FromPixels(float x, float y) => new(x / Scale, Size.Y - y / Scale);
    /// <summary>From the canvas to pixels that count down from the upper left.</summary>
    public Vector2 ToPixels(Vector2 point) => new(point.X * Scale, (Size.Y - point.Y) * Scale);

    void Fit()
    {
        var ratio = pixels / reference;
        Scale = match switch
        {
            CanvasMatch.Expand => Math.Min(ratio.X, ratio.Y),
            CanvasMatch.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), matchFactor)),
        };
        Size = pixels / Scale;
        stage.Root.SizeDelta = Size;
        stage.Root.TouchLayout();
    }
}
