/*
 * Lists the answers for placing a worker, taking one back, choosing a new worker's type and
 * choosing a wake-up row. For a placement, Candidates picks the workers worth trying,
 * AddOwnBoardPlacements covers the yoke and the structure cards, and AddSpacePlacements covers the
 * shared spaces, where chef, messenger and mafioso have extra rules. A placement holds the
 * worker's index in AvailableWorkers, the space and the slot, with -1 for no numbered slot, so it
 * fits only the state it was listed from. A planner gets only spaces of later seasons, without
 * own-board placements or a pass.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Placing and retrieving workers, choosing their type, and the wake-up chart.
partial class BaseQLNAI
{
    /// <summary>
    /// Normal workers are alike, so one stands for all. With free bonus slots the others aren't offered. A pass comes last.
    /// </summary>
    public static List<AIActionHolder> GetAllPlaceWorkerActions(Guid playerId, Game game, bool Planner)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        var candidates = Candidates(game, player);
        if (!Planner)
            AddOwnBoardPlacements(moves, candidates, game, player);

        foreach (var space in game.ActionSpaces)
            if (!Planner || IsLater(space, game))
                AddSpacePlacements(moves, candidates, space, game, player, Planner);

        // In winter a player of the base board goes on until no worker is left.
        if (!Planner && (game.GamePhase != GamePhase.WinterPhase || game.HasOption(LorvaneOptions.ExtendedBoard)))
            moves.Add(Pass());
        return OrNoLegalMoves(moves);
    }

    /// <summary>
    /// CommonSense.Judge tells a pass from a placement by its negative worker index.
    /// </summary>
    internal static AIActionHolder Pass() => Place(-1, (ActionSpaceType)(-1), -1);

    /// <summary>
    /// The answer has the shape of one from Integers. Its own identifier sets it apart in a list,
    /// though CallActualAction sends both by the same request.
    /// </summary>
    internal static AIActionHolder Place(int worker, ActionSpaceType space, int slot) =>
        new() { ActionIdentifier = Placement, Arguments = [new List<int> { worker, (int)space, slot }] };

    /// <summary>
    /// Returns indexes into AvailableWorkers. The last normal worker stands for all; the grande
    /// steps in only when no normal one is left. A grande followed by two normal workers gives just
    /// index 2.
    /// </summary>
    static List<int> Candidates(Game game, Player player)
    {
        var workers = player.AvailableWorkers;
        var candidates = new List<int>();
        var ordinary = workers.FindLastIndex(IsNormal);
        if (ordinary < 0)
            ordinary = workers.FindLastIndex(IsGrande);
        if (ordinary >= 0)
            candidates.Add(ordinary);

        // This relies on the special types having higher enum values than Grande.
        if (game.HasOption(LorvaneOptions.SpecialWorkers))
            for (var i = 0; i < workers.Count; i++)
                if (workers[i].WorkerType > WorkerType.Grande)
                    candidates.Add(i);
        return candidates;
    }

    static bool IsNormal(Worker worker) => worker.WorkerType == WorkerType.Normal;
    static bool IsGrande(Worker worker) => worker.WorkerType == WorkerType.Grande;
    static bool IsMafioso(Worker worker) => worker.WorkerType == WorkerType.Mafioso;
    static bool IsMessenger(Worker worker) => worker.WorkerType == WorkerType.Messenger;
    static bool IsChef(Worker worker) => worker.WorkerType == WorkerType.Chef;

    /// <summary>
    /// ANY is excluded by name, so its place in the enum can't make it count as later.
    /// </summary>
    static bool IsLater(ActionSpace space, Game game) => space.Season > game.CurrentSeason() && space.Season != Season.ANY;

    static void AddOwnBoardPlacements(List<AIActionHolder> moves, List<int> candidates, Game game, Player player)
    {
        if (player.Buildings[(int)StructureType.Yoke] && player.YokeWorker == null
            && PreconditionController.EvaluateCanUprootPrecondition(AnyVineToUproot, game, player))
            AddAll(ActionSpaceType.Yoke);

        if (!game.HasOption(LorvaneOptions.StructureCards))
            return;
        // The sum with StructureSpace1 needs the spaces of the slots to follow one another in the
        // enum, in slot order.
        for (var slot = 0; slot < 5; slot++)
            if (player.StructureCards[slot]?.ActionWithWorker is { } action && player.StructureWorkers[slot] == null
                && MayRun(action, game, player, soldatoPaid: false))
                AddAll(ActionSpaceType.StructureSpace1 + slot);
        // Index 5 is no card's slot but the place of the worker who destroys a card. It is offered
        // only while both free-standing slots are filled.
        if (player.StructureWorkers[5] == null && player.StructureCards[0] != null && player.StructureCards[1] != null
            && Holds(AnyCardToDestroy, game, player, soldatoPaid: false))
            AddAll(ActionSpaceType.DestroyStructure);

        void AddAll(ActionSpaceType space)
        {
            foreach (var worker in candidates)
                moves.Add(Place(worker, space, -1));
        }
    }

    static readonly CanUprootPrecondition AnyVineToUproot = new();
    static readonly CanDestroyStructureCardPrecondition AnyCardToDestroy = new();

    /// <summary>
    /// Chef and messenger are handled first, whatever the mode. Then one branch applies: planning,
    /// a space for any season, or one of the current season. Outside planning, a space of another
    /// season gets nothing more.
    /// </summary>
    static void AddSpacePlacements(
        List<AIActionHolder> moves, List<int> candidates, ActionSpace space, Game game, Player player, bool planner)
    {
        var type = space.ActionSpaceType;
        AddChefPlacements(moves, space, game, player, planner);
        // Only a messenger can be sent to a later season outside planning. Whether there will be
        // work for him isn't asked here.
        if (!planner && IsLater(space, game) && player.AvailableWorkers.FindIndex(IsMessenger) is >= 0 and var messenger)
            foreach (var slot in OfferedSlots(space, game, player, WorkerType.Messenger, planner: false))
                moves.Add(Place(messenger, type, slot));

        // The slots are worked out for a normal worker and then used for all candidates.
        var slots = OfferedSlots(space, game, player, WorkerType.Normal, planner);
        var mafioso = player.AvailableWorkers.FindIndex(IsMafioso);
        // OfferedSlots hides plain slots while a bonus slot is free, so the mafioso gets the first
        // free slot as an extra choice. With slot 0 plain, slot 1 carrying a bonus and both free,
        // the others are offered 1 and he is offered 0 as well.
        var mafiosoSlot = mafioso >= 0 && slots.Count > 0 && HasBonus(space, slots[0])
            ? FirstSlot(space, game, player, WorkerType.Normal, planner)
            : -1;

        if (planner)
        {
            foreach (var slot in slots)
                foreach (var worker in candidates)
                    moves.Add(Place(worker, type, slot));
            if (mafiosoSlot >= 0)
                moves.Add(Place(mafioso, type, mafiosoSlot));
        }
        else if (space.Season == Season.ANY)
        {
            // No slot and no work is asked for here, so each candidate can always come.
            foreach (var worker in candidates)
                moves.Add(Place(worker, type, -1));
        }
        else if (space.Season == game.CurrentSeason())
        {
            foreach (var worker in candidates)
            {
                // The first test leaves out slot bonuses. If it fails, the second slot may still
                // save the lira that is missing: 3 lira don't pay a price of 4, but do with the
                // bonus.
                var possible = FindsWork(worker);
                if (!possible && !(IsCheaperInSecondSlot(type)
                    && PreconditionController.FindsWork(player.AvailableWorkers[worker], space, 1, game, player)))
                    continue;

                // A worker who depends on the bonus must not be put on a plain slot, where the
                // action would stay impossible.
                foreach (var slot in slots)
                    if (possible || HasBonus(space, slot))
                        moves.Add(Place(worker, type, slot));
                if (slots.Count == 0 && possible && space.CanPlaceInSpot(game, -1, player, WorkerType.Normal, false))
                    moves.Add(Place(worker, type, -1));
            }

            // Candidates leaves the grande out while a normal worker is available, so he is tried
            // separately once no numbered slot can be had.
            if (slots.Count == 0 && player.AvailableWorkers.FindLastIndex(IsGrande) is >= 0 and var grande
                && space.CanPlaceInSpot(game, -1, player, WorkerType.Grande, false) && FindsWork(grande))
                moves.Add(Place(grande, type, -1));
            // He must find work without a bonus, as his slot may be a plain one.
            if (mafiosoSlot >= 0 && FindsWork(mafioso))
                moves.Add(Place(mafioso, type, mafiosoSlot));
        }

        bool FindsWork(int worker) => PreconditionController.FindsWork(player.AvailableWorkers[worker], space, -1, game, player);
    }

    /// <summary>A chef takes the place of another player's worker.</summary>
    static void AddChefPlacements(List<AIActionHolder> moves, ActionSpace space, Game game, Player player, bool planner)
    {
        var chef = player.AvailableWorkers.FindLastIndex(IsChef);
        if (chef < 0)
            return;

        var possible = PreconditionController.FindsWork(player.AvailableWorkers[chef], space, -1, game, player);
        // A chef needs an occupied slot, the reverse of the other workers. CanPlaceInSpot decides
        // whether he may take it, and slot 1 again gets a second test with its bonus counted.
        for (var slot = 0; slot < 3; slot++)
            if (space.WorkerFields[slot] != null
                && (possible || (slot == 1 && IsCheaperInSecondSlot(space.ActionSpaceType)
                    && PreconditionController.FindsWork(player.AvailableWorkers[chef], space, 1, game, player)))
                && space.CanPlaceInSpot(game, slot, player, WorkerType.Chef, planner && IsLater(space, game)))
                moves.Add(Place(chef, space.ActionSpaceType, slot));
    }

    /// <summary>The free slots with a bonus, else the first free one.</summary>
    static List<int> OfferedSlots(ActionSpace space, Game game, Player player, WorkerType worker, bool planner)
    {
        // The result is either all bonus slots or a single plain one, so callers can look at the
        // first entry to know which. It is empty only if no slot can be taken.
        var slots = new List<int>();
        for (var slot = 0; slot < 3; slot++)
            if (HasBonus(space, slot) && space.CanPlaceInSpot(game, slot, player, worker, planner))
                slots.Add(slot);

        if (slots.Count == 0 && FirstSlot(space, game, player, worker, planner) is >= 0 and var first)
            slots.Add(first);
        return slots;
    }

    static int FirstSlot(ActionSpace space, Game game, Player player, WorkerType worker, bool planner)
    {
        for (var slot = 0; slot < 3; slot++)
            if (space.CanPlaceInSpot(game, slot, player, worker, planner))
                return slot;
        return -1;
    }

    /// <summary>
    /// A space without a bonus list has no bonus on any slot.
    /// </summary>
    static bool HasBonus(ActionSpace space, int slot) => space.BonusOnlyActions?[slot] != null;

    // The bonus of these spaces is a lira off the price, so it can make the action possible.
    static bool IsCheaperInSecondSlot(ActionSpaceType type) =>
        type is ActionSpaceType.S_BuildStructure or ActionSpaceType.W_TrainAWorker or ActionSpaceType.G_BuildStructure;

    /// <summary>
    /// An answer names the space, then 0 for a numbered slot or 1 for an extra worker, then the
    /// index. Negative numbers mark the rest: -1 three times for the yoke, -2 twice and an index
    /// for newly trained workers, and a structure space followed by -1 twice.
    /// </summary>
    public static List<AIActionHolder> GetAllSelectWorkerToRetrieveActions(
        Guid playerId, Game game, bool grandeOnly, ActionSpaceType illegalAction, int illegalIndex, bool thisSeasonAndNormalOnly)
    {
        var player = game.Players[playerId];
        var moves = new List<AIActionHolder>();
        foreach (var space in game.ActionSpaces)
        {
            // Each season's enum value is one below that of its phase, hence the added 1.
            if (thisSeasonAndNormalOnly && (int)space.Season + 1 != (int)game.GamePhase)
                continue;

            var type = space.ActionSpaceType;
            for (var slot = 0; slot < space.WorkerFields.Length; slot++)        // a traveler may stand where the game is too small for a slot
                if (IsRetrievable(space.WorkerFields[slot]) && (type != illegalAction || slot != illegalIndex))
                    moves.Add(Integers([(int)type, 0, slot]));
            if (thisSeasonAndNormalOnly)
                continue;
            // The forbidden place is one number for both lists: 0 and up is a slot, while -1 means
            // extra worker 0 and -2 extra worker 1. A value meant for one list never matches in
            // the other.
            for (var i = 0; i < space.ExtraWorkers.Count; i++)
                if (IsRetrievable(space.ExtraWorkers[i]) && (type != illegalAction || i != -illegalIndex - 1))
                    moves.Add(Integers([(int)type, 1, i]));
        }

        if (!thisSeasonAndNormalOnly)
        {
            if (IsRetrievable(player.YokeWorker))
                moves.Add(Integers([-1, -1, -1]));
            for (var i = 0; i < game.NewlyTrainedWorkers.Count; i++)
                if (!grandeOnly && IsRetrievable(game.NewlyTrainedWorkers[i]))
                    moves.Add(Integers([-2, -2, i]));
            // Six places, not five: the last is that of the worker who destroys a card.
            if (game.HasOption(LorvaneOptions.StructureCards))
                for (var slot = 0; slot < 6; slot++)
                    if (IsRetrievable(player.StructureWorkers[slot]))
                        moves.Add(Integers([(int)ActionSpaceType.StructureSpace1 + slot, -1, -1]));
        }
        return OrNoLegalMoves(moves);

        // Empty places count as not retrievable, so callers can pass them in unchecked.
        bool IsRetrievable(Worker? worker) =>
            worker != null && worker.Owner == playerId
            && (!grandeOnly || IsGrande(worker))
            && (!thisSeasonAndNormalOnly || IsNormal(worker));
    }

    public static List<AIActionHolder> GetAllChooseWorkerTypeActions(Guid playerId, Game game)
    {
        var moves = new List<AIActionHolder>();
        for (var i = 0; i < 2; i++)
            if (!game.Players[playerId].SpecialWorkers[i])
                moves.Add(Integer((int)game.SpecialWorkerTypes[i]));
        // The normal type is always on offer, so the list is never empty and needs no check.
        moves.Add(Integer((int)WorkerType.Normal));
        return moves;
    }

    /// <summary>With the extended board the first row is the start player's, and rows for the next year are taken in winter.</summary>
    public static List<AIActionHolder> GetAllWakeupChartActions(Guid playerId, Game game, bool Organizer)
    {
        var extended = game.HasOption(LorvaneOptions.ExtendedBoard);
        // On the extended board the start player gets row 0 only outside spring, while an
        // organizer gets it at any time.
        var firstRow = !extended || Organizer || (game.GamePhase != GamePhase.SpringPhase && playerId == game.StartPlayer);
        var chart = extended && !Organizer && game.GamePhase == GamePhase.WinterPhase ? game.PassedPlayersWakeUpChart : game.WakeUpChart;

        var moves = new List<AIActionHolder>();
        // Rows keep their index in the chart even when the first is skipped, so the lowest answer
        // is then 1.
        for (var row = firstRow ? 0 : 1; row < chart.Length; row++)
            if (chart[row] == Guid.Empty)
                moves.Add(Integer(row));
        return OrNoLegalMoves(moves);
    }
}
