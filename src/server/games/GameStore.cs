/*
 * Stores each game as one row with two JSON texts, the full set-up for Load and a summary for
 * lists, and its messages as rows of their own. Save writes a game and its new messages together,
 * and packs the messages into one compressed row once the game has ended. Load puts the set-up and
 * the messages together again, with a cache in memory that fetches only what it lacks. Seats tie
 * accounts to games, and their state decides in which lists a game appears. Due times are stored
 * along with gameTime.Ahead and adjusted by gameTime.Due when an unfinished game is read.
 */
using Microsoft.Extensions.Caching.Memory;
using Newtonsoft.Json.Linq;

namespace Vineyard.Server;

/// <summary>Games, their messages and their seats in the store. Lists are read from summaries, without rebuilding anything.</summary>
sealed class GameStore(Store store, GameTime gameTime) : IDisposable
{
    public const string NoSuchGame = "There is no such game.";

    // Reading messages costs more than playing them again. They never change, so what was read once stays true.
    // The limit is in characters of their JSON.
    readonly MemoryCache read = new(new MemoryCacheOptions { SizeLimit = 64 << 20 });

    public StoredGame Load(Guid id)
    {
        // Without a row, SingleOrDefault gives a pair whose game is null, which the next line
        // refuses.
        var (game, ahead) = Read<StoredGame>($"SELECT setup, ahead FROM games WHERE id = {id}").SingleOrDefault();
        Refusal.Unless(game != null, NoSuchGame);
        // Due times are kept as UTC ticks, while gameTime.Due works with DateTime, hence the way
        // there and back. An ended game keeps the times it was saved with.
        if (game is { Stage: not Stage.Ended, SetUp.PlayerDueTimes: { } times })
            game.SetUp.PlayerDueTimes = gameTime.Due(times.ToDictionary(due => due.Key, due => new DateTime(due.Value, DateTimeKind.Utc)), ahead)
                .ToDictionary(due => due.Key, due => due.Value.Ticks);
        // The stored set-up has no messages, so they are filled in here, as many as its own
        // sequence number says.
        game.Record.TurnSteps = [new() { Actions = Messages(id, game.SetUp.CurrentSequenceNumber) }];
        return game;
    }

    /// <summary>Writes the game with the messages that are new since it was loaded.</summary>
    public void Save(StoredGame game, CompactGame summary, Player? awaited, IEnumerable<korvoMessageBase> news)
    {
        // The messages have rows of their own and stay out of the set-up. The caller's object
        // loses them too, so whoever needs them afterwards has to load the game again.
        game.Record.TurnSteps = null;
        var (setup, listed) = (JsonHelper.Serialize(game), JsonHelper.Serialize(summary));
        // Set-up and messages must be stored together: a sequence number higher than the count of
        // stored messages would make the next Load throw.
        store.Atomically(() =>
        {
            // Updating in place keeps the row's rowid, by which the lists are sorted. Replacing
            // the row would make an old game look new.
            store.Run($"""
                INSERT INTO games VALUES ({game.Id}, {game.Stage}, {setup}, {listed}, {awaited?.Id}, {awaited?.IsAI ?? false}, {gameTime.Ahead.Ticks})
                ON CONFLICT DO UPDATE SET (stage, setup, summary, awaited, computer, ahead) =
                    (excluded.stage, excluded.setup, excluded.summary, excluded.awaited, excluded.computer, excluded.ahead)
                """);
            foreach (var message in news)
                store.Run($"INSERT INTO messages VALUES ({game.Id}, {message.GameMessageNumber}, {JsonHelper.Serialize(message)})");
            // Comes after the inserts, so that the last messages are packed too.
            if (game.Stage == Stage.Ended)
                Pack(game.Id);
        });
    }

    public void Delete(Guid id) => store.Run($"DELETE FROM games WHERE id = {id}");

    public bool IsInviting(Guid id) => store.Count($"SELECT count(*) FROM games WHERE id = {id} AND stage = {Stage.Inviting}") > 0;

