/*
 * Pins down what LeafEvaluation says of a position: that weights exist for the tested kinds of
 * game, how a net's outputs, rules of thumb and noise become one score per seat, and what a
 * finished game is worth. RulesFixture sets up the table and Evaluate asks a new evaluation with a
 * fixed seed. Tests that look at the random stream or the raw outputs build the evaluation
 * themselves, since they need to hold on to it.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

public class LeafEvaluationTests
{
    /// <summary>Every number of seats with every set of options.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void EveryKindOfGameHasItsWeights(int seats)
    {
        // Each bit of options stands for one option, so the loop passes through all subsets:
        // options = 5 is binary 101 and chooses options 0 and 2.
        for (var options = 0; options < 1 << (int)LorvaneOptions.COUNT; options++)
        {
            var chosen = Enumerable.Range(0, (int)LorvaneOptions.COUNT).Where(option => (options >> option & 1) == 1).Select(option => (LorvaneOptions)option);
            var position = new RulesFixture(seats, options: [.. chosen]);

            position[0].Score = 3;
            var scores = Evaluate(position, DifficultyLevel.Hard);

            Assert.Equal(seats, scores.Length);
            Assert.Equal(scores.Max(), scores[0]);
            Assert.Equal(0, scores.Sum(), 1e-3f);
        }
    }

    [Theory]
    [InlineData(4, null, "playWeights_4_50_20.csv", "gameWeights_4_20_35.csv")]
    [InlineData(4, LorvaneOptions.ExcludeRegionScoring, "playWeights_xb_4_50_20.csv", "gameWeights_xb_4_20_35.csv")]
    [InlineData(2, LorvaneOptions.SpecialWorkers, "playWeights_xb_2_150_60.csv", "gameWeights_xb_2_60_75.csv")]
    [InlineData(6, LorvaneOptions.ExtendedBoard, "playWeights_xe_6_75_30.csv", "gameWeights_xe_6_30_67.csv")]
    public void WeightsAreNamedAfterTheNet(int seats, LorvaneOptions? option, string player, string game)
    {
        // Builds the four option flags by position; a null option equals no index and leaves them
        // all false.
        var shape = new ValueNetShape(seats, [.. Enumerable.Range(0, 4).Select(i => i == (int?)option)]);

        Assert.Equal(("korvo.Logic.QLN.AI." + player, "korvo.Logic.QLN.AI." + game), (shape.PlayPath, shape.GamePath));
    }

    [Theory]
    [InlineData(DifficultyLevel.Easy, 3)]
    [InlineData(DifficultyLevel.Medium, 3)]
    [InlineData(DifficultyLevel.Hard, 0)]
    public void OnlyWeakerPlayersSeeNoise(DifficultyLevel level, int draws)
    {
        var position = new RulesFixture(3);
        var random = new SubtractiveRandom(1);
        var evaluation = new LeafEvaluation(position.Game, level, random);
        // Taken after the constructor and before the evaluation. Moved on by the expected number
        // of draws, it gives the same next number as random if the evaluation drew exactly that
        // many.
        var expected = new SubtractiveRandom(random);
        for (var draw = 0; draw < draws; draw++)
            expected.NextDouble();

        evaluation.EvaluationFunction(position.Game, position[0].Id);

        Assert.Equal(expected.Next(), random.Next());
    }

    [Fact]
    public void AFinishedGameIsWorthItsResult()
    {
        var position = new RulesFixture();
        position[0].Score = 20;
        position.Game.MetaGameInfos.GameEnded = true;

        // Easy draws noise on a running game, so a match within 1e-5 also shows that a finished
        // one gets none.
        Assert.Equal([1.28f, -1.28f], Evaluate(position, DifficultyLevel.Easy), (one, other) => Math.Abs(one - other) < 1e-5f);
    }

    [Fact]
    public void RulesOfThumbCorrectTheNet()
    {
        var position = new RulesFixture(phase: GamePhase.WinterPhase);
        position.Game.CurrentRoundIndex = 4;
        position.Game.CurrentPlayer = position[0].Id;
        position[0].FieldsVine[0] = [SpecificCardType.V_Merlot];        // 0.06 x 3 x 1.2
        position[0].AiOracleUsed = true;                                // 0.1
        position[0].SpecialWorkers[0] = true;                           // 0.1
        position[0].RedGrapes[4] = true;                                // -0.1: the cellar is too small
        position[1].FieldsAvailable[0] = position[1].FieldsAvailable[1] = false;    // -0.3
        position[1].Buildings[(int)StructureType.LargeCellar] = true;   // 0.1
        position[1].CardHand = [.. Enumerable.Repeat(SpecificCardType.O_5R_2S_1R, 9)];     // -0.05 x 2

        var evaluation = new LeafEvaluation(position.Game, DifficultyLevel.Hard, new SubtractiveRandom(1));
        evaluation.logInputsAndEval(position.Game);
        var net = evaluation.savedOutputs[0];
        var scores = evaluation.EvaluationFunction(position.Game, position[0].Id);

        // Seat 0's 0.1 + 0.1 - 0.1 leaves 0.1 beside the vine's 0.216, and seat 1's 0.1 and -0.1
        // cancel beside -0.3. Centring two seats gives each half the lead, with opposite signs;
        // the 0.1 is added outside it, so the scores sum to 0.1 and not to zero.
        var lead = net[0] + 0.216f - (net[1] - 0.3f);
        Assert.Equal([lead / 2 + 0.1f, -lead / 2], scores, (one, other) => Math.Abs(one - other) < 1e-5f);
    }

    /// <summary>
    /// Without a cellar, wine 3 or grape 4 already counts as limited; with the medium one, wine 6
    /// or grape 7. A 0 means no such wine or grape, as the setup then writes false.
    /// </summary>
    [Theory]
    [InlineData(false, false, 3, 0, true)]
    [InlineData(false, false, 2, 3, false)]
    [InlineData(false, false, 0, 4, true)]
    [InlineData(true, false, 5, 6, false)]
    [InlineData(true, false, 6, 0, true)]
    [InlineData(true, false, 0, 7, true)]
    [InlineData(true, true, 6, 9, false)]
    public void GoodGrapesAskForALargerCellar(bool medium, bool large, int wine, int grape, bool limited)
    {
        var player = new RulesFixture()[0];
        (player.Buildings[(int)StructureType.MediumCellar], player.Buildings[(int)StructureType.LargeCellar]) = (medium, large);
        player.RedWines[wine] = wine > 0;
        player.WhiteGrapes[grape] = grape > 0;

        Assert.Equal(limited, LeafEvaluation.CellarLimited(player));
    }

    static float[] Evaluate(RulesFixture position, DifficultyLevel level) =>
        new LeafEvaluation(position.Game, level, new SubtractiveRandom(1)).EvaluationFunction(position.Game, position[0].Id);
}
