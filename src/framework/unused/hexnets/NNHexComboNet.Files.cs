/*
 * Saves the net's weights as text and loads them again, where only its position tells which weight
 * a number belongs to. Both directions walk the same sequences, from Sizes, WeightLines and
 * HeadLines, so a change of order there changes the format for both, and files saved before it no
 * longer fit. AddPoolingToExistingNet gives the net more weights and therefore writes a new file.
 */
using System.Reflection;

namespace korvo.BaseLogic.AI;

// The weight file: the sizes, then every weight.
partial class NNHexComboNet
{
    public void saveWeights()
    {
        List<string> lines = [string.Join(',', Sizes())];
        foreach (var layer in layers)
        {
            lines.Add(string.Join(',', Sizes(layer)));
            lines.AddRange(layer.WeightLines().Select(Write));
        }
        lines.AddRange(HeadLines().Select(Write));
        File.WriteAllLines(weightsLocation, lines.Where(line => line.Length > 0));

        static string Write(IEnumerable<(NNWeights Weights, int Index)> line) =>
            NeuralNet.WriteNumbers(line.Select(weight => weight.Weights.value[weight.Index]));
    }

    public void loadWeights(string path, bool loadFromEmbedded, Assembly? resourceSource)
    {
        // The numbers are one flat list, and the local functions share the position in it; line
        // breaks in the file don't matter here.
        var numbers = NeuralNet.ReadNumbers(path, loadFromEmbedded, resourceSource);
        var next = 0;
        Check(Sizes(), "Wrong network size");
        foreach (var layer in layers)
        {
            Check(Sizes(layer)[..1], "Wrong layer type");
            Check(Sizes(layer)[1..], "Wrong layer size");
            Read(layer.WeightLines());
        }
        Read(HeadLines());
        // Numbers left over mean that the file belongs to a net with more weights, such as one
        // that pools, which the size checks can't tell.
        if (next != numbers.Count)
            throw new InvalidDataException("Wrong weight file?");

        void Check(int[] sizes, string complaint)
        {
            foreach (var size in sizes)
                if (numbers[next++] != size)
                    throw new InvalidDataException(complaint);
        }

        void Read(IEnumerable<IEnumerable<(NNWeights Weights, int Index)>> lines)
        {
            foreach (var (weights, index) in lines.SelectMany(line => line))
                weights.value[index] = numbers[next++];
        }
    }

    /// <summary>Every weight, in the order of the file.</summary>
    internal IEnumerable<(NNWeights Weights, int Index)> Weights() =>
        layers.SelectMany(layer => layer.WeightLines()).Concat(HeadLines()).SelectMany(line => line);

    /// <summary>
    /// Three layers with hidden sizes 64 and 32 give 3, 2, 64, 32.
    /// </summary>
    int[] Sizes() => [layers.Length, shape.HiddenSizes.Length, .. shape.HiddenSizes];

    static int[] Sizes(NNHexLayer layer) => [(int)layer.Type, layer.inChannels, layer.outChannels];

    /// <summary>
    /// Without location heads, the weights of the moves to a hex form a line of their own, as there
    /// is no head to put them in.
    /// </summary>
    IEnumerable<IEnumerable<(NNWeights, int)>> HeadLines() =>
    [
        .. scoreNet.weights.SelectMany(layer => layer).Select(All),
        gridToLocationScoreWeights.Length == 0
            ? All(gridToLocationMoveWeights)
            : Enumerable.Range(0, gridToLocationScoreWeights.Length).SelectMany(LocationHead),
        .. hiddenToMoveWeights.Select(All),
    ];

    // The weights of the moves to a hex stand between those of the first head, if there is one.
    IEnumerable<(NNWeights, int)> LocationHead(int head)
    {
        // With two channels, head 0 gives its bias, move 0, score 0, move 1, score 1; head 1 gives
        // only its bias, score 0 and score 1.
        yield return (regularBiasToLocationScoreWeights, head);
        for (var channel = 0; channel < shape.Channels; channel++)
        {
            if (head == 0)
                yield return (gridToLocationMoveWeights, channel);
            yield return (gridToLocationScoreWeights[head], channel);
        }
    }

    static IEnumerable<(NNWeights, int)> All(NNWeights weights) => weights.value.Select((_, index) => (weights, index));

    /// <summary>Has a net without pooling pool from now on, and saves it under a name of its own.</summary>
    public void AddPoolingToExistingNet(SubtractiveRandom rand)
    {
        for (var layer = layers.Length - 1; layer >= 0; layer--)
            if (MayPool(layer))
                ((NNHexBlock)layers[layer]).AddPooling(rand);
        // Swaps the last seven characters, so "net_abc.csv" becomes "net_p_4P.csv"; a shorter path
        // throws. It has to happen before saving, or the file of the net without pooling would be
        // overwritten, and later saves use the new name too.
        weightsLocation = weightsLocation[..^7] + "p_4P.csv";
        saveWeights();
        ConsoleWriter.WriteLine("Converted", ConsoleColor.Black, ConsoleColor.White);
    }
}
