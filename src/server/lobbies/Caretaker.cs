using korvo.BaseLogic.korvoMessaging.Messages;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>
/// Closes the lobbies and tournaments in which nothing will happen any more: forgotten ones, and fast lobbies whose host has gone. It
/// pairs those in the ranked queue who have room for a game by now, and decides the games of tournaments that everybody has left alone.
/// </summary>
sealed partial class Caretaker(
    Store store, GameTime gameTime, Games games, Lobbies lobbies, Queues queues, Tournaments tournaments,
    Presence presence, TimeProvider time, ILogger<Caretaker> log) : BackgroundService
{
    const int MostAtOnce = 50;

    static readonly TimeSpan Gone = TimeSpan.FromMinutes(5);

    readonly PeriodicTimer rounds = new(TimeSpan.FromMinutes(1), time);

    public override void Dispose()
    {
        rounds.Dispose();
        base.Dispose();
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        while (await rounds.WaitForNextTickAsync(stoppingToken))
        {
            List<Guid> abandoned = [];
            foreach (var work in new Action<Outbox>[]
                { _ => gameTime.Keep(), CloseLobbies, tournaments.RemoveForgotten, queues.PairWaiting, _ => abandoned = tournaments.Abandoned() })
                await Tend(outbox =>
                {
                    work(outbox);
                    return Task.CompletedTask;
                });
            foreach (var game in abandoned)
                await Tend(outbox => games.Decide(game, outbox));
        }
    }

    async Task Tend(Func<Outbox, Task> work)
    {
        await using var outbox = new Outbox(presence);
        try
        {
            await work(outbox);
        }
        catch (Exception exception)      // one that got out would end the server
        {
            outbox.Discard();
            if (exception is not Refusal)
                Failed(exception);
        }
    }

    /// <summary>They are found first, since nobody else can write in a transaction.</summary>
    void CloseLobbies(Outbox outbox)
    {
        var over = lobbies.All().Where(lobby => WhyOver(lobby) != null).Take(MostAtOnce).ToList();
        store.Atomically(() => over.ForEach(lobby =>
        {
            if (lobbies.Find(lobby.Id) is { } still && WhyOver(still) is { } reason)
                lobbies.Close(still, reason, outbox);
        }));
    }

    LobbyClosedReason? WhyOver(Lobby lobby) =>
        lobby.LastModified <= gameTime.AWeekAgo ? LobbyClosedReason.Inactivity
        : lobby.FastMode && presence.Away(lobby.Host) >= Gone ? LobbyClosedReason.HostOffline
        : null;

    [LoggerMessage(LogLevel.Error, "Lobbies, queues and tournaments could not be tended")]
    partial void Failed(Exception exception);
}
