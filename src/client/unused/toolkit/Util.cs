using System.Runtime.CompilerServices;

namespace Vineyard.Client.Toolkit;

public static class Util
{
    public static T ParseEnum<T>(string text) where T : struct, Enum => Enum.Parse<T>(text);
}

/// <summary>Numbers for windows of tools, so that no two share one.</summary>
public static class RoutineGuiHelper
{
    static readonly PerClient<StrongBox<int>> Last = new(() => new(1339));

    public static int GetFreeWindowID() => Interlocked.Increment(ref Last.Value.Value);
}
