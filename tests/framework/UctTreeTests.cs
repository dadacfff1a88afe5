/*
 * Checks the search tree on games and trees small enough to work out by hand. One test runs whole
 * searches: it walks down with highestUctSon until a new son appears, scores that position and
 * reports the scores to the nodes on the way back up. Another visits three sons in turn to see
 * their order. The rest let Visit give the root's sons chosen visit counts and then ask the tree
 * for a decision.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace Vineyard.Framework.Tests;

public class UctTreeTests
{
    const float Urgent = 9999;
    static readonly Guid[] Players = [new(1, 0, 0, new byte[8]), new(2, 0, 0, new byte[8])];

    /// <summary>Whoever takes the last stone wins; one to three may be taken. The winning move leaves a multiple of four.</summary>
    [Theory]
    [InlineData(5, 1)]
    [InlineData(10, 2)]
    [InlineData(15, 3)]
    public void FindsTheWinningMoveAmongStones(int stones, int winning)
    {
        var tree = new UctTree(1, [.. Players], Players[1]);
        tree.root!.allAvgRelativeScores = new float[2];
        var nextNodeId = 1;
        // A round ends at the first new node or when no stones are left. An unfinished position
        // scores 0 for both, so only games played to the end teach the search anything.
        for (var line = 0; line < 5000; line++)
        {
            var (node, left, isNew) = (tree.root, stones, false);
            while (left > 0 && !isNew)
            {
                // Moves are filled in on the first arrival at a node. With two stones left only 1
                // and 2 are offered, so left can't fall below zero.
                if (node.isTerminal())
                    node.actionList = [.. Enumerable.Range(1, Math.Min(3, left)).Select(Take)];
                node = node.highestUctSon(0.5f, ref isNew, ref nextNodeId, false, Urgent)!;
                node.toPlay = 1 - node.whoPickedMove();
                left -= (int)node.actionFromFather!.Arguments![0];
            }
            // The last stone was taken by the player who isn't to play now: with toPlay 0 and none
            // left, the scores are [-1, 1].
            var value = left == 0 ? 1 : 0;
            float[] scores = node.toPlay == 0 ? [-value, value] : [value, -value];
            for (var visited = node; visited != null; visited = visited.father)
            {
                visited.updateAllAvgRelativeScores(scores);
                // A son is rated for the player who chose the move to it. No move leads to the
                // root, so there the player to move counts.
                visited.updateValueTimes(scores[visited == tree.root ? visited.toPlay : visited.whoPickedMove()]);
            }
        }

        Assert.True(Take(winning).IsEqual(tree.pickTemperatureMove(0.0001f, new SubtractiveRandom(1))));
        Assert.Equal(5000, tree.root.timesVisited);
        Assert.Equal(0, tree.root.allAvgRelativeScores.Sum(), 1e-4f);
    }

    [Fact]
    public void EveryMoveIsTriedOnceBeforeAnyOtherASecondTimeAndWeightedOnesFirst()
    {
        var plain = Expanded([]);
        var weighted = Expanded([0.4f, 1, 1.6f]);

        Assert.Equal([1, 2, 3], plain);
        Assert.Equal([3, 2, 1], weighted);

        static IEnumerable<int> Expanded(List<float> weights)
        {
            var root = RootWith(3);
            root.SetProbs(weights);
            root.usePriorProbModifier = weights.Count > 0;
            var (isNew, nextNodeId) = (false, 1);
            for (var visit = 0; visit < 6; visit++)
            {
                // Cleared before every call, so that a true afterwards can only come from this
                // call.
                isNew = false;
                root.highestUctSon(0.1f, ref isNew, ref nextNodeId, true, Urgent)!.updateValueTimes(0.5f);
                root.updateValueTimes(0.5f);
                Assert.Equal(visit < 3, isNew);
            }
            return root.sons.Select(son => (int)son.actionFromFather!.Arguments![0]);
        }
    }

    /// <summary>
    /// The first two rows add up to 481 visits, with 319 of 800 to come: a lead of 200 ends the
    /// search, one of 50 doesn't and moves the next check to 542. In the third row all 800 are
    /// used, so even a tie stops.
    /// </summary>
    [Theory]
    [InlineData(new[] { 300, 100, 81 }, true, 481)]
    [InlineData(new[] { 250, 200, 31 }, false, 542)]
    [InlineData(new[] { 400, 400 }, true, 481)]
    public void StopsWhenTheSecondBestMoveCanHardlyCatchUp(int[] visits, bool stops, int nextCheck)
    {
        var tree = new UctTree(0.1f, [.. Players], Players[0]);
        Visit(tree.root!, visits);

        var check = 481;
        Assert.Equal(stops, tree.endEarly(800, ref check, false, 0, DateTime.UtcNow, default));
        Assert.Equal(nextCheck, check);
        Assert.True(tree.endEarly(800, ref check, false, 0, DateTime.UtcNow.AddSeconds(-16), default));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OfEquallyOftenTriedMovesTheBetterOneIsMade(bool byWeights)
    {
        var tree = new UctTree(0.1f, [.. Players], Players[0]);
        Visit(tree.root!, [5, 5, 4]);
        tree.root!.usePUCT = byWeights;
        tree.root.SetProbs([0.8f, 0.1f, 0.1f]);
        // The third move has the best value but one visit less, and the first has the highest
        // weight; neither may win.
        tree.root.sons[1].avgValue = 0.2f;
        tree.root.sons[2].avgValue = 0.9f;

        Assert.Same(tree.root.sons[1].actionFromFather, tree.pickFrequentChildMove());
    }

    [Fact]
    public void APlayedMoveKeepsItsBranch()
    {
        var tree = new UctTree(0.1f, [.. Players], Players[0]);
        Visit(tree.root!, [3, 2]);
        var played = tree.root!.sons[1];
        played.toPlay = 1;

        // An unknown move throws and leaves the tree usable. The next call finds the branch by the
        // move's content, as Take makes a new object each time.
        Assert.Throws<InvalidOperationException>(() => tree.saveOneBranch(Take(7)));
        tree.saveOneBranch(Take(2));
        Assert.Same(played, tree.root);
        tree.saveOneBranch(null);
        Assert.Null(tree.root);
    }

    static AIActionHolder Take(int stones) => new() { ActionIdentifier = "Take", Arguments = [stones] };

    static UctNode RootWith(int moves) => new(null, 0) { actionList = [.. Enumerable.Range(1, moves).Select(Take)] };

    /// <summary>
    /// Gives son i visits[i] visits of value 0 and the root their sum. The son at index i belongs
    /// to Take(i + 1).
    /// </summary>
    static void Visit(UctNode root, int[] visits)
    {
        root.actionList = RootWith(visits.Length).actionList;
        var nextNodeId = 1;
        foreach (var count in visits)
        {
            root.addSon(ref nextNodeId);
            for (var visit = 0; visit < count; visit++)
            {
                root.sons[^1].updateValueTimes(0);
                root.updateValueTimes(0);
            }
        }
    }
}
