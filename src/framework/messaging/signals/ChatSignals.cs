/*
 * Requests and replies of the hub about chat. Each passes itself to korvoBaseSignal as the type
 * argument, so that Pack and Unpack return its own class. Pack serializes the filled signal into C
 * of a fresh one, whose other properties stay unset; a receiver has to call Unpack before it reads
 * them.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

public class ChatThreadSignal : korvoBaseSignal<ChatThreadSignal>
{
    public ChatThread? ChatThread { get; set; }
}

public class ChatToUserSignal : korvoBaseSignal<ChatToUserSignal>
{
    public Guid AccountId { get; set; }
    public ChatThreadMessage? ChatThreadMessage { get; set; }

    /// <summary>
    /// The base's new() constraint demands this constructor, and declaring the other one takes away
    /// the implicit one.
    /// </summary>
    public ChatToUserSignal() { }
    public ChatToUserSignal(Guid otherid, ChatThreadMessage? message) => (AccountId, ChatThreadMessage) = (otherid, message);
}

/// <summary>A line for the global chat or a lobby's.</summary>
public class ChatMessageSignal : korvoBaseSignal<ChatMessageSignal>
{
    public Guid Target { get; set; }
    public ChatThreadMessage? ChatThreadMessage { get; set; }

    public ChatMessageSignal() { }
    public ChatMessageSignal(Guid target, ChatThreadMessage? message) => (Target, ChatThreadMessage) = (target, message);
}

/// <summary>
/// Has no target of its own, so the game can only be named by the base's GameId, which travels
/// inside C like the rest.
/// </summary>
public class ChatInGameSignal : korvoBaseSignal<ChatInGameSignal>
{
    public ChatThreadMessage? ChatThreadMessage { get; set; }
}

public class MarkChatThreadReadSignal : korvoBaseSignal<MarkChatThreadReadSignal>
{
    public string? ChatThreadID { get; set; }
    public long ReadUntil { get; set; }

    public MarkChatThreadReadSignal() { }
    public MarkChatThreadReadSignal(string? chatThreadId, long count) => (ChatThreadID, ReadUntil) = (chatThreadId, count);
}

public class ChatThreadInfosWithFriendsSignal : korvoBaseSignal<ChatThreadInfosWithFriendsSignal>
{
    public List<ChatThreadWithFriendInfo>? ChatThreadWithFriendInfos { get; set; }
}
