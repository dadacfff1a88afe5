/*
 * Answers questions about workers: how many a player has, whether one is free to place, whether
 * one can be taken back, and whether another can be trained. A worker is either in the supply,
 * which FreeWorkers counts, or out on the board, which WorkersOnBoard counts. The assumptions
 * shift single workers between the two, so a question can be asked as if a placement or a
 * retrieval had happened already.
 */
using System.Runtime.InteropServices;

namespace korvo.Logic.QLN;

// Workers: owning, placing, retrieving and training them.
partial class PreconditionController
{
    public static bool EvaluateHasMinWorkersPrecondition(HasMinWorkersPrecondition precondition, Game game, Player activePlayer)
    {
        // With 3 workers per turn this makes 4, or 5 for the player at place 6 of the wake-up
        // chart. Workers already placed count too.
        var grandeAndTemporary = game.WakeUpChart[6] == activePlayer.Id ? 2 : 1;
        return activePlayer.WorkersPerTurn + grandeAndTemporary >= precondition.Amount;
    }

    public static bool EvaluateHasAvailableWorkerPrecondition(
        HasAvailableWorkerPrecondition precondition, Game game, Player activePlayer,
        bool dontCorrectForPlacement = false, in Assumptions assumed = default) =>
        FreeWorkers(game, activePlayer, assumed, dontCorrectForPlacement) > 0;

    public static bool EvaluateHasRetrievableWorkerPrecondition(
        HasRetrievableWorkerPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        if (game.GamePhase == GamePhase.WinterPhase && activePlayer.HasPassed)
            return false;
        // A grande that isn't in the supply must be out, so no search of the board is needed. The
        // one being placed is passed over, because it will be out by then.
        if (precondition.GrandeOnly)
            return !HasGrande(activePlayer, assumed.WorkerPlaced);
        if (precondition.thisSeasonAndNormalOnly)
            return HasNormalWorkerThisSeason(game, activePlayer);

        // The producer can't take back the worker that plays it, so it needs one more on the board.
        var amount = assumed.WorkerRetrieved && IsProducer(precondition, game) ? 3 : Math.Max(1, precondition.Amount);
        // What leaves the supply turns up on the board. With 2 workers out and one being placed, 2
        // + 1 = 3; an assumed retrieval counts the other way, as -1.
        var leavingSupply = activePlayer.AvailableWorkers.Count - FreeWorkers(game, activePlayer, assumed);
        return WorkersOnBoard(game, activePlayer) + leavingSupply >= amount;
    }

    /// <summary>Wherever they can be taken back from: the spaces, the own yard and the school.</summary>
    static int WorkersOnBoard(Game game, Player player)
    {
        var count = Own([player.YokeWorker]) + Own(player.StructureWorkers) + Own(CollectionsMarshal.AsSpan(game.NewlyTrainedWorkers));
        foreach (var space in game.ActionSpaces)
            count += Own(space.WorkerFields) + Own(CollectionsMarshal.AsSpan(space.ExtraWorkers));
        return count;

        int Own(ReadOnlySpan<Worker?> workers)
        {
            // Empty places are null and match no owner, so they need no test of their own.
            var own = 0;
            foreach (var worker in workers)
                if (worker?.Owner == player.Id)
                    own++;
            return own;
        }
    }

    /// <summary>The workers still to be placed. The one being placed right now no longer counts.</summary>
    static int FreeWorkers(Game game, Player player, in Assumptions assumed, bool dontCorrectForPlacement = false)
    {
        // FindsWork names a placed worker only under rules without PlacedWorkerIsGone, and the
        // correction below applies only under rules with it, so one worker isn't taken off twice.
        var free = player.AvailableWorkers.Count + (assumed.WorkerRetrieved ? 1 : 0) - (assumed.WorkerPlaced == null ? 0 : 1);
        var placing = !dontCorrectForPlacement && game.RoundDescription.ActionToComplete is PlaceWorkerAction;
        return placing && RulesChange.PlacedWorkerIsGone.In(game) ? free - 1 : free;
    }

    static bool HasGrande(Player player, Worker? except)
    {
        foreach (var worker in player.AvailableWorkers)
            if (worker.WorkerType == WorkerType.Grande && worker != except)
                return true;
        return false;
    }

    static bool HasNormalWorkerThisSeason(Game game, Player player)
    {
        // A season's number plus one has to equal the number of its phase, so the order of both
        // enums matters. Workers beside the slots aren't looked at.
        foreach (var space in game.ActionSpaces)
            if ((int)space.Season + 1 == (int)game.GamePhase)
                foreach (var worker in space.WorkerFields)
                    if (worker is { WorkerType: WorkerType.Normal } && worker.Owner == player.Id)
                        return true;
        return false;
    }

    /// <summary>
    /// Recognises the producer by the first precondition of its card, which therefore has to stay
    /// first in that list.
    /// </summary>
    static bool IsProducer(PreconditionBase precondition, Game game) =>
        ((VisitorCard)game.AllCards[(int)SpecificCardType.S_Producer]).Action.Preconditions[0] == precondition;

    public static bool EvaluateCanTrainPrecondition(
        CanTrainPrecondition precondition, Game game, Player activePlayer, in Assumptions assumed = default)
    {
        // Training ends at 5 workers per turn, however much lira there is.
        if (activePlayer.WorkersPerTurn > 4)
            return false;

        // A discount of 1 and a fee of 1 cancel out. An academy owned by another player adds 1
        // more.
        var price = ActionController.WorkerPrice - precondition.Discount + SpaceFee(precondition, game, activePlayer, assumed);
        return Lira(activePlayer, assumed) >= (OtherOwnsAcademy(game, activePlayer) ? price + 1 : price);
    }

    static bool OtherOwnsAcademy(Game game, Player player)
    {
        // The player's own academy doesn't count, and several owners raise the price no further
        // than one.
        for (var seat = 0; seat < game.Players.Count; seat++)
            if (game.Players.GetAt(seat).Value is var other && other != player && other.HasStructureCard(SpecificCardType.T_Academy))
                return true;
        return false;
    }
}
