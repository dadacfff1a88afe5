/*
 * Takes calls for making wine without acting on them: WineMaking stays false, even after
 * SetupMakeWine, and the animation's promise is already resolved.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class MakeWineInteraction : qvSceneSingleton<MakeWineInteraction>
{
    public bool WineMaking { get; private set; }
    public void SetupMakeWine(bool ignoreCellar, int minValue, bool supervisor, WineType mustBeType) { }
    public Promise AnimateMakeWine(Guid playerId, IReadOnlyList<CrushedType> types, IReadOnlyList<int> values, WineType type, int value) => Deferred.Resolved;
    public void Clear() { }
}
