/*
 * Runs a two-step block forwards and backwards, and leaves the weights between hexes to its
 * subclasses. refreshLayer starts from the biases, pushes the inputs to the middle, pools if
 * asked, pushes the rectified middle to the output and finishes it.
 * calculateInputErrorAndAdjustWeights goes the other way and relies on the values that
 * refreshLayer left in the grids, so it must follow a pass over the same inputs. Errors add up
 * from call to call until clearError.
 */
namespace korvo.BaseLogic.AI;

/// <summary>Two steps in one layer, with values of its own in the middle, and a view of the whole board if it pools.</summary>
public abstract class NNHexBlock : NNHexLayer
{
    /// <summary>
    /// Indexed by hex first and then by channel; after refreshLayer its values are rectified, so
    /// none is below zero.
    /// </summary>
    private protected readonly float[][] middleGridByChannel;
    private protected readonly float[][] middleError;

    readonly NNWeights biasWeightsToMiddle;
    readonly NNWeights biasWeightsToOutput;

    // Of each channel the sum over the board by hex, then the highest value and where it is.
    readonly float[] globalValues;
    readonly float[] globalErrors;
    /// <summary>
    /// The hex that gets the error of a channel's highest value. It keeps its old entry when no
    /// middle is above zero, but then the way back skips that whole channel.
    /// </summary>
    readonly int[] channelMaxLocations;
    NNWeights[] globalBiasWeights = [];

    private protected NNHexBlock(HexNetShape shape, bool pooling, SubtractiveRandom rand) : base(shape, shape.Channels, shape.Channels)
    {
        (middleGridByChannel, middleError) = (NewGrid(outChannels), NewGrid(outChannels));
        (biasWeightsToMiddle, biasWeightsToOutput) = (Biases(outChannels), Biases(outChannels));
        (globalValues, globalErrors) = (new float[2 * outChannels], new float[2 * outChannels]);
        channelMaxLocations = new int[outChannels];
        if (pooling)
            DrawGlobalWeights(rand);
    }

    /// <summary>
    /// The spread falls with the square root of the channels: four times as many halve it.
    /// </summary>
    private protected float StdDev => (float)Math.Sqrt(0.25 / (FILTER_SIZE * outChannels));

    public bool globalPooling => globalBiasWeights.Length > 0;

    /// <summary>Has the block pool from now on. Until it has learned, its outputs stay as they are.</summary>
    public void AddPooling(SubtractiveRandom rand)
    {
        if (globalPooling)
            throw new InvalidOperationException("Already pooling layer");
        DrawGlobalWeights(rand);
        // With zeros the pooled values add nothing to the outputs. Learning can still move these
        // weights, because their update is fed by the output errors and the pooled values.
        foreach (var weights in globalBiasWeights)
            Array.Clear(weights.value);
    }

    /// <summary>
    /// One set of weights for each pooled value, with a weight to each output channel: 4 channels
    /// make 8 sets of 4.
    /// </summary>
    void DrawGlobalWeights(SubtractiveRandom rand) =>
        globalBiasWeights = [.. globalValues.Select(_ => new NNWeights(outChannels, rand, StdDev))];

    private protected abstract string FirstHalf { get; }
    private protected abstract string SecondHalf { get; }
    private protected abstract string NoPullMode { get; }

    /// <summary>Whether the inputs are added to what the block makes of them.</summary>
    private protected abstract bool AddsInputs { get; }

    private protected abstract void PushToMiddle(int hex, int channel, float input);
    private protected abstract void PushToOutput(int hex, int channel, float middle);
    /// <summary>
    /// Both return the error due to the one value given, and the caller adds it up. Only this one
    /// needs to know the open outputs, since middleError stays 0 wherever the middle is 0.
    /// </summary>
    private protected abstract float HandBackToMiddle(int hex, int channel, float middle, bool testOnly, bool[][] open);
    private protected abstract float HandBackToInput(int hex, int channel, float input, bool testOnly);

    public override void refreshLayer()
    {
        if (!skipZeroes)
            throw new InvalidOperationException(NoPullMode);

        StartFrom(biasWeightsToMiddle, middleGridByChannel);
        StartFrom(biasWeightsToOutput, outputGridByChannel);
        ForEachHex(FirstHalf, hex =>
        {
            for (var channel = 0; channel < inChannels; channel++)
                if (inputGridByChannel[hex][channel] != 0)
                    PushToMiddle(hex, channel, inputGridByChannel[hex][channel]);
        });
        // Pooling needs the finished sums of all hexes, so it can't move into either loop. The
        // middle isn't rectified yet, which is why Pool skips negative values itself.
        if (globalPooling)
            Pool();
        ForEachHex(SecondHalf, hex =>
        {
            for (var channel = 0; channel < outChannels; channel++)
            {
                // The rectified value is written back through the reference, so that the way back
                // can tell a closed middle by its 0.
                ref var middle = ref middleGridByChannel[hex][channel];
                middle = Math.Max(0, middle);
                if (middle > 0)
                    PushToOutput(hex, channel, middle);
            }
        });
        FinishOutputs();
    }

