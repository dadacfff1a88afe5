/*
 * Checks two ways of rating a finished match. Evaluator.DoRankAdjustment works on an uncertainty
 * and a hidden rating, from which a public rating follows, and ELOManager.DoMatch moves whole
 * points within rank bands. The helpers Player and Rated build the input of the first and round
 * its results for comparison.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class RatingTests
{
    static MatchResult Player(double uncertainty, double rating, double position, bool timedOut = false) =>
        new() { CurrentPlayerRank = new() { Uncertainty = uncertainty, HiddenRating = rating }, MatchPosition = position, TimedOut = timedOut };

    static IEnumerable<(double, double, int)> Rated(params List<MatchResult> players) => Evaluator.DoRankAdjustment(players, true)
        .Select(player => player.NewPlayerRank!).Select(rank => (Math.Round(rank.Uncertainty, 4), Math.Round(rank.HiddenRating, 4), rank.PublicRating));

    [Fact]
    public void RanksMoveByEveryPairOfPlayers()
    {
        // The public rating is the hidden one less three times the uncertainty, rounded: 1419.3773
        // - 3 * 132.5111 gives 1022.
        Assert.Equal([(132.5111, 1419.3773, 1022), (74.2698, 1119.9379, 897), (221.4689, 863.4285, 199)], Rated(
            Player(136.4252147358273, 1403.3454877410898, 2),
            Player(75.18905551609119, 1131.4553168779412, 0),
            Player(221.46889654475302, 792.7471113592095, 0, timedOut: true)));
        Assert.Equal([(290.2305, 1212.2120, 342), (290.2305, 887.7880, 17)], Rated(Player(350, 1050, 1), Player(350, 1050, 0)));
        Assert.Equal([(290.2305, 1050, 179), (290.2305, 1050, 179)], Rated(Player(350, 1050, 0), Player(350, 1050, 0)));
        // A lone player has no pair to be rated by, but the uncertainty is raised to 30. 50 - 3 *
        // 30 would be negative, so the public rating stops at 0.
        Assert.Equal([(30, 50, 0)], Rated(Player(20, 50, 0)));
        // The result is not enumerated here, so the exception must come from the call itself.
        Assert.Equal("Something went wrong with math!!", Assert.Throws<InvalidOperationException>(() => Rated(Player(351, 1050, 0, timedOut: true))).Message);
    }

    /// <summary>
    /// At 1000 against 1200 the expected score is about 0.24. A draw brings 20 * 0.26, rounded to
    /// 5, a win 20 * 0.76, rounded to 15, plus 1, and a defeat costs 5 plus 1.
    /// </summary>
    [Theory]
    [InlineData(1000, 1000, 1, 20, 1011, 989)]
    [InlineData(1000, 1200, 0, 20, 1005, 1195)]
    [InlineData(1000, 1200, 1, 20, 1016, 1184)]
    [InlineData(1000, 1200, -1, 20, 994, 1206)]
    [InlineData(500, 500, 1, 20, 511, 500)]         // the top of the band that loses nothing
    [InlineData(1000, 1000, 1, 21, 1011, 989)]      // halves go to the even neighbour
    public void PointsMovePairByPair(int first, int second, int lead, int k, int firstAfter, int secondAfter)
    {
        var manager = new ELOManager(0, [new(0, 500, "Rank00", true, 0, k), new(500, 9999, "Rank01", false, 0, k)]);
        var results = manager.DoMatch([new(RatingSystem.Glicko, default, first, lead, null), new(RatingSystem.Glicko, default, second, 0, null)]);

        Assert.Equal([firstAfter, secondAfter], results.Select(result => result.RankingPoints));
        Assert.Equal(("Rank01", first), (results[0].RankName, results[0].RankingPointsOld));
    }
}