    public CompactGame Summary(Guid id) =>
        Summaries($"SELECT summary, ahead FROM games WHERE id = {id}").SingleOrDefault() ?? throw new Refusal(NoSuchGame);

    /// <summary>Those that haven't ended and in which the account plays or is invited to.</summary>
    public List<Guid> Unfinished(Guid account) => store.Ids(
        $"SELECT id FROM seats JOIN unfinished ON id = game WHERE account = {account} AND state <= {SeatState.Playing} ORDER BY id");

    public List<Guid> WaitingForComputers() => store.Ids($"SELECT id FROM unfinished WHERE computer");

    /// <summary>
    /// A seat that exists changes only its state; whether its replay is kept stays as it was.
    /// </summary>
    public void Seat(Guid account, Guid game, SeatState state) =>
        store.Run($"INSERT INTO seats (account, game, state) VALUES ({account}, {game}, {state}) ON CONFLICT DO UPDATE SET state = excluded.state");

    /// <summary>
    /// The cast to a nullable state makes a missing seat null. Otherwise it would look like the
    /// state with the number 0.
    /// </summary>
    public SeatState? SeatOf(Guid account, Guid game) =>
        store.Rows($"SELECT state FROM seats WHERE account = {account} AND game = {game}", row => (SeatState?)row.GetInt32(0)).SingleOrDefault();

    public List<Guid> People(Guid game) => store.Ids($"SELECT account FROM seats WHERE game = {game}");

    /// <summary>Only a game that is over, or over for this player.</summary>
    public bool Archive(Guid account, Guid game) => store.Run($"""
        UPDATE seats SET state = {SeatState.Archived} WHERE account = {account} AND game = {game}
        AND (state >= {SeatState.Left} OR (SELECT stage FROM games WHERE id = game) = {Stage.Ended})
        """) > 0;

    public int OpenGames(Guid account) => store.Count(
        $"SELECT count(*) FROM seats JOIN unfinished ON id = game WHERE account = {account} AND state = {SeatState.Playing}");

    public int OpenInvitations(Guid account) => store.Count($"SELECT count(*) FROM seats WHERE account = {account} AND state = {SeatState.Invited}");

    /// <summary>
    /// Invitations don't count here, only seats that are Playing in unfinished games.
    /// </summary>
    public bool HasRoom(Guid account) => OpenGames(account) < korvoConstants.MaxOpenGames;

    public List<CompactGame> Running(Guid account) => Summaries(
        $"SELECT summary, ahead FROM seats JOIN unfinished ON id = game WHERE account = {account} AND state = {SeatState.Playing}");

    public List<CompactGame> WaitingFor(Guid account) => Summaries(
        $"SELECT summary, ahead FROM seats JOIN unfinished ON id = game WHERE account = {account} AND awaited = account AND NOT computer");

    public List<CompactGame> Invitations(Guid account) => Summaries(
        $"SELECT summary, ahead FROM seats JOIN games ON id = game WHERE account = {account} AND state = {SeatState.Invited} ORDER BY games.rowid");

    /// <summary>Also those that go on without the account. The newest of them, or the next ones that began before the given game.</summary>
    public List<CompactGame> Ended(Guid account, Guid before = default) => Summaries($"""
        SELECT summary, ahead FROM seats JOIN games ON id = game
        WHERE account = {account} AND state <> {SeatState.Archived} AND (stage = {Stage.Ended} OR state = {SeatState.Left})
        AND ({before == default} OR games.rowid < (SELECT rowid FROM games WHERE id = {before}))
        ORDER BY games.rowid DESC LIMIT {korvoConstants.EndedGamesAtOnce}
        """);

    /// <summary>Without their messages, the newest first.</summary>
    public List<StoredGame> Replays(Guid account) => store.Records<StoredGame>(
        $"SELECT setup FROM seats JOIN games ON id = game WHERE account = {account} AND replay AND stage = {Stage.Ended} ORDER BY games.rowid DESC");

    public bool HasReplay(Guid game) =>
        store.Count($"SELECT count(*) FROM seats JOIN games ON id = game WHERE game = {game} AND replay AND stage = {Stage.Ended}") > 0;

