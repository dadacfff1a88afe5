/*
 * Checks how lira, score and residual payment change: the floors that refuse a loss, the ceiling
 * on residual payment, and rewards that depend on what a player owns. Each test writes seat 0's
 * state directly, runs an action or plays a visitor card, and compares the resulting totals. Where
 * a gain is cut short, the Recorder shows whether the announced amount matches the real one.
 */
using static korvo.Logic.QLN.Tests.RulesFixture;

namespace korvo.Logic.QLN.Tests;

public class IncomeTests
{
    [Fact]
    public void NobodyPaysOrLosesMoreThanTheRulesAllow()
    {
        // Score and residual payment start exactly at their floors, and 2 lira is one short of the
        // 3 to be paid. All three refusals share this table, so the last assertion also proves
        // that none of them changed anything.
        var game = new RulesFixture();
        (game[0].Lira, game[0].Score, game[0].ResidualPayment) = (2, game.Game.MinimumScore, 0);

        Assert.Equal("Not enough Lira", Refusal(() => game.Run(0, new EarnLiraAction { Amount = -3 })));
        Assert.Equal("Can't go below minimum score", Refusal(() => game.StopAsking().Run(0, new EarnScoreAction { Amount = -1 })));
        Assert.Equal("Not enough residuals", Refusal(() => game.StopAsking().Run(0, new ChangeResidualPaymentAction { Amount = -1 })));
        Assert.Equal((2, -5, 0), (game[0].Lira, game[0].Score, game[0].ResidualPayment));
    }

    [Theory]
    [InlineData(3, 2)]
    [InlineData(4, 1)]
    [InlineData(5, 0)]
    public void TheNegotiatorRaisesIncomeToFiveAtMost(int before, int shown)
    {
        var game = new RulesFixture();
        (game[0].ResidualPayment, game[0].RedWines[2], game[0].CardHand) = (before, true, [SpecificCardType.S_Negotiator]);

        // After the worker is placed, the answers pick the card, then its second option, then the
        // red wine of value 2 that was put in the cellar above.
        game.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.S_PlayVisitorCard).Answer(0, 0).Answer(0, 1).Answer(0, (int)WineType.Red, 2);

        Assert.Equal(5, game[0].ResidualPayment);
        // The card offers 2, but only the part that fits below 5 may be announced: from 4 that is
        // 1, from 5 nothing.
        Assert.Equal(shown, game.Recorder.Displayed("ChangeResidualPayment").Sum(arguments => (int)arguments[1]!));
    }

    // One vine in the first field, two in the second, the third is sold; a cottage, a medium cellar and an academy cost 4 each.
    public static TheoryData<QLNActionBase, int, int> Counted => new()
    {
        { new EarnLiraForEmptyFieldsAction { Amount = 2 }, 0, 0 },
        { new EarnLiraPerCardInHandAction(), 3, 0 },
        { new ResidualPaymentAction(), 4, 0 },
        { new EarnScoreForPlantedFieldsAction { Amount = 2 }, 0, 4 },
        { new EarnScoreForVinesTotalAction { VinesAmount = 3, ScoreAmount = 2 }, 0, 2 },
        { new EarnScoreForVinesTotalAction { VinesAmount = 4, ScoreAmount = 2 }, 0, 0 },
        { new EarnScoreForStructuresAction { ExactValue = 4, ScoreAmount = 1 }, 0, 3 },
        { new EarnScoreForStructureAmountAction { MinAmount = 2, ScoreAmount = 5 }, 0, 5 },
        { new EarnScoreForStructureAmountAction { MinAmount = 3, ScoreAmount = 5 }, 0, 0 },
        { new EarnScoreForWorkerTotalAction { MinWorkers = 4, ScoreAmount = 2 }, 0, 2 },
        { new EarnScoreForWorkerTotalAction { MinWorkers = 5, ScoreAmount = 2 }, 0, 0 },
        { new EarnScoreForForeignWorkersAction { MinWorkerAmount = 3, ScoreAmount = 1 }, 0, 2 },
        { new EarnScoreForDifferentVineTypesAction(), 0, 2 },
    };

    /// <summary>
    /// The rows hold action objects, not simple values, so they are expanded when the test runs and
    /// not during discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Counted), DisableDiscoveryEnumeration = true)]
    public void RewardsFollowWhatThePlayerOwns(QLNActionBase reward, int lira, int score)
    {
        // Three seats leave two opponents with 3 workers each, which gives 2 points in the foreign
        // workers row.
        var game = new RulesFixture(3);
        var player = game[0];
        player.FieldsVine[0].Add(SpecificCardType.V_Pinot);
        player.FieldsVine[1].AddRange([SpecificCardType.V_Pinot, SpecificCardType.V_Merlot]);
        // A sold field isn't an empty one: with the other two planted, the empty fields row pays
        // 0.
        player.FieldsAvailable[2] = false;
        player.Buildings[(int)StructureType.Cottage] = player.Buildings[(int)StructureType.MediumCellar] = true;
        // Taken from AllCards because its cost is needed. The academy counts among the structures
        // worth 4, making three, but not towards the structure amount, where a minimum of 3 pays
        // nothing.
        player.StructureCards[0] = (StructureCard)game.Game.AllCards[(int)SpecificCardType.T_Academy];
        player.CardHand.AddRange([SpecificCardType.V_Pinot, SpecificCardType.V_Pinot, SpecificCardType.S_Buyer]);
        player.ResidualPayment = 4;
        player.RedWines[1] = player.WhiteGrapes[9] = player.WhiteWines[5] = true;
        // Makes 4 workers out of 3, so a minimum of 4 pays and one of 5 doesn't.
        game.Game.WakeUpChart[6] = player.Id;   // a temporary worker

        game.Run(0, reward);

        // Both totals are compared, so a reward in one must leave the other at zero.
        Assert.Equal((lira, score), (player.Lira, player.Score));
    }
}
