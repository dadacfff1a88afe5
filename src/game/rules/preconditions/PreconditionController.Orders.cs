/*
 * Decides whether a player's wines can fill a wine order, either a given one or any in hand. The
 * cellar is packed into one number with a bit for each wine, so that a delivery can be tried on a
 * copy without touching the player. CanFulfil builds that number with WinesOf and passes it to
 * Delivers, which takes wines out through FindWine; if a free ageing step is granted, it tries
 * again with each wine aged by one.
 */
namespace korvo.Logic.QLN;

// Wine orders: whether the player's wines can fill them.
partial class PreconditionController
{
    public static bool EvaluateCanFulfilAnyOrderPrecondition(CanFulfilAnyOrderPrecondition precondition, Game game, Player activePlayer)
    {
        var wines = activePlayer.TotalWines();
        // A cheap count comes first: each wine serves one demand only, so an order for three wines
        // is hopeless with two. The costlier matching runs only if some order passes.
        var enoughWines = false;
        foreach (var id in activePlayer.CardHand)
        {
            // A hidden order can't be checked, so any wine at all is enough here, whatever the
            // other cards in hand.
            if (id == SpecificCardType.O_Unknown)
                return wines > 0;
            if (game.AllCards[(int)id] is OrderCard order)
                enoughWines |= wines >= order.Red.Count + order.White.Count + order.Blush.Count + order.Sparkling.Count;
        }
        if (!enoughWines)
            return false;

        foreach (var id in activePlayer.CardHand)
            if (game.AllCards[(int)id] is OrderCard order
                && CanFulfil(order, activePlayer, precondition.IgnoreTypes, precondition.freeAgeStep))
                return true;
        return false;
    }

    public static bool EvaluateCanFulfilSpecificOrderPrecondition(
        CanFulfilSpecificOrderPrecondition precondition, Game game, Player activePlayer) =>
        CanFulfil(precondition.Order!, activePlayer, precondition.IgnoreTypes, precondition.freeAgeStep);

    static bool CanFulfil(OrderCard order, Player player, bool ignoreTypes, bool freeAgeStep)
    {
        // For a single hidden order the bar is higher than for the whole hand: one wine of value 4
        // or more.
        if (order.SpecificCardType == SpecificCardType.O_Unknown)
            return HoldsWine(player, 4);
        if (ignoreTypes && freeAgeStep)
            throw new RuleException("Not prepared to handle combination");

        var cellar = WinesOf(player);
        if (Delivers(cellar, order, ignoreTypes))
            return true;

        // Ages one wine at a time, each try starting from the full cellar. The two flips clear the
        // old bit and set the next one, which holds only while that next place is free. Value 9 is
        // left out, as it has no next place.
        for (var kind = WineType.Red; freeAgeStep && kind <= WineType.Sparkling; kind++)
            for (var value = 1; value < 9; value++)
                if (player.HasWine(kind, value) && ActionController.WineCanAge(player, kind, value)
                    && Delivers(cellar ^ Bit(kind, value) ^ Bit(kind, value + 1), order, ignoreTypes))
                    return true;
        return false;
    }

    /// <summary>All wines of a player, with a bit for each.</summary>
    static ulong WinesOf(Player player)
    {
        var cellar = 0UL;
        for (var kind = WineType.Red; kind <= WineType.Sparkling; kind++)
        {
            var wines = player.Wines(kind);
            for (var value = 1; value <= 9; value++)
                if (wines[value])
                    cellar |= Bit(kind, value);
        }
        return cellar;
    }

    /// <summary>
    /// The number is passed by value, so wines used up in one try are back for the next. Within a
    /// try they stay used across all four lists.
    /// </summary>
    static bool Delivers(ulong cellar, OrderCard order, bool ignoreTypes)
    {
        return FindAll(order.Red, WineType.Red) && FindAll(order.White, WineType.White)
            && FindAll(order.Blush, WineType.Blush) && FindAll(order.Sparkling, WineType.Sparkling);

        bool FindAll(List<int> values, WineType kind)
        {
            foreach (var value in values)
                if (!FindWine(ref cellar, ignoreTypes ? WineType.Any : kind, value))
                    return false;
            return true;
        }
    }

    /// <summary>Takes the cheapest wine that will do.</summary>
    static bool FindWine(ref ulong cellar, WineType requiredType, int minValue)
    {
        // Starting at the demanded value spares the better wines: for demands of 2 and 5 with reds
        // 3 and 5, the 2 takes the 3 and leaves the 5.
        for (var value = minValue; value <= 9; value++)
            for (var kind = WineType.Red; kind <= WineType.Sparkling; kind++)
                if ((requiredType == kind || requiredType == WineType.Any) && (cellar & Bit(kind, value)) != 0)
                {
                    cellar ^= Bit(kind, value);
                    return true;
                }
        return false;
    }

    /// <summary>
    /// Each kind gets ten bits, so values up to 9 never run into the next kind.
    /// </summary>
    static ulong Bit(WineType kind, int value) => 1UL << (10 * (int)kind + value);
}
