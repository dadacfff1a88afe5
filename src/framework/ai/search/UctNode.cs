namespace korvo.BaseLogic.AI;

/// <summary>
/// A decision in a search tree: who decides, what can be done, how often each way was tried and what came of it. The moves
/// that were tried stand in front, each with the node it leads to.
/// </summary>
public class UctNode
{
    /// <summary>What a node without a visit is worth.</summary>
    public const float DEFAULT_AVG_SCORE = 0;
    public const float INF = 1_000_000;

    public List<UctNode> sons { get; } = [];
    public UctNode? father { get; internal set; }
    public AIActionHolder? actionFromFather { get; internal set; }

    /// <summary>Its first entries are the moves into <see cref="sons"/>, in their order.</summary>
    public List<AIActionHolder> actionList { get; set; } = [];
    public int timesVisited { get; private set; }
    public int id { get; }

    /// <summary>Moves with a higher weight are tried first, and more.</summary>
    public bool usePriorProbModifier { get; set; }

    /// <summary>Explores by the weights alone, as suits weights that a net has learnt.</summary>
    public bool usePUCT { get; set; }

    /// <summary>By move, where moves have weights.</summary>
    public List<float> priorProbModifier { get; private set; } = [];

    /// <summary>The seat that decides here.</summary>
    public int toPlay { get; set; } = -1;

    /// <summary>The mean result of every seat.</summary>
    public float[]? allAvgRelativeScores { get; set; }

    float safeAverage;

    public UctNode(UctNode? parent, int i)
    {
        father = parent;
        id = i;
        safeAverage = parent?.avgValue ?? DEFAULT_AVG_SCORE;
        if (parent?.allAvgRelativeScores is { } scores)
            allAvgRelativeScores = new float[scores.Length];
    }

    /// <summary>The mean result for the seat that chose the move into this node.</summary>
    public float avgValue
    {
        get => timesVisited < 1 ? DEFAULT_AVG_SCORE : safeAverage;
        set => safeAverage = value;
    }

    public int numLegalMoves() => actionList.Count;
    public bool isLeaf() => sons.Count == 0;
    public bool isTerminal() => actionList.Count == 0;
    public bool isBranch() => actionList.Count > 1;
    public UctNode root() => father?.root() ?? this;
    public int whoPickedMove() => father?.toPlay ?? -1;
    public bool iGoAgain() => whoPickedMove() == toPlay;
    public bool iPickedPriorMove() => father != null && father.iGoAgain();
    public AIActionHolder? getLegalMasterAction(int index) => index >= 0 && index < actionList.Count ? actionList[index] : null;
    public int whichSonHadMove(AIActionHolder move) => actionList.FindIndex(action => action.IsEqual(move));

    public void SetProbs(List<float> probs) => priorProbModifier = [.. probs];

    /// <summary>Counts a result for the seat that chose the move into this node.</summary>
    public void updateValueTimes(float newGameValue)
    {
        safeAverage = (avgValue * timesVisited + newGameValue) / (timesVisited + 1);
        timesVisited++;
    }

    /// <summary>Counts the results of all seats; comes before <see cref="updateValueTimes"/>, which counts the visit.</summary>
    public void updateAllAvgRelativeScores(float[] newScores)
    {
        for (var i = 0; i < newScores.Length; i++)
            allAvgRelativeScores![i] = (allAvgRelativeScores[i] * timesVisited + newScores[i]) / (timesVisited + 1);
    }

