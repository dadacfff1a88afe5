/*
 * Gives the table its end screen: AddEndScreen hangs a filling object with the manager under a
 * parent, and GameOver returns a resolved promise, so awaiting it costs no time.
 */
namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class EndGameScreenManager : qvSceneSingleton<EndGameScreenManager>
{
    public Promise GameOver(IReadOnlyList<Guid> order) => Deferred.Resolved;
    public void ShowScoreDuringGame() { }
    public void Clear() { }
    public void ResetScoreOrder() { }
    public void UpdateRanking(List<korvo.BaseLogic.MatchResult> eloRanks) { }
}

public static class EndScreenLayout
{
    public static EndGameScreenManager AddEndScreen(this IElement parent) => parent.Object.Add("EndScreen").Fill().Add<EndGameScreenManager>();
}
