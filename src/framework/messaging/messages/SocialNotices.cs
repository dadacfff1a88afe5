/*
 * Push messages about an account's friends, their games and new chat lines. Those about the
 * friendship itself carry a FriendInfo entry, while those about what friends do carry a time
 * together with ids or a match result. They hold data only, and receivers tell them apart by the
 * MessageType that the base constructor sets.
 */
using korvo.BaseLogic;

namespace korvo.Logic.Base.korvoMessaging;

/// <summary>Another account asks to become the receiver's friend.</summary>
public class NotifyFriendRequest : korvoMessageBase
{
    public FriendInfo? FriendInfo { get; set; }
    public bool Persistent { get; set; }
}

/// <summary>The entry's <c>AcceptedOther</c> tells the answer.</summary>
public class NotifyFriendRequestAnswer : korvoMessageBase
{
    public FriendInfo? FriendInfo { get; set; }
    public bool Persistent { get; set; }
}

public class NotifyFriendSettingsUpdate : korvoMessageBase
{
    public FriendInfo? FriendInfo { get; set; }
}

public class NotifyRemovedFromFriendList : korvoMessageBase
{
    public FriendInfo? FriendInfo { get; set; }
    public bool Persistent { get; set; }
}

public class NotifyFriendOnline : korvoMessageBase
{
    public Guid korvoAccountID { get; set; }
    public string? DisplayName { get; set; }
    public DateTime OnlineTime { get; set; }
    public string? AppPrefix { get; set; }
}

public class NotifyFriendEloRankChanged : korvoMessageBase
{
    public DateTime ChangeTime { get; set; }
    public MatchResult? MatchResult { get; set; }
}

public class NotifyGameWithFriendsStarted : korvoMessageBase
{
    public DateTime GameStartTime { get; set; }
    /// <summary>
    /// Null until it is set, so a reader must allow for that before going through the ids.
    /// </summary>
    public List<Guid>? PlayerIds { get; set; }
    public string? GameType { get; set; }
}

public class NotifyGameWithFriendsEnded : korvoMessageBase
{
    public DateTime GameEndTime { get; set; }
    public List<Guid>? PlayerIds { get; set; }
    public Guid WinnerId { get; set; }
    public string? GameType { get; set; }
}

/// <summary>A new line in a chat thread. A game's chat also names its game.</summary>
public class NotifyNewChatMessage : korvoMessageBase
{
    /// <summary>
    /// Within this class the name Type means this enum and hides System.Type.
    /// </summary>
    public enum Type { Global = 0, Lobby = 1, Game = 2, Player = 3 }

    public string? ChatThreadId { get; set; }
    public ChatThreadMessage? Msg { get; set; }
    public bool Persistent { get; set; }
    /// <summary>
    /// Global is 0 and thus the default, so a message for a lobby, game or player must set this, or
    /// it reads as global chat.
    /// </summary>
    public Type TargetType { get; set; }
}
