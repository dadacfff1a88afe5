namespace Vineyard.Client.Online;

/// <summary>The strips of the running games. Each is empty paper until it comes near the window, so that a long list costs no more than a short one.</summary>
public sealed class RunningGamesList(ScrollView view) : Component
{
    const int FilledInAFrame = 3;
    const float Ahead = 2 * Strips.Height;

    List<(ListEntry Entry, SceneObject Place)> rows = [];
    int? wanted;

    /// <summary>Draws the strip of a game.</summary>
    public Action<SceneObject, GameEntry> AddGame { private get; set; } = (place, game) => place.AddRunningGame(game);

    KeyboardPanel Keys => Object.GetAbove<KeyboardPanel>()!;

    /// <summary>Strips that show the same as before stay as they are, and keep the focus. One that goes hands it on to what it has become, or to the next.</summary>
    public void Show(IReadOnlyList<ListEntry> entries)
    {
        var held = rows.FindIndex(row => Keys.Focus?.IsSameOrBelow(row.Place) == true);
        var holder = held < 0 ? default : rows[held];
        var before = rows.ToLookup(row => row.Entry, row => row.Place);
        rows = [.. entries.Distinct().Select(entry => (entry, before[entry].FirstOrDefault() ?? AddPlace(entry)))];
        foreach (var gone in view.Content.Children.Except(rows.Select(row => row.Place)).ToList())
            gone.Destroy();
        foreach (var (_, place) in rows)
            place.BringToFront();
        if (held >= 0 && holder.Place.Destroyed)
            SelectGame(GetIndex(holder.Entry.Id) is >= 0 and var again ? again : held);
    }

    /// <summary>Other strips have come without a press of the player's.</summary>
    public void Settle() => view.Object.Find<Settling>("Settling").Begin();

    public void ScrollToTop() => (view.VerticalPosition, wanted) = (1, null);

    /// <summary>Where a game stands among the strips, or -1.</summary>
    public int GetIndex(Guid gameId) => rows.FindIndex(row => row.Entry.Id == gameId);

    /// <summary>
    /// Gives a strip the focus of keys and gamepad, as soon as it is there. Beyond the list that is the first one. Where a press would answer an
    /// invitation, it rests on the open sign.
    /// </summary>
    public void SelectGame(int index) => wanted = InputTypeHelper.UsesKeys ? index : null;

    protected override void EndOfFrame()
    {
        FillWhatIsNear();
        if (wanted is not { } index || rows.Count == 0)
            return;
        var pills = rows[index < rows.Count ? index : 0].Place.AllBelow<ControllerSelectable>().ToList();
        if (pills.Count == 0)
            return;
        var harmless = pills.Find(pill => pill.Object.Get<Selectable>() is { OnlyByStep: false });
        Keys.MoveFocus(harmless?.Object ?? OnlinePlayManager.Instance.Filters.Open.Object);
        wanted = null;
    }

    void FillWhatIsNear()
    {
        var top = view.Content.Corner(0, 1).Y - view.Object.Corner(0, 1).Y;
        var (y, filled) = (0f, 0);
        foreach (var (entry, place) in rows)
        {
            if (y > top + view.Object.Height + Ahead || filled == FilledInAFrame)
                return;
            y += place.Height + Strips.Gap;
            if (y < top - Ahead || place.Children.Count > 0)
                continue;
            Fill(place, entry);
            filled++;
        }
    }

    void Fill(SceneObject place, ListEntry entry)
    {
        try
        {
            if (entry is GameEntry game)
                AddGame(place, game);
            else if (entry is TournamentEntry tournament)
                place.AddRunningTournament(tournament);
            else
                place.AddOlderGames();
        }
        catch (Exception e) when (entry is not GameEntry { Saved: not null })
        {
            Db.LogWarning($"The strip of {entry.Id} can't be drawn: {e.Message}");      // the others can
            place.Active = false;
        }
    }

    SceneObject AddPlace(ListEntry entry)
    {
        if (entry is OlderGamesEntry)
            return view.Content.Add("OlderGames").Sized(Signposts.Wide, Sizes.Button + 2 * Space.S);
        var tall = entry is TournamentEntry tournament && tournament.GameOf(OnlinePlayManager.User) != null;
        return view.Content.Add((entry is GameEntry ? "RunningGame " : "RunningTournament ") + entry.Id).Sized(Signposts.Wide, Strips.Height * (tall ? 2 : 1));
    }
}
