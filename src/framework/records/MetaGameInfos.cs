using System.Diagnostics.CodeAnalysis;

namespace korvo.BaseLogic;

/// <summary>What a game carries about itself: versions, clocks, dates and the outcome.</summary>
public class MetaGameInfos
{
    public string? InitialBaseLogicVersion { get; set; }
    public string? InitialGameLogicVersion { get; set; }
    public string? ActiveBaseLogicVersion { get; set; }
    public string? ActiveGameLogicVersion { get; set; }

    /// <summary>The number of server messages recorded so far, over all turn steps.</summary>
    public int CurrentMessageSequence { get; set; }

    /// <summary>The due time set last, for whichever player.</summary>
    public DateTime NextTurnDueTime { get; set; }

    /// <summary>The time for a turn, and the most a player can save up.</summary>
    public TimeSpan TimeForTurn { get; set; }

    public RankedGameTimeMode RankedGameTimeMode { get; set; }

    /// <summary>Added to a player's remaining time at the end of each turn.</summary>
    public TimeSpan AdditionalTimePerTurn { get; set; }

    public Dictionary<Guid, TimeSpan> PlayerTurnTimeQuotas { get; set; }
    public Dictionary<Guid, DateTime> PlayerDueTimes { get; set; }
    public GameType GameType { get; set; }
    public bool GameEnded { get; set; }
    public DateTime GameStartDate { get; set; }
    public DateTime GameEndDate { get; set; }
    public Guid WinnerId { get; set; }
    public List<string> Expansions { get; set; }
    public Dictionary<Guid, int> PlayerIdRankDictionary { get; set; }

    public MetaGameInfos()
    {
        PlayerTurnTimeQuotas = [];
        PlayerDueTimes = [];
        Expansions = [];
        PlayerIdRankDictionary = [];
    }

    /// <summary>Copies all but the message sequence and the next due time, which belong to the live game.</summary>
    public MetaGameInfos(MetaGameInfos metaGameInfos) => CopyFrom(metaGameInfos);

    /// <summary>Writes into the target what a copy would hold; its message sequence and next due time stay.</summary>
    public void ValueCopy(MetaGameInfos target) => target.CopyFrom(this);

    public void SetNextTurnDueTimeNew(Guid player, DateTime dueTime)
    {
        NextTurnDueTime = dueTime;
        PlayerDueTimes[player] = dueTime;
    }

    [MemberNotNull(nameof(PlayerTurnTimeQuotas), nameof(PlayerDueTimes), nameof(Expansions), nameof(PlayerIdRankDictionary))]
    void CopyFrom(MetaGameInfos source)
    {
        InitialBaseLogicVersion = source.InitialBaseLogicVersion;
        InitialGameLogicVersion = source.InitialGameLogicVersion;
        ActiveBaseLogicVersion = source.ActiveBaseLogicVersion;
        ActiveGameLogicVersion = source.ActiveGameLogicVersion;
        TimeForTurn = source.TimeForTurn;
        RankedGameTimeMode = source.RankedGameTimeMode;
        AdditionalTimePerTurn = source.AdditionalTimePerTurn;
        PlayerTurnTimeQuotas = new(source.PlayerTurnTimeQuotas);
        PlayerDueTimes = new(source.PlayerDueTimes);
        GameType = source.GameType;
        GameEnded = source.GameEnded;
        GameStartDate = source.GameStartDate;
        GameEndDate = source.GameEndDate;
        WinnerId = source.WinnerId;
        Expansions = [.. source.Expansions];
        PlayerIdRankDictionary = new(source.PlayerIdRankDictionary);
    }
}
