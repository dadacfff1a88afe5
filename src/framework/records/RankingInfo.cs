namespace korvo.BaseLogic;

/// <summary>The top of the ranking list and the stretch around the asking player.</summary>
public class RankingInfo
{
    public List<RankingEntry>? Top10 { get; set; }
    public List<RankingEntry>? MySegment { get; set; }
    public int MyRank { get; set; }

    /// <summary>Four letters, then the number of the rank.</summary>
    public string? MyRankName { get; set; }
}

public class RankingEntry
{
    public Guid AccountId { get; set; }
    public string? DisplayName { get; set; }
    public int EloScore { get; set; }
    public string? RankName { get; set; }
    public int WonMatches { get; set; }
    public int LostMatches { get; set; }
    public int Rank { get; set; }
}
