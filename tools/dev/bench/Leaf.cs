/*
 * Times the valuation of one position, and apart from it a run of the net alone. The constructor
 * prepares both, so that the benchmarks measure no setup.
 */
using BenchmarkDotNet.Attributes;
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>What a search thinks of a position, for a game of four with all options.</summary>
public class Leaf
{
    readonly Game game = GameCopy.RunningGame(seats: 4, year: 3);
    readonly LeafEvaluation evaluation;
    readonly ComboNet trained;
    readonly float[][] seats;
    readonly float[] board;

    public Leaf()
    {
        var random = new SubtractiveRandom(1);
        evaluation = new(game, DifficultyLevel.Hard, random);
        // Must come before the next line, which takes the first saved inputs to feed the net with.
        evaluation.logInputsAndEval(game);
        (seats, board) = (evaluation.savedPlayInputs[0], evaluation.savedOtherInputs[0]);
        // The net gets its weights from the random source, not from a training.
        trained = new ValueNetShape(4, game.LorvaneOptions).CreateNet(random);
    }

    [Benchmark(Description = "a position's value; at most 50 µs and next to no garbage")]
    public float[] Value() => evaluation.EvaluationFunction(game, game.CurrentPlayer);

    [Benchmark(Description = "the net alone, when none of its weights is 0")]
    public void TrainedNet() => trained.runNet(seats, board);
}
