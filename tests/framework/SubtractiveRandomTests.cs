/*
 * Pins down the exact sequence of SubtractiveRandom, since peers that share a seed must draw the
 * same numbers. Besides the values, the tests fix how many steps an operation takes, because one
 * step too many would shift what follows. Draw takes the next numbers from a generator and thereby
 * moves it on.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class SubtractiveRandomTests
{
    [Theory]
    [InlineData(0, new[] { 1559595546, 1755192844, 1649316166 })]
    [InlineData(1, new[] { 534011718, 237820880, 1002897798 })]
    [InlineData(1000000000, new[] { 1965755388, 874852998, 527432995 })]
    public void EveryPeerDrawsTheSameNumbers(int seed, int[] expected) => Assert.Equal(expected, Draw(new(seed), 3));

    [Fact]
    public void PicksAreScaledNotDivided()
    {
        var random = new SubtractiveRandom(0);

        // The first draw of seed 0 is 1559595546, about 0.726 of int.MaxValue, which scaled to 10
        // gives 7. A remainder would give 6.
        Assert.Equal([7, 8, 7, 5, 2, 5, 9, 4, 9, 2], Enumerable.Range(0, 10).Select(_ => random.Next(10)));
        Assert.Equal(0.0028351922532707415, new SubtractiveRandom(213).NextDouble());      // divided it would end in 42
    }

    /// <summary>
    /// int.MinValue has no positive counterpart in an int, so it counts as int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(-42, 42)]
    [InlineData(int.MinValue, int.MaxValue)]
    public void ANegativeSeedCountsAsItsAbsoluteValue(int one, int other) =>
        Assert.Equal(Draw(new(one), 100), Draw(new(other), 100));

    /// <summary>
    /// Pairs an operation with the steps it uses up. Even a pick with one possible result takes a
    /// step, a range wider than an int takes two, and refused arguments take none.
    /// </summary>
    public static TheoryData<Action<SubtractiveRandom>, int> Operations => new()
    {
        { random => Assert.Equal(0, random.Next(0)), 1 },
        { random => Assert.Equal(0, random.Next(1)), 1 },
        { random => Assert.Equal(5, random.Next(5, 5)), 1 },
        { random => Assert.Equal(-1559595548, random.Next(int.MinValue, int.MaxValue)), 2 },
        { random => random.NextBytes(new byte[7]), 7 },
        { random => Assert.ThrowsAny<ArgumentException>(() => random.Next(-1)), 0 },
        { random => Assert.ThrowsAny<ArgumentException>(() => random.Next(2, 1)), 0 },
    };

    [Theory]
    [MemberData(nameof(Operations))]
    public void EachOperationTakesItsOwnNumberOfSteps(Action<SubtractiveRandom> operation, int steps)
    {
        var random = new SubtractiveRandom(0);
        operation(random);

        // After the operation, the generator must go on where a fresh one stands after the given
        // number of steps.
        Assert.Equal(Draw(new(0), steps + 5)[steps..], Draw(random, 5));
    }

    [Fact]
    public void ACopyAndASavedGeneratorGoOnWithTheSameSequence()
    {
        var random = new SubtractiveRandom(3);
        Draw(random, 60);
        var copy = new SubtractiveRandom(random);
        var saved = JsonHelper.Deserialize<SubtractiveRandom>(JsonHelper.Serialize(random))!;
        // Drawn after copying and saving, as it moves random on. A copy that shared its state
        // would be moved along and fail below.
        var expected = Draw(random, 100);

        Assert.Equal(expected, Draw(copy, 100));
        Assert.Equal(expected, Draw(saved, 100));
    }

    static int[] Draw(SubtractiveRandom random, int count) => [.. Enumerable.Range(0, count).Select(_ => random.Next())];
}
