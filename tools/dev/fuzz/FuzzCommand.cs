/*
 * Runs numbered trials in parallel against the readers of FuzzTargets and sums up how they ended.
 * An input's number picks its target and seeds its Damage. Try then judges the reading by
 * exception, time and memory. The exit code is 0 without faults, 1 with any, and 2 for wrong
 * arguments.
 */
using System.Collections.Concurrent;
using korvo.Logic.QLN;
using Newtonsoft.Json;

namespace Vineyard.Dev;

/// <summary>Damaged inputs must be read or refused, quickly and in little memory. An input's number fixes its damage.</summary>
static class FuzzCommand
{
    const int FaultsShown = 10;
    const long MostBytes = 32 << 20;

    static readonly TimeSpan MostTime = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The order counts: Run takes everything from Crash upwards as a fault.
    /// </summary>
    enum Verdict { Read, Refused, Crash, Slow }

    public static int Run(string[] args)
    {
        if (args.Length == 0 || !int.TryParse(args[0], out var count))
        {
            Console.WriteLine("dev fuzz N [--seed FIRST] [--threads N]");
            return 2;
        }

        var (targets, first) = (new FuzzTargets().All, args.Number("--seed", 0));
        var trials = new ConcurrentBag<(int Input, string Target, Verdict Verdict, string? Why)>();
        Parallel.For(first, first + count, args.Threads(), input =>
        {
            // Targets take turns by number: with six of them, inputs 0 and 6 share the first. The
            // damage is done in prepare, outside Try, so it isn't measured.
            var (name, prepare) = targets[input % targets.Length];
            var read = prepare(new Damage(new Random(input)));

            // What is slow by its nature is slow again; a first call isn't.
            var (verdict, why) = Try(read) is { Verdict: not Verdict.Slow } outcome ? outcome : Try(read);
            trials.Add((input, name, verdict, why));
        });

        var faults = trials.Where(trial => trial.Verdict >= Verdict.Crash).OrderBy(trial => trial.Input).ToList();
        // Faults with the same text are shown once, by their lowest input, but the exit code and
        // the counts cover all of them.
        foreach (var fault in faults.DistinctBy(fault => fault.Why).Take(FaultsShown))
            Console.WriteLine($"input {fault.Input}, {fault.Target}: {fault.Why}");
        foreach (var target in trials.OrderBy(trial => trial.Input).GroupBy(trial => trial.Target, trial => trial.Verdict))
            Console.WriteLine($"{target.Key,-12} read {target.Count(one => one == Verdict.Read),7}   refused {target.Count(one => one == Verdict.Refused),7}");

        var crashes = faults.Count(fault => fault.Verdict == Verdict.Crash);
        Console.WriteLine($"inputs {trials.Count}, crashes {crashes}, slow {faults.Count - crashes}");
        return faults.Count == 0 ? 0 : 1;
    }

    static (Verdict Verdict, string? Why) Try(Action read)
    {
        // Allocation is counted for this thread alone, so trials running beside it don't add to
        // it.
        var (start, bytes) = (ThreadClock.Now, GC.GetAllocatedBytesForCurrentThread());
        var verdict = Verdict.Read;
        try
        {
            read();
        }
        catch (Exception exception) when (exception is InvalidDataException or JsonException or RuleException or NotSupportedException)
        {
            verdict = Verdict.Refused;
        }
        catch (Exception exception)
        {
            // The type and four lines of the stack, without the message, let the same crash from
            // different inputs count as one text.
            return (Verdict.Crash, string.Join('\n', exception.StackTrace!.Split('\n').Take(4).Prepend(exception.GetType().Name)));
        }

        var (took, taken) = (ThreadClock.Now - start, GC.GetAllocatedBytesForCurrentThread() - bytes);
        // A refusal is measured too: one that takes 1.2 seconds is Slow, not Refused.
        return took > MostTime || taken > MostBytes ? (Verdict.Slow, $"{took.TotalMilliseconds:0} ms, {taken >> 20} MB") : (verdict, null);
    }
}
