/*
 * Uses the widgets as a player would: `host` points, clicks, types and turns the wheel on a stage
 * of 500 by 500, and the tests check values, looks and the lines that handlers put into `events`.
 * Widgets are placed with `At` from the top left, while a pointer position given as a vector
 * counts its height from the bottom. Calls on the host can be chained and act in the order in
 * which they are written.
 */
using System.Numerics;

namespace Vineyard.Scene.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly Headless host = new(500, 500);
    readonly List<string> events = [];
    SceneObject Content => host.Stage.Content;

    public WidgetTests() => host.Stage.Screen.Reference = new(500, 500);
    public void Dispose() => host.Dispose();

    [Fact]
    public void ADisabledButtonIsDeafAndShowsIt()
    {
        var button = Content.AddShape("Button", Color.White).At(0, 0, 50, 50).OnClick(() => events.Add("click"));
        host.Click("Button");
        button.Interactable = false;
        host.Click("Button").Run(0.2);
        Assert.Equal(["click"], events);
        Assert.Equal(button.Colors.Disabled, button.Target!.StateTint);
        Assert.Equal(Color.White, button.Target.Color);
    }

    [Fact]
    public void ValuesSetWithoutEventAreShownButNotTold()
    {
        var toggle = Content.AddShape("Toggle").At(0, 0, 50, 50).Object.Add(new Toggle(false, on => events.Add($"toggle {on}")));
        toggle.Mark = toggle.Object.AddShape("Mark");
        var slider = Content.AddShape("Slider").At(0, 100, 200, 20).Object.Add(new Slider { Max = 10, WholeNumbers = true });
        slider.Changed += value => events.Add($"slider {value}");
        host.Step();

        toggle.SetWithoutEvent(true);
        slider.SetWithoutEvent(3);
        Assert.Empty(events);
        Assert.True(toggle.Mark.Enabled);

        // The toggle was set on silently, so the click turns it off. The second click lies 500 -
        // 390 = 110 from the top, on the slider, and 140 of its 200 units across: 0.7 * 10 = 7.
        host.Click("Toggle").Click(new Vector2(140, 390));
        Assert.Equal(["toggle False", "slider 7"], events);
    }

    [Fact]
    public void OneToggleOfAGroupIsOn()
    {
        var group = new ToggleGroup();
        var toggles = Enumerable.Range(0, 3).Select(i => Content.AddShape("T" + i).At(i * 60, 0, 50, 50).Object.Add(new Toggle(i == 0) { Group = group }))
            .ToArray();
        // The second click must not switch it off, for the group keeps one on. Further down the
        // choice must also move while the whole content is inactive.
        host.Click("T2").Click("T2");
        Assert.Equal([false, false, true], toggles.Select(t => t.On));
        Content.Active = false;
        toggles[1].On = true;
        Assert.Equal([false, true, false], toggles.Select(t => t.On));
    }

    [Fact]
    public void TypingEditsTheFieldAndEndsWithReturn()
    {
        var box = Content.AddShape("Name").At(0, 0, 200, 30);
        var field = box.Object.Add(new InputField { Label = box.AddText("Text").Fill(), MaxLength = 12 });
        field.Ended += text => events.Add(text);

        host.Click("Name").Type("Marta\tRossi-Bianchi");
        Assert.Equal("MartaRossi-B", field.Content);
        Assert.True(host.Stage.Events.Typing);

        // Backspace leaves MartaRossi-, Shift and Right select the M, Control and X cut it, and
        // after End it is pasted behind: artaRossi-M. Return ends the typing, and pressed once
        // more begins it again.
        host.Type(Key.Backspace).Type(Key.Home).Type(Key.Right, KeyModifiers.Shift).Type(Key.X, KeyModifiers.Control);
        host.Type(Key.End).Type(Key.V, KeyModifiers.Control).Type(Key.Return);
        Assert.Equal(["artaRossi-M"], events);
        Assert.False(host.Stage.Events.Typing);

        host.Type(Key.Return);
        Assert.True(host.Stage.Events.Typing);
        host.Stage.Input.PressPad(GamepadButton.East, true);
        host.Step();
        Assert.False(host.Stage.Events.Typing);
    }

    [Fact]
    public void ALongTextKeepsTheCaretInSight()
    {
        var box = Content.AddShape("Message").At(0, 0, 100, 30);
        box.Object.Add(new InputField { Label = box.AddText("Text").Fill() });
        var field = box.Object.Get<InputField>()!;
        host.Click("Message").Type("A message that is much longer than its field");
        Assert.InRange(CaretX(), 90, 101);
        host.Type(Key.Home);
        Assert.InRange(CaretX(), -1, 5);
        host.Type(Key.End).Type(Key.Return);
        Assert.Equal(0, box.Object.Find("Text")!.AnchoredPosition.X);

        // The first click leaves the field. The second lies 15 below the top, halfway down the
        // box, and 1 from its left edge, so the text goes in before the A.
        host.Click(new Vector2(300, 300)).Click(new Vector2(1, 485)).Type("This ");       // the caret stands where the click was
        Assert.StartsWith("This A", field.Content, StringComparison.Ordinal);

        float CaretX() => box.Object.Find("Caret")!.Centre.X;
    }

    [Fact]
    public void LettersOfSeveralCharactersStayWhole()
    {
        // Two characters each to the string but one letter each to the reader: a surrogate pair,
        // and an e with a combining accent.
        const string grapes = "\U0001F347", accented = "e\u0301";
        var box = Content.AddShape("Name").At(0, 0, 200, 30);
        var field = box.Object.Add(new InputField { Label = box.AddText("Text").Fill(), MaxLength = 6 });
        // 1 + 2 + 2 make 5 of the 6 allowed; the second grapes would need 7 and are left out
        // whole.
        host.Click("Name").Type("a" + grapes + accented + grapes);
        Assert.Equal("a" + grapes + accented, field.Content);
        // Left steps over the accented letter, Backspace takes the grapes before the caret and
        // Delete the letter behind it, which leaves the a.
        host.Type(Key.Left).Type(Key.Backspace).Type(Key.Delete).Type("b");
        Assert.Equal("ab", field.Content);
    }

    [Fact]
    public void TextThatIsBeingComposedTakesThePlaceOfTheSelection()
    {
        var box = Content.AddShape("Name").At(0, 0, 200, 30);
        var field = box.Object.Add(new InputField { Label = box.AddText("Text").Fill(), Content = "Marta" });
        host.Step().Click("Name").Type(Key.A, KeyModifiers.Control);
        host.Stage.Input.ComposeText("nu");
        // Backspace doesn't touch the text being composed: the label still shows nu, while the
        // content is empty because the selection has given way. The character typed next enters
        // the content.
        host.Step().Type(Key.Backspace);
        Assert.Equal(("nu", ""), (field.Label.Content, field.Content));
        host.Type("\u1E45");
        Assert.Equal(("\u1E45", "\u1E45"), (field.Label.Content, field.Content));
    }

    [Fact]
    public void ASelectedWidgetThatWasHiddenIsSelectedNoMore()
    {
        var button = Content.AddShape("Button").At(0, 0, 50, 50).OnClick(() => { });
        host.Step();
        button.TakeSelection();
        button.Object.Active = false;
        host.Step();
        Assert.Null(host.Stage.Events.Selected);
    }

    [Fact]
    public void AScrollViewFollowsTheDragSlidesAndStopsAtTheEnds()
    {
        var window = Content.AddShape("List").At(0, 0, 100, 100);
        var content = window.Object.Add("Content").At(0, 0, 100, 500);
        var view = window.Object.Add(new ScrollView { Content = content });
        host.Step();
        Assert.Equal(1, view.VerticalPosition);

        // The drag goes from the list's centre at 450 to 490, 40 units up. The content is 400
        // longer than its window, so the position falls from 1 by 40 / 400 to about 0.9.
        host.Point("List").Press().Point(new Vector2(50, 470)).Point(new Vector2(50, 490)).Release();
        Assert.InRange(view.VerticalPosition, 0.85f, 0.91f);
        Assert.True(view.Velocity.Y > 0);
        var released = view.VerticalPosition;
        host.Run(5);
        Assert.InRange(view.VerticalPosition, 0, released - 0.01f);
        Assert.Equal(Vector2.Zero, view.Velocity);

        // 0 is the bottom end, where the lower corners of content and window meet. The wheel is
        // then turned far beyond the top, and the view must stop at 1.
        view.VerticalPosition = 0;
        Assert.Equal(0, content.Corner(0, 0).Y - window.Object.Corner(0, 0).Y, 2);
        host.Point("List").Wheel(-100).Run(0.5);
        Assert.Equal(1, view.VerticalPosition, 3);
    }

    [Fact]
    public void ARowThatIsSeenWholeLeavesTheWheelToItsPage()
    {
        var window = Content.AddShape("Window").At(0, 0, 100, 100);
        var content = window.Object.Add("Content").At(0, 0, 100, 400);
        var page = window.Object.Add(new ScrollView { Content = content });
        var gallery = content.AddShape("Gallery").At(0, 0, 100, 50);
        // At 80 wide in a gallery of 100 there is nothing to scroll, so the wheel goes to the
        // page. At 300 the row overhangs and takes the wheel itself, and the page stays at exactly
        // 1.
        var row = gallery.Object.Add("Row").At(0, 0, 80, 50);
        gallery.Object.Add(new ScrollView { Content = row, Horizontal = true, Vertical = false });

        host.Point("Gallery").Wheel(1).Run(1);
        Assert.True(page.VerticalPosition < 1);

        page.VerticalPosition = 1;
        row.Sized(300, 50);
        host.Step().Point("Gallery").Wheel(1).Run(1);
        Assert.Equal(1, page.VerticalPosition);
    }

    [Fact]
    public void AListThatGetsShorterWhileItScrollsComesToRest()
    {
        var window = Content.AddShape("List").At(0, 0, 100, 100);
        var content = window.Object.Add("Content").At(0, 0, 100, 500);
        window.Object.Add(new ScrollView { Content = content });
        host.Step().Point("List").Wheel(5);
        // The content shrinks from 500 to 150 while the wheel's scrolling may still be under way.
        // After two seconds and one drawing, another step must leave nothing to draw.
        content.At(0, 0, 100, 150);
        host.Run(2).Draw().Dispose();
        host.Step();
        Assert.False(host.Stage.Changed);
    }

    [Fact]
    public void TheChosenEntryOfADropdownIsShownAndTold()
    {
        var box = Content.AddShape("Seats").At(0, 0, 100, 30);
        // Entries are named after their text, which is how the click on "three" finds one. Changed
        // tells the index, so that entry gives 1.
        var dropdown = box.Object.Add(new Dropdown
        {
            Caption = box.AddText("Caption"),
            MakeEntry = (i, text) => new SceneObject(text.ToString()).With(o => o.Add(new Shape(Color.White))),
        });
        dropdown.Options = [Words.Literal("two"), Words.Literal("three"), Words.Literal("four")];
        dropdown.Changed += value => events.Add($"{value}");

        host.Click("Seats").Click("three");
        Assert.Equal(["1"], events);
        Assert.Equal("three", dropdown.Caption!.Content);
        Assert.False(dropdown.List.Exists());

        host.Click("Seats").Click(new Vector2(400, 50));        // beside the list
        Assert.False(dropdown.List.Exists());
        Assert.Single(events);

        host.Click("Seats");
        host.Stage.Screen.Pixels = new(500, 900);
        host.Step();
        Assert.False(dropdown.List.Exists());
    }

    [Fact]
    public void TheArrowsMoveTheSelectionAndReturnPresses()
    {
        Button Make(string name, float x, float y) => Content.AddShape(name).At(x, y, 50, 50).OnClick(() => events.Add(name));
        var (left, right, below) = (Make("Left", 0, 0), Make("Right", 100, 10), Make("Below", 20, 200));
        left.Navigation = new(Automatic: true);
        right.Navigation = new(Down: below);

        left.TakeSelection();
        // Left finds Right by its place, Right has Below as its given neighbour, and Below has
        // been given none, so the last Right key leaves the selection there.
        host.Type(Key.Return).Type(Key.Right).Type(Key.Return).Type(Key.Down).Type(Key.Right).Type(Key.Return);
        Assert.Equal(["Left", "Right", "Below"], events);
        Assert.Equal(below.Object, host.Stage.Events.Selected);
    }
}
