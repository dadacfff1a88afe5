/*
 * Guards the life of a competition and leaves its actual course to subclasses. Changes to the
 * members pass through WhileOpen, which refuses them once the state has left Open.
 * StartCompetition moves Open to Running; moving on to Ended is up to the subclass. PlayGroup must
 * be set before members are changed, since it holds both the members and the owner.
 */
namespace korvo.BaseLogic.PlayEvents;

public enum CompetitionState { Open = 0, Running = 1, Ended = 2 }

/// <summary>What all competitions share: members come and go while it is open, then it starts. What fails changes nothing.</summary>
public abstract class CompetitionBase
{
    public Guid Id { get; set; } = Guid.NewGuid();
    public string? Name { get; set; }
    public PlayGroup PlayGroup { get; set; } = null!;

    /// <summary>How long after its creation the server starts or cancels it.</summary>
    public TimeSpan AutoLaunchOrCancel { get; set; }

    public CompetitionState CompetitionState { get; set; }

    /// <summary>
    /// Joining by oneself counts as acceptance, so the player is added as Accepted at once.
    /// </summary>
    public Result Join(Guid playerId) => WhileOpen(() => PlayGroup.AccessMode == PlayGroupAccessMode.Public
        ? PlayGroup.AddPlayers([new(playerId, ParticipantState.Accepted)])
        : Result.Fail("Competition not public"));

    public Result ReplyInvite(Guid playerId, bool accept) => WhileOpen(() =>
    {
        // Declining takes the player out of the group instead of marking a refusal, which frees
        // the place.
        if (!accept)
            return Remove(playerId);

        PlayGroup.Find(playerId)?.ParticipantState = ParticipantState.Accepted;
        return Result.Ok();
    });

    public Result Leave(Guid playerId) => WhileOpen(() => playerId == PlayGroup.Owner ? Result.Fail("Owner cannot leave") : Remove(playerId));

    /// <summary>
    /// The actor is checked first, so somebody other than the owner gets the same refusal whether
    /// or not the player is a member.
    /// </summary>
    public Result RemovePlayer(Guid actor, Guid toRemove) => WhileOpen(() =>
        actor != PlayGroup.Owner ? Result.Fail("Only owner can remove player from competition.")
        : PlayGroup.Find(toRemove) == null ? Result.Fail("Player not part of competition.")
        : Remove(toRemove));

    public Result FillWithAiPlayers(Guid playerId) => WhileOpen(() => playerId == PlayGroup.Owner
        ? PlayGroup.FillWithAiPlayers(playerId)
        : Result.Fail("Only owner can fill competition with computer players."));

    /// <summary>
    /// The state changes only after the subclass has succeeded. A failed start, say for too few
    /// players, leaves the competition open, so members can still join and it can be tried again.
    /// </summary>
    public Result StartCompetition() => CompetitionState == CompetitionState.Open
        ? StartCompetitionConcrete().OnSuccess(() => { CompetitionState = CompetitionState.Running; })
        : Result.Fail("Tournament already started");

    public void SetCompactGameForMatch(CompactGame compactGame) => SetCompactGameForMatchImpl(compactGame);

    protected abstract Result StartCompetitionConcrete();
    public abstract Result Update();
    protected abstract void SetCompactGameForMatchImpl(CompactGame compactGame);
    public abstract List<Match> CurrentMatches();

    Result WhileOpen(Func<Result> change) => CompetitionState == CompetitionState.Open ? change() : Result.Fail("Competition already started");

    /// <summary>
    /// Succeeds even if nobody matches; callers that need the player to exist check that
    /// beforehand, as RemovePlayer does.
    /// </summary>
    Result Remove(Guid playerId)
    {
        PlayGroup.Participants.RemoveWhere(member => member.Id == playerId);
        return Result.Ok();
    }
}
