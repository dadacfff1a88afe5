/*
 * Tests how clicks, double clicks, drags, hovering and lost focus find their elements. The tests
 * lay out boxes, move the pointer through the host and compare the names that handlers and the
 * small logging components write to the shared list of events, in order. Boxes are placed from the
 * upper left with y downwards, but pointer positions count from the lower left with y upwards: on
 * this stage of 500 units, a point 50 below the top has y 450.
 */
using System.Numerics;

namespace Vineyard.Scene.Tests;

public sealed class PointerTests : IDisposable
{
    readonly Headless host = new(500, 500);
    readonly List<string> events = [];

    public PointerTests() => host.Stage.Screen.Reference = new(500, 500);
    public void Dispose() => host.Dispose();

    /// <summary>
    /// Places the box relative to the upper left of its parent, or of the stage's content if none
    /// is given.
    /// </summary>
    Shape Box(string name, float x, float y, float width, float height, IElement? parent = null) =>
        (parent ?? host.Stage.Content).AddShape(name).At(x, y, width, height);

    [Fact]
    public void AClickGoesToTheTopmostElementAndThenUp()
    {
        var below = Box("Below", 0, 0, 200, 200);
        below.OnClick(() => events.Add("below"));
        var above = Box("Above", 100, 100, 200, 200);
        above.OnClick(() => events.Add("above"));
        Box("Label", 20, 20, 50, 50, above);       // no handler of its own

        // The point (150, 350) is 150 below the top, where both boxes lie, and Above was added
        // later. (50, 450) lies in Below alone.
        host.Click(new Vector2(150, 350)).Click("Label").Click(new Vector2(50, 450));
        Assert.Equal(["above", "above", "below"], events);

        // A group that doesn't block lets the pointer through to what lies behind, even though
        // Above has a handler.
        var group = above.Object.Add(new CanvasGroup { BlocksPointer = false });
        host.Click(new Vector2(150, 350));
        Assert.Equal("below", events[^1]);
        Assert.Equal(below.Object, host.Stage.Events.Hit(new(150, 350)));

        (group.BlocksPointer, group.RestsUntil) = (true, host.Stage.Clock.Time + 0.4);
        // While the group rests, the pointer goes past it to Below, yet it still counts as
        // reachable. After 0.5 seconds the rest of 0.4 is over and Above is hit again.
        Assert.Equal((below.Object, true), (host.Stage.Events.Hit(new(190, 310)), CanvasGroup.IsReachable(above.Object)));
        host.Run(0.5);
        Assert.Equal(above.Object, host.Stage.Events.Hit(new(190, 310)));
    }

    /// <summary>What the first click brings to its place, and what two clicks there reach.</summary>
    [Theory]
    [InlineData("another", 0.1, "first")]
    [InlineData("another", 0.5, "first, another")]
    [InlineData("the same anew", 0.1, "first, first")]
    [InlineData("nothing new", 0.1, "first, first")]
    [InlineData("the next of a list", 0.1, "first, next")]
    public void TheSecondHalfOfADoubleClickIsMeantForWhatTookTheFirst(string brings, double apart, string reached)
    {
        var list = host.Stage.Content.Add("List").Fill();
        Button("first", () =>
        {
            if (brings == "nothing new")
                return;
            // The old button goes before the new one is added in the same place; the new one has
            // no deed, so a further click only logs its name.
            list.Children[0].Destroy();
            Button(brings switch { "the same anew" => "first", "another" => "another", _ => "next" }, null);
        });
        if (brings == "the next of a list")
            list.Add<MovesUp>();
        host.Click(new Vector2(50, 450)).Run(apart).Click(new Vector2(50, 450));
        Assert.Equal(reached, string.Join(", ", events));

        void Button(string name, Action? deed) => Box(name, 0, 0, 100, 100, list).OnClick(() =>
        {
            events.Add(name);
            deed?.Invoke();
        });
    }

    /// <summary>A press that came too early has done nothing that the next could take back.</summary>
    [Fact]
    public void TheSecondHalfOfADoubleClickTakesNoChoiceBack()
    {
        var choice = Box("Choice", 0, 0, 100, 100).Object.Add(new Choice());
        // The state carries over. Round one: the first click chooses, the quick second is ignored,
        // so true. Round two: the first click takes it back and the second is ignored, so false.
        // Round three: after 0.5 seconds both count, on and off again, so false.
        foreach (var (apart, chosen) in ((double, bool)[])[(0.1, true), (0.1, false), (0.5, false)])
        {
            host.Click("Choice").Run(apart).Click("Choice").Run(1);
            Assert.Equal(chosen, choice.IsChosen);
        }
        // A click on a disabled button changes nothing, so the one that follows 0.1 seconds later
        // is no second half and counts.
        choice.Interactable = false;
        host.Click("Choice");
        choice.Interactable = true;
        host.Run(0.1).Click("Choice");
        Assert.True(choice.IsChosen);
    }