    public void ForgetReplay(Guid account, Guid game) => store.Run($"UPDATE seats SET replay = 0 WHERE account = {account} AND game = {game}");

    /// <summary>
    /// Where the new account already has a seat in the same game, OR IGNORE leaves the old row
    /// alone. Archived keeps the games out of the list of Ended, while Replays doesn't look at the
    /// state and still shows them.
    /// </summary>
    public void HandOverReplays(Guid from, Guid to) => store.Run($"""
        UPDATE OR IGNORE seats SET account = {to}, state = {SeatState.Archived}
        WHERE account = {from} AND (SELECT stage FROM games WHERE id = game) = {Stage.Ended}
        """);

    public void Dispose() => read.Dispose();

    List<CompactGame> Summaries(FormattableString sql) => Read<CompactGame>(sql).ConvertAll(row =>
    {
        if (!row.Record.GameEnded)
            row.Record.PlayerDueTimes = gameTime.Due(row.Record.PlayerDueTimes, row.Ahead);
        return row.Record;
    });

    /// <summary>
    /// The query must give the JSON first and the ticks of ahead second. The JSON is parsed only
    /// after the rows have been read.
    /// </summary>
    List<(T Record, TimeSpan Ahead)> Read<T>(FormattableString sql) =>
        store.Rows(sql, row => (row.GetString(0), row.GetInt64(1))).ConvertAll(row => (JsonHelper.Deserialize<T>(row.Item1)!, new TimeSpan(row.Item2)));

    /// <summary>A game that has ended is kept for ever, and its messages are much alike.</summary>
    void Pack(Guid game)
    {
        // Each message must be one line of JSON, since Json splits the text at line breaks. Json
        // reads what is already packed as well, so packing again puts later messages behind the
        // earlier ones: 80 packed and 3 new make 83.
        store.Run($"INSERT OR REPLACE INTO packed_messages VALUES ({game}, {ZipHelper.ZipText(string.Join('\n', Json(game, after: 0)))})");
        store.Run($"DELETE FROM messages WHERE game = {game}");
    }

    /// <summary>Of one moment, since the game may end meanwhile.</summary>
    List<string> Json(Guid game, int after) =>
    [
        .. store.Rows($"""
            SELECT 0 AS number, json FROM packed_messages WHERE game = {game}
            UNION ALL SELECT number, json FROM messages WHERE game = {game} AND number > {after} ORDER BY number
            """, row => row[1]).SelectMany(json => json is byte[] packed ? ZipHelper.UnzipText(packed).Split('\n').Skip(after) : [(string)json]),
    ];

    /// <summary>The first so many: a later turn may be stored while this is read.</summary>
    List<korvoMessageBase> Messages(Guid game, int count)
    {
        // A game that isn't cached starts with no messages and size 0.
        var (messages, size) = read.Get<(korvoMessageBase[], int)?>(game) ?? ([], 0);
        if (messages.Length < count)
        {
            // With 40 messages cached and 45 wanted, this reads those after the 40th: numbers
            // above 40, or a packed text without its first 40 lines. That relies on messages being
            // numbered from 1 without gaps.
            var rows = Json(game, after: messages.Length);
            // A new array is built instead of extending the cached one, so another thread may go
            // on reading the old one.
            messages = [.. messages, .. rows.Select(json => PushBatch.Read(JToken.Parse(json))!)];
            // The new entry replaces the old one whole, so its size covers the earlier messages
            // too.
            size += rows.Sum(json => json.Length);
            // The cache may turn an entry away when its limit is reached. That costs another read
            // later, but the result below doesn't depend on it.
            read.Set<(korvoMessageBase[], int)?>(game, (messages, size), new MemoryCacheEntryOptions { Size = size, SlidingExpiration = TimeSpan.FromMinutes(10) });
        }
        // The list is the caller's own, but the messages in it are shared with the cache and with
        // other loads of the game, so they must not be changed.
        return [.. messages.AsSpan(0, count)];
    }
}
