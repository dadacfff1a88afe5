/*
 * Takes the profile screen through its pages and actions: results, ranking, friends, search,
 * renaming, pictures, deleting the account, and the badge and toast of a friend request. Most
 * tests prepare other players with the helpers of ProfileVisit, open Bar/Profile, click by element
 * path and read the screen back through Name, Buttons and Texts. Server.Before makes a call fail
 * and Server.Instead replaces its reply, so a test must reset them before it wants the real
 * answer. ProfileFigureTests checks the calculations behind the screen without signing in.
 */
using korvo.BaseLogic.korvoMessaging.MatchMaking;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Identity;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;
using Vineyard.Client.Tests.Online;

namespace Vineyard.Client.Tests.Profile;

public sealed class ProfileTests : ProfileVisit
{
    static ProfileManagerBase Screen => ProfileManagerBase.Instance;

    string Name => Visit.Read("Head/Name/Shown");
    int Badge => Visit.Host.Find("Bar/Profile").Get<Tab>()!.News;
    /// <summary>
    /// The names come in the order of this list, not in that of the screen, so expected strings
    /// must follow it.
    /// </summary>
    string Buttons => Shown("Head", "ChangePicture", "Pencil", "Account", "LogOut", "BackToOwn", "Add", "Remove", "Accept", "Reject");

    [Fact]
    public void TheOwnProfileShowsResultsAndEachSignLoadsItsPage()
    {
        Visit.Await(async () =>
        {
            await Visit.Me.Connect();
            // Games 0 to 2 are won, so the cell for level 1 and two opponents reads 3 of 7. That
            // is 42.86 percent, shown as 42: the share is cut, not rounded.
            for (var game = 0; game < 7; game++)
                await Visit.Me.Call("InsertLocalAiStatistics",
                    new InsertLocalAiStatisticsSignal { AiLevel = 1, AiCount = 2, Won = game < 3, Score = 17 + game });
        });
        var bob = Visit.Join("Bob");
        var ended = GameWith(bob);
        // Bob gives up, which makes Marta the winner: hence the one casual win and the first
        // achievement below.
        Visit.Await(() => bob.Call("SurrenderGame", new GuidSignal(ended)));
        Visit.Click("Bar/Profile");
        Look("profile");

        Assert.Equal(("Marta", "Marta", "ChangePicture Pencil Account LogOut"), (Name, Preferences.ProfileName.Value, Buttons));
        Assert.Equal(("1", "0", $"1/{GameParameterHolder.Instance.Achievements.Count}"), (Visit.Read("CasualWon"), Visit.Read("RankedPlayed"), Visit.Read("Achievements/Progress")));
        Assert.Equal([false, true], ((string[])["Noob/Picture", "Champion/Picture"]).Select(name => Visit.Host.Find(name).Get<Image>()!.Grey));
        Assert.Equal("Column 1 Column 5", Shown("Computers", "Column 1", "Column 5", "Column 6"));
        Assert.Equal(("Won 3 of 7", "42 %", "-"), (Visit.Read("Cell 1 2/Won"), Visit.Read("Cell 1 2/Share"), Visit.Read("Cell 1 1/None")));

        // Profile comes last on purpose: it was the first page shown, and going back to it has to
        // ask for the statistics again.
        foreach (var (page, method) in ((string, string)[])[("Ranking", "Ranking"), ("Replays", "Replays"), ("Friends", ""), ("Profile", "Statistics")])
        {
            Visit.Server.Calls.Clear();
            Visit.Click(page + "Tab");
            Look("own-" + page);
            Assert.Equal(page + "Page", Shown("Content", "ProfilePage", "FriendsPage", "RankingPage", "ReplaysPage"));
            Assert.Equal(method == "" ? 0 : 1, Visit.Calls(method).Count());
        }
    }

