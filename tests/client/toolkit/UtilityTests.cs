/*
 * Checks small helpers for lists, numbers, colours, vectors and scene objects by comparing results
 * with worked examples. Only the last two tests need a scene.
 */
namespace Vineyard.Client.Tests;

public sealed class UtilityTests
{
    [Theory]
    [InlineData(4, new[] { 1, 3, 4, 5 })]
    [InlineData(0, new[] { 0, 1, 3, 5 })]
    [InlineData(5, new[] { 1, 3, 5, 5 })]
    public void SortedListsStaySorted(int item, int[] expected)
    {
        List<int> list = [1, 3, 5];
        list.AddSorted(item);
        Assert.Equal(expected, list);
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(4, "IV")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    public void RomanNumerals(int number, string expected) => Assert.Equal(expected, number.ToRoman());

    [Fact]
    public void RomanNumeralsEndBelow4000()
    {
        Assert.Throws<ArgumentOutOfRangeException>(() => 4000.ToRoman());
        Assert.Throws<ArgumentOutOfRangeException>(() => (-1).ToRoman());
    }

    [Fact]
    public void RemaindersHaveTheSignOfTheDivisor()
    {
        // The % operator would give −1 for −1 and 3, and 2 for 2 and −3. Mod moves these into the
        // divisor's range, to 2 and −1.
        Assert.Equal((2, 2f), (Mathx.Mod(-1, 3), Mathx.Mod(-1f, 3f)));
        Assert.Equal((0, -1), (Mathx.Mod(3, 3), Mathx.Mod(2, -3)));
    }

    [Fact]
    public void ShadesKeepWhatIsNotChanged()
    {
        var blue = Color.Hex("#2F5DBD80");
        Assert.Equal("<color=#FF0000FF>", RichTextHelper.ColorTag(new(1, 0, 0)));
        Assert.Equal(blue.ToString(), blue.Set().ToString());
        // The sums go beyond 1 in between and still come back exactly, so Add must not clamp.
        Assert.Equal(blue.ToString(), blue.Add(0, 0.5f, 0.7f, 0.9f).Add(0, -0.5f, -0.7f, -0.9f).ToString());
        // BD is 0.741 of 255. Less 0.2 that leaves 0.541, or 8A, and the other channels shrink in
        // proportion. Alpha stays 80.
        Assert.Equal("#22448A80", blue.Add(0, 0, -0.2f, 0).ToString());
        Assert.Equal("#203F8080", blue.Set(value: 0.5f).ToString());
        Assert.Equal("#5D5D5D40", new Color(0.73f, 0.73f, 0.73f, 0.5f).Multiply(1, 0.5f, 0.5f).ToString());
    }

    [Fact]
    public void ClampingTakesTheLowerBoundFirst()
    {
        // In Z the lower bound 5 lies above the upper bound 1. A value below 5 becomes 5 and is
        // not then compared with 1, while 7 passes the first test and is cut to 1.
        var low = new Vector3(2, 2, 5);
        Assert.Equal(new(2, 2, 1), new Vector3(0, 2, 7).Clamp(low, new(4, 4, 1)));
        Assert.Equal(new(3, 4, 5), new Vector3(3, 9, 4).Clamp(low, new(4, 4, 1)));
    }

    [Fact]
    public void ANeighbourIsLookedUpUntilItIsThere()
    {
        using var host = new Headless();
        var parent = host.Stage.Content.Add("Panel").Add<DestroyOnDisable>();
        var neighbour = new ComponentBuffer<CanvasGroup>(parent);
        Assert.Null(neighbour.Get());
        // The group is added before Component is read, as arguments are evaluated from left to
        // right. The earlier null must not have been remembered.
        Assert.Same(parent.Object.Add<CanvasGroup>(), neighbour.Component);
    }

    [Fact]
    public void ListsLoseTheirRowsAndKeepTheRest()
    {
        using var host = new Headless();
        var list = host.Stage.Content.Add("List");
        list.AddText("Heading");
        list.Add("Group").AddShape("Row").AddShape("Part");
        var template = list.AddShape("Template").Hidden();

        // Removes shapes at any depth, here Row inside Group along with its Part, but spares the
        // hidden template. The plain overload below takes everything.
        list.DestroyAllChildren<Shape>();
        Assert.Equal(["Heading", "Group", "Template"], list.Below().Select(o => o.Name));
        Assert.Empty(list.DestroyAllChildren().Children);
        Assert.False(template.Exists());
    }
}
