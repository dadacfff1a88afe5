/*
 * Checks when the callbacks of promises run, and what becomes of promises, timers and tweens when
 * the object or game scope they belong to ends. The first tests settle a Deferred by hand and need
 * no scene. The later ones drive a Headless host, whose clock moves on only when it is run.
 * Callbacks note their names in a shared list, so one comparison shows both which ran and in what
 * order.
 */
namespace Vineyard.Client.Tests;

public sealed class PromiseTests
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so the list starts empty.
    /// </summary>
    readonly List<string> calls = [];

    Action Call(string name) => () => calls.Add(name);

    [Theory]
    [InlineData(true, "A B D late always")]
    [InlineData(false, "B C late always")]
    public void CallbacksOfTheOutcomeRunInOrder(bool success, string expected)
    {
        var deferred = new Deferred();
        // The kinds are mixed on purpose: callbacks run in the order of registration, not grouped
        // by kind. Resolving skips C and gives A B D, rejecting gives B C.
        deferred.Done(Call("A")).Always(Call("B")).Fail(Call("C")).Done(Call("D"));
        if (success)
            deferred.Resolve();
        else
            deferred.Reject();
        // Both calls come after the outcome is fixed and must change nothing, or callbacks would
        // run twice.
        deferred.Resolve();
        deferred.Reject();
        if (success)
            deferred.Fail(Call("late fail"));
        else
            deferred.Done(Call("late done"));
        deferred.Always(Call("late always"));

        Assert.Equal(expected, string.Join(' ', calls));
        Assert.Equal((success, !success, true), (deferred.IsResolved, deferred.IsRejected, deferred.IsFulfilled));
    }

    [Fact]
    public void TheFirstValueStays()
    {
        var seen = new List<int>();
        var deferred = new Deferred<int>();
        // Both callbacks get 7, and the one added after settling gets the kept 7 at once, which
        // makes three. The 8 is dropped.
        deferred.Done(seen.Add, seen.Add);
        deferred.Resolve(7).Resolve(8);
        deferred.Always(seen.Add);
        Assert.Equal([7, 7, 7], seen);
    }

    [Fact]
    public void ACallbackRegisteredInACallbackRunsAtOnceAndOneThatThrowsStopsTheLaterOnes()
    {
        var deferred = new Deferred();
        // The inner callback is added while the outer one runs. The promise already counts as
        // settled, so inner runs before next, which was registered earlier.
        deferred.Done(() => deferred.Done(Call("inner"))).Done(Call("next"));
        deferred.Done(() => throw new InvalidOperationException("broken")).Done(Call("never"));

        // The exception leaves through Resolve itself, after the state was set, so the promise
        // stays resolved although a callback broke.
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
        // Both wait for two, which is settled last. By then the rejection of three has already
        // decided other, and the later success of two can't turn it round.
        var (pair, other) = (Deferred.When(one, two), Deferred.When(two, three));
        one.Resolve();
        Assert.False(pair.IsFulfilled);
        three.Reject();
        two.Resolve("text");
        Assert.True(pair.IsResolved);
        Assert.True(other.IsRejected);
    }

    [Fact]
    public void AnAsyncPromiseGoesOnInTheSettlingCallAndAFailureRejectsItAndIsLoggedOnce()
    {
        var errors = new List<LogEntry>();
        Log.Written += errors.Add;
        var first = new Deferred<int>();
        var chain = Steps().Then(Call("never")).Always(Call("always"));
        Assert.Contains(OpenPromises.List(), open => open.File.EndsWith("PromiseTests.cs", StringComparison.Ordinal));
        // Steps goes on inside this call: its results are compared below without any frame being
        // run.
        first.Resolve(7);
        Log.Written -= errors.Add;

        Assert.Equal(["got 7", "always"], calls);
        Assert.Equal("broken", chain.Error?.Message);
        Assert.Single(errors, error => error.Exception != null);
        Assert.DoesNotContain("PromiseTests.Steps", OpenPromises.Describe(), StringComparison.Ordinal);

        async Promise Steps()
        {
            calls.Add($"got {await first}");
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void TransitionsSettleWhenTheyAreInterruptedOrDestroyed()
    {
        using var host = new Headless(320, 200);
        var panel = host.Stage.Content.Add("Panel").Add<qvFadeTweener>().State("Enter", 1).State("Exit", 0).BeginAt("Exit");
        var entered = panel.Entered();
        // No frame runs between the two requests, so asking to leave is what settles the entering,
        // and as resolved rather than cancelled.
        var left = panel.Left();
        Assert.True(entered.IsResolved);

        var paused = panel.Pause(0.2);
        panel.After(0.2, Call("timer"));
        panel.Tween(0.2f).OnComplete(Call("tween"));
        // Destroyed before any frame has run. The second that follows is longer than the 0.2 of
        // pause, timer and tween, so a survivor would show up in the list.
        panel.Object.Destroy();
        host.Run(seconds: 1);
        Assert.IsType<OperationCanceledException>(left.Error);
        Assert.IsType<OperationCanceledException>(paused.Error);
        Assert.Empty(calls);
    }

    [Fact]
    public void NothingOfAGameRunsAfterItsScopeHasEnded()
    {
        using var host = new Headless(320, 200);
        var (piece, place) = (host.Stage.Content.Add("Piece").At(0, 0, 9, 9), host.Stage.Content.Add("Place").At(90, 90, 9, 9));
        var outside = new Deferred();
        GameScope.After(0.2, Call("timer"));
        GameScope.Tween(0.2f).Scale(piece, 2).OnComplete(Call("tween"));
        Promise[] promises =
        [
            GameScope.Pause(0.2).Then(Call("pause")), outside.InGame().Then(Call("outside")),
            AnimationManager.Move(piece, place).Then(Call("flight")), AnimationManager.Move(piece, place, delay: 0.5f).Then(Call("late flight")),
        ];
        // Stops halfway through the 0.2 seconds and before the delayed flight has set off, so the
        // scope ends with things both running and waiting.
        host.Run(seconds: 0.1);

        GameScope.Renew();
        GameScope.After(0.2, Call("next game"));
        outside.Resolve();
        host.Run(seconds: 2);
        Assert.Equal(["next game"], calls);
        Assert.All(promises, promise => Assert.IsType<OperationCanceledException>(promise.Error));
        // The cancelled tween still leaves its target at the final scale, though its OnComplete
        // wasn't called.
        Assert.Equal(2, piece.LocalScale.X);
        Assert.DoesNotContain("in flight", host.Tree(), StringComparison.Ordinal);
    }

    /// <summary>Others that have ended before leave their places free.</summary>
    [Fact]
    public void AScopeEndsInTheOrderInWhichThingsBeganSoNobodyMovesWhatIsClearedAway()
    {
        using var host = new Headless(320, 200);
        var piece = host.Stage.Content.Add("Piece").At(0, 0, 9, 9);
        // This pause is over before the promise below is made, so its place is free by then. If
        // the promise took that place, it would end before the older tween, and the piece would be
        // gone when the tween's check runs.
        _ = GameScope.Pause(0.05);
        GameScope.Tween(9).Each(_ => Assert.True(piece.Exists()));
        host.Run(0.1);
        new Deferred().InGame().Always(piece.Destroy);
        GameScope.Renew();
        Assert.False(piece.Exists());
    }
}
