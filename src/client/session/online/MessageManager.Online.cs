using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.Messages.Messages;
using Vineyard.Client.Frontend;
using Vineyard.Client.Table;

namespace Vineyard.Client.Session;

// What the server pushes about games, and what it is told.
partial class MessageManager
{
    const double RankingDelay = 2;

    /// <summary>The pushes that <see cref="Receive"/> takes.</summary>
    internal static readonly Type[] Received =
    [
        typeof(RequestCompleteBooleanMessage), typeof(RequestCompleteIntegerMessage), typeof(RequestCompleteIntegerListMessage),
        typeof(RequestCompleteIntegerList2Message), typeof(RequestPromptUndoMessage), typeof(RequestEndTurnMessage), typeof(NotifyEndTurnMessage),
        typeof(NotifyAiTakeOverMessage), typeof(NotifySurrenderActionStreamMessage), typeof(NotifyGameTurnTimeInfo), typeof(NotifyEndOfGameRanking),
        typeof(NotifyEndGameBecauseOfTimeOutStreamMessage), typeof(NotifyCustomTwoplayerGameAnswerStremMessage), typeof(NotifyLimitReachedMessage),
        typeof(NotifyServerException),
    ];

    /// <summary>None while the program is offline.</summary>
    public IGameServer? Server { get; set; }
    public DateTime ServerTime => Server?.Time ?? DateTime.UtcNow;

    /// <summary>The answers of an online turn that the server hasn't seen yet.</summary>
    public UnsentTurn Turn { get; private set; } = new();

    /// <summary>A game that isn't on the screen has moved on, or one has ended: lists and counts of games are out of date.</summary>
    public event Action<Guid>? GameChanged;
    /// <summary>News of another game, for a toast.</summary>
    public event Action<Words>? Announced;

    internal IGameServer Connected => Server ?? throw new InvalidOperationException("There is no server");

    public void DisplayEndOfGameRanking(List<MatchResult> eloRanks, Guid gameId) => TryDisplay(new DisplayEndOfGameRankingCommand(eloRanks, gameId));
    public void DisplayReplayGame(GameReplayData data) => TryDisplay(new DisplayReplayGameCommand(data));
    public void RequestChangeGame(Guid chosenGameGuid) => LeaveBy(new RequestChangeGameCommand(chosenGameGuid));

    public void InteractionAdvanceReplay()
    {
        if (!queues[(int)QueueKind.Interaction].ToList().OfType<InteractionAdvanceReplayCommand>().Any())
            TryInteraction(new InteractionAdvanceReplayCommand());
    }

    /// <summary>Takes a pushed message. False for one that is none of the session's business.</summary>
    public bool Receive(korvoMessageBase message)
    {
        var (held, onScreen) = (GameHolder.Instance.Games.GetValueOrDefault(message.GameId), message.GameId == GameId && GameId != Guid.Empty);
        switch (message)
        {
            case not null when RecordedMoves.CommandOf(message) is { } move:
                if (!onScreen) PlayUnseen(held, message);
                else if (IsOwnFromElsewhere(move)) Resynchronize();
                else Apply(move, priority: false);
                break;
            case NotifyGameTurnTimeInfo { Quotas: { } quotas, PlayerDueTimes: { } dueTimes }:
                if (held != null) TryInteraction(new DisplaySetDueTimeCommand(message.GameId, quotas, dueTimes));
                break;
            case NotifyEndOfGameRanking ranking:
                After(RankingDelay, () => ShowRanking(ranking));
                break;
            case NotifyEndGameBecauseOfTimeOutStreamMessage:
                Announced?.Invoke(Term("Notifications/NotificationsTimeout"));
                GameChanged?.Invoke(message.GameId);
                break;
            case NotifyCustomTwoplayerGameAnswerStremMessage reply:
                if (!reply.Answer && onScreen) GameRoads.Tell("Notifications/NotificationOtherCanceled", CloseGameAndGoToMainMenu);
                GameChanged?.Invoke(message.GameId);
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
                Db.LogError("korvo Exception:" + error.ErrorMessage);
                Audio.PlaySound("Error");
                if (!GameHolder.Instance.CurrentGameIsLocal) GameRoads.Tell("Menu/GameError", RestartApp);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>After an error of the server: saves, signs out and goes back to the menu.</summary>
    public void RestartApp()
    {
        Server?.Logout();
        CloseGameAndGoToMainMenu();
        MainGameScreenManager.InstanceOrNull?.End_Reason = "error";
        LoadingBlockerManager.InstanceOrNull?.UnBlockForce();
    }

    /// <summary>Throws the game on the screen away and opens it as the server has it.</summary>
    public void Resynchronize() => RequestChangeGame(GameId);

    /// <summary>Queues a recorded move for the game on the screen.</summary>
    internal void Play(korvoMessageBase message, bool priority)
    {
        if (RecordedMoves.CommandOf(message) is { } move) Apply(move, priority);
    }

    internal void Changed(Guid gameId) => GameChanged?.Invoke(gameId);

    /// <summary>The server keeps count of how one person fares against computers of one kind.</summary>
    internal async Promise ReportToStatistics(Game game)
    {
        var computers = game.Players.Values.Where(player => player.IsAI).ToList();
        if (Server == null || game.MetaGameInfos.GameType != GameType.Local || computers.DistinctBy(computer => computer.Name).Count() != 1) return;
        if (game.Players.Values.Except(computers).ToList() is not [var person]) return;
        try
        {
            await Server.InsertLocalAiStatistics(new InsertLocalAiStatisticsSignal
            {
                AiLevel = Math.Max(0,
                    ParameterHolder.Instance.AINames.ToList().FindLastIndex(name => computers[0].Name.Contains(name, StringComparison.Ordinal))),
                AiCount = computers.Count,
                Won = person.Score >= computers.Max(computer => computer.Score),
                Score = (int)person.Score,
            });
            Db.Log("Offline game AI stats were sent to the server.");
        }
        catch (Exception e)
        {
            Db.LogWarning("Offline game AI stats were not sent: " + e.Message);
        }
    }

    /// <summary>The player has moved on another device, or a turn that seemed lost has arrived: the question on the table is out of date.</summary>
    bool IsOwnFromElsewhere(AnswerDisplay move) =>
        move is not DisplaySeatLeftCommand && GameHolder.Current.LocalPlayers.Contains(move.PlayerId) && !GameHolder.Game.MetaGameInfos.GameEnded
        && !queues[(int)QueueKind.Interaction].ToList().Contains(new DisplaySeatLeftCommand(move.PlayerId, Surrendered: false));

    void PlayUnseen(GameData? held, korvoMessageBase message)
    {
        try
        {
            if (held == null) return;
            RecordedMoves.CommandOf(message)?.ApplyTo(held.Data, new QLNDummyMessageManager());
            held.Data.TurnSteps[^1].Actions.Add(message);      // the screen builds the game anew from these
        }
        catch (Exception e)
        {
            Db.LogException($"Game {message.GameId} no longer follows the server", e);
            GameHolder.Instance.Remove(message.GameId);
        }
        finally
        {
            GameChanged?.Invoke(message.GameId);
        }
    }

    void ShowRanking(NotifyEndOfGameRanking ranking)
    {
        if (ranking.GameId == GameId) DisplayEndOfGameRanking(ranking.EloRanks ?? [], ranking.GameId);
        else Announced?.Invoke(Term("Notifications/NotificationRanking"));
        GameChanged?.Invoke(ranking.GameId);
    }
}
