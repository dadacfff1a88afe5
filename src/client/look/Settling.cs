namespace Vineyard.Client.Look;

/// <summary>Keeps the pointer from rows that have moved, until the player can have seen it: a click on its way was meant for what lay there before.</summary>
public sealed class Settling(SceneObject rows, Shape guard) : Component
{
    public const float Glance = 0.4f;

    readonly Dictionary<string, float> places = [];
    double until;

    /// <summary>All rows have made way for others.</summary>
    public void Begin() => until = Stage.Clock.Time + Glance;

    protected override void OnEnable()
    {
        places.Clear();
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
        var shown = rows.Children.Where(row => row.Active);
        if (shown.Any(row => places.TryGetValue(row.Name, out var place) && place != row.AnchoredPosition.Y))
            Begin();
        places.Clear();
        foreach (var row in shown)
            places[row.Name] = row.AnchoredPosition.Y;
        guard.CatchesPointer = Stage.Clock.Time < until;
    }
}
