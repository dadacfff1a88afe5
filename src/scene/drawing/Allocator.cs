using System.Runtime.InteropServices;

namespace Vineyard.Scene;

/// <summary>Returns memory to the system. Left alone, the runtime and the C library of Linux keep most of what they have had once.</summary>
public static unsafe class Allocator
{
    const int MapThreshold = -3, MostArenas = -8;
    /// <summary>In bytes. Smaller pictures lie among things that come and go, and each that is dropped leaves a hole there.</summary>
    const int LargeBlock = 8 << 10;

    /// <summary>Stops all threads for some frames: for a moment in which nothing moves.</summary>
    public static void GiveBackWhatIsFree()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (OfTheLibrary("malloc_trim") is { } trim)
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    /// <summary>From now on. The memory of dropped pictures would stay with each thread that has drawn: 180 MB after two games.</summary>
    internal static void GiveBackLargeBlocks()
    {
        if (OfTheLibrary("mallopt") is not { } address)
            return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(MapThreshold, LargeBlock);
        set(MostArenas, 2);
    }

    static nint? OfTheLibrary(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, function, out var address)
            ? address
            : null;
}
