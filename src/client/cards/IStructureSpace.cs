using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>Where a structure stands in an estate, as far as its card on the plan needs it.</summary>
public interface IStructureSpace
{
    Worker? Worker { get; }
    /// <summary>The player at the screen could put a worker here, if they were asked for one.</summary>
    bool TakesWorker { get; }

    void Send(WorkerType? type);
    void AskWhichWorker(Standing spot, Action<WorkerType> chosen);
    Promise ShowArrival(Guid playerId, int fromId, Standing spot, Action<Worker> landed, bool onPlan, bool tutorial = false);
}
