/*
 * Sorts what the server pushes about games by the kind of message and by whether its game is on
 * the screen. Receive first tries each message as a recorded move: a move in another game changes
 * the held data at once and unseen, while one in the online game on the screen is queued for
 * display or, if the player made it elsewhere, has the game loaded afresh. The remaining kinds set
 * clocks, show a notice or lead back to the menu. Lists of games learn of it through Changed.
 */
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.Messages.Messages;

namespace Vineyard.Client.Session;

// What the server pushes about games.
partial class MessageManager
{
    const double RankingDelay = 2;
    const string NotHeld = "Message Received for game that does not exist in the gameholder yet.";

    /// <summary>The pushes that <see cref="Receive"/> takes.</summary>
    internal static readonly Type[] Received =
    [
        typeof(RequestCompleteBooleanMessage), typeof(RequestCompleteIntegerMessage), typeof(RequestCompleteIntegerListMessage),
        typeof(RequestCompleteIntegerList2Message), typeof(RequestPromptUndoMessage), typeof(RequestEndTurnMessage), typeof(NotifyEndTurnMessage),
        typeof(NotifyAiTakeOverMessage), typeof(NotifySurrenderActionStreamMessage), typeof(NotifyGameTurnTimeInfo), typeof(NotifyEndOfGameRanking),
        typeof(NotifyEndGameBecauseOfTimeOutStreamMessage), typeof(NotifyCustomTwoplayerGameAnswerStremMessage), typeof(NotifyLimitReachedMessage),
        typeof(NotifyServerException),
    ];

    /// <summary>Takes a pushed message of one of the kinds in <see cref="Received"/>.</summary>
    public void Receive(korvoMessageBase message)
    {
        // The test for an empty id matters when no game is open: a message without a game would
        // otherwise equal an empty GameId and count as on the screen.
        var (holder, onScreen) = (GameHolder.Instance, message.GameId == GameId && GameId != Guid.Empty);
        switch (message)
        {
            // CommandOf gives null for whatever is no move, so those messages fall through to the
            // cases below.
            case not null when RecordedMoves.CommandOf(message) is { } move:
                // This test has to come first, since the two after it read the current game, which
                // is another one here.
                if (!onScreen)
                    PlayUnseen(move, message);
                else if (GameHolder.Current.IsLocal)
                    Changed(message.GameId);        // only its replay is on the screen
                else if (IsOwnFromElsewhere(move))
                    Resynchronize();
                else
                    Apply(move, priority: false);
                break;
            // A message that lacks either dictionary matches no case and is dropped. The command
            // looks the game up again when it runs, as it may have gone from the holder while
            // queued.
            case NotifyGameTurnTimeInfo { Quotas: { } quotas, PlayerDueTimes: { } dueTimes }:
                if (holder.Games.ContainsKey(message.GameId))
                    TryInteraction(new DisplaySetDueTimeCommand(message.GameId, quotas, dueTimes));
                else
                    Db.Log(NotHeld);
                break;
            case NotifyEndOfGameRanking ranking:
                // ShowRanking compares the ids only after the delay, so a player who has left the
                // game by then gets a notice instead.
                After(RankingDelay, () => ShowRanking(ranking));
                break;
            case NotifyEndGameBecauseOfTimeOutStreamMessage:
                if (!onScreen)
                    Announced?.Invoke(Term("Notifications/NotificationsTimeout"));
                Changed(message.GameId);
                break;
            case NotifyCustomTwoplayerGameAnswerStremMessage reply:
                // The answer "yes" only refreshes the lists. A "no" closes the game if it is the
                // one on the screen.
                if (!reply.Answer && onScreen)
                    GameRoads.Tell("Notifications/NotificationOtherCanceled", () => LeaveDeclined(reply.GameId));
                Changed(message.GameId);
                break;
            case NotifyLimitReachedMessage limit:
                GameRoads.Tell(
                    limit.ErrorCode switch
                    {
                        LimitCodes.Friends => Term("Errors/LimitFriends", limit.Limit),
                        LimitCodes.Games => Term("Errors/LimitGames", limit.Limit),
                        _ => Term("Errors/LimitUnknown"),
                    });
                break;
            case NotifyServerException error:
                ShowServerError(error.ErrorMessage);
                break;
        }
    }

    /// <summary>The player has moved on another device, or a turn that seemed lost has arrived: the question on the table is out of date.</summary>
    bool IsOwnFromElsewhere(AnswerDisplay move) =>
        move is not DisplaySeatLeftCommand && GameHolder.Current.LocalPlayers.Contains(move.PlayerId) && !GameHolder.Game.MetaGameInfos.GameEnded
        && !queues[(int)QueueKind.Interaction].ToList().Contains(new DisplaySeatLeftCommand(move.PlayerId, Surrendered: false));

    /// <summary>
    /// Bypasses the queues and hands the rules a dummy message manager, so the move changes the
    /// data without showing anything.
    /// </summary>
    void PlayUnseen(AnswerDisplay move, korvoMessageBase message)
    {
        try
        {
            if (GameHolder.Instance.Games.GetValueOrDefault(message.GameId)?.Data is not { } game)
            {
                Db.Log(move is DisplayEndTurnCommand ? NotHeld : "Message Received for game that does not exist on client");
                return;
            }
            move.ApplyTo(game, new QLNDummyMessageManager());
            // Reached only if the move could be applied, so a failed one is never recorded.
            game.TurnSteps[^1].Actions.Add(message);      // the screen rebuilds the game from these
        }
        catch (Exception e)
        {
            Db.LogException($"Game {message.GameId} no longer follows the server", e);
            // A failure may leave the data half changed, so the game is given up; later moves for
            // it then end at the log line above.
            GameHolder.Instance.Remove(message.GameId);
        }
        finally
        {
            // Runs after the early return too, so the lists refresh even for a game that isn't
            // held.
            Changed(message.GameId);
        }
    }

    void ShowRanking(NotifyEndOfGameRanking ranking)
    {
        if (ranking.GameId != GameId)
        {
            Announce(ranking.GameId, "Notifications/NotificationRanking");
            return;
        }
        DisplayEndOfGameRanking(ranking.EloRanks ?? [], ranking.GameId);
        Changed(ranking.GameId);
    }

    /// <summary>The end of a game that the player hasn't opened since the program began only shows in the list.</summary>
    void Announce(Guid gameId, string term)
    {
        if (GameHolder.Instance.HasMet(gameId))
            Announced?.Invoke(Term(term));
        else
            Db.Log(NotHeld);
        Changed(gameId);
    }

    static void LeaveDeclined(Guid gameId)
    {
        CloseGameAndGoToMainMenu();
        // The id is handed in because the game is already closed here.
        MessageManager.Instance.GameDeclined?.Invoke(gameId);
    }

    void ShowServerError(string? text)
    {
        Db.LogError("korvo Exception:" + text);
        Audio.PlaySound("Error");
        // In a local game the error is only logged and heard, because the box's button runs
        // RestartApp, which would close that game and sign the player out.
        if (GameHolder.Instance.CurrentGameIsLocal || LoadingBlockerManager.InstanceOrNull is not { } box)
            return;
        var automatic = GameRoads.Instance.Menu is { AutoMatchMake: true };
        box.ShowBlock(automatic ? Literal(text ?? "") : Term("Menu/GameError"), Term("Generic/Ok"), RestartApp, forceTop: !automatic);
    }
}
