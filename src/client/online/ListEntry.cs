using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>One strip of the list of running games.</summary>
public abstract record ListEntry(Guid Id)
{
    /// <summary>The sign under which it is listed.</summary>
    public abstract GamesFilter? ShownUnder { get; }
    public virtual bool IsUnder(GamesFilter sign) => ShownUnder == sign;
    /// <summary>The sign that counts it.</summary>
    public abstract GamesFilter? CountedUnder(Guid user);
    public abstract bool WaitsFor(Guid user);

    /// <summary>Throws if the record lacks something that the list asks for.</summary>
    protected virtual void Check(Guid user) => _ = (ShownUnder, CountedUnder(user), WaitsFor(user));

    /// <summary>All entries, those of the remembered filter first. Ended games come before running ones, and of these first the player's turns.</summary>
    /// <param name="hasOlder">The server knows more games that have ended.</param>
    public static List<ListEntry> InOrder(GamesFilter filter, Guid user, IEnumerable<LocalGame> saved, MyGamesCompactReplySignal? games,
        KoTournamentsReplySignal? tournaments, bool hasOlder = false)
    {
        var running = Whole(games?.RunningGames, Entry).Where(game => !game.Game.GameEnded).OrderBy(game => !game.WaitsFor(user));
        var ended = Whole(games?.UnarchivedEndedGames, Entry).Where(entry => IsListed(entry.Game));
        ListEntry[] online = [.. ended, .. hasOlder ? [new OlderGamesEntry()] : Array.Empty<ListEntry>(), .. running.Where(entry => IsListed(entry.Game))];
        ListEntry[] invitations = [.. Whole(games?.Invites, game => new GameEntry(game) { Invite = true })];
        ListEntry[] local = [.. saved.Select(game => new GameEntry(game.Summary) { Saved = game })];
        ListEntry[] knockouts = !GameParameterHolder.Instance.AllowTournaments ? []
            : [.. Whole((tournaments?.PublicTournaments ?? []).Concat(tournaments?.PrivateTournaments ?? []), tournament => new TournamentEntry(tournament))];
        return filter switch
        {
            <= GamesFilter.Ranked   => [.. online, .. invitations, .. local, .. knockouts],
            GamesFilter.Local       => [.. local, .. invitations, .. online, .. knockouts],
            GamesFilter.Tournaments => [.. knockouts, .. invitations, .. online, .. local],
            _                       => [.. invitations, .. online, .. local, .. knockouts],
        };

        static GameEntry Entry(CompactGame game) => new(game);

        // One damaged record must not hide the others.
        List<TEntry> Whole<TRecord, TEntry>(IEnumerable<TRecord>? records, Func<TRecord, TEntry> entryOf) where TEntry : ListEntry
        {
            List<TEntry> whole = [];
            foreach (var record in records ?? [])
            {
                try
                {
                    var entry = entryOf(record);
                    entry.Check(user);
                    whole.Add(entry);
                }
                catch (Exception e)
                {
                    Db.LogWarning("The server has sent a damaged entry: " + e.Message);
                }
            }
            return whole;
        }

        bool IsListed(CompactGame game) =>
            game.Players is { } seats && (seats.Exists(seat => seat.Id == user) || seats.Count(seat => seat.Id == Guid.Empty) >= 2);
    }
}

public sealed record GameEntry(CompactGame Game) : ListEntry(Game.Id)
{
    public bool Invite { get; init; }
    /// <summary>Set for a game on this computer.</summary>
    public LocalGame? Saved { get; init; }
    public bool InTournament { get; init; }

    /// <summary>False while somebody is still to accept.</summary>
    public bool HasStarted => Game.ReadyPlayers is not { Count: > 0 } ready
        || Game.Players?.TrueForAll(seat => IsComputer(seat.Id) || ready.Contains(seat.Id)) != false;

    /// <summary>A game whose seat a computer has taken is over for its player, though others may play on.</summary>
    public bool IsOver(Guid user) => Game.GameEnded || IsComputer(user);

