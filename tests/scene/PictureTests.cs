/*
 * Checks what reaches the screen: backdrops, pictures kept or drawn ahead, windows that spread
 * slow drawing over frames, and pictures from files or foreign bytes. Most tests build a small
 * scene and compare single pixels through Pixel, which steps the stage before it draws. The tests
 * about hurrying use a Renderer of their own on the same stage and draw into their own surfaces.
 * Units equal pixels at 400 by 300; where the host is set to 1200 by 900, a unit is three pixels.
 */
using SkiaSharp;

namespace Vineyard.Scene.Tests;

public sealed class PictureTests : IDisposable
{
    const string RedSquare = """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><rect width="10" height="10" fill="#D03020"/></svg>""";

    readonly Headless host = new(400, 300);
    SceneObject Content => host.Stage.Content;

    public PictureTests() => (host.Stage.Screen.Reference, host.Stage.Background) = (new(400, 300), Color.White);

    public void Dispose() => host.Dispose();

    [Fact]
    public void ABackdropBlursAndVeilsOnlyWhatLayBehindIt()
    {
        var behind = Content.AddShape("Behind", Color.Black).At(0, 0, 200, 300);
        var backdrop = Content.Add("Backdrop").Fill().Add(new Backdrop(6, new(1, 0, 0, 0.5f)));
        Content.AddShape("Before", new Color(0, 0, 1)).At(300, 0, 50, 50);

        // Black under a half opaque red gives 255 / 2, about 127.
        Assert.InRange(Pixel(0, 0).Red, 120, 135);
        // On the edge between black and white the blur gives about 127 green, and the veil halves
        // it to about 64. Without a blur it would be 0 or 127, both outside the range.
        Assert.InRange(Pixel(200, 150).Green, 45, 85);
        Assert.Equal(SKColors.Blue, Pixel(301, 1));
        // Two pixels beside the blue square. Had the blur taken it in, its lack of green would
        // pull this below the 127 of veiled white.
        Assert.InRange(Pixel(298, 25).Green, 120, 135);

        behind.Hidden();
        // The backdrop still shows the picture it took before "Behind" was hidden; only Retake
        // replaces it. White under the red veil then has full red.
        Assert.InRange(Pixel(0, 0).Red, 120, 135);
        backdrop.Retake();
        Assert.Equal(255, Pixel(0, 0).Red);
    }

    [Fact]
    public void WhatIsDrawnAheadIsMadeOnceAndOnAnotherThread()
    {
        // Gets one entry per drawing. A single entry with a foreign thread's number proves that
        // showing the panel reused the picture made while it was hidden.
        var threads = new List<int>();
        var panel = Content.Add("Panel").At(0, 0, 100, 100).Hidden();
        panel.Add("Still", still => still.Add<DrawnOnce>()).Fill().Add("Sign").Fill().Add(new Drawing(painter =>
            painter.DrawKept(threads, SKRect.Create(100, 100), canvas =>
            {
                threads.Add(Environment.CurrentManagedThreadId);
                canvas.DrawColor(SKColors.Blue);
            }, Color.White)));

        var ahead = panel.DrawAhead();
        host.Until(() => ahead.IsCompleted, seconds: 600);
        panel.Active = true;

        Assert.Equal(SKColors.Blue, Pixel(50, 50));
        Assert.NotEqual(Environment.CurrentManagedThreadId, Assert.Single(threads));
    }

