/*
 * Runs the value net forwards and backwards over one position at a time. Each seat's inputs pass
 * through the same player net into a summary, and the game net turns all summaries and the board
 * into one value per seat. Run leaves its cells in the fields, and Study reads them straight
 * afterwards, so an instance can't serve two threads at once. Slopes pile up over calls to Study
 * until the caller clears them, as TiedNet does after each batch.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>
/// The value net with all its weights in one array, in the order of its files, and beside each the slope of the squared
/// error. In every layer row 0 comes from the bias.
/// </summary>
sealed class PlainNet
{
    readonly ValueNetShape shape;
    readonly float[][] playerCells;
    readonly float[] summaries, gameCells, playerErrors, summaryErrors, gameErrors;

    public Block PlayerIn { get; }
    public Block PlayerOut { get; }
    public Block GameIn { get; }
    public Block GameOut { get; }
    public float[] Weights { get; }
    public float[] Slopes { get; }

    /// <summary>The game net reads the seats' summaries first, then the board.</summary>
    public int FirstBoardRow => 1 + summaries.Length;

    /// <summary>
    /// The order matters: FirstBoardRow reads the length of the summaries, so they must exist
    /// before GameIn is laid out, and each block starts where the one before it ends. With 2 seats
    /// of 8 outputs the board would begin at row 17.
    /// </summary>
    public PlainNet(ValueNetShape shape)
    {
        this.shape = shape;
        playerCells = [.. Enumerable.Range(0, shape.Seats).Select(_ => new float[shape.PlayerHidden])];
        playerErrors = new float[shape.PlayerHidden];
        (summaries, summaryErrors) = (new float[shape.Seats * shape.PlayerOutputs], new float[shape.Seats * shape.PlayerOutputs]);
        (gameCells, gameErrors) = (new float[shape.GameHidden], new float[shape.GameHidden]);

        PlayerIn = new(0, 1 + shape.PlayerInputs, shape.PlayerHidden);
        PlayerOut = PlayerIn.Next(shape.PlayerHidden, shape.PlayerOutputs);
        GameIn = PlayerOut.Next(FirstBoardRow + shape.OtherInputs, shape.GameHidden);
        GameOut = GameIn.Next(shape.GameHidden, shape.Seats);
        (Weights, Slopes) = (new float[GameOut.End], new float[GameOut.End]);
    }

    /// <summary>
    /// Rows must yield the net's rows in the order of the four blocks, as nothing but position ties
    /// a number to its place.
    /// </summary>
    public PlainNet(ValueNetShape shape, ComboNet net) : this(shape) => Weights = [.. ValueNetShape.Rows(net).SelectMany(row => row)];

    public ComboNet ToComboNet()
    {
        var net = shape.CreateNet(new SubtractiveRandom(0));
        var next = 0;
        foreach (var row in ValueNetShape.Rows(net))
        {
            // Filling the rows is what carries the weights into the new net, over whatever it was
            // created with.
            Weights.AsSpan(next, row.Length).CopyTo(row);
            next += row.Length;
        }
        return net;
    }

    /// <summary>The value of each seat, centred.</summary>
    public float[] Run(Position position)
    {
        // Push only adds, so the summaries must start from zero. The cells need no clearing,
        // because the bias row is copied over them.
        Array.Clear(summaries);
        for (var seat = 0; seat < shape.Seats; seat++)
        {
            PlayerIn.Row(Weights, 0).CopyTo(playerCells[seat]);
            Push(PlayerIn, 1, position.Seats[seat], playerCells[seat]);
            Rectify(playerCells[seat]);
            Push(PlayerOut, 0, playerCells[seat], OfSeat(summaries, seat));
        }

        GameIn.Row(Weights, 0).CopyTo(gameCells);
        Push(GameIn, 1, summaries, gameCells);
        Push(GameIn, FirstBoardRow, position.Board, gameCells);
        Rectify(gameCells);

        var values = new float[shape.Seats];
        Push(GameOut, 0, gameCells, values);
        LeafEvaluation.Centre(values);
        return values;
    }

    /// <summary>Adds to the slopes, and returns half the sum of the squared errors. The target must be centred.</summary>
    public float Study(Lesson lesson)
    {
        var errors = Run(lesson.Position);
        Floats.Add(errors, lesson.Target, -1);

        // The errors need no step back through the centring: values and target both sum to zero,
        // so their difference does too, and centring would leave it as it is. Values of 3 and 1
        // become 1 and -1; against 0.5 and -0.5 the errors are 0.5 and -0.5, and the result is
        // 0.25.
        Pull(GameOut, 0, gameCells, errors, gameErrors);
        PassRectifier(gameCells, gameErrors);
        GameIn.Row(Slopes, 0).Add(gameErrors, 1);
        Blame(GameIn, FirstBoardRow, lesson.Position.Board, gameErrors);
        Pull(GameIn, 1, summaries, gameErrors, summaryErrors);

        for (var seat = 0; seat < shape.Seats; seat++)
        {
            // The seats share these weights, so their slopes add up in the same rows, while
            // playerErrors is overwritten for each seat.
            Pull(PlayerOut, 0, playerCells[seat], OfSeat(summaryErrors, seat), playerErrors);
            PassRectifier(playerCells[seat], playerErrors);
            PlayerIn.Row(Slopes, 0).Add(playerErrors, 1);
            Blame(PlayerIn, 1, lesson.Position.Seats[seat], playerErrors);
        }
        return Floats.Dot(errors, errors) / 2;
    }

    Span<float> OfSeat(float[] numbers, int seat) => numbers.AsSpan(seat * shape.PlayerOutputs, shape.PlayerOutputs);

    void Push(Block layer, int firstRow, Input[] inputs, Span<float> sums)
    {
        foreach (var (slot, value) in inputs)
            sums.Add(layer.Row(Weights, firstRow + slot), value);
    }

    void Push(Block layer, int firstRow, float[] cells, Span<float> sums)
    {
        for (var i = 0; i < cells.Length; i++)
            sums.Add(layer.Row(Weights, firstRow + i), cells[i]);
    }

    /// <summary>
    /// The counterpart of the sparse Push. Inputs are given, not computed, so no errors are passed
    /// further down.
    /// </summary>
    void Blame(Block layer, int firstRow, Input[] inputs, ReadOnlySpan<float> errors)
    {
        foreach (var (slot, value) in inputs)
            layer.Row(Slopes, firstRow + slot).Add(errors, value);
    }

    /// <summary>
    /// A weight's slope is its cell times the error of the sum it feeds. A cell's own error is
    /// overwritten, not added to, with the errors of all its sums weighted by its row.
    /// </summary>
    void Pull(Block layer, int firstRow, float[] cells, ReadOnlySpan<float> errors, float[] cellErrors)
    {
        for (var i = 0; i < cells.Length; i++)
        {
            layer.Row(Slopes, firstRow + i).Add(errors, cells[i]);
            cellErrors[i] = Floats.Dot(layer.Row(Weights, firstRow + i), errors);
        }
    }

    static void Rectify(float[] cells)
    {
        for (var i = 1; i < cells.Length; i++)
            cells[i] = float.MaxNative(cells[i], ValuationNet.Leak * cells[i]);
        // The constant cell makes row 0 of the next layer its bias. Whatever was summed into it is
        // lost.
        cells[0] = 1;
    }

    // Without a branch, which would be guessed wrong for every second cell.
    static void PassRectifier(float[] cells, float[] errors)
    {
        // Rectified cells still show their sign, as a positive leak keeps it: the factor is 1 for
        // a positive cell and Leak for a negative one.
        for (var i = 1; i < cells.Length; i++)
            errors[i] *= float.MaxNative(float.CopySign(1, cells[i]), ValuationNet.Leak);
        // Cell 0 is constant, so the weights leading into it get no slope.
        errors[0] = 0;
    }
}
