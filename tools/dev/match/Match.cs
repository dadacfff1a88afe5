using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>One side of a match.</summary>
/// <param name="Level">random, easy, medium or hard.</param>
sealed record Side(string Name, string Level, SearchSettings Settings);

/// <summary>
/// Many games between two kinds of computer players. They share the seats evenly, and two different kinds play every deal
/// again with the seats exchanged.
/// </summary>
sealed record Match(Side A, Side B, int Seats, bool[] Options, bool Verbose = false)
{
    public sealed record Outcome(
        int Seed, int Years, bool Ended, float[] Scores, double[] Ranks, bool[] IsA, List<MatchGame.Search> Searches,
        (bool IsA, Blunder Kind)[] Blunders, Exception? Error)
    {
        public IEnumerable<double> RanksOf(bool isA) => Ranks.Where((_, seat) => IsA[seat] == isA);

        /// <summary>Only who stands alone in front at the end of a game has won it.</summary>
        public bool IsWonBy(bool isA) => Ended && RanksOf(isA).Contains(1);
    }

    public Outcome[] Play(int games, int firstSeed, ParallelOptions threads)
    {
        // Equals would play the same game again with their seats exchanged.
        var gamesPerDeal = A == B ? 1 : 2;
        var outcomes = new Outcome[games];
        Parallel.For(0, games, threads, game => outcomes[game] = PlayOne(firstSeed + game / gamesPerDeal, game % 2));
        return outcomes;
    }

    Outcome PlayOne(int seed, int shift)
    {
        bool[] isA = [.. Enumerable.Range(0, Seats).Select(seat => (seat + shift) % 2 == 0)];
        var match = new MatchGame(seed, [.. isA.Select(a => a ? A : B)], Options, Verbose);
        Exception? error = null;
        try
        {
            match.Play();
        }
        catch (Exception exception)
        {
            error = exception;
        }

        var totals = match.Game.Players.Values.Select(player => player.ScorePlayer()).ToArray();
        return new(
            seed, Math.Min(match.Game.CurrentRoundIndex + 1, MatchGame.LastYear), match.Game.MetaGameInfos.GameEnded,
            [.. match.Game.Players.Values.Select(player => player.Score)],
            [.. totals.Select(own => 0.5 + totals.Sum(other => other > own ? 1 : other == own ? 0.5 : 0))], isA, match.Searches,
            [.. match.Blunders.Select(blunder => (isA[match.Game.PlayerGuidsSorted.IndexOf(blunder.Player)], blunder.Kind))], error);
    }
}
