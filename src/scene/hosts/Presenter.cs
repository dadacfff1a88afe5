using SDL;
using static SDL.SDL3;

namespace Vineyard.Scene;

/// <summary>Draws a stage into a window.</summary>
interface IPresenter : IDisposable
{
    /// <summary>Megabytes of graphics memory, as far as it is known.</summary>
    int Memory { get; }

    /// <param name="all">The window has lost its picture.</param>
    /// <returns>Whether this way still works.</returns>
    bool Present(bool all);
}

/// <summary>Draws with the processor, straight into the window's memory.</summary>
sealed unsafe class RasterPresenter(SDL_Window* window, Stage stage) : IPresenter
{
    readonly Renderer renderer = new(stage) { Hurries = true };
    SKBitmap? bitmap;
    nint memory;

    public int Memory => 0;

    public bool Present(bool all)
    {
        var surface = SDL_GetWindowSurface(window);         // another one after each change of size
        if (surface == null)
            return true;
        var info = new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        var direct = surface->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        if (!direct && bitmap?.Info != info)
        {
            bitmap?.Dispose();
            bitmap = new(info);
        }
        all |= memory != surface->pixels;
        memory = surface->pixels;

        IReadOnlyList<SKRectI> areas;
        using (var target = direct ? SKSurface.Create(info, surface->pixels, surface->pitch) : SKSurface.Create(info, bitmap!.GetPixels(), bitmap.RowBytes))
            areas = renderer.Draw(target, all);
        if (!direct)
        {
            var copy = SDL_CreateSurfaceFrom(info.Width, info.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, bitmap!.GetPixels(), bitmap.RowBytes);
            SDL_BlitSurface(copy, null, surface, null);
            SDL_DestroySurface(copy);
        }
        Span<SDL_Rect> changed = stackalloc SDL_Rect[areas.Count];
        for (var i = 0; i < areas.Count; i++)
            changed[i] = new() { x = areas[i].Left, y = areas[i].Top, w = areas[i].Width, h = areas[i].Height };
        fixed (SDL_Rect* first = changed)
            SDL_UpdateWindowSurfaceRects(window, first, changed.Length);
        return true;
    }

    public void Dispose() => bitmap?.Dispose();
}

/// <summary>Draws with the graphics card.</summary>
sealed unsafe class GlPresenter : IPresenter
{
    const uint Renderer = 0x1F01, Rgba8 = 0x8058, ContextLost = 0x0507, VideoMemory = 0x8187;
    const int StencilBits = 8;

    /// <summary>The first gives the whole memory, the second what is free of it: at the start nearly all.</summary>
    static readonly uint[] MemoryInKilobytes = [0x9047, 0x87FC];

    static readonly string[] EmulatedCards =
    [
        "llvmpipe", "softpipe", "swrast",
        "Microsoft Basic Render Driver", "GDI Generic",
        "Apple Software Renderer",
    ];

    readonly SDL_Window* window;
    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    readonly delegate* unmanaged<uint> getError = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetError");
    readonly Renderer renderer;
    SKSurface? surface;
    (int Width, int Height) size;

    GlPresenter(SDL_Window* window, SDL_GLContextState* gl, GRContext context, Stage stage)
    {
        renderer = new(stage) { Hurries = true };
        this.window = window;
        this.gl = gl;
        this.context = context;
        Memory = AskForMemory();
    }

    public int Memory { get; }

    /// <summary>Comes before the window is made. Cuts that aren't rectangles need a stencil.</summary>
    public static void AskForBuffers()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
    }

    /// <summary>Nothing when the window has no GL. One that the processor emulates takes all its cores, so it is taken only when asked for.</summary>
    public static GlPresenter? TryCreate(SDL_Window* window, Stage stage, bool mayBeEmulated)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl == null)
            return null;
        if ((mayBeEmulated || !IsEmulated()) && GRGlInterface.Create() is { } functions && GRContext.CreateGl(functions) is { } context)
        {
            SDL_GL_SetSwapInterval(1);
            return new(window, gl, context, stage);
        }
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public bool Present(bool all)
    {
        if (context.IsAbandoned || SDL_GL_GetCurrentContext() != gl)
            return Lost();
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (surface == null || size != (width, height))
        {
            surface?.Dispose();
            size = (width, height);
            int stencilBits;
            SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, &stencilBits);
            using var target = new GRBackendRenderTarget(width, height, 0, stencilBits >= StencilBits ? StencilBits : 0, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        if (surface == null)
            return width * height == 0 || Lost();
        renderer.Draw(surface, all: true);       // the buffers take turns: this one holds an older frame
        context.Flush();
        return SDL_GL_SwapWindow(window) && (getError == null || getError() != ContextLost) || Lost();
    }

    public void Dispose()
    {
        surface?.Dispose();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }

    // From here on nothing may be asked of the card, not even to clear up.
    bool Lost()
    {
        context.AbandonContext();
        return false;
    }

    /// <summary>Each family of drivers has a question of its own, and leaves the answer to another's alone.</summary>
    int AskForMemory()
    {
        var getInteger = (delegate* unmanaged<uint, int*, void>)SDL_GL_GetProcAddress("glGetIntegerv");
        var queryRenderer = (delegate* unmanaged<uint, int*, int>)SDL_GL_GetProcAddress("glXQueryCurrentRendererIntegerMESA");
        var answer = stackalloc int[4];
        if (queryRenderer != null && queryRenderer(VideoMemory, answer) != 0)
            return answer[0];
        foreach (var question in getInteger == null ? [] : MemoryInKilobytes)
        {
            getInteger(question, answer);
            if (getError != null)
                getError();
            if (answer[0] > 0)
                return answer[0] >> 10;
        }
        return 0;
    }

    static bool IsEmulated()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        if (getString == null)
            return true;
        var name = System.Runtime.InteropServices.Marshal.PtrToStringUTF8((nint)getString(Renderer)) ?? "";
        return EmulatedCards.Any(card => name.Contains(card, StringComparison.Ordinal));
    }
}
