using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>
/// What everything a player has is worth, in the first year and at the end of the game: a game won counts about 0.9 for two
/// players. In between, the worth moves from one to the other by stages.
/// </summary>
sealed class Valuation
{
    /// <summary>By slot of a seat's description.</summary>
    public float[] Early { get; }
    public float[] Late { get; }

    /// <summary>Slots of the board's description, and how much further the worth has moved once one of them is set.</summary>
    public List<(int[] BoardSlots, float Part)> Stages { get; }

    public Valuation(ValueNetShape shape)
    {
        Early = new float[shape.PlayerInputs];
        Late = new float[shape.PlayerInputs];
        var extended = shape.PlayerInputs == ValueNetShape.NUM_PLAYER_INPUTS_LORVANE_EXT;
        var (pointsToGo, year) = extended ? (4, 73) : (3, 48);
        Stages =
        [
            (From(year + 2, year + 6), 0.2f),
            (From(year + 4, year + 6), 0.2f),
            (From(pointsToGo, pointsToGo + 11), 0.2f),
            (From(pointsToGo, pointsToGo + 7), 0.2f),
            (From(pointsToGo, pointsToGo + 3), 0.2f),
        ];

        //               slot      early   late
        Count(0, 12, 0.2f,         0.04f,  0.005f);   // lira
        Each(14, 17,              -0.15f, -0.02f);    // workers that are still to be trained
        Each(26, StructureType.Trellis,      0.08f, 0.01f);
        Each(26, StructureType.Yoke,         0.05f, 0.01f);
        Each(26, StructureType.TastingRoom,  0.08f, 0.02f);
        Each(26, StructureType.Irrigation,   0.10f, 0.01f);
        Each(26, StructureType.Cottage,      0.12f, 0.01f);
        Each(26, StructureType.Windmill,     0.12f, 0.02f);
        Each(26, StructureType.MediumCellar, 0.15f, 0.03f);
        Each(26, StructureType.LargeCellar,  0.10f, 0.02f);
        Each(34, 39,               0.05f,  0.01f);    // residual payment
        Tokens(113, 1, 9,          0.02f,  0.01f);    // red grapes
        Tokens(122, 1, 9,          0.02f,  0.01f);    // white grapes
        Tokens(131, 1, 9,          0.03f,  0.03f);    // red wines
        Tokens(140, 1, 9,          0.03f,  0.03f);    // white wines
        Tokens(149, 4, 9,          0.03f,  0.03f);    // blush wines
        Tokens(155, 7, 9,          0.03f,  0.03f);    // sparkling wines
        Set(310,                   0.12f,  0.25f);    // an order can be filled
        Count(158, 10, 0.5f,       0.04f,  0.01f);    // cards in hand
        Count(322, 10, 0.5f,      -0.08f, -0.16f);    // points behind the leader
    }

    static int[] From(int first, int last) => [.. Enumerable.Range(first, last - first + 1)];

    void Set(int slot, float early, float late) => (Early[slot], Late[slot]) = (early, late);

    void Each(int first, StructureType structure, float early, float late) => Set(first + (int)structure, early, late);

    /// <summary>One slot for each number from 0.</summary>
    void Each(int first, int last, float early, float late)
    {
        for (var slot = first; slot <= last; slot++)
            Set(slot, early * (slot - first), late * (slot - first));
    }

    /// <summary>The same, and after the highest number a slot that goes on by steps, from -1.</summary>
    void Count(int first, int width, float step, float early, float late)
    {
        Each(first, first + width, early, late);
        Set(first + width + 1, early / step, late / step);
    }

    /// <summary>Tokens by value.</summary>
    void Tokens(int first, int lowest, int highest, float early, float late)
    {
        for (var value = lowest; value <= highest; value++)
            Set(first + value - lowest, early * value, late * value);
    }
}