    [Fact]
    public void QuickClicksOnTwoThingsThatLieCloseTogetherOrWithTwoButtonsAllCount()
    {
        Box("Left", 0, 0, 100, 100).OnClick(() => events.Add("left"));
        Box("Right", 100, 0, 100, 100).OnClick(() => events.Add("right"));
        // Four units apart and without a pause, but both boxes were there from the start, so no
        // click is taken for the second half of another.
        host.Click(new Vector2(98, 450)).Click(new Vector2(102, 450)).Click(new Vector2(98, 450));
        Assert.Equal(["left", "right", "left"], events);

        // The pause separates this from the clicks before. The menu then appears under the pointer
        // as in a double click, but the first click was with the right button, so the left one
        // counts.
        host.Run(1).Click(new Vector2(50, 450), PointerButton.Right);
        Box("Menu", 0, 0, 100, 100).OnClick(() => events.Add("menu"));
        host.Click(new Vector2(50, 450));
        Assert.Equal("menu", events[^1]);
    }

    [Fact]
    public void TheSecondHalfOfADoubleClickLeavesTheKeysWhereTheFirstHasLedThem()
    {
        // Hides the list of the same name; here it is the stage's own event system.
        var events = host.Stage.Events;
        var field = Box("Field", 0, 100, 100, 100).Object;
        var button = Box("Button", 0, 0, 100, 100).Object.Add(new Button());
        field.Add(new Button());
        button.Clicked += () => events.Selected = field;

        // The first click selects the button and its handler moves the selection to the field. The
        // press 0.1 seconds later must not bring it back, while the one after 0.5 seconds does,
        // without waiting for the release.
        host.Click("Button").Run(0.1).Point("Button").Press();
        Assert.Equal(field, events.Selected);
        host.Release().Run(0.5).Press();
        Assert.Equal(button.Object, events.Selected);
    }

    /// <summary>A frame may take so long that the scene's clock stands still meanwhile. What counts is how long the player has seen what came.</summary>
    [Theory]
    [InlineData(0.6, 0, "first")]
    [InlineData(0, 0.6, "first, second")]
    public void InSlowFramesADoubleClickIsToldByWhatThePlayerHasSeen(double untilSeen, double seen, string reached)
    {
        Box("Second", 0, 0, 100, 100).OnClick(() => events.Add("second"));
        var first = Box("First", 0, 0, 100, 100);
        first.OnClick(() =>
        {
            events.Add("first");
            first.Object.Destroy();
        });
        host.Click(new Vector2(50, 450));
        // Both cases spend 0.6 seconds, but here it passes before the player sees that "First" is
        // gone, and in the step below after that. Only the latter lets the second click through.
        // The scene's clock gets just 0.1 per step, too little to decide it.
        host.Stage.Step(0.1f, untilSeen);
        if (seen > 0)
            host.Stage.Step(0.1f, seen);
        host.Click(new Vector2(50, 450));
        Assert.Equal(reached, string.Join(", ", events));
    }

    [Fact]
    public void GroupsAboveMultiplyTheOpacityAndSwitchOff()
    {
        var outer = host.Stage.Content.Add("Outer").Fill();
        outer.Add(new CanvasGroup { Opacity = 0.5f, Interactable = false });
        var inner = outer.Add("Inner").Fill();
        var group = inner.Add(new CanvasGroup { Opacity = 7 });
        // Opacity is limited to 1, so 7 doesn't brighten anything.
        Assert.Equal(1, group.Opacity);
        group.Opacity = 0.5f;
        var button = inner.AddShape("Button").At(0, 0, 50, 50).OnClick(() => events.Add("click"));

        // 0.5 of the outer group times 0.5 of the inner. The outer one also switches the button
        // off, until the inner group ignores its parents and only its own 0.5 is left.
        Assert.Equal(0.25f, CanvasGroup.OpacityOf(button.Object));
        host.Click("Button");
        Assert.Empty(events);

        group.IgnoresParents = true;
        Assert.Equal(0.5f, CanvasGroup.OpacityOf(button.Object));
        host.Click("Button");
        Assert.Equal(["click"], events);
    }

    [Fact]
    public void AClippedPartCantBeClicked()
    {
        var window = Box("Window", 0, 0, 100, 100);
        window.Object.Add<Clip>();
        Box("Long", 0, 0, 100, 300, window).OnClick(() => events.Add("long"));
        // Both points lie within Long, 50 and 200 below the top, but the window clips it at 100.
        host.Click(new Vector2(50, 450)).Click(new Vector2(50, 300));
        Assert.Equal(["long"], events);
    }

