/*
 * Builds the sheet, rooster, hint and button row of a bubble, together with its arrow, and hands
 * them to a SpeechBubble. That component later sizes and moves the sheet, so the parts hang on its
 * edges.
 */
using static Vineyard.Client.Tutorial.SpeechBubble;

namespace Vineyard.Client.Tutorial;

static class SpeechBubbleLayout
{
    /// <summary>The term that asks for a click or a tap.</summary>
    public static string GoOn => PlatformHelper.OnDesktop() ? "CallToAction/ClickToContinue" : "CallToAction/TapToContinue";

    /// <param name="parent">As large as the window.</param>
    /// <param name="mask">Lies behind the bubble, and behind what else is to stay bright.</param>
    public static SpeechBubble AddSpeechBubble(this SceneObject parent, Mask mask)
    {
        var pointer = Arrow.AddTo(parent);
        var root = parent.Add("Speech").Fill();
        var sheet = root.AddLessonSheet("Bubble").Hidden();
        sheet.Radius = 18;
        var beside = sheet.Object.Add("Beside").At(0, 0, 0, 0, from: 1);
        beside.AddShape("Tail", Palette.Paper).With(tail => (tail.Path, tail.CatchesPointer) = ("M-1 20q10 8 20 7q-7 12 -20 15Z", false));
        beside.AddTeacher(54, 38, 31).LocalScale = new(-1, 1, 1);

        var hint = sheet.Object.Add("Hint").At(-200, -23, 186, 16, from: 1, fromDown: 1).Faded(0);
        hint.AddText("Label", Term(GoOn), Lettering.SpeechNote, Palette.TextSoft).Fill(0, 0, 15, 0).OneLine(Align.End);
        hint.AddIcon("Icon", "arrow-right", Palette.TextSoft).CentredAt(-6, 0, 11, 11, 1, 0.5f);
        // As wide as the widest bubble allows, 460 - 36 = 424, and placed from the right edge to
        // end 18 before it. Align.End keeps the pills there in narrower bubbles too.
        var buttons = sheet.AddRow("Buttons", 8).At(-(int)BubbleSize.XXXL + Inset, -41, (int)BubbleSize.XXXL - 2 * Inset, Sizes.Button, from: 1, fromDown: 1);
        buttons.Align = Align.End;

        // Inset and Top are also what SpeechBubble.SizeAt measures the text with; other margins
        // here would make its height wrong.
        return root.Add(new SpeechBubble
        {
            Mask = mask, Pointer = pointer, Sheet = sheet.Object, Buttons = buttons.Hidden().Object, Hint = hint.Get<CanvasGroup>()!,
            Speech = sheet.AddSpeech().Fill(Inset, Top, Inset, 24),
        });
    }
}
