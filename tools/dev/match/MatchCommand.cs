/*
 * Plays a match from the command line and prints its figures. Run turns the arguments into two
 * sides and a set of options, lets Match play all games, and then hands the finished outcomes to
 * one report after another. The reports share no state and read only the outcomes, of which they
 * need at least one. The exit code is 0 when nothing failed, 1 when a game or a search did, and 2
 * when a level is unknown or weights can't be read.
 */
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Outcome = Vineyard.Dev.Match.Outcome;

namespace Vineyard.Dev;

/// <summary>Plays a match and tells how long its games were, what the searches cost, what failed, who blundered and who won.</summary>
static class MatchCommand
{
    const string Usage = """
        dev match A B [--games 100] [--seats 2] [--options ExtendedBoard,SpecialWorkers,StructureCards,ExcludeRegionScoring]
                      [--weights-a FOLDER] [--weights-b FOLDER] [--seed 1] [--threads N] [--verbose]
        A and B: random, easy, medium, hard. Without a folder a side plays with the shipped weights.
        """;

    /// <summary>
    /// The spelling counts: MatchGame compares "random" as it stands and parses the others as a
    /// DifficultyLevel.
    /// </summary>
    static readonly string[] Levels = ["random", "easy", "medium", "hard"];

    public static int Run(string[] args)
    {
        if (args.Length < 2 || !Levels.Contains(args[0]) || !Levels.Contains(args[1]))
        {
            Console.WriteLine(Usage);
            return 2;
        }

        var seats = args.Number("--seats", 2);
        var options = new bool[(int)LorvaneOptions.COUNT];
        foreach (var name in args.Text("--options")?.Split(',') ?? [])
            options[(int)Enum.Parse<LorvaneOptions>(name, ignoreCase: true)] = true;

        Match match;
        try
        {
            // The shape of the nets depends on seats and options, so both are settled before a
            // folder is read.
            var shape = new ValueNetShape(seats, options);
            var (a, b) = (SideOf(args[0], args.Text("--weights-a"), shape), SideOf(args[1], args.Text("--weights-b"), shape));
            match = new(a, b, seats, options, args.Contains("--verbose"));
        }
        catch (IOException missing)
        {
            Console.WriteLine(missing.Message);
            return 2;
        }

        // At least one game, since the reports look at the first outcome and divide by their
        // number.
        var outcomes = match.Play(Math.Max(1, args.Number("--games", 100)), args.Number("--seed", 1), args.Threads());
        ReportLengths(outcomes);
        ReportSearches(outcomes);
        var failures = ReportFailures(outcomes);
        ReportBlunders(outcomes, match.A.Name, match.B.Name);
        ReportWins(outcomes, match.A.Name, match.B.Name);
        return failures == 0 ? 0 : 1;
    }

    static Side SideOf(string level, string? folder, ValueNetShape shape)
    {
        if (folder == null)
            return new(level, level, new());
        // Read once; the lambda hands out this same net whenever it is asked. The folder in the
        // name tells two sides of one level apart in the reports.
        var net = new WeightFiles(folder).Read(shape);
        return new($"{level} ({folder})", level, new(Weights: _ => net));
    }

    // Nobody resigns here, so a game that has ended has ended by points.
    static void ReportLengths(Outcome[] outcomes)
    {
        // A game broken off by an error isn't counted as given up, but its years still go into the
        // median and the average.
        Console.WriteLine(
            $"{outcomes.Length} games, {Median(outcomes.Select(outcome => (double)outcome.Years))} years in the middle, "
            + $"{outcomes.Average(outcome => outcome.Years):0.0} on average; "
            + $"{Percent(outcomes.Count(outcome => outcome.Ended && outcome.Years <= 12), outcomes.Length)} ended by points within 12 years, "
            + $"{outcomes.Count(outcome => !outcome.Ended && outcome.Error == null)} given up after {MatchGame.LastYear}");
        // Each game's scores are sorted first, so a number belongs to a place and not to a player:
        // two games of 90:70 and 60:80 give 85 and 65.
        var scores = Enumerable.Range(0, outcomes[0].Scores.Length)
            .Select(rank => Median(outcomes.Select(outcome => (double)outcome.Scores.OrderDescending().ElementAt(rank))));
        Console.WriteLine($"scores in the middle, from the winner on: {string.Join(", ", scores)}");
    }

