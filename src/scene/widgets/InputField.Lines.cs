namespace Vineyard.Scene;

// A field of several lines. Its text is still one paragraph, which is broken where the room ends.
public sealed partial class InputField
{
    readonly List<Shape> selectedLines = [];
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
                var middle = Math.Min((fitting + beyond) / 2, fitting + 64);
                if (Label.WidthOf(text[start..places[middle]]) <= Label.Object.Width)
                    fitting = middle;
                else
                    beyond = middle;
            }
            var to = places[fitting] > from ? places[fitting] : Array.Find(places, place => place > start);
            if (fitting == places.Length - 1 || to == text.Length)
                return [.. lines, (from, text.Length)];
            if (text.LastIndexOf(' ', to, to - from) is var space and > 0 && Array.BinarySearch(places, space + 1) >= 0)
                to = space + 1;
            lines.Add((from, to));
            from = to;
        }
    }

    static int LineOf(List<(int From, int To)> lines, int at) => lines.FindLastIndex(line => line.From <= at);

    /// <param name="line">Counted from the first of the text.</param>
    int PlaceIn(int line, float x)
    {
        var lines = Broken(content);
        var (from, to) = lines[Math.Clamp(line, 0, lines.Count - 1)];
        return Places(content).Where(at => at >= from && (at < to || to == content.Length)).MinBy(at => Math.Abs(Label.WidthOf(content[from..at]) - x));
    }

    int PlaceInLines(Vector2 inLabel) =>
        PlaceIn(firstLine + (int)MathF.Floor((Label.Object.Height - inLabel.Y) / LinePitch), inLabel.X);

    void MoveByLines(int step, bool keepAnchor)
    {
        var lines = Broken(content);
        var line = LineOf(lines, caret);
        MoveCaret(PlaceIn(line + step, Label.WidthOf(content[lines[line].From..caret])), keepAnchor);
    }

    void ShowLines()
    {
        var (text, at) = (content.Insert(caret, composed), caret + composed.Length);
        var lines = Broken(text);
        var current = LineOf(lines, at);
        firstLine = Math.Clamp(Math.Clamp(firstLine, current - Lines + 1, current), 0, Math.Max(0, lines.Count - Lines));
        var seen = lines.Skip(firstLine).Take(Lines).ToList();
        Label.Content = string.Join('\n', seen.Select(line => text[line.From..line.To]));
        caretShape!.At(Label.WidthOf(text[lines[current].From..at]) - 0.5f, (current - firstLine) * LinePitch, 1, LinePitch);

        selectionShape!.Enabled = false;
        while (selectedLines.Count < Lines)
            selectedLines.Add(selectionShape.Object.Parent!.Add("Selection").Add(new Shape { CatchesPointer = false }));
        foreach (var (row, shape) in selectedLines.Index())
        {
            var (start, end) = seen.ElementAtOrDefault(row);
            var (from, to) = (Math.Clamp(Math.Min(caret, anchor), start, end), Math.Clamp(Math.Max(caret, anchor), start, end));
            (shape.Color, shape.Enabled) = (SelectionColor, Typing && from < to);
            shape.At(Label.WidthOf(text[start..from]), row * LinePitch, Label.WidthOf(text[from..to]), LinePitch);
        }
    }
}
