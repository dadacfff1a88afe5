using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Server;

/// <summary>From the start on: every match is a game by the base rules, and the end of a round's last game begins the next round.</summary>
partial class Tournaments
{
    const int ComputerLevel = 1;

    /// <summary>Nobody is seated who hasn't agreed to play, so open invitations lapse.</summary>
    public void Start(Guid id, Guid caller, Outbox outbox) => Change(id, caller, outbox, tournament =>
    {
        Refusal.Unless(tournament.PlayGroup.Owner == caller, OwnerOnly);
        tournament.PlayGroup.Participants.ExceptWith(Invited(tournament));
        return tournament.StartCompetition().OnSuccess(() =>
        {
            StartRound(tournament, outbox);
            // Whoever has the free place gets no game that would tell them.
            foreach (var free in tournament.CurrentMatches().Where(match => match.Participants.Count == 1).Select(match => match.Participants[0]))
                outbox.Tell(free.Id, new ParticipantCompetitionInteractionMessage
                {
                    CompetitionId = id, ParticipantId = free.Id, ParticipantState = free.ParticipantState,
                });
        });
    });

    public void GameEnded(StoredGame game, Outbox outbox)
    {
        if (Find(game.Competition) is not { } tournament)
            return;

        var (rounds, before) = (tournament.Rounds.Count, States(tournament));
        tournament.RateMatch(game.Id, game.Positions);
        if (tournament.Rounds.Count > rounds)
            StartRound(tournament, outbox);
        Save(tournament);
        game.People.ForEach(person => stored.Archive(person, game.Id));     // it is listed with its tournament
        Announce(tournament, before, outbox);
    }

    /// <summary>Games whose people have both stayed away for too long.</summary>
    public List<Guid> Abandoned() =>
        [.. store.Records<KoTournament>($"SELECT json FROM tournaments WHERE ended IS NULL").SelectMany(OpenMatches).Where(game =>
            stored.Summary(game) is { CurrentPlayers: [var late, ..] } summary && !summary.AiPlayers.Contains(late) && games.IsAbandoned(summary.PlayerDueTimes[late]))];

    /// <summary>Their games, in the order in which several are locked.</summary>
    static List<Guid> OpenMatches(KoTournament tournament) => IsOpen(tournament)
        ? []
        : [.. tournament.CurrentMatches().Where(match => match.MatchState == MatchState.Open).Select(match => match.Id).Order()];

    void StartRound(KoTournament tournament, Outbox outbox)
    {
        var (minutes, added) = settings.Clock(GameType.Competition, fast: false);
        foreach (var match in tournament.CurrentMatches().Where(match => match.MatchState == MatchState.Open))
        {
            var seats = match.Participants.ConvertAll(Seat);
            var game = StoredGame.New(match.Id, GameType.Competition, seats, null, minutes, added);
            (game.Competition, game.Levels) = (tournament.Id, seats.Where(seat => seat.isAI).ToDictionary(seat => seat.Id, _ => ComputerLevel));
            games.StartAndTell(game, found: false, fast: false, outbox);
        }
    }

    /// <summary>A computer sits for a participant who is one, and for one whose account is gone.</summary>
    PlayerIdNamePic Seat(Participant participant) => accounts.Find(participant.Id)?.Seat() ?? StoredGame.Computer(participant.Id, ComputerLevel);

    /// <summary>The summaries change with every turn, so they are put in when a tournament is shown.</summary>
    KoTournament WithGames(KoTournament tournament)
    {
        foreach (var match in tournament.Rounds.SelectMany(round => round.Matches).Where(match => match.Participants.Count > 1))
            match.CompactGame = stored.Summary(match.Id);
        return tournament;
    }
}
