/*
 * Takes the call to discard cards and the call to clear, and keeps no state.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class DiscardInteraction : qvSceneSingleton<DiscardInteraction>
{
    public void Setup(CardType type, int amount, int minimumDiscardIndex) { }
    public void Clear() { }
}
