namespace korvo.Logic.QLN;

/// <summary>Stars, offers to opponents and trades.</summary>
static partial class ActionController
{
    static void ExecuteRewardForOpponentActionStart(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteRewardForOpponentActionEnd(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteInnkeeperAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecutePlaceOrMoveStarAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompletePlaceOrMoveStarAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteTradeOneForAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteInnkeeperWorkerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteInnkeeperWorkerAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteChooseWinterOverSummerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteChooseWinterOverSummerAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
