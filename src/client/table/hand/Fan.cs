namespace Vineyard.Client.Table;

/// <summary>Where the cards of a hand lie, at their own size, around the middle of the fan.</summary>
public static class Fan
{
    const int MostAtFullSize = 10, DeepestStep = 5;

    public static float Scale(int count) => count > MostAtFullSize ? Sizes.CardInLargeHand : Sizes.CardInHand;

    /// <summary>How much higher a large hand is held.</summary>
    public static float Lift(int count) => count > MostAtFullSize ? 15 : 0;

    /// <summary>So many cards leave little to see of each but its left edge.</summary>
    public static bool CoversFaces(int count) => Spacing(count) < 100;

    /// <summary>The place of a card, counted from the left, and its turn against the clock in degrees.</summary>
    public static (Vector2 Place, float Angle) Of(int position, int count)
    {
        var spacing = Spacing(count);
        var fromMiddle = position - (count - 1) / 2f;
        var step = (int)fromMiddle;
        // A wide fan is flatter, or its outer cards would sink below the edge of the window.
        var bend = step * Math.Min(1, DeepestStep / (float)Math.Max(1, (count - 1) / 2));
        return (new(spacing * fromMiddle - 2.5f * step, -1.5f * bend * bend), -2.5f * bend);
    }

    static float Spacing(int count) => Math.Clamp(640f / count, 30, 135);
}
