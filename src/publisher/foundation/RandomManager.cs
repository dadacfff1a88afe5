namespace BelmoraNet.Foundation;

public interface IRandomManager
{
    int GetSeed();
    void SetSeed(int seed);
    /// <summary>From 0 to 1, both included.</summary>
    float GetValue();
    /// <summary>From the least up to, but without, the most.</summary>
    int GetValue(int min, int max);
}

/// <summary>The one source that all of these share. Its seed is its whole state, and moves on with each draw.</summary>
public sealed class RandomManagerEngine : IRandomManager
{
    static readonly LCGRandomGenerator Shared = new();

    public int GetSeed() => (int)Shared.Seed;
    public void SetSeed(int seed) => Shared.Seed = (uint)seed;
    public float GetValue() => Shared.Rand() / (float)uint.MaxValue;

    // By the upper bits: the lower ones of such a generator repeat soon.
    public int GetValue(int min, int max) => (int)(min + (long)(Shared.Rand() * (ulong)Math.Max(0, (long)max - min) >> 32));
}
