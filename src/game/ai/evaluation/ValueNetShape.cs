using korvo.BaseLogic;
using korvo.BaseLogic.AI;

namespace korvo.Logic.QLN.AI;

/// <summary>
/// The sizes of the net that values positions, and where its weights are. They depend on the number of seats and on the
/// rules options, and the weights fit no other layout.
/// </summary>
public sealed class ValueNetShape
{
    public const int NUM_PLAYER_INPUTS_BASE = 335;
    public const int NUM_PLAYER_INPUTS_LORVANE_BASE = 491;
    public const int NUM_PLAYER_INPUTS_LORVANE_EXT = 498;
    public const int NUM_OTHER_INPUTS_BASE = 55;
    public const int NUM_OTHER_INPUTS_LORVANE_BASE_WITHOUT_PLAYER = 67;
    public const int NUM_OTHER_INPUTS_LORVANE_BASE_PER_PLAYER = 18;
    public const int NUM_OTHER_INPUTS_LORVANE_EXT_WITHOUT_PLAYER = 93;
    public const int NUM_OTHER_INPUTS_LORVANE_EXT_PER_PLAYER = 35;

    public const string ResourcePrefix = "korvo.Logic.QLN.AI.";
    const float LearningRate = 2e-7f;

    public int Seats { get; }

    /// <summary>Numbers that describe a seat, and those that describe the board.</summary>
    public int PlayerInputs { get; }
    public int OtherInputs { get; }

    /// <summary>Numbers in which the first net sums up a seat for the second one.</summary>
    public int PlayerOutputs { get; }

    public int PlayerHidden { get; }
    public int GameHidden { get; }

    public string PlayPath { get; }
    public string GamePath { get; }

    public ValueNetShape(int seats, bool[] lorvaneOptions)
    {
        var extended = lorvaneOptions[(int)LorvaneOptions.ExtendedBoard];
        var more = extended || lorvaneOptions[(int)LorvaneOptions.SpecialWorkers] || lorvaneOptions[(int)LorvaneOptions.StructureCards];

        Seats = seats;
        (PlayerInputs, OtherInputs) =
            extended ? (NUM_PLAYER_INPUTS_LORVANE_EXT, NUM_OTHER_INPUTS_LORVANE_EXT_WITHOUT_PLAYER + NUM_OTHER_INPUTS_LORVANE_EXT_PER_PLAYER * seats)
            : more ? (NUM_PLAYER_INPUTS_LORVANE_BASE, NUM_OTHER_INPUTS_LORVANE_BASE_WITHOUT_PLAYER + NUM_OTHER_INPUTS_LORVANE_BASE_PER_PLAYER * seats)
            : (NUM_PLAYER_INPUTS_BASE, NUM_OTHER_INPUTS_BASE);

        // Two seats leave time for a larger net.
        var scale = seats == 2 ? 2 : 1;
        PlayerHidden = (more ? 75 : 50) * scale;
        PlayerOutputs = (more ? 30 : 20) * scale;
        GameHidden = (5 * seats + 15) * scale;
        if (more)
            GameHidden = GameHidden * 3 / 2;

        var options = extended ? "xe_" : lorvaneOptions.Contains(true) ? "xb_" : "";
        PlayPath = $"{ResourcePrefix}playWeights_{options}{seats}_{PlayerHidden}_{PlayerOutputs}.csv";
        GamePath = $"{ResourcePrefix}gameWeights_{options}{seats}_{PlayerOutputs}_{GameHidden}.csv";
    }

    /// <summary>A net of this shape with drawn weights.</summary>
    public ComboNet CreateNet(SubtractiveRandom random) => new(
        Seats, PlayerInputs, PlayerHidden, PlayerOutputs, SQUASHING.LINEAR,
        OtherInputs, GameHidden, Seats, SQUASHING.LINEAR, tse: 0, random, LearningRate, skipZeroes: true);

    /// <summary>All weights of a net in the order of its files, by the cell they come from.</summary>
    public static IEnumerable<float[]> Rows(ComboNet net) =>
        net.playerNet.weights.Concat(net.gameNet.weights).SelectMany(layer => layer).Select(row => row.value);
}
