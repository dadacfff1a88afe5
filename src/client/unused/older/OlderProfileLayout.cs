/*
 * Builds a profile screen: a signpost of five tabs, a head with some of its parts switched off,
 * and one page for each tab. AddTo makes tabs and pages from Signs, fills the pages by index, and
 * at the end hands the pieces to one OlderProfile component. AddOlderFriend and ShowPlayed work at
 * another time: they turn a friend's data into a row and a badge.
 */
using korvo.BaseLogic;
using Tab = Vineyard.Client.Profile.ProfileManagerBase.Tab;

namespace Vineyard.Client.Profile;

/// <summary>Today's head without its trimmings, and five pages below it.</summary>
static class OlderProfileLayout
{
    const float FriendsWidth = 440, SearchWidth = 304, ResultsWidth = 436, AchievementsWidth = 454;

    /// <summary>
    /// The order is fixed, because AddTo takes pages by index: 0 friends, 1 achievements, 2
    /// statistics, 3 ranking, 4 replays. Each Tab may stand here only once, since ToDictionary
    /// throws on a second equal key.
    /// </summary>
    static readonly (Tab Tab, string Name, string Term, string Icon, string Queue)[] Signs =
    [
        (Tab.Friends,           "Friends",      "Profile/TabFriends",   "friend", "ProfileToFriends"),
        (OlderProfile.Achieved, "Achievements", "Profile/Achievements", "star",   "ProfileToAchievements"),
        (Tab.Profile,           "Statistics",   "Profile/Statistics",   "person", "ProfileToStatistics"),
        (Tab.Ranking,           "Ranking",      "Profile/TabRanking",   "trophy", "ProfileToRanking"),
        (Tab.Replays,           "Replays",      "Profile/TabReplays",   "play",   "ProfileToReplay"),
    ];

    public static void AddTo(SceneObject place)
    {
        var desk = place.AddDesk();
        var post = desk.AddSignpost(Term("Profile/Title"), "profile");
        var content = desk.Add("Content").Fill();
        var head = content.AddProfileHead();
        // Only the first word of a name counts, so "Badge" and "Badge 2" would both be hidden.
        foreach (var trimming in head.Object.Children.Where(part => part.Name.Split(' ')[0] is "Frame" or "Left" or "Right" or "Badge" or "Corner" or "Grapes"))
            trimming.Active = false;
        head.Object.Find("Rating")!.Active = false;
        var paper = desk.Add("Paper").InWideColumn();
        var pages = Array.ConvertAll(Signs, sign =>
            new ProfileManagerBase.Page(sign.Tab, post.AddSign(sign.Name + "Tab", Term(sign.Term), sign.Icon), AddPage(sign.Name)));
        var (people, results, replays) = (pages[0].Content, pages[2].Content.AddStrips("Results"), pages[4].Content);

        var friends = people.AddTitledSheet("List", Term("Profile/TabFriends"), 0, FriendsWidth);
        // Starting at Wide less its own width, the sheet ends flush with the right edge, opposite
        // the friends at 0.
        var search = people.AddTitledSheet("Search", Term("Profile/SearchTitle"), Signposts.Wide - SearchWidth, SearchWidth)
            .AddSearch(SearchWidth, tweener: null, out var field);
        // The keys pass through the empty field on their way, and that ends a typing too.
        field.Ended += text =>
        {
            if (text != "")
                search.Search();
        };

        // Has to come before the statistics, which take the progress that is handed out here. Half
        // of the leftover width on each side centres the page.
        var achievements = pages[1].Content.AddAchievements(out var progress)
            .At((Signposts.Wide - AchievementsWidth) / 2, 0, AchievementsWidth, StatisticsLayout.Height);
        achievements.TellsColours = true;
        var statistics = results.Add("Game").Sized(Signposts.Wide, StatisticsLayout.Height).AddStatistics(ParameterHolder.Instance.Prefix, progress)
            .CentredAt(0, StatisticsLayout.Height / 2, ResultsWidth, StatisticsLayout.Height, from: 0.5f);
        var counters = results.Add("Counters").Sized(Signposts.Wide, StatisticsPanelLayout.Height).AddStatisticsPanel();

        // What only today's profile shows.
        var unseen = content.Add("Unseen").Hidden();
        // The computer results and the requests text go under the hidden "Unseen" object, so the
        // component gets them although this layout gives them no place.
        place.Add(new OlderProfile
        {
            Queues = Signs.ToDictionary(sign => sign.Tab, sign => sign.Queue), Pages = pages, Content = content, Head = head,
            GameBadge = head.AddOwnBadge().CentredAt(Signposts.Left + Signposts.Wide / 2 - 48, 104, 26, 26),
            Notice = paper.AddNoticeSheet(), GiveUpButton = paper.AddGiveUp(),
            MainStatistics = statistics, OtherStatistics = results.AddOtherGames(), Counters = counters,
            Achievements = achievements, Computers = unseen.AddComputerResults(),
            Friends = friends.AddPeople(top: 46), Search = search, RequestsNotice = unseen.AddText("Requests", default, Lettering.Tab),
            Ranking = pages[3].Content.AddRanking(),
            Replays = new(replays.AddStrips("List"), replays.AddNoticeSheet()),
        });

        SceneObject AddPage(string name)
        {
            var page = content.AddPage(name);
            // Both states carry empty actions. "Enter" must keep its name, because EnterBy in
            // OlderTransitions queues a page by it.
            page.Add(new qvPanelTweener { Fades = true })
                .State("Enter", _ => { }, Times.Fast).State("Exit", _ => { }, Times.Fast).BeginAt("Enter");
            return page;
        }
    }

    public static void AddOlderFriend(this SceneObject list, FriendInfo friend)
    {
        var row = list.AddRow(friend.korvoAccountID, friend.DisplayName, friend.ProfilePicUrl, withNote: true, out var details, out var name);
        // If only the player's own consent is missing, the name reads "(Reply needed)". If the
        // other's is missing it reads "(Pending Reply)", also when neither has accepted.
        if (!friend.AcceptedOther || !friend.AcceptedSelf)
            name.Words += Literal(" (") + (friend.AcceptedOther ? Term("Reply needed") : Term("Pending Reply")) + Literal(")");
        ProfileSmallButton.AddSeen(details, friend.GamesInfo).ShowOlder(LastOnline.Since(friend.GamesInfo));
        // A friend without any games gets no badge at all, while one who has only other games gets
        // a grey one.
        if (friend.GamesInfo.Games.Count > 0)
            details.AddOwnBadge().CentredAt(-21, row.Object.Height / 2, 20, 20, from: 1).ShowPlayed(friend.GamesInfo);
    }

    static Image AddOwnBadge(this IElement parent) => parent.AddImage("GameBadge", "app");

    public static void ShowPlayed(this Image badge, GamesInfo info) => badge.Grey = !info.Games.Contains(ParameterHolder.Instance.Prefix);
}
