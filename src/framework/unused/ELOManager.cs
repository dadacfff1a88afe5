namespace korvo.BaseLogic;

/// <summary>Rates a game pair by pair in whole points. The bands say how fast points change, and who can't lose any.</summary>
public class ELOManager(int startPoints, List<ELORank> ranks, double diff = 400)
{
    /// <summary>The lead in points at which a player is expected to win ten times for each loss.</summary>
    public double diff = diff;

    public int StartPoints { get; set; } = startPoints;
    public List<ELORank> Ranks { get; set; } = ranks;

    public ELOManager() : this(0, []) { }

    /// <summary>Later pairs see the points that earlier ones have changed.</summary>
    public List<MatchResult> DoMatch(List<MatchResult> playerRankingPositionPairs)
    {
        for (var i = 0; i < playerRankingPositionPairs.Count; i++)
            for (var j = i + 1; j < playerRankingPositionPairs.Count; j++)
                AdjustPoints(playerRankingPositionPairs[i], playerRankingPositionPairs[j]);
        return playerRankingPositionPairs;
    }

    public void AdjustPoints(MatchResult p1, MatchResult p2)
    {
        var expected = 1 / (1 + Math.Pow(10, (p2.RankingPoints - p1.RankingPoints) / diff));
        var (first, second) = (NewPoints(p1.RankingPoints, p1.ScoreAgainst(p2), expected), NewPoints(p2.RankingPoints, p2.ScoreAgainst(p1), 1 - expected));
        (p1.RankName, p2.RankName) = (Band(first).Title, Band(second).Title);
        (p1.RankingPoints, p2.RankingPoints) = (first, second);
    }

    public ELORank? GetRank(double rankingPoints) => Ranks.Find(rank => rank.MinValue <= rankingPoints && rankingPoints <= rank.MaxValue);

    int NewPoints(int points, double score, double expected)
    {
        var band = Band(points);
        var bonus = Math.Sign(score - 0.5);
        var result = (int)Math.Round(points + band.K * (score - expected), MidpointRounding.ToEven) + bonus;
        return band.PointLossBlock ? Math.Max(result, points) : result;
    }

    ELORank Band(int points) => GetRank(points) ?? throw new InvalidOperationException($"No rank holds {points} points");
}

/// <summary>A band of points, both ends included.</summary>
public class ELORank(int minValue, int maxValue, string? title, bool pointLossBlock, int inactivePenalty, int k)
{
    public int MinValue { get; set; } = minValue;
    public int MaxValue { get; set; } = maxValue;
    public string? Title { get; set; } = title;
    public bool PointLossBlock { get; set; } = pointLossBlock;
    public int InactivePenalty { get; set; } = inactivePenalty;
    public int K { get; set; } = k;

    public ELORank() : this(0, 0, null, false, 0, 0) { }
}
