/*
 * Checks how text with right-to-left words is ordered for display and how the caret and the
 * selection move in it. The first test feeds Bidi directly: Resolve gives each character a level,
 * Order turns the levels into a sequence from left to right. The second types real Hebrew letters
 * into an input field and reads the places of the caret and the selection from the stage.
 */
namespace Vineyard.Scene.Tests;

/// <summary>Texts with words that are written from right to left. In the tables Hebrew is shown in capital letters.</summary>
public sealed class BidiTests : IDisposable
{
    readonly Headless host = new(400, 300);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("plain text: (1, 2).", "plain text: (1, 2).")]
    [InlineData("SHALOM: YES.", ".SEY :MOLAHS")]
    [InlineData("BOB: hello, world.", ".hello, world :BOB")]
    [InlineData("anna: SHALOM, YES.", "anna: SEY ,MOLAHS.")]
    [InlineData("anna: <SHALOM, YES.>", "anna: .SEY ,MOLAHS")]
    [InlineData("<SHALOM!> has 3 points", "!MOLAHS has 3 points")]
    [InlineData("GIVE 12-14 OR 3,500 (SEE abc).", ".(abc EES) 3,500 RO 12-14 EVIG")]
    [InlineData("play THIS (NOW) again", "play (WON) SIHT again")]
    [InlineData("a (B) c [D e]", "a (B) c [D e]")]
    [InlineData("IT COSTS 5% OR $20!", "!$20 RO 5% STSOC TI")]
    public void SignsStandOnTheirSideOfTheWord(string written, string seen)
    {
        // Each character is replaced by exactly one other, "A" by U+05D0 and "B" by U+05D1, so an
        // index into the text is also valid for the written form and the levels.
        var text = string.Concat(written.Select(letter => letter switch
        {
            >= 'A' and <= 'Z' => (char)('\u05D0' + letter - 'A'),
            '<' => Bidi.FirstStrongIsolate,
            '>' => Bidi.PopDirectionalIsolate,
            _ => letter,
        }));
        var levels = new byte[text.Length];
        Bidi.Resolve(text, levels);
        // An odd level means right to left. A bracket there is shown as its mirror image, so "("
        // at level 1 is compared as ")".
        var order = Bidi.Order(levels).Where(i => !Bidi.IsInvisible(text[i])).Select(i => (Letter: written[i], ToTheLeft: levels[i] % 2 == 1));
        Assert.Equal(seen, string.Concat(order.Select(sign => sign.ToTheLeft ? Mirrored(sign.Letter) : sign.Letter)));

        static char Mirrored(char sign) => sign switch { '(' => ')', ')' => '(', '[' => ']', ']' => '[', _ => sign };
    }

    [Fact]
    public void TheCaretStandsWhereTheNextLetterComes()
    {
        var box = host.Stage.Content.AddShape("Name").At(0, 0, 200, 30);
        var field = box.Object.Add(new InputField { Label = box.AddText("Text").Fill() });
        host.Click("Name").Type("\u05D0\u05D1\u05D2 ");
        Assert.InRange(Caret, -1, 1);                   // at the left of the last letter
        // Home goes to the start of the text, which is its right end here. Left then moves forward
        // by one letter, so the "x" lands after the first letter.
        host.Type(Key.Home);
        var end = Caret;
        host.Type(Key.Left).Type("x");
        Assert.Equal("\u05D0x\u05D1\u05D2 ", field.Content);
        Assert.InRange(Caret, 5, end);

        host.Type(Key.Home).Type(Key.Left, KeyModifiers.Shift).Type(Key.Left, KeyModifiers.Shift).Type(Key.Left, KeyModifiers.Shift);
        var chosen = host.FindAll("Selection").Select(part => part.Width).ToList();
        Assert.Equal((3, true), (chosen.Count, chosen.TrueForAll(width => width is > 3 and < 20)));     // to the left, to the right and to the left
    }

    float Caret => host.Find("Caret").Centre.X;
}
