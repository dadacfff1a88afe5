/*
 * Breaks the field's text into lines that fit the label's width, and works out caret places,
 * movement and selection from them. The lines are ranges of one string with no stored breaks,
 * computed anew at each use. The pointer and the up and down keys find their place through
 * PlaceIn. Show hands over to ShowLines, which needs the caret shape to be there already.
 */
namespace Vineyard.Scene;

// A field of several lines. Its text is still one paragraph, which is broken where the room ends.
public sealed partial class InputField
{
    int firstLine;

    /// <summary>How many lines are seen. With more than one, the label must begin at the top of its room.</summary>
    public int Lines { get; init; } = 1;

    float LinePitch => Label.FontSize * Label.LineHeight;

    List<(int From, int To)> Broken(string text)
    {
        List<(int, int)> lines = [];
        var (places, from) = (Places(text).ToArray(), 0);
        while (true)
        {
            var (start, fitting, beyond) = (from, Array.BinarySearch(places, from), places.Length);
            while (beyond - fitting > 1)
            {
                // Looks at most 64 places ahead, so a long text isn't measured to its end for each
                // line.
                var middle = Math.Min((fitting + beyond) / 2, fitting + 64);
                if (Label.WidthOf(text[start..places[middle]]) <= Label.Object.Width)
                    fitting = middle;
                else
                    beyond = middle;
            }
            // When not even one letter fits, the line takes one all the same; otherwise the loop
            // would never get on.
            var to = places[fitting] > from ? places[fitting] : Array.Find(places, place => place > start);
            if (fitting == places.Length - 1 || to == text.Length)
                return [.. lines, (from, text.Length)];
            // Searches from "to" itself back to from + 1, so a blank just past the edge stays with
            // its line: "ab cd" with room for "ab" gives (0, 3) and (3, 5).
            if (text.LastIndexOf(' ', to, to - from) is var space and > 0 && Array.BinarySearch(places, space + 1) >= 0)
                to = space + 1;
            lines.Add((from, to));
            from = to;
        }
    }

    /// <summary>
    /// A place where two lines meet counts to the later one.
    /// </summary>
    static int LineOf(List<(int From, int To)> lines, int at) => lines.FindLastIndex(line => line.From <= at);

    /// <param name="line">Counted from the first of the text.</param>
    int PlaceIn(int line, float x)
    {
        var lines = Broken(content);
        var (from, to) = lines[Math.Clamp(line, 0, lines.Count - 1)];
        var letters = Label.LineOf(content[from..to]);
        // The end of a line is left out because it belongs to the next; only the last line keeps
        // it.
        return Places(content).Where(at => at >= from && (at < to || to == content.Length)).MinBy(at => Math.Abs(letters.CaretAt(at - from) - x));
    }

    int PlaceInLines(Vector2 inLabel) =>
        PlaceIn(firstLine + (int)MathF.Floor((Label.Object.Height - inLabel.Y) / LinePitch), inLabel.X);

    void MoveByLines(int step, bool keepAnchor)
    {
        var lines = Broken(content);
        var line = LineOf(lines, caret);
        var (from, to) = lines[line];
        MoveCaret(PlaceIn(line + step, Label.LineOf(content[from..to]).CaretAt(caret - from)), keepAnchor);
    }

    void ShowLines()
    {
        var (text, at) = (content.Insert(caret, composed), caret + composed.Length);
        var lines = Broken(text);
        var current = LineOf(lines, at);
        firstLine = Math.Clamp(Math.Clamp(firstLine, current - Lines + 1, current), 0, Math.Max(0, lines.Count - Lines));
        var seen = lines.Skip(firstLine).Take(Lines).ToList();
        Label.Content = string.Join('\n', seen.Select(line => KeepLastBlanks(text[line.From..line.To])));
        var written = Label.LineOf(text[lines[current].From..lines[current].To]);
        caretShape!.At(written.CaretAt(at - lines[current].From) - 0.5f, (current - firstLine) * LinePitch, 1, LinePitch);

        ShowSelection(
            from line in seen.Index()
            let ends = (From: Math.Max(Math.Min(caret, anchor), line.Item.From), To: Math.Min(Math.Max(caret, anchor), line.Item.To))
            where ends.From < ends.To
            from part in Label.LineOf(text[line.Item.From..line.Item.To]).Between(ends.From - line.Item.From, ends.To - line.Item.From)
            select (part.Left, line.Index * LinePitch, part.Width, LinePitch));
    }
}
