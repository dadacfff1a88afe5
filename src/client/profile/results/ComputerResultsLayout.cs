/*
 * Builds the grid that ComputerResults fills later. AddComputerResults derives the cell size from
 * the offered levels and the highest player count, then adds the column headings, and for each
 * level a face, a name and its cells. Each cell carries its level and count, so the order of the
 * list doesn't matter to ComputerResults.Show.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Profile;

/// <summary>The sheet with the computers' faces at the left. The cells share the room that is left.</summary>
static class ComputerResultsLayout
{
    const float Height = 166, Left = 109, Top = 26, TableWidth = 640, TableHeight = 135;

    public static ComputerResults AddComputerResults(this IElement parent)
    {
        var sheet = parent.AddSheet("Computers").Sized(Signposts.Wide, Height);
        var levels = GameParameterHolder.Instance.OfferedLevels().ToList();
        // One seat is the player's own, so up to MaxPlayerCount - 1 computers can take part.
        var columns = GameParameterHolder.Instance.MaxPlayerCount - 1;
        // With 4 columns and 3 levels the pitch is 160 by 45, and a cell 154 by 41; the difference
        // is the gap.
        var pitch = new Vector2(TableWidth / columns, TableHeight / levels.Count);
        var size = pitch - new Vector2(6, 4);

        var cells = new List<ComputerResults.Cell>();
        for (var count = 1; count <= columns; count++)
            sheet.AddText($"Column {count}", Term("Profile/AI", count), Lettering.RivalName, Palette.TextSoft)
                .At(Left + (count - 1) * pitch.X, 6, size.X, 18).OneLine();
        // The row sets the height and the level sets the content, so levels that aren't offered
        // leave no empty row.
        foreach (var (row, level) in levels.Index())
        {
            var y = Top + row * pitch.Y;
            sheet.AddAvatar("Face", Awnings.AvatarOf(ComputerPictures.Local(level))).CentredAt(26, y + size.Y / 2, 32, 32);
            // The level is an index into AIDifficulties. Beyond its end the row keeps its face and
            // cells but has no name.
            if (ParameterHolder.Instance.AIDifficulties.ElementAtOrDefault(level) is { } name)
                sheet.AddText($"Level {level}", Term("Profile/only", Term("Matchmaking/" + name)), Lettering.RivalName)
                    .At(47, y, 46, size.Y).Fitted().Align = Align.Start;
            for (var count = 1; count <= columns; count++)
                cells.Add(AddCell(sheet.AddPlate($"Cell {level} {count}").At(Left + (count - 1) * pitch.X, y, size.X, size.Y), level, count));
        }
        return sheet.Object.Add(new ComputerResults { Cells = cells });
    }

    /// <summary>
    /// The outline's width and dashes are set once here; Show merely switches its colour on or off.
    /// </summary>
    static ComputerResults.Cell AddCell(Shape plate, int level, int count)
    {
        (plate.LineWidth, plate.LineInside, plate.Dashes) = (1.2f, true, [4, 4]);
        // Best, Won and Share take the lines of "Profile/AIStats" by position, so their order must
        // follow that term's.
        return new(level, count, plate, plate.AddText("None", Literal("-"), Lettering.Option, Palette.TextFaint).Fill(),
        [
            plate.AddText("Best", default, Lettering.Place).Fill(9, 0, 38, 15).OneLine(Align.Start),
            plate.AddText("Won", default, Lettering.Note with { Width = FontWidth.SemiCondensed }, Palette.TextSoft).Fill(9, 15, 38, 0).OneLine(Align.Start),
            plate.AddText("Share", default, Lettering.Count with { Width = FontWidth.SemiCondensed }, Palette.Gain).Fill(60, 0, 7, 0).OneLine(Align.End),
        ]);
    }
}
