namespace korvo.BaseLogic.AI;

/// <summary>The cells of one layer. In every layer but the last, cell 0 is the bias, which is always 1.</summary>
public sealed class NNLayer
{
    public readonly float[] output;
    public readonly float[] error;

    readonly SQUASHING squash;
    readonly int firstCell;
    readonly float[] sums;

    public NNLayer(int size, SQUASHING squash, bool withBias)
    {
        this.squash = squash;
        output = new float[size];
        error = new float[size];
        sums = new float[size];
        if (!withBias)
            return;
        firstCell = 1;
        output[0] = 1;
    }

    /// <summary>Cells of the same kind, which have computed nothing yet.</summary>
    internal NNLayer(NNLayer like) : this(like.Length, like.squash, withBias: like.firstCell == 1)
    {
    }

    public int Length => output.Length;

    /// <summary>Recomputes the layer from the cells below that have something to say. Most inputs are 0, so this is quick.</summary>
    public void RefreshFromNonZeroes(NNLayer below, NNWeights[] weights)
    {
        Array.Clear(sums);
        for (var j = 0; j < weights.Length; j++)
            if (below.output[j] != 0)
                weights[j].Push(below.output[j], sums);
        for (var k = firstCell; k < output.Length; k++)
            output[k] = squash.Output(sums[k]);
    }

    /// <summary>Recomputes one cell from all cells below, in the same order.</summary>
    public void RefreshCell(int cell, NNLayer below, NNWeights[] weights)
    {
        if (cell < firstCell)
            return;
        var sum = 0f;
        for (var j = 0; j < weights.Length; j++)
            sum += weights[j].value[cell] * below.output[j];
        output[cell] = squash.Output(sum);
    }

    /// <summary>A cell's error follows from the layer above.</summary>
    public void UpdateError(int cell, NNLayer above, NNWeights weights)
    {
        if (cell < firstCell)
            return;
        error[cell] = squash == SQUASHING.LIN_RECT && output[cell] < NNWeights.EPSILON
            ? 0
            : weights.Pull(above.error) * squash.Derivative(output[cell]);
    }
}
