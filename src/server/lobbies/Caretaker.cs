using korvo.BaseLogic.korvoMessaging.Messages;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>
/// Closes the lobbies in which nothing will happen any more: forgotten ones, and fast ones whose host has gone. Then it pairs
/// those in the ranked queue who have room for a game by now.
/// </summary>
sealed partial class Caretaker(
    Store store, GameTime gameTime, Lobbies lobbies, Queues queues, Presence presence, TimeProvider time, ILogger<Caretaker> log) : BackgroundService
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
            await using var outbox = new Outbox(presence);
            try
            {
                gameTime.Keep();
                store.Atomically(() =>
                {
                    lobbies.All().ForEach(lobby => Visit(lobby, outbox));
                    queues.PairWaiting(outbox);
                });
            }
            catch (Exception exception)      // one that got out would end the server
            {
                outbox.Discard();
                Failed(exception);
            }
        }
    }

    void Visit(Lobby lobby, Outbox outbox)
    {
        if (time.GetUtcNow().UtcDateTime - lobby.LastModified >= Forgotten)
            lobbies.Close(lobby, LobbyClosedReason.Inactivity, outbox);
        else if (lobby.FastMode && presence.Away(lobby.Host) >= Gone)
            lobbies.Close(lobby, LobbyClosedReason.HostOffline, outbox);
    }

    [LoggerMessage(LogLevel.Error, "Lobbies and the ranked queue could not be tended")]
    partial void Failed(Exception exception);
}
