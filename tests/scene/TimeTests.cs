/*
 * Checks delays, tweens, routines and the return from other threads on a headless stage, whose
 * time passes as `host.Step`, `host.Run` and `host.Until` are called. Callbacks write words into
 * `order`, from which the tests read what ran and in which sequence.
 */
namespace Vineyard.Scene.Tests;

public sealed class TimeTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> order = [];
    Stage Stage => host.Stage;

    public void Dispose() => host.Dispose();

    [Fact]
    public void DelaysRunInOrderOfTheirTimeAndNeverInTheSameFrame()
    {
        Stage.After(0.1, () => order.Add("late"));
        Stage.After(0, () =>
        {
            order.Add("first");
            Stage.After(0, () => order.Add("next frame"));
        });
        Stage.After(0, () => order.Add("second"));
        Stage.After(0, () => order.Add("never")).Cancel();

        host.Step();
        Assert.Equal(["first", "second"], order);
        host.Step();
        Assert.Equal(["first", "second", "next frame"], order);
        // Two steps have passed and three more make five, not yet 0.1 seconds; the sixth brings
        // the late one. That fits steps of a sixtieth of a second.
        host.Step(3);
        Assert.Equal(3, order.Count);
        host.Step();
        Assert.Equal("late", order[^1]);
    }

    [Fact]
    public void ATweenMovesAllItsValuesAndEndsOnTime()
    {
        var o = Stage.Content.Add("Card");
        var ended = 0;
        var tween = Stage.Tween(0.5f).AnchoredPosition(o, new(100, 0)).Scale(o, 2).OnComplete(() => ended++);

        host.Run(0.25);
        Assert.Equal(50, o.AnchoredPosition.X, 2);
        Assert.Equal(1.5f, o.Scale, 2);
        Assert.True(tween.Running);
        host.Run(0.25);
        Assert.Equal((100f, 2f, 1, false), (o.AnchoredPosition.X, o.Scale, ended, tween.Running));
    }

    [Fact]
    public void CompleteRunsTheCompletionAndAStoppedTweenNeverCallsBack()
    {
        var o = Stage.Content.Add("Card");
        Tween Move(string name) => Stage.Tween(1).AnchoredPosition(o, new(100, 0)).OnUpdate(() => order.Add(name)).OnComplete(() => order.Add(name + " done"));

        // Complete jumps to the end with one update and then the completion, without waiting for a
        // frame. On a stopped tween it does nothing, so `order` stays at two entries.
        Move("a").Complete();
        Assert.Equal(["a", "a done"], order);
        Assert.Equal(100, o.AnchoredPosition.X);

        var stopped = Move("b");
        stopped.Stop();
        stopped.Complete();
        var paused = Move("c");
        paused.Pause();
        host.Run(2);
        Assert.Equal(2, order.Count);
        Assert.False(paused.Running);
    }

    [Fact]
    public void ATweenStoppedByItsOwnUpdateMovesNothingMore()
    {
        // Declared before it is assigned because the callback uses the variable itself, which has
        // its value by the time a frame runs.
        Tween? tween = null;
        tween = Stage.Tween(0.1f).Each(_ => tween!.Stop()).Each(_ => order.Add("moved")).OnComplete(() => order.Add("done"));
        host.Run(1);
        Assert.Empty(order);
    }

    [Fact]
    public void ATweenThatFailsEndsForThoseWhoWaitForIt()
    {
        // The error is to be collected in `host.Errors`, not thrown out of Run.
        host.ThrowsErrors = false;
        Stage.Tween(1).Each(_ => throw new InvalidOperationException("broken")).OnComplete(() => order.Add("done"));
        host.Run(2);
        Assert.Equal(["done"], order);
        Assert.Single(host.Errors);
    }

    [Fact]
    public void RoutinesRestForFramesAndEndWithTheirOwner()
    {
        var text = Stage.Content.AddText("Owner");
        text.Run(Steps());
        Stage.Run(Steps());
        host.Step();
        // The owner's routine has passed its end of frame and waits for 0.1 seconds. It goes with
        // its owner, so "later" comes only once, from the stage's routine.
        text.Object.Destroy();
        host.Step(10);
        Assert.Equal("start start frame frame end end later", string.Join(' ', order));

        IEnumerator<Wait> Steps()
        {
            order.Add("start");
            yield return Wait.Frame;
            order.Add("frame");
            yield return Wait.EndOfFrame;
            order.Add("end");
            yield return Wait.Seconds(0.1);
            order.Add("later");
        }
    }

    [Fact]
    public void ResultsOfOtherThreadsComeBackOnTheMainThread()
    {
        var main = Environment.CurrentManagedThreadId;
        var threads = new List<int>();
        async Task Work()
        {
            threads.Add(await Task.Run(() => Environment.CurrentManagedThreadId));
            threads.Add(Environment.CurrentManagedThreadId);
        }

        // Starts on the test's thread. The first id is taken inside the pool and the second after
        // the await, which must bring the work back here while the host runs.
        var work = Work();
        host.Until(() => work.IsCompleted);
        Assert.NotEqual(main, threads[0]);
        Assert.Equal(main, threads[1]);
    }
}
