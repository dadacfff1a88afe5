/*
 * Builds the scene objects for the base game's panel lessons and hands them to a new
 * TutorialManager. AddPanelLessons is the way in: it fills a root on the tutorial layer, puts the
 * lesson view inside and gives the manager the pieces it will steer. AddLessonPanel makes the
 * sheet with its texts, progress bar and buttons, which LessonPanel.Show later fills and places
 * for each step.
 */
using Vineyard.Client.Table;
using static Vineyard.Client.Tutorial.LessonPanel;

namespace Vineyard.Client.Tutorial;

static class PanelLessonsLayout
{
    /// <summary>
    /// Looked up at each use, so the callbacks below can be wired before the manager they call
    /// exists.
    /// </summary>
    static TutorialManager Lesson => TutorialManager.Instance;

    public static TutorialManager AddPanelLessons(this MainGameScreenManager screen)
    {
        var root = screen.In(Layer.Tutorial).Add("Panel lessons").Fill();
        var sun = new Spot("Sun", () => [EndTurnButton.Instance.Button.Object]);
        var view = root.AddLessonView(() => Lesson.Remind(), () => Lesson.PressOn(), () => Lesson.ExitTutorial(), open: sun + Spots.Cards);
        view.AddWayToTheMenu("LessonMenu");
        // The initialisers run in the order written, which is also the order in which these pieces
        // are added to the view.
        return root.Add(new TutorialManager
        {
            View = view,
            Pictures = view.AddCanvas("Pictures"),
            Panel = view.AddCanvas("Canvas").AddLessonPanel(),
            Deed = Invitation.AddTo(view),
            Arrows = view.Add("Arrows").Fill(),
            Reminder = Arrow.AddTo(view),
        });
    }

    static LessonPanel AddLessonPanel(this SceneObject canvas)
    {
        var sheet = canvas.AddLessonSheet("Lesson").Hidden();
        // Must be on the sheet before the first LessonPanel.Show, which fetches it without a null
        // check and enables it on the last step.
        sheet.Object.Add(new KeyboardPanel { Enabled = false });
        sheet.AddTeacher(40, -6, 33);

        var progress = sheet.Object.Add("Progress").Fill();
        var track = progress.AddShape("Track", Palette.Sand).Fill(Inset, 0, Inset, 48);
        track.Object.AnchorMax = new(1, 0);
        // The track is narrower than the sheet by Inset on both sides: 166 - 26 = 140 on the
        // column pose.
        track.Object.SizeDelta = new(-2 * Inset, 5);
        track.Object.AnchoredPosition = new(0, 50.5f);
        // Fills the whole track here; LessonPanel.Show then moves its right anchor, to 1/21 at the
        // first of 21 steps.
        var done = track.AddShape("Done", Palette.Leaf).Fill();
        track.Radius = done.Radius = Radius.Pill;

        return sheet.Object.Add(new LessonPanel
        {
            Number = sheet.AddText("Number", default, Lettering.SpeechNote, Palette.TextSoft).At(-92, 8, 80, 15, from: 1).OneLine(Align.End),
            Title = sheet.AddText("Title", default, Lettering.LessonTitle, Palette.WineRed)
                .With(text => (text.Align, text.Balanced) = (Align.Start, true)),
            Speech = sheet.AddSpeech().With(text => text.Balanced = true),
            Progress = (progress, done.Object,
                progress.AddText("Count", default, Lettering.SpeechNote, Palette.TextSoft).At(Inset, -37, 58, 26, fromDown: 1).OneLine(Align.Start)),
            Exit = AtFoot(sheet.AddFlatPill("Exit", Term("Tutorial/Exit"), "exit").IconBesideWords(), 11, 37, 80).OnClick(() => Lesson.ExitTutorial()),
            Next = AtFoot(sheet.AddGoldPill("Next", Term("Tutorial/Next")), 11, 72, 144).OnClick(() => Lesson.NextTutorial()),
            End = (AtFoot(sheet.AddGoldPill("Finish", Term("Tutorial/Finish"), "play"), 11, 37, 124).OnClick(() => Lesson.PlayAGame()),
                   AtFoot(sheet.AddFlatPill("Further", Term("Tutorial/Next")), 143, 37, 112).OnClick(() => Lesson.NextTutorial()),
                   AtFoot(sheet.AddFlatPill("End", Term("Tutorial/Exit"), "exit").IconBesideWords(), 263, 37, 80).OnClick(() => Lesson.EndOfTutorial())),
        });

        // Turns distances from the right and bottom edges into offsets. Finish covers 11 to 135
        // from the right, Further 143 to 255 and End 263 to 343, so 8 stays free between them; a
        // wider pill needs its neighbours moved.
        static Button AtFoot(Button pill, float right, float top, float width) =>
            pill.At(-right - width, -top, width, Sizes.Button, from: 1, fromDown: 1);
    }
}
