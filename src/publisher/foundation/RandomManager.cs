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

/// <summary>Asks whichever source has been installed.</summary>
public static class RandomManager
{
    public static IRandomManager? InternalRandomManager { get; private set; }

    static IRandomManager Source => InternalRandomManager ?? throw new InvalidOperationException("RandomManager.Init must be called first");

    public static void Init(IRandomManager internalRandomManager) => InternalRandomManager = internalRandomManager;
    public static int GetSeed() => Source.GetSeed();
    public static void SetSeed(int seed) => Source.SetSeed(seed);
    public static float GetValue() => Source.GetValue();
    public static int GetValue(int min, int max) => Source.GetValue(min, max);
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
