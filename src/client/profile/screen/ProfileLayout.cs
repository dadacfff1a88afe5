/*
 * Builds the whole place: signpost, head, four pages and the notice, and joins them in one
 * ProfileManagerBase. AddProfile creates a sign and a page for each entry of Signs, fills the
 * pages by their index, and passes every part to the manager, which loads the data later. Head and
 * pages lie under Content, the notice and the way out under a separate paper, so the manager can
 * hide the first and still show the second. The remaining methods are building blocks for sheets,
 * lists and scrolling pages.
 */
using Vineyard.Client.Frontend;
using Tab = Vineyard.Client.Profile.ProfileManagerBase.Tab;

namespace Vineyard.Client.Profile;

/// <summary>The place "Profile": a sign for each page, the head, and the pages below it.</summary>
public static class ProfileLayout
{
    public const float PageTop = 172, PageHeight = 308, Pitch = 46;
    const float Air = 8, FriendsWidth = 440, SearchWidth = 304, AchievementsWidth = 454;
    const string FriendsFilm = "Tutorial/Controls_Video_URL_0";

    /// <summary>
    /// The order counts twice: it is the order of the signs, and AddProfile takes pages by index, 0
    /// for results, 1 for friends, 2 for ranking and 3 for replays. A new entry in between would
    /// shift the contents to the wrong pages.
    /// </summary>
    static readonly (Tab Tab, string Term, string Icon)[] Signs =
    [
        (Tab.Profile, "Profile/TabProfile", "person"),
        (Tab.Friends, "Profile/TabFriends", "friend"),
        (Tab.Ranking, "Profile/TabRanking", "trophy"),
        (Tab.Replays, "Profile/TabReplays", "play"),
    ];

    public static ProfileManagerBase AddProfile(this SceneObject place)
    {
        var desk = place.AddDesk();
        var post = desk.AddSignpost(Term("Profile/Title"), "profile");
        var content = desk.Add("Content").Fill();
        var head = content.AddProfileHead();
        var paper = desk.Add("Paper").InWideColumn();
        var pages = Array.ConvertAll(Signs, sign =>
            new ProfileManagerBase.Page(sign.Tab, post.AddSign(sign.Tab + "Tab", Term(sign.Term), sign.Icon), content.AddPage($"{sign.Tab}")));

        var results = pages[0].Content.AddStrips("Results");
        var top = results.Add("Top").Sized(Signposts.Wide, StatisticsLayout.Height);
        // The achievements stand at the right but are built first, because the statistics need the
        // progress they give out.
        var achievements = top.AddAchievements(out var progress)
            .At(Signposts.Wide - AchievementsWidth, 0, AchievementsWidth, StatisticsLayout.Height);
        var statistics = top.AddStatistics(ParameterHolder.Instance.Prefix, progress).At(0, 0, 290, StatisticsLayout.Height);
        var computers = results.AddComputerResults();

        var people = pages[1].Content;
        var friends = people.AddTitledSheet("List", Term("Profile/TabFriends"), 0, FriendsWidth);
        var search = people.AddPlayerSearch(Signposts.Wide - SearchWidth, SearchWidth);
        friends.AddFlatPill("Find", Term("Profile/SearchTitle"), "search").At(316, 10, 112, Sizes.Button).IconBesideWords().OnClick(search.Show);
        // The pattern with var matches whatever comes and only names the value, so CanShow alone
        // decides whether there is a help button.
        if (Localization.Optional(FriendsFilm) is var film && VideoPlayerManager.CanShow(film))
            friends.AddRoundButton("Help", "help", flat: true).CentredAt(297, 23.5f, 27, 27).OnClick(() => VideoPlayerManager.Show(film, loop: false));

        var replays = pages[3].Content;
        return place.Add(new ProfileManagerBase
        {
            Pages = pages, Content = content, Head = head, Notice = paper.AddNoticeSheet(),
            GiveUpButton = paper.AddGiveUp(),
            MainStatistics = statistics, OtherStatistics = results.AddOtherGames(), Achievements = achievements, Computers = computers,
            Friends = friends.AddPeople(top: 46), Search = search,
            RequestsNotice = friends.AddText("Requests", Term("Profile/FriendRequests"), Lettering.Tab, Palette.FrostDeep)
                .At(88, 14, 192, 20).OneLine(Align.Start),
            Ranking = pages[2].Content.AddRanking(),
            Replays = new(replays.AddStrips("List"), replays.AddNoticeSheet()),
        });
    }

    internal static SceneObject AddPage(this SceneObject content, string name) => content.Add(name + "Page").InWideColumn(PageTop);

    internal static Button AddGiveUp(this SceneObject paper) => paper.AddPill("GiveUp", Term("Account/LogOut"), "exit")
        .CentredAt(0, 146, 120, 30, 0.5f, 0.5f).IconBesideWords().OnClick(ProfileManagerBase.LogoutClicked);

    /// <summary>
    /// It starts without sheets. ProfileManagerBase adds one for each other game, and two of them
    /// with one gap between fill the width exactly.
    /// </summary>
    internal static SceneObject AddOtherGames(this SceneObject results)
    {
        var others = results.Add("OtherGames");
        others.Add(new Grid
        {
            Columns = 2, CellSize = new((Signposts.Wide - Signposts.Gap) / 2, StatisticsLayout.Height), Spacing = Signposts.Gap, FitsHeight = true,
        });
        return others;
    }

    /// <summary>A sheet as high as the page.</summary>
    public static Shape AddTitledSheet(this SceneObject page, string name, Words title, float x, float width)
    {
        // The third number is the room left free on the right: a sheet at 0 with a width of 440
        // leaves Signposts.Wide - 440.
        var sheet = page.AddSheet(name).Fill(x, 0, Signposts.Wide - x - width, 0);
        sheet.AddHeading(title, width - 84);
        return sheet;
    }

    /// <summary>Rows that scroll on the rest of a sheet.</summary>
    public static NoticedList AddPeople(this Shape sheet, float top)
    {
        var view = sheet.AddScrollArea("Rows", spacing: 4).Fill(8, top - Space.S, 8, 8).Settles();
        return new(view.Content, sheet.AddNotice().InMiddleBelow(top));
    }

    /// <summary>Keeps a notice inside a narrow sheet, and clear of its heading.</summary>
    public static Notice InMiddleBelow(this Notice notice, float top)
    {
        // The sentence gets 240 of the notice's 360, with 60 left on both sides. Moving the centre
        // down by half of top puts the notice in the middle of what remains under the heading: 23
        // lower for a top of 46.
        notice.Object.Find<Text>("Sentence").At(60, 134, 240, 38);
        return notice.CentredAt(0, top / 2, 360, 236, 0.5f, 0.5f);
    }

    // What lies on the valley itself scrolls under the bar. Shadows have room around it, and the scroll bar stands beside it.
    internal static SceneObject AddStrips(this SceneObject page, string name)
    {
        // The view reaches 8 beyond the page at the left and top, and 18 at the right, where 10
        // are for the scroll bar. The margin of 8 on the content takes the strips back to the
        // page's own edge, so the two values must stay equal.
        var view = page.AddScrollArea(name, Strips.Gap).Fill(-Air, -Air, -Air - 10, Sizes.MenuBar - Signposts.Foot);
        view.Content.Get<Stack>()!.Margin = Air;
        return view.Content;
    }
}
