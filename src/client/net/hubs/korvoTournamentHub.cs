/*
 * Sends the tournament requests through CoreHub, with ExecuteAsync throughout, so a refusal comes
 * back inside the ValueOrError and goes unnoticed unless the caller checks it or reads Value.
 * MenuServer does the latter through Ask, which makes it an exception.
 */
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about knock-out tournaments.</summary>
public sealed class korvoTournamentHub(CoreHub hub)
{
    /// <summary>
    /// The reply holds public and private tournaments in separate lists; ListEntry.InOrder joins
    /// them and takes a missing list for an empty one.
    /// </summary>
    public Task<ValueOrError<KoTournamentsReplySignal>> AvailableKoTournaments(EmptySignal? signal = null) =>
        hub.ExecuteAsync<KoTournamentsReplySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<SingleKoTournamentReplySignal>> GetKoTournament(GuidSignal signal) =>
        hub.ExecuteAsync<SingleKoTournamentReplySignal, GuidSignal>(signal);

    public Task<ValueOrError<SingleKoTournamentReplySignal>> CreateKoTournament(CreateKoTournamentSignal signal) =>
        hub.ExecuteAsync<SingleKoTournamentReplySignal, CreateKoTournamentSignal>(signal);

    public Task<ValueOrError<PlayersInCompetitionSignal>> PlayersInCompetition(GuidSignal signal) =>
        hub.ExecuteAsync<PlayersInCompetitionSignal, GuidSignal>(signal);

    /// <summary>
    /// Joining, leaving, cancelling and starting share one signature, a tournament's id in and an
    /// empty reply out, so only the method's name tells them apart.
    /// </summary>
    public Task<ValueOrError<EmptySignal>> JoinCompetition(GuidSignal signal) => hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);

    public Task<ValueOrError<EmptySignal>> LeaveCompetition(GuidSignal signal) => hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);

    public Task<ValueOrError<EmptySignal>> CancelCompetition(GuidSignal signal) => hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);

    public Task<ValueOrError<EmptySignal>> StartCompetition(GuidSignal signal) => hub.ExecuteAsync<EmptySignal, GuidSignal>(signal);

    public Task<ValueOrError<EmptySignal>> InviteToCompetition(InviteToCompetitionSignal signal) =>
        hub.ExecuteAsync<EmptySignal, InviteToCompetitionSignal>(signal);

    public Task<ValueOrError<EmptySignal>> RemovePlayer(RemovePlayerFromCompetitionSignal signal) =>
        hub.ExecuteAsync<EmptySignal, RemovePlayerFromCompetitionSignal>(signal);

    /// <summary>
    /// Carries both yes and no: MenuServer.ReplyToTournament sets CompetitionId and Accept on the
    /// signal. AcceptPendingInvites takes the same type but is a separate call.
    /// </summary>
    public Task<ValueOrError<EmptySignal>> ReplyCompetition(ReplyCompetitionInviteSignal signal) =>
        hub.ExecuteAsync<EmptySignal, ReplyCompetitionInviteSignal>(signal);

    public Task<ValueOrError<EmptySignal>> AcceptPendingInvites(ReplyCompetitionInviteSignal signal) =>
        hub.ExecuteAsync<EmptySignal, ReplyCompetitionInviteSignal>(signal);
}
