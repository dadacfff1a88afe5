/*
 * Checks the interactive widgets: buttons, drag and drop, the image viewer, cloaked elements and
 * palette colours. Tests build the widget under the stage's content, and most then play a user
 * with the host, which points, presses, drags and releases by element name or position. Layout and
 * colours follow only when frames run, which is why steps stand between an action and its check.
 * Expected sizes, times and colours are worked out from the numbers in the tests.
 */
using SkiaSharp;
using Vineyard.Client.Look;

namespace Vineyard.Client.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly Headless host = new();
    readonly SceneObject content;

    public WidgetTests() => content = host.Stage.Content;

    public void Dispose() => host.Dispose();

    [Fact]
    public void HoldingAButtonClicksTheOtherWayAgainAndAgain()
    {
        var clicks = new List<string>();
        var button = content.AddShape("Slot").At(0, 0, 50, 50).Object.Add<DualButton>();
        button.OnClick += () => clicks.Add("click");
        button.OnAltClick += () => clicks.Add($"alt at {host.Stage.Clock.Time - pressed:0.##}");
        // A right click counts as the other way at once, without holding.
        host.Click("Slot").Click("Slot", PointerButton.Right);
        Assert.Equal(2, clicks.Count);
        host.Press();
        pressed = host.Stage.Clock.Time;
        host.Run(2).Release();
        // Held clicks come after 0.75 seconds and then every 0.5. The entry at index 1 is the
        // right click, made before pressed was set, so its time means nothing. Releasing after a
        // hold adds no normal click.
        Assert.Equal(["click", "alt at 0.75", "alt at 1.25", "alt at 1.75"], clicks.Where((_, i) => i != 1));

        // Leaving the button stops the repeating, and coming back starts the wait of 0.75 anew:
        // nothing after 0.7 seconds, one click after 0.8.
        host.Press().Run(0.5).Point(new Vector2(500, 500)).Run(1).Point("Slot");
        host.Run(0.7);
        Assert.Equal(5, clicks.Count);
        host.Run(0.1);
        Assert.Equal(6, clicks.Count);
        // Disabled while still held: neither the second that passes nor the release may click.
        button.Interactable = false;
        host.Run(1).Release();
        Assert.Equal(6, clicks.Count);

        button.Interactable = true;
        button.Object.Active = false;       // as when the board is shown again
        button.Object.Active = true;
        // The earlier hold must not linger after the button was switched off, or this short press
        // would be swallowed.
        host.Step().Press().Release();
        Assert.Equal("click", clicks[^1]);
    }

    /// <summary>
    /// A field, because the callback reads it on each click while the test sets it only later.
    /// </summary>
    double pressed;

    [Fact]
    public void LabelsDimWithTheirButtonAndRecoverTheirOwnColour()
    {
        var button = content.AddShape("Button").OnClick(() => { });
        var label = button.AddText("Label", "Go", color: new Color(1, 0, 0));
        label.Object.Add(new ButtonText());
        host.Step();
        // Changed after ButtonText was added, so the label has to recover this green and not the
        // red it started with.
        label.Color = new(0, 1, 0);
        button.Interactable = false;
        // Several frames, to show that the opacity is halved once and not again in each frame.
        host.Step(3);
        Assert.Equal(new(0, 1, 0, 0.5f), label.Color);
        button.Interactable = true;
        host.Step();
        Assert.Equal(new(0, 1, 0), label.Color);
    }

    [Fact]
    public void DraggedElementsReturnUnlessADropTargetKeepsThem()
    {
        var row = content.Add("Row").At(0, 0, 400, 50);
        row.Add<Stack>();
        foreach (var name in new[] { "A", "B", "C" })
            row.AddShape(name).Sized(50, 50).Object.Add<DragHandler>();
        var slot = content.AddShape("Slot").At(600, 300, 100, 100);
        var dropped = new List<string>();
        slot.Object.Add<DropHandler>().OnDropEvent += dragged =>
        {
            dropped.Add(dragged.Object.Name);
            if (dragged.Object.Name == "A")
                dragged.DestroyPlaceHolder();
        };
        host.Step();
        var place = row.Find("B")!.Centre;
        host.Drag("B", "Slot").Step();
        Assert.Equal(("A B C", place), (Names(), row.Find("B")!.Centre));
        host.Drag("A", "Slot").Step();
        Assert.Equal("B C", Names());
        Assert.Equal(["B", "A"], dropped);
        // An element is lifted into the overlay while it is dragged, so one left there would be a
        // drag that never ended.
        Assert.Empty(host.Stage.Overlay.Children);

        host.Point("C").Press().Point(new Vector2(900, 20)).Release().Step();       // nothing there
        Assert.Equal("B C", Names());
        // A second button pressed and released during the drag must not lose the element or leave
        // it lifted.
        host.Point("C").Press().Press(PointerButton.Right).Point(new Vector2(900, 20)).Release().Release(PointerButton.Right).Step();
        Assert.Equal("B C", Names());
        host.Point("C").Press().Point("Slot");
        // The element vanishes in the middle of its drag. Releasing then has to clear its place in
        // the row too, which leaves only B.
        host.Stage.Overlay.Find("C")!.Destroy();
        host.Release();
        Assert.Equal("B", Names());

        // Reads the row's children, so a placeholder left behind would show up as well.
        string Names() => string.Join(' ', row.Children.Select(o => o.Name));
    }

    [Fact]
    public void ADragAcrossLiftsARowAndADragAlongScrollsTheList()
    {
        var list = content.AddScrollArea("List").At(0, 0, 200, 100);
        // Nine rows of 38 are far higher than the list's 100, so there is something to scroll. The
        // handlers answer to horizontal drags only.
        for (var i = 0; i < 9; i++)
            list.Content.AddPlate("Row" + i).Sized(180, 38).Object.Add(new DragHandler { TriggerDirections = Direction.Horizontal });
        host.Step(2);
        var from = host.Place("Row1");
        // Mostly vertical, 10 across and 40 along, so the row leaves the drag to the list, which
        // moves away from its top.
        host.Drag(from, from + new Vector2(10, 40));
        Assert.True(list.VerticalPosition < 0.95f);
        var position = list.VerticalPosition;
        // The same distances swapped: now the row is lifted into the overlay and not scrolled.
        host.Run(1).Point(from).Press().Point(from + new Vector2(40, 10));
        Assert.Single(host.Stage.Overlay.Children);
        host.Release();
        Assert.Empty(host.Stage.Overlay.Children);
    }

    [Theory]
    [InlineData(0, 0, Direction.None)]
    [InlineData(3, 2, Direction.Right)]
    [InlineData(-3, 2, Direction.Left)]
    [InlineData(2, -2, Direction.Down)]
    [InlineData(2, 2, Direction.Up)]
    public void DiagonalDragsAreVertical(float x, float y, Direction direction) => Assert.Equal(direction, DragHandler.ToDirection(new(x, y)));

    [Theory]
    [InlineData(1, 1, 1000, 600, 580, 580)]
    [InlineData(1, 2, 1000, 600, 300, 580)]
    [InlineData(4, 1, 1000, 600, 980, 260)]
    [InlineData(16, 9, 1000, 600, 980, 560)]
    public void PicturesFillTheViewerUpToItsFrame(float width, float height, float areaWidth, float areaHeight, float framedWidth, float framedHeight) =>
        Assert.Equal(new(framedWidth, framedHeight), ImageViewerManager.Framed(new(areaWidth, areaHeight), width / height));

    [Theory]
    [InlineData(3, true, 0, "2 prev next")]
    [InlineData(3, false, 0, "0 next")]
    [InlineData(3, false, 3, "1 prev next")]
    [InlineData(1, true, 0, "0")]
    public void TheViewerStepsThroughItsSet(int count, bool loop, int first, string expected)
    {
        var viewer = content.AddImageViewer();
        host.Step();
        // A first index past the end is held at the last picture: 3 of three becomes 2, and
        // Previous leads to 1. Without looping, Previous at 0 stays there and its button is
        // hidden. A single picture has neither button, even when looping.
        viewer.Show(loop, first, [.. Enumerable.Range(0, count).Select(_ => Picture(10, 10))]);
        viewer.Previous();
        Assert.Equal(expected, $"{viewer.Index}{(viewer.PreviousButton.Object.Active ? " prev" : "")}{(viewer.NextButton.Object.Active ? " next" : "")}");
    }

    [Fact]
    public void ThePictureFitsInANewWindow()
    {
        var viewer = content.AddImageViewer();
        host.Step();
        viewer.Show(Picture(100, 100));
        var before = viewer.Panel.Height;
        // A narrower window makes the width the limit for a square picture, so its height has to
        // shrink as well.
        host.Stage.Screen.Pixels = new(500, 720);
        host.Step(2);
        Assert.Equal(ImageViewerManager.Framed(content.Size, ratio: 1).Y, viewer.Panel.Height);
        Assert.NotEqual(before, viewer.Panel.Height);
    }

    [Fact]
    public void CloakedElementsLeaveNoGap()
    {
        var row = content.Add("Row").At(0, 0, 400, 50);
        row.Add<Stack>();
        var cloak = row.AddShape("A").Sized(50, 50).Object.Add<Cloak>();
        var next = row.AddShape("B").Sized(50, 50).Object;
        cloak.SetCloaked(true);
        host.Step();
        // The cloaked element gives up its 50 of width, so the next one starts at 0, and at 50
        // again once it is shown.
        Assert.Equal((true, 0), (cloak.IsCloaked(), next.Corner(0, 0).X));
        cloak.SetCloaked(false);
        host.Step();
        Assert.Equal((false, 50), (cloak.IsCloaked(), next.Corner(0, 0).X));
    }

    [Theory]
    [InlineData(UIColorPicker.Mode.Override, UIColorPicker.Mode.Keep, 180, "#00FFFF80")]
    [InlineData(UIColorPicker.Mode.Multiply, UIColorPicker.Mode.Override, 0, "#800000FF")]
    [InlineData(UIColorPicker.Mode.Keep, UIColorPicker.Mode.Multiply, 0, "#80808080")]
    public void ColoursComeFromThePalette(UIColorPicker.Mode color, UIColorPicker.Mode alpha, float hue, string expected)
    {
        var red = new Color(1, 0, 0);
        var shape = content.AddShape("Panel");
        var picker =
            shape.Object.Add(new ImageColorPicker { ColorHolder = new(red, red, red, red, red, red), ColorMode = color, AlphaMode = alpha, HueOffset = hue });
        // Colour and alpha are mixed separately. Red turned by 180 degrees is cyan and keeps the
        // base alpha 80. Red times grey is 800000, with the palette's own alpha FF. In the last
        // case the grey stays, and 80 times full alpha is 80.
        picker.SetBaseColor(Color.Hex("#80808080"));
        Assert.Equal(expected, shape.Color.ToString());
    }

    /// <summary>
    /// Only the size matters to the viewer tests, so nothing is drawn. The type is written with its
    /// namespace below because this method has the same name.
    /// </summary>
    static Picture Picture(int width, int height)
    {
        using var bitmap = new SKBitmap(width, height);
        return Scene.Picture.FromImage("test", SKImage.FromBitmap(bitmap));
    }
}
