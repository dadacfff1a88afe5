/*
 * Turns the kind of a placed worker into extra actions around the action of its space.
 * AddSpecialWorkerBonuses chooses a helper by worker type, and the helper puts its offer into the
 * shared queue, before or after the space's action, or replaces that action. Most helpers work
 * from the space's slots, where FieldActions and BonusOnlyActions share an index and a negative
 * slot means an extra place. The Oracle alone queues nothing and sets a flag on the player.
 */
namespace korvo.Logic.QLN;

/// <summary>What the special workers of the expansion add to the place where they are put.</summary>
static partial class ActionController
{
    /// <summary>Queues what a special worker adds: at 0 before the action of its space, which is at the front, at 1 after it.</summary>
    internal static void AddSpecialWorkerBonuses(
        Game game, Player player, ActionSpace? space, ActionSpaceType type, int slot, WorkerType workerType, bool planner)
    {
        var queue = game.RoundDescription.EnqueuedActions;
        switch (workerType)
        {
            case WorkerType.Normal or WorkerType.Grande or WorkerType.Chef or WorkerType.Soldato or WorkerType.Traveler or WorkerType.Messenger:
                break;
            case WorkerType.Professore:
                AddProfessoreBonus(queue, game, player, space, slot);
                break;
            case WorkerType.Innkeeper:
                if (space != null)
                    AddInnkeeperBonus(queue, game, player, space, slot);
                break;
            case WorkerType.Merchant:
                // Only the last player still in the season gets this card. A worker placed ahead
                // puts the draw at the very front, others behind the action of the space.
                if (space != null && OthersHavePassed(game, player))
                    queue.Insert(planner ? 0 : 1, new DrawAction { CardType = CardType.Any, Amount = 1, FromWorker = WorkerType.Merchant });
                break;
            case WorkerType.Farmer:
                if (space != null && !planner)
                    AddFarmerBonus(queue, space);
                break;
            case WorkerType.Mafioso:
                if (!planner)
                    AddMafiosoBonus(queue, game, space, type, slot);
                break;
            case WorkerType.Politico:
                // An extra place has no slot and so no bonus to repeat. A bonus that earns lira is
                // left out, so a lira is never paid to get lira.
                if (slot >= 0 && !planner && space?.BonusOnlyActions?[slot] is { Type: not ActionType.EarnLira } bonus)
                    AddPoliticoBonus(queue, space, slot, bonus);
                break;
            case WorkerType.Oracle:
                if (planner)
                    break;
                // The flag is only set here. It has to be cleared before the player's next Oracle
                // is placed, or that placement throws.
                if (player.OracleDraw)
                    throw new RuleException("Oracle draw is already true");
                player.OracleDraw = true;
                break;
            default:
                throw new RuleException("Unknown worker type " + workerType);
        }
    }

    // The Farmer always gets a bonus slot's full action. The coin spaces have none to offer and keep their own.
    static void AddFarmerBonus(List<QLNActionBase> queue, ActionSpace space)
    {
        if (space.BonusOnlyActions == null)
            return;

        var choices = new List<QLNActionBase>(space.BonusOnlyActions.Length);
        for (var slot = 0; slot < space.BonusOnlyActions.Length; slot++)
            if (space.BonusOnlyActions[slot] != null)
                choices.Add(space.FieldActions[slot]);
        // Overwrites the front entry instead of inserting, so the action of the chosen place is
        // not done as well. With a bonus in slot 1 alone, FieldActions[1] is taken without a
        // question; with two such slots the player selects one.
        if (choices.Count > 0)
            queue[0] = choices.Count == 1 ? choices[0] : new SelectActionAction { ActionsToSelectFrom = choices, FromWorker = WorkerType.Farmer };
    }

    static void AddMafiosoBonus(List<QLNActionBase> queue, Game game, ActionSpace? space, ActionSpaceType type, int slot)
    {
        var newRules = RulesChange.MafiosoOnPlainSpaces.In(game);
        if (space == null)
        {
            // Without a space the worker stands on the yoke or on another place outside
            // ActionSpaces. The newer rules give the second yoke work to the yoke alone.
            if (type != ActionSpaceType.Yoke && newRules)
                return;
            var work = YokeWork();
            work.Optional = true;
            work.FromWorker = WorkerType.Mafioso;
            work.Preconditions.Add(new LogicalOrPrecondition { ListOfPreconditions = [new CanHarvestPrecondition(), new CanUprootPrecondition()] });
            queue.Insert(1, work);
        }
        else if (slot < 0 || (space.BonusOnlyActions == null ? newRules : space.BonusOnlyActions[slot] == null))
        {
            // Offers the plain action a second time. An extra place qualifies, and so does a slot
            // without a bonus on a space that has bonuses; a slot with a bonus does not. A space
            // with no bonuses at all counts only under the newer rules.
            queue.Insert(1, new OptionalAction { Action = space.ExtraWorkerFieldAction, FromWorker = WorkerType.Mafioso });
        }
    }

