namespace Vineyard.Scene;

/// <summary>What a program can do with the window that its stage is in.</summary>
public interface IWindow
{
    bool FullScreen { get; set; }

    /// <summary>Width and height. They count again when the window leaves the full screen.</summary>
    (int Width, int Height) Size { get; set; }

    /// <summary>Usual sizes for which the display has room beside the system's own bars, the largest first.</summary>
    IReadOnlyList<(int Width, int Height)> Sizes { get; }

    /// <summary>The size with which the window opens when none is asked for.</summary>
    (int Width, int Height) FittingSize { get; }

    /// <summary>Megabytes of the graphics card; 0 where none draws, or its driver doesn't tell.</summary>
    int GraphicsMemory { get; }

    /// <summary>Shows a page in the system's browser. False where there is none.</summary>
    bool OpenAddress(string address);
}
