/*
 * Poses a decision to the message manager and has the AI holder run it when a computer player is
 * asked; turn commands skip both.
 */
using Vineyard.Client.Session;

namespace Vineyard.Client.Commands;

static class Interactions
{
    public static Promise Pose(IInteraction decision)
    {
        // SKELETON
        if (decision is InteractionPlayerTurnCommand) return Deferred.Resolved;
        MessageManager.Instance.Pose(decision);
        if (GameHolder.Current.AiPlayers.Contains(decision.PlayerId)) AIHolder.Instance.Execute(decision.PlayerId, decision.Ask);
        return Deferred.Resolved;
    }
}
