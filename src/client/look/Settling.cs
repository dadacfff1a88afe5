namespace Vineyard.Client.Look;

/// <summary>
/// Lies over a list, and keeps the pointer from rows that have come or moved, until the player can have seen it: a click on its way was meant for
/// what lay there before.
/// </summary>
public sealed class Settling(SceneObject rows) : Graphic
{
    /// <summary>Where each row lies, and since when.</summary>
    Dictionary<string, (float Place, double Since)> seen = [];
    int version;
    bool anew;

    /// <summary>All rows have made way for others.</summary>
    public void Begin() => anew = true;

    protected override void Draw(Painter painter) { }
    protected override SkiaSharp.SKRect Bounds(Vector2 size) => SkiaSharp.SKRect.Empty;

    protected override bool Hit(Vector2 point, Vector2 size)
    {
        var place = Object.Corner(point.X / size.X, 1 - point.Y / size.Y);
        return rows.Children.Any(row => row.Active && seen.TryGetValue(row.Name, out var last)
            && Stage.Clock.Time < last.Since + Times.Glance && row.Contains(place));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        seen.Clear();
        version = -1;
        Run(Watch());

        IEnumerator<Wait> Watch()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;       // the rows lie where they will be seen
                if (anew || version != rows.Version)
                    Look();
            }
        }
    }

    void Look()
    {
        var (before, foot) = (seen, seen.Values.Select(row => row.Place).DefaultIfEmpty(float.PositiveInfinity).Min());
        seen = [];
        foreach (var row in rows.Children.Where(row => row.Active))
        {
            var place = row.AnchoredPosition.Y;
            var stays = before.TryGetValue(row.Name, out var last) ? last.Place == place : place < foot;      // nothing lay below the last
            seen[row.Name] = (place, stays && !anew ? last.Since : Stage.Clock.Time);
        }
        (version, anew) = (rows.Version, false);
    }
}

public static class Arrivals
{
    /// <summary>What has just come to where something else was pressed takes no click until the player can have seen it.</summary>
    public static void RestForAGlance(this SceneObject o) => o.GetOrAdd<CanvasGroup>().RestsUntil = o.Stage!.Clock.Time + Times.Glance;
}
