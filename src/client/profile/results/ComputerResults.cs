/*
 * Fills the cells that ComputerResultsLayout built, matching each to its statistics by level and
 * number of computers. A cell without games shows its dash and outline, one with games a filled
 * plate and its lines.
 */
using korvo.BaseLogic;

namespace Vineyard.Client.Profile;

/// <summary>The table of local games against computers alone: a row for each level, a column for each number of them.</summary>
public sealed class ComputerResults : Component
{
    public sealed record Cell(int Level, int Count, Shape Plate, Text None, Text[] Lines);

    public required IReadOnlyList<Cell> Cells { private get; init; }

    public void Show(List<LocalAiStatistics> results)
    {
        foreach (var cell in Cells)
        {
            var found = results.Find(result => result.AiLevel == cell.Level && result.AiCount == cell.Count);
            // The share is rounded down, so 2 won of 3 gives 66. 100L makes the product a long,
            // which can't overflow.
            var lines = found is { Games: > 0 }
                ? Term("Profile/AIStats", found.Highscore, found.Won, found.Games, found.Won * 100L / found.Games).ToString().Split('\n')
                : [];
            (cell.None.Object.Active, cell.Plate.Fill, cell.Plate.Line) =
                lines.Length == 0 ? (true, Color.Clear, Palette.Line) : (false, Palette.Plate, (Fill?)null);
            // Missing lines become null here, which overwrites words from an earlier Show.
            foreach (var (index, text) in cell.Lines.Index())
                text.Words = Literal(lines.ElementAtOrDefault(index));
        }
    }
}
