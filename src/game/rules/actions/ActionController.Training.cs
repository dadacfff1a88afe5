namespace korvo.Logic.QLN;

/// <summary>Training workers and taking them back.</summary>
static partial class ActionController
{
    static void ExecuteTrainWorkerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteRetrieveWorkerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteRetrieveWorkerAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteRetrieveAllWorkersAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteChooseWorkerTypeAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteChooseWorkerTypeAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
