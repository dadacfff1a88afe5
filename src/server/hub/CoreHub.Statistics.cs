/*
 * Serves what an account has achieved: its statistics, ranking, achievements and results against
 * the computer. The reading calls take the account from the request, except MyAchievementsForGame,
 * which passes the caller on to Achievements. Where a request names a game by its prefix, any
 * other prefix gets empty results. InsertLocalAiStatistics alone writes, and only to the caller's
 * own account.
 */
using korvo.Logic.QLN.AI;

namespace Vineyard.Server;

/// <summary>What players have achieved. Everybody may see it.</summary>
partial class CoreHub
{
    const int MostRivals = 5, HighestScore = 999;

    public StatisticsReplySignal Statistics(StatisticsSignal request)
    {
        var account = accounts.Get(request.UserId);
        return request.Game == GameServer.Prefix
            ? new() { GameStatistics = account.Statistics, AllAchievements = [.. ServerAchievementsManager.All], UnlockedAchievements = account.Achievements }
            : new() { GameStatistics = new DummyStatistics(), AllAchievements = [], UnlockedAchievements = [] };
    }

    public RankingReplySignal Ranking(GuidSignal account) => new() { RankingInfo = ranking.SeenBy(account.Guid) };

    public AchievementsInfoSignal MyAchievementsForGame(EmptySignal _) => Achievements(new(Caller));

    public AchievementsInfoSignal Achievements(GuidSignal account)
    {
        // ToDictionary throws on a repeated key, so the names in an account's achievements have to
        // be distinct.
        var earned =
            accounts.Get(account.Guid).Achievements.ToDictionary(name => name, name => new AchievementTuple { Name = name, Count = 1, Unlocked = true });
        return new() { AchievementInfo = new() { TriggeredAchievements = earned } };
    }

    public LocalAiStatisticsReplySignal LocalAiStatistics(GuidAndPrefixSignal request) =>
        new() { LocalAiStatistics = request.Prefix == GameServer.Prefix ? accounts.Get(request.AccountId).LocalResults : [] };

    public EmptySignal InsertLocalAiStatistics(InsertLocalAiStatisticsSignal game)
    {
        // Refused before the account is touched. Casting a number to an enum never fails, hence
        // IsDefined; 5 rivals pass and 6 don't.
        Refusal.Unless(
            Enum.IsDefined((DifficultyLevel)game.AiLevel) && game is { AiCount: >= 1 and <= MostRivals, Score: <= HighestScore }, "There is no such game.");
        // One game is handed over as a tally: a win with 40 points gives Games 1, Won 1, Highscore
        // 40.
        accounts.Change(Caller, account =>
            account.AddLocalResults(new() { AiLevel = game.AiLevel, AiCount = game.AiCount, Games = 1, Won = game.Won ? 1 : 0, Highscore = game.Score }));
        return new();
    }
}
