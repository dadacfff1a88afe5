using System.Reflection;

namespace korvo.BaseLogic.AI;

/// <summary>
/// Values a position for every seat: one net, shared by the seats, sums up each seat in a few numbers; a second one
/// weighs those against each other and against the board.
/// </summary>
public sealed class ComboNet
{
    public readonly NeuralNet playerNet;
    public readonly NeuralNet gameNet;

    readonly int numPlayers;
    readonly int numPlayOut;

    /// <summary>A running mean of the squared errors, for training.</summary>
    public float trailingSqError { get; private set; }

    public ComboNet(
        int numP, int numPlayIn, int playHidLaySize, int numPlayOut, SQUASHING playOutType,
        int numOtherIn, int gameHidLayerSize, int numOut, SQUASHING gameOutType,
        float tse, SubtractiveRandom rand, float learn, bool skipZeroes)
    {
        numPlayers = numP;
        this.numPlayOut = numPlayOut;
        trailingSqError = tse;
        float[] lRate = [learn / (float)Math.Sqrt(numP), learn];
        playerNet = new([numPlayIn + 1, playHidLaySize, numPlayOut], Types(playOutType), lRate, rand, false, skipZeroes);
        gameNet = new([numOtherIn + numPlayOut * numP + 1, gameHidLayerSize, numOut], Types(gameOutType), lRate, rand, false, skipZeroes);
    }

    /// <summary>Runs beside another net with the same weights, as long as nobody trains one of them.</summary>
    public ComboNet(ComboNet sharing)
    {
        (numPlayers, numPlayOut, trailingSqError) = (sharing.numPlayers, sharing.numPlayOut, sharing.trailingSqError);
        (playerNet, gameNet) = (new(sharing.playerNet), new(sharing.gameNet));
    }

    static SQUASHING[] Types(SQUASHING outType) => [SQUASHING.LINEAR, SQUASHING.LEAKY_LIN_RECT, outType];

    /// <summary>The values of the seats are then the outputs of <see cref="gameNet"/>.</summary>
    public void runNet(float[][] playerInputs, float[] otherInputs)
    {
        var embeddings = gameNet.inputs.output.AsSpan(1);
        for (var player = 0; player < numPlayers; player++)
        {
            playerNet.setInputs(playerInputs[player]);
            playerNet.refreshAll();
            playerNet.outputs.output.CopyTo(embeddings[(player * numPlayOut)..]);
        }
        otherInputs.CopyTo(embeddings[(numPlayers * numPlayOut)..]);
        gameNet.refreshAll();
    }

    /// <summary>One step of learning, on the position of the last <see cref="runNet"/>. Returns the errors of the outputs.</summary>
    public float[] train(float[][] playerInputs, float[] targets, bool skipPlayer, bool batch)
    {
        var errors = new float[targets.Length];
        var squares = 0f;
        for (var i = 0; i < errors.Length; i++)
        {
            errors[i] = targets[i] - gameNet.outputs.output[i];
            gameNet.outputs.error[i] = errors[i];
            squares += errors[i] * errors[i];
        }
        gameNet.Learn(batch);
        if (!skipPlayer)
            TrainPlayerNet(playerInputs, batch);

        adjustTrailingSqError(squares / errors.Length);
        return errors;
    }

    void TrainPlayerNet(float[][] playerInputs, bool batch)
    {
        gameNet.updateInputErrors();
        for (var player = 0; player < numPlayers; player++)
        {
            playerNet.setInputs(playerInputs[player]);
            playerNet.refreshAll();
            gameNet.inputs.error.AsSpan(1 + player * numPlayOut, numPlayOut).CopyTo(playerNet.outputs.error);
            playerNet.Learn(batch);
        }
    }

    public void updateBatchEndWeights()
    {
        gameNet.updateBatchEndWeights();
        playerNet.updateBatchEndWeights();
    }

    public void adjustTrailingSqError(float observedSqErr) => trailingSqError = (trailingSqError * 9999 + observedSqErr) / 10000;

    public void loadWeights(string playPath, string gamePath, bool loadFromEmbedded, Assembly? resourceSource)
    {
        playerNet.loadWeights(resourceSource, playPath, loadFromEmbedded);
        gameNet.loadWeights(resourceSource, gamePath, loadFromEmbedded);
    }

    public void saveWeights(string playPath, string gamePath, bool skipPlayerTraining)
    {
        if (!skipPlayerTraining)
            playerNet.saveWeights(playPath);
        gameNet.saveWeights(gamePath);
    }
}
