namespace Vineyard.Dev;

/// <summary>Moves parameters down the slope of the squared error, by AdamW, and keeps a running mean of them.</summary>
sealed class Learner(TiedNet net, Learner.State state)
{
    public const int BatchSize = 256;

    const float SlopeMemory = 0.9f, SquareMemory = 0.999f, MeanRate = 0.002f;

    /// <param name="Mean">It plays better than the parameters of any one moment.</param>
    public sealed record State(float[] Parameters, float[] Mean, float[] Slopes, float[] Squares)
    {
        public int Steps { get; set; }

        public static State From(float[] parameters) => new([.. parameters], [.. parameters], new float[parameters.Length], new float[parameters.Length]);
    }

    readonly float[] slopes = new float[net.Parameters];

    /// <summary>The mean squared error of a seat's value, over the last batches.</summary>
    public float Error { get; private set; }

    /// <summary>Learns fixed lessons at a rate that falls to nothing, and returns the parameters.</summary>
    public static float[] Fit(TiedNet net, float[] parameters, Lesson[] lessons, int steps, float rate, Random random)
    {
        var state = State.From(parameters);
        var learner = new Learner(net, state);
        for (var step = 0; step < steps; step++)
            learner.Learn(random.GetItems(lessons, BatchSize), rate * (steps - step) / steps);
        return state.Parameters;
    }

    public void Learn(Lesson[] batch, float rate)
    {
        var plain = net.Fold(state.Parameters);
        var error = 2 * batch.Sum(plain.Study) / batch.Length / batch[0].Target.Length;
        Error = Error == 0 ? error : float.Lerp(Error, error, 0.01f);
        net.TakeSlopes(slopes);

        var (parameters, mean, meanSlopes, squares) = state;
        state.Steps++;
        var (slopeShare, squareShare) = (1 - MathF.Pow(SlopeMemory, state.Steps), 1 - MathF.Pow(SquareMemory, state.Steps));
        for (var i = 0; i < parameters.Length; i++)
        {
            // Never quite nothing: means that dwindle to the smallest numbers are slow to compute with.
            var slope = slopes[i] / batch.Length + 1e-14f;
            meanSlopes[i] = float.Lerp(slope, meanSlopes[i], SlopeMemory);
            squares[i] = float.Lerp(slope * slope, squares[i], SquareMemory);
            parameters[i] -= rate * (meanSlopes[i] / slopeShare / (MathF.Sqrt(squares[i] / squareShare) + 1e-8f) + net.DecayOf(i) * parameters[i]);
            mean[i] = float.Lerp(mean[i], parameters[i], MeanRate);
        }
    }
}
