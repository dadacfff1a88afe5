namespace korvo.Logic.QLN;

// What a space would still offer: visitor cards to play there, and its action after a worker's bonus has had its price.
partial class PreconditionController
{
    /// <summary>Whether a worker could do a space's action now, in a slot or beside them (-1).</summary>
    public static bool FindsWork(Worker worker, ActionSpace space, int slot, Game game, Player player)
    {
        // Under older rules the cards that count workers don't allow for the one who is being placed.
        var leaves = space.ActionSpaceType is ActionSpaceType.S_PlayVisitorCard or ActionSpaceType.W_PlayVisitorCard
            && !RulesChange.PlacedWorkerIsGone.In(game);
        var assumed = new Assumptions(WorkerPlaced: leaves ? worker : null);
        return MayRun(SlotAction(space, slot), game, player, assumed)
            || (worker.WorkerType == WorkerType.Farmer && FindsWorkWithBonus(space, game, player, assumed));
    }

    // The Farmer gets a bonus wherever they stand, and it may be what makes the work affordable.
    static bool FindsWorkWithBonus(ActionSpace space, Game game, Player player, in Assumptions assumed)
    {
        for (var slot = 0; slot < space.BonusOnlyActions?.Length; slot++)
            if (space.BonusOnlyActions[slot] != null && MayRun(space.FieldActions[slot], game, player, assumed))
                return true;
        return false;
    }

    /// <summary>Some visitor card in hand could be played, each price in it raised by the fee of the space.</summary>
    public static bool EvaluateCanPlaySeasonalVisitorPrecondition(
        CanPlaySeasonalVisitorPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        if (activePlayer.HasPassed)
            return false;

        var onSpace = assumed with { Space = precondition.FromActionSpace };
        foreach (var id in activePlayer.CardHand)
            if (game.AllCards[(int)id] is VisitorCard card && card.CardType == precondition.CardType
                && IsPlayable(card.Action, game, activePlayer, onSpace))
                return true;
        return false;
    }

    static bool IsPlayable(QLNActionBase action, Game game, Player player, in Assumptions onSpace) => action switch
    {
        // The alternatives of a card are priced on the space too, what is nested deeper is not.
        SelectTwoActionsAction two => HasPlayable(two.ActionsToSelectFrom, 2, game, player, onSpace),
        SelectActionAction one     => AllHold(one.Preconditions, game, player, onSpace with { Space = null })
                                      && HasPlayable(one.ActionsToSelectFrom, 1, game, player, onSpace),
        _                          => AllHold(action.Preconditions, game, player, onSpace),
    };

    static bool AllHold(List<PreconditionBase> preconditions, Game game, Player player, in Assumptions assumed)
    {
        foreach (var precondition in preconditions)
            if (!Holds(precondition, game, player, assumed))
                return false;
        return true;
    }

    /// <summary>The summer visitor space could still be used after taking a worker back from it.</summary>
    public static bool EvaluateCanDoActionSpaceAfterRetrievingPrecondition(
        CanDoActionSpaceAfterRetrievingPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        var slot = precondition.actionSpaceWorkerIndex;
        if (precondition.actionSpace is not { ActionSpaceType: ActionSpaceType.S_PlayVisitorCard } space)
            return true;

        // Only these two cards count workers.
        var professore = slot >= 0 && space.WorkerFields[slot] is { WorkerType: WorkerType.Professore };
        if (!professore
            && !activePlayer.CardHand.Contains(SpecificCardType.S_Producer)
            && !activePlayer.CardHand.Contains(SpecificCardType.S_Planner))
            return true;

        return MayRun(SlotAction(space, slot), game, activePlayer, assumed with { SoldatoPaid = false, WorkerRetrieved = true });
    }

    /// <summary>The slot's action, or its bonus alone, could still be done after paying for it.</summary>
    public static bool EvaluateCanDoActionSpaceAfterPayingLiraPrecondition(
        CanDoBonusActionAfterPayingLiraPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        var (space, slot) = (precondition.actionSpace!, precondition.actionSpaceWorkerIndex);
        if (!precondition.fullAction && slot < 0)
            throw new RuleException("No bonus actions on extra spaces");

        var action = precondition.fullAction ? SlotAction(space, slot) : space.BonusOnlyActions![slot]!;
        return MayRun(action, game, activePlayer, assumed with { LiraSpent = assumed.LiraSpent + precondition.amount });
    }

    static QLNActionBase SlotAction(ActionSpace space, int slot) =>
        slot < 0 ? space.ExtraWorkerFieldAction : space.FieldActions[slot];
}
