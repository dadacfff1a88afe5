/*
 * Runs one chat at a time in a Conversation, that of all or that of a lobby. Init must come first:
 * it sets thread, type and target together and shows the history. After that, lines come from the
 * player through SendChat and from others through Pushed. Failed lines are kept in a list that
 * outlives Init, so they return when their thread is shown again. Clear forgets both the thread
 * and those lines, and then nothing is sent or taken until the next Init.
 */
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Online;

/// <summary>The chat of all, or that of one lobby. It takes its lines also while it is hidden.</summary>
public sealed class ChatController : Component
{
    const string LobbyThread = "lobbychat";

    readonly Conversation talk;
    /// <summary>Lines that didn't arrive. They stay at the end of their chats.</summary>
    readonly List<ChatThreadMessage> unsent = [];
    /// <summary>
    /// Null before Init and after Clear; submitted and pushed lines are then ignored.
    /// </summary>
    ChatThread? chatThread;
    Type type;
    Guid target;
    /// <summary>The last line of the history. Its push may come after it.</summary>
    long newest;

    internal ChatController(Conversation talk)
    {
        this.talk = talk;
        talk.Submitted += text =>
        {
            // Returning before the field is emptied keeps the text when there is no chat to take
            // it.
            if (chatThread == null)
                return;
            talk.Field.Content = "";
            SendChat(text);
        };
        LPManager.Instance.AddListener<NotifyNewChatMessage>(Pushed);
    }

    /// <summary>
    /// Pushed compares these with the server's target types by number, so the values must stay
    /// equal to theirs.
    /// </summary>
    public enum Type { Global = 0, Lobby = 1, Game = 2, Player = 3 }

    static Guid Me => MenuServer.Instance.AccountId;

    /// <param name="target">The lobby's id; the empty one for the chat of all.</param>
    public void Init(ChatThread chatThread, Type type, Guid target)
    {
        // A draft belongs to its target. The comparison has to precede the assignment below; the
        // same chat loaded again keeps what is being typed.
        if (target != this.target)
            talk.Field.Content = "";
        (this.chatThread, this.type, this.target) = (chatThread, type, target);
        // This relies on the history ending with its highest number. An empty one gives -1, so
        // that a push with number 0 is still taken.
        newest = chatThread.ChatMessages.LastOrDefault()?.MessageNumber ?? -1;
        talk.ClearLines();
        foreach (var message in chatThread.ChatMessages)
            AddChatMessage(message);
        // Lines that the history holds after all are dropped before the rest is added, or they
        // would stand there twice.
        Conversation.Settle(unsent, chatThread.ChatMessages);
        foreach (var message in unsent.Where(message => message.ChatThreadId == chatThread.ChatThreadId && message.Sender == Me))
            AddChatMessage(message).MarkNotSent();
    }

    public void Clear()
    {
        chatThread = null;
        unsent.Clear();
        talk.ClearLines();
        talk.Field.Content = "";
    }

    /// <summary>The line is shown at once, and marked if it doesn't arrive.</summary>
    public void SendChat(string text)
    {
        if (chatThread == null || string.IsNullOrWhiteSpace(text))
            return;
        // The time is the server's, because Settle compares it with the times in the history.
        var message = new ChatThreadMessage
        {
            Message = text, ChatThreadId = chatThread.ChatThreadId, Sender = Me, Author = Preferences.ProfileName.Value,
            TimeUTC = ServerTimeHolder.Instance.Time,
        };
        var line = AddChatMessage(message);
        if (type is Type.Global or Type.Lobby)
            _ = Send(message, line);
    }

    public ChatLine AddChatMessage(ChatThreadMessage message)
    {
        var (friends, own) = (ProfileRepo.Instance, message.Sender == Me);
        var words = type == Type.Lobby ? ChatLine.WithBold(message.Message) : ChatLine.Plain(message.Message);
        var line = talk.AddBubble(message.Author ?? "?", words, message.TimeUTC, own, friend: false);
        // The friends may be known only after the line is drawn, so its tone is set later. By then
        // the line may have been destroyed, by a new history or by the limit on lines.
        if (!own)
            friends.MyFriends.Done(() =>
            {
                if (line.Exists() && friends.IsFriend(message.Sender))
                    line.Tone = Palette.ToneFriend;
            });
        return line;
    }

    public void ScrollToLatestMessage() => talk.ScrollToLatest();

    async Promise Send(ChatThreadMessage message, ChatLine line)
    {
        // Type and target are read before the wait, so an Init meanwhile can't lead the message to
        // another chat.
        var reply = await (type == Type.Global ? Net.Lobby.SendGlobalChatMessage(new(target, message)) : Net.Lobby.SendLobbyChatMessage(new(target, message)));
        // If the account has changed during the wait, the failed line is not kept for the new one.
        if (!reply.IsError || message.Sender != Me)
            return;
        unsent.Add(message);
        if (line.Exists())
            line.MarkNotSent();
        else if (chatThread?.ChatThreadId == message.ChatThreadId)
            AddChatMessage(message).MarkNotSent();      // the history has come anew meanwhile
    }

    void Pushed(NotifyNewChatMessage push)
    {
        // The player's own lines are already shown by SendChat, and numbers up to the newest came
        // with the history.
        if (chatThread == null || push.Msg is not { } message || (int)push.TargetType != (int)type || TargetOf(push) != target || message.Sender == Me
            || message.MessageNumber <= newest)
            return;
        AddChatMessage(message);
    }

    /// <summary>
    /// A thread id with the lobby mark holds the lobby's id behind it: "lobbychat" and a Guid split
    /// into "" and that Guid. If that part can't be parsed, the result is null, which equals no
    /// target. Without the mark, or without a thread id, the push's GameId counts.
    /// </summary>
    static Guid? TargetOf(NotifyNewChatMessage push) =>
        push.ChatThreadId?.Split(LobbyThread, 2) is not [_, var rest] ? push.GameId : Guid.TryParse(rest, out var lobby) ? lobby : null;
}
