using korvo.BaseLogic;

namespace Vineyard.Client.Basics;

/// <summary>The client's one door to the log, for any thread. It also hears the scene, and keeps the newest entries for a bug report.</summary>
public static class Db
{
    const int Limit = 250;

    static readonly PerClient<Journal> Mine = new(() => new());

    static Db() => Scene.Log.WrittenByAny += entry => Mine.Value.Record(entry);

    /// <summary>A copy of the newest entries, oldest first. What came several times in a row is one entry.</summary>
    public static List<ConsoleLogEntry> Entries => Mine.Value.Entries;

    /// <summary>Only a debug build writes these.</summary>
    public static void Log(string text, object? caller = null)
    {
        if (ParameterHolder.Instance.DebugLog)
            Scene.Log.Info(Signed(text, caller));
    }

    /// <summary>What a report from any build should tell.</summary>
    public static void LogAlways(string text) => Scene.Log.Info(text);

    public static void LogWarning(string text, object? caller = null) => Scene.Log.Warning(Signed(text, caller));

    public static void LogError(string text, object? caller = null) => Scene.Log.Error(Signed(text, caller));

    /// <inheritdoc cref="Scene.Log.Failure"/>
    public static void LogFailure(string text) => Scene.Log.Failure(text);

    /// <inheritdoc cref="Scene.Log.Missing"/>
    public static void LogMissing(string text) => Scene.Log.Missing(text);

    /// <summary>Never throws: it is called where something has gone wrong already.</summary>
    public static void LogException(string text, Exception? exception, object? caller = null)
    {
        try
        {
            Scene.Log.Error(Signed(text, caller) + Environment.NewLine + exception);
            if (exception != null)
                Scene.Log.Error(exception);
        }
        catch (Exception failure)
        {
            Console.Error.WriteLine($"{text} (and logging it failed: {failure.GetType().Name})");
        }
    }

    /// <summary>From now on the log is also written to a folder, and so is an exception that nobody catches.</summary>
    public static void KeepIn(string folder)
    {
        var kept = new LogFile(folder);
        kept.Append($"Version {ParameterHolder.Version}{ParameterHolder.Commit} on {Environment.OSVersion}");
        Mine.Value.File = kept;
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => kept.WriteCrash(crash.ExceptionObject, Entries);
        TaskScheduler.UnobservedTaskException += (_, lost) => LogException("A task has failed, and nobody was waiting for it", lost.Exception);
    }

    static string Signed(string text, object? caller) => caller == null ? text : $"Object: {caller.GetType().FullName}: {text}";

    sealed class Journal
    {
        readonly LogRingBuffer<ConsoleLogEntry> newest = new(Limit);
        readonly Lock gate = new();
        ConsoleLogEntry? lastEntry;
        string lastType = "";
        int lastEntryCount;

        public LogFile? File
        {
            private get;
            set
            {
                lock (gate)
                    field = value;
            }
        }

        public List<ConsoleLogEntry> Entries
        {
            get
            {
                lock (gate)
                    return newest.ToList();
            }
        }

        public void Record(LogEntry entry)
        {
            var trace = entry.Exception?.StackTrace ?? "";
            lock (gate)
            {
                if (lastEntry?.Condition == entry.Text && lastEntry.Trace == trace)
                {
                    lastEntry.Type = $"{lastType} (repeated {++lastEntryCount} times until {DateTime.Now:G})";
                    return;
                }
                if (lastEntryCount > 1)
                    File?.Append(lastEntry!.Type!);
                lastType = entry.Exception != null ? "Exception" : entry.Level == LogLevel.Info ? "Log" : entry.Level.ToString();
                lastEntry = new() { Time = DateTime.UtcNow, Condition = entry.Text, Trace = trace, Type = lastType };
                lastEntryCount = 1;
                newest.Enqueue(lastEntry);
                File?.Append($"{lastType}: {entry}");
            }
        }
    }
}
