/*
 * Gives fixed answers for some worker placements, so that UctAI needs no search for them. When
 * UctAI uses the book, it asks FindMove for real decisions and inside simulated lines alike, so a
 * lookup must leave the game unchanged. FindMove picks the rules for the board in use, and these
 * propose a pass or a slot that FindPlace has checked; null hands the decision back to the search.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// Placements that strong players make without thinking: sell a field early, and train workers with the money. A search
/// would have to look years ahead to see why.
/// </summary>
static class OpeningBook
{
    /// <summary>None when the book has no answer.</summary>
    public static AIActionHolder? FindMove(Game game, Guid playerId, GameState state)
    {
        if (state != GameState.PlaceWorker || game.RoundDescription.ActionToComplete is PlaceWorkerAction { Planner: true })
            return null;

        var player = game.Players[playerId];
        // The base board is covered in the first round only. The methods below index into the
        // workers and rely on at least one being left.
        return player.AvailableWorkers.Count == 0 ? null
            : game.HasOption(LorvaneOptions.ExtendedBoard) ? OnExtendedBoard(game, player)
            : game.CurrentRoundIndex == 0 ? OnBaseBoard(game, player)
            : null;
    }

    static AIActionHolder? OnBaseBoard(Game game, Player player)
    {
        var workers = player.AvailableWorkers;
        // Prefers the last ordinary worker and so saves the Grande. Two workers with the Grande
        // first give index 1; a lone Grande gives -1, and worker becomes 0.
        var ordinary = workers.FindLastIndex(worker => worker.WorkerType != WorkerType.Grande);
        var worker = ordinary >= 0 ? ordinary : workers.Count - 1;

        if (game.GamePhase == GamePhase.SummerPhase)
        {
            if (FindPlace(ActionSpaceType.S_SellGrapes, worker, game, player) is { } sale)
                return sale;
            // Two workers need 8 lira and one needs 4; with three or more the player never counts
            // as rich.
            var isRich = player.Lira >= 4 * workers.Count && workers.Count <= 2;
            return isRich && (ordinary < 0 || ActsEarly(game, player)) ? BaseQLNAI.Pass() : null;
        }

        // The place beside the slots is tried only for a lone Grande, and only when no slot will
        // do.
        return FindPlace(ActionSpaceType.W_TrainAWorker, worker, game, player)
            ?? (workers is [{ WorkerType: WorkerType.Grande }] ? FindPlace(ActionSpaceType.W_TrainAWorker, worker, game, player, beyondSlots: true) : null);
    }

    static AIActionHolder? OnExtendedBoard(Game game, Player player)
    {
        var workers = player.AvailableWorkers.Count;
        if (workers == 1 && player.WorkersPerTurn <= 3 && game.CurrentRoundIndex <= 1 && game.GamePhase <= GamePhase.FallPhase && player.Lira >= 4)
            return BaseQLNAI.Pass();    // the last worker is for training

        // An unavailable field ends the plan, so the book stops proposing a sale after the first
        // one.
        if (workers >= 3 || player.FieldsAvailable.AsSpan().Contains(false)
            || !PreconditionController.EvaluatePrecondition(CanSellField, game, player, true, false, null, false))
            return null;
        return game.GamePhase switch
        {
            GamePhase.SpringPhase => ActsEarly(game, player) ? BaseQLNAI.Pass() : null,
            GamePhase.SummerPhase => FindPlace(ActionSpaceType.S_SellFieldOnly, workers - 1, game, player),
            _ => null,
        };
    }

    static readonly CanBuySellFieldPrecondition CanSellField = new();

    /// <summary>The middle slot has the best bonus.</summary>
    static readonly int[] SlotOrder = [1, 0, 2];

    /// <summary>
    /// Takes the first slot that is open to the worker and whose action could be carried out now;
    /// -1 stands for the place beside the slots. The space must exist on the board in use.
    /// </summary>
    static AIActionHolder? FindPlace(ActionSpaceType type, int worker, Game game, Player player, bool beyondSlots = false)
    {
        var space = Array.Find(game.ActionSpaces, space => space.ActionSpaceType == type)!;
        var workerType = player.AvailableWorkers[worker].WorkerType;
        foreach (var slot in beyondSlots ? [-1] : SlotOrder)
            if (space.CanPlaceInSpot(game, slot, player, workerType, false)
                && PreconditionController.CheckAllPreconditions(
                    slot < 0 ? space.ExtraWorkerFieldAction : space.FieldActions[slot], game, player, true, false, null))
                return BaseQLNAI.Place(worker, type, slot);
        return null;
    }

    /// <summary>Whether the player is in the first half of the turn order.</summary>
    static bool ActsEarly(Game game, Player player)
    {
        var before = 0;
        foreach (var row in game.WakeUpChart)
        {
            if (row == player.Id)
                break;
            if (row != Guid.Empty)
                before++;
        }
        // The half is rounded up: with 3 players the first two act early, with 4 also the first
        // two.
        return before < (game.Players.Count + 1) / 2;
    }
}
