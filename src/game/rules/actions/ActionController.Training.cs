/*
 * Raises the number of workers a player has, makes them special, and takes placed ones back from
 * the board. Training queues its payments and, if the player can afford it, a
 * ChooseWorkerTypeAction behind them. A retrieval is answered with three integers that name a
 * place; CompleteRetrieveWorkerAction sends them to the method for that kind of place, which
 * checks owner and kind before it removes the worker. SendWorkersHome clears places without
 * refilling supplies, as BeginYear builds those anew from WorkersPerTurn and SpecialWorkers.
 */
namespace korvo.Logic.QLN;

/// <summary>Training workers, making them special, and taking placed workers back.</summary>
static partial class ActionController
{
    public const int WorkerPrice = 4;
    /// <summary>
    /// Held against WorkersPerTurn, which does not count the grande, so a full supply has 6
    /// workers.
    /// </summary>
    const int MaxTrainedWorkers = 5;

    static void ExecuteTrainWorkerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var training = (TrainWorkerAction)action;
        if (training.Discount < 0)
            throw new RuleException("Negative discount should not reach this state");
        if (player.WorkersPerTurn >= MaxTrainedWorkers)
            throw new RuleException("Can't train any more workers");

        var queue = game.RoundDescription.EnqueuedActions;
        var price = Math.Max(0, WorkerPrice - training.Discount);
        // Counts the entries put at the front so far. It keeps them in running order: the price,
        // then the academy's lira, then the choice of type.
        var position = 0;
        if (price > 0)
            queue.Insert(position++, new EarnLiraAction { Amount = -price });

        player.WorkersPerTurn++;
        // A worker usable now joins the supply. Otherwise it waits in NewlyTrainedWorkers, where a
        // retrieval can still fetch it this year. In the start phase neither is needed, as the
        // first spring fills the supply from WorkersPerTurn.
        if (training.UsableNow)
            player.AvailableWorkers.Add(new Worker { Owner = player.Id });
        else if (game.GamePhase > GamePhase.StartPhase)
            game.NewlyTrainedWorkers.Add(new Worker { Owner = player.Id });

        // The trainer pays one lira to another player's academy. The turn passes to the owner for
        // the income and then back, so that the later steps apply to the trainer again. With a
        // discount of 1 the price is 3, the academy makes it 4, and a special worker then needs 5
        // in the purse.
        if (FindAcademy(game, player) is { } academy)
        {
            queue.Insert(position++, new EarnLiraAction { Amount = -1, FromCard = SpecificCardType.T_Academy });
            queue.Insert(position++, new ChangePlayerAction { NewId = academy });
            queue.Insert(position++, new EarnLiraAction { Amount = 1, FromCard = SpecificCardType.T_Academy });
            queue.Insert(position++, new ChangePlayerAction { NewId = player.Id });
            price++;
        }
        if (CanGetSpecialWorker(game, player, price))
            queue.Insert(position, new ChooseWorkerTypeAction { UsableNow = training.UsableNow });

