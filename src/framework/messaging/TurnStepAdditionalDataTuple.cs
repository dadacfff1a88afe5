using korvo.BaseLogic.AI;

namespace korvo.BaseLogic.korvoMessaging;

/// <summary>An online game as it is delivered: its set-up, its clocks and all that was played.</summary>
public class TurnStepAdditionalDataTuple
{
    public List<TurnStep>? TurnSteps { get; set; }

    /// <summary>Also holds the due times and the number of the last message.</summary>
    public IAdditionalGameData? AdditionalGameData { get; set; }

    public List<Guid>? ReadyPlayers { get; set; }
    public int AdditionalTimePerTurnInMinutes { get; set; }
    public RankedGameTimeMode RankedGameTimeMode { get; set; }
    public Dictionary<Guid, TimeSpan>? PlayerTurnTimeQuotas { get; set; }

    /// <summary>The rules version.</summary>
    public int Version { get; set; }

    public List<MatchResult>? EloMatchResults { get; set; }

    /// <summary>Changes whenever the server's record of the game does.</summary>
    public Guid Etag { get; set; }

    /// <summary>The seats that were a computer's from the start.</summary>
    public List<Guid>? PureAIPlayers { get; set; }

    public Dictionary<Guid, List<AIActionHolder>>? StoredOfflineActions { get; set; }
    public NetworkGameInfos? MigrationNetworkGameInfos { get; set; }
}
