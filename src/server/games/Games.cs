using System.Threading.Channels;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Messages;

namespace Vineyard.Server;

/// <summary>
/// Games in play. Every change takes the game's lock, rebuilds the game from its messages, applies what is asked and stores it in
/// one transaction. So a change that fails leaves nothing to take back, and the server's game is what every client rebuilds.
/// </summary>
sealed class Games(
    Store store, GameStore stored, GameTime gameTime, Accounts accounts, Results results, Notices notices, Settings settings, TimeProvider time)
{
    public const string NotStarted = "The game starts when everybody has accepted.";

    public static readonly BackendGameLogicController Rules = new();

    readonly GameLocks locks = new();

    /// <summary>Games in which it may be a computer's turn.</summary>
    public Channel<Guid> ForComputers { get; } = Channel.CreateUnbounded<Guid>();

    /// <summary>Both are raised inside the transaction that stores the game.</summary>
    public event Action<StoredGame, Outbox>? Started, Ended;

    /// <summary>Nobody else changes the game, or the lobby, until the outbox has been sent.</summary>
    public async Task Lock(Guid id, Outbox outbox) => outbox.Hold(await locks.Take(id, outbox.Line));

    /// <summary>Seats the people and starts the clocks.</summary>
    public CompactGame Start(StoredGame game, Outbox outbox) => store.Atomically(() =>
    {
        (game.Stage, game.Began) = (Stage.Running, time.GetUtcNow().UtcDateTime);
        (game.SetUp.PlayerDueTimes, game.Record.PlayerTurnTimeQuotas) = (null, null);
        var summary = Save(game, game.Rebuild(), []);
        game.People.ForEach(person => stored.Seat(person, game.Id, SeatState.Playing));
        Started?.Invoke(game, outbox);
        return summary;
    });

    /// <summary>
    /// Starts a game that its people don't expect this moment, and tells them. They may have been waiting since before the server got newer rules:
    /// those count that the programs of all of them know.
    /// </summary>
    /// <param name="found">They have been waiting for it. If it is a fast one, their clients open it.</param>
    public void StartAndTell(StoredGame game, bool found, bool fast, Outbox outbox)
    {
        var players = accounts.FindAll(game.People);
        game.PlayBy(players.Select(player => player.Rules).Append(GameLogicController.NewestVersion).Min());
        var first = Start(game, outbox).CurrentPlayers[0];
        var people = players.ConvertAll(player => player.Info);
        foreach (var person in people)
        {
            var match = new MatchMakedGameCreatedStreamMessage(game.Id, person, people, game.SetUp.TurnTimeInMinutes, GameServer.Prefix, game.SetUp, fast);
            if (found)
                outbox.Tell(person.korvoId, match);
            outbox.Tell(person.korvoId, new StartGameStreamMessage(game.Id, GameServer.Prefix)
            {
                OwnPlayerId = person.korvoId, OtherPlayerId = match.OtherPlayerInfo?.korvoId ?? Guid.Empty, CurrentPlayerId = first,
            });
        }
    }

    /// <summary>Gives the number of the game's last message, as do the other changes. A turn that comes twice counts once, and is answered alike.</summary>
    public async Task<int> EndTurn(Guid id, Guid caller, EndTurnSignal turn, Outbox outbox)
    {
        await Lock(id, outbox);
        var record = stored.Load(id);
        var moves = record.Record.TurnSteps![0].Actions;
        Refusal.Unless(!IsAhead(turn.LastKnown, moves), korvoConstants.GameHasMovedOn);

        // Whoever has left meanwhile doesn't change what the caller was asked.
        var news = moves.Skip(turn.LastKnown ?? int.MaxValue).SkipWhile(message => message is NotifyAiTakeOverMessage).ToList();
        if (BackendGameLogicController.FindTurn(news, caller, turn.Signals ?? []) is { GameMessageNumber: { } number })
            return number;

        return Apply(record, outbox, callerKnows: true, (game, manager) =>
        {
            Refusal.Unless(OnlineGame.Awaited(game) is { IsAI: false } awaited && awaited.Id == caller, "It is not your turn.");
            Refusal.Unless(news.Count == 0, korvoConstants.GameHasMovedOn);
            Rules.ApplyTurn(game, caller, turn.Signals, manager);
        });
    }

    public Task<int> Surrender(Guid id, Guid caller, Outbox outbox) => Change(id, outbox, callerKnows: true, GivingUp(caller));

    static Action<Game, ServerMessageManager> GivingUp(Guid person) => (game, manager) =>
    {
        RequirePlaying(game, person);
        if (IsTournamentGame(game))
            BackendGameLogicController.RecordTakeOver(game, person, manager);
        else
            Rules.SurrenderExecuteOnServer(game, person, manager);
    };

    /// <summary>A computer takes the seat of whoever is overdue. The caller hears who that was like everybody else.</summary>
    public async Task<int> ClaimTime(Guid id, Guid caller, Outbox outbox)
    {
        await Lock(id, outbox);
        var (record, late) = (stored.Load(id), new List<Guid>());
        var number = Apply(record, outbox, callerKnows: false, (game, manager) =>
        {
            RequirePlaying(game, caller);
            late = BackendGameLogicController.LatePeople(game);
            Refusal.Unless(late.Count > 0 && !late.Contains(caller), "No other player is out of time.");
            if (IsTournamentGame(game))
                late.ForEach(person => BackendGameLogicController.RecordTakeOver(game, person, manager));
            else
                Rules.InteractWithGameBecauseOfDueTimeExecuteOnServer(game, caller, manager);
        });

        TellTimeIsOver(record, late, outbox);
        return number;
    }

    /// <summary>
    /// Ends a game of a tournament, whose next round would wait for ever, when its people both stay away: whoever is to move is out of time,
    /// and the other has had a turn's time to claim that. The one with fewer points leaves, of equals one by lot.
    /// </summary>
    public async Task Decide(Guid id, Outbox outbox)
    {
        await Lock(id, outbox);
        var (record, loser) = (stored.Load(id), Guid.Empty);
        Apply(record, outbox, callerKnows: false, (game, manager) =>
        {
            Refusal.Unless(OnlineGame.Awaited(game) is { IsAI: false } late && IsAbandoned(game.MetaGameInfos.PlayerDueTimes[late.Id]), "Somebody has come back.");
            var people = game.Players.Values.Where(player => !player.IsAI).Shuffle();
            loser = people.MinBy(player => player.ScorePlayer())!.Id;
            BackendGameLogicController.RecordTakeOver(game, loser, manager);
        });
        TellTimeIsOver(record, [loser], outbox);
    }

    public bool IsAbandoned(DateTime due) => DateTime.UtcNow > due + TimeSpan.FromMinutes(settings.Clock(GameType.Competition, fast: false).Minutes);

    /// <summary>For whoever holds the lock of a tournament's game: the tournament is no more, and the game goes on as a casual one.</summary>
    public void GoOnCasually(Guid id)
    {
        var game = stored.Load(id);
        (game.Competition, game.SetUp.GameType) = (Guid.Empty, GameType.Casual);
        Save(game, game.Rebuild(), []);
    }

    public async Task Resend(Guid id, long first, Outbox outbox)
    {
        await Lock(id, outbox);
        var game = stored.Load(id);
        var moves = game.Record.TurnSteps![0].Actions;
        Refusal.Unless(!IsAhead(first - 1, moves), korvoConstants.GameHasMovedOn);
        moves.FindAll(message => message.GameMessageNumber >= first).ForEach(outbox.TellCaller);

        // Due times may have changed without a message, while the server was away.
        if (game.Stage == Stage.Running && stored.Summary(id) is { CurrentPlayers: [var awaited, ..] } summary)
            outbox.TellCaller(Clocks(id, game.Record.PlayerTurnTimeQuotas!, summary.PlayerDueTimes, awaited));
    }

    /// <summary>The store has been restored from a copy, and the client still has what came after it.</summary>
    static bool IsAhead(long? lastKnown, List<korvoMessageBase> moves) => lastKnown > moves.Count;

    /// <summary>For whoever holds the game's lock.</summary>
    public int Apply(StoredGame record, Outbox outbox, bool callerKnows, Action<Game, ServerMessageManager> change)
    {
        Refusal.Unless(record.Stage == Stage.Running, record.Stage == Stage.Ended ? "The game has ended." : NotStarted);

        var game = record.Rebuild();
        var known = game.MetaGameInfos.CurrentMessageSequence;
        var manager = (ServerMessageManager)Rules.CreateServerMessageManager(GameServer.Prefix, game, record.People);
        manager.CurrentkorvoUser = outbox.Caller?.Account ?? Guid.Empty;
        change(game, manager);
        game.MetaGameInfos.PlayerDueTimes = gameTime.Due(game.MetaGameInfos.PlayerDueTimes, gameTime.Ahead);

        Action<Guid, korvoMessageBase> tell = callerKnows ? outbox.TellOthers : outbox.Tell;
        foreach (var (receiver, messages) in manager.MessagesToSend)
        {
            messages.ForEach(message => tell(receiver, message));
            if (!game.MetaGameInfos.GameEnded && !game.Players[receiver].IsAI)
                outbox.Tell(receiver, Clocks(game));
        }
        Keep(record, game, game.TurnSteps[0].Actions[known..], outbox);
        return game.MetaGameInfos.CurrentMessageSequence;
    }

    /// <summary>What lists show of a game.</summary>
    public static CompactGame Summary(Game game)
    {
        var summary = Rules.CreateCompactGame(game);
        summary.ETag = game.TIdPre;
        summary.AiPlayers = game.PlayerGuidsSorted.FindAll(id => game.Players[id].IsAI);
        return summary;
    }

    async Task<int> Change(Guid id, Outbox outbox, bool callerKnows, Action<Game, ServerMessageManager> change)
    {
        await Lock(id, outbox);
        return Apply(stored.Load(id), outbox, callerKnows, change);
    }

    void Keep(StoredGame record, Game game, List<korvoMessageBase> news, Outbox outbox) => store.Atomically(() =>
    {
        if (game.MetaGameInfos.GameEnded)
        {
            (record.Stage, record.Ended, record.Positions) = (Stage.Ended, time.GetUtcNow().UtcDateTime, game.MetaGameInfos.PlayerIdRankDictionary);
            record.TooShort = OnlineGame.IsTooShort(game);
            results.Count(game, record.People, outbox);
        }

        Save(record, game, news);
        foreach (var takeOver in news.OfType<NotifyAiTakeOverMessage>())
            stored.Seat(takeOver.PlayerId, game.Id, SeatState.Left);
        if (game.MetaGameInfos.GameEnded)
            Ended?.Invoke(record, outbox);
    });

    CompactGame Save(StoredGame record, Game game, List<korvoMessageBase> news)
    {
        game.TIdPre = Guid.NewGuid();
        record.Record = OnlineGame.Record(game);
        news.ForEach(message => message.GameId = game.Id);

        var (summary, awaited) = (Summary(game), OnlineGame.Awaited(game));
        stored.Save(record, summary, awaited, news);

        // The computer has to wait for the store and for the game's lock, and then looks for itself whether it is its turn.
        if (awaited is { IsAI: true })
            ForComputers.Writer.TryWrite(game.Id);
        return summary;
    }

    /// <summary>For whoever was late the game has ended in any case, and they may well be away.</summary>
    void TellTimeIsOver(StoredGame game, List<Guid> late, Outbox outbox)
    {
        var hasEnded = game.Stage == Stage.Ended;
        var winningSeat = hasEnded ? game.SetUp.SortedPlayerNamePairs!.FindIndex(seat => seat.Id == game.Winner) : -1;
        foreach (var person in hasEnded ? game.People : late)
        {
            var notice = new NotifyEndGameBecauseOfTimeOutStreamMessage(winningSeat) { GameId = game.Id };
            if (late.Contains(person))
                notices.Leave(person, notice, outbox);
            else
                outbox.Tell(person, notice);
        }
    }

    static NotifyGameTurnTimeInfo Clocks(Game game) =>
        Clocks(game.Id, game.MetaGameInfos.PlayerTurnTimeQuotas, game.MetaGameInfos.PlayerDueTimes, OnlineGame.Awaited(game)!.Id);

    static NotifyGameTurnTimeInfo Clocks(Guid game, Dictionary<Guid, TimeSpan> quotas, Dictionary<Guid, DateTime> dueTimes, Guid awaited) =>
        new(quotas, dueTimes, awaited) { GameId = game, Time = DateTime.UtcNow };

    static void RequirePlaying(Game game, Guid caller) =>
        Refusal.Unless(game.Players.GetValueOrDefault(caller) is { IsAI: false }, "You have left this game.");

    // The controller lets computers stand in only in ranked and casual games.
    static bool IsTournamentGame(Game game) => game.MetaGameInfos.GameType == GameType.Competition;
}
