/*
 * Builds the view of the setup walk: mask, bubble, the pills that the first stop shows in place of
 * a timed click, and a close button. Their clicks lead to the manager's steps and exits.
 */
namespace Vineyard.Client.Tutorial;

static class SetupWalkLayout
{
    /// <summary>
    /// Looked up at each click, since the handlers are made before AddSetupWalk creates the manager
    /// in its last statement.
    /// </summary>
    static LorvaneSetupTutorialManager Walk => LorvaneSetupTutorialManager.Instance;

    public static LorvaneSetupTutorialManager AddSetupWalk(this IElement layer)
    {
        var root = layer.Object.Add("Setup walk").Fill();
        var view = root.AddLessonView(() => Walk.OnContinueBlockerClicked(), () => Walk.OnContinueBlockerClicked(), () => Walk.Exit());
        var bubble = view.AddSpeechBubble(Mask.AddTo(view));
        bubble.Buttons.AddFlatPill("NotNow", Term("Tutorial/NotNow")).Clicked += () => Walk.Exit();
        bubble.Buttons.AddFlatPill("BaseFirst", Term("Tutorial/BaseFirst")).Clicked += () => Walk.BaseTutorial();
        bubble.Buttons.Add(new KeyboardPanel { First = bubble.Buttons.AddGoldPill("Continue", Term("Tutorial/StartSetup")).OnClick(() => Walk.NextStep()) });
        view.AddRoundButton("Close", "close").CentredAt(-22, 20, Sizes.RoundButton, Sizes.RoundButton, from: 1)
            .WithTooltip(Term("Tutorial/Exit")).Clicked += () => Walk.Exit();
        return root.Add(new LorvaneSetupTutorialManager { View = view, Bubble = bubble });
    }
}
