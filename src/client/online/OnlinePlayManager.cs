using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>All games that the player can go back to: saved ones at once, and those of the server when it has answered.</summary>
public sealed class OnlinePlayManager : qvSceneSingleton<OnlinePlayManager>
{
    const double RefreshRest = 2, FetchPatience = 5;
    /// <summary>So many saved games are shown before the others are read.</summary>
    const int FirstScreenful = 8;

    List<LocalGame>? saved;
    MyGamesCompactReplySignal? games;
    KoTournamentsReplySignal? tournaments;
    /// <summary>The last ended game that the server has sent, if it may know older ones.</summary>
    Guid oldest;
    /// <summary>Count the requests, so that the answer to an older one is dropped.</summary>
    int readings, fetches;
    double refreshedAt = double.NegativeInfinity;

    public required RunningGamesList List { private get; init; }
    public required RunningGamesManager Filters { get; init; }
    public required Notice Notice { private get; init; }
    public required Toggle ReplayToggle { private get; init; }
    /// <summary>What is of use only with a server.</summary>
    public required SceneObject Tools { private get; init; }
    /// <summary>One list holds the games of all signs.</summary>
    public bool ShowsAll { private get; set; }

    public List<ListEntry> Entries { get; private set; } = [];
    /// <summary>The game with the bookmark.</summary>
    public Guid Focus { get; private set; }
    public bool Fetching { get; private set; }
    /// <summary>Why the server's games are missing.</summary>
    public Exception? Failure { get; private set; }

    public static IMenuServer? Server => MenuManager.Instance.Server;
    /// <summary>Nobody's id while nobody is signed in.</summary>
    public static Guid User => Server is { AccountId: var id } && id != Guid.Empty ? id : Guid.AllBitsSet;

    /// <summary>Rebuilds the list. The server is asked only for a game in focus, or when an online sign was open last.</summary>
    public void Init(Guid focusid = default)
    {
        saved = null;
        games = null;
        tournaments = null;
        Failure = null;
        Fetching = false;
        Focus = focusid;
        fetches++;
        Tools.Active = Server != null;
        ReplayToggle.SetWithoutEvent(Preferences.WatchReplay.On);
        var remembered = Server == null ? GamesFilter.Local : (GamesFilter)PPrefs.GetInt(Preferences.RunningGamesFilter.Key, (int)GamesFilter.Local);
        Filters.Show(remembered);
        Fill();
        List.SelectGame(0);
        _ = ReadLocalGames();
        if (focusid != Guid.Empty)
            _ = ShowGame(focusid);
        else if (remembered != GamesFilter.Local)
            _ = GetOnlineGames();
    }

    /// <summary>Fetches the games, bookmarks one and opens the sign under which it is listed.</summary>
    public async Promise ShowGame(Guid gameId)
    {
        var before = Filters.Chosen;
        Focus = gameId;
        await GetOnlineGames();
        var listed = Entries.Find(entry => entry.Id == gameId) ?? TournamentWith(gameId);
        if (Focus != gameId || Filters.Chosen != before || listed?.ShownUnder is not { } sign || sign == before)
            return;
        Filters.Choose(sign);
        List.Settle();
    }

    public void RefreshButtonClicked()
    {
        Audio.PlaySound("Click");
        var (now, rest) = (Stage.Clock.Time, Fetching ? FetchPatience : RefreshRest);
        if (now < refreshedAt + rest || !MenuManager.Instance.CheckNetworkConnection(showpopup: true))
            return;
        refreshedAt = now;
        GetOnlineGames().Always(() => refreshedAt = Stage.Clock.Time);
    }

    /// <summary>Signs in and asks for the player's games. Whatever comes of it, the saved ones stay.</summary>
    public async Promise GetOnlineGames()
    {
        if (Server is not { } server)
            return;
        var fetch = ++fetches;
        (Fetching, Failure) = (true, null);
        Refresh();
        try
        {
            await server.SignIn();
            var reply = await server.MyGamesCompact();
            var knockouts = await Tournaments(server);
            if (fetch != fetches)
                return;
            (games, tournaments, oldest) = (reply, knockouts, LastOf(reply.UnarchivedEndedGames));
            server.FetchNews();
        }
        catch (Exception e)
        {
            Db.LogWarning("The games can't be fetched: " + e.Message, this);
            if (fetch != fetches)
                return;
            (games, tournaments, Failure) = (null, null, e);
        }
        Fetching = false;
        Fill();
    }