    public override GamesFilter? ShownUnder => Game.GameType switch
    {
        GameType.Ranked                                        => GamesFilter.Ranked,
        GameType.Casual                                        => GamesFilter.Casual,
        GameType.Local or GameType.Tutorial or GameType.Replay => GamesFilter.Local,
        GameType.League                                        => GamesFilter.Tournaments,
        _                                                      => null,
    };

    public override GamesFilter? CountedUnder(Guid user) => Game.GameType switch
    {
        GameType.League => GamesFilter.Ranked,
        GameType.Replay => GamesFilter.Casual,
        _               => ShownUnder,
    };

    public override bool WaitsFor(Guid user) => !IsOver(user) && Game.CurrentPlayers.Contains(user);

    /// <summary>When the time is over: the player's own if it is their turn, else that of whoever has least left.</summary>
    public DateTime? DueTime(Guid user)
    {
        IEnumerable<Guid> awaited = WaitsFor(user) ? [user] : Game.CurrentPlayers.Count > 0 ? Game.CurrentPlayers
            : (Game.Players ?? []).Take(1).Select(seat => seat.Id);
        return awaited.Where(Game.PlayerDueTimes.ContainsKey).Min(id => (DateTime?)Utc(Game.PlayerDueTimes[id]));

        static DateTime Utc(DateTime time) => time.Kind == DateTimeKind.Local ? time.ToUniversalTime() : time;
    }

    protected override void Check(Guid user)
    {
        base.Check(user);
        _ = (DueTime(user), HasStarted, Game.Players?.Count(seat => IsComputer(seat.Id)));
    }

    public bool IsComputer(Guid player) => Game.AiPlayers.Contains(player) || Game.Players?.Find(seat => seat.Id == player) is { isAI: true };
}

/// <summary>Stands behind the ended games, and fetches older ones.</summary>
public sealed record OlderGamesEntry() : ListEntry(Guid.Empty)
{
    public override GamesFilter? ShownUnder => null;
    public override bool IsUnder(GamesFilter sign) => sign is GamesFilter.Ranked or GamesFilter.Casual;
    public override GamesFilter? CountedUnder(Guid user) => null;
    public override bool WaitsFor(Guid user) => false;
}

public sealed record TournamentEntry(KoTournament Tournament) : ListEntry(Tournament.Id)
{
    public int Accepted => Count(ParticipantState.Accepted);
    public int Places => Tournament.CompetitionState == CompetitionState.Open ? Tournament.MaxPlayerCount : Tournament.PlayGroup.Participants.Count;
    /// <summary>How many rounds it takes until one is left. Those who have lost still count.</summary>
    public int Rounds => (int)Math.Ceiling(Math.Log2(Math.Max(1, Accepted + Count(ParticipantState.Eliminated))));

    public override GamesFilter? ShownUnder => GamesFilter.Tournaments;
    public override GamesFilter? CountedUnder(Guid user) => Tournament.PlayGroup.Find(user) == null ? null : GamesFilter.Tournaments;
    /// <summary>An invitation lapses when the tournament starts.</summary>
    public override bool WaitsFor(Guid user) =>
        Tournament.CompetitionState == CompetitionState.Open && Tournament.PlayGroup.Find(user)?.ParticipantState == ParticipantState.Invited;

    /// <summary>The player's latest game in it.</summary>
    public GameEntry? GameOf(Guid user) => Tournament.Rounds.SelectMany(round => round.Matches)
        .LastOrDefault(match => match.CompactGame != null && match.Participants.Exists(member => member.Id == user)) is { CompactGame: { } game }
        ? new(game) { InTournament = true } : null;

    protected override void Check(Guid user)
    {
        base.Check(user);
        _ = (Accepted, Places, GameOf(user));
    }

    int Count(ParticipantState state) => Tournament.PlayGroup.Participants.Count(member => member.ParticipantState == state);
}
