namespace Vineyard.Client.Online;

public static class ChatLayout
{
    /// <summary>The chat of all or of a lobby, to be placed on a sheet.</summary>
    public static ChatController AddChat(this IElement parent, string name, Words hint)
    {
        var talk = parent.AddConversation(name, hint);
        return talk.Object.Add(new ChatController(talk));
    }

    /// <summary>What listens for the whole run. It builds no screen and sends nothing.</summary>
    internal static void AddChatServices(this SceneObject online)
    {
        online.Add<ChatThreadsManager>();
        online.Add<ChatNews>();
        online.Add<korvoFriendNotificationManager>();
    }
}
