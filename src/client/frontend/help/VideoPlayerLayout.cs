/*
 * Builds the film popup and hands its panel, view and tweener to a VideoPlayerManager, which then
 * sizes, opens and closes it.
 */
namespace Vineyard.Client.Frontend;

public static class VideoPlayerLayout
{
    public static void AddVideoPlayer(this IElement parent)
    {
        var popup = parent.AddPopup("Film", () => VideoPlayerManager.Instance.Hide());
        popup.Object.Find("Blocker")!.Add(new ClickArea(() => VideoPlayerManager.Instance.Hide()));
        // Only a starting size: the manager resizes it to 16:9 before the popup enters.
        var panel = popup.AddSheet("Panel").Centred(100, 100);
        var view = panel.Object.Add("View").Fill(10).Add<FilmView>();
        popup.Object.Add(new VideoPlayerManager { ViewArea = parent.Object, Panel = panel, View = view, Tweener = popup });
        popup.AddCloseButton().Clicked += view.Stop;
    }
}
