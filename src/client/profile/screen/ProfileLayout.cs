using Vineyard.Client.Frontend;

namespace Vineyard.Client.Profile;

/// <summary>The place "Profile": a sign for each page, the head, and the pages below it.</summary>
static class ProfileLayout
{
    public const float PageTop = 172, PageHeight = 308, Pitch = 46;
    const float Air = 8, FriendsWidth = 440, SearchWidth = 304;
    const string FriendsFilm = "Tutorial/Controls_Video_URL_0";

    public static ProfileManagerBase AddProfile(this SceneObject place)
    {
        var desk = place.AddDesk();
        var post = desk.AddSignpost(Term("Profile/Title"), "profile");
        var content = desk.Add("Content").Fill();
        var head = content.AddProfileHead();
        var paper = desk.Add("Paper").InWideColumn();
        var tabs = new List<(Sign, SceneObject)>();

        var results = AddStrips(AddPage("Profile", "person"), "Results");
        var top = results.Add("Top").Sized(Signposts.Wide, StatisticsLayout.Height);
        var achievements = top.AddAchievements(out var progress).At(302, 0, 454, StatisticsLayout.Height);
        var statistics = top.AddStatistics(ParameterHolder.Instance.Prefix, progress).At(0, 0, 290, StatisticsLayout.Height);
        var computers = results.AddComputerResults().Hidden(OlderLayout.InUse);
        var others = results.Add("OtherGames");
        var half = new Vector2((Signposts.Wide - Signposts.Gap) / 2, StatisticsLayout.Height);
        others.Add(new Grid { Columns = 2, CellSize = half, Spacing = Signposts.Gap, FitsHeight = true });

        var people = AddPage("Friends", "friend");
        var friends = people.AddTitledSheet("List", Term("Profile/TabFriends"), 0, FriendsWidth);
        var search = people.AddPlayerSearch(Signposts.Wide - SearchWidth, SearchWidth);
        friends.AddFlatPill("Find", Term("Profile/SearchTitle"), "search").At(316, 10, 112, Sizes.Button).IconBesideWords().OnClick(search.Show)
            .Hidden(OlderLayout.InUse).Object.Add(new ClickSound());
        if (Localization.Translate(FriendsFilm) is { Length: > 0 } film)
            friends.AddRoundButton("Help", "help", flat: true).CentredAt(297, 23.5f, 27, 27).OnClick(() => VideoPlayerManager.Show(film));

        var ranking = AddPage("Ranking", "trophy").AddRanking();
        var replays = AddPage("Replays", "play");
        return place.Add(new ProfileManagerBase
        {
            Tabs = tabs, Content = content, Head = head, Notice = paper.AddNoticeSheet(),
            GiveUpButton = paper.AddPill("GiveUp", Term("Account/LogOut"), "exit").CentredAt(0, 146, 120, 30, 0.5f, 0.5f).IconBesideWords()
                .OnClick(ProfileManagerBase.LogoutClicked),
            MainStatistics = statistics, OtherStatistics = others, Achievements = achievements, Computers = computers,
            Friends = friends.AddPeople(top: 46), Search = search,
            RequestsNotice = friends.AddText("Requests", Term("Profile/FriendRequests"), Lettering.Tab, Palette.FrostDeep)
                .At(82, 14, 198, 20).OneLine(Align.Start),
            Ranking = ranking,
            Replays = new(AddStrips(replays, "List"), replays.AddNoticeSheet()),
        });

        SceneObject AddPage(string name, string icon)
        {
            var page = content.Add(name + "Page").InWideColumn(PageTop);
            tabs.Add((post.AddSign(name + "Tab", Term($"Profile/Tab{name}"), icon), page));
            return page;
        }
    }

    /// <summary>A sheet as high as the page.</summary>
    public static Shape AddTitledSheet(this SceneObject page, string name, Words title, float x, float width)
    {
        var sheet = page.AddSheet(name).Fill(x, 0, Signposts.Wide - x - width, 0);
        sheet.AddHeading(title, width - 84);
        return sheet;
    }

    /// <summary>Rows that scroll on the rest of a sheet.</summary>
    public static NoticedList AddPeople(this Shape sheet, float top)
    {
        var view = sheet.AddScrollArea("Rows", spacing: 4).Fill(8, top - Space.S, 8, 8);
        return new(view.Content, sheet.AddNotice().InMiddleBelow(top));
    }

    /// <summary>Keeps a notice inside a narrow sheet, and clear of its heading.</summary>
    public static Notice InMiddleBelow(this Notice notice, float top)
    {
        notice.Object.Find<Text>("Sentence").At(60, 134, 240, 38);
        return notice.CentredAt(0, top / 2, 360, 236, 0.5f, 0.5f);
    }

    // What lies on the valley itself scrolls under the bar. Shadows have room around it, and the scroll bar stands beside it.
    static SceneObject AddStrips(SceneObject page, string name)
    {
        var view = page.AddScrollArea(name, Strips.Gap).Fill(-Air, -Air, -Air - 10, Sizes.MenuBar - Signposts.Foot);
        view.Content.Get<Stack>()!.Margin = Air;
        return view.Content;
    }
}
