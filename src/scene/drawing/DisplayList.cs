using System.Runtime.InteropServices;

namespace Vineyard.Scene;

/// <summary>A cut-off area with all cuts around it, in pixels.</summary>
sealed record Cut(Cut? Outer, Matrix3x2 Matrix, Vector2 Size, float Radius)
{
    public SKRect Area { get; } = SKRect.Intersect(DisplayList.Map(SKRect.Create(Size.X, Size.Y), Matrix), Outer?.Area ?? DisplayList.Everywhere);

    /// <summary>The cut is nothing but its area.</summary>
    public bool IsPlain { get; } = Radius == 0 && Matrix.M12 == 0 && Matrix.M21 == 0 && Outer is null or { IsPlain: true };

    /// <param name="canvas">What is cut.</param>
    /// <param name="origin">The pixel at the canvas's upper left.</param>
    public void Apply(SKCanvas canvas, SKPointI origin)
    {
        Outer?.Apply(canvas, origin);
        canvas.SetMatrix((Matrix * Matrix3x2.CreateTranslation(-origin.X, -origin.Y)).ToSkia());
        var area = SKRect.Create(Size.X, Size.Y);
        if (Radius > 0)
            canvas.ClipRoundRect(new(area, Radius), SKClipOperation.Intersect, true);
        else
            canvas.ClipRect(area, SKClipOperation.Intersect, !IsPlain);
    }
}

/// <summary>One thing to draw: a graphic, or a whole element that is kept as a picture.</summary>
struct Item
{
    public Component What;
    public Matrix3x2 Matrix;
    public Vector2 Size;
    public float Opacity;
    public Cut? Cut;
    public int Version;
    /// <summary>The pixels that it may touch.</summary>
    public SKRectI Area;
    /// <summary>It stands elsewhere than in the frame before.</summary>
    public bool Moving;
    /// <summary>It was drawn less sharp than it will be, because it moved or its picture is still being made. The next frame draws it again.</summary>
    public bool Rough;
    /// <summary>It has just come, and nothing of it has been drawn yet.</summary>
    public bool Unseen;

    public readonly bool LooksLike(in Item other) => Matrix == other.Matrix && Version == other.Version && Opacity == other.Opacity
        && Size == other.Size && Equals(Cut, other.Cut);
}

/// <summary>A tree as the row of things to draw, from back to front.</summary>
sealed class DisplayList
{
    public static readonly SKRect Everywhere = new(-1e6f, -1e6f, 1e6f, 1e6f);

    readonly List<Item> items = [];
    SceneObject? end;
    bool ended;
    SKRect window = Everywhere;

    public bool ListsHidden { get; init; }

    public Span<Item> Items => CollectionsMarshal.AsSpan(items);

    /// <summary>The pixels that all of it may touch.</summary>
    public SKRectI Area
    {
        get
        {
            var area = SKRectI.Empty;
            foreach (ref var item in Items)
                area = area.IsEmpty ? item.Area : SKRectI.Union(area, item.Area);
            return area;
        }
    }

    /// <summary>Lists what is seen of a stage.</summary>
    /// <param name="upTo">Only what lies behind this object.</param>
    public void Fill(Stage stage, SceneObject? upTo = null)
    {
        items.Clear();
        (end, ended, window) = (upTo, false, SKRect.Create(0.5f, 0.5f, stage.Screen.Pixels.X - 1, stage.Screen.Pixels.Y - 1));
        var scale = stage.Screen.Scale;
        Add(stage.Root, Vector2.Zero, Matrix3x2.CreateScale(scale), 1, new(null, Matrix3x2.Identity, stage.Screen.Pixels, 0));
    }

    /// <summary>Lists an object and all below it, active or not, in its own drawing space.</summary>
    public void FillWith(SceneObject o, in Matrix3x2 matrix)
    {
        items.Clear();
        AddInside(o, o.Size, matrix, 1, null, isTop: true);
    }

    public static SKRect Map(SKRect r, in Matrix3x2 m)
    {
        if (m.M12 == 0 && m.M21 == 0 && m.M11 > 0 && m.M22 > 0)
            return new(r.Left * m.M11 + m.M31, r.Top * m.M22 + m.M32, r.Right * m.M11 + m.M31, r.Bottom * m.M22 + m.M32);
        return m.ToSkia().MapRect(r);
    }

    void Add(SceneObject o, Vector2 parentSize, in Matrix3x2 outer, float opacity, Cut? cut)
    {
        ended |= o == end;
        if (ended || !o.Active && !ListsHidden)
            return;
        var matrix = o.Place(parentSize, out var size) * outer;
        AddInside(o, size, matrix, opacity, cut, isTop: false);
    }

    void AddInside(SceneObject o, Vector2 size, in Matrix3x2 matrix, float opacity, Cut? cut, bool isTop)
    {
        var (group, clip, once) = (default(CanvasGroup), default(Clip), default(DrawnOnce));
        foreach (var component in o.ComponentList)
        {
            if (!component.Enabled)
                continue;
            if (component is CanvasGroup g)
                group = g;
            else if (component is Clip c)
                clip = c;
            else if (component is DrawnOnce d)
                once = d;
        }
        if (group != null && !isTop && !ListsHidden)
            opacity = group.Opacity * (group.IgnoresParents ? 1 : opacity);
        if (once != null && !isTop)
        {
            if (opacity > 0)
                AddItem(once, o.Version, once.Bounds, size, matrix, opacity, cut);
            return;
        }
        if (opacity > 0)
            foreach (var component in o.ComponentList)
                if (component is Graphic { Enabled: true } graphic)
                    AddItem(graphic, o.OwnVersion, BoundsOf(graphic, size), size, matrix, opacity, cut);

        if (o.ChildList.Count == 0)
            return;
        if (clip != null)
            cut = new(cut, matrix, size, clip.Radius);
        foreach (var child in o.ChildList)
            Add(child, size, matrix, opacity, cut);
    }

    static SKRect BoundsOf(Graphic graphic, Vector2 size)
    {
        try
        {
            return graphic.Bounds(size);
        }
        catch (Exception e)
        {
            Log.Error(e, graphic);
            graphic.Enabled = false;        // it would fail again in every frame
            return SKRect.Empty;
        }
    }

    void AddItem(Component what, int version, SKRect bounds, Vector2 size, in Matrix3x2 matrix, float opacity, Cut? cut)
    {
        var area = Map(bounds, matrix);
        if (cut != null)
            area.Intersect(cut.Area);
        if (area.IsEmpty)
            return;
        if (opacity == 1 && what is Graphic { Opaque: true, Tint.A: 1 } && area.Contains(window))
            items.Clear();
        items.Add(new()
        {
            What = what, Version = version, Matrix = matrix, Size = size, Opacity = opacity, Cut = cut,
            Area = new((int)MathF.Floor(area.Left) - 1, (int)MathF.Floor(area.Top) - 1, (int)MathF.Ceiling(area.Right) + 1,
                (int)MathF.Ceiling(area.Bottom) + 1),
        });
    }
}
