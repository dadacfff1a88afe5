/*
 * Goes through the lobby screens as a player does: the form for a new lobby, the signs, the list
 * with its filters and orders, the quick join, invitations and the list of players. Other callers
 * set up lobbies on the server directly, and the tests then check both what the screen reads and
 * which calls the client made. Without filters the list comes from PublicLobbys, while a search
 * goes through FilterPublicLobbys. Several tests click nothing after another player's change,
 * because the screen has to follow by itself.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN;
using Vineyard.Client.Look;
using Vineyard.Client.Online;
using Vineyard.Client.Profile;
using static korvo.BaseLogic.korvoMessaging.Signals.LobbySortingMode;
using static Vineyard.Client.Tests.Online.LobbySteps;

namespace Vineyard.Client.Tests.Online;

public sealed class LobbyBrowserTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no lobby or preference set in
    /// one visit is handed on through this field.
    /// </summary>
    readonly Visit visit = Visit.Online();

    public void Dispose() => visit.Dispose();

    /// <summary>
    /// Throws when no filtered search has been made, so a filter or an order has to be clicked
    /// first.
    /// </summary>
    LobbyFilterSignal LastSearch => visit.Calls("FilterPublicLobbys").Last().Request<LobbyFilterSignal>();

    [Fact]
    public void TheFormWaitsForARatingAndStopsAtThreeLobbies()
    {
        // Without statistics there is no rating to work a range out from, so the form does not
        // offer to open the lobby.
        visit.Refuse("Statistics");
        Assert.Null(visit.OpenLobbies("Create").Offered("NewLobby/Open"));

        visit.Server.Before = null;
        visit.Click("Signpost/Create", "Seats/Counter/Minus", "Rating/List", "Entry 1", "Fast/Switch", "NewLobby/Open");
        var lobby = Lobbys.CurrentLobby!;
        Assert.Equal(("Marta's table", 5, true, true), (lobby.Name, lobby.Slots.Length, lobby.FastMode, lobby.Autostart));
        Assert.Equal($"Casual ({lobby.MinRP}-{lobby.MaxRP} RP)", visit.Read("Head/Kind"));
        var form = visit.Click("Signpost/Create").Host.Find("NewLobby").Get<CreateLobbyForm>()!;
        // For a rating of 30 the range ends at 80 and begins at 0, so it is not carried below
        // zero. The pattern "is var" matches whatever Setup returns and only serves to name the
        // result within the expression.
        Assert.Equal((0, 80), form.Setup(rating: 30, new QLNAdditionalData()) is var setup ? (setup.MinRP, setup.MaxRP) : default);

        // One lobby stands already. These clicks open the second and the third, and then show the
        // form again with no place left.
        visit.Click("NewLobby/Open", "Signpost/Create", "NewLobby/Open", "Signpost/Create");
        Assert.Equal(["1 player", "3 lobbies", "0/3 left", "3 lobbies"], visit.ReadAll("Signpost/Note"));
        Assert.Equal((null, Term("Lobby/HostLimit").ToString()), (visit.Offered("NewLobby/Open"), visit.Read("NewLobby/Info")));
    }

    [Fact]
    public void TheSignsAndThePlayersFollowOthersWithoutAClick()
    {
        var bob = visit.Join("Bob");
        Assert.Equal("0 lobbies", visit.OpenLobbies("Chat").Read("Browse/Note"));
        // Kept to prove below that a refresh reuses the row of a player who stays, even when Anna
        // is put in above him.
        var row = visit.Host.Find($"Player {bob.Id}");
        visit.LobbyOf(bob);
        visit.Join("Anna");
        Assert.Equal("1 lobby", visit.Run(12).Read("Browse/Note"));
        Assert.Equal(["Anna", "Bob", "Marta"], visit.ReadAll("Players/Rows/Title"));
        Assert.Same(row, visit.Host.Find($"Player {bob.Id}"));

        visit.Await(() => bob.Call("SetDisplayName", new SetProfileNameAndImageSignal("Zeno", "qln_1")));
        // Under his new name Bob moves from the middle to the end, so the order is worked out
        // again. A changed name gets a longer wait here than the new lobby and player above.
        Assert.Equal(["Anna", "Marta", "Zeno"], visit.Run(72).ReadAll("Players/Rows/Title"));
    }

    [Fact]
    public void AnEmptyListFollowsOtherPlayersLobbiesToo()
    {
        var bob = visit.Join("Bob");
        visit.OpenLobbies("Browse").Click("Settings/Search");
        Assert.Equal("Open lobbies (0)", visit.Read("List/Title"));
        visit.LobbyOf(bob);
        Assert.Equal("Open lobbies (1)", visit.Run(12).Read("List/Title"));
        // The refresh must not take the keyboard away from the search field clicked before.
        Assert.True(visit.Host.Stage.Events.Typing);
    }

    [Fact]
    public void EachOrderIsAskedForByItsKindAndDirection()
    {
        visit.OpenLobbies("Browse");
        // Opening the list does not count as a filtered search, so the list of calls is empty
        // until the first switch.
        Assert.Empty(visit.Calls("FilterPublicLobbys"));
        visit.Click("HideFull/Switch");
        // The first pair is the order that holds before any is picked; the loop then adds entries
        // 1 to 4 of the list.
        List<(LobbySortingMode, bool)> asked = [(LastSearch.SortingMode, LastSearch.Ascending)];
        for (var order = 1; order <= 4; order++)
        {
            visit.Click("List/Order", $"Entry {order}");
            asked.Add((LastSearch.SortingMode, LastSearch.Ascending));
        }
        Assert.Equal([(LobbySortingMode.Random, false), (Newest, false), (Newest, true), (Fullest, false), (Fullest, true)], asked);
        Assert.Equal("Open lobbies (0)", visit.Read("List/Title"));
    }

    [Fact]
    public void AFiltersValueTakesItIntoTheSearch()
    {
        var bob = visit.Join("Bob");
        visit.LobbyOf(bob, seats: 3, setup => setup.Name = "Plain");
        visit.LobbyOf(bob, seats: 5, setup => (setup.Name, setup.GameSettings) = ("<b>Rich", new QLNAdditionalData { LorvaneOptions = [true, false, true] }));
        // Blanks alone are no search: both lobbies stay in the list and there is nothing to clear.
        visit.OpenLobbies("Browse").Click("Settings/Search").Host.Type("   ");
        Assert.Equal(("Open lobbies (2)", null), (visit.Run().Read("List/Title"), visit.Offered("ClearFilters")));

        // Touching one option is enough to bring the options into the search. The title then
        // changes from open lobbies to those that fit, and Plain, which was set up without
        // options, drops out.
        visit.Click("Option 2/Switch");
        Assert.Equal([true, false, true, false], ((QLNAdditionalDataFilter)LastSearch.GameSettingsFilter!).LorvaneOptions!);
        Assert.Equal(["Lobbies that fit (1)", "<b>Rich"], [visit.Read("List/Title"), .. visit.ReadAll("List/Rows/Name")]);

        // Both ends of the range come to 3, which leaves Plain with its three seats and drops the
        // lobby with five.
        visit.Click("ClearFilters", "Slots/Min", "Entry 3", "Slots/Max", "Entry 1");
        Assert.Equal((3, 3), (LastSearch.MinSlots, LastSearch.MaxSlots));
        Assert.Equal(["Plain"], visit.ReadAll("List/Rows/Name"));
    }

    /// <summary>
    /// One lobby has a free seat. Three games therefore make one join and two creations, and one
    /// game creates nothing. Five would need four creations but stop at the three a player may
    /// host. In the last case the join is tried and refused, so it counts as a call but not as
    /// joined, and no further lobby is opened in its place.
    /// </summary>
    [Theory]
    [InlineData(3, null,           1, 2, "Lobbies: joined 1 and opened 2.")]
    [InlineData(1, null,           1, 0, "Lobbies: joined 1.")]
    [InlineData(5, null,           1, 3, "Lobbies: joined 1 and opened 3 (you can host 3 at a time).")]
    [InlineData(2, "SetLobbySlot", 1, 1, "Lobbies: joined 0 and opened 1.")]
    public void AQuickJoinTakesFreeSeatsFirstAndTellsWhatSucceeded(int games, string? refused, int joins, int creations, string summary)
    {
        var bob = visit.Join("Bob");
        visit.LobbyOf(bob);
        // Bob and Cleo fill both seats of this lobby, so the quick join has to pass it over.
        visit.Sit(visit.Join("Cleo"), visit.LobbyOf(bob, seats: 2));
        if (refused != null)
            visit.Refuse(refused);
        // The counter starts at one, hence one click fewer than games; for a single game Plus is
        // not clicked.
        visit.OpenLobbies("Browse").Click([.. Enumerable.Repeat("FastJoin/Plus", games - 1), "FastJoin/AlsoCreate", "FastJoin/Join"]);
        visit.Until(() => Question != "");
        Assert.Equal((joins, creations, summary), (visit.Calls("SetLobbySlot").Count(), visit.Calls("CreateLobby").Count(), Question));
        Assert.Equal(("", LobbysManager.Tab.MyLobbys), (Message, Lobbys.CurrentTab));
    }

    [Fact]
    public void AnInvitationIsCountedAndCanBeDeclinedFromTheList()
    {
        var bob = visit.Join("Bob");
        // Closed to the public, the lobby can only reach the player's list through the invitation.
        var lobby = visit.LobbyOf(bob, with: setup => setup.OpenForPublic = false);
        var button = visit.Host.Find("Bar/Lobbies").Get<Tab>()!;
        visit.Invite(bob, lobby, visit.Me);
        visit.Until(() => button.News == 1).OpenLobbies("Mine");
        Assert.Equal("0 lobbies, 1 invitation", visit.ReadAll("Mine/Note").Single());

        visit.Click($"Lobby {lobby}/Decline");
        // The decline has to reach the server as well, so Bob's view of the lobby is asked too.
        Assert.Equal(("My lobbies (0)", 0, 0), (visit.Read("List/Title"), button.News, visit.SeenBy(bob, lobby).Invites.Count));
    }

    [Fact]
    public void AListThatFailsCanBeAskedForAgain()
    {
        visit.LobbyOf(visit.Join("Bob"));
        // Refuses the unfiltered call, the one that opening Browse makes.
        visit.Refuse("PublicLobbys");
        Assert.Equal("Not today.", visit.OpenLobbies("Browse").Read("List/Sentence"));
        visit.Server.Before = null;
        Assert.Equal("Open lobbies (1)", visit.Click("List/Again").Read("List/Title"));
    }

    [Fact]
    public void ThePlayersAreThoseOnlineAndFriendsWhoAreAway()
    {
        var (ravine, away) = (visit.Join("ravine"), visit.Join("Vintner"));
        visit.Await(() => ravine.Call("SetLookingForGame", new BoolSignal(true)));
        visit.Await(() => away.Call("ReportOnline", new StringSignal("qln")));
        visit.Befriend(away);
        visit.Await(() => away.DisposeAsync().AsTask());
        // The server may notice the closed connection late. Until it does, Vintner would be listed
        // among those online and not as an absent friend.
        visit.Until(() => visit.Await(() => ravine.Call<PlayerListReplySignal>("OnlinePlayers")).Players!.TrueForAll(player => player.Id != away.Id));
        ProfileRepo.Instance.Logout();

        Assert.Equal(["Marta", "ravine"], visit.OpenLobbies("Chat").ReadAll("Players/Rows/Title"));
        Assert.Equal(["Vintner"], visit.Click("Players/Filter", "Entry 1").ReadAll("Players/Rows/Title"));
        // Entry 2 finds ravine, who was set as looking for a game at the start, and Marta once she
        // has clicked her own switch.
        Assert.Equal(["Marta", "ravine"], visit.Click("Looking/Switch", "Players/Filter", "Entry 2").ReadAll("Players/Rows/Title"));
        // The search ignores case and looks inside names, so "VIN" finds ravine. Vintner would
        // match as well, but the filter picked before still keeps absent friends out.
        visit.Click("Players/Search").Host.Type("VIN");
        Assert.Equal(["ravine"], visit.ReadAll("Players/Rows/Title"));
        // Changing filters and searching must not fetch the chat again.
        Assert.Single(visit.Calls("GlobalChat"));
    }
}
