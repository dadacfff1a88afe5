namespace Vineyard.Client.Table;

/// <summary>What may come while something lies over the table.</summary>
[Flags]
public enum Arrival
{
    /// <summary>Every view is redrawn, as before each decision of a computer.</summary>
    Refresh = 1,
    /// <summary>A move is shown.</summary>
    Move = 2,
    /// <summary>A worker arrives on a structure, which may be one of the plan.</summary>
    MoveOnPlan = 4,
    /// <summary>A decision is put before the person at the screen, or comes back after a look at the board.</summary>
    Question = 8,
    /// <summary>Another view opens where the board is.</summary>
    Sheet = 16,
    /// <summary>Another view opens over everything, also over a decision.</summary>
    View = 32,
    /// <summary>All that comes while a game runs.</summary>
    Running = Refresh | Move | MoveOnPlan | Question | Sheet | View,

    End = 64,
    /// <summary>Another game, or the same one at another moment.</summary>
    Restart = 128,
}

/// <summary>Knows what can lie over the table, and closes it when something comes that it doesn't bear.</summary>
public sealed class OverTable : qvSceneSingleton<OverTable>
{
    readonly List<(object View, Action Close, Arrival Bears)> views = [];

    /// <param name="close">Does nothing while the view is closed.</param>
    public void Enter(object view, Action close, Arrival bears = 0) => views.Add((view, close, bears));

    /// <param name="newcomer">The view that comes.</param>
    public void MakeWay(Arrival arrival, object? newcomer = null)
    {
        foreach (var (view, close, bears) in views)
            if (view != newcomer && !bears.HasFlag(arrival))
                close();
    }
}
