namespace Vineyard.Client.Look;

/// <summary>What the game's panels are cut from.</summary>
public static class Paper
{
    static readonly Picture Grain = Pictures.Get("grain");

    /// <summary>A sheet that lies over the scene: dialogs, lists, options.</summary>
    public static Shape AddSheet(this IElement parent, string name) => parent.AddPaper(name, Radius.Sheet, Shadows.Sheet);

    /// <summary>A small panel that belongs to the screen.</summary>
    public static Shape AddPanel(this IElement parent, string name) => parent.AddPaper(name, Radius.Panel, Shadows.Panel);

    /// <summary>A place for one thing on a sheet. Sheets don't lie on sheets.</summary>
    public static Shape AddPlate(this IElement parent, string name) => parent.AddShape(name, Palette.Plate).With(plate => plate.Radius = Radius.Plate);

    /// <summary>Covers a shape with the grain of paper. It never scales with what it lies on.</summary>
    public static Shape Grained(this Shape shape, float opacity = 0.5f)
    {
        (shape.Pattern, shape.PatternOpacity) = (Grain, opacity);
        return shape;
    }

    static Shape AddPaper(this IElement parent, string name, float radius, System.Collections.Immutable.ImmutableArray<Shadow> shadows) =>
        parent.AddShape(name, Palette.Panel).Grained().With(paper => (paper.Radius, paper.Shadows) = (radius, shadows));
}
