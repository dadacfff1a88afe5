namespace Vineyard.Server;

/// <summary>
/// The two queues for ranked games of two, by the base rules. A place in the ranked one lasts until its games are found or its player
/// has been away for a week; a place in the fast one, only as long as its player is connected.
/// </summary>
sealed class Queues(
    Store store, Accounts accounts, Friends friends, Presence presence, Games games, GameStore stored, CustomGames customGames, Settings settings,
    GameTime gameTime, TimeProvider time)
{
    const int MostGamesWanted = 5;

    // The next to come is the rival of the first, so several wait only if they have blocked each other. It changes only under the store's lock.
    volatile Waiting[] fast = [];

    DateTime Now => time.GetUtcNow().UtcDateTime;

    public void JoinRanked(Guid account, int wanted, Outbox outbox) => store.Atomically(() =>
    {
        Refusal.Unless(wanted is >= 1 and <= MostGamesWanted, $"You can ask for 1 to {MostGamesWanted} games.");
        if (!customGames.HasRoom(account, outbox))
            return;

        store.Run($"INSERT INTO queue VALUES ({account}, {wanted}, {Now.Ticks}) ON CONFLICT DO UPDATE SET wanted = excluded.wanted");
        outbox.Tell(account, new MatchMakingQueueJoinedStreamMessage { Prefix = GameServer.Prefix, ServerTime = Now });

        FindGames(account, outbox);
    });

    /// <summary>Two may wait who couldn't be paired before, since one of them had too many open games.</summary>
    public void PairWaiting(Outbox outbox)
    {
        store.Ids($"SELECT account FROM queue").FindAll(HasGone).ForEach(LeaveRanked);
        var ready = store.Ids($"SELECT account FROM queue ORDER BY since").FindAll(stored.HasRoom);
        store.Atomically(() => ready.ForEach(account => FindGames(account, outbox)));
    }

    public void LeaveRanked(Guid account) => store.Run($"DELETE FROM queue WHERE account = {account}");

    public void JoinFast(Guid account, Outbox outbox) => store.Atomically(() =>
    {
        // The player's connection may have ended while the call was under way, and then nobody would take them out again.
        if (presence.Away(account) != null || FastPlace(account) != null || !customGames.HasRoom(account, outbox))
            return;

        // Other games of theirs may have begun while they waited. Then they lose their place.
        var waiting = Array.FindAll(fast, place => accounts.Exists(place.Account) && customGames.HasRoom(place.Account, outbox));
        var rival = Array.Find(waiting, place => !friends.AreApart(place.Account, account));
        if (rival != null)
            Pair([rival.Account, account], isFast: true, outbox);
        fast = rival == null ? [.. waiting, new(account, Now)] : [.. waiting.Except([rival])];
    });

    public void LeaveFast(Guid account) => store.Atomically(() => fast = Array.FindAll(fast, place => place.Account != account));

    /// <summary>Both requests are always there; one that asks for no game isn't waiting.</summary>
    public MatchMakingRequestInfoSignal RequestsOf(Guid account)
    {
        var (wanted, since) = store.Rows($"SELECT wanted, since FROM queue WHERE account = {account}", row => (row.GetInt32(0), row.GetInt64(1)))
            .SingleOrDefault();
        var (info, running) = (accounts.Get(account).Info, stored.Running(account).Count(game => game.GameType == GameType.Ranked));
        var waitsFast = FastPlace(account);
        return new MatchMakingRequestInfoSignal(
            Request(korvoConstants.StandardMatchMakerId, wanted, new DateTime(since, DateTimeKind.Utc)),
            Request(korvoConstants.FastMatchMakerId, waitsFast == null ? 0 : 1, waitsFast?.Since ?? default));

        MatchMakingQueueRequest Request(int queue, int count, DateTime asked) => new()
        {
            MatchMakerId = queue, RequestedGamesCount = count, RequestTime = asked,
            UserInfo = info, GamePrefix = GameServer.Prefix, GameType = (int)GameType.Ranked, RunningRankedGamesCount = running,
        };
    }

    Waiting? FastPlace(Guid account) => Array.Find(fast, place => place.Account == account);

    /// <summary>Whoever hasn't been here for a week would leave their rivals waiting.</summary>
    bool HasGone(Guid account) => presence.Away(account) != null && accounts.Find(account) is { } player
        && (player.Seen ?? player.Info.GamesInfo.LastOnlineGlobalUTC) <= gameTime.AWeekAgo;

    void FindGames(Guid account, Outbox outbox)
    {
        while (store.Count($"SELECT count(*) FROM queue WHERE account = {account}") > 0 && stored.HasRoom(account) && NearestRival(account) is { } rival)
        {
            store.Run($"UPDATE queue SET wanted = wanted - 1 WHERE account IN ({account}, {rival})");
            store.Run($"DELETE FROM queue WHERE wanted = 0");
            Pair([rival, account], isFast: false, outbox);
        }
    }

    Guid? NearestRival(Guid account) => store.Ids($"""
        SELECT account FROM queue JOIN accounts ON id = account WHERE account <> {account}
        ORDER BY abs(coalesce(rating, 0) - {accounts.Get(account).Rank.PublicRating}), since
        """).Where(rival => !HasGone(rival) && stored.HasRoom(rival) && !friends.AreApart(rival, account)).Cast<Guid?>().FirstOrDefault();

    void Pair(List<Guid> ids, bool isFast, Outbox outbox)
    {
        ids.Shuffle();
        var (minutes, added) = settings.Clock(GameType.Ranked, isFast);
        var game = StoredGame.New(Guid.NewGuid(), GameType.Ranked, ids.ConvertAll(id => accounts.Get(id).Seat()), null, minutes, added);
        games.StartAndTell(game, found: true, isFast, outbox);
    }

    sealed record Waiting(Guid Account, DateTime Since);
}
