/*
 * Walks through forms by Tab, arrows and gamepad on a headless stage, and checks which element is
 * selected or what a control holds. Each test builds its own elements and adds the parts it needs:
 * TabSelect for Tab, or a FocusManager with InputTypeHelper and KeyboardPanel for the arrows,
 * sometimes both to see that they agree. Input goes in through the host, and a step or two lets
 * the selection settle before it is read. The last tests check single controls: buttons pressed by
 * submit and cancel, a field that hands on the selection, a dropdown and a counter.
 */
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests;

public sealed class FormTests : IDisposable
{
    readonly Headless host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Reads the selection as it stands, without stepping, so a test must step the host itself when
    /// the change needs a frame.
    /// </summary>
    string? Selected => host.Stage.Events.Selected?.Name;

    [Fact]
    public void TabWalksTheRowsOfAForm()
    {
        host.Stage.Root.Add<TabSelect>();
        // The expected order is by rows from the top and from left to right within a row. The
        // elements are added in another order on purpose, so that following the order of creation
        // would fail.
        string[] names = ["Name", "Town", "Mail", "Cancel", "Send"];
        host.Stage.Content.AddField("Mail").At(0, 50, 200, 28);
        host.Stage.Content.AddField("Name").At(0, 0, 90, 28);
        host.Stage.Content.AddField("Town").At(100, 0, 100, 28);
        host.Stage.Content.AddPill("Send", Literal("Send")).At(120, 100, 80, 27);
        host.Stage.Content.AddPill("Cancel", Literal("Cancel")).At(0, 100, 80, 27);
        host.Stage.Content.AddPill("Gone", Literal("Gone")).At(300, 100, 80, 27).Interactable = false;
        host.Step();
        foreach (var name in names)
        {
            host.Type(Key.Tab);
            Assert.Equal(name, Selected);
        }
        // Send is the last stop: Tab doesn't wrap round, and it passes over Gone, which isn't
        // interactable.
        host.Type(Key.Tab);
        Assert.Equal("Send", Selected);
        // Skip(1) leaves out Send, which is already selected when the way back begins.
        foreach (var name in names.Reverse().Skip(1))
        {
            host.Type(Key.Tab, KeyModifiers.Shift);
            Assert.Equal(name, Selected);
        }

        // The dialog fills the overlay above the form, so Tab goes to its button and not on to
        // Town.
        host.Stage.Overlay.AddShape("Dialog").Fill().AddPill("Ok", Literal("OK")).Centred(80, 27);
        host.Type(Key.Tab);
        Assert.Equal("Ok", Selected);
    }

    /// <summary>
    /// Both the root and the selected field listen for Tab here. If each of them took a step, a
    /// field would be skipped. Help stands in the row of Field0, yet Field1 comes next, so the
    /// field's own navigation decides.
    /// </summary>
    [Fact]
    public void OneTabIsOneStepHoweverManyListenToIt()
    {
        host.Stage.Root.Add<TabSelect>();
        host.Stage.Content.AddPill("Help", default).At(300, 0, 80, 27);
        for (var i = 0; i < 4; i++)
            host.Stage.Content.AddField("Field" + i).At(0, i * 50, 200, 28).Object.Add(new InputFieldNavigation());
        host.Step();
        foreach (var name in new[] { "Field0", "Field1", "Field2" })
        {
            host.Type(Key.Tab);
            Assert.Equal(name, Selected);
        }
    }

    [Fact]
    public void TheArrowsLeadOnFromAFieldOfOneLine()
    {
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();
        host.Stage.Content.Add<KeyboardPanel>();
        host.Stage.Content.AddPill("Above", default).At(0, 0, 200, 27);
        host.Stage.Content.AddField("Name").At(0, 50, 200, 28);
        host.Stage.Content.AddPill("Below", default).At(0, 100, 200, 27);
        // The first Down just switches from the pointer to the keys and selects Above; the loop
        // starts from there. It also ends there, so the gamepad can repeat the same round.
        host.Step().Type(Key.Down).Step();
        foreach (var (key, name) in new[] { (Key.Down, "Name"), (Key.Down, "Below"), (Key.Up, "Name"), (Key.Up, "Above") })
        {
            host.Type(key).Step();
            Assert.Equal(name, Selected);
        }
        foreach (var (button, name) in new[] { (GamepadButton.Down, "Name"), (GamepadButton.Down, "Below"), (GamepadButton.Up, "Name"), (GamepadButton.Up, "Above") })
        {
            host.Type(button).Step();
            Assert.Equal(name, Selected);
        }
    }

    [Fact]
    public void TabGoesOnFromWhereTheArrowsHaveLed()
    {
        host.Stage.Root.Add<TabSelect>();
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();
        host.Stage.Content.Add<KeyboardPanel>();
        for (var i = 0; i < 3; i++)
            host.Stage.Content.AddPill("Pill" + i, default).At(i * 100, 0, 80, 27);
        // Tab selects Pill0, Right leads to Pill1, and Tab must go on from there. With a place of
        // its own, Tab would reach Pill1 again.
        host.Step().Type(Key.Tab).Type(Key.Right).Step().Type(Key.Tab).Step();
        Assert.Equal("Pill2", Selected);
    }

