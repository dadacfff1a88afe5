/*
 * Plays the search for ranked and fast games through the menu, against a real server, up to the
 * table or the end screen. A test clicks its way into a queue, and a second player, Bob, calls the
 * hub directly to complete the pair. What counts is then read from three sides: the calls that
 * reached the server, the client's own flag InRankedQueue, and the texts on the screen. Bob has to
 * join after the client is in the queue where the test is about the client being found.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

public sealed class MatchmakingTests
{
    const string Plus = "Games/Plus", Minus = "Games/Minus", Search = "RankedQueue/Search";

    [Fact]
    public void ThreeGamesAreAskedForAndThenNone()
    {
        using var visit = Visit.Online();
        visit.Click("Bar/New game", "Ways/Ranked");
        // With no games chosen the button has its label but can't be pressed, which is why nothing
        // is offered.
        Assert.Equal(("Look for players", null), (visit.Read(Search + "/Label"), visit.Offered(Search)));
        visit.Click(Plus, Plus, Plus, Search);
        Assert.Equal(3, visit.Calls("JoinQueue").Single().Request<JoinQueueSignal>().GameRequestCount);
        Assert.True(NewGameManager.InRankedQueue);
        Assert.StartsWith("We are looking for players", Toast);

        // Three times minus takes the wish from 3 back to 0, and the same button now ends the
        // search.
        visit.Run(5).Click("Ways/Ranked", Minus, Minus, Minus);
        Assert.Equal("Stop the search", visit.Read(Search + "/Label"));
        visit.Click(Search);
        // Still the one call from before: stopping goes through CancelMatchMaking and not through
        // a JoinQueue for 0 games.
        Assert.Single(visit.Calls("JoinQueue"));
        Assert.Single(visit.Calls("CancelMatchMaking"));
        Assert.False(NewGameManager.InRankedQueue);
        Assert.Equal("The search has stopped.", Toast);

        // The flag follows the fast queue as well: true after joining it, false after leaving.
        foreach (var member in (bool[])[true, false])
        {
            var changed = MatchmakingManager.Instance.SetFastQueue(member);
            // Waits by running frames, since a blocking wait would stop the client that has to
            // finish the task.
            visit.Until(() => changed.IsCompleted);
            Assert.Equal(member, NewGameManager.InRankedQueue);
        }
    }

    [Theory]
    [InlineData("MatchMakingRequestInfo")]
    [InlineData("JoinQueue")]
    public void ARefusalIsToldAndNothingIsPromised(string refused)
    {
        using var visit = Visit.Online();
        // Throws for the one method under test, so the other calls of the same path are answered
        // as usual.
        visit.Server.Before = call => call.Method == refused ? throw new HubException("Not today.") : Task.CompletedTask;
        visit.Click("Bar/New game", "Ways/Ranked");
        // A refused MatchMakingRequestInfo already ends the way at the first click. For JoinQueue
        // a game has to be chosen first, or the search button couldn't be pressed.
        if (refused == "JoinQueue")
            visit.Click(Plus, Search);
        Assert.Equal(("Not today.", null, false), (Visit.Message, Toast, MatchmakingSelectManager.Instance.Shown));
    }

    /// <summary>
    /// The two sides of the limit: 59 minutes still open the table, 60 don't.
    /// </summary>
    [Theory]
    [InlineData(59, true)]
    [InlineData(60, false)]
    public void AMatchedGameOpensByItselfIfATurnTakesLessThanAnHour(int minutes, bool opens)
    {
        // Declared before the visit and therefore disposed after it, so the client is gone before
        // its server.
        using var server = new TestServer(null, "--RankedMinutes", $"{minutes}");
        using var visit = Visit.Online(server);
        var bob = visit.Join("Bob");
        visit.Click("Bar/New game", "Ways/Ranked", Plus, Search).Await(() => bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }));
        // Single also checks that the two requests for one game made exactly one.
        var game = visit.GamesOf(bob).RunningGames!.Single().Id;

        visit.Until(() => Toast == "A new game has started.").Run();
        Assert.False(NewGameManager.InRankedQueue);
        if (opens)
        {
            visit.AwaitTable(game);
            return;
        }
        // With long turns the toast leads to the list, where the game can be opened, and not to
        // the table.
        visit.Click("Toasts/Toast").Run(2);
        Assert.Equal(Guid.Empty, OnScreen);
        Assert.NotNull(visit.Offered($"RunningGame {game}/Open"));
    }

    [Fact]
    public void WhoGivesUpARankedGameInItsFirstYearIsToldThatItDoesNotCountAndItsReplaySaysSoToo()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        visit.Click("Bar/New game", "Ways/Ranked", Plus, Search).Await(() => bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }));
        var game = visit.GamesOf(bob).RunningGames!.Single().Id;
        visit.Open(game);
        // This merely brings up the question with its warning; the game is given up by the Yes
        // below.
        MainGameScreenManager.Instance.SurrenderClicked();
        Assert.EndsWith("because the first year is not over.", YesNoActionPanelManager.Instance.Content.ToString());
        visit.Click("YesNoPanel/Yes").Until(() => EndGameScreenManager.Instance.Shown).Run(3);
        Assert.Equal("Nobody has won", visit.Read("EndScreen/Title"));
        var pictures = Pictures();

        // The table must be left first, or the next wait for the end screen could be met by the
        // one still showing.
        visit.Click("EndScreen/Leave").Until(() => OnScreen == Guid.Empty).Run(2);
        // The task is let go, because the frames run by the next line carry it on and the end
        // screen shows that it has come through.
        _ = GameDownloader.ShowReplay(game);
        visit.Until(() => EndGameScreenManager.Instance.Shown).Run(3);
        Assert.Equal("Nobody has won", visit.Read("EndScreen/Title"));
        Assert.Equal(pictures, Pictures());     // also of who has left

        // Reads the screen at the moment of the call, so the two lists compare the pictures and
        // their order, empty ones included.
        List<Picture?> Pictures() => [.. visit.Host.Find("EndScreen/Table").AllBelow<Image>().Select(image => image.Picture)];
    }

    [Fact]
    public void ForADeveloperTheComputerQueuesAndPlays()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        ParameterHolder.Instance.DebugBuild = false;        // as players get it, however the tests were built
        MenuManager.Instance.StartAutoMatchMaking();
        // Without the developer flag the same call must lead to no request, even after three
        // seconds.
        Assert.Empty(visit.Run(3).Calls("JoinQueue"));

        GameParameterHolder.IsDeveloper = true;
        MenuManager.Instance.StartAutoMatchMaking();
        visit.Until(() => NewGameManager.InRankedQueue).Await(() => bob.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 }));
        var game = visit.GamesOf(bob).RunningGames!.Single().Id;
        visit.Await(async () =>
        {
            // Either player may be first. Bob takes his turn if the game awaits him, and otherwise
            // leaves the move to the client.
            if (await new Replica(bob, game, 1).Download() is { IsAwaited: true } his)
                await his.TakeTurn();
        });
        // Nobody has clicked anything at the table, so an EndTurn of this account comes from the
        // computer.
        visit.Until(() => visit.Calls("EndTurn").Any());
    }

    [Fact]
    public void TheFastQueueOutlastsAnotherWindowAndOpensItsGame()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        visit.Click("Bar/New game", "Ways/Ranked", "Fast/Switch", Search);
        Assert.True(NewGameManager.InRankedQueue);
        // The window loses the focus while the player waits, and the place in the queue must
        // survive that.
        visit.Host.Focus(false);
        visit.Run().Await(() => bob.Call("FastQueue", new BoolSignal(true)));
        // No click comes before this: the table has to open by itself.
        visit.AwaitTable(visit.GamesOf(bob).RunningGames!.Single().Id);
        Assert.False(NewGameManager.InRankedQueue);
    }
}
