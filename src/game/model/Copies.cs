namespace korvo.Logic.QLN;

/// <summary>Copying that reuses what the target already has: a search overwrites one copy thousands of times a second.</summary>
static class Copies
{
    public static List<T> Refill<T>(List<T>? target, List<T> source)
    {
        if (target is null)
            return [.. source];
        target.Clear();
        target.AddRange(source);
        return target;
    }

    public static T[] Refill<T>(T[]? target, T[] source)
    {
        target ??= new T[source.Length];
        source.CopyTo(target, 0);
        return target;
    }

    public static Worker? Of(Worker? worker) => worker is null ? null : new Worker(worker);
}
