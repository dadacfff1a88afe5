using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

// Small questions about moves and positions, for those who tune the search.
partial class UctAI
{
    /// <param name="usedGrande">Whether the worker goes beside the slots.</param>
    public static bool isPlaceWorkerMoveOfType(AIActionHolder move, ActionSpaceType type, out bool usedGrande)
    {
        var placement = move.ActionIdentifier == "PlaceWorker" ? (List<int>)move.Arguments![0] : null;
        usedGrande = placement?[2] < 0;
        return placement?[1] == (int)type;
    }

    /// <summary>Whether the last winter is drawing to its close.</summary>
    public static bool TerminateEarly(Game game) =>
        game.GamePhase == GamePhase.WinterPhase
        && game.Players.Values.Any(player => player.Score >= game.GameEndingScore)
        && game.Players.Values.Any(player => player.HasPassed);
}
