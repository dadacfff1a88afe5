/*
 * Walks the cross-promotion popups, the interstitial, the banner and the sample login of a
 * headless client as a player would, by clicks and keys. Each test shapes the games the StandIn
 * server offers, then creates the visit, mostly through Begin, which also collects analytics
 * events in noted. Click, Type and Escape wait in Settle until the client is quiet and return the
 * test itself, so an assertion can follow in the same chain. What is checked is the open popups,
 * the requests the server heard, the addresses opened and the events noted.
 */
using BelmoraDigital.CrossPromo.Plugin.UI;
using BelmoraDigital.CrossPromo.Plugin.Utils;
using BelmoraDigital.CrossPromo.Plugin.View;
using BelmoraNet;
using BelmoraNet.Samples;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Dev;

namespace Vineyard.Client.Tests;

/// <summary>The publisher's screens in a whole client, against the stand-in.</summary>
public sealed class ShowcaseTests : IDisposable
{
    readonly StandIn server = new();
    readonly List<Dictionary<string, object?>> noted = [];
    Visit visit = null!;

    Headless Host => visit.Host;
    static CrossPromoView View => CrossPromoView.Instance!;
    /// <summary>
    /// Names come out in the order of this list, not in the order of opening, so a page above the
    /// backdrop reads "Backdrop Details" and a closed stall reads as the empty string.
    /// </summary>
    string Open => string.Join(' ', ((string[])["Showcase/Backdrop", "Showcase/List", "Interstitial", "Showcase/Details", "Showcase/Message"])
        .SelectMany(Host.FindAll).Select(o => o.Name));
    int Downloads => server.Heard.Count(request => request.Url.StartsWith("/pictures", StringComparison.Ordinal));

    /// <summary>
    /// Some tests dispose the server themselves to cut the connection, so its Dispose must bear a
    /// second call. Each test has to assign visit, or this fails on null.
    /// </summary>
    public void Dispose()
    {
        server.Dispose();
        visit.Dispose();
    }

    [Fact]
    public void WithoutAHostThereIsNoStall()
    {
        visit = new();
        Assert.Equal((null, false), (Visit.Menu.ShowPublishersGames, CoreApplication.IsRunning));
    }

    [Fact]
    public void TheMenuOpensAGridOfTilesAndATabFiltersIt()
    {
        // One game asks for Width 5, yet the widest tile expected below is 410, which is two
        // columns of 200 and the gap of 10.
        server.Games.Insert(1, server.Games[0] with { Id = 9, Width = 5 });
        server.Games.RemoveAll(game => game.Id is 5 or 6);
        server.WriteOptions(UserData.Folder);
        visit = new();
        Assert.Equal((false, 0), (CoreApplication.IsRunning, server.Heard.Count));

        Click("Bar/More games");
        Assert.Equal("Backdrop List", Open);
        // AnchoredPosition is a tile's centre with Y pointing up, so half the size is taken off
        // and Y is negated to get the top left corner. A centre of (205, -120) with size 410 by
        // 240 gives "0 0".
        Assert.Equal(["0 0 410 240 PLAY NOW", "420 0 410 240 PLAY NOW", "0 250 200 240 LEARN MORE", "210 250 200 490 COMING SOON"],
            View.MoreGamesPopup.Content.Children.Select(tile =>
                $"{tile.AnchoredPosition.X - tile.Width / 2} {0 - tile.AnchoredPosition.Y - tile.Height / 2} {tile.Width} {tile.Height} "
                + tile.Find<Text>("Offer/Label").Content));
        // The tall tile starts at 250 and is 490 high, two rows of 240 and a gap of 10; another 10
        // below it makes 750.
        Assert.Equal(750, View.MoreGamesPopup.Content.Height);
        Assert.All(View.Object.AllBelow<TileContainer>(), tile => Assert.StartsWith("Belmora Loaded Texture", tile.Image.Picture!.Name));

        // Counted before filtering and reopening, to prove that tiles built again take their
        // pictures from the disk.
        var downloads = Downloads;
        Click("Filters/Gamer", "List/Close", "More games/Showcase");
        Assert.Equal(2, View.MoreGamesPopup.Content.Children.Count);
        Click("Filters/Gamer");     // all of them again
        // The first two characters of the last address segment are replaced by "en", so the
        // language doesn't matter. The third entry shows that the filter outlives closing the
        // popup.
        Assert.Equal(["en", "en?tag=gamer", "en?tag=gamer", "en"],
            server.Heard.Where(request => request.Url.Contains("/games/")).Select(request => "en" + request.Url.Split('/')[^1][2..]));
        Assert.Equal((4, downloads), (View.MoreGamesPopup.Content.Children.Count, Downloads));

        // Ageing the stored pictures by 25 hours makes each of the four tiles download its picture
        // again at the next opening.
        foreach (var file in Directory.GetFiles(UserData.Folder, "tile_url*", SearchOption.AllDirectories))
            File.SetLastWriteTimeUtc(file,
            DateTime.UtcNow.AddHours(-25));
        Escape().Click("More games/Showcase");
        Assert.Equal(downloads + 4, Downloads);
    }

