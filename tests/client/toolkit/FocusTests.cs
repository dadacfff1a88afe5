/*
 * Checks which object a FocusManager selects on a headless stage after focus requests, pointer
 * moves, keys and stick input. The constructor puts the input helper and the manager on the stage
 * root and three selectable shapes on one panel, and xUnit builds a new instance per test, so
 * requests don't carry over. Reading Selected steps the host by a frame first, so an assertion
 * sees what that frame made of the input. Further tests cover drawing order, links between
 * selectables, and typing or hints that depend on the device in use.
 */
namespace Vineyard.Client.Tests;

public sealed class FocusTests : IDisposable
{
    readonly Headless host = new();
    readonly SceneObject panel, a, b, c;
    readonly FocusManager focus;

    public FocusTests()
    {
        host.Stage.Root.Add<InputTypeHelper>();
        focus = host.Stage.Root.Add<FocusManager>();
        panel = host.Stage.Content.Add("Panel").Fill();
        (a, b, c) = (Add("A"), Add("B"), Add("C"));
        host.Step();
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// C# evaluates AddShape before the arguments of At, so the count already includes the new
    /// shape: A lands at x = 100, B at 200, C at 300, with gaps of 20.
    /// </summary>
    SceneObject Add(string name) => panel.AddShape(name).At(panel.Children.Count * 100, 0, 80, 40).Object.With(o => o.Add<ControllerSelectable>());

    SceneObject? Selected => host.Step().Stage.Events.Selected;

    [Fact]
    public void TheHighestPriorityIsSelectedThenWhatIsDrawnInFront()
    {
        // b wins through its priority of 5. A request is withdrawn by object and priority
        // together, so revoking b without the 5 changes nothing. Between c and a, which are equal,
        // the later sibling c leads although a asked last.
        focus.RequestFocus(c);
        focus.RequestFocus(b, 5);
        focus.RequestFocus(a);
        focus.RequestFocus(a);
        Assert.Same(b, Selected);
        focus.RevokeFocus(b);
        Assert.Same(b, Selected);
        focus.RevokeFocus(b, 5);
        Assert.Same(c, Selected);
        // An inactive object keeps its request, so c gets the selection back without asking again.
        c.Active = false;
        Assert.Same(a, Selected);
        c.Active = true;
        Assert.Same(c, Selected);
        c.Destroy();
        Assert.Same(a, Selected);
        focus.RevokeAllFocus(panel);
        Assert.Null(Selected);
    }

    [Fact]
    public void ThePointerLeavesTheSelectionAlone()
    {
        focus.RequestFocus(a);
        host.Point(new Vector2(500, 500));
        Assert.Null(Selected);
        // A request made while the pointer is in use waits. The first arrow key then brings up b
        // instead of moving on from a.
        focus.RequestFocus(b);
        Assert.Null(Selected);
        host.Type(Key.Down);
        Assert.Same(b, Selected);
    }

    [Fact]
    public void TheStickBringsBackTheSelectionThatThePointerCleared()
    {
        focus.RequestFocus(c);
        Assert.Same(c, Selected);
        host.Point(new Vector2(500, 500));
        Assert.Null(Selected);
        host.Stage.Input.MoveAxis(GamepadAxis.LeftX, 0.3f);
        Assert.Same(c, Selected);
    }

    [Fact]
    public void ChildrenAreInFrontOfParentsAndLaterBranchesOfEarlierOnes()
    {
        var child = b.Add("Child");
        Assert.True(child.IsInFrontOf(panel) && child.IsInFrontOf(a) && c.IsInFrontOf(child));
        Assert.False(panel.IsInFrontOf(child) || a.IsInFrontOf(b) || a.IsInFrontOf(a) || a.IsInFrontOf(null));
    }

    /// <summary>
    /// Up has no link, so the selection stays on A. C also lies to the right of A, so Down reaches
    /// it by the link and not by its place.
    /// </summary>
    [Theory]
    [InlineData(Key.Right, "B")]
    [InlineData(Key.Down, "C")]
    [InlineData(Key.Up, "A")]
    public void ArrowsFollowTheLinks(Key key, string reached)
    {
        a.Get<ControllerSelectable>()!.SetNavigation(right: b.Get<ControllerSelectable>(), down: c.Get<ControllerSelectable>());
        focus.RequestFocus(a);
        host.Step();
        host.Type(key);
        Assert.Equal(reached, Selected!.Name);
    }

    /// <summary>
    /// A diagonal lies between two links and takes the clockwise one: (1, 1) is between up and
    /// right and leads right.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "Right")]
    [InlineData(1, -1, "Down")]
    [InlineData(-1, -1, "Left")]
    [InlineData(-1, 1, "Up")]
    public void DiagonalsLeadClockwise(float x, float y, string reached)
    {
        var from = a.Get<ControllerSelectable>()!;
        from.SetNavigation(To("Up"), To("Down"), To("Left"), To("Right"));
        from.Move(new(x, y));
        Assert.Equal(reached, Selected!.Name);

        ControllerSelectable To(string name) => Add(name).Get<ControllerSelectable>()!;
    }

    [Fact]
    public void SomeLinksAreReplacedAndOthersStay()
    {
        var (from, up, down, other) =
            (a.Get<ControllerSelectable>()!, b.Get<ControllerSelectable>()!, c.Get<ControllerSelectable>()!, panel.Add<ControllerSelectable>());
        from.SetNavigation(up, down);
        from.Add(up, new(100, 260));
        // The replaced link goes to the end of the list, while the one added with its own range
        // keeps its place and so wins at 180, where both match.
        from.ReplaceNavigation(down: other);
        Assert.Equal([up, up, other], from.Selections.Select(selection => selection.Selectable));
        Assert.Same(up, from.GetSelectable(180));       // the older link leads
        from.RemoveNavigation();
        Assert.Same(up, Assert.Single(from.Selections).Selectable);
    }

    [Fact]
    public void NeighboursShareTheCircle()
    {
        var (first, last) = (a.Get<ControllerSelectable>()!, c.Get<ControllerSelectable>()!);
        var own = b.Get<ControllerSelectable>()!;
        // Three entries get 120 degrees each, the first centred on 0: 300 to 60, 60 to 180, 180 to
        // 300. A border belongs to the range that starts there, and null keeps its share.
        b.Add(new ExplicitAngularSelection(0, first, null, last));
        Assert.Equal([first, first, null, null, last, last], new[] { 300f, 59, 60, 179, 180, 299 }.Select(own.GetSelectable));
    }

    [Fact]
    public void HintsForTheGamepadFollowTheInput()
    {
        var button = a.Add<Button>();
        var hint = panel.AddText("Hint").Object;
        hint.Add(new ControllerTooltip { XboxIcons = [], SwitchIcons = [] });
        var mouse = panel.Add("Mouse hint");
        mouse.Add<HideWithController>();
        host.Point("A");
        Assert.Equal((false, true, true, WidgetState.Highlighted), (hint.Active, mouse.Active, host.Stage.Input.CursorVisible, button.State));
        // A deflection of 0.2 is still ignored; 0.21 counts as using the gamepad.
        host.Stage.Input.MoveAxis(GamepadAxis.LeftX, 0.2f);
        host.Step();
        Assert.False(hint.Active);
        host.Stage.Input.MoveAxis(GamepadAxis.LeftX, 0.21f);
        host.Step();
        // Moving the button under the resting pointer must not highlight it again while the
        // gamepad leads.
        a.AnchoredPosition += Vector2.One;
        host.Step();
        Assert.Equal((true, false, false, WidgetState.Normal), (hint.Active, mouse.Active, host.Stage.Input.CursorVisible, button.State));
        host.Point("A");
        Assert.Equal((false, WidgetState.Highlighted), (hint.Active, button.State));
    }

    [Fact]
    public void ArrowsInATextDontCountAsLeavingThePointer()
    {
        var text = panel.AddShape("Field").At(0, 200, 100, 30);
        var field = text.Object.Add(new InputField { Label = text.AddText("Text").Fill() });
        host.Click("Field").Type("ab").Type(Key.Left).Type("x");
        Assert.Equal(("axb", true), (field.Content, field.Typing));

        host.Click(new Vector2(500, 100)).Type(Key.Down);
        focus.RequestFocus(field.Object);
        // The old "axb" is gone from the result: typing after a requested focus replaces the text,
        // and moving the pointer meanwhile doesn't interrupt it.
        host.Step(2).Type("new").Point(new Vector2(500, 101)).Type("er");
        Assert.Equal("newer", field.Content);
    }
}
