/*
 * Turns the document "rules" into texts and shapes on a scrolling sheet. AddManual cuts it at
 * blank lines and picks a method for each block by its first character. Each method places its
 * content in the part it is given and returns the height used, from which the parts and the whole
 * page get their size. All words pass through AddWords, which alone handles bold and measures.
 */
using System.Text.RegularExpressions;

namespace Vineyard.Client.Frontend;

/// <summary>Sets the rules on a sheet. Of Markdown it knows headings, paragraphs, lists, tables, bold and a line across.</summary>
static partial class ManualLayout
{
    const float Width = 690, Cell = 7;

    [GeneratedRegex(@"\*\*(.+?)\*\*")]
    private static partial Regex Bold { get; }

    /// <summary>
    /// The first group is the dash or the number with its dot, the second the text after it.
    /// </summary>
    [GeneratedRegex(@"^(-|\d+\.) (.*)")]
    private static partial Regex Item { get; }

    public static void AddManual(this SceneObject content)
    {
        var view = content.AddSheet("Sheet").Fill().AddScrollArea("Manual").Fill(20, 8, 8, 8);
        var (page, y) = (view.Content, 0f);
        var text = Localization.Document("rules").ReplaceLineEndings("\n");
        // Empty blocks are dropped, so block[0] below exists.
        foreach (var block in text.Split("\n\n", StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var part = page.Add("Part");
            // The line across is compared as a whole, since a list also starts with a dash. In the
            // last case each line of the block is set by itself, below the one before.
            var height = block[0] switch
            {
                '#' => AddHeading(part, block),
                '|' => AddTable(part, block),
                _ when block == "---" => part.AddShape("Line", Palette.Sand).At(0, Space.M, Width, 2).Object.Height + 2 * Space.M,
                _ => block.Split('\n').Aggregate(0f, (top, line) => top + AddLine(part, line, top)),
            };
            y += part.Sized(Width, height).Height + Space.M;
        }
        page.Sized(page.Width, y + Space.Xl);
    }

    static float AddHeading(SceneObject part, string line)
    {
        // The first space tells the level: in "## Scoring" it is at 2, and the words start at 3.
        var level = line.IndexOf(' ', StringComparison.Ordinal);
        var letters = level switch { 1 => Lettering.Product, 2 => Lettering.CardName, _ => Lettering.Heading };
        return Space.M + AddWords(part, line[(level + 1)..], letters, 0, Space.M, Width, level < 3 ? Palette.WineRed : Palette.Text);
    }

    static float AddLine(SceneObject part, string line, float top)
    {
        if (Item.Match(line) is not { Success: true, Groups: var groups })
            return AddWords(part, line, Lettering.Reading, 0, top, Width);
        // The mark stands in a strip of 20 to the left and does not count for the height; the text
        // beside it does.
        AddWords(part, groups[1].Value == "-" ? "•" : groups[1].Value, Lettering.Reading, 4, top, 20, Palette.WineRed);
        return AddWords(part, groups[2].Value, Lettering.Reading, 20, top, Width - 20) + Space.Xs;
    }

    // Each column has room for its longest word. Its share of the rest grows with its longest cell, but more slowly, so that short ones stay on one line.
    static float AddTable(SceneObject part, string block)
    {
        // The second row only rules off the head and is skipped. The outer bars are cut off before
        // splitting, and each row needs at least as many cells as the first.
        var rows = block.Split('\n').Where((_, index) => index != 1).Select(line => line.Trim()[1..^1].Split('|', StringSplitOptions.TrimEntries)).ToList();
        // Longest cells of 12 and 60 letters give shares of 4 and 8: five times the text gets
        // twice the share.
        var shares = rows[0].Select((_, column) => MathF.Sqrt(rows.Max(row => row[column].Length) + 4)).ToList();
        // Measured in bold, as the head is set in bold.
        var ruler = new Text().In(Lettering.Paragraph with { Weight = FontWeight.Bold });
        var words = rows[0].Select((_, column) => rows.SelectMany(row => row[column].Split(' ')).Max(ruler.WidthOf) + 2 * Cell).ToList();
        var free = Width - words.Sum();
        // Words of 100 and 150 leave 440 free; with shares of 4 and 8 the columns become about 247
        // and 443, together Width.
        List<float> widths = [.. words.Zip(shares, (word, share) => word + free * share / shares.Sum())];
        var y = 0f;
        foreach (var (index, cells) in rows.Index())
        {
            var row = part.AddShape("Row", index == 0 ? Palette.Sand : index % 2 == 0 ? Palette.Plate : Color.Clear).With(shape => shape.Radius = Radius.Inset);
            var (x, height) = (0f, 0f);
            foreach (var (cell, width) in cells.Zip(widths))
            {
                // The tallest cell sets the height of the row. An empty head cell gets no stars,
                // which would otherwise be printed.
                height = Math.Max(height,
                    AddWords(row.Object, index == 0 && cell != "" ? $"**{cell}**" : cell, Lettering.Paragraph, x + Cell, Space.S, width - 2 * Cell));
                x += width;
            }
            y += row.At(0, y, Width, height + 2 * Space.S).Object.Height;
        }
        return y + Space.S;
    }

    static float AddWords(SceneObject part, string markdown, Letters letters, float x, float y, float width, Color? colour = null)
    {
        // Escaped stars are freed only after bold is replaced, or they could be taken for bold
        // marks.
        var text = part.AddText("Text", Markup(Bold.Replace(markdown, "<b>$1</b>").Replace(@"\*", "*", StringComparison.Ordinal)), letters, colour);
        (text.Align, text.AlignDown) = (Align.Start, Align.Start);
        // Returns the height alone, without y; callers add the air above themselves.
        return text.At(x, y, width, text.Measure(width).Y).Object.Height;
    }
}
