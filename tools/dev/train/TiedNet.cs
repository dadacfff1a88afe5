using korvo.BaseLogic.AI;

namespace Vineyard.Dev;

/// <summary>
/// How the parameters that are learnt make up the weights of a net. Every seat has the same cells in the game net, with one
/// set of parameters for the seat itself, one for all others and one for the board. So all seats learn from each position,
/// and the parameters of four seats serve three, five and six too.
/// </summary>
sealed class TiedNet
{
    /// <summary>A run of parameters that is added to a run of weights.</summary>
    readonly record struct Tie(int Parameter, int Weight, int Length, float Factor);

    const float InputDecay = 0.1f, OtherDecay = 0.02f;

    readonly NetKind kind;
    readonly List<Tie> ties = [];
    readonly Block slots, sums, summary, own, others, board, ownOnBoard, othersOnBoard, value;

    // Each with how widely its first values are drawn.
    readonly (Block Block, float Spread)[] blocks;

    public PlainNet Plain { get; }
    public int Parameters => value.End;

    public TiedNet(NetKind kind)
    {
        this.kind = kind;
        var shape = kind.Shape;
        Plain = new(shape);

        // Of more than two seats, six have the fewest cells to share.
        var tightest = (kind with { Seats = kind.Seats == 2 ? 2 : 6 }).Shape;
        var cells = (tightest.GameHidden - 1) / tightest.Seats;
        var boardSlotsPerSeat = (kind with { Seats = kind.Seats + 1 }).Shape.OtherInputs - shape.OtherInputs;

        slots = new(0, 1 + shape.PlayerInputs, shape.PlayerHidden - 1);
        sums = slots.Next(SharedRows.All.Length, slots.Columns);
        summary = sums.Next(shape.PlayerHidden, shape.PlayerOutputs);
        own = summary.Next(shape.PlayerOutputs, cells);
        others = own.Next(shape.PlayerOutputs, cells);
        board = others.Next(1 + shape.OtherInputs - boardSlotsPerSeat * shape.Seats, cells);
        ownOnBoard = board.Next(boardSlotsPerSeat, cells);
        othersOnBoard = ownOnBoard.Next(boardSlotsPerSeat, cells);
        value = othersOnBoard.Next(cells, 1);
        blocks =
        [
            (slots, 0.05f), (sums, 0.1f), (summary, 0.15f), (own, 0.2f), (others, 0.1f),
            (board, 0.1f), (ownOnBoard, 0.05f), (othersOnBoard, 0.05f), (value, 0.2f),
        ];

        TiePlayerNet();
        for (var seat = 0; seat < kind.Seats; seat++)
            TieCellsOf(seat);
    }

    public float DecayOf(int parameter) => parameter < sums.End ? InputDecay : OtherDecay;

    public float[] DrawParameters(Random random) =>
        [.. blocks.SelectMany(part => Enumerable.Range(0, part.Block.Rows * part.Block.Columns).Select(_ => part.Spread * (2 * random.NextSingle() - 1)))];

    /// <summary>Parameters that say what those of a net of this size or less say. New cells listen at random and are not heard yet.</summary>
    public float[] TakeOver(TiedNet source, float[] parameters)
    {
        var taken = DrawParameters(new Random(0));
        foreach (var ((from, _), (to, _)) in source.blocks.Zip(blocks))
            for (var row = 0; row < to.Rows; row++)
            {
                var known = to.Row(taken, row)[..from.Columns];
                known.Clear();
                var sourceRow = to == board && kind.IsExtended && !source.kind.IsExtended ? 1 + OnBaseBoard(row - 1)
                    : to == sums && !source.Reads(SharedRows.All[row][0]) ? null
                    : row;
                if (sourceRow < from.Rows)
                    from.Row(parameters, sourceRow.Value).CopyTo(known);
            }
        return taken;
    }

    /// <summary>Gives the plain net the weights of these parameters.</summary>
    public PlainNet Fold(float[] parameters)
    {
        Array.Clear(Plain.Weights);
        foreach (var (parameter, weight, length, factor) in ties)
            Plain.Weights.AsSpan(weight, length).Add(parameters.AsSpan(parameter, length), factor);
        return Plain;
    }

    public ComboNet ToComboNet(float[] parameters) => Fold(parameters).ToComboNet();

    /// <summary>Takes the slopes that the plain net has gathered, as slopes of the parameters.</summary>
    public void TakeSlopes(float[] slopes)
    {
        Array.Clear(slopes);
        foreach (var (parameter, weight, length, factor) in ties)
            slopes.AsSpan(parameter, length).Add(Plain.Slopes.AsSpan(weight, length), factor);
        Array.Clear(Plain.Slopes);
    }

    bool Reads(Input input) => 1 + input.Slot < slots.Rows;

    void TiePlayerNet()
    {
        TieRows(slots, 0, slots.Rows, Plain.PlayerIn, 0, column: 1);
        TieRows(summary, 0, summary.Rows, Plain.PlayerOut, 0, column: 0);
        foreach (var (row, parts) in SharedRows.All.Index())
            foreach (var (slot, amount) in parts.Where(Reads))
                TieRows(sums, row, 1, Plain.PlayerIn, 1 + slot, column: 1, amount);
    }

    void TieCellsOf(int seat)
    {
        var firstCell = 1 + seat * value.Rows;
        TieRows(board, 0, 1, Plain.GameIn, 0, firstCell);
        TieRows(board, 1, board.Rows - 1, Plain.GameIn, Plain.FirstBoardRow, firstCell);
        TieRows(value, 0, value.Rows, Plain.GameOut, firstCell, seat);

        // However many rivals there are, together they weigh as much as in training.
        var rival = (kind.Trained.Seats - 1f) / (kind.Seats - 1);
        for (var other = 0; other < kind.Seats; other++)
        {
            var (inSummary, onBoard, factor) = other == seat ? (own, ownOnBoard, 1) : (others, othersOnBoard, rival);
            TieRows(inSummary, 0, inSummary.Rows, Plain.GameIn, 1 + other * inSummary.Rows, firstCell, factor);
            TieRows(onBoard, 0, onBoard.Rows, Plain.GameIn, Plain.FirstBoardRow + board.Rows - 1 + other * onBoard.Rows, firstCell, factor);
        }
    }

    void TieRows(Block from, int fromRow, int rows, Block to, int toRow, int column, float factor = 1)
    {
        for (var row = 0; row < rows; row++)
            ties.Add(new(from.At(fromRow + row), to.At(toRow + row) + column, from.Columns, factor));
    }

    /// <summary>The slot of the base board that means the same as one of the extended board.</summary>
    static int? OnBaseBoard(int slot) => slot switch
    {
        <= 2            => slot,            // the bias and the seasons; fall is like winter
        <= 17           => slot - 1,        // winter, and the points to go
        >= 66 and <= 79 => slot - 25,       // the wake-up chart and the year
        _               => null,
    };
}
