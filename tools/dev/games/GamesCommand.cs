/*
 * Checks the rules by playing many random games side by side, each named by its seed. Run reads
 * the arguments and takes one of two ways: with --record, Record writes chosen games to a folder;
 * otherwise Play runs once per seed and Report prints the sums. Play also replays the noted
 * answers and compares both ends. Report counts failures and faults by the word their text starts
 * with, so those words tie it to Play and to RandomGame. The exit code is 2 for bad arguments and
 * 1 if a game failed.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.Messages.Messages;

namespace Vineyard.Dev;

/// <summary>Plays many whole games on all cores and reports what went wrong, how long they took and how they ended.</summary>
static class GamesCommand
{
    const int FailuresShown = 10;
    const int AnswersShown = 12;
    const int SeedsTried = 500;
    const int SeedsAtOnce = 100;

    /// <summary>
    /// Failure is null for a game without trouble. Otherwise it begins with stuck, error, replay or
    /// unfair.
    /// </summary>
    sealed record Outcome(int Seed, int Years, int Answers, bool Ended, float[] Scores, string? Failure)
    {
        /// <summary>What the rules once did to players.</summary>
        public List<string> Faults { get; init; } = [];
    }

    public static int Run(string[] args)
    {
        if (args.Length < 2 || !int.TryParse(args[0], out var count) || !args.Contains("--random"))
        {
            Console.WriteLine("dev games N --random [--seed FIRST] [--version V] [--threads N] [--verbose] [--record FOLDER]");
            return 2;
        }
        if (args.Text("--record") is { } folder)
            return Record(count, args.Number("--version", GameLogicController.NewestVersion), folder, args.Threads());

        var first = args.Number("--seed", 1);
        var verbose = args.Contains("--verbose");
        var outcomes = new ConcurrentBag<Outcome>();
        var clock = Stopwatch.StartNew();
        // The upper end is exclusive: --seed 5 with N = 3 plays 5, 6 and 7. Threads finish in any
        // order, so the outcomes are sorted by seed afterwards, which also makes the first failure
        // of a group the one with the lowest seed.
        Parallel.For(first, first + count, args.Threads(), seed => outcomes.Add(Play(seed, VersionOf(seed), verbose)));
        return Report([.. outcomes.OrderBy(outcome => outcome.Seed)], clock.Elapsed);

        int VersionOf(int seed) => args.Number("--version", RandomGame.VersionFor(seed));
    }

    /// <summary>The first games take in all kinds of set-ups. Others join them until each change of the newest rules has mattered in one.</summary>
    static int Record(int count, int version, string folder, ParallelOptions threads)
    {
        // The hundreds of a change give its version: a value of 1203 would belong to version 12.
        var unnoticed = Enum.GetValues<RulesChange>().Where(change => (int)change / 100 == version).ToList();
        // The first batch is Seeds(count) as a whole. The later ones are drawn lazily, so they are
        // played only while some change is still unnoticed.
        var batches = RandomGame.Seeds(count).Chunk(count).Concat(RandomGame.Seeds(SeedsTried).Skip(count).Chunk(SeedsAtOnce));
        foreach (var (batch, seeds) in batches.Index())
        {
            var games = new ConcurrentDictionary<RecordedGame, List<RulesChange>>();
            Parallel.ForEach(seeds, threads, seed =>
            {
                var game = RecordedGame.Play(version, seed);
                // The threads only read the unnoticed changes here; the list shrinks after the
                // whole batch is done.
                games[game] = unnoticed.FindAll(game.Notices);
            });
            // Games that notice the most come first, then those with fewer answers, so a long game
            // isn't kept for what a shorter one shows as well. The seed settles ties, as the
            // dictionary promises no order. RemoveAll has to stand before the batch test, or the
            // first batch would cross nothing off.
            foreach (var (game, noticed) in games.OrderByDescending(game => game.Value.Count).ThenBy(game => game.Key.Answers.Actions.Count).ThenBy(game => game.Key.Seed))
                if (unnoticed.RemoveAll(noticed.Contains) > 0 || batch == 0)
                {
                    game.Write(folder);
                    Console.WriteLine($"{version}-{game.Seed}: {string.Join(", ", noticed)}");
                }
            if (unnoticed.Count == 0)
                return 0;
        }
        Console.WriteLine($"{SeedsTried} games don't notice {string.Join(", ", unnoticed)}: these need tests of their own");
        return 0;
    }

    static Outcome Play(int seed, int version, bool verbose)
    {
        var played = new RandomGame(seed, version) { Verbose = verbose };
        var failure = (string?)null;
        try
        {
            played.Play();
        }
        catch (Exception exception)
        {
            failure = (IsStuck(exception) ? "stuck: " : "error: ") + Tell(exception);
        }

        var game = played.Game;
        // The figures are taken before the comparison below, because RandomGame.Json strips the
        // game it is given.
        var outcome = new Outcome(
            seed, game.CurrentRoundIndex + 1, played.Answers.Actions.Count, game.MetaGameInfos.GameEnded,
            [.. game.Players.Values.Select(player => player.Score)], null) { Faults = played.Faults };
        try
        {
            // A game that broke off already has its failure and isn't replayed.
            if (failure == null && RandomGame.Json(played.Replay()) != RandomGame.Json(game))
                failure = "replay: another end";
            // Only the newest rules fail for unfairness; faults under older ones are still counted
            // by Report. A replay difference found above takes precedence.
            if (version == GameLogicController.NewestVersion && played.Faults is [var fault, ..])
                failure ??= "unfair: " + fault;
        }
        catch (Exception exception)
        {
            failure = "replay: " + Tell(exception);
        }
        if (failure != null)
            failure += $"\n  {played.Description}; last answers:"
                + string.Concat(played.Answers.Actions.TakeLast(AnswersShown).Select(answer => "\n    " + Tell(answer, game)));
        return outcome with { Failure = failure };
    }

    /// <summary>Nobody is asked, a question has no legal answer, or the game goes round and round.</summary>
    static bool IsStuck(Exception exception) => exception.Message is "Wrong queuing" or "No legal moves" or RandomGame.Endless;

    /// <summary>
    /// The exception was thrown and caught, so it has a stack trace. Report cuts the text at the
    /// line break, two spaces and "at" that come from this format, so both must change together.
    /// </summary>
    static string Tell(Exception exception) =>
        exception.Message + string.Concat(exception.StackTrace!.Split('\n').Take(4).Select(line => "\n  " + line.Trim()));

    static string Tell(korvoMessageBase answer, Game game)
    {
        // The last arm is a cast, so a further kind of answer needs an arm of its own or it ends
        // in an InvalidCastException.
        var (player, said) = answer switch
        {
            RequestCompleteBooleanMessage truth => (truth.PlayerId, $"{truth.Boolean}"),
            RequestCompleteIntegerMessage number => (number.PlayerId, $"{number.Integer}"),
            RequestCompleteIntegerListMessage list => (list.PlayerId, Tell(list.List)),
            RequestCompleteIntegerList2Message lists => (lists.PlayerId, $"{Tell(lists.List)} {Tell(lists.List2)}"),
            _ => (((NotifyEndTurnMessage)answer).PlayerId, "ends the turn"),
        };
        return $"{game.Players[player].Name}: {said}";
    }

    static string Tell(List<int> numbers) => $"[{string.Join(", ", numbers)}]";

    static int Report(List<Outcome> outcomes, TimeSpan time)
    {
        var failures = outcomes.FindAll(outcome => outcome.Failure != null);
        // For an exception, the kind is the text before its first stack line, so one message makes
        // one kind wherever it was thrown.
        foreach (var kind in failures.GroupBy(outcome => outcome.Failure!.Split("\n  at ")[0]).OrderByDescending(kind => kind.Count()).Take(FailuresShown))
            Console.WriteLine($"{kind.Count()} times, first with --seed {kind.First().Seed}: {kind.First().Failure}\n");

        Console.WriteLine($"{outcomes.Count} games, seeds {outcomes[0].Seed} to {outcomes[^1].Seed}, in {time.TotalSeconds:0} s");
        Console.WriteLine($"errors {Count("error")}, stuck {Count("stuck")}, replay differences {Count("replay")}");
        Console.WriteLine($"bonuses of the wake-up chart astray {CountFaults("bonus")}, cards known before the turn's end {CountFaults("pile")}, "
            + $"orders on offer that were only turned up {CountFaults("order")}");

        var ended = outcomes.FindAll(outcome => outcome.Ended);
        // Average and Max throw on an empty list, and Spread needs at least one score.
        if (ended.Count > 0)
        {
            Console.WriteLine($"length: {ended.Average(outcome => outcome.Years):0.0} years and "
                + $"{ended.Average(outcome => outcome.Answers):0} answers on average, "
                + $"{ended.Max(outcome => outcome.Years)} years at most");
            Console.WriteLine($"scores, from the lowest to the highest tenth: {Spread(ended.SelectMany(outcome => outcome.Scores))}");
            Console.WriteLine($"winners' scores: {Spread(ended.Select(outcome => outcome.Scores.Max()))}");
        }
        return failures.Count == 0 ? 0 : 1;

        int Count(string kind) => failures.Count(outcome => outcome.Failure!.StartsWith(kind, StringComparison.Ordinal));
        int CountFaults(string kind) => outcomes.Sum(outcome => outcome.Faults.Count(fault => fault.StartsWith(kind, StringComparison.Ordinal)));
    }

    static string Spread(IEnumerable<float> scores)
    {
        var sorted = scores.Order().ToList();
        // The index runs from the lowest score to the highest. With 21 scores it takes 0, 2, 4 and
        // so on up to 20; with 4 scores it takes 0, 0, 0, 0, 1, 1, 1, 2, 2, 2, 3.
        return string.Join(" ", Enumerable.Range(0, 11).Select(tenth => sorted[(sorted.Count - 1) * tenth / 10]));
    }
}
