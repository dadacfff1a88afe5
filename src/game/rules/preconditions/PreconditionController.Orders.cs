namespace korvo.Logic.QLN;

// Wine orders: whether the player's wines can fill them.
partial class PreconditionController
{
    public static bool EvaluateCanFulfilAnyOrderPrecondition(CanFulfilAnyOrderPrecondition precondition, Game game, Player activePlayer)
    {
        var wines = activePlayer.TotalWines();
        var enoughWines = false;
        foreach (var id in activePlayer.CardHand)
        {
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
        if (order.SpecificCardType == SpecificCardType.O_Unknown)
            return HoldsWine(player, 4);
        if (ignoreTypes && freeAgeStep)
            throw new RuleException("Not prepared to handle combination");

        var used = 0UL;
        return Delivers(player, order.Red, WineType.Red, ignoreTypes, ref freeAgeStep, ref used)
            && Delivers(player, order.White, WineType.White, ignoreTypes, ref freeAgeStep, ref used)
            && Delivers(player, order.Blush, WineType.Blush, ignoreTypes, ref freeAgeStep, ref used)
            && Delivers(player, order.Sparkling, WineType.Sparkling, ignoreTypes, ref freeAgeStep, ref used);
    }

    static bool Delivers(Player player, List<int> values, WineType kind, bool ignoreTypes, ref bool freeAgeStep, ref ulong used)
    {
        foreach (var value in values)
        {
            if (FindWine(player, ignoreTypes ? WineType.Any : kind, value, ref used))
                continue;

            // One wine may be a step short, if it is still free and the cellar lets it age.
            var younger = Bit(kind, value - 1);
            if (!freeAgeStep || (used & younger) != 0 || !player.HasWine(kind, value - 1) || !ActionController.WineCanAge(player, kind, value - 1))
                return false;
            used |= younger;
            freeAgeStep = false;
        }
        return true;
    }

    /// <summary>Takes the cheapest wine that is still free and marks it in <paramref name="used"/>, which has a bit for each wine.</summary>
    public static bool FindWine(Player activePlayer, WineType requiredType, int minValue, ref ulong used)
    {
        for (var value = minValue; value <= 9; value++)
            for (var kind = WineType.Red; kind <= WineType.Sparkling; kind++)
            {
                var wine = Bit(kind, value);
                if ((used & wine) == 0 && (requiredType == kind || requiredType == WineType.Any) && activePlayer.HasWine(kind, value))
                {
                    used |= wine;
                    return true;
                }
            }
        return false;
    }

    static ulong Bit(WineType kind, int value) => 1UL << (10 * (int)kind + value);
}
