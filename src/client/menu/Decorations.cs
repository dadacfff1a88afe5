namespace Vineyard.Client.Menus;

/// <summary>A cloud that crosses its parent from where it was put, again and again.</summary>
public sealed class CloudScroller(SceneObject cloud)
{
    const float Duration = 90, Room = 200;

    readonly float start = cloud.AnchoredPosition.X;

    public void Drift(float time)
    {
        var way = cloud.Parent!.Width + 2 * Room;
        cloud.AnchoredPosition = cloud.AnchoredPosition with { X = (start + Room + time / Duration * way) % way - Room };
    }
}

/// <summary>Keeps a hill at its height on a canvas that is higher or lower than the one it was drawn for.</summary>
public sealed class HillHelper(SceneObject canvas, float baseY, float baseCanvasHeight = 550) : Component
{
    protected override void Tick() => Object.AnchoredPosition = Object.AnchoredPosition with { Y = baseY * (2 * canvas.Height / baseCanvasHeight - 1) };
}
