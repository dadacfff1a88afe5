namespace korvo.Logic.QLN;

/// <summary>Placing workers.</summary>
static partial class ActionController
{
    static void ExecutePlaceWorkerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompletePlaceWorkerAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    internal static void AddSpecialWorkerBonuses(Game game, Player player, ActionSpace? space, ActionSpaceType type, int toIndex, WorkerType workerType, bool planner) => throw new NotImplementedException();
    static void LogWorkersInArchive(Game game, Player player) => throw new NotImplementedException();
}
