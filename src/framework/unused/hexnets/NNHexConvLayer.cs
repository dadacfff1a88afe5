/*
 * Computes new channel values for each hex as a weighted sum over itself and its neighbours, and
 * learns those weights. Inputs come from setInputs or from the layer before; refreshLayer then
 * starts from the biases, adds the inputs by pushing or pulling, and squashes the sums. On the way
 * back, calculateInputErrorAndAdjustWeights reads outputError and the inputs of that same refresh,
 * and adds to inputError, so clearError has to come before it. The weights are shared by all
 * hexes.
 */
namespace korvo.BaseLogic.AI;

/// <summary>A convolution: each hex sums up itself and its neighbours. The first layer of a net also takes inputs that belong to no hex.</summary>
public sealed class NNHexConvLayer : NNHexLayer
{
    /// <summary>
    /// Tells PullTo which hex feeds a given one through each side. A negative entry means there is
    /// none, as at the edge of the board.
    /// </summary>
    readonly int[][] outToInMapping;
    readonly bool binaryInputs;
    /// <summary>
    /// These stay false in a layer whose setInputs is not called, so its otherWeights then have no
    /// effect and do not learn.
    /// </summary>
    readonly bool[] otherInputs;

    // By side and input channel; by other input.
    readonly NNWeights[][] weights;
    readonly NNWeights biasWeights;
    readonly NNWeights[] otherWeights;

    /// <summary>Cuts off what is below zero; otherwise outputs bend towards -1 and 1.</summary>
    public bool USE_LIN_RECT { get; set; } = true;

    public override LayerType Type => LayerType.Convolutional;

    public NNHexConvLayer(HexNetShape shape, int inChannels, bool binary, SubtractiveRandom rand) : base(shape, inChannels, shape.Channels)
    {
        outToInMapping = HexGrid.Opposite(inToOutMapping);
        binaryInputs = binary;
        otherInputs = new bool[shape.OtherInputs];
        weights = [.. Enumerable.Range(0, FILTER_SIZE).Select(_ => Enumerable.Range(0, inChannels).Select(_ => new NNWeights(outChannels)).ToArray())];
        biasWeights = Biases(outChannels);
        otherWeights = [.. otherInputs.Select(_ => new NNWeights(outChannels))];

        // The spread shrinks with the number of inputs to a sum: 10 other inputs and 10 channels
        // make 80, so a binary layer gets sqrt(2 / 80) * 2.5, about 0.395.
        var stdDev = (float)Math.Sqrt(2.0 / (shape.OtherInputs + FILTER_SIZE * inChannels)) * (binary ? 2.5f : 2.3f);
        for (var side = 0; side < FILTER_SIZE; side++)
            for (var channel = 0; channel < inChannels; channel++)
                for (var output = 0; output < outChannels; output++)
                {
                    weights[side][channel].value[output] = NNWeights.Draw(rand, stdDev);
                    // Drawn once for each output, in between the others. Moving this changes the
                    // order of draws, and so the weights that a given seed leads to.
                    if (side == 0 && channel == 0)
                        foreach (var other in otherWeights)
                            other.value[output] = NNWeights.Draw(rand, stdDev);
                }
    }

    /// <summary>The inputs of each hex in play, then those that belong to none.</summary>
    public void setInputs(float[] inputs, int[] inPlay)
    {
        for (var i = 0; i < inPlay.Length; i++)
            Array.Copy(inputs, i * inChannels, inputGridByChannel[inPlay[i]], 0, inChannels);
        // With 3 hexes in play and 5 channels, other input 1 is at 3 * 5 + 1 = 16.
        for (var k = 0; k < otherInputs.Length; k++)
            otherInputs[k] = inputs[inPlay.Length * inChannels + k] > 0.5;
    }

