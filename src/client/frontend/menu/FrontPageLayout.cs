/*
 * Lays out the front page, whose start button leads to the menu manager's PlayClicked. The name
 * and the fence are separate methods because the intro builds its last picture from them too, with
 * the fence at another height. A small component on the fence's parent rescales the fence whenever
 * the size changes.
 */
namespace Vineyard.Client.Frontend;

static class FrontPageLayout
{
    public static FrontPage AddFrontPage(this SceneObject page)
    {
        page.AddFence(Sizes.MenuBar);
        page.AddLogo();
        page.AddText("Version", Term("App/Version"), Lettering.Note, Palette.TextSoft).At(-212, 8, 200, 14, from: 1).Align = Align.End;
        page.AddLargePill("Start", Term("MainMenu/NewGame"), "summer", 268, 62).CentredAt(0, 18, 268, 62, 0.5f, 0.5f).Clicked += MenuManager.Instance.PlayClicked;
        return page.Add(new FrontPage());
    }

    /// <summary>The game's name with its motto.</summary>
    public static void AddLogo(this IElement parent)
    {
        parent.AddHeadline("Name", Term("App/Title"), 96).CentredAt(0, 82, 700, 130, from: 0.5f);
        parent.AddImage("Ribbon", "scenes/menu-ribbon").CentredAt(0, 165, 248, 34, from: 0.5f).AddText("Motto", Term("App/Motto"), Lettering.Motto).Fill();
    }

    /// <param name="ground">How far above the window's lower edge it stands.</param>
    public static Image AddFence(this IElement parent, float ground)
    {
        var room = parent.Object.Add("Fence").Fill();
        var fence = room.AddImage("Posts", "scenes/menu-fence");
        // Halfway across, so that a scaled fence grows equally to both sides.
        fence.Object.Pivot = new(0.5f, 0);
        room.Add(new ReachesAcross(fence.At(-650, -ground - 79, 1300, 110, from: 0.5f, fromDown: 1).Object));
        return fence;
    }

    // In a very wide window too.
    sealed class ReachesAcross(SceneObject fence) : Component
    {
        /// <summary>
        /// At a width of 1950 the 1300 wide fence gets 1950 / 1300 = 1.5; at 1300 or less it stays
        /// at 1.
        /// </summary>
        protected override void OnSizeChanged() => fence.Scale = Math.Max(1, Object.Width / fence.Width);
    }
}
