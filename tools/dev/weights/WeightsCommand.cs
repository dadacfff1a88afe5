using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Writes the valuation by hand as weights for all value nets. The shipped weights are trained, and stay.</summary>
static class WeightsCommand
{
    public static int Run(string[] args)
    {
        if (args is not [var folder] || folder.StartsWith('-') || NetKind.IsShippedFolder(folder))
        {
            Console.WriteLine($"dev weights FOLDER, any folder but {NetKind.ShippedFolder}");
            return 2;
        }

        Directory.CreateDirectory(folder);
        foreach (var kind in NetKind.All)
            WeightFiles.Write(folder, kind.Shape, ValuationNet.Write(kind.Shape, Valuation.Table));
        Console.WriteLine($"{2 * NetKind.All.Length} files in {folder}");
        return 0;
    }
}