    static void ReportSearches(Outcome[] outcomes)
    {
        // Grouped by the side's name, so sides of the same name share a line. Random players
        // report no searches and get no line.
        foreach (var level in outcomes.SelectMany(outcome => outcome.Searches).GroupBy(search => search.Side))
        {
            var visits = level.Select(search => search.Report.Visits).ToList();
            var longest = level.MaxBy(search => search.Time)!;
            Console.WriteLine(
                $"{level.Key}: {visits.Count} searches of {visits.Min()} to {visits.Max()} lines, "
                + $"{Percent(level.Count(search => search.Time < TimeSpan.FromSeconds(1)), visits.Count)} under 1 s, "
                + $"the longest {longest.Time.TotalSeconds:0.00} s ({longest.Report.Decision}); "
                + $"{level.Sum(search => search.Time.TotalMilliseconds) / visits.Sum(count => (long)count):0.000} ms a line");
        }
    }

    /// <summary>A search that fails is answered by chance, and a game that fails stops. Returns how many there were.</summary>
    static int ReportFailures(Outcome[] outcomes)
    {
        var games = outcomes.Where(outcome => outcome.Error != null).Select(outcome => (outcome.Seed, Where: "game", Error: outcome.Error!)).ToList();
        var searches = (
            from outcome in outcomes
            from search in outcome.Searches
            where search.Report.Error != null
            select (outcome.Seed, Where: $"search for {search.Report.Decision}", Error: search.Report.Error!)).ToList();

        Console.WriteLine($"errors: {games.Count} games broken off, {searches.Count} searches answered by chance");
        // Failures with the same place and message are one kind. The outcomes lie in the order of
        // their seeds, so the seed shown is the lowest that met this kind.
        foreach (var kind in games.Concat(searches).GroupBy(failure => $"{failure.Where}: {failure.Error.Message}")
            .OrderByDescending(kind => kind.Count()).Take(10))
            Console.WriteLine($"{kind.Count()} times, first with --seed {kind.First().Seed}, {kind.Key}\n"
                + string.Join("\n", kind.First().Error.StackTrace!.Split('\n').Take(6)));
        return games.Count + searches.Count;
    }

    static void ReportBlunders(Outcome[] outcomes, string a, string b)
    {
        foreach (var kind in Enum.GetValues<Blunder>().Where(kind => kind != Blunder.None))
            Console.WriteLine($"{kind}: {a} {Count(kind, isA: true)}, {b} {Count(kind, isA: false)}");

        int Count(Blunder kind, bool isA) => outcomes.Sum(outcome => outcome.Blunders.Count(blunder => blunder == (isA, kind)));
    }

    static void ReportWins(Outcome[] outcomes, string a, string b)
    {
        // Two who tie in front both have rank 1.5 (0.5, and 0.5 for each of the two), and only a
        // lone leader has 1. So a game counts for one side at most; ties and unfinished games go
        // to nobody.
        var (winsOfA, winsOfB) = (Wins(isA: true), Wins(isA: false));
        Console.WriteLine($"games won: {a} {winsOfA}, {b} {winsOfB}, nobody {outcomes.Length - winsOfA - winsOfB}");
        Console.WriteLine($"average rank: {a} {AverageRank(isA: true):0.00}, {b} {AverageRank(isA: false):0.00}");
        Console.WriteLine($"{a} wins {Percent(winsOfA, outcomes.Length)} against {b}");

        int Wins(bool isA) => outcomes.Count(outcome => outcome.IsWonBy(isA));
        double AverageRank(bool isA) => outcomes.SelectMany(outcome => outcome.RanksOf(isA)).Average();
    }

    static double Median(IEnumerable<double> values)
    {
        // With 5 values both middle positions are 2; with 4 they are 1 and 2, and their mean is
        // taken. An empty list would throw.
        var sorted = values.Order().ToList();
        return (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
    }

    // Rounded down, so that 100 means all.
    static string Percent(int part, int all) => $"{1000L * part / all / 10.0:0.0} %";
}
