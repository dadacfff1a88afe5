/*
 * Checks the flights that AnimationManager sends over the overlay and the coroutine and easing
 * helpers beside it. The constructor lays out a worker and a seat at known coordinates; a flight
 * moves copies of them while the real objects stay where they are and are only hidden or shown.
 * Time passes only through host.Run and host.Step, so a test can stop halfway, compare positions
 * or colours with worked-out numbers, and then run past the end.
 */
namespace Vineyard.Client.Tests;

public sealed class AnimationTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> calls = [];
    readonly SceneObject worker, seat;

    public AnimationTests()
    {
        host.Stage.Screen.Reference = new(1280, 720);
        // The centres lie at (120, 120) and, with the panel's offset, (620, 320) from the top
        // left, so a flight is halfway at (370, 220).
        worker = host.Stage.Content.AddShape("Worker", new Color(1, 0, 0)).At(100, 100, 40, 40).Object;
        seat = host.Stage.Content.Add("Panel").At(600, 300, 200, 200).AddShape("Seat", new Color(0, 0, 1)).At(0, 0, 40, 40).Object;
        host.Step();
    }

    public void Dispose() => host.Dispose();

    static int Rounded(float value) => (int)MathF.Round(value);

    /// <summary>
    /// Finds a copy by its name in the overlay; the result is null before a flight starts and after
    /// it ends.
    /// </summary>
    SceneObject Copy(string of) => host.Stage.Overlay.Find(of + " in flight")!;

    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(1.5, 0, 1.5)]
    [InlineData(1.5, 0.5, 2.25)]
    public void TheSpeedStretchesFlightsAndTheirDelays(float timeScale, float delay, double seconds)
    {
        AnimationManager.TimeScale = timeScale;
        AnimationManager.Move(worker, seat, 1, delay).Done(() => calls.Add("there"));
        // Stops two frames short of the due time and then steps three, so a frame of rounding
        // doesn't matter. The delay is stretched too: (1 + 0.5) * 1.5 = 2.25 seconds.
        host.Run(seconds - 2 / 60.0);
        Assert.Empty(calls);
        host.Step(3);
        Assert.Equal(["there"], calls);
        Assert.Empty(host.Stage.Overlay.Children);
    }

    [Fact]
    public void TheSourceFliesAsItLookedAndTheRealOnesHideAndShow()
    {
        seat.Active = false;
        AnimationManager.Move(worker, seat, deactivateSource: true, activateTarget: true, scale: 2, rotate: 90);
        // The source hides at once, but the target has to wait until the copy arrives.
        Assert.Equal((false, false), (worker.Active, seat.Active));
        host.Run(0.5);
        var copy = Copy("Worker");
        // Half of the turn and of the growth: 45 of 90 degrees, and scale 1.5 on the way from 1 to
        // 2. Centre.Y counts upwards, so 220 from the top of the 720 high screen reads 500; the
        // picture below counts from the top again.
        Assert.Equal((370, 500, 45, 15), (Rounded(copy.Centre.X), Rounded(copy.Centre.Y), Rounded(copy.Angle), Rounded(copy.Scale * 10)));
        using (var picture = host.Draw())
            Assert.Equal(new SkiaSharp.SKColor(255, 0, 0), picture.GetPixel(370, 220));
        host.Run(0.6);
        Assert.Equal((false, true), (worker.Active, seat.Active));
    }

    [Fact]
    public void TheSourceTurnsIntoTheTarget()
    {
        AnimationManager.Move(worker, seat, fade: AnimationManager.Fade.SourceToTarget);
        host.Run(0.5);
        // Both copies are at 0.875 halfway, not 0.5, so the pair stays nearly opaque while one
        // replaces the other.
        Assert.Equal((875, 875), (Rounded(Copy("Worker").Get<Portrait>()!.Color.A * 1000), Rounded(Copy("Seat").Get<Portrait>()!.Color.A * 1000)));
        AnimationManager.DestroyAll();
        Assert.Empty(host.Stage.Overlay.Children);
    }

    [Fact]
    public void HigherLayersFlyOverLowerOnes()
    {
        // The layer outweighs the offset: 1-0 ends up last, above both 0-120 flights. Two flights
        // may share a layer and an offset without displacing each other.
        foreach (var (layer, offset) in new[] { (0, 120), (1, 0), (0, 100), (0, 120) })
            AnimationManager.Move(host.Stage.Content.AddShape($"{layer}-{offset}").Object, seat, layer: layer, sortingOffset: offset);
        Assert.Equal(["0-100", "0-120", "0-120", "1-0"], host.Stage.Overlay.Children.Select(o => o.Name.Split(' ')[0]));
    }

    [Fact]
    public void RowsCloseTheirGaps()
    {
        // Centres are 20, 70, 120 and 170. With Card1 hidden the last two move 50 to the left, so
        // halfway they stand at 95 and 145.
        var row = Enumerable.Range(0, 4).Select(i => host.Stage.Content.AddShape("Card" + i).At(i * 50, 0, 40, 60).Object).ToList();
        row[1].Active = false;
        host.Step();
        var active = 0;
        AnimationManager.Shift(row, count => active = count);
        host.Run(0.5);
        Assert.Equal((95, 145), (Rounded(Copy("Card2").Centre.X), Rounded(Copy("Card3").Centre.X)));
        host.Run(0.6);
        Assert.Equal(3, active);
    }

    /// <summary>
    /// No frame is run: with no flights, both the callback and the promise must fire during the
    /// call itself.
    /// </summary>
    [Fact]
    public void NothingToAnimateIsDoneAtOnce() =>
        Assert.True(AnimationManager.Animate(_ => { }, () => calls.Add("done")).Done(() => calls.Add("promise")).IsResolved && calls.Count == 2);

    [Fact]
    public void AnErrorOnTheWayKeepsNobodyWaiting()
    {
        // The errors are meant to happen here, so the host must not pass them on to the test. The
        // start, the end and the final callback all throw, yet the promise still resolves once and
        // the copy is cleared away.
        host.ThrowsErrors = false;
        static void Fail() => throw new InvalidOperationException("broken");
        AnimationManager.Animate(flights => flights.Add(AnimationManager.Move(worker, seat, delay: 0.1f, onStart: Fail, onEnd: Fail)), Fail)
            .Done(() => calls.Add("there"));
        host.Run(1.2);
        Assert.Equal(["there"], calls);
        Assert.Empty(host.Stage.Overlay.Children);
    }

    [Fact]
    public void CurvesAndJittersEndWhereTheyShould()
    {
        // The third point is the control point, with weight 0.5, while the first two weigh 0.25
        // each: 0.25 * (0, 2) + 0.5 * (2, 0) = (1, 0.5). AnimateBezier below takes its end after
        // the control point instead.
        Assert.Equal(new(1, 0.5f, 0), AnimationHelper.LerpBezier(default, new(0, 2, 0), new(2, 0, 0), 0.5f));

        var end = new Vector3(300, 200, 0);
        host.Stage.Run(AnimationHelper.AnimateBezier(worker, worker.Position, new(100, 400, 0), end, 0.5f, () => calls.Add("end")));
        // The worker reaches its end two frames before the callback comes, so code waiting for the
        // callback finds it in place.
        host.Step(29);
        Assert.Equal(end, worker.Position);
        host.Step();
        Assert.Empty(calls);
        host.Step();
        Assert.Equal(["end"], calls);

        host.Stage.Run(AnimationHelper.Shake(worker, 10, 0.2f));
        // No step lies between, so the first jolt happens as soon as the shake is started.
        Assert.NotEqual(end, worker.Position);
        Assert.InRange(worker.Position.X, 300, 310);
        host.Run(0.3);
        Assert.Equal(end, worker.Position);
    }

    [Fact]
    public void MaterialsGoRoundTheirColours()
    {
        var (hills, night) = (new Material(), new Color(0, 0, 1));
        host.Stage.Root.Add(new AutoMaterialTweener([hills], (Color.White, Color.Black), (night, night)) { TransitionLength = 2 });
        host.Step();
        // The samples fall at 0.5, 1.5, 2.5 and 3.5 seconds. With 2 seconds per transition that is
        // a quarter and three quarters of the way to night, then the same two on the way back.
        foreach (var expected in new[] { "#BFBFFFFF #000040FF", "#4040FFFF #0000BFFF", "#4040FFFF #0000BFFF", "#BFBFFFFF #000040FF" })
        {
            host.Run(0.5);
            Assert.Equal(expected, $"{hills.MultColor} {hills.AddColor}");
            host.Run(0.5);
        }
    }

    /// <summary>
    /// Amplitude is the depth below 1, so 0.5 keeps values between 0.5 and 1, and 0 holds them at
    /// 1. The ramp drops back to its low value at the full duration, while the wave peaks at half
    /// of it.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 0.5, 0.75, 0.999999)]
    [InlineData(2, 2, 0.5, 0.5, 0.5)]
    [InlineData(1, 2, 1, 0.5, 1)]
    [InlineData(0, 2, 1, 0, 0)]
    [InlineData(0.3, 2, 0, 1, 1)]
    public void PeriodicValues(double elapsed, float duration, float amplitude, float ramp, float wave)
    {
        Assert.Equal(ramp, EasingHelper.Lin(elapsed, duration, amplitude), 1e-5f);
        Assert.Equal(wave, EasingHelper.Sin(elapsed, duration, amplitude), 1e-5f);
    }
}
