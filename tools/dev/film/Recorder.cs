using SkiaSharp;
using Vineyard.Client.Look;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Films a part of what a host shows, as an animated WebP file. A picture that stays the same is kept once, with the time that it stands.</summary>
sealed class Recorder : IDisposable
{
    const int Width = 1280, Height = 720, PicturesASecond = 15;
    const float Quality = 65;

    readonly Headless host;
    readonly Renderer renderer;
    readonly SKSurface window;
    readonly List<(SKBitmap Picture, int Ticks)> pictures = [];
    double next;

    public Recorder(Headless host)
    {
        (this.host, renderer) = (host, new(host.Stage));
        window = SKSurface.Create(new SKImageInfo(host.Size.Width, host.Size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Layers.Of(Layer.Tooltip).Active = Layers.Of(Layer.Toasts).Active = false;
        host.Stepped += Look;
    }

    /// <summary>Time passes unseen while it is off.</summary>
    public bool On { get; set; }

    /// <summary>What is seen of the window, counted from its upper left in canvas units. It is 16:9.</summary>
    public SKRect Area { get; set; }

    public byte[] Encode()
    {
        var frames = pictures.Select(picture => new SKWebpEncoderFrame(picture.Picture, TimeSpan.FromSeconds(picture.Ticks / (double)PicturesASecond))).ToArray();
        using var film = SKWebpEncoder.EncodeAnimated(frames, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality))
            ?? throw new InvalidOperationException("The film can't be encoded");
        return film.ToArray();
    }

    public void Dispose()
    {
        host.Stepped -= Look;
        window.Dispose();
        foreach (var (picture, _) in pictures)
            picture.Dispose();
    }

    void Look()
    {
        if (!On || host.Stage.Clock.Time < next)
            return;
        next = Math.Max(next + 1.0 / PicturesASecond, host.Stage.Clock.Time);
        HideWords();
        var scale = host.Stage.Screen.Scale;
        var seen = new SKRect(Area.Left * scale, Area.Top * scale, Area.Right * scale, Area.Bottom * scale);
        if (!renderer.Draw(window).Any(area => SKRect.Create(area.Left, area.Top, area.Width, area.Height).IntersectsWith(seen)) && pictures is [.., var (last, ticks)])
        {
            pictures[^1] = (last, ticks + 1);
            return;
        }
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        using var whole = window.Snapshot();
        canvas.DrawImage(whole, seen, SKRect.Create(Width, Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        pictures.Add((picture, 1));
    }

    // One film serves all languages. A pill that held nothing but words goes with them.
    void HideWords()
    {
        foreach (var text in host.Stage.Root.AllBelow<Text>())
        {
            if (text.Words.TermName == null || text.Color.A == 0 || !text.Content.Any(char.IsLetter))
                continue;
            text.Color = text.Color.WithAlpha(0);
            if (text.Object.Parent is { Children: [_] } parent && parent.Get<Shape>() is { Radius: Radius.Pill } pill)
                pill.Color = pill.Color.WithAlpha(0);
        }
    }
}
