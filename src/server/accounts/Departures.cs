namespace Vineyard.Server;

/// <summary>The end of an account: it gets up from wherever it sits, and then it is forgotten. Games that it has played keep its name.</summary>
sealed class Departures(
    Store store, Accounts accounts, Presence presence, GameStore stored, Games games, CustomGames customGames, Queues queues,
    LobbySeats lobbySeats, Tournaments tournaments, Friends friends, Chats chats, BugReports reports)
{
    /// <summary>Computers take over its seats first, a game at a time: the turns of others are stored in between.</summary>
    public async Task Delete(Guid account, Outbox outbox)
    {
        foreach (var game in stored.Unfinished(account).FindAll(game => !stored.IsInviting(game)))
            await GiveUp(game, account, outbox);

        // Always in the same order, or two who leave at once could wait for each other.
        var invitations = stored.Unfinished(account);
        foreach (var game in invitations)
            await games.Lock(game, outbox);

        store.Atomically(() =>
        {
            var isFree = stored.Unfinished(account).TrueForAll(game => invitations.Contains(game) && stored.IsInviting(game));
            Refusal.Unless(isFree, "A game has just begun. Please try again.");
            Remove(account, outbox);
        });
    }

    async Task GiveUp(Guid game, Guid account, Outbox outbox)
    {
        await using var own = new Outbox(presence) { Caller = outbox.Caller, Line = outbox.Line, Deaf = account };
        try
        {
            await games.Surrender(game, account, own);
        }
        catch (Exception exception)
        {
            own.Discard();
            if (exception is not Refusal)       // it has ended meanwhile
                throw;
        }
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