    [Fact]
    public void APageOpensZoomsStepsBackAndClosesAndAllIsNoted()
    {
        server.Games.RemoveAt(1);       // so that the third game stands in the first row
        Begin().Click("Tile 1/Picture", "Shot 1");
        var details = View.GameDetailsPopup;
        Assert.Equal(("Backdrop Details", details.ZoomedImageContainer.Size), (Open, Host.Find("Shot 1").Size));
        // The first Escape only ends the zoom and must put the shot back under its old parent at
        // its old index; the second one leaves the page.
        Escape();
        Assert.Equal(("Backdrop Details", "Shots", 1), (Open, Host.Find("Shot 1").Parent!.Name, Host.Find("Shot 1").SiblingIndex));
        Assert.Equal("Backdrop List", Escape().Open);

        Click("Tile 3/Offer");
        Assert.Equal((2, 1, 0), (details.ImagesScrollView.Content.Children.Count, Host.FindAll("Award").Count, Host.FindAll("Digital").Count));
        Click("Details/Back", "Tile 1/Picture");
        // Two steps instead of Settle let Close arrive soon after the zoom began. The reopened
        // page must still be able to reach Zoomed.
        Host.Click("Shot 0").Step(2);
        Assert.Equal("", Click("Details/Close").Open);

        Click("More games/Showcase", "Tile 1/Picture", "Shot 0");
        Assert.Equal(GameDetailsPopup.ZoomState.Zoomed, details.State);
        // screen_count runs on through the whole session, while screen_count_context starts at 1
        // again once the stall was closed and reopened.
        Assert.Equal(
            ["1 click_show_more_games 1", "2 click_tile 2", "3 click_back 3", "4 click_learn_more 4", "5 click_back 5", "6 click_tile 6", "7 click_close 7",
                "8 click_show_more_games 1"],
            noted.Take(8).Select(item => $"{item["screen_count"]} {item["screen_previous_nav_action"]} {item["screen_count_context"]}"));
    }

    [Fact]
    public void OnlyWebAddressesAreOpenedAndOnlyWithAConnection()
    {
        server.Games[0] = server.Games[0] with { Digital = "file:///bin/sh" };
        server.Games[1] = server.Games[1] with { Soon = true, Width = 1, Picture = "file:///etc/hostname" };
        Begin();
        // A picture address that isn't a web address leaves the tile with its built-in picture.
        Assert.Equal("menus/tile", Host.Find("Tile 2").Get<TileContainer>()!.Image.Picture!.Name);
        Click("Tile 1/Offer");
        Assert.Empty(Host.FindAll("Details/Digital"));
        Click("Details/Boxed", "Details/Back");

        using (var pressedTwice = new ManualResetEventSlim())
        {
            // Holding the reply back guarantees that the second click comes while the first is
            // still waiting, and only one address may be opened for both. The script is removed
            // before the event is set, so later requests don't wait on a disposed event.
            server.Script = _ =>
            {
                pressedTwice.Wait();
                return null;
            };
            Host.Click("Tile 2/Offer").Click("Tile 2/Offer");
            Assert.NotEmpty(Host.FindAll("Tile 2/Picture/Waiting"));
            server.Script = null;
            pressedTwice.Set();
        }
        Settle();
        Assert.Equal(["https://shop.example/box/1", "https://shop.example/lanterns"], Host.OpenedAddresses);

        server.Dispose();
        Click("Tile 2/Offer");
        Assert.Equal("Unable to connect to the server. Please check your connection", visit.Read("Showcase/Message/Text"));
        // The tuple is evaluated from left to right, so Escape has already closed the message when
        // ExistPreviousPopup is read. The count of 2 proves that nothing was opened without a
        // connection.
        Assert.Equal(("List", false, 2), (Escape().Open, View.ExistPreviousPopup(), Host.OpenedAddresses.Count));
    }

    [Fact]
    public void WithoutTheServerThereIsAMessageAndNoEndlessSpinner()
    {
        Begin(open: false);
        server.Dispose();
        Host.Expect("Public access token failure");
        Assert.Equal("Message", Click("Bar/More games").Open);
        Assert.Equal("Unable to show more Games... Please check your internet connection or try again later", visit.Read("Showcase/Message/Text"));
        Assert.Equal("", Click("Showcase/Message/Ok", "Bar/Options").Open);
    }

    [Fact]
    public void TheInterstitialCountsDownOnceAndTheBannerLeadsToAPageWithoutAWayBack()
    {
        Begin(open: false);
        PublisherServices.Showcase().ShowInterstitialPopup();
        // Typed straight at the host without Settle, whose waiting would let the countdown run on.
        // Escape must not close the popup before the count has ended.
        Host.Until(() => View.InterstitialPopup.Live).Type(Key.Escape);
        Assert.Equal(("Backdrop Interstitial", "Close (2)"), (Open, visit.Read("Skip/Label")));
        Host.Run(2);
        Settle().Click("Tile 1/Picture", "Details/Back");
        // The label is still plain "Close" after a visit to a game's page, so coming back doesn't
        // start the countdown again.
        Assert.Equal(("Close", ""), (visit.Read("Skip/Label"), Click("Interstitial/Skip").Open));
        Assert.Equal(("interstitial", true), (noted[^1]["ad_type"], (float)noted[^1]["time_sec"]! > 2));

        View.ToggleHorizontalBanner();
        Settle();
        Assert.Equal(666.7f, View.BannerImage.Image.Object.Width, 0.1f);
        Assert.Empty(Click("Banner/Strip").Host.FindAll("Details/Back"));
        Assert.Equal(("click_banner", false), (noted[^1]["screen_previous_nav_action"], noted[^1].ContainsKey("context")));
        Assert.Equal("", Escape().Open);
    }

