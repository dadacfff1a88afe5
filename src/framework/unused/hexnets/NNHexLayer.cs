namespace korvo.BaseLogic.AI;

/// <summary>The kinds of hex layers, as the weight files number them.</summary>
public enum LayerType { NONE = 0, Convolutional, Residual, Mobile }

/// <summary>A layer that gives every hex of a board new values from those of its neighbours.</summary>
public abstract class NNHexLayer
{
    public const int FILTER_SIZE = 7;

    public int numHexes { get; }
    public int inChannels { get; }
    public int outChannels { get; }

    /// <summary>By hex, then by channel.</summary>
    public float[][] inputGridByChannel { get; }
    public float[][] outputGridByChannel { get; }
    public float[][] inputError { get; }
    public float[][] outputError { get; }

    private protected readonly int[][] inToOutMapping;
    private protected readonly float lRate;
    private protected readonly bool makeParallel;
    private protected readonly bool skipZeroes;

    protected NNHexLayer(HexNetShape shape, int inChannels, int outChannels)
    {
        numHexes = shape.GridWidth * shape.GridHeight;
        (this.inChannels, this.outChannels) = (inChannels, outChannels);
        (lRate, makeParallel, skipZeroes) = (shape.LearningRate, shape.Parallel, shape.SkipZeroes);
        inToOutMapping = HexGrid.Neighbours(shape.GridWidth, shape.GridHeight, shape.Slanted);
        (inputGridByChannel, inputError) = (NewGrid(inChannels), NewGrid(inChannels));
        (outputGridByChannel, outputError) = (NewGrid(outChannels), NewGrid(outChannels));
    }

    public abstract LayerType Type { get; }

    /// <summary>Recomputes the outputs.</summary>
    public abstract void refreshLayer();

    /// <summary>Hands the errors of the outputs back to the inputs, and unless it is only a test, learns from them.</summary>
    public abstract void calculateInputErrorAndAdjustWeights(bool testOnly);

    /// <summary>Every weight in the order of the weight file, line by line.</summary>
    internal abstract IEnumerable<IEnumerable<(NNWeights Weights, int Index)>> WeightLines();

    public virtual void clearError()
    {
        Clear(inputError);
        Clear(outputError);
    }

    public void inputsFromOtherOutputs(NNHexLayer other) => Copy(other.outputGridByChannel, inputGridByChannel);

    public void pullErrorFromBelow(NNHexLayer other) => Copy(other.inputError, outputError);

    private protected float[][] NewGrid(int channels) => [.. Enumerable.Range(0, numHexes).Select(_ => new float[channels])];

    private protected static void Clear(float[][] grid)
    {
        foreach (var hex in grid)
            Array.Clear(hex);
    }

    private protected static void StartFrom(NNWeights biases, float[][] grid)
    {
        foreach (var hex in grid)
            biases.value.CopyTo(hex, 0);
    }

    static void Copy(float[][] from, float[][] to)
    {
        for (var hex = 0; hex < from.Length; hex++)
            from[hex].CopyTo(to[hex], 0);
    }

    private protected static NNWeights Biases(int count)
    {
        var biases = new NNWeights(count);
        Array.Fill(biases.value, 0.1f);
        return biases;
    }

    private protected void ForEachHex(string heading, Action<int> work) => ParallelWork.ForEach(numHexes, makeParallel, heading, work);

    /// <summary>Adds a value's part to the sums of a hex. Several hexes may do so at once.</summary>
    private protected void Push(NNWeights weights, float value, float[] sums)
    {
        if (!makeParallel)
            weights.Push(value, sums);
        else
            for (var k = 0; k < sums.Length; k++)
                NeuralNet.ThreadSafeIncrement(ref sums[k], weights.value[k] * value);
    }

    /// <summary>The error that comes back through the weights, which learn from it on the way. Closed outputs have no part in it.</summary>
    private protected float HandBack(NNWeights weights, float[] errors, float fatherVal, bool testOnly, bool[]? open = null)
    {
        if (!makeParallel)
            return HandBackAlone(weights, errors, fatherVal, testOnly, open);
        lock (weights)
            return HandBackAlone(weights, errors, fatherVal, testOnly, open);
    }

    float HandBackAlone(NNWeights weights, float[] errors, float fatherVal, bool testOnly, bool[]? open)
    {
        var sum = 0f;
        for (var k = 0; k < errors.Length; k++)
        {
            if (open != null && !open[k])
                continue;
            sum += errors[k] * weights.value[k];
            if (!testOnly)
                weights.updateError(k, lRate, errors[k], fatherVal);
        }
        return sum;
    }

    private protected static IEnumerable<(NNWeights, int)> Line(NNWeights weights) => weights.value.Select((_, index) => (weights, index));

    private protected static IEnumerable<(NNWeights, int)> Pairs(NNWeights one, NNWeights other) =>
        one.value.SelectMany((_, index) => new[] { (one, index), (other, index) });
}
