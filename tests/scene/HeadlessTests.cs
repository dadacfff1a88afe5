/*
 * Tests the Headless host that the other tests rely on: that an error in the scene fails the test
 * that caused it, that clicks by name land where a player could click, and that a failing element
 * doesn't stop the frame. The faults are kept in a table that drives one theory, and two small
 * elements at the end throw on purpose when they are drawn, measured or given a key.
 */
using System.Numerics;

// A host hears the errors of all threads: two tests at once would fail for each other.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Vineyard.Scene.Tests;

public class HeadlessTests
{
    /// <summary>
    /// The key names the theory's case and is also the text that the exception must contain, so a
    /// changed message has to be changed here too.
    /// </summary>
    static readonly Dictionary<string, Action<Headless>> Faults = new()
    {
        ["Missing picture"] = host => host.Stage.Content.AddImage("Coin", "no/such"),
        ["Sound not found"] = host => host.Stage.Sound.Play("no/such"),
        ["on the pool"] = _ => OnAnotherThread(() => Log.Error("on the pool")),
        ["can't be drawn"] = host => host.Stage.Content.Add("Broken").Fill().Add<Undrawable>(),
        ["No error has said"] = host => host.Expect("something"),
        ["would hit Stage/Content/Cover"] = host =>
        {
            host.Stage.Content.AddShape("Yes", Color.White).At(0, 0, 50, 50).OnClick(() => { });
            host.Stage.Content.AddShape("Cover", Color.Black).Fill().CatchesPointer = true;
            host.Click("Yes");
        },
    };

    public static TheoryData<string> Messages => [.. Faults.Keys];

    [Theory]
    [MemberData(nameof(Messages))]
    public void AFaultFailsEveryTestThatMakesIt(string message)
    {
        // The second round, with a new host, catches a fault that would be reported only the first
        // time. Disposing of the host belongs to the checked action, so an error that surfaces
        // only there counts as well.
        for (var test = 0; test < 2; test++)
            Assert.Contains(message, Assert.Throws<InvalidOperationException>(() =>
            {
                using var host = new Headless(100, 100);
                Faults[message](host);
            }).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void AHalfCoveredButtonIsClickedWhereItShows()
    {
        using var host = new Headless(100, 100);
        var clicks = 0;
        host.Stage.Content.AddShape("Yes", Color.White).At(0, 0, 50, 50).OnClick(() => clicks++);
        host.Stage.Content.AddShape("No", Color.White).At(10, 0, 50, 50).OnClick(() => clicks--);
        // "No" lies over x 10 to 60, which leaves "Yes" a strip of 10 units. A click in its
        // middle, at x 25, would hit "No" and count -1.
        host.Click("Yes");
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void AnErrorInAKeyOrInTheLayoutIsLoggedAndTheFrameGoesOn()
    {
        using var host = new Headless(100, 100).Expect("no keys").Expect("no size");
        var broken = host.Stage.Content.Add("Broken").Add<Unwilling>();
        host.Stage.Events.Selected = broken.Object;
        var due = false;
        // Runs only if the frame gets past the exceptions from the key and the layout.
        host.Stage.After(0, () => due = true);
        host.Type(Key.Return);
        Assert.True(due);
    }

    [Fact]
    public void AnotherThreadCannotChangeTheScene()
    {
        using var host = new Headless(100, 100).Expect("another thread");
        var panel = host.Stage.Content.Add("Panel");
        // Each change must throw in the calling thread, and the error is logged too, hence the
        // Expect above. The last assertion shows that the panel stayed active and without a child.
        Action[] changes = [() => panel.Active = false, () => panel.Add("Child"), panel.Destroy, () => panel.AnchoredPosition = Vector2.One];
        Assert.All(changes, change => Assert.IsType<InvalidOperationException>(OnAnotherThread(change)));
        Assert.Equal((true, 0), (panel.ActiveInTree, panel.Children.Count));
    }

    /// <summary>
    /// Record.Exception catches what would otherwise end the process, as nobody handles an
    /// exception on a bare thread. After Join the result is complete and can be read here.
    /// </summary>
    static Exception? OnAnotherThread(Action action)
    {
        Exception? thrown = null;
        var thread = new Thread(() => thrown = Record.Exception(action));
        thread.Start();
        thread.Join();
        return thrown;
    }

    sealed class Undrawable : Graphic
    {
        protected override void Draw(Painter painter) => throw new InvalidDataException("can't be drawn");
    }

    sealed class Unwilling : LayoutGroup, IKeyboard
    {
        public bool Typing => true;
        protected override Vector2 ContentSize => throw new InvalidDataException("no size");
        protected override void Place(Vector2 start, Vector2 room) { }
        public void KeyPressed(KeyEvent key) => throw new InvalidDataException("no keys");
        public void TextTyped(string text) { }
        public void TextComposed(string text) { }
    }
}
