/*
 * Checks the renderer by the pixels it leaves. `renderer` draws the changes of a headless stage
 * into `window`, a bitmap that keeps its pixels from frame to frame, so an overlooked change stays
 * visible as a wrong pixel; `host.Draw()` gives a whole picture to compare with. As a rule a test
 * changes the scene, calls `host.Step()`, draws, and then looks at pixels, redrawn rectangles or
 * the count from `CountWrong`. Tests of pictures that are made beside the frames use a renderer of
 * their own that `Hurries`, and draw until `Stage.Changed` is false.
 */
using System.Numerics;
using SkiaSharp;

namespace Vineyard.Scene.Tests;

public sealed class RendererTests : IDisposable
{
    static readonly Color[] Colors = [Color.Hex("#D03020"), Color.Hex("#2040C0"), Color.Hex("#F4B53C"), Color.Hex("#46702D")];

    readonly Headless host = new(400, 300);
    readonly SKBitmap window = new(new SKImageInfo(400, 300, SKColorType.Bgra8888, SKAlphaType.Opaque));
    readonly Renderer renderer;
    SceneObject Content => host.Stage.Content;

    public RendererTests()
    {
        host.Stage.Screen.Reference = new(400, 300);
        host.Stage.Background = Color.White;
        renderer = new(host.Stage);
    }

    public void Dispose()
    {
        window.Dispose();
        host.Dispose();
    }

    /// <summary>Whatever happens to the tree, drawing only the changes must give the picture that drawing all of it gives.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void DrawingTheChangesGivesTheWholePicture(int seed)
    {
        // The seed fixes the sequence of random numbers, so a failing round can be run again. One
        // call of `random` more or less in AddPanel or Change gives other scenes for the same
        // seed.
        var random = new Random(seed);
        for (var i = 0; i < 12; i++)
            AddPanel(random, i);
        DrawChanges();

        for (var round = 0; round < 150; round++)
        {
            Change(random, round);
            host.Step();
            DrawChanges();
            if (round % 3 != 0)
                continue;
            while (host.Stage.Changed)
                DrawChanges();       // until all rests
            using var whole = host.Draw();
            // Slanting edges may differ a little.
            var wrong = CountWrong(window, whole, tolerance: 150);
            Assert.True(wrong < 10, $"{wrong} pixels are wrong after change {round}\n{host.Tree()}");
        }
    }

    [Fact]
    public void WhatIsDrawnOnceKeepsItsCutsInPlace()
    {
        // The card covers 200 to 280 across and 100 to 180 down, the cut 220 to 260 and 120 to
        // 160. Inside reaches 20 beyond the cut, over the whole card, so (210, 110) is white only
        // if the clip sits in its place.
        var card = Content.Add("Card").At(200, 100, 80, 80);
        card.Add<DrawnOnce>();
        var cut = card.Add("Cut").At(20, 20, 40, 40);
        cut.Add<Clip>();
        cut.AddShape("Inside", Color.Black).Fill(-20);
        using var picture = host.Step().Draw();
        Assert.Equal(SKColors.Black, picture.GetPixel(240, 140));
        Assert.Equal(SKColors.White, picture.GetPixel(210, 110));
    }

    /// <summary>The first ones were gone when their pixels were to be stamped, and the program with them.</summary>
    [Fact]
    public void AFrameMayTurnMorePicturesThanAreKept()
    {
        using var large = new Headless(1280, 720);
        // Each panel is one unit higher than the one before, from 300 to 449, so no two have the
        // same size and one picture can't serve for several.
        for (var i = 0; i < 150; i++)
        {
            var panel = large.Stage.Content.AddShape($"Panel{i}", Colors[0]).At(100, 50, 350, 300 + i);
            panel.Shadows = [new(1, 2, 3, Color.Black)];
            panel.Object.Angle = 5;
        }
        using var picture = large.Step().Draw();
        Assert.Equal(Colors[0].ToSkia(), picture.GetPixel(300, 300));
    }

    /// <summary>What lay before and behind it was read too, and where nothing is, that ended the program.</summary>
    [Fact]
    public void ATurnedLineShowsNothingThatLiesBesideItInMemory()
    {
        // Three rows of red, the middle one cleared. The image below takes just that row in place,
        // without a copy, so red lies directly before and behind its pixels, and `red` must live
        // longer than `line`; being declared first, it is disposed last.
        using var red = new SKBitmap(new SKImageInfo(40, 3, SKColorType.Bgra8888, SKAlphaType.Premul));
        red.Erase(SKColors.Red);
        red.Erase(SKColors.Transparent, SKRectI.Create(0, 1, 40, 1));
        using var line = SKImage.FromPixels(new SKImageInfo(40, 1, SKColorType.Bgra8888, SKAlphaType.Premul), red.GetAddress(0, 1), red.RowBytes);
        Content.Add("Line").At(100, 100, 200, 100).Add(new Drawing(painter => painter.DrawImage(line, SKRect.Create(200, 100), Color.White))).Object.Angle = 30;

        host.Step();
        DrawChanges();
        // `line` and `red` are gone when this method returns, but the host lives until Dispose and
        // must not draw the scene then.
        host.DrawsAtTheEnd = false;
        Assert.All(window.Pixels, pixel => Assert.Equal(SKColors.White, pixel));
    }

