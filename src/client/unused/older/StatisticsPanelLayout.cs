/*
 * Lays out the statistics sheet and returns its StatisticsComponent, whose eight texts come from
 * the local Add, numbered 0 to 7 row by row.
 */
namespace Vineyard.Client.Profile;

/// <summary>A sheet with two rows of four plates: the games above, what was done in them below.</summary>
public static class StatisticsPanelLayout
{
    public const float Height = 166;
    const int Columns = 4;
    /// <summary>
    /// 4 * 104 + 20 = 436. Plates are 100 wide with gaps of 4, so the last ends at 12 + 312 + 100 =
    /// 424 and leaves 12 on the right, as on the left.
    /// </summary>
    const float Pitch = 104, Width = Columns * Pitch + 20;

    public static StatisticsComponent AddStatisticsPanel(this IElement parent)
    {
        var sheet = parent.AddSheet("StatisticsPanel").Centred(Width, Height);
        sheet.AddHeading(Term("Profile/Statistics"));
        var panel = sheet.Object.Add(new StatisticsComponent
        {
            PlayedMatchesText = Add(0, "Played",  "Profile/Played"),
            WonMatchesText    = Add(1, "Won",     "Profile/Won"),
            LostMatchesText   = Add(2, "Lost",    "Profile/Lost"),
            HighestELOText    = Add(3, "Highest", "Profile/HighestRating"),
            WineCardsText     = Add(4, "Vines",   "History/Planted"),
            OrdersText        = Add(5, "Orders",  "History/Orders"),
            SummerVText       = Add(6, "Summer",  "Glossary/SummerVisitors"),
            WinterVText       = Add(7, "Winter",  "Glossary/WinterVisitors"),
        });
        sheet.AddRoundButton("Close", "close", flat: true).CentredAt(Width - 25, 23, Sizes.RoundButton, Sizes.RoundButton).OnClick(panel.ExitClicked);
        return panel;

        // The remainder gives the column, the whole division the row: place 5 is column 1, row 1,
        // at 116 across and 106 down.
        Text Add(int place, string name, string term) =>
            sheet.Object.AddCount(name, Term(term), 12 + place % Columns * Pitch, 48 + place / Columns * 58, Pitch - 4);
    }
}
