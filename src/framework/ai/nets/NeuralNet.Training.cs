namespace korvo.BaseLogic.AI;

// Learning by back-propagation, sample by sample or in batches.
partial class NeuralNet
{
    /// <summary>
    /// One step of learning. The first <paramref name="moveActions"/> outputs stand for moves, of which <paramref name="moveNums"/>
    /// lists the legal ones; the others are values. The targets come back as the errors of the outputs.
    /// </summary>
    public float[] train(float[] inData, float[] targets, bool batch, float[]? errorWeights, int moveActions, List<int>? moveNums)
    {
        setInputs(inData);
        refreshAll();

        if (moveNums != null)
        {
            Array.Clear(outputs.error);
            var probabilities = Softmax.Of(outputs.output, moveNums);
            for (var i = 0; i < moveNums.Count; i++)
                SetOutputError(moveNums[i], probabilities[i], targets, errorWeights);
        }
        for (var i = moveActions; i < outputs.Length; i++)
            SetOutputError(i, outputs.output[i], targets, errorWeights);

        Learn(batch);
        return targets;
    }

    /// <summary>One step of learning for outputs that are all values.</summary>
    public float[] softTrain(float[] inData, float[] targets, bool batch) => train(inData, targets, batch, null, 0, null);

    /// <summary>Follows the errors of the outputs down through the hidden layers and corrects the weights.</summary>
    public void Learn(bool batch)
    {
        updateHiddenErrors();
        if (batch)
            updateBatchGradiants();
        else
            updateWeights();
    }

    void SetOutputError(int output, float value, float[] targets, float[]? errorWeights)
    {
        targets[output] -= value;
        outputs.error[output] = errorWeights == null ? targets[output] : targets[output] * errorWeights[output];
    }

    public void updateHiddenErrors()
    {
        for (var layer = hidden.Length; layer > 0; layer--)
            errorLayer(layer);
    }

    public void updateInputErrors() => errorLayer(0);

    public void errorLayer(int layer)
    {
        var (cells, above) = (getLayer(layer), getLayer(layer + 1));
        ParallelWork.ForEach(
            cells.Length, makeParallel && above.Length > parallelThreshold, "Exception in NeuralNet::errorLayer:\n",
            cell => cells.UpdateError(cell, above, weights[layer][cell]));
    }

    public void updateWeights() =>
        ForEachWeights((layer, father) => weights[layer][father].updateError(lRate[layer], getLayer(layer + 1).error, getLayer(layer).output[father]));

    public void updateBatchGradiants() =>
        ForEachWeights((layer, father) =>
        {
            var output = getLayer(layer).output[father];
            if (output != 0)
                weights[layer][father].batchError(getLayer(layer + 1).error, output);
        });

    public void updateBatchEndWeights() => ForEachWeights((layer, father) => weights[layer][father].updateBatch(lRate[layer]));

    void ForEachWeights(Action<int, int> update)
    {
        for (var layer = 0; layer < weights.Length; layer++)
        {
            var from = layer;
            ParallelWork.ForEach(
                weights[layer].Length, makeParallel && weights[layer].Length > parallelThreshold, "Exception in NeuralNet::updateWeights:\n",
                father => update(from, father));
        }
    }

    /// <summary>Adds to a number that other threads may be adding to.</summary>
    public static void ThreadSafeIncrement(ref float number, float addValue)
    {
        for (var seen = number; ;)
        {
            var found = Interlocked.CompareExchange(ref number, seen + addValue, seen);
            if (found.Equals(seen))
                return;
            seen = found;
        }
    }
}
