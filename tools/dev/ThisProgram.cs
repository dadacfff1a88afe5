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
}