    [Fact]
    public void TheRankingMarksTheShownPlayerAndLeadsToTheOthers()
    {
        var rivals = ((string[])["Ottavia", "Nadia", "Renzo", "Greta"]).Select(Visit.Join).ToList();
        // Ottavia plays each of the other three in turn and wins each time, which puts her at the
        // top of the ranking.
        foreach (var loser in rivals[1..])
        {
            Visit.Await(async () =>
            {
                foreach (var player in (Dev.Caller[])[rivals[0], loser])
                    await player.Call("JoinQueue", new JoinQueueSignal { GameRequestCount = 1 });
                // The loser is new in each round, so the first start message in her pushes belongs
                // to this game. Ottavia's pushes would still hold the earlier ones.
                var found = await loser.Pushes.ReadAllAsync().OfType<StartGameStreamMessage>().FirstAsync();
                await OnlineSteps.PlayAYear(found.GameId, rivals[0], loser);
                await loser.Call("SurrenderGame", new GuidSignal(found.GameId));
            });
        }
        Visit.Click("Bar/Profile", "RankingTab");
        // Marta has no ranked game, so there is no place around which to list neighbours.
        Assert.Equal(("Ottavia", 0), (Texts("TopTen", "Name")[0], Texts("Around", "Name").Count));

        Visit.Click("TopTen/Place 1", "RankingTab");
        Look("ranking");
        Assert.Equal(("Ottavia", "BackToOwn Add", "Around Ottavia"), (Name, Buttons, Visit.Read("Around/Title")));
        Assert.Equal("Rating: " + Visit.Read("TopTen/Place 1/Rating"), Visit.Read("Head/Rating"));
        // Ottavia's row is marked in both lists, the top ten and the places around her, so the
        // same row name comes twice.
        Assert.Equal(["Place 1", "Place 1"], Visit.Host.Find("RankingPage").AllBelow<Shape>().Where(row => row.Fill.Equals((Fill)Palette.ToneSelf))
            .Select(row => row.Object.Name));
    }

    [Fact]
    public void OtherGamesOfTheMakerGetASheetEachOnce()
    {
        Visit.Click("Bar/Profile");
        var account = Visit.Await(Repo.Profile(Visit.Me.Id));
        foreach (var game in (string[])["yul", "rum", "tek"])
            account.GamesInfo.SetLastOnline(game);
        Screen.Init(account, true, true, false, ProfileManagerBase.Tab.Profile);
        // Leaving the page and coming back draws it a second time, which would show any sheet that
        // is added again instead of replaced.
        Visit.Run().Click("FriendsTab", "ProfileTab").Host.Point("Computers").Wheel(20);
        Look("other-games");
        // Three games were set above, but yul gets no sheet.
        Assert.Equal(["rum", "tek"], Texts("OtherGames", "Title"));
        Assert.Equal(["0/0", "0/0"], Texts("OtherGames", "Progress"));
    }

    [Fact]
    public void FriendsAreSortedAndEachKindOfPlayerHasHisButtons()
    {
        // The name holds a markup tag. It has to be shown letter by letter, be found by a search
        // for "size", and fit into its row without being shortened.
        const string loud = "<size=500%>Xaver Sommern";
        // Bert becomes a friend before Anna, so the expected order can't come from the time of
        // joining. Zed stands first because he waits for an answer, though his name is last.
        var (bert, anna, zed, stranger) = (Friend("Bert"), Friend("Anna"), Asking("Zed"), Visit.Join(loud));
        Visit.Join("Annabel");
        Visit.Click("Bar/Profile", "FriendsTab");
        Assert.Equal(["Zed", "Anna", "Bert"], Texts("FriendsPage/List", "Name"));
        Assert.Equal("Requests", Shown("FriendsPage", "Requests"));

        Visit.Click($"Player {zed.Id}/Name");
        Assert.Equal(("Zed", "BackToOwn Accept Reject", "Online now"), (Name, Buttons, Visit.Read("Head/Seen")));
        Look("request");
        Visit.Click("BackToOwn", "FriendsTab", $"Player {bert.Id}");
        Assert.Equal(("Bert", "BackToOwn Remove"), (Name, Buttons));
        Visit.Click("Head/Remove", "YesNoPanel/No");
        Assert.True(Repo.IsFriend(bert.Id));
        Visit.Click("Head/Remove", "YesNoPanel/Yes", "FriendsTab", "Find").Host.Type("size").Type(Key.Return);
        Visit.Click($"Search/Player {stranger.Id}");
        Assert.Equal((loud, "BackToOwn Add"), (Name, Buttons));

        Visit.Click("Head/Add", "YesNoPanel/Yes", "FriendsTab", "Find").Host.Type("Ann").Type(Key.Return);
        // Once the request is sent, the FriendsTab click leads to Marta's own page, no longer to
        // the stranger's.
        Assert.Equal("Marta", Name);
        Visit.Until(() => Texts("FriendsPage/Search", "Name") is ["Annabel", "Anna"]);
        Look("friends");
        Visit.Click($"Player {zed.Id}/Accept");
        // Bert was removed above and is gone. The stranger is listed before answering, with a note
        // that says so.
        Assert.Equal([loud, "Anna", "Zed"], Texts("FriendsPage/List", "Name"));
        Assert.Equal(["(no answer yet)"], Texts("FriendsPage/List", "State"));
        Assert.DoesNotContain(Visit.Host.Find("FriendsPage/List").AllBelow<Text>(), text => text.IsShortened);

        // Anna ends the friendship from her side, so the open list has to shrink by the push
        // alone, without a click.
        Visit.Await(() => anna.Call("RemoveFriend", new GuidSignal(Visit.Me.Id)));
        Visit.Until(() => Texts("FriendsPage/List", "Name").Count == 2);
    }

