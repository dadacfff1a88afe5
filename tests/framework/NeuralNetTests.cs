/*
 * Checks the neural network classes: passes through NeuralNet, loading and saving of weights, the
 * squashing curves, single updates in NNWeights, and training of NeuralNet and ComboNet. Weights
 * are drawn from a seeded SubtractiveRandom, so nets built by the Net helper with the same seed
 * and layer sizes start out alike and can be compared number by number. Weights are stored by
 * layer, then by sending node, then by receiving node, and node 0 of a sending layer is the bias.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace Vineyard.Framework.Tests;

public sealed class NeuralNetTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so cases do not share this file, and
    /// Dispose removes it afterwards.
    /// </summary>
    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>
    /// The first and last layers are linear and those between are leaky, so nodes needs at least
    /// two entries: Enumerable.Repeat throws on a negative count.
    /// </summary>
    static NeuralNet Net(int seed, int[] nodes, bool parallel = false, bool skipZeroes = true) => new(
        nodes, [SQUASHING.LINEAR, .. Enumerable.Repeat(SQUASHING.LEAKY_LIN_RECT, nodes.Length - 2), SQUASHING.LINEAR],
        [.. nodes.Select(_ => 0.01f)], new SubtractiveRandom(seed), parallel, skipZeroes);

    [Fact]
    public void PassingOverZeroesGivesTheSameOutputs()
    {
        var random = new Random(1);
        var quick = Net(1, [151, 30, 120, 9]);
        NeuralNet[] thorough = [Net(1, [151, 30, 120, 9], skipZeroes: false), Net(1, [151, 30, 120, 9], parallel: true, skipZeroes: false)];
        for (var position = 0; position < 5; position++)
        {
            // 150 inputs go into a layer of 151 nodes, the remaining one being the bias. About
            // three in four are zero, so that skipping has plenty to pass over.
            float[] inputs = [.. Enumerable.Range(0, 150).Select(_ => random.Next(4) == 0 ? random.NextSingle() - 0.5f : 0)];
            quick.setInputs(inputs);
            quick.refreshAll();
            foreach (var net in thorough)
            {
                net.setInputs(inputs);
                net.refreshAll();
                // Compared without tolerance: neither skipping zeroes nor working in parallel may
                // change even the last bit.
                Assert.Equal(quick.outputs.output, net.outputs.output);
            }
        }
    }

    [Fact]
    public void EveryWeightIsDrawnButThoseOfTheBias()
    {
        var random = new SubtractiveRandom(7);
        var net = new NeuralNet([4, 3, 2], new SQUASHING[3], new float[3], random, false, true);

        var same = new SubtractiveRandom(7);
        // Layers of 4, 3 and 2 nodes hold 4 * 3 + 3 * 2 = 18 weights. The two bias rows, 3 + 2,
        // stay at 0.1 and take no draw, which leaves 13. If the constructor drew more or fewer,
        // the next numbers of the two generators would differ.
        for (var draw = 0; draw < 3 * 3 + 2 * 2; draw++)
            same.NextDouble();
        Assert.Equal(same.Next(), random.Next());
        Assert.Equal([0.1f, 0.1f, 0.1f], net.weights[0][0].value);
    }

    /// <summary>
    /// The net takes 2 * 2 + 2 * 2 = 8 numbers. Line breaks need not match the rows, commas may
    /// trail at the end of a line, and a ninth number is ignored. Too few numbers, a blank line in
    /// between or a gap between two numbers make loading fail.
    /// </summary>
    [Theory]
    [InlineData("1,2,3,4,5,6\n7,8", true)]
    [InlineData("1,2,,\n3,4,\n5, 6 ,7e0,8,\n", true)]
    [InlineData("1,2,3,4,5,6,7,8,9", true)]
    [InlineData("1,2,3,4,5,6,7", false)]
    [InlineData("1,2,3,4\n\n5,6,7,8", false)]
    [InlineData("1,2,3,,4,5,6,7,8", false)]
    public void AWeightFileIsAListOfNumbers(string text, bool loads)
    {
        File.WriteAllText(file, text);
        var net = Net(1, [2, 2, 2]);

        var failure = Record.Exception(() => net.loadWeights(null, file, loadFromEmbedded: false));

        Assert.Equal(loads, failure == null);
        if (loads)
            Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], net.weights.SelectMany(layer => layer).SelectMany(row => row.value));
    }

    [Fact]
    public void SavedWeightsComeBackExactly()
    {
        var saved = Net(1, [5, 4, 3]);
        saved.saveWeights(file);
        // Another seed gives other starting weights, so equality can only come from the file.
        var loaded = Net(2, [5, 4, 3]);
        loaded.loadWeights(null, file, loadFromEmbedded: false);

        // One line for each sending node: 5 + 4.
        Assert.Equal(9, File.ReadAllLines(file).Length);
        Assert.Equal(saved.weights.SelectMany(layer => layer).Select(row => row.value), loaded.weights.SelectMany(layer => layer).Select(row => row.value));
    }

    [Theory]
    [InlineData(SQUASHING.LINEAR, -3, -3, 1)]
    [InlineData(SQUASHING.TANH, 10.5, 1, 0.05)]
    [InlineData(SQUASHING.TANH, 0.5, 0.46211717, 0.7864477)]
    [InlineData(SQUASHING.FLAT_TANH, -3, -0.75, 0.32653061)]
    [InlineData(SQUASHING.EXT_TANH, 1.5, 1.30682, 0.4804592)]
    [InlineData(SQUASHING.LOGISTIC, -10.5, 0, 0.05)]
    [InlineData(SQUASHING.LOGISTIC, 1, 0.7310586, 0.1966119)]
    [InlineData(SQUASHING.LIN_RECT, -2, 0, 0)]
    [InlineData(SQUASHING.LEAKY_LIN_RECT, 2, 2, 1)]
    [InlineData(SQUASHING.LEAKY_LIN_RECT, 1e-8f, 5e-10, 0.05)]
    public void ACellsOutputFollowsItsCurve(SQUASHING squash, float sum, float output, float slope)
    {
        Assert.Equal(output, squash.Output(sum), 1e-5f);
        // Derivative takes the cell's output, not its sum. For TANH at 0.5 that is 1 - 0.46211717²
        // = 0.7864477. At 10.5 the same formula gives about 0, but 0.05 is expected, so a
        // saturated cell can still learn.
        Assert.Equal(slope, squash.Derivative(squash.Output(sum)), 1e-5f);
    }

    [Fact]
    public void LearningKeepsItsMomentumAndRefusesLeaps()
    {
        var weights = new NNWeights(1);
        weights.updateError(0.1f, [1], 0.5f);
        weights.updateError(0.1f, [1], 0.5f);
        // The first step is 0.1 * 1 * 0.5 = 0.05. The second adds 0.9 of the step before it: 0.05
        // + 0.045 = 0.095.
        Assert.Equal(0.05f + 0.095f, weights.value[0], 1e-6f);

        foreach (var error in new[] { 100, float.NaN })
            Assert.Equal("Problem with weights", Assert.Throws<InvalidOperationException>(() => weights.updateError(0.1f, [error], 1)).Message);
        // The refused updates must leave the weight as it was, at 0.145.
        Assert.Equal(0.145f, weights.value[0], 1e-6f);
    }

    // Each weight must move by its part in the squared error, which is measured by changing it a little.
    [Fact]
    public void ABatchMovesEveryWeightDownTheSlopeOfTheError()
    {
        const float rate = 0.01f;
        const float nudge = 1e-2f;
        float[][] seats = [[0.5f, 0, -1], [1, 0.25f, 0]];
        float[] board = [0.75f, 0], targets = [0.4f, -0.6f];
        var net = new ComboNet(2, 3, 6, 2, SQUASHING.LINEAR, 2, 5, 2, SQUASHING.LINEAR, 0, new SubtractiveRandom(3), rate, true);

        var expected = new List<float>();
        foreach (var (weights, son, learning) in Weights())
        {
            var value = weights.value[son];
            weights.value[son] = value + nudge;
            var above = HalfSquaredError();
            weights.value[son] = value - nudge;
            // The error with the weight lowered minus the error with it raised, over twice the
            // nudge, is the downhill slope. Multiplied by the learning rate, it gives the expected
            // move.
            expected.Add(value + learning * (HalfSquaredError() - above) / (2 * nudge));
            // Put back before the next weight is tried, or the later measurements would start from
            // a changed net.
            weights.value[son] = value;
        }

        // The last measurement ran with a nudged weight, so the outputs must be refreshed before
        // training uses them.
        net.runNet(seats, board);
        net.train(seats, targets, skipPlayer: false, batch: true);
        net.updateBatchEndWeights();

        // Weights() is a lazy query, so this second walk reads the values after training, in the
        // same order in which expected was filled.
        Assert.Equal(expected, Weights().Select(weight => weight.Weights.value[weight.Son]), (one, other) => Math.Abs(one - other) < 2e-5f);

        IEnumerable<(NNWeights Weights, int Son, float Learning)> Weights() =>
            from part in new[] { net.playerNet, net.gameNet }
            from layer in Enumerable.Range(0, 2)
            from row in part.weights[layer]
            from son in Enumerable.Range(0, row.value.Length)
            select (row, son, layer == 0 ? rate / MathF.Sqrt(2) : rate);

        float HalfSquaredError()
        {
            net.runNet(seats, board);
            return net.gameNet.outputs.output.Zip(targets, (output, target) => (target - output) * (target - output) / 2).Sum();
        }
    }

    [Fact]
    public void MovesLearnAsProbabilitiesOfTheLegalOnes()
    {
        var net = Net(5, [4, 8, 4]);
        for (var step = 0; step < 2000; step++)
            net.train([1, 0, 1], [0.75f, 9, 0.25f, 2], batch: false, null, moveActions: 3, moveNums: [0, 2]);

        var probabilities = net.softmaxOutputs([true, false, true, false], 1);
        Assert.Equal([0.75f, 0, 0.25f, 0], probabilities, (one, other) => Math.Abs(one - other) < 0.01f);
        Assert.Equal(2, net.outputs.output[3], 0.01f);
    }
}
