using System.Numerics;

namespace korvo.BaseLogic.AI;

/// <summary>
/// A net for games on a board of hexes. From the hexes and their neighbours it tells how promising each move is, how the
/// players will score, and how they will score on each hex.
/// </summary>
public sealed partial class NNHexComboNet
{
    const float BiasWeight = 0.1f;

    readonly HexNetShape shape;
    readonly int totalGridSize;
    readonly NNHexLayer[] layers;
    readonly NeuralNet scoreNet;

    // The heads: moves to a hex, the scores of a hex, and all other moves.
    readonly NNWeights gridToLocationMoveWeights;
    readonly NNWeights[] gridToLocationScoreWeights;
    readonly NNWeights regularBiasToLocationScoreWeights;
    readonly NNWeights[] hiddenToMoveWeights;

    readonly float[] moveErrors;
    readonly float[][] locationScoreErrors;

    string weightsLocation;

    /// <summary>By move: first the moves to each hex of the grid, then the others.</summary>
    public float[] moveOutputs { get; }

    /// <summary>By head, then by hex.</summary>
    public float[][] locationScoreOutputs { get; }

    /// <summary>The scores of the players, one after the other.</summary>
    public float[] Scores => scoreNet.outputs.output;

    /// <summary>A new net, which is saved at once, or with <paramref name="initialize"/> off one from a file.</summary>
    public NNHexComboNet(HexNetShape shape, bool initialize, string weightsFile, bool loadFromEmbedded, SubtractiveRandom rand)
    {
        this.shape = shape;
        weightsLocation = weightsFile;
        totalGridSize = shape.GridWidth * shape.GridHeight;
        layers = [.. shape.Layers.Select((type, layer) => CreateLayer(type, layer, rand))];

        var heads = shape.LocationHeadsPerPlayer * shape.Players;
        var stdDev = 2 * (float)Math.Sqrt(1.0 / (shape.Channels * shape.InPlayHexes.Length));
        gridToLocationMoveWeights = new(shape.Channels, rand, stdDev);
        hiddenToMoveWeights =
            [.. Enumerable.Range(totalGridSize, shape.MasterActions - totalGridSize).Select(_ => new NNWeights(shape.HiddenSizes[^1], rand, stdDev))];
        regularBiasToLocationScoreWeights = new(heads);
        Array.Fill(regularBiasToLocationScoreWeights.value, BiasWeight);
        gridToLocationScoreWeights = [.. Enumerable.Range(0, heads).Select(_ => new NNWeights(shape.Channels, rand, stdDev))];
        scoreNet = CreateScoreNet(rand);

        moveOutputs = new float[shape.MasterActions];
        moveErrors = new float[shape.MasterActions];
        (locationScoreOutputs, locationScoreErrors) = (NewHeads(heads), NewHeads(heads));

        if (initialize)
            saveWeights();
        else
            loadWeights(weightsFile, loadFromEmbedded, typeof(NNHexComboNet).Assembly);
    }

    NNHexLayer CreateLayer(LayerType type, int layer, SubtractiveRandom rand) => type switch
    {
        LayerType.Convolutional => new NNHexConvLayer(shape, layer == 0 ? shape.InputsPerField : shape.Channels, binary: layer == 0, rand),
        LayerType.Residual => new NNResidualBlock(shape, shape.GlobalPooling && MayPool(layer), rand),
        LayerType.Mobile => new NNMobileNetLayer(shape, shape.GlobalPooling && MayPool(layer), rand),
        _ => throw new InvalidOperationException("Unknown layer type"),
    };

    /// <summary>The last layer, and in a deeper net one in the middle.</summary>
    bool MayPool(int layer) => layer == shape.Layers.Length - 1 || shape.Layers.Length > 2 && layer == shape.Layers.Length / 2 - 1;

