namespace Vineyard.Server;

/// <summary>Bug reports as JSON files: a folder for each account, with its newest ones.</summary>
sealed class BugReports(Settings settings, TimeProvider time)
{
    const int Kept = 20;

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
        var name = $"{time.GetUtcNow():yyyy-MM-dd-HHmmss}-{Guid.NewGuid().ToString()[..8]}.json";
        await File.WriteAllTextAsync(Path.Combine(folder.FullName, name), JsonHelper.SerializePretty(report));
        foreach (var old in folder.GetFiles().OrderByDescending(file => file.LastWriteTimeUtc).Skip(Kept))
            old.Delete();
        return (int)size;
    }

    public void Forget(Guid sender)
    {
        if (Directory.Exists(FolderOf(sender)))
            Directory.Delete(FolderOf(sender), recursive: true);
    }

    string FolderOf(Guid sender) => Path.Combine(settings.Data, "reports", sender.ToString());
}
