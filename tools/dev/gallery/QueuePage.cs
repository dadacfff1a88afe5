/*
 * Shows the ranked queue, a toast and the rows of a rules form with nothing behind them. The queue
 * is made as in the game and then stripped of what would take over the whole gallery.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Online;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>The panel of the ranked queue, a toast, and each kind of row of a form of rules. There is no server behind them.</summary>
static class QueuePage
{
    public static void Build(SceneObject page)
    {
        page.AddShape("Ground", Palette.Veil).Fill();
        var popup = page.Add("Queue").At(40, 0, 440, Gallery.PageHeight).AddRankedQueue().Object;
        // The modal part and the backdrop go, so that the panel stands on the page as an ordinary
        // element. Both must exist, or this fails at once.
        popup.Get<Modal>()!.Destroy();
        popup.Find("Backdrop")!.Destroy();
        // Nobody opens the panel here, so it is sent to its "Enter" state directly.
        popup.Get<qvPanelTweener>()!.GoToTransition("Enter");
        popup.Find<Button>("Search").Enabled = false;

        page.Add("News").At(520, 36, 400, 70).AddToasts().NewNotification(Term("Notifications/NewGameStarted"), () => { });
        var form = page.AddSheet("Rules").At(520, 124, 400, 200).AddColumn("Rows").Fill(22, 18, 22, 18).With(rows => rows.Stretches = true);
        form.AddSettingsLabel("Label", Literal("A heading"), info: () => { });
        form.AddSettingsToggle("Toggle", "map", Literal("A switch"), on: true, _ => { });
        form.AddSettingsDropdown("List", Literal("A list"), [Literal("One"), Literal("Two")], 0, _ => { });
        // Declared first because the handler refers to the button that the call is still creating;
        // it is set by the time of a press.
        GameSettingsButton? button = null;
        button = form.AddSettingsButton("Button", Literal("A button, for one press"), () => button!.Interactable = false);
    }
}
