/*
 * Plays the requested number of games, here or split over child processes, and turns the summed
 * tally into a report and an exit code. A child is this same command with the share option and its
 * job number appended; its tally comes back as one line of JSON. Parent and child parse the same
 * arguments and so agree on the number of jobs, which is the child's step through the games.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Vineyard.Dev;

/// <summary>Plays whole games in the real client, with people who have nothing but pointer and keys, and counts what goes wrong.</summary>
static class PlayCommand
{
    /// <summary>Games are played by several processes. They are told their share with this, and answer with their tally as a last line.</summary>
    const string Share = "--share";

    public static int Run(string[] args)
    {
        if (PlayOptions.Parse(args) is not { } options)
        {
            Console.Error.WriteLine(PlayOptions.Usage);
            return 2;
        }
        // The pair must stand last, where PlayShare puts it. A child returns 0 even after faults,
        // since these travel in its tally.
        if (args is [.., Share, var share])
        {
            Console.WriteLine(JsonSerializer.Serialize(Play(options, int.Parse(share, CultureInfo.InvariantCulture), options.Jobs)));
            return 0;
        }
        var tally = options.Jobs == 1 || options.Window ? Play(options, 0, 1) : PlayApart(args, options.Jobs);
        if (!options.Window)
        {
            using var sitting = new Sitting(options with { Restless = false },
                new(options.Seed, Seats: 3, People: 1, true, true, true, false, options.Compact, Leisurely: true), tally);
            sitting.ShowWhatNoGameReaches();
        }
        tally.Print();
        if (args.Contains("--presses"))
            tally.PrintPresses();
        return tally.Faultless && tally.Games == options.Games ? 0 : 1;
    }

    static Tally Play(PlayOptions options, int first, int step)
    {
        var tally = new Tally();
        // Share 1 of 4 plays games 1, 5 and 9 out of 10. The seed depends on the game's number
        // alone, so it stays the same however many jobs there are.
        for (var game = first; game < options.Games; game += step)
        {
            using var sitting = new Sitting(options, options.Setup(options.Seed + game), tally);
            sitting.Play();
        }
        return tally;
    }

    static Tally PlayApart(string[] args, int jobs)
    {
        var all = new Tally();
        // ToList starts the shares before the first Result is waited for. Without it they would
        // run one after another.
        foreach (var share in Enumerable.Range(0, jobs).Select(job => Task.Factory.StartNew(() => PlayShare(args, job), TaskCreationOptions.LongRunning))
            .ToList())
            all.Add(share.Result);
        return all;
    }

    static Tally PlayShare(string[] args, int job)
    {
        var start = ThisProgram.With(["play", .. args, Share, $"{job}"]).Frugal();
        start.RedirectStandardOutput = true;
        using var process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith("{\"", StringComparison.Ordinal))
                return JsonSerializer.Deserialize<Tally>(line)!;
            Console.WriteLine(line);
        }
        Console.WriteLine($"error: process {job} has died");
        return new() { Errors = 1 };
    }
}
