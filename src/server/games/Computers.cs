/*
 * Takes game ids from the queue games.ForComputers and plays one computer's turn for each. At the
 * start the queue is filled from the store, then several workers read it side by side. Work locks
 * the game and runs Move on a thread of its own; Move goes through Play, which loads the game and
 * checks whose turn it is. A Refusal ends the matter, while another failure that reaches Work
 * brings the id back after a pause.
 */
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Vineyard.Server;

/// <summary>Plays the computers' seats, one turn at a time and game after game. They think on threads of their own, on half the cores.</summary>
sealed partial class Computers(Games games, GameStore stored, Presence presence, ILogger<Computers> log) : BackgroundService
{
    static readonly TimeSpan PauseAfterFailure = TimeSpan.FromSeconds(30);

    protected override Task ExecuteAsync(CancellationToken stoppingToken)
    {
        stored.WaitingForComputers().ForEach(game => games.ForComputers.Writer.TryWrite(game));
        // At least two workers, so that one long turn doesn't hold up every other game: 2 cores
        // give 2, 12 give 6.
        return Task.WhenAll(Enumerable.Range(0, Math.Max(2, Environment.ProcessorCount / 2)).Select(_ => Work(stoppingToken)));
    }

    async Task Work(CancellationToken stopping)
    {
        await foreach (var id in games.ForComputers.Reader.ReadAllAsync(stopping))
        {
            // ReadAllAsync looks at the token when it waits, not between ids that are already
            // queued.
            stopping.ThrowIfCancellationRequested();
            await using var outbox = new Outbox(presence);
            try
            {
                await games.Lock(id, outbox);
                await Task.Factory.StartNew(() => Move(id, outbox), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            }
            catch (Refusal)
            {
                // The game has ended meanwhile, or waits for a person.
            }
            catch (Exception exception)
            {
                outbox.Discard();
                Failed(exception, id);
                // Not awaited, so the worker goes on with other games during the pause.
                _ = TryAgain(id, stopping);
            }
        }
    }

    async Task TryAgain(Guid id, CancellationToken stopping)
    {
        // Stopping cancels the wait, and the id isn't queued again; ExecuteAsync asks the store at
        // the next start.
        await Task.Delay(PauseAfterFailure, stopping);
        games.ForComputers.Writer.TryWrite(id);
    }

    void Move(Guid id, Outbox outbox)
    {
        try
        {
            Play(id, outbox, (game, manager, _) => Games.Rules.PlayComputerTurn(game, manager));
        }
        catch (Exception exception) when (exception is not (Refusal or SqliteException))
        {
            // It would fail in the same way every time, and the people would wait for ever.
            Failed(exception, id);
            outbox.Discard();
            // Play loads the game anew instead of going on with the one that the failed attempt
            // may have changed.
            Play(id, outbox, (_, manager, computer) => manager.RequestPromptUndo(computer));
        }
    }

    void Play(Guid id, Outbox outbox, Action<Game, ServerMessageManager, Guid> move) =>
        games.Apply(stored.Load(id), outbox, callerKnows: false, (game, manager) =>
        {
            // An id may be out of date when its turn in the queue comes, so the loaded game
            // decides. Work swallows this refusal.
            if (OnlineGame.Awaited(game) is not { IsAI: true } computer)
                throw new Refusal("It is no computer's turn.");

            manager.InitializeNewAiMode(GameServer.Prefix, manager.TransactionId, game, manager.ReceiverIds);
            move(game, manager, computer.Id);
        });

    [LoggerMessage(LogLevel.Error, "A computer could not move in game {Game}")]
    partial void Failed(Exception exception, Guid game);
}
