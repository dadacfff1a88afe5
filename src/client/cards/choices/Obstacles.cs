/*
 * Turns a step that the rules refuse into a short text for the player at the screen. Of first asks
 * PreconditionController about the step as a whole, and only after a refusal does it look for the
 * single condition to blame, which Explain then puts into words. The empty result is a signal too:
 * StructureCardController lets its card be used only when Of returns it.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>Says in a few words why the player at the screen can't take a step. Whether he can is for the rules alone to say.</summary>
public static class Obstacles
{
    /// <summary>Empty when the step can be taken.</summary>
    public static Words Of(QLNActionBase step)
    {
        // Both come from Answering, so the result holds for the player who is answering now and
        // changes with the state of the game.
        var (game, player) = (Answering.Game, Answering.Player);
        // The worker stands already, so the Soldatos have been paid.
        if (PreconditionController.CheckAllPreconditions(step, game, player, justchecking: true, SoldatoAlreadyPaid: true, null)) return default;
        // Takes the first condition that fails, in the order of the step's list; if several fail,
        // the player reads about that one only. The conditions are tested one at a time here, so
        // none may fail even though the check of the whole step did.
        var broken = step.Preconditions.Find(condition => !PreconditionController.EvaluatePrecondition(condition, game, player, true, true, null, false));
        // Null means that no single condition was to blame, so the text then depends on the kind
        // of step alone.
        return broken != null ? Explain(broken, player) : Term(step is SelectActionAction ? "Blocked/NoOption" : "Choice/Blocked");
    }

    /// <summary>
    /// The first matching arm wins, so an arm with a property pattern must stand above the plain
    /// one of its type: crushed grapes with an Amount of 3 give "Blocked/Grapes", with 1
    /// "Blocked/NoGrapes". For coins the text gets what is lacking: a price of 5 with 3 lira in
    /// hand passes 2. Some conditions can fail for two reasons, and the player's state decides
    /// between them: training names the crew from 5 workers per turn on, and the coins below that.
    /// A condition without an arm gets the general text.
    /// </summary>
    static Words Explain(PreconditionBase condition, Player player) => condition switch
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
        CanMakeWinePrecondition                     => Term("Blocked/MakeWine"),
        CanFulfilAnyOrderPrecondition               => Term("Blocked/Order"),
        CanHarvestPrecondition                      => Term("Blocked/Harvest"),
        CanHarvestOrMakeWinePrecondition            => Term("Blocked/Harvest"),
        CanPlantAnyVinePrecondition                 => Term("Blocked/Plant"),
        CanUprootPrecondition                       => Term("Blocked/Uproot"),
        CanSwitchVinesPrecondition                  => Term("Blocked/Swap"),
        CanBuySellFieldPrecondition                 => Term("Blocked/Field"),
        CanSellGrapeBuySellFieldPrecondition        => Term("Blocked/Sell"),
        CanTradeOneForOnePrecondition               => Term("Blocked/Trade"),
        CanBuildAnyStructurePrecondition            => Term("Blocked/Build"),
        CanBuildThenPlantPrecondition               => Term("Blocked/BuildAndPlant"),
        CanBuildOrPlantPrecondition                 => Term("Blocked/BuildOrPlant"),
        CanBuildSpecificStructurePrecondition build => Term(player.Buildings[(int)build.StructureType] ? "Mat/Built" : "Blocked/Coins"),
        CanUpgradeCellarPrecondition                => Term(player.Buildings[(int)StructureType.LargeCellar] ? "Blocked/Cellar" : "Blocked/Coins"),
        CanTrainPrecondition                        => Term(player.WorkersPerTurn > 4 ? "Blocked/Crew" : "Blocked/Coins"),
        CanPlaySeasonalVisitorPrecondition          => Term("Blocked/Visitor"),
        HasAvailableWorkerPrecondition              => Term("Blocked/NoWorker"),
        HasRetrievableWorkerPrecondition            => Term("Blocked/TakeBack"),
        DiscardPilesHaveCardsPrecondition           => Term("Blocked/Piles"),
        IsOrIsNotSeasonPrecondition                 => Term("Board/NotThisSeason"),
        CanPlayQueenPrecondition                    => Term("Blocked/Queen"),
        _                                           => Term("Choice/Blocked"),
    };
}
