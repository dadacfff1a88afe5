using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Writes the weights of all value nets anew from the valuation.</summary>
static class WeightsCommand
{
    public static int Run(string[] args)
    {
        var folder = args.Length > 0 ? args[0] : Path.Combine("assets", "weights");
        if (!Directory.Exists(folder))
        {
            Console.WriteLine($"dev weights [FOLDER], from the top of the repository; there is no {folder}");
            return 2;
        }

        foreach (var shape in Shapes())
        {
            var net = ValuationNet.Write(shape, Valuation.Table);
            net.saveWeights(FileFor(shape.PlayPath), FileFor(shape.GamePath), skipPlayerTraining: false);
        }
        Console.WriteLine($"{Directory.GetFiles(folder, "*.csv").Length} files in {folder}");
        return 0;

        string FileFor(string resource) => Path.Combine(folder, resource[ValueNetShape.ResourcePrefix.Length..]);
    }

    /// <summary>One for each number of seats and group of options that has weights of its own.</summary>
    static IEnumerable<ValueNetShape> Shapes() =>
        from seats in Enumerable.Range(2, 5)
        from option in new LorvaneOptions?[] { null, LorvaneOptions.ExcludeRegionScoring, LorvaneOptions.StructureCards, LorvaneOptions.ExtendedBoard }
        select new ValueNetShape(seats, [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(i => i == (int?)option)]);
}