    public async Promise ShowOlderGames()
    {
        var (list, before, answer) = (games, oldest, Server!.OlderGames(oldest));
        if (!await RunningGame.Sent(answer) || games != list || oldest != before)
            return;
        var older = await answer;
        list!.UnarchivedEndedGames!.AddRange(older);
        oldest = LastOf(older);
        List.SelectGame(List.GetIndex(Guid.Empty));     // the first of them takes the place of what was pressed
        Fill();
    }

    public void ToggleReplayToggle() => ReplayToggle.On = !ReplayToggle.On;

    /// <summary>Shows what has changed in a game, and bookmarks it.</summary>
    public void UpdateGame(CompactGame record)
    {
        // A tournament's game is shown as the tournament has it, and may have decided a round.
        if (TournamentWith(record.Id) != null)
            _ = GetOnlineGames();
        var index = Entries.FindIndex(entry => entry is GameEntry { Invite: false } && entry.Id == record.Id);
        if (index >= 0)
            (Entries[index], Focus) = ((GameEntry)Entries[index] with { Game = record }, record.Id);
        MenuManager.Instance.SetOpenOnlineGames(Entries.Count(entry => entry is GameEntry { Invite: true } || entry.WaitsFor(User)));
        Refresh();
    }

    public void RemoveGame(Guid gameId)
    {
        saved?.RemoveAll(game => game.Summary.Id == gameId);
        foreach (var list in new[] { games?.RunningGames, games?.Invites, games?.UnarchivedEndedGames })
            list?.RemoveAll(game => game.Id == gameId);
        Entries.RemoveAll(entry => entry.Id == gameId);
        if (gameId != GameHolder.Instance.CurrentGameGuid)
            GameHolder.Instance.Remove(gameId);
        Refresh();
    }

    /// <summary>The player has chosen another sign.</summary>
    public void FilterChosen()
    {
        List.ScrollToTop();
        if (Filters.Chosen != GamesFilter.Local && games == null && !Fetching)
            _ = GetOnlineGames();
        Refresh();
    }

    public void Refresh()
    {
        var shown = Entries.FindAll(entry => ShowsAll || entry.IsUnder(Filters.Chosen));
        List.Show(shown);
        Filters.UpdateCounters(Entries, User);

        var online = !ShowsAll && Filters.Chosen != GamesFilter.Local;
        if (shown.Count > 0)
            Notice.Hide();
        else if (online && Server == null)
            Notice.NoServer();
        else if (online ? Fetching : saved == null)
            Notice.Waiting(Term("Menu/Loading running games"));
        else if (online && Failure != null)
            Notice.NoAnswer(Refusals.Explain(Failure), () => _ = GetOnlineGames());
        else if (!online && LocalGames.OutOfReach)
            Notice.NoAnswer(Term("Errors/GamesClosed"), () => _ = ReadLocalGames());
        else if (games == null && SRManager.IsOnline)
            Notice.Empty(Term("Running/NoneLocal"));
        else
            Notice.Empty(Term(Entries.Count == 0 ? "Running/NoneFound" : "Running/NoneFits"));
    }

    TournamentEntry? TournamentWith(Guid gameId) => Entries.OfType<TournamentEntry>().FirstOrDefault(entry => entry.GameOf(User)?.Id == gameId);

    async Promise ReadLocalGames()
    {
        var reading = ++readings;
        foreach (var most in (int[])[FirstScreenful, int.MaxValue])
        {
            var read = await LocalGames.ReadAllGames(most);
            if (reading != readings || Destroyed)
                return;
            saved = [.. read.Select(game => saved?.Find(known => known.File == game.File) ?? game)];
            Fill();
            if (read.Count < most)
                return;
        }
    }

    void Fill()
    {
        Entries = ListEntry.InOrder((GamesFilter)Preferences.RunningGamesFilter.Value, User, saved ?? [], games, tournaments, hasOlder: games != null && oldest != default);
        Refresh();
    }

    static Guid LastOf(List<CompactGame>? ended) => ended?.Count >= korvoConstants.EndedGamesAtOnce ? ended[^1].Id : default;

    static async Task<KoTournamentsReplySignal?> Tournaments(IMenuServer server)
    {
        try
        {
            return await server.AvailableKoTournaments();
        }
        catch (Exception e)
        {
            Db.LogWarning("The games are listed without tournaments: " + e.Message);
            return null;
        }
    }
}
