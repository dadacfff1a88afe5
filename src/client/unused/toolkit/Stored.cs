namespace Vineyard.Client.Toolkit;

/// <summary>A list as a part of something that is stored.</summary>
public sealed class SerializableList<T>
{
    public List<T> list = [];

    public int Count => list.Count;
    public T this[int index] { get => list[index]; set => list[index] = value; }
}

/// <inheritdoc cref="SerializableList{T}"/>
public sealed class SerializableArray<T>
{
    public T[] array = [];

    public int Length => array.Length;
    public T this[int index] { get => array[index]; set => array[index] = value; }
}

/// <summary>A row of a table of scene objects.</summary>
public sealed class SceneObjectArray
{
    public SceneObject[] Array = [];
}

/// <summary>A component's neighbour on the same object, looked up once it is asked for and found.</summary>
public sealed class ComponentBuffer<C>(Component parent) where C : Component
{
    C? found;

    public C? Component => found ??= parent.Object.Get<C>();
    public C? Get() => Component;
}
