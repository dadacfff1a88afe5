using System.Diagnostics;
using System.Text.Json;

namespace Vineyard.Dev;

/// <summary>A <see cref="ScriptedClient"/> as a process of its own, with a player's folder that outlasts it.</summary>
sealed class RemoteClient(string name, string server, params string[] options) : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("vineyard-online-");
    Process? process;

    public string Name => name;
    /// <summary>Known once it has registered.</summary>
    public Guid Id { get; private set; }

    /// <summary>What all its lives have found wrong.</summary>
    public Tally Tally { get; } = new();

    /// <summary>How many screens it has looked at.</summary>
    public int Screens { get; private set; }

    public void Start()
    {
        var start = ThisProgram.With(["online", ScriptedClient.Flag, folder.FullName, "--server", server, .. options]).Frugal();
        start.RedirectStandardInput = true;
        start.RedirectStandardOutput = true;
        process = Process.Start(start)!;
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
    /// <exception cref="IOException">The process has ended.</exception>
    public Task<string> Do(string verb, params object[] arguments) => Task.Factory.StartNew(() =>
    {
        var obeying = process!;
        obeying.StandardInput.WriteLine(JsonSerializer.Serialize((object[])[verb, .. arguments.Select(argument => $"{argument}")]));
        while (obeying.StandardOutput.ReadLine() is { } line)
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

    /// <summary>Types into a field and presses Return.</summary>
    public async Task Write(string field, string text)
    {
        await Do(nameof(ScriptedClient.Type), field, text);
        await Do(nameof(ScriptedClient.Press), Scene.Key.Return);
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
        process?.Kill();
        process?.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process?.Dispose();
        folder.Delete(recursive: true);
    }
}
