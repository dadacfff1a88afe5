/*
 * Shows one game's results in text plates. Init writes the four common numbers and then calls
 * AdditionalStats, through which StatisticsComponent adds its own four. Emptying is split in the
 * same way, but there neither half calls the other.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;

namespace Vineyard.Client.Profile;

/// <summary>The older panel of one game's results: four numbers that every game has, and the game's own. No screen opens it at present.</summary>
public abstract class StatisticsManager<T> : qvSceneSingleton<StatisticsManager<T>> where T : IGameStatistics
{
    public required Text PlayedMatchesText { private get; init; }
    public required Text WonMatchesText { private get; init; }
    public required Text LostMatchesText { private get; init; }
    public required Text HighestELOText { private get; init; }

    public void Init(T statistics)
    {
        PlayedMatchesText.Words = statistics.PlayedMatches;
        WonMatchesText.Words = statistics.WonMatches;
        LostMatchesText.Words = statistics.LostMatches;
        HighestELOText.Words = statistics.HighestELOScore;
        AdditionalStats(statistics);
    }

    /// <summary>Leaves the game's own numbers standing.</summary>
    public void Clear() => PlayedMatchesText.Words = WonMatchesText.Words = LostMatchesText.Words = HighestELOText.Words = default;

    /// <summary>
    /// Hides the panel's object first and then has the profile manager go back to the profile.
    /// </summary>
    public void ExitClicked()
    {
        Object.Active = false;
        ProfileManagerBase.Instance.MenuToProfile();
    }

    public abstract void AdditionalStats(T statistics);
    /// <summary>
    /// Clear doesn't call this, so a caller that wants all plates emptied needs both.
    /// </summary>
    public abstract void ClearAdditional();
}

public sealed class StatisticsComponent : StatisticsManager<Statistics>
{
    public required Text WineCardsText { private get; init; }
    public required Text OrdersText { private get; init; }
    public required Text SummerVText { private get; init; }
    public required Text WinterVText { private get; init; }

    public override void AdditionalStats(Statistics statistics)
    {
        WineCardsText.Words = statistics.PlantedWineCards;
        OrdersText.Words = statistics.FilledWineOrders;
        SummerVText.Words = statistics.SummerVisitorsPlayed;
        WinterVText.Words = statistics.WinterVisitorsPlayed;
    }

    /// <summary>
    /// Writes the numbers of a fresh Statistics through the usual path, whereas Clear sets the
    /// common plates to default words.
    /// </summary>
    public override void ClearAdditional() => AdditionalStats(new());
}
