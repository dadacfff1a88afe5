namespace Vineyard.Scene;

/// <summary>How the host fails: on every error that any thread logs, and on every text, picture or sound that is missing.</summary>
public sealed partial class Headless
{
    readonly List<LogEntry> errors = [];
    readonly List<string> expected = [];
    int judged;

    /// <summary>An error ends the test with the next step, or when the host ends. Whoever switches this off has to read <see cref="Errors"/>.</summary>
    public bool ThrowsErrors { get; set; } = true;

    /// <summary>What was logged as an error or as missing, expected or not.</summary>
    public IReadOnlyList<LogEntry> Errors
    {
        get
        {
            lock (errors)
                return [.. errors];
        }
    }

    /// <summary>Errors with these words in them are meant to come. It is a failure when none does.</summary>
    public Headless Expect(string words)
    {
        expected.Add(words);
        return this;
    }

    void Listen()
    {
        Log.ForgetMissing();
        Log.ToConsole = false;
        Log.Written += Remember;
    }

    void StopListening()
    {
        Log.Written -= Remember;
        Log.ToConsole = true;
    }

    void Remember(LogEntry entry)
    {
        if (entry.Level != LogLevel.Error && !entry.IsMissing)
            return;
        lock (errors)
            errors.Add(entry);
    }

    void ThrowErrors()
    {
        List<LogEntry> unexpected;
        lock (errors)
        {
            if (judged == errors.Count)
                return;
            unexpected = [.. errors[judged..].Where(error => !expected.Any(words => Says(error, words)))];
            judged = errors.Count;
        }
        if (ThrowsErrors && unexpected is [var first, ..])
            throw new InvalidOperationException(string.Join('\n', unexpected.Select(error => $"{error.Context}: {error.Text}").Distinct()), first.Exception);
    }

    void ThrowUnmetExpectations()
    {
        if (expected.FirstOrDefault(words => !Errors.Any(error => Says(error, words))) is { } unmet)
            throw new InvalidOperationException($"No error has said \"{unmet}\"");
    }

    static bool Says(LogEntry error, string words) => error.Text.Contains(words, StringComparison.Ordinal);
}