    [Fact]
    public void TurnedUprightTheSheetFillsTheWidthAndTheListIsLoadedAgain()
    {
        Begin();
        // The scaler gets its orientation from a delegate, so both the size and the delegate must
        // change.
        Host.Size = (720, 1280);
        View.Object.GetBelow<DeviceScaler>()!.Orientation = () => ScreenOrientation.Portrait;
        Settle();
        Assert.Equal(Host.Find("List/Sheet").Width + 40, View.CanvasScaler.Object.Width, 0.1f);
        Assert.Equal(2, server.Heard.Count(request => request.Url.Contains("/games/")));
    }

    [Fact]
    public void TheStallIsWalkedWithKeysAndGoesWithTheMenu()
    {
        Begin();
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Down, Key.Down])
            Host.Type(key).Run(0.2);
        // The selected tile must still be reachable on the stage, which needs the list to have
        // scrolled along with the keys.
        Assert.NotNull(Host.Reach(Host.Stage.Events.Selected!));
        Assert.True(View.MoreGamesPopup.Content.AnchoredPosition.Y > 0);

        Visit.Menu.Hide();
        Host.Step();
        Visit.Menu.Show();
        Assert.Equal("", Settle().Open);
    }

    [Fact]
    public void TheSampleLoginIsCancelledRefusedAndAcceptedAndTheGamesLogOutEndsIt()
    {
        Begin(open: false);
        var account = Layers.Of(Layer.GameMenu).AddPublisherAccount();
        var login = account.Login();
        Settle().Click("Ask/Cancel");
        Assert.Equal("Cancel", Assert.IsType<LoginException>(login.Exception!.InnerException).Message);

        login = account.Login();
        Settle().Click("Ask/Back").Type("new@vineyard.test").Click("Welcome/Forward").Type(StandIn.Login);
        // The login name typed so far is already taken, so the button stays disabled until "2" is
        // appended.
        Assert.False(account.ChooseALoginNamePopup.Buttons[1].Interactable);
        Type("2").Click("ChooseLogin/Secret").Type("secret").Click("ChooseLogin/Forward");
        Assert.StartsWith("Thank you.", login.Exception!.InnerException!.Message);

        login = account.Login();
        Settle().Click("Ask/Forward").Type("nobody").Click("Login/Forward");
        Assert.NotEmpty(Host.FindAll("Login/Error"));
        Type(StandIn.Email).Click("Login/Forward").Type("sour").Click("Password/Forward");
        // Calling Login while one is pending returns the same task instead of starting another.
        Assert.Equal(("That password isn't right.", login), (visit.Read("Password/Error"), account.Login()));
        Type(StandIn.Password).Click("Password/Forward");
        Assert.Equal((true, "7", true), (login.IsCompletedSuccessfully, PPrefs.GetString("BelmoUser"), Secrets.IsSealed(PPrefs.GetString("key"))));
        // A new gate can only know the token from storage, so this shows that the login was kept.
        Assert.NotNull(new BelmoraNet.OAuth2.OAuthGate(new()).RefreshToken);

        korvoIdentityManager.Instance.Logout();
        Assert.False(PPrefs.HasKey("RefreshToken"));
    }

    /// <summary>
    /// Options and IsBelmora are set before the visit is created, and the analytics handler is
    /// attached before the first click, so that the opening of the stall is noted too.
    /// </summary>
    ShowcaseTests Begin(bool open = true)
    {
        server.WriteOptions(UserData.Folder);
        ParameterHolder.Instance.IsBelmora = true;
        visit = new();
        PublisherServices.Start().AnalyticsManager!.AnalyticsEvent += item => noted.Add(item.ToDictionary());
        return open ? Click("Bar/More games") : this;
    }

    ShowcaseTests Click(params string[] names)
    {
        foreach (var name in names)
            Settle(Host.Click(name));
        return this;
    }

    ShowcaseTests Type(string text) => Settle(Host.Type(text));
    ShowcaseTests Escape() => Settle(Host.Type(Key.Escape));

    // One reply may start the next request a few frames later.
    ShowcaseTests Settle(Headless? host = null)
    {
        // Needs 13 quiet checks in a row; a single busy one sets the count back to zero.
        var quiet = 0;
        (host ?? Host).Until(() => (quiet = CoreApplication.IsBusy ? 0 : quiet + 1) > 12, seconds: 1000);
        return this;
    }
}
