/*
 * Pairs two values with equality by content, and hands both to a callback.
 */
namespace Vineyard.Client.Toolkit;

/// <summary>Two values that belong together.</summary>
public readonly record struct qvTuple<T1, T2>(T1 Item1, T2 Item2)
{
    public void Unpack(Action<T1, T2> use) => use(Item1, Item2);
    public override string ToString() => $"qvTuple({Item1}, {Item2})";
}
