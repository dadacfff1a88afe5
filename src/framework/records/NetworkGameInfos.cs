namespace korvo.BaseLogic;

/// <summary>What a game carries about its players, its set-up and its life on the server.</summary>
public class NetworkGameInfos
{
    /// <summary>Players who get no push notifications for this game.</summary>
    public HashSet<Guid> DontSendPushNotifications { get; set; }

    /// <summary>The tournament that the game belongs to, or the empty id.</summary>
    public Guid Competition { get; set; }

    public string? SteamSessionId { get; set; }

    /// <summary>The rules version the game is played by; 0 stands for the newest rules.</summary>
    public int Version { get; set; }

    public bool IsDebugGame { get; set; }
    public List<MatchResult>? EloMatchResults { get; set; }
    public IAdditionalGameData? AdditionalGameData { get; set; }
    public List<Guid> PlayerIds { get; set; }

    /// <summary>Computer players that don't stand in for a human.</summary>
    public List<Guid> PureAIPlayers { get; set; }

    public Dictionary<Guid, int> AiPlayersLevelMap { get; set; }
    public List<Guid> Ready { get; set; }
    public List<Guid> Canceled { get; set; }
    public bool EndGameProcessed { get; set; }
    public bool EndedPrematurely { get; set; }
    public bool EndedByDueTime { get; set; }
    public bool EndedBySurrender { get; set; }
    public bool GameRunning { get; set; }
    public DateTime GameCreated { get; set; }
    public Guid GameCreatorId { get; set; }

    /// <summary>The requests already carried out for each player.</summary>
    public Dictionary<Guid, List<Guid>> ClientReceivedSignalsDict { get; set; }

    public NetworkGameInfos()
    {
        DontSendPushNotifications = [];
        PlayerIds = [];
        PureAIPlayers = [];
        AiPlayersLevelMap = [];
        Ready = [];
        Canceled = [];
        ClientReceivedSignalsDict = [];
    }

    /// <summary>The record of a game's copy: the set-up alone. Every collection is absent, since searches copy games all the time.</summary>
    public NetworkGameInfos(NetworkGameInfos copy)
    {
        AdditionalGameData = copy.AdditionalGameData;
        DontSendPushNotifications = null!;
        PlayerIds = PureAIPlayers = Ready = Canceled = null!;
        AiPlayersLevelMap = null!;
        ClientReceivedSignalsDict = null!;
    }

    /// <summary>Notes a request of a player; true when it was noted before, or when nothing is noted at all.</summary>
    public bool SignalAlreadyExecuted(Guid playerId, Guid signalid)
    {
        if (ClientReceivedSignalsDict == null)
            return true;

        if (!ClientReceivedSignalsDict.TryGetValue(playerId, out var signals))
            ClientReceivedSignalsDict[playerId] = signals = [];
        if (signals.Contains(signalid))
            return true;

        signals.Add(signalid);
        return false;
    }
}
