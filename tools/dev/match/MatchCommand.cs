using System.Collections.Concurrent;
using korvo.Logic.QLN;

namespace Vineyard.Dev;

/// <summary>
/// Lets two kinds of computer players play many games against each other on all cores. They share the seats evenly, and
/// every deal is played again with the seats exchanged.
/// </summary>
static class MatchCommand
{
    static readonly string[] Levels = ["random", "easy", "medium", "hard"];

    sealed record Outcome(int Years, bool Ended, float[] Scores, double[] Ranks, bool[] IsA, List<(korvo.Logic.QLN.AI.SearchReport Report, TimeSpan Time)> Searches);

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

        var outcomes = new ConcurrentBag<Outcome>();
        Parallel.For(0, int.Parse(Option("--games", "100")), game => outcomes.Add(Play(first + game / 2, game % 2, seats, args, options)));
        Report([.. outcomes], args[0], args[1]);
        return 0;

        string Option(string name, string otherwise) => Array.IndexOf(args, name) is >= 0 and var at ? args[at + 1] : otherwise;
    }

    static Outcome Play(int seed, int shift, int seats, string[] players, bool[] options)
    {
        bool[] isA = [.. Enumerable.Range(0, seats).Select(seat => (seat + shift) % 2 == 0)];
        var match = new MatchGame(seed, [.. isA.Select(a => players[a ? 0 : 1])], options, players.Contains("--verbose"));
        match.Play();

        var totals = match.Game.Players.Values.Select(player => player.ScorePlayer()).ToArray();
        return new(
            match.Game.CurrentRoundIndex + 1, match.Game.MetaGameInfos.GameEnded, [.. match.Game.Players.Values.Select(player => player.Score)],
            [.. totals.Select(own => 0.5 + totals.Sum(other => other > own ? 1 : other == own ? 0.5 : 0))], isA, match.Searches);
    }

    static void Report(List<Outcome> outcomes, string a, string b)
    {
        var years = Sorted(outcomes.Select(outcome => (double)outcome.Years));
        Console.WriteLine($"{outcomes.Count} games, {Median(years)} years in the middle; {Percent(outcomes.Count(outcome => outcome.Ended && outcome.Years <= 12), outcomes.Count)} ended within 12 years, {outcomes.Count(outcome => !outcome.Ended)} never");
        Console.WriteLine($"scores in the middle, from the winner on: {string.Join(", ", Enumerable.Range(0, outcomes[0].Scores.Length).Select(rank => Median(Sorted(outcomes.Select(outcome => (double)outcome.Scores.OrderDescending().ElementAt(rank))))))}");
        ReportSearches([.. outcomes.SelectMany(outcome => outcome.Searches)]);

        var ranksOfA = outcomes.SelectMany(outcome => outcome.Ranks.Where((_, seat) => outcome.IsA[seat])).Average();
        var ranksOfB = outcomes.SelectMany(outcome => outcome.Ranks.Where((_, seat) => !outcome.IsA[seat])).Average();
        Console.WriteLine(outcomes[0].IsA.Length == 2
            ? $"{a} wins {100 * (2 - ranksOfA):0.0} % against {b}"
            : $"average rank: {a} {ranksOfA:0.00}, {b} {ranksOfB:0.00}");
    }

    static void ReportSearches(List<(korvo.Logic.QLN.AI.SearchReport Report, TimeSpan Time)> searches)
    {
        if (searches.Count == 0)
            return;
        var visits = searches.Sum(search => search.Report.Visits);
        var longest = searches.MaxBy(search => search.Time);
        Console.WriteLine(
            $"{searches.Count} searches, {Percent(searches.Count(search => search.Time < TimeSpan.FromSeconds(1)), searches.Count)} under 1 s, "
            + $"the longest {longest.Time.TotalSeconds:0.00} s ({longest.Report.Decision}); {searches.Sum(search => search.Time.TotalMilliseconds) / visits:0.000} ms a line");
        foreach (var kind in searches.Where(search => search.Report.Error != null).GroupBy(search => $"{search.Report.Decision}: {search.Report.Error!.Message}").OrderByDescending(kind => kind.Count()).Take(10))
            Console.WriteLine($"{kind.Count()} errors, {kind.Key}\n{string.Join("\n", kind.First().Report.Error!.StackTrace!.Split('\n').Take(6))}");
    }

    static List<double> Sorted(IEnumerable<double> values) => [.. values.Order()];

    static double Median(List<double> sorted) => (sorted[(sorted.Count - 1) / 2] + sorted[sorted.Count / 2]) / 2;

    static string Percent(int part, int all) => $"{100.0 * part / all:0.0} %";
}
