/*
 * Builds the one toast that NotificationsManager fills anew for each piece of news, and the
 * tweener that brings it in from above the window.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

public static class ToastLayout
{
    const float Width = 300, Height = 44, Top = 12;

    public static NotificationsManager AddToasts(this IElement parent)
    {
        var root = parent.Object.Add("Toasts").Fill();
        var toast = root.AddSheet("Toast").With(sheet => sheet.Radius = Radius.Pill).Hidden();
        var disc = toast.AddDisc("Disc", Palette.Cream).CentredAt(23, 22, 32, 32);
        disc.AddIcon("Icon", "rooster").Centred(24, 24);
        // The text ends at 300 - 30 = 270, just short of the arrow, which spans 274 to 286.
        var text = toast.AddText("Text", default, Lettering.Typed with { LineHeight = 1.22f }).Fill(48, 3, 30, 3).Fitted();
        (text.Align, text.Ellipsis, text.Balanced) = (Align.Start, true, true);
        toast.Object.Add(new ClickArea(() => NotificationsManager.Instance.Clicked()));      // Tab goes on through the page below
        // "Exit" puts the top at -44 - 12 = -56, so the lower edge is 12 above the window. The
        // manager's pause adds Times.Fast for the way in, so keep the time of "Enter" equal to it.
        return root.Add(new NotificationsManager
        {
            NotificationText = text,
            Arrow = toast.AddIcon("Arrow", "arrow-right", Palette.TextSoft).CentredAt(Width - 20, 22, 12, 12).Object,
            Tweener = toast.Object.Add<qvPanelTweener>()
                .State("Enter", o => o.At(-Width / 2, Top, Width, Height, from: 0.5f), Times.Fast)
                .State("Exit", o => o.At(-Width / 2, -Height - Top, Width, Height, from: 0.5f), Times.Fast)
                .BeginAt("Exit"),
        });
    }
}
