using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Client.Session;

/// <summary>Takes a decision to whoever makes it: a computer player, the person at the screen, or nobody on this device.</summary>
static class Decisions
{
    public static Promise Pose(IInteraction decision)
    {
        var (record, roads) = (GameHolder.Current, GameRoads.Instance);
        var card = GameLogicController.SafeSpecificCardType(record.Data, decision.Fromcard);
        CommandLog.Write(decision);
        if (BeginsATurn(decision, record.Data))
            TurnStart.Instance.Mark();
        if (decision is InteractionPlayerTurnCommand || roads.SkipAnimations)
            return Deferred.Resolved;

        MessageManager.Instance.Pose(decision);
        var seat = roads.Reloading ? SeatKind.Elsewhere : record.KindOf(decision.PlayerId);      // the end of a reload asks again
        if (seat == SeatKind.Computer && decision is not InteractionPromptUndoCommand)
            AIHolder.Instance.Execute(decision.PlayerId, PendingQuestion.Ask);
        return GameRoads.Screen?.Pose(decision, seat, card) ?? Deferred.Resolved;
    }

    static bool BeginsATurn(IInteraction decision, Game game) => decision switch
    {
        InteractionPlayerTurnCommand or InteractionSelectParentCommand or InteractionSelectBothParentsCommand => true,
        InteractionSelectDiscardsCommand => ActionController.AsksForHandLimit(game),
        _ => false,
    };
}
