namespace korvo.BaseLogic.AI;

/// <summary>A dense net: every cell of a layer feeds every cell of the next.</summary>
public sealed partial class NeuralNet
{
    // Smaller layers aren't worth other cores.
    const int parallelThreshold = 100;
    const float BiasWeight = 0.1f;

    public readonly NNLayer inputs;
    public readonly NNLayer[] hidden;
    public readonly NNLayer outputs;

    /// <summary>By layer, then by the cell they come from.</summary>
    public readonly NNWeights[][] weights;

    readonly float[] lRate;
    readonly bool makeParallel;
    readonly bool skipZeroes;

    /// <summary>
    /// A net with drawn weights. <paramref name="nodesPerL"/> counts the cells of each layer, with the bias in all but the last;
    /// <paramref name="learning"/> has a rate for the weights that leave each layer.
    /// </summary>
    /// <param name="skipZ">Passes over cells that are 0, which gives the same outputs sooner.</param>
    public NeuralNet(int[] nodesPerL, SQUASHING[] types, float[] learning, SubtractiveRandom rand, bool parallel, bool skipZ)
    {
        var last = nodesPerL.Length - 1;
        inputs = new(nodesPerL[0], SQUASHING.LINEAR, withBias: true);
        hidden = [.. Enumerable.Range(1, last - 1).Select(layer => new NNLayer(nodesPerL[layer], types[layer], withBias: true))];
        outputs = new(nodesPerL[last], types[last], withBias: false);
        weights = [.. Enumerable.Range(0, last).Select(layer => DrawWeights(nodesPerL[layer], nodesPerL[layer + 1], rand))];
        lRate = learning[..last];
        makeParallel = parallel;
        skipZeroes = skipZ;
    }

    /// <summary>Runs beside another net with the same weights, as long as nobody trains one of them.</summary>
    public NeuralNet(NeuralNet sharing)
    {
        (inputs, outputs) = (new(sharing.inputs), new(sharing.outputs));
        hidden = Array.ConvertAll(sharing.hidden, layer => new NNLayer(layer));
        (weights, lRate, makeParallel, skipZeroes) = (sharing.weights, sharing.lRate, sharing.makeParallel, sharing.skipZeroes);
    }

    static NNWeights[] DrawWeights(int fathers, int sons, SubtractiveRandom rand)
    {
        var stdDev = (float)Math.Sqrt(2.0 / fathers);
        var drawn = new NNWeights[fathers];
        drawn[0] = new(sons);
        Array.Fill(drawn[0].value, BiasWeight);
        for (var j = 1; j < fathers; j++)
            drawn[j] = new(sons, rand, stdDev);
        return drawn;
    }

    public NNLayer getLayer(int layer) =>
        layer == 0 ? inputs
        : layer > 0 && layer <= hidden.Length ? hidden[layer - 1]
        : layer == hidden.Length + 1 ? outputs
        : throw new ArgumentOutOfRangeException(nameof(layer), "Error!");

    public void setInputs(ReadOnlySpan<float> inData) => inData.CopyTo(inputs.output.AsSpan(1));

    /// <summary>Recomputes every output from the inputs.</summary>
    public void refreshAll()
    {
        for (var layer = 1; layer <= weights.Length; layer++)
        {
            if (skipZeroes)
                getLayer(layer).RefreshFromNonZeroes(getLayer(layer - 1), weights[layer - 1]);
            else
                RefreshCells(getLayer(layer), getLayer(layer - 1), weights[layer - 1]);
        }
    }

    void RefreshCells(NNLayer layer, NNLayer below, NNWeights[] weights) =>
        ParallelWork.ForEach(
            layer.Length, makeParallel && below.Length > parallelThreshold, "Exception in NeuralNet::refreshLayer:\n",
            cell => layer.RefreshCell(cell, below, weights));

    /// <summary>The outputs as probabilities of the legal moves; a higher temperature makes them more alike.</summary>
    public float[] softmaxOutputs(bool[] legal, float temp)
    {
        var probabilities = new float[outputs.Length];
        var sum = 0f;
        for (var i = 0; i < probabilities.Length; i++)
            if (legal[i])
                sum += probabilities[i] = (float)Math.Exp(outputs.output[i] / temp);
        for (var i = 0; i < probabilities.Length; i++)
            probabilities[i] /= sum;
        return probabilities;
    }
}