    [Fact]
    public void ADragCanBeHandedToAnotherObjectAndEndsAfterTheDrop()
    {
        var list = Box("List", 0, 0, 200, 200);
        list.Object.Add(new DragLog(events, "list"));
        var item = Box("Item", 0, 0, 200, 50, list);
        item.OnClick(() => events.Add("click"));
        var handler = item.Object.Add(new DragLog(events, "item"));
        Box("Target", 300, 0, 100, 100).Object.Add(new DropLog(events));

        host.Drag("Item", "Target");
        // Repeated entries are merged and the moves and the drop cut out. The exact rest also
        // shows that neither the item's click nor the list's handler was called.
        Assert.Equal("item begins, item ends at Target", string.Join(", ", events.Distinct()).Replace("item drags, ", "").Replace("drop of Item, ", ""));
        Assert.True(events.IndexOf("drop of Item") < events.IndexOf("item ends at Target"));

        events.Clear();
        // From now on the item passes the drag on as it begins. The list then gets the moves and
        // the end, but no beginning of its own.
        handler.HandTo = list.Object;
        host.Drag(new Vector2(100, 475), new Vector2(100, 300));
        Assert.Equal(["item begins", "list drags", "list ends at List"], events.Distinct());
    }

    [Fact]
    public void EnterAndExitFollowThePointerAndWhatMovesUnderIt()
    {
        var panel = Box("Panel", 0, 0, 200, 200);
        panel.Object.Add(new HoverLog(events));
        var button = Box("Button", 0, 0, 50, 50, panel);
        button.Object.Add(new HoverLog(events));

        host.Point("Button").Point(new Vector2(150, 350));
        // The inner element is entered before the one around it. Moving within the panel leaves
        // only the button.
        Assert.Equal(["+Button", "+Panel", "-Button"], events);
        button.At(130, 130, 50, 50);
        // The pointer rests at 150, 150 from the upper left, and the button now covers 130 to 180:
        // a frame alone is enough to enter it.
        host.Step();
        Assert.Equal("+Button", events[^1]);
        button.Object.Destroy();
        host.Point(new Vector2(400, 400));
        Assert.Equal("-Panel", events[^1]);
    }

    [Fact]
    public void WhenThePlayerTurnsAwayWhatHeHoldsIsLetGoOutsideOfEverything()
    {
        Box("Button", 0, 0, 100, 100).OnClick(() => events.Add("click")).Object.Add(new HoverLog(events));
        Box("Item", 0, 200, 100, 100).Object.Add(new DragLog(events, "item"));
        Box("Target", 300, 200, 100, 100).Object.Add(new DropLog(events));
        host.Point("Button").Press().Focus(false).Focus(true);
        // Losing the focus leaves the button without a click, and getting it back enters nothing
        // until the pointer moves.
        Assert.Equal(["+Button", "-Button"], events);
        host.Point("Item").Press().Point("Target").Focus(false);
        // The name after "at" is empty because the drag ends without a target, although the
        // pointer was over Target; hence no drop either.
        Assert.Equal("item ends at ", events[^1]);
        Assert.DoesNotContain(events, e => e.StartsWith("drop", StringComparison.Ordinal));
        host.Click("Button");
        Assert.Equal("click", events[^1]);
    }

    /// <summary>
    /// Changes its state at each click that is let through, so a wrongly counted second click shows
    /// as a choice taken back.
    /// </summary>
    sealed class Choice : Button
    {
        bool chosen;

        public Choice() => Clicked += () => chosen = !chosen;

        public override bool IsChosen => chosen;
    }

    sealed class DragLog(List<string> events, string name) : Component, IBeginDrag, IDrag, IEndDrag
    {
        public SceneObject? HandTo { get; set; }

        public void BeginDrag(PointerEvent e)
        {
            events.Add(name + " begins");
            // Replacing Dragged redirects the rest of the drag to that object.
            if (HandTo != null)
                e.Dragged = HandTo;
        }

        public void Drag(PointerEvent e) => events.Add(name + " drags");
        public void EndDrag(PointerEvent e) => events.Add($"{name} ends at {e.Target?.Name}");
    }

    sealed class DropLog(List<string> events) : Component, IDrop
    {
        public void Drop(PointerEvent e) => events.Add($"drop of {e.Dragged?.Name}");
    }

    sealed class HoverLog(List<string> events) : Component, IPointerEnter, IPointerExit
    {
        public void PointerEnter(PointerEvent e) => events.Add("+" + Object.Name);
        public void PointerExit(PointerEvent e) => events.Add("-" + Object.Name);
    }
}
