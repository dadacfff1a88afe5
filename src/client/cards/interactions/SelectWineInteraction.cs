/*
 * Takes calls for choosing, ageing and discarding wine without acting on them; the limits given to
 * Setup are neither checked nor kept, and the three animations return resolved promises, so
 * sequences run straight through.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class SelectWineInteraction : qvSceneSingleton<SelectWineInteraction>
{
    public void Setup(int minValue, WineType wineType, bool ageWine, bool sell, int minCount, int maxCount) { }
    public Promise AnimateAgeWines(Guid playerId, bool[] newReds, bool[] newWhites, bool[] newBlush, bool[] newSparkling) => Deferred.Resolved;
    public Promise AnimateSingleWine(Guid playerId, WineType type, int value, bool doAge) => Deferred.Resolved;
    public Promise AnimateDiscardWine(Guid playerId, WineType type, int value) => Deferred.Resolved;
    public void Clear() { }
}