    NeuralNet CreateScoreNet(SubtractiveRandom rand)
    {
        int[] nodes =
        [
            shape.OtherInputs + shape.Channels * shape.InPlayHexes.Length + 1,
            .. shape.HiddenSizes,
            shape.Players * (shape.ScoreTargetsPerPlayer - shape.LocationHeadsPerPlayer * shape.InPlayHexes.Length),
        ];
        SQUASHING[] types = [SQUASHING.LINEAR, .. shape.HiddenSizes.Select(_ => SQUASHING.LEAKY_LIN_RECT), SQUASHING.LINEAR];
        return new(nodes, types, [.. nodes.Select(_ => shape.LearningRate)], rand, shape.Parallel, shape.SkipZeroes);
    }

    float[][] NewHeads(int heads) => [.. Enumerable.Range(0, heads).Select(_ => new float[totalGridSize])];

    /// <summary>The inputs are those of each hex in play, then the others. Layers before the starting one keep what they have.</summary>
    public void runNet(float[] inputs, int startFromLayer = 0)
    {
        ((NNHexConvLayer)layers[0]).setInputs(inputs, shape.InPlayHexes);
        for (var layer = startFromLayer; layer < layers.Length; layer++)
        {
            if (layer > 0)
                layers[layer].inputsFromOtherOutputs(layers[layer - 1]);
            layers[layer].refreshLayer();
        }
        RunScoreNet(inputs);
        ScoreMoves();
        ScoreLocations();
    }

    /// <summary>The same from flags that are packed into words.</summary>
    public void runNet(List<ulong> int64Inputs, int startFromLayer = 0) => runNet(UInt64ToFloat(int64Inputs, NumFloatInputs), startFromLayer);

    int NumFloatInputs => shape.OtherInputs + shape.InputsPerField * shape.InPlayHexes.Length;

    void RunScoreNet(float[] inputs)
    {
        var scoreInputs = scoreNet.inputs.output.AsSpan(1);
        for (var i = 0; i < shape.InPlayHexes.Length; i++)
            layers[^1].outputGridByChannel[shape.InPlayHexes[i]].CopyTo(scoreInputs[(i * shape.Channels)..]);
        inputs.AsSpan(shape.InPlayHexes.Length * shape.InputsPerField, shape.OtherInputs).CopyTo(scoreInputs[(shape.InPlayHexes.Length * shape.Channels)..]);
        scoreNet.refreshAll();
    }

    void ScoreMoves()
    {
        for (var hex = 0; hex < totalGridSize; hex++)
            moveOutputs[hex] = gridToLocationMoveWeights.Pull(layers[^1].outputGridByChannel[hex]);
        for (var action = 0; action < hiddenToMoveWeights.Length; action++)
            moveOutputs[totalGridSize + action] = hiddenToMoveWeights[action].Pull(scoreNet.hidden[^1].output);
    }

    void ScoreLocations()
    {
        for (var head = 0; head < locationScoreOutputs.Length; head++)
            foreach (var hex in shape.InPlayHexes)
                locationScoreOutputs[head][hex] = SQUASHING.LOGISTIC.Output(
                    regularBiasToLocationScoreWeights.value[head] + gridToLocationScoreWeights[head].Pull(layers[^1].outputGridByChannel[hex]));
    }

    /// <summary>How likely each of the listed moves is.</summary>
    public float[] getProbs(List<int> allMasterMoves) => Softmax.Of(moveOutputs, allMasterMoves);

    public static float[] UInt64ToFloat(List<ulong> blocks, int numFloatInputs)
    {
        var inputs = new float[numFloatInputs];
        for (var i = 0; i < blocks.Count; i++)
            for (var rest = blocks[i]; rest != 0; rest &= rest - 1)
                inputs[64 * i + BitOperations.TrailingZeroCount(rest)] = 1;
        return inputs;
    }

    public static List<ulong> BoolToUInt64(bool[] binary)
    {
        var blocks = new ulong[(binary.Length + 63) / 64];
        for (var i = 0; i < binary.Length; i++)
            if (binary[i])
                blocks[i / 64] |= 1UL << i % 64;
        return [.. blocks];
    }
}
