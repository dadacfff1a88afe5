/*
 * Turns tagged text into a flat list of runs, each with its face, size and colour already worked
 * out, for a layout to arrange. One pass goes from "<" to "<": a known tag first ends the run
 * before it, then changes the open colours, sizes and the bold and italic counts that later runs
 * are made from.
 */
using System.Globalization;

namespace Vineyard.Scene;

/// <summary>A stretch of text in one look, or an icon in its place.</summary>
readonly record struct TextRun(string Text, Face Face, float Size, Color? Color, int Sprite = -1);

/// <summary>
/// Reads text with tags: &lt;color=#RRGGBB&gt;, &lt;size=16&gt;, &lt;size=75%&gt;, &lt;b&gt;, &lt;i&gt; with their ends,
/// and &lt;sprite=N&gt; for an icon, &lt;lt&gt; for the sign that opens a tag. What is no known tag stays text.
/// </summary>
static class RichText
{
    /// <summary>
    /// Counted from "&lt;" and including "&gt;", so a sign with no near end is soon given up as
    /// text.
    /// </summary>
    const int LongestTag = 24;

    /// <summary>Makes sure that nothing in a text is read as a tag.</summary>
    public static string Escape(string text) => text.Replace("<", "<lt>", StringComparison.Ordinal);

    public static List<TextRun> Parse(string text, Face face, float size)
    {
        var runs = new List<TextRun>();
        var colors = new Stack<Color>();
        var sizes = new Stack<float>([size]);
        var (bold, italic, from) = (0, 0, 0);

        for (var i = text.IndexOf('<'); i >= 0; i = text.IndexOf('<', i))
        {
            var end = text.IndexOf('>', i, Math.Min(LongestTag, text.Length - i));
            if (end < 0)
            {
                // Only the search moves on. The start of the pending run stays, so the sign comes
                // out with the text around it.
                i++;
                continue;
            }
            var tag = text.AsSpan(i + 1, end - i - 1);
            var equals = tag.IndexOf('=');
            var value = equals < 0 ? default : tag[(equals + 1)..].Trim('"');
            var sprite = -1;
            // The change is only chosen here and runs after the flush, since the text before the
            // tag must still get the old look.
            Action? apply = (equals < 0 ? tag : tag[..equals]) switch
            {
                "color" when Color.TryHex(value, out var color) => () => colors.Push(color),
                "/color" => () => colors.TryPop(out _),
                "size" when SizeOf(value, size) is { } s => () => sizes.Push(s),
                "/size" => () =>
                {
                    // The base size stays at the bottom, so a surplus end tag does no harm and
                    // Peek finds a value.
                    if (sizes.Count > 1)
                        sizes.Pop();
                }
                ,
                "b" => () => bold++,
                "/b" => () => bold--,
                "i" => () => italic++,
                "/i" => () => italic--,
                "sprite" when int.TryParse(value, CultureInfo.InvariantCulture, out sprite) => () => { },
                "br" or "lt" => () => { },
                _ => null,
            };
            if (apply == null)
            {
                i++;
                continue;
            }
            Flush(i);
            apply();
            if (sprite >= 0)
                runs.Add(Run("\uFFFC") with { Sprite = sprite });
            if (tag is "br")
                runs.Add(Run("\n"));
            if (tag is "lt")
                runs.Add(Run("<"));
            from = i = end + 1;
        }
        Flush(text.Length);
        return runs;

        void Flush(int to)
        {
            if (to > from)
                runs.Add(Run(text[from..to]));
        }

        // A face already heavier than bold keeps its weight. Without an open colour it is null,
        // which leaves the choice to whoever draws.
        TextRun Run(string part) => new(part,
            face with { Weight = bold > 0 && face.Weight < FontWeight.Bold ? FontWeight.Bold : face.Weight, Italic = face.Italic || italic > 0 },
            sizes.Peek(), colors.TryPeek(out var color) ? color : null);
    }

    /// <summary>
    /// A share counts from the base size, not the enclosing one: "75%" of 16 gives 12 at any depth.
    /// Null leaves the tag as text.
    /// </summary>
    static float? SizeOf(ReadOnlySpan<char> value, float size)
    {
        var share = value.EndsWith("%");
        if (!float.TryParse(share ? value[..^1] : value, CultureInfo.InvariantCulture, out var number))
            return null;
        return share ? size * number / 100 : number;
    }
}
