/*
 * Records one player's side of a rated game and scores it against another player's. The
 * constructor stores only the points and rank name from before the game. The two PlayerRank
 * objects are set separately, and the rating methods read them through Rank, which throws while
 * the one asked for is missing.
 */
namespace korvo.BaseLogic;

/// <summary>What one rated game did to one player's rating.</summary>
public class MatchResult
{
    public RatingSystem RatingSystem { get; set; }
    public PlayerRank? CurrentPlayerRank { get; set; }
    public PlayerRank? NewPlayerRank { get; set; }

    /// <summary>Greater is better; equal values are a draw.</summary>
    public double MatchPosition { get; set; }

    public bool TimedOut { get; set; }
    public Guid AccountId { get; set; }
    public int RankingPoints { get; set; }
    public int RankingPointsOld { get; set; }
    public string? RankName { get; set; }
    public string? RankNameOld { get; set; }

    public MatchResult()
    {
    }

    public MatchResult(RatingSystem ratingSystem, Guid accountId, int rankingPoints, double matchPosition, string? ranknameold)
    {
        RatingSystem = ratingSystem;
        AccountId = accountId;
        // Both start equal, so their difference is 0 until one of them is set anew.
        RankingPoints = RankingPointsOld = rankingPoints;
        MatchPosition = matchPosition;
        RankNameOld = ranknameold;
    }

    /// <summary>
    /// The current values come from NewPlayerRank, the rank after the game; CurrentPlayerRank is
    /// the rank before it and feeds only the old points.
    /// </summary>
    public int CurrentPublicRankingPoints() => Rank(NewPlayerRank).PublicRating;
    public float CurrentHiddenPoints() => (float)Rank(NewPlayerRank).HiddenRating;
    public float CurrentUncertainity() => (float)Rank(NewPlayerRank).Uncertainty;
    public string? CurrentRankName() => Rank(NewPlayerRank).RankName;
    public int OldPublicRankingPoints() => Rank(CurrentPlayerRank).PublicRating;

    /// <summary>1 for a win, 0 for a loss, a half for a draw.</summary>
    internal double ScoreAgainst(MatchResult other) => (Math.Sign(MatchPosition - other.MatchPosition) + 1) / 2.0;

    /// <summary>
    /// The rating system is checked before the rank, so an unknown system throws even when a rank
    /// is present.
    /// </summary>
    PlayerRank Rank(PlayerRank? rank) => RatingSystem == RatingSystem.Glicko
        ? rank ?? throw new InvalidOperationException("The player has no rank in this game")
        : throw new ArgumentOutOfRangeException(null, RatingSystem, "Unknown rating system");
}
