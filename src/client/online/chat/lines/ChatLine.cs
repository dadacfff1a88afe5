using System.Text.RegularExpressions;

namespace Vineyard.Client.Online;

/// <summary>One message on its paper, with its time below it.</summary>
public sealed partial class ChatLine : Component
{
    const float Widest = 0.84f, Tail = 6, Air = 12, Top = 6, Foot = 19;

    public enum Side { Left, Right, Both }

    public required Shape Paper { private get; init; }
    public required Text Body { get; init; }
    public required Text Time { get; init; }
    public required Side Stands { private get; init; }
    /// <summary>Where the words begin.</summary>
    public float Indent { private get; init; } = Air;

    public Color Tone
    {
        set
        {
            Paper.Fill = value;
            if (Stands != Side.Both)
                Paper.Object.Find<Shape>("Tail").Fill = value;
        }
    }

    /// <summary>What somebody has written, as it stands and in one paragraph.</summary>
    public static Words Plain(string? text) => Literal(text?.ReplaceLineEndings(" "));

    /// <summary>The same, but that a pair of bold marks holds.</summary>
    public static Words WithBold(string? text) => Join("", BoldMarks().Split(text ?? "").Select((part, i) => i % 2 == 0 ? Plain(part) : Bold(Plain(part))));

    public static Words Bold(Words words) => Markup("<b>") + words + Markup("</b>");

    /// <summary>In the device's zone; nothing for a time that isn't set.</summary>
    public static Words Local(DateTime utc, string format) =>
        utc == default ? default : Localization.Time(utc.ToLocalTime(), format);

    public void MarkNotSent()
    {
        Time.Words = Term("Chat/NotSent");
        Time.Color = Palette.Refusal;
        Time.Weight = FontWeight.Bold;
        Tone = Palette.PlateShut;
    }

    /// <summary>Takes the size that its words need in a list of this width, and gives its height.</summary>
    internal float Fit(float room)
    {
        var most = (Stands == Side.Both ? room : room * Widest) - Indent - Air;
        var words = Body.Measure(most);
        var inner = Stands == Side.Both ? most : Math.Min(most, MathF.Ceiling(Math.Max(words.X, Time.PreferredSize.X)) + 1);
        var (width, height) = (Indent + inner + Air, Top + words.Y + Foot);
        Paper.At(Stands switch { Side.Left => Tail, Side.Right => room - Tail - width, _ => 0 }, 0, width, height);
        Body.At(Indent, Top, inner, words.Y);
        Time.At(Indent, height - Foot + 2, inner, 13);
        return height;
    }

    [GeneratedRegex("<b>(.*?)</b>")]
    private static partial Regex BoldMarks();
}
