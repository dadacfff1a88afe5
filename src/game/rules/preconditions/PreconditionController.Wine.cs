namespace korvo.Logic.QLN;

// Wine: holding it and making it from grapes.
partial class PreconditionController
{
    /// <summary>Wines of enough different values; kinds of the same value count once.</summary>
    public static bool EvaluateHasWinePrecondition(HasWinePrecondition precondition, Game game, Player activePlayer) =>
        HoldsWine(activePlayer, precondition.MinValue, precondition.MinCount);

    static bool HoldsWine(Player player, int minValue, int count = 1)
    {
        for (var value = Math.Max(0, minValue); value <= 9; value++)
            if ((player.RedWines[value] || player.WhiteWines[value] || player.BlushWines[value] || player.SparklingWines[value])
                && --count <= 0)
                return true;
        return false;
    }

    public static bool EvaluateCanMakeWinePrecondition(CanMakeWinePrecondition precondition, Game game, Player activePlayer) =>
        CanMakeWine(activePlayer, precondition.MustBeType, precondition.MinValue, precondition.IgnoreCellar);

    static bool CanMakeWine(Player player, WineType kind, int minValue, bool ignoreCellar)
    {
        var red = HighestBelow(player.RedGrapes, 10);
        var white = HighestBelow(player.WhiteGrapes, 10);
        if (Makes(WineType.Red, player.RedWines, 1, red) || Makes(WineType.White, player.WhiteWines, 1, white))
            return true;
        if (red == 0 || white == 0)
            return false;
        if (Makes(WineType.Blush, player.BlushWines, 4, red + white))
            return true;

        // Sparkling wine takes a second red grape, except with a charmat tank.
        var secondRed = HighestBelow(player.RedGrapes, red);
        return (secondRed > 0 || player.HasStructureCard(SpecificCardType.T_Charmat))
            && Makes(WineType.Sparkling, player.SparklingWines, 7, red + white + secondRed);

        bool Makes(WineType made, bool[] wines, int lowest, int grapes) =>
            (kind == made || kind == WineType.Any)
            && grapes >= LowestFree(player, wines, Math.Max(lowest, minValue), ignoreCellar);
    }

    /// <summary>The value that a new wine would take at least; beyond reach when the track or the cellar ends before.</summary>
    static int LowestFree(Player player, bool[] wines, int value, bool ignoreCellar)
    {
        while (value <= 9 && wines[value])
            value++;
        return value <= 9 && (ignoreCellar || value <= CellarLimit(player)) ? value : int.MaxValue;
    }

    internal static int CellarLimit(Player player) =>
        !IsBuilt(player, StructureType.MediumCellar) ? 3 : !IsBuilt(player, StructureType.LargeCellar) ? 6 : 9;

    static int HighestBelow(bool[] grapes, int value)
    {
        while (--value > 0 && !grapes[value])
        {
        }
        return Math.Max(0, value);
    }
}
