namespace korvo.BaseLogic.korvoMessaging.Signals;

public class JoinQueueSignal : korvoBaseSignal<JoinQueueSignal>
{
    public int GameRequestCount { get; set; }
}

/// <summary>Leaves the ranked queue of the game that the prefix names.</summary>
public class CancelMatchMakingSignal : korvoBaseSignal<CancelMatchMakingSignal>
{
    public CancelMatchMakingSignal() { }
    public CancelMatchMakingSignal(Guid gameId) => GameId = gameId;
}

/// <summary>What the caller waits for in the ranked and in the fast queue.</summary>
public class MatchMakingRequestInfoSignal : korvoBaseSignal<MatchMakingRequestInfoSignal>
{
    public MatchMakingQueueRequest? MatchMakingQueueRequest { get; set; }
    public MatchMakingQueueRequest? FastQueueMatchMakingRequest { get; set; }

    public MatchMakingRequestInfoSignal() { }
    public MatchMakingRequestInfoSignal(MatchMakingQueueRequest? request) => MatchMakingQueueRequest = request;

    public MatchMakingRequestInfoSignal(MatchMakingQueueRequest? request, MatchMakingQueueRequest? fastRequest) =>
        (MatchMakingQueueRequest, FastQueueMatchMakingRequest) = (request, fastRequest);
}
