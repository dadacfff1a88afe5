namespace BelmoraNet.RestApi;

/// <summary>How records compare.</summary>
static class Alike
{
    /// <summary>Order and repeats don't count.</summary>
    public static bool AsSets<T>(IEnumerable<T>? first, IEnumerable<T>? second) => !(first ?? []).Diff(second ?? []).Any();

    public static int Hash(params object?[] values) => values.Aggregate(0, (hash, value) => hash ^ (value?.GetHashCode() ?? 0));
}
