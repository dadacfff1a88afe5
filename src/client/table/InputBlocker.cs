namespace Vineyard.Client.Table;

/// <summary>Takes all clicks while something moves, but for those that hurry it up or lead out of the game.</summary>
public sealed class InputBlocker(params IReadOnlyList<SceneObject> holes) : Graphic
{
    /// <summary>What is open for the player's own business, such as the game's menu, has its own veil and goes on working.</summary>
    public required Func<bool> Yields { private get; init; }

    /// <summary>Holes that come and go.</summary>
    public Func<IEnumerable<SceneObject?>> Bares { private get; init; } = () => [];

    public bool Up { get; set; }
    public bool Blocks => Up && !Yields();

    protected override void Draw(Painter painter) { }
    protected override SkiaSharp.SKRect Bounds(Vector2 size) => SkiaSharp.SKRect.Empty;

    protected override bool Hit(Vector2 point, Vector2 size) =>
        Blocks && !holes.Concat(Bares()).Any(hole => hole is { ActiveInTree: true } && hole.Contains(new(point.X, size.Y - point.Y)));
}
