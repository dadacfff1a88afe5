namespace korvo.BaseLogic.AI;

/// <summary>
/// A search tree for any number of players: it grows where the moves look promising to whoever makes them. It knows no
/// game; the search that owns it plays the moves and scores what they lead to.
/// </summary>
public sealed class UctTree
{
    /// <summary>The share of the remaining visits that the second best move might get more than the best.</summary>
    const float P_SECOND = 0.4f;
    const int MostSimulations = 50_000;
    static readonly TimeSpan LongestSearch = TimeSpan.FromSeconds(15);

    /// <summary>The seat for which the tree searches.</summary>
    public int owner { get; }

    /// <summary>None once the tree is emptied.</summary>
    public UctNode? root { get; private set; }

    /// <summary>How much the search looks away from the best moves so far.</summary>
    public float exploreC { get; }

    /// <summary>The seat of each player.</summary>
    public Dictionary<Guid, int> originalPlayerIndex { get; } = [];

    public UctTree(float expConst, List<Guid> playerIds, Guid currentPlayer)
    {
        exploreC = expConst;
        for (var seat = 0; seat < playerIds.Count; seat++)
            originalPlayerIndex.Add(playerIds[seat], seat);
        owner = originalPlayerIndex[currentPlayer];
        root = new UctNode(null, 0) { toPlay = owner };
    }

    /// <summary>The move to make. The higher the temperature, the more is left to chance.</summary>
    /// <param name="lowerConfBound">At low temperatures takes the best value instead of the most visits.</param>
    public AIActionHolder pickTemperatureMove(float temperature, SubtractiveRandom rand, bool lowerConfBound = false)
    {
        if (temperature < 0.5 && lowerConfBound)
            return root!.sons.MaxBy(son => son.avgValue)?.actionFromFather ?? throw NoMove();
        if (temperature > 900)
            return root!.actionList[rand.Next(root.actionList.Count)];
        if (temperature < 0.01)
            return pickFrequentChildMove();

        var visit = rand.Next(root!.sons.Sum(son => son.timesVisited));
        foreach (var son in root.sons)
        {
            if (visit < son.timesVisited)
                return son.actionFromFather!;
            visit -= son.timesVisited;
        }
        throw NoMove();
    }

    /// <summary>The most visited move; of equals the one with the higher value.</summary>
    public AIActionHolder pickFrequentChildMove() => root!.sons.MaxBy(son => (son.timesVisited, son.avgValue))?.actionFromFather ?? throw NoMove();

    static InvalidOperationException NoMove() => new("Can't find best move");

    /// <summary>Keeps what the tree knows about the position after a move. Without a move, or with nothing useful to keep, it is emptied.</summary>
    public void saveOneBranch(AIActionHolder? move)
    {
        if (move == null)
        {
            root = null;
            return;
        }

        var played = root!.sons.FindAll(son => son.actionFromFather!.IsEqual(move));
        if (played.Count != 1)
            throw new InvalidOperationException("Couldn't find move or has duplicate move");

        var next = played[0];
        (next.father, next.actionFromFather) = (null, null);
        root = next.toPlay >= 0 && next.sons.Count == next.actionList.Count && next.timesVisited > 0 ? next : null;
    }

    /// <summary>Tells whether to stop: after all visits, after 15 seconds, or when the second best move can hardly catch up.</summary>
    /// <param name="nextCheck">The number of visits at which it is worth asking again.</param>
    /// <param name="useTime">Fits the visits to the time until <paramref name="endTime"/> instead.</param>
    /// <param name="timeZeroIterations">The visits that the root had at the start.</param>
    public bool endEarly(int maxSimulations, ref int nextCheck, bool useTime, int timeZeroIterations, DateTime startTime, DateTime endTime)
    {
        var elapsed = DateTime.UtcNow - startTime;
        if (elapsed > LongestSearch)
            return true;

        var visits = root!.timesVisited;
        if (useTime)
        {
            var done = Math.Max(0.2, elapsed / (endTime - startTime));
            maxSimulations = timeZeroIterations + (int)((visits - timeZeroIterations) / done);
        }
        if (visits >= Math.Min(MostSimulations, maxSimulations))
            return true;

        var (most, second) = (0, 0);
        foreach (var son in root.sons)
        {
            if (son.timesVisited > most)
                (most, second) = (son.timesVisited, most);
            else if (son.timesVisited > second)
                second = son.timesVisited;
        }
        var rest = maxSimulations - visits;
        var needed = (P_SECOND - (most - second) / (float)rest) * 1.1f / (P_SECOND + 1);
        if (needed <= 0)
            return true;

        nextCheck = (int)(needed * rest + visits + 1);
        return false;
    }
}
