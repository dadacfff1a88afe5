using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// The computer player that thinks ahead. For each decision it plays many possible courses of the game through the rules,
/// on copies in which the cards it can't see are unknown, and takes the move to which most of them led back.
/// One object serves one game and one decision at a time.
/// </summary>
public sealed partial class UctAI : ComputerPlayer
{
    // Explores every move once before any other a second time.
    const float FirstPlayUrgency = 9999;
    const float ExploreC = 0.1f;
    const float RootExploreC = 3 * ExploreC;

    readonly bool usesOpeningBook, hasCommonSense;
    readonly int maxIterations;
    readonly SubtractiveRandom random;
    readonly LeafEvaluation evaluation;
    readonly AIMessageManager aiMessageManager;
    readonly Game gameMasked = new();
    readonly Game gameCopy = new();

    // The line that is being played: its nodes below the root, and whether it has its score.
    readonly Stack<UctNode> line = [];
    UctTree? tree;
    UctNode currNode = null!;
    bool createdNewNode;
    bool alreadyScored;
    int nextNodeId;

    /// <summary>Tells what each search has done, before its answer goes out.</summary>
    public event Action<SearchReport>? Searched;

    public UctAI(Game game, DifficultyLevel diff, SearchSettings? settings = null)
    {
        settings ??= new();
        hasCommonSense = diff == DifficultyLevel.Hard;
        usesOpeningBook = diff == DifficultyLevel.Hard && settings.UsesOpeningBook;
        maxIterations = settings.Visits ?? diff switch
        {
            DifficultyLevel.Easy => 50,
            DifficultyLevel.Medium => 100,
            DifficultyLevel.Hard => 800,
            _ => throw new ArgumentOutOfRangeException(nameof(diff), "Unknown difficulty level"),
        };
        game.LorvaneOptions ??= new bool[(int)LorvaneOptions.COUNT];    // games saved before there were options
        random = BaseQLNAI.OwnGenerator(game);
        evaluation = new(game, diff, random, settings.Weights);
        aiMessageManager = new() { Ai = this, game = gameCopy };
    }

    /// <summary>A free star is always placed.</summary>
    public override void DoOptional(Game game, IQLNMessageManager messageManager, Guid playerId, QLNActionBase? action)
    {
        if (action == null || action is PlaceOrMoveStarAction && game.Players[playerId].Stars > 0)
            messageManager.RequestCompleteBoolean(playerId, true);
        else
            base.DoOptional(game, messageManager, playerId, action);
    }

