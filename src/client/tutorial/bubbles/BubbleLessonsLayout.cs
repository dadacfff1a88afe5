/*
 * Builds the stage of the bubble lessons: one hidden view with props, mask, prompt and speech
 * bubble, all handed to a new TutorialManager2. The dark props are added before the mask and the
 * bright ones after it, so the order of these calls matters.
 */
using Vineyard.Client.Table;

namespace Vineyard.Client.Tutorial;

static class BubbleLessonsLayout
{
    // Long enough that a double click skips no bubble, and too short to hold up a quick reader.
    const float ReadSpeed = 5;

    static TutorialManager2 Lesson => TutorialManager2.Instance;

    public static TutorialManager2 AddBubbleLessons(this MainGameScreenManager screen)
    {
        // The manager is created only in the last line, so this handler and those below look
        // Lesson up when they are called.
        screen.LessonPressed += () => Lesson.OnBlockerClicked();
        var root = screen.In(Layer.Tutorial).Add("Bubble lessons").Fill();
        var view = root.AddLessonView(() => Lesson.OnBlockerClicked(), () => Lesson.OnBlockerClicked(), () => Lesson.ExitTutorial());
        var dark = view.AddCanvas("Dark props");
        var mask = Mask.AddTo(view);
        var prompt = view.AddCanvas("Over the bar").AddPrompt("Prompt").CentredAt(ActionBar.PromptAtTable, ActionBar.Line, Sizes.Prompt.X, Sizes.Prompt.Y);
        var bright = view.AddCanvas("Bright props");
        view.AddWayToTheMenu("LessonMenu");
        var bubble = view.AddSpeechBubble(mask);
        bubble.Buttons.AddFlatPill("Cancel", Term("Generic/No")).Clicked += () => Lesson.OnCancelClicked();
        bubble.Buttons.AddGoldPill("Confirm", Term("Generic/Yes")).Clicked += () => Lesson.OnConfirmClicked();
        // The condition matches what lies two levels under the bright canvas, such as the cards on
        // the stage of Props.Cards.
        bubble.Spares = Spots.Sheets + Spot.Where("Cards", o => o.Parent?.Parent == bright);
        return root.Add(new TutorialManager2 { View = view, Bubble = bubble, Props = (dark, bright), Prompt = prompt, ReadSpeed = ReadSpeed });
    }
}
