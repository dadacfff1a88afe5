namespace korvo.Logic.QLN;

/// <summary>Orders and sales.</summary>
static partial class ActionController
{
    static void ExecuteFillOrderAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteFillOrderAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteSellGrapesAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteSellGrapesAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteSellWineTokenAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteSellWineTokenAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
