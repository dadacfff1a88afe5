namespace korvo.BaseLogic;

/// <summary>A chat of two accounts, of a lobby, of a game or of everybody.</summary>
public class ChatThread
{
    /// <summary>Oldest first.</summary>
    public List<ChatThreadMessage> ChatMessages { get; set; } = [];

    public List<Guid> Users { get; set; } = [];
    public DateTime LastActiveUTC { get; set; }
    public string? ChatThreadId { get; set; }

    public void AddChatMessage(ChatThreadMessage msg)
    {
        msg.MessageNumber = ChatMessages is [.., var last] ? last.MessageNumber + 1 : 0;
        ChatMessages.Add(msg);
    }
}

public class ChatThreadMessage
{
    public long MessageNumber { get; set; }
    public string? ChatThreadId { get; set; }
    public string? Message { get; set; }

    /// <summary>The name of the sender.</summary>
    public string? Author { get; set; }

    public DateTime TimeUTC { get; set; }
    public Guid Sender { get; set; }
}

/// <summary>How far one account has read one thread.</summary>
public class ChatThreadMarker
{
    public string? ChatThreadId { get; set; }
    public long NewestReadMessage { get; set; }
    public long TotalMessageCount { get; set; }
    public DateTime LastActiveUTC { get; set; }
    public Guid LastActiveUser { get; set; }
}

/// <summary>A row in the list of private chats.</summary>
public class ChatThreadWithFriendInfo
{
    public ChatThreadMarker? Marker { get; set; }
    public FriendInfo? FriendInfo { get; set; }
}
