namespace korvo.Logic.QLN.AI;

// Positions as the value net sees them, kept to train it.
partial class LeafEvaluation
{
    /// <summary>By position, then by seat.</summary>
    public List<float[][]> savedPlayInputs { get; } = [];

    public List<float[]> savedOtherInputs { get; } = [];

    /// <summary>What the net alone said, without noise and corrections.</summary>
    public List<float[]> savedOutputs { get; } = [];

    public void logInputsAndEval(Game game)
    {
        RunNet(game, game.CurrentPlayer);
        savedPlayInputs.Add([.. playerInputs.Select(slots => slots.ToArray())]);
        savedOtherInputs.Add([.. otherInputs]);
        savedOutputs.Add([.. comboNet.gameNet.outputs.output]);
    }
}
