using System.Runtime.InteropServices;

namespace Vineyard.Scene;

/// <summary>The native libraries: those beside the program, and what the system brings. A fault is told in the loader's own words.</summary>
public static class Libraries
{
    /// <summary>What is wrong with the first that can't be loaded. Null when all are there.</summary>
    public static string? Fault =>
        FaultOf("SDL3", typeof(SDL.SDL3)) ?? FaultOf("libSkiaSharp", typeof(SKCanvas)) ?? FaultOf("libHarfBuzzSharp", typeof(HarfBuzzSharp.Buffer))
        // Without this one the runtime ends the program at the first secret, and says so on the console alone.
        ?? (OperatingSystem.IsLinux() && FaultOf("libssl.so.1.1") != null ? FaultOf("libssl.so.3") : null);

    /// <summary>Why a display that is there can't be used.</summary>
    internal static string? FaultOfDisplay =>
        OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } ? FaultOf("libX11.so.6") ?? FaultOf("libXext.so.6") : null;

    static string? FaultOf(string name, Type? user = null)
    {
        try
        {
            _ = user == null ? NativeLibrary.Load(name) : NativeLibrary.Load(name, user.Assembly, null);
            return null;
        }
        catch (Exception e) when (e is DllNotFoundException or BadImageFormatException)
        {
            // A line for each place where it was looked for; the one that tells more is the reason.
            return e.Message.Split('\n', StringSplitOptions.RemoveEmptyEntries)[1..]
                .FirstOrDefault(line => !(line.Contains(name, StringComparison.Ordinal) && line.Contains("cannot open", StringComparison.Ordinal)))
                ?? $"{name} is missing or damaged";
        }
    }
}
