namespace BelmoraNet.Utils;

/// <summary>With a seed, the standard library's generator is the subtractive one.</summary>
public sealed class SystemRandomGenerator : RandomGenerator
{
    Random random = new();

    public SystemRandomGenerator() { }
    public SystemRandomGenerator(uint seed) => Seed = seed;

    public override uint Rand() => _seed = (uint)random.Next();
    protected override void SeedUpdated() => random = new((int)Seed);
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
