using System.Collections.Concurrent;

namespace korvo.BaseLogic.AI;

/// <summary>Runs a piece of work for each number, on all cores where that pays.</summary>
static class ParallelWork
{
    /// <summary>One failure doesn't stop the others; all are told at the end, under the heading.</summary>
    public static void ForEach(int count, bool parallel, string heading, Action<int> work)
    {
        if (!parallel)
        {
            for (var i = 0; i < count; i++)
                work(i);
            return;
        }

        var failures = new ConcurrentQueue<Exception>();
        Parallel.For(0, count, i =>
        {
            try
            {
                work(i);
            }
            catch (Exception failure)
            {
                failures.Enqueue(failure);
            }
        });
        if (!failures.IsEmpty)
            throw new InvalidOperationException(heading + string.Concat(failures.Select(failure => failure + "\n\n\n")));
    }
}
