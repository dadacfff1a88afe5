/*
 * Plays test games between scripted clients and a server of its own. Gather comes first: it starts
 * the server, registers the clients and makes each guest a friend of people[0], who sends the
 * invitations. Play then runs one game for each seed, and at a rough table kills and restarts
 * clients or the server meanwhile. A client gets one order at a time, as its answers come back on
 * a single stream.
 */
using System.Diagnostics;

namespace Vineyard.Dev;

/// <summary>A server, and people who play there with each other. At a rough table the processes are killed while they do.</summary>
sealed class OnlineTable(int seats, string[] network, int firstSeed, string? pictures) : IDisposable
{
    /// <summary>
    /// Six names are enough for ten seats: 10 - 8 / 2 = 6. With eleven, the range in Gather would
    /// throw.
    /// </summary>
    static readonly string[] Names = ["Marta", "Bruno", "Ilse", "Tomas", "Nadia", "Piet"];

    /// <summary>The options that tell how bad the network is.</summary>
    public static readonly string[] Networks = ["--rough", "--silent", "--brief"];

    readonly bool rough = network.Contains("--rough"), reachesMenus = network.Contains("--silent") && !network.Contains("--brief");

    // In a rough fast game everybody is out of time from the start, and may be sent away.
    readonly ServerProcess server = new(["--PasswordRounds", "1000", .. network.Contains("--rough") ? ["--FastMinutes", "0"] : (string[])[]]);
    readonly List<RemoteClient> people = [];
    readonly Random random = new(firstSeed);

    public Tally Faults
    {
        get
        {
            var all = new Tally { Errors = server.Complaints };
            people.ForEach(person => all.Add(person.Tally));
            return all;
        }
    }

    /// <summary>Up to three seats are people's; of more, every second is a computer's.</summary>
    public async Task Gather()
    {
        await server.Start();
        // Four seats give 4 - 2 / 2 = 3 people. Seeds of different tables don't overlap: a first
        // seed of 3 gives 18 to 20, and 4 begins at 24.
        foreach (var (seat, name) in Names[..(seats - (seats - 2) / 2)].Index())
            people.Add(new(name, server.Address,
            [
                "--seed", $"{firstSeed * Names.Length + seat}", .. network,
                .. pictures != null ? ["--png", Path.Combine(pictures, name)] : (string[])[],
            ]) { CanBeKilled = rough });
        await All(people.Select(person => person.Register()));
        foreach (var guest in people[1..])
        {
            await people[0].Do(nameof(ScriptedClient.AskToBeFriends), guest.Id);
            await guest.Do(nameof(ScriptedClient.AgreeToBeFriends), people[0].Id);
        }
    }

    public async Task Play(int seed)
    {
        var (fast, watch) = (seats == 2 && seed % 2 == 0, Stopwatch.StartNew());
        var game = fast ? await MeetInTheQueue() : await MeetByInvitation(seed);
        // Rough without --brief, one in eight surrenders, two send away and five undo. Drawn once,
        // as a restarted client goes on with the same temper.
        var tempers = people.ConvertAll(_ =>
            network.Contains("--brief") ? Temper.SurrendersSoon : !rough ? Temper.Calm : random.Next(8) switch { 0 => Temper.Surrenders, 1 or 2 => Temper.SendsAway, _ => Temper.Undoes });
        var plays = people.Zip(tempers, (person, temper) => person.Do(nameof(ScriptedClient.Play), game, temper)).ToList();

        var kills = 0;
        for (; rough && kills < 2 && await GoesOn(plays, TimeSpan.FromSeconds(random.Next(1, 40))); kills++)
        {
            // The number after the last person's is the server's: with two people, 2.
            var victim = random.Next(people.Count + 1);
            if (victim == people.Count)
            {
                server.Kill();
                await server.Start();
            }
            else if (!plays[victim].IsCompleted)
            {
                people[victim].Kill();
                // The killed client's Do ends with an IOException when its output closes, and has
                // to be over before Start replaces the streams. The cast is needed because
                // SuppressThrowing isn't allowed on a task with a result.
                await ((Task)plays[victim]).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
                people[victim].Start();
                // After a Fault the play had failed by itself, so the failed task stays in the
                // list for All to throw. Otherwise the client takes the same game up again.
                if (plays[victim].Exception?.InnerException is not Fault)
                    plays[victim] = people[victim].Do(nameof(ScriptedClient.Play), game, tempers[victim]);
            }
        }
        await All(plays);
        var moves = plays.Max(play => int.Parse(play.Result));
        Console.WriteLine($"seed {seed}: {(fast ? "from the queue" : "by invitation")}, {moves} moves, {watch.Elapsed.TotalSeconds:0} s"
            + (rough ? $", {kills} killed" : ""));
    }

    public void Dispose()
    {
        people.ForEach(person => person.Dispose());
        server.Dispose();
    }

    /// <summary>Fails with the first that does: the others would wait for it in vain.</summary>
    static async Task All(IEnumerable<Task> tasks)
    {
        await foreach (var task in Task.WhenEach(tasks.ToList()))
            await task;
    }

    static async Task<bool> GoesOn(List<Task<string>> plays, TimeSpan time)
    {
        var all = All(plays);
        // True when the time ran out first. WhenAny doesn't throw: a failed play gives false,
        // which ends the killing, and All in Play throws it.
        return await Task.WhenAny(all, Task.Delay(time)) != all;
    }

    async Task<string> MeetInTheQueue()
    {
        var searches = new List<Task<string>>();
        foreach (var person in people)
        {
            searches.Add(person.Do(nameof(ScriptedClient.FindFastGame)));
            if (reachesMenus)
                await Task.Delay(TimeSpan.FromSeconds(random.Next(12)));        // whoever waits may have lost their place by then
        }
        await All(searches);
        return await searches[0];
    }

    async Task<string> MeetByInvitation(int seed)
    {
        var silences = reachesMenus ? people[1..].ConvertAll(guest => guest.Do(nameof(ScriptedClient.WaitInSilence))) : [];
        var game = await people[0].Do(nameof(ScriptedClient.Invite), string.Join(',', people[1..].Select(guest => guest.Id)), seats - people.Count, seed);
        // A client must have answered WaitInSilence before it gets Accept, or two readers would
        // share its reports.
        await All(silences);
        await All(people[1..].Select(guest => guest.Do(nameof(ScriptedClient.Accept), game)));
        return game;
    }
}
