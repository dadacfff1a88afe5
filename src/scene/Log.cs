using System.Collections.Concurrent;

namespace Vineyard.Scene;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the program's log. The context is the element or component it speaks of.</summary>
public sealed record LogEntry(LogLevel Level, string Text, Exception? Exception = null, object? Context = null)
{
    /// <summary>It tells of a text, picture or sound that isn't there. The player can go on without it; a test can't.</summary>
    public bool IsMissing { get; init; }

    /// <summary>Something outside has failed, such as the network. That is no error of the program, but a developer looks for it among those.</summary>
    public bool IsFailure { get; init; }

    public override string ToString() => (Context == null ? "" : $"{Context}: ") + (Exception?.ToString() ?? Text);
}

/// <summary>Where the scene layer and what stands on it report. Warnings and errors also go to the console, unless a test's host hears them.</summary>
public static class Log
{
    static readonly PerClient<ConcurrentDictionary<string, bool>> Missed = new(() => new());
    static readonly PerClient<Own> Mine = new(() => new());

    /// <summary>Raised for what this client writes, on the thread that writes.</summary>
    public static event Action<LogEntry>? Written { add => Mine.Value.Written += value; remove => Mine.Value.Written -= value; }
    /// <summary>Raised for what any client writes, in its flow of execution.</summary>
    public static event Action<LogEntry>? WrittenByAny;

    internal static bool ToConsole { get => Mine.Value.ToConsole; set => Mine.Value.ToConsole = value; }

    public static void Info(string text, object? context = null) => Write(new(LogLevel.Info, text, null, context));
    public static void Warning(string text, object? context = null) => Write(new(LogLevel.Warning, text, null, context));
    public static void Error(string text, object? context = null) => Write(new(LogLevel.Error, text, null, context));
    public static void Error(Exception exception, object? context = null) =>
        Write(new(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}", exception, context));

    /// <summary>Warns that something outside has failed.</summary>
    public static void Failure(string text) => Write(new(LogLevel.Warning, text) { IsFailure = true });

    /// <summary>Warns of a text, picture or sound that isn't there, once for each.</summary>
    public static void Missing(string text)
    {
        if (Missed.Value.TryAdd(text, true))
            Write(new(LogLevel.Warning, text) { IsMissing = true });
    }

    internal static void ForgetMissing() => Missed.Value.Clear();

    static void Write(LogEntry entry)
    {
        WrittenByAny?.Invoke(entry);
        Mine.Value.Tell(entry);
        if (ToConsole && entry.Level != LogLevel.Info)
            Console.Error.WriteLine(entry);
    }

    sealed class Own
    {
        public event Action<LogEntry>? Written;
        public bool ToConsole { get; set; } = true;
        public void Tell(LogEntry entry) => Written?.Invoke(entry);
    }
}
