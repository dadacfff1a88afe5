/*
 * Runs BenchmarkDotNet over the benchmarks in this assembly and prints one line for each that
 * succeeds, with its time, its memory and its description. The words "table" and "menu" go to
 * benches of their own instead. The library's own log is held back and shown if something fails.
 */
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Loggers;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

namespace Vineyard.Dev;

/// <summary>Measures what must stay fast: the benchmarks of this program, or those whose name holds a word. "Table" and "menu" are the screens.</summary>
static class BenchCommand
{
    public static int Run(string[] args)
    {
        if (args is [var name, ..] && name.Equals("table", StringComparison.OrdinalIgnoreCase))
            return TableBench.Run(args);
        if (args is [var other, ..] && other.Equals("menu", StringComparison.OrdinalIgnoreCase))
            return MenuBench.Run();
        var log = new LogCapture();
        // The benchmarks run inside this process, with no separate program to build and start.
        var config = ManualConfig.CreateEmpty()
            .AddJob(Job.Default.WithToolchain(InProcessEmitToolchain.Instance))
            .AddDiagnoser(MemoryDiagnoser.Default)
            .AddLogger(log)
            .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "vineyard-bench"));

        Console.WriteLine("This takes about 12 seconds a line.");
        var reports = BenchmarkSwitcher.FromAssembly(typeof(BenchCommand).Assembly)
            .Run(["--filter", args.Length > 0 ? $"*{args[0]}*" : "*"], config)
            .SelectMany(summary => summary.Reports)
            .ToList();
        // All is true of an empty list, so a word that matches no benchmark has to be caught by
        // the count, here and in the exit code.
        if (reports.Count == 0 || !reports.All(report => report.Success))
            Console.WriteLine(string.Concat(log.CapturedOutput.Select(line => line.Text)));

        foreach (var report in reports.Where(report => report.Success))
            Console.WriteLine(Line(report));
        return reports.Count > 0 && reports.All(report => report.Success) ? 0 : 1;
    }

    static string Line(BenchmarkReport report)
    {
        var benchmark = report.BenchmarkCase;
        var name = $"{benchmark.Descriptor.Type.Name}.{benchmark.Descriptor.WorkloadMethod.Name}{benchmark.Parameters.DisplayInfo}";
        // The mean is in nanoseconds: 28,400 become 28.40 µs.
        var microseconds = report.ResultStatistics!.Mean / 1000;
        var bytes = report.GcStats.GetBytesAllocatedPerOperation(benchmark) ?? 0;
        // The description carries the limit to compare with, as in "at most 30 µs"; nothing here
        // enforces it.
        return $"{name,-44} {microseconds,10:N2} µs {bytes / 1024.0,8:N1} KB   {benchmark.Descriptor.WorkloadMethodDisplayInfo.Trim('\'')}";
    }
}
