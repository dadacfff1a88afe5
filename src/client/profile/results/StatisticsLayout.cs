/*
 * Builds the statistics sheet and pairs each number's text with the function that reads its value.
 * AddStatistics collects these pairs from the Rows table and the two ratings, and
 * StatisticsElement.Init later runs through them to fill the sheet. A new number therefore needs a
 * pair here and no change in Init.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>The sheet of one game: ranked and casual games in a small table, the ratings below it.</summary>
static class StatisticsLayout
{
    public const float Height = 132;

    static readonly string[] Columns = ["Played", "Won", "Lost"];

    /// <summary>
    /// The functions stand in the order of Columns, which supplies the headings and the element
    /// names; a row mustn't have more of them than there are columns.
    /// </summary>
    static readonly (string Kind, Func<IGameStatistics, int>[] Values)[] Rows =
    [
        ("Ranked", [all => all.PlayedMatches,         all => all.WonMatches,         all => all.LostMatches]),
        ("Casual", [all => all.PlayedFriendlyMatches, all => all.WonFriendlyMatches, all => all.LostFriendlyMatches]),
    ];

    /// <param name="progress">Where the achievements are counted, if not on the sheet itself.</param>
    public static StatisticsElement AddStatistics(this IElement parent, string prefix, Text? progress = null)
    {
        var sheet = parent.AddSheet("Statistics");
        sheet.AddGameBadge(prefix).At(14, 10, 26, 26);
        // A game without a term of its own is titled with its bare prefix.
        var title = Localization.Has("Products/" + prefix) ? Term("Products/" + prefix) : Literal(prefix);
        sheet.AddText("Title", title, Lettering.Heading).At(47, 11, 200, 24).OneLine(Align.Start);
        sheet.AddShape("Line", Palette.SheetLine).Fill(14, 99.4f, 14, Height - 100.6f);

        var numbers = new List<(Text, Func<IGameStatistics, int>)>();
        // The headings are centred at -150, -92 and -34, and the figures below repeat the same
        // sum, so both must change together.
        foreach (var (column, name) in Columns.Index())
            sheet.AddText(name, Term("Profile/" + name), Lettering.Note, Palette.TextSoft).CentredAt(-150 + column * 58, 44, 56, 16, from: 1).Fitted();
        foreach (var (row, (kind, values)) in Rows.Index())
        {
            sheet.AddText(kind, Term("GameTypes/" + kind), Lettering.Option).At(16, 52 + row * 22, 94, 20).OneLine(Align.Start);
            // The names combine both tables, as in "RankedWon". The figures are centred at 62 and
            // 84, level with the row's label, which is 20 high and begins 10 above.
            foreach (var (column, value) in values.Index())
                numbers.Add((sheet.AddText(kind + Columns[column], default, Lettering.Figure)
                    .CentredAt(-150 + column * 58, 62 + row * 22, 56, 20, from: 1), value));
        }
        numbers.Add((AddRating(sheet, "Rating", "Profile/RatingLabel", 16), all => all.CurrentELOScore));
        numbers.Add((AddRating(sheet, "Highest", "Profile/HighestRating", 150), all => all.HighestELOScore));
        // Without a text from the caller, the sheet gets its own count in the upper corner.
        return sheet.Object.Add(new StatisticsElement { Numbers = numbers, AchievementsProgress = progress ?? sheet.AddAchievementCount() });
    }

    /// <summary>
    /// Shared with the achievements sheet, so that the count has the same place on both.
    /// </summary>
    public static Text AddAchievementCount(this Shape sheet) =>
        sheet.AddText("Progress", default, Lettering.PanelName, Palette.TextSoft).At(-76, 11, 60, 24, from: 1).OneLine(Align.End);

    static Text AddRating(Shape sheet, string name, string term, float x)
    {
        var label = sheet.AddText(name + "Label", Term(term), Lettering.QuestionNote, Palette.TextSoft).OneLine(Align.Start);
        // The label's width changes with the language, so both texts are placed anew for each. A
        // label 50 wide at x 16 puts the number at 16 + 51 + 7 = 74. The limit of 80 ends the
        // first number at 147 at the latest, just before the second label at 150.
        return sheet.AddText(name, default, Lettering.Figure).OneLine(Align.Start).InEachLanguage(number =>
        {
            var width = Math.Min(label.PreferredSize.X + 1, 80);
            label.At(x, 105, width, 20);
            number.At(x + width + 7, 105, 44, 20);
        });
    }
}
