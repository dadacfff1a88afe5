using Vineyard.Client.Session;

namespace Vineyard.Dev;

/// <summary>The chats' stretches of the walk through all screens where people meet.</summary>
static class ChatWalk
{
    const string Answer = "Thread/Talk/Answer/Text", TableTalk = "GameChat/Talk/Answer/Text";

    /// <summary>One friend writes, the other follows the toast and answers, and a third's message waits unread.</summary>
    public static async Task WriteMessages(RemoteClient first, RemoteClient second, RemoteClient third)
    {
        await first.Click("Bar/New game");
        await second.Click($"Bar/Messages|Thread {first.Id}");
        await second.Write(Answer, "That was close. One more order and I would have had you.");
        await first.AwaitTerm("Notifications/NotificationNewMessage");
        await first.Click("Toasts/Toast");
        await first.Write(Answer, "I saw the sparkling wine in your cellar and got up first.");
        await second.AwaitText("and got up first.");
        await second.Write(Answer, "So that was the rooster on the first post. Another game? This time with structures, and Ilse wants to come too.");
        await first.AwaitText("wants to come too.");

        await third.Click("Bar/Messages");
        await third.Await($"Thread {first.Id}");
        await third.Keep("messages-choose");
        await third.Click($"Thread {first.Id}");
        await third.Write(Answer, "Is there a seat for me?");
        await first.Await($"Thread {third.Id}/Unread");
        await first.Do(nameof(ScriptedClient.Type), Answer, "Gladly. I will open");
        await first.Keep("messages");
        await first.Click($"Thread {third.Id}");
        await first.AwaitText("Is there a seat for me?");
    }

    /// <summary>Two talk in a game until one gives it up. Their friend hears of its start and its end.</summary>
    public static async Task TalkAtTheTable(RemoteClient host, RemoteClient guest, RemoteClient friend)
    {
        var game = await host.Do(nameof(ScriptedClient.Invite), guest.Id, 0, 1);
        await Task.WhenAll(guest.Do(nameof(ScriptedClient.Accept), game), friend.AwaitTerm("Notifications/NotificationGameWithFriendsStarted"));
        await Task.WhenAll(host.Do(nameof(ScriptedClient.SitDown), game), guest.Do(nameof(ScriptedClient.SitDown), game));

        await Task.WhenAll(host.Keep("parents-host"), guest.Keep("parents-guest"));
        await guest.Do(nameof(ScriptedClient.OpenChat));
        await guest.Write(TableTalk, "Good evening. I get up at seven this year, so do not wake me.");
        await host.Await("ChatButton/NewChat");
        await host.Do(nameof(ScriptedClient.OpenChat));
        await host.Write(TableTalk, "Have a good game.");
        await guest.AwaitText("Have a good game.");
        await host.Keep("game-chat");

        await Task.WhenAll(host.Click("GameChat/Close"), guest.Click("GameChat/Close"));
        await Task.WhenAll(
            host.Do(nameof(ScriptedClient.Play), game, Temper.Calm),
            guest.Do(nameof(ScriptedClient.Play), game, Temper.SurrendersSoon),
            friend.AwaitTerm("Notifications/NotificationGameWithFriendsEnded"));
    }
}

partial class ScriptedClient
{
    /// <summary>Opens a game, and plays nothing.</summary>
    public void SitDown(Guid game)
    {
        if (!Open(game))
            throw new Fault(FaultKind.Stuck, "The game isn't listed");
    }

    /// <summary>By its button, or by that of the parlour where the parents are chosen.</summary>
    public void OpenChat()
    {
        Until(() => MessageManager.Instance.Idle, "The table doesn't come to rest");
        Host.Run(1);
        Click(Person.Offered("ChatButton") != null ? "ChatButton" : "ParlourChat");
    }
}
