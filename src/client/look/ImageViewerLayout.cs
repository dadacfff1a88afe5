/*
 * Puts together the popup for large pictures: a veil, a sheet with the picture and three round
 * buttons, under one root that also carries the tweener and the returned manager.
 */
using Vineyard.Client.Toolkit;

namespace Vineyard.Client.Look;

public static class ImageViewerLayout
{
    /// <summary>The popup that shows pictures large, one by one.</summary>
    public static ImageViewerManager AddImageViewer(this IElement parent)
    {
        var root = parent.Object.Add("ImageViewer").Fill();
        // Reaches 20 units past the root, more than the 12 by which AddRise shifts it, so no bare
        // edge shows during the movement.
        root.AddShape("Veil", Palette.Veil).Fill(-20);
        var panel = root.AddSheet("Panel").Centred(100, 100);
        var viewer = new ImageViewerManager
        {
            ViewArea = parent.Object,
            Panel = panel.Object,
            Image = panel.AddImage("Image").Fill(10),
            PreviousButton = root.AddRoundButton("Previous", "arrow-left").CentredAt(20, 0, Sizes.RoundButton, Sizes.RoundButton, fromDown: 0.5f),
            NextButton = root.AddRoundButton("Next", "arrow-right").CentredAt(-20, 0, Sizes.RoundButton, Sizes.RoundButton, from: 1, fromDown: 0.5f),
            Tweener = root.AddRise(),
        };
        // Made after the manager, because its click calls the manager's Hide.
        root.AddRoundButton("Close", "close").CentredAt(-20, 20, Sizes.RoundButton, Sizes.RoundButton, from: 1).OnClick(viewer.Hide);
        return root.Add(viewer);
    }
}
