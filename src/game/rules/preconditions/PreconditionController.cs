namespace korvo.Logic.QLN;

public static class PreconditionController
{
    public static bool CheckAllPreconditions(QLNActionBase action, Game game, Player player, bool justchecking, bool SoldatoAlreadyPaid, IQLNMessageManager? messageManager) => throw new NotImplementedException();
    public static bool EvaluatePrecondition(PreconditionBase precondition, Game game, Player activePlayer, bool justchecking, bool SoldatoAlreadyPaid, IQLNMessageManager? messageManager, bool dontCorrectForPlacement) => throw new NotImplementedException();
}
