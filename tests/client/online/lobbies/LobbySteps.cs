/*
 * Shared steps for tests that deal with lobbies, written as extensions of Visit so that they can
 * be chained with its clicks. Some act through the player's screen, such as OpenLobbies, HostLobby
 * and Enter; others, such as LobbyOf, Sit and Invite, call the server as another player and leave
 * the client to learn of it. The readers at the end turn what is shown into plain strings for
 * comparison.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Look;
using Vineyard.Client.Online;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Online;

/// <summary>What the tests of the lobbies do again and again.</summary>
static class LobbySteps
{
    public static LobbysManager Lobbys => LobbysManager.Instance;
    /// <summary>
    /// An empty string stands for a closed panel, so tests can wait for a question and compare its
    /// words through one property.
    /// </summary>
    public static string Question => YesNoActionPanelManager.Instance.Active ? YesNoActionPanelManager.Instance.Content.ToString() : "";
    public static string Message => LoadingBlockerManager.Instance.Active ? LoadingBlockerManager.Instance.Message.Words.ToString() : "";

    public static Visit OpenLobbies(this Visit visit, string sign) => visit.Click("Bar/Lobbies", "Lobbies/Signpost/" + sign);

    /// <summary>The player opens a lobby through the form, which waits for them.</summary>
    public static Guid HostLobby(this Visit visit, int seats, GameType kind = GameType.Casual)
    {
        (Preferences.LobbySetupSlots.Value, Preferences.LobbySetupGameType.Value, Preferences.LobbySetupAutostart.On) = (seats, (int)kind, false);
        // The form takes seats, kind and autostart from the preferences, so these have to be
        // written before it opens.
        visit.OpenLobbies("Create").Click("NewLobby/Open");
        return Lobbys.CurrentLobby!.Id;
    }

    public static Guid LobbyOf(this Visit visit, Caller host, int seats = 3, Action<LobbySetupSignal>? with = null)
    {
        var setup = new LobbySetupSignal { Name = "A table", Type = GameType.Casual, OpenForPublic = true, SlotCount = seats };
        // Runs after the defaults are set, so a caller changes only what matters to it, for
        // example OpenForPublic to false for a lobby by invitation.
        with?.Invoke(setup);
        return visit.Await(() => host.Call<LobbyReplySignal>("CreateLobby", setup)).Lobby!.Id;
    }

    public static Visit Enter(this Visit visit, Guid lobby) => visit.OpenLobbies("Browse").Click($"Lobby {lobby}/Name");

    /// <summary>
    /// The guest makes the call with their own id. The player's client takes no part and has to
    /// hear of the new guest from the server.
    /// </summary>
    public static void Sit(this Visit visit, Caller guest, Guid lobby) =>
        visit.Await(() => guest.Call<IntegerSignal>("SetLobbySlot", new LobbySlotSignal(lobby, -1, Guid.Empty, guest.Id, false)));

    public static void Invite(this Visit visit, Caller caller, Guid lobby, Caller guest, bool cancelled = false) =>
        visit.Await(() => caller.Call("LobbyInvite", new LobbyInviteSignal(lobby, guest.Id, cancelled)));

    /// <summary>
    /// A request from one side is only half a friendship, so both sides send one with AcceptedSelf
    /// set. The player's goes over a second connection that is closed at the end, which leaves the
    /// client's own untouched.
    /// </summary>
    public static void Befriend(this Visit visit, Caller other) => visit.Await(async () =>
    {
        await using var me = await visit.Me.Connect();
        foreach (var (from, to) in new[] { (me, other), (other, me) })
            await from.Call<BoolSignal>("PublishFriendRequest", new FriendInfoSignal(new() { korvoAccountID = to.Id, AcceptedSelf = true }));
    });

    /// <summary>The lobby as the server has it.</summary>
    public static Lobby SeenBy(this Visit visit, Caller caller, Guid lobby) =>
        visit.Await(() => caller.Call<LobbyReplySignal>("Lobby", new GuidSignal(lobby))).Lobby!;

    /// <summary>
    /// Holds for one method at a time: a second call replaces the first, and setting Before to null
    /// ends it. SignalR passes the message of a HubException on to the caller, which is why tests
    /// can look for "Not today." on the screen.
    /// </summary>
    public static void Refuse(this Visit visit, string method) =>
        visit.Server.Before = call => call.Method == method ? throw new HubException("Not today.") : Task.CompletedTask;

    /// <summary>The letters of all texts of these names that are shown.</summary>
    public static List<string> ReadAll(this Visit visit, string name) => visit.Host.FindAll(name).ConvertAll(o => o.Get<Text>()!.Words.ToString());

    /// <summary>The cards on the table: "Marta Host, Free seat".</summary>
    public static string Cards(this Visit visit) => string.Join(", ",
        visit.ReadAll("Lobby/Card/Name").Zip(visit.ReadAll("Lobby/Card/Status"), (name, status) => $"{name} {status}".TrimEnd()));

    /// <summary>The buttons below the side sheet that can be pressed.</summary>
    public static string Buttons(this Visit visit) =>
        string.Join(" ", "Start Join Close Leave Decline".Split(' ').Where(name => visit.Offered("Lobby/" + name) != null));
}
