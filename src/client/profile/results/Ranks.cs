using System.Globalization;

namespace Vineyard.Client.Profile;

/// <summary>The names and pictures of the ranks.</summary>
public static class Ranks
{
    public const int Count = 12;

    /// <summary>7 for "Rank07". A rank beyond those we know is the highest; a name without a number is none.</summary>
    public static int? IndexOf(string? rankName) =>
        rankName is { Length: > 4 } && int.TryParse(rankName.AsSpan(4), NumberStyles.None, CultureInfo.InvariantCulture, out var index)
            ? Math.Min(index, Count - 1)
            : null;

    public static Words Name(int index) => Term(Key(index));

    /// <param name="part">Nothing for its sign, or "-frame", "-left", "-right".</param>
    public static Picture Picture(int index, string part = "") => Pictures.Get("ranks/" + Key(index) + part);

    static string Key(int index) => "Rank" + index.ToString("00", CultureInfo.InvariantCulture);
}
