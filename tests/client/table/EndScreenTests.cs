/*
 * Checks the score panel and the end screen of a three-seat game against the texts and rows that a
 * player would see. Each test starts from the sitting below, already played to the first worker
 * placement, then writes scores, seats and flags straight into the live game. Most then call
 * GameOver with player ids in order of rank, let the host run, and read titles, remarks and the
 * Winner mark from the stage. The game state must be posed before GameOver, and the host must run
 * before anything is read.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests.Table;

public sealed class EndScreenTests : IDisposable
{
    /// <summary>
    /// The person's name holds a size tag, so the check for cut text further down is made with such
    /// a name too.
    /// </summary>
    readonly Sitting sitting = new Sitting().Start("pcc", expansion: true, personName: "<size=60>PassWarning").PlayUntilAsked<InteractionPlaceWorkerCommand>();

    Headless Host => sitting.Host;
    /// <summary>
    /// Searched anew at each use, so it follows the screen as rows appear and go; index 0 is the
    /// first row in the tree.
    /// </summary>
    VictoryPlayerInfo[] Rows => [.. Host.Stage.Root.AllBelow<VictoryPlayerInfo>()];

    public void Dispose() => sitting.Dispose();

    [Fact]
    public void TheScoresAddUpValuesAndShowWhatTheRegionsWouldGive()
    {
        var (game, first) = (Sitting.Live, Sitting.Live.Players[Sitting.Id(0)]);
        // The index is the value: red grapes 3 and 7 add up to the 10 expected below, and the one
        // white wine gives 5.
        first.RedGrapes[3] = first.RedGrapes[7] = first.WhiteWines[5] = true;
        // One line for each region, one column for each seat. Seat 0 leads alone in regions 1 and
        // 6, which makes +3, and seat 1 leads alone in region 5, which makes +1. Regions 0 and 2
        // are tied and give nothing, so seat 2 has no number at all.
        int[][] stars = [[3, 3, 1], [4, 3, 3], [2, 4, 4], [0, 0, 0], [0, 0, 0], [0, 1, 0], [1, 0, 0]];
        for (var region = 0; region < stars.Length; region++)
            game.StarsInRegions[region] = stars[region].Index().ToDictionary(seat => Sitting.Id(seat.Index), seat => seat.Item);

        Host.Run(1).Click("ScoresButton").Run(1);
        Assert.Equal(("10", "5"), (Number(Rows[0], "Grapes"), Number(Rows[0], "Wine")));
        Assert.Equal(["+3", "+1", null], Rows.Select(row => Number(row, "Regions")));
        Assert.Null(Rows[0].Object.Find("Winner"));
        // Escape must close the scores and stop there, without also raising the yes-or-no panel.
        Host.Type(Key.Escape).Run(1);
        Assert.Empty(Rows);
        Assert.False(YesNoActionPanelManager.Instance.Active);
    }

    [Theory]
    [InlineData(0, "End/YouWin")]
    [InlineData(1, "End/Wins")]
    public void TheEndSaysWhoHasWon(int winner, string title)
    {
        var heard = new List<string>();
        // Subscribed before GameOver, so that a sound played at its very start is heard too.
        SoundManager.Instance.EffectAsked += heard.Add;
        // The first id is the winner. Seat 0 is the person at this screen, so winner 0 gives the
        // title that speaks to them and winner 1 the one for somebody else.
        EndGameScreenManager.Instance.GameOver([Sitting.Id(winner), Sitting.Id(1 - winner), Sitting.Id(2)]);
        Host.Until(() => Host.Stage.Root.AllBelow<Text>().Any(text => text.Words.TermName == title));
        Assert.Contains("Victory", heard);
    }

    [Theory]
    [InlineData(false, "End/GoesOn")]
    [InlineData(true,  "End/Wins")]
    public void WhoGivesUpIsToldOfNoWinnerWhileOthersPlayOnButAtOneScreenItEndsForAll(bool local, string title)
    {
        GameHolder.Current.IsLocal = local;
        Sitting.Live.MetaGameInfos.GameEnded = true;        // for the player
        if (!local)
            Sitting.Live.MetaGameInfos.GameType = GameType.Ranked;
        // Seats 1 and 2 become persons, so that others are left to play on when seat 0 resigns.
        Sitting.Live.Players[Sitting.Id(1)].IsAI = Sitting.Live.Players[Sitting.Id(2)].IsAI = false;
        // A seat that gave up is marked both as played by the computer and as dropped out.
        Sitting.Live.Players[Sitting.Id(0)].IsAI = Sitting.Live.Players[Sitting.Id(0)].DroppedOut = true;
        GameRoads.Instance.EndReason = GameRoads.Resigned;
        EndGameScreenManager.Instance.GameOver([Sitting.Id(1), Sitting.Id(2), Sitting.Id(0)]);
        Host.Until(() => Host.Stage.Root.AllBelow<Text>().Any(text => text.Words.TermName == title));
        // The ranking is the same in both cases; the Winner mark depends on whether the game is
        // local.
        Assert.Equal(local, Rows.Any(row => row.Object.Find("Winner") != null));
    }

    [Fact]
    public void WhoHasLeftIsNotCalledByTheirNameOnTheirOwnScreen()
    {
        GameHolder.Current.IsLocal = false;
        // Both seats have left, but the remark must say "You" for seat 0 and use the name for seat
        // 1.
        foreach (var seat in (int[])[0, 1])
            Sitting.Live.Players[Sitting.Id(seat)].DroppedOut = true;
        GameRoads.Instance.EndReason = GameRoads.Resigned;
        EndGameScreenManager.Instance.GameOver([Sitting.Id(2), Sitting.Id(1), Sitting.Id(0)]);
        Host.Run(4);
        Assert.Equal($"You have left the game. {Sitting.Live.Players[Sitting.Id(1)].Name} has left the game.", Host.Find("EndScreen/Remark").Get<Text>()!.Content);
    }

    [Fact]
    public void ARankedGameOfLessThanAYearHasNoWinner()
    {
        var game = Sitting.Live;
        (game.MetaGameInfos.GameType, game.MetaGameInfos.GameEnded, game.Players[Sitting.Id(1)].DroppedOut) = (GameType.Ranked, true, true);
        // Seat 0 is ranked first and yet must not be marked, because a seat has dropped out of a
        // ranked game in its first year.
        EndGameScreenManager.Instance.GameOver([Sitting.Id(0), Sitting.Id(2), Sitting.Id(1)]);
        Host.Run(4);
        Assert.DoesNotContain(Rows, row => row.Object.Find("Winner") != null);
        Assert.Equal("Nobody has won", Host.Find("EndScreen/Title").Get<Text>()!.Content);
        Assert.Equal($"{game.Players[Sitting.Id(1)].Name} has left the game. The first year was not over, so the game does not count.", Host.Find("EndScreen/Remark").Get<Text>()!.Content);
    }

    [Fact]
    public void TheEndFollowsTheGivenRankingComesBackFromTheBoardAndLeavesNoFile()
    {
        // Seat 0 gets 21 points but is ranked second below; its row must follow the ranking.
        var game = Sitting.Live;
        (game.Players[Sitting.Id(0)].Score, game.MetaGameInfos.GameEnded, game.GamePhase) = (21, true, GamePhase.EndPhase);
        // The view and the season are moved away from what the end screen needs, so that finding
        // Winter afterwards proves that GameOver set it.
        DesktopViewManagerX.Instance.ToggleDesktopView(false);
        _ = BoardActionController.Instance.SetSeason(Season.Summer, instant: true);      // where the year's end leaves it
        SaveFiles.Settle();
        // The file must exist now, or its absence at the end would prove nothing.
        Assert.True(File.Exists(SaveFiles.GamePath($"{game.Id}")));

        EndGameScreenManager.Instance.GameOver([Sitting.Id(2), Sitting.Id(0), Sitting.Id(1)]);
        Host.Run(4);
        Assert.Equal("21", Number(Rows[1], "Points"));
        Assert.Equal(Season.Winter, BackgroundManager.Instance.Shown);
        // North has to move the selection to the button that leads back, so that South can press
        // it and bring the rows again.
        Host.Click("EndScreen/SeeBoard").Run(1).Type(GamepadButton.North).Run(0.2);
        Assert.Equal("BackToResult", Host.Stage.Events.Selected?.Name);
        Host.Type(GamepadButton.South).Run(1);
        Assert.Equal([("Seat2", true), ("Seat0", false), ("Seat1", false)], Rows.Select(row => (row.Object.Name, row.Object.Find("Winner") != null)));
        Assert.DoesNotContain(Host.Stage.Root.AllBelow<Text>(), text => text.IsCut);

        EndGameScreenManager.RateUsClicked();
        Assert.Equal(3, Preferences.ShowRate.Value);
        Host.Click("EndScreen/Leave").Until(() => GameHolder.Instance.Games.Count == 0).Run(2);
        SaveFiles.Settle();
        Assert.False(File.Exists(SaveFiles.GamePath($"{game.Id}")));
    }

    /// <summary>
    /// Null means that the row has no part of that name, as with a seat that gains nothing from the
    /// regions.
    /// </summary>
    static string? Number(VictoryPlayerInfo row, string name) => row.Object.Find(name)?.Find<Text>("Number").Content;
}
