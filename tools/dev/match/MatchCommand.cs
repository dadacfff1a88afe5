using korvo.Logic.QLN;

namespace Vineyard.Dev;

/// <summary>
/// Lets two kinds of computer players play many games against each other on all cores. They share the seats evenly, and
/// two different kinds play every deal again with the seats exchanged.
/// </summary>
static class MatchCommand
{
    static readonly string[] Levels = ["random", "easy", "medium", "hard"];

    sealed record Outcome(int Seed, int Years, bool Ended, float[] Scores, double[] Ranks, bool[] IsA, List<MatchGame.Search> Searches, Exception? Error);

    public static int Run(string[] args)
    {
        if (args.Length < 2 || !Levels.Contains(args[0]) || !Levels.Contains(args[1]))
        {
            Console.WriteLine($"dev match A B [--games 100] [--seats 2] [--options ExtendedBoard,SpecialWorkers,StructureCards,ExcludeRegionScoring] [--seed 1] [--verbose]\nA and B: {string.Join(", ", Levels)}");
            return 2;
        }

        var seats = int.Parse(Option("--seats", "2"));
        var first = int.Parse(Option("--seed", "1"));
        var options = new bool[(int)LorvaneOptions.COUNT];
        foreach (var name in Option("--options", "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            options[(int)Enum.Parse<LorvaneOptions>(name, ignoreCase: true)] = true;

        // Equals would play the same game again with their seats exchanged.
        var gamesPerDeal = args[0] == args[1] ? 1 : 2;
        var outcomes = new Outcome[int.Parse(Option("--games", "100"))];
        Parallel.For(0, outcomes.Length, game => outcomes[game] = Play(first + game / gamesPerDeal, game % 2, seats, args, options));

        ReportLengths(outcomes);
        ReportSearches(outcomes);
        var failures = ReportFailures(outcomes);
        ReportWins(outcomes, args[0], args[1]);
        return failures == 0 ? 0 : 1;

        string Option(string name, string otherwise) => Array.IndexOf(args, name) is >= 0 and var at ? args[at + 1] : otherwise;
    }

    static Outcome Play(int seed, int shift, int seats, string[] players, bool[] options)
    {
        bool[] isA = [.. Enumerable.Range(0, seats).Select(seat => (seat + shift) % 2 == 0)];
        var match = new MatchGame(seed, [.. isA.Select(a => players[a ? 0 : 1])], options, players.Contains("--verbose"));
        Exception? error = null;
        try
        {
            match.Play();
        }
        catch (Exception exception)
        {
            error = exception;
        }

        var totals = match.Game.Players.Values.Select(player => player.ScorePlayer()).ToArray();
        return new(
            seed, Math.Min(match.Game.CurrentRoundIndex + 1, MatchGame.LastYear), match.Game.MetaGameInfos.GameEnded,
            [.. match.Game.Players.Values.Select(player => player.Score)],
            [.. totals.Select(own => 0.5 + totals.Sum(other => other > own ? 1 : other == own ? 0.5 : 0))], isA, match.Searches, error);
    }

    // Nobody resigns here, so a game that has ended has ended by points.
    static void ReportLengths(Outcome[] outcomes)
    {
        Console.WriteLine(
            $"{outcomes.Length} games, {Median(outcomes.Select(outcome => (double)outcome.Years))} years in the middle; "
            + $"{Percent(outcomes.Count(outcome => outcome.Ended && outcome.Years <= 12), outcomes.Length)} ended by points within 12 years, "
            + $"{outcomes.Count(outcome => !outcome.Ended && outcome.Error is null)} given up after {MatchGame.LastYear}");
        var scores = Enumerable.Range(0, outcomes[0].Scores.Length).Select(rank => Median(outcomes.Select(outcome => (double)outcome.Scores.OrderDescending().ElementAt(rank))));
        Console.WriteLine($"scores in the middle, from the winner on: {string.Join(", ", scores)}");
    }

    static void ReportSearches(Outcome[] outcomes)
    {
        foreach (var level in outcomes.SelectMany(outcome => outcome.Searches).GroupBy(search => search.Level))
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
        var games = outcomes.Where(outcome => outcome.Error is not null).Select(outcome => (outcome.Seed, Where: "game", Error: outcome.Error!)).ToList();
        var searches = (
            from outcome in outcomes
            from search in outcome.Searches
            where search.Report.Error is not null
            select (outcome.Seed, Where: $"search for {search.Report.Decision}", Error: search.Report.Error!)).ToList();

        Console.WriteLine($"errors: {games.Count} games broken off, {searches.Count} searches answered by chance");
        foreach (var kind in games.Concat(searches).GroupBy(failure => $"{failure.Where}: {failure.Error.Message}").OrderByDescending(kind => kind.Count()).Take(10))
            Console.WriteLine($"{kind.Count()} times, first with --seed {kind.First().Seed}, {kind.Key}\n{string.Join("\n", kind.First().Error.StackTrace!.Split('\n').Take(6))}");
        return games.Count + searches.Count;
    }

    /// <summary>Only who stands alone in front at the end of a game has won it.</summary>
    static void ReportWins(Outcome[] outcomes, string a, string b)
    {
        var (winsOfA, winsOfB) = (Wins(isA: true), Wins(isA: false));
        Console.WriteLine($"games won: {a} {winsOfA}, {b} {winsOfB}, nobody {outcomes.Length - winsOfA - winsOfB}");
        Console.WriteLine($"average rank: {a} {AverageRank(isA: true):0.00}, {b} {AverageRank(isA: false):0.00}");
        Console.WriteLine($"{a} wins {Percent(winsOfA, outcomes.Length)} against {b}");

        int Wins(bool isA) => outcomes.Count(outcome => outcome.Ended && RanksOf(outcome, isA).Contains(1));
        double AverageRank(bool isA) => outcomes.SelectMany(outcome => RanksOf(outcome, isA)).Average();
    }

    static IEnumerable<double> RanksOf(Outcome outcome, bool isA) => outcome.Ranks.Where((_, seat) => outcome.IsA[seat] == isA);

    static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;
    }

    // Rounded down, so that 100 means all.
    static string Percent(int part, int all) => $"{1000L * part / all / 10.0:0.0} %";
}
