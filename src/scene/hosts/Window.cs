using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vineyard.Scene;

/// <summary>How the picture gets to the window. Only a real graphics card is faster than drawing on one core.</summary>
public enum DrawingWay
{
    /// <summary>Looks for a card.</summary>
    Ask,
    /// <summary>Also one that is only emulated.</summary>
    GraphicsCard,
    Processor,
}

public sealed record WindowOptions(string Title)
{
    /// <summary>Name of a picture.</summary>
    public string? Icon { get; init; }
    public bool FullScreen { get; init; }
    /// <summary>Nothing lets the window be as large as the display shows other programs.</summary>
    public (int Width, int Height)? Size { get; init; }
    public DrawingWay Way { get; init; } = DrawingWay.Ask;
}

/// <summary>A stage in a desktop window.</summary>
public sealed unsafe partial class Window : IWindow, IDisposable
{
    const float FrameTime = 1 / 60f, RestingTime = 1 / 20f, LongestStep = 0.1f;
    /// <summary>Seconds without a new picture after which the scene is looked at less often.</summary>
    const double Patience = 1;

    static readonly (int Width, int Height)[] UsualSizes = [(3840, 2160), (2560, 1440), (1920, 1080), (1600, 900), (1280, 720), (1024, 576)];

    readonly WindowInput input;
    readonly GCHandle self;
    readonly Stopwatch clock = Stopwatch.StartNew();
    SDL_Window* window;
    IPresenter presenter;
    double lastStep, lastPicture;
    bool typing, cursorShown = true, exposed = true, inFrame;
    volatile bool resting;

    Window(WindowOptions options, Stage stage)
    {
        Stage = stage;
        stage.Window = this;
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect area;
        var (width, height) = options.Size is { } wanted && SDL_GetDisplayUsableBounds(display, &area) && Holds(area, wanted) ? wanted : FittingSizeOn(display);
        presenter = Open(options, stage, width, height, out window);
        SDL_SetWindowMinimumSize(window, 640, 400);
        // The first picture takes a while to read, and the first frame shouldn't wait for the icon.
        if (options.Icon is { } icon)
            Task.Run(() => Pictures.Get(icon)).ContinueWith(read => SetIcon(read.Result), TaskScheduler.FromCurrentSynchronizationContext());
        if (options.FullScreen)
            FullScreen = true;
        input = new(stage, window);
        stage.Input.Clipboard = new SystemClipboard();
        FollowSize();
        self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
    }

    public Stage Stage { get; }
    /// <summary>The way that was found; not <see cref="DrawingWay.Ask"/>.</summary>
    public DrawingWay Way => presenter is GlPresenter ? DrawingWay.GraphicsCard : DrawingWay.Processor;
    /// <summary>Frames drawn so far.</summary>
    public int FramesDrawn { get; private set; }

