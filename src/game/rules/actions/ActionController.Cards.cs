namespace korvo.Logic.QLN;

/// <summary>Drawing, discarding, playing and drafting cards.</summary>
static partial class ActionController
{
    static void ExecuteDiscardAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteDiscardAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteDrawAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecutePlayVisitorAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompletePlayVisitorAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteTakeFromDiscardAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteShuffleDiscardAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteDrawParentsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteDrawParentsAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteDraftCardsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteDraftCardsAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecutePassDraftCardsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteStealCardAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
