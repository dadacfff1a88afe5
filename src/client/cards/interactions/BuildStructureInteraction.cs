/*
 * Takes calls for building a structure without acting on them; AnimateBuildStructure returns a
 * resolved promise, so a caller that awaits it goes on.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class BuildStructureInteraction : qvSceneSingleton<BuildStructureInteraction>
{
    public void Setup(SpecificCardType fromCard, int discount, int maxValue) { }
    public void OnStructureCardClicked() { }
    public Promise AnimateBuildStructure(Guid playerId, StructureType structure) => Deferred.Resolved;
    public void Clear() { }
}
