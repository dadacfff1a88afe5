/*
 * Carries requests for statistics, achievements and rankings, the replies to them, and the result
 * of a local game against computer players. The classes have no constructors of their own, so
 * senders use object initializers, and whatever they leave out arrives as null, zero or false.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

public class StatisticsSignal : korvoBaseSignal<StatisticsSignal>
{
    public Guid UserId { get; set; }

    /// <summary>A game's prefix.</summary>
    public string? Game { get; set; }

    /// <summary>Asks for the form that all games share.</summary>
    public bool ConvertToBaseStatistics { get; set; }
}

public class StatisticsReplySignal : korvoBaseSignal<StatisticsReplySignal>
{
    public IGameStatistics? GameStatistics { get; set; }
    /// <summary>
    /// Holds names, as UnlockedAchievements does, so what is still locked follows from comparing
    /// the two lists by text.
    /// </summary>
    public List<string>? AllAchievements { get; set; }
    public List<string>? UnlockedAchievements { get; set; }
}

public class AchievementsInfoSignal : korvoBaseSignal<AchievementsInfoSignal>
{
    public AchievementInfo? AchievementInfo { get; set; }
}

public class RankingReplySignal : korvoBaseSignal<RankingReplySignal>
{
    public RankingInfo? RankingInfo { get; set; }
}

public class RankNameReplySignal : korvoBaseSignal<RankNameReplySignal>
{
    public string? RankName { get; set; }
}

/// <summary>One finished game against computer players on the player's own device.</summary>
public class InsertLocalAiStatisticsSignal : korvoBaseSignal<InsertLocalAiStatisticsSignal>
{
    /// <summary>
    /// One number for the whole game: with AiCount at 3, the three opponents share this level.
    /// </summary>
    public int AiLevel { get; set; }
    public int AiCount { get; set; }
    public bool Won { get; set; }
    public int Score { get; set; }
}

public class LocalAiStatisticsReplySignal : korvoBaseSignal<LocalAiStatisticsReplySignal>
{
    public List<LocalAiStatistics>? LocalAiStatistics { get; set; }
}
