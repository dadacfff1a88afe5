/*
 * Produces repeatable pseudo-random numbers from a seed by subtracting entries of a 55-slot ring.
 * The constructor fills the ring, and each draw goes through InternalSample, which overwrites one
 * slot and moves both indices. Two peers therefore stay in step only if they make the same calls
 * in the same order. Instances take no lock, so a shared one needs outside locking, as
 * GenerateSeed does for the global one.
 */
namespace korvo.BaseLogic;

/// <summary>
/// The seedable random generator of every game: Knuth's subtractive generator with lags 55 and 24.
/// Its numbers, and how many steps each operation takes, are part of the replay format.
/// </summary>
public class SubtractiveRandom
{
    const int MBIG = int.MaxValue;
    const int MSEED = 161803398;

    static readonly SubtractiveRandom s_globalRandom = new(GenerateGlobalSeed());
    /// <summary>
    /// One per thread, created on demand in GenerateSeed, because an initializer on a ThreadStatic
    /// field would run for one thread only.
    /// </summary>
    [ThreadStatic] static SubtractiveRandom? t_threadRandom;

    public int inext { get; set; }
    public int inextp { get; set; }
    /// <summary>
    /// Has 56 entries, but slots 1 to 55 are used and slot 0 stays 0. Together with the two indices
    /// it is the whole state of the sequence.
    /// </summary>
    public int[] SeedArray { get; set; }
    public bool IsInitialized { get; set; }

    /// <summary>A generator whose sequence can't be repeated. Games never use it.</summary>
    public SubtractiveRandom() : this(GenerateSeed())
    {
    }

    public SubtractiveRandom(int Seed)
    {
        SeedArray = new int[56];
        IsInitialized = true;
        FillSeedArray(Seed);
        // Keeps inextp 21 slots ahead of inext, which starts at 0. The first draw thus subtracts
        // slot 22 from slot 1.
        inextp = 21;
    }

    /// <summary>An independent generator with the same sequence ahead of it.</summary>
    public SubtractiveRandom(SubtractiveRandom copyFrom)
    {
        inext = copyFrom.inext;
        inextp = copyFrom.inextp;
        // Cloned because InternalSample writes into the array; sharing it would let each generator
        // disturb the other.
        SeedArray = (int[])copyFrom.SeedArray.Clone();
        IsInitialized = copyFrom.IsInitialized;
    }

    // Multiplied by the reciprocal: a division would differ in the last bit.
    protected virtual double Sample() => InternalSample() * (1.0 / MBIG);

    public virtual int Next() => InternalSample();

    public virtual int Next(int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);

        // Computed as long, since int.MinValue to int.MaxValue spans 4294967295. Ranges above
        // int.MaxValue take two steps of the generator, others one, even when both bounds are
        // equal.
        var range = (long)maxValue - minValue;
        return range <= int.MaxValue
            ? (int)(Sample() * range) + minValue
            : (int)((long)(GetSampleForLargeRange() * range) + minValue);
    }

    public virtual int Next(int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(maxValue);

        // Truncation keeps maxValue out: a sample just under 0.5 with maxValue 6 gives 2. Zero
        // returns 0 but still uses up a step.
        return (int)(Sample() * maxValue);
    }

    public virtual double NextDouble() => Sample();

    public virtual void NextBytes(byte[] buffer)
    {
        ArgumentNullException.ThrowIfNull(buffer);

        // Takes one step for each byte and keeps the low eight bits, so 300 becomes 44.
        for (var i = 0; i < buffer.Length; i++)
            buffer[i] = (byte)InternalSample();
    }

    // Many seeds leave the 32-bit range on the way; every peer wraps around alike.
    void FillSeedArray(int seed)
    {
        unchecked
        {
            // Math.Abs would throw for int.MinValue, so that seed shares the sequence of
            // int.MaxValue. Seeds 5 and -5 also give the same sequence.
            var last = MSEED - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
            SeedArray[55] = last;

            var next = 1;
            for (int i = 1, slot = 0; i < 55; i++)
            {
                // Steps of 21 modulo 55 reach each of the slots 1 to 54 once: 21, 42, 8, 29 and so
                // on.
                slot += 21;
                if (slot >= 55)
                    slot -= 55;
                SeedArray[slot] = next;
                next = last - next;
                if (next < 0)
                    next += MBIG;
                last = SeedArray[slot];
            }

            for (var pass = 0; pass < 4; pass++)
            {
                for (var i = 1; i < 56; i++)
                {
                    // The partner lies 31 slots ahead and wraps past slot 0: slot 1 uses 32, slot
                    // 24 uses 55, slot 25 uses 1.
                    var lagged = i + 30;
                    if (lagged >= 55)
                        lagged -= 55;
                    SeedArray[i] -= SeedArray[1 + lagged];
                    if (SeedArray[i] < 0)
                        SeedArray[i] += MBIG;
                }
            }
        }
    }

    int InternalSample()
    {
        var next = inext + 1;
        if (next >= 56)
            next = 1;
        var lagged = inextp + 1;
        if (lagged >= 56)
            lagged = 1;

        // The result has to stay below MBIG, or Sample could return 1.0. A negative difference
        // wraps: 5 - 9 = -4 becomes 2147483643.
        var sample = SeedArray[next] - SeedArray[lagged];
        if (sample == MBIG)
            sample--;
        else if (sample < 0)
            sample += MBIG;

        SeedArray[next] = sample;
        inext = next;
        inextp = lagged;
        return sample;
    }

    double GetSampleForLargeRange()
    {
        double sample = InternalSample();
        // The second draw decides the sign, which doubles the resolution. The sum is then shifted
        // to start at 0 and divided to stay below 1, so a first draw of 0 gives just under 0.5.
        if (InternalSample() % 2 == 0)
            sample = -sample;
        return (sample + (MBIG - 1)) / (2.0 * MBIG - 1);
    }

    static int GenerateSeed()
    {
        if (t_threadRandom == null)
        {
            int seed;
            // Drawing changes the shared generator, so threads take turns. Each thread needs this
            // once; later seeds come from its own generator.
            lock (s_globalRandom)
                seed = s_globalRandom.Next();
            t_threadRandom = new SubtractiveRandom(seed);
        }

        return t_threadRandom.Next();
    }

    static int GenerateGlobalSeed() => Guid.NewGuid().GetHashCode();
}
