namespace Vineyard.Client.Toolkit;

/// <summary>A part of a view that is rebuilt when what it shows has changed, and otherwise costs a comparison.</summary>
public sealed class Redrawn<T>(SceneObject area, Action<SceneObject, T> build) : IElement
{
    (bool Built, T State) shown;

    public SceneObject Object => area;

    public void Show(T state)
    {
        if (shown.Built && EqualityComparer<T>.Default.Equals(shown.State, state))
            return;
        shown = (true, state);
        area.DestroyAllChildren();
        build(area, state);
    }
}