    static void AddInnkeeperBonus(List<QLNActionBase> queue, Game game, Player player, ActionSpace space, int slot)
    {
        if (player.Lira < 1)
            return;

        List<Guid>? guests = null;
        foreach (var (id, opponent) in game.Players)
            if (id != player.Id && HasWorkerOn(space, id) && HoldsCard(game, opponent, CardType.AnyVisitor))
                (guests ??= []).Add(id);
        if (guests == null)
            return;

        var visit = new InnkeeperWorkerAction { AllowedOpponents = guests, Optional = true, FromWorker = WorkerType.Innkeeper };
        if (RulesChange.InnkeeperPaysTheHost.In(game))
        {
            // The visit runs before the space's action, so the lira is gone when that action is
            // due. The visit is therefore offered only if the full action can still be done with
            // one lira less.
            visit.Preconditions.Add(new CanDoBonusActionAfterPayingLiraPrecondition
            {
                actionSpace = space,
                actionSpaceWorkerIndex = space.FieldActions == null ? -1 : slot,
                amount = 1,
                fullAction = true,
            });
            visit.Preconditions.Add(new MinLiraPrecondition { Amount = 1 });
        }
        queue.Insert(0, visit);
    }

    static void AddProfessoreBonus(List<QLNActionBase> queue, Game game, Player player, ActionSpace? space, int slot)
    {
        // Both conditions are tested at placement: a normal worker of this season must be there to
        // take back, and the space must still be usable afterwards, since the retrieval runs
        // first.
        if (Holds(new HasRetrievableWorkerPrecondition { thisSeasonAndNormalOnly = true }) &&
            Holds(new CanDoActionSpaceAfterRetrievingPrecondition { actionSpace = space!, actionSpaceWorkerIndex = slot }))
            queue.Insert(0, new RetrieveWorkerAction { thisSeasonAndNormalOnly = true, Optional = true, FromWorker = WorkerType.Professore });

        bool Holds(PreconditionBase precondition) =>
            PreconditionController.EvaluatePrecondition(precondition, game, player, true, false, null, false);
    }

    // One lira buys the bonus of the slot a second time. What the bonus itself costs must be left after paying.
    static void AddPoliticoBonus(List<QLNActionBase> queue, ActionSpace space, int slot, QLNActionBase bonus)
    {
        // Both amounts start at the lira paid here and grow with the bonus's own price. A bonus
        // that needs 2 lira raises them to 3. They are already in the offer's list by then, so the
        // same objects must be changed.
        var purse = new MinLiraPrecondition { Amount = 1 };
        var affordable = new CanDoBonusActionAfterPayingLiraPrecondition { actionSpace = space, actionSpaceWorkerIndex = slot, amount = 1 };
        var offer = new EarnLiraAction { Amount = -1, Optional = true, FromWorker = WorkerType.Politico };
        offer.Preconditions.Add(purse);
        offer.Preconditions.Add(affordable);
        foreach (var precondition in bonus.Preconditions)
        {
            // The bonus's own conditions also guard the offer; otherwise the lira could be paid
            // for a bonus that cannot be done.
            offer.Preconditions.Add(precondition);
            if (precondition is MinLiraPrecondition price)
            {
                purse.Amount += price.Amount;
                affordable.amount += price.Amount;
            }
        }
        offer.FollowUpActions.Add(bonus);
        queue.Insert(1, offer);
    }

    /// <summary>
    /// Also true when there is no other player.
    /// </summary>
    static bool OthersHavePassed(Game game, Player player)
    {
        foreach (var (id, other) in game.Players)
            if (id != player.Id && !other.HasPassed)
                return false;
        return true;
    }

    static bool HasWorkerOn(ActionSpace space, Guid owner)
    {
        foreach (var worker in space.WorkerFields)
            if (worker?.Owner == owner)
                return true;
        foreach (var worker in space.ExtraWorkers)
            if (worker.Owner == owner)
                return true;
        return false;
    }
}
