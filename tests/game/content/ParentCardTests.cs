/*
 * Checks the start-up actions of the 36 parent cards, where ids 0 to 17 are mamas and 18 to 35
 * papas, and the refusal of NONE.
 */
namespace korvo.Logic.QLN.Tests;

public class ParentCardTests
{
    [Fact]
    public void MamasDealCardsAtOnceAndPapasOfferAChoice()
    {
        var parents = Enumerable.Range(0, 36).Select(parent => GameComponentController.CreateParentCard((ParentCardType)parent)).ToList();

        Assert.All(parents.Take(18), mama =>
        {
            Assert.InRange(mama.StartupActions.OfType<DrawAction>().Sum(draw => draw.Amount), 2, 3);
            Assert.All(mama.StartupActions.OfType<DrawAction>(), draw => Assert.True(draw.Instant));
        });
        Assert.All(parents.Skip(18), papa =>
        {
            // The choice must be the last start-up action. Its second option is always lira, and
            // any structure among the options is free.
            var choice = Assert.IsType<SelectActionAction>(papa.StartupActions[^1]);
            Assert.IsType<EarnLiraAction>(choice.ActionsToSelectFrom[1]);
            Assert.All(choice.ActionsToSelectFrom.OfType<BuildSpecificStructureAction>(), gift => Assert.True(gift.Free));
        });
    }

    [Fact]
    public void NoParentIsNoCard() =>
        Assert.Equal("Shouldn't reach here", Assert.Throws<RuleException>(() => GameComponentController.CreateParentCard(ParentCardType.NONE)).Message);
}
