/*
 * Decides whether actions and single preconditions are legal, for a plain question or just before
 * an action runs. The public checks pack the paid-Soldato flag into Assumptions and go on to
 * MayRun or Holds. MayRun goes through an action's preconditions and, for a choice, comes back to
 * itself through HasPlayable for the alternatives. Holds picks the evaluator by the precondition's
 * type. Assumptions go down with the calls, so lira can be counted as spent without touching the
 * player. Only when an action is about to run does a failed precondition reach Refuse, which
 * throws or answers false.
 */
namespace korvo.Logic.QLN;

/// <summary>
/// Answers what is legal: may this action run now, does this precondition hold? Pure questions: they change nothing,
/// allocate nothing and may be asked on several copies of a game at once.
/// </summary>
public static partial class PreconditionController
{
    /// <summary>Whether an action may run. A choice also needs an alternative that may run, a choice of two needs two.</summary>
    public static bool CheckAllPreconditions(
        QLNActionBase action, Game game, Player player,
        bool justchecking, bool SoldatoAlreadyPaid, IQLNMessageManager? messageManager) =>
        MayRun(action, game, player, new(SoldatoAlreadyPaid), justchecking, messageManager);

    /// <summary>
    /// Whether a precondition holds. Without <paramref name="justchecking"/> it guards an action about to run: a
    /// failure then breaks the rules, unless the precondition is unblocked or a worker placed ahead is due.
    /// </summary>
    public static bool EvaluatePrecondition(
        PreconditionBase precondition, Game game, Player activePlayer,
        bool justchecking, bool SoldatoAlreadyPaid, IQLNMessageManager? messageManager, bool dontCorrectForPlacement) =>
        Holds(precondition, game, activePlayer, new(SoldatoAlreadyPaid), dontCorrectForPlacement)
        || (!justchecking && Refuse(precondition, game, activePlayer, messageManager));

    /// <summary>
    /// Left at its defaults this only asks: a failed precondition gives false, and Refuse is never
    /// reached. With justchecking off, the same walk can throw or show a message, and that setting
    /// goes down to the alternatives of a choice too.
    /// </summary>
    internal static bool MayRun(
        QLNActionBase action, Game game, Player player, in Assumptions assumed,
        bool justchecking = true, IQLNMessageManager? port = null)
    {
        // A choice of two is decided by its alternatives alone, before IsInVain or its own
        // preconditions are looked at. The alternatives keep what is assumed about lira and the
        // Soldato, but not the space: with Space null, SpaceFee finds a fee only for a
        // precondition that names a space itself.
        if (action is SelectTwoActionsAction two)
            return HasPlayable(two.ActionsToSelectFrom, 2, game, player, assumed with { Space = null }, justchecking, port);
        // Stands before the preconditions, so an action in vain is turned down quietly: Refuse
        // isn't asked, and nothing is thrown or shown for it even when justchecking is off.
        if (ActionController.IsInVain(action, game, player))
            return false;

        // The first failure decides. Refuse has no true answer, so with justchecking off a failed
        // precondition either returns false here or leaves by an exception; it can't let the
        // action through.
        foreach (var precondition in action.Preconditions)
            if (!Holds(precondition, game, player, assumed) && (justchecking || !Refuse(precondition, game, player, port)))
                return false;

        // A single choice has to pass its own preconditions first and then needs one alternative.
        // Any other action is through at this point.
        return action is not SelectActionAction one
            || HasPlayable(one.ActionsToSelectFrom, 1, game, player, assumed with { Space = null }, justchecking, port);
    }

    static bool HasPlayable(
        List<QLNActionBase> alternatives, int needed, Game game, Player player, in Assumptions assumed,
        bool justchecking = true, IQLNMessageManager? port = null)
    {
        // The count falls only for an alternative that may run, because && stops before --needed
        // otherwise. With needed at 2 and answers no, yes, yes, it goes 2, 1, 0 and the third one
        // returns true. Alternatives behind that one aren't asked. An empty list, or too few
        // playable ones, ends in false.
        foreach (var alternative in alternatives)
            if (MayRun(alternative, game, player, assumed, justchecking, port) && --needed == 0)
                return true;
        return false;
    }

