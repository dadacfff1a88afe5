namespace korvo.BaseLogic;

/// <summary>Keeps the newest entries up to a limit.</summary>
public class LogRingBuffer<T>(int limit)
{
    readonly Queue<T> q = new();

    /// <summary>A lower limit takes effect with the next entry.</summary>
    public int Limit { get; set; } = limit;

    public void Enqueue(T obj)
    {
        q.Enqueue(obj);
        while (q.Count > Limit)
            q.Dequeue();
    }

    public List<T> ToList() => [.. q];
    public bool Contains(T item) => q.Contains(item);
    public void Clear() => q.Clear();
    public override string ToString() => string.Concat(q);
}
