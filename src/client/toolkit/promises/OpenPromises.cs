namespace Vineyard.Client.Toolkit;

/// <summary>The promises that somebody waits for, by where they were made: what to look at when the game stands still.</summary>
public static class OpenPromises
{
    // Promises that were given up stay in the list; the oldest make room.
    const int Most = 100;

    static readonly PerClient<LinkedList<Origin>> Origins = new(() => []);
    static LinkedList<Origin> Open => Origins.Value;

    public sealed record Origin(string Member, string File, int Line)
    {
        public override string ToString() => Line == 0 ? Member : $"{Member} ({Path.GetFileName(File)}:{Line})";
    }

    /// <summary>The oldest first.</summary>
    public static IReadOnlyList<Origin> List()
    {
        lock (Open)
            return [.. Open];
    }

    /// <summary>One line for each.</summary>
    public static string Describe() => string.Join('\n', List());

    internal static LinkedListNode<Origin> Add(Origin origin)
    {
        lock (Open)
        {
            if (Open.Count == Most)
                Open.RemoveFirst();
            return Open.AddLast(origin);
        }
    }

    internal static void Remove(LinkedListNode<Origin> node)
    {
        lock (Open)
            if (node.List == Open)
                Open.Remove(node);
    }
}
