/*
 * Builds what warns the player: two banners at the sides, a notice above the action bar, and a
 * question for a turn that is stuck. Each gets a tweener that moves it in and out, and the caller
 * receives it directly or inside a WarningController. That controller later fills in the banners'
 * text and picks one of their two signs.
 */
namespace Vineyard.Client.Table;

static class WarningLayout
{
    /// <summary>
    /// Outside is the strip of a banner that stays beyond the window's edge even when it is in,
    /// which hides the rounded corners on that side.
    /// </summary>
    const float Width = 194, Height = 58, Top = 352, Outside = 20;

    public static WarningController AddWarnings(this SceneObject parent) =>
        parent.Add(new WarningController { Left = parent.AddBanner("LeftWarning", side: 0), Right = parent.AddBanner("RightWarning", side: 1) });

    /// <summary>A word of care just above the bar, whose sun or undo it speaks of.</summary>
    public static qvPanelTweener AddWordOfCare(this SceneObject parent, string name, Words words)
    {
        var notice = parent.AddWarningPaper(name).CentredAt(0, ActionBar.Line - 50 - Sizes.Canvas.Y / 2, 330, 52, from: 0.5f, fromDown: 0.5f);
        notice.AddIcon("Icon", "any-card").CentredAt(28, 0, 28, 28, fromDown: 0.5f);
        notice.AddText("Text", words, Lettering.Prompt).Fill(52, 4, 12, 4).Fitted().Align = Align.Start;
        return notice.AddRise();
    }

    /// <summary>For the turn that has no way on.</summary>
    public static qvPanelTweener AddUndoPrompt(this SceneObject parent, Action undo)
    {
        var sheet = parent.AddQuestion("UndoPrompt", Term("UndoPrompt")).Centred(342, 112);
        var panel = sheet.AddRise();
        sheet.AddGoldPill("TakeBack", Term("UndoPromptUndo"), "undo").At(-160, -46, 132, 30, from: 1, fromDown: 1).OnClick(undo);
        sheet.AddPill("Keep", Term("UndoPromptKeep")).At(28, -46, 132, 30, fromDown: 1).OnClick(() => panel.Exit());
        sheet.Object.Add<KeyboardPanel>();
        // The modal counts as open only in the state "Enter", so it stops once the sheet is told
        // to leave. Submitting does the same as the gold button, cancelling the same as the other.
        sheet.Object.Add(new Modal { Cancel = () => panel.Exit(), Submit = undo, PassesKeys = true, IsOpen = () => panel.CurrentTransition == "Enter" });
        return panel;
    }

    /// <param name="side">0 at the left edge, 1 at the right one.</param>
    static WarningBanner AddBanner(this SceneObject parent, string name, int side)
    {
        var banner = parent.AddWarningPaper(name);
        // The left banner starts 20 beyond the edge, so its content moves in by as much. The right
        // one overhangs at its far end and needs no shift.
        var inset = side == 0 ? Outside : 0;
        var alert = banner.AddDisc("Alert", Palette.Refusal).CentredAt(inset + 21, 0, 23, 23, fromDown: 0.5f);
        alert.AddIcon("Icon", "alert", Palette.Paper).Fill(5);
        var note = banner.AddIcon("Note", "chat").CentredAt(inset + 21, 0, 22, 22, fromDown: 0.5f);
        var text = banner.AddText("Text", default, Lettering.Warning).At(inset + 39, 1, 130, Height - 2).Fitted();
        (text.Align, text.Balanced) = (Align.Start, true);
        // Positions are measured from the banner's own edge of the window. The left one goes from
        // -204, which is 10 clear of the window, to -20; the right one from 10 to -174, so both
        // show 174 of their 194.
        var (inside, away) = side == 0 ? (-Outside, -Width - 10) : (Outside - Width, 10f);
        var panel = banner.Object.Add<qvPanelTweener>()
            .State("Enter", o => Place(o, inside), Times.Message, Ease.QuadOut)
            .State("Exit", o => Place(o, away), Times.Message)
            .BeginAt("Exit");
        return new(panel, text, alert.Object, note.Object);

        // Top counts from the upper edge but the anchor is the middle, hence the subtraction: on a
        // canvas 550 high, 352 becomes 77 below the middle.
        void Place(SceneObject o, float x) => o.At(x, Top - Sizes.Canvas.Y / 2, Width, Height, from: side, fromDown: 0.5f);
    }

    static Shape AddWarningPaper(this SceneObject parent, string name) =>
        parent.AddShape(name, Palette.Warning).With(paper => (paper.Radius, paper.Shadows, paper.CatchesPointer) = (20, Shadows.Sheet, false));
}