    [Fact]
    public void ASmallChangeCostsASmallArea()
    {
        var panel = Content.AddShape("Panel", Colors[0]).Fill();
        var number = panel.AddText("Number", "7").At(10, 10, 40, 20);
        host.Step();
        DrawChanges();
        number.Content = "8";
        host.Step();
        // Exactly one rectangle may be redrawn. The text's box has 40 * 20 = 800 pixels and the
        // limit is twice that, far below the 120,000 of the window.
        var area = Assert.Single(DrawChanges());
        Assert.InRange(area.Width * area.Height, 1, 40 * 40);
        Assert.False(host.Stage.Changed);
    }

    [Fact]
    public void AKeptPictureFollowsItsContentAndFadesAsOne()
    {
        var card = Content.AddShape("Card", Colors[0]).At(50, 50, 100, 100);
        var inner = card.AddShape("Inner", Colors[1]).Fill(20);
        card.Object.Add<DrawnOnce>();
        // Faded as one, the middle is half Inner and half white. If the card and Inner were faded
        // one by one, a quarter of the card's colour would shine through.
        card.Object.Add(new CanvasGroup { Opacity = 0.5f });
        host.Step();
        DrawChanges();
        AssertNear(Color.Lerp(Color.White, Colors[1], 0.5f), window.GetPixel(100, 100));

        inner.Color = Colors[2];
        inner.Fill = Colors[2];
        inner.Color = Color.White;
        host.Step();
        DrawChanges();
        AssertNear(Color.Lerp(Color.White, Colors[2], 0.5f), window.GetPixel(100, 100));
    }

    [Fact]
    public void ATurningPictureIsDrawnOnceForEachStep()
    {
        var sun = Content.AddShape("Sun", Colors[2]).At(100, 100, 80, 80);
        sun.Shadows = [new(0, 0, 4, Colors[0])];        // so that it is kept as a picture
        for (var angle = 10; angle < 60; angle += 10)
        {
            sun.Object.Angle = angle;
            host.Step();
            Assert.NotEmpty(DrawChanges());
            Assert.False(host.Stage.Changed);
        }
    }

