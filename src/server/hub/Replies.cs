using System.Collections.Concurrent;

namespace Vineyard.Server;

/// <summary>The last replies to calls that must not count twice, for those who ask again because theirs was lost.</summary>
sealed class Replies(Store store, Lobbies lobbies, Tournaments tournaments, TimeProvider time)
{
    static readonly TimeSpan Kept = TimeSpan.FromMinutes(5);

    readonly ConcurrentDictionary<(Guid Caller, Guid Call), Lazy<Task<object?>>> kept = [];

    /// <summary>Does the work for the first who comes with this call, also if the second is there before it is done. A failure counts for nothing.</summary>
    public async Task<object?> Once((Guid Caller, Guid Call) id, Func<Task<object?>> work)
    {
        var mine = new Lazy<Task<object?>>(work);
        var first = kept.GetOrAdd(id, mine);
        if (first != mine && first.Value is { IsCompletedSuccessfully: true, Result: var made })
        {
            if (AsOfNow(made, id.Caller) is { } current)
                return current;
            first = kept.TryUpdate(id, mine, first) ? mine : kept.GetOrAdd(id, mine);
        }
        try
        {
            var reply = await first.Value;
            if (first == mine)
                _ = Forget(new(id, first));
            return reply;
        }
        catch
        {
            kept.TryRemove(new(id, first));
            throw;
        }
    }

    /// <summary>Null when what was made is over or has been given up since: whoever asks for the same again wants a new one.</summary>
    object? AsOfNow(object? reply, Guid caller) => reply switch
    {
        GuidSignal { Guid: var game } when store.Count($"SELECT count(*) FROM unfinished WHERE id = {game}") == 0 => null,
        LobbyReplySignal { Lobby.Id: var id } =>
            store.Atomically(() => lobbies.Find(id) is { } lobby ? lobbies.Watch(lobby, caller) : null) is { } open ? lobbies.Show(open) : null,
        SingleKoTournamentReplySignal { KoTournament.Id: var id } =>
            tournaments.Find(id) == null ? null : new SingleKoTournamentReplySignal(tournaments.Show(id, caller)),
        _ => reply,
    };

    async Task Forget(KeyValuePair<(Guid, Guid), Lazy<Task<object?>>> entry)
    {
        await Task.Delay(Kept, time);
        kept.TryRemove(entry);
    }
}
