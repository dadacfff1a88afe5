using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>A number of seats and a group of options that has weights of its own.</summary>
/// <param name="Option">One that stands for its group; none for the base game.</param>
sealed record NetKind(int Seats, LorvaneOptions? Option)
{
    public static readonly string ShippedFolder = Path.Combine("assets", "weights");

    public static readonly NetKind[] All =
    [..
        from seats in Enumerable.Range(2, 5)
        from option in new LorvaneOptions?[] { null, LorvaneOptions.ExcludeRegionScoring, LorvaneOptions.StructureCards, LorvaneOptions.ExtendedBoard }
        select new NetKind(seats, option)
    ];

    public bool IsExtended => Option == LorvaneOptions.ExtendedBoard;
    public string ShortName => $"{Seats}{(IsExtended ? "x" : "")}";
    public bool[] Options => [.. Enumerable.Range(0, (int)LorvaneOptions.COUNT).Select(option => option == (int?)Option)];
    public ValueNetShape Shape => new(Seats, Options);

    /// <summary>The kind that is trained, and from which this one's weights follow.</summary>
    public NetKind Trained => new(Seats == 2 ? 2 : 4, IsExtended ? Option : null);

    public static bool IsShippedFolder(string folder) =>
        Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)).EndsWith(Path.DirectorySeparatorChar + ShippedFolder, StringComparison.Ordinal);

    public override string ToString() => $"{Seats} seats, {Option?.ToString() ?? "base"}";
}
