namespace Vineyard.Scene;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the program's log. The context is the element or component it speaks of.</summary>
public sealed record LogEntry(LogLevel Level, string Text, Exception? Exception = null, object? Context = null);

/// <summary>Where the scene layer and what stands on it report. Without a listener, warnings and errors go to the console.</summary>
public static class Log
{
    /// <summary>Raised on the thread that writes.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string text, object? context = null) => Write(new(LogLevel.Info, text, null, context));
    public static void Warning(string text, object? context = null) => Write(new(LogLevel.Warning, text, null, context));
    public static void Error(string text, object? context = null) => Write(new(LogLevel.Error, text, null, context));
    public static void Error(Exception exception, object? context = null) =>
        Write(new(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", exception, context));

    static void Write(LogEntry entry)
    {
        if (Written is { } listeners)
            listeners(entry);
        else if (entry.Level != LogLevel.Info)
            Console.Error.WriteLine(entry.Exception?.ToString() ?? entry.Text);
    }
}
