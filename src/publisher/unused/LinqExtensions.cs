namespace BelmoraNet.Utils;

public static class LinqExtensions
{
    /// <summary>What is in only one of two sequences, without repeats: that of the first, then that of the second.</summary>
    public static IEnumerable<T> Diff<T>(this IEnumerable<T> first, IEnumerable<T> second, IEqualityComparer<T>? comparer = null) =>
        first.Except(second, comparer).Concat(second.Except(first, comparer));
}
