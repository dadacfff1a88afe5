namespace korvo.Logic.QLN;

/// <summary>Lira, victory points and residual payment.</summary>
static partial class ActionController
{
    static void ExecuteEarnLiraForEmptyFieldsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnLiraAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForStructuresAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForPlantedFieldsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteChangeResidualPaymentAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForDifferentVineTypesAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForForeignWorkersAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnLiraPerCardInHandAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForWorkerTotalAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForStructureAmountAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteEarnScoreForVinesTotalAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteResidualPaymentAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
