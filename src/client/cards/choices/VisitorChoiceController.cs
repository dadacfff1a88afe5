/*
 * Answers requests for a choice without showing or storing anything. The methods that return a
 * promise hand back Deferred.When() with nothing to wait for, and the others just return, so no
 * call depends on an earlier one.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed class VisitorChoiceController : qvSceneSingleton<VisitorChoiceController>
{
    public Promise Setup(SpecificCardType cardType, List<QLNActionBase> actions, int toSelect) => Deferred.When();
    public Promise Setup(SpecificCardType cardType, QLNActionBase action) => Deferred.When();
    public Promise Setup(WorkerType fromWorker, QLNActionBase action) => Deferred.When();
    public void Setup(WorkerType fromWorker) { }
    public Promise SetupSelectGrape() => Deferred.When();
    public void SelectOpponentsSetup(Guid playerId, int amount, WorkerType fromWorker, List<Guid>? allowedOpponents) { }
    public Promise Clear(bool instant) => Deferred.When();
}
