/*
 * Provides the weights and the single steps of a block made of two full convolutions, from the
 * inputs to a middle grid and from there to the outputs. Each step handles one channel of one hex
 * and spreads over that hex and its neighbours. PushAround serves both halves on the way forward,
 * with a kernel of its own for each. On the way back, HandBackToMiddle works from outputError and
 * HandBackToInput from middleError, so the second half has to be finished first; both return the
 * error and, unless testing, let the weights learn.
 */
namespace korvo.BaseLogic.AI;

/// <summary>Two convolutions, whose result is added to the inputs.</summary>
public sealed class NNResidualBlock : NNHexBlock
{
    // By side and channel.
    readonly NNWeights[][] weightsToMiddle;
    readonly NNWeights[][] weightsToOutput;

    public override LayerType Type => LayerType.Residual;

    public NNResidualBlock(HexNetShape shape, bool pooling, SubtractiveRandom rand) : base(shape, pooling, rand)
    {
        (weightsToMiddle, weightsToOutput) = (NewKernel(), NewKernel());
        for (var side = 0; side < FILTER_SIZE; side++)
            for (var channel = 0; channel < inChannels; channel++)
                for (var output = 0; output < outChannels; output++)
                {
                    // The two kernels take turns drawing, so splitting this into two loops would
                    // change the weights that a seed leads to.
                    weightsToMiddle[side][channel].value[output] = NNWeights.Draw(rand, StdDev);
                    weightsToOutput[side][channel].value[output] = NNWeights.Draw(rand, StdDev);
                }
    }

    NNWeights[][] NewKernel() =>
        [.. Enumerable.Range(0, FILTER_SIZE).Select(_ => Enumerable.Range(0, inChannels).Select(_ => new NNWeights(outChannels)).ToArray())];

    private protected override string FirstHalf => "Exception in NNResidualBlocks::refreshBlock, FirstHalf:\n";
    private protected override string SecondHalf => "Exception in NNResidualBlocks::refreshBlock, second half:\n";
    private protected override string NoPullMode => "Hasn't been made thread safe and doesn't have global pooling";
    private protected override bool AddsInputs => true;

    private protected override void PushToMiddle(int hex, int channel, float input) => PushAround(weightsToMiddle, hex, channel, input, middleGridByChannel);

    private protected override void PushToOutput(int hex, int channel, float middle) => PushAround(weightsToOutput, hex, channel, middle, outputGridByChannel);

    void PushAround(NNWeights[][] kernel, int hex, int channel, float value, float[][] grid)
    {
        // Sides that lead off the board have a negative target and are left out, so hexes at the
        // edge gather fewer parts.
        for (var side = 0; side < FILTER_SIZE; side++)
            if (inToOutMapping[hex][side] is >= 0 and var target)
                Push(kernel[side][channel], value, grid[target]);
    }

    private protected override float HandBackToMiddle(int hex, int channel, float middle, bool testOnly, bool[][] open)
    {
        var error = 0f;
        // The open flags are those of the target hex, not of this one: an output closed there
        // neither hands back an error nor changes its weight.
        for (var side = 0; side < FILTER_SIZE; side++)
            if (inToOutMapping[hex][side] is >= 0 and var target)
                error += HandBack(weightsToOutput[side][channel], outputError[target], middle, testOnly, open[target]);
        return error;
    }

    private protected override float HandBackToInput(int hex, int channel, float input, bool testOnly)
    {
        var error = 0f;
        for (var side = 0; side < FILTER_SIZE; side++)
            if (inToOutMapping[hex][side] is >= 0 and var target)
                error += HandBack(weightsToMiddle[side][channel], middleError[target], input, testOnly);
        return error;
    }

    /// <summary>
    /// Pairs puts the two kernels side by side, weight 0 of both, then weight 1 of both, and needs
    /// them equally long, as NewKernel makes them. With 64 channels that is 7 * 64 = 448 lines of
    /// 128 numbers before the biases.
    /// </summary>
    internal override IEnumerable<IEnumerable<(NNWeights, int)>> WeightLines() =>
    [
        .. weightsToMiddle.SelectMany((side, s) => side.Select((weights, channel) => Pairs(weights, weightsToOutput[s][channel]))),
        .. BiasLines(),
    ];
}
