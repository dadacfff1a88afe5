/*
 * Answers legality questions about fields: whether a player can harvest, uproot, plant, switch
 * vines, or sell a field and buy it back. The Evaluate methods unpack a precondition, and helpers
 * then try fields 0 to 2, or pairs of them, until one will do. The structure card over a field
 * lies in the slot of that number plus 2. For planting, CanPlantAny walks the hand and CanPlant
 * asks MeetsNeeds before it looks for room; the tests for building use CanPlantAny too. Lira
 * matters here only for buying a field back.
 */
namespace korvo.Logic.QLN;

// Fields: planting, harvesting, uprooting, switching, selling and buying back.
partial class PreconditionController
{
    public static bool EvaluateCanHarvestPrecondition(CanHarvestPrecondition precondition, Game game, Player activePlayer) =>
        CanHarvest(activePlayer);

    /// <summary>
    /// Any type and a minimum of 0 ask for the least wine possible, but the cellar still limits it:
    /// without a medium cellar, a player whose red wines 1 to 3 are taken can't make another red
    /// one, whatever the grape.
    /// </summary>
    public static bool EvaluateCanHarvestOrMakeWinePrecondition(
        CanHarvestOrMakeWinePrecondition precondition, Game game, Player activePlayer) =>
        CanHarvest(activePlayer) || CanMakeWine(activePlayer, WineType.Any, 0, ignoreCellar: false);

    static bool CanHarvest(Player player)
    {
        for (var field = 0; field < 3; field++)
            if (CanHarvest(player, field))
                return true;
        return false;
    }

    /// <summary>
    /// The vines stay in the field after a harvest, so the flag for this year has to rule out a
    /// second one.
    /// </summary>
    public static bool CanHarvest(Player player, int field) => player.FieldsVine[field].Count > 0 && !player.FieldsHarvestedThisYear[field];

    public static bool EvaluateCanUprootPrecondition(CanUprootPrecondition precondition, Game game, Player activePlayer)
    {
        var fields = activePlayer.FieldsVine;
        // Vines are counted over all three fields together, and an amount of 0 still asks for one
        // vine.
        return fields[0].Count + fields[1].Count + fields[2].Count >= Math.Max(1, precondition.Amount);
    }

