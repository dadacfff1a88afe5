namespace Vineyard.Client.Table;

/// <summary>Where the cards of a hand lie, at their own size, around the middle of the fan.</summary>
public static class Fan
{
    const int MostAtFullSize = 10, DeepestStep = 5;
    /// <summary>Between the rivals and the own column.</summary>
    const float Widest = 600;

    public static float Scale(int count) => count > MostAtFullSize ? Sizes.CardInLargeHand : Sizes.CardInHand;

    /// <summary>How much higher a large hand is held.</summary>
    public static float Lift(int count) => count > MostAtFullSize ? 15 : 0;

    /// <summary>So many cards leave little to see of each but its left edge.</summary>
    public static bool CoversFaces(int count) => Spacing(count) < 100;

    /// <summary>The places of the cards from left to right, and their turns against the clock in degrees.</summary>
    /// <param name="names">How far the name of each card reaches. The next one covers no name while there is room.</param>
    public static List<(Vector2 Place, float Angle)> Of(IReadOnlyList<float> names)
    {
        var (count, x) = (names.Count, 0f);
        var steps = StepsFor([.. names.SkipLast(1)], Spacing(count) * (count - 1), Widest / Scale(count) - Sizes.Card.X);
        var places = new List<(Vector2, float)>();
        for (var position = 0; position < count; position++)
        {
            var step = (int)(position - (count - 1) / 2f);
            // A wide fan is flatter, or its outer cards would sink below the edge of the window.
            var bend = step * Math.Min(1, DeepestStep / (float)Math.Max(1, (count - 1) / 2));
            places.Add((new(x - steps.Sum() / 2 - 2.5f * step, -1.5f * bend * bend), -2.5f * bend));
            x += steps.ElementAtOrDefault(position);
        }
        return places;
    }

    /// <summary>Equal steps, but for those that a long name makes wider.</summary>
    static float[] StepsFor(float[] names, float usual, float most)
    {
        var (wanted, sorted) = (names.Sum(), names.Order().ToArray());
        var all = Math.Max(usual, Math.Min(wanted, most));
        if (wanted > all)
            return Array.ConvertAll(names, name => name * all / wanted);

        // What is left over goes to the smallest steps, until they are equal.
        var least = 0f;
        for (var equal = 1; equal <= names.Length && (equal == 1 || least > sorted[equal - 1]); equal++)
            least = (all - sorted[equal..].Sum()) / equal;
        return Array.ConvertAll(names, name => Math.Max(name, least));
    }

    static float Spacing(int count) => Math.Clamp(640f / count, 30, 135);
}
