/*
 * Private lines go through privateChats and lobby lines through lobbies, while global and game
 * chat add a line to chats, wrap it with Chats.Notice and give it to the outbox. The methods that
 * write are marked Once, so CallFilter runs them through replies.Once when the request carries an
 * S. A request without a message passes null as its text and leaves the decision to the service.
 */
namespace Vineyard.Server;

/// <summary>The four kinds of chat. A line isn't pushed to the connection that wrote it.</summary>
partial class CoreHub
{
    public ChatThreadInfosWithFriendsSignal MyChatThreadInfosWithFriends(EmptySignal _) => new() { ChatThreadWithFriendInfos = privateChats.Threads(Caller) };

    public ChatThreadSignal RequestChatThreadForUser(GuidSignal other) => new() { ChatThread = privateChats.Read(Caller, other.Guid) };

    [Limit(Calls = 20, Once = true)]
    public StringSignal ChatToUser(ChatToUserSignal request) => new(privateChats.Write(Caller, request.AccountId, request.ChatThreadMessage?.Message, outbox));

    public EmptySignal MarkChatThreadRead(MarkChatThreadReadSignal mark) => Done(() => privateChats.MarkRead(Caller, mark.ChatThreadID, mark.ReadUntil));

    [Limit(Calls = 30)]
    public ChatThreadSignal GlobalChat(EmptySignal _) => new() { ChatThread = chats.Read(Chats.Global, [], Chats.GlobalLinesShown) };

    [Limit(Calls = 20, Once = true)]
    public EmptySignal SendGlobalChatMessage(ChatMessageSignal request) =>
        Done(() => outbox.TellEverybody(Chats.Notice(chats.Add(Chats.Global, Caller, request.ChatThreadMessage?.Message), NotifyNewChatMessage.Type.Global)));

    [Limit(Calls = 20, Once = true)]
    public Task<EmptySignal> SendLobbyChatMessage(ChatMessageSignal request) =>
        InLobby(request.Target, lobby => lobbies.Say(lobby, Caller, request.ChatThreadMessage?.Message, outbox));

    /// <summary>
    /// Seated refuses before anything is read. The game's id as text is the key of the thread, the
    /// same one under which ChatInGame writes.
    /// </summary>
    public ChatThreadSignal RequestChatThreadForGame(GuidSignal game) =>
        new() { ChatThread = chats.Read(Seated(game.Guid).ToString(), stored.People(game.Guid)) };

    [Limit(Calls = 20, Once = true)]
    public EmptySignal ChatInGame(ChatInGameSignal request)
    {
        // The thread's id decides if it is a Guid, otherwise GameId does. Whichever it is must be
        // a game in which the caller has a seat.
        var game = Seated(Guid.TryParse(request.ChatThreadMessage?.ChatThreadId, out var thread) ? thread : request.GameId);
        var notice = Chats.Notice(chats.Add(game.ToString(), Caller, request.ChatThreadMessage?.Message), NotifyNewChatMessage.Type.Game, game);
        // The writer is among these people too, so their other connections also get the line.
        return Done(() => stored.People(game).ForEach(person => outbox.TellOthers(person, notice)));
    }
}
