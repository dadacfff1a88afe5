using System.Runtime.InteropServices;

namespace Vineyard.Scene;

/// <summary>
/// Has the C library of Linux give the memory of dropped pictures back to the system. Left alone it keeps it for each thread that has drawn:
/// 180 MB after two games.
/// </summary>
static unsafe class Allocator
{
    const int MapThreshold = -3, MostArenas = -8;

    public static void GiveBackLargeBlocks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var library)) return;
        if (!NativeLibrary.TryGetExport(library, "mallopt", out var address)) return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(MapThreshold, 128 << 10);
        set(MostArenas, 2);
    }
}
