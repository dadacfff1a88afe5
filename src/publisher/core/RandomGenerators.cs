/*
 * Picks and shuffles all draw on Rand(), which a subclass supplies, so where Rand() depends on the
 * seed alone, the same seed and order of calls repeat them.
 */
namespace BelmoraNet.Utils;

/// <summary>A source of random numbers that can be exchanged for another. The rules of the game use none of these.</summary>
public abstract class RandomGenerator
{
    protected uint _seed;

    public uint Seed
    {
        get => _seed;
        set
        {
            _seed = value;
            SeedUpdated();
        }
    }

    public abstract uint Rand();

    public int RandomIndex<T>(IList<T> list) => list.Count > 0 ? (int)(Rand() % list.Count) : throw new ArgumentOutOfRangeException(null, "Empty list");

    public T? ObjectAtRandomIndex<T>(IList<T>? list) => list is { Count: > 0 } ? list[RandomIndex(list)] : default;

    public void Shuffle<T>(IList<T> list)
    {
        // Each pass settles slot n - 1 with a draw from 0 to n - 1, itself included; 4 items take
        // 3 draws.
        for (var n = list.Count; n > 1; n--)
        {
            var j = (int)(Rand() % n);
            (list[n - 1], list[j]) = (list[j], list[n - 1]);
        }
    }

    protected virtual void SeedUpdated() { }
}

public sealed class LCGRandomGenerator : RandomGenerator
{
    public LCGRandomGenerator() : this((uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds()) { }
    public LCGRandomGenerator(uint seed) => _seed = seed;

    /// <summary>
    /// The seed is the whole state, so Seed reads back the latest number.
    /// </summary>
    public override uint Rand() => _seed = _seed * 1664525 + 1013904223;
}
