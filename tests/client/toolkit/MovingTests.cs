/*
 * Lets scrolling, snapping and looping components run on a headless stage and checks where they
 * stand after a given time. Step advances by a frame and Run by a number of seconds, so a test
 * picks the moment at which it looks. The scroll tests read positions from 0 to 1, where a
 * vertical view starts at 1 and ends at 0. Others read scale, angle or size, or ask the stage
 * whether anything has changed since it was drawn.
 */
namespace Vineyard.Client.Tests;

/// <summary>What moves by itself.</summary>
public sealed class MovingTests : IDisposable
{
    readonly Headless host = new();
    readonly SceneObject content;

    public MovingTests() => content = host.Stage.Content;

    public void Dispose() => host.Dispose();

    (ScrollView View, ScrollViewSnap Snap) AddPager(int pages)
    {
        // Pages are as wide as the view, 200, so n pages have n - 1 steps between them. The host
        // steps before returning so that the components have met their sizes.
        var view = content.AddShape("Pager").At(0, 0, 200, 100);
        var scroll = view.Object.Add(new ScrollView { Content = view.Object.Add("Pages").At(0, 0, 200 * pages, 100), Horizontal = true, Vertical = false });
        var snap = view.Object.Add(new ScrollViewSnap { Screens = pages, InertiaCutoffMagnitude = 200 });
        host.Step();
        return (scroll, snap);
    }

    /// <summary>
    /// Five pages lie 0.25 apart. A slow drag turns the page when it passes half of the 200, so 120
    /// does and 60 doesn't; the same 60 in three steps is quick enough. Dragging back from the
    /// first page stays at 0.
    /// </summary>
    [Theory]
    [InlineData(-120, 60, 0.25f)]      // slowly, more than half of a page
    [InlineData(-60, 60, 0)]
    [InlineData(-60, 3, 0.25f)]        // a flick
    [InlineData(-130, 1, 0.25f)]       // so quick that it ends beyond the middle of the page
    [InlineData(60, 3, 0)]
    public void PagesSlideIntoPlace(float by, int steps, float page)
    {
        var (view, snap) = AddPager(5);
        Assert.Equal([0, 0.25f, 0.5f, 0.75f, 1], snap.Points);
        var from = host.Place("Pager");
        host.Drag(from, from + new Vector2(by, 0), steps).Run(2);
        Assert.Equal(page, view.HorizontalPosition, 0.001f);
    }

    /// <summary>
    /// Here a page is 100 high and the top is 1, so the next page is 0.75. A slow drag of 60 passes
    /// the half, while 30 needs the speed of three steps.
    /// </summary>
    [Theory]
    [InlineData(60, 60, 0.75f)]
    [InlineData(30, 60, 1)]
    [InlineData(30, 3, 0.75f)]
    public void PagesBelowEachOtherDoToo(float by, int steps, float page)
    {
        var pager = content.AddShape("Pager").At(0, 200, 200, 100).Object;
        var view = pager.Add(new ScrollView { Content = pager.Add("Pages").At(0, 0, 200, 500) });
        pager.Add(new ScrollViewSnap { Screens = 5 });
        var from = host.Step().Place("Pager");
        host.Drag(from, from + new Vector2(0, by), steps).Run(2);
        Assert.Equal(page, view.VerticalPosition, 0.001f);
    }

    [Fact]
    public void CreditsRunToTheEndOnceAndStopForThePlayer()
    {
        var view = content.AddShape("Credits").At(0, 0, 200, 100);
        var scroll = view.Object.Add(new ScrollView { Content = view.Object.Add("Names").At(0, 0, 200, 1100) });
        var auto = view.Object.Add(new AutoScroll { CycleTime = 10 });
        host.Step();
        auto.StartScrolling();
        // Ten seconds cover half of the way, 0.05 a second, so the end comes after 20 and the
        // scroll stays there.
        host.Run(10);
        Assert.Equal(0.5f, scroll.VerticalPosition, 0.01f);
        host.Run(11);
        Assert.Equal(0, scroll.VerticalPosition, 0.001f);

        host.Stage.Root.Add<InputTypeHelper>();
        auto.StartScrolling();
        // The key after one second stops the run at 1 - 0.05 = 0.95, and five more seconds change
        // nothing.
        host.Run(1).Type(Key.Down).Run(5);
        Assert.Equal(0.95f, scroll.VerticalPosition, 0.01f);
    }

