namespace korvo.BaseLogic.AI;

/// <summary>The board and the sizes of a <see cref="NNHexComboNet"/>.</summary>
public sealed record HexNetShape
{
    public required int GridWidth { get; init; }
    public required int GridHeight { get; init; }

    /// <summary>The hexes that belong to the board, in the order of inputs and targets.</summary>
    public required int[] InPlayHexes { get; init; }

    /// <summary>Rows lean to one side; otherwise every second one is shifted by half a hex.</summary>
    public bool Slanted { get; init; }

    public required LayerType[] Layers { get; init; }
    public required int Channels { get; init; }

    /// <summary>Has some blocks see the sum and the highest value of the whole board.</summary>
    public bool GlobalPooling { get; init; }

    /// <summary>Cells of the score net's hidden layers, with the bias.</summary>
    public required int[] HiddenSizes { get; init; }

    public required int InputsPerField { get; init; }
    public int OtherInputs { get; init; }
    public required int Players { get; init; }

    /// <summary>All targets of a player: scores, and for each head one score a hex.</summary>
    public required int ScoreTargetsPerPlayer { get; init; }
    public int LocationHeadsPerPlayer { get; init; }

    /// <summary>Moves to a hex, one for each of the grid, and others.</summary>
    public required int MasterActions { get; init; }

    /// <summary>Points to a unit of score.</summary>
    public float ScoreScalar { get; init; } = 1;

    public required float LearningRate { get; init; }
    public bool Parallel { get; init; }
    public bool SkipZeroes { get; init; } = true;
}