    public override void refreshLayer()
    {
        StartFrom(biasWeights, outputGridByChannel);
        if (binaryInputs)
            RefreshFromFlags();
        else if (skipZeroes)
            ForEachHex("Exception in NNHexConvLayer::refreshLayer:\n", PushFrom);
        else
            ForEachHex("Exception in NNHexConvLayer::refreshLayer:\n", PullTo);

        // PushFrom drops values that are not above zero, so with skipZeroes the layers that are
        // not binary cut off at zero even when USE_LIN_RECT is off.
        foreach (var hex in outputGridByChannel)
            for (var channel = 0; channel < outChannels; channel++)
                hex[channel] = USE_LIN_RECT || skipZeroes && !binaryInputs ? Math.Max(0, hex[channel]) : (float)Math.Tanh(hex[channel]);
    }

    void RefreshFromFlags()
    {
        for (var hex = 0; hex < numHexes; hex++)
            PushFrom(hex);
        // Other inputs have no place on the board, so each one that is set adds the same amounts
        // to every hex of the grid, in play or not.
        for (var k = 0; k < otherInputs.Length; k++)
            if (otherInputs[k])
                foreach (var hex in outputGridByChannel)
                    otherWeights[k].Push(1, hex);
    }

    /// <summary>
    /// Neighbours write to the same target when hexes run in parallel, which is why the sums go
    /// through the base class's Push and not straight to the array.
    /// </summary>
    void PushFrom(int hex)
    {
        for (var channel = 0; channel < inChannels; channel++)
        {
            var value = inputGridByChannel[hex][channel];
            if (binaryInputs)
                value = value > 0.5 ? 1 : 0;
            if (value <= 0)
                continue;
            for (var side = 0; side < FILTER_SIZE; side++)
                if (inToOutMapping[hex][side] is >= 0 and var target)
                    Push(weights[side][channel], value, outputGridByChannel[target]);
        }
    }

    /// <summary>
    /// Gives the same sums as PushFrom as long as no input is negative, but gathers them by target,
    /// so each call writes to its own hex alone.
    /// </summary>
    void PullTo(int hex)
    {
        for (var side = 0; side < FILTER_SIZE; side++)
            if (outToInMapping[hex][side] is >= 0 and var source)
                for (var channel = 0; channel < inChannels; channel++)
                    weights[side][channel].Push(inputGridByChannel[source][channel], outputGridByChannel[hex]);
    }

    public override void calculateInputErrorAndAdjustWeights(bool testOnly)
    {
        for (var hex = 0; hex < numHexes; hex++)
            for (var channel = 0; channel < inChannels; channel++)
            {
                var input = inputGridByChannel[hex][channel];
                // A zero input had no part in the outputs, so its weights have nothing to learn
                // and its error stays 0.
                if (input == 0)
                    continue;
                // For tanh the slope is 1 - y * y, with y the value that came in: 0.5 gives 0.75,
                // while 0.99 would give 0.02 and is raised to 0.05 so that learning does not
                // stall.
                var slope = USE_LIN_RECT ? 1 : (float)Math.Max(0.05, 1 - (double)input * input);
                for (var side = 0; side < FILTER_SIZE; side++)
                    if (inToOutMapping[hex][side] is >= 0 and var target)
                        inputError[hex][channel] += slope * HandBack(weights[side][channel], outputError[target], input, testOnly);
            }
        if (testOnly)
            return;

        // Biases and other inputs act on every hex with the value 1, so they learn once from the
        // errors summed over the grid.
        var errors = new float[outChannels];
        foreach (var hex in outputError)
            for (var channel = 0; channel < outChannels; channel++)
                errors[channel] += hex[channel];
        biasWeights.updateError(lRate, errors, 1);
        for (var k = 0; k < otherInputs.Length; k++)
            if (otherInputs[k])
                otherWeights[k].updateError(lRate, errors, 1);
    }

    /// <summary>
    /// Saved weights are matched by place, so this order must not change. The other inputs are
    /// turned round: one line for each output channel, running over the inputs.
    /// </summary>
    internal override IEnumerable<IEnumerable<(NNWeights, int)>> WeightLines() =>
    [
        .. weights.SelectMany(side => side).Select(Line),
        Line(biasWeights),
        .. Enumerable.Range(0, outChannels).Select(channel => otherWeights.Select(other => (other, channel))),
    ];
}
