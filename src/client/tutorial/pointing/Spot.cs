using SkiaSharp;

namespace Vineyard.Client.Tutorial;

/// <summary>Where an arrow stands beside what it points at. What is too small or too close for arrows gets a ring.</summary>
public enum Side { Left, Above, Right, Below, Around }

/// <summary>Something that a lesson talks about. It is looked for again each time, so that it is right in every window and layout.</summary>
public sealed record Spot(string Name, Func<IEnumerable<SceneObject?>> Elements, Side Side = Side.Left)
{
    /// <summary>For a mask without a hole.</summary>
    public static readonly Spot Nothing = new(nameof(Nothing), () => []);

    /// <summary>The part of the window that its elements take, counted from the upper left. None while they can't be seen.</summary>
    public SKRect? Area => Areas.ToList() is [_, ..] areas ? areas.Aggregate(SKRect.Union) : null;

    public IEnumerable<SKRect> Areas =>
        from element in Elements()
        where element is { ActiveInTree: true } && CanvasGroup.OpacityOf(element) > 0.05f
        select AreaOf(element);

    /// <summary>All elements of a name. With slashes in it, each name lies somewhere below the one before.</summary>
    public static Spot Find(string path, Side side = Side.Left) => new(path, () =>
        path.Split('/').Aggregate<string, IEnumerable<SceneObject>>(
            [Stage.Current.Root], (found, name) => found.SelectMany(o => Below(o, child => child.Name == name))), side);

    public static Spot Where(string name, Predicate<SceneObject> matches) => new(name, () => Below(Stage.Current.Root, matches));

    public static Spot operator +(Spot first, Spot second) =>
        new($"{first.Name} + {second.Name}", () => first.Elements().Concat(second.Elements()), first.Side);

    public Spot From(Side side) => this with { Side = side };

    static List<SceneObject> Below(SceneObject parent, Predicate<SceneObject> matches, List<SceneObject>? found = null)
    {
        found ??= [];
        for (var i = 0; i < parent.Children.Count; i++)
        {
            if (parent.Children[i] is not { ActiveInTree: true } child)
                continue;
            if (matches(child))
                found.Add(child);
            else
                Below(child, matches, found);
        }
        return found;
    }

    internal static SKRect AreaOf(SceneObject element)
    {
        var window = element.Stage!.Screen.Size;
        Vector2[] corners = [element.Corner(0, 0), element.Corner(0, 1), element.Corner(1, 0), element.Corner(1, 1)];
        var (low, high) = (Vector2.Max(corners.Aggregate(Vector2.Min), Vector2.Zero), Vector2.Min(corners.Aggregate(Vector2.Max), window));
        return new(low.X, window.Y - high.Y, high.X, window.Y - low.Y);
    }
}
