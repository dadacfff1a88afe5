namespace Vineyard.Client.Toolkit;

public static class TransformExtensions
{
    public static SceneObject DestroyAllChildren(this SceneObject o)
    {
        foreach (var child in o.Children.ToArray())
            child.Destroy();
        return o;
    }

    /// <summary>Destroys the objects below that carry a component of the kind, such as the rows of a list. Hidden ones, like templates, stay.</summary>
    public static SceneObject DestroyAllChildren<T>(this SceneObject o) where T : Component
    {
        foreach (var component in o.AllBelow<T>().ToList())
            if (component.Object != o)
                component.Object.Destroy();
        return o;
    }
}