    /// <summary>What a window makes beside its frames comes late, but in the end all stands there as if it had been drawn at once.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0.3f)]
    public void AResizedWindowComesToRestSharp(float opacity)
    {
        // Both sizes keep the 4:3 shape of the reference, at 2.5 and then 2.4 pixels a unit, so
        // pictures made for the first size don't fit the second.
        host.Size = (1000, 750);
        using var pixels = new SKBitmap(new SKImageInfo(1000, 750, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var hurried = new Renderer(host.Stage) { Hurries = true };
        for (var i = 0; i < 60; i++)
        {
            // Ten columns and six rows: disc 23 lies in column 3 and row 2, at 3 * 39 + 1 = 118
            // and 2 * 49 + 1 = 99. Shadow, DrawnOnce and CanvasGroup come with every third, fourth
            // and fifth disc, so 60 discs show them in each combination; disc 0 has all three.
            var disc = Content.AddShape($"Disc{i}", Colors[i % 4]).At(i % 10 * 39 + 1, i / 10 * 49 + 1, 37, 47);
            disc.Ellipse = true;
            disc.AddText("Number", $"{i}", 14).Fill();
            if (i % 3 == 0)
                disc.Shadows = [new(1, 2, 3, Color.Black.WithAlpha(0.5f))];
            if (i % 4 == 0)
                disc.Object.Add<DrawnOnce>();
            if (i % 5 == 0)
                disc.Object.Add(new CanvasGroup { Opacity = opacity });
        }
        ComeToRest();
        host.Size = (960, 720);
        ComeToRest();
        using var whole = host.Draw();
        Assert.Equal(0, CountWrong(pixels, whole, tolerance: 6));

        void ComeToRest()
        {
            // `first` makes sure of one pass even when nothing is marked as changed yet. The short
            // sleep gives other threads time to finish their pictures.
            for (var first = true; first || host.Stage.Changed; first = false)
            {
                host.Step();
                using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
                hurried.Draw(surface);
                Thread.Sleep(1);
            }
        }
    }

    [Fact]
    public void ACardIsSeenInEveryFrameUntilItIsSharp()
    {
        var hurried = new Renderer(host.Stage) { Hurries = true };
        var card = Content.AddShape("Card", Colors[1]).At(100, 100, 100, 140);
        card.Object.Add<DrawnOnce>();
        for (var angle = 0; angle < 50; angle += 10)
        {
            card.Object.Angle = angle;
            // Draws at this angle until nothing is left to do and looks at the card's centre, (100
            // + 50, 100 + 70), after each draw, so a single frame without the card fails.
            do
            {
                host.Step();
                using var surface = SKSurface.Create(window.Info, window.GetPixels(), window.RowBytes);
                hurried.Draw(surface);
                AssertNear(Colors[1], window.GetPixel(150, 170));
            }
            while (host.Stage.Changed);
        }
        using var whole = host.Draw();
        Assert.Equal(0, CountWrong(window, whole, tolerance: 6));
    }

    /// <summary>The stage of a decision becomes one picture when it leaves, and a backdrop another one when something is lifted over it.</summary>
    [Fact]
    public void WhatBeginsToFadeAndWhatIsTakenAnewIsSeenWhileItsPictureIsMade()
    {
        var hurried = new Renderer(host.Stage) { Hurries = true };
        var behind = Content.AddShape("Behind", Colors[0]).Fill();
        var backdrop = Content.Add("Backdrop").Fill().Add(new Backdrop(3, Color.Clear));
        var sheet = Content.AddShape("Sheet", Colors[1]).At(100, 100, 100, 140);
        sheet.AddShape("Plate", Colors[2]).Fill(20);
        Draw();

        behind.Fill = Colors[3];
        backdrop.Retake();
        var once = sheet.Object.Add<DrawnOnce>();
        (once.Enabled, once.Enabled) = (false, true);
        var group = sheet.Object.Add(new CanvasGroup { Opacity = 0.999f });
        Draw();
        // Work is left over, and until it is done the window still shows the backdrop's old colour
        // and the sheet with its plate.
        Assert.True(host.Stage.Changed);
        AssertNear(Colors[0], window.GetPixel(20, 20));
        AssertNear(Colors[2], window.GetPixel(150, 170));

        while (host.Stage.Changed)
            Draw();
        group.Opacity = 0.5f;
        Draw();
        AssertNear(Colors[3], window.GetPixel(20, 20));
        AssertNear(Color.Lerp(Colors[3], Colors[2], 0.5f), window.GetPixel(150, 170));

        void Draw()
        {
            host.Step();
            using var surface = SKSurface.Create(window.Info, window.GetPixels(), window.RowBytes);
            hurried.Draw(surface);
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Draws over what `window` already holds and copies the redrawn rectangles into a list before
    /// the surface is disposed. The stage isn't stepped here; that is left to the caller.
    /// </summary>
    IReadOnlyList<SKRectI> DrawChanges()
    {
        using var surface = SKSurface.Create(window.Info, window.GetPixels(), window.RowBytes);
        return [.. renderer.Draw(surface)];
    }

    void AddPanel(Random random, int number)
    {
        var parent = random.Next(3) == 0 && Content.Children.Count > 0 ? Content.Children[random.Next(Content.Children.Count)] : Content;
        var panel = parent.AddShape("Panel" + number, Colors[random.Next(4)])
            .At(random.Next(300), random.Next(200), 30 + random.Next(90), 30 + random.Next(60));
        panel.Radius = 5;
        if (random.Next(2) == 0)
            panel.Shadows = [new(1, 2, 3, Color.Black.WithAlpha(0.5f))];
        if (random.Next(4) == 0)
            panel.Object.Add<Clip>();
        if (random.Next(3) == 0)
            panel.Object.Add<DrawnOnce>();
        panel.AddText("Text", "Wine " + number, 10 + random.Next(8), FontWeight.Bold).Fill();
    }

    void Change(Random random, int round)
    {
        // Destroying can't empty the scene: with fewer than six shapes left, a panel is added
        // instead. The 100 added to the round keeps the names apart from the first twelve, Panel0
        // to Panel11.
        var all = Content.Below().Where(o => o.Get<Shape>() != null).ToList();
        if (all.Count < 6)
        {
            AddPanel(random, round + 100);
            return;
        }
        var o = all[random.Next(all.Count)];
        switch (random.Next(10))
        {
            case 0: o.AnchoredPosition += new Vector2(random.Next(-40, 40), random.Next(-40, 40) + 0.3f); break;
            case 1: o.Angle += random.Next(50); break;
            case 2: o.Scale = 0.7f + random.NextSingle(); break;
            case 3: o.GetOrAdd<CanvasGroup>().Opacity = random.NextSingle(); break;
            case 4: o.Get<Shape>()!.Fill = Colors[random.Next(4)]; break;
            case 5: o.Active = !o.Active; break;
            case 6: o.BringToFront(); break;
            case 7: o.Destroy(); break;
            case 8: o.Resize(new(20 + random.Next(100), 20 + random.Next(100))); break;
            case 9: AddPanel(random, round + 100); break;
        }
    }

    static void AssertNear(Color expected, SKColor actual) => Assert.True(Distance(expected.ToSkia(), actual) < 6, $"{expected} expected, {actual} found");

    /// <summary>
    /// Walks the pixels row by row: in a picture 400 wide, i = 1001 is x = 201, y = 2. `shown` must
    /// be at least as large as `whole`, and a distance equal to the tolerance still passes.
    /// </summary>
    static int CountWrong(SKBitmap shown, SKBitmap whole, int tolerance) => Enumerable.Range(0, whole.Width * whole.Height)
        .Count(i => Distance(whole.GetPixel(i % whole.Width, i / whole.Width), shown.GetPixel(i % whole.Width, i / whole.Width)) > tolerance);

    static int Distance(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
}
