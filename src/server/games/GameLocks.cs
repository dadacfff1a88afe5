namespace Vineyard.Server;

/// <summary>A lock for each game, which exists while somebody holds it or waits for it. Waiting takes no thread.</summary>
sealed class GameLocks
{
    // The last in line for each game: when that one is done, the game is free.
    readonly Dictionary<Guid, Turn> last = [];

    public async Task<IDisposable> Take(Guid game)
    {
        var turn = new Turn(this, game);
        Turn? before;
        lock (last)
        {
            before = last.GetValueOrDefault(game);
            last[game] = turn;
        }
        if (before != null)
            await before.Done.Task;
        return turn;
    }

    sealed class Turn(GameLocks locks, Guid game) : IDisposable
    {
        public TaskCompletionSource Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public void Dispose()
        {
            lock (locks.last)
                if (locks.last.GetValueOrDefault(game) == this)
                    locks.last.Remove(game);
            Done.TrySetResult();
        }
    }
}
