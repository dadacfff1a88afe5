using korvo.BaseLogic.PlayEvents;

namespace Vineyard.Client.Online;

/// <summary>The rounds of a tournament that has started, as a vine that grows from each winner to their next game.</summary>
public sealed class TournamentRounds(ScrollView view) : Component
{
    /// <param name="following">The player is looking at it, and stays where they are.</param>
    public void Init(Roster roster, bool following = false)
    {
        var trellis = view.AddTrellis(roster, Untangled(roster.Tournament.Rounds));
        if (following && trellis.Find("Champion") == null)
            return;
        view.Position = new(0, 1);
        // A large one opens at its winner, or at the player's latest game. Both have their place after the next layout.
        var wanted = trellis.Find("Champion") ?? trellis.Children.LastOrDefault(game => game.Find("Player " + TournamentManager.Me) != null);
        After(0.05, () =>
        {
            if (!wanted.Exists())
                return;
            view.HorizontalPosition = 1;
            view.Reveal(wanted);
        });
    }

    /// <summary>Each round is drawn by lot. Here its games stand in the order in which their winners meet again, so that no vines cross.</summary>
    public static List<List<Match>> Untangled(List<Round> rounds)
    {
        List<List<Match>> columns = [];
        foreach (var round in Enumerable.Reverse(rounds))
        {
            var next = columns.FirstOrDefault()?.SelectMany(match => match.Participants).ToList() ?? [];
            columns.Insert(0, [.. round.Matches.OrderBy(match => next.FindIndex(match.Participants.Contains))]);
        }
        return columns;
    }
}
