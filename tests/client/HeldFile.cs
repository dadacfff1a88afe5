namespace Vineyard.Client.Tests;

/// <summary>Opens a file as a backup or a virus scanner may: nobody else can read or replace it.</summary>
static class HeldFile
{
    public static IDisposable Open(string file) => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    /// <summary>Lets go by itself after a moment.</summary>
    public static void OpenBriefly(string file)
    {
        var held = Open(file);
        Task.Delay(200).ContinueWith(_ => held.Dispose());
    }
}
