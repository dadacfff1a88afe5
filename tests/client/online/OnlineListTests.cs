/*
 * Plays the list of running games, its invitations and the making of new games against a test
 * server, with rivals who act through their own Callers. A test usually opens a Visit, lets rivals
 * join, brings about a state on the server and waits until the list shows it. Hooks on the server
 * delay, replace or refuse single calls, and a fake clock lets time limits run out. Results are
 * checked on both sides: what the list shows, and what the server tells a rival or has been asked.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Time.Testing;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

/// <summary>The running games against the real server.</summary>
public sealed class OnlineListTests
{
    [Fact]
    public void InvitationsTurnUpAndAreAnswered()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        visit.OpenRunning(GamesFilter.Casual);
        var (first, second) = (visit.InvitedBy(bob), visit.InvitedBy(bob));
        visit.Until(() => Visit.Listed.Count() == 2).Run();
        Assert.StartsWith("Bob invites you", Toast);

        visit.Click($"RunningGame {first}/Reject");
        Assert.Equal([second], Visit.Listed);
        // Open turns up on the row only after the answer, so the two presses have to come in this
        // order.
        visit.Click($"RunningGame {second}/Accept", $"RunningGame {second}/Open").AwaitTable(second);
        Assert.Equal(second, visit.GamesOf(bob).RunningGames!.Single().Id);
    }

    [Fact]
    public void NoHastyPressOfTheKeysAnswersAnInvitation()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        Guid[] games = [visit.InvitedBy(bob), visit.InvitedBy(bob), visit.InvitedBy(bob)];
        visit.OpenRunning(GamesFilter.Casual).Until(() => Visit.Listed.Count() == 3).Run();
        var host = visit.Host;
        // Down must leave the selection on the Casual sign, although three invitations are listed
        // below it.
        Press(GamepadButton.Down);
        Assert.Equal("Casual", Selected());

        WalkTo(games[1], "Reject");
        Press(GamepadButton.South);
        // The rejected row is gone and the selection has fallen back to the sign. The second press
        // therefore answers nothing, and the server has seen one reply, not two.
        visit.Until(() => Visit.Listed.Count() == 2).Run();
        Press(GamepadButton.South);
        Assert.Equal(("Casual", 1), (Selected(), visit.Calls("CustomGameReply").Count()));

        // East and then South neither take a row away nor open a question. Only the next East,
        // Right and South remove games[0], and games[2] stays untouched.
        WalkTo(games[0], "Accept");
        Press(GamepadButton.East);
        Press(GamepadButton.South);
        Assert.Equal((false, 2), (YesNoActionPanelManager.Instance.Active, Visit.Listed.Count()));
        Press(GamepadButton.East);
        Press(GamepadButton.Right);
        Press(GamepadButton.South);
        visit.Until(() => Visit.Listed.SequenceEqual([games[2]]));

        // An ended game needs its own check: pressing East twice on its row must not put it out of
        // the list.
        var ended = visit.Begin(myTurn: true, 1440, bob);
        visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(ended)));
        visit.Click("Reload").Until(() => host.FindAll($"RunningGame {ended}/Open").Count > 0);
        WalkTo(ended, "Open");
        Press(GamepadButton.East);
        Press(GamepadButton.East);
        Assert.Contains(ended, Visit.Listed);

        string? Selected() => host.Stage.Events.Selected?.Name;

        void Press(GamepadButton button)
        {
            host.Type(button);
            visit.Run();
        }

        void WalkTo(Guid game, string pill)
        {
            // The selection is set directly, so the walk does not depend on how the rows are
            // arranged.
            host.Find($"RunningGame {game}/{pill}").Get<Selectable>()!.TakeSelection();
            visit.Run(0.1);
        }
    }

    [Theory]
    [InlineData(GamesFilter.Casual)]
    [InlineData(GamesFilter.Local)]
    public void AnInvitationThatMovesTheRowsTakesNoClickThatWasMeantForThem(GamesFilter sign)
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        // The row that gets moved is a saved local game under one sign and a game on the server
        // under the other.
        var game = sign == GamesFilter.Local ? Visit.Save() : visit.Begin(myTurn: true, 1440, bob);
        // The place is kept as a point, not as a name, because another row will lie there after
        // the invitation has come.
        var place = visit.OpenRunning(sign).Until(() => visit.Offered($"RunningGame {game}/Open") != null).Run().Host.Place($"RunningGame {game}/Open");
        var invitation = visit.InvitedBy(bob);
        // The click comes two steps after the new row exists and must send no reply. A second
        // later the same point does send one, which proves that the invitation's button lay under
        // the pointer.
        visit.Until(() => visit.Host.FindAll($"RunningGame {invitation}/Accept").Count > 0).Host.Step(2).Click(place);
        visit.Run(1);
        Assert.Empty(visit.Calls("CustomGameReply"));
        visit.Host.Click(place);
        visit.Until(() => visit.Calls("CustomGameReply").Any());
    }

    [Fact]
    public void TheListOpensOnWhatHasComeWhileItWasOutOfSight()
    {
        using var visit = Visit.Online();
        var game = visit.InvitedBy(visit.Join("Bob"));
        // Waiting for the toast makes sure that the invitation has arrived before the list is
        // opened for the first time. The list then has to choose the sign and the row by itself.
        visit.Until(() => Toast != null).Click("Bar/Running").Until(() => visit.Offered($"RunningGame {game}/Accept") != null);
        Assert.Equal((GamesFilter.Casual, game), (OnlinePlayManager.Instance.Filters.Chosen, OnlinePlayManager.Instance.Focus));
    }

    [Fact]
    public void AFriendAndAComputerAreSeatedAndInvited()
    {
        using var visit = Visit.Online();
        // Only a friend has an entry to press in the setup, so Bob is befriended first.
        var bob = BefriendBob(visit);
        visit.Click("Bar/New game", "Ways/Casual", $"Friend {bob.Id}");
        NewGameSetupManager.Instance.PlayerClicked(NewGameSetupManager.Instance.Pool.Single(player => player.AI));
        visit.Run();
        visit.Click("Seats/Play").Until(() => OnlinePlayManager.InstanceOrNull?.Entries.Count == 1);

        var invitation = visit.GamesOf(bob).Invites!.Single();
        Assert.Equal(["Marta", "Bob", "AI"], invitation.Players!.Select(seat => seat.Name));
        // The computer sits third, after the player and the friend, and its picture is built from
        // the default level.
        Assert.Equal($"ai_{GameParameterHolder.Instance.DefaultAi}", invitation.Players![2].ImageUrl);
        // The computer gives no answer of its own: once Bob has accepted, the game can be opened.
        visit.Await(() => bob.Answer(invitation.Id));
        visit.Click($"RunningGame {invitation.Id}/Open").AwaitTable(invitation.Id);
    }

    [Fact]
    public void AnInvitationThatIsRepeatedAfterALostReplyMakesOneGame()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        Preferences.Shuffle.On = true;
        // The server carries the call out but the client never hears of it, so the player sees a
        // message and tries again with the same seats. The server gets two calls and Bob must
        // still hold one invitation.
        visit.Server.LoseReply("CustomGame");
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Click("MessageBox/Button");
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Until(() => visit.Calls("CustomGame").Count() == 2).Run(2);
        Assert.Single(visit.GamesOf(bob).Invites!);
    }

    [Fact]
    public void AnInvitationThatWasDeclinedIsMadeAnewAlsoAfterALostReply()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        visit.Server.LoseReply("CustomGame");
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Click("MessageBox/Button");
        // That this invitation exists shows that the call whose reply was lost did take effect.
        var first = visit.GamesOf(bob).Invites!.Single().Id;
        visit.Await(() => bob.Answer(first, accept: false));
        // The seats are the same as before, but the first invitation has been declined. If the
        // repeat were taken for the old request, Bob would hold none; the single one at the end is
        // therefore new.
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Until(() => visit.Calls("CustomGame").Count() == 2).Run(2);
        Assert.Single(visit.GamesOf(bob).Invites!);
    }

    [Fact]
    public void AGameOfNewerRulesAsksForTheUpdateHoweverItIsOpened()
    {
        using var visit = Visit.Online();
        var game = visit.Begin(myTurn: true, 1440, visit.Join("Bob"));
        var record = visit.Await(async () => await (await visit.Me.Connect()).Download(game));
        // Takes the version before the record's own is raised, so both end up equal: from 12, the
        // replay gets 13 and the record becomes 13 as well.
        var replay = new GameReplayData { GameId = game, Version = record.Version + 1 };
        record.Version++;
        // Serialized once as text, so that the last case can change a type name in it, which typed
        // objects would not allow.
        var newer = JsonHelper.Serialize(new GameAsTurnStepsReplySignal { GameAsTurnSteps = record });

        Expect(() => _ = MenuManager.Instance.ReloadGame(game, local: false, ""));
        Expect(() => MessageManager.Instance.RequestChangeGame(game));
        Expect(() => MessageManager.Instance.DisplayReplayGame(replay));
        // Expect reads this variable when it is called, so its next reply carries a message type
        // that the client cannot know. The version check has to work even then.
        newer = newer.Replace("NotifyEndTurnMessage,", "NotifyRainMessage,", StringComparison.Ordinal);      // it may hold records, too, that are new
        Expect(() => MessageManager.Instance.RequestChangeGame(game));

        void Expect(Action open)
        {
            // The prepared reply stands in for the download only; no way of opening may get as far
            // as putting the game on the table. The box is closed at the end, so the next case
            // cannot pass on an old message.
            visit.Server.Instead = call => call.Method == "GameAsTurnSteps" ? new GameAsTurnStepsReplySignal { C = ZipHelper.ZipText(newer) } : null;
            open();
            visit.Until(() => visit.Offered("MessageBox/Button") != null);
            Assert.Equal(("This game comes from a newer version. Please update first.", Guid.Empty), (Visit.Message, OnScreen));
            visit.Click("MessageBox/Button");
        }
    }

    [Fact]
    public void AGameThatIsNotAcceptedYetSaysSoAndGoesWhenItIsDeclined()
    {
        using var visit = Visit.Online();
        var bob = visit.Join("Bob");
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Until(() => OnlinePlayManager.InstanceOrNull?.Entries.Count == 1);
        var game = Visit.Listed.Single();

        var open = visit.Run().Host.Find($"RunningGame {game}/Open");
        // The row is there before Bob has answered, but it cannot be opened, and its tooltip gives
        // the reason.
        Assert.Equal((false, "It begins when everybody has accepted."), (open.Get<Button>()!.IsInteractable, open.Get<Tooltip>()!.Term.ToString()));
        visit.Await(() => bob.Answer(game, accept: false));
        // The refusal is pushed by the server: the row goes and the toast comes without a reload.
        visit.Until(() => !Visit.Listed.Any() && Toast == "The other player does not want to play now.");

        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(bob.Id)]);
        visit.Until(() => Visit.Listed.Any()).Click("Strip/Surrender");
        Assert.StartsWith("Call this game off?", $"{YesNoActionPanelManager.Instance.Content}");
        visit.Click("YesNoPanel/Yes");
        // Calling the game off has to clear the player's list and also Bob's invitations on the
        // server, without an error message.
        Assert.Equal((0, 0, null), (Visit.Listed.Count(), visit.GamesOf(bob).Invites!.Count, Visit.Message));
    }

    [Fact]
    public void AGameThatIsMadeTooLateTurnsUpInTheList()
    {
        using var visit = Visit.Online();
        var slow = new TaskCompletionSource();
        // After holds the reply back once the server has done its work, so the client gives up
        // waiting although the game exists.
        visit.Server.After = call => call.Method == "CustomGame" ? slow.Task : Task.CompletedTask;
        _ = MenuManager.Instance.StartCustomGame([Seat(visit.Me.Id), Seat(visit.Join("Bob").Id)]);
        // The message comes only after a long wait, hence the wider limit of 20 seconds.
        visit.Host.Until(() => Visit.Message != null, seconds: 20);
        slow.SetResult();
        visit.Until(() => Visit.Listed.Any()).Click("MessageBox/Button");
        // A slow reply alone must not cost the connection.
        Assert.True(SRManager.IsOnline);
    }

    [Fact]
    public void AGameIsGivenUpAndALateRivalIsSentAway()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        using var server = new TestServer(time);
        using var visit = Visit.Online(server);
        var bob = visit.Join("Bob");
        // After two minutes the rival with a limit of one minute is late, while the game with 1440
        // minutes is still within its time and offers no victory.
        var (mine, late) = (visit.Begin(myTurn: true, 1440, bob), visit.Begin(myTurn: false, 1, bob));
        TestServer.Pass(time, minutes: 2);
        visit.OpenRunning(GamesFilter.Casual).Run();
        Assert.Null(visit.Offered($"RunningGame {mine}/Victory"));

        // Two questions follow each other. The second is answered with Yes here and with No for
        // the other game below, and both games have to leave the list.
        visit.Click($"RunningGame {late}/Victory", "YesNoPanel/Yes", "YesNoPanel/Yes");
        Assert.Equal([mine], Visit.Listed);
        // The refusal reaches the player as the message's text, and the row stays because the
        // server has not ended the game.
        visit.Server.Before = call => call.Method == "SurrenderGame" ? throw new HubException("Not now.") : Task.CompletedTask;
        visit.Click($"RunningGame {mine}/Surrender", "YesNoPanel/Yes");
        Assert.Equal(("Not now.", mine), (Visit.Message, Visit.Listed.Single()));
        // The hook has to go before the second try, or that would be refused as well.
        visit.Server.Before = null;
        visit.Click("MessageBox/Button", $"RunningGame {mine}/Surrender", "YesNoPanel/Yes", "YesNoPanel/No").Run();
        Assert.Null(Visit.Message);
        Assert.Empty(Visit.Listed);
        Assert.Empty(visit.GamesOf(bob).RunningGames!);
        // Ended games would be found here until they are archived, so this covers both answers to
        // the second question.
        Assert.Empty(visit.Await(MenuServer.Instance.MyGamesCompact()).UnarchivedEndedGames!);
    }

    [Fact]
    public void AGameWhoseSeatIsLostHasEndedForThePlayerAtOnce()
    {
        var time = new FakeTimeProvider(DateTimeOffset.UtcNow);
        using var server = new TestServer(time);
        using var visit = Visit.Online(server);
        var (bob, cleo) = (visit.Join("Bob"), visit.Join("Cleo"));
        // Three players are needed: when the late one loses the seat, Bob and Cleo can play on, so
        // the game ends for her alone.
        var game = visit.Begin(myTurn: true, 1, bob, cleo);
        TestServer.Pass(time, minutes: 2);
        // Bob makes the claim, since the player whose time has run out would not do so herself.
        visit.Await(() => bob.Call("EndGameBecauseOfDueTime", new GuidSignal(game)));
        visit.Click("Bar/Options").Until(() => Toast == "One of your games has ended because time ran out.");     // she hasn't connected before

        visit.OpenRunning(GamesFilter.Casual).Run();
        Assert.Equal("Ended", visit.Read($"RunningGame {game}/State"));
        visit.Click($"RunningGame {game}/Open").Until(() => EndGameScreenManager.InstanceOrNull is { Shown: true }).Run(3);
        // The end screen must not name a winner, for the others are still playing.
        Assert.Equal("The game goes on", visit.Read("EndScreen/Title"));
        MainGameScreenManager.Instance.ToMainMenuClicked();
        // The game has ended already, so Surrender asks a single question here, and No still
        // archives the game.
        visit.Until(() => MenuManager.Instance.Live).OpenRunning(GamesFilter.Casual).Click($"RunningGame {game}/Surrender", "YesNoPanel/No").Run();
        Assert.Empty(visit.Await(MenuServer.Instance.MyGamesCompact()).UnarchivedEndedGames!);
        // The notice about the lost seat is kept on the server and has to be removed exactly once.
        Assert.Single(visit.Calls("RemovePersistedNotification"));
    }

    [Fact]
    public void AnInvitationToATournamentIsAcceptedOnItsStrip()
    {
        using var visit = Visit.Online();
        var bob = BefriendBob(visit);
        visit.Await(() => bob.Call("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 4, Invites = [visit.Me.Id] }));
        visit.OpenRunning(GamesFilter.Tournaments).Run(5);
        // Whoever creates the tournament counts as its first player, so accepting takes the number
        // from 1 to 2 of 4.
        Assert.Equal("1 / 4", visit.Read("Head/Players"));
        visit.Click("Head/Accept").Run();
        Assert.Equal("2 / 4", visit.Read("Head/Players"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheNextDayTheBadgeComesWithoutAQuestionOrNotAtAll(bool renewable)
    {
        using var visit = Visit.Online(signedIn: false);
        var yesterday = DateTimeOffset.UtcNow.AddDays(-1);
        // The access token ran out yesterday, so everything hangs on the refresh token: the real
        // one brings the player online, "worn" cannot be renewed.
        korvoIdentityManager.Instance.Services.Store.SaveToken(new("old", renewable ? visit.Me.Token!.RefreshToken : "worn", yesterday, visit.Me.Id));
        MenuManager.Instance.FullyLoaded(gotoplay: true);
        // Without a valid token the badge's call is never made, so that case waits for any request
        // at all before it looks at the screen.
        visit.Until(() => renewable ? visit.Calls("MyRunningGamesWithMyTurnCount").Any() : !visit.Server.Requests.IsEmpty).Run(2);
        Assert.Equal((renewable, null), (SRManager.IsOnline, visit.Offered("SignIn/Email")));
    }

    /// <summary>
    /// Both sides send a request to each other, and together these make the friendship.
    /// </summary>
    static Caller BefriendBob(Visit visit)
    {
        var bob = visit.Join("Bob");
        visit.Await(Net.Social.PublishFriendRequest(new(new FriendInfo { korvoAccountID = bob.Id })));
        visit.Await(() => bob.Call("PublishFriendRequest", new FriendInfoSignal(new FriendInfo { korvoAccountID = visit.Me.Id })));
        return bob;
    }

    static MenuPlayer Seat(Guid account) => new() { Name = "", FriendInfo = new FriendInfo { korvoAccountID = account } };
}
