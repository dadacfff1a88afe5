/*
 * Plays the lobby screens of the client against a test server and compares what the table shows
 * with what the server holds. The constructor gives a test its own visit, in which the player is
 * Marta, and a second caller, Bob. A test usually opens a lobby with HostLobby or enters one of
 * Bob's, then acts in one of three ways: clicks on named controls, calls that Bob sends to the
 * server, or messages handed straight to LPManager. The outcome is read from the cards, buttons,
 * questions and toasts, and from the calls the client has sent. Changes made by others arrive
 * later, so such steps wait with Until before they compare.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Online.LobbySteps;
using static Vineyard.Client.Tests.Online.OnlineSteps;

namespace Vineyard.Client.Tests.Online;

public sealed class LobbyTableTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the visit already exists when Bob
    /// joins it.
    /// </summary>
    readonly Visit visit = Visit.Online();
    readonly Caller bob;

    public LobbyTableTests() => bob = visit.Join("Bob");

    public void Dispose() => visit.Dispose();

    /// <summary>
    /// A host may start with a reserved seat still open, but has to confirm that first and the
    /// start itself second.
    /// </summary>
    [Fact]
    public void AHostFillsHisTableAndStartsAfterTwoQuestions()
    {
        var cleo = visit.Join("Cleo");
        var lobby = visit.HostLobby(seats: 4);
        // The last click opens the menu of seat 4 again, now with the entries for a computer
        // player instead of those for a free seat.
        visit.Click("Lobby/Seat 4", "SeatMenu/AddComputer", "Lobby/Seat 4");
        Assert.Equal(["Change to Easy", "Change to Hard", "Remove the computer player"], visit.ReadAll("SeatMenu/Label"));
        visit.Click("SeatMenu/Level 0", "Lobby/Seat 3", "SeatMenu/Reserve", $"Player {cleo.Id}");
        Assert.Equal(("Marta Host, Free seat, Cleo Reserved, Pino Easy", "Close"), (visit.Cards(), visit.Buttons()));

        visit.Sit(bob, lobby);
        // Start is offered once a second person sits. Bob's arrival reaches the host as a push, so
        // the test has to wait for it.
        visit.Until(() => visit.Buttons() == "Start Close");
        Assert.Equal("Marta Host, Bob, Cleo Reserved, Pino Easy", visit.Cards());
        visit.Click("Lobby/Start");
        // This question comes first because Cleo's seat is still reserved. The general
        // confirmation follows whether or not she has come, and the game is created after the
        // second Yes.
        Assert.Equal(Term("Lobby/OpenReservations").ToString(), Question);
        visit.Click("YesNoPanel/Yes");
        Assert.Equal(Term("Lobby/CreateGameConfirmation").ToString(), Question);
        visit.Click("YesNoPanel/Yes").Until(() => MenuManager.Instance.IsOpen(MenuTab.RunningGames));
        // The game in focus must be the one the server lists for Bob, and no question may be left
        // on the screen.
        Assert.Equal((visit.GamesOf(bob).RunningGames!.Single().Id, ""), (OnlinePlayManager.Instance.Focus, Question));
    }

    /// <summary>
    /// The menu depends on the kind of lobby: three entries for a free seat in a casual one, two in
    /// a ranked one. In both it has to vanish when the seat is taken, since its entries no longer
    /// fit.
    /// </summary>
    [Theory]
    [InlineData(GameType.Casual, 3)]
    [InlineData(GameType.Ranked, 2)]
    public void AFreeSeatsMenuClosesWhenSomebodyTakesIt(GameType kind, int entries)
    {
        var lobby = visit.HostLobby(seats: 2, kind);
        Assert.Equal(entries, visit.Click("Lobby/Seat 2").ReadAll("SeatMenu/Label").Count);
        visit.Sit(bob, lobby);
        visit.Until(() => visit.Cards() == "Marta Host, Bob");
        Assert.Empty(visit.Host.FindAll("SeatMenu"));

        visit.Click("Head/Befriend", "YesNoPanel/Yes");
        // One request has gone out and the button is no longer offered, so a second click could
        // not send another.
        Assert.Equal((1, null), (visit.Calls("PublishFriendRequest").Count(), visit.Offered("Head/Befriend")));
        // An occupied seat opens a menu too, with an entry that removes the guest and frees the
        // seat.
        Assert.Equal("Marta Host, Free seat", visit.Click("Lobby/Seat 2", "SeatMenu/Remove").Cards());
    }

    /// <summary>
    /// A guest learns of his seat twice, by the reply to his own call and by the push to those who
    /// watch the lobby. Either may come first, and the table must look the same after both.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGuestGetsHisSeatWhetherPushOrReplyComesFirst(bool pushFirst)
    {
        var lobby = visit.LobbyOf(bob);
        Assert.Equal(("Bob Host, Free seat, Free seat", "Join"), (visit.Enter(lobby).Cards(), visit.Buttons()));
        // Without the subscription the push comes when the test sends it.
        visit.Await(Net.Lobby.QuitLobby(new(lobby)));
        // Holds back the server's answer to SetLobbySlot in the case where the push is to win. In
        // the other case a completed task lets the answer through at once, and SetResult further
        // down releases nobody.
        var reply = new TaskCompletionSource();
        visit.Server.After = call => call.Method == "SetLobbySlot" && pushFirst ? reply.Task : Task.CompletedTask;
        // Seats are counted from 1 and slots from 0, so Seat 3 is slot 2. The guest still lands in
        // slot 1, the first free one, and the cards show him second.
        visit.Host.Click("Lobby/Seat 3");
        // Membership shows that the reply has been worked in, so the push below surely comes
        // second.
        if (!pushFirst)
            visit.Until(() => Lobbys.IsMember);

        LPManager.Instance.HandleMessage(new NotifyLobbySlotUpdatedMessage
        {
            SourceId = visit.Me.Id, LobbyId = lobby, SlotIndex = 1, NewPlayerId = visit.Me.Id, Player = LobbysManager.GetMeAsPlayer(),
        });
        reply.SetResult();
        Assert.Equal(("Bob Host, Marta, Free seat", "Leave"), (visit.Run().Cards(), visit.Buttons()));
        // Comparing with the server's slots shows that the client has not put the guest where he
        // clicked.
        Assert.Equal(visit.SeenBy(bob, lobby).Slots, Lobbys.CurrentLobby!.Slots);
        Assert.Equal(("Bob Host, Free seat, Free seat", "Join"), (visit.Click("Lobby/Leave").Cards(), visit.Buttons()));
    }

    /// <summary>
    /// The server has made the lobby although the client never heard of it. Asking again must lead
    /// into that lobby and not fail or make a second.
    /// </summary>
    [Fact]
    public void AHostWhoAsksAgainAfterALostReplySeesWhoHasCome()
    {
        visit.OpenLobbies("Create").Server.LoseReply("CreateLobby");
        // The second click dismisses the message about the failed call.
        visit.Click("NewLobby/Open", "MessageBox/Button");
        // Single would throw if the server held no lobby or more than one. Bob sits down while the
        // host still doesn't know that the lobby exists.
        visit.Sit(bob, visit.Await(Net.Lobby.MyLobbys()).Value.Lobbys!.Single().Id);
        visit.Run(1).Click("NewLobby/Open");
        // Bob's card proves that the client has fetched the present state of the lobby and doesn't
        // draw a new, empty one.
        Assert.StartsWith("Marta Host, Bob, Free seat", visit.Cards());
    }

    [Fact]
    public void AnOutsiderSeesThatTheHostHasGoneAndMayInviteOnlyAfterJoining()
    {
        visit.Enter(visit.LobbyOf(bob));
        Assert.Equal(("Bob Host, Free seat, Free seat", null), (visit.Cards(), visit.Offered("Side/Choice")));
        visit.Await(() => bob.DisposeAsync().AsTask());
        visit.Until(() => visit.Cards() == "Bob Host is away, Free seat, Free seat");
        // The note that the host is away differs in length between languages and must fit its card
        // uncut in all three. English comes last, so the rest of the test runs in it.
        foreach (var language in new[] { "de", "fr", "en" })
        {
            OptionsManager.Instance.ToggleLanguage(language);
            Assert.DoesNotContain(visit.Run().Host.FindAll("Card/Status"), status => status.Get<Text>()!.IsShortened);
        }
        Assert.NotNull(visit.Click("Lobby/Join").Offered("Side/Choice"));
        // The guest leaves while the invitations are showing. The side has to fall back to the
        // settings, because the choice between the two is gone for an outsider and he could not
        // switch back himself.
        Lobbys.ShowInvites(true);
        Assert.NotNull(visit.Click("Lobby/Leave").Offered("Settings/Option 2"));
        Assert.Null(visit.Offered("Side/Choice"));
    }

    /// <summary>
    /// Pushes are checked against the lobby on the screen: one for a slot that doesn't exist, for
    /// the host's seat or for another lobby is dropped.
    /// </summary>
    [Fact]
    public void PushesThatDoNotFitChangeNothing()
    {
        var lobby = visit.LobbyOf(bob);
        visit.Enter(lobby);
        var (stranger, bus) = (Guid.NewGuid(), LPManager.Instance);
        // The lobby has three seats, slots 0 to 2, so slot 5 lies outside.
        bus.HandleMessage(new NotifyLobbySlotUpdatedMessage { SourceId = visit.Me.Id, LobbyId = lobby, SlotIndex = 5, NewPlayerId = stranger });
        // Slot 0 is the host's own seat and can't pass to somebody else.
        bus.HandleMessage(new NotifyLobbySlotUpdatedMessage { SourceId = stranger, LobbyId = lobby, SlotIndex = 0, NewPlayerId = stranger });
        bus.HandleMessage(new NotifyLobbySlotUpdatedMessage { SourceId = stranger, LobbyId = stranger, SlotIndex = 1, NewPlayerId = stranger });
        // This one does fit. It shows that the messages get through at all, so the unchanged cards
        // are no accident, and that a player without a known name still gets a card.
        bus.HandleMessage(new NotifyLobbySlotUpdatedMessage { SourceId = stranger, LobbyId = lobby, SlotIndex = 2, NewPlayerId = stranger });
        Assert.Equal("Bob Host, Free seat, Unknown player", visit.Cards());

        visit.Await(() => bob.Call("CloseLobby", new GuidSignal(lobby)));
        visit.Until(() => Lobbys.CurrentLobby == null);
        Assert.Equal(Term("Lobby/LobbyClosedReasonClosedByHost").ToString(), Question);
        // By now no lobby is open, so a late push must find nothing to change and must not bring
        // the closed one back.
        bus.HandleMessage(new NotifyLobbySlotUpdatedMessage { SourceId = visit.Me.Id, LobbyId = lobby, SlotIndex = 1 });
        Assert.Equal("Open lobbies (0)", visit.Run().Read("List/Title"));
    }

    /// <summary>
    /// A member who has gone to another screen gets a toast, with a different text for losing the
    /// seat and for the closing of the lobby.
    /// </summary>
    [Fact]
    public void WhoLooksElsewhereHearsThatTheirSeatIsGone()
    {
        var (first, second) = (visit.LobbyOf(bob), visit.LobbyOf(bob));
        foreach (var lobby in new[] { first, second })
            visit.Enter(lobby).Click("Lobby/Join");
        visit.Click("Bar/Learn");
        // Bob clears the seat by its player and not by its index: the slot is -1, Marta's id names
        // who goes and the empty id says that nobody comes.
        visit.Await(() => bob.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(first, -1, visit.Me.Id, Guid.Empty, false)));
        visit.Until(() => Toast == Term("Lobby/SentAway").ToString());
        visit.Await(() => bob.Call("CloseLobby", new GuidSignal(second)));
        visit.Until(() => Toast == Term("Lobby/ClosedElsewhere").ToString());
    }

    /// <summary>
    /// Bob and Cleo start while Marta watches without a seat. She is told so in a message and is
    /// not taken to their table.
    /// </summary>
    [Fact]
    public void AnOnlookerIsNotSentToAGameOfOthers()
    {
        var (cleo, lobby) = (visit.Join("Cleo"), visit.LobbyOf(bob));
        visit.Sit(cleo, lobby);
        visit.Enter(lobby);
        visit.Await(() => bob.Call<GuidSignal>("CreateCasualGame", new GuidSignal(lobby)));
        visit.Until(() => Question != "");
        Assert.Equal(Term("Lobby/StartedWithoutYou").ToString(), Question);
    }

    /// <summary>
    /// A push may still arrive after the logout. Dealing with the closed lobby then must not bring
    /// up the sign-in panel, as a step that needs an identity might.
    /// </summary>
    [Fact]
    public void TheEndOfALobbyAsksNobodyToSignInAgain()
    {
        var lobby = visit.HostLobby(seats: 2);
        visit.Click("Bar/Learn");
        korvoIdentityManager.Instance.Logout();
        visit.Run();
        LPManager.Instance.HandleMessage(new NotifyLobbyClosedMessage { LobbyId = lobby, Reason = LobbyClosedReason.HostOffline });
        visit.Run();
        Assert.DoesNotContain(Layers.Of(Layer.SignIn).Children, panel => panel.Active);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.2)]
    public void ADoubleClickOnOpenDoesNotAskWhetherToClose(double pause)
    {
        visit.OpenLobbies("Create").Until(() => visit.Offered("NewLobby/Open") != null);
        // The place is taken before the first click, since the button is gone once the lobby is
        // open. Later clicks go to this spot of the screen, whatever stands there.
        var place = visit.Host.Place("NewLobby/Open");
        visit.Host.Click(place);
        visit.Until(() => Lobbys.CurrentLobby != null).Host.Step().Run(pause).Click(place).Run(0.2);
        Assert.Equal("", Question);
        // The same spot does ask when it is clicked later. So the Close button really lies there,
        // and the silence above comes from ignoring the second click, not from missing the button.
        visit.Run().Host.Click(place).Run(0.2);
        Assert.Equal(Term("Lobby/CloseLobbyConfirmation").ToString(), Question);
    }

    /// <summary>The chairs come to where the list was.</summary>
    [Fact]
    public void ASlowDoubleClickOnALobbyOfTheListTakesNoSeat()
    {
        var lobby = visit.LobbyOf(visit.Join("Bob"));
        visit.OpenLobbies("Browse").Until(() => visit.Offered($"Lobby {lobby}/Name") != null).Host.Click($"Lobby {lobby}/Name");
        // The second click comes 0.2 seconds after the lobby has appeared, at the spot where a
        // seat now is.
        visit.Until(() => Lobbys.CurrentLobby != null).Host.Run(0.2).Click(visit.Host.Place("Table/Seat 2"));
        Assert.Empty(visit.Run().Calls("SetLobbySlot"));
        // After the pause the same seat works. One call in total shows that the early click was
        // dropped and not merely delayed.
        visit.Click("Table/Seat 2");
        Assert.Single(visit.Calls("SetLobbySlot"));
    }

    /// <summary>
    /// The second Return comes when the lobby is already open. It must neither leave the lobby nor
    /// join it, so what is selected on arrival has to be harmless.
    /// </summary>
    [Fact]
    public void ReturnOutOfHabitLeavesNoLobbyThatHasJustOpenedAndTakesNoSeat()
    {
        var lobby = visit.LobbyOf(bob);
        visit.OpenLobbies("Browse").Until(() => visit.Offered($"Lobby {lobby}/Name") != null);
        InputTypeHelper.Instance.ForceEnableKeys();
        FocusManager.Select(visit.Run().Host.Find($"Lobby {lobby}"));
        visit.Host.Type(Key.Return);
        visit.Until(() => Lobbys.CurrentLobby != null).Run().Host.Type(Key.Return);
        visit.Run();
        Assert.Equal((lobby, false), (Lobbys.CurrentLobby?.Id, Lobbys.IsMember));
    }

    /// <summary>The next one moves up.</summary>
    [Fact]
    public void ASlowDoubleClickDeclinesOneInvitation()
    {
        foreach (var host in (Caller[])[visit.Join("Bob"), visit.Join("Cleo")])
            visit.Invite(host, visit.LobbyOf(host), visit.Me);
        visit.OpenLobbies("Mine").Until(() => visit.Host.FindAll("List/Decline").Count == 2).Run();
        // With 60 frames a second, the 0.3 seconds between the clicks are 18 frames.
        visit.Host.FrameTime = 1 / 60f;
        var place = visit.Host.Place("List/Decline");
        // Both clicks hit the same spot. By the second, the other invitation may stand there, and
        // it must not be declined along with the first.
        visit.Host.Click(place).Run(0.3).Click(place);
        Assert.Single(visit.Run().Calls("LobbyInvite"));
    }

    /// <summary>
    /// A guest is shown the reason when a lobby closes, but the host closed it himself. No question
    /// may be left for him, and the count of lobbies he may open is back at 3 of 3.
    /// </summary>
    [Fact]
    public void AHostWhoClosesIsNotToldWhy()
    {
        visit.HostLobby(seats: 2);
        visit.Click("Lobby/Close", "YesNoPanel/No");
        Assert.Empty(visit.Calls("CloseLobby"));
        visit.Click("Lobby/Close", "YesNoPanel/Yes").Run();
        Assert.Equal((null, "", "3/3 left"), (Lobbys.CurrentLobby, Question, visit.ReadAll("Create/Note").Single()));
    }

    [Theory]
    [InlineData("Signpost/Browse")]
    [InlineData("Signpost/Chat")]
    [InlineData("Bar/Credits")]
    public void LookingElsewhereEndsTheSubscriptionAndKeepsTheSeat(string elsewhere)
    {
        var lobby = visit.LobbyOf(bob);
        // A single frame is enough for the client to drop the lobby. The call to the server is
        // checked after a longer run.
        visit.Enter(lobby).Click("Lobby/Join").Host.Click(elsewhere).Step();
        Assert.Null(Lobbys.CurrentLobby);
        // QuitLobby ends the subscription to the lobby's pushes and leaves the seat alone, as the
        // slots on the server show. Giving up the seat is a different step.
        Assert.Equal(lobby, visit.Run().Calls("QuitLobby").Single().Request<GuidSignal>().Guid);
        Assert.Contains(visit.Me.Id, visit.SeenBy(bob, lobby).Slots);
    }

    [Fact]
    public void TheInvitedStandAtTheTopUntilTheyDecline()
    {
        var zoe = visit.Join("Zoe");
        var lobby = visit.HostLobby(seats: 3);
        visit.Click("Lobby/Seat 2", "SeatMenu/Invite", $"Player {zoe.Id}");
        // The invited come under a heading of their own, ahead of the others, who stand in
        // alphabetical order.
        Assert.Equal(["Invitations (1)", "Zoe", "Bob", "Marta"], visit.ReadAll("Players/Rows/Title"));
        // Zoe withdraws the invitation from her side. With nobody left in the group its heading
        // goes too, and she returns to her alphabetical place.
        visit.Invite(zoe, lobby, zoe, cancelled: true);
        visit.Until(() => visit.ReadAll("Players/Rows/Title").SequenceEqual(["Bob", "Marta", "Zoe"]));

        // A reservation is not an invitation: making one for Bob and removing it leaves no trace
        // in the order of the list.
        visit.Click("Lobby/Seat 2", "SeatMenu/Reserve", $"Player {bob.Id}", "Lobby/Seat 2", "SeatMenu/Remove");
        Assert.Equal(["Bob", "Marta", "Zoe"], visit.ReadAll("Players/Rows/Title"));
        // The server turns the next invitation down. The client must not leave Zoe at the top as
        // if it had gone through, and it shows the server's message.
        visit.Refuse("LobbyInvite");
        Assert.Equal(["Bob", "Marta", "Zoe"], visit.Click($"Player {zoe.Id}").ReadAll("Players/Rows/Title"));
        Assert.Equal("Not today.", Message);
    }

    [Fact]
    public void AKeptSeatCanBeTakenAndAPrivateLobbyIsLeftWithIt()
    {
        var lobby = visit.LobbyOf(bob, seats: 2, setup => setup.OpenForPublic = false);
        // Bob keeps slot 1 for Marta. The reservation is what brings a lobby that isn't public
        // into her own list.
        visit.Await(() => bob.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, 1, Guid.Empty, visit.Me.Id, reservation: true)));
        visit.OpenLobbies("Mine").Click($"Lobby {lobby}/Name");
        Assert.Equal(("Bob Host, Marta Reserved", "Join Decline"), (visit.Cards(), visit.Buttons()));
        Assert.Equal(("Bob Host, Marta", "Leave"), (visit.Click("Lobby/Join").Cards(), visit.Buttons()));
        // In a public lobby a guest who gives up his seat stays as an onlooker. Here the seat was
        // the right to be there, so leaving leads back to the list, now empty.
        Assert.Equal("My lobbies (0)", visit.Click("Lobby/Leave").Read("List/Title"));
    }

    [Fact]
    public void TheHostsRulesReachTheServerOrSpringBack()
    {
        var lobby = visit.HostLobby(seats: 3);
        // The order counts: option 1 switches option 0 on as well, and option 3 can't be clicked
        // while option 0 is off.
        visit.Click("Option 1/Switch", "Option 3/Switch", "Worker B", "Entry 3");
        var rules = (QLNAdditionalData)visit.SeenBy(bob, lobby).GameSettings!;
        Assert.Equal([true, true, false, true], rules.LorvaneOptions!);
        Assert.Equal([WorkerType.Chef], rules.SpecialWorkers);
        // The worker was chosen in the second place, B, but moves to the first, so that fixed
        // workers stand before random ones.
        visit.Until(() => visit.ReadAll("Workers/Caption") is ["Chef", "Random"]);

        visit.Click("Option 0/Switch");
        // Switching option 0 off takes option 1 with it. Option 3 keeps its value but can't be
        // changed, and neither can the workers.
        Assert.Equal([false, false, false, true], ((QLNAdditionalData)visit.SeenBy(bob, lobby).GameSettings!).LorvaneOptions!);
        Assert.Equal((null, null), (visit.Offered("Option 3/Switch"), visit.Offered("Worker A")));

        visit.Refuse("SetLobbyGameSettings");
        // The switch moves on the click and goes back when the refusal arrives, so the host
        // doesn't see a rule that the server has not accepted.
        visit.Click("Option 2/Switch").Until(() => !Shown.LorvaneOptions![2]);
        Assert.Equal([false, false, false, true], Shown.LorvaneOptions!);
        Assert.Equal("Not today.", Message);
    }

    [Fact]
    public void ALatePushOfOneChangeDoesNotUndoTheNext()
    {
        var lobby = visit.HostLobby(seats: 3);
        // Ends the pushes from the server, so the one sent below is the first to arrive and comes
        // at a chosen moment.
        visit.Await(Net.Lobby.QuitLobby(new(lobby)));
        var first = visit.Click("Parents/Switch").Calls("SetLobbyGameSettings").Single().Request<LobbyGameSettingsSignal>().GameSettings;
        visit.Click("Option 0/Switch");
        // These settings date from before the second click: Brambling is on and option 0 still
        // off. Taking them over as they are would undo the newer change.
        LPManager.Instance.HandleMessage(new NotifyLobbyGameSettingsUpdatedMessage { LobbyId = lobby, GameSettings = first });
        Assert.Equal((true, true), (Shown.Brambling, Shown.LorvaneOptions![0]));
    }

    /// <summary>
    /// With autostart, the guest who fills the second of two seats sets off the game. He is taken
    /// to the table without a question, and the lobby is closed for him.
    /// </summary>
    [Fact]
    public void TheLastSeatOfAFastLobbyOpensItsGame()
    {
        visit.Enter(visit.LobbyOf(bob, seats: 2, setup => setup.FastMode = setup.Autostart = true)).Click("Lobby/Join");
        visit.AwaitTable(visit.GamesOf(bob).RunningGames!.Single().Id);
        Assert.Equal((null, ""), (Lobbys.CurrentLobby, Question));
    }

    [Fact]
    public void WhoIsCalledAwayInTheMiddleOfATurnIsTold()
    {
        // Bob and Marta fill two of the three seats, so the game waits until Cleo sits down
        // further below.
        var lobby = visit.LobbyOf(bob, seats: 3, setup => setup.FastMode = setup.Autostart = true);
        visit.Enter(lobby).Click("Lobby/Join");
        visit.Open(visit.Begin(myTurn: true, 1440, bob));
        // Marta is now in the middle of a turn in another game. The start of the new one may not
        // pull her away from it, so it is announced by a toast.
        BoardActionController.Instance.PassSeason();
        visit.Until(() => TurnStart.Instance.HasAnswered).Run();
        visit.Sit(visit.Join("Cleo"), lobby);
        visit.Until(() => OnlineSteps.Toast?.StartsWith("A new game begins.", StringComparison.Ordinal) == true);
    }

    /// <summary>
    /// For a guest the switches don't change anything: a click writes a request into the lobby's
    /// chat. Neither the rules shown nor his own stored preference may move.
    /// </summary>
    [Fact]
    public void AGuestSeesTheHostsRulesAndCanOnlyAskForOthers()
    {
        var lobby = visit.LobbyOf(bob);
        visit.Enter(lobby).Click("Lobby/Join");
        visit.Await(() => bob.Call("SetLobbyGameSettings", new LobbyGameSettingsSignal(lobby, new QLNAdditionalData { LorvaneOptions = [true] })));
        // Waiting for option 0 comes first, because the workers can't be clicked without it and
        // the wording of the request depends on its state.
        visit.Until(() => Shown.LorvaneOptions![0]).Click("Parents/Switch", "Option 0/Switch", "Worker A", "Entry 3");

        Assert.Equal((false, true, 0, false), (Shown.Brambling, Shown.LorvaneOptions![0], Shown.SpecialWorkers.Count, Preferences.Brambling.On));
        Assert.Empty(visit.Calls("SetLobbyGameSettings"));
        // The request asks for the opposite of what is set: Parents is off, so "enable", and
        // option 0 is on, so "disable".
        Assert.Equal(
            ["Please enable <b>Pick Your Parents</b>.", "Please disable <b>Extended board</b>.", "Please set <b>Chef</b> as a fixed special worker."],
            visit.SeenBy(bob, lobby).ChatThread.ChatMessages.Select(line => line.Message));
    }

    [Fact]
    public void WhatWasMissedIsFetchedWhenTheLineIsBack()
    {
        var lobby = visit.HostLobby(seats: 3);
        // Without the subscription Bob's arrival isn't pushed to the host. Cutting the line makes
        // the client connect again, and it must then fetch the lobby afresh to show him.
        visit.Await(Net.Lobby.QuitLobby(new(lobby)));
        visit.Sit(bob, lobby);
        visit.Server.Cut(visit.Me.Id);
        visit.Until(() => visit.Cards() == "Marta Host, Bob, Free seat");
    }

    [Fact]
    public void TheKeysKeepTheirPlaceAtTheTableAndEscapeStepsBack()
    {
        visit.HostLobby(seats: 3);
        // The limit of 30 keeps the loop from running forever if Tab never reaches the seat. The
        // comparison below would then fail instead.
        for (var steps = 0; steps < 30 && Selected != "Seat 2"; steps++)
            Press(Key.Tab);
        // Right goes on to seat 3 and Return opens its menu, where two steps down and Return add a
        // computer player. The selection must come back to the seat the menu belonged to.
        Press(Key.Right, Key.Return, Key.Down, Key.Down, Key.Return);
        Assert.Equal(("Marta Host, Free seat, Olga Medium", "Seat 3"), (visit.Cards(), Selected));

        // The first Escape closes the menu alone. The next one leaves the lobby but stays on the
        // lobby screen.
        Press(Key.Return, Key.Escape);
        Assert.Equal((true, "Seat 3"), (Lobbys.IsHost, Selected));
        Press(Key.Escape);
        Assert.Equal((null, true), (Lobbys.CurrentLobby, MenuManager.Instance.IsOpen(MenuTab.Lobbys)));
    }

    /// <summary>
    /// Name of the control that the keys act on, or null when nothing is selected.
    /// </summary>
    string? Selected => visit.Host.Stage.Events.Selected?.Name;

    void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            // The screen gets 0.2 seconds after a key, so the next one meets the selection or menu
            // that this one has brought about.
            visit.Host.Type(key);
            visit.Run(0.2);
        }
    }

    /// <summary>
    /// The rules as the client shows them, whereas SeenBy gives the server's. A test that needs
    /// both sides to agree has to look at both.
    /// </summary>
    static QLNAdditionalData Shown => (QLNAdditionalData)Lobbys.Settings.GetSettings();
}
