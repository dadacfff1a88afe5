/*
 * Gives callers a promise to chain on when cards are drawn, discarded or stolen; each comes from
 * Deferred.When() with nothing passed to wait for.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public static class CardDisplays
{
    public static Promise Draw(Guid playerId, IReadOnlyList<SpecificCardType> cards) => Deferred.When();
    public static Promise Discard(Guid playerId, IReadOnlyList<SpecificCardType> cards, IReadOnlyList<int> indexes) => Deferred.When();
    public static Promise Steal(Guid thief, Guid victim, SpecificCardType card, int index) => Deferred.When();
}
