namespace Vineyard.Dev;

/// <summary>
/// What everything that a seat has is worth, in the first year and at the end of the game, per piece. Between two players
/// a game won counts about 0.9, and so does one lost.
/// </summary>
static class Valuation
{
    public sealed record Row(string What, float Early, float Late, IEnumerable<(int Slot, float Amount)> Slots);

    public static readonly Row[] Table =
    [
        //                              early    late
        new("points behind",           -0.17f,  -0.58f, Count(322, width: 10, step: 0.5f)),
        new("lira 1 to 4",             0.044f, -0.008f, Each(0, 12, n => Math.Min(n, 4))),
        new("lira 5 to 8",             0.065f, -0.006f, Each(0, 12, n => Math.Clamp(n - 4, 0, 4))),
        new("workers to train",        -0.71f,  0.018f, Each(14, 17, n => n)),
        new("workers to place",       -0.005f,  0.017f, Each(18, 24, n => n)),
        new("grande to place",          0.17f,  0.018f, [(25, 1)]),

        new("trellis",                  0.11f, -0.013f, [(26, 1)]),
        new("yoke",                     0.01f, -0.008f, [(27, 1)]),
        new("tasting room",             0.25f,  0.056f, [(28, 1)]),
        new("irrigation",               0.11f,       0, [(29, 1)]),
        new("cottage",                  0.34f,  0.016f, [(30, 1)]),
        new("windmill",                 0.22f,  0.063f, [(31, 1)]),
        new("medium cellar",             0.1f, -0.012f, [(32, 1)]),
        new("large cellar",            0.095f,  0.059f, [(33, 1)]),
        new("residual payment",        0.084f,  0.013f, Each(34, 39, n => n)),

        // A field has one value for its red grapes and one for its white ones.
        new("vines of a colour",       0.095f,       0, Fields(value => value > 0 ? 1 : 0)),
        new("good vines of a colour",   0.04f,  0.017f, Fields(value => value > 2 ? 1 : 0)),
        new("sold fields",            -0.037f,  0.013f, Each(40, 42, _ => 1)),

        new("grapes",                  0.062f,  0.026f, Each(113, 130, _ => 1)),
        new("value of grapes",         0.023f,       0, Each(113, 130, n => n % 9 + 1)),
        new("red and white wines",     0.072f,  0.067f, Each(131, 148, _ => 1)),
        new("value of those",          0.046f,  0.051f, Each(131, 148, n => n % 9 + 1)),
        new("blush wines",              0.19f,   0.15f, Each(149, 154, _ => 1)),
        new("value of blush wines",    0.036f,  0.019f, Each(149, 154, n => n + 4)),
        new("sparkling wines",          0.24f,   0.41f, Each(155, 157, _ => 1)),

        // Cards in the hand, known or not.
        new("summer visitors",         0.071f,  0.016f, [.. Each(170, 206, _ => 1), .. Count(295, width: 3, step: 1)]),
        new("winter visitors",         0.026f,  0.019f, [.. Each(207, 244, _ => 1), .. Count(305, width: 3, step: 1)]),
        new("vine cards",               0.04f,  0.008f, [.. Each(245, 253, _ => 1), .. Count(290, width: 3, step: 1)]),
        new("orders",                  0.018f,  0.011f, [.. Each(254, 289, _ => 1), .. Count(300, width: 3, step: 1)]),
        new("cards beyond seven",     -0.057f, -0.083f, [.. Each(158, 168, n => Math.Max(0, n - 7)), (169, 2)]),
        new("an order to fill now",     0.22f,   0.12f, [(310, 1)]),
    ];

    /// <summary>Neighbouring slots; the amount depends on the place among them.</summary>
    public static IEnumerable<(int, float)> Each(int first, int last, Func<int, float> amount) =>
        Enumerable.Range(0, last - first + 1).Select(n => (first + n, amount(n)));

    /// <summary>A slot for each number up to the width, and after them one that goes on by steps.</summary>
    public static IEnumerable<(int, float)> Count(int first, int width, float step) =>
        [.. Each(first, first + width, n => n), (first + width + 1, 1 / step)];

    static IEnumerable<(int, float)> Fields(Func<int, float> amount) =>
        Enumerable.Range(0, 6).SelectMany(block => Each(46 + 8 * block, 52 + 8 * block, amount));
}
