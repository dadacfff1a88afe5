using Newtonsoft.Json;

namespace Vineyard.Server;

/// <summary>
/// Bug reports, packed as they came: a folder for each account, with its newest ones. A file's name ends in the report's id.
/// They have their share of the disk, and games come first.
/// </summary>
sealed class BugReports
{
    /// <summary>In bytes, packed or not.</summary>
    public const int Largest = 4 << 20;

    const int Kept = 20, LargestFolder = 10 << 20, Uploads = 5;
    const string Unfinished = ".part";

    static readonly TimeSpan LongestUpload = TimeSpan.FromMinutes(5);

    readonly Settings settings;
    readonly Allowances allowances;
    readonly TimeProvider time;
    readonly DirectoryInfo folder;
    readonly Lock gate = new();
    long size;

    public BugReports(Settings settings, Allowances allowances, TimeProvider time)
    {
        (this.settings, this.allowances, this.time) = (settings, allowances, time);
        folder = Directory.CreateDirectory(Path.Combine(settings.Data, "reports"));
        foreach (var file in folder.GetFiles("*" + Unfinished))
            file.Delete();
        size = Size(folder);
    }

    /// <summary>Gives the number of bytes that arrived.</summary>
    public async Task<int> Receive(Guid sender, IAsyncEnumerable<byte[]> blocks)
    {
        var (part, arrived) = (Path.Combine(folder.FullName, Guid.NewGuid() + Unfinished), 0L);
        var refusal =
            !allowances.Take(sender.ToString(), "reports", Uploads, TimeSpan.FromHours(1)) ? CallFilter.TooMuch
            : new DriveInfo(folder.FullName).AvailableFreeSpace < (long)settings.FreeMegabytes << 20 ? "The server has no room for reports at the moment."
            : null;
        try
        {
            // Read to the end even when it isn't wanted: a failure in mid-upload would close the connection. Only who never ends has earned that.
            using var patience = new CancellationTokenSource(LongestUpload, time);
            await using (var file = PrivateFile.Create(part))
                await foreach (var block in blocks.WithCancellation(patience.Token))
                    if ((arrived += block?.Length ?? 0) <= Largest && refusal == null)
                        await file.WriteAsync(block, patience.Token);

            if (refusal != null)
                allowances.Carried(sender, arrived);
            Refusal.Unless(refusal == null, refusal!);
            Refusal.Unless(arrived <= Largest, "The report is too large.");
            Check(part);
            Keep(sender, part);
            return (int)arrived;
        }
        catch (OperationCanceledException)
        {
            throw new Refusal("The report has not arrived as a whole.");
        }
        finally
        {
            File.Delete(part);
        }
    }

    /// <summary>The local game that came with a report, as JSON.</summary>
    public string GameOf(Guid id)
    {
        var file = folder.EnumerateFiles($"*-{id}.*", SearchOption.AllDirectories).FirstOrDefault() ?? throw new Refusal("There is no such report.");
        try
        {
            return ZipHelper.UnzipText(ReadGame(Text(file)) ?? throw new Refusal("The report came without a game."), Largest);
        }
        catch (Exception exception) when (exception is InvalidDataException or JsonException)
        {
            throw new Refusal("The report's game can't be read.");
        }
    }

    public void Forget(Guid sender)
    {
        lock (gate)
        {
            var own = FolderOf(sender);
            if (!own.Exists)
                return;
            size -= Size(own);
            own.Delete(recursive: true);
        }
    }

    /// <summary>Only its lengths: whoever reads the report finds out whether the rest is sound.</summary>
    static void Check(string part)
    {
        try
        {
            using var file = File.OpenRead(part);
            var start = new byte[ZipHelper.HeaderSize];
            ZipHelper.CheckLengths(start.AsSpan(0, file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false)), file.Length, Largest);
        }
        catch (InvalidDataException)
        {
            throw new Refusal("The request can't be read.");
        }
    }

    void Keep(Guid sender, string part)
    {
        lock (gate)
        {
            var own = FolderOf(sender);
            own.Create();
            var report = new FileInfo(Path.Combine(own.FullName, $"{time.GetUtcNow():yyyy-MM-dd-HHmmss}-{Guid.NewGuid()}.report"));
            File.Move(part, report.FullName);
            size += report.Length;
            for (var files = Oldest(own); files.Count > Kept || files.Sum(file => file.Length) > LargestFolder; files.RemoveAt(0))
                Drop(files[0]);
            MakeRoom();
        }
    }

    /// <summary>Whoever has filled the most loses the oldest reports first.</summary>
    void MakeRoom()
    {
        var most = (long)settings.ReportMegabytes << 20;
        if (size <= most)
            return;

        var folders = new PriorityQueue<List<FileInfo>, long>(folder.GetDirectories().Select(own => (Oldest(own), -Size(own))));
        while (size > most * 9 / 10 && folders.TryDequeue(out var files, out var filled))
        {
            filled += files[0].Length;
            Drop(files[0]);
            files.RemoveAt(0);
            if (files.Count > 0)
                folders.Enqueue(files, filled);
        }
    }

    void Drop(FileInfo report)
    {
        size -= report.Length;
        report.Delete();
    }

    DirectoryInfo FolderOf(Guid sender) => new(Path.Combine(folder.FullName, sender.ToString()));

    static List<FileInfo> Oldest(DirectoryInfo folder) => [.. folder.GetFiles().OrderBy(file => file.LastWriteTimeUtc)];

    static long Size(DirectoryInfo folder) => folder.EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);

    // Reports once were kept unpacked.
    static string Text(FileInfo report) =>
        report.Extension == ".json" ? File.ReadAllText(report.FullName) : ZipHelper.UnzipText(File.ReadAllBytes(report.FullName), Largest);

    /// <summary>The rest of a report may be anything, so it isn't made into objects.</summary>
    static byte[]? ReadGame(string report)
    {
        using var reader = new JsonTextReader(new StringReader(report));
        while (reader.Read())
            if (reader is { Depth: 1, TokenType: JsonToken.PropertyName, Value: nameof(ReportBugSignal.ZippedJsonLocalGame) })
                return reader.ReadAsBytes();
        return null;
    }
}
