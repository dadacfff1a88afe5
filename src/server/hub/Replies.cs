using System.Collections.Concurrent;

namespace Vineyard.Server;

/// <summary>The last replies to calls that must not count twice, for those who ask again because theirs was lost.</summary>
sealed class Replies(TimeProvider time)
{
    static readonly TimeSpan Kept = TimeSpan.FromMinutes(5);

    readonly ConcurrentDictionary<(Guid Caller, Guid Call), Lazy<Task<object?>>> kept = [];

    /// <summary>Does the work for the first who comes with this call, also if the second is there before it is done. A failure counts for nothing.</summary>
    public async Task<object?> Once((Guid Caller, Guid Call) id, Func<Task<object?>> work)
    {
        var mine = new Lazy<Task<object?>>(work);
        var first = kept.GetOrAdd(id, mine);
        try
        {
            var reply = await first.Value;
            if (first == mine)
                _ = Forget(id);
            return reply;
        }
        catch
        {
            kept.TryRemove(new(id, first));
            throw;
        }
    }

    async Task Forget((Guid, Guid) id)
    {
        await Task.Delay(Kept, time);
        kept.TryRemove(id, out _);
    }
}
