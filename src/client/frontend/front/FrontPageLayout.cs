using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The valley with the game's name, the two ways into a game, and the roosters of the last one on the fence.</summary>
public static class FrontPageLayout
{
    static readonly int[] RoosterPosts = [1, 7, 0, 8, 2, 6];

    public static void AddFrontPage(this SceneObject page)
    {
        var fence = page.AddFence(Sizes.MenuBar);
        List<SceneObject> roosters = [.. RoosterPosts.Select((post, seat) => AddRooster(fence, seat, post))];
        page.AddLogo();
        page.AddText("Version", Term("App/Version"), Lettering.Note, Palette.TextSoft).At(-212, 8, 200, 14, from: 1).Align = Align.End;
        page.AddLargePill("Start", Term("MainMenu/NewGame"), "summer", 268, 62).CentredAt(0, 18, 268, 62, 0.5f, 0.5f).Clicked +=
            MenuManager.Instance.PlayClicked;
        page.AddContinue(roosters).CentredAt(0, 86, 238, 46, 0.5f, 0.5f);
        page.AddRoundButton("Help", "help").CentredAt(26, 26, Sizes.RoundButton, Sizes.RoundButton).WithTooltip(Term("Controls/Title")).Clicked +=
            TutorialMenuManager2.OpenControls;
    }

    /// <summary>The way back into the last game.</summary>
    /// <param name="gold">It is the one step forward. On the front page that is a new game.</param>
    public static Button AddContinue(this SceneObject page, IReadOnlyList<SceneObject> roosters, bool gold = false)
    {
        var (width, height, foot) = gold ? (300, 52, 18) : (238, 46, 14);
        var button = page.AddLargePill("Continue", Term("MainMenu/Continue"), null, width, height, gold).Hidden();
        var content = button.Object.Find<Text>("Label").Fill(28, 0, 0, foot).Object.Parent!;
        content.AddIcon("Icon", "rooster").CentredAt(29, 0, 26, 26, fromDown: 0.5f);
        var info = content.AddText("Info", default, Lettering.Remark, gold ? Palette.Text : Palette.TextSoft).Fill(28, height - 26, 0, 2).OneLine();
        page.Add(new ContinueButton { Button = button, Roosters = roosters, Info = info });
        return button;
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
        fence.Object.Pivot = new(0.5f, 0);
        room.Add(new ReachesAcross(fence.At(-650, -ground - 79, 1300, 110, from: 0.5f, fromDown: 1).Object));
        return fence;
    }

    static SceneObject AddRooster(Image fence, int seat, int post)
    {
        var rooster = fence.AddImage($"Rooster {seat + 1}", "players/rooster", PlayerColour.Of(seat).Slots).CentredAt(195.1f + post * 114, -17, 45, 45)
            .Hidden().Object;
        if (post > 4)
            rooster.LocalScale = new(-1, 1, 1);
        return rooster;
    }

    // In a very wide window too.
    sealed class ReachesAcross(SceneObject fence) : Component
    {
        protected override void OnSizeChanged() => fence.Scale = Math.Max(1, Object.Width / fence.Width);
    }
}
