/*
 * Checks the arithmetic that places objects on a stage of 1000 by 500 units: anchors, design
 * coordinates, changes of parent, the canvas's scale, and rows and grids. Corners are given with y
 * upwards from the lower left, (0, 1) being the upper left corner, while At counts y downwards
 * from the top. Rows and grids need a host step before their children are in place; the other
 * results are read at once.
 */
using System.Numerics;

namespace Vineyard.Scene.Tests;

public sealed class RectangleTests : IDisposable
{
    readonly Headless host = new(1000, 500);
    SceneObject Content => host.Stage.Content;

    public RectangleTests() => host.Stage.Screen.Reference = new(1000, 500);
    public void Dispose() => host.Dispose();

    [Fact]
    public void AnchorsPivotAndSizePlaceTheRectangle()
    {
        var o = Content.Add("Half");
        (o.AnchorMin, o.AnchorMax) = (new(0.5f, 0), new(1, 1));
        o.SizeDelta = new(-20, -100);
        o.Pivot = new(0, 1);
        o.AnchoredPosition = new(10, -40);

        // The anchors span the right half, 500 by 500, and SizeDelta takes off 20 and 100. The
        // pivot is the upper left corner, so it sits at (500, 500) plus (10, -40), which is (510,
        // 460).
        Assert.Equal(new Vector2(480, 400), o.Size);
        Assert.Equal(new Vector2(510, 460), o.Corner(0, 1));
        Assert.Equal(new Vector3(10, 210, 0), o.LocalPosition);      // from the parent's middle
    }

    [Fact]
    public void DesignCoordinatesCountDownFromTheUpperLeftOrFromAnEdge()
    {
        var left = Content.Add("Left").At(8, 42, 161, 86);
        var right = Content.Add("Right").At(-169, 42, 161, 391, from: 1);
        Assert.Equal(new Vector2(8, 500 - 42), left.Corner(0, 1));
        Assert.Equal(new Vector2(1000 - 169, 500 - 42), right.Corner(0, 1));
        // The lower left corner is thus at (10, 40): the first margin is the left one, the last
        // the bottom one.
        Assert.Equal(new Vector2(30, 440), Content.Add("Margins").Fill(10, 20, 30, 40).Corner(0, 0) + new Vector2(20, 400));
    }

    [Fact]
    public void AnObjectKeepsItsPlaceUnderATurnedAndScaledParent()
    {
        var table = Content.Add("Table").At(100, 100, 300, 200).Turned(30).Scaled(2);
        var card = Content.Add("Card").At(500, 50, 40, 60).Turned(10);
        var (centre, corner) = (card.Centre, card.Corner(1, 1));

        card.SetParent(table, keepPlace: true);

        Assert.Equal(table, card.Parent);
        Assert.True(Vector2.Distance(centre, card.Centre) < 0.01f && Vector2.Distance(corner, card.Corner(1, 1)) < 0.01f);
        // Under a parent twice as large, half the scale keeps the size. Turned(10) reads as 350
        // because WorldAngle counts the other way round.
        Assert.Equal(0.5f, card.Scale, 3);
        Assert.Equal(350, card.WorldAngle, 2);
    }

    [Theory]
    [InlineData(2000, 1000, 2, 1000, 500)]      // twice as large
    [InlineData(2000, 500, 1, 2000, 500)]       // wider: more to see at the sides
    [InlineData(500, 500, 0.5, 1000, 1000)]     // narrower: all of the reference stays visible
    public void TheCanvasExpandsToTheWindow(int width, int height, float scale, float unitsWide, float unitsHigh)
    {
        host.Stage.Screen.Pixels = new(width, height);
        // The smaller of width / 1000 and height / 500, so the whole reference fits. For 500 by
        // 500 that is 0.5 rather than 1, and the canvas becomes 1000 by 1000 units.
        Assert.Equal(scale, host.Stage.Screen.Scale);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), Content.Size);
    }

    [Fact]
    public void GroupsArrangeTheirActiveChildren()
    {
        var row = Content.AddRow("Row", spacing: 10).At(0, 0, 400, 50);
        var items = Enumerable.Range(0, 4).Select(i => row.AddShape("Item" + i).Sized(50, 20).Object).ToArray();
        items[1].Active = false;
        items[2].Add(new LayoutElement { IgnoresLayout = true });
        row.Align = Align.End;
        host.Step();
        // Only items 0 and 3 take part: 50 + 10 + 50 = 110, so aligned to the end they start at
        // 400 - 110 = 290 and at 350.
        Assert.Equal([290f, 350f], [items[0].Corner(0, 0).X, items[3].Corner(0, 0).X]);

        var grid = Content.Add("Grid").At(0, 100, 200, 200).Add(new Grid { CellSize = new(60, 30), Spacing = 10, FitsHeight = true });
        foreach (var i in Enumerable.Range(0, 4))
            grid.AddShape("Cell" + i);
        host.Step();
        // Three cells fit a row, 3 * 60 + 2 * 10 = 200, so the fourth opens a second one: 2 * 30 +
        // 10 = 70 high, its top 40 below the grid's.
        Assert.Equal(70, grid.Object.Height);
        Assert.Equal(new Vector2(0, 500 - 100 - 40), grid.Object.Children[3].Corner(0, 1));
    }
}
