using static Vineyard.Dev.Valuation;

namespace Vineyard.Dev;

/// <summary>
/// Sums of a seat's slots that get weights of their own while the net learns. So what it finds out about five lira holds
/// for six as well. The files know nothing of them: their weights are added to those of the slots.
/// </summary>
static class SharedRows
{
    static readonly IEnumerable<(int Slot, float Amount)>[] BeyondTheValuation =
    [
        Count(0, width: 12, step: 0.2f),                                        // lira
        Each(26, 33, _ => 1),                                                   // buildings
        Each(43, 45, _ => 1),                                                   // harvested fields
        [.. Each(46, 52, n => n), .. Each(62, 68, n => n), .. Each(78, 84, n => n)],    // red vines
        [.. Each(54, 60, n => n), .. Each(70, 76, n => n), .. Each(86, 92, n => n)],    // white vines
        Each(94, 108, n => n % 5),                                              // room on the fields
        Each(113, 121, _ => 1),                                                 // red grapes
        Each(122, 130, _ => 1),                                                 // white grapes
        Each(113, 130, n => n % 9 >= 3 ? 1 : 0),                                // grapes for a medium cellar
        Each(131, 139, _ => 1),                                                 // red wines
        Each(140, 148, _ => 1),                                                 // white wines
        Each(131, 148, n => n % 9 >= 3 ? 1 : 0),                                // those from 4 on
        Count(158, width: 10, step: 0.5f),                                      // cards
        Each(245, 253, _ => 1),                                                 // known vines
        Each(254, 289, _ => 1),                                                 // known orders
        Each(312, 318, n => n),                                                 // row on the wake-up chart
        [.. Each(338, 373, _ => 1), .. Count(374, width: 3, step: 1)],          // structure cards in the hand
        Each(380, 452, _ => 1),                                                 // structures built
        Each(491, 497, n => n),                                                 // stars left
    ];

    /// <summary>Large sums are scaled down, or they would drown the others.</summary>
    public static readonly Input[][] All =
    [..
        from row in Table.Select(row => row.Slots).Concat(BeyondTheValuation)
        let scale = MathF.Sqrt(row.Max(part => part.Amount))
        select row.Where(part => part.Amount != 0).Select(part => new Input(part.Slot, part.Amount / scale)).ToArray()
    ];
}