    [Fact]
    public void TheRepliesForAnEarlierPlayerAndAnEarlierSearchAreDropped()
    {
        var (anna, bert) = (Friend("Anna"), Visit.Join("Bert"));
        Visit.Click("Bar/Profile");
        // Both accounts are loaded beforehand so that the two Init calls follow each other at
        // once, and the friends asked for Anna are still on their way when Bert is shown.
        var (first, second) = (Visit.Await(Repo.Profile(anna.Id)), Visit.Await(Repo.Profile(bert.Id)));
        Screen.Init(first, false, false, false, ProfileManagerBase.Tab.Friends);
        Screen.Init(second, false, true, false, ProfileManagerBase.Tab.Friends);
        Visit.Until(() =>
        {
            // Checked on each pass of the wait, not just at its end, so that names which appear
            // only for a moment fail the test too.
            Assert.Empty(Texts("FriendsPage/List", "Name"));        // Marta is Anna's friend, not Bert's
            return Net.CoreHub.OpenCalls == 0;
        });

        Visit.Click("Find").Host.Type("An").Type(Key.Return);
        Dismiss("Please type at least 3 letters.");
        Assert.Empty(Visit.Calls("SearchForUsersWithDisplayName"));
        // Both searches start before the client runs again, so the reply for Anna belongs to a
        // search that has been replaced. Three blanks satisfy the minimum of three characters and
        // do go out, unlike "An" above.
        foreach (var text in (string[])["Anna", "   "])
        {
            Visit.Host.Find("Search/Text").Get<InputField>()!.Content = text;
            PlayerSearchManager.Instance.Search();
        }
        Visit.Until(() =>
        {
            Assert.Empty(Texts("FriendsPage/Search", "Name"));
            return Net.CoreHub.OpenCalls == 0;
        });
        Assert.Equal(["   ", "Anna"], Visit.Calls("SearchForUsersWithDisplayName").Select(call => call.Request<StringSignal>().String).Order());
    }

