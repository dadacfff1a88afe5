using System.Diagnostics;

namespace Vineyard.Dev;

static class ThisProgram
{
    /// <summary>How to start the developers' program once more, whether it runs by its own launcher or under dotnet.</summary>
    public static ProcessStartInfo With(params IEnumerable<string> args)
    {
        string[] program = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(ThisProgram).Assembly.Location] : [];
        return new(Environment.ProcessPath!, [.. program, .. args]);
    }

    /// <summary>For one of many that share the machine, and don't live long enough to gain from profiling themselves.</summary>
    public static ProcessStartInfo Frugal(this ProcessStartInfo start)
    {
        foreach (var setting in (string[])["gcServer", "TieredPGO", "ThreadPool_UnfairSemaphoreSpinLimit"])
            start.Environment["DOTNET_" + setting] = "0";
        return start;
    }
}
