/*
 * Takes the calls to place a structure card and to clear, and keeps no state.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class StructureLocationInteraction : qvSceneSingleton<StructureLocationInteraction>
{
    public void Setup(SpecificCardType card) { }
    public void Clear() { }
}
