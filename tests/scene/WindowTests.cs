using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vineyard.Scene.Tests;

/// <summary>Opens a real window on a screen in memory and uses it from outside, as a player would.</summary>
public sealed class WindowTests : IDisposable
{
    const int Width = 1280, Height = 720;

    readonly DirectoryInfo screen = Directory.CreateTempSubdirectory("screen");
    readonly ConcurrentQueue<string> events = [];
    Process? server;
    Window? window;

    public void Dispose()
    {
        server?.Kill();
        server?.WaitForExit();
        server?.Dispose();
        screen.Delete(recursive: true);
    }

    [Fact]
    public void TheWindowShowsTheSceneAndAnswersToTheSystem()
    {
        if (!OpenScreen()) Assert.Skip("This needs Xvfb and xdotool");
        var exitCode = -1;
        var game = new Thread(() => exitCode = Window.Run(new("Scene") { Size = (Width, Height) }, opened =>
        {
            Build(opened.Stage);
            window = opened;
        }));
        game.Start();
        WaitFor(() => window?.FramesDrawn > 0, "a frame");

        using (var host = new Headless(Width, Height))
        {
            Build(host.Stage);
            using var drawn = host.Step().Draw();
            WaitFor(() => Difference(drawn) < Width * Height / 1000, "the same picture as without a window");
        }

        Use("mousemove 200 150 click 1");
        WaitFor(() => events.Contains("click"), "the click");
        Use("mousemove 200 350 click 1");
        WaitFor(() => window!.Stage.Events.Typing, "the field");
        Use("type Marta");
        WaitFor(() => events.Contains("Marta"), "the text");
        Use("search --name Scene windowsize 900 600");
        WaitFor(() => window!.Stage.Screen.Pixels == new System.Numerics.Vector2(900, 600), "the new size");
        Use("mousemove 1200 700");
        WaitFor(() => window!.Stage.Input.Pointer.X < 0, "the end of the pointing");

        window!.Stage.MainThread.Post(window.Stage.Quit);
        Assert.True(game.Join(TimeSpan.FromSeconds(10)));
        Assert.Equal(0, exitCode);
    }

    void Build(Stage stage)
    {
        stage.Screen.Reference = new(Width, Height);
        stage.Background = Color.Hex("#AFCB6B");
        var button = stage.Content.AddShape("Button", Color.Hex("#FFFAEE")).At(100, 100, 200, 100);
        (button.Radius, button.Shadows) = (20, [new(0, 4, 5, Color.Black.WithAlpha(0.4f))]);
        button.OnClick(() => events.Enqueue("click"));
        button.AddText("Label", "Give a tour", 30, FontWeight.Bold).Fill();
        var box = stage.Content.AddShape("Field", Color.White).At(100, 320, 300, 60);
        box.Object.Add(new InputField { Label = box.AddText("Text", size: 30).Fill() }).Changed += events.Enqueue;
    }

    bool OpenScreen()
    {
        if (!OperatingSystem.IsLinux() || !Has("Xvfb") || !Has("xdotool")) return false;
        server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {Width}x{Height}x24 -fbdir {screen.FullName}")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Assert.Equal(0, SetVariable("DISPLAY", ":" + server.StandardOutput.ReadLine(), 1));     // the native library reads it
        return true;
    }

    static bool Has(string program) => Environment.GetEnvironmentVariable("PATH")!.Split(':').Any(folder => File.Exists(Path.Combine(folder, program)));

    [DllImport("libc", EntryPoint = "setenv", CharSet = CharSet.Ansi, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    static extern int SetVariable(string name, string value, int overwrite);

    [DllImport("libc", EntryPoint = "getenv", CharSet = CharSet.Ansi, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    static extern nint GetVariable(string name);

    static void Use(string command)
    {
        var start = new ProcessStartInfo("xdotool", command);
        start.Environment["DISPLAY"] = Marshal.PtrToStringUTF8(GetVariable("DISPLAY"));
        using var tool = Process.Start(start)!;
        tool.WaitForExit();
        Assert.Equal(0, tool.ExitCode);
    }

    /// <summary>Counts the pixels that the screen shows otherwise. Its memory begins with a header that tells its own length.</summary>
    int Difference(SKBitmap expected)
    {
        var memory = File.ReadAllBytes(screen.GetFiles().Single().FullName);
        int Number(int index) => System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(memory.AsSpan(index * 4));
        var pixels = Number(0) + Number(19) * 12;
        var row = Number(12);
        var different = 0;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var at = pixels + y * row + x * 4;
                var wanted = expected.GetPixel(x, y);
                if (Math.Abs(memory[at] - wanted.Blue) + Math.Abs(memory[at + 1] - wanted.Green) + Math.Abs(memory[at + 2] - wanted.Red) > 12) different++;
            }
        return different;
    }

    static void WaitFor(Func<bool> holds, string what)
    {
        var clock = Stopwatch.StartNew();
        while (!holds())
        {
            Assert.True(clock.Elapsed.TotalSeconds < 30, string.Create(CultureInfo.InvariantCulture, $"{what} didn't come within half a minute"));
            Thread.Sleep(20);
        }
    }
}