    /// <summary>Some empty field can be sold, or a sold one bought back.</summary>
    public static bool EvaluateCanBuySellFieldPrecondition(
        CanBuySellFieldPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        CanBuySellField(activePlayer, Lira(activePlayer, assumed) - SpaceFee(precondition, game, activePlayer, assumed), underCards: false);

    /// <summary>As the two tests apart, except that a field under a structure card counts as one to sell.</summary>
    public static bool EvaluateCanSellGrapeBuySellFieldPrecondition(
        CanSellGrapeBuySellFieldPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default) =>
        HoldsGrapes(activePlayer, 1)
        || CanBuySellField(activePlayer, Lira(activePlayer, assumed) - SpaceFee(precondition, game, activePlayer, assumed), underCards: true);

    /// <summary>
    /// The lira passed in has the fee of the space taken off already. It limits buying back only,
    /// so a player who can't pay anything may still pass by having an empty field to sell.
    /// </summary>
    static bool CanBuySellField(Player player, int lira, bool underCards)
    {
        for (var field = 0; field < 3; field++)
            if (player.FieldsAvailable[field]
                ? player.FieldsVine[field].Count == 0 && (underCards || player.StructureCards[field + 2] == null)
                : lira >= ActionController.FieldValue(field))
                return true;
        return false;
    }

    public static bool EvaluateCanPlantSpecificVinePrecondition(
        CanPlantSpecificVinePrecondition precondition, Game game, Player activePlayer) =>
        CanPlant(precondition.VineCard!, game, activePlayer,
            precondition.IgnoreFieldValue, precondition.IgnorePrerequisites, precondition.WillHaveTrellis, precondition.WillHaveIrrigation);

    public static bool EvaluateCanPlantAnyVinePrecondition(CanPlantAnyVinePrecondition precondition, Game game, Player activePlayer) =>
        CanPlantAny(game, activePlayer,
            precondition.IgnoreFieldValue, precondition.IgnorePrerequisites, precondition.WillHaveTrellis, precondition.WillHaveIrrigation);

    /// <summary>
    /// The hand mixes card types, so other cards are skipped. The defaults ask about the board as
    /// it stands; callers pass the flags when a card waives a limit or a trellis or irrigation is
    /// about to come.
    /// </summary>
    static bool CanPlantAny(
        Game game, Player player,
        bool ignoreValue = false, bool ignoreNeeds = false, bool trellisComes = false, bool irrigationComes = false)
    {
        foreach (var id in player.CardHand)
            if (game.AllCards[(int)id] is VineCard vine
                && CanPlant(vine, game, player, ignoreValue, ignoreNeeds, trellisComes, irrigationComes))
                return true;
        return false;
    }

    static bool CanPlant(
        VineCard vine, Game game, Player player, bool ignoreValue, bool ignoreNeeds, bool trellisComes, bool irrigationComes)
    {
        // A hidden vine has no known needs or value, so it skips MeetsNeeds and fits wherever any
        // room is left.
        var hidden = vine.SpecificCardType == SpecificCardType.V_Unknown;
        if (!hidden && !MeetsNeeds(vine, player, ignoreNeeds, trellisComes, irrigationComes))
            return false;

        for (var field = 0; field < 3; field++)
        {
            // A sold field or one covered by a structure card takes no vine, even when the field
            // limit is ignored.
            if (!player.FieldsAvailable[field] || player.StructureCards[field + 2] != null)
                continue;

            // Ignoring the limit replaces it with 99. Otherwise a field worth 6 that holds vines
            // of 4 has room for 2: a vine of total value 2 fits, one of 3 doesn't.
            var room = (ignoreValue ? 99 : ActionController.FieldValue(field)) - player.TotalFieldValue(game, field, false);
            if (hidden ? room > 0 : room >= vine.GetTotalValue())
                return true;
        }
        return false;
    }

    /// <summary>Of a trellis and an irrigation still to be built only one will come in time.</summary>
    static bool MeetsNeeds(VineCard vine, Player player, bool ignoreNeeds, bool trellisComes, bool irrigationComes)
    {
        // The aqueduct stands in for both buildings, so its owner passes whatever the vine asks
        // for.
        if ((!vine.Trellis && !vine.Irrigation) || ignoreNeeds || player.HasStructureCard(SpecificCardType.T_Aqueduct))
            return true;

        var lacksTrellis = vine.Trellis && !player.Buildings[(int)StructureType.Trellis];
        var lacksIrrigation = vine.Irrigation && !player.Buildings[(int)StructureType.Irrigation];
        // A missing building is excused only if it is the one to come. For a vine that needs both,
        // a built irrigation and a coming trellis will do, but two coming buildings won't, as the
        // last line refuses that pair.
        return (!lacksTrellis || trellisComes)
            && (!lacksIrrigation || irrigationComes)
            && !(vine.Trellis && vine.Irrigation && trellisComes && irrigationComes);
    }

    /// <summary>Two vines of different fields can change places within the limits of both.</summary>
    public static bool EvaluateCanSwitchVinesPrecondition(CanSwitchVinesPrecondition precondition, Game game, Player activePlayer) =>
        CanSwitch(game, activePlayer, 0, 1) || CanSwitch(game, activePlayer, 0, 2) || CanSwitch(game, activePlayer, 1, 2);

    /// <summary>
    /// Tries each pair of vines from the two fields. An empty field gives no pair, so a vine can't
    /// simply move across.
    /// </summary>
    static bool CanSwitch(Game game, Player player, int first, int second)
    {
        var room1 = ActionController.FieldValue(first) - player.TotalFieldValue(game, first, false);
        var room2 = ActionController.FieldValue(second) - player.TotalFieldValue(game, second, false);
        foreach (var id1 in player.FieldsVine[first])
            foreach (var id2 in player.FieldsVine[second])
            {
                var (vine1, vine2) = ((VineCard)game.AllCards[(int)id1], (VineCard)game.AllCards[(int)id2]);
                // The first field grows by the gain and the second shrinks by it. With room for 1
                // and 0, swapping a vine of 2 for one of 3 gives a gain of 1, and both tests hold
                // (1 <= 1, -1 <= 0).
                var gain = vine2.Red + vine2.White - vine1.Red - vine1.White;
                if (gain <= room1 && -gain <= room2)
                    return true;
            }
        return false;
    }
}
