/*
 * Carries out a worker placement, from the question to the steps that the chosen space sets off.
 * ExecutePlaceWorkerAction first lets a waiting messenger act, then asks for a worker, a space and
 * a slot, or passes for a player who has no workers left or must pass. CompletePlaceWorkerAction
 * sends the answer on to passing, the yoke, a structure or the board. Each way checks its rules
 * before it takes the worker out of AvailableWorkers, and hands the work of the space to RunNext.
 * A messenger sent to a later season only gets a mark, and its errand is run from
 * ActivateMessenger on a later turn.
 */
namespace korvo.Logic.QLN;

/// <summary>Placing workers: where a worker may go and what it does there.</summary>
static partial class ActionController
{
    static void ExecutePlaceWorkerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var placement = (PlaceWorkerAction)action;
        var round = game.RoundDescription;
        Await(action, ReplyType.IntegerList, game);
        game.WorkerplacementPlayer = player.Id;
        if (placement is { MustPass: false, Planner: false } && RulesChange.OldRowIsFollowed.In(game))
            game.OldWakeupPosition = -1;        // an ordinary turn begins

        if (!placement.MustPass)
        {
            // The pattern matches only when a messenger was found. It comes before the look at the
            // supply, so even a player without workers left still gets the errand.
            if (GameLogicController.FindWaitingMessenger(game, player) is var (space, slot))
            {
                ActivateMessenger(space, slot, action, game, player, port);
                return;
            }

            if (player.AvailableWorkers.Count > 0)
            {
                Ask(game, port);
                return;
            }

            // Only another player's last steps of the year may stand behind the end of this turn.
            if (round.EnqueuedActions is not [EndTurnAction, ..])
                throw new RuleException("Why are there more actions?");
            // This has to happen before CompleteAction: Pass can put steps of its own in front of
            // the queue, and then index 0 would no longer be the end of the turn.
            if (game.GamePhase != GamePhase.WinterPhase || game.WakeUpChart[6] == player.Id)
                round.EnqueuedActions.RemoveAt(0);
        }

