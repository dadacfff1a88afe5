namespace korvo.BaseLogic;

/// <summary>The set-up of a game, whichever game it is. Times are ticks.</summary>
public abstract class IAdditionalGameData
{
    /// <summary>The number of server messages of the game so far.</summary>
    public int CurrentSequenceNumber { get; set; }

    public Guid GameId { get; set; }
    public GameType GameType { get; set; }

    /// <summary>The due time of the player whose answer is awaited.</summary>
    public long NextTurnDueTime { get; set; }

    public Dictionary<Guid, long>? PlayerDueTimes { get; set; }
    public int TurnTimeInMinutes { get; set; }

    /// <summary>The seats in playing order.</summary>
    public List<PlayerIdNamePic>? SortedPlayerNamePairs { get; set; }

    public CustomGameTimeoutMode CustomGameTimeoutMode { get; set; }
    public RankedGameTimeMode RankedGameTimeMode { get; set; }

    /// <summary>The rules version.</summary>
    public int Version { get; set; }
}

/// <summary>The set-up of a game without options.</summary>
public class EmptyAdditionalGameData : IAdditionalGameData;

/// <summary>What a lobby search compares.</summary>
public abstract class IAdditionalGameDataFilter
{
    public bool GameType { get; set; }
}
