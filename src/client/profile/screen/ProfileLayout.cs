using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Tab = Vineyard.Client.Profile.ProfileManagerBase.Tab;

namespace Vineyard.Client.Profile;

/// <summary>The place "Profile": a sign for each page, the head, and the pages below it.</summary>
public static class ProfileLayout
{
    public const float PageTop = 172, PageHeight = 308, Pitch = 46;
    const float Air = 8, FriendsWidth = 440, SearchWidth = 304, AchievementsWidth = 454;
    const string FriendsFilm = "Tutorial/Controls_Video_URL_0";

    static readonly (Tab Tab, string Name, string Term, string Icon, string Queue)[] NewerPages =
    [
        (Tab.Profile,      "Profile",      "Profile/TabProfile",   "person", ""),
        (Tab.Friends,      "Friends",      "Profile/TabFriends",   "friend", ""),
        (Tab.Ranking,      "Ranking",      "Profile/TabRanking",   "trophy", ""),
        (Tab.Replays,      "Replays",      "Profile/TabReplays",   "play",   ""),
    ],
    OlderPages =
    [
        (Tab.Friends,      "Friends",      "Profile/TabFriends",   "friend", "MenuToProfile"),
        (Tab.Achievements, "Achievements", "Profile/Achievements", "star",   "ProfileToAchievements"),
        (Tab.Profile,      "Statistics",   "Profile/Statistics",   "person", "ProfileToStatistics"),
        (Tab.Ranking,      "Ranking",      "Profile/TabRanking",   "trophy", "ProfileToRanking"),
        (Tab.Replays,      "Replays",      "Profile/TabReplays",   "play",   "ProfileToReplay"),
    ];

    public static ProfileManagerBase AddProfile(this SceneObject place)
    {
        var desk = place.AddDesk();
        var post = desk.AddSignpost(Term("Profile/Title"), "profile");
        var content = desk.Add("Content").Fill();
        var older = OlderLayout.InUse;
        var style = older ? new OlderProfile() : new ProfileStyle();
        var head = content.AddProfileHead(style);
        var paper = desk.Add("Paper").InWideColumn();
        var pages = new List<ProfileManagerBase.Page>();
        var sides = (older ? OlderPages : NewerPages).ToDictionary(page => page.Tab, AddPage);

        var results = AddStrips(sides[Tab.Profile], "Results");
        var top = results.Add("Top").Sized(Signposts.Wide, StatisticsLayout.Height);
        var achievements = (older ? sides[Tab.Achievements] : top).AddAchievements(out var progress)
            .At(older ? (Signposts.Wide - AchievementsWidth) / 2 : Signposts.Wide - AchievementsWidth, 0, AchievementsWidth, StatisticsLayout.Height);
        var half = new Vector2((Signposts.Wide - Signposts.Gap) / 2, StatisticsLayout.Height);
        var statistics = top.AddStatistics(ParameterHolder.Instance.Prefix, progress).At(older ? half.X / 2 : 0, 0, older ? half.X : 290, half.Y);
        var computers = older ? null : results.AddComputerResults();
        var others = results.Add("OtherGames");
        others.Add(new Grid { Columns = 2, CellSize = half, Spacing = Signposts.Gap, FitsHeight = true });

        var people = sides[Tab.Friends];
        var friends = people.AddTitledSheet("List", Term("Profile/TabFriends"), 0, FriendsWidth);
        var search = people.AddPlayerSearch(Signposts.Wide - SearchWidth, SearchWidth);
        friends.AddFlatPill("Find", Term("Profile/SearchTitle"), "search").At(316, 10, 112, Sizes.Button).IconBesideWords().OnClick(search.Show).Hidden(older);
        if (Localization.Optional(FriendsFilm) is var film && VideoPlayerManager.CanShow(film))
            friends.AddRoundButton("Help", "help", flat: true).CentredAt(297, 23.5f, 27, 27).OnClick(() => VideoPlayerManager.Show(film, loop: false));

        var ranking = sides[Tab.Ranking].AddRanking();
        var replays = sides[Tab.Replays];
        return place.Add(new ProfileManagerBase
        {
            Style = style, Pages = pages, Content = content, Head = head, Notice = paper.AddNoticeSheet(),
            GiveUpButton = paper.AddPill("GiveUp", Term("Account/LogOut"), "exit").CentredAt(0, 146, 120, 30, 0.5f, 0.5f).IconBesideWords()
                .OnClick(ProfileManagerBase.LogoutClicked),
            MainStatistics = statistics, OtherStatistics = others, Achievements = achievements, Computers = computers,
            Friends = friends.AddPeople(top: 46), Search = search,
            RequestsNotice = older ? null : friends.AddText("Requests", Term("Profile/FriendRequests"), Lettering.Tab, Palette.FrostDeep)
                .At(82, 14, 198, 20).OneLine(Align.Start),
            Ranking = ranking,
            Replays = new(AddStrips(replays, "List"), replays.AddNoticeSheet()),
        });

        SceneObject AddPage((Tab Tab, string Name, string Term, string Icon, string Queue) entry)
        {
            var page = content.Add(entry.Name + "Page").InWideColumn(PageTop);
            // The queue of the first page is the menu's, and brings in the whole place.
            if (older && pages.Count > 0)
                page.Add(new qvPanelTweener { Fades = true, DontDisableOnHide = true })
                    .State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Enter");
            pages.Add(new(entry.Tab, post.AddSign(entry.Name + "Tab", Term(entry.Term), entry.Icon), page, entry.Queue));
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
        var view = sheet.AddScrollArea("Rows", spacing: 4).Fill(8, top - Space.S, 8, 8).Settles();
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
