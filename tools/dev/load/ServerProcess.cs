using System.Diagnostics;

namespace Vineyard.Dev;

/// <summary>The real server as a process of its own, on loopback, with a data folder that lasts as long as this object.</summary>
sealed class ServerProcess(params string[] settings) : IDisposable
{
    const string Listening = "Listening on ";

    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("vineyard-server-");
    Process? process;
    int complaints;
    TimeSpan earlierWork;

    /// <summary>Chosen at the first start, and kept.</summary>
    public string Address { get; private set; } = "http://127.0.0.1:0";

    public bool IsRunning => process is { HasExited: false };

    /// <summary>In bytes; without it the machine's memory is the limit.</summary>
    public long HeapLimit { get; init; }

    public long Memory => Process.GetProcessById(process!.Id).WorkingSet64;

    public long Disk => data.EnumerateFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);

    /// <summary>The errors that it has logged. Its whole log goes to the console.</summary>
    public int Complaints => complaints;

    /// <summary>The processor time of all its lives so far.</summary>
    public TimeSpan Work => earlierWork + (IsRunning ? process!.TotalProcessorTime : default);

    public async Task Start()
    {
        var program = Path.GetFullPath((string)AppContext.GetData("Vineyard.Server")!, AppContext.BaseDirectory);
        var start = new ProcessStartInfo("dotnet", [program, "--urls", Address, "--data", data.FullName, "--Limits", "false", .. settings])
        {
            RedirectStandardOutput = true,
        };
        if (HeapLimit > 0)
            start.Environment["DOTNET_GCHeapHardLimit"] = HeapLimit.ToString("X");
        process = Process.Start(start)!;

        var ready = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        process.OutputDataReceived += (_, output) =>
        {
            if (output.Data is not { } line)
                ready.TrySetException(new IOException("The server has ended"));
            else if (line.StartsWith(Listening, StringComparison.Ordinal))
                ready.SetResult(line[Listening.Length..]);
            else if (!line.StartsWith("Data in ", StringComparison.Ordinal))
                Complain(line);
        };
        process.BeginOutputReadLine();
        Address = await ready.Task;
    }

    /// <summary>Without a moment to tidy up.</summary>
    public void Kill()
    {
        earlierWork = Work;
        process?.Kill();
        process?.WaitForExit();
        process?.Dispose();
        process = null;
    }

    public void Dispose()
    {
        Kill();
        data.Delete(recursive: true);
    }

    void Complain(string line)
    {
        Console.WriteLine("server: " + line);
        if (line.StartsWith("fail:", StringComparison.Ordinal) || line.StartsWith("crit:", StringComparison.Ordinal))
            Interlocked.Increment(ref complaints);
    }
}
