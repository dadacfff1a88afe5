/*
 * Takes calls for planting a vine without acting on them; the animation returns a resolved
 * promise, whatever the field.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class PlantingInteraction : qvSceneSingleton<PlantingInteraction>
{
    public void Setup(bool ignoreFieldValue, bool ignorePrerequisites) { }
    public Promise AnimatePlanting(Guid playerId, SpecificCardType cardType, int fieldId) => Deferred.Resolved;
    public void Clear() { }
}
