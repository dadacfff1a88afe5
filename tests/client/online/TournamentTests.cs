/*
 * Checks how the counts of the tournament form snap, and plays through the tournament page against
 * a server that the visit runs. Clicks, keys and drags go through `Host` as the player Marta,
 * while other players are `Caller` objects that call the server directly. The helpers set the
 * scene in order: `Friend` and `Create` first, `Enter` to let others join, then `Open` to reach
 * the page through the list. Tests then compare the visible names and buttons with the calls that
 * the server received. `visit.Server.Before` runs ahead of a call and can refuse it or hold it
 * back.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Online;

public class TournamentCountTests
{
    /// <summary>
    /// A value one beside a power is a step of the counter and goes to the neighbouring power: 5 to
    /// 8, 7 to 4, and with three players 10 to 27 and 8 to 3. Powers stay, and other values fall to
    /// the power below, as 12 to 8. 3 lies beside both 2 and 4 and goes down.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { 1, 3, 4, 5, 6, 7, 8, 12, 63, 65 }, new[] { 1, 2, 4, 8, 4, 4, 8, 8, 32, 128 })]
    [InlineData(3, new[] { 8, 10, 243 }, new[] { 3, 27, 243 })]
    [InlineData(5, new[] { 125 }, new[] { 125 })]
    public void CountsSnapToPowersOfThePlayersInAGame(int players, int[] values, int[] snapped) =>
        Assert.Equal(snapped, values.Select(value => TournamentForm.GetNextCounterValue(value, players)));
}

public sealed class TournamentTests : IDisposable
{
    readonly Visit visit = Visit.Online();

    static TournamentManager Page => TournamentManager.Instance;
    Headless Host => visit.Host;
    int Badge => Host.Find("Bar/Running").Get<Tab>()!.News;
    /// <summary>
    /// Names the buttons that can be used now, in the order of this list and not of the screen. It
    /// is empty while the page is blocked.
    /// </summary>
    string Buttons => string.Join(' ', "Start CallOff Join Leave SendInvites".Split().Where(name => visit.Offered("OpenTournament/" + name) != null));

    public void Dispose() => visit.Dispose();

    [Fact]
    public void TheFormStepsItsCountsSendsThemAndStartsAfresh()
    {
        // This remembered name must not get into the wish, which has to carry Marta.
        Preferences.ProfileName.Value = "Who was here before";
        visit.Click("Bar/New game", "Ways/Tournament");
        // Each step doubles or halves one count, and the first result shows that the minimum began
        // at 4. At "32 32" the two counts meet, so the minimum can no longer rise nor the maximum
        // fall.
        Assert.Equal(["2 64", "4 64", "8 64", "8 128", "8 64", "8 32", "16 32", "32 32"],
            "Min- Min+ Min+ Max+ Max- Max- Min+ Min+".Split().Select(step =>
                visit.Click($"{step[..3]}Players/{(step[3] == '+' ? "Plus" : "Minus")}").Read("MinPlayers/Value") + " " + visit.Read("MaxPlayers/Value")));
        Assert.Equal([null, null], new[] { visit.Offered("MinPlayers/Plus"), visit.Offered("MaxPlayers/Minus") });

        Assert.All((string[])["OpenTime/List", "StartByItself/Switch", "PlayersCanInvite/Switch"], idle => Assert.Null(visit.Offered(idle)));

        visit.Click("MinPlayers/Minus", "Public/Switch", "NewTournament/Create");
        var wish = visit.Calls("CreateKoTournament").Single().Request<CreateKoTournamentSignal>();
        Assert.Equal(("Marta", 16, 32, PlayGroupAccessMode.Public), (wish.Name, wish.MinPlayers, wish.MaxPlayers, wish.PlayGroupAccessMode));
        Assert.Equal(("1 of 32", "Player 32", "CallOff"), (visit.Read("Participants/Count"), visit.Read("Place 32/Label"), Buttons));

        // Once the tournament is called off, the same way leads to a new form, which must show 4,
        // 64 and friends only instead of the last choices.
        visit.Click("CallOff", "YesNoPanel/Yes", "Ways/Tournament");
        Assert.Empty(visit.Await(MenuServer.Instance.AvailableKoTournaments()).PublicTournaments!);
        wish = Page.Form.Wish;
        Assert.Equal((4, 64, PlayGroupAccessMode.Friends), (wish.MinPlayers, wish.MaxPlayers, wish.PlayGroupAccessMode));
    }

    [Fact]
    public void TheParentalLockAsksOnceOnTheWayIn()
    {
        (ParameterHolder.Instance.UseParentalLock, ParameterHolder.Instance.ParentalLockOn) = (true, true);
        visit.Click("Bar/New game", "Ways/Tournament");
        Assert.False(MenuManager.Instance.ShowsTournament);
        var question = ParentalLockManager.Instance;
        // The answer is the sum of the numbers among the texts of the question; texts that are no
        // number add 0.
        visit.Host.Type($"{question.Object.AllBelow<Text>().Sum(text => int.TryParse(text.Content, out var number) ? number : 0)}");
        question.TryPass(disablealways: false);
        visit.Click("NewTournament/Create");
        Assert.Equal(("CallOff", false), (Buttons, question.Live));
    }

    [Fact]
    public void TheDevelopersKeyCallsTheServerOnce()
    {
        visit.Click("Bar/New game", "Ways/Tournament");
        Page.Object.Find("Desk")!.GetOrAdd<TournamentHubTest>();
        // Counted beforehand, since calls of this kind may have been made already; only the
        // difference belongs to the key.
        var before = visit.Run().Calls("IsAdminAccount").Count();
        visit.Host.Type(Key.T);
        Assert.Equal(before + 1, visit.Run().Calls("IsAdminAccount").Count());
    }

    [Fact]
    public void TheHostFillsThePlacesWithFriendsInvitesThemAndSendsOneAway()
    {
        var (bob, cleo, dan, eve) = (Friend("Bob"), Friend("Cleo"), Friend("Dan"), Friend("Eve"));
        // This request is never answered, so Asker must not appear among the friends.
        var asker = visit.Join("Asker");
        visit.Await(() => asker.Call("PublishFriendRequest", new FriendInfoSignal { FriendInfo = new() { korvoAccountID = visit.Me.Id } }));
        Open(Create(visit.Me, 2, 4));
        Assert.Equal(["Bob", "Cleo", "Dan", "Eve"], Names("Friends").Order());

        // With the host in the first place, three are free. Two clicks and one drag fill them, so
        // Eve finds no place and stays among the friends. While there are places to invite for,
        // SendInvites is the only button.
        visit.Click($"Friends/Player {dan.Id}", $"Friends/Player {cleo.Id}");
        Drag($"Friends/Player {bob.Id}", "Place 4");
        Drag($"Friends/Player {eve.Id}", "Participants");
        Assert.Equal(["Marta", "Dan", "Cleo", "Bob"], Names("Participants"));
        Assert.Equal(("Eve", "SendInvites"), (Names("Friends").Single(), Buttons));
        Drag($"Participants/Player {cleo.Id}", "Friends");
        visit.Click("SendInvites");
        Assert.Equal([dan.Id, bob.Id], visit.Calls("InviteToCompetition").Single().Request<InviteToCompetitionSignal>().Invites);
        Assert.Equal(("Invited", "CallOff"), (visit.Read($"Player {bob.Id}/Note"), Buttons));

        // The host cannot be sent away, so this drag must not even raise a question.
        Drag($"Participants/Player {visit.Me.Id}", "Friends");
        Assert.False(YesNoActionPanelManager.Instance.Active);
        visit.Await(() => dan.Call("JoinCompetition", new GuidSignal(Page.Tournament!.Id)));
        // The click asks whether Bob is to go. Return must not count as Yes, so he is still there
        // afterwards.
        visit.Click($"Participants/Player {bob.Id}").Host.Type(Key.Return);      // out of habit
        visit.Run();
        Assert.Equal(["Marta", "Dan", "Bob"], Names("Participants"));
        Drag($"Participants/Player {bob.Id}", "Friends");
        visit.Click("YesNoPanel/Yes");
        Assert.Equal(["Marta", "Dan"], Names("Participants"));
        // An invited player holds a place but does not count. Dan and the host have accepted,
        // which reaches the minimum of 2 and brings Start.
        Assert.Equal(("2 of 4", "Start CallOff"), (visit.Read("Participants/Count"), Buttons));
    }

    [Fact]
    public void AFriendWithoutTheGameGetsNoPlace()
    {
        Open(Create(visit.Me, 2, 4));
        var friend = new FriendInfo { korvoAccountID = Guid.NewGuid(), DisplayName = "<b>Ottavia", AcceptedSelf = true, AcceptedOther = true };
        // The friend is handed straight to the page. His name holds a tag that must be shown as
        // plain letters.
        Page.Participants.Init(new(Page.Tournament!, [], [friend]));
        visit.Run().Click($"Player {friend.korvoAccountID}");
        Assert.StartsWith("<b>Ottavia does not have this game", YesNoActionPanelManager.Instance.Content.ToString());
        visit.Click("YesNoPanel/Yes");
        Assert.Empty(Page.Participants.InviteEntries);
    }

    [Fact]
    public void AGuestJoinsAndLeavesAndAPrivateTournamentIsGoneForHim()
    {
        var (bob, _) = (Friend("Bob"), Friend("Cleo"));
        var (open, secret) = (Create(bob, 2, 4), Create(bob, 2, 4, PlayGroupAccessMode.Friends));
        visit.Await(() => bob.Call("InviteToCompetition", new InviteToCompetitionSignal { CompetitionId = secret, Invites = [visit.Me.Id] }));

        // Dan comes after the list was read.
        visit.OpenRunning(GamesFilter.Tournaments).Until(() => visit.Offered($"RunningTournament {open}/Show") != null);
        Enter(visit.Join("Dan"), open);
        visit.Click($"RunningTournament {open}/Show");
        // The count includes Dan, so the page does not rely on what the list had read. Friends
        // appear only after joining, and then without Bob, who already has a place.
        Assert.Equal(("2 of 4", "Join", 0), (visit.Read("Participants/Count"), Buttons, Names("Friends").Count));
        visit.Click("OpenTournament/Join");
        Assert.Equal(("3 of 4", "Leave", "Cleo"), (visit.Read("Participants/Count"), Buttons, Names("Friends").Single()));
        // The host's row has no button for a guest, who cannot send him away.
        Assert.Null(Host.Find($"Player {bob.Id}").Get<Button>());
        visit.Click("OpenTournament/Leave");
        Assert.Equal("Join", Buttons);

        Assert.True(Host.Find("Bar/Running").Get<Toggle>()!.On);
        Host.Type(Key.Escape);
        // The public tournament could be joined again after leaving. The one for friends must
        // vanish from the list instead, with the blocker lowered.
        visit.Click($"RunningTournament {secret}/Accept", $"RunningTournament {secret}/Show", "OpenTournament/Leave");
        Assert.Equal((open, false), (OnlinePlayManager.Instance.Entries.Single().Id, LoadingBlockerManager.Instance.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnInvitationIsAnnouncedAndLeadsToItsTournamentUntilTheHostEndsThat(bool callsItOff)
    {
        var bob = Friend("Bob");
        // Another page is open when the invitation comes, so the badge and the toast must appear
        // without the list being opened.
        visit.Click("Bar/Credits");
        var id = Create(bob, 2, 4, PlayGroupAccessMode.Friends);
        visit.Await(() => bob.Call("InviteToCompetition", new InviteToCompetitionSignal { CompetitionId = id, Invites = [visit.Me.Id] }));
        visit.Until(() => Badge == 1 && NotificationsManager.Instance.NotificationText.Content == "Bob invites you to a tournament.");
        visit.Run().Click("Toasts/Toast");
        visit.Until(() => visit.Offered($"RunningTournament {id}/Accept") != null);
        Assert.Equal("It can start with 2 players.", visit.Read($"RunningTournament {id}/StateNote"));
        visit.Click($"RunningTournament {id}/Accept").Until(() => Badge == 0);

        visit.Click($"RunningTournament {id}/Show");
        visit.Await(() => callsItOff ? bob.Call("CancelCompetition", new GuidSignal(id))
            : bob.Call("RemovePlayer", new RemovePlayerFromCompetitionSignal { CompetitionId = id, Participant = visit.Me.Id }));
        // Being removed and having the tournament called off must end alike: the entry goes and
        // the open page closes.
        visit.Until(() => OnlinePlayManager.Instance.Entries.Count == 0 && !MenuManager.Instance.ShowsTournament);
    }

    /// <summary>The fifth of the list lies where the page has the button that leaves.</summary>
    [Fact]
    public void ASlowDoubleClickOnATournamentOfTheListDoesNotLeaveIt()
    {
        var bob = visit.Join("Bob");
        for (var i = 0; i < 5; i++)
            visit.Await(Net.Tournament.JoinCompetition(new(Create(bob, 2, 4))));
        visit.OpenRunning(GamesFilter.Tournaments).Until(() => Host.FindAll("Head/Show").Count == 5).Run();
        var place = Host.FindAll("Head/Show")[4].Centre;
        Host.FrameTime = 1 / 60f;
        Host.Click(place);
        // The second click comes 0.35 after Leave has appeared and must do nothing. The third, on
        // the same spot a little later, must leave.
        visit.Until(() => Host.FindAll("OpenTournament/Leave").Count > 0).Host.Run(0.35).Click(place);
        Assert.Empty(visit.Run().Calls("LeaveCompetition"));
        Host.Click(place);
        Assert.Single(visit.Run().Calls("LeaveCompetition"));
    }

    /// <summary>Without friends to invite, the page has no other button.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ByKeysOnlyWhoHasWalkedToTheButtonLeavesATournament(bool walks)
    {
        var id = Create(visit.Join("Bob"), 2, 4);
        visit.Await(Net.Tournament.JoinCompetition(new(id)));
        visit.OpenRunning(GamesFilter.Tournaments).Until(() => visit.Offered($"RunningTournament {id}/Show") != null);
        InputTypeHelper.Instance.ForceEnableKeys();
        FocusManager.Select(visit.Run().Host.Find($"RunningTournament {id}/Show"));
        Host.Type(Key.Return);
        visit.Until(() => visit.Offered("OpenTournament/Leave") != null).Run();
        // Leave does not have the focus when the page opens, so a second Return does nothing.
        // Key.Up moves the focus there first.
        if (walks)
            Host.Type(Key.Up).Run(0.2);
        Host.Type(Key.Return);
        Assert.Equal(walks ? 1 : 0, visit.Run().Calls("LeaveCompetition").Count());
    }

    /// <summary>The button that starts the tournament comes to the same place.</summary>
    [Fact]
    public void ASlowDoubleClickOnTheInvitationsDoesNotStartWithoutTheInvited()
    {
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        var id = Create(visit.Me, 2, 4);
        Enter(bob, id);
        Open(id);
        visit.Click($"Friends/Player {cleo.Id}");
        // Kept before the click, because the button is gone afterwards. Bob has already joined, so
        // Start can appear on this spot as soon as Cleo is invited.
        var place = Host.Place("SendInvites");
        Host.Click(place);
        visit.Until(() => Host.FindAll("OpenTournament/Start").Count > 0);
        Host.Run(0.25).Click(place);
        Assert.Empty(visit.Run().Calls("StartCompetition"));
        Host.Click(place);
        Assert.Single(visit.Run().Calls("StartCompetition"));
    }

    [Fact]
    public void ThePageFollowsWhoComesAndKeepsThePlacesThatTheHostHasGiven()
    {
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        var id = Create(visit.Me, 2, 4);
        Open(id);
        visit.Click($"Friends/Player {bob.Id}");
        Enter(cleo, id);
        visit.Until(() => visit.Read("Participants/Count") == "2 of 4");
        // Bob has only been given a place and is not invited yet. Cleo, who has joined, goes
        // before him, and he must not be lost when the page refreshes.
        Assert.Equal(["Marta", "Cleo", "Bob"], Names("Participants"));
        visit.Click("SendInvites");
        Enter(bob, id);
        visit.Until(() => visit.Read("Participants/Count") == "3 of 4");
        Assert.Equal("Start CallOff", Buttons);
    }

    [Fact]
    public void EachFailureIsToldLowersTheBlockerAndChangesNothing()
    {
        var (bob, cleo) = (Friend("Bob"), Friend("Cleo"));
        var (own, other) = (Create(visit.Me, 2, 4), Create(bob, 2, 4));
        Enter(bob, own);

        visit.Click("Bar/New game", "Ways/Tournament");
        // Creating makes both calls, and each is refused in turn. The second click shows that the
        // form is still usable after the first failure.
        Fails("MyProfile", "NewTournament/Create");
        Fails("CreateKoTournament", "NewTournament/Create");
        Open(own);
        Fails("StartCompetition", "OpenTournament/Start");
        Fails("CancelCompetition", "CallOff", "YesNoPanel/Yes");
        Fails("RemovePlayer", $"Player {bob.Id}", "YesNoPanel/Yes");
        Fails("InviteToCompetition", $"Player {cleo.Id}", "SendInvites");
        // Cleo is not clicked again, as her place must have survived the refused invitation. She
        // must also keep it when the tournament cannot be read.
        Fails("GetKoTournament", "SendInvites");
        Assert.Equal(cleo.Id, Page.Participants.InviteEntries.Single().Id);

        Refuse("PlayersInCompetition");
        Open(other);
        Assert.Equal("No PlayersInCompetition.", visit.Read("Middle/Sentence"));
        // Replaces the refusal before it, so the players can be read now while the friends cannot.
        // A guest gets the page all the same, and further down joining also succeeds without the
        // friends.
        Refuse("Friends");
        visit.Click("Middle/Again");
        Fails("JoinCompetition", "OpenTournament/Join");
        Refuse("Friends");
        visit.Click("OpenTournament/Join");
        Fails("LeaveCompetition", "OpenTournament/Leave");

        // The failure has to be shown with the server's words while the page's own blocker is
        // already down. The message is then closed so that the next clicks get through.
        void Fails(string method, params string[] clicks)
        {
            Refuse(method);
            visit.Click(clicks).Until(() => LoadingBlockerManager.Instance.Active);
            Assert.Equal(($"No {method}.", false), (LoadingBlockerManager.Instance.Message.Content, Page.LoadingBlocker.Shown));
            LoadingBlockerManager.Instance.ButtonClicked();
            visit.Run();
        }

        // Holds for one method at a time and stays until the next call of this helper.
        void Refuse(string method) => visit.Server.Before = call => call.Method == method ? throw new HubException($"No {method}.") : Task.CompletedTask;
    }

    [Fact]
    public void TheBlockerAllowsOneActionAndItsReplyFollowsNobodyWhoHasGone()
    {
        var answer = new TaskCompletionSource();
        var id = Create(visit.Me, 2, 4);
        Enter(visit.Join("Bob"), id);
        Open(id);
        visit.Server.Before = call => call.Method == "StartCompetition" ? answer.Task : Task.CompletedTask;
        Host.Click("OpenTournament/Start").Step();
        Assert.Equal((true, ""), (Page.LoadingBlocker.Shown, Buttons));
        // Called directly, since the blocker keeps clicks away. The method itself must send no
        // second call while the first is under way.
        Page.OnStartTournamentClicked();

        Host.Click("Bar/Credits");
        answer.SetResult();
        visit.Until(() => !Page.LoadingBlocker.Shown).Run();
        Assert.Single(visit.Calls("StartCompetition"));
        Assert.True(MenuManager.Instance.IsOpen(MenuTab.Credits));
    }

    [Fact]
    public void FriendsAreInvitedByKeysAlone()
    {
        Guid[] friends = [Friend("Bob").Id, Friend("Cleo").Id];
        Open(Create(visit.Me, 2, 4));
        // Up reaches the friends, two Returns give both a place, and the last one sends the
        // invitations. The focus must therefore move on by itself, from friend to friend and then
        // to the button.
        foreach (var key in new[] { Key.Up, Key.Return, Key.Return, Key.Return })
        {
            Host.Type(key);
            visit.Run();
        }
        Assert.Equal(friends.Order(), visit.Calls("InviteToCompetition").Single().Request<InviteToCompetitionSignal>().Invites!.Order());
    }

    /// <summary>
    /// The number of rounds is how often the field can be halved, rounding up: 4, 2, 1 makes two,
    /// and 11, 6, 3, 2, 1 makes four.
    /// </summary>
    [Theory]
    [InlineData(4, 2)]
    [InlineData(11, 4)]
    public void RoundsArePlayedUntilOneIsLeft(int players, int rounds)
    {
        var rivals = Enumerable.Range(1, players - 1).Select(number => visit.Join("Rival " + number)).ToList();
        var id = Create(visit.Me, 4, 16);
        rivals.ForEach(rival => Enter(rival, id));
        Open(id);
        visit.Click("OpenTournament/Start");
        for (var round = 1; round <= rounds; round++)
        {
            Assert.Equal($"Round {round} of {rounds}", visit.Read($"RunningTournament {id}/StateNote"));
            visit.Click($"RunningTournament {id}/Show");
            // With an odd field somebody has no opponent, and a match with one participant has no
            // game to surrender.
            var matches = Page.Tournament!.CurrentMatches().FindAll(match => match.Participants.Count == 2);
            Assert.All(matches, match => Assert.Null(Host.Find($"Match {match.Id}").Find("Winner")));
            Assert.Empty(Host.FindAll("Champion"));
            foreach (var match in matches)
            {
                // Marta is not among the rivals, so she never surrenders and wins in the end.
                // Between two rivals the one who joined first gives up.
                var loser = rivals.First(rival => match.Participants.Exists(seat => seat.Id == rival.Id));
                visit.Await(() => loser.Call("SurrenderGame", new GuidSignal(match.Id)));
            }
            visit.Click("Bar/Running");
        }

        Assert.Equal(($"Round {rounds} of {rounds}", "Ended"), (visit.Read($"RunningTournament {id}/StateNote"), visit.Read("Head/State")));
        visit.Click($"RunningTournament {id}/Show");
        Assert.Equal("Marta wins the tournament", visit.Read("Champion/Words"));
        Assert.NotNull(Host.Reach(Host.Find("Champion")));
        var all = Page.Tournament!.Rounds.SelectMany(round => round.Matches).ToList();
        Assert.All(all, match => Assert.Equal($"Player {match.GetWinner()!.Id}", Host.FindAll($"Match {match.Id}/Winner").Single().Parent!.Name));
        Assert.Equal(all.Count, Host.FindAll("Trellis/Vine").Count);
        var columns = TournamentRounds.Untangled(Page.Tournament.Rounds);
        // Read from top to bottom, the winners of one column must be the participants of the next
        // in the same order, so that the lines between them do not cross.
        Assert.All(columns.Zip(columns.Skip(1)), pair =>
            Assert.Equal(pair.Second.SelectMany(match => match.Participants), pair.First.Select(match => match.GetWinner())));
        Assert.DoesNotContain(Host.Stage.Root.AllBelow<Text>(), text => text.IsCut);
    }

    [Fact]
    public void TheHostAloneCanCallOffOneThatHasStarted()
    {
        var bob = visit.Join("Bob");
        var (own, other) = (Create(visit.Me, 2, 4), Create(bob, 2, 4));
        Enter(bob, own);
        visit.Await(Net.Tournament.JoinCompetition(new(other)));
        visit.Await(() => bob.Call("StartCompetition", new GuidSignal(other)));
        Open(own);
        visit.Click("OpenTournament/Start");
        Open(other);
        Assert.Null(visit.Offered("End"));
        Open(own);
        visit.Click("End", "YesNoPanel/No");
        Assert.Empty(visit.Calls("CancelCompetition"));
        visit.Click("End", "YesNoPanel/Yes", "Bar/Running");
        Assert.Single(OnlinePlayManager.Instance.Entries, entry => entry.ShownUnder == GamesFilter.Casual);
        Assert.Equal(other, OnlinePlayManager.Instance.Entries.OfType<TournamentEntry>().Single().Id);
    }

    /// <summary>
    /// The request has to reach the server before it can be accepted, and it is known there by the
    /// id of the one who asked.
    /// </summary>
    Caller Friend(string name)
    {
        var friend = visit.Join(name);
        visit.Await(() => friend.Call("PublishFriendRequest", new FriendInfoSignal { FriendInfo = new() { korvoAccountID = visit.Me.Id } }));
        visit.Await(Net.Social.AnswerFriendRequest(new() { FriendRequestId = friend.Id, Accept = true }));
        return friend;
    }

    /// <summary>
    /// Marta's tournaments are created through the client's own connection, others through their
    /// caller. The page is not opened by this.
    /// </summary>
    Guid Create(Caller owner, int fewest, int most, PlayGroupAccessMode access = PlayGroupAccessMode.Public)
    {
        var wish = new CreateKoTournamentSignal { MinPlayers = fewest, MaxPlayers = most, PlayGroupAccessMode = access };
        return (owner == visit.Me ? visit.Await(Net.Tournament.CreateKoTournament(wish)).Value
            : visit.Await(() => owner.Call<SingleKoTournamentReplySignal>("CreateKoTournament", wish))).KoTournament!.Id;
    }

    void Enter(Caller player, Guid id) => visit.Await(() => player.Call("JoinCompetition", new GuidSignal(id)));
    void Open(Guid id) => visit.OpenRunning(GamesFilter.Tournaments).Click($"RunningTournament {id}/Show");

    /// <summary>
    /// The run lets the lists be rebuilt before a test reads names or buttons.
    /// </summary>
    void Drag(string row, string to)
    {
        Host.Drag(row, to);
        visit.Run();
    }

    /// <summary>
    /// Top to bottom as shown. Places without a player give no name, so two players in a tournament
    /// for four make a list of two.
    /// </summary>
    List<string> Names(string sheet) => [.. Host.Find("OpenTournament/" + sheet).AllBelow<PlayerSlotEntry.Row>().Select(row => row.Entry.Name)];
}
