/*
 * Leaves the choice to a subclass: Decide picks a move and can hand it in through Answer, and
 * DoOptional sends optional actions down the same path.
 */
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>A computer player that needs no more than to choose among the legal moves.</summary>
public abstract class ComputerPlayer : IQLNAI, IBaseAi
{
    /// <summary>
    /// The moves come as a function, so they are listed only when it is called.
    /// </summary>
    public abstract void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves);

    public virtual void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action) =>
        Decide(game, messageManager, playerId, GameState.Optional, () => BaseQLNAI.GetAllOptionalActions(playerId, action, game));

    protected static void Answer(Game game, Guid playerId, AIActionHolder move, IQLNMessageManager port)
    {
        // Only a copied game may end by resignation; in a live one it is an error.
        if (BaseQLNAI.IsResignation(move) && !game.Copy)
            throw new InvalidOperationException("No legal moves");
        BaseQLNAI.CallActualAction(playerId, move, port);
    }
}
