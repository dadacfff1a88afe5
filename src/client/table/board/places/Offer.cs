using korvo.Logic.QLN;
using static korvo.Logic.QLN.WorkerType;

namespace Vineyard.Client.Table;

/// <summary>What a place offers the player who is to place a worker, and what a click on it means.</summary>
public sealed class Offer
{
    /// <summary>The slot of those who stand beside the spots.</summary>
    public const int Beside = -1;

    readonly Game game;
    readonly Player player;
    readonly ActionSpace? space;
    readonly bool planner;
    readonly HashSet<(WorkerType Worker, int Slot)> legal = [];

    public Offer(Place place, Game game, Player player, bool planner)
    {
        (this.game, this.player, space, this.planner) = (game, player, place.In(game), planner);
        foreach (var worker in player.AvailableWorkers)
        {
            if (place.InYard && !planner && (space != null || Offers.IsOpen(place.Type, game, player)))
                legal.Add((worker.WorkerType, 0));
            for (var slot = Beside; !place.InYard && slot < space!.WorkerFields.Length; slot++)
                if (Offers.IsOpen(space, slot, worker, planner, game, player))
                    legal.Add((worker.WorkerType, slot));
        }
    }

    public bool Any => legal.Count > 0;
    /// <summary>No spot is free, and no Soldato lets a normal worker in beside them.</summary>
    public bool NeedsGrande => !legal.Any(move => IsFree(move.Slot)) && !legal.Contains((Normal, Beside));

    public bool Opens(int slot) => legal.Any(move => move.Slot == slot);

    /// <summary>Who goes where when the player clicks a spot, or the place itself with <see cref="Beside"/>, and names no worker.</summary>
    public (WorkerType Worker, int Slot)? Meant(int clicked)
    {
        var workers = player.AvailableWorkers.Select(worker => worker.WorkerType).OrderBy(type => type == Normal ? 0 : type == Grande ? 2 : 1).ToList();
        if (NeedsGrande)
            workers.Insert(0, Grande);
        if (clicked != Beside && !IsFree(clicked) && legal.Contains((Chef, clicked)))
            workers.Insert(0, Chef);
        foreach (var worker in workers)
            if (SlotFor(worker, clicked) is { } slot)
                return (worker, slot);
        return null;
    }

    /// <summary>Where a worker goes for a click: there if it may, else to the best spot that is left, else beside the spots.</summary>
    public int? SlotFor(WorkerType worker, int clicked)
    {
        var wanted = clicked != Beside ? clicked : space?.GetSuggestedSlot(game, player, worker, planner) ?? 0;
        int[] spots = [0, 1, 2];
        int[] inOrder = clicked == Beside && wanted == Beside ? [.. spots.Where(IsFree), Beside, .. spots]
            : IsFree(wanted) ? [wanted, .. spots.Where(IsFree), Beside]
            : [wanted, Beside, .. spots.Where(IsFree)];
        return inOrder.Cast<int?>().FirstOrDefault(slot => legal.Contains((worker, slot!.Value)));
    }

    /// <summary>The worker who takes a job in the yard: the one asked for, else a normal one, else a special one, else the large one.</summary>
    public static int WorkerIndex(Player player, WorkerType? wanted)
    {
        var workers = player.AvailableWorkers;
        int[] inOrder = [workers.FindIndex(w => w.WorkerType == wanted), workers.FindIndex(w => w.WorkerType == Normal),
            workers.FindIndex(w => w.WorkerType != Grande)];
        return inOrder.FirstOrDefault(index => index >= 0, workers.Count - 1);
    }

    bool IsFree(int slot) => slot != Beside && space?.WorkerFields[slot] == null;
}
