namespace Vineyard.Client;

/// <summary>The values that a build of the client is set up with.</summary>
public static class ParameterHolder
{
    /// <summary>The base duration in seconds of what moves in the interface. The speed in the options sets it.</summary>
    public static float GUIMovementDuration { get; set; } = 0.35f;

    public static string Version { get; } = typeof(ParameterHolder).Assembly.GetName().Version!.ToString(3);
    public static DateTime BuildTime { get; } = File.GetLastWriteTime(typeof(ParameterHolder).Assembly.Location);
}
