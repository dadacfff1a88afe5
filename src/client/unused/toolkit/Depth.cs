namespace Vineyard.Client.Toolkit;

/// <summary>Keeps a piece at its height and depth beside the interface on screens of every shape.</summary>
public sealed class ScaleAxisHelper(float baseYPosition = -305, float baseZPosition = -258) : Component
{
    const float Widest = 1.77f;

    protected override void Tick() => Object.LocalPosition = PlaceFor(Object.LocalPosition.X, Stage.Screen.Width / Stage.Screen.Height);

    public Vector3 PlaceFor(float x, float ratio)
    {
        ratio = Limited(ratio);
        return new(x, baseYPosition + 50 * ratio, baseZPosition / ratio);
    }

    /// <summary>Wider screens count as the widest that the scene is made for.</summary>
    internal static float Limited(float ratio) => Math.Min(Widest, ratio);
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
        for (var o = Object; o != null; o = o.Parent)
            forward = Vector3.Transform(forward, o.LocalRotation);
        Object.GetOrAdd<CanvasGroup>().Opacity = Vector3.Dot(Object.Position - Camera.Main.Position, forward) > 0 ? 1 : 0;
    }
}

/// <summary>Gives a sheet in the scene the shape of the screen, and the scale at which it covers it.</summary>
public sealed class FullScreenUI(float scaleValue = 2.8f) : Component
{
    protected override void Tick()
    {
        var screen = Stage.Screen;
        Object.SizeDelta = Object.SizeDelta with { Y = Math.Max(9 / 16f, screen.Height / screen.Width) * Object.SizeDelta.X };
        Object.Scale = ScaleAxisHelper.Limited(screen.Width / screen.Height) / scaleValue;
    }
}

/// <summary>Enlarges a layer of such a sheet by what its depth takes from it.</summary>
public sealed class FullScreenUILayer(float scaleValue = 0.573f) : Component
{
    const float SheetWidth = 979;

    protected override void Tick()
    {
        var offset = ScaleAxisHelper.Limited(Stage.Screen.Width / Stage.Screen.Height) * scaleValue * Object.LocalPosition.Z;
        Object.Scale = (2 * offset + SheetWidth) / SheetWidth;
    }
}
