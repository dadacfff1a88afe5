namespace Vineyard.Client.Toolkit;

public static class Util
{
    public static T ParseEnum<T>(string text) where T : struct, Enum => Enum.Parse<T>(text);
}

/// <summary>Numbers for windows of tools, so that no two share one.</summary>
public static class RoutineGuiHelper
{
    static int last = 1339;

    public static int GetFreeWindowID() => Interlocked.Increment(ref last);
}