    [Fact]
    public void TabFromOnePanelToAnotherLeavesTheWayBack()
    {
        host.Stage.Root.Add<TabSelect>();
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();
        // Both panels are open with the same priority, and Sun's is added later and so lies in
        // front, which is why the first Down selects Sun. The extra steps give the focus manager
        // time to pull the selection back, which it must not do.
        Place("Place", 0);
        var sun = Place("Sun", 100);
        host.Step().Type(Key.Down).Step(2);
        Assert.Equal("Sun", Selected);
        host.Type(Key.Tab, KeyModifiers.Shift).Step(2);
        Assert.Equal("Place", Selected);
        sun.TakeSelection();
        host.Step(2);
        Assert.Equal("Sun", Selected);

        Button Place(string name, float x)
        {
            var panel = host.Stage.Content.Add(name + "Panel").Fill();
            panel.Add(new KeyboardPanel { Open = true });
            return panel.AddPill(name, default).At(x, 0, 80, 27);
        }
    }

    /// <summary>
    /// From Trellis, the centre of Cottage is 200 away and that of Cellar about 125, 100 across and
    /// 75 down. Right must still choose Cottage, because it is in the same row.
    /// </summary>
    [Fact]
    public void TheArrowsKeepToTheirRowOverAGap()
    {
        host.Stage.Root.Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();
        host.Stage.Content.Add<KeyboardPanel>();
        foreach (var (name, x, y) in new[] { ("Trellis", 0, 0), ("Cottage", 200, 0), ("Windmill", 0, 75), ("Cellar", 100, 75) })
            host.Stage.Content.AddPill(name, default).At(x, y, 95, 70);
        host.Step().Type(Key.Down).Step(2);
        Assert.Equal("Trellis", Selected);
        host.Type(Key.Right).Step();
        Assert.Equal("Cottage", Selected);
    }

    [Fact]
    public void SubmitAndCancelPressOtherButtons()
    {
        var calls = new List<string>();
        var ok = host.Stage.Content.AddPill("Ok", Literal("OK")).OnClick(() => calls.Add("ok"));
        var row = host.Stage.Content.AddShape("Row").OnClick(() => calls.Add("row"));
        row.Object.Add(new ClickButtonOnSubmit(ok));
        row.Object.Add(new ActionOnCancel(() => calls.Add("cancel")));
        host.Step();
        row.TakeSelection();
        // The row's own click runs before the button it passes the submit to, hence "row", "ok".
        // Once the button isn't interactable, the second Return adds just "row".
        host.Type(Key.Return).Type(Key.Escape);
        ok.Interactable = false;
        host.Type(Key.Return);
        Assert.Equal(["row", "ok", "cancel", "row"], calls);
    }

    [Fact]
    public void WhoeverHasTypedGoesOn()
    {
        host.Stage.Root.Add<InputTypeHelper>();
        var focus = host.Stage.Root.Add<FocusManager>();
        var next = host.Stage.Content.AddPill("Next", Literal("Next")).Object;
        var field = host.Stage.Content.AddField("Name");
        field.Object.Add(new SelectOnExitInputField(next));
        focus.RequestFocus(field.Object);
        // The request takes hold in a step, so the host steps before the name is typed. Return
        // ends the typing, and that hands the selection to Next.
        host.Step(2).Type("Marta").Type(Key.Return).Step();
        Assert.Equal(("Marta", "Next"), (field.Content, Selected));
    }

    [Fact]
    public void ListsOpenAndCloseWithoutAPointer()
    {
        host.Stage.Root.Add<InputTypeHelper>();
        var focus = host.Stage.Root.Add<FocusManager>();
        var sizes = host.Stage.Content.AddDropdown("Size", [Literal("small"), Literal("middle"), Literal("large")], 1);
        focus.RequestFocus(sizes.Object);
        // The list opens at index 1, Down moves to 2 and Return takes it; a null List means
        // closed. In the second round Escape drops the move back to 1 and returns the selection to
        // the dropdown.
        host.Step(2).Type(Key.Return).Step(2).Type(Key.Down).Step().Type(Key.Return);
        Assert.Equal((2, null), (sizes.Value, sizes.List));
        host.Step().Type(Key.Return).Step(2).Type(Key.Up).Step().Type(Key.Escape);
        Assert.Equal((2, null, "Size"), (sizes.Value, sizes.List, host.Step().Stage.Events.Selected?.Name));
    }

    [Fact]
    public void CountersStayInTheirRange()
    {
        var changes = new List<int>();
        var counter = host.Stage.Content.AddCounter("Players", 4, 2, 6);
        counter.OnValueChanged += changes.Add;
        // Starting at 4, four clicks give 5 and 6 and then no more events, as 6 is the maximum.
        // Text that isn't an int falls back to the minimum: "abc" gives 2, and the overflowing
        // number gives 2 again, which is no change and no event.
        host.Step().Click("Plus").Click("Plus").Click("Plus").Click("Plus");
        counter.SetValue("abc");
        counter.SetValue("99999999999");
        counter.SetValue("5");
        counter.MaxValue = 3;
        counter.Validate();
        Assert.Equal([5, 6, 2, 5, 3], changes);

        counter.MaxValue = 6;
        // The rule rounds down to even numbers: 5 becomes 4, and Plus makes 5, which becomes 4
        // again and raises no event.
        counter.ValidateValue = value => value / 2 * 2;
        counter.Value = 5;
        counter.Plus();
        Assert.Equal([5, 6, 2, 5, 3, 4], changes);
        counter.SetValue("");
        Assert.Equal(("2", false, true), (counter.Label!.Content, counter.MinusButton!.Interactable, counter.PlusButton!.Interactable));
    }
}
