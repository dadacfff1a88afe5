namespace Vineyard.Scene;

/// <summary>Draws a stage again and again into the same pixels, and only where it looks different from the last time.</summary>
public sealed class Renderer(Stage stage)
{
    const int MostAreas = 8;

    readonly List<SKRectI> areas = [];
    DisplayList shown = new(), next = new();
    Vector2 size;
    Color background;

    /// <summary>Draws what has changed, or all when the pixels hold no earlier frame, and tells the areas drawn.</summary>
    public IReadOnlyList<SKRectI> Draw(SKCanvas canvas, bool all = false)
    {
        stage.Changed = false;
        next.Fill(stage);
        var before = shown.Items;
        var now = next.Items;
        areas.Clear();
        all |= size != stage.Screen.Pixels || background != stage.Background;
        (size, background) = (stage.Screen.Pixels, stage.Background);
        Compare(before, now);
        if (all)
        {
            areas.Clear();
            areas.Add(SKRectI.Create((int)size.X, (int)size.Y));
        }
        foreach (var area in areas) Painter.DrawArea(canvas, next, area, background.ToSkia());

        // What has moved comes to rest one frame later, and is then drawn sharp.
        foreach (ref var item in now) stage.Changed |= item.Moving;
        (shown, next) = (next, shown);
        return areas;
    }

    /// <summary>Finds where two frames differ. Things that came or went are those between the equal ends of both.</summary>
    void Compare(Span<Item> before, Span<Item> now)
    {
        var (start, end) = (0, 0);
        var shorter = Math.Min(before.Length, now.Length);
        for (; start < shorter && before[start].What == now[start].What; start++) CompareItem(before[start], ref now[start]);
        for (; end < shorter - start && before[^(end + 1)].What == now[^(end + 1)].What; end++) CompareItem(before[^(end + 1)], ref now[^(end + 1)]);
        foreach (ref var gone in before[start..^end]) Spoil(gone.Area);
        foreach (ref var come in now[start..^end]) Spoil(come.Area);
    }

    void CompareItem(in Item before, ref Item now)
    {
        now.Moving = before.Matrix != now.Matrix;
        if (now.LooksLike(before)) return;
        Spoil(before.Area);
        Spoil(now.Area);
    }

    /// <summary>Adds an area, joined with those that it touches; many small ones cost more than one large.</summary>
    void Spoil(SKRectI area)
    {
        area.Intersect(SKRectI.Create((int)size.X, (int)size.Y));
        if (area.IsEmpty) return;
        for (var i = areas.Count - 1; i >= 0; i--)
        {
            if (!areas[i].IntersectsWith(area)) continue;
            if (areas[i].Contains(area)) return;
            area.Union(areas[i]);
            areas.RemoveAt(i);
            i = areas.Count;
        }
        areas.Add(area);
        if (areas.Count <= MostAreas) return;

        var (a, b, least) = (0, 1, long.MaxValue);
        for (var i = 0; i < areas.Count; i++)
            for (var j = i + 1; j < areas.Count; j++)
            {
                var waste = Pixels(SKRectI.Union(areas[i], areas[j])) - Pixels(areas[i]) - Pixels(areas[j]);
                if (waste < least) (a, b, least) = (i, j, waste);
            }
        var joined = SKRectI.Union(areas[a], areas[b]);
        areas.RemoveAt(b);
        areas.RemoveAt(a);
        Spoil(joined);
    }

    static long Pixels(SKRectI area) => (long)area.Width * area.Height;
}
