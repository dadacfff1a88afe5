using korvo.Logic.QLN;
using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>One of a player's places for structures, as a place for a worker. The entry on the panel and the card on the plan both work through it.</summary>
public sealed record StructureSpace(Player Owner, int Index) : IStructureSpace
{
    /// <summary>Two places lie in the yard, and one on each field.</summary>
    public const int Count = 5, FirstField = Estate.StructuresInYard;

    /// <summary>Where a card stands in an estate.</summary>
    public static StructureSpace Of(Player owner, SpecificCardType id) => new(owner, Array.FindIndex(owner.StructureCards, card => card?.SpecificCardType == id));

    public StructureCard? Card => Owner.StructureCards.ElementAtOrDefault(Index);
    public Worker? Worker => Owner.StructureWorkers.ElementAtOrDefault(Index);

    /// <summary>The player at the screen could put a worker here, if they were asked for one.</summary>
    public bool TakesWorker => Owner.Id == Answering.Player.Id && Owner.AvailableWorkers.Count > 0
        && Offers.IsOpen(ActionSpaceType.StructureSpace1 + Index, Answering.Game, Owner);

    /// <param name="type">The kind of worker; without one, the one that is most likely meant.</param>
    public void Send(WorkerType? type)
    {
        var worker = type == null ? Owner.GetSuggestedWorkerIndex() : Owner.AvailableWorkers.FindIndex(free => free.WorkerType == type);
        if (worker < 0)
            return;      // the rules would read that as a pass
        var space = ActionSpaceType.StructureSpace1 + Index;
        Db.Log($"Structure Action: {Card!.SpecificCardType} Worker: {worker}, Index: {(int)space}", this);
        Audio.PlaySound("Click");
        BoardActionController.Instance.SelectAction(worker, space, slot: 0);
    }

    public void AskWhichWorker(Standing spot, Action<WorkerType> chosen) =>
        WorkerSelectorController.Instance.Init(chosen, _ => true, Owner, spot.Object.Centre, Answering.Game);

    /// <summary>A worker comes from its player's panel, and the stored game has it here afterwards.</summary>
    /// <param name="fromId">Its place among the player's workers at the last refresh.</param>
    /// <param name="landed">Stands the worker on the spot.</param>
    /// <param name="tutorial">The worker is only shown: the stored game stays as it is.</param>
    public async Promise ShowArrival(Guid playerId, int fromId, Standing spot, Action<Worker> landed, bool onPlan, bool tutorial = false)
    {
        var screen = MainGameScreenManager.Instance;
        var (before, panel) = (screen.storedData.Players[playerId], PlayerInfoController.Instance.GetPlayerInfo(playerId));
        if (before.AvailableWorkers.ElementAtOrDefault(fromId) is not { } worker)
            return;

        screen.BlockInput(true, showPersonalPlan: onPlan);
        panel.HighlightPlayerInfo();
        if (playerId != Answering.Player.Id)
            Audio.PlaySound("Click");
        Db.Log($"{Card?.SpecificCardType}: PlaceWorker {playerId}(playerId) {fromId}(fromId) to {(onPlan ? "StructureCard" : "StructureInfo")}"
            + $" - AvailableWorkers.Count: {before.AvailableWorkers.Count}", this);
        panel.PlaceWorker(worker.WorkerType);
        await spot.Fly(worker, panel.AnimationSource.Centre);
        if (spot.Exists())
            landed(worker);

        _ = panel.StopHighlight();
        screen.BlockInput(false, showPersonalPlan: onPlan);
        if (!tutorial)
        {
            before.AvailableWorkers.RemoveAt(fromId);
            before.StructureWorkers[Index] = worker;
            panel.ShowStructures(before);       // the worker may have landed on the plan
        }
        if (playerId != Answering.Player.Id)
            await GameScope.Pause(Times.D);
    }
}
