using korvo.Logic.QLN;
using static korvo.Logic.QLN.StructureType;

namespace Vineyard.Client.Table;

/// <summary>What is seen of a vineyard, as a value that can be compared. Tracks and buildings are sets of bits.</summary>
sealed record Estate(Guid Owner, Estate.Field First, Estate.Field Second, Estate.Field Third, long Beads, int Buildings, bool WindmillUsed,
    bool TastingRoomUsed)
{
    /// <summary>So many of a player's structures stand in the yard. The others each lie on a field.</summary>
    public const int StructuresInYard = 2;
    const int BitsOfTrack = 10;

    public readonly record struct Field(int Capacity, bool Sold, bool Harvested, bool BuiltOn, int Vines, int Red, int White);

    /// <summary>The rows of crush pad and cellar, with the lowest value of each.</summary>
    public static readonly (string Kind, int Lowest)[] Tracks =
        [("grape-red", 1), ("grape-white", 1), ("wine-red", 1), ("wine-white", 1), ("wine-blush", 4), ("wine-sparkling", 7)];

    /// <summary>In the order in which they stand everywhere; the cellars come last.</summary>
    public static readonly StructureType[] AllBuildings = [Trellis, Irrigation, Yoke, Windmill, Cottage, TastingRoom, MediumCellar, LargeCellar];

    public Field[] Fields => [First, Second, Third];

    public static Estate Of(Player player, Game game)
    {
        bool[][] tracks = [player.RedGrapes, player.WhiteGrapes, player.RedWines, player.WhiteWines, player.BlushWines, player.SparklingWines];
        var beads = tracks.Select((track, i) => (long)Bits(track) << i * BitsOfTrack).Sum();
        return new(player.Id, FieldAt(0), FieldAt(1), FieldAt(2), beads, Bits(player.Buildings), player.WindmillUsed, player.TastingRoomUsed);

        Field FieldAt(int i) => new(i + 5, !player.FieldsAvailable[i], player.FieldsHarvestedThisYear[i],
            player.StructureCards?.ElementAtOrDefault(StructuresInYard + i) != null,
            player.FieldsVine[i].Count, player.TotalFieldColorValue(game, i, CrushedType.Red), player.TotalFieldColorValue(game, i, CrushedType.White));
    }

    public bool HasBead(int track, int value) => (Beads >> track * BitsOfTrack + value & 1) != 0;
    public bool Has(StructureType building) => (Buildings >> (int)building & 1) != 0;

    /// <summary>Whether a building that gives a point once a year has given it; null for all others.</summary>
    public bool? Used(StructureType building) => !Has(building) ? null : building switch
    {
        Windmill => WindmillUsed,
        TastingRoom => TastingRoomUsed,
        _ => null,
    };

    /// <summary>The building that a block of the cellar needs, unless it is there.</summary>
    public StructureType? MissingCellar(int block) => CellarOf(block) is { } cellar && !Has(cellar) ? cellar : null;

    /// <summary>A wine lies among the three values of a block.</summary>
    public bool HoldsWine(int block) =>
        Enumerable.Range(2, Tracks.Length - 2).Any(track => (Beads >> track * BitsOfTrack + 3 * block + 1 & 0b111) != 0);

    /// <summary>The building that brings a block of the cellar. Everybody has the first one.</summary>
    public static StructureType? CellarOf(int block) => block switch
    {
        1 => MediumCellar,
        2 => LargeCellar,
        _ => null,
    };

    /// <summary>The names of the elements that show what has come since.</summary>
    public IEnumerable<string> NewSince(Estate before)
    {
        for (var i = 0; i < 3; i++)
        {
            if (Fields[i].Red > before.Fields[i].Red)
                yield return $"Field{i}/Red";
            if (Fields[i].White > before.Fields[i].White)
                yield return $"Field{i}/White";
        }
        for (var track = 0; track < Tracks.Length; track++)
            for (var value = Tracks[track].Lowest; value <= 9; value++)
                if (HasBead(track, value) && !before.HasBead(track, value))
                    yield return $"{Tracks[track].Kind} {value}";
        foreach (var building in AllBuildings)
            if (Has(building) && !before.Has(building))
                yield return $"{building}";
    }

    static int Bits(bool[] flags) => flags.Select((set, i) => set ? 1 << i : 0).Sum();
}
