namespace korvo.BaseLogic.AI;

/// <summary>How a cell's output follows from its input sum.</summary>
public enum SQUASHING { LINEAR = 0, TANH, FLAT_TANH, EXT_TANH, LOGISTIC, LIN_RECT, LEAKY_LIN_RECT }

static class SquashingCurves
{
    const float Leaky = 0.05f;
    const float LeastSlope = 0.05f;

    public static float Output(this SQUASHING squash, float x) => squash switch
    {
        SQUASHING.LINEAR => x,
        SQUASHING.TANH => x > 10 ? 1 : x < -10 ? -1 : (float)Math.Tanh(x),
        SQUASHING.FLAT_TANH => x / (Math.Abs(x) + 1),
        SQUASHING.EXT_TANH => 1.7159f * (float)Math.Tanh(x * 0.666667),
        SQUASHING.LOGISTIC => x > 10 ? 1 : x < -10 ? 0 : 1 / ((float)Math.Exp(-x) + 1),
        SQUASHING.LIN_RECT => x > NNWeights.EPSILON ? x : 0,
        SQUASHING.LEAKY_LIN_RECT => x > NNWeights.EPSILON ? x : x * Leaky,
        _ => throw new InvalidOperationException("Unrecognized squashing function!\n"),
    };

    /// <summary>The slope at an output, for training. Where a curve is nearly flat it keeps a little, or a cell would never learn again.</summary>
    public static float Derivative(this SQUASHING squash, float y) => squash switch
    {
        SQUASHING.LINEAR => 1,
        SQUASHING.TANH => (double)(y * y) > 0.95 ? LeastSlope : 1 - y * y,
        SQUASHING.FLAT_TANH => NotFlat(y > 0 ? 1 / ((y + 1) * (y + 1)) : 1 / ((1 - y) * (1 - y))),
        SQUASHING.EXT_TANH => NotFlat(1.14393f - 0.3885f * (y * y)),
        SQUASHING.LOGISTIC => NotFlat(y * (1 - y)),
        SQUASHING.LIN_RECT => y > NNWeights.EPSILON ? 1 : 0,
        SQUASHING.LEAKY_LIN_RECT => y > NNWeights.EPSILON ? 1 : Leaky,
        _ => throw new InvalidOperationException("Unrecognized squashing function!"),
    };

    static float NotFlat(float slope) => slope < 0.05 ? LeastSlope : slope;
}