    [Fact]
    public void ANameAndAPictureChangeOnlyWhenTheServerAgrees()
    {
        Visit.Join("Bob");
        Visit.Click("Bar/Profile");
        var picture = Preferences.ProfileImage.Value;
        Rename("Bob");
        Assert.Equal("Marta", Name);
        Dismiss("Somebody has this name already.");
        // Escape drops the typed name without a call, so the count stays at the one for Bob, and
        // it must not close the profile as well.
        Visit.Click("Head/Name").Host.Type("xyz").Type(Key.Escape);
        Assert.Equal(("Marta", 1, true), (Name, Visit.Run().Calls("SetDisplayName").Count(), MenuManager.Instance.IsOpen(MenuTab.Profile)));
        // The unchanged name is sent all the same, which makes two calls, but it brings no
        // message.
        Rename("Marta");
        Assert.Equal((2, null), (Visit.Calls("SetDisplayName").Count(), Message));
        Rename(" Vera ");
        Assert.Equal(("Vera", "Vera"), (Name, Preferences.ProfileName.Value));
        // Name and picture travel in one message, so a rename has to send the current picture
        // along or it would change that too.
        Assert.Equal(picture, Visit.Calls("SetDisplayName").Last().Request<SetProfileNameAndImageSignal>().NewImage);
        Rename("Vi");
        Dismiss("A name needs at least three letters.");
        // The second letter is a Cyrillic one that looks like a Latin e.
        Rename("V\u0435ra");
        Dismiss("A name can only have letters of one alphabet.");
        // U+200B is a space without width. It is taken out, which leaves the name as it was, and
        // the player is told.
        Rename("V\u200Bera");
        Dismiss("Some characters could not stay. Your name is now Vera.");
        Refuse("SetDisplayName");
        Rename("Nora");
        Assert.Equal("Vera", Name);
        Dismiss("Not today.");

        Refuse("AvailableProfilePics");
        Visit.Click("ChangePicture").Server.Before = null;
        // Null lets the real server answer, so only the list of pictures is replaced. Nine of them
        // make rows of 4, 4 and 1.
        Visit.Server.Instead = call => call.Method == "AvailableProfilePics" ? new AvailableProfilePicsSignal { AvailablePics = new() { ["qln"] = 9 } } : null;
        Visit.Click("PictureChooser/Again");
        Assert.Equal([4, 4, 1], Visit.Host.Find("PictureChooser/Grid").Children.GroupBy(cell => cell.Centre.Y).Select(row => row.Count()));
        Screen.ImageChosen("ai_0");
        Visit.Run();
        Dismiss("Your picture could not be changed.");
        Assert.Equal(picture, Preferences.ProfileImage.Value);
        Visit.Click("PictureChooser/qln_4");
        Assert.Equal(("qln_4", "avatars/qln_4"), (Preferences.ProfileImage.Value, Visit.Host.Find("Head/Avatar").Get<AvatarElement>()!.Picture!.Name));
        Assert.False(ProfilePicChooserManager.Instance.Shown);
        Visit.Click("ChangePicture");
        Look("chooser");
        // The last row has a single picture, so the second Down finds nothing straight below and
        // must still reach it.
        foreach (var key in (Key[])[Key.Up, Key.Right, Key.Right, Key.Right, Key.Down, Key.Down, Key.Return])
            Visit.Run(0.3).Host.Type(key);
        Visit.Run();
        Assert.Equal("qln_8", Preferences.ProfileImage.Value);      // down from the end of the second row

        void Rename(string name)
        {
            // Control+A selects the old name first; without it the typed letters would be added to
            // that name.
            Visit.Click("Head/Name").Host.Type(Key.A, KeyModifiers.Control).Type(name).Type(Key.Return);
            Visit.Run();
        }
    }

    [Fact]
    public void DeletingAsksTwiceAndSignsOutOnlyWhenItIsDone()
    {
        // Yes to the first question and No to the second: a single Yes must not send anything.
        Visit.Click("Bar/Profile", "Head/Account", "Delete", "YesNoPanel/Yes", "YesNoPanel/No");
        Assert.Empty(Visit.Calls("DeleteAccount"));

        Refuse("DeleteAccount");
        Delete();
        Dismiss("Not today.");
        Assert.True(korvoIdentityManager.Instance.CheckAccessTokenValid());

        Visit.Server.Before = null;
        // Here the call succeeds but its answer is false. That must keep the player signed in just
        // as an error does, with a sentence of its own.
        Visit.Server.Instead = call => call.Method == "DeleteAccount" ? new BoolSignal(false) : null;
        Delete();
        Dismiss("Your account could not be deleted. You are still signed in.");
        Assert.Equal((true, Visit.Me.Id), (korvoIdentityManager.Instance.CheckAccessTokenValid(), Screen.ID));

        Visit.Server.Instead = null;
        Delete();
        Assert.False(korvoIdentityManager.Instance.CheckAccessTokenValid());
        // After a real deletion the menu goes to the new game page and the profile screen no
        // longer holds an id.
        Assert.Equal((true, Guid.Empty), (MenuManager.Instance.IsOpen(MenuTab.NewGame1), Screen.ID));

        void Delete()
        {
            ProfileManagerBase.DeleteProfile();
            Visit.Click("YesNoPanel/Yes", "YesNoPanel/Yes");
        }
    }

