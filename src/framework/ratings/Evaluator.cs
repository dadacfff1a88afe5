namespace korvo.BaseLogic;

/// <summary>Rates a game of any number of players as if every two of them had played each other.</summary>
public static class Evaluator
{
    const double PiSquared = 9.869604401089358;

    /// <summary>Gives every entry its new rank. Only the ranks before the game count, so the order doesn't.</summary>
    public static List<MatchResult> DoRankAdjustment(List<MatchResult> matchResults, bool enforceMinimumUncertainty)
    {
        var scale = 3 * PlayerRank.Q_2_PLAYERS / (matchResults.Count + 1);
        foreach (var player in matchResults)
        {
            var (old, rank) = (player.CurrentPlayerRank!, player.NewPlayerRank = new());
            double surprise = 0, information = 0;
            foreach (var other in matchResults.Where(other => other != player))
            {
                var rival = other.CurrentPlayerRank!;
                var weight = 1 / Math.Sqrt(1 + 3 * scale * scale * rival.Uncertainty * rival.Uncertainty / PiSquared);
                var expected = 1 / (1 + Math.Pow(10, -weight * (old.HiddenRating - rival.HiddenRating) / 400));
                surprise += weight * (player.ScoreAgainst(other) - expected);
                information += weight * weight * expected * (1 - expected);
            }

            // Whoever ran out of time hasn't shown how well they play.
            rank.Uncertainty = player.TimedOut || information == 0
                ? old.Uncertainty
                : Math.Sqrt(1 / (1 / (old.Uncertainty * old.Uncertainty) + scale * scale * information));
            if (enforceMinimumUncertainty && !player.TimedOut)
                rank.Uncertainty = Math.Max(PlayerRank.MINIMUM_UNCERTAINTY, rank.Uncertainty);
            if (rank.Uncertainty > PlayerRank.NEW_PLAYER_UNCERTAINTY)
                throw new InvalidOperationException("Something went wrong with math!!");

            rank.HiddenRating = old.HiddenRating + scale * rank.Uncertainty * rank.Uncertainty * surprise;
            rank.calculatePublicRating();
        }
        return matchResults;
    }
}