    public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<AIActionHolder>> moves)
    {
        if (state == GameState.EndTurn)
            port.RequestEndTurn(playerId);
        else if (usesOpeningBook && OpeningBook.FindMove(game, playerId, state) is { } known)
            BaseQLNAI.CallActualAction(playerId, known, port);
        else if (game == gameCopy)
            TakeNextStep(playerId, state, moves);
        else
            Answer(game, playerId, BestMove(game, playerId, state, hasCommonSense ? CommonSense.WithoutBlunders(game, playerId, moves()) : moves()), port);
    }

    AIActionHolder BestMove(Game game, Guid playerId, GameState state, List<AIActionHolder> moves)
    {
        if (moves.Count == 1)
            return moves[0];

        Exception? error = null;
        float[]? outlook = null;
        try
        {
            AlphaSearch(game, playerId, state, moves);
            if (verbose)
                printFinalUctSummary(game.Players[playerId], state);
            outlook = tree!.root!.highestCountSon()?.allAvgRelativeScores;
            return tree.pickTemperatureMove(0.0001f, random);
        }
        catch (Exception exception)
        {
            // A player who makes a strange move is better than one who never answers.
            error = exception;
            return moves[random.Next(moves.Count)];
        }
        finally
        {
            var visits = tree?.root!.timesVisited ?? 0;
            tree = null;
            line.Clear();
            Searched?.Invoke(new(state, visits, error, outlook));
        }
    }

    void AlphaSearch(Game game, Guid playerId, GameState state, List<AIActionHolder> moves)
    {
        var start = DateTime.UtcNow;
        gameMasked.TakePrivateCopy(game, allplayerai: true);
        gameMasked.RandGenerator = random;
        HideUnknownCards(gameMasked, playerId);

        tree = new UctTree(ExploreC, game.PlayerGuidsSorted, playerId);
        var root = currNode = tree.root!;
        root.allAvgRelativeScores = new float[game.PlayerGuidsSorted.Count];
        nextNodeId = 1;
        initializeNewNode(root, gameMasked, playerId, state, moves);

        var nextCheck = (int)(maxIterations * 0.6f) + 1;
        do
            PlayLine(playerId, state);
        while (root.timesVisited < nextCheck || !tree.endEarly(maxIterations, ref nextCheck, false, 0, start, start));
    }

    /// <summary>Plays the game on from the decision until the line has a score.</summary>
    void PlayLine(Guid playerId, GameState state)
    {
        gameCopy.TakePrivateCopy(gameMasked, allplayerai: true);
        gameCopy.RandGenerator = random;
        aiMessageManager.ClearQueue();
        createdNewNode = alreadyScored = false;

        TakeNextStep(playerId, state, moves: null!);
        while (!alreadyScored && !gameCopy.MetaGameInfos.GameEnded)
        {
            if (gameCopy.RoundDescription.EnqueuedActions is not [{ Type: ActionType.EndTurn }])
                throw new InvalidOperationException("Queue should just be end turn");
            aiMessageManager.DoNextAction();
        }
        if (!alreadyScored)
            Score(evaluation.EvaluationFunction(gameCopy, playerId));
    }

    /// <summary>Answers a decision in the line by the next move of the tree, unless this is where the line is scored.</summary>
    void TakeNextStep(Guid playerId, GameState state, Func<List<AIActionHolder>> moves)
    {
        if (createdNewNode)
        {
            initializeNewNode(currNode, gameCopy, playerId, state, moves());
            createdNewNode = false;
            if (alreadyScored)
                return;
        }
        if (currNode.toPlay != tree!.originalPlayerIndex[playerId])
            throw new InvalidOperationException("Wrong player trying to play!");

        var isRoot = currNode == tree.root;
        currNode = currNode.highestUctSon(isRoot ? RootExploreC : ExploreC, ref createdNewNode, ref nextNodeId, useSqrt: isRoot, FirstPlayUrgency)!;
        line.Push(currNode);
        BaseQLNAI.CallActualAction(playerId, currNode.actionFromFather!, aiMessageManager);
    }

    /// <summary>Gives a node its moves. Before a placement and on the wake-up chart players stand alike, so there the line is scored.</summary>
    void initializeNewNode(UctNode node, Game game, Guid playerId, GameState state, List<AIActionHolder> moves)
    {
        node.toPlay = tree!.originalPlayerIndex[playerId];
        RandomizeMoves(moves, random);
        node.actionList = moves;
        if (state == GameState.Optional)
        {
            // Offers are mostly worth taking.
            node.usePriorProbModifier = true;
            foreach (var move in moves)
                node.priorProbModifier.Add((bool)move.Arguments![0] ? 1.6f : 0.4f);
        }
        if (state is GameState.PlaceWorker or GameState.WakeUpChart)
            Score(evaluation.EvaluationFunction(game, playerId));
    }

    void Score(float[] scores)
    {
        while (line.TryPop(out var node))
            Count(node, node.whoPickedMove());
        currNode = tree!.root!;
        Count(currNode, currNode.toPlay);
        alreadyScored = true;

        void Count(UctNode node, int seat)
        {
            node.updateAllAvgRelativeScores(scores);
            node.updateValueTimes(scores[seat]);
        }
    }

    static void RandomizeMoves(List<AIActionHolder> moveList, SubtractiveRandom rand)
    {
        for (var last = moveList.Count - 1; last > 0; last--)
        {
            var other = rand.Next(last + 1);
            (moveList[last], moveList[other]) = (moveList[other], moveList[last]);
        }
    }
}
