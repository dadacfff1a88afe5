/*
 * Chooses the two special worker kinds of a game, or [Normal, Normal] when the option is off.
 * Required kinds are checked first, then the pool is shuffled, and the result comes from the
 * required kinds or from the front of the pool.
 */
using static korvo.Logic.QLN.WorkerType;

namespace korvo.Logic.QLN;

/// <summary>The two kinds of special workers in a game.</summary>
public static partial class GameComponentController
{
    /// <summary>Picks two kinds at random. The set-up may require one or two; its list loses what has no effect.</summary>
    public static WorkerType[] CreateSpecialWorkerTypes(Game game, List<WorkerType>? requiredTypes)
    {
        if (!game.HasOption(LorvaneOptions.SpecialWorkers))
            return [Normal, Normal];

        List<WorkerType> pool = [Farmer, Mafioso, Chef, Innkeeper, Professore, Soldato, Politico, Oracle, Merchant, Traveler, Messenger];
        if (requiredTypes?.TrueForAll(pool.Contains) == false)
            throw new RuleException("Only special workers can be required");

        if (game.PlayerGuidsSorted.Count == 2)
        {
            pool.Remove(Innkeeper);
            if (requiredTypes != null)
                game.InnkeeperOverride = requiredTypes.RemoveAll(type => type == Innkeeper) > 0;
        }
        if (requiredTypes?.Count > 2)
            throw new RuleException("Can't have more than 2 types");

        // These shuffles run even if two kinds are required and the pool goes unused, so the
        // random generator moves on all the same.
        for (var i = 0; i < 4; i++)
            pool = Shuffled(game, pool);

        if (requiredTypes is [var first, var second])
        {
            if (first != second)
                return [first, second];
            // [Chef, Chef] becomes [Chef] and goes on as one required kind.
            requiredTypes.RemoveAt(1);
        }
        if (requiredTypes is [var required])
            while (pool[0] != required && pool[1] != required)
                pool = Shuffled(game, pool);
        return [pool[0], pool[1]];
    }
}
