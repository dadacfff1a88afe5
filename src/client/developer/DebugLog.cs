using System.Globalization;

namespace Vineyard.Client.Developer;

/// <param name="Trace">All that follows the first line.</param>
public sealed record DebugLine(long Number, string Text, string Trace, bool IsError);

/// <summary>The newest lines of the log, from any thread, kept for the console. Of the warnings, only failures outside.</summary>
public sealed class DebugLog : Component
{
    public const int MaxEntryCount = 100;

    readonly Queue<DebugLine> lines = [];
    readonly Lock gate = new();
    long count;

    public List<DebugLine> Since(long number)
    {
        lock (gate)
            return number == count ? [] : [.. lines.Where(line => line.Number > number)];
    }

    protected override void Wake() => Log.Written += Keep;
    protected override void OnDestroy() => Log.Written -= Keep;

    void Keep(LogEntry entry)
    {
        if (entry is { Level: LogLevel.Warning, IsFailure: false })
            return;
        var parts = entry.Text.Split('\n', 2, StringSplitOptions.TrimEntries);
        var text = DateTime.Now.ToString("[HH:mm:ss] ", CultureInfo.InvariantCulture) + parts[0];
        var trace = $"{parts.ElementAtOrDefault(1)}\n{entry.Exception?.StackTrace}".Trim();
        lock (gate)
        {
            lines.Enqueue(new(++count, text, trace, entry.Level != LogLevel.Info));
            if (lines.Count > MaxEntryCount)
                lines.Dequeue();
        }
    }
}