    /// <summary>Always false: the guarded action is skipped. Where that isn't allowed, the rules are broken.</summary>
    static bool Refuse(PreconditionBase precondition, Game game, Player player, IQLNMessageManager? port)
    {
        // Comes first, so an unblocked precondition is skipped without a message, whether or not a
        // planner action is being done.
        if (precondition.Unblocked)
            return false;
        if (!game.DoingPlannerAction)
            throw new RuleException($"Precondition: {precondition.Type} Blocked!");

        // Reached only during a planner action, where a failure is allowed. The player is told if
        // there is a port, and the action is skipped either way.
        port?.DisplayNoLegalActions(player.Id);
        return false;
    }

    /// <summary>
    /// The runtime type picks the evaluator, so a new kind of precondition needs its own arm:
    /// without one the last arm throws, even for a mere question. Only evaluators that take the
    /// assumptions can reckon with lira spent, a paid Soldato or the space. The placement flag
    /// matters to HasAvailableWorkerPrecondition alone, and is false unless EvaluatePrecondition
    /// passes it.
    /// </summary>
    static bool Holds(
        PreconditionBase precondition, Game game, Player player, in Assumptions assumed,
        bool dontCorrectForPlacement = false) => precondition switch
    {
        CanPlayQueenPrecondition p                    => EvaluateCanPlayQueenPrecondition(p, game, player),
        MinLiraPrecondition p                         => EvaluateMinLiraPrecondition(p, game, player, assumed),
        MinScorePrecondition p                        => EvaluateMinScorePrecondition(p, game, player),
        MinResidualPrecondition p                     => EvaluateMinResidualPrecondition(p, game, player),
        CanBuildAnyStructurePrecondition p            => EvaluateCanBuildAnyStructurePrecondition(p, game, player, assumed),
        CanBuildSpecificStructurePrecondition p       => EvaluateCanBuildSpecificStructurePrecondition(p, game, player, assumed),
        CanBuildThenPlantPrecondition p               => EvaluateCanBuildThenPlantPrecondition(p, game, player, assumed),
        CanBuildOrPlantPrecondition p                 => EvaluateCanBuildOrPlantPrecondition(p, game, player, assumed),
        HasCardTypePrecondition p                     => EvaluateHasCardTypePrecondition(p, game, player),
        HasWinePrecondition p                         => EvaluateHasWinePrecondition(p, game, player),
        HasStructurePrecondition p                    => EvaluateHasStructurePrecondition(p, game, player),
        CanPlantSpecificVinePrecondition p            => EvaluateCanPlantSpecificVinePrecondition(p, game, player),
        CanPlantAnyVinePrecondition p                 => EvaluateCanPlantAnyVinePrecondition(p, game, player),
        CanHarvestPrecondition p                      => EvaluateCanHarvestPrecondition(p, game, player),
        CanHarvestOrMakeWinePrecondition p            => EvaluateCanHarvestOrMakeWinePrecondition(p, game, player),
        CanSwitchVinesPrecondition p                  => EvaluateCanSwitchVinesPrecondition(p, game, player),
        CanMakeWinePrecondition p                     => EvaluateCanMakeWinePrecondition(p, game, player),
        CanFulfilSpecificOrderPrecondition p          => EvaluateCanFulfilSpecificOrderPrecondition(p, game, player),
        CanFulfilAnyOrderPrecondition p               => EvaluateCanFulfilAnyOrderPrecondition(p, game, player),
        CanBuySellFieldPrecondition p                 => EvaluateCanBuySellFieldPrecondition(p, game, player, assumed),
        DiscardPilesHaveCardsPrecondition p           => EvaluateDiscardPilesHaveCardsPrecondition(p, game, player),
        HasCrushedPrecondition p                      => EvaluateHasCrushedPrecondition(p, game, player),
        HasMinCardsPrecondition p                     => EvaluateHasMinCardsPrecondition(p, game, player),
        HasMinWorkersPrecondition p                   => EvaluateHasMinWorkersPrecondition(p, game, player),
        CanSellGrapeBuySellFieldPrecondition p        => EvaluateCanSellGrapeBuySellFieldPrecondition(p, game, player, assumed),
        CanPlaySeasonalVisitorPrecondition p          => EvaluateCanPlaySeasonalVisitorPrecondition(p, game, player, assumed),
        CanUprootPrecondition p                       => EvaluateCanUprootPrecondition(p, game, player),
        CanUpgradeCellarPrecondition p                => EvaluateCanUpgradeCellarPrecondition(p, game, player, assumed),
        IsOrIsNotSeasonPrecondition p                 => EvaluateIsOrIsNotSeasonPrecondition(p, game, player),
        HasAvailableWorkerPrecondition p              => EvaluateHasAvailableWorkerPrecondition(p, game, player, dontCorrectForPlacement, assumed),
        HasRetrievableWorkerPrecondition p            => EvaluateHasRetrievableWorkerPrecondition(p, game, player, assumed),
        CanTrainPrecondition p                        => EvaluateCanTrainPrecondition(p, game, player, assumed),
        CanSellGrapePrecondition p                    => EvaluateCanSellGrapePrecondition(p, game, player),
        CanTradeOneForOnePrecondition p               => EvaluateCanTradeOneForOnePrecondition(p, game, player, assumed),
        HasSpaceForStructureCardPrecondition p        => EvaluateHasSpaceForStructureCardPrecondition(p, game, player),
        LogicalOrPrecondition p                       => EvaluateLogicalOrPrecondition(p, game, player, assumed),
        CanDoActionSpaceAfterRetrievingPrecondition p => EvaluateCanDoActionSpaceAfterRetrievingPrecondition(p, game, player, assumed),
        CanDoBonusActionAfterPayingLiraPrecondition p => EvaluateCanDoActionSpaceAfterPayingLiraPrecondition(p, game, player, assumed),
        CanDestroyStructureCardPrecondition p         => EvaluateCanDestroyStructureCardPrecondition(p, game, player),
        HasStarPrecondition p                         => EvaluateHasStarPrecondition(p, game, player),
        _ => throw new RuleException($"Unknown Precondition:{precondition.Type}"),
    };

