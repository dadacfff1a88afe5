/*
 * Takes the calls about tournaments and hands them to the tournaments service together with the
 * caller, so that it can judge who is asking. Calls that change something also pass the outbox,
 * which collects the pushes and sends them once the work is done. Creating and joining first
 * require the newest rules.
 */
namespace Vineyard.Server;

/// <summary>Knock-out tournaments.</summary>
partial class CoreHub
{
    // More than anybody has friends.
    const int Guests = 256;

    [Limit(Calls = 30)]
    public KoTournamentsReplySignal AvailableKoTournaments(EmptySignal _) => tournaments.Available(Caller);

    public SingleKoTournamentReplySignal GetKoTournament(GuidSignal id) => new(tournaments.Show(id.Guid, Caller));

    public PlayersInCompetitionSignal PlayersInCompetition(GuidSignal id) => new() { Players = tournaments.Players(id.Guid, Caller) };

    /// <summary>
    /// A full guest list outgrows the default limits: 256 * 40 is 10,240 bytes against 8,192, and
    /// 256 entries against 64. Once keeps a call repeated after a lost reply from creating a second
    /// tournament.
    /// </summary>
    [Limit(Calls = 20, Minutes = ADay, Once = true, Size = Guests * 40, Entries = Guests)]
    public SingleKoTournamentReplySignal CreateKoTournament(CreateKoTournamentSignal wish)
    {
        RequireRules();
        return new(tournaments.Create(Caller, wish, outbox));
    }

    [Limit(Calls = 10)]
    public EmptySignal JoinCompetition(GuidSignal id)
    {
        RequireRules();
        return Done(() => tournaments.Join(id.Guid, Caller, outbox));
    }

    [Limit(Calls = 10)]
    public EmptySignal LeaveCompetition(GuidSignal id) => Done(() => tournaments.Leave(id.Guid, Caller, outbox));

    /// <summary>
    /// Accepting goes through JoinCompetition and so needs the newest rules; a program with older
    /// ones can still decline.
    /// </summary>
    [Limit(Calls = 10)]
    public EmptySignal ReplyCompetition(ReplyCompetitionInviteSignal reply) =>
        reply.Accept ? JoinCompetition(new(reply.CompetitionId)) : LeaveCompetition(new(reply.CompetitionId));

    /// <summary>
    /// A request without a list counts as one with no invitations.
    /// </summary>
    [Limit(Size = Guests * 40, Entries = Guests)]
    public EmptySignal InviteToCompetition(InviteToCompetitionSignal request) =>
        Done(() => tournaments.Invite(request.CompetitionId, Caller, request.Invites ?? [], outbox));

    public EmptySignal RemovePlayer(RemovePlayerFromCompetitionSignal request) =>
        Done(() => tournaments.RemovePlayer(request.CompetitionId, Caller, request.Participant, outbox));

    /// <summary>It speaks for other people, so being the owner isn't enough.</summary>
    public EmptySignal AcceptPendingInvites(ReplyCompetitionInviteSignal request)
    {
        Refusal.Unless(profiles.IsAdministrator(Caller), "Only an administrator can do that.");
        return Done(() => tournaments.AnswerForAll(request.CompetitionId, Caller, request.Accept, outbox));
    }

    public EmptySignal StartCompetition(GuidSignal id) => Done(() => tournaments.Start(id.Guid, Caller, outbox));

    /// <summary>
    /// Awaited here because Done takes a synchronous Action: it would return before the cancelling
    /// had ended, and a failure would go unnoticed.
    /// </summary>
    public async Task<EmptySignal> CancelCompetition(GuidSignal id)
    {
        await tournaments.Cancel(id.Guid, Caller, outbox);
        return new();
    }
}
