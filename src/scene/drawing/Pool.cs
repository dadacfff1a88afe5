using System.Collections.Concurrent;

namespace Vineyard.Scene;

/// <summary>Work ahead of need, on the thread pool. Half of the processor is left to the game.</summary>
static class Pool
{
    static readonly ParallelOptions Half = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    static int running;

    public static bool IsBusy => Volatile.Read(ref running) > 0;

    /// <summary>The pieces are begun in their order.</summary>
    public static Task ForEach<T>(IEnumerable<T> pieces, Action<T> work) =>
        Run(() => Parallel.ForEach(Partitioner.Create(pieces, EnumerablePartitionerOptions.NoBuffering), Half, work));

    public static async Task<T> Run<T>(Func<T> work)
    {
        Interlocked.Increment(ref running);
        try
        {
            return await Task.Run(work).ConfigureAwait(false);
        }
        finally
        {
            Interlocked.Decrement(ref running);
        }
    }
}
