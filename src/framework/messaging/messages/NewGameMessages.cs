/*
 * Push messages on the way into a new game: the account waits in a queue, the matchmaking has made
 * a game, or a custom game invites the receiver. The two messages about a created game have a
 * constructor that derives names, seats or opponents from a list of players. The parameterless
 * constructors skip that work, so a deserializer can set the properties from the received values.
 */
using korvo.Logic.Base.korvoMessaging;

namespace korvo.BaseLogic.korvoMessaging;

/// <summary>The account waits in the ranked queue now.</summary>
public class MatchMakingQueueJoinedStreamMessage : korvoMessageBase
{
    public string? Message { get; set; }
    /// <summary>
    /// Starts as the UTC time of construction; on the receiving side a value in the JSON replaces
    /// it.
    /// </summary>
    public DateTime ServerTime { get; set; } = DateTime.UtcNow;
    public bool Persistent { get; set; }
    public string? Prefix { get; set; }
}

/// <summary>The matchmaking found a game for the receiver.</summary>
public class MatchMakedGameCreatedStreamMessage : korvoMessageBase
{
    public bool FastQueue { get; set; }
    public bool NewMatchMakingSystem { get; set; }
    public IAdditionalGameData? AdditionalGameData { get; set; }
    public int TurnTimeInMinutes { get; set; }
    public string? Prefix { get; set; }
    public korvoAccountInfo? OwnPlayerInfo { get; set; }
    public korvoAccountInfo? OtherPlayerInfo { get; set; }

    /// <summary>The receiver's seat; -1 without one.</summary>
    public int OwnPlayerIndex { get; set; }

    public List<korvoAccountInfo>? SortedPlayerList { get; set; }
    public string? Error { get; set; }

    public MatchMakedGameCreatedStreamMessage() { }

    /// <summary>
    /// Builds the message for one receiver: ownplayer decides the seat and the opponent, so each
    /// player needs a separate message even though the sorted list is the same.
    /// </summary>
    public MatchMakedGameCreatedStreamMessage(
        Guid gameid, korvoAccountInfo ownplayer, List<korvoAccountInfo> sortedPlayerList,
        int turntimeinminutes, string prefix, IAdditionalGameData additionalGameData, bool fastQueue)
    {
        NewMatchMakingSystem = true;
        GameId = gameid;
        TurnTimeInMinutes = turntimeinminutes;
        Prefix = prefix;
        AdditionalGameData = additionalGameData;
        FastQueue = fastQueue;
        SortedPlayerList = sortedPlayerList;
        OwnPlayerInfo = ownplayer;
        // Seats count from 0 in list order and are matched by korvoId, not by reference: in the
        // list A, B, C the receiver B gets 1.
        OwnPlayerIndex = sortedPlayerList.FindIndex(player => player.korvoId == ownplayer.korvoId);
        // Takes the first player with another id: in the list A, B, C the receiver B gets A, and C
        // is found only in SortedPlayerList.
        OtherPlayerInfo = sortedPlayerList.Find(player => player.korvoId != ownplayer.korvoId);
    }
}

/// <summary>The invitation to a custom game.</summary>
public class NotifyCustomTwoPlayerGameCreated : korvoMessageBase
{
    public List<PlayerIdNamePic>? PlayerIdNamePics { get; set; }
    public IAdditionalGameData? AdditionalGameData { get; set; }
    public Guid CreatorID { get; set; }
    public string? CreatorName { get; set; }
    public string? CreatorPicture { get; set; }
    public string? InviteeName { get; set; }
    public string? Error { get; set; }

    public NotifyCustomTwoPlayerGameCreated() { }

    public NotifyCustomTwoPlayerGameCreated(string gameprefix, Guid gameid, Guid creatorid, List<PlayerIdNamePic> allPlayers, IAdditionalGameData addData)
    {
        // First throws if the creator isn't in the list, and does so before any property is set
        // here.
        var creator = allPlayers.First(seat => seat.Id == creatorid);
        GameId = gameid;
        GamePrefix = gameprefix;
        PlayerIdNamePics = allPlayers;
        (CreatorID, CreatorName, CreatorPicture) = (creatorid, creator.Name, creator.ImageUrl);
        // Names the first player in list order who isn't the creator, so the list must hold at
        // least one other id, or First throws.
        InviteeName = allPlayers.First(seat => seat.Id != creatorid).Name;
        AdditionalGameData = addData;
    }
}
