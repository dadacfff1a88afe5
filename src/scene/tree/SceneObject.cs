using System.Diagnostics.CodeAnalysis;

namespace Vineyard.Scene;

/// <summary>What has a place in the tree: a scene object, or a component through its object.</summary>
public interface IElement
{
    SceneObject Object { get; }
}

/// <summary>A node of the scene's tree: a named rectangle with components and children. Later siblings are drawn over earlier ones.</summary>
public sealed partial class SceneObject : IElement
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool active = true;

    public SceneObject(string name = "Object") => Name = name;

    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;
    /// <summary>The stage on which the object stands, if it does.</summary>
    public Stage? Stage { get; private set; }
    public bool Destroyed { get; private set; }
    internal List<SceneObject> ChildList => children;
    internal List<Component> ComponentList => components;
    SceneObject IElement.Object => this;

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            Stage?.MainThread.Assert();
            active = value;
            UpdateActivity();
            Parent?.TouchLayout();
        }
    }

    /// <summary>Active itself, as are all its parents, on a stage.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>The names from the root down, joined with "/".</summary>
    public string Path => Parent == null ? Name : Parent.Path + "/" + Name;

    /// <summary>The place among the siblings, which is the order of drawing.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.TouchLayout();
        }
    }

    public void BringToFront() => SiblingIndex = int.MaxValue;
    public void SendToBack() => SiblingIndex = 0;

    /// <summary>Moves the object under another parent, as its last child; with <paramref name="keepPlace"/> it stays where it is seen.</summary>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (Parent == parent || Destroyed)
            return;
        (Stage ?? parent?.Stage)?.MainThread.Assert();
        if (parent is { Destroyed: true })
            throw new InvalidOperationException($"{parent} is destroyed");
        if (parent != null && parent.IsSameOrBelow(this))
            throw new InvalidOperationException($"{parent} lies below {this}");

        var place = keepPlace ? (Position, WorldAngle, WorldScale) : default;
        Parent?.children.Remove(this);
        Parent?.TouchLayout();
        Parent = parent;
        parent?.children.Add(this);
        if (keepPlace)
            (Position, WorldAngle, WorldScale) = place;
        EnterStage(parent?.Stage);
        UpdateActivity();
        parent?.TouchLayout();
    }

    /// <summary>Adds a child. What <paramref name="build"/> puts into it is complete before any of it wakes.</summary>
    public SceneObject Add(string name, Action<SceneObject>? build = null)
    {
        var child = new SceneObject(name);
        build?.Invoke(child);
        child.SetParent(this);
        return child;
    }

    public T Add<T>(T component) where T : Component
    {
        if (Destroyed)
            throw new InvalidOperationException($"{this} is destroyed");
        Stage?.MainThread.Assert();
        component.Attach(this);
        components.Add(component);
        TouchLayout();
        component.UpdateLife();
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>The first component of the kind on this object. The kind may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest component of the kind on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var o = this; o != null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The first component of the kind on this object or below it, inactive ones included.</summary>
    public T? GetBelow<T>() where T : class => AllBelow<T>(includeInactive: true).FirstOrDefault();

    /// <summary>All components of the kind on this object and below it, in drawing order.</summary>
    public IEnumerable<T> AllBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInTree)
            yield break;
        foreach (var component in components.ToArray())
            if (component is T found)
                yield return found;
        foreach (var child in children.ToArray())
            foreach (var found in child.AllBelow<T>(includeInactive))
                yield return found;
    }

    /// <summary>The first object of the name below this one, inactive ones included. "Panel/Yes" finds "Yes" somewhere below "Panel".</summary>
    public SceneObject? Find(string name)
    {
        var slash = name.IndexOf('/');
        if (slash >= 0)
            return Below().Where(o => o.Name == name[..slash]).Select(o => o.Find(name[(slash + 1)..])).FirstOrDefault(o => o != null);
        return Below().FirstOrDefault(o => o.Name == name);
    }

    /// <summary>The component of the kind on the object of the name. It throws when there is none: screens find their parts once, at the start.</summary>
    public T Find<T>(string name) where T : class =>
        (Find(name) ?? throw new InvalidOperationException($"{Path} has no \"{name}\" below it")).Get<T>()
            ?? throw new InvalidOperationException($"\"{name}\" in {Path} has no {typeof(T).Name}");

    /// <summary>All objects below this one, in drawing order.</summary>
    public IEnumerable<SceneObject> Below()
    {
        foreach (var child in children.ToArray())
        {
            yield return child;
            foreach (var below in child.Below())
                yield return below;
        }
    }

    public bool IsSameOrBelow(SceneObject other)
    {
        for (var o = this; o != null; o = o.Parent)
            if (o == other)
                return true;
        return false;
    }

    /// <summary>Ends the object with all its components and children, at once. From now on it counts as absent.</summary>
    public void Destroy()
    {
        if (Destroyed)
            return;
        Stage?.MainThread.Assert();
        Destroyed = true;
        UpdateActivity();
        foreach (var child in children.ToArray())
            child.Destroy();
        foreach (var component in components.ToArray())
            component.End();
        Parent?.children.Remove(this);
        Parent?.TouchLayout();
        Parent = null;
        Stage = null;
    }

    public override string ToString() => Path + (Destroyed ? " (destroyed)" : "");

    internal void Remove(Component component)
    {
        components.Remove(component);
        TouchLayout();
    }

    /// <summary>Makes this object the root of a stage.</summary>
    internal void BecomeRoot(Stage stage)
    {
        EnterStage(stage);
        UpdateActivity();
    }

    void EnterStage(Stage? stage)
    {
        if (Stage == stage)
            return;
        if (Stage != null && ActiveInTree)
            SetActiveInTree(false);
        Stage = stage;
        foreach (var child in children)
            child.EnterStage(stage);
    }

    void UpdateActivity()
    {
        var value = active && !Destroyed && Stage != null && (Parent?.ActiveInTree ?? Stage.Root == this);
        if (value != ActiveInTree)
            SetActiveInTree(value);
    }

    void SetActiveInTree(bool value)
    {
        ActiveInTree = value;
        TouchAbove();
        foreach (var component in components.ToArray())
        {
            if (ActiveInTree != value)
                return;      // a component has switched its own object
            component.UpdateLife();
        }
        foreach (var child in children.ToArray())
        {
            if (ActiveInTree != value)
                return;
            if (child.Parent == this)
                child.UpdateActivity();
        }
        if (!value)
            Stage?.Events.Forget(this);
    }
}

public static class ElementExtensions
{
    /// <summary>False for nothing and for what has been destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? o) => o is { Destroyed: false };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? c) => c is { Destroyed: false };
}
