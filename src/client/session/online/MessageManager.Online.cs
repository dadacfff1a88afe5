using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Client.Session;

// The server of the games: what it is told, and the ways back into step with it.
partial class MessageManager
{
    /// <summary>None while the program is offline.</summary>
    public IGameServer? Server { get; set; }
    public DateTime ServerTime => Server?.Time ?? DateTime.UtcNow;

    /// <summary>The answers of an online turn that the server hasn't seen yet.</summary>
    public UnsentTurn Turn { get; private set; } = new();

    /// <summary>A game that isn't on the screen has moved on, or one has ended: lists and counts of games are out of date.</summary>
    public event Action<Guid>? GameChanged;
    /// <summary>One of the players invited doesn't want to play: the server has the game no longer.</summary>
    public event Action<Guid>? GameDeclined;
    /// <summary>News of an online game, for a toast.</summary>
    public event Action<Words>? Announced;

    public IGameServer Connected => Server ?? throw new InvalidOperationException("There is no server");

    public void DisplayEndOfGameRanking(List<MatchResult> eloRanks, Guid gameId) => TryDisplay(new DisplayEndOfGameRankingCommand(eloRanks, gameId));
    public void DisplayReplayGame(GameReplayData data) => TryDisplay(new DisplayReplayGameCommand(data));

    /// <summary>Goes to an online game, from the menu or another game. Where the player is still on another way, this one follows it.</summary>
    public void RequestChangeGame(Guid chosenGameGuid)
    {
        if (!GameRoads.Instance.Underway)
            LeaveBy(new RequestChangeGameCommand(chosenGameGuid));
        else if (chosenGameGuid != GameId)
            After(0, () => RequestChangeGame(chosenGameGuid));
    }

    public void InteractionAdvanceReplay()
    {
        if (!queues[(int)QueueKind.Interaction].ToList().OfType<InteractionAdvanceReplayCommand>().Any())
            TryInteraction(new InteractionAdvanceReplayCommand());
    }

    /// <summary>After an error of the server: saves, signs out and goes back to the menu.</summary>
    public void RestartApp()
    {
        Server?.Logout();
        CloseGameAndGoToMainMenu();
        GameRoads.Instance.EndReason = "error";
        LoadingBlockerManager.InstanceOrNull?.UnBlockForce();
    }

    /// <summary>Throws the game on the screen away and opens it as the server has it.</summary>
    public void Resynchronize() => LeaveBy(new RequestChangeGameCommand(GameId));

    /// <summary>Queues a recorded move for the game on the screen.</summary>
    internal void Play(korvoMessageBase message, bool priority)
    {
        if (RecordedMoves.CommandOf(message) is { } move)
            Apply(move, priority);
    }

    internal void Announce(Words news) => Announced?.Invoke(news);
    internal void Changed(Guid gameId) => GameChanged?.Invoke(gameId);

    /// <summary>The server keeps count of how well one person does against computers of one kind. Whoever gave up was no computer.</summary>
    internal async Promise ReportToStatistics(Game game)
    {
        var computers = game.Players.Values.Where(player => player.IsAI).ToList();
        if (Server == null || game.MetaGameInfos.GameType != GameType.Local || computers.Exists(player => player.DroppedOut)
            || computers.DistinctBy(computer => AIHolder.KindOf(computer.Name)).Count() != 1)
            return;
        if (game.Players.Values.Except(computers).ToList() is not [var person])
            return;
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
}
