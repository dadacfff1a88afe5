namespace korvo.BaseLogic;

/// <summary>The summary of one game in a player's game lists.</summary>
public class CompactGame
{
    public Guid ETag { get; set; }
    public Guid Id { get; set; }

    /// <summary>The players that the game waits for.</summary>
    public List<Guid> CurrentPlayers { get; set; } = [];

    public List<Guid>? ReadyPlayers { get; set; } = [];
    public List<Guid> AiPlayers { get; set; } = [];
    public List<PlayerIdNamePic>? Players { get; set; }
    public Dictionary<Guid, DateTime> PlayerDueTimes { get; set; } = [];
    public GameType GameType { get; set; }
    public bool GameEnded { get; set; }
    public ICompactGameState? GameState { get; set; }

    /// <summary>The tournament that the game belongs to, or the empty id.</summary>
    public Guid CompetitionId { get; set; }
}
