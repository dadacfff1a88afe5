/*
 * Turns what the last runNet put out into errors and takes one step of learning from them. Both
 * ways in, train and trainActorCritic, have moveAndScoreErrors fill moveErrors,
 * locationScoreErrors and the output errors of scoreNet; Learn then carries these back through the
 * score net, the heads and the hex layers. A positive error asks for a higher output. The errors
 * and the net's outputs are shared fields that hold one position at a time, so runNet, the errors
 * and Learn must follow one another for the same position.
 */
namespace korvo.BaseLogic.AI;

// Learning from the moves that a search preferred and from how games went.
partial class NNHexComboNet
{
    const float ActorLearnScalar = 0.1f;

    // How much the errors of moves, of scores beyond the first, and of hexes count.
    const float MoveWeight = 8;
    const float FurtherScoreWeight = 0.025f;
    /// <summary>
    /// ScoreErrors shares this out over hexes, heads and players, so a bigger board does not pull
    /// harder.
    /// </summary>
    const float LocationWeight = 0.6f;

    /// <summary>
    /// One step of learning on the position of the last <see cref="runNet(float[], int)"/>. Returns the squared errors of the moves,
    /// of the players' first scores, of their other scores and of the hexes.
    /// </summary>
    /// <param name="allVisitFractions">How often a search took each move; without them the first move was the right one.</param>
    public float[] train(List<int>? allMasterMoves, float[]? allVisitFractions, float[] targets, bool testOnly)
    {
        var errors = moveAndScoreErrors(allMasterMoves, allVisitFractions, targets, 0, 0, false);
        // A test still fills the error fields but leaves the weights alone. A lone move has a
        // softmax of 1 whatever its output, so it teaches nothing and the list goes on empty.
        if (!testOnly)
            Learn(allMasterMoves is { Count: > 1 } ? allMasterMoves : [], withLocations: true);
        return errors;
    }

    /// <summary>One step of learning from a game's course: the first move was taken, and turned out better than expected by the advantage.</summary>
    public float[] trainActorCritic(List<int> allMasterMoves, float actorAdvantage, float[] criticRelativeTargets, float behaviorPercent)
    {
        var errors = moveAndScoreErrors(allMasterMoves, null, criticRelativeTargets, actorAdvantage, behaviorPercent, true);
        // Only the first move was given an error, so the rest of the list is cut off. The errors
        // of the hexes are worked out as well, but not learnt from here.
        Learn(allMasterMoves.Count > 1 ? allMasterMoves[..1] : [], withLocations: false);
        return errors;
    }

    public float[] moveAndScoreErrors(
        List<int>? allMasterMoves, float[]? allVisitFractions, float[] targets, float actorAdvantage, float behaviorPercent, bool actorMoveError)
    {
        // The steps below write only listed moves and hexes in play, so what an earlier position
        // left behind has to go first.
        Array.Clear(moveErrors);
        foreach (var head in locationScoreErrors)
            Array.Clear(head);

        var moves = 0f;
        if (allMasterMoves != null)
        {
            var probabilities = getProbs(allMasterMoves);
            // The floor of 0.001 keeps the logarithm finite. The list needs at least one move
            // here, and the move error that is returned stays 0.
            if (actorMoveError)
                moveErrors[allMasterMoves[0]] = ActorError(Math.Max(0.001f, probabilities[0]), actorAdvantage, behaviorPercent);
            else
                moves = MoveErrors(allMasterMoves, allVisitFractions, probabilities);
        }
        var (first, further, locations) = ScoreErrors(targets);
        // MoveErrors squares errors that were scaled by 8, and dividing by 64 undoes that: a
        // target of 1 against 0.75 gives an error of 2, a square of 4 and a result of 0.0625.
        return [moves / (MoveWeight * MoveWeight), first, further, locations];
    }

    /// <summary>
    /// The sign is that of the advantage, and the result fades to 0 as the probability nears 1.
    /// behaviorPercent is a divisor and must be above 0; the smaller it is, the stronger the step.
    /// With both at 0.5 and an advantage equal to ScoreScalar this gives about 0.693 * 0.1 * 0.25 =
    /// 0.017.
    /// </summary>
    float ActorError(float probability, float advantage, float behaviorPercent) =>
        -(float)Math.Log(probability) * ActorLearnScalar * probability / behaviorPercent * (advantage / shape.ScoreScalar) * probability * (1 - probability);

    float MoveErrors(List<int> moves, float[]? visitFractions, float[] probabilities)
    {
        var squares = 0f;
        for (var i = 0; i < moves.Count; i++)
        {
            // Fractions go by place in the list, not by move number, so both lists must be in the
            // same order.
            var target = visitFractions?[i] ?? (i == 0 ? 1 : 0);
            moveErrors[moves[i]] = MoveWeight * (target - probabilities[i]);
            squares += moveErrors[moves[i]] * moveErrors[moves[i]];
        }
        return squares;
    }

