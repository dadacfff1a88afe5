namespace Vineyard.Server;

/// <summary>A lock for each game, which exists while somebody holds it or waits for it. Waiting takes no thread.</summary>
sealed class GameLocks
{
    // The last in line for each game: when that one is done, the game is free.
    readonly Dictionary<Guid, Turn> last = [];

    /// <param name="line">Whoever waits goes when it ends, and those behind them move up.</param>
    public async Task<IDisposable> Take(Guid game, CancellationToken line)
    {
        var turn = new Turn(this, game);
        Turn? before;
        lock (last)
        {
            before = last.GetValueOrDefault(game);
            last[game] = turn;
        }
        try
        {
            if (before != null)
                await before.Done.Task.WaitAsync(line);
            return turn;
        }
        catch (OperationCanceledException)
        {
            _ = before!.Done.Task.ContinueWith(_ => turn.Dispose(), TaskScheduler.Default);
            throw;
        }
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
