using korvo.BaseLogic;

namespace korvo.Logic.QLN.Tests;

/// <summary>A game's generator that counts its steps. Recorded games rely on their number.</summary>
sealed class CountingRandom(int seed) : SubtractiveRandom(seed)
{
    public int Steps { get; private set; }

    public override int Next()
    {
        Steps++;
        return base.Next();
    }

    public override int Next(int maxValue)
    {
        Steps++;
        return base.Next(maxValue);
    }
}
