/*
 * Plays online games with whole clients and adds up what went wrong. Run first looks for the flag
 * that makes this process a scripted client, taking its orders from standard input, then for the
 * social walk; otherwise it splits the seeds among jobs and sums their tallies.
 */
namespace Vineyard.Dev;

/// <summary>Whole clients register at a server of their own, meet, and play by pointer. Then their games must be the server's.</summary>
static class OnlineCommand
{
    const string Usage =
        "dev online N [--seats K] [--rough | --silent [--brief]] [--seed S] [--png DIR] [--jobs K]\ndev online --social [--compact] [--sounds] [--png DIR] [--size WxH]";

    public static int Run(string[] args)
    {
        if (args.Contains(ScriptedClient.Flag))
            return ScriptedClient.Run(args, Console.In, Console.Out);
        if (args.Contains("--social"))
            return SocialWalk.Run(args).Result;
        if (args.Length == 0 || !int.TryParse(args[0], out var games) || args.Number("--seats", 2) is < 2 or > 6)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        var (tally, jobs, first) = (new Tally(), args.Number("--jobs", 1), args.Number("--seed", 1));
        // Splits the seeds into runs of neighbours: 5 games and 2 jobs give 3 and 2. ToList starts
        // every job before the first result is awaited.
        var shares = Enumerable.Range(first, games).GroupBy(seed => (seed - first) * jobs / games).Select(seeds => Play(args, [.. seeds])).ToList();
        foreach (var share in shares)
            tally.Add(share.Result);
        Console.WriteLine($"games {tally.Games}, stuck {tally.Stuck}, errors {tally.Errors}, differences {tally.Differences}");
        // The count matters too, since a seed that was broken off is not played again.
        return tally.Faultless && tally.Games == games ? 0 : 1;
    }

    /// <summary>The same people play game after game. When one is stuck, the next is played by new ones.</summary>
    static async Task<Tally> Play(string[] args, int[] seeds)
    {
        var tally = new Tally();
        for (var left = new Queue<int>(seeds); left.Count > 0;)
        {
            using var table = new OnlineTable(args.Number("--seats", 2), [.. args.Intersect(OnlineTable.Networks)], left.Peek(), args.Text("--png"));
            // Taken out before the attempt, so a seed that fails can't hold up the loop.
            var seed = left.Dequeue();
            try
            {
                await table.Gather();
                do
                {
                    await table.Play(seed);
                    tally.Games++;
                }
                while (left.TryDequeue(out seed));
            }
            catch (Exception e) when (e is Fault or IOException)
            {
                Console.WriteLine($"seed {seed}: {e.Message}");
                if (e is not Fault)
                    tally.Errors++;
            }
            tally.Add(table.Faults);
        }
        return tally;
    }
}
