namespace Vineyard.Client.Basics;

/// <summary>The player's own folder: settings, saves and caches. The variable VINEYARD_DATA names another one, for tests.</summary>
public static class UserData
{
    public static string Folder { get; } = Directory.CreateDirectory(
        Environment.GetEnvironmentVariable("VINEYARD_DATA") is { Length: > 0 } folder
            ? folder
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create), "Vineyard")).FullName;
}
