/*
 * Takes calls for a harvest without acting on them; both animations return a resolved promise, so
 * nothing waits for them.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class HarvestInteraction : qvSceneSingleton<HarvestInteraction>
{
    public void Setup() { }
    public Promise AnimateHarvestField(Guid playerId, int fieldId) => Deferred.Resolved;
    public Promise AnimateGainCrushed(Guid playerId, CrushedType type, int grapeValue) => Deferred.Resolved;
    public void Clear() { }
}
