using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

/// <summary>What lies over a whole screen until it is closed.</summary>
public static class Popups
{
    /// <summary>A hidden room on a veil, which keeps pointer and keys from all behind it while it has entered.</summary>
    /// <param name="cancel">What Escape does; it closes the room when nothing is given.</param>
    public static qvPanelTweener AddPopup(this IElement parent, string name, Action? cancel = null, Action? submit = null)
    {
        var root = parent.Object.Add(name).Fill().Hidden();
        var backdrop = root.AddBackdrop();
        root.AddShape("Blocker", Color.Clear).Fill();
        var popup = root.Add(new qvPanelTweener { Fades = true }).State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Exit");
        popup.EventsCalledOnTween += state =>
        {
            if (state != "Enter")
                return;
            root.BringToFront();
            backdrop.Retake();
        };
        root.Add(new Modal { IsOpen = () => popup.CurrentTransition == "Enter", Cancel = cancel ?? (() => popup.Exit()), Submit = submit });
        root.Add<KeyboardPanel>();
        return popup;
    }

    /// <summary>The round button at the window's upper right that closes a popup.</summary>
    public static Button AddCloseButton(this qvPanelTweener popup) =>
        popup.AddRoundButton("Close", "close").CentredAt(-22, 20, Sizes.RoundButton, Sizes.RoundButton, from: 1).OnClick(() => popup.Exit());

    /// <summary>A sheet in the middle with a medal on its upper edge and one title. Its gold answer stands at the right.</summary>
    public static Shape AddMedalSheet(this IElement parent, string icon, Words title, float width, float height)
    {
        var sheet = parent.AddSheet("Sheet").CentredAt(0, 4, width, height, 0.5f, 0.5f);
        var medal = sheet.AddShape("Medal", Palette.Paper).Grained().CentredAt(0, 2, 42, 42, from: 0.5f);
        var disc = medal.AddShape("Disc", Palette.Cream).Centred(34, 34);
        medal.Ellipse = disc.Ellipse = true;
        disc.AddIcon("Icon", icon, Palette.ClayDeep).Centred(21, 21);
        sheet.AddText("Title", title, Lettering.Question).CentredAt(0, 37, width - 60, 26, from: 0.5f).Fitted();
        return sheet;
    }
}
