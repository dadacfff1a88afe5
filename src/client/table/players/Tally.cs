using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>What a panel counts. Displays change it step by step, and the next refresh takes it from the game again.</summary>
sealed record Tally(int Coins, float Points, int Income, HandCounts Hand, Crew Crew, bool Passed)
{
    public static Tally Of(Player player, Game game) =>
        new(player.Lira, player.Score, player.ResidualPayment, HandCounts.Of(player.CardHand), Crew.Of(player, game), player.HasPassed);
}

readonly record struct HandCounts(int Vines, int SummerVisitors, int Orders, int WinterVisitors, int Structures)
{
    public static HandCounts Of(IEnumerable<SpecificCardType> cards) => cards.Aggregate(default(HandCounts), (hand, card) => hand.With(card, 1));

    public int All => Vines + SummerVisitors + Orders + WinterVisitors + Structures;

    public HandCounts With(SpecificCardType card, int more) => ShownGame.Find<CardRecord>(card)?.CardType switch
    {
        CardType.VineCard          => this with { Vines = Vines + more },
        CardType.SummerVisitorCard => this with { SummerVisitors = SummerVisitors + more },
        CardType.OrderCard         => this with { Orders = Orders + more },
        CardType.WinterVisitorCard => this with { WinterVisitors = WinterVisitors + more },
        CardType.StructureCard     => this with { Structures = Structures + more },
        _                          => this,
    };
}

/// <summary>A player's workers, and which of them are at home. The temporary worker counts only while it is there.</summary>
readonly record struct Crew(Guid Owner, int Normal, int NormalAtHome, Crew.Member First, Crew.Member Second, Crew.Member Grande)
{
    public readonly record struct Member(WorkerType Type, bool Owned, bool AtHome);

    /// <summary>From left to right.</summary>
    public IEnumerable<Member> Members
    {
        get
        {
            for (var left = Math.Max(Normal, NormalAtHome); left > 0; left--)
                yield return new(WorkerType.Normal, true, left <= NormalAtHome);
            foreach (var member in new[] { First, Second, Grande })
                if (member.Owned)
                    yield return member;
        }
    }

    public static Crew Of(Player player, Game game)
    {
        var (first, second) = (Special(0), Special(1));
        return new(player.Id, player.WorkersPerTurn - (first.Owned ? 1 : 0) - (second.Owned ? 1 : 0), AtHome(WorkerType.Normal),
            first, second, new(WorkerType.Grande, true, AtHome(WorkerType.Grande) > 0));

        int AtHome(WorkerType type) => player.AvailableWorkers.Count(worker => worker.WorkerType == type);

        Member Special(int index) => game.HasOption(LorvaneOptions.SpecialWorkers) && index < game.SpecialWorkerTypes.Length
            ? new(game.SpecialWorkerTypes[index], player.SpecialWorkers[index], AtHome(game.SpecialWorkerTypes[index]) > 0)
            : default;
    }

    /// <summary>The same workers, as far as they are at home now.</summary>
    /// <param name="coming">How many of those are still to be shown as they come.</param>
    public Crew AtHomeAsIn(Crew now, int coming) => this with
    {
        NormalAtHome = now.NormalAtHome - coming,
        First = First with { AtHome = now.First.AtHome },
        Second = Second with { AtHome = now.Second.AtHome },
        Grande = Grande with { AtHome = now.Grande.AtHome },
    };

    public Crew Joined(WorkerType type) =>
        type == WorkerType.Normal ? this with { NormalAtHome = NormalAtHome + 1 } : With(type, member => member with { Owned = true });

    /// <summary>A new worker is a normal one, until its type has been chosen.</summary>
    /// <param name="atHome">It can be placed at once, not only next year.</param>
    public Crew Trained(WorkerType type, bool atHome)
    {
        var (more, present) = type == WorkerType.Normal ? (1, atHome ? 1 : 0) : (-1, atHome ? -1 : 0);
        var crew = this with { Normal = Normal + more, NormalAtHome = NormalAtHome + present };
        return type == WorkerType.Normal ? crew : crew.With(type, member => member with { Owned = true, AtHome = atHome });
    }

    public Crew Left(WorkerType type) =>
        type == WorkerType.Normal ? this with { NormalAtHome = Math.Max(0, NormalAtHome - 1) } : With(type, member => member with { AtHome = false });

    Crew With(WorkerType type, Func<Member, Member> change) =>
        type == First.Type ? this with { First = change(First) }
        : type == Second.Type ? this with { Second = change(Second) }
        : this with { Grande = change(Grande) };
}
