/*
 * Provides the weights and the single steps of a block that mixes space and channels separately,
 * which takes far fewer weights: with 64 channels in and out, 7 * 64 + 64 * 64 = 4544 against
 * 57344 for two full convolutions. Each step handles one channel of one hex. Going forward,
 * PushToMiddle must be done for all neighbours before PushToOutput reads the middle; going back,
 * HandBackToMiddle draws on outputError and HandBackToInput on middleError, so the middle's errors
 * must be complete in between.
 */
namespace korvo.BaseLogic.AI;

/// <summary>A lighter block: first each channel by itself with its neighbours, then each hex by itself with all channels.</summary>
public sealed class NNMobileNetLayer : NNHexBlock
{
    // By side, one for each channel.
    readonly NNWeights[] weightsToMiddle;

    // By channel.
    readonly NNWeights[] weightsToOutput;

    public override LayerType Type => LayerType.Mobile;

    public NNMobileNetLayer(HexNetShape shape, bool pooling, SubtractiveRandom rand) : base(shape, pooling, rand)
    {
        weightsToMiddle = [.. Enumerable.Range(0, FILTER_SIZE).Select(_ => new NNWeights(inChannels))];
        weightsToOutput = new NNWeights[inChannels];
        for (var side = 0; side < FILTER_SIZE; side++)
            for (var channel = 0; channel < inChannels; channel++)
            {
                weightsToMiddle[side].value[channel] = NNWeights.Draw(rand, StdDev);
                // Each channel's output weights are drawn right after its weight for side 0;
                // another order would give other weights for the same seed.
                if (side == 0)
                    weightsToOutput[channel] = new(outChannels, rand, StdDev);
            }
    }

    private protected override string FirstHalf => "";
    private protected override string SecondHalf => "";
    private protected override string NoPullMode => "Hasn't been made thread safe and doesn't have global pooling and is residual block";
    private protected override bool AddsInputs => false;

    private protected override void PushToMiddle(int hex, int channel, float input)
    {
        // Up to seven hexes add to the same middle value, so the sum must be safe for threads.
        for (var side = 0; side < FILTER_SIZE; side++)
            if (inToOutMapping[hex][side] is >= 0 and var target)
                NeuralNet.ThreadSafeIncrement(ref middleGridByChannel[target][channel], input * weightsToMiddle[side].value[channel]);
    }

    private protected override void PushToOutput(int hex, int channel, float middle) => Push(weightsToOutput[channel], middle, outputGridByChannel[hex]);

    private protected override float HandBackToMiddle(int hex, int channel, float middle, bool testOnly, bool[][] open) =>
        HandBack(weightsToOutput[channel], outputError[hex], middle, testOnly);

    private protected override float HandBackToInput(int hex, int channel, float input, bool testOnly)
    {
        var error = 0f;
        for (var side = 0; side < FILTER_SIZE; side++)
        {
            if (inToOutMapping[hex][side] is not (>= 0 and var target))
                continue;
            var weights = weightsToMiddle[side];
            // One set serves all hexes and channels of a side. The lock also keeps the reading of
            // the weight together with its update, and the error is taken before the weight
            // learns.
            lock (weights)
            {
                error += middleError[target][channel] * weights.value[channel];
                if (!testOnly)
                    weights.updateError(channel, lRate, middleError[target][channel], input);
            }
        }
        return error;
    }

    internal override IEnumerable<IEnumerable<(NNWeights, int)>> WeightLines() =>
        [.. weightsToMiddle.Select(Line), .. weightsToOutput.Select(Line), .. BiasLines()];
}
