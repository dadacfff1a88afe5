namespace korvo.BaseLogic.AI;

static class Softmax
{
    /// <summary>The outputs of the listed moves as probabilities, in the order of the list.</summary>
    public static float[] Of(float[] outputs, List<int> moves)
    {
        var highest = -9999999f;
        foreach (var move in moves)
            highest = Math.Max(highest, outputs[move]);

        var probabilities = new float[moves.Count];
        var sum = 0f;
        for (var i = 0; i < probabilities.Length; i++)
            sum += probabilities[i] = (float)Math.Exp(outputs[moves[i]] - highest);
        for (var i = 0; i < probabilities.Length; i++)
            probabilities[i] /= sum;
        return probabilities;
    }
}
