using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Network;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>The ranking at the end of a game, and the same rows as a table of scores while it runs.</summary>
public sealed class EndGameScreenManager : qvSceneSingleton<EndGameScreenManager>
{
    const float RowDelay = 0.25f, CountTime = 0.8f;
    const int Rated = 3;

    IReadOnlyList<Guid>? scoreorder;
    Tween? entrance;

    internal EndScreenParts Parts { private get; init; } = null!;

    public bool Shown { get; private set; }

    /// <param name="order">The players from the winner down.</param>
    public Promise GameOver(IReadOnlyList<Guid> order)
    {
        var game = GameHolder.Game;
        if (ReplayPlayer.InstanceOrNull is { StopsShort: true })
        {
            Show(game, game.PlayerGuidsSorted, ended: false);       // nobody has won
            return Deferred.Resolved;
        }
        var first = scoreorder == null;
        scoreorder = order;
        if (first)
            YesNoActionPanelManager.Instance.Hide();       // whatever it asked about the running game
        PlayerInfoController.Instance.UpdateData(game, init: false);
        OverTable.Instance.MakeWay(Arrival.End, this);
        MainGameScreenManager.Instance.SetCurtain(enter: false, instant: false);        // the board is to be seen behind
        BoardActionController.Instance.SetSeason(game.CurrentSeason(), instant: true);  // in the light in which the game has ended
        var (winner, goesOn) = (game.Players[order[0]], OthersPlayOn(game));
        var tooShort = !goesOn && OnlineGame.IsTooShort(game);
        var won = !goesOn && !tooShort;
        var feast = won && !winner.IsAI;        // nobody is cheered for a computer
        var rows = Show(game, order, ended: true, won);
        Parts.Title.Words = goesOn ? Term("End/GoesOn") : tooShort ? Term("End/NobodyWins")
            : IsTheReader(winner.Id) ? Term("End/YouWin") : Term("End/Wins", winner.Name);
        Parts.Remark.Words = Words.Join(" ", Remark([.. order.Select(id => game.Players[id])]), tooShort ? Term("End/TooShort") : default);
        Parts.Replay.Object.Parent!.Active = game.MetaGameInfos.GameType is GameType.Ranked or GameType.Casual or GameType.League or GameType.Competition;
        Audio.PlaySound("Victory");
        if (first)
            Enter(rows, feast);
        else if (feast)
            Parts.Confetti.Play();
        return Deferred.Resolved;
    }

    /// <summary>Opens the scores or closes them. After the end they are the end screen.</summary>
    public void ShowScoreDuringGame()
    {
        if (ParentController.Instance.Shown)
            return;
        if (Shown)
            Clear();
        else if (scoreorder != null)
            GameOver(scoreorder);
        else
            Show(GameHolder.Game, GameHolder.Game.PlayerGuidsSorted, ended: false);
    }

    public void Clear()
    {
        if (!Shown)
            return;
        Shown = false;
        entrance?.Skip();
        Parts.Confetti.Stop();
        Parts.Tweener.Exit();
        Parts.View.Close();
    }

    public void ResetScoreOrder()
    {
        Clear();
        Parts.Tweener.GoToTransition("Exit");
        scoreorder = null;
        Parts.Replay.SetWithoutEvent(true);
    }

    /// <summary>Notes that the player needn't be asked for a rating again. No button offers it where the game has no store.</summary>
    public static void RateUsClicked() => Preferences.ShowRate.Value = Rated;

    /// <summary>Leaves a game that has ended, for good.</summary>
    public void QuitClicked()
    {
        var (screen, game, server) = (MainGameScreenManager.Instance, GameHolder.Game, MessageManager.Instance.Server);
        var dropsReplay = Parts.Replay.Live && !Parts.Replay.On;
        Parts.Leave.Interactable = false;
        screen.End_Reason = "match_completed";
        screen.ToMainMenuClicked();
        if (game.MetaGameInfos.GameType is GameType.Ranked or GameType.Casual)
            _ = Tidy(server?.ArchiveGame(new(game.Id)));
        if (game.MetaGameInfos.GameType == GameType.Local)
            SaveFiles.Delete(game.Id);
        if (dropsReplay)
            _ = Tidy(server?.RemoveReplayFromAccount(new(ParameterHolder.Instance.Prefix, game.Id)));
    }

