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
    static readonly TimeSpan Forgotten = TimeSpan.FromDays(7), Gone = TimeSpan.FromMinutes(5);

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
            await Tend(outbox =>
            {
                gameTime.Keep();
                store.Atomically(() =>
                {
                    lobbies.All().ForEach(lobby => Visit(lobby, outbox));
                    tournaments.RemoveForgotten(outbox);
                    queues.PairWaiting(outbox);
                    abandoned = tournaments.Abandoned();
                });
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

    void Visit(Lobby lobby, Outbox outbox)
    {
        if (time.GetUtcNow().UtcDateTime - lobby.LastModified >= Forgotten)
            lobbies.Close(lobby, LobbyClosedReason.Inactivity, outbox);
        else if (lobby.FastMode && presence.Away(lobby.Host) >= Gone)
            lobbies.Close(lobby, LobbyClosedReason.HostOffline, outbox);
    }

    [LoggerMessage(LogLevel.Error, "Lobbies, queues and tournaments could not be tended")]
    partial void Failed(Exception exception);
}
