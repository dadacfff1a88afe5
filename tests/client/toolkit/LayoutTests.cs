/*
 * Puts layout components on scene objects, steps the headless host and compares the resulting
 * sizes, places and scales. The constructor gives each test a panel of 300 by 440, which some
 * tests resize or fade. Components do their work during a frame, hence the step between setting up
 * and asserting, while helpers such as BoundInBox and ResizeRawImage act at once. Places are
 * measured from the panel's upper left corner, and y points up, so what lies lower has a negative
 * y.
 */
using Vineyard.Client.Menus;

namespace Vineyard.Client.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly Headless host = new();
    readonly SceneObject panel;

    public LayoutTests() => panel = host.Stage.Content.Add("Panel").At(100, 100, 300, 440);

    public void Dispose() => host.Dispose();

    [Fact]
    public void RowsBreakWhereTheyAreFull()
    {
        // Three entries would need 320 of the 300 available, so a row holds two. The first row is
        // as high as its highest entry, 40, which puts the second at 50 after the spacing. The
        // whole is 100 + 10 + 100 wide and 40 + 10 + 20 high.
        var rows = panel.Add(new MultiLayoutGroup { Spacing = 10 });
        foreach (var height in new[] { 20, 40, 20, 20 })
            panel.AddShape("Entry").Sized(100, height);
        host.Step();
        Vector2[] places = [.. panel.Children.Select(o => o.Corner(0, 1) - panel.Corner(0, 1))];
        Assert.Equal([new(0, 0), new(110, 0), new(0, -50), new(110, -50)], places);
        Assert.Equal(new(210, 70), rows.PreferredSize);
    }

    [Fact]
    public void FollowersTakeWhatTheyAreToldTo()
    {
        // The follower starts with a scale and opacity of its own, so the test sees them
        // overwritten. It lives on the overlay, outside the faded panel, and must be given the
        // product of both opacities, 0.5 * 0.8 = 0.4.
        var follower = host.Stage.Overlay.AddShape("Follower").Scaled(3).Faded(1).Object;
        var leader = panel.Faded(0.5f).AddShape("Leader").At(10, 10, 50, 20).Turned(30).Scaled(2).Faded(0.8f).Object;
        leader.Add(new UIConstraint(follower) { Activity = true, Position = true, Size = true, Rotation = true, Scale = true, Alpha = true });
        host.Step();
        Assert.Equal((leader.Position, leader.Size, 2), (follower.Position, follower.Size, follower.Scale));
        Assert.Equal(330, follower.WorldAngle, 0.01f);
        Assert.Equal(0.4f, follower.Get<CanvasGroup>()!.Opacity);

        host.Draw().Dispose();
        host.Step(3);
        Assert.False(host.Stage.Changed, "A follower at rest must not have the scene drawn again");

        // Without its parents' share, the leader's own 0.8 is left.
        leader.Get<CanvasGroup>()!.IgnoresParents = true;
        host.Step();
        Assert.Equal(0.8f, follower.Get<CanvasGroup>()!.Opacity);
        panel.Active = false;
        Assert.False(follower.Active);
    }

    [Fact]
    public void LowParentsShrinkWhatWasMadeForMore()
    {
        // 550 * 0.8 is 440, so the scaled menu fills the height of the panel exactly.
        var menu = panel.Add("Menu");
        menu.Add(new UIScaling(panel));
        host.Step();
        Assert.Equal((0.8f, 550), (menu.Scale, menu.Height));
    }

    [Fact]
    public void ElementsTakeTheirShareOfTheScreen()
    {
        // The stage is 1280 by 720, twice the reference size of 640 by 360, so 100 by 45 becomes
        // 200 by 90. ScaleToSize divides its target by the height: 50 / 100 is 0.5, and after the
        // resize 50 / 200 is 0.25.
        var scaled = panel.Add("Scaled").Sized(200, 100);
        scaled.Add(new ScaleToSize(ScaleToSize.Mode.Height, 50));
        var grid = panel.Add("Grid").Add<Grid>();
        grid.Object.Add(new GridLayoutSizeAdapter(new(100, 45), new(640, 360)));
        var (share, all) = (panel.Add("Share"), panel.Add("All"));
        share.Add(new SizeAdapter(new(100, 45), new(640, 360)));
        all.Add(new SizeAdapter(new(100, 45), new(640, 360), UISizeHelper.Fittype.FitFullScreen));
        var hill = panel.Add("Hill");
        hill.Add(new HillHelper(scaled, baseY: 10, baseCanvasHeight: 50));
        host.Step();
        Assert.Equal(30, hill.AnchoredPosition.Y);
        Assert.Equal((0.5f, new Vector2(200, 90)), (scaled.Scale, grid.CellSize));
        Assert.Equal((new Vector2(200, 90), new Vector2(1280, 720)), (Layout.PreferredSize(share), Layout.PreferredSize(all)));
        scaled.Resize(new(200, 200));
        host.Step();
        Assert.Equal(0.25f, scaled.Scale);
    }

    [Fact]
    public void AWidePictureIsCroppedToItsMiddle()
    {
        var image = panel.AddImage("Square", "cards/S_Banker").Sized(100, 100);
        UISizeHelper.ResizeRawImage(image, image.Picture);
        // Part is measured in fractions of the picture. For a square, the visible width is height
        // / width: a picture twice as wide as high would show from 0.25 to 0.75.
        Assert.Equal(image.Picture!.Height, image.Part.Width * image.Picture.Width, 0.01f);
        Assert.Equal((0.5f, 1f), (MathF.Round(image.Part.MidX, 3), image.Part.Height));
    }

    /// <summary>
    /// The edge is the width over the number of cells, less PixelAdjust and without the fraction:
    /// 400 / 3 - 5 gives 128. With DoMaxSize, fewer children than CellAmount share the width: two
    /// get 195, and an empty grid counts as one cell, 395.
    /// </summary>
    [Theory]
    [InlineData(3, 5, false, 4, 128)]
    [InlineData(3, 5, true, 2, 195)]
    [InlineData(3, 5, true, 0, 395)]
    [InlineData(2, 5, false, 9, 195)]
    public void GridCellsFillTheWidth(int amount, int adjust, bool fewer, int children, float edge)
    {
        panel.Sized(400, 400);
        var grid = panel.Add<Grid>();
        panel.Add(new GridCellSizeResize { CellAmount = amount, PixelAdjust = adjust, DoMaxSize = fewer });
        for (var i = 0; i < children; i++)
            panel.Add("Cell");
        host.Step();
        Assert.Equal(new(edge), grid.CellSize);
    }

    /// <summary>
    /// A tip of 50 by 40 in a box of 300 by 440 can start at 250, 400 at most, and at 0, 0 at
    /// least.
    /// </summary>
    [Theory]
    [InlineData(50, 50, 50, 50)]
    [InlineData(-20, 430, 0, 400)]
    [InlineData(290, -5, 250, 0)]
    public void TooltipsStayInTheBox(float x, float y, float inX, float inY)
    {
        var tip = panel.AddShape("Tip").At(x, y, 50, 40).Object;
        tip.BoundInBox(panel);
        Assert.Equal(new(inX, -inY), tip.Corner(0, 1) - panel.Corner(0, 1));
    }

    [Fact]
    public void TheSizeOfTheContentIsToldAtTheEndOfTheFrame()
    {
        var sizes = new List<Vector2>();
        panel.Add(new Stack(down: true) { Spacing = 5 });
        // Both routines start before the entries exist and still report the finished layout: 80
        // wide, and 20 + 5 + 20 high.
        for (var i = 0; i < 2; i++)
            host.Stage.Run(panel.RebuildLayoutRoutine(sizes.Add));
        panel.AddShape("Entry").Sized(80, 20);
        panel.AddShape("Entry").Sized(60, 20);
        host.Step();
        Assert.Equal([new(80, 45), new(80, 45)], sizes);
    }

    [Fact]
    public void ObjectsAreShownOnceOrForGood()
    {
        var (once, always) = (panel.Add("Once").Add<ActivateOnPlay>().Object, panel.Add("Always").Add(new TouchActivity()).Object);
        // Both objects are switched off before each round. In the second, ActivateOnPlay has had
        // its turn and TouchActivity acts again.
        foreach (var first in new[] { true, false })
        {
            once.Active = always.Active = false;
            host.Step();
            Assert.Equal((first, true), (once.Active, always.Active));
        }
    }

    [Fact]
    public void AGroupWithoutVisibleChildrenHides()
    {
        var child = panel.Add("Child");
        panel.Add<ActivatableElementGroup>();
        child.Active = false;
        host.Step();
        Assert.False(panel.Active);
        // The hidden panel must still notice this, so the check can't depend on the panel being
        // active itself.
        child.Active = true;
        host.Step();
        Assert.True(panel.Active);
    }
}
