/*
 * Plays a film of red, lime and blue, 0.2 seconds each, on a headless stage and checks order,
 * timing, stopping and bad files. The constructor encodes it as an animated WebP into a temporary
 * file, the tests open that file in the one FilmView, and Seen tells the current picture by the
 * colour in the middle of the frame. xUnit builds the class anew for each test case, so a test may
 * damage the file.
 */
using SkiaSharp;

namespace Vineyard.Scene.Tests;

public sealed class FilmTests : IDisposable
{
    static readonly SKColor[] Colours = [SKColors.Red, SKColors.Lime, SKColors.Blue];

    readonly Headless host = new(160, 90) { FrameTime = 0.05f };
    readonly string file = Path.GetTempFileName();
    readonly FilmView view;

    public FilmTests()
    {
        host.Stage.Screen.Reference = new(160, 90);
        view = host.Stage.Content.Add("Film").Fill().Add<FilmView>();
        var pictures = Colours.Select(colour =>
        {
            var picture = new SKBitmap(32, 18);
            picture.Erase(colour);
            return new SKWebpEncoderFrame(picture, TimeSpan.FromSeconds(0.2));
        }).ToArray();
        // Lossless, so that the colours come back exactly and Seen can find them by equality.
        using var film = SKWebpEncoder.EncodeAnimated(pictures, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 50));
        File.WriteAllBytes(file, film!.ToArray());
    }

    public void Dispose()
    {
        host.Dispose();
        File.Delete(file);
    }

    /// <summary>
    /// Draws the stage anew at each reading; -1 means that the middle has none of the three
    /// colours.
    /// </summary>
    int Seen
    {
        get
        {
            using var drawn = host.Draw();
            return Array.IndexOf(Colours, drawn.GetPixel(80, 45));
        }
    }

    [Theory]
    [InlineData(false, "012")]
    [InlineData(true, "0120120")]
    public void PicturesFollowEachOtherAndStandForTheirTime(bool loop, string expected)
    {
        view.Play(Film.TryOpen(file)!, loop);
        var (seen, since) = ("", 0.0);
        while (seen.Length < expected.Length)
        {
            host.Until(() => $"{Seen}" is var now && now != "-1" && !seen.EndsWith(now, StringComparison.Ordinal));
            // The first picture has no predecessor to be timed. For the others the bound is 0.2 -
            // 0.05 - 0.001 = 0.149 seconds, as a change is noticed only at a frame.
            if (seen != "")
                Assert.True(host.Stage.Clock.Time - since > 0.2 - host.FrameTime - 1e-3);
            (seen, since) = (seen + Seen, host.Stage.Clock.Time);
        }
        host.Run(1);
        Assert.Equal((expected, loop), (seen, view.Playing));
        Assert.Equal(loop ? 2 : 1, Math.Min(2, view.TimesPlayed));
    }

    [Fact]
    public void AStoppedFilmKeepsItsPictureUntilItIsHidden()
    {
        view.Play(Film.TryOpen(file)!, loop: true);
        host.Until(() => Seen == 1);
        view.Stop();
        host.Run(1);
        Assert.Equal(1, Seen);
        view.Object.Active = false;
        host.Step();
        view.Object.Active = true;
        Assert.Equal(-1, Seen);
    }

    [Fact]
    public void WhatIsNoFilmIsntOpenedAndADamagedOneEnds()
    {
        Assert.Null(Film.TryOpen(file + ".webp"));
        File.WriteAllText(file + "x", "no film");
        Assert.Null(Film.TryOpen(file + "x"));
        File.Delete(file + "x");

        var bytes = File.ReadAllBytes(file);
        // Of 1000 bytes, 750 to 949 would be overwritten, so the start stays whole and the film
        // may still open. Being refused is accepted too; once opened, it must report the error and
        // stop in spite of the loop.
        Array.Fill(bytes, (byte)0xA5, bytes.Length * 3 / 4, bytes.Length / 5);
        File.WriteAllBytes(file, bytes);
        if (Film.TryOpen(file) is not { } damaged)
            return;
        host.Expect("can't be read");
        view.Play(damaged, loop: true);
        host.Until(() => !view.Playing);
    }
}
