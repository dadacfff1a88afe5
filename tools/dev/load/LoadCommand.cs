/*
 * Measures the server under load and checks that nothing it acknowledged is lost when it is
 * killed. Load registers the clients, seats them in pairs at LoadTables and lets them play while
 * Pass kills and restarts the server and KeepRegistering adds accounts. The task from Pass is the
 * common clock: tables and newcomers watch it to know when to finish. Only then are the replicas
 * compared and the accounts signed in again, and a loss, difference, stuck game or server error
 * makes the exit code 1.
 */
using System.Diagnostics;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Many clients against the real server: how many turns it takes, and whether all that it has answered survives its death.</summary>
static class LoadCommand
{
    public static int Run(string[] args) =>
        Load(Math.Max(2, args.Number("--clients", 200)), args.Number("--seconds", 60), args.Number("--kills", 0)).GetAwaiter().GetResult();

    static async Task<int> Load(int clients, int seconds, int kills)
    {
        // It isn't the hashing of passwords that is measured.
        using var server = new ServerProcess("--PasswordRounds", "1000");
        await server.Start();

        // Two people share a table, so an odd number is rounded down: 5 clients become 4. All are
        // connected before the clock starts.
        var callers = await Task.WhenAll(Enumerable.Range(0, clients / 2 * 2).Select(async _ => await (await Caller.Register(server.Address)).Connect()));
        var tables = callers.Chunk(2).Select((people, number) => new LoadTable(number, people, ComputerAt(number))).ToList();

        var clock = Stopwatch.StartNew();
        var time = Pass(server, TimeSpan.FromSeconds(seconds), kills);
        var newcomers = KeepRegistering(server, time);
        var stuck = (await Task.WhenAll(tables.Select(table => table.Play(time)))).Count(moved => !moved);
        // A restart that failed also completes this task, and its exception comes out here.
        await time;
        // Both are read now, so that the checks below don't count as load.
        var (elapsed, work) = (clock.Elapsed, server.Work);

        foreach (var caller in callers.Where(caller => !caller.IsConnected))
            await caller.Connect();
        var replicas = tables.SelectMany(table => table.Replicas).ToList();
        var compared = await Task.WhenAll(replicas.Select(replica => replica.Compare()));
        List<Caller> accounts = [.. callers, .. await newcomers];
        var lost = compared.Sum(replica => replica.Lost) + (await Task.WhenAll(accounts.Select(IsLost))).Count(gone => gone);
        var differences = compared.Count(replica => replica.Differs);
        var turns = replicas.Sum(replica => replica.Acknowledged.Count);
        var outages = tables.Sum(table => table.Outages);

        // DefaultIfEmpty puts in a single 0 when no turn was acknowledged, so the indexing below
        // still works. With 200 waits the usual one is at index 100, the rare one at 198 and the
        // longest at 199.
        var waits = tables.Where(table => !table.HasComputer).SelectMany(table => table.Replicas).SelectMany(replica => replica.Acknowledged)
            .Select(turn => turn.Took.TotalMilliseconds).Order().DefaultIfEmpty().ToList();
        var (usual, rare, finished) = (waits[waits.Count / 2], waits[waits.Count * 99 / 100], tables.Sum(table => table.Finished));
        Console.WriteLine($"tables {tables.Count}, with a computer {tables.Count(table => table.HasComputer)}, games finished {finished}");
        Console.WriteLine($"at the other tables a turn took {usual:0} ms, one in a hundred {rare:0} ms, at most {waits[^1]:0} ms");
        Console.WriteLine($"the server worked {work.TotalMilliseconds / Math.Max(1, turns):0.0} ms for each turn, its computers' thinking included");
        Console.WriteLine($"accounts {accounts.Count}, kills {kills}, outages {outages}, games stuck {stuck}, errors of the server {server.Complaints}");
        Console.WriteLine($"turns {turns}, per second {turns / elapsed.TotalSeconds:0}, lost {lost}, differences {differences}");
        return lost + differences + stuck + server.Complaints == 0 ? 0 : 1;
    }

    /// <summary>
    /// Of 100 tables, number 1 gets the hard computer and 2, 12 and so on up to 92 the easy one;
    /// the other 89 have only people.
    /// </summary>
    static DifficultyLevel? ComputerAt(int table) => table == 1 ? DifficultyLevel.Hard : table % 10 == 2 ? DifficultyLevel.Easy : null;

    /// <summary>The time counts only while the server is up.</summary>
    static async Task Pass(ServerProcess server, TimeSpan time, int kills)
    {
        // The time is cut into kills + 1 equal spans: 60 s with 2 kills means 20 s, a kill, 20 s,
        // a kill and 20 s.
        for (var kill = 0; kill < kills; kill++)
        {
            await Task.Delay(time / (kills + 1));
            server.Kill();
            await server.Start();
        }
        await Task.Delay(time / (kills + 1));
    }

    static async Task<List<Caller>> KeepRegistering(ServerProcess server, Task until)
    {
        var registered = new List<Caller>();
        while (!until.IsCompleted)
        {
            try
            {
                await Task.Delay(100);
                registered.Add(await Caller.Register(server.Address));
            }
            catch (Exception exception) when (LoadTable.IsOutage(exception))
            {
                // Never acknowledged, so it may be missing.
            }
        }
        return registered;
    }

    static async Task<bool> IsLost(Caller account)
    {
        try
        {
            return (await account.SignIn()).korvoId != account.Id;
        }
        catch (HttpRequestException exception) when (exception.StatusCode != null)
        {
            // A status means that the server answered and refused. Without one there was no
            // answer, which proves nothing about the account, so that exception goes on to the
            // caller.
            return true;
        }
    }
}