    /// <summary>Chooses the move that is most worth another try, and adds its node when it is tried for the first time.</summary>
    /// <param name="fpu">How much better than this node a move is thought to be before its first try.</param>
    public UctNode? highestUctSon(float origExplConst, ref bool createdNewNode, ref int nextNodeId, bool useSqrt, float fpu)
    {
        if (actionList.Count == 0)
            return null;

        var best = -INF;
        var bestIndex = -1;
        for (var i = 0; i < sons.Count; i++)
            if (ValueOfSon(i, origExplConst, useSqrt, fpu) is var value && value > best)
                (best, bestIndex) = (value, i);

        // Without weights the untried moves are all alike, and the first one stands for them.
        var candidates = !usePriorProbModifier ? Math.Min(sons.Count + 1, actionList.Count) : actionList.Count;
        for (var i = sons.Count; i < candidates; i++)
            if (ValueBeforeFirstTry(i, origExplConst, useSqrt, fpu) is var value && value > best)
                (best, bestIndex) = (value, i);

        if (bestIndex < 0)
            throw new InvalidOperationException("Couldn't find valid move");
        if (bestIndex < sons.Count)
            return sons[bestIndex];

        MoveToFront(bestIndex);
        addSon(ref nextNodeId);
        createdNewNode = true;
        return sons[^1];
    }

    float ValueOfSon(int i, float explConst, bool useSqrt, float fpu)
    {
        if (usePUCT)
            return sons[i].getPuctValue(explConst, priorProbModifier[i]);
        var value = sons[i].getUctValue(explConst * Weight(i), useSqrt);
        return float.IsNaN(value) ? ValueBeforeFirstTry(i, explConst, useSqrt, fpu) : value;
    }

    float ValueBeforeFirstTry(int i, float explConst, bool useSqrt, float fpu) =>
        avgValue + fpu + (usePUCT
            ? priorProbModifier[i] * explConst * (float)Math.Sqrt(timesVisited)
            : explConst * Weight(i) * (float)Math.Sqrt(Horizon(timesVisited + 1, useSqrt)));

    float Weight(int i) => usePriorProbModifier ? priorProbModifier[i] : 1;

    static double Horizon(int visits, bool useSqrt) => useSqrt ? Math.Sqrt(visits) : Math.Log(visits);

    public float getUctValue(float explConst, bool useSqrt) =>
        avgValue + explConst * (float)Math.Sqrt(Horizon(father!.timesVisited, useSqrt) / timesVisited);

    public float getPuctValue(float explConst, float priorProb) =>
        avgValue + explConst * priorProb * (float)Math.Sqrt(father!.timesVisited) / (timesVisited + 1);

    void MoveToFront(int index)
    {
        var first = sons.Count;
        if (index == first)
            return;
        (actionList[index], actionList[first]) = (actionList[first], actionList[index]);
        (priorProbModifier[index], priorProbModifier[first]) = (priorProbModifier[first], priorProbModifier[index]);
    }

    /// <summary>Adds the node behind the first untried move.</summary>
    public virtual void addSon(ref int nextNodeId)
    {
        if (sons.Count >= actionList.Count)
            return;
        var son = createSon(nextNodeId++);
        son.actionFromFather = actionList[sons.Count];
        sons.Add(son);
    }

    public UctNode createSon(int nextNodeId) => new(this, nextNodeId);

    /// <summary>The most visited son; of equals the one with the higher weight or value.</summary>
    public UctNode? highestCountSon()
    {
        UctNode? best = null;
        var (visits, bestMerit) = (0, -99999f);
        for (var i = 0; i < sons.Count; i++)
        {
            var merit = usePUCT ? priorProbModifier[i] : sons[i].avgValue;
            if (sons[i].timesVisited > visits || sons[i].timesVisited == visits && merit > bestMerit)
                (best, visits, bestMerit) = (sons[i], sons[i].timesVisited, merit);
        }
        return best;
    }

    public void deleteAllSons() => sons.Clear();

    public void deleteSonWithMove(AIActionHolder move)
    {
        var index = actionList.IndexOf(move);
        if (index < 0)
            throw new InvalidOperationException("Can't find move");
        if (index < sons.Count)
            sons.RemoveAt(index);
        actionList.RemoveAt(index);
        if (index < priorProbModifier.Count)
            priorProbModifier.RemoveAt(index);
    }
}
