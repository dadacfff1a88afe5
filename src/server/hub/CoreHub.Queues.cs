using Microsoft.AspNetCore.SignalR;

namespace Vineyard.Server;

/// <summary>Waiting for a rival.</summary>
partial class CoreHub
{
    public MatchMakingRequestInfoSignal MatchMakingRequestInfo(StringSignal _) => queues.RequestsOf(Caller);

    [Limit(Calls = NewGames, Minutes = ADay)]
    public EmptySignal JoinQueue(JoinQueueSignal request)
    {
        RequireKnownRules();
        queues.JoinRanked(Caller, request.GameRequestCount, outbox);
        return new();
    }

    public EmptySignal CancelMatchMaking(CancelMatchMakingSignal _)
    {
        queues.LeaveRanked(Caller);
        return new();
    }

    [Limit(Calls = NewGames, Minutes = ADay)]
    public EmptySignal FastQueue(BoolSignal join)
    {
        if (join.Value)
            RequireKnownRules();
        if (join.Value)
            queues.JoinFast(Caller, outbox);
        else
            queues.LeaveFast(Caller);
        return new();
    }

    /// <summary>An older client can't open the game, and its rival would wait.</summary>
    void RequireKnownRules() => Refusal.Unless(
        !int.TryParse(Context.GetHttpContext()?.Request.Headers["Rules"], out var rules) || rules >= GameLogicController.NewestVersion,
        "This server has newer rules. Please update first.");
}
