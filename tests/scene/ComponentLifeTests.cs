/*
 * Follows components through their life by having Diary write down each step that the stage calls.
 * The tests switch objects on and off, add them late, let them fail or destroy themselves, step
 * the host and then compare the diary as one string. Order matters as much as content, so a step
 * called twice or too early shows up.
 */
namespace Vineyard.Scene.Tests;

public sealed class ComponentLifeTests : IDisposable
{
    readonly Headless host = new();
    static readonly string[] WokenAndEnabled = ["wake", "enable"];

    public void Dispose() => host.Dispose();

    [Fact]
    public void StepsComeInOrderAndOnlyWhileActive()
    {
        var parent = host.Stage.Content.Add("Parent");
        parent.Active = false;
        var diary = parent.Add("Child").Add<Diary>();
        host.Step();
        Assert.Empty(diary.Entries);

        // Waking and enabling happen within this assignment, before any frame; the start waits for
        // the next step.
        parent.Active = true;
        Assert.Equal(WokenAndEnabled, diary.Entries);
        host.Step(2);
        parent.Active = false;
        host.Step();
        // The second time brings only "enable": waking and starting happen once in a component's
        // life.
        parent.Active = true;
        host.Step();
        parent.Destroy();
        host.Step();

        Assert.Equal("wake enable start tick end tick end disable enable tick end disable destroy", string.Join(' ', diary.Entries));
        Assert.False(diary.Exists());
    }

    [Fact]
    public void WhatComesInTheMiddleOfAFrameStartsBeforeItIsDrawn()
    {
        var diary = new Diary();
        // The callback runs when the ticks of this frame are over, so the diary has a start and an
        // end but no tick.
        host.Stage.After(0, () => host.Stage.Content.Add("Late").Add(diary));
        host.Step();
        Assert.Equal("wake enable start end", string.Join(' ', diary.Entries));
    }

    [Fact]
    public void AnErrorIsLoggedAndTheOthersGoOn()
    {
        host.ThrowsErrors = false;
        var bad = host.Stage.Content.Add("Bad").Add<Faulty>();
        var diary = host.Stage.Content.Add("Good").Add<Diary>();
        host.Step(2);

        Assert.Equal(2, diary.Entries.Count(e => e == "tick"));
        // Two errors in two frames: a component that throws is neither removed nor switched off,
        // but ticked again.
        Assert.Equal(2, host.Errors.Count(e => e.Context == bad));
    }

    [Fact]
    public void AnObjectThatDestroysItselfWhenItWakesNeverStarts()
    {
        var twin = host.Stage.Content.Add("Twin", o =>
        {
            o.Add<Suicidal>();
            o.Add<Diary>();
        });
        host.Step();
        Assert.False(twin.Exists());
        Assert.Empty(host.Stage.Content.Children);
    }

    sealed class Diary : Component
    {
        public List<string> Entries { get; } = [];
        protected override void Wake() => Entries.Add("wake");
        protected override void OnEnable() => Entries.Add("enable");
        protected override void Start() => Entries.Add("start");
        protected override void Tick() => Entries.Add("tick");
        protected override void EndOfFrame() => Entries.Add("end");
        protected override void OnDisable() => Entries.Add("disable");
        protected override void OnDestroy() => Entries.Add("destroy");
    }

    sealed class Faulty : Component
    {
        protected override void Tick() => throw new InvalidOperationException("broken");
    }

    sealed class Suicidal : Component
    {
        protected override void Wake() => Object.Destroy();
    }
}