        port.DisplayTrainWorker(player.Id, training.Discount, training.UsableNow);
        DoFollowupAction(action, game, player, port);
    }

    // The payments are still queued here, so the purse must hold the price and one lira more.
    static bool CanGetSpecialWorker(Game game, Player player, int normalPrice) =>
        game.HasOption(LorvaneOptions.SpecialWorkers) &&
        game.GamePhase > GamePhase.StartPhase &&
        !(player.SpecialWorkers[0] && player.SpecialWorkers[1]) &&
        player.Lira >= normalPrice + 1;

    static void ExecuteChooseWorkerTypeAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        Ask(game, port);
    }

    static void CompleteChooseWorkerTypeAction(Game game, Player player, IQLNMessageManager port)
    {
        var choice = (ChooseWorkerTypeAction)game.RoundDescription.ActionToComplete!;
        var type = (WorkerType)game.RoundDescription.IntegerReply;
        if (type != WorkerType.Normal)
        {
            // The index found here is also the one in SpecialWorkers, so each kind can be owned
            // once.
            var kind = Array.IndexOf(game.SpecialWorkerTypes, type);
            if (kind < 0)
                throw new RuleException("Can't take this worker type");
            if (player.SpecialWorkers[kind])
                throw new RuleException("Already have this type");

            player.SpecialWorkers[kind] = true;
            RunNext(new EarnLiraAction { Amount = -1 }, game);
            // Relies on the training having added its worker last: nothing may join the supply
            // between the two actions. A worker that is not usable yet keeps its type in
            // NewlyTrainedWorkers, and the flag makes it special when spring builds the supply.
            if (choice.UsableNow)
                player.AvailableWorkers[^1].WorkerType = type;
        }
        port.DisplayChooseWorkerType(player.Id, type, choice.UsableNow);
        DoFollowupAction(choice, game, player, port);
    }

    static void ExecuteRetrieveWorkerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var fromProducer = action.FromCard == SpecificCardType.S_Producer;

        // The action may stand on a card that all copies of the game share: what may not be taken back is noted in its stead.
        var retrieval = (RetrieveWorkerAction)action.Clone();
        retrieval.IllegalAction = fromProducer ? game.LastActionSpaceVisited : ActionSpaceType.NONE;
        // The index follows the coding of LastActionSpaceIndex, where extra places are negative:
        // -1 there is the first of them.
        retrieval.IllegalIndex = fromProducer ? game.LastActionSpaceIndex : -1;
        Await(retrieval, ReplyType.IntegerList, game);

        // There is only one grande, so its place is looked up and the action completed without
        // asking. Network games up to version 20 still ask; a game without network data does not.
        if (retrieval.GrandeOnly && game.NetworkGameInfos is not { Version: <= 20 })
        {
            game.RoundDescription.IntegerListReply = FindGrande(game, player);
            CompleteAction(game, player, port);
            return;
        }
        Ask(game, port);
    }

    /// <summary>
    /// The reply holds a place, a mark for extra places and an index. The place -1 is the yoke and
    /// -2 the newly trained workers, so [-2, 0, 1] takes the second of those. Structure spaces
    /// follow by range, and what remains is looked up as an ordinary space.
    /// </summary>
    static void CompleteRetrieveWorkerAction(Game game, Player player, IQLNMessageManager port)
    {
        var retrieval = (RetrieveWorkerAction)game.RoundDescription.ActionToComplete!;
        var answer = game.RoundDescription.IntegerListReply;
        if (answer.Count != 3)
            throw new RuleException("A retrieval names a space, a kind of place and an index");

        var (target, extra, index) = (answer[0], answer[1] != 0, answer[2]);
        var type = (ActionSpaceType)target;
        if (target == -1)
            RetrieveFromYoke(retrieval, player);
        else if (target == -2)
            RetrieveNewWorker(retrieval, index, game, player);
        else if (type is >= ActionSpaceType.StructureSpace1 and <= ActionSpaceType.DestroyStructure)
            RetrieveFromStructure(retrieval, type - ActionSpaceType.StructureSpace1, player);
        else if (extra)
            RetrieveExtraWorker(retrieval, FindSpace(game, type), index, game, player);
        else
            RetrieveFromSlot(retrieval, FindSpace(game, type), index, game, player);

        port.DisplayRetrieveWorker(player.Id, type, index, extra);
        DoFollowupAction(retrieval, game, player, port);
    }

    static void RetrieveFromYoke(RetrieveWorkerAction retrieval, Player player)
    {
        if (retrieval.thisSeasonAndNormalOnly)
            throw new RuleException("Yoke is not in this season");
        if (player.YokeWorker is not { } worker)
            throw new RuleException("Missing yoke worker");
        CheckGrande(retrieval, worker);

        player.YokeWorker = null;
        ReturnToSupply(player, worker);
    }

    /// <summary>
    /// The list is shared by all players, so the index counts everybody's workers and the owner has
    /// to be checked.
    /// </summary>
    static void RetrieveNewWorker(RetrieveWorkerAction retrieval, int index, Game game, Player player)
    {
        if (retrieval.thisSeasonAndNormalOnly)
            throw new RuleException("Action space not in this season");
        if (index < 0 || index >= game.NewlyTrainedWorkers.Count)
            throw new RuleException("Invalid worker index");
        var worker = game.NewlyTrainedWorkers[index];
        CheckOwner(worker, player);
        CheckGrande(retrieval, worker);

        game.NewlyTrainedWorkers.RemoveAt(index);
        ReturnToSupply(player, worker);
    }

    static void RetrieveFromStructure(RetrieveWorkerAction retrieval, int location, Player player)
    {
        if (retrieval.thisSeasonAndNormalOnly)
            throw new RuleException("Action space not in this season");
        if (player.StructureWorkers[location] is not { } worker)
            throw new RuleException("No worker at space");
        CheckOwner(worker, player);
        CheckGrande(retrieval, worker);

        player.StructureWorkers[location] = null;
        ReturnToSupply(player, worker);
    }

    static void RetrieveExtraWorker(RetrieveWorkerAction retrieval, ActionSpace space, int index, Game game, Player player)
    {
        // LastActionSpaceIndex stores extra places as -1 minus their index: index 0 is -1 and
        // index 2 is -3. Slots keep their own number.
        var isLastPlacement = space.ActionSpaceType == game.LastActionSpaceVisited && game.LastActionSpaceIndex == -1 - index;
        if (retrieval.FromCard == SpecificCardType.S_Producer && isLastPlacement && RulesChange.ProducerStaysBesideTheSpace.In(game))
            throw new RuleException("Can't pick up the Producer");
        // A retrieval limited to this season is refused here in either case; the comparison only
        // chooses the message.
        if (retrieval.thisSeasonAndNormalOnly)
            throw new RuleException(space.Season == game.CurrentSeason() ? "Can't return from the extra spaces" : "Action space not in this season");
        if (index < 0 || index >= space.ExtraWorkers.Count)
            throw new RuleException("Invalid worker index");
        var worker = space.ExtraWorkers[index];
        CheckOwner(worker, player);
        CheckGrande(retrieval, worker);

        // The stored index must follow the gap: if index 1 goes while the latest placement is
        // index 3, stored as -4, it becomes -3, which is index 2. Without that it would point past
        // its worker.
        space.ExtraWorkers.RemoveAt(index);
        ReturnToSupply(player, worker);

        // The extra workers behind the gap move up, and the latest placement may be one of them.
        if (space.ActionSpaceType == game.LastActionSpaceVisited && game.LastActionSpaceIndex < -1 - index)
            game.LastActionSpaceIndex++;
    }

    static void RetrieveFromSlot(RetrieveWorkerAction retrieval, ActionSpace space, int slot, Game game, Player player)
    {
        if (slot < 0 || slot >= space.WorkerFields.Length)
            throw new RuleException("Invalid slot");
        if (retrieval.FromCard == SpecificCardType.S_Producer && space.ActionSpaceType == game.LastActionSpaceVisited && slot == game.LastActionSpaceIndex)
            throw new RuleException("Can't pick up the Producer");
        if (retrieval.thisSeasonAndNormalOnly && space.Season != game.CurrentSeason())
            throw new RuleException("Action space not in this season");
        if (space.WorkerFields[slot] is not { } worker)
            throw new RuleException("No worker at space");
        if (retrieval.thisSeasonAndNormalOnly && worker.WorkerType != WorkerType.Normal)
            throw new RuleException("Can only return regular workers");
        CheckOwner(worker, player);
        CheckGrande(retrieval, worker);

        // The other retrievals clear the place and call ReturnToSupply themselves; here
        // RemoveWorkerFromSpace is left to deal with the slot.
        RemoveWorkerFromSpace(game, space, slot);
    }

    static void CheckOwner(Worker worker, Player player)
    {
        if (worker.Owner != player.Id)
            throw new RuleException("Worker doesn't belong to player");
    }

    static void CheckGrande(RetrieveWorkerAction retrieval, Worker worker)
    {
        if (retrieval.GrandeOnly && worker.WorkerType != WorkerType.Grande)
            throw new RuleException("Must pick up Grande");
    }

    /// <summary>The answer that takes the player's grande worker back, wherever it stands.</summary>
    static List<int> FindGrande(Game game, Player player)
    {
        // Builds the same three integers that a player would send, so they must match what
        // CompleteRetrieveWorkerAction reads. Slots and extra places of the spaces come first,
        // then the yoke, then structures. A grande that stands in none of them, for instance in
        // the supply, ends in the exception.
        foreach (var space in game.ActionSpaces)
        {
            for (var slot = 0; slot < space.WorkerFields.Length; slot++)
                if (IsGrande(space.WorkerFields[slot], player))
                    return [(int)space.ActionSpaceType, 0, slot];
            for (var i = 0; i < space.ExtraWorkers.Count; i++)
            {
                // The -1 in the middle is the mark for an extra place; any value but 0 would do.
                if (IsGrande(space.ExtraWorkers[i], player))
                    return [(int)space.ActionSpaceType, -1, i];
            }
        }
        if (IsGrande(player.YokeWorker, player))
            return [-1, 0, 0];
        for (var i = 0; i < player.StructureWorkers.Length; i++)
            if (IsGrande(player.StructureWorkers[i], player))
                return [(int)ActionSpaceType.StructureSpace1 + i, 0, 0];
        throw new RuleException("Can't find grande");
    }

    static bool IsGrande(Worker? worker, Player player) =>
        worker is { WorkerType: WorkerType.Grande } && worker.Owner == player.Id;

    /// <summary>Clears the board of one player's or everybody's workers. The next spring fills the supplies again.</summary>
    static void ExecuteRetrieveAllWorkersAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var owner = ((RetrieveAllWorkersAction)action).OnlyThisPlayer;
        SendWorkersHome(game, owner);
        port.DisplayRemoveAllWorkers(owner);
        DoFollowupAction(action, game, player, port);
    }

    /// <param name="owner">Empty for everybody's workers.</param>
    public static void SendWorkersHome(Game game, Guid owner)
    {
        // Guid.Empty matches everybody. The workers are dropped, not handed back, so
        // AvailableWorkers stays as it is.
        foreach (var space in game.ActionSpaces)
        {
            for (var slot = 0; slot < space.WorkerFields.Length; slot++)
                if (owner == Guid.Empty || space.WorkerFields[slot]?.Owner == owner)
                    space.WorkerFields[slot] = null;
            RemoveWorkers(space.ExtraWorkers, owner);
        }
        RemoveWorkers(game.NewlyTrainedWorkers, owner);
        foreach (var (id, other) in game.Players)
        {
            if (owner != Guid.Empty && id != owner)
                continue;
            other.YokeWorker = null;
            Array.Clear(other.StructureWorkers);
        }
    }

    static void RemoveWorkers(List<Worker> workers, Guid owner)
    {
        // Runs backwards because RemoveAt moves the later workers down; going forward would skip
        // the one behind each removal.
        for (var i = workers.Count - 1; i >= 0; i--)
            if (owner == Guid.Empty || workers[i].Owner == owner)
                workers.RemoveAt(i);
    }

    /// <summary>
    /// The trainer's own academy does not count. With several other owners the first one found is
    /// paid, and null means there is none.
    /// </summary>
    static Guid? FindAcademy(Game game, Player trainer)
    {
        foreach (var (id, other) in game.Players)
            if (id != trainer.Id && other.HasStructureCard(SpecificCardType.T_Academy))
                return id;
        return null;
    }
}
