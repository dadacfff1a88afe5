namespace Vineyard.Client.Look;

/// <summary>
/// Keeps the pointer from rows that have come or moved, until the player can have seen it: a click on its way was meant for what lay there before.
/// </summary>
public sealed class Settling(SceneObject rows) : Component
{
    public const float Glance = 0.4f;

    /// <summary>Where each row lies, and since when.</summary>
    Dictionary<string, (float Place, double Since)> seen = [];

    /// <summary>All rows have made way for others.</summary>
    public void Begin() => seen = seen.ToDictionary(row => row.Key, _ => (float.NaN, 0.0));

    protected override void OnEnable()
    {
        seen.Clear();
        Run(Watch());

        IEnumerator<Wait> Watch()
        {
            while (true)
            {
                yield return Wait.EndOfFrame;       // the rows lie where they will be seen
                Look();
            }
        }
    }

    void Look()
    {
        var (now, opening) = (Stage.Clock.Time, seen.Count == 0);
        var before = seen;
        seen = [];
        foreach (var row in rows.Children.Where(row => row.Active))
        {
            var place = row.AnchoredPosition.Y;
            var since = opening ? now - Glance : before.TryGetValue(row.Name, out var last) && last.Place == place ? last.Since : now;
            seen[row.Name] = (place, since);
            if (now < since + Glance || row.Get<CanvasGroup>() != null)
                row.GetOrAdd<CanvasGroup>().BlocksPointer = now >= since + Glance;
        }
    }
}
