/*
 * Copies chosen traits of its element to a list of followers. Each trait has a switch of its own,
 * off by default. Activity is passed on when this component is enabled or disabled, the other
 * traits at the end of a frame.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>Has other elements, wherever they hang, follow this one.</summary>
public sealed class UIConstraint(params IReadOnlyList<SceneObject> children) : Component
{
    /// <summary>The followers are active when this element is.</summary>
    public bool Activity { get; init; }
    public bool Position { get; init; }
    public bool Size { get; init; }
    public bool Rotation { get; init; }
    public bool Scale { get; init; }
    /// <summary>The followers get the opacity with which this element is drawn.</summary>
    public bool Alpha { get; init; }

    /// <summary>
    /// Filtered anew at each use, so a follower that is destroyed later simply drops out.
    /// </summary>
    IEnumerable<SceneObject> Followers => children.Where(child => child.Exists());

    protected override void OnEnable() => UpdateActivity(true);
    protected override void OnDisable() => UpdateActivity(false);

    protected override void EndOfFrame()
    {
        foreach (var follower in Followers)
        {
            // A follower that is this element or holds it would change the very values being
            // copied. It is refused even with all switches off.
            if (Object.IsSameOrBelow(follower))
                throw new InvalidOperationException("Child can not be a parent of its UIConstraint");
            if (Size)
                follower.Resize(Object.Size);
            if (Scale)
                follower.WorldScale = Object.WorldScale;
            if (Rotation)
                follower.WorldAngle = Object.WorldAngle;
            if (Position)
                follower.Position = Object.Position;
            // A follower without a CanvasGroup keeps its opacity; none is added.
            if (Alpha && follower.Get<CanvasGroup>() is { } group)
                group.Opacity = CanvasGroup.OpacityOf(Object);
        }
    }

    void UpdateActivity(bool active)
    {
        if (!Activity)
            return;
        foreach (var follower in Followers)
            follower.Active = active;
    }
}
