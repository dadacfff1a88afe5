using System.Diagnostics;

namespace Vineyard.Client.Basics;

/// <summary>
/// The player's files are shared: a virus scanner, a backup or a second game may hold one for a moment. What is asked for here is tried
/// again for a second before it fails. Any thread may call.
/// </summary>
public static class PatientFiles
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(1), Pause = TimeSpan.FromMilliseconds(20);

    /// <summary>Another program holds the file. It is neither damaged nor out of reach for good.</summary>
    public static bool IsInUse(Exception e) => e is IOException
        && (OperatingSystem.IsWindows() ? (e.HResult & 0xFFFF) is 32 or 33 : e.HResult == (OperatingSystem.IsMacOS() ? 35 : 11));

    public static T Try<T>(Func<T> onTheDisk)
    {
        for (var since = Stopwatch.StartNew(); ; Thread.Sleep(Pause))
        {
            try
            {
                return onTheDisk();
            }
            // Windows also denies access to a file that is about to go.
            catch (Exception e) when (since.Elapsed < Patience && (IsInUse(e) || OperatingSystem.IsWindows() && e is UnauthorizedAccessException))
            {
            }
        }
    }

    public static string ReadText(string file) => Try(() => File.ReadAllText(file));

    /// <summary>A file that there isn't is as good as deleted.</summary>
    public static void Delete(string file) => Try(() =>
    {
        if (File.Exists(file))
            File.Delete(file);
        return true;
    });

    /// <summary>Replaces a file in one step. Whenever the program or the power fails, it is either the old or the new one.</summary>
    /// <param name="draft">Is written first. It lies on the same disk.</param>
    /// <param name="isPrivate">Nobody but the player may read it.</param>
    public static void Replace(string file, ReadOnlyMemory<byte> content, string draft, bool isPrivate = false)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        Try(() =>
        {
            using var written = new FileStream(draft, options);
            written.Write(content.Span);
            written.Flush(flushToDisk: true);
            return true;
        });
        Try(() =>
        {
            Move(draft, file);
            return true;
        });
    }

    /// <summary>Keeps all others who ask for the same from going on, in this game and in any other, until it is disposed.</summary>
    public static IDisposable Lock(string file) =>
        Try(() => new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));

    static void Move(string draft, string file)
    {
        try
        {
            File.Move(draft, file, overwrite: true);
        }
        catch (UnauthorizedAccessException) when (OperatingSystem.IsWindows() && File.Exists(file))
        {
            // Windows denies access whatever the reason is. Opening the file tells whether somebody holds it.
            using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
                throw;
        }
    }
}
