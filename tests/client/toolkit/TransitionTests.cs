/*
 * Checks single transitions of a panel or a fade: when callbacks run, where the object stands, and
 * whether it is visible, takes the pointer and stays active. Each test starts from a panel at Exit
 * and moves it with Enter, Exit, StartTransition or GoToTransition while the host's clock is run
 * by hand. The first step matters, because a panel that begins outside is hidden only then. A
 * transition lasts half a second at normal speed.
 */
namespace Vineyard.Client.Tests;

public sealed class TransitionTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> calls = [];
    readonly qvPanelTweener panel;

    public TransitionTests() => panel = AddPanel("Panel");

    public void Dispose() => host.Dispose();

    float X => panel.Object.AnchoredPosition.X;
    CanvasGroup Group => panel.Object.Get<CanvasGroup>()!;

    Action Call(string name) => () => calls.Add(name);

    qvPanelTweener AddPanel(string name, string begin = "Exit", bool staysActive = false)
    {
        var o = host.Stage.Content.AddShape(name).Object;
        // Enter puts the centre at X 50 and Exit at −150, the numbers that the tests compare with.
        return o.Add(new qvPanelTweener { DontDisableOnHide = staysActive })
            .State("Enter", p => p.At(0, 0, 100, 100))
            .State("Exit", p => p.At(-200, 0, 100, 100))
            .State("Wide", p => p.At(0, 0, 400, 100))
            .BeginAt(begin);
    }

    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void APanelThatBeginsOutsideIsHiddenAfterTheFirstFrame(bool fast, bool staysActive, bool active)
    {
        // Either switch keeps the object active while it is outside. It is then hidden by opacity
        // alone and must let the pointer through.
        qvPanelTweener.FastPanelSwitching = fast;
        var hidden = AddPanel("Hidden", staysActive: staysActive);
        host.Step();
        var group = hidden.Object.Get<CanvasGroup>()!;
        Assert.Equal((0, false, active), (group.Opacity, group.BlocksPointer, hidden.Object.Active));

        hidden.Enter(Call("in"));
        // Shown before any frame has run: entering restores opacity, pointer and activity at once,
        // and only the way there takes time.
        Assert.Equal((1, true, true), (group.Opacity, group.BlocksPointer, hidden.Object.Active));
        host.Run(0.5);
        hidden.Exit(Call("out"));
        // Still active shortly before the end, or the way out couldn't be seen.
        host.Run(0.45);
        Assert.True(hidden.Object.Active);
        host.Run(0.05);
        Assert.Equal(["in", "out"], calls);
        Assert.Equal((0, false, active), (group.Opacity, group.BlocksPointer, hidden.Object.Active));
    }

    [Fact]
    public void SpeedDividesTheTime()
    {
        qvTransitionQueueManager.Speed = 2;
        host.Step();
        panel.Enter(Call("in"));
        // Half a second at double speed is 0.25. One frame of 1/60 less must not be enough, and
        // the next step completes it.
        host.Run(0.25 - 1 / 60.0);
        Assert.Empty(calls);
        host.Step();
        Assert.Equal(["in"], calls);
        Assert.Equal(50, X);
    }

    [Fact]
    public void WhatIsUnderWayOrAlreadySoCallsBackAtOnceAndTheUnknownNever()
    {
        host.Expect("has no state");
        host.Step();
        // Already at Exit, so there is nothing to wait for and the callback runs within the call.
        panel.Exit(Call("hidden already"));
        panel.Enter(Call("in"));
        host.Run(0.1);
        // The second request for the same goal is answered at once, while the first callback keeps
        // waiting for the real end.
        panel.Enter(Call("again"));
        // An unknown state is only logged: neither the completing nor the cancelling callback
        // runs, so callers must not wait for one.
        panel.StartTransition("Elsewhere", Call("never"), Call("never"));
        Assert.Equal(["hidden already", "again"], calls);
        host.Run(0.4);
        Assert.Equal(["hidden already", "again", "in"], calls);
    }

    [Theory]
    [InlineData(false, "cancelled")]
    [InlineData(true, "in cancelled")]
    public void AnotherTransitionCancelsTheRunningOne(bool completes, string expected)
    {
        host.Step();
        panel.StartTransition("Enter", Call("in"), Call("cancelled"), completes);
        host.Run(0.25);
        var halfway = X;
        panel.Exit(Call("out"));
        Assert.Equal(expected, string.Join(' ', calls));
        // With completes the interrupted way jumps to its end, X 50, and calls in before
        // cancelled. Without it the panel stays where it was, and the way out starts from there.
        Assert.Equal(completes ? 50 : halfway, X);
        host.Run(0.5);
        Assert.Equal(expected + " out", string.Join(' ', calls));
        Assert.False(panel.Object.Active);
    }

    [Fact]
    public void AJumpCompletesTheWayToItsStateAndCancelsAnyOther()
    {
        host.Step();
        panel.StartTransition("Enter", Call("in"), Call("never"));
        host.Run(0.1);
        // Jumping to the state it is heading for counts as arriving, so in runs and the cancelling
        // callback doesn't.
        panel.GoToTransition("Enter");
        Assert.Equal(["in"], calls);
        Assert.Equal(50, X);

        panel.StartTransition("Exit", Call("never"), Call("cancelled"));
        host.Run(0.1);
        // Jumping to the other state cancels instead. The second that follows would bring the
        // panel back outside if the exit were still running.
        panel.GoToTransition("Enter");
        host.Run(1);
        Assert.Equal(["in", "cancelled"], calls);
        Assert.Equal((50, true, 1f), (X, panel.Object.Active, Group.Opacity));
    }

    [Theory]
    [InlineData(ScreenRelatedTweenPosition.Custom, 100, 50)]
    [InlineData(ScreenRelatedTweenPosition.ExitLeft, 1280, 50)]
    [InlineData(ScreenRelatedTweenPosition.Center, 1280, 0)]
    public void StatesThatFollowTheScreenFillIt(ScreenRelatedTweenPosition relation, float width, float x)
    {
        // Custom keeps the state's own width of 100. The other two take the window's width of
        // 1280, and Center also moves X to 0.
        panel.State("Screen", p => p.At(0, 0, 100, 100), relation: relation).StartTransition("Screen", Call("there"));
        // Ends the transition just started, so position and callback are there without a frame.
        panel.UpdateAllTransitions();
        Assert.Equal(("there", width, x), (Assert.Single(calls), panel.Object.Width, X));
    }

    [Fact]
    public void FadesChangeNothingButTheOpacity()
    {
        // Unlike a panel, a fade at Exit stays active and keeps blocking the pointer, even at the
        // opacity of 0.2.
        var fade = host.Stage.Content.AddShape("Fade").Object.Add<qvFadeTweener>().State("Enter", 1).State("Exit", 0.2f).BeginAt("Exit");
        host.Step();
        var group = fade.Object.Get<CanvasGroup>()!;
        Assert.Equal((0.2f, true), (group.Opacity, fade.Object.Active));
        fade.StartTransition("Enter", Call("in"));
        host.Run(0.25);
        // Halfway from 0.2 to 1.
        Assert.Equal(0.6f, group.Opacity, 0.01f);
        fade.GoToTransition("Exit");
        Assert.Equal((0.2f, true, true), (group.Opacity, group.BlocksPointer, fade.Object.Active));
    }
}