    /// <summary>
    /// Stores the sum divided by the number of hexes: middles of 3, -1, 0 and 1 on four hexes give
    /// 1 and a highest value of 3. In a tie the first hex counts.
    /// </summary>
    void Pool()
    {
        for (var channel = 0; channel < outChannels; channel++)
        {
            var (sum, highest) = (0f, 0f);
            for (var hex = 0; hex < numHexes; hex++)
            {
                var middle = middleGridByChannel[hex][channel];
                if (middle > 0)
                    sum += middle;
                if (middle > highest)
                    (highest, channelMaxLocations[channel]) = (middle, hex);
            }
            (globalValues[channel], globalValues[outChannels + channel]) = (sum / numHexes, highest);
        }
    }

    void FinishOutputs()
    {
        for (var hex = 0; hex < numHexes; hex++)
        {
            var output = outputGridByChannel[hex];
            for (var f = 0; f < globalBiasWeights.Length; f++)
                globalBiasWeights[f].Push(globalValues[f], output);
            // The input is added after the rectifier, and IsOpen has to allow for that: with an
            // input of 1.5, a raw -2 ends as 1.5 and counts as closed, a raw 2 as 3.5 and open.
            for (var channel = 0; channel < outChannels; channel++)
                output[channel] = Math.Max(0, output[channel]) + (AddsInputs ? inputGridByChannel[hex][channel] : 0);
        }
    }

    public override void clearError()
    {
        base.clearError();
        Clear(middleError);
        Array.Clear(globalErrors);
    }

    public override void calculateInputErrorAndAdjustWeights(bool testOnly)
    {
        bool[][] open = [.. Enumerable.Range(0, numHexes).Select(hex => Enumerable.Range(0, outChannels).Select(channel => IsOpen(hex, channel)).ToArray())];
        var outputErrors = Sums(outputError, open);
        // Must come before the loop over the middles, where GlobalError reads these sums, and
        // before the weights change below.
        for (var f = 0; f < globalBiasWeights.Length; f++)
            globalErrors[f] += globalBiasWeights[f].Pull(outputErrors);

        ForEachHex(SecondHalf, hex =>
        {
            for (var channel = 0; channel < outChannels; channel++)
            {
                var middle = middleGridByChannel[hex][channel];
                if (middle != 0)
                    middleError[hex][channel] += GlobalError(hex, channel) + HandBackToMiddle(hex, channel, middle, testOnly, open);
            }
        });
        ForEachHex(FirstHalf, hex =>
        {
            for (var channel = 0; channel < inChannels; channel++)
            {
                // An added input bypassed the rectifier, so it takes the whole output error, even
                // where the output is closed.
                var input = inputGridByChannel[hex][channel];
                // The rectifier below is closed where there is no input.
                if (input != 0)
                    inputError[hex][channel] += HandBackToInput(hex, channel, input, testOnly) + (AddsInputs ? outputError[hex][channel] : 0);
            }
        });
        if (testOnly)
            return;

        // A bias learns like a weight whose input is 1, a global weight with its pooled value as
        // input. No mask is needed for middleError, which is 0 at closed middles.
        biasWeightsToMiddle.updateError(lRate, Sums(middleError, null), 1);
        biasWeightsToOutput.updateError(lRate, outputErrors, 1);
        for (var f = 0; f < globalBiasWeights.Length; f++)
            globalBiasWeights[f].updateError(lRate, outputErrors, globalValues[f]);
    }

    // Whether the rectifier let the value through.
    bool IsOpen(int hex, int channel) =>
        outputGridByChannel[hex][channel] > (AddsInputs ? inputGridByChannel[hex][channel] + NNWeights.EPSILON : 0);

    /// <summary>
    /// Undoes Pool: each hex gets an equal part of the mean's error, and only the hex with the
    /// highest value gets that value's error. With 50 hexes and errors of 5 and 2, that is 0.1 each
    /// and 2.1 for the highest.
    /// </summary>
    float GlobalError(int hex, int channel) =>
        !globalPooling ? 0 : globalErrors[channel] / numHexes + (hex == channelMaxLocations[channel] ? globalErrors[outChannels + channel] : 0);

    float[] Sums(float[][] errors, bool[][]? open)
    {
        var sums = new float[outChannels];
        for (var hex = 0; hex < numHexes; hex++)
            for (var channel = 0; channel < outChannels; channel++)
                if (open == null || open[hex][channel])
                    sums[channel] += errors[hex][channel];
        return sums;
    }

    /// <summary>The lines with which both kinds of blocks end.</summary>
    private protected IEnumerable<IEnumerable<(NNWeights, int)>> BiasLines() =>
        [Pairs(biasWeightsToMiddle, biasWeightsToOutput), .. globalBiasWeights.Select(Line)];
}
