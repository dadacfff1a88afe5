/*
 * Drives the developer overlay with keys and clicks and checks its gesture, log, fixed seed,
 * cheats and choice of season, as well as who may use them. A Visit covers menus, seats and online
 * games, while a Sitting plays on until the rules ask the player something. Tests that use the
 * tools in a game first set GameParameterHolder.IsDeveloper; in the online test the server decides
 * it. The overlay is a singleton, so it exists only once a visit or sitting has been started.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Developer;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Online;
using Vineyard.Client.Tests.Session;

namespace Vineyard.Client.Tests.Developer;

public sealed class DeveloperTests
{
    /// <summary>
    /// Read anew at each use, so it follows the overlay of the visit that is open now.
    /// </summary>
    static DebugViewManager Overlay => DebugViewManager.Instance!;

    /// <summary>
    /// PageUp and PageDown in turn, twice, open the overlay. A surplus key in front does no harm, a
    /// pause of 2.5 seconds loses what was begun, and the same four keys again close it.
    /// </summary>
    [Theory]
    [InlineData("udud", true)]
    [InlineData("uudud", true)]
    [InlineData("udu-d", false)]
    [InlineData("udududud", false)]
    public void TheGestureOpensAndCloses(string keys, bool shown)
    {
        using var visit = new Visit();
        foreach (var key in keys)
            _ = key == '-' ? visit.Host.Run(2.5) : visit.Host.Type(key == 'u' ? Key.PageUp : Key.PageDown).Run(0.5);
        Assert.Equal(shown, Overlay.Shown);
    }

    [Fact]
    public void TheLogKeepsItsNewestHundredLinesAndThereIsOneOverlay()
    {
        using var visit = new Visit();
        for (var line = 0; line < 150; line++)
            Db.LogAlways($"line {line}\r\nand more");
        Overlay.Show();
        var rows = visit.Host.Run(0.5).FindAll("Rows/Row");
        Assert.Equal(100, rows.Count);
        // The lines run from 0 to 149 and the newest stands last. A row shows the text up to the
        // line break; the rest appears as its trace after a click.
        Assert.EndsWith("] line 149", rows[^1].Find<Text>("Line").Content);
        visit.Host.Click(rows[^1]).Run(0.2);
        Assert.Equal("and more", visit.Read("Row/Trace"));
        // The visit has already added the tools, so adding them again must throw.
        Assert.Throws<SingletonException>(() => visit.Host.Stage.Content.AddDeveloperTools());
    }

    /// <summary>
    /// Two games are started one after the other with the same seed, and their vine and order decks
    /// must match card by card, order included.
    /// </summary>
    [Fact]
    public void AFixedSeedGivesTwoGamesTheSameDecks()
    {
        using var visit = new Visit();
        GameParameterHolder.IsDeveloper = true;
        Overlay.Show();
        visit.Click("Seed/Number").Host.Type("4711");
        visit.Click("Tools/Close");
        Assert.Equal(Decks(), Decks());

        string Decks()
        {
            var game = visit.OpenSeats().Click("Pool/Guest", "Seats/Play").AwaitGame();
            var decks = string.Join(' ', game.VineDeck.Concat(game.OrderDeck));
            // Back to the menu, or the second call couldn't open the seats again.
            visit.LeaveGame();
            return decks;
        }
    }

    [Fact]
    public void CheatsGiveGoodsBuildingsWorkersAndCards()
    {
        using var sitting = new Sitting().Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        GameParameterHolder.IsDeveloper = true;
        var (host, before) = (sitting.Host, Me().Score);
        Overlay.Show();
        host.Run(1).Click("Goods/List").Run(0.3);
        // One press on Plus raises the amount to two, which is why the score below must grow by 2.
        host.Click("Entry 7").Run(0.3).Click("Amount/Plus");
        Cheat("Goods/Go");
        Assert.Equal(before + 2, Me().Score);

        host.Find("Building/List").Get<Dropdown>()!.Value = (int)StructureType.TastingRoom;
        Cheat("Building/Go");
        Assert.True(Me().Buildings[(int)StructureType.TastingRoom]);
        host.Find("Worker/List").Get<Dropdown>()!.Value = 2;
        Cheat("Worker/Go");
        Assert.Equal([false, true], Me().SpecialWorkers);

        var cards = Me().CardHand.Count;
        // With gaining by click switched on, a card clicked in the glossary goes to the hand. The
        // tools are minimized first so that they don't cover the button.
        host.Click("GainByClick/Switch").Click("Tools/Minimize").Run(0.5).Click("GlossaryButton").Run(2);
        host.Click("Glossary/V_Pinot").Run(1);
        sitting.PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Assert.Equal(cards + 1, Me().CardHand.Count);

        // A cheat interrupts the question that is open, so this waits until the player is asked to
        // place a worker again before the result is read or the next cheat begins.
        void Cheat(string button) =>
            host.Click(button).Run(0.5).Until(() => Sitting.Asked && BoardActionController.Instance.WorkerPlacementPhase, seconds: 30);
        static Player Me() => Sitting.Live.Players[Sitting.Id(0)];
    }

    /// <summary>
    /// Starts in summer and chooses winter, so the next time the player is asked for a worker it
    /// must already be winter.
    /// </summary>
    [Fact]
    public void WithASeasonChosenPeoplePlaceWorkersInThatOneAlone()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Assert.Equal(Season.Summer, Sitting.Live.CurrentSeason());
        GameParameterHolder.IsDeveloper = true;
        Overlay.Show();
        var cards = Sitting.Live.Players[Sitting.Id(0)].CardHand.Count;
        sitting.Host.Run(1).Click("Seed/Season").Run(0.3).Click("Entry 4").Run(0.3).Click("Card/Go").Click("Tools/Close");
        sitting.Host.Until(() => Sitting.Live.CurrentSeason() != Season.Summer, seconds: 200);
        // Compared as soon as summer is over, before later play can change the hand.
        Assert.Equal(cards + 1, Sitting.Live.Players[Sitting.Id(0)].CardHand.Count);
        sitting.PlayUntilAsked<InteractionPlaceWorkerCommand>().Host.Run(5);
        Assert.Equal((Season.Winter, true), (Sitting.Live.CurrentSeason(), BoardActionController.Instance.WorkerPlacementPhase));
    }

    /// <summary>
    /// The first server names the player as administrator, the second doesn't. Online the rights
    /// must bring neither cheats nor a chosen season, and they must not carry over to the other
    /// server.
    /// </summary>
    [Fact]
    public void AnAdministratorHasNoCheatsOnlineAndNoRightsOnAnotherServer()
    {
        using var server = new TestServer(null, "--Administrators", "marta@example.org");
        using var other = new TestServer();
        var me = server.Join("Marta", "marta@example.org");
        using var visit = Visit.Online(server, me);
        Assert.True(GameParameterHolder.IsDeveloper);

        MessageManager.Instance.OnlySeason = Season.Fall;
        visit.Open(visit.Begin(myTurn: true, 1440, visit.Join("Bob")));
        var decision = MessageManager.Instance.DecisionNumber;
        // Set so that the phase can't be what stops the cheat; an unchanged decision number then
        // shows that it had no effect.
        BoardActionController.Instance.WorkerPlacementPhase = true;
        Cheats.GainResource(0, 9);
        visit.Run(2);
        Assert.Equal((decision, false, true),
            (MessageManager.Instance.DecisionNumber, ActionController.AllowCheatCodes, MessageManager.Instance.PlaysSeason(GameHolder.Game)));

        Overlay.BackToMenu();
        visit.Until(() => MenuManager.Instance.IsOpen(MenuTab.NewGame1));
        (ParameterHolder.Instance.StagingServer, DebugViewManager.Login.AlwaysNewUser) = (other.Address, true);
        // The result is dropped because the visit has to keep running for the change to go on; the
        // wait below looks for the other server being asked about the rights.
        _ = DebugViewManager.SetServer(ServerKind.Test);
        visit.Until(() => other.Calls.Any(call => call.Method == "IsAdminAccount")).Run();
        Assert.Equal((false, true), (GameParameterHolder.IsDeveloper, visit.Host.Find("Watermark").Active));
        Assert.NotEqual(me.Id, korvoIdentityManager.Instance.korvoId);
        // The access token of the first server must not turn up in any request to the second.
        Assert.DoesNotContain(other.Requests, request => request.Authorization.Contains(me.Token!.AccessToken!, StringComparison.Ordinal));
    }
}
