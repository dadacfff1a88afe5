using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vineyard.Client.Basics;

/// <summary>
/// The values of <see cref="PPrefs"/> and their file. Another running game may change it too, so each change is written into the file as it
/// stands. That happens on a thread of its own; what can't be written is kept, and tried again with the next change. Any thread may call.
/// </summary>
sealed class PreferenceFile
{
    /// <summary>The last write of each file, while it is under way. The next client may ask for a file that the one before still writes.</summary>
    static readonly ConcurrentDictionary<string, Task> Writing = new();

    readonly Lock gate = new();
    readonly string file;
    readonly List<Action<JsonObject>> unwritten = [];
    JsonObject values = [];
    bool due;

    static PreferenceFile() => AppDomain.CurrentDomain.ProcessExit += (_, _) => Array.ForEach([.. Writing.Values], Await);

    public PreferenceFile(string file)
    {
        this.file = file;
        Settle();
        try
        {
            var found = Read();
            (values, Known) = (found ?? [], true);
            if (found == null)
                Change(_ => { });       // sets it aside
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The preferences can't be read now, and stay as they are: {e.Message}");
            UserData.News.Enqueue(PatientFiles.IsInUse(e) ? Term("Errors/SettingsHeld") : Term("Errors/SettingsClosed", file));
        }
    }

    /// <summary>The file has been read. Until then the defaults serve.</summary>
    bool Known { get; set; }

    public T Read<T>(Func<JsonObject, T> from)
    {
        lock (gate)
            return from(values);
    }

    /// <param name="change">Happens twice: to what is in memory, and to what is in the file.</param>
    public void Change(Action<JsonObject> change)
    {
        lock (gate)
        {
            change(values);
            unwritten.Add(change);
        }
        Write();
    }

    /// <summary>Writes what hasn't been written.</summary>
    public void Write()
    {
        lock (gate)
        {
            if (due || unwritten.Count == 0)
                return;
            due = true;
        }
        // The computers may keep the thread pool busy for seconds.
        lock (Writing)
        {
            var last = Writing.GetValueOrDefault(file, Task.CompletedTask);
            var next = last.ContinueWith(_ => WriteNow(), CancellationToken.None, TaskContinuationOptions.LongRunning, TaskScheduler.Default);
            Writing[file] = next;
            next.ContinueWith(done => Writing.TryRemove(new(file, done)), TaskScheduler.Default);
        }
    }

    /// <summary>Returns when all that was asked for has been tried.</summary>
    public void Settle()
    {
        if (Writing.TryGetValue(file, out var asked))
            Await(asked);
    }

    static void Await(Task write) => ((IAsyncResult)write).AsyncWaitHandle.WaitOne();

    void WriteNow()
    {
        List<Action<JsonObject>> changes;
        lock (gate)
            (changes, due) = ([.. unwritten], false);
        try
        {
            using var alone = PatientFiles.Lock(file + ".lock");
            var stored = Read() ?? SetAside();
            changes.ForEach(change => change(stored));
            // The sign-in is among them.
            PatientFiles.Replace(file, JsonSerializer.SerializeToUtf8Bytes(stored), file + ".new", isPrivate: true);
            lock (gate)
            {
                unwritten.RemoveRange(0, changes.Count);
                if (!Known)
                {
                    unwritten.ForEach(change => change(stored));
                    (values, Known) = (stored, true);
                }
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Db.LogWarning($"The preferences can't be saved: {e.Message}");
            UserData.WriteFailed = true;
        }
    }

    /// <summary>The values, or null when the file is damaged.</summary>
    JsonObject? Read()
    {
        try
        {
            if (JsonNode.Parse(PatientFiles.ReadText(file)) is not JsonObject found)
                return null;
            // A key that stands twice, or half a letter, is found only when it is looked at.
            foreach (var (_, value) in found)
                _ = value?.ToString();
            return found;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return [];
        }
        catch (Exception e) when (e is JsonException or ArgumentException or InvalidOperationException)
        {
            return null;
        }
    }

    JsonObject SetAside()
    {
        File.Move(file, file + ".broken", overwrite: true);
        Db.LogError($"The preferences can't be read and start anew; the old ones are kept as {file}.broken");
        UserData.News.Enqueue(Term("Errors/SettingsBroken", file + ".broken"));
        return [];
    }
}
