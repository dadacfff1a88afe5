using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Table;
using static korvo.Logic.Base.korvoMessaging.NotifyNewChatMessage.Type;

namespace Vineyard.Client.Online;

/// <summary>Announces a pushed line, and hands it to the private threads or to the table. The lobbies' chats listen themselves.</summary>
sealed class ChatNews : Component
{
    protected override void Wake() => LPManager.Instance.AddListener<NotifyNewChatMessage>(Pushed);

    static void Pushed(NotifyNewChatMessage push)
    {
        // The chat of all reaches everybody who is online, also in the middle of a game.
        if (push.Msg is not { } message || push.TargetType == Global && !MenuManager.Instance.IsOpen(MenuTab.Lobbys))
            return;
        if (message.Sender == MenuServer.Instance.AccountId)
            return;

        if (push.TargetType == Player && push.GameId == Guid.Empty)
        {
            // The badge counts unread threads, so no other chat lights it.
            MenuManager.Instance.ShowMessagesNotification(true);
            if (!MenuManager.Instance.IsOpen(MenuTab.Messages))
                TopPanelManager.UpdateMessageImage(true);
            ChatThreadsManager.Instance.NewChatMessageReceived(push);
            Db.Log($"New Chat Message from {message.Sender}! {message.GetType().Name}");
        }
        else if (push.TargetType == Game && push.GameId != Guid.Empty && push.GameId == LPManager.Instance.CurrentGameID)
            GameChatManager.InstanceOrNull?.Received(message);
        Audio.PlayIfSilent("Message");
    }
}