    /// <summary>Several people at one screen are called by their names.</summary>
    static bool IsTheReader(Guid player) => GameHolder.Current.LocalPlayers is [var only] && only == player;

    /// <summary>
    /// The player has lost their seat, just now or before they opened the game, and it has no winner yet. At one screen it ends for all.
    /// </summary>
    static bool OthersPlayOn(Game game) => !GameHolder.Current.IsLocal && (game.MetaGameInfos.GameEnded
        ? GameRoads.Instance.EndReason is GameRoads.Resigned or GameRoads.TimeUp && game.Players.Values.Count(player => !player.IsAI) > 1
        : GameHolder.Current.LocalPlayers.Exists(own => game.Players[own].DroppedOut));

    /// <summary>Of a game that is opened again only the server knows why the seat was lost.</summary>
    static string WhyGone => GameRoads.Instance.EndReason switch
    {
        GameRoads.TimeUp => "End/YouWereLate",
        ""               => "End/SeatTaken",
        _                => "End/YouLeft",
    };

    /// <summary>Explains an order that the points alone don't.</summary>
    static Words Remark(Player[] ranked)
    {
        var gone = ranked.Where(player => player.DroppedOut).ToList();
        if (gone.Count > 0)
        {
            var others = gone.Where(player => !IsTheReader(player.Id)).Select(player => player.Name).ToList();
            var who = Words.Join(" ", others.Count < gone.Count ? Term(WhyGone) : default,
                others.Count == 0 ? default : Term(others.Count == 1 ? "End/OneLeft" : "End/SeveralLeft", string.Join(", ", others)));
            var computerHasMore = ranked.Any(player => !player.DroppedOut && player.Score > ranked[0].Score);
            return computerHasMore ? Words.Join(" ", Term("End/LastWins"), who) : who;
        }
        return ranked.Zip(ranked.Skip(1)).Any(pair => pair.First.Score == pair.Second.Score) ? Term("End/TieInfo") : default;
    }

    static async Promise Tidy(Task? call)
    {
        try
        {
            if (call != null)
                await call;
        }
        catch (ServerException e)
        {
            Db.LogWarning("The game stays in its list: " + e.Message);
        }
    }

    /// <summary>Escape closes the scores. At the end it asks whether to leave, as it does at the table.</summary>
    internal void Cancel()
    {
        if (scoreorder == null)
            Clear();
        else
            TopPanelManager.Instance.BackPressed();
    }

    protected override void SetUp() => OverTable.Instance.Enter(this, Clear);

    protected override void Tick() => Parts.Back.Hidden(scoreorder == null || Shown);

    VictoryPlayerInfo[] Show(Game game, IReadOnlyList<Guid> order, bool ended, bool won = false)
    {
        entrance?.Skip();
        OverTable.Instance.MakeWay(Arrival.View, this);
        Shown = true;
        Parts.Feast.Active = Parts.EndButtons.Active = Parts.Leave.Interactable = ended;
        Parts.Close.Hidden(ended);
        Parts.Remark.Words = default;
        Parts.Title.Words = Term("Board/Scores");
        Parts.Title.FontSize = ended ? Lettering.EndHeadline : Lettering.StandingsHeadline;
        var rows = Parts.Table.DrawRows(game, order, won);
        Parts.View.Open();
        Parts.Tweener.Enter();
        return rows;
    }

    // The rows come from the last to the first, then the points are counted up.
    void Enter(VictoryPlayerInfo[] rows, bool feast)
    {
        var (entered, title) = (rows.Length * RowDelay + RowDelay, Parts.Title);
        var all = entered + CountTime;
        Step(0);
        entrance = GameScope.Tween(Math.Min(1, Times.D / Times.Fast) * all, Ease.Linear).Each(t => Step(t * all));
        if (feast)
            entrance.OnComplete(Parts.Confetti.Play);

        void Step(float time)
        {
            foreach (var (i, row) in rows.Index())
                row.Appear(Share(time - (rows.Length - i) * RowDelay, RowDelay), Share(time - entered, CountTime - 0.01f));
            title.Faded(Share(time - entered, RowDelay));
        }

        static float Share(float time, float of) => Math.Clamp(time / of, 0, 1);
    }
}
