/*
 * Checks a small neural network for hex boards, from its neighbour tables through the errors of
 * single layers to learning and weight files of the whole net. Shape, Net and Inputs supply a tiny
 * board, a seeded net and a fixed input pattern, so runs can be repeated. Each case has its own
 * temporary file for the weights, which Dispose deletes. In the tests, train always follows a
 * runNet on the inputs it is to learn from.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace Vineyard.Framework.Tests;

public sealed class HexNetTests : IDisposable
{
    const float Rate = 1e-3f;

    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>A board of 3 by 3 without its last corner, or of a single hex.</summary>
    static HexNetShape Shape(int side = 3) => new()
    {
        GridWidth = side, GridHeight = side, InPlayHexes = [.. Enumerable.Range(0, side == 1 ? 1 : side * side - 1)],
        Layers = [LayerType.Convolutional, LayerType.Residual, LayerType.Mobile, LayerType.Convolutional, LayerType.Residual],
        Channels = 4, GlobalPooling = true, HiddenSizes = [6, 5], InputsPerField = 2, OtherInputs = 3,
        Players = 2, ScoreTargetsPerPlayer = side == 1 ? 3 : 10, LocationHeadsPerPlayer = 1, MasterActions = side * side + 2, LearningRate = Rate,
    };

    /// <summary>
    /// The first true asks for new weights, which are also written to the file at once. With false,
    /// as in the loading tests, the weights come from that file.
    /// </summary>
    NNHexComboNet Net(HexNetShape shape, int seed = 1) => new(shape, true, file, false, new SubtractiveRandom(seed));

    /// <summary>
    /// The length must fit the shape: the board of 8 hexes needs 3 + 2 * 8 = 19 values, the single
    /// hex 5. The pattern repeats 1, 0, 1.
    /// </summary>
    static float[] Inputs(HexNetShape shape) =>
        [.. Enumerable.Range(0, shape.OtherInputs + shape.InputsPerField * shape.InPlayHexes.Length).Select(i => i % 3 == 1 ? 0f : 1f)];

    [Fact]
    public void HexesTouchTheirSixNeighbours()
    {
        var offset = HexGrid.Neighbours(3, 3, slanted: false);

        // Seven entries for each hex: six neighbours, with -1 beyond the edge, and then the hex
        // itself.
        Assert.Equal([-1, 1, 3, -1, -1, -1, 0], offset[0]);
        Assert.Equal([2, 5, 8, 7, 3, 1, 4], offset[4]);
        Assert.Equal([-1, 3, 1, -1, -1, -1, 0], HexGrid.Neighbours(3, 3, slanted: true)[0]);
        // Opposite swaps each direction with the one three further on, so the 3 moves from index 3
        // to index 0, and the hex itself stays last.
        Assert.Equal([3, -1, -1, -1, 1, 4, 0], HexGrid.Opposite([[-1, 1, 4, 3, -1, -1, 0]])[0]);
    }

    // The sum of all outputs must change with each input as the errors say.
    [Theory]
    [InlineData(LayerType.Convolutional)]
    [InlineData(LayerType.Residual)]
    [InlineData(LayerType.Mobile)]
    public void ErrorsComeBackThroughALayer(LayerType type)
    {
        const float nudge = 1e-3f;
        var drawn = new SubtractiveRandom(4);
        NNHexLayer layer = type switch
        {
            LayerType.Residual => new NNResidualBlock(Shape(), pooling: true, drawn),
            LayerType.Mobile => new NNMobileNetLayer(Shape(), pooling: true, drawn),
            _ => new NNHexConvLayer(Shape(), 4, binary: false, drawn),
        };
        var random = new Random(1);
        foreach (var hex in layer.inputGridByChannel)
            for (var channel = 0; channel < hex.Length; channel++)
                hex[channel] = random.NextSingle() + 0.1f;
        // Sum also runs the layer, so the outputs must be fresh from here before the errors are
        // set from them.
        Assert.True(Sum() > 0);
        for (var hex = 0; hex < layer.numHexes; hex++)
            for (var channel = 0; channel < layer.outChannels; channel++)
                layer.outputError[hex][channel] = layer.outputGridByChannel[hex][channel] > 0 ? 1 : 0;
        // The weights must stay as they are, since the sums below measure the same layer again.
        layer.calculateInputErrorAndAdjustWeights(testOnly: true);

        for (var hex = 0; hex < layer.numHexes; hex++)
            for (var channel = 0; channel < layer.inChannels; channel++)
            {
                var error = layer.inputError[hex][channel];
                ref var input = ref layer.inputGridByChannel[hex][channel];
                // Measures the slope from both sides: the sum at +nudge less the sum at -nudge,
                // over twice the nudge. The ref writes straight into the layer's grid, and the
                // last step restores the input.
                input += nudge;
                var above = Sum();
                input -= 2 * nudge;
                Assert.Equal(error, (above - Sum()) / (2 * nudge), 0.03f);
                input += nudge;
            }

        float Sum()
        {
            layer.refreshLayer();
            return layer.outputGridByChannel.Sum(hex => hex.Sum());
        }
    }

    // On a single hex no weight is used twice, so each must move by its part in the whole error.
    [Fact]
    public void EveryWeightLearnsFromScoresAndHexes()
    {
        var shape = Shape(side: 1);
        var net = Net(shape, seed: 6);
        var inputs = Inputs(shape);
        // Three for each player: two scores, then whether the hex counts as 1 or 0.
        float[] targets = [0.5f, -1, 1, -0.5f, 2, 0];

        var expected = new List<float>();
        foreach (var (weights, index) in net.Weights())
        {
            const float nudge = 1e-3f;
            ref var value = ref weights.value[index];
            value += nudge;
            var above = Loss();
            value -= 2 * nudge;
            // Lower side minus upper side, because learning moves a weight against the slope of
            // the loss.
            expected.Add(Rate * (Loss() - above) / (2 * nudge));
            value += nudge;
        }

        // The last Loss ran with a nudged weight, so the net must run again with all weights
        // restored before it is trained.
        net.runNet(inputs);
        // ToList takes the values now; a lazy query would read them after training and find no
        // change.
        var before = net.Weights().Select(weight => weight.Weights.value[weight.Index]).ToList();
        net.train(null, null, targets, testOnly: false);

        var learned = net.Weights().Select((weight, i) => weight.Weights.value[weight.Index] - before[i]);
        Assert.Equal(expected, learned, (one, other) => Math.Abs(one - other) < 0.02f * Rate);
        // Keeps the comparison from passing on changes that are all close to zero.
        Assert.True(expected.Count(change => Math.Abs(change) > 0.1f * Rate) > 20);

        float Loss()
        {
            net.runNet(inputs);
            var loss = 0f;
            for (var player = 0; player < 2; player++)
            {
                var (first, second, hex) = (targets[3 * player], targets[3 * player + 1], targets[3 * player + 2]);
                loss += MathF.Pow(first - net.Scores[2 * player], 2) + 0.025f * MathF.Pow(second - net.Scores[2 * player + 1], 2);
                var chance = net.locationScoreOutputs[player][0];
                // The usual log loss for a yes/no forecast, weighted 0.6: a chance of 0.5 costs
                // about 0.42 either way.
                loss -= 2 * 0.3f * MathF.Log(hex == 1 ? chance : 1 - chance);
            }
            return loss;
        }
    }

    [Fact]
    public void ParallelLearningGoesTheSameWay()
    {
        var shape = Shape();
        var inputs = Inputs(shape);
        List<int> moves = [0, 1, 2, 4, 6, 9, 10];
        float[] targets = [.. Enumerable.Range(0, 20).Select(i => i % 2)];
        var nets = new[] { Net(shape), Net(shape with { Parallel = true }) };
        foreach (var net in nets)
        {
            for (var step = 0; step < 100; step++)
            {
                net.runNet(inputs);
                net.train(moves, null, targets, testOnly: false);
            }
            // Training is to favour the first of the listed moves. Both nets start from the same
            // seed, yet their scores need only agree to 0.05.
            Assert.True(net.getProbs(moves)[0] > 0.9f);
        }
        Assert.Equal(nets[0].Scores, nets[1].Scores, (one, other) => Math.Abs(one - other) < 0.05f);
    }

    [Fact]
    public void WeightFilesFitOneNetExactly()
    {
        var shape = Shape();
        var saved = Net(shape);
        var text = File.ReadAllText(file).TrimEnd();
        // Uses another seed than saved, so equal outputs can only come from the file.
        NNHexComboNet Load(HexNetShape wanted) => new(wanted, false, file, false, new SubtractiveRandom(2));

        var loaded = Load(shape);
        saved.runNet(Inputs(shape));
        loaded.runNet(Inputs(shape));
        Assert.Equal(saved.moveOutputs, loaded.moveOutputs);
        Assert.Equal(saved.Scores, loaded.Scores);

        Assert.Equal("Wrong network size", Assert.Throws<InvalidDataException>(() => Load(shape with { HiddenSizes = [5, 5] })).Message);
        Assert.Equal("Wrong layer size", Assert.Throws<InvalidDataException>(() => Load(shape with { InputsPerField = 3 })).Message);
        // One number too many is noticed after reading; one too few, below, runs off the end of
        // the list.
        File.WriteAllText(file, text + ",0");
        Assert.Equal("Wrong weight file?", Assert.Throws<InvalidDataException>(() => Load(shape)).Message);
        File.WriteAllText(file, text[..text.LastIndexOf(',')]);
        Assert.Throws<ArgumentOutOfRangeException>(() => Load(shape));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 0)]
    [InlineData(2, 3)]
    public void NetsWithFewerOrMorePartsLearnAndComeBackFromTheirFile(int heads, int otherInputs)
    {
        // One score and 8 hexes for each head, so two heads make 17 targets for a player.
        var shape = Shape() with { LocationHeadsPerPlayer = heads, ScoreTargetsPerPlayer = 1 + 8 * heads, OtherInputs = otherInputs };
        var inputs = Inputs(shape);

        // A player's score, then 1 for every hex of the first head and 0 for those of the second.
        float[] Targets(float score) => [score, .. Enumerable.Range(0, 8 * heads).Select(i => i < 8 ? 1 : 0)];
        var net = Net(shape);
        for (var step = 0; step < 500; step++)
        {
            net.runNet(inputs);
            net.train(null, null, [.. Targets(0.5f), .. Targets(-0.5f)], testOnly: false);
        }
        // Until now the file holds the untrained weights from the start.
        net.saveWeights();
        var loaded = new NNHexComboNet(shape, false, file, false, new SubtractiveRandom(2));
        net.runNet(inputs);
        loaded.runNet(inputs);

        Assert.Equal(net.moveOutputs, loaded.moveOutputs);
        Assert.Equal([0.5f, -0.5f], loaded.Scores, (one, other) => Math.Abs(one - other) < 0.05f);
        // With two heads, outputs 0 and 2 are the players' first heads and learn 1, while 1 and 3
        // learn 0. Without heads the list must be empty, or the remainder would divide by zero.
        Assert.All(loaded.locationScoreOutputs, (hexes, head) => Assert.Equal(head % heads == 0, hexes[4] > 0.5f));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(64, 1)]
    [InlineData(65, 2)]
    public void FlagsArePackedIntoWords(int count, int words)
    {
        // The last flag is set so that the final word matters: with 65 flags, number 64 is the
        // only one in the second word.
        bool[] flags = [.. Enumerable.Range(0, count).Select(i => i % 3 == 0 || i == count - 1)];
        var packed = NNHexComboNet.BoolToUInt64(flags);

        Assert.Equal(words, packed.Count);
        Assert.Equal(flags, NNHexComboNet.UInt64ToFloat(packed, count).Select(input => input == 1));
    }
}
