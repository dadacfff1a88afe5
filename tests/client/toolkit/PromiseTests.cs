namespace Vineyard.Client.Tests;

public sealed class PromiseTests
{
    readonly List<string> calls = [];

    Action Call(string name) => () => calls.Add(name);

    [Theory]
    [InlineData(true, "A B D late always")]
    [InlineData(false, "B C late always")]
    public void CallbacksOfTheOutcomeRunInOrder(bool success, string expected)
    {
        var deferred = new Deferred();
        deferred.Done(Call("A")).Always(Call("B")).Fail(Call("C")).Done(Call("D"));
        if (success) deferred.Resolve();
        else deferred.Reject();
        deferred.Resolve();
        deferred.Reject();
        if (success) deferred.Fail(Call("late fail"));
        else deferred.Done(Call("late done"));
        deferred.Always(Call("late always"));

        Assert.Equal(expected, string.Join(' ', calls));
        Assert.Equal((success, !success, true), (deferred.IsResolved, deferred.IsRejected, deferred.IsFulfilled));
    }

    [Fact]
    public void TheFirstValueStays()
    {
        var seen = new List<int>();
        var deferred = new Deferred<int>();
        deferred.Done(seen.Add, seen.Add);
        deferred.Resolve(7).Resolve(8);
        deferred.Always(seen.Add);
        Assert.Equal([7, 7, 7], seen);
    }

    [Fact]
    public void ACallbackRegisteredInACallbackRunsAtOnceAndOneThatThrowsStopsTheLaterOnes()
    {
        var deferred = new Deferred();
        deferred.Done(() => deferred.Done(Call("inner"))).Done(Call("next"));
        deferred.Done(() => throw new InvalidOperationException("broken")).Done(Call("never"));

        Assert.Throws<InvalidOperationException>(() => deferred.Resolve());
        Assert.Equal(["inner", "next"], calls);
        Assert.True(deferred.IsResolved);
    }

    [Fact]
    public void WhenWaitsForAllAndFailsWithTheFirst()
    {
        Assert.True(Deferred.When().IsResolved);
        Assert.True(Deferred.When(new Deferred().Resolve(), new Deferred<int>().Resolve(1)).IsResolved);

        var (one, two, three) = (new Deferred(), new Deferred<string>(), new Deferred());
        var (pair, other) = (Deferred.When(one, two), Deferred.When(two, three));
        one.Resolve();
        Assert.False(pair.IsFulfilled);
        three.Reject();
        two.Resolve("text");
        Assert.True(pair.IsResolved);
        Assert.True(other.IsRejected);
    }
}
