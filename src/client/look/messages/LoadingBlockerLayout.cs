/*
 * Builds the message box and keeps its sheet as high as its content. AddMessageBox gives the
 * manager one tweener for the whole box and another for the two widths of the sheet. The height of
 * 80 in both of those states is only a start, as FitsMessage replaces it at the end of the frame.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

public static class LoadingBlockerLayout
{
    const float Margin = 28, Top = 24, Pill = 132, PillHeight = 30;

    /// <summary>The box for all messages of the program.</summary>
    public static LoadingBlockerManager AddMessageBox(this IElement parent)
    {
        var root = parent.Object.Add("MessageBox").Fill();
        var veil = root.AddShape("Veil", Palette.Veil).Fill(-20);
        var sheet = root.AddSheet("Sheet");
        var message = sheet.AddText("Message", default, Lettering.Body).Fill(Margin, Top, Margin, 0);
        (message.AlignDown, message.Balanced) = (Align.Start, true);
        var button = sheet.AddGoldPill("Button", Term("Generic/Ok")).At(-Pill / 2, -PillHeight - Top * 0.7f, Pill, PillHeight, from: 0.5f, fromDown: 1);
        sheet.Object.Add(new FitsMessage(message, button.Object));
        return root.Add(new LoadingBlockerManager
        {
            Message = message,
            ActionButton = button,
            ButtonText = button.Object.Find<Text>("Label"),
            Panel = veil.Object,
            Tweener = root.AddRise(),
            BoxTweener = sheet.Object.Add<qvPanelTweener>()
                .State("Large", o => o.Centred(520, 80))
                .State("Small", o => o.Centred(342, 80))
                .BeginAt("Small"),
        });
    }

    /// <summary>Makes the sheet as high as its message and the button, if that is there.</summary>
    sealed class FitsMessage(Text message, SceneObject button) : Component
    {
        protected override void EndOfFrame()
        {
            // Measured anew each time because a timer of the manager can bring the button while
            // the message stands. A message 40 high needs 40 + 48 = 88 alone, and 30 + 12 more,
            // 130, with the button.
            var height = message.Measure(message.Object.Width).Y + 2 * Top + (button.Active ? PillHeight + Top * 0.5f : 0);
            if (Object.Height != height)
                Object.Resize(new(Object.Width, height));
        }
    }
}
