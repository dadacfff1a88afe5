namespace korvo.Logic.QLN.AI;

/// <summary>
/// Turns a position into the numbers that the value net reads. Weights are trained on exactly this layout, so a slot never
/// moves: not even where one input reaches into the slots of another.
/// </summary>
static partial class Slots
{
    /// <summary>
    /// Marks a count: a slot for each value below the width, one for all others, and after them how far those go beyond it.
    /// </summary>
    static void MarkCount(Span<float> slots, int first, int count, int width, float step, float furthest = float.MaxValue)
    {
        slots[first + Math.Min(count, width)] = 1;
        slots[first + width + 1] = count < width ? -1 : Math.Min(furthest, step * (count - width) - 1);
    }

    static void MarkIf(Span<float> slots, int slot, bool holds)
    {
        if (holds)
            slots[slot] = 1;
    }

    /// <summary>The score of the leader. It never falls below the lowest score there is.</summary>
    static int LeaderScore(Game game)
    {
        var leader = game.MinimumScore;
        foreach (var (_, player) in game.Players)
            if (player.Score > leader)
                leader = RoundedScore(player);
        return leader;
    }

    // Scores below zero lose their fraction upwards: -3 counts as -2.
    static int RoundedScore(Player player) => (int)(player.Score + 0.5);
}
