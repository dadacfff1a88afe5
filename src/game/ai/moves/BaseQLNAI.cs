using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// Lists the answers that a computer player may give to each question, and hands the chosen one in. The order of a list
/// is part of what the search and the random player rely on.
/// </summary>
public static partial class BaseQLNAI
{
    const string IntegerAnswer = "RequestCompleteInteger";
    const string BooleanAnswer = "RequestCompleteBoolean";
    const string ListAnswer = "RequestCompleteIntegerList";
    const string TwoListsAnswer = "RequestCompleteIntegerList2";
    const string Placement = "PlaceWorker";
    const string TurnEnd = "EndTurn";
    const string Resignation = "Resign";

    /// <summary>The way out where the rules expect an answer and none is legal. It ends a simulated game, and never reaches a live one.</summary>
    public static bool IsResignation(AIActionHolder move) => move.ActionIdentifier == Resignation;

    public static void CallActualAction(Guid playerId, AIActionHolder move, IQLNMessageManager messageManager)
    {
        var values = move.Arguments!;
        switch (move.ActionIdentifier)
        {
            case IntegerAnswer: messageManager.RequestCompleteInteger(playerId, (int)values[0]); break;
            case BooleanAnswer: messageManager.RequestCompleteBoolean(playerId, (bool)values[0]); break;
            case ListAnswer or Placement: messageManager.RequestCompleteIntegerList(playerId, (List<int>)values[0]); break;
            case TwoListsAnswer: messageManager.RequestCompleteIntegerList2(playerId, (List<int>)values[0], (List<int>)values[1]); break;
            case TurnEnd: messageManager.RequestEndTurn(playerId); break;
            case Resignation: messageManager.RequestPromptUndo(playerId); break;
            default: throw new InvalidOperationException("Unknown action");
        }
    }

    /// <summary>A generator for a computer player, begun from the state of the game without drawing from it.</summary>
    public static SubtractiveRandom OwnGenerator(Game game) =>
        new(unchecked((game.RandomSeed * 31 + game.CurrentRoundIndex) * 31 + game.RandGenerator.SeedArray[55]));

    static AIActionHolder Integer(int value) => new() { ActionIdentifier = IntegerAnswer, Arguments = [value] };

    static AIActionHolder Boolean(bool value) => new() { ActionIdentifier = BooleanAnswer, Arguments = [value] };

    static AIActionHolder Integers(List<int> values) => new() { ActionIdentifier = ListAnswer, Arguments = [values] };

    static AIActionHolder Resign() => new() { ActionIdentifier = Resignation, Arguments = [] };

    internal static List<AIActionHolder> OrNoLegalMoves(List<AIActionHolder> moves) =>
        moves.Count > 0 ? moves : throw new InvalidOperationException("No legal moves");

    static bool MayRun(QLNActionBase action, Game game, Player player, bool soldatoPaid) =>
        PreconditionController.CheckAllPreconditions(action, game, player, true, soldatoPaid, null);

    static bool Holds(PreconditionBase precondition, Game game, Player player, bool soldatoPaid = true) =>
        PreconditionController.EvaluatePrecondition(precondition, game, player, true, soldatoPaid, null, false);
}