    /// <summary>Any of the listed preconditions.</summary>
    public static bool EvaluateLogicalOrPrecondition(
        LogicalOrPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        // Alternatives go straight to Holds, so one that fails is neither refused nor reported;
        // only the failure of the whole list can be. The first that holds ends the search, and an
        // empty list holds never. The space is dropped for them, as for the alternatives of a
        // choice.
        foreach (var alternative in precondition.ListOfPreconditions)
            if (Holds(alternative, game, activePlayer, assumed with { Space = null }))
                return true;
        return false;
    }

    /// <summary>
    /// What the player would have left after the assumed payment: 5 lira with 3 assumed spent count
    /// as 2. Nothing stops the result from going below zero.
    /// </summary>
    static int Lira(Player player, in Assumptions assumed) => player.Lira - assumed.LiraSpent;

    /// <summary>What other players' Soldato workers ask on the space that the guarded action comes from.</summary>
    static int SpaceFee(PreconditionBase precondition, Game game, Player player, in Assumptions assumed)
    {
        if (assumed.SoldatoPaid)
            return 0;

        // A space named by the precondition goes before the one assumed for the action. If neither
        // gives one, type is null, no space matches and the fee is 0. The first matching space
        // settles the fee.
        var type = precondition.FromActionSpace != ActionSpaceType.NONE ? precondition.FromActionSpace : assumed.Space;
        foreach (var space in game.ActionSpaces)
            if (space.ActionSpaceType == type)
                return space.EnemySoldatos(game, player.Id);
        return 0;
    }
}
