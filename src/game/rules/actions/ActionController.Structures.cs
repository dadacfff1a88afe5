namespace korvo.Logic.QLN;

/// <summary>Structures, cellars and structure cards.</summary>
static partial class ActionController
{
    static void ExecuteBuildStructureAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteBuildStructureAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteUpgradeCellarAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteBuildSpecificStructureAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteChooseStructureCardLocationAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteChooseStructureCardLocationAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void ExecuteDestroyStructureAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
    static void CompleteDestroyStructureAction(Game game, Player activeplayer, IQLNMessageManager messageManager) => throw new NotImplementedException();
}
