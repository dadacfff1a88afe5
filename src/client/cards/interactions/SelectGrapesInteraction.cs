/*
 * Takes calls for selling, discarding and ageing grapes without acting on them; the arrays and
 * lists are not read, and both animations return resolved promises.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class SelectGrapesInteraction : qvSceneSingleton<SelectGrapesInteraction>
{
    public void SetupSell() { }
    public void SetupDiscard(int minValue, int amount) { }
    public Promise AnimateAgeGrapes(Guid playerId, bool[] newReds, bool[] newWhites) => Deferred.Resolved;
    public Promise AnimateRemoveGrapes(Guid playerId, IReadOnlyList<CrushedType> types, IReadOnlyList<int> values) => Deferred.Resolved;
    public void Clear() { }
}
