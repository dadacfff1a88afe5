/*
 * Shows the stage of a headless host in a window while something else steps that host. Show hangs
 * on the host's Stepped event, so each step polls the window's events, presents what changed and
 * then holds the step back to real time.
 */
using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Vineyard.Scene;

/// <summary>A window in which to watch a scene that a script plays, at the pace of its clock. Closing it ends the process.</summary>
public sealed unsafe class Viewer : IDisposable
{
    readonly Headless host;
    readonly SDL_Window* window;
    readonly RasterPresenter presenter;
    readonly Stopwatch frame = Stopwatch.StartNew();
    (int Width, int Height) size;

    public Viewer(string title, Headless host)
    {
        (this.host, size) = (host, host.Size);
        if (!Window.StartVideo())
            throw new InvalidOperationException($"There is no display ({SDL_GetError()})");
        window = SDL_CreateWindow(title, size.Width, size.Height, 0);
        presenter = new(window, host.Stage);
        host.Stepped += Show;
    }

    public void Dispose()
    {
        // Unhooked first, or a later step would present to a window that is gone.
        host.Stepped -= Show;
        presenter.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    void Show()
    {
        var all = size != host.Size;
        if (all)
        {
            size = host.Size;
            SDL_SetWindowSize(window, size.Width, size.Height);
            SDL_SyncWindow(window);
        }
        for (SDL_Event change; SDL_PollEvent(&change);)
        {
            if (change.Type == SDL_EventType.SDL_EVENT_QUIT)
                Environment.Exit(1);
            all |= change.Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED;
        }
        if (host.Stage.Changed || all)
            presenter.Present(all);
        // With a Delta of 0.02 s and 5 ms already spent it sleeps 15 ms; a frame that took longer
        // doesn't sleep, and its lag isn't made up later.
        if (TimeSpan.FromSeconds(host.Stage.Clock.Delta) - frame.Elapsed is { Ticks: > 0 } rest)
            Thread.Sleep(rest);
        frame.Restart();
    }
}
