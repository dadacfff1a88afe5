/*
 * Hands each queue request to the given CoreHub and returns its promise at once, keeping no state
 * of its own; a failure surfaces when the promise is awaited.
 */
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about the ranked and the fast queue.</summary>
public sealed class korvoMatchMakingHub(CoreHub hub)
{
    /// <summary>
    /// Among the type arguments the reply's type comes first, the request's second.
    /// </summary>
    public Promise<EmptySignal> JoinQueue(JoinQueueSignal signal) => hub.Execute<EmptySignal, JoinQueueSignal>(signal);

    public Promise<EmptySignal> FastQueue(BoolSignal signal) => hub.Execute<EmptySignal, BoolSignal>(signal);

    public Promise<EmptySignal> CancelMatchMaking(CancelMatchMakingSignal signal) => hub.Execute<EmptySignal, CancelMatchMakingSignal>(signal);

    public Promise<MatchMakingRequestInfoSignal> MatchMakingRequestInfo(StringSignal signal) =>
        hub.Execute<MatchMakingRequestInfoSignal, StringSignal>(signal);

    public Promise<IntegerSignal> MyRunningGamesCount(StringSignal signal) => hub.Execute<IntegerSignal, StringSignal>(signal);
}
