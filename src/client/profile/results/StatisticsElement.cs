using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>An account's results in one game of the maker.</summary>
public sealed class StatisticsElement : Component
{
    /// <summary>Each number on the sheet, and where it comes from.</summary>
    public required IReadOnlyList<(Text Text, Func<IGameStatistics, int> Value)> Numbers { private get; init; }
    public required Text AchievementsProgress { private get; init; }

    /// <param name="statistics">Without them the sheet is blank.</param>
    public void Init(IGameStatistics? statistics, int unlockedAchievements, int totalAchievements)
    {
        foreach (var (text, value) in Numbers)
            text.Words = statistics == null ? default(Words) : value(statistics);
        AchievementsProgress.Words = statistics == null ? default : Words.Join("/", unlockedAchievements, totalAchievements);
    }
}