    [Fact]
    public void AProfileThatDoesNotLoadSaysWhyAndCanBeTriedAgain()
    {
        Refuse("MyProfile");
        Visit.Click("Bar/Profile").Server.Before = null;
        Look("failed");
        // The reason stands on the page itself, next to the button for another try, and not in the
        // message box.
        Assert.Equal(("Not today.", null), (Visit.Read("Profile/Paper/Sentence"), Message));
        Visit.Click("Profile/Again");
        Assert.Equal("Marta", Name);
    }

    [Fact]
    public void TheBadgeGoesWithTheLastRequestAndWithTheAccount()
    {
        var (eve, zed) = (Asking("Eve"), Asking("Zed"));
        // Eve takes her request back herself, so the badge has to fall from 2 to 1 by a push, not
        // by a click of the player.
        Visit.Await(() => eve.Call("RemoveFriend", new GuidSignal(Visit.Me.Id)));
        Visit.Until(() => !Repo.GotFriendRequestFrom(eve.Id)).Run();
        Assert.Equal(1, Badge);
        Friendships.Reject(zed.Id);
        Visit.Run();
        Assert.Equal(0, Badge);

        Asking("Ann");
        Assert.Equal(1, Badge);
        korvoIdentityManager.Instance.Logout();
        Assert.Equal(0, Badge);
    }

    [Fact]
    public void TheToastOfARequestLeadsToWhoAsks()
    {
        var eve = Asking("Eve");
        Visit.Run();
        Assert.Equal("Eve wants to be your friend.", NotificationsManager.Instance.NotificationText.Content);
        // A click on the toast opens Eve's profile, where Accept is found; accepting leads back to
        // the player's own.
        NotificationsManager.Instance.Clicked();
        Visit.Click("Head/Accept");
        Assert.Equal(("Marta", true), (Name, Repo.IsFriend(eve.Id)));
    }
}

/// <summary>
/// Plain calculations with their limits; no server or signed-in client is needed.
/// </summary>
public sealed class ProfileFigureTests
{
    /// <summary>
    /// Halves go to the even number: 9000 s is 2.5 h and gives 2, while 12600 s is 3.5 h and gives
    /// 4. The change from online to minutes lies exactly at 300 s.
    /// </summary>
    [Theory]
    [InlineData(299, "Online now")]
    [InlineData(300, "Last seen 5 min ago")]
    [InlineData(9000, "Last seen 2 h ago")]
    [InlineData(12600, "Last seen 4 h ago")]
    [InlineData(86400, "Last seen 1 d ago")]
    [InlineData(36525 * 86400.0, "Not seen for a while")]
    public void TheTimeSinceAVisitIsRoundedToEven(double seconds, string words)
    {
        using var host = new Headless();
        Localization.Begin(Color.White);
        Assert.Equal(words, LastOnline.Describe(TimeSpan.FromSeconds(seconds)).ToString());
    }

    /// <summary>
    /// The share is cut to whole pairs, so 49 of 50 gives 9.8 and thus 9: the tenth waits for the
    /// last achievement. The first comes early, as 1 of 50 would be 0.2 but gives 1. With no
    /// achievements at all the result is 0, not a division by zero.
    /// </summary>
    [Theory]
    [InlineData(3, 10, 3)]
    [InlineData(1, 50, 1)]
    [InlineData(49, 50, 9)]
    [InlineData(0, 5, 0)]
    [InlineData(0, 0, 0)]
    public void TenPairsOfGrapesRipenWithTheAchievements(int unlocked, int all, int ripe) => Assert.Equal(ripe, ProfileHead.RipePairs(10, unlocked, all));

    /// <summary>
    /// The last picture has index 11, so Rank40 is held down to it. A negative rank or null gives
    /// no index at all.
    /// </summary>
    [Fact]
    public void ARankWithoutAPictureTakesTheLast() =>
        Assert.Equal([0, 7, 11, null, null], ((string?[])["Rank00", "Rank07", "Rank40", "Rank-1", null]).Select(Ranks.IndexOf));
}
