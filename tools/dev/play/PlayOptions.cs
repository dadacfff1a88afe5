namespace Vineyard.Dev;

enum RuleSet { Base, Extended, All, Draft }

/// <summary>What <c>dev play</c> is asked for. What isn't fixed varies from game to game.</summary>
sealed record PlayOptions(
    int Games, int Seed, int? Seats, int? People, RuleSet? Rules, bool Compact, bool Keys, bool Restless, string? Pictures, bool Window, int Jobs)
{
    public const string Usage =
        "dev play N [--seats K] [--people K] [--rules base|extended|all|draft] [--compact] [--keys] [--pad] [--restless] "
        + "[--seed S] [--png DIR] [--sounds] [--presses] [--window] [--jobs K]";

    /// <summary>With a gamepad's buttons in place of the keys.</summary>
    public bool Pad { get; init; }

    /// <summary>Lists what is heard.</summary>
    public bool Sounds { get; init; }

    /// <summary>Somebody wants to see or hear the games as players do.</summary>
    public bool Watched => Window || Sounds || Pictures != null;

    public static PlayOptions? Parse(string[] args)
    {
        if (args.Length == 0 || !int.TryParse(args[0], out var games))
            return null;
        return new(games, args.Number("--seed", 1), Number("--seats"), Number("--people"),
            args.Text("--rules") is { } rules ? Enum.Parse<RuleSet>(rules, ignoreCase: true) : null,
            args.Contains("--compact"), args.Contains("--keys") || args.Contains("--pad"), args.Contains("--restless"), args.Text("--png"),
            args.Contains("--window"), args.Number("--jobs", Math.Clamp(games / 4, 1, Environment.ProcessorCount)))
        {
            Pad = args.Contains("--pad"),
            Sounds = args.Contains("--sounds"),
        };

        int? Number(string name) => args.Contains(name) ? args.Number(name, 0) : null;
    }

    /// <summary>The game of a seed.</summary>
    public TableSetup Setup(int seed)
    {
        var random = new Random(seed);
        var seats = Seats ?? random.Next(Math.Max(2, People ?? 2), 7);
        var people = People ?? (random.Next(2) == 0 ? 1 : random.Next(1, seats + 1));
        var extended = Rules is { } rules ? rules is RuleSet.Extended or RuleSet.All : random.Next(3) > 0;
        var nothingFixed = Seats == null && People == null && Rules == null;
        return new(seed, seats, people, extended, SpecialWorkers: extended && Extra(), StructureCards: extended && Extra(), AdvancedParents: Extra(),
            Compact: Compact || nothingFixed && random.Next(4) == 0, Leisurely: Watched || random.Next(6) == 0,
            ScoresRegions: random.Next(4) > 0);

        bool Extra() => Rules is { } fixedRules ? fixedRules == RuleSet.All : random.Next(3) > 0;
    }
}

/// <param name="Leisurely">At the usual speed, where all else is played at the highest.</param>
sealed record TableSetup(
    int Seed, int Seats, int People, bool Extended, bool SpecialWorkers, bool StructureCards, bool AdvancedParents, bool Compact, bool Leisurely,
    bool ScoresRegions = true);
