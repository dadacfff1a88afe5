namespace Vineyard.Client.Menus;

/// <summary>A cloud that crosses its parent from right to left, again and again. It begins where it was put.</summary>
public sealed class CloudScroller(SceneObject cloud)
{
    const float Duration = 90, Room = 200;

    readonly float start = cloud.AnchoredPosition.X;

    public void Drift(float time)
    {
        var way = cloud.Parent!.Width + 2 * Room;
        cloud.AnchoredPosition = cloud.AnchoredPosition with { X = (start + Room + (1 - time / Duration % 1) * way) % way - Room };
    }
}
