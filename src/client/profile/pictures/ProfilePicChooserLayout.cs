/*
 * Lays out the popup for choosing a profile picture and, for each picture, a round cell.
 * AddPictureChooser runs once and hands the grid and its notice to ProfilePicChooserManager, which
 * calls AddPictureCell whenever it fills the grid.
 */
namespace Vineyard.Client.Profile;

/// <summary>A panel with round pictures, of which the player's own has a gold ring and a tick.</summary>
static class ProfilePicChooserLayout
{
    const float Width = 396, Height = 400, Size = 78;

    public static ProfilePicChooserManager AddPictureChooser(this IElement parent)
    {
        var popup = parent.AddPopup("PictureChooser", ProfileManagerBase.HideProfilePicPicker);
        var sheet = popup.AddMedalSheet("person", Term("Profile/ChoosePicture"), Width, Height);
        var grid = sheet.AddScrollArea("Pictures").Fill(14, 53, 4, 54).Content.Add("Grid");
        // Four cells need 4 * 78 + 3 * 12 + 2 * 6 = 360, and the scroll area has 396 - 14 - 4 =
        // 378. A larger cell or another number of columns has to keep within that.
        grid.Add(new Grid { Columns = ProfilePicChooserManager.Columns, CellSize = new(Size), Spacings = new(12, 16), Margin = 6, FitsHeight = true });
        var notice = sheet.AddNotice();
        sheet.AddFlatPill("Cancel", Term("Generic/Cancel")).CentredAt(Width / 2, 367, 132, 30).OnClick(ProfileManagerBase.HideProfilePicPicker);
        return popup.Object.Add(new ProfilePicChooserManager { Tweener = popup, Pictures = new(grid, notice) });
    }

    /// <summary>
    /// The manager collects the returned buttons to set the focus and the arrow keys.
    /// </summary>
    public static Button AddPictureCell(this IElement grid, ProfilePic choice, bool current)
    {
        var cell = grid.AddShape(choice.Key, Color.Clear).With(place => place.Radius = Radius.Pill);
        // The disc is 4 larger on each side and comes before the picture, which covers all but its
        // rim.
        if (current)
            cell.AddDisc("Chosen", Palette.Gold).Fill(-4).With(ring => ring.Shadows = Shadows.GlowChosen);
        cell.AddAvatar("Avatar", choice.Picture).Fill();
        var button = cell.Pressable(growth: 0.05f).OnClick(() => ProfileManagerBase.Instance.ImageChosen(choice.Key));
        if (current)
            cell.AddTick(15).AtCorner(8);
        return button;
    }
}