    public bool FullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return (width, height);
        }
        set
        {
            if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0)
            {
                SDL_RestoreWindow(window);
                SDL_SyncWindow(window);
            }
            SDL_SetWindowSize(window, value.Width, value.Height);
            var room = Room();
            SDL_SetWindowPosition(window, room.x + (room.w - value.Width) / 2, room.y + (room.h - value.Height) / 2);
        }
    }

    public IReadOnlyList<(int Width, int Height)> Sizes
    {
        get
        {
            var room = Room();
            return [.. UsualSizes.Where(size => Holds(room, size))];
        }
    }

    public (int Width, int Height) FittingSize => FittingSizeOn(SDL_GetDisplayForWindow(window));

    public string Title { set => SDL_SetWindowTitle(window, value); }

    /// <summary>Opens a window, has the scene built, and runs it until the window is closed. Returns the program's exit code.</summary>
    public static int Run(WindowOptions options, Action<Window> build)
    {
        Fonts.Prepare();
        if (!StartVideo())
        {
            var why = Libraries.FaultOfDisplay is { } fault ? $"can't open a window here: {fault}" : $"needs a display, and there is none here ({SDL_GetError()}).";
            Tell(options.Title, $"{options.Title} {why}");
            return 1;
        }
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);          // without one the game has pointer and keys
        try
        {
            using var stage = new Stage();
            using var window = new Window(options, stage);
            using var interrupted = CloseOn(PosixSignal.SIGINT, stage);
            using var ended = CloseOn(PosixSignal.SIGTERM, stage);
            stage.Sound.OpenDevice();
            build(window);
            window.Loop();
            return 0;
        }
        finally
        {
            SDL_Quit();
        }
    }

    /// <summary>Says what is wrong where there is no window to say it in, and returns when the player has read it.</summary>
    public static void Tell(string title, string text)
    {
        Console.Error.WriteLine(text);
        try
        {
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
        }
        catch (DllNotFoundException) when (OperatingSystem.IsWindows())      // where nobody reads the console
        {
            ShowWindowsMessageBox(0, text, title, WindowsErrorSign);
        }
        catch (DllNotFoundException)
        {
        }
    }

    const uint WindowsErrorSign = 0x10;

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShowWindowsMessageBox(nint owner, string text, string title, uint kind);

    /// <summary>The terminal or the end of the session closes the window as the player does.</summary>
    static PosixSignalRegistration CloseOn(PosixSignal signal, Stage stage) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        stage.MainThread.Post(stage.Quit);
    });

    static readonly string[] LocaleVariables = ["LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>The language that the player has chosen for their system, as "de"; empty if it doesn't tell.</summary>
    public static string Locale
    {
        get
        {
            // Of these the library reads the last alone, though people set the others to have another language than their region's.
            if (OperatingSystem.IsLinux())
                return LocaleVariables.Select(Environment.GetEnvironmentVariable)
                    .FirstOrDefault(value => !string.IsNullOrEmpty(value))?.Split(':', '_', '.', '@')[0] ?? "";

            var locales = SDL_GetPreferredLocales(null);
            var first = locales != null && locales[0] != null ? PtrToStringUTF8(locales[0]->language) : null;
            SDL_free(locales);
            return first ?? "";
        }
    }

    public int GraphicsMemory => presenter.Memory;

    public bool OpenAddress(string address) => SDL_OpenURL(address);

    public void Dispose()
    {
        if (window == null)
            return;
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
        self.Free();
        presenter.Dispose();
        SDL_DestroyWindow(window);
        window = null;
    }

    internal static bool StartVideo()
    {
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);      // else the raster way runs through emulated GL
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    void Loop()
    {
        Stage.MainThread.Posted = WakeUp;
        var due = lastStep = lastPicture = clock.Elapsed.TotalSeconds;
        while (!Stage.Quitting)
        {
            foreach (var change in input.Read())
                Handle(change);
            Frame();
            due = Math.Max(due + FrameTime, lastStep);
            if (lastStep - lastPicture > Patience && Stage.Tweens.Count == 0 && !Stage.Input.StickPushed)
                Rest();
            if (due - clock.Elapsed.TotalSeconds is > 0 and var time)
                SDL_DelayNS((ulong)(time * 1e9));
        }
    }

    void Frame()
    {
        inFrame = true;
        var now = clock.Elapsed.TotalSeconds;
        Stage.Step((float)Math.Min(now - lastStep, LongestStep), now - lastStep);
        lastStep = now;
        FollowStage();
        if ((Stage.Changed || exposed) && !Unseen)
        {
            Present();
            exposed = false;
            FramesDrawn++;
            lastPicture = now;
        }
        inFrame = false;
    }

    /// <summary>
    /// Hears at once that the window has to be drawn. Windows keeps this thread for as long as the player moves or resizes the window, and
    /// then no frame comes but from here.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED)
            ((Window)GCHandle.FromIntPtr(self).Target!).Expose(held: e->window.data1 == 1);
        return true;
    }

    void Expose(bool held)
    {
        exposed |= !held;
        // The system asks more often than pictures are wanted.
        if (!held || inFrame || Stage.Quitting || clock.Elapsed.TotalSeconds - lastStep < FrameTime)
            return;
        resting = false;        // or a thread that wakes the window up would wait for the end of this frame
        FollowSize();
        Frame();
    }

    /// <summary>What changes meanwhile is drawn when the window comes back.</summary>
    bool Unseen => (SDL_GetWindowFlags(window)
        & (SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    void Present()
    {
        if (presenter.Present(exposed))
            return;
        Log.Warning("The graphics card has been lost. The processor draws from now on");
        presenter.Dispose();
        presenter = new RasterPresenter(window, Stage);
        presenter.Present(all: true);
    }

    /// <summary>Sleeps until something comes in, a delay is due, or it is time to look again.</summary>
    void Rest()
    {
        resting = true;
        var time = Math.Min(RestingTime, Stage.Delays.NextDue - Stage.Clock.Time);
        if (time > 0)
            input.Wait(time);
        resting = false;
    }

    /// <summary>Called from any thread that has something for the scene.</summary>
    void WakeUp()
    {
        if (!resting)
            return;
        var nudge = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&nudge);
    }

    void Handle(SDL_EventType change)
    {
        switch (change)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Stage.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                FollowSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Stage.AppFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Stage.AppFocus(false);
                break;
        }
    }

    /// <summary>Text input and the cursor are the system's; the stage says what it wants of them.</summary>
    void FollowStage()
    {
        var field = Stage.Events.Typing ? Stage.Events.Selected?.Get<InputField>() : null;
        if (typing != (field != null))
        {
            typing = field != null;
            if (typing)
                SDL_StartTextInput(window);
            else
                SDL_StopTextInput(window);
        }
        if (field != null)
        {
            var place = Stage.Screen.ToPixels(field.CaretPlace) / SDL_GetWindowPixelDensity(window);
            var area = new SDL_Rect { x = (int)place.X, y = (int)place.Y - 10, w = 1, h = 20 };
            SDL_SetTextInputArea(window, &area, 0);
        }
        if (cursorShown != Stage.Input.CursorVisible)
        {
            cursorShown = Stage.Input.CursorVisible;
            if (cursorShown)
                SDL_ShowCursor();
            else
                SDL_HideCursor();
        }
    }

    void FollowSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Stage.Screen.Pixels = new(width, height);
        Stage.Screen.Dpi = 96 * Math.Max(0.5f, SDL_GetWindowDisplayScale(window));
    }

    /// <summary>Where the picture may lie, so that the whole frame around it is seen too.</summary>
    SDL_Rect Room()
    {
        SDL_Rect area;
        SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &area);
        int top, left, bottom, right;
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);     // zeros where it isn't known
        return new() { x = area.x + left, y = area.y + top, w = area.w - left - right, h = area.h - top - bottom };
    }

    static bool Holds(SDL_Rect area, (int Width, int Height) size) => size.Width <= area.w && size.Height <= area.h;

    /// <summary>1280 x 720 as large as the display shows other programs, but never more than nine tenths of it.</summary>
    static (int Width, int Height) FittingSizeOn(SDL_DisplayID display)
    {
        SDL_Rect area;
        if (!SDL_GetDisplayUsableBounds(display, &area))
            return (1280, 720);
        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        scale = Math.Min(scale, 0.9f * Math.Min(area.w / 1280f, area.h / 720f));
        return ((int)(1280 * scale), (int)(720 * scale));
    }

    /// <summary>Asking for GL takes an eighth of a second, in vain where no card is.</summary>
    static bool MayHaveCard => !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidia0");

    static IPresenter Open(WindowOptions options, Stage stage, int width, int height, out SDL_Window* window)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (options.Way == DrawingWay.GraphicsCard || options.Way == DrawingWay.Ask && MayHaveCard)
        {
            GlPresenter.AskForBuffers();
            window = SDL_CreateWindow(options.Title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
            if (window != null && GlPresenter.TryCreate(window, stage, options.Way == DrawingWay.GraphicsCard) is { } gl)
            {
                SDL_ShowWindow(window);
                return gl;
            }
            if (window != null)
                SDL_DestroyWindow(window);
        }
        window = SDL_CreateWindow(options.Title, width, height, flags);
        if (window == null)
            throw new InvalidOperationException($"The window can't be opened: {SDL_GetError()}");
        return new RasterPresenter(window, stage);
    }

    void SetIcon(Picture picture)
    {
        if (window == null)
            return;
        const int size = 128;
        using var image = Rasters.Render(size, size, canvas => picture.Draw(canvas, SKRect.Create(size, size), new(0, 0, 1, 1)));
        using var pixels = new SKBitmap(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        var surface = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
