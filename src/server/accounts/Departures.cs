namespace Vineyard.Server;

/// <summary>The end of an account: it gets up from wherever it sits, and then it is forgotten. Games that it has played keep its name.</summary>
sealed class Departures(
    Store store, Accounts accounts, GameStore stored, Games games, CustomGames customGames, Queues queues,
    LobbySeats lobbySeats, Tournaments tournaments, Friends friends, Chats chats, BugReports reports)
{
    /// <summary>Computers take over its seats.</summary>
    public async Task Delete(Guid account, Outbox outbox)
    {
        // Always in the same order, or two who leave at once could wait for each other.
        var unfinished = stored.Unfinished(account);
        foreach (var game in unfinished)
            await games.Lock(game, outbox);

        store.Atomically(() =>
        {
            var still = stored.Unfinished(account);
            Refusal.Unless(!still.Except(unfinished).Any(), "A game has just begun. Please try again.");
            foreach (var game in still.Where(game => !stored.IsInviting(game)))
                games.Apply(stored.Load(game), outbox, callerKnows: true, Games.GivingUp(account));
            Remove(account, outbox);
        });
    }

    /// <summary>For an account that plays in no running game, inside a transaction.</summary>
    public void Remove(Guid account, Outbox outbox)
    {
        foreach (var game in stored.Unfinished(account))
            customGames.Drop(stored.Load(game), account, outbox);
        queues.LeaveFast(account);
        lobbySeats.LeaveAll(account, outbox);
        tournaments.LeaveAll(account, outbox);
        friends.RemoveAll(account, outbox);
        chats.Forget(account);
        accounts.Delete(account);
        reports.Forget(account);
        outbox.Dismiss(account);
    }
}
