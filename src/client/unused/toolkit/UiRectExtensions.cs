namespace Vineyard.Client.Toolkit;

public static class UiRectExtensions
{
    /// <summary>A routine that waits until the frame is laid out and then tells the size that the content wants.</summary>
    public static IEnumerator<Wait> RebuildLayoutRoutine(this SceneObject rect, Action<Vector2>? callback = null)
    {
        yield return Wait.EndOfFrame;
        Layout.Rebuild(rect);
        callback?.Invoke(Layout.PreferredSize(rect));
    }

    /// <summary>The same, as a layout arranges everything below it too.</summary>
    public static IEnumerator<Wait> RebuildLayoutCompletelyRoutine(this SceneObject rect, Action<Vector2>? callback = null) =>
        rect.RebuildLayoutRoutine(callback);

    /// <summary>Moves an element so that it lies inside another one.</summary>
    public static void BoundInBox(this SceneObject rect, SceneObject box)
    {
        var at = rect.Position;
        var min = new Vector3(box.Corner(0, 0) - rect.Corner(0, 0), 0) + at;
        var max = new Vector3(box.Corner(1, 1) - rect.Corner(1, 1), 0) + at;
        rect.Position = at.Clamp(min, max);
    }
}

/// <summary>Lays out its object anew at the end of the frame in which it appears.</summary>
public sealed class AutoLayoutRebuilder : Component
{
    protected override void OnEnable() => Rebuild();

    public void Rebuild() => Stage.Run(RebuildRoutine());

    IEnumerator<Wait> RebuildRoutine() => Object.RebuildLayoutRoutine();
}
