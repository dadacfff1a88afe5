/*
 * Settles an ended game for the people in it. Games calls Count in the transaction that ends the
 * game, before saving it, so ratings put on the game here are stored with it. Count picks the
 * winners, has Rate work out new ratings for a ranked game, then goes through the accounts one by
 * one: AddStatistics adds the game to an account's totals, and Reward unlocks achievements from
 * those totals. A game that is too short yields only the notice.
 */
namespace Vineyard.Server;

/// <summary>What the end of a game brings its people: ratings, statistics, achievements, and the word of it.</summary>
sealed class Results(Accounts accounts, Notices notices)
{
    const int ManyOrders = 5, ManyVisitors = 10, MuchStronger = 200;

    public void Count(Game game, List<Guid> people, Outbox outbox)
    {
        var positions = game.MetaGameInfos.PlayerIdRankDictionary;
        // Positions count up from 0 for the last, so the highest is best. Players who tie for it
        // all win; if the only one there has dropped out, nobody does.
        var best = positions.Values.Max();
        var tooShort = OnlineGame.IsTooShort(game);
        var winners = game.Players.Values.Where(player => positions[player.Id] == best && !player.DroppedOut && !tooShort).ToList();
        var ratings = game.NetworkGameInfos.EloMatchResults = game.MetaGameInfos.GameType == GameType.Ranked && !tooShort ? Rate(game, people) : null;

        var notice = new NotifyEndOfGameRanking
        {
            GameId = game.Id,
            WinnerPlayers = winners.ConvertAll(player => player.Name),
            OtherPlayers = [.. game.Players.Values.Except(winners).OrderByDescending(player => positions[player.Id]).Select(player => player.Name)],
            EloRanks = ratings ?? [],
            UnrankedBecauseTooShort = tooShort,
        };
        // Whoever left is still among these people and gets the loss. An account that no longer
        // exists is passed over.
        foreach (var player in people.Where(accounts.Exists).Select(id => game.Players[id]))
            accounts.Change(player.Id, account =>
            {
                outbox.Tell(player.Id, notice);
                if (tooShort)
                    return;
                var won = winners.Contains(player);
                // Has to come before Reward, which checks totals that include this game.
                AddStatistics(account, player.Stats, won, ratings?.Find(rating => rating.AccountId == player.Id));
                if (!player.DroppedOut)
                    Reward(account, game.Id, player.Stats, won ? ratings : null, outbox);
            });
    }

    /// <summary>Whoever gave up or ran out of time is last, whatever their score.</summary>
    List<MatchResult> Rate(Game game, List<Guid> people)
    {
        var ratings = people.ConvertAll(id =>
        {
            var (rank, left) = (accounts.Find(id)?.Rank ?? Ranking.NewPlayer(), game.Players[id].DroppedOut);
            // Moves those who stayed up by one to keep 0 for leavers: if positions are 2, 1, 0 and
            // the first has left, they become 0, 2, 1.
            var position = left ? 0 : 1 + game.MetaGameInfos.PlayerIdRankDictionary[id];
            return new MatchResult(RatingSystem.Glicko, id, rank.PublicRating, position, rank.RankName) { CurrentPlayerRank = rank, TimedOut = left };
        });
        foreach (var rating in Evaluator.DoRankAdjustment(ratings, enforceMinimumUncertainty: true))
        {
            // AddStatistics later puts NewPlayerRank into the account, so the name is set on it
            // too.
            rating.RankingPoints = rating.NewPlayerRank!.PublicRating;
            rating.RankName = rating.NewPlayerRank.RankName = Ranking.RankName(rating.RankingPoints);
        }
        return ratings;
    }

    static void AddStatistics(Account account, Statistics played, bool won, MatchResult? rating)
    {
        var (game, wins) = (new Statistics(played), won ? 1 : 0);
        if (rating == null)
            (game.PlayedFriendlyMatches, game.WonFriendlyMatches, game.LostFriendlyMatches) = (1, wins, 1 - wins);
        else
            (game.PlayedMatches, game.WonMatches, game.LostMatches, account.Rank) = (1, wins, 1 - wins, rating.NewPlayerRank!);

        // Read after the rank was replaced above, so a ranked game counts with its new rating.
        game.HighestELOScore = account.Rank.PublicRating;
        account.Statistics = (Statistics)game.Combine(account.Statistics, game);
        account.Statistics.WonLastGame = won;
    }

    /// <param name="rankedWin">The ratings of the game, if it was ranked and they have won it.</param>
    void Reward(Account account, Guid game, Statistics played, List<MatchResult>? rankedWin, Outbox outbox)
    {
        var manager = (ServerAchievementsManager)Games.Rules.CreateServerAchievementsManager();
        manager.CheckStatisticsAchievements(account.Statistics, account.Id);
        if (played.FilledWineOrders >= ManyOrders)
            manager.UnlockOrderMaker(account.Id);
        if (played.SummerVisitorsPlayed + played.WinterVisitorsPlayed >= ManyVisitors)
            manager.UnlockTourist(account.Id);
        // A rival rated 1700 before the game counts for a winner rated 1500, one rated 1699
        // doesn't. One who tied doesn't either, but a leaver, at position 0, does.
        if (rankedWin?.Find(rating => rating.AccountId == account.Id) is { } own
            && rankedWin.Exists(rival => rival.MatchPosition < own.MatchPosition && rival.RankingPointsOld >= own.RankingPointsOld + MuchStronger))
            manager.ExecuteEloQuentAchievement(account.Id);

        // Pairs by order: each unlock needs its notice at the same index.
        foreach (var (unlock, notice) in manager.AchievementsToUnlock.Zip(manager.MsgsToSend))
        {
            // The manager isn't told what the account already has, so repeats are dropped here.
            if (account.Achievements.Contains(unlock.AchievementName!))
                continue;
            account.Achievements.Add(unlock.AchievementName!);
            notice.GameId = game;
            notices.Leave(account.Id, notice, outbox);      // most games end while somebody is away
        }
    }
}
