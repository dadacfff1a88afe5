/*
 * Lets several clients meet on one running server to check who may reach whom: friend requests,
 * blocks, names, pictures and chats, and what merging or deleting an account leaves of them. A
 * test joins its Callers, sets up their relations with Ask, Befriend, Block or Merge, lets one of
 * them act and then looks at the others, through their pushes, the answers of the hub or the
 * server's own services. Pushes queue up for each Caller, so the order of calls within a test
 * matters. After Restart a Caller has to go through Again before it is used.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.PlayEvents;
using korvo.Logic.Base.korvoMessaging;
using Microsoft.AspNetCore.SignalR.Client;

namespace Vineyard.Server.Tests;

/// <summary>Profiles, friends and their chats.</summary>
public class FriendTests : ServerTest
{
    /// <summary>
    /// Writes a friend list as one string, sorted by name, as the viewer gets it. "asks:" marks one
    /// whom the owner hasn't accepted, "asked:" one who hasn't accepted yet, and a friend has no
    /// mark. Ada, who has asked Bob and was asked by Eve, sees "asked:Bob asks:Eve". An empty list
    /// gives an empty string.
    /// </summary>
    static async Task<string> List(Caller viewer, Caller owner) => string.Join(' ',
        (await viewer.Call<FriendInfosSignal>("Friends", new GuidSignal(owner.Id))).Friends!.OrderBy(entry => entry.DisplayName)
        .Select(entry => (!entry.AcceptedSelf ? "asks:" : entry.AcceptedOther ? "" : "asked:") + entry.DisplayName));

    /// <summary>
    /// Names the receiver as the sender on purpose: the server has to put the true one in its
    /// place, which the test of the chats checks. The answer is the id of the thread.
    /// </summary>
    static Task<StringSignal> Write(Caller from, Caller to, string text) =>
        from.Call<StringSignal>("ChatToUser", new ChatToUserSignal(to.Id, new() { Message = text, Sender = to.Id }));

    /// <summary>
    /// Goes by the other's account id, so it works whether or not there is a request to answer.
    /// </summary>
    static Task<EmptySignal> Block(Caller caller, Caller other) =>
        caller.Call("AnswerFriendRequest", new AnswerFriendRequestSignal { FriendRequestId = other.Id, Block = true });

    /// <summary>
    /// The account that goes gives out the key, and the one that stays hands it in.
    /// </summary>
    static async Task Merge(Caller old, Caller into) => await into.Call("MergeAccountIntoThisAccount", await old.Call<StringSignal>("MergeKey"));

    /// <summary>
    /// Works only for a caller with exactly one chat thread, since Single throws on none and on
    /// several.
    /// </summary>
    static async Task<ChatThreadMarker> Marker(Caller caller) =>
        (await caller.Call<ChatThreadInfosWithFriendsSignal>("MyChatThreadInfosWithFriends")).ChatThreadWithFriendInfos!.Single().Marker!;

    [Fact]
    public async Task AFriendshipIsAskedForAnsweredAndEnded()
    {
        var (ada, bob, eve) = (await Join("Ada"), await Join("Bob"), await Join("Eve"));
        // Ask tells whether the request was taken. Nobody can ask themselves.
        Assert.Equal((true, true, false), (await Ask(ada, bob), await Ask(eve, ada), await Ask(ada, ada)));
        // It was Ada who asked, so only Bob can answer.
        await Refused("There is no such request.", ada.Call("AnswerFriendRequest", new AnswerFriendRequestSignal(true, false, bob.Id)));

        // The request waits for one who was away.
        await Restart();
        (ada, bob, eve) = (await Again(ada), await Again(bob), await Again(eve));
        // The flags are seen from Bob's side: he hasn't accepted yet, and Ada has by asking.
        Assert.True((await Hear<NotifyFriendRequest>(bob)).FriendInfo is { DisplayName: "Ada", AcceptedSelf: false, AcceptedOther: true });
        // Open requests show up in Ada's own view only. To Eve the list looks empty.
        Assert.Equal(("asked:Bob asks:Eve", ""), (await List(ada, ada), await List(eve, ada)));

        await bob.Call("AnswerFriendRequest", new AnswerFriendRequestSignal(true, false, ada.Id));
        // Turns Eve down and blocks her in one step, which is why her next request and her
        // invitation fail.
        await ada.Call("AnswerFriendRequest", new AnswerFriendRequestSignal(false, true, eve.Id));
        Assert.True((await Hear<NotifyFriendRequestAnswer>(ada)).FriendInfo is { DisplayName: "Bob", AcceptedSelf: true, AcceptedOther: true });
        Assert.False((await Hear<NotifyFriendRequestAnswer>(eve)).FriendInfo!.AcceptedOther);
        Assert.Equal(("Bob", "Bob", false), (await List(ada, ada), await List(eve, ada), await Ask(eve, ada)));
        await Refused(Friends.NotWanted, eve.Invite([Seat(ada)]));

        await bob.Call("RemoveFriend", new GuidSignal(ada.Id));
        Assert.Equal(bob.Id, (await Hear<NotifyRemovedFromFriendList>(ada)).FriendInfo!.korvoAccountID);
        Assert.Equal(("", ""), (await List(ada, ada), await List(bob, bob)));
        // Bob's answer and the end of the friendship leave no notice behind that would be pushed
        // to him again.
        Assert.Empty(Service<Notices>().Of(bob.Id));
    }

    [Fact]
    public async Task FriendsHaveALimit()
    {
        var ada = await Join();
        // Goes one beyond the limit: the last request, with asked equal to MaxFriends, must fail.
        // Nobody has answered, so open requests count as well.
        for (var asked = 0; asked <= korvoConstants.MaxFriends; asked++)
            Assert.Equal(asked < korvoConstants.MaxFriends, await Ask(ada, await Caller.Register(Address)));
        Assert.Equal(LimitCodes.Friends, (await Hear<NotifyLimitReachedMessage>(ada)).ErrorCode);
    }

    [Fact]
    public async Task StrangersCanBeBlockedBeforeTheyAskAndFriendsToo()
    {
        var (ada, bob, eve) = (await Join(), await Join(), await Join());
        await Befriend(ada, bob);
        // Lobby and tournament are open to the public and have room for all, so the block alone
        // can be the reason for a refusal.
        var setup = new LobbySetupSignal { Type = GameType.Casual, SlotCount = 4, OpenForPublic = true };
        var lobby = (await ada.Call<LobbyReplySignal>("CreateLobby", setup)).Lobby!.Id;
        var open = new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 4, PlayGroupAccessMode = PlayGroupAccessMode.Public };
        var tournament = (await ada.Call<SingleKoTournamentReplySignal>("CreateKoTournament", open)).KoTournament!.Id;
        // Bob is a friend and Eve a stranger, and the block must work alike on both. Each makes a
        // lobby before being blocked, to have one to invite Ada to.
        foreach (var nuisance in new[] { bob, eve })
        {
            var own = (await nuisance.Call<LobbyReplySignal>("CreateLobby", setup)).Lobby!.Id;
            await Block(ada, nuisance);
            Assert.False(await Ask(nuisance, ada));
            await Refused("This player doesn't want to hear from you.", nuisance.Invite([Seat(ada)]));
            await Refused("This player doesn't want to hear from you.",
                nuisance.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, nuisance.Id, false)));
            await Refused("This player doesn't want to hear from you.",
                nuisance.Call("SendLobbyChatMessage", new ChatMessageSignal(lobby, new() { Message = "Psst" })));
            await Refused("This player doesn't want to hear from you.", nuisance.Call("LobbyInvite", new LobbyInviteSignal(own, ada.Id, false)));
            await Refused("This player doesn't want to hear from you.", nuisance.Call("JoinCompetition", new GuidSignal(tournament)));
            // Here the answer speaks of friends and not of the block. For Bob this also shows that
            // the block has ended the friendship.
            await Refused("You can only write to your friends.", Write(nuisance, ada, "Psst"));
            await Refused("You can only invite your friends.",
                nuisance.Call("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, Invites = [ada.Id] }));
        }
        Assert.Empty((await bob.Call<FriendInfosSignal>("Friends", new GuidSignal(bob.Id))).Friends!);
        // Ada's own request lifts her block, so Eve may ask after it. The other way round the
        // first half would fail.
        Assert.True(await Ask(ada, eve) && await Ask(eve, ada));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task ALobbyThatStartsByItselfBringsNobodyTogetherWhoHasBlockedTheOther(bool guestHasBlocked)
    {
        var (host, guest, nuisance, late) = (await Join(), await Join(), await Join(), await Join());
        var setup = new LobbySetupSignal { Type = GameType.Casual, SlotCount = 3, OpenForPublic = true, Autostart = true };
        // The three seats are for the host, the guest and the one who comes late.
        var lobby = (await host.Call<LobbyReplySignal>("CreateLobby", setup)).Lobby!.Id;
        await (guestHasBlocked ? Block(guest, nuisance) : Block(nuisance, guest));
        await Sit(guest);
        // The answer is the same whoever has blocked whom, so it doesn't give away which side it
        // was.
        await Refused("You and somebody here would rather not meet.", Sit(nuisance));
        // Takes the last seat, and the full lobby starts by itself. The player who was refused has
        // not used up a seat.
        await Sit(late);
        Assert.Equal(LobbyClosedReason.Autostart, (await Hear<NotifyLobbyClosedMessage>(guest)).Reason);

        Task Sit(Caller player) => player.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, player.Id, false));
    }

    [Fact]
    public async Task NamesAreUniqueAndPicturesAreThoseOnOffer()
    {
        var (ada, bob) = (await Join("Ada"), await Join("Bob"));
        await Join("Émile");
        await Join("李娜娜");
        await Befriend(ada, bob);

        (string Wanted, string? Error, string Name, bool Changed)[] tries =
        [
            ("bob", "taken", "Ada", false), ("Bo\u200Bb", "taken", "Ada", false), (" A ", "short", "Ada", false), ("ADA", null, "ADA", false),
            ("éMILE", "taken", "ADA", false), ("Bob\uFE0F", "taken", "ADA", false),
            ("Bob\u0900", "taken", "ADA", false), ("Bob\u0F71", "taken", "ADA", false), ("Bob\u1037", "taken", "ADA", false),
            ("Bob\u1CD0", "taken", "ADA", false), ("Bob\uA8E0", "taken", "ADA", false), ("Bob\uFE20", "taken", "ADA", false),
            ("B\u043Eb", "mixed", "ADA", false), ("\u0391da", "mixed", "ADA", false), ("\u13F4OB", "mixed", "ADA", false), ("B0b", "taken", "ADA", false),
            ("Боб", null, "Боб", false), ("山田タロウ", null, "山田タロウ", false), ("Amélie 2 李", null, "Amélie 2 李", false), ("ADA", null, "ADA", false),
            ("Bob\U0001E8D0", "taken", "ADA", false), ("Bob\U0001D167", "taken", "ADA", false), ("\u0E34Bob", "taken", "ADA", false), ("ա\u0591դա", null, "ադա", true),
            ("กิ\u0E34ตติ", null, "กิตติ", true), ("राहुल", null, "राहुल", false), ("ADA", null, "ADA", false),
            ("B\u034Fob", "taken", "ADA", false), ("\u3164Bob", "taken", "ADA", false), ("\u3164\u2800\u115F", "short", "ADA", false),
            ("Al", "short", "ADA", false), ("李", "short", "ADA", false), ("李娜", null, "李娜", false), (" Ada  Low ", null, "Ada Low", false),
            ("E\u0301mile", null, "Emile", true), ("Lädy\n100% " + new string('a', 30), null, "Lädy100% aaaaaaaaaaaaaaa", true),
        ];
        // The tries build on each other, since all rename the same account. Name is what it is
        // called afterwards, so a refused try repeats the last name, and "ADA" in between sets it
        // back. Invisible signs and stray marks don't make a taken name free, and "B0b" reads like
        // "Bob". Two letters are too few in "Al" but enough in "李娜". Changed is set when signs
        // were dropped, as in "Emile", but not for mere blanks, as in "Ada Low".
        foreach (var (wanted, error, name, changed) in tries)
        {
            var answer = await ada.Call<SetDisplayNameAnswerSignal>("SetDisplayName", new SetProfileNameAndImageSignal(wanted, "qln_1"));
            Assert.Equal((error == null, error, name, changed), (answer.Done, answer.ErrorCode, answer.DisplayName, answer.NameChanged));
        }
        // Friends hear of each new name. Hear takes one push at a time, so this reads on until the
        // awaited one comes.
        while ((await Hear<NotifyFriendSettingsUpdate>(bob)).FriendInfo!.DisplayName != "ADA")
        {
        }

        // An empty file is enough: the server offers a picture by its file name without the
        // ending, and does so without a restart.
        await File.WriteAllBytesAsync(Path.Combine(Data.FullName, "pictures", "profilepics", "guest_cat.png"), [], Patience);
        Assert.Equal(["qln_std", "guest_cat"], (await ada.Call<AvailableProfilePicsSignal>("AvailableProfilePics")).AdditionalPics);
        // Capitals are accepted but stored small, as the next check shows. A picture that isn't on
        // offer is refused, and so is a path.
        foreach (var (picture, done) in new[] { ("guest_cat", true), ("QLN_8", true), ("qln_9", false), ("../x_y", false) })
            Assert.Equal(done, (await ada.Call<IsSuccessSignal>("SetProfileImage", new SetProfileNameAndImageSignal("Bob", picture))).Done);
        Assert.Equal("qln_8", (await bob.Call<AccountInfoSignal>("Profile", new GuidSignal(ada.Id))).AccountInfo!.ProfilePicUrl);

        // Ada is now called "Lädy100%" and a row of a's. The search finds a part of a name and
        // ignores case, even that of "Ä", while "%" is a plain character and no wildcard. "Bob"
        // finds nobody: the one who searches is left out, and SetProfileImage hasn't taken over
        // the name sent with the picture.
        foreach (var (text, found) in new[] { ("ÄDY100%", 1), ("%%%", 0), ("   ", 0), ("Bob", 0), ("李娜", 1), ("Bo", 0) })
            Assert.Equal(found,
                (await bob.Call<SearchForUsersWithDisplayNameAnswerSignal>("SearchForUsersWithDisplayName", new StringSignal(text))).Users!.Count);
    }

    [Fact]
    public async Task ANameThatLooksLikeAnotherIsTakenAndOnlyThoseFromBeforeStay()
    {
        var (will, fake) = (await Join("Will Il"), await Join("W\u0456ll"));
        // The second letter is Cyrillic among Latin ones, so the wish is refused and the account
        // keeps a name made up by the server.
        Assert.StartsWith("Vintner", Service<Accounts>().Get(fake.Id).Info.DisplayName);
        // Capital I, small l and the digit 1 count as the same letter, whatever the case of the
        // rest. A small i is another one, so "Wiil Il" is free. The wanted name stands on both
        // sides only to show up when the check fails.
        foreach (var (wanted, error) in new[] { ("WiIl Il", "taken"), ("Wi11 1l", "taken"), ("wILL iL", "taken"), ("Wiil Il", null) })
            Assert.Equal((wanted, error), (wanted, await Rename(fake, wanted)));

        // Writes names past the check that would refuse them. Whoever has such a name may send it
        // again unchanged, and is found by it.
        foreach (var old in new[] { "WiII II", "W\u0456ll" })
        {
            Service<Accounts>().Change(fake.Id, account => account.Info.DisplayName = old);
            Assert.Null(await Rename(fake, old));
            Assert.Equal(fake.Id, Assert.Single(Service<Profiles>().Search(old, will.Id)).korvoId);
        }

        static async Task<string?> Rename(Caller caller, string name) =>
            (await caller.Call<SetDisplayNameAnswerSignal>("SetDisplayName", new SetProfileNameAndImageSignal(name, "qln_1"))).ErrorCode;
    }

    [Fact]
    public async Task FriendsWriteToEachOtherAndKnowWhatIsUnread()
    {
        var (ada, bob, eve) = (await Join("Ada"), await Join(), await Join());
        await Befriend(ada, bob);
        // The thread is there, still empty, as soon as the friendship begins.
        Assert.Equal(0, (await Marker(bob)).TotalMessageCount);
        await Ask(bob, eve);        // no thread before the answer
        await Write(ada, bob, "One");
        var thread = (await Write(ada, bob, "Two")).String;
        await Refused("You can only write to your friends.", Write(eve, bob, "Psst"));
        // Knowing a thread's id is not enough to mark it as read; one has to belong to it.
        await Refused("There is no such thread.", eve.Call("MarkChatThreadRead", new MarkChatThreadReadSignal(thread, 2)));

        var notice = await Hear<NotifyNewChatMessage>(bob);
        // The helper gets the two ids in the other order than they were written in, and must still
        // come to the same thread. The sender is Ada, although Write has named Bob.
        Assert.Equal((SocialHelpers.CalculateChatThreadIdForTwoUsers(bob.Id, ada.Id), NotifyNewChatMessage.Type.Player, Guid.Empty, ada.Id),
            (notice.ChatThreadId, notice.TargetType, notice.GameId, notice.Msg!.Sender));

        await Restart();
        bob = await Again(bob);
        var kept = (await bob.Call<ChatThreadSignal>("RequestChatThreadForUser", new GuidSignal(ada.Id))).ChatThread!;
        Assert.Equal(["One", "Two"], kept.ChatMessages.Select(line => line.Message));
        // The mark only goes forward and never beyond the last message: after 1 a 0 changes
        // nothing, and 9 becomes 2 because there are two messages.
        foreach (var (read, mark) in new[] { (0, 0), (1, 1), (0, 1), (9, 2) })
        {
            await bob.Call("MarkChatThreadRead", new MarkChatThreadReadSignal(thread, read));
            var marker = await Marker(bob);
            Assert.Equal((mark, 2, ada.Id), (marker.NewestReadMessage, marker.TotalMessageCount, marker.LastActiveUser));
        }
    }

    [Fact]
    public async Task FriendsHearOfGamesAndRanks()
    {
        var (ada, bob, friend) = (await Join(), await Join(), await Join());
        await Befriend(ada, friend);
        // With both in the fast queue the server pairs them. Only Ada has the friend, so the
        // pushes to the friend are about her.
        await ada.Call("FastQueue", new BoolSignal(true));
        await bob.Call("FastQueue", new BoolSignal(true));
        Assert.Contains(ada.Id, (await Hear<NotifyGameWithFriendsStarted>(friend)).PlayerIds!);

        var game = (await Hear<MatchMakedGameCreatedStreamMessage>(bob)).GameId;
        await PlayAYear(game, ada, bob);
        // Bob gives up, so Ada wins, and this one win lifts her from Rank00 to Rank01.
        await bob.Call("SurrenderGame", new GuidSignal(game));
        Assert.Equal(ada.Id, (await Hear<NotifyGameWithFriendsEnded>(friend)).WinnerId);
        Assert.True((await Hear<NotifyFriendEloRankChanged>(friend)).MatchResult is { RankNameOld: "Rank00", RankName: "Rank01" });
    }

    [Fact]
    public async Task AnInvitationIsPushedAgainUntilItsOwnerRemovesIt()
    {
        var (ada, bob) = (await Join(), await Join());
        await ada.Invite([Seat(bob)]);
        var id = (await Hear<NotifyCustomTwoPlayerGameCreated>(bob)).MessageID;
        // Ada names Bob's account, but she can only remove notices of her own. The call goes
        // through and Bob's stays, with the same id on his next connection.
        await ada.Call("RemovePersistedNotification", new RemovePersistedNotificationSignal(id, bob.Id));
        Assert.Equal(id, (await Hear<NotifyCustomTwoPlayerGameCreated>(await Again(bob))).MessageID);

        // Bob sends Ada's id and his own notice goes: what counts is who calls, and not the
        // account named in the signal.
        await bob.Call("RemovePersistedNotification", new RemovePersistedNotificationSignal(id, ada.Id));
        Assert.Empty(Service<Notices>().Of(bob.Id));
    }

    [Fact]
    public async Task AMergeKeepsTheFriends()
    {
        var (old, ada, bob) = (await Join("Old"), await Join("Ada"), await Join("Bob"));
        await Befriend(old, bob);
        await Befriend(old, ada);
        await Merge(old, into: ada);
        // Ada takes over Bob as a friend. Her own friendship with the old account vanishes, so she
        // isn't in her own list.
        Assert.Equal(("Bob", "Ada"), (await List(ada, ada), await List(bob, bob)));
        await Until(() => !old.IsConnected);        // an account that is gone hears nothing more
    }

    [Fact]
    public async Task ABlockOutlastsTheMergeOfEitherSide()
    {
        // Each side has an old account that is a friend of the other side's present one, so each
        // merge would bring in a friendship that Ada's block forbids. Bob is blocked by Ada's old
        // account only and has an open request to her present one, which must end when that block
        // comes over.
        var (ada, adasOld, eve, evesOld, bob) = (await Join(), await Join(), await Join(), await Join(), await Join());
        await Befriend(ada, evesOld);
        await Befriend(adasOld, eve);
        await Block(ada, eve);
        await Block(adasOld, bob);
        await Ask(bob, ada);

        await Merge(evesOld, into: eve);
        await Merge(adasOld, into: ada);
        // Neither of the old friendships nor Bob's request has survived, and neither can ask
        // again.
        Assert.Equal(("", false, false), (await List(ada, ada), await Ask(eve, ada), await Ask(bob, ada)));
    }

    [Fact]
    public async Task ADeletedAccountLeavesOnlyItsPlaceInGames()
    {
        // Taken before anything happens, to be compared with the files that are left after the
        // deletion.
        var files = FilesBesideTheStore();
        var (ada, bob, eve) = (await Join(), await Join(), await Join());
        await Befriend(ada, bob);
        await Ask(ada, eve);
        foreach (var thread in new[] { $"{ada.Id}{bob.Id}", $"{bob.Id}{ada.Id}" })      // whose id comes first is a matter of luck
        {
            Service<Chats>().Add(thread, bob.Id, "A secret");
            Service<PrivateChats>().MarkRead(bob.Id, thread, 1);
        }
        // From here on Ada leaves traces wherever an account can turn up: chat, lobbies, a
        // tournament, the queue, a report and an invitation. A new place that stores an account's
        // id belongs in this list, or its cleaning goes untested.
        await ada.Call("SendGlobalChatMessage", new ChatMessageSignal(Guid.Empty, new() { Message = "A secret" }));
        await ada.Call("CreateLobby", new LobbySetupSignal { SlotCount = 2 });
        var lobby = (await bob.Call<LobbyReplySignal>("CreateLobby", new LobbySetupSignal { SlotCount = 3, OpenForPublic = true })).Lobby!;
        await ada.Call("SetLobbySlot", new LobbySlotSignal(lobby.Id, -1, Guid.Empty, ada.Id, false));
        await ada.Call("CreateKoTournament", new CreateKoTournamentSignal { MinPlayers = 2, MaxPlayers = 2, Invites = [bob.Id] });
        await ada.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
        await ada.Hub.InvokeAsync<int>("StreamBug", new ReportBugSignal { BugReport = "A secret" }.Blocks().ToAsyncEnumerable(), Patience);
        // Shows that the report has really made a file. Without this the later comparison would
        // prove nothing.
        Assert.NotEqual(files, FilesBesideTheStore());
        await bob.Invite([Seat(ada)]);
        // One game has two players and one has three, because a leaving player ends the first but
        // not the second.
        var (ofTwo, ofThree) = ((await Begin([ada, bob]))[0].Game.Id, (await Begin([ada, bob, eve]))[0].Game.Id);

        // A second connection of the same account, which the server has to close as well when the
        // account goes.
        var phone = await Again(ada);
        var cut = new TaskCompletionSource();
        phone.Hub.Closed += _ =>
        {
            cut.SetResult();
            return Task.CompletedTask;
        };
        Assert.True((await ada.Call<BoolSignal>("DeleteAccount")).Value);
        await cut.Task.WaitAsync(Patience);
        Assert.Equal(ada.Id, (await Hear<NotifyRemovedFromFriendList>(bob)).FriendInfo!.korvoAccountID);
        Assert.True((await bob.Summary(ofTwo)).GameEnded);
        // A computer plays on in Ada's place, which keeps her id.
        Assert.True(await bob.Summary(ofThree) is { GameEnded: false, AiPlayers: [var taken] } && taken == ada.Id);

        // Rows that mention either game may still hold her id, for her place there remains. All is
        // put in small letters first, so that an id or text is found however it is written.
        var left = Dump().ToLowerInvariant().Split('\n').Where(row => !row.Contains($"{ofTwo}") && !row.Contains($"{ofThree}"));
        Assert.DoesNotContain(left, row => row.Contains($"{ada.Id}") || row.Contains("a secret"));
        Assert.Equal(files, FilesBesideTheStore());
        await Refused("The account is gone.", ada.Call("MyProfile"));

        // It has heard neither that a computer plays on for it nor what is said since.
        await bob.Call("SendGlobalChatMessage", new ChatMessageSignal(Guid.Empty, new() { Message = "Where is Ada?" }));
        // Eve was there all along, so once she has the line, the server has sent it out.
        while ((await Hear<NotifyNewChatMessage>(eve)).Msg!.Message != "Where is Ada?")
        {
        }
        // Takes out what has arrived on both connections, without waiting for more. Ada's own line
        // in the global chat may be among it, as it was sent before she left.
        foreach (var line in new[] { ada, phone })
            while (line.Pushes.TryRead(out var push))
                Assert.False(push is NotifyAiTakeOverMessage or NotifyNewChatMessage { Msg.Message: not "A secret" });

        // Sorted, because the order in which a system lists files isn't fixed. The store is left
        // out together with the files SQLite keeps next to it under the same name, which come and
        // go.
        string[] FilesBesideTheStore() =>
            [.. Data.GetFileSystemInfos("*", SearchOption.AllDirectories).Select(file => file.FullName).Where(name => !name.Contains("server.db")).Order()];
    }
}
