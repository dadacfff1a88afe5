namespace korvo.Logic.QLN;

/// <summary>Copying into what the target already has: a search overwrites the same copy thousands of times a second.</summary>
static class Copies
{
    public static List<T> Refill<T>(List<T>? target, List<T> source)
    {
        if (target == null)
            return [.. source];
        target.Clear();
        target.AddRange(source);
        return target;
    }

    public static Dictionary<Guid, int> Refill(Dictionary<Guid, int>? target, Dictionary<Guid, int> source)
    {
        if (target == null)
            return new(source);
        target.Clear();
        foreach (var (player, count) in source)
            target.Add(player, count);
        return target;
    }

    /// <summary>A source from before the expansion may lack the array; then the target keeps its own, or gets an empty one.</summary>
    public static T[] Refill<T>(T[]? target, T[]? source, int length)
    {
        if (target == null || source != null && target.Length != source.Length)
            target = new T[source?.Length ?? length];
        source?.AsSpan().CopyTo(target);
        return target;
    }

    public static Worker? Of(Worker? worker) => worker == null ? null : new Worker(worker);

    /// <summary>A new copy of each worker. Without a source nobody stands there.</summary>
    public static Worker?[] Of(Worker?[]? target, Worker?[]? source, int length)
    {
        if (source == null)
            return new Worker?[length];
        target = Refill(target, source, length);
        for (var i = 0; i < target.Length; i++)
            target[i] = Of(target[i]);
        return target;
    }

    public static List<T>?[] Of<T>(List<T>?[]? target, List<T>?[]? source, int length)
    {
        if (source == null)
            return new List<T>?[length];
        if (target?.Length != source.Length)
            target = new List<T>?[source.Length];
        for (var i = 0; i < source.Length; i++)
            target[i] = source[i] is { } list ? Refill(target[i], list) : null;
        return target;
    }
}
