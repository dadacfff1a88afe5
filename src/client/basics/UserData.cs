using System.Collections.Concurrent;

namespace Vineyard.Client.Basics;

/// <summary>The player's own folder: settings, saves and caches. The variable VINEYARD_DATA names another one for the program.</summary>
public static class UserData
{
    static readonly PerClient<string> Chosen = new(Choose);
    static readonly PerClient<bool> Failed = new(() => false);
    static readonly PerClient<ConcurrentQueue<Words>> Untold = new(() => []);

    public static string Folder => Chosen.Value;

    /// <summary>Something could not be written to it. Whoever fails says so here, and the player is told once.</summary>
    public static bool WriteFailed { get => Failed.Value; set => Failed.Value = value; }

    /// <summary>What the player has to hear about these files. The menu tells it as soon as it stands. Any thread may add.</summary>
    public static ConcurrentQueue<Words> News => Untold.Value;

    static string Choose()
    {
        var folder = Path.GetFullPath((ClientLife.Folder ?? Environment.GetEnvironmentVariable("VINEYARD_DATA")) is { Length: > 0 } named
            ? named
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vineyard"));
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            WriteFailed = true;
        }
        return folder;
    }
}
