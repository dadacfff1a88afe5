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
        for (var n = list.Count; n > 1; n--)
        {
            var j = (int)(Rand() % n);
            (list[n - 1], list[j]) = (list[j], list[n - 1]);
        }
    }

    protected virtual void SeedUpdated() { }
}

/// <summary>With a seed, the standard library's generator is the subtractive one.</summary>
public sealed class SystemRandomGenerator : RandomGenerator
{
    Random random = new();

    public SystemRandomGenerator() { }
    public SystemRandomGenerator(uint seed) => Seed = seed;

    public override uint Rand() => _seed = (uint)random.Next();
    protected override void SeedUpdated() => random = new((int)Seed);
}

public sealed class LCGRandomGenerator : RandomGenerator
{
    public LCGRandomGenerator() : this((uint)DateTimeOffset.UtcNow.ToUnixTimeSeconds()) { }
    public LCGRandomGenerator(uint seed) => _seed = seed;

    public override uint Rand() => _seed = _seed * 1664525 + 1013904223;
}

/// <summary>Draws from the shared source, which it sets to its own seed first.</summary>
public sealed class EngineRandomGenerator : RandomGenerator
{
    readonly RandomManagerEngine shared = new();

    public EngineRandomGenerator() => Seed = (uint)shared.GetSeed();
    public EngineRandomGenerator(uint seed) => Seed = seed;

    public override uint Rand()
    {
        shared.SetSeed((int)Seed);
        var value = shared.GetValue(int.MinValue, int.MaxValue);
        Seed = (uint)shared.GetSeed();
        return (uint)value;
    }
}
