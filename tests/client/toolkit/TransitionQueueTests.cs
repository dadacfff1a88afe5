/*
 * Checks how named sets of panel transitions are queued, locked, repeated and finished. The
 * constructor registers the sets on one manager with two panels, and the tests request them by
 * name and run the host's clock. Each finished request adds its name to a list, so the list gives
 * the order in which requests ended. A transition takes half a second, which the run times are
 * chosen around.
 */
namespace Vineyard.Client.Tests;

public sealed class TransitionQueueTests : IDisposable
{
    readonly Headless host = new();
    readonly List<string> calls = [];
    readonly qvPanelTweener menu, board;
    readonly qvTransitionQueueManager queues;

    public TransitionQueueTests()
    {
        (menu, board) = (AddPanel("Menu"), AddPanel("Board"));
        queues = host.Stage.Content.Add("Queues").Add<qvTransitionQueueManager>();
        // The first list holds the panel that leaves, the second the one that enters. The board is
        // outside already, so only the menu has to move the first time.
        queues.Add("Menu", [(board, "Exit")], [(menu, "Enter")]);
        queues.Add("Play", [(menu, "Exit")], [(board, "Enter")]);
        queues.Add("Both", [(menu, "Enter"), (board, "Enter")]);
        queues.Add("Nothing");
        queues.Add("Empty", []);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// AnchoredPosition is that of the centre: a panel 100 wide has X 50 when entered and −150 when
    /// outside.
    /// </summary>
    qvPanelTweener AddPanel(string name) => host.Stage.Content.AddShape(name).Object.Add<qvPanelTweener>()
        .State("Enter", p => p.At(0, 0, 100, 100))
        .State("Exit", p => p.At(-200, 0, 100, 100))
        .BeginAt("Exit");

    void Play(params string[] names)
    {
        foreach (var name in names)
            queues.Play(name, () => calls.Add(name));
    }

    string Calls => string.Join(' ', calls);

    [Fact]
    public void RequestsPlayInOrderAndTheSameTwicePlaysOnce()
    {
        host.Step();
        Play("Menu", "Play", "Play");
        host.Run(0.49);
        Assert.Equal(("", "Exit"), (Calls, board.CurrentTransition));
        host.Run(0.05);
        Assert.Equal(("Menu", "Exit"), (Calls, menu.CurrentTransition));
        host.Run(1.1);
        // The repeated request moves nothing more, but its callback still runs, so whoever asked
        // isn't left waiting.
        Assert.Equal(("Menu Play Play", "Play"), (Calls, queues.CurrentState));

        // Once the current state no longer reads Play, the same name plays again, as the menu's
        // new transition shows straight away.
        queues.CurrentState = "";
        menu.GoToTransition("Enter");
        Play("Play");
        Assert.Equal("Exit", menu.CurrentTransition);
    }

    [Fact]
    public void RequestsWaitForTheLockAndForTheCallbackThatMadeThem()
    {
        host.Step();
        queues.Lock();
        Play("Menu", "Play");
        host.Run(1);
        Assert.Empty(calls);
        queues.Unlock();
        host.Run(2.1);
        Assert.Equal("Menu Play", Calls);

        queues.Play("Menu", () =>
        {
            // Requested from within a callback, Both must not start inside it: the rest of the
            // callback runs first, so asked comes before Both.
            Play("Both");
            calls.Add("asked");
        });
        host.Run(2.1);
        Assert.Equal("Menu Play asked Both", Calls);
    }

    [Fact]
    public void WhileLockedTheFirstToWaitGoesToTheEnd()
    {
        host.Step();
        Play("Menu");
        // Locked while Menu is already moving: Menu still finishes. Then Play, first in line, is
        // put behind Both instead of starting, which gives Both before Play after unlocking.
        queues.Lock();
        Play("Play", "Both");
        host.Run(1);
        Assert.Equal("Menu", Calls);
        queues.Unlock();
        host.Run(3);
        Assert.Equal("Menu Both Play", Calls);
    }

    [Fact]
    public void WhatCannotPlayCallsBackAtOnce()
    {
        host.Expect("Missingtransition").Step();
        // A set without lists, one with an empty list and a name that was never added. No frame
        // follows, so the callbacks must run within Play. The unknown name is logged and still
        // becomes the current state.
        Play("Nothing", "Empty", "Nowhere");
        Assert.Equal(("Nothing Empty Nowhere", "Nowhere"), (Calls, queues.CurrentState));
        Assert.EndsWith("Missingtransition: Nowhere", Assert.Single(host.Errors).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void NothingHoldsUpAQueue()
    {
        // Wrong names a state the menu doesn't have, and Twice sends the same panel to two states
        // in one list. Either could leave a queue waiting for an end that never comes.
        queues.Add("Wrong", [(menu, "Entre"), (board, "Enter")]);
        queues.Add("Twice", [(menu, "Enter"), (menu, "Exit")]);
        host.Expect("Entre").Step();
        Assert.Contains("Entre", Assert.Single(host.Errors).Text, StringComparison.Ordinal);
        Assert.Single(queues.FindMissingStates());

        // The exception of the callback below has to reach the queue's handling without ending the
        // test.
        host.ThrowsErrors = false;
        queues.Play("Menu", () => throw new InvalidOperationException("broken"));
        Play("Wrong", "Twice", "Both");
        host.Run(1.1);
        // Moves the menu from outside while the queue is still busy. The remaining requests have
        // to finish even so.
        menu.GoToTransition("Exit");
        host.Run(2.1);
        Assert.Equal("Wrong Twice Both", Calls);
    }

    [Fact]
    public void ANewWindowSizeEndsWhatMoves()
    {
        host.Step();
        Play("Both");
        host.Run(0.1);
        // One pixel more is enough. In the next frame both panels stand at their ends and the
        // request calls back, though only 0.1 of the half second has passed.
        host.Stage.Screen.Pixels = new(1281, 720);
        host.Step();
        Assert.Equal("Both", Calls);
        Assert.Equal((50, 50), (menu.Object.AnchoredPosition.X, board.Object.AnchoredPosition.X));
    }

    [Fact]
    public void PanelsThatBeginOutsideAreInactive()
    {
        // ExitLeft counts as outside like Exit does, so the panel is switched off after its first
        // frame.
        var side = host.Stage.Content.Add("Side").Add<qvPanelTweener>().State("ExitLeft", p => p.At(-200, 0, 100, 100)).BeginAt("ExitLeft");
        host.Step();
        Assert.False(side.Object.Active);
    }

    [Fact]
    public void PanelsThatStayedActiveGoWhenTheOptionsSaySo()
    {
        // Set before the first frame, since that is when a panel outside would be switched off.
        // Turning the option off alone isn't what the test relies on: DoQualityChange applies it
        // to panels already hidden.
        qvPanelTweener.FastPanelSwitching = true;
        host.Step();
        Assert.True(menu.Object.Active);
        qvPanelTweener.FastPanelSwitching = false;
        queues.DoQualityChange();
        Assert.False(menu.Object.Active);
    }
}
