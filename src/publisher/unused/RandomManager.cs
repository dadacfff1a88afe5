/*
 * Forwards static calls to one source shared by the whole process. Until Init has run, seeding and
 * drawing throw, while InternalRandomManager just reads as null.
 */
namespace BelmoraNet.Foundation;

/// <summary>Asks whichever source has been installed.</summary>
public static class RandomManager
{
    public static IRandomManager? InternalRandomManager { get; private set; }

    static IRandomManager Source => InternalRandomManager ?? throw new InvalidOperationException("RandomManager.Init must be called first");

    /// <summary>
    /// A second call replaces the source for all callers.
    /// </summary>
    public static void Init(IRandomManager internalRandomManager) => InternalRandomManager = internalRandomManager;
    public static int GetSeed() => Source.GetSeed();
    public static void SetSeed(int seed) => Source.SetSeed(seed);
    public static float GetValue() => Source.GetValue();
    public static int GetValue(int min, int max) => Source.GetValue(min, max);
}
