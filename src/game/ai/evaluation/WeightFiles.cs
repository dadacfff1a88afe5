using System.Collections.Concurrent;
using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>The weights of all value nets, two files for each shape. A file is parsed once, however many players ask for it.</summary>
/// <param name="folder">None for the files that are packed into the game.</param>
public sealed class WeightFiles(string? folder)
{
    readonly ConcurrentDictionary<string, Lazy<ComboNet>> nets = [];

    public static WeightFiles Shipped { get; } = new(null);

    /// <summary>All who ask share the weights: run a net of your own with them.</summary>
    public ComboNet Read(ValueNetShape shape) => nets.GetOrAdd(shape.GamePath, _ => new(() => Parse(shape))).Value;

    public static void Write(string folder, ValueNetShape shape, ComboNet net) =>
        net.saveWeights(FileIn(folder, shape.PlayPath), FileIn(folder, shape.GamePath), skipPlayerTraining: false);

    ComboNet Parse(ValueNetShape shape)
    {
        var net = shape.CreateNet(new SubtractiveRandom(0));
        if (folder == null)
            net.loadWeights(shape.PlayPath, shape.GamePath, loadFromEmbedded: true, typeof(WeightFiles).Assembly);
        else
            net.loadWeights(FileIn(folder, shape.PlayPath), FileIn(folder, shape.GamePath), loadFromEmbedded: false, null);
        return net;
    }

    static string FileIn(string folder, string resource) => Path.Combine(folder, resource[ValueNetShape.ResourcePrefix.Length..]);
}
