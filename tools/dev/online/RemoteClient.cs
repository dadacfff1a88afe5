using System.Diagnostics;
using System.IO.Pipes;
using System.Text.Json;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>A <see cref="ScriptedClient"/> on a thread of its own, with a player's folder that outlasts it.</summary>
sealed class RemoteClient(string name, string server, params string[] options) : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vineyard-online-");
    Process? process;
    Task? thread;
    TextWriter? orders;
    TextReader? reports;

    /// <summary>It has a process of its own.</summary>
    public bool CanBeKilled { get; init; }

    public string Name => name;
    /// <summary>Known once it has registered.</summary>
    public Guid Id { get; private set; }

    /// <summary>What all its lives have found wrong.</summary>
    public Tally Tally { get; } = new();

    /// <summary>How many screens it has looked at.</summary>
    public int Screens { get; private set; }

    public void Start()
    {
        string[] args = [ScriptedClient.Flag, folder.FullName, "--server", server, .. options];
        if (!CanBeKilled)
        {
            (orders, var heard) = Pipe();
            (var told, reports) = Pipe();
            thread = Task.Factory.StartNew(() => RunBeside(args, heard, told), TaskCreationOptions.LongRunning);
            return;
        }
        var start = ThisProgram.With(["online", .. args]).Frugal();
        start.RedirectStandardInput = true;
        start.RedirectStandardOutput = true;
        process = Process.Start(start)!;
        (orders, reports) = (process.StandardInput, process.StandardOutput);
    }

    /// <summary>Starts it, and has it make an account by the panels.</summary>
    public async Task<RemoteClient> Register()
    {
        Start();
        Id = Guid.Parse(await Do(nameof(ScriptedClient.Register), name));
        return this;
    }

    /// <summary>Has it run a public method of <see cref="ScriptedClient"/>, and brings the result as a text.</summary>
    /// <exception cref="Fault">It couldn't. That is counted already.</exception>
    /// <exception cref="IOException">The client has ended.</exception>
    public Task<string> Do(string verb, params object[] arguments) => Task.Factory.StartNew(() =>
    {
        var answers = reports!;
        orders!.WriteLine(JsonSerializer.Serialize((object[])[verb, .. arguments.Select(argument => $"{argument}")]));
        while (answers.ReadLine() is { } line)
        {
            if (!line.StartsWith(ScriptedClient.Mark, StringComparison.Ordinal))
            {
                Console.WriteLine($"{name}: {line}");
                continue;
            }
            var report = JsonSerializer.Deserialize<ScriptedClient.Report>(line[ScriptedClient.Mark.Length..])!;
            Tally.Add(report.Faults);
            if (report.Done)
                return report.Result ?? throw new Fault(FaultKind.Stuck, $"{name} can't {verb}");
        }
        throw new IOException($"The client of {name} has ended");
    }, TaskCreationOptions.LongRunning);

    /// <inheritdoc cref="ScriptedClient.Click"/>
    public Task Click(string names) => Do(nameof(ScriptedClient.Click), names);
    /// <inheritdoc cref="ScriptedClient.Await"/>
    public Task Await(string element) => Do(nameof(ScriptedClient.Await), element);
    /// <inheritdoc cref="ScriptedClient.AwaitText"/>
    public Task AwaitText(string words) => Do(nameof(ScriptedClient.AwaitText), words);
    /// <inheritdoc cref="ScriptedClient.AwaitTerm"/>
    public Task AwaitTerm(string term, params object[] values) => Do(nameof(ScriptedClient.AwaitTerm), term, string.Join('|', values));

    /// <summary>Types into a field and presses Return.</summary>
    public async Task Write(string field, string text)
    {
        await Do(nameof(ScriptedClient.Type), field, text);
        await Do(nameof(ScriptedClient.Press), Key.Return);
    }

    /// <inheritdoc cref="ScriptedClient.Picture"/>
    public async Task Keep(string picture)
    {
        await Do(nameof(ScriptedClient.Picture), picture);
        Screens++;
    }

    /// <summary>Without a moment to tidy up.</summary>
    public void Kill()
    {
        process!.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        if (process != null)
            Kill();
        process?.Dispose();
        orders?.Dispose();
        thread?.Wait();
        reports?.Dispose();
        folder.Delete(recursive: true);
    }

    static void RunBeside(string[] args, TextReader orders, TextWriter reports)
    {
        ClientLife.BeginBeside();
        using (orders)
        using (reports)
        {
            try
            {
                ScriptedClient.Run(args, orders, reports);
            }
            catch (Exception e)
            {
                Console.Error.WriteLine(e);
            }
        }
    }

    static (TextWriter, TextReader) Pipe()
    {
        var end = new AnonymousPipeServerStream(PipeDirection.Out);
        return (new StreamWriter(end) { AutoFlush = true }, new StreamReader(new AnonymousPipeClientStream(PipeDirection.In, end.ClientSafePipeHandle)));
    }
}
