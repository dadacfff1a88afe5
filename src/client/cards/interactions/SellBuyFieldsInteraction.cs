/*
 * Takes calls for selling or buying a field without acting on them; its animation is resolved from
 * the start.
 */
namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class SellBuyFieldsInteraction : qvSceneSingleton<SellBuyFieldsInteraction>
{
    public void Setup() { }
    public Promise AnimateBuySellField(Guid playerId, int fieldId, bool bought) => Deferred.Resolved;
    public void Clear() { }
}
