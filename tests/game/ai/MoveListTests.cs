/*
 * Checks the sets of cards and grapes that BaseQLNAI offers: their order while they are few, their
 * number and spread when there are too many to list. Discards fills a hand with distinct cards and
 * returns the chosen hand positions, and AssertEvenSample judges both kinds of set.
 */
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

public class MoveListTests
{
    [Theory]
    [InlineData(3, 2, "1 2, 0 2, 0 1")]
    [InlineData(2, 2, "0 1")]
    [InlineData(2, 0, "")]
    public void SetsWithoutACardComeBeforeThoseWithIt(int cards, int amount, string expected) =>
        Assert.Equal(expected, string.Join(", ", Discards(cards, amount).Select(set => string.Join(' ', set))));

    /// <summary>18 grapes can be sold in 262,143 ways, and 13 of 20 cards discarded in 77,520.</summary>
    [Fact]
    public void OfVeryManySetsAnEvenSampleIsOffered()
    {
        var position = new RulesFixture();
        position[0].RedGrapes.AsSpan(1).Fill(true);
        position[0].WhiteGrapes.AsSpan(1).Fill(true);
        // The arguments hold red values and then white ones; adding 9 turns white 1 into 10, so
        // both colours share one range from 1 to 18.
        var sales = BaseQLNAI.GetAllSelectGrapesToSellActions(position[0].Id, position.Game)
            .ConvertAll(sale => ((List<int>)sale.Arguments![0]).Concat(((List<int>)sale.Arguments[1]).Select(value => value + 9)));

        AssertEvenSample(sales, Enumerable.Range(1, 18));
        AssertEvenSample(Discards(20, 13), Enumerable.Range(0, 20));
    }

    static void AssertEvenSample(IEnumerable<IEnumerable<int>> sets, IEnumerable<int> candidates)
    {
        var distinct = sets.Select(set => string.Join(' ', set)).ToHashSet();
        Assert.InRange(distinct.Count, 900, 1100);
        Assert.Equal(sets.Count(), distinct.Count);
        // In an even sample a card turns up in about 13 / 20 = 0.65 of the sets and a grape in
        // about half, both well inside the bounds.
        Assert.All(candidates, candidate => Assert.InRange(sets.Count(set => set.Contains(candidate)), 0.3 * distinct.Count, 0.8 * distinct.Count));
    }

    static List<List<int>> Discards(int cards, int amount)
    {
        var position = new RulesFixture();
        position[0].CardHand.AddRange(Enumerable.Range(0, cards).Select(card => (SpecificCardType)card));
        return BaseQLNAI.GetAllSelectDiscardsActions(position[0].Id, amount, CardType.Any, position.Game, 0).ConvertAll(move => (List<int>)move.Arguments![0]);
    }
}
