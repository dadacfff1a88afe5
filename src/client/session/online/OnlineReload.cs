/*
 * Builds a second game from the set-up of the downloaded one, which serves only as the source of
 * moves, clocks and seats. Run applies the moves already seen silently, makes the result the
 * current game and brings up the table. DoReplay then queues the remaining moves one by one, and
 * UnlockReload ends the reload after the last.
 */
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

/// <summary>Opens an online game. It is built once more, up to the player's last turn, so that they see what has happened since.</summary>
static class OnlineReload
{
    const double Pace = 0.6;

    public static async Promise Run(Game downloaded, Action resume)
    {
        var (messages, me) = (MessageManager.Instance, MessageManager.Instance.Connected.AccountId);
        var record = OnlineGame.Record(downloaded);
        var dueTime = OnlineGame.Awaited(downloaded) is { } awaited ? downloaded.MetaGameInfos.PlayerDueTimes[awaited.Id] : DateTime.MinValue;
        var moves = downloaded.TurnSteps.SelectMany(step => step.Actions).ToList();
        // Counts the moves to apply silently. With 10 moves and the player's last end of turn at
        // index 6 it is 7, so moves 7 to 9 are shown; with no such end, -1 + 1 = 0 and all are
        // shown. Without catching up it is 10, and none are.
        var unseen = IsCaughtUpInView(downloaded) ? moves.FindLastIndex(IsLastRequestByPlayer) + 1 : moves.Count;

        var game = OnlineGame.Start(record);
        var silent = new ReloadMessageManager { Game = game };
        foreach (var move in moves[..unseen])
            silent.HandleMessage(move);
        OnlineGame.SetClocks(game, record);
        GameRoads.Begin(new() { Data = game, LocalPlayers = game.Players.ContainsKey(me) ? [me] : [] });
        await GameRoads.Instance.Enter(reloading: true);
        // Not awaited, so Run completes once the table is up, while the moves still play.
        _ = DoReplay();

        bool IsLastRequestByPlayer(korvoMessageBase move) => move is NotifyEndTurnMessage end && end.PlayerId == me;

        async Promise DoReplay()
        {
            if (unseen < moves.Count)
            {
                ReplayPlayer.Instance.BeginCatchingUp();
                _ = GameRoads.Screen?.Refresh();     // brings the hand
            }
            foreach (var (index, move) in moves[unseen..].Index())
            {
                if (index > 0)
                {
                    // Pauses at least once, then again for as long as a display still waits, so
                    // moves don't pile up.
                    do
                        await GameScope.Pause(Pace);
                    while (messages.GetNextDisplayType() != null);
                }
                await ReplayPlayer.Instance.Released();
                messages.Play(move, priority: true);
            }
            ReplayPlayer.Instance.Stop();
            // Asks the downloaded game, which has all moves applied, whereas the rebuilt one may
            // still have some in the queue.
            var seatLost = game.Players.ContainsKey(me) && downloaded.Players[me].IsAI;
            messages.UnlockReload(seatLost && GameRoads.Screen is { } screen ? screen.DisplayEndGame : resume, dueTime);
        }
    }

    /// <summary>A ranked game with short turns has no time for it.</summary>
    static bool IsCaughtUpInView(Game game) =>
        Preferences.WatchReplay.On && (game.MetaGameInfos.GameType != GameType.Ranked || game.MetaGameInfos.TimeForTurn >= TimeSpan.FromHours(1));
}
