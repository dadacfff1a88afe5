using System.Runtime.InteropServices;
using Vector = System.Numerics.Vector<float>;

namespace korvo.BaseLogic.AI;

/// <summary>
/// The weights from one cell to every cell of the next layer. They stand side by side, since a search scores thousands
/// of positions a second.
/// </summary>
public sealed class NNWeights(int sons)
{
    /// <summary>An output this small counts as none.</summary>
    public const float EPSILON = 1e-8f;
    public const float L2_REGULARIZATION = 0;
    public const float MOMENTUM = 0.9f;

    public readonly float[] value = new float[sons];

    // Only training needs them.
    float[]? priorChange;
    float[]? gradiant;

    /// <summary>Draws every weight evenly around zero.</summary>
    public NNWeights(int sons, SubtractiveRandom rand, float stdDev) : this(sons)
    {
        for (var k = 0; k < sons; k++)
            value[k] = Draw(rand, stdDev);
    }

    public static float Draw(SubtractiveRandom rand, float stdDev) => (float)(rand.NextDouble() * 3.464 - 1.732) * stdDev;

    /// <summary>Adds this cell's part to the input sums of the next layer.</summary>
    public void Push(float output, Span<float> sums)
    {
        var weights = value.AsSpan(0, sums.Length);
        var wideSums = MemoryMarshal.Cast<float, Vector>(sums);
        var wideWeights = MemoryMarshal.Cast<float, Vector>(weights);
        for (var i = 0; i < wideSums.Length; i++)
            wideSums[i] += wideWeights[i] * output;
        for (var k = wideSums.Length * Vector.Count; k < sums.Length; k++)
            sums[k] += weights[k] * output;
    }

    /// <summary>The weighted sum of what is at the other ends: the errors that come back to this cell.</summary>
    public float Pull(ReadOnlySpan<float> sons)
    {
        var sum = 0f;
        for (var k = 0; k < sons.Length; k++)
            sum += value[k] * sons[k];
        return sum;
    }

    /// <summary>One step of learning from a single sample.</summary>
    public void updateError(float lRate, ReadOnlySpan<float> errors, float fatherVal)
    {
        for (var k = 0; k < errors.Length; k++)
            updateError(k, lRate, errors[k], fatherVal);
    }

    public void updateError(int son, float lRate, float error, float fatherVal) => Change(son, error * fatherVal, lRate);

    /// <summary>Collects a sample for <see cref="updateBatch"/>.</summary>
    public void batchError(ReadOnlySpan<float> errors, float fatherVal)
    {
        gradiant ??= new float[value.Length];
        for (var k = 0; k < errors.Length; k++)
            gradiant[k] += errors[k] * fatherVal;
    }

    /// <summary>One step of learning from all samples since the last one.</summary>
    public void updateBatch(float lRate)
    {
        gradiant ??= new float[value.Length];
        for (var k = 0; k < value.Length; k++)
        {
            Change(k, gradiant[k], lRate);
            gradiant[k] = 0;
        }
    }

    void Change(int son, float slope, float lRate)
    {
        priorChange ??= new float[value.Length];
        var change = (slope - L2_REGULARIZATION * value[son]) * lRate + MOMENTUM * priorChange[son];
        if (!(Math.Abs(change) <= 1))
            throw new InvalidOperationException("Problem with weights");
        value[son] += change;
        priorChange[son] = change;
    }
}
