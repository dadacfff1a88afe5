namespace Vineyard.Scene;

/// <summary>A line that is being written: where the caret stands between its characters, and what a selection covers.</summary>
sealed class TextLine
{
    readonly string text;
    readonly Func<string, bool, float> widthOf;
    /// <summary>Stretches of one direction, from left to right.</summary>
    readonly List<(int From, int To, float Left, float Width, bool ToTheLeft)> stretches = [];

    /// <param name="widthOf">Told the letters, and whether they run to the left.</param>
    public TextLine(string text, Func<string, bool, float> widthOf)
    {
        (this.text, this.widthOf) = (text, widthOf);
        var levels = new byte[text.Length];
        RunsLeft = Bidi.MayRunLeft(text) && Bidi.Resolve(text, levels) == 1;
        var parts = new List<(int From, int To)>();
        for (var i = 0; i < text.Length; i++)
            if (i > 0 && levels[i] == levels[i - 1])
                parts[^1] = (parts[^1].From, i + 1);
            else
                parts.Add((i, i + 1));
        foreach (var (from, to) in Bidi.Order(parts.ConvertAll(part => levels[part.From])).Select(i => parts[i]))
        {
            var toTheLeft = levels[from] % 2 == 1;
            stretches.Add((from, to, Width, widthOf(text[from..to], toTheLeft), toTheLeft));
            Width += stretches[^1].Width;
        }
    }

    public float Width { get; }

    /// <summary>Its first letter stands at the right.</summary>
    public bool RunsLeft { get; }

    /// <summary>Beside the character before it, where the next one will be written.</summary>
    public float CaretAt(int place) =>
        text.Length == 0 ? 0 : Edge(stretches.Find(stretch => stretch.From <= Math.Max(0, place - 1) && Math.Max(0, place - 1) < stretch.To), place);

    /// <summary>What lies between two places may be seen in several parts.</summary>
    public IEnumerable<(float Left, float Width)> Between(int first, int last)
    {
        foreach (var stretch in stretches)
        {
            var (start, end) = (Math.Max(first, stretch.From), Math.Min(last, stretch.To));
            if (start >= end)
                continue;
            var (one, other) = (Edge(stretch, start), Edge(stretch, end));
            yield return (Math.Min(one, other), Math.Abs(one - other));
        }
    }

    float Edge((int From, int To, float Left, float Width, bool ToTheLeft) stretch, int place)
    {
        var written = widthOf(text[stretch.From..place], stretch.ToTheLeft);
        return stretch.Left + (stretch.ToTheLeft ? stretch.Width - written : written);
    }
}
