namespace Vineyard.Scene;

/// <summary>Draws a stage again and again into the same pixels, and only where it looks different from the last time.</summary>
public sealed class Renderer(Stage stage)
{
    const int MostAreas = 60;

    readonly List<SKRectI> areas = [];
    DisplayList shown = new(), next = new();
    Vector2 size;
    Color background;
    /// <summary>All has been drawn, and some of it will be sharper.</summary>
    bool settles;

    /// <summary>Frames follow each other, as in a window: what takes long may be made beside them, and come a little later.</summary>
    public bool Hurries { get; init; }

    /// <summary>Draws what has changed, or all when the pixels hold no earlier frame, and tells the areas drawn.</summary>
    public IReadOnlyList<SKRectI> Draw(SKSurface target, bool all = false)
    {
        stage.Changed = false;
        next.Fill(stage);
        var before = shown.Items;
        var now = next.Items;
        using var changed = new SKRegion();
        var resized = size != stage.Screen.Pixels;
        // Where a shape is cut its edges look a hair different, so a window that was drawn as a whole is drawn as a whole until all is sharp.
        all |= resized || settles || background != stage.Background;
        if (resized)
            Rasters.FitTo(stage.Screen.Pixels);
        (size, background) = (stage.Screen.Pixels, stage.Background);
        Compare(before, now, changed);
        if (all)
            changed.SetRect(SKRectI.Create((int)size.X, (int)size.Y));

        areas.Clear();
        using (var each = changed.CreateRectIterator())
            while (each.Next(out var area))
                areas.Add(area);
        if (areas.Count > MostAreas)
        {
            changed.SetRect(changed.Bounds);
            areas.Clear();
            areas.Add(changed.Bounds);
        }
        var awaits = areas.Count > 0 && Painter.DrawChanges(target, next, changed, areas, background.ToSkia(), Hurries);
        settles = all && awaits || resized && before.Length > 0;

        foreach (ref var item in now)
            stage.Changed |= item.Rough;
        (shown, next) = (next, shown);
        return areas;
    }

    /// <summary>Finds where two frames differ. Things that came or went are those between the equal ends of both.</summary>
    void Compare(Span<Item> before, Span<Item> now, SKRegion changed)
    {
        var (start, end) = (0, 0);
        var shorter = Math.Min(before.Length, now.Length);
        for (; start < shorter && before[start].What == now[start].What; start++)
            CompareItem(before[start], ref now[start], changed);
        for (; end < shorter - start && before[^(end + 1)].What == now[^(end + 1)].What; end++)
            CompareItem(before[^(end + 1)], ref now[^(end + 1)], changed);
        foreach (ref var gone in before[start..^end])
            Spoil(gone.Area, changed);
        foreach (ref var come in now[start..^end])
        {
            come.Unseen = true;
            Spoil(come.Area, changed);
        }
    }

    void CompareItem(in Item before, ref Item now, SKRegion changed)
    {
        (now.Moving, now.Unseen) = (before.Matrix != now.Matrix, before.Unseen);
        if (now.LooksLike(before) && !before.Rough)
            return;
        Spoil(before.Area, changed);
        Spoil(now.Area, changed);
    }

    void Spoil(SKRectI area, SKRegion changed)
    {
        area.Intersect(SKRectI.Create((int)size.X, (int)size.Y));
        if (!area.IsEmpty)
            changed.Op(area, SKRegionOperation.Union);
    }
}
