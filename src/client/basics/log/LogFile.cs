using korvo.BaseLogic;

namespace Vineyard.Client.Basics;

/// <summary>The log on the disk: a file that is set aside when it is full, the one before it, and the last crash.</summary>
sealed class LogFile(string folder, int limit = 512 * 1024)
{
    const int LongestEntry = 16 * 1024;

    readonly string current = Path.Combine(folder, "vineyard.log"), previous = Path.Combine(folder, "vineyard.old.log");

    public void Append(string text) => Try(() =>
    {
        if (new FileInfo(current) is { Exists: true } info && info.Length >= limit)
            File.Move(current, previous, overwrite: true);
        File.AppendAllText(current, Line(DateTime.UtcNow, text));
    });

    /// <summary>What ended the program, and what was logged before, newest first.</summary>
    public void WriteCrash(object exception, IEnumerable<ConsoleLogEntry> before)
    {
        Append($"Crash: {exception}");
        var report = Line(DateTime.UtcNow, $"Version {ParameterHolder.Version}{ParameterHolder.Commit}: {exception}")
            + string.Concat(before.Reverse().Select(entry => Line(entry.Time, $"{entry.Type}: {entry.Condition}")));
        Try(() => File.WriteAllText(Path.Combine(folder, "crash.log"), Cut(report, limit)));
    }

    static string Line(DateTime time, string text) => $"{time:u} {Cut(text, LongestEntry)}{Environment.NewLine}";

    static string Cut(string text, int length) => text.Length <= length ? text : text[..(char.IsHighSurrogate(text[length - 1]) ? length - 1 : length)];

    static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Console.Error.WriteLine($"The log can't be written: {e.Message}");
        }
    }
}
