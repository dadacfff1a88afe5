namespace korvo.BaseLogic.PlayEvents;

public enum MatchState { Open = 0, Ended = 1 }

/// <summary>One game of a round. With a single participant it is a bye.</summary>
public class Match(List<Participant> participants, string? prefix)
{
    /// <summary>Absent until the game exists. The game's id is the match's.</summary>
    public CompactGame? CompactGame { get; set; }

    public Guid Id { get; set; } = Guid.NewGuid();
    public List<Participant> Participants { get; set; } = participants;

    /// <summary>Each participant's score; absent until the match is rated.</summary>
    public Dictionary<Guid, int>? MatchResult { get; set; }

    public MatchState MatchState { get; set; }
    public string? Prefix { get; set; } = prefix;

    public Match() : this([], null) { }

    public void Rate(Dictionary<Guid, int> ranking)
    {
        var winner = Best(ranking) ?? throw new ArgumentException("The ranking names nobody of this match", nameof(ranking));
        MatchResult = ranking;
        MatchState = MatchState.Ended;
        foreach (var participant in Participants.Where(participant => participant.Id != winner.Id))
            participant.ParticipantState = ParticipantState.Eliminated;
    }

    public Participant? GetWinner() => MatchResult == null ? null : Best(MatchResult);

    /// <summary>A tie goes to the earlier seat.</summary>
    Participant? Best(Dictionary<Guid, int> ranking) =>
        Participants.Where(participant => ranking.ContainsKey(participant.Id)).MaxBy(participant => ranking[participant.Id]);
}

/// <summary>The matches that are played side by side.</summary>
public class Round
{
    public Guid Id { get; set; } = Guid.NewGuid();
    public List<Match> Matches { get; set; } = [];
}
