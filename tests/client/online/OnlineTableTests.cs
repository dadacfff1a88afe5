/*
 * Checks what the table shows and allows in an online game: the connection's lights, sending a
 * late rival away, the way to the next game, the choice of parents and the controls of a replay. A
 * test first brings a game to the wanted point on the server, then opens it in the Visit and waits
 * for what should appear. Rivals move through Replicas or direct calls, and a fake clock makes
 * them late. Loading and replays are started without being awaited, since the visit's own waiting
 * drives them on.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Online;

/// <summary>What an online game adds to the table: lights, kick, the next game, and the controls of a replay.</summary>
public sealed class OnlineTableTests
{
    /// <summary>
    /// Looked up at each use, so it follows a rebuilt panel; Single fails unless exactly one
    /// exists.
    /// </summary>
    static Lights Lights => TopPanelManager.Instance.Object.AllBelow<Lights>().Single();

    [Fact]
    public void TheNextGameNamesItsPlayersAndIsOpened()
    {
        using var visit = Visit.Online();
        var (bob, cleo) = (visit.Join("Bob"), visit.Join("Cleo"));
        // The first game waits for Bob, the second for the player, so only the second can be
        // offered as the next one.
        var (first, second) = (visit.Begin(myTurn: false, 1440, bob), visit.Begin(myTurn: true, 1440, bob, cleo));
        visit.Open(first);
        // Sorted, because the order of the names is not promised; the player's own name is not
        // among them.
        Assert.Equal(["Bob", "Cleo"], visit.Read("NextGame/Names").Split(", ").Order());
        visit.Click("NextGame/Go").AwaitTable(second);
        // The first game still waits for Bob, so there is nowhere to go from here.
        Assert.Null(visit.Offered("NextGame/Go"));

        // Bob moves until he is no longer awaited. The first game then waits for the player and
        // has to be chosen while the second is open.
        visit.Await(async () =>
        {
            while (await new Replica(bob, first, 1).Download() is { IsAwaited: true } game)
                await game.TakeTurn();
        });
        visit.Until(() => GoToNextGameManager.Instance.ChosenGameGuid == first);
    }

    [Fact]
    public void WhoIsLeftAloneIsToldWhyAndFindsTheMenuAwakeWithQuickPanels()
    {
        using var visit = Visit.Online();
        OptionsManager.Instance.ToggleQuality(true);
        var bob = visit.Join("Bob");
        var game = visit.Begin(myTurn: false, 1440, bob);
        visit.Open(game);
        // With Bob gone nobody is left to play against, so the game ends, and the remark has to
        // give his leaving as the reason.
        visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(game)));
        visit.Until(() => EndGameScreenManager.Instance.Shown).Run(3);
        Assert.Equal("Bob has left the game.", visit.Read("Remark"));

        visit.Click("Leave").Until(() => Visit.Menu.IsOpen(MenuTab.NewGame1)).Run();
        Assert.NotNull(visit.Offered("Bar/Options"));
    }

    [Fact]
    public void WhoGivesUpIsNotToldSoByHisOwnName()
    {
        using var visit = Visit.Online();
        var game = visit.Begin(myTurn: true, 1440, visit.Join("Bob"));
        visit.Open(game);
        // Bob's surrender above gives his name; for the player's own the remark has to say "You".
        MessageManager.Instance.RequestSurrenderAction(visit.Me.Id, game);
        visit.Until(() => EndGameScreenManager.Instance.Shown).Run(3);
        Assert.Equal("You have left the game.", visit.Read("Remark"));
    }

    [Fact]
    public void TheLightsFollowTheConnectionAndALateRivalIsSentAway()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        using var server = new TestServer(time);
        using var visit = Visit.Online(server);
        var bob = visit.Join("Bob");
        var game = visit.Begin(myTurn: false, 1, bob);
        // Bob had one minute, so he is already late when the table opens.
        TestServer.Pass(time, minutes: 2);
        visit.Open(game);
        // This first reading shows that mail and queue are dark, so that their lighting up below
        // means something.
        Assert.Equal((Connectivity.Connected, false, false), (Lights.Connectivity, Lights.Mail, Lights.Queue));
        visit.InvitedBy(bob);
        visit.Until(() => Lights.Mail).Run(5).Click("Lights/Queue", "Games/Plus", "RankedQueue/Search").Run(5);
        Assert.True(Lights.Queue);

        // While the door is shut, every request to the server waits, which keeps the client in the
        // state of connecting long enough to be seen. The result false lets the requests through,
        // later ones at once.
        var door = new TaskCompletionSource<bool>();
        visit.Server.Intercept = _ => door.Task;
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => Lights.Connectivity == Connectivity.Connecting && CallToActionController.Instance.Key == "C2AOffline");
        door.SetResult(false);
        visit.Until(() => Lights.Connectivity == Connectivity.Connected && CallToActionController.Instance.Key != "C2AOffline");

        visit.Click("TopBar/Kick");
        // With only two players, sending the rival away ends the game, and the question says so
        // beforehand.
        Assert.EndsWith("so the game ends and you win.", YesNoActionPanelManager.Instance.Content.ToString());
        visit.Click("YesNoPanel/Yes").Until(() => GameHolder.Game.MetaGameInfos.GameEnded);
    }

    [Fact]
    public void WhoHasPutTheSignInAwayIsOfferedItAtTheTable()
    {
        using var visit = Visit.Online();
        visit.Open(visit.Begin(myTurn: false, 1440, visit.Join("Bob")));
        var store = korvoIdentityManager.Instance.Services.Store;
        // The stored token has expired and cannot be renewed, so after the cut the client has to
        // ask for the sign-in instead of reconnecting quietly.
        store.SaveToken(store.Record! with { RefreshToken = "revoked", ExpiresOn = default });
        visit.Server.Cut(visit.Me.Id);
        visit.Click("SignIn/Cancel").Run();
        // Trying again would not help here, so the hint must not speak of a mere loss of
        // connection.
        Assert.NotEqual("C2AOffline", CallToActionController.Instance.Key);

        visit.Host.Click("SignInAgain");
        visit.Until(() => visit.Offered("SignIn/Login") != null);
        (visit.Host.Find("SignIn/Email").Get<InputField>()!.Content, visit.Host.Find("SignIn/Password").Get<InputField>()!.Content) =
            (visit.Me.Login.Email!, visit.Me.Login.Password!);
        visit.Click("SignIn/Login").Until(() => SRManager.IsOnline).Run();
        // Once online again, both the offer and its hint have to be gone.
        Assert.Equal((null, "C2AIdleB"), (visit.Offered("SignInAgain"), CallToActionController.Instance.Key));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoOpensANewGameSeesTheParentsOfTheRivalWhoChooses(bool afterOwnChoice)
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        var game = visit.Await(async () =>
        {
            var me = await visit.Me.Connect();
            // Who begins is not fixed, so games are made until the inviter is the one awaited; the
            // others are left lying.
            while (true)
            {
                // Either Bob invites and chooses first, or the player does and has chosen before
                // the game is opened. Both ways Bob is the one choosing, and his name is expected.
                var (first, second) = afterOwnChoice ? (me, bob) : (bob, me);
                var id = await first.Invite([new FriendInfo { korvoAccountID = second.Id }]);
                await second.Answer(id);
                if ((await me.Summary(id)).CurrentPlayers[0] != first.Id)
                    continue;
                if (afterOwnChoice)
                    await (await new Replica(me, id, 1).Download()).TakeTurn();
                return id;
            }
        });
        visit.Open(game).Run(5);
        Assert.Equal("Mama of Bob", visit.Read("Parents/Mama/Role"));
    }

    [Fact]
    public void WhileTheParentsAreChosenTheChatIsAtHandAndTheNextGameCoversNoCard()
    {
        using var visit = Visit.Online();
        var (bob, cleo) = (visit.Join("Bob"), visit.Join("Cleo"));
        // This game waits for the player too, so that the button for the next game has somewhere
        // to lead.
        visit.Begin(myTurn: true, 1440, cleo);
        var game = visit.Await(async () =>
        {
            var me = await visit.Me.Connect();
            var id = await me.Invite([new FriendInfo { korvoAccountID = bob.Id }]);
            await bob.Answer(id);
            // Bob finishes his choice first, so the player's own choice is what the table opens
            // on.
            while (await new Replica(bob, id, 1).Download() is { IsAwaited: true } his)
                await his.TakeTurn();
            return id;
        });
        visit.Open(game).Until(() => visit.Offered("NextGame/Go") != null).Run(3);
        var hand = visit.Host.Stage.Root.AllBelow<HandCard>().Select(card => card.Object.Corner(1, 1).X).ToList();
        Assert.NotEmpty(hand);
        // The button's near corner has to lie to the right of the rightmost card's far corner, or
        // it would cover part of the hand.
        Assert.True(visit.Host.Find("NextGame/Go").Corner(0, 0).X > hand.Max());
        visit.Click("ParlourChat").Until(() => GameChatManager.Instance.Shown).Click("GameChat/Close");
    }

    [Fact]
    public void WhileARivalChoosesHisParentsHeCanBeSeenAndSentAway()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        using var server = new TestServer(time);
        using var visit = Visit.Online(server);
        var bob = visit.Join("Bob");
        var game = visit.InvitedBy(bob, minutes: 1);
        visit.Await(async () =>
        {
            var me = await visit.Me.Connect();
            await me.Answer(game);
            // The player takes every step that is asked of her, until the game waits for Bob
            // alone.
            while (await new Replica(me, game, 1).Download() is { IsAwaited: true } mine)
                await mine.TakeTurn();
        });
        TestServer.Pass(time, minutes: 2);
        visit.Open(game);
        // Brings the parents up over the table and leaves them there, so the menu and the kick are
        // tried while they are shown.
        _ = ParentController.Instance.ShowParents(GameHolder.Game.MamaDeck[0], GameHolder.Game.PapaDeck[0]);
        visit.Run(5);
        Assert.NotNull(visit.Offered("MenuButton"));
        visit.Click("TopBar/Kick", "YesNoPanel/Yes").Until(() => GameHolder.Game.MetaGameInfos.GameEnded);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyTheMovesSinceTheOwnTurnAreShownAndNotTooFastToFollow(bool wanted)
    {
        using var visit = Visit.Online();
        var game = visit.Begin(myTurn: true, 1440, visit.Join("Bob"), visit.Join("Cleo"), visit.Join("Dan"));
        var record = visit.Await(async () => await new Replica(await visit.Me.Connect(), game, 1).Download()).Game;
        // Counts backwards to the player's own last end of turn. With the actions A, own end, B,
        // Bob's end, C it passes C, Bob's end and B and gives 3.
        var missed = record.TurnSteps[0].Actions.AsEnumerable().Reverse()
            .TakeWhile(move => move is not NotifyEndTurnMessage end || end.PlayerId != visit.Me.Id).Count();
        OptionsManager.Instance.ChooseSpeed(4);
        Preferences.WatchReplay.On = wanted;
        List<double> shown = [];
        // Subscribed before the game is opened, or the first moves shown would be missed.
        MessageManager.Instance.CommandStarted += command =>
        {
            if (command is AnswerDisplay)
                shown.Add(visit.Host.Stage.Clock.Time);
        };

        visit.Open(game);
        // Guards the test itself: with 20 actions, 1 to 17 may have been missed. Otherwise showing
        // everything or nothing could pass for the right number.
        Assert.InRange(missed, 1, record.TurnSteps[0].Actions.Count - 3);
        Assert.Equal(wanted ? missed : 0, shown.Count);
        // Pairs each time with the next one, so 1.0, 1.7 and 2.4 give two gaps of 0.7 s. Even at
        // the chosen speed none may be shorter than about 0.6 s.
        Assert.All(shown.Zip(shown.Skip(1), (earlier, later) => later - earlier), gap => Assert.True(gap > 0.599, $"{gap} s"));
        // Shown or skipped, the moves have to lead to the same state as on the server, with the
        // decision open for the player.
        Assert.Equal((visit.Me.Id, Replica.Json(record)), (MessageManager.Instance.OpenDecision!.PlayerId, Replica.Json(GameHolder.Game)));
    }

    [Fact]
    public void WhatWasMissedCanBePaused()
    {
        using var visit = Visit.Online();
        var game = visit.Begin(myTurn: true, 1440, visit.Join("Bob"), visit.Join("Cleo"), visit.Join("Dan"));
        // Open would wait until everything has been shown, and then there would be nothing left to
        // pause.
        _ = MenuManager.Instance.ReloadGame(game, local: false, "");
        visit.Click("Replay/Pause").Run(10);
        // Ten seconds later the table is still catching up, so the pause really holds.
        Assert.Equal((true, "Replay/CatchUp"), (MainGameScreenManager.Instance.Reloading, CallToActionController.Instance.Key));
        visit.Click("Replay/Play").AwaitTable(game);
        Assert.Equal(visit.Me.Id, MessageManager.Instance.OpenDecision!.PlayerId);
        Assert.NotEqual("Replay/CatchUp", CallToActionController.Instance.Key);
    }

    [Fact]
    public void TheReplayOfARunningGameEndsWithTheScoresAndNoWinner()
    {
        using var visit = Visit.Online();
        OptionsManager.Instance.ChooseSpeed(4);
        _ = GameDownloader.ShowReplay(visit.Begin(myTurn: true, 1440, visit.Join("Bob")));
        visit.Until(() => EndGameScreenManager.InstanceOrNull is { Shown: true }).Run();
        // The game has no end yet, so the title names the scores and no winner.
        Assert.Equal(Term("Board/Scores").ToString(), visit.Read("EndScreen/Title"));
        visit.Click("EndScreen/Close");
    }

    [Fact]
    public void AFinishedGameIsPlayedPausedAndStepped()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        var game = visit.Begin(myTurn: true, 1440, bob);
        visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(game)));
        var (moves, pushed) = (0, false);
        // Tells when the pushed message has reached the client; without this the check below could
        // pass merely because it came too early.
        LPManager.Instance.AddListener<NotifyEndTurnMessage>(_ => pushed = true);
        MessageManager.Instance.CommandStarted += command => moves += command is AnswerDisplay ? 1 : 0;
        _ = GameDownloader.ShowReplay(game);

        visit.Click("Replay/Pause").Until(() => MessageManager.Instance.Idle);
        // Taken only once the table is idle, as a move already under way when Pause was pressed
        // still finishes.
        var before = moves;
        // Carries the id of the very game being replayed, which a running game would take for its
        // next move; the paused replay has to ignore it.
        visit.Server.Push(visit.Me.Id, new NotifyEndTurnMessage { GameId = game, PlayerId = bob.Id, GameMessageNumber = 1 });    // of the game itself
        visit.Until(() => pushed).Run(3);
        Assert.Equal(before, moves);
        visit.Click("Replay/Step").Until(() => MessageManager.Instance.Idle).Run(3);
        // A step plays exactly one move and then rests again, even after three more seconds.
        Assert.Equal(before + 1, moves);
        visit.Click("Replay/Play").Until(() => GameHolder.Game.MetaGameInfos.GameEnded).Run();
        // With the end reached there is nothing to control, so the buttons are gone, not just
        // disabled.
        Assert.Empty(visit.Host.FindAll("Replay/Pause"));
    }
}
