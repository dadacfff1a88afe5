/*
 * Takes calls for getting a worker back and remembers no choice: IsSelected answers false even for
 * a worker just passed to SelectWorker.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

// SKELETON
#pragma warning disable
public sealed class RetrieveWorkerInteraction : qvSceneSingleton<RetrieveWorkerInteraction>
{
    public void Setup(ActionSpaceType illegalAction, int illegalIndex, bool grandeOnly, bool thisSeasonAndNormalOnly) { }
    public void SelectWorker(int actionIndex, int workerType, int workerIndex) { }
    public bool IsSelected(int actionIndex, int workerType, int workerIndex) => false;
    public void Clear() { }
}
