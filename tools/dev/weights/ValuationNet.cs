using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>
/// Writes a valuation by hand into the weights of the nets, exactly. A rectifier passes on whatever stays above zero, so
/// a cell with a large enough bias carries any weighted sum.
/// </summary>
static class ValuationNet
{
    // No sum of a seat is ever as low as this.
    const float Lift = 20;

    // Below zero a cell still passes on this part.
    public const float Leak = 0.05f;

    const int WorthNow = 0, Growth = 1;

    /// <summary>A net that gives each seat its worth by the valuation, less the mean of all seats.</summary>
    public static ComboNet Write(ValueNetShape shape, IReadOnlyCollection<Valuation.Row> valuation)
    {
        var net = shape.CreateNet(new SubtractiveRandom(0));
        foreach (var row in ValueNetShape.Rows(net))
            Array.Clear(row);
        WritePlayerNet(net.playerNet, valuation);
        WriteGameNet(net.gameNet, shape);
        return net;
    }

    // The first output is a seat's worth at the start of a game, the second how much that has changed by the end.
    static void WritePlayerNet(NeuralNet net, IReadOnlyCollection<Valuation.Row> valuation)
    {
        var early = new Cell(net, 1);
        var growth = new Cell(net, 2);
        early.Add(0, Lift);
        growth.Add(0, Lift);
        foreach (var row in valuation)
            foreach (var (slot, amount) in row.Slots)
            {
                early.Add(1 + slot, amount * row.Early);
                growth.Add(1 + slot, amount * (row.Late - row.Early));
            }
        early.Feed(WorthNow, 1);
        growth.Feed(Growth, 1);
    }

    // One cell a seat for its early worth, and one for each stage of the game, after which the growth counts for more.
    static void WriteGameNet(NeuralNet net, ValueNetShape shape)
    {
        var stages = Stages(shape);
        var next = 1;
        for (var seat = 0; seat < shape.Seats; seat++)
        {
            var own = 1 + seat * shape.PlayerOutputs;
            var board = 1 + shape.Seats * shape.PlayerOutputs;
            var early = new Cell(net, next++);
            early.Add(own + WorthNow, 1);
            FeedAgainstMean(early, seat, shape.Seats, 1);

            foreach (var slots in stages)
            {
                // Far below zero until one of the stage's slots lifts it.
                var stage = new Cell(net, next++);
                stage.Add(own + Growth, 1);
                stage.Add(0, -4 * Lift);
                foreach (var slot in slots)
                    stage.Add(board + slot, 4 * Lift);
                FeedAgainstMean(stage, seat, shape.Seats, 1f / stages.Length / (1 - Leak));
                early.Add(own + Growth, -Leak / stages.Length / (1 - Leak));
            }
        }
    }

    /// <summary>The slots of the board that tell each stage: two by the year, three by the points that the leader still needs.</summary>
    static int[][] Stages(ValueNetShape shape)
    {
        var (pointsToGo, year) = shape.PlayerInputs == ValueNetShape.NUM_PLAYER_INPUTS_LORVANE_EXT ? (4, 73) : (3, 48);
        return
        [
            [.. Enumerable.Range(year + 2, 5)],
            [.. Enumerable.Range(year + 4, 3)],
            [.. Enumerable.Range(pointsToGo, 12)],
            [.. Enumerable.Range(pointsToGo, 8)],
            [.. Enumerable.Range(pointsToGo, 4)],
        ];
    }

    static void FeedAgainstMean(Cell cell, int seat, int seats, float weight)
    {
        for (var other = 0; other < seats; other++)
            cell.Feed(other, weight * ((other == seat ? 1 : 0) - 1f / seats));
    }

    /// <summary>A cell of a net's hidden layer.</summary>
    readonly record struct Cell(NeuralNet Net, int Index)
    {
        public void Add(int input, float weight) => Net.weights[0][input].value[Index] += weight;
        public void Feed(int output, float weight) => Net.weights[1][Index].value[output] += weight;
    }
}
