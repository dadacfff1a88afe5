using korvo.BaseLogic;

namespace Vineyard.Client.Online;

/// <summary>What the list knows of the thread with one friend.</summary>
public sealed class ChatThreadInfoObject(FriendInfo friend, ChatThreadMarker marker, Guid me)
{
    public Guid ID => friend.korvoAccountID;
    public FriendInfo Friend => friend;
    public string ThreadId => marker.ChatThreadId ?? "";
    public DateTime LastActiveUTC { get; set; } = marker.LastActiveUTC;

    /// <summary>A thread in which the player has written last is never unread.</summary>
    public bool HasNewMessages { get; set; } = marker.NewestReadMessage < marker.TotalMessageCount && marker.LastActiveUser != me;

    /// <summary>Nobody is there to be answered.</summary>
    public bool ReadOnly => ThreadId.Contains(Guid.Empty.ToString(), StringComparison.Ordinal);
}
