using System.Diagnostics;
using System.Runtime;
using SkiaSharp;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Draws a host's frames as a window without a graphics card does, and notes what each costs the main thread.</summary>
sealed class FrameTimer : IDisposable
{
    readonly Headless host;
    readonly Renderer renderer;
    readonly SKSurface window;
    readonly Stopwatch frame = Stopwatch.StartNew();
    double last = Now;

    public FrameTimer(Headless host)
    {
        (this.host, renderer) = (host, new(host.Stage) { Hurries = true });
        window = SKSurface.Create(new SKImageInfo(host.Size.Width, host.Size.Height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        host.Stepped += Draw;
    }

    /// <summary>Raised with the milliseconds of each frame, and whether anything was drawn.</summary>
    public event Action<double, bool>? Framed;

    /// <summary>Without it the frames pass unseen, and quickly.</summary>
    public bool Draws { get; set; } = true;

    /// <summary>This thread's own time in milliseconds. Compiling is left out: the game is compiled ahead, and this program isn't.</summary>
    public static double Now => (ThreadClock.Now - JitInfo.GetCompilationTime(currentThread: true)).TotalMilliseconds;

    /// <summary>The frames that are drawn while something is done, the cheapest first.</summary>
    public List<double> Measure(Action work)
    {
        var frames = new List<double>();
        last = Now;
        Framed += Note;
        work();
        Framed -= Note;
        return [.. frames.Order()];

        void Note(double time, bool drawn)
        {
            if (drawn)
                frames.Add(time);
        }
    }

    public void Dispose()
    {
        host.Stepped -= Draw;
        window.Dispose();
    }

    void Draw()
    {
        var drawn = Draws && host.Stage.Changed && renderer.Draw(window).Count > 0;
        Framed?.Invoke(Math.Max(0, Now - last), drawn);
        // In a window the thread pool has the rest of the frame's time.
        while (drawn && Rasters.AreComing && frame.Elapsed.TotalSeconds < host.FrameTime)
            Thread.Sleep(1);
        frame.Restart();
        last = Now;
    }
}
