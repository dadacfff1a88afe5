/*
 * Decides whether structures and structure cards can be built, held or destroyed. Budget first
 * turns lira, discounts and the fee of the space into the highest price the player could pay, and
 * CanBuild and CanBuildAny hold that against the costs. CanBuild also keeps the building order of
 * the cellars. The tests that join building with planting pass on to CanPlantAny, telling it which
 * buildings may come in time.
 */
namespace korvo.Logic.QLN;

// Structures and structure cards: building, paying, making room, destroying.
partial class PreconditionController
{
    public static bool EvaluateHasStructurePrecondition(HasStructurePrecondition precondition, Game game, Player activePlayer) =>
        precondition.IsCard
            ? activePlayer.HasStructureCard(precondition.StructureCard)
            : IsBuilt(activePlayer, precondition.StructureType);

    public static bool EvaluateHasSpaceForStructureCardPrecondition(
        HasSpaceForStructureCardPrecondition precondition, Game game, Player activePlayer) =>
        activePlayer.HasRoomForStructureCard();

    /// <summary>Some structure card lies without a worker on it.</summary>
    public static bool EvaluateCanDestroyStructureCardPrecondition(
        CanDestroyStructureCardPrecondition precondition, Game game, Player activePlayer)
    {
        // All five slots are searched, including those that lie over fields. A card with a worker
        // on it has to stay.
        for (var slot = 0; slot < 5; slot++)
            if (activePlayer.StructureCards[slot] != null && activePlayer.StructureWorkers[slot] == null)
                return true;
        return false;
    }

    public static bool EvaluateCanBuildAnyStructurePrecondition(
        CanBuildAnyStructurePrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        CanBuildAny(game, activePlayer, Budget(precondition, precondition.Discount, game, activePlayer, assumed), precondition.MaxValue);

    public static bool EvaluateCanBuildSpecificStructurePrecondition(
        CanBuildSpecificStructurePrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        var budget = Budget(precondition, precondition.Discount, game, activePlayer, assumed);
        // A structure card needs a free place as well as the money, whereas a building has its own
        // place and needs only to be missing.
        return precondition.IsStructureCard
            ? budget >= precondition.StructureCard!.Cost && activePlayer.HasRoomForStructureCard()
            : CanBuild(activePlayer, precondition.StructureType, budget);
    }

    /// <summary>
    /// Either half is enough. Planting is tested on the board as it stands, without regard to the
    /// budget, and a maximum of 0 means no limit on the price.
    /// </summary>
    public static bool EvaluateCanBuildOrPlantPrecondition(
        CanBuildOrPlantPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        CanBuildAny(game, activePlayer, Budget(precondition, 0, game, activePlayer, assumed), maxValue: 0)
        || CanPlantAny(game, activePlayer);

    /// <summary>Some structure can be built, and some vine planted after that.</summary>
    public static bool EvaluateCanBuildThenPlantPrecondition(
        CanBuildThenPlantPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        var budget = Budget(precondition, precondition.Discount, game, activePlayer, assumed);
        // Finding one building that can be built settles the first half, and the answer then rests
        // on planting alone. The loop can stop there because the two flags don't depend on which
        // type was found. Both may be true although only one gets built; MeetsNeeds allows for
        // that.
        for (var type = StructureType.Trellis; type <= StructureType.LargeCellar; type++)
            if (CanBuild(activePlayer, type, budget))
                return CanPlantAny(game, activePlayer,
                    trellisComes: CanBuild(activePlayer, StructureType.Trellis, budget),
                    irrigationComes: CanBuild(activePlayer, StructureType.Irrigation, budget));
        return false;
    }

    public static bool EvaluateCanUpgradeCellarPrecondition(
        CanUpgradeCellarPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        // With both cellars built the next one is again the large one, which CanBuild refuses as
        // already built.
        var next = IsBuilt(activePlayer, StructureType.MediumCellar) ? StructureType.LargeCellar : StructureType.MediumCellar;
        return CanBuild(activePlayer, next, Budget(precondition, precondition.Discount, game, activePlayer, assumed));
    }

    static bool CanBuildAny(Game game, Player player, int budget, int maxValue)
    {
        // A maximum below 1 means no limit. The limit applies to the printed cost, before any
        // discount, so a discount can't bring a dearer structure within it.
        var dearest = maxValue >= 1 ? maxValue : int.MaxValue;
        for (var type = StructureType.Trellis; type <= StructureType.LargeCellar; type++)
            if (GameComponentController.GetStructureCost(type) <= dearest && CanBuild(player, type, budget))
                return true;

        // Buildings were tried first because they need neither the option nor a free place; from
        // here on only structure cards are left.
        if (!game.HasOption(LorvaneOptions.StructureCards) || !player.HasRoomForStructureCard())
            return false;
        foreach (var id in player.CardHand)
            if (game.AllCards[(int)id] is StructureCard card && card.Cost <= dearest && card.Cost <= budget)
                return true;
        return false;
    }

    /// <summary>
    /// Refuses a second copy, a price above the budget, and a large cellar without the medium one.
    /// </summary>
    static bool CanBuild(Player player, StructureType type, int budget) =>
        !IsBuilt(player, type)
        && budget >= GameComponentController.GetStructureCost(type)
        && (type != StructureType.LargeCellar || IsBuilt(player, StructureType.MediumCellar));

    static bool IsBuilt(Player player, StructureType type) => player.Buildings[(int)type];

    /// <summary>The price that the player could pay: lira and discounts, less the fee of the space.</summary>
    static int Budget(PreconditionBase precondition, int discount, Game game, Player player, in Assumptions assumed)
    {
        // With 4 lira, a discount of 2, a workshop and a fee of 1, the budget is 4 + 3 - 1 = 6.
        var lira = Lira(player, assumed);
        var fee = SpaceFee(precondition, game, player, assumed);
        // The workshop has to be added before the test for a free build below, as it counts
        // towards that threshold. When a free build can't cover the fee, the budget becomes -1,
        // which is too little even for a cost of 0.
        if (player.HasStructureCard(SpecificCardType.T_Workshop))
            discount++;

        // A free build pays for everything but the fee.
        return discount >= 91 && lira < fee ? -1 : lira + discount - fee;
    }
}
