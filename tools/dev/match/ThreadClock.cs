using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vineyard.Dev;

/// <summary>The time that this thread has worked, so that other programs on the machine don't count. Where the system doesn't tell it, the wall's clock.</summary>
static class ThreadClock
{
    const int OfThisThread = 3;

    public static TimeSpan Now => OperatingSystem.IsLinux() && Read(OfThisThread, out var time) == 0
        ? TimeSpan.FromTicks(time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick)
        : Stopwatch.GetElapsedTime(0);

    readonly record struct Moment(nint Seconds, nint Nanoseconds);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int Read(int clock, out Moment time);
}
