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
