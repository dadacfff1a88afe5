/*
 * Runs the rounds on top of the base class's start. Starting copies the group into
 * AvailablePlayers, and CreateNextRound turns that list into matches and empties it. RateMatch
 * records a result and calls UpdateRunning, which does nothing until the whole last round has
 * ended, then pairs the winners or ends the tournament. Only the last entry of Rounds is current.
 */
namespace korvo.BaseLogic.PlayEvents;

/// <summary>A knock-out tournament: the winners of each round are shuffled and paired again, until one is left.</summary>
public class KoTournament : CompetitionBase
{
    public const int PlayersPerGame = 2;

    public string? Prefix { get; set; }
    public int MinPlayerCount { get; set; }

    /// <summary>For display: the group's size is what limits the members.</summary>
    public int MaxPlayerCount { get; set; }

    /// <summary>The set-up of the matches' games, as JSON.</summary>
    public string? SerializedAdditionalGameData { get; set; }

    public List<Round> Rounds { get; set; } = [];

    /// <summary>Those who are still to be paired; empty between rounds.</summary>
    public List<Participant> AvailablePlayers { get; set; } = [];

    public KoTournament() { }

    public KoTournament(string? prefix, string? name, PlayGroup playGroup, int minPlayerCount, int maxPlayerCount) =>
        (Prefix, Name, PlayGroup, MinPlayerCount, MaxPlayerCount) = (prefix, name, playGroup, minPlayerCount, maxPlayerCount);

    public Result CanStart() => PlayGroup.Participants.Count < MinPlayerCount ? Result.Fail("Not enough players") : Result.Ok();

    protected override Result StartCompetitionConcrete() => CanStart().OnSuccess(() =>
    {
        // A copy, because CreateNextRound shuffles and clears this list and would otherwise empty
        // the group itself.
        AvailablePlayers = [.. PlayGroup.Participants];
        Rounds.Add(CreateNextRound());
    });

    /// <summary>
    /// Five players give matches of 2, 2 and 1; the single one is rated at once. Fewer than two
    /// players give a round without matches, which UpdateRunning takes as the end.
    /// </summary>
    public Round CreateNextRound()
    {
        AvailablePlayers.Shuffle();
        var round = new Round();
        if (AvailablePlayers.Count > 1)
            round.Matches.AddRange(AvailablePlayers.Chunk(PlayersPerGame).Select(players => new Match([.. players], Prefix)));
        // Must come after AddRange, which has run the lazy pairing by now; cleared earlier, the
        // list would yield no matches.
        AvailablePlayers.Clear();
        RateMatchesWithSinglePlayer(round);
        return round;
    }

    /// <summary>
    /// Gives a player without an opponent a bye. No result would ever be reported for such a match,
    /// and CheckNextRound would wait for it.
    /// </summary>
    public static void RateMatchesWithSinglePlayer(Round round)
    {
        foreach (var match in round.Matches)
            if (match.Participants is [var alone])
                match.Rate(new() { [alone.Id] = int.MaxValue });
    }

    public Result RateMatch(Guid matchId, Dictionary<Guid, int> ranking)
    {
        if (CompetitionState != CompetitionState.Running)
            return Result.Fail("Competition is not running.");
        if (Matches(matchId).FirstOrDefault() is not { } match)
            return Result.Fail($"Match with id {matchId} not found.");

        // A tournament that was stored and read again holds copies in its matches, and the group must learn who is out.
        match.Participants = [.. match.Participants.Select(participant => PlayGroup.Find(participant.Id) ?? participant)];
        // Has to follow the swap above, so that the rating works on the group's own participants.
        match.Rate(ranking);
        return UpdateRunning();
    }

    /// <summary>
    /// Can be called in any known state. Before the start there is no round to look at, so Open
    /// must not reach UpdateRunning.
    /// </summary>
    public override Result Update() => CompetitionState switch
    {
        CompetitionState.Open or CompetitionState.Ended => Result.Ok(),
        CompetitionState.Running => UpdateRunning(),
        _ => throw new ArgumentOutOfRangeException(null, CompetitionState, "Unknown state of the competition"),
    };

    public Result UpdateRunning()
    {
        if (!CheckNextRound())
            return Result.Ok();

        // GetWinner is taken as not null here, which relies on the check above that all these
        // matches have ended.
        AvailablePlayers = [.. CurrentMatches().Select(match => match.GetWinner()!)];
        // With five players the rounds have 3, 2 and 1 matches. The last winner then yields an
        // empty round, which is not stored, so the final stays the current round.
        var round = CreateNextRound();
        if (round.Matches.Count > 0)
            Rounds.Add(round);
        else
            CompetitionState = CompetitionState.Ended;
        return Result.Ok();
    }

    /// <summary>
    /// Also true for a round without matches.
    /// </summary>
    public bool CheckNextRound() => CurrentMatches().TrueForAll(match => match.MatchState == MatchState.Ended);

    /// <summary>
    /// Needs at least one round and throws before the start, when Rounds is empty.
    /// </summary>
    public override List<Match> CurrentMatches() => Rounds[^1].Matches;

    /// <summary>
    /// The game's id must equal that of exactly one match in all rounds; otherwise Single throws.
    /// </summary>
    protected override void SetCompactGameForMatchImpl(CompactGame compactGame) => Matches(compactGame.Id).Single().CompactGame = compactGame;

    IEnumerable<Match> Matches(Guid id) => Rounds.SelectMany(round => round.Matches).Where(match => match.Id == id);
}
