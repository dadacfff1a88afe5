/*
 * Draws small scenes without a window and checks single pixels, and measures text without drawing
 * it. The constructor makes the reference size equal to the host's 400 by 300, so units in the
 * layout are pixels in the picture. Most limits for text are ranges relative to a measured width,
 * which leaves room for the details of the font.
 */
using System.Numerics;
using SkiaSharp;

namespace Vineyard.Scene.Tests;

public sealed class DrawingTests : IDisposable
{
    static readonly Color Red = Color.Hex("#D03020"), Blue = Color.Hex("#2040C0"), Ink = Color.Hex("#301020");

    readonly Headless host = new(400, 300);
    SceneObject Content => host.Stage.Content;

    public DrawingTests()
    {
        host.Stage.Screen.Reference = new(400, 300);
        host.Stage.Background = Color.White;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void NestedPanelsPicturesAndTextAppearWhereTheyStand()
    {
        var panel = Content.AddShape("Panel", Red).At(50, 50, 300, 200);
        var inner = panel.AddShape("Inner", Blue).At(100, 50, 100, 100);
        inner.Object.Add(new CanvasGroup { Opacity = 0.5f });
        inner.AddShape("Clipped", Ink).At(80, 80, 100, 100).With(_ => inner.Object.Add<Clip>());
        panel.AddImage("Picture", Picture.FromSvg("disc",
            """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><circle cx="5" cy="5" r="5" fill="#00FF00"/></svg>""")).At(10, 10, 40, 40);
        panel.AddText("Title", "Vineyard", 24, FontWeight.Bold, Color.White).At(0, 160, 300, 40);
        host.Step();

        // Places add up through the parents. Panel covers 50 to 350 across and 50 to 250 down,
        // Inner 150 to 250 and 100 to 200, and Clipped would start at 230, 180.
        using var picture = host.Draw();
        AssertColor(Color.White, picture.GetPixel(20, 20));
        AssertColor(Red, picture.GetPixel(60, 240));
        AssertColor(Color.Lerp(Red, Blue, 0.5f), picture.GetPixel(160, 110));
        // The opacity of the group works on each shape separately: blue is mixed half into red,
        // then ink half into that. Fading the finished group as a whole would show no blue here.
        AssertColor(Color.Lerp(Color.Lerp(Red, Blue, 0.5f), Ink, 0.5f), picture.GetPixel(245, 195));
        // This point lies inside Clipped but outside Inner, so it shows that the clip works.
        AssertColor(Red, picture.GetPixel(255, 205));
        AssertColor(new(0, 1, 0), picture.GetPixel(80, 80));
        // The corner of the picture's square, about 27 pixels from the centre of a disc with
        // radius 20, stays transparent.
        AssertColor(Red, picture.GetPixel(61, 61));

        var letters = Pixels(picture, 50, 210, 300, 40).Count(p => p.Red > 200 && p.Green > 200 && p.Blue > 200);
        Assert.InRange(letters, 400, 2000);
        // No letter in the first 80 pixels: the title stands in the middle of its place, not at
        // the left.
        Assert.DoesNotContain(Pixels(picture, 50, 210, 80, 40), p => p.Green > 200);
    }

    [Theory]
    [InlineData(PictureFit.Cover, 0, 100)]         // the middle half of a wide picture
    [InlineData(PictureFit.Stretch, 25, 75)]
    public void APictureCoversItsPlaceFromItsMiddle(PictureFit fit, int left, int right)
    {
        const string flag = """
            <svg xmlns="http://www.w3.org/2000/svg" width="40" height="20">
              <rect width="10" height="20" fill="#00FF00"/>
              <rect x="10" width="20" height="20" fill="#0000FF"/>
              <rect x="30" width="10" height="20" fill="#00FF00"/>
            </svg>
            """;
        Content.AddImage("Flag", Picture.FromSvg("flag", flag)).At(0, 0, 100, 100).Fit = fit;
        using var picture = host.Step().Draw();
        // The blue part runs from 10 to 30 of 40. Cover scales by 5 to a width of 200 and shows
        // the middle 100, which is all blue; Stretch scales by 2.5 and gives 25 to 75.
        Assert.Equal((left, right), (Enumerable.Range(0, 100).First(IsBlue), Enumerable.Range(0, 100).Last(IsBlue) + 1));

        bool IsBlue(int x) => picture.GetPixel(x, 50) is { Blue: > 250, Green: < 5 };
    }

    [Fact]
    public void AFrameIsDrawnOnlyWhenSomethingChanged()
    {
        var text = Content.AddText("Score", "7").Fill();
        host.Step();
        // Drawing is what settles the pending change; the ten idle frames after it must not raise
        // a new one.
        host.Draw().Dispose();
        host.Step(10);
        Assert.False(host.Stage.Changed);
        text.Content = "8";
        Assert.True(host.Stage.Changed);
    }

    [Fact]
    public void WidthsAddUpAndLinesBreakBetweenWords()
    {
        var text = Content.AddText("Text", "wine", 20);
        var word = text.PreferredSize.X;
        text.Content = "wine wine";
        Assert.InRange(text.PreferredSize.X, 2 * word + 3, 2 * word + 7);
        text.FontSize = 40;
        Assert.InRange(text.PreferredSize.X, 4 * word + 6, 4 * word + 14);
        // At size 40 one word is as wide as two at size 20, so two words and a space need more
        // than the three widths given and take two lines.
        Assert.Equal(2, MathF.Round(text.Measure(3 * word).Y / (40 * text.LineHeight)));

        text.Words = Words.Markup("w<color=#FF0000>in</color>e wine");          // a change of colour is no place to break
        Assert.Equal(2, MathF.Round(text.Measure(2.2f * word).Y / (40 * text.LineHeight)));
        text.Content = "1 < 2 and <b>3</b>";
        // Set as plain content, the tags are measured as letters. Read as markup they vanish,
        // while the lone "<" must not upset the reading.
        var plain = text.PreferredSize.X;
        text.Words = Words.Markup(text.Content);
        Assert.True(text.PreferredSize.X < plain - 40);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWordThatIsTooLongForALineIsBroken(bool balanced)
    {
        var text = Content.AddText("Text", "See " + new string('w', 60), 20);
        text.Balanced = balanced;
        Assert.InRange(text.Measure(200).X, 100, 230);
        Assert.InRange(text.Measure(200).Y / (20 * text.LineHeight), 5, 8);
    }

    [Fact]
    public void BalancedLinesComeOutAlike()
    {
        var text = Content.AddText("Text", "Pay three lira to draw two vine cards", 20);
        var width = text.PreferredSize.X * 0.9f;
        text.Balanced = true;
        // Filled greedily, the first line would take nearly the whole width. Balanced, the widest
        // line is little more than half of it, still on two lines.
        Assert.InRange(text.Measure(width).X, width * 0.5f, width * 0.7f);
        Assert.Equal(2, MathF.Round(text.Measure(width).Y / (20 * text.LineHeight)));
    }

    static IEnumerable<SKColor> Pixels(SKBitmap picture, int left, int top, int width, int height) =>
        from y in Enumerable.Range(top, height) from x in Enumerable.Range(left, width) select picture.GetPixel(x, y);

    static void AssertColor(Color expected, SKColor actual)
    {
        // The distance over all three channels together, on the scale of 0 to 255, so small
        // rounding differences pass.
        var difference = new Vector3(expected.R * 255 - actual.Red, expected.G * 255 - actual.Green, expected.B * 255 - actual.Blue);
        Assert.True(difference.Length() < 6, $"{expected} expected, {actual} found");
    }
}
