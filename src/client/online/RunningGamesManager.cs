using Vineyard.Client.Menus;

namespace Vineyard.Client.Online;

/// <summary>The signs beside the running games: each shows one kind, and counts its games and those that wait for the player.</summary>
public sealed class RunningGamesManager : Component
{
    /// <summary>In the order of <see cref="GamesFilter"/>.</summary>
    public required IReadOnlyList<Sign> Signs { private get; init; }

    public GamesFilter Chosen { get; private set; }
    public Sign Open => Signs[(int)Chosen];

    /// <summary>Opens a sign without remembering it. A number that is none opens the saved games.</summary>
    public void Show(GamesFilter filter)
    {
        Chosen = Enum.IsDefined(filter) ? filter : GamesFilter.Local;
        Open.SetWithoutEvent(true);
    }

    public void Choose(GamesFilter filter)
    {
        Show(filter);
        Preferences.RunningGamesFilter.Value = (int)filter;
        OnlinePlayManager.Instance.FilterChosen();
    }

    public void UpdateCounters(List<ListEntry> entries, Guid user)
    {
        foreach (var filter in Enum.GetValues<GamesFilter>())
        {
            var counted = entries.FindAll(entry => entry.CountedUnder(user) == filter);
            Signs[(int)filter].ShowCount(counted.Count, counted.Count(entry => entry.WaitsFor(user)));
        }
    }
}
