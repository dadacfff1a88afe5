/*
 * Runs the profile, messages, ranked queue, seat cards and statistics panel in the older layout,
 * which the constructor turns on for each test. The tests click through the menus by element path
 * and compare which elements are shown and what they say, while the server's Calls tell which data
 * was asked for. Other players act through their own callers, so a test first brings about a
 * request, a game or a message and then looks at the screen.
 */
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Online;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Online;

namespace Vineyard.Client.Tests.Profile;

public sealed class OlderLayoutTests : ProfileVisit
{
    /// <summary>
    /// The base constructor runs first, so the layout changes on a client that has already signed
    /// in and asked for its friends.
    /// </summary>
    public OlderLayoutTests() => OlderMenus.TurnOn();

    [Fact]
    public void TheProfileHasAStandingSearchAndAnswersARequestOnlyAtWhoAsks()
    {
        var (eve, bob) = (Asking("Eve"), Visit.Join("Bob"));
        var ended = GameWith(bob);
        // Bob gives up so that the game is over and can stand among the replays.
        Visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(ended)));
        Visit.Click("Bar/Profile");
        Look("older-profile");
        Assert.Equal(("Online now", "GameBadge"), (Visit.Read("Head/Seen"), Shown("Content", "GameBadge", "Computers", "Grapes left 0")));
        // This layout shows no table of games against computers, so it must not ask for those
        // figures either.
        Assert.Empty(Visit.Calls("LocalAiStatistics"));
        Assert.Equal("FriendsPage", Shown("Content", "FriendsPage", "Achievements", "Statistics"));
        foreach (var (page, queue) in new[] { ("Achievements", "ProfileToAchievements"), ("Statistics", "ProfileToStatistics") })
        {
            Visit.Click(page + "Tab");
            Look("older-" + page);
            Assert.Equal((page, queue), (Shown("Content", "FriendsPage", "Achievements", "Statistics"), qvTransitionQueueManager.Instance.CurrentState));
        }
        Visit.Click("RankingTab");
        // Nobody has played a ranked game here, and the ten places are still drawn, with X for a
        // name.
        Assert.Equal(Enumerable.Repeat("X", 10), Texts("TopTen", "Name"));
        Visit.Click("ReplaysTab");
        Assert.DoesNotContain("Start", Visit.Read($"Replay {ended}/Start"), StringComparison.Ordinal);

        // Escape only ends the typing. Bob is found without Return or a search button.
        Visit.Click("FriendsTab", "Search/Text").Host.Type("Bob").Type(Key.Escape);
        Visit.Run();
        Look("older-friends");
        Assert.Equal(["Bob"], Texts("FriendsPage/Search", "Name"));
        Assert.Equal(["Eve (Reply needed)"], Texts("FriendsPage/List", "Name"));
        // The list shows Eve's request only as words after her name; Accept appears once her
        // profile is opened.
        Assert.Equal("", Shown("FriendsPage", "Find", "Close", "Requests", "Accept"));
        Visit.Click($"Player {eve.Id}");
        Assert.Equal("FriendsPage Accept", Shown("Content", "FriendsPage", "Accept", "BackToOwn"));
    }

    [Fact]
    public void AnUnreadThreadSaysSoInAWord()
    {
        var bob = Friend("Bob");
        Visit.Await(() => bob.Call<StringSignal>("ChatToUser", new ChatToUserSignal(Visit.Me.Id, new() { Message = "Hello" })));
        Visit.Run(10).Click("Bar/Messages");
        Look("older-messages");
        Assert.Equal("New", Visit.Read($"Thread {bob.Id}/Word"));
        Visit.Click($"Thread {bob.Id}");
        Assert.Equal(("", "Hello"), (Shown($"Thread {bob.Id}", "Unread"), Visit.Read("Thread/Lines/Body")));
    }

    [Fact]
    public void TheRankedQueueAsksInOneSentence()
    {
        Visit.Click("Bar/New game", "Ways/Ranked", "RankedQueue/Plus");
        Look("older-queue");
        Assert.EndsWith("Now: 1", Visit.Read("RankedQueue/Description"), StringComparison.Ordinal);
        Assert.Contains("not waiting", Visit.Read("RankedQueue/FastInfo"), StringComparison.Ordinal);
        Assert.DoesNotContain("not waiting", Visit.Click("RankedQueue/Switch").Read("RankedQueue/FastInfo"), StringComparison.Ordinal);
    }

    [Fact]
    public void EachSeatHasACardThatStaysWithItsPlayer()
    {
        var bob = Visit.Join("Bob");
        Visit.Open(GameWith(bob));
        Visit.Until(() => Visit.Calls("Statistics").Any(call => call.Request<StatisticsSignal>().UserId == bob.Id));      // before any click

        var own = Open(Visit.Me.Id);
        Assert.Equal(("Marta", "Add", null), (Visit.Read(own + "/Name"), Buttons(own), Visit.Offered(own + "/Add")));
        Visit.Click(own + "/Close");
        var other = Open(bob.Id);
        // The open card keeps its Add button after the request, but no longer offers it. Only when
        // the card is opened again does Remove take its place.
        Visit.Click(other + "/Add");
        Look("older-seat");
        Assert.Equal(("Bob", "Add", null), (Visit.Read(other + "/Name"), Buttons(other), Visit.Offered(other + "/Add")));
        Assert.True(Repo.SentFriendRequestTo(bob.Id));
        Visit.Click(other + "/Close");
        Assert.Equal("Remove", Buttons(Open(bob.Id)));

        string Buttons(string card) => Shown(card, "Add", "Remove", "Accept", "Reject");

        string Open(Guid id)
        {
            // Two orders meet here: the screen takes the seat's index among the sorted ids, while
            // the card is named by the index among the keys of Players. Using one for both could
            // open one player's card and read another's.
            MainGameScreenManager.Instance.ShowSmallProfile(GameHolder.Game.PlayerGuidsSorted.IndexOf(id));
            Visit.Run();
            return $"SeatProfile {GameHolder.Game.Players.Keys.ToList().IndexOf(id)}";
        }
    }

    [Fact]
    public void TheStatisticsPanelClearsItsTwoRowsApartAndLeadsBack()
    {
        Visit.Click("Bar/Profile", "StatisticsTab");
        Assert.Equal("0,0,0,0,0,0,0,0", Numbers());
        var panel = (StatisticsComponent)StatisticsComponent.Instance;
        panel.Init(new()
        {
            PlayedMatches = 7, WonMatches = 4, LostMatches = 3, HighestELOScore = 900,
            PlantedWineCards = 21, FilledWineOrders = 12, SummerVisitorsPlayed = 9, WinterVisitorsPlayed = 8,
        });
        Look("older-statistics");
        Assert.Equal("7,4,3,900,21,12,9,8", Numbers());
        // Clear leaves the four match figures blank, and ClearAdditional sets the other four to 0.
        // The leading commas in the expected text are the four blank figures joined.
        panel.Clear();
        Assert.Equal(",,,,21,12,9,8", Numbers());
        panel.ClearAdditional();
        Assert.Equal(",,,,0,0,0,0", Numbers());
        Visit.Click("StatisticsPanel/Close");
        Assert.Equal((false, ProfileManagerBase.Tab.Friends), (panel.Live, ProfileManagerBase.Instance.OpenTab));
        Visit.Click("StatisticsTab");
        Assert.True(panel.Live);

        string Numbers()
        {
            Visit.Run();
            return string.Join(',', Texts("StatisticsPanel", "Count"));
        }
    }

    /// <summary>
    /// At 90 s the player still counts as online, but 299 s, or 4.98 minutes, already reads as 5
    /// min, where LastOnline would still say online. 9000 s is 2.5 h and goes to the even 2. Beyond
    /// the upper limit, which lies between 40000 and 100000 days, the text is empty.
    /// </summary>
    [Fact]
    public void TheTimeSinceAVisitHasItsOwnLimits() => Assert.Equal(["Online now", "5 min ago", "2 h ago", "40000 d ago", ""],
        ((double[])[90, 299, 9000, 40000 * 86400.0, 100000 * 86400.0])
            .Select(seconds => OlderLastOnline.Describe(TimeSpan.FromSeconds(seconds), 2).ToString()));
}
