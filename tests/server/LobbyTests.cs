/*
 * Follows lobbies from their opening to the game or the closing that ends them, with several
 * callers on a running server. Host, Set, Sit, Look and Say wrap the hub calls; the tests then
 * check replies, refusals and the messages that others hear. A lobby is known by its Guid, its
 * host has seat 0, and a seat changes only if the caller names who is in it at that moment. Hear
 * takes messages in the order they came, so the order of the calls before it matters.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;

namespace Vineyard.Server.Tests;

public class LobbyTests : ServerTest
{
    /// <summary>
    /// Nobody marks an empty seat, and it also fills the lobby's place in a line for the chat of
    /// all. Medium is a computer player, put into a seat by its id like a person.
    /// </summary>
    static readonly Guid Nobody = Guid.Empty, Medium = LobbyComputers.Ids[1];

    /// <summary>
    /// The caller's choose runs after the defaults are set, so it can override each of them, even
    /// the type and the number of seats.
    /// </summary>
    static async Task<Guid> Host(Caller host, int seats = 4, Action<LobbySetupSignal>? choose = null)
    {
        var wish = new LobbySetupSignal { Type = GameType.Casual, SlotCount = seats, OpenForPublic = true };
        choose?.Invoke(wish);
        return (await host.Call<LobbyReplySignal>("CreateLobby", wish)).Lobby!.Id;
    }

    /// <summary>
    /// Seat -1 leaves the choice of seat to the server, and the reply is the seat's number. If
    /// before isn't who sits there now, the call is refused, so two people can't both take a seat
    /// they saw empty.
    /// </summary>
    static async Task<long> Set(Caller caller, Guid lobby, int seat, Guid before, Guid after, bool reserve = false) =>
        (await caller.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, seat, before, after, reserve))).Integer;

    static Task<long> Sit(Caller caller, Guid lobby) => Set(caller, lobby, -1, Nobody, caller.Id);

    /// <summary>
    /// Looking also makes the caller a watcher, who hears the lobby's messages until QuitLobby.
    /// </summary>
    static Task<LobbyReplySignal> Look(Caller caller, Guid lobby) => caller.Call<LobbyReplySignal>("Lobby", new GuidSignal(lobby));

    static Task<EmptySignal> Say(Caller caller, Guid lobby, string text) =>
        caller.Call("SendLobbyChatMessage", new ChatMessageSignal(lobby, new() { Message = text }));

    [Fact]
    public async Task ALobbyOutlastsTheServerAndBecomesAGameOfThoseWhoSit()
    {
        var (host, guest, late) = (await Join("Ada"), await Join("Bob"), await Join());
        var id = await Host(host, seats: 5);
        await Restart();
        (host, guest, late) = (await Again(host), await Again(guest), await Again(late));

        await Look(guest, id);
        // A reservation isn't a taken seat: with only the host seated, the start is refused. It
        // does keep the seat, so the guest gets seat 1 and the computers 2 and 3, and late isn't
        // in the game.
        await Set(host, id, 4, Nobody, late.Id, reserve: true);
        await Refused("two people who have taken their seats.", host.Call("CreateCasualGame", new GuidSignal(id)));
        Assert.Equal(1, await Sit(guest, id));
        Assert.True(await Hear<NotifyLobbySlotUpdatedMessage>(host) is { SlotIndex: 4, Reservation: true });
        Assert.True(await Hear<NotifyLobbySlotUpdatedMessage>(host) is { SlotIndex: 1, Player: { Name: "Bob", Online: true } });
        // The same computer may sit twice. The game tells the two apart by name, as Olga and Olga
        // 2.
        await Set(host, id, 2, Nobody, Medium);
        await Set(host, id, 3, Nobody, Medium);
        await host.Call("SetLobbyGameSettings", new LobbyGameSettingsSignal(id, new QLNAdditionalData { Brambling = true }));
        Assert.True((await Hear<NotifyLobbyGameSettingsUpdatedMessage>(guest)).GameSettings is QLNAdditionalData { Brambling: true });

        var game = (await host.Call<GuidSignal>("CreateCasualGame", new GuidSignal(id))).Guid;
        Assert.Equal(LobbyClosedReason.GameStarted, (await Hear<NotifyLobbyClosedMessage>(guest)).Reason);
        Assert.Equal(game, (await Hear<StartGameStreamMessage>(guest)).GameId);
        var table = await Open(game, host, guest);
        Assert.Equal(["Ada", "Bob", "Olga", "Olga 2"], table[0].Game.Players.Values.Select(player => player.Name).Order());
        Assert.True(table[0].Game.AdvancedMamasPapas);
        await Refused("There is no such lobby.", Look(late, id));
    }

    [Fact]
    public async Task ALobbyWaitsForThoseWhoHaveTooManyGames()
    {
        var (host, guest) = (await Join(), await Join());
        await Befriend(host, guest);
        // Autostart would begin the game as soon as the second seat is taken. Here the lobby has
        // to stay open, because its people have as many games as they may.
        var id = await Host(host, seats: 2, choose: wish => wish.Autostart = true);
        var games = new List<Guid>();
        // Unanswered invitations count as open games, so declining a single one makes room for the
        // new game.
        while (games.Count < korvoConstants.MaxOpenGames)
            games.Add(await host.Invite([Seat(guest)]));

        await Sit(guest, id);
        await Refused("too many open games.", host.Call("CreateCasualGame", new GuidSignal(id)));
        await guest.Answer(games[0], accept: false);
        await Open((await host.Call<GuidSignal>("CreateCasualGame", new GuidSignal(id))).Guid, host, guest);
    }

    [Fact]
    public async Task OnlyTheHostDoesWhatIsTheHosts()
    {
        var (host, guest, viewer, invited) = (await Join(), await Join(), await Join(), await Join());
        // The host now has three lobbies, as many as are allowed. The first is ranked, with the
        // host in seat 0, the guest in 1, a reservation in 2 and seat 3 free; the tries below rely
        // on this.
        var (id, hidden) = (await Host(host, choose: wish => wish.Type = GameType.Ranked), await Host(host, choose: wish => wish.OpenForPublic = false));
        var ranged = await Host(host, choose: wish => (wish.MinRP, wish.MaxRP) = (100, 200));
        await Sit(guest, id);
        await Set(host, id, 2, Nobody, invited.Id, reserve: true);
        var before = Dump();

        (string Refusal, Func<Task> Call)[] tries =
        [
            (Lobbies.HostOnly, () => guest.Call("CloseLobby", new GuidSignal(id))),
            (Lobbies.HostOnly, () => guest.Call("CreateRankedGame", new GuidSignal(id))),
            (Lobbies.HostOnly, () => guest.Call("SetLobbyGameSettings", new LobbyGameSettingsSignal(id, null))),
            (Lobbies.HostOnly, () => Set(guest, id, 0, host.Id, Nobody)),
            (Lobbies.HostOnly, () => Set(guest, id, 3, Nobody, viewer.Id, reserve: true)),
            (Lobbies.HostOnly, () => Set(viewer, id, -1, guest.Id, Nobody)),
            ("isn't yours to cancel.", () => guest.Call("LobbyInvite", new LobbyInviteSignal(id, invited.Id, true))),
            ("can invite.", () => viewer.Call("LobbyInvite", new LobbyInviteSignal(id, viewer.Id, false))),
            ("The seat is taken.", () => Set(viewer, id, 2, invited.Id, viewer.Id)),
            ("has changed meanwhile.", () => Set(viewer, id, 1, Nobody, viewer.Id)),
            ("No such seat is free.", () => Set(viewer, id, 4, Nobody, viewer.Id)),
            ("You have a seat already.", () => Sit(guest, id)),
            ("for ratings from 100 to 200.", () => Sit(viewer, ranged)),
            ("There is no such lobby.", () => Sit(viewer, hidden)),
            ("There is no such lobby.", () => Look(viewer, hidden)),
            ("There is no such lobby.", () => Say(viewer, hidden, "Hello")),
            ("in a casual game.", () => Set(host, id, 3, Nobody, Medium)),
            ("in a casual game.", () => Set(host, hidden, 3, Nobody, viewer.Id)),
            ("only close the lobby.", () => Set(host, id, -1, host.Id, Nobody)),
            ("another kind of game.", () => host.Call("CreateCasualGame", new GuidSignal(id))),
            ("3 lobbies at a time.", () => Host(host)),
            ("2 to 6 seats.", () => Host(guest, seats: 7)),
        ];
        // The calls are functions, so each starts only when the one before has been refused. No
        // try may change anything, or the later ones would meet another state and the dumps would
        // differ.
        foreach (var (refusal, call) in tries)
            await Refused(refusal, call());
        Assert.Equal(before, Dump());
    }

    [Fact]
    public async Task AnInvitationOpensAPrivateLobbyAndEndsWithItsSeat()
    {
        var (host, guest) = (await Join(), await Join());
        var id = await Host(host, seats: 2,
            wish => (wish.OpenForPublic, wish.Autostart, wish.FastMode, wish.MinRP, wish.MaxRP) = (false, true, true, 100, 200));
        // Reserving a seat for someone invites them as well, which lets them into a lobby that
        // isn't public.
        await Set(host, id, 1, Nobody, guest.Id, reserve: true);
        Assert.False((await Hear<NotifyLobbyInviteUpdatedMessage>(guest)).Cancelled);
        Assert.True((await guest.Call<CompactLobbyListReplySignal>("MyLobbys")).Lobbys is [{ Invited: true }]);
        Assert.True(await guest.Call<LobbysInfoReplySignal>("LobbysInfo")
            is { MyInvitesCount: 1, MyLobbysCount: 0, PublicLobbysCount: 0, OnlinePlayersCount: 2 });

        await guest.Call("LobbyInvite", new LobbyInviteSignal(id, guest.Id, true));
        // The first such message to the host is about the invitation itself. The next one tells
        // that the guest has declined, and the reserved seat is empty again.
        await Hear<NotifyLobbyInviteUpdatedMessage>(host);
        Assert.True(await Hear<NotifyLobbyInviteUpdatedMessage>(host) is { Cancelled: true } declined && declined.SourceId == guest.Id);
        Assert.Equal([host.Id, Nobody], (await Look(host, id)).Lobby!.Slots);
        await Refused("There is no such lobby.", Sit(guest, id));

        // An invitation lets the guest past the range of 100 to 200, which keeps other newcomers
        // out. Sitting down fills the second of two seats and so starts the game.
        await host.Call("LobbyInvite", new LobbyInviteSignal(id, guest.Id, false));
        await Sit(guest, id);
        Assert.Equal(LobbyClosedReason.Autostart, (await Hear<NotifyLobbyClosedMessage>(host)).Reason);
        Assert.True(await Hear<MatchMakedGameCreatedStreamMessage>(guest) is { FastQueue: true, TurnTimeInMinutes: 10 });
    }

    [Fact]
    public async Task ChatReachesThoseWhoWatch()
    {
        var (host, guest) = (await Join("Ada"), await Join());
        var id = await Host(host);
        await Sit(guest, id);
        await Look(guest, id);
        await Say(host, id, "One");
        // Quitting ends the watching but not the seat. The guest therefore hears Three right after
        // One, while the lobby's chat has kept Two and the guest is still seated.
        await guest.Call("QuitLobby", new GuidSignal(id));
        await Say(host, id, "Two");
        await host.Call("SendGlobalChatMessage", new ChatMessageSignal(Nobody, new() { Message = "Three" }));

        var (first, next) = (await Hear<NotifyNewChatMessage>(guest), await Hear<NotifyNewChatMessage>(guest));
        Assert.Equal(($"lobbychat{id}", NotifyNewChatMessage.Type.Lobby, "Ada"), (first.ChatThreadId, first.TargetType, first.Msg!.Author));
        Assert.Equal(("Three", NotifyNewChatMessage.Type.Global), (next.Msg!.Message, next.TargetType));
        Assert.True((await Look(guest, id)).Lobby is { ChatThread.ChatMessages.Count: 2, Slots: [_, var seated, ..] } && seated == guest.Id);
        Assert.Single((await guest.Call<ChatThreadSignal>("GlobalChat")).ChatThread!.ChatMessages);
    }

    [Fact]
    public async Task ASearchFiltersAndSorts()
    {
        var (ada, bob, seeker) = (await Join(), await Join(), await Join());
        await Befriend(seeker, bob);
        // Full has 2 of 2 seats taken, ranked 1 of 6 and fast 1 of 3, which gives the order for
        // Fullest. They are opened in this order for Newest, and the private fourth must not turn
        // up in a search.
        await Sit(seeker, await Host(ada, 2, wish => wish.Name = "full"));
        await Host(ada, 6, wish => (wish.Name, wish.Type, wish.GameSettings) = ("ranked", GameType.Ranked, new QLNAdditionalData { Brambling = true }));
        await Host(bob, 3, wish => (wish.Name, wish.FastMode) = ("fast", true));
        await Host(bob, 3, wish => wish.OpenForPublic = false);

        (LobbyFilterSignal Filter, string Found)[] searches =
        [
            (new() { SortingMode = LobbySortingMode.Newest }, "fast ranked full"),
            (new() { SortingMode = LobbySortingMode.Newest, Ascending = true, HideFull = true }, "ranked fast"),
            (new() { SortingMode = LobbySortingMode.Fullest }, "full fast ranked"),
            (new() { Name = "UL" }, "full"),
            (new() { MinSlots = 3, MaxSlots = 5 }, "fast"),
            (new() { LobbiesWithFriends = true }, "fast"),
            (new() { FilterType = true, Type = GameType.Ranked }, "ranked"),
            (new() { FilterFastMode = true, FastMode = true }, "fast"),
            (new() { GameSettingsFilter = new QLNAdditionalDataFilter { Brambling = true }, GameSettings = new QLNAdditionalData { Brambling = true } },
                "ranked"),
        ];
        foreach (var (filter, found) in searches)
            Assert.Equal(found.Split(), (await seeker.Call<CompactLobbyListReplySignal>("FilterPublicLobbys", filter)).Lobbys!.Select(lobby => lobby.Name));

        await bob.Call("SetLookingForGame", new BoolSignal(true));
        Assert.Equal(bob.Id, (await seeker.Call<PlayerListReplySignal>("OnlinePlayers")).Players!.Single(player => player.LookingForGame).Id);
    }

    [Fact]
    public async Task LobbiesWithoutHopeAreClosed()
    {
        var (host, guest) = (await Join(), await Join());
        await Look(guest, await Host(host));
        // The two lobbies differ only in FastMode, and the guest watches both to hear how each
        // ends.
        await Look(guest, await Host(host, choose: wish => wish.FastMode = true));

        // A lobby that can't be read stops one round, not the server.
        Service<Store>().Run($"INSERT INTO lobbies VALUES ('damaged', '?')");
        Time.Advance(TimeSpan.FromMinutes(1));
        await ExpectError("could not be tended");
        // The damaged row has to go, or it would stop the later rounds as well.
        Service<Store>().Run($"DELETE FROM lobbies WHERE id = 'damaged'");

        await host.DisposeAsync();
        // The server must have noticed that the host is gone before the clock moves, or the five
        // minutes wouldn't count as time away.
        await Until(() => Service<Presence>().Away(host.Id) != null);

        // Five minutes without the host close one of the two lobbies. The other stays public until
        // a week has passed, and then ends for another reason.
        Time.Advance(TimeSpan.FromMinutes(5));
        Assert.Equal(LobbyClosedReason.HostOffline, (await Hear<NotifyLobbyClosedMessage>(guest)).Reason);
        Assert.Single((await guest.Call<CompactLobbyListReplySignal>("PublicLobbys")).Lobbys!);
        Time.Advance(TimeSpan.FromDays(7));
        Assert.Equal(LobbyClosedReason.Inactivity, (await Hear<NotifyLobbyClosedMessage>(guest)).Reason);
    }
}
