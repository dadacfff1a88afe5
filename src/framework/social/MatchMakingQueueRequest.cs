namespace korvo.BaseLogic;

/// <summary>One player's entry in a matchmaking queue.</summary>
public class MatchMakingQueueRequest
{
    public int RunningRankedGamesCount { get; set; }
    public Guid RequestId { get; set; } = Guid.NewGuid();
    public korvoAccountInfo UserInfo { get; set; } = new();
    public string? GamePrefix { get; set; }
    public DateTime RequestTime { get; set; }

    /// <summary>A number of <see cref="BaseLogic.GameType"/>.</summary>
    public int GameType { get; set; }

    public List<string>? Extensions { get; set; }

    /// <summary>Below 1 the player isn't waiting in the queue.</summary>
    public int RequestedGamesCount { get; set; }

    public int MatchMakerId { get; set; }
}