        // A worker index of -1 means passing. The space of -1 is read as the yoke, so a pass made
        // here is noted as a last visit to the yoke with slot -1.
        round.IntegerListReply = [-1, -1, -1];
        CompleteAction(game, player, port);
    }

    static void CompletePlaceWorkerAction(Game game, Player player, IQLNMessageManager port)
    {
        var placement = (PlaceWorkerAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 3)
            throw new RuleException("A placement names a worker, a space and a slot");

        var (index, type, slot) = (answer[0], answer[1] < 0 ? ActionSpaceType.Yoke : (ActionSpaceType)answer[1], answer[2]);
        if (index == Game.CHEAT_FLAG && AllowCheatCodes)
            DoCheatCodes(game, player, port);
        else if (index == -1)
            Pass(placement, type, slot, game, player, port);
        else if (index < 0 || index >= player.AvailableWorkers.Count)
            throw new RuleException("Invalid worker index");
        else if (type == ActionSpaceType.Yoke)
            PlaceAtYoke(placement, index, slot, game, player, port);
        else if (type is >= ActionSpaceType.StructureSpace1 and <= ActionSpaceType.DestroyStructure)
            PlaceOnStructure(placement, index, type, slot, game, player, port);
        else
            PlaceOnBoard(placement, index, FindSpace(game, type), slot, game, player, port);

        DoFollowupAction(placement, game, player, port);
    }

    /// <summary>A messenger sent ahead acts in place of a placement.</summary>
    static void ActivateMessenger(ActionSpace space, int slot, QLNActionBase placement, Game game, Player player, IQLNMessageManager port)
    {
        // The mark goes whatever comes of the errand: a messenger that finds nothing legal to do
        // has had its turn as well.
        space.WorkerFields[slot]!.ToBeActivatedMessenger = false;
        if (RulesChange.MessengerWasPlacedLast.In(game))
            NoteLastPlacement(game, space.ActionSpaceType, slot);
        var errand = space.FieldActions[slot];
        var round = game.RoundDescription;

        // A pending placement counts one more of the player's workers as placed. Older rules ask in that way too.
        var possible = IsPossibleDuring(errand) && (RulesChange.MessengerNeedsNoPlacement.In(game) || IsPossibleDuring(placement));
        // IsPossibleDuring leaves its last argument behind as the pending action, so the placement
        // is put back before anything else reads it.
        round.ActionToComplete = placement;

        if (possible)
        {
            port.DisplayActivatedMessenger(player.Id, space.ActionSpaceType, slot);
            RunNext(errand, game);
        }
        else
            port.DisplayNoLegalActions(player.Id);
        DoFollowupAction(placement, game, player, port);

        // The preconditions look at the game with this action pending, so it is swapped in for the
        // check; the caller has to restore the right one.
        bool IsPossibleDuring(QLNActionBase pending)
        {
            round.ActionToComplete = pending;
            return PreconditionController.CheckAllPreconditions(errand, game, player, true, true, null);
        }
    }

    static void Pass(PlaceWorkerAction placement, ActionSpaceType type, int slot, Game game, Player player, IQLNMessageManager port)
    {
        if (placement.Planner)
            throw new RuleException("Can't pass as Planner");

        // A pass is noted like a placement, with the space and slot that came in the answer.
        NoteLastPlacement(game, type, slot);
        player.HasPassed = true;
        port.DisplayPassed(player.Id);

        // On the other boards a pass ends here, with the mark on the player.
        if (!game.HasOption(LorvaneOptions.ExtendedBoard))
            return;
        if (game.GamePhase == GamePhase.WinterPhase)
        {
            RunNext(new RetrieveAllWorkersAction { OnlyThisPlayer = player.Id }, game);
            EndOfYearActions(game, player, false);
        }
        else
        {
            AwardWakeupBonus(game, player, SpecificCardType.NONE, port);
        }
    }

    static void PlaceAtYoke(PlaceWorkerAction placement, int index, int slot, Game game, Player player, IQLNMessageManager port)
    {
        if (!player.Buildings[(int)StructureType.Yoke])
            throw new RuleException("No yoke to work at");
        if (player.YokeWorker != null)
            throw new RuleException("Worker already at yoke");
        if (placement.Planner)
            throw new RuleException("Can't yoke as Planner");

        NoteLastPlacement(game, ActionSpaceType.Yoke, slot);
        var worker = TakeFromSupply(player, index);
        player.YokeWorker = worker;
        port.DisplayPlacedWorker(player.Id, index, ActionSpaceType.Yoke, slot);

        // A computer player saves the yoke for uprooting while it can still harvest on the board.
        var work = YokeWork();
        // Index 1 is the HarvestAction in the list that YokeWork builds, so the order there
        // matters. The list is new with each call, and shortening it affects this placement alone.
        if (player.IsAI && game.GamePhase is GamePhase.FallPhase or GamePhase.WinterPhase && HarvestSpaceIsFree(game))
            work.ActionsToSelectFrom.RemoveAt(1);
        RunNext(work, game);

        AddSpecialWorkerBonuses(game, player, null, ActionSpaceType.Yoke, slot, worker.WorkerType, false);
    }

    static void PlaceOnStructure(PlaceWorkerAction placement, int index, ActionSpaceType type, int slot, Game game, Player player, IQLNMessageManager port)
    {
        // The range of space types maps onto StructureWorkers by its distance from
        // StructureSpace1, which gets index 0. DestroyStructure has an index of its own there too,
        // but no card is looked up for it.
        var location = type - ActionSpaceType.StructureSpace1;
        if (placement.Planner)
            throw new RuleException("Can only use Planner actions in future seasons");
        if (player.StructureWorkers[location] != null)
            throw new RuleException("Already a worker here");

        // An empty place and a card without work for a worker both end in the exception. The work
        // is settled here, while the worker is still in the supply.
        var work = type == ActionSpaceType.DestroyStructure
            ? new DestroyStructureAction { Preconditions = [new CanDestroyStructureCardPrecondition()] }
            : player.StructureCards[location]?.ActionWithWorker ?? throw new RuleException("No structure here that needs a worker");

        NoteLastPlacement(game, type, slot);
        var worker = TakeFromSupply(player, index);
        player.StructureWorkers[location] = worker;
        port.DisplayPlacedWorker(player.Id, index, type, slot);
        RunNext(work, game);

        AddSpecialWorkerBonuses(game, player, null, type, slot, worker.WorkerType, false);
    }

    static void PlaceOnBoard(PlaceWorkerAction placement, int index, ActionSpace space, int slot, Game game, Player player, IQLNMessageManager port)
    {
        var type = space.ActionSpaceType;
        var workerType = player.AvailableWorkers[index].WorkerType;
        var extraSpot = slot < 0 || space.Season == Season.ANY;
        // CheckSeason has already refused everyone but a Messenger in a later season, unless a
        // Planner placement is made. So sentAhead means a Messenger that will act later.
        var sentAhead = CheckSeason(placement, space, workerType, game) && !placement.Planner;
        if (extraSpot)
            CheckExtraSpot(placement, space, slot, workerType, sentAhead, game, player);
        else
            CheckSlot(space, slot, workerType, sentAhead, game, player);

        var bumped = extraSpot ? null : space.WorkerFields[slot];
        // A bumped Soldato has left before PaySoldato collects, so it isn't charged for. With two
        // enemy Soldatos on the space, a Chef that bumps one of them needs 1 Lira, not 2.
        var fee = space.EnemySoldatos(game, player.Id) - (bumped?.WorkerType == WorkerType.Soldato ? 1 : 0);
        if (player.Lira < fee)
            throw new RuleException("Not enough Lira");

        // Extra workers are numbered downward: the first gets -1, the second -2, the third -3. The
        // count has to be read before the new worker joins the list.
        if (slot < 0)
            slot = -1 - space.ExtraWorkers.Count;
        NoteLastPlacement(game, type, slot);
        NotePlacementOrder(game, space, slot);
        if (bumped != null)
        {
            RemoveWorkerFromSpace(game, space, slot);
            port.DisplayRetrieveWorker(bumped.Owner, type, slot, false);
        }

        // The index still fits after a bump, because CheckSlot lets nobody bump a worker of their
        // own and so the returned one went to another player's supply.
        var worker = TakeFromSupply(player, index);
        if (extraSpot)
            space.ExtraWorkers.Add(worker);
        else
            space.WorkerFields[slot] = worker;

        // A messenger sent ahead pays the Soldatos now, but gets neither the action of the space
        // nor the special worker bonuses at this point.
        if (sentAhead)
        {
            worker.ToBeActivatedMessenger = true;
            PaySoldato(game, player, space, port);
            port.DisplayPlacedWorker(player.Id, index, type, slot);
            return;
        }

        // A Planner placement puts the worker down without queueing the action of the space. An
        // extra worker gets the space's ExtraWorkerFieldAction, whatever slot was named.
        if (!placement.Planner)
            RunNext(extraSpot ? space.ExtraWorkerFieldAction : space.FieldActions[slot], game);
        port.DisplayPlacedWorker(player.Id, index, type, slot);
        AddSpecialWorkerBonuses(game, player, space, type, slot, workerType, placement.Planner);
        PaySoldato(game, player, space, port);
    }

    /// <summary>Whether the space belongs to a later season; refuses the workers that have no business there now.</summary>
    static bool CheckSeason(PlaceWorkerAction placement, ActionSpace space, WorkerType workerType, Game game)
    {
        var season = game.CurrentSeason();
        // Seasons are compared by their order in the enum. ANY is left out here by name, but the
        // test for a prior season has no such exception, so ANY must not sort before a real
        // season.
        var later = space.Season != Season.ANY && space.Season > season;
        if (placement.Planner && !later)
            throw new RuleException("Can only use Planner actions in future seasons");
        if (!placement.Planner && later && workerType != WorkerType.Messenger)
            throw new RuleException("Can't place worker in future season");
        if (space.Season < season && workerType != WorkerType.Traveler)
            throw new RuleException("Can't place worker in prior season");
        return later;
    }

    static void CheckExtraSpot(PlaceWorkerAction placement, ActionSpace space, int slot, WorkerType workerType, bool sentAhead, Game game, Player player)
    {
        if (placement.Planner)
            throw new RuleException("Can't use extra or coin space as Planner");
        // ActivateMessenger finds the errand by its slot in FieldActions, and an extra spot has
        // none.
        if (sentAhead)
            throw new RuleException("A Messenger needs a slot");
        if (slot >= space.WorkerFields.Length)
            throw new RuleException("Invalid slot");
        // In a space of a season the extra spot is for the Grande, but an enemy Soldato on the
        // space opens it to every worker. A space for ANY season takes them all.
        if (space.Season != Season.ANY && workerType != WorkerType.Grande && space.EnemySoldatos(game, player.Id) == 0)
            throw new RuleException("Can't place regular worker in extra spot");
    }

    static void CheckSlot(ActionSpace space, int slot, WorkerType workerType, bool sentAhead, Game game, Player player)
    {
        // A Traveler finds every slot of a past season open, also those that are closed in small games.
        var slots = space.Season < game.CurrentSeason() ? space.WorkerFields.Length : game.MaxWorkersPerAction;
        if (slot >= slots)
            throw new RuleException("Invalid slot");
        if (space.WorkerFields[slot] is not { } occupant)
            return;
        if (workerType != WorkerType.Chef || sentAhead)
            throw new RuleException("Worker already in this field");
        if (occupant.WorkerType == WorkerType.Chef)
            throw new RuleException("Chefs cannot bump Chefs");
        if (occupant.Owner == player.Id)
            throw new RuleException("Can't bump your own workers");
    }

    static void PaySoldato(Game game, Player player, ActionSpace space, IQLNMessageManager port)
    {
        // Each enemy Soldato in a slot gets 1 Lira from the player. Nothing here looks at the
        // balance, so PlaceOnBoard has to compare the fee first.
        foreach (var worker in space.WorkerFields)
        {
            if (worker is not { WorkerType: WorkerType.Soldato } || worker.Owner == player.Id)
                continue;
            player.Lira--;
            game.Players[worker.Owner].Lira++;
            port.DisplayPaySoldato(player.Id, worker.Owner, space.ActionSpaceType);
        }
    }

    /// <summary>
    /// The slot must be occupied. The worker goes back to its owner, who needn't be the player
    /// whose turn it is.
    /// </summary>
    static void RemoveWorkerFromSpace(Game game, ActionSpace space, int slot)
    {
        var worker = space.WorkerFields[slot]!;
        ReturnToSupply(game.Players[worker.Owner], worker);
        space.WorkerFields[slot] = null;
    }

    /// <summary>Remembers where the player's workers stand, for the history of the year.</summary>
    static void LogWorkersInArchive(Game game, Player player)
    {
        if (game.Copy)
            return;

        // The arrays are made once and filled again on each call. Index i stands for the same
        // space as in game.ActionSpaces, and the workers are stored as new objects, so later
        // changes to those on the board don't reach the archive.
        player.ArchivedWorkersOnActionSpaces ??= new List<Worker>?[game.ActionSpaces.Length];
        player.ArchivedWorkersOnStructureSpaces ??= new Worker?[player.StructureWorkers.Length];
        for (var i = 0; i < game.ActionSpaces.Length; i++)
        {
            var archive = new List<Worker>();
            foreach (var worker in game.ActionSpaces[i].WorkerFields)
                if (worker?.Owner == player.Id)
                    archive.Add(new Worker(worker));
            foreach (var worker in game.ActionSpaces[i].ExtraWorkers)
                if (worker.Owner == player.Id)
                    archive.Add(new Worker(worker));
            player.ArchivedWorkersOnActionSpaces[i] = archive;
        }
        player.ArchivedYokeWorker = Copies.Of(player.YokeWorker);
        for (var i = 0; i < player.StructureWorkers.Length; i++)
            player.ArchivedWorkersOnStructureSpaces[i] = Copies.Of(player.StructureWorkers[i]);

        // Here the player's workers leave the board before the year is remembered.
        if (game.HasOption(LorvaneOptions.ExtendedBoard))
            player.ArchivedTrainedWorkers = game.NewlyTrainedWorkers.FindAll(worker => worker.Owner == player.Id);
    }

    /// <summary>
    /// Builds new actions on each call, because PlaceAtYoke may take one out. Uprooting has to stay
    /// first and harvesting second.
    /// </summary>
    static SelectActionAction YokeWork() => new()
    {
        ActionsToSelectFrom =
        [
            new UprootAction { Amount = 1, Preconditions = [new CanUprootPrecondition()] },
            new HarvestAction { Preconditions = [new CanHarvestPrecondition()] },
        ],
    };

    /// <summary>
    /// The first harvest space found decides, be it F_HarvestField or W_HarvestField. A board
    /// without one gives false, and then a computer player keeps the harvest at the yoke.
    /// </summary>
    static bool HarvestSpaceIsFree(Game game)
    {
        foreach (var space in game.ActionSpaces)
            if (space.ActionSpaceType is ActionSpaceType.F_HarvestField or ActionSpaceType.W_HarvestField)
                return !space.AllFull(game);
        return false;
    }

    /// <summary>
    /// The number in an answer is cast to ActionSpaceType unchecked, so a space that this board
    /// lacks is caught here.
    /// </summary>
    static ActionSpace FindSpace(Game game, ActionSpaceType type)
    {
        foreach (var space in game.ActionSpaces)
            if (space.ActionSpaceType == type)
                return space;
        throw new RuleException("No such space on this board");
    }

    /// <summary>
    /// Removal moves the later workers down by one, so an index is good for a single call. The
    /// messages about a placement use the index from before it.
    /// </summary>
    static Worker TakeFromSupply(Player player, int index)
    {
        var worker = player.AvailableWorkers[index];
        player.AvailableWorkers.RemoveAt(index);
        return worker;
    }

    // Copies of a game share some placed workers, so the supply gets a new one, which waits for no season.
    static void ReturnToSupply(Player owner, Worker worker) =>
        owner.AvailableWorkers.Add(new Worker { Owner = worker.Owner, WorkerType = worker.WorkerType });

    /// <summary>
    /// Both values are overwritten each time. The slot may be negative, as for an extra worker or a
    /// pass.
    /// </summary>
    internal static void NoteLastPlacement(Game game, ActionSpaceType type, int slot)
    {
        game.LastActionSpaceVisited = type;
        game.LastActionSpaceIndex = slot;
    }

    static void NotePlacementOrder(Game game, ActionSpace space, int slot)
    {
        if (game.Copy)
            return;
        // The worker gets the current number and the counter moves on by one. Slots keep it at
        // their own index, while negative slots add it to a list in the order in which extra
        // workers arrive.
        var order = game.CurrentWorkerPlacementOrderForHistory++;
        if (slot >= 0)
            space.RegularFieldOrderPlayedForHistory[slot] = order;
        else
            space.ExtraWorkerOrderPlayedForHistory.Add(order);
    }
}
