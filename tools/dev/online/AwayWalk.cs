using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Network;
using Vineyard.Client.Toolkit;

namespace Vineyard.Dev;

/// <summary>What reaches people who look elsewhere: their stretches of the walk through all screens where people meet.</summary>
static class AwayWalk
{
    const string Elsewhere = "Bar/New game", Find = "Bar/Lobbies|Signpost/Browse";

    /// <summary>A friend writes three lines, two of them to be read from right to left. They are one piece of news.</summary>
    public static async Task HearOfMessages(RemoteClient writer, RemoteClient reader)
    {
        await reader.Click(Elsewhere);
        await writer.Click($"Bar/Messages|Thread {reader.Id}");
        foreach (var line in new[] { "Good evening! My neighbours say:", "שלום: הבציר (השלישי) מתחיל ב-7:30.", "مرحبا، هل نلعب Vineyard اليوم؟" })
            await writer.Write("Thread/Talk/Answer/Text", line);
        await reader.AwaitTerm("Notifications/NewMessagesFrom", writer.Name, 3);
        await reader.Click("Toasts/Toast");
        await reader.AwaitText("(השלישי)");
        await reader.Keep("messages-to-the-left");
    }

    /// <summary>A guest loses a seat, a table and a host; an onlooker is offered what an onlooker can do.</summary>
    public static async Task LoseASeat(RemoteClient host, RemoteClient guest, RemoteClient onlooker)
    {
        await onlooker.Click($"{Find}|FastJoin/Join");
        await onlooker.AwaitTerm("Lobby/FastJoinNone");
        await onlooker.Click("YesNoPanel/Ok");

        var lobby = await Open(host);
        await Sit(guest, lobby);
        await guest.Click(Elsewhere);
        await host.AwaitText(guest.Name);
        await host.Click("Lobby/Seat 2|SeatMenu/Remove");
        await guest.AwaitTerm("Lobby/SentAway");

        await Sit(guest, lobby);
        await guest.Click(Elsewhere);
        await onlooker.Click($"{Find}|Lobby {lobby}");
        await onlooker.Await("Lobby/Join");
        await onlooker.Do(nameof(ScriptedClient.Misses), "Side/Choice");
        host.Kill();
        await onlooker.AwaitTerm("Lobby/HostAway");
        await onlooker.Keep("lobby-host-away");

        host.Start();
        await host.Click($"Bar/Lobbies|Signpost/Mine|Lobby {lobby}|Lobby/Close|YesNoPanel/Yes");
        await guest.AwaitTerm("Lobby/ClosedElsewhere");
        await onlooker.Click("YesNoPanel/Ok");
    }

    /// <summary>An onlooker hears that a game has started, and no more.</summary>
    public static async Task MissAGame(RemoteClient host, RemoteClient guest, RemoteClient onlooker)
    {
        var lobby = await Open(host);
        await Sit(guest, lobby);
        await onlooker.Click($"{Find}|Lobby {lobby}");
        await onlooker.Await("Lobby/Join");
        await host.Click("Lobby/Start|YesNoPanel/Yes");
        await onlooker.AwaitTerm("Lobby/StartedWithoutYou");
        await onlooker.Click("YesNoPanel/Ok");
        await guest.Click("YesNoPanel/Ok");
        await host.Do(nameof(ScriptedClient.AwaitGameInFocus));
    }

    /// <summary>The others give up while one reads the menu, and so wins.</summary>
    public static async Task WinFromAfar(RemoteClient winner, Guid game, params RemoteClient[] losers)
    {
        await winner.Click(Elsewhere);
        foreach (var loser in losers)
            await loser.Do(nameof(ScriptedClient.GiveUp), game);
        await winner.AwaitTerm("Notifications/NotificationAchievement");
    }

    /// <summary>A tournament for two has no place for a third. It is called off before the second has answered.</summary>
    public static async Task MissACup(RemoteClient host, RemoteClient friend, RemoteClient late)
    {
        await friend.Click(Elsewhere);
        await host.Click("Bar/New game|Ways/Tournament|Public/Switch|MinPlayers/Minus");
        for (var most = 64; most > 2; most /= 2)
            await host.Click("MaxPlayers/Minus");
        await host.Click("NewTournament/Create");
        var strip = $"RunningTournament {await host.Do(nameof(ScriptedClient.AwaitTournament))}";
        await host.Click($"Friends/Player {friend.Id}|SendInvites");
        await friend.AwaitTerm("Notifications/NotificationTournamentInvite", host.Name);
        await late.Click($"{TournamentWalk.ToTheList}|{strip}/Show");
        await late.AwaitTerm("Generic/Count", 1, 2);
        await late.Do(nameof(ScriptedClient.Misses), "OpenTournament/Join");
        await late.Keep("tournament-full");

        await friend.Click(TournamentWalk.ToTheList);
        await friend.Await($"{strip}/Accept");
        await host.Click("CallOff");
        await host.AwaitTerm("Tournament/CallOffOpen");
        await host.Click("YesNoPanel/Yes");
        await friend.Do(nameof(ScriptedClient.AwaitEnd), strip);
    }

    /// <summary>Somebody deletes an account that hosts a lobby. The menu asks for no other.</summary>
    public static async Task LeaveForGood(RemoteClient host, RemoteClient guest)
    {
        await Sit(guest, await Open(host));
        await guest.Click(Elsewhere);
        await host.Click("Bar/Profile|Head/Account|AccountMenu/Delete|YesNoPanel/Yes");
        await host.AwaitTerm("Account/DeleteAccountConfirmation");
        await host.Click("YesNoPanel/Yes");
        await guest.AwaitTerm("Lobby/ClosedElsewhere");
        await host.Await("Ways/Casual");
        await host.Keep("account-deleted");
        await host.Do(nameof(ScriptedClient.Misses), "SignIn/Email");
    }

    static async Task<Guid> Open(RemoteClient host)
    {
        await host.Click("Bar/Lobbies|Signpost/Create|NewLobby/Open");
        return Guid.Parse(await host.Do(nameof(ScriptedClient.AwaitLobby)));
    }

    static async Task Sit(RemoteClient guest, Guid lobby)
    {
        await guest.Click($"{Find}|Lobby {lobby}|Lobby/Join");
        await guest.Await("Lobby/Leave");
    }
}

partial class ScriptedClient
{
    /// <summary>Makes sure that something isn't offered.</summary>
    public void Misses(string name)
    {
        if (Person.Offered(name) != null)
            throw new Fault(FaultKind.Error, $"{name} is offered");
    }

    /// <summary>Waits until nothing of the name is left.</summary>
    public void AwaitEnd(string name) => Until(() => Host.FindAll(name).Count == 0, $"{name} stays");

    /// <summary>Past the screens: a game at which nobody sits.</summary>
    public void GiveUp(Guid game) => Finish(Net.GameBase.SurrenderGame(new GuidSignal(game)).AsTask());
}
