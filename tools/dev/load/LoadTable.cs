/*
 * Keeps one table of clients playing against a server that may vanish at any moment. The public
 * Play begins a game, runs a loop for each person's Replica side by side and starts another game
 * until the time is up. Each step goes through Persist, which swallows outages and lets other
 * errors out; the next step then finds the connection gone and comes back through Return. The
 * games already played stay in the list, from which the caller reads replicas and counts.
 */
using System.Net.Sockets;
using System.Net.WebSockets;
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Dev;

/// <summary>A few people who play one game after another, as fast as they can, and come back whenever the server does.</summary>
/// <param name="thought">How long somebody thinks before a turn.</param>
sealed class LoadTable(int number, Caller[] people, DifficultyLevel? computer, TimeSpan thought = default)
{
    /// <summary>
    /// Glance is at once the pause after an outage, the longest wait for news and the interval at
    /// which Moved is asked. Patience is how long a game may stand still before it counts as stuck.
    /// </summary>
    static readonly TimeSpan Glance = TimeSpan.FromMilliseconds(250), Patience = TimeSpan.FromSeconds(90);

    readonly List<Replica[]> games = [];
    int outages;

    public bool HasComputer => computer != null;
    /// <summary>
    /// The list is copied first, so a game added while somebody walks through the result doesn't
    /// break the enumeration.
    /// </summary>
    public IEnumerable<Replica> Replicas => games.ToArray().SelectMany(game => game);
    public int Finished => games.Count(game => game[0].IsOver);

    /// <summary>How often somebody's call ended without an answer.</summary>
    public int Outages => outages;

    /// <summary>Plays until the time is up, and then until the game has moved once more. False if it doesn't.</summary>
    public async Task<bool> Play(Task timeIsUp)
    {
        while (true)
        {
            var id = await Persist(Begin);
            // The last number differs for each replica as long as a table plays fewer than 100
            // games: table 3 gives 3010 and 3011 to the two seats of its second game.
            Replica[] game = [.. people.Select((person, seat) => new Replica(person, id, (number * 100 + games.Count) * 10 + seat))];
            games.Add(game);

            using var stop = new CancellationTokenSource();
            var playing = Task.WhenAll(game.Select(replica => Task.Run(() => Play(replica, stop.Token))));
            await Task.WhenAny(playing, timeIsUp);

            // The highest number is read after the time is up or the game has ended, so an earlier
            // move can't pass for the one still awaited.
            var (last, until) = (game.Max(replica => replica.Number), DateTime.UtcNow + Patience);
            while (!Moved() && DateTime.UtcNow < until)
                await Task.WhenAny(playing, Task.Delay(Glance));
            await stop.CancelAsync();
            // The loops have to come to rest before the result is read, and an error that was no
            // outage comes out here.
            await playing;
            if (timeIsUp.IsCompleted)
                return Moved();

            // A finished task proves an ended game only before the stop, since the stop itself
            // finishes the loops. Afterwards only the replicas count.
            bool Moved() => playing.IsCompleted && !stop.IsCancellationRequested || game.Any(replica => replica.IsOver || replica.Number > last);
        }
    }

    async Task<Guid> Begin()
    {
        foreach (var person in people.Where(person => !person.IsConnected))
            await person.Connect();

        var seats = people.Select(person => new FriendInfo { korvoAccountID = person.Id }).ToList();
        if (computer is { } level)
            seats.Add(new() { IsAI = true, AiLevel = (int)level });
        // The lowest four bits switch the options, so successive games differ: table 5 begins with
        // 0101, the first and third option, and goes on with 0110, the second and third.
        var rules = number + games.Count;
        var id = await people[0].Invite(seats, new QLNAdditionalData { LorvaneOptions = [.. Enumerable.Range(0, 4).Select(bit => (rules >> bit & 1) == 1)] });
        foreach (var guest in people[1..])
            await guest.Answer(id);
        return id;
    }

    async Task Play(Replica replica, CancellationToken stop)
    {
        while (!replica.IsOver && !stop.IsCancellationRequested)
            await Persist(async () =>
            {
                if (!replica.Caller.IsConnected || !replica.IsLoaded)
                    return await Return(replica);

                if (replica.IsAwaited && thought > TimeSpan.Zero)
                    await Task.Delay(thought, stop);
                // Listening is cut short after a glance, so that the loop gets to see the stop
                // even if no news comes.
                using var glance = new CancellationTokenSource(Glance);
                await (replica.IsAwaited ? replica.TakeTurn() : replica.Listen(glance.Token));
                return replica;
            }, once: true);
    }

    /// <summary>What was pushed meanwhile is gone, so the game is downloaded again.</summary>
    static async Task<Replica> Return(Replica replica)
    {
        if (!replica.Caller.IsConnected)
            await replica.Caller.Connect();
        return await replica.Download();
    }

    /// <summary>Bears with a server that is away, but not with one that refuses.</summary>
    async Task<T?> Persist<T>(Func<Task<T>> step, bool once = false)
    {
        do
        {
            try
            {
                return await step();
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception exception) when (IsOutage(exception))
            {
                // The people's loops run side by side and share this count.
                Interlocked.Increment(ref outages);
                await Task.Delay(Glance);
            }
        }
        while (!once);
        // Only a single try gets here. The loop in Play ignores the result and simply takes its
        // next step.
        return default;
    }

    /// <summary>
    /// An HTTP error with a status, or a 401 on the web socket, is an answer and so no outage. The
    /// last two types also stand for other errors, so their message has to speak of the connection.
    /// </summary>
    public static bool IsOutage(Exception exception) =>
        exception is IOException or SocketException or TimeoutException or HttpRequestException { StatusCode: null }
        || exception is WebSocketException && !exception.Message.Contains("'401'")
        || exception is InvalidOperationException or HubException && exception.Message.Contains("connection", StringComparison.OrdinalIgnoreCase);
}