    // Each player's targets: the scores, then for each head one for each hex in play.
    (float First, float Further, float Locations) ScoreErrors(float[] targets)
    {
        var players = targets.Length / shape.ScoreTargetsPerPlayer;
        if (players == 0)
            return default;

        var inPlay = shape.InPlayHexes;
        var heads = shape.LocationHeadsPerPlayer;
        // With 40 targets for a player, 2 heads and 19 hexes in play, 2 are scores; head 0 then
        // has places 2 to 20 and head 1 places 21 to 39.
        var scores = shape.ScoreTargetsPerPlayer - heads * inPlay.Length;
        var locationWeight = LocationWeight / (inPlay.Length * heads * players);
        var (first, further, locations) = (0f, 0f, 0f);
        for (var player = 0; player < players; player++)
        {
            var own = targets.AsSpan(player * shape.ScoreTargetsPerPlayer, shape.ScoreTargetsPerPlayer);
            for (var k = 0; k < scores; k++)
            {
                var output = player * scores + k;
                // The 2 is the slope of a square. It makes the sums of squares four times as
                // large, which the divisions by 4 at the end take back.
                var error = 2 * (own[k] - Scores[output]);
                scoreNet.outputs.error[output] = k == 0 ? error : error * FurtherScoreWeight;
                if (k == 0)
                    first += error * error;
                else
                    further += error * error;
            }
            for (var head = player * heads; head < (player + 1) * heads; head++)
                for (var i = 0; i < inPlay.Length; i++)
                {
                    // head counts on across players while own holds a single player, hence the
                    // remainder: with 2 heads, head 3 is the second one of player 1.
                    var error = own[scores + head % heads * inPlay.Length + i] - locationScoreOutputs[head][inPlay[i]];
                    locationScoreErrors[head][inPlay[i]] = 2 * locationWeight * error;
                    locations += error * error;
                }
        }
        // One score alone would make scores - 1 zero, and a net without heads would divide by zero
        // as well.
        return (first / (4 * players), scores < 2 ? 0 : further / (4 * players * (scores - 1)), heads == 0 ? 0 : locations / (inPlay.Length * heads * players));
    }

    /// <summary>
    /// Errors must pass back through weights as they were when the net ran. So the score net and
    /// the hex layers take their share from the heads before LearnMoves and LearnLocations change
    /// them, and the hex layers follow from last to first.
    /// </summary>
    void Learn(List<int> moves, bool withLocations)
    {
        LearnScores(moves);
        TakeErrorsOfTheHeads(moves, withLocations);
        LearnMoves(moves);
        if (withLocations)
            LearnLocations();
        for (var layer = layers.Length - 1; layer >= 0; layer--)
        {
            layers[layer].calculateInputErrorAndAdjustWeights(testOnly: false);
            if (layer > 0)
                layers[layer - 1].pullErrorFromBelow(layers[layer]);
        }
    }

    void LearnScores(List<int> moves)
    {
        var last = scoreNet.hidden[^1];
        scoreNet.errorLayer(scoreNet.hidden.Length);
        // The moves' share is added before the loop below passes errors further down, so that it
        // reaches the inputs too. Moves to hexes do not hang on this layer; TakeErrorsOfTheHeads
        // sees to them.
        for (var k = 1; k < last.Length; k++)
            if (last.output[k] > NNWeights.EPSILON)
                foreach (var move in moves)
                    if (move >= totalGridSize)
                        last.error[k] += moveErrors[move] * hiddenToMoveWeights[move - totalGridSize].value[k];
        for (var layer = scoreNet.hidden.Length - 1; layer >= 0; layer--)
            scoreNet.errorLayer(layer);
        scoreNet.updateWeights();
    }

    /// <summary>What the last layer of hexes got wrong, in the eyes of the score net and of the other heads.</summary>
    void TakeErrorsOfTheHeads(List<int> moves, bool withLocations)
    {
        // Layers add to their input errors, and channels skipped below rely on the zero left here.
        foreach (var layer in layers)
            layer.clearError();

        var input = 1;
        // input moves on even for skipped channels, to keep step with the layout of RunScoreNet:
        // with 4 channels, channel 2 of the second hex is 1 + 4 + 2 = 7.
        foreach (var hex in shape.InPlayHexes)
            for (var channel = 0; channel < shape.Channels; channel++, input++)
            {
                if (layers[^1].outputGridByChannel[hex][channel] <= NNWeights.EPSILON)
                    continue;
                var error = scoreNet.inputs.error[input];
                if (moves.Contains(hex))
                    error += moveErrors[hex] * gridToLocationMoveWeights.value[channel];
                if (withLocations)
                    for (var head = 0; head < locationScoreErrors.Length; head++)
                        error += locationScoreErrors[head][hex] * gridToLocationScoreWeights[head].value[channel];
                layers[^1].outputError[hex][channel] = error;
            }
    }

    /// <summary>
    /// Moves to hexes share one set of weights and need the lock. Each other move has its own set,
    /// so the list must not name one twice when run in parallel.
    /// </summary>
    void LearnMoves(List<int> moves) =>
        ParallelWork.ForEach(moves.Count, shape.Parallel && moves.Count >= 6, "Exception in AlphaNet::train:\n", i =>
        {
            var move = moves[i];
            if (move >= totalGridSize)
                LearnFrom(hiddenToMoveWeights[move - totalGridSize], moveErrors[move], scoreNet.hidden[^1].output);
            else
                lock (gridToLocationMoveWeights)
                    LearnFrom(gridToLocationMoveWeights, moveErrors[move], layers[^1].outputGridByChannel[move]);
        });

    void LearnLocations()
    {
        for (var head = 0; head < locationScoreErrors.Length; head++)
        {
            foreach (var hex in shape.InPlayHexes)
                LearnFrom(gridToLocationScoreWeights[head], locationScoreErrors[head][hex], layers[^1].outputGridByChannel[hex]);
            // The bias is shared by the whole head, so it learns once from the sum. Hexes out of
            // play add nothing, as their errors stay cleared.
            regularBiasToLocationScoreWeights.updateError(head, shape.LearningRate, locationScoreErrors[head].Sum(), 1);
        }
    }

    // The heads have one output and many inputs.
    void LearnFrom(NNWeights weights, float error, float[] fathers)
    {
        for (var k = 0; k < fathers.Length; k++)
            weights.updateError(k, shape.LearningRate, error, fathers[k]);
    }
}
