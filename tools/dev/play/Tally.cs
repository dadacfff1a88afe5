using Vineyard.Client.Session;

namespace Vineyard.Dev;

enum FaultKind { Stuck, Error, Difference }

/// <summary>Something that keeps the glass player from going on as intended.</summary>
sealed class Fault(FaultKind kind, string text) : Exception(text)
{
    public FaultKind Kind => kind;
}

/// <summary>What some games have shown.</summary>
sealed class Tally
{
    static readonly string[] Decisions = KindsOf<IInteraction>();
    /// <summary>The start of a lesson and the end of the game are no events within one.</summary>
    static readonly string[] Displays = [.. KindsOf<IDisplay>().Except([nameof(DisplayStartTutorialCommand), nameof(DisplayVictoryCommand)])];

    readonly HashSet<string> told = [];

    public int Games { get; set; }
    public int Stuck { get; set; }
    public int Errors { get; set; }
    public int Differences { get; set; }
    /// <summary>The decisions that were posed to a person, and the displays that ran.</summary>
    public HashSet<string> Seen { get; init; } = [];

    /// <summary>Filled by a <see cref="Listener"/>.</summary>
    public Heard Heard { get; init; } = new();

    /// <summary>How often people have used each place and played each visitor, and the clicks and keys that this took in all.</summary>
    public Dictionary<string, int[]> Presses { get; init; } = [];

    public bool Faultless => Stuck + Errors + Differences == 0;

    /// <summary>Counts a fault. Of those that begin alike only the first is told, unless they end a game.</summary>
    public bool Count(FaultKind kind, int seed, string text)
    {
        _ = kind switch { FaultKind.Stuck => Stuck++, FaultKind.Error => Errors++, _ => Differences++ };
        var isNew = told.Add(string.Concat(text.Split('\n')[0].Where(char.IsLetter).Take(60)));
        if (isNew || kind == FaultKind.Stuck)
            Console.WriteLine($"{kind.ToString().ToLowerInvariant()}, seed {seed}: {text}");
        return isNew || kind == FaultKind.Stuck;
    }

    public void NotePresses(string what, int presses) => Note(what, 1, presses);

    void Note(string what, int times, int presses)
    {
        var (before, sum) = Presses.TryGetValue(what, out var noted) ? (noted[0], noted[1]) : (0, 0);
        Presses[what] = [before + times, sum + presses];
    }

    public void PrintPresses()
    {
        foreach (var (what, counts) in Presses.OrderByDescending(entry => entry.Value[0]).Take(40))
            Console.WriteLine($"{what,-28} {counts[0],5} times, {(double)counts[1] / counts[0]:0.0} presses");
    }

    public void Add(Tally other)
    {
        foreach (var (what, counts) in other.Presses)
            Note(what, counts[0], counts[1]);
        (Games, Stuck, Errors, Differences) = (Games + other.Games, Stuck + other.Stuck, Errors + other.Errors, Differences + other.Differences);
        Seen.UnionWith(other.Seen);
        Heard.Add(other.Heard);
    }

    public void Print()
    {
        Heard.Print();
        if (Decisions.Concat(Displays).Except(Seen).ToList() is { Count: > 0 } unseen)
            Console.WriteLine("not seen: " + string.Join(", ", unseen.Select(kind => kind.Replace("Command", "", StringComparison.Ordinal))));
        Console.WriteLine($"games {Games}, stuck {Stuck}, errors {Errors}, differences {Differences}, "
            + $"decisions {Decisions.Count(Seen.Contains)} of {Decisions.Length}, displays {Displays.Count(Seen.Contains)} of {Displays.Length}");
    }

    static string[] KindsOf<T>() =>
        [.. typeof(T).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(T))).Select(type => type.Name).Order()];
}
