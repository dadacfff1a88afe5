/*
 * Leads three clients from the lobby chat to a started game, which checks that what one does
 * reaches the others' screens. MeetAtATable gives the orders, and Say and Sees shorten two
 * frequent ones. The waits in ScriptedClient are called by name through Do and answer with text,
 * such as the id of a lobby or a game. The order of steps matters: before a client builds on
 * another's action, it mostly waits until its own screen shows the result.
 */
using Vineyard.Client.Online;

namespace Vineyard.Dev;

/// <summary>The lobbies' stretch of the walk through all screens where people meet. Everything is done by pointer and keys.</summary>
static class LobbyWalk
{
    /// <summary>One opens a lobby, one finds it, and for one a seat is kept. They agree on the rules and start. Gives the game.</summary>
    public static async Task<Guid> MeetAtATable(RemoteClient host, RemoteClient guest, RemoteClient invited)
    {
        await guest.Click("Bar/Lobbies|Signpost/Chat|Looking/Switch");
        await guest.AwaitText("3/3");       // the counters come after the chat
        await guest.Say("GlobalChat", "Who has a seat for me?");
        await host.Click("Bar/Lobbies|Signpost/Chat|Players/Reload");
        await host.AwaitText("Who has a seat for me?");
        await host.Say("GlobalChat", "I will open a table.");
        await guest.AwaitText("I will open a table.");
        await host.Keep("lobbies-chat");

        await host.Click("Signpost/Create|NewLobby/Minus|NewLobby/Minus|NewLobby/Autostart/Switch|NewLobby/Rating/List|Entry 3");
        await host.Keep("lobbies-open");
        await host.Click("NewLobby/Open");
        // The other clients find the lobby in their lists by this id, because its entry is named
        // after it.
        var lobby = await host.Do(nameof(ScriptedClient.AwaitLobby));

        await guest.Click("Signpost/Browse|Settings/Kind/Use");
        await guest.Await($"Lobby {lobby}");
        await guest.Keep("lobbies-find");
        await guest.Click($"Lobby {lobby}|Lobby/Join");
        // Both screens must show the guest in seat 2 before the rules are discussed.
        await Task.WhenAll(host.Sees(2, guest), guest.Sees(2, guest));

        // The guest's click only brings the host a request. The mark appears at the guest's after
        // the host has used the same switch.
        await guest.Click("Settings/Option 2/Switch");
        await host.AwaitText("Please enable");
        await host.Click("Settings/Option 2/Switch");
        await guest.Await("Head/Marks/structure");

        await host.Click("Lobby/Seat 4|SeatMenu/AddComputer");
        await host.AwaitTerm("Matchmaking/Medium");
        // Opens the seat's menu and leaves it open for the picture; the next click picks from it.
        await host.Click("Lobby/Seat 3");
        await host.Keep("lobby");
        await host.Click("SeatMenu/Reserve");
        await host.Keep("lobby-invitations");
        // The kept seat already bears the invited player's name, although that player joins only
        // further down.
        await host.Click($"Players/Player {invited.Id}");
        await guest.Sees(3, invited);

        await invited.Click("Bar/Lobbies|Signpost/Mine");
        await invited.Await($"Lobby {lobby}");
        await invited.Keep("lobbies-mine");
        await invited.Click($"Lobby {lobby}");
        await invited.Sees(3, invited);
        await invited.Keep("lobby-guest");
        await invited.Click("Lobby/Seat 1");
        await invited.AwaitTerm("Profile/Rating");
        await invited.Keep("mini-profile");
        await invited.Click("MiniProfile/Close|Lobby/Join");
        await invited.Await("Lobby/Leave");
        await invited.Say("Lobby", "Here I am.");
        await host.AwaitText("Here I am.");

        await host.Click("Lobby/Start|YesNoPanel/Yes");
        await Task.WhenAll(guest.Click("YesNoPanel/Ok"), invited.Click("YesNoPanel/Ok"));
        return Guid.Parse(await host.Do(nameof(ScriptedClient.AwaitGameInFocus)));
    }

    /// <summary>
    /// Types the line and sends it with Return. It doesn't wait for the line to arrive, so callers
    /// await the text on another client.
    /// </summary>
    static async Task Say(this RemoteClient player, string panel, string line)
    {
        await player.Do(nameof(ScriptedClient.Type), $"{panel}/Talk/Text", line);
        await player.Do(nameof(ScriptedClient.Press), Scene.Key.Return);
    }

    static Task<string> Sees(this RemoteClient player, int seat, RemoteClient sitter) => player.Do(nameof(ScriptedClient.AwaitSitter), seat, sitter.Name);
}

partial class ScriptedClient
{
    public Guid AwaitLobby()
    {
        Until(() => LobbysManager.Instance.CurrentLobby != null, "No lobby opens");
        return LobbysManager.Instance.CurrentLobby!.Id;
    }

    /// <param name="seat">From 1.</param>
    public void AwaitSitter(int seat, string name) => Until(
        () => Host.FindAll($"Lobby/Seat {seat}/Name").Exists(card => card.Get<Scene.Text>()!.Words.ToString() == name), $"{name} isn't in seat {seat}");

    public Guid AwaitGameInFocus()
    {
        // The focus alone isn't enough: the manager must exist, be live and list an entry with
        // that id. Until then the wait goes on, so the id returned is that of a listed game.
        Until(() => OnlinePlayManager.InstanceOrNull is { Live: true } games && games.Entries.Exists(entry => entry.Id == games.Focus),
            "The game isn't listed");
        return OnlinePlayManager.Instance.Focus;
    }
}
