/*
 * Carries the creation of knockout tournaments, invitations to them, the answers, and the lists of
 * tournaments and players. The signals that change an existing competition name it by
 * CompetitionId, which is separate from the inherited GameId. No limits are checked here, so the
 * handler has to judge the player counts and the invites.
 */
using korvo.BaseLogic.PlayEvents;

namespace korvo.BaseLogic.korvoMessaging.Signals;

public class KoTournamentsReplySignal : korvoBaseSignal<KoTournamentsReplySignal>
{
    public List<KoTournament>? PublicTournaments { get; set; }
    public List<KoTournament>? PrivateTournaments { get; set; }

    public KoTournamentsReplySignal() { }

    /// <summary>
    /// Public tournaments come first. Both lists have the same type, so swapping them compiles and
    /// would show private tournaments as public.
    /// </summary>
    public KoTournamentsReplySignal(List<KoTournament>? publics, List<KoTournament>? privates) =>
        (PublicTournaments, PrivateTournaments) = (publics, privates);
}

public class SingleKoTournamentReplySignal : korvoBaseSignal<SingleKoTournamentReplySignal>
{
    public KoTournament? KoTournament { get; set; }

    public SingleKoTournamentReplySignal() { }
    public SingleKoTournamentReplySignal(KoTournament? tournament) => KoTournament = tournament;
}

public class CreateKoTournamentSignal : korvoBaseSignal<CreateKoTournamentSignal>
{
    public string? Prefix { get; set; }
    public string? Name { get; set; }
    /// <summary>
    /// Starts as an empty list, so callers can add to it at once. The Invites of
    /// InviteToCompetitionSignal start as null and have to be assigned first.
    /// </summary>
    public List<Guid> Invites { get; set; } = [];
    public int MinPlayers { get; set; }
    public int MaxPlayers { get; set; }
    public PlayGroupAccessMode PlayGroupAccessMode { get; set; }
}

public class InviteToCompetitionSignal : korvoBaseSignal<InviteToCompetitionSignal>
{
    public Guid CompetitionId { get; set; }
    public List<Guid>? Invites { get; set; }
}

public class ReplyCompetitionInviteSignal : korvoBaseSignal<ReplyCompetitionInviteSignal>
{
    public Guid CompetitionId { get; set; }
    /// <summary>
    /// False by default, so an answer that was never set declines the invitation.
    /// </summary>
    public bool Accept { get; set; }
}

public class RemovePlayerFromCompetitionSignal : korvoBaseSignal<RemovePlayerFromCompetitionSignal>
{
    public Guid CompetitionId { get; set; }
    public Guid Participant { get; set; }
}

public class PlayersInCompetitionSignal : korvoBaseSignal<PlayersInCompetitionSignal>
{
    public List<IdNamePicTuple>? Players { get; set; }
}
