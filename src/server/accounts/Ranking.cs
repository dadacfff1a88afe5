/*
 * Works out where a player stands among the rated ones. Accounts.Change fills the rating column
 * and leaves it null until a match has been played, which keeps newcomers off the list. SeenBy
 * counts the player's place, and Places reads stretches of the same list.
 */
namespace Vineyard.Server;

/// <summary>The list of all who have finished a ranked game, and the names of their ranks.</summary>
sealed class Ranking(Store store, Accounts accounts)
{
    const int Best = 10, Neighbours = 4;

    // The rating at which each rank begins.
    static readonly int[] Ranks = [0, 200, 350, 500, 625, 750, 850, 950, 1100, 1250, 1400, 1600];

    /// <summary>
    /// Takes the last rank that begins at or below the rating, so Ranks must stay in rising order:
    /// 1000 is past 950 but not 1100, which gives "Rank07".
    /// </summary>
    public static string RankName(int rating) => $"Rank{Array.FindLastIndex(Ranks, start => start <= rating):00}";

    public static PlayerRank NewPlayer() => new()
    {
        Uncertainty = PlayerRank.NEW_PLAYER_UNCERTAINTY,
        HiddenRating = PlayerRank.NEW_PLAYER_HIDDEN,
        PublicRating = PlayerRank.NEW_PLAYER_PUBLIC,
        RankName = RankName(PlayerRank.NEW_PLAYER_PUBLIC),
    };

    /// <summary>Players without a place yet get place 0 and no neighbours.</summary>
    public RankingInfo SeenBy(Guid id)
    {
        var account = accounts.Get(id);
        var (rating, name) = (account.Rank.PublicRating, account.Info.DisplayName);
        // Equal ratings go by name, just as Places sorts them, or place and list would disagree.
        // Behind three better ratings and one equal rating with an earlier name, the place is 5.
        var place = account.Statistics.PlayedMatches == 0
            ? 0
            : 1 + store.Count($"SELECT count(*) FROM accounts WHERE rating > {rating} OR rating = {rating} AND name < {name}");
        return new RankingInfo
        {
            Top10 = Places(1, Best),
            MySegment = place == 0 ? [] : Places(Math.Max(1, place - Neighbours), place + Neighbours),
            MyRank = place,
            MyRankName = RankName(rating),
        };
    }

    /// <summary>
    /// Both ends count from 1 and are included: 8 to 16 skips 7 rows and reads 9. Near the end of
    /// the list fewer come back.
    /// </summary>
    List<RankingEntry> Places(int first, int last) =>
    [
        .. store.Records<Account>($"SELECT profile FROM accounts WHERE rating IS NOT NULL ORDER BY rating DESC, name LIMIT {first - 1}, {last - first + 1}")
            .Select((account, index) => new RankingEntry
            {
                AccountId = account.Id,
                DisplayName = account.Info.DisplayName,
                EloScore = account.Rank.PublicRating,
                RankName = RankName(account.Rank.PublicRating),
                WonMatches = account.Statistics.WonMatches,
                LostMatches = account.Statistics.LostMatches,
                Rank = first + index,
            }),
    ];
}
