/*
 * Turns a step that the rules refuse into a short text for the player at the screen. Of first asks
 * PreconditionController about the step as a whole, then looks for the first condition that fails
 * by itself, and Explain picks a term by that condition's type. Where one type can fail for
 * several reasons, WhyNoVine, WhyNoWine and the building arm ask the rules again with a loosened
 * condition and see what would have made it pass. With no single condition to blame, the step may
 * still be in vain, and LossOf names the gain that finds no room. Nothing is stored: game and
 * player come from Answering or from the caller.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

/// <summary>Says in a few words why the player at the screen can't take a step. Whether they can is for the rules alone to say.</summary>
public static class Obstacles
{
    /// <summary>
    /// A discount meant to outweigh the price of any building, so that asking with it leaves coins
    /// out of the question. It must not fall below the dearest price.
    /// </summary>
    const int Enough = 99;

    /// <summary>Empty when the step can be taken.</summary>
    public static Words Of(QLNActionBase step)
    {
        var (game, player) = (Answering.Game, Answering.Player);
        // The worker stands already, so the Soldatos have been paid.
        if (PreconditionController.CheckAllPreconditions(step, game, player, justchecking: true, SoldatoAlreadyPaid: true, null))
            return default;
        // The list's order decides: if both the coins and the workers are lacking, only the
        // condition listed first is explained. Null means that each condition holds by itself
        // although the check of the whole step failed.
        var broken = step.Preconditions.Find(condition => !PreconditionController.EvaluatePrecondition(condition, game, player, true, true, null, false));
        return broken != null ? Explain(broken, game, player)
            : ActionController.IsInVain(step, game, player) ? LossOf(step)
            : Term(step is SelectActionAction ? "Blocked/NoOption" : "Choice/Blocked");
    }

    /// <summary>What of some steps' gains would be lost, because there is no room for it; else empty. They can be taken all the same.</summary>
    public static Words LossOf(params IEnumerable<QLNActionBase> steps) =>
        steps.SelectMany(step => step.FollowUpActions.Prepend(step)).FirstOrDefault(gain => ActionController.IsLost(gain, Answering.Player)) switch
        {
            null                        => default,
            ChangeResidualPaymentAction => Term("Blocked/HighestIncome"),
            _                           => Term("Blocked/GrapeRoom"),
        };

    /// <summary>
    /// Arms that narrow a type by a property or a guard must stand before the plain arm of that
    /// type. With a price of 4 and 1 lira in hand, the first arm hands 3 to its term, the coins
    /// still missing. For a building with MaxValue 0, the rules are asked again with the large
    /// discount: if that passes, only coins are lacking, else the plain arm answers. Training
    /// blames the crew from 5 workers on, and the coins below that. A condition type without an arm
    /// gets the general text.
    /// </summary>
    static Words Explain(PreconditionBase condition, Game game, Player player) => condition switch
    {
        MinLiraPrecondition coins                   => Term("Cards/TooExpensive", coins.Amount - player.Lira),
        MinScorePrecondition                        => Term("Blocked/Points"),
        MinResidualPrecondition                     => Term("Blocked/Income"),
        HasMinWorkersPrecondition workers           => Term("Blocked/Workers", workers.Amount),
        HasMinCardsPrecondition { CardType: CardType.AnyVisitor } => Term("Blocked/Visitors"),
        HasMinCardsPrecondition                     => Term("Blocked/Cards"),
        HasCrushedPrecondition { Amount: > 1 }      => Term("Blocked/Grapes"),
        HasCrushedPrecondition                      => Term("Blocked/NoGrapes"),
        CanSellGrapePrecondition                    => Term("Blocked/NoGrapes"),
        HasWinePrecondition { MinValue: > 1 } wine  => Term("Blocked/WineOf", wine.MinValue),
        HasWinePrecondition                         => Term("Blocked/NoWine"),
        CanMakeWinePrecondition wine                => Term(WhyNoWine(wine, game, player)),
        CanFulfilAnyOrderPrecondition               => Term(Holds(CardType.OrderCard, game, player) ? "Blocked/Order" : "Blocked/NoOrder"),
        CanHarvestPrecondition                      => Term(player.FieldsVine.Any(vines => vines.Count > 0) ? "Blocked/Harvest" : "Blocked/NoVines"),
        CanHarvestOrMakeWinePrecondition            => Term("Blocked/Harvest"),
        CanPlantAnyVinePrecondition plant           => Term(WhyNoVine(plant, game, player)),
        CanUprootPrecondition                       => Term("Blocked/Uproot"),
        CanSwitchVinesPrecondition                  => Term("Blocked/Swap"),
        CanBuySellFieldPrecondition                 => Term("Blocked/Field"),
        CanSellGrapeBuySellFieldPrecondition        => Term("Blocked/Sell"),
        CanTradeOneForOnePrecondition               => Term("Blocked/Trade"),
        CanBuildAnyStructurePrecondition { MaxValue: 0 } when PreconditionController.EvaluateCanBuildAnyStructurePrecondition(
            new() { Discount = Enough }, game, player) => Term("Blocked/Coins"),
        CanBuildAnyStructurePrecondition            => Term("Blocked/Build"),
        CanBuildThenPlantPrecondition               => Term("Blocked/BuildAndPlant"),
        CanBuildOrPlantPrecondition                 => Term("Blocked/BuildOrPlant"),
        CanBuildSpecificStructurePrecondition build => Term(player.Buildings[(int)build.StructureType] ? "Mat/Built" : "Blocked/Coins"),
        CanUpgradeCellarPrecondition                => Term(player.Buildings[(int)StructureType.LargeCellar] ? "Blocked/Cellar" : "Blocked/Coins"),
        CanTrainPrecondition                        => Term(player.WorkersPerTurn > 4 ? "Blocked/Crew" : "Blocked/Coins"),
        CanPlaySeasonalVisitorPrecondition visitor  => Term(Holds(visitor.CardType, game, player) ? "Blocked/Visitor"
            : visitor.CardType == CardType.SummerVisitorCard ? "Blocked/NoSummerVisitor" : "Blocked/NoWinterVisitor"),
        HasAvailableWorkerPrecondition              => Term("Blocked/NoWorker"),
        HasRetrievableWorkerPrecondition            => Term("Blocked/TakeBack"),
        DiscardPilesHaveCardsPrecondition           => Term("Blocked/Piles"),
        IsOrIsNotSeasonPrecondition                 => Term("Board/NotThisSeason"),
        CanPlayQueenPrecondition                    => Term("Blocked/Queen"),
        _                                           => Term("Choice/Blocked"),
    };

    /// <summary>The rules are asked what would help: a building, or a larger field.</summary>
    static string WhyNoVine(CanPlantAnyVinePrecondition plant, Game game, Player player)
    {
        // Goes from the smallest help to the largest and names the first that lets a vine be
        // planted. A card that needs both structures fails with either alone and passes only when
        // all needs are waived. If trellis and irrigation would each help, the trellis is named,
        // being asked first. A condition that already ignores the needs can't pass the first three
        // questions, which are no looser than the one that failed, and so comes to the field's
        // room. What lacks both a structure and room ends at the general text.
        return !Holds(CardType.VineCard, game, player) ? "Blocked/NoVine"
            : Helps(trellis: true) ? "Blocked/Trellis"
            : Helps(irrigation: true) ? "Blocked/Irrigation"
            : Helps(anyNeeds: true) ? "Blocked/TrellisAndIrrigation"
            : Helps(anyNeeds: plant.IgnorePrerequisites, anyValue: true) ? "Blocked/FieldRoom"
            : "Blocked/Plant";

        // Asks about an invented condition, not about a changed player. The original's waiver of
        // the field value is kept in each question, but its waiver of the needs is not: the caller
        // has to pass that as anyNeeds.
        bool Helps(bool trellis = false, bool irrigation = false, bool anyNeeds = false, bool anyValue = false) =>
            PreconditionController.EvaluateCanPlantAnyVinePrecondition(new()
            {
                WillHaveTrellis = trellis, WillHaveIrrigation = irrigation, IgnorePrerequisites = anyNeeds,
                IgnoreFieldValue = anyValue || plant.IgnoreFieldValue,
            }, game, player);
    }

    /// <summary>
    /// The grapes are flags, so one true among red and white means there is something to make wine
    /// of. For any type with a MinValue of 0 or 1 the cellar is then blamed without asking. From 2
    /// on, or for a fixed type, the rules are asked again as if the cellar didn't matter, and a yes
    /// puts the blame on it. A condition that ignores the cellar already skips this, as the cellar
    /// can't be what stopped it.
    /// </summary>
    static string WhyNoWine(CanMakeWinePrecondition wine, Game game, Player player) =>
        !player.RedGrapes.Concat(player.WhiteGrapes).Contains(true) ? "Blocked/NoGrapes"
        : wine is { MustBeType: WineType.Any, MinValue: < 2 }       // any grape makes one, if there is a place for it
            || !wine.IgnoreCellar && PreconditionController.EvaluateCanMakeWinePrecondition(
                new() { IgnoreCellar = true, MinValue = wine.MinValue, MustBeType = wine.MustBeType }, game, player) ? "Blocked/CellarRoom"
        : "Blocked/MakeWine";

    /// <summary>
    /// The hand holds ids, whose numbers are places in AllCards. The type is compared for equality,
    /// so a group such as AnyVisitor is not spread into its kinds.
    /// </summary>
    static bool Holds(CardType kind, Game game, Player player) => player.CardHand.Exists(id => game.AllCards[(int)id].CardType == kind);
}
