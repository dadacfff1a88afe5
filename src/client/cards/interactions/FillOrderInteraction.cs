/*
 * Takes the calls to fill an order and to clear, and keeps no state.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class FillOrderInteraction : qvSceneSingleton<FillOrderInteraction>
{
    public void Setup(bool ignoreTypes, SpecificCardType specificCardType) { }
    public void Clear() { }
}
