/*
 * Puts the caller into the ranked or the fast queue and takes them out again. Joining asks for the
 * rules first, so a refusal leaves the queue untouched; leaving never does.
 */
namespace Vineyard.Server;

/// <summary>Waiting for a rival.</summary>
partial class CoreHub
{
    public MatchMakingRequestInfoSignal MatchMakingRequestInfo(StringSignal _) => queues.RequestsOf(Caller);

    [Limit(Calls = NewGames, Minutes = ADay)]
    public EmptySignal JoinQueue(JoinQueueSignal request)
    {
        RequireRules();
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
        // One method both joins and leaves, so leaving counts towards the same limit as joining.
        if (!join.Value)
        {
            queues.LeaveFast(Caller);
            return new();
        }
        RequireRules();
        queues.JoinFast(Caller, outbox);
        return new();
    }
}
