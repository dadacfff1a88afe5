namespace Vineyard.Client.Toolkit;

/// <summary>Keeps a piece at its height and depth beside the interface on screens of every shape.</summary>
public sealed class ScaleAxisHelper(float baseYPosition = -305, float baseZPosition = -258) : Component
{
    const float Widest = 1.77f;

    protected override void Tick() => Object.LocalPosition = PlaceFor(Object.LocalPosition.X, Stage.Screen.Width / Stage.Screen.Height);

    public Vector3 PlaceFor(float x, float ratio)
    {
        ratio = Math.Min(Widest, ratio);
        return new(x, baseYPosition + 50 * ratio, baseZPosition / ratio);
    }
}

/// <summary>Puts a piece of the scene at a height of the interface, counted in its units from the bottom.</summary>
public sealed class AnchorToUIHeight(float yAnchorPoint) : Component
{
    protected override void Start() => Anchor();

    public void Anchor() => Object.Position = Object.Position with { Y = Camera.Main.HeightAt(yAnchorPoint / Stage.Screen.Height) };
}

/// <summary>Shows an element only from its front.</summary>
public sealed class OneSidedFadeGroup : Component
{
    protected override void Tick()
    {
        var forward = Vector3.UnitZ;
        for (var o = Object; o != null; o = o.Parent) forward = Vector3.Transform(forward, o.LocalRotation);
        Object.GetOrAdd<CanvasGroup>().Opacity = Vector3.Dot(Object.Position - Camera.Main.Position, forward) > 0 ? 1 : 0;
    }
}
