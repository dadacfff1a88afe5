/*
 * Runs the whole program against an X server in memory. `OpenScreen` starts Xvfb and sets the
 * variables that the native library reads, so it must come before `Open`, which runs the window on
 * a thread of its own and waits for a first frame. The tests then act through xdotool, SDL or the
 * stage's `MainThread` and wait for the effect with `WaitFor`; `WaitForThePicture` compares the
 * server's frame buffer with a headless drawing of the same scene. `Close` ends the program and
 * checks its exit code.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vineyard.Scene.Tests;

/// <summary>Opens a real window on a screen in memory and uses it from outside, as a player would.</summary>
public sealed class WindowTests : IDisposable
{
    const int Width = 1280, Height = 720;

    /// <summary>Only so that a fault ends the test instead of hanging it.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Where the sound device writes what it would play. The native library reads the name only once.</summary>
    static readonly string Tape = Path.Combine(Path.GetTempPath(), $"tape-{Environment.ProcessId}.raw");

    readonly DirectoryInfo screen = Directory.CreateTempSubdirectory("screen");
    readonly ConcurrentQueue<string> events = [];
    Process? server;
    Window? window;
    Thread? game;
    /// <summary>
    /// Stays at -1 until `Window.Run` returns, so that 0 in Close proves a regular end.
    /// </summary>
    int exitCode = -1;

    public void Dispose()
    {
        // Null when the test was skipped. The server must be gone before its folder is deleted,
        // because it keeps its frame buffer in a file there.
        server?.Kill();
        server?.WaitForExit();
        server?.Dispose();
        screen.Delete(recursive: true);
        File.Delete(Tape);
    }

    [Fact]
    public void TheWindowShowsTheSceneAndAnswersToTheSystem()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.Processor);
        WaitForThePicture();

        // (200, 150) is the button's centre and (200, 350) lies in the field, as Build places
        // them.
        Use("mousemove 200 150 click 1");
        WaitFor(() => events.Contains("click"), "the click");
        Use("mousemove 200 350 click 1");
        WaitFor(() => window!.Stage.Events.Typing, "the field");
        Use("type Marta");
        WaitFor(() => events.Contains("Marta"), "the text");
        Use("search --name Scene windowsize 900 600");
        WaitFor(() => window!.Stage.Screen.Pixels == new System.Numerics.Vector2(900, 600), "the new size");
        // This lies outside the window, which is now 900 by 600; the pointer's position then turns
        // negative.
        Use("mousemove 1200 700");
        WaitFor(() => window!.Stage.Input.Pointer.X < 0, "the end of the pointing");
        Close();
    }

    [Fact]
    public void TheGraphicsCardDrawsTheSamePictureAndTheProcessorTakesOverWhenItIsLost()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.GraphicsCard);
        WaitForThePicture();
        if (window!.Way != DrawingWay.GraphicsCard)
        {
            Close();
            Assert.Skip("There is no GL here, and the processor has drawn in its place");
        }
        Assert.InRange(window.GraphicsMemory, 1, 1 << 20);

        // A GL context is current for one thread, so it has to be released on the one that uses
        // it. Hiding the button also changes the scene, so that a new frame is needed and the loss
        // is met.
        window.Stage.MainThread.Post(() =>
        {
            unsafe
            {
                SDL.SDL3.SDL_GL_MakeCurrent(SDL.SDL3.SDL_GL_GetCurrentWindow(), null);
            }
            window.Stage.Content.Find("Button")!.Hidden();
        });
        WaitFor(() => window.Way == DrawingWay.Processor, "the other way");
        WaitForThePicture(stage => stage.Content.Find("Button")!.Hidden());
        Close();
    }

    [Fact]
    public void AShortSoundReachesTheDevice()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.Processor);
        window!.Stage.MainThread.Post(() => window.Stage.Sound.Play("effects/Click"));
        // The file may not exist yet. Bytes near 0 or 255 don't count, so a tape of mere zeros
        // isn't taken for the sound.
        WaitFor(() => File.Exists(Tape) && File.ReadAllBytes(Tape).Any(sample => sample is > 16 and < 240), "the sound");
        Close();
    }

    [Fact]
    public void AHiddenWindowIsDrawnWhenItComesBack()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.Processor);
        WaitForThePicture();

        Use("search --name Scene windowunmap --sync");
        // Lets a frame that is still under way end before the count is taken. The clock goes on
        // while the window is hidden; only the drawing stops.
        Pass(frames: 5);
        var drawn = window!.FramesDrawn;
        window.Stage.MainThread.Post(() => window.Stage.Content.Find("Button")!.Hidden());
        Pass(frames: 5);
        Assert.Equal(drawn, window.FramesDrawn);
        Use("search --name Scene windowmap");
        WaitForThePicture(stage => stage.Content.Find("Button")!.Hidden());
        Close();

        void Pass(int frames)
        {
            var end = window!.Stage.Clock.Frame + frames;
            WaitFor(() => window.Stage.Clock.Frame >= end, "the next frames");
        }
    }

    [Fact]
    public unsafe void AnIdleWindowRestsBesideAGamepadAndHearsIt()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.Processor);
        WaitForThePicture();
        Use("search --name Scene windowfocus --sync");
        var stage = window!.Stage;
        stage.MainThread.Post(() => stage.Events.Selected = stage.Content.Find("Button"));

        var made = new SDL.SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL.SDL_VirtualJoystickDesc), type = (ushort)SDL.SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD, naxes = 6, nbuttons = 15,
        };
        var pad = SDL.SDL3.SDL_OpenJoystick(SDL.SDL3.SDL_AttachVirtualJoystick(&made));
        WaitFor(() => SDL.SDL3.SDL_HasGamepad(), "the gamepad");
        Thread.Sleep(2000);
        var (before, clock) = (stage.Clock.Frame, Stopwatch.StartNew());
        // Switches the axis between 0 and 200 of 32,767 about every 5 milliseconds, a mere tremble
        // of the stick. If each report woke the window, the rate would be far above the 30 frames
        // a second allowed below.
        for (short tremble = 0; clock.ElapsedMilliseconds < 2000; tremble ^= 200)
        {
            SDL.SDL3.SDL_SetJoystickVirtualAxis(pad, 0, tremble);
            Thread.Sleep(5);
        }
        Assert.InRange((stage.Clock.Frame - before) / clock.Elapsed.TotalSeconds, 0, 30);

        SDL.SDL3.SDL_SetJoystickVirtualButton(pad, (int)SDL.SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        WaitFor(() => events.Contains("click"), "the button");
        SDL.SDL3.SDL_SetJoystickVirtualAxis(pad, 0, 30_000);
        WaitFor(() => stage.Input.StickPushed, "the stick");
        Close();
    }

    [Fact]
    public unsafe void TheSceneGoesOnWhileTheSystemKeepsItsThread()
    {
        if (!OpenScreen())
            Assert.Skip("This needs Xvfb and xdotool");
        Open(DrawingWay.Processor);
        WaitForThePicture();
        SDL.SDL3.SDL_AddEventWatch(&KeepTheThread, 0);
        Use("mousemove 640 360 click 3");
        // Written once, when the keeping is over, so a value above 0 is the final one. Ten
        // exposures must have brought ten frames.
        WaitFor(() => framesKept > 0, "the end of the keeping");
        SDL.SDL3.SDL_RemoveEventWatch(&KeepTheThread, 0);
        Assert.Equal(10, framesKept);
        Close();
    }

    /// <summary>
    /// Static because an unmanaged callback has no instance, and volatile because the test's thread
    /// waits for it.
    /// </summary>
    static volatile int framesKept;

    /// <summary>Does what Windows does while the title bar is held: it doesn't come back, and says again and again that the window must be drawn.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static unsafe SDL.SDLBool KeepTheThread(nint data, SDL.SDL_Event* e)
    {
        // Pushing an event calls the watches too, so this method is entered again from its own
        // loop; those calls carry another type and return here at once.
        if (e->Type != SDL.SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN)
            return true;
        var before = Stage.Current.Clock.Frame;
        var draw = new SDL.SDL_Event { window = new() { type = SDL.SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1 = 1 } };
        for (var i = 0; i < 10; i++)
        {
            Thread.Sleep(30);       // longer than a frame: it isn't drawn more often than otherwise
            SDL.SDL3.SDL_PushEvent(&draw);
        }
        framesKept = (int)(Stage.Current.Clock.Frame - before);
        return true;
    }

    void Open(DrawingWay way)
    {
        // The scene is built before `window` is set, so the test's thread doesn't meet a
        // half-built stage. As a background thread it can't keep the process alive after a failed
        // test.
        game = new(() => exitCode = Window.Run(new("Scene") { Size = (Width, Height), Way = way }, opened =>
        {
            Build(opened.Stage);
            window = opened;
        })) { IsBackground = true };
        game.Start();
        WaitFor(() => window?.FramesDrawn > 0, "a frame");
    }

    void Close()
    {
        window!.Stage.MainThread.Post(window.Stage.Quit);
        Assert.True(game!.Join(Patience));
        Assert.Equal(0, exitCode);
    }

    /// <summary>
    /// `change` must do to the headless stage what the test has done to the window's. Fewer than
    /// 1280 * 720 / 200 = 4608 pixels may differ, half a percent.
    /// </summary>
    void WaitForThePicture(Action<Stage>? change = null)
    {
        using var host = new Headless(Width, Height);
        Build(host.Stage);
        change?.Invoke(host.Stage);
        using var drawn = host.Step().Draw();
        WaitFor(() => Difference(drawn) < Width * Height / 200, "the same picture as without a window");
    }

    void Build(Stage stage)
    {
        stage.Screen.Reference = new(Width, Height);
        stage.Background = Color.Hex("#AFCB6B");
        stage.Content.AddShape("Behind", Color.Black).At(500, 500, 300, 100);
        stage.Content.Add("Backdrop").Fill().Add(new Backdrop(5, Color.White.WithAlpha(0.3f)));
        var cut = stage.Content.Add("Cut").At(600, 80, 300, 200).Turned(20);
        cut.Add(new Clip { Radius = 80 });
        cut.AddShape("Inside", Fill.Across(Color.Hex("#2040C0"), Color.Hex("#D03020"))).Fill(-50);
        stage.Content.AddShape("Star", Color.Hex("#602A57")).At(950, 100, 300, 300).Path = "M150 0L240 280L0 105H300L60 280Z";
        var button = stage.Content.AddShape("Button", Color.Hex("#FFFAEE")).At(100, 100, 200, 100);
        (button.Radius, button.Shadows) = (20, [new(0, 4, 5, Color.Black.WithAlpha(0.4f))]);
        button.OnClick(() => events.Enqueue("click"));
        button.AddText("Label", "Give a tour", 30, FontWeight.Bold).Fill();
        var box = stage.Content.AddShape("Field", Color.White).At(100, 320, 300, 60);
        box.Object.Add(new InputField { Label = box.AddText("Text", size: 30).Fill() }).Changed += events.Enqueue;
    }

    bool OpenScreen()
    {
        if (!OperatingSystem.IsLinux() || !Has("Xvfb") || !Has("xdotool"))
            return false;
        // With -displayfd 1 the server chooses a free display and writes its number to the output
        // once it is ready; ReadLine waits for that. -fbdir puts the frame buffer into the folder
        // that Difference reads.
        server = Process.Start(new ProcessStartInfo("Xvfb", $"-noreset -displayfd 1 -screen 0 {Width}x{Height}x24 -fbdir {screen.FullName}")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        Assert.Equal(0, SetVariable("DISPLAY", ":" + server.StandardOutput.ReadLine(), 1));     // the native library reads it
        Assert.Equal(0, SetVariable("SDL_AUDIO_DRIVER", "disk", 1));
        Assert.Equal(0, SetVariable("SDL_AUDIO_DISK_OUTPUT_FILE", Tape, 1));
        return true;
    }

    static bool Has(string program) => Environment.GetEnvironmentVariable("PATH")!.Split(':').Any(folder => File.Exists(Path.Combine(folder, program)));

    /// <summary>
    /// .NET on Unix changes only its own copy of the environment, which native code doesn't see, so
    /// libc is called directly.
    /// </summary>
    [DllImport("libc", EntryPoint = "setenv", CharSet = CharSet.Ansi, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    static extern int SetVariable(string name, string value, int overwrite);

    [DllImport("libc", EntryPoint = "getenv", CharSet = CharSet.Ansi, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    static extern nint GetVariable(string name);

    static void Use(string command)
    {
        var start = new ProcessStartInfo("xdotool", command);
        // The child gets its variables from .NET's copy, which doesn't know the display that was
        // set through libc.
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
        // The header's numbers are big-endian and four bytes long. The pixels come after the
        // header and a colour table with 12 bytes an entry. With rows of `row` bytes, the pixel
        // (2, 1) begins at pixels + row + 8, in the order blue, green, red.
        var pixels = Number(0) + Number(19) * 12;
        var row = Number(12);
        var different = 0;
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                var at = pixels + y * row + x * 4;
                var wanted = expected.GetPixel(x, y);
                if (Math.Abs(memory[at] - wanted.Blue) + Math.Abs(memory[at + 1] - wanted.Green) + Math.Abs(memory[at + 2] - wanted.Red) > 12)
                    different++;
            }
        return different;
    }

    /// <summary>
    /// Asks every 20 milliseconds and looks at the time only when the answer is no. It blocks the
    /// test's thread, so `holds` must depend on something that other threads or processes change.
    /// </summary>
    static void WaitFor(Func<bool> holds, string what)
    {
        var clock = Stopwatch.StartNew();
        while (!holds())
        {
            Assert.True(clock.Elapsed < Patience, $"{what} didn't come");
            Thread.Sleep(20);
        }
    }
}
