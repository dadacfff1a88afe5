namespace Vineyard.Scene;

/// <summary>Notes what is drawn on its canvas, and then has several threads draw it, each into a strip of the same pixels.</summary>
sealed class Strips : IDisposable
{
    const int PixelsOfAStrip = 50_000;
    static readonly int Most = Math.Min(8, Environment.ProcessorCount);

    readonly SKPictureRecorder recorder = new();
    readonly List<(SKPicture Drawing, Action<SKRectI>? Then)> steps = [];

    public Strips() => Canvas = recorder.BeginRecording(DisplayList.Everywhere);

    public SKCanvas Canvas { get; private set; }

    /// <summary>Into how many strips so many pixels are worth cutting.</summary>
    public static int For(int pixels) => Math.Clamp(pixels / PixelsOfAStrip, 1, Most);

    /// <summary>Notes something that writes into the pixels itself, and is told its strip. A fresh <see cref="Canvas"/> follows.</summary>
    public void Add(Action<SKRectI> write)
    {
        steps.Add((recorder.EndRecording(), write));
        Canvas = recorder.BeginRecording(DisplayList.Everywhere);
    }

    /// <summary>Clears a region, and draws into it all that was noted.</summary>
    public void Draw(SKPixmap pixels, SKRegion region, SKColor background)
    {
        steps.Add((recorder.EndRecording(), null));
        var all = region.Bounds;
        var count = For(all.Width * all.Height);
        Parallel.For(0, count, i =>
        {
            var strip = new SKRectI(all.Left, all.Top + all.Height * i / count, all.Right, all.Top + all.Height * (i + 1) / count);
            using var surface = SKSurface.Create(pixels);
            surface.Canvas.ClipRegion(region);
            surface.Canvas.ClipRect(strip);
            surface.Canvas.Clear(background);
            foreach (var (drawing, then) in steps)
            {
                surface.Canvas.DrawPicture(drawing);
                then?.Invoke(strip);
            }
        });
    }

    public void Dispose()
    {
        foreach (var (drawing, _) in steps)
            drawing.Dispose();
        recorder.Dispose();
    }
}
