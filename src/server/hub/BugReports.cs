namespace Vineyard.Server;

/// <summary>Bug reports as JSON files: a folder for each account, with its newest ones. A file's name ends in the report's id.</summary>
sealed class BugReports(Settings settings, TimeProvider time)
{
    const int Kept = 20;

    string Folder => Path.Combine(settings.Data, "reports");

    /// <summary>Gives the number of bytes that arrived.</summary>
    public async Task<int> Receive(Guid sender, IAsyncEnumerable<byte[]> blocks)
    {
        // Read to the end even when it is too much: a failure in mid-upload would close the connection.
        using var packed = new MemoryStream();
        var size = 0L;
        await foreach (var block in blocks)
            if ((size += block?.Length ?? 0) <= CallFilter.LargestSignal)
                packed.Write(block);
        Refusal.Unless(size <= CallFilter.LargestSignal, "The report is too large.");

        var report = CallFilter.Unpack(packed.ToArray(), typeof(ReportBugSignal));
        var folder = Directory.CreateDirectory(FolderOf(sender));
        var name = $"{time.GetUtcNow():yyyy-MM-dd-HHmmss}-{Guid.NewGuid()}.json";
        await File.WriteAllTextAsync(Path.Combine(folder.FullName, name), JsonHelper.SerializePretty(report));
        foreach (var old in folder.GetFiles().OrderByDescending(file => file.LastWriteTimeUtc).Skip(Kept))
            old.Delete();
        return (int)size;
    }

    /// <summary>The local game that came with a report, as JSON.</summary>
    public string GameOf(Guid id)
    {
        var file = Directory.Exists(Folder) ? Directory.EnumerateFiles(Folder, $"*-{id}.json", SearchOption.AllDirectories).FirstOrDefault() : null;
        var report = JsonHelper.Deserialize<ReportBugSignal>(File.ReadAllText(file ?? throw new Refusal("There is no such report.")))!;
        try
        {
            return ZipHelper.UnzipText(report.ZippedJsonLocalGame ?? throw new Refusal("The report came without a game."), CallFilter.LargestSignal);
        }
        catch (InvalidDataException)
        {
            throw new Refusal("The report's game can't be read.");
        }
    }

    public void Forget(Guid sender)
    {
        if (Directory.Exists(FolderOf(sender)))
            Directory.Delete(FolderOf(sender), recursive: true);
    }

    string FolderOf(Guid sender) => Path.Combine(Folder, sender.ToString());
}