    [Fact]
    public void AWindowThatHurriesEndsWithThePictureOfOneThatTakesItsTime()
    {
        host.Size = (1200, 900);
        var window = new Renderer(host.Stage) { Hurries = true };
        using var hurried = SKSurface.Create(new SKImageInfo(1200, 900, SKColorType.Bgra8888, SKAlphaType.Opaque));
        using var calm = SKSurface.Create(new SKImageInfo(1200, 900, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Content.AddShape("Behind", Color.Black).At(0, 0, 200, 300);
        var coming = Content.Add("Coming").Fill().Add(new CanvasGroup { Opacity = 0.4f });
        coming.Object.Add("Backdrop").Fill().Add(new Backdrop(6, new(1, 0, 0, 0.5f)));
        var cut = coming.Object.Add("Cut", o => o.Add<Clip>()).At(50, 20, 120, 260);
        cut.AddImage("Turned", Picture.FromSvg("red", RedSquare)).At(0, 40, 150, 150).Object.Angle = 30;
        cut.AddShape("Over it", new Color(0, 1, 0)).At(60, 100, 200, 40);
        var sheet = coming.Object.Add("Sheet", o => o.Add<DrawnOnce>()).At(250, 0, 100, 300);
        // A foreach gives each turn its own row, which the drawing reads only later. A counter
        // shared by the turns would have its last value by then.
        foreach (var row in new[] { 0, 1, 2 })
            sheet.Add("Slow", o => o.Add<DrawnOnce>()).At(0, row * 100, 100, 90).Add("Plate").Fill().Add(new Drawing(painter =>
                painter.DrawKept((sheet, row), SKRect.Create(100, 90), canvas =>
                {
                    Thread.Sleep(20);       // longer than a frame's patience
                    canvas.DrawColor(SKColors.Blue);
                }, Color.White)));

        var frames = 0;
        // Each condition check draws one frame, and drawing comes before the look at Changed, so
        // the loop ends only when a drawn frame leaves nothing to do.
        host.Until(() =>
        {
            frames++;
            window.Draw(hurried, all: true);
            return !host.Stage.Changed;
        }, seconds: 600);
        // Drawn from the same resting stage, without Hurries, as the measure. Both surfaces have
        // the same size and pixel format, so their bytes can be compared directly.
        new Renderer(host.Stage).Draw(calm);

        Assert.True(frames > 3, "The slow parts are made in a frame each");
        Assert.Equal(calm.PeekPixels().GetPixelSpan().ToArray(), hurried.PeekPixels().GetPixelSpan().ToArray());
    }

    [Fact]
    public void APanelMayOpenWhileATurnedCardIsMoving()
    {
        host.Size = (1200, 900);
        var window = new Renderer(host.Stage) { Hurries = true };
        using var pixels = SKSurface.Create(new SKImageInfo(1200, 900, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var card = Content.Add("Card", o => o.Add<DrawnOnce>()).At(100, 50, 150, 200);
        card.AddShape("Paper", new Color(1, 0, 0)).Fill();

        for (var turn = 10; turn < 50; turn += 10)
        {
            card.Angle = turn;
            window.Draw(pixels, all: true);
            // The card turns again in the very frame in which the panel first appears, so a
            // picture of it at the earlier angle is out of date just when the backdrop needs it.
            card.Angle = turn + 5;
            var panel = Content.Add("Panel").Fill().Faded(0.1f);
            panel.Add("Backdrop").Fill().Add(new Backdrop(6, Color.Clear));
            window.Draw(pixels, all: true);

            // The middle of the card: (100 + 150 / 2) * 3 = 525 and (50 + 200 / 2) * 3 = 450. It
            // is far from the card's edges, so blurring leaves it red.
            Assert.Equal(SKColors.Red, pixels.PeekPixels().GetPixelColor(525, 450));
            panel.Destroy();
        }
    }

    [Fact]
    public void APanelMayGoWhileThePictureOfItsPartIsMade()
    {
        var window = new Renderer(host.Stage) { Hurries = true };
        using var pixels = SKSurface.Create(new SKImageInfo(400, 300, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var panel = Content.AddShape("Panel").At(50, 50, 200, 200).Faded(0.1f);
        panel.Object.Add<DrawnOnce>();
        panel.AddShape("Part").Fill().Object.Add<DrawnOnce>();
        host.Step();
        window.Draw(pixels);

        panel.Object.Destroy();
        // There is no assertion: the test passes if the work still under way for the destroyed
        // panel raises no error, neither while it finishes nor in the five frames after.
        host.Until(() => !Rasters.AreComing, seconds: 600).Step(5);
    }

    [Fact]
    public void WhatComesHalfOverTheEdgeIsSeenThoughItChangesAllTheTime()
    {
        var window = new Renderer(host.Stage) { Hurries = true };
        using var pixels = SKSurface.Create(new SKImageInfo(400, 300, SKColorType.Bgra8888, SKAlphaType.Opaque));
        var card = Content.Add("Card", o => o.Add<DrawnOnce>());
        card.AddShape("Paper", new Color(1, 0, 0)).Fill();
        var hand = card.AddShape("Hand", new Color(0, 0, 1)).At(100, 100, 20, 5).Object;
        for (var y = 299; y > 200; y--)
        {
            card.At(100, y, 150, 200);
            // Turning the hand changes the card's content in each of the 99 frames, so a picture
            // of the card that is finished later is already outdated. The card must be seen all
            // the same.
            hand.Angle++;
            host.Step();
            window.Draw(pixels);
        }
        // The card ends at y 201 and reaches past the lower edge at 300; this point is 10 units
        // inside its left side and 89 below its top.
        Assert.Equal(SKColors.Red, pixels.PeekPixels().GetPixelColor(110, 290));
    }

    [Fact]
    public void APictureCanBeGreyBesideItselfInColour()
    {
        var picture = Picture.FromSvg("red", RedSquare);
        Content.AddImage("Colour", picture).At(0, 0, 50, 50);
        Content.AddImage("Grey", picture).At(100, 0, 50, 50).Grey = true;

        Assert.Equal(new SKColor(0xD0, 0x30, 0x20), Pixel(25, 25));
        Assert.Equal(Pixel(125, 25).Red, Pixel(125, 25).Blue);
        // The red is 208, 48, 32. Weighted by 0.299, 0.587 and 0.114 that makes about 94. The
        // coloured image beside it shares the Picture and must stay unchanged.
        Assert.InRange(Pixel(125, 25).Red, 85, 105);
    }

    [Theory]
    [InlineData(1, false, 255)]
    [InlineData(-1, false, 0xD0)]       // the text has changed since
    [InlineData(1, true, 0xD0)]
    public void ADrawingComesFromItsBinaryFormUnlessThatIsOlderOrDamaged(int minutesLater, bool damaged, int red)
    {
        // A new name for each case keeps its files apart from others in the folder.
        var name = Guid.NewGuid().ToString();
        var (text, binary) = (Path.Combine(Pictures.Folder, name + ".svg"), Path.Combine(Pictures.Folder, name + ".skp"));
        Directory.CreateDirectory(Pictures.Folder);
        using var recorder = new SKPictureRecorder();
        // The binary form is white while the text is red, so the red channel tells which was used:
        // 255 for the binary, 0xD0 for the text.
        recorder.BeginRecording(SKRect.Create(10, 10)).Clear(SKColors.White);
        using var white = recorder.EndRecording().Serialize();
        File.WriteAllText(text, RedSquare);
        File.WriteAllBytes(binary, white.ToArray()[..(int)(damaged ? white.Size / 2 : white.Size)]);
        // Set explicitly, since both files are written within moments of each other and the choice
        // depends on which is newer.
        File.SetLastWriteTimeUtc(binary, File.GetLastWriteTimeUtc(text).AddMinutes(minutesLater));

        Content.AddImage("Drawing", name).At(0, 0, 50, 50);
        Assert.Equal(red, Pixel(25, 25).Red);
        File.Delete(text);
        File.Delete(binary);
    }

    [Fact]
    public void AForeignPictureIsShrunkenSmoothlyOrRefusedAtOnce()
    {
        using var stripes = new SKBitmap(800, 400);
        // 800 is divisible by 4, so the black pixels form upright stripes. Shrunken eightfold, a
        // pixel covers two black and six white columns: 255 * 3 / 4 is about 191, whereas picking
        // single pixels would give 0 or 255.
        stripes.Pixels = [.. Enumerable.Range(0, 800 * 400).Select(i => i % 4 == 0 ? SKColors.Black : SKColors.White)];
        var file = stripes.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        using var huge = new SKBitmap(new SKImageInfo(5000, 5000, SKColorType.Gray8));

        var picture = ForeignPictures.TryDecode("stripes", file, longestSide: 100)!;
        Content.AddImage("Portrait", picture).At(0, 0, 100, 50);

        Assert.Equal((100, 50), (picture.Width, picture.Height));
        Assert.InRange(Pixel(50, 25).Red, 180, 200);
        // Nothing, text, a file cut in half, and a whole picture whose few bytes would unfold to
        // 25 million pixels.
        byte[][] bad = [[], [.. "<html>"u8], file[..(file.Length / 2)], huge.Encode(SKEncodedImageFormat.Jpeg, 1).ToArray()];
        Assert.All(bad, bytes => Assert.Null(ForeignPictures.TryDecode("bad", bytes)));
    }

    /// <summary>
    /// Steps one frame first, so that changes made since the last call are laid out and drawn.
    /// </summary>
    SKColor Pixel(int x, int y)
    {
        using var drawn = host.Step().Draw();
        return drawn.GetPixel(x, y);
    }
}
