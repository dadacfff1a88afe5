/*
 * Carries the data of league seasons, from a season's status to a player's results and a
 * division's three-way split, with nothing computed or checked here.
 */
namespace korvo.BaseLogic;

public enum LeagueStatus { Uninitialized = 0, Initializing = 1, Running = 2, Ended = 3 }

/// <summary>A player's season.</summary>
public class PlayerLeagueResult
{
    public Guid Player { get; set; }
    public int Points { get; set; }
    public int FirstPlaceCount { get; set; }
    public int SecondPlaceCount { get; set; }
    public int ThirdPlaceCount { get; set; }
}

/// <summary>Who goes up, who stays and who goes down.</summary>
public class DivisionRanking
{
    /// <summary>
    /// The three lists are null until they are assigned, which is not the same as a division where
    /// nobody moves.
    /// </summary>
    public List<PlayerLeagueResult>? PromotedPlayers { get; set; }
    public List<PlayerLeagueResult>? OtherPlayers { get; set; }
    public List<PlayerLeagueResult>? RelegatedPlayers { get; set; }
}

public class UserLeagueState
{
    public bool WantsToParticipateNextSeason { get; set; }
    public int TotalScore { get; set; }

    /// <summary>-1 for none.</summary>
    public int QualifiedForDivisionNumber { get; set; } = -1;
}
