using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>
/// A random player who goes wherever a person may: with every kind of worker, to plain slots beside free bonuses, and with
/// a Traveler into past seasons. Computer players leave those out, so faults there would stay hidden.
/// </summary>
public class RovingPlayer(SubtractiveRandom random) : RandomAI(random)
{
    public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves) =>
        base.Decide(game, port, playerId, state, state == GameState.PlaceWorker ? () => Placements(game, game.Players[playerId], moves()) : moves);

    static List<AIActionHolder> Placements(Game game, Player player, List<AIActionHolder> usual)
    {
        var planner = game.RoundDescription.ActionToComplete is PlaceWorkerAction { Planner: true };
        var workers = player.AvailableWorkers.Index().DistinctBy(worker => worker.Item.WorkerType);
        var onBoard =
            from worker in workers
            from space in game.ActionSpaces
            from slot in Enumerable.Range(-1, space.Season == Season.ANY ? 1 : 1 + space.WorkerFields.Length)
            where space.CanPlaceInSpot(game, slot, player, worker.Item.WorkerType, planner) && FindsWork(worker.Item, space, slot, game, player)
            select BaseQLNAI.Place(worker.Index, space.ActionSpaceType, slot);
        var inOwnYard =
            from place in usual.Select(SpaceOf).Distinct()
            where place is ActionSpaceType.Yoke or >= ActionSpaceType.StructureSpace1 and <= ActionSpaceType.DestroyStructure
            from worker in workers
            select BaseQLNAI.Place(worker.Index, place!.Value, -1);
        return planner ? [.. onBoard] : [.. onBoard, .. inOwnYard, BaseQLNAI.Pass()];
    }

    // Whether a worker that is sent ahead finds work shows only when its season comes.
    static bool FindsWork(Worker worker, ActionSpace space, int slot, Game game, Player player) =>
        space.Season != Season.ANY && space.Season > game.CurrentSeason() || PreconditionController.FindsWork(worker, space, slot, game, player);

    static ActionSpaceType? SpaceOf(AIActionHolder move) => move.Arguments is [List<int> and [>= 0, var space, _]] ? (ActionSpaceType)space : null;
}