    [Fact]
    public void LongTextsRunByAndRest()
    {
        var line = content.Add("Line");
        // The copies stand 300 apart, so after moving by 300 the second has taken the first one's
        // place and the line can jump back to 0 unnoticed. The numbers fit a rest of 3 seconds and
        // then 60 a second: -150 at 5.5, and back at rest by 8.5.
        var copies = Enumerable.Range(0, 2).Select(i => line.AddText("Copy").At(i * 300, 0, 290, 20)).ToArray();
        line.Add(new ScrollText(copies)).SetText(Literal("A text that is too long for its box"));
        host.Run(2.9);
        Assert.Equal(0, line.AnchoredPosition.X);
        host.Run(2.6);
        Assert.Equal(-150, line.AnchoredPosition.X, 2f);
        host.Run(3);
        Assert.Equal(0, line.AnchoredPosition.X);
    }

    [Theory]
    [InlineData(false, 1, 1.25f)]
    [InlineData(true, 1, 1.1f)]
    public void PulsesGoFromTheOwnSizeToTheAmplitudeAndBack(bool button, float least, float most)
    {
        // The star has a scale of 2 of its own, and the readings are divided by it. The pulse must
        // multiply that scale and give it back as soon as it is disabled, without another step.
        var star = content.Add("Star").Scaled(2);
        var pulse = star.Add(button ? new PulseButton() : new Pulsate());
        var scales = new List<float>();
        for (var i = 0; i < 240; i++)
            scales.Add(host.Step().Stage.Content.Find("Star")!.Scale / 2);
        Assert.Equal((least, most), (MathF.Round(scales.Min(), 2), MathF.Round(scales.Max(), 2)));
        pulse.Enabled = false;
        Assert.Equal(2, star.Scale);
    }

    [Fact]
    public void AnAnimatorMovesOnlyWhileItIsToldTo()
    {
        var sun = content.Add("Sun");
        var animator = sun.Add(new Animator());
        host.Run(0.4);
        Assert.Equal(1, sun.Scale);
        animator.Animating = true;
        host.Run(0.2);
        Assert.InRange(sun.Scale, 1.01f, 1.2f);
        animator.Animating = false;
        Assert.Equal(1, sun.Scale);

        // The delay of 0.2 passes just while the animator runs: 0.4 seconds at rest destroy
        // nothing.
        sun.Add(new DestroyAnimator(0.2f));
        host.Run(0.4);
        Assert.False(sun.Destroyed);
        animator.Animating = true;
        host.Run(0.4);
        Assert.True(sun.Destroyed);
    }

    [Fact]
    public void WhatMovesForBeautyRestsWhileThePlayerIsAway()
    {
        var sun = content.AddShape("Sun").Object;
        sun.Add(new RotateLoop(1, 90));
        sun.Add(new Hover(5));
        host.Run(0.5);
        Assert.InRange(sun.Angle, 0, 90);
        // After ten seconds without input the loops rest. Drawing settles what has changed so far,
        // so a change in the next second would come from them. Moving the pointer wakes them
        // again.
        host.Run(10);
        host.Draw().Dispose();
        host.Run(1);
        Assert.False(host.Stage.Changed);
        host.Point(new Vector2(5, 5)).Step();
        Assert.True(host.Stage.Changed);
    }

    [Fact]
    public void NewRowsGrow()
    {
        var row = content.Add("Row").Sized(100, 40);
        row.Add(new GrowAtStart(0.2f));
        // Halfway through the 0.2 seconds the row is partly grown; afterwards it must have its
        // exact old size, not one near it.
        host.Run(0.1);
        Assert.InRange(row.Height, 1, 39);
        host.Run(0.2);
        Assert.Equal(new(100, 40), row.Size);
    }
}
