/*
 * Takes the whole menu through its life: the intro, opening each place, the way into a game and
 * back, the parental lock, signing in, and what it tells the player when files, settings or
 * addresses are faulty. Tests of the start boot the screens on a bare Headless; the others begin
 * with a Visit, whose click and open helpers return the visit, so that steps can be chained. What
 * must be in force at the start, such as a broken file, is put in place before the Visit is made.
 */
using System.Globalization;
using Vineyard.Client.Cards;
using Vineyard.Client.Frontend;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Menus;

public sealed class MenuTests
{
    /// <summary>
    /// Names as they stand in the bar and under Pages. The last one matters: it is the page
    /// expected after a quick run of clicks.
    /// </summary>
    static readonly string[] Places = ["Profile", "Messages", "Expansions", "Lobbies", "New game", "Running", "Options", "Credits", "Learn"];

    [Fact]
    public void TheFirstStartOpensTheLessonsAndTheSecondANewGame()
    {
        // The second round boots a new host but finds the preferences left by the first, so it no
        // longer counts as a first start.
        foreach (var expected in (MenuTab[])[MenuTab.Tutorial, MenuTab.NewGame1])
        {
            using var host = new Headless { FrameTime = 0.05f };
            Screens.Boot(host.Stage, [Task.CompletedTask]);
            host.Run(8);
            // Even after 8 the intro still waits for a click.
            Assert.False(Menu.IsFullyLoaded);
            host.Click("Intro").Run(1.5);
            Assert.True(Menu.IsOpen(expected));
            Assert.Null(Message);
        }
    }

    [Fact]
    public void OneClickEndsTheFirstRestOfTheIntroAndDropsTheSecond()
    {
        using var host = new Headless { FrameTime = 0.05f };
        Screens.Boot(host.Stage, [Task.CompletedTask]);
        // Only 3.8 in all, while an intro left alone is still waiting after 8.
        host.Run(0.3).Click("Intro").Run(2.8).Type(Key.Return).Run(0.7);
        Assert.True(Menu.IsFullyLoaded);
    }

    [Fact]
    public void WhoBeginsWithAKeyFindsTheFrameInTheMenu()
    {
        using var host = new Headless { FrameTime = 0.05f };
        // Marks the first start as past, so the menu opens on a new game and not on the lessons.
        Preferences.FirstTime.Value = 0;
        Screens.Boot(host.Stage, [Task.CompletedTask]);
        // The pointer moves first, so the frame has to come from the key pressed at the end of the
        // intro, although a mouse was in use.
        host.Run(1).Point(new Vector2(400, 300)).Run(8).Type(Key.Return).Run(2.5);
        Assert.True(Menu.IsOpen(MenuTab.NewGame1));
        Assert.Equal("Local", host.Stage.Events.Selected?.Name);
        host.Type(Key.Return).Run(1).Type(Key.Return).Run(1);
        Assert.Equal(2, NewGameSetupManager.Instance.PlayerCount);      // the second one invites somebody, and sends nobody away
    }

    [Fact]
    public void ANotificationRunsThroughTheIntroAndTakesOver()
    {
        using var host = new Headless();
        Screens.Boot(host.Stage, [Task.CompletedTask]);
        var opened = false;
        host.Until(() => IntroManager.InstanceOrNull != null);
        // Set before the intro is skipped, as it is run at the end of it.
        IntroManager.Instance.AfterStartAction = () => opened = true;
        IntroManager.Instance.SkipAll();
        host.Step(3);
        // The action has run and the menu is not loaded, so it cannot lie over what the
        // notification opened.
        Assert.Equal((true, false), (opened, Menu.IsFullyLoaded));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void EveryPlaceOpensAloneWithItsTextsWholeHoweverQuicklyOneClicks(bool older, bool quickPanels)
    {
        using var visit = new Visit();
        var host = visit.Host;
        if (older)
            OlderMenus.TurnOn();
        OptionsManager.Instance.ToggleQuality(quickPanels);
        // The older menu has no lobbies.
        var places = Places.Where(place => !older || place != "Lobbies").ToList();
        Assert.Equal(places.Order(), host.Find("Bar/Places").Children.Where(tab => tab.Active).Select(tab => tab.Name).Order());

        // No time passes between these clicks, so the later ones arrive while earlier pages are
        // still on their way.
        foreach (var place in places)
            host.Click("Bar/" + place);
        Assert.Equal([places[^1]], Seen(host.Run(0.6)));
        foreach (var place in places)
        {
            Assert.Equal([place], Seen(visit.Click("Bar/" + place).Host));
            // Looks at the whole stage, so cut texts in the bar are found as well.
            Assert.Empty(host.Stage.Root.AllBelow<Text>().Where(text => text.IsCut).Select(text => text.Object.Path));
        }

        // Counts pages that can be reached, so a page left behind half open would show up beside
        // the right one.
        static IEnumerable<string> Seen(Headless host) => host.Find("Pages").Children.Where(CanvasGroup.IsReachable).Select(page => page.Name);
    }

    [Fact]
    public void TheOlderMenuLeadsIntoAGameAndBackIntoItWithTheSameSeats()
    {
        using var visit = new Visit();
        OlderMenus.TurnOn();
        visit.Run().OpenSeats().Click("Pool/Computer 2", "Seats/Play").AwaitGame();
        // Kept for comparison, since leaving and reopening replaces the current game.
        var seats = GameHolder.Current;
        visit.LeaveGame().OpenRunning().Click("Games/Open").AwaitGame();
        // Makes sure that the game was really loaded again; otherwise the comparisons of the seats
        // would prove nothing.
        Assert.NotSame(seats, GameHolder.Current);
        Assert.Equal(seats.LocalPlayers, GameHolder.Current.LocalPlayers);
        Assert.Equal(seats.AiPlayers, GameHolder.Current.AiPlayers);
    }

    [Fact]
    public void EscapeLeadsOutStepByStep()
    {
        using var visit = new Visit();
        var host = visit.OpenSeats().Click("Rules/Change").Host;
        // From the rules back to the seats (NewGame3), then to the choice of ways (NewGame1), then
        // to NewGame2, where one more Escape asks about quitting.
        foreach (var tab in (MenuTab[])[MenuTab.NewGame3, MenuTab.NewGame1, MenuTab.NewGame2])
        {
            host.Type(Key.Escape).Run(0.6);
            Assert.Equal(tab, Menu.Tab);
        }
        host.Type(Key.Escape).Run(0.6).Click("YesNoPanel/Yes").Run(0.6);
        Assert.True(host.Stage.Quitting);
    }

    [Fact]
    public void TheParentalLockGuardsStrangersAndSettingsOnly()
    {
        using var visit = new Visit(new ScriptedServer());
        var host = visit.Host;
        (ParameterHolder.Instance.UseParentalLock, ParameterHolder.Instance.ParentalLockOn, Menu.ShowPublishersGames) = (true, true, () => { });
        // The flags were set directly, so the menu has to be told to look at them again.
        Menu.PermissionsUpdated();
        List<string> guarded = [];
        // "New game" is visited a second time because "Ways/Casual" lies on its page.
        foreach (var name in Places.Append("More games").Append("New game").Select(place => "Bar/" + place).Append("Ways/Casual"))
        {
            var before = Menu.Tab;
            // No lock came up, so the place is open to children and isn't listed.
            if (visit.Click(name).Host.FindAll("ParentalLock").Count == 0)
                continue;
            guarded.Add(name);
            // Pressing Open without an answer must not let anyone through.
            visit.Click("ParentalLock/Open");
            Assert.Equal(before, Menu.Tab);
        }
        Assert.Equal(["Bar/Profile", "Bar/Messages", "Bar/Options", "Bar/More games", "Ways/Casual"], guarded);

        visit.Click("Bar/Options", "ParentalLock/Answer");
        // The lock asks for a sum: with 3 on the left and 4 on the right, 7 is typed.
        host.Type($"{Number("Left") + Number("Right")}").Type(Key.Return).Run(0.6);
        Assert.Equal(MenuTab.Options, Menu.Tab);

        int Number(string side) => int.Parse(visit.Read($"ParentalLock/{side}/Number"), CultureInfo.InvariantCulture);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void TheMenuSignsInByItselfOnlyWithAStoredTokenAndFailsWithoutAWord(bool stored, int signIns)
    {
        // The server refuses in both cases, but without a stored token it isn't even asked.
        var server = new ScriptedServer { HasStoredToken = stored, Refusal = new IOException("No answer") };
        using var visit = new Visit(server);
        Menu.FullyLoaded(gotoplay: true);
        visit.Host.Run(1);
        // One call or none, and in neither case a message about the failure.
        Assert.Equal((signIns, null), (server.Calls.Count, Message));
    }

    [Fact]
    public void AfterThreeGamesAFailedCommandIsHeardOnce()
    {
        using var visit = new Visit();
        // Stands for coming back to the menu after three games. A handler added again on each
        // return would sound the error several times.
        for (var games = 0; games < 3; games++)
            Menu.FullyLoaded(gotoplay: true);
        // Announces the error that the command is about to cause, so that the host doesn't take it
        // for a fault.
        visit.Host.Expect("broken");
        MessageManager.Instance.TryDisplay(new Broken());
        Assert.Single(visit.Host.Step(2).Stage.Sound.Voices, voice => voice.Name == "effects/Error");
    }

    [Fact]
    public void AFolderThatCannotBeWrittenIsSpokenOfInTheMenuAndOnceAGame()
    {
        // A file stands where the folder should be.
        File.WriteAllText(Path.Combine(UserData.Folder, "file"), "");
        // No folder can be made below a file, so saving fails whatever rights the user has.
        ClientLife.Folder = Path.Combine(UserData.Folder, "file", "data");
        ClientLife.End();
        using var visit = new Visit();
        Assert.Contains("cannot be saved", Message, StringComparison.Ordinal);
        visit.Click("MessageBox/Button").OpenSeats().Click("Pool/Computer 1", "Seats/Play").AwaitGame();
        visit.LeaveGame().OpenRunning();
        // The failure is told again after a game, in the words for a failed save.
        Assert.Equal(Term("Errors/SaveFailed").ToString(), Message);
        visit.Click("MessageBox/Button");
        // The failure itself is still on record; it just isn't repeated once it has been read.
        Assert.Equal((true, null), (SaveFiles.Failure != null, Message));
    }

    [Fact]
    public void SettingsThatAnotherProgramHoldsAreSpokenOf()
    {
        var file = Path.Combine(UserData.Folder, "preferences.json");
        File.WriteAllText(file, "{}");
        // Disposed after the visit, which is declared later, so the file is held for as long as
        // the client runs.
        using var held = HeldFile.Open(file);
        using var visit = new Visit();
        Assert.Equal(Term("Errors/SettingsHeld").ToString(), Message);
    }

    /// <summary>
    /// Four kinds of mistake: a comma too many, a null in place of an object, no content at all,
    /// and a list where an object belongs.
    /// </summary>
    [Theory]
    [InlineData("ConnectionOptions.json", """{"ApiSettings": {"CoreHub": "https://example.org/core",}}""")]
    [InlineData("ConnectionOptions.json", "null")]
    [InlineData("LoginOptions.json", "")]
    [InlineData("PublisherOptions.json", "[]")]
    public void AFileWithAMistakeIsNamedAndCountsAsEmpty(string name, string content)
    {
        var file = Path.Combine(UserData.Folder, name);
        File.WriteAllText(file, content);
        using var visit = new Visit();
        Assert.Equal(Term("Errors/OptionsBroken", file).ToString(), Message);
        // Holds both ways: a broken connection file leaves the hub's address empty, while a
        // mistake in one of the other files must leave that address in place.
        Assert.Equal(name == "ConnectionOptions.json", CoreHub.HubUrl == "");
    }

    [Fact]
    public void AnAddressThatWouldSendPasswordsInTheClearIsNamedAtTheStart()
    {
        // The file itself is well formed; it is the unencrypted scheme of the address that has to
        // be reported.
        File.WriteAllText(Path.Combine(UserData.Folder, "ConnectionOptions.json"), """{"ApiSettings": {"CoreHub": "http://play.example.org/core"}}""");
        using var visit = new Visit();
        Assert.Equal(Term("Errors/Address", "http://play.example.org/core").ToString(), Message);
    }

    /// <summary>
    /// Blanks around the address, a missing slash after the scheme and doubled slashes in the path
    /// are put right; a port, a path and an IPv6 host are kept, and the hub's own path is added at
    /// the end.
    /// </summary>
    [Theory]
    [InlineData("https://play.example.org/", "https://play.example.org/core")]
    [InlineData(" https:/play.example.org:8443//wine ", "https://play.example.org:8443/wine/core")]
    [InlineData("https://[2001:db8::1]:8443/", "https://[2001:db8::1]:8443/core")]
    public void AnAddressIsTakenAsItWasMeant(string typed, string hub) => Assert.Equal(hub, ConnectionOptions.Of(typed).ApiSettings.CoreHub);

    [Fact]
    public void CardsAndOptionsLieOverAGameAndEscapeClosesOnlyThem()
    {
        using var visit = new Visit();
        visit.OpenSeats().Click("Pool/Computer 1", "Seats/Play").AwaitGame();
        (string, Action)[] popups = [("Glossary", CardGlossaryController.Instance.ToggleGlossary), ("OptionsOverGame", OptionsScreen.ShowOverGame)];
        foreach (var (name, open) in popups)
        {
            open();
            // Reach gives null when something lies over the button, so this proves that the popup
            // is on top and can be closed with the pointer.
            Assert.NotNull(visit.Host.Run(1).Reach(visit.Host.Find(name + "/Close")));
            Assert.Empty(visit.Host.Type(Key.Escape).Run(1).FindAll(name + "/Close"));
            // The same key press must not go on to the game and raise the question about leaving.
            Assert.False(YesNoActionPanelManager.Instance.Active);
        }
    }

    [Fact]
    public void WithoutAnAddressTheManualIsTheWrittenRules()
    {
        using var visit = new Visit();
        var view = visit.Click("Manual").Host.Find("Sheet/Manual");
        Assert.Contains(view.AllBelow<Text>(), text => text.Content == "Special workers");
        // A backslash, bar or hash in a text would be markup of the written rules that was not
        // turned into layout.
        Assert.Empty(view.AllBelow<Text>().Where(text => text.IsCut || text.Content.AsSpan().ContainsAny('\\', '|', '#')).Select(text => text.Content));
    }

    /// <summary>
    /// An address is opened in its normal form, with the blank escaped and the scheme in small
    /// letters. Other schemes, bare paths and an address without a scheme are dropped.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a b", "https://example.org/a%20b")]
    [InlineData("HTTP://example.org", "http://example.org/")]
    [InlineData("file:///bin/sh", null)]
    [InlineData("/bin/sh", null)]
    [InlineData("example.org", null)]
    [InlineData("javascript:alert(1)", null)]
    public void OnlyWebAddressesReachTheSystem(string address, string? opened)
    {
        using var host = new Headless();
        Browser.Open(address);
        // Null when nothing was opened; two openings would throw.
        Assert.Equal(opened, host.OpenedAddresses.SingleOrDefault());
    }

    [Fact]
    public void ProductsComeFromTheTextsWithoutThisGameAndOpenTheirPage()
    {
        var english = File.ReadAllText(Path.Combine(Localization.Folder, "en.json"));
        // Puts the new product's texts in front of an existing key. The replacement ends with that
        // key again, so its value still follows it and the JSON stays valid.
        AddedLanguage.Write("xy", english.Replace("\"Products/qln\"", """
            "Products/orchard": "Orchard", "Products/orchard_Android_URL": "", "Products/orchard_Website_URL": "https://example.org/orchard", "Products/qln"
            """, StringComparison.Ordinal));
        Localization.Language = "xy";
        using var visit = new Visit();
        visit.Click("Bar/More games", "orchard/Shop");
        // The game's own entry, qln, is in the same texts but is left out.
        Assert.Equal(["Products/orchard"], MoreGamesManager.Products);
        // The Android address is empty, so the shop button takes the website.
        Assert.Equal(["https://example.org/orchard"], visit.Host.OpenedAddresses);
        // Without a browser the address is shown at the end of a message, where it can be read.
        visit.Host.HasBrowser = false;
        visit.Click("orchard/Shop");
        Assert.EndsWith("https://example.org/orchard", Visit.Message);
    }

    sealed record Broken : ICommand
    {
        /// <summary>
        /// Throws before there is a promise, so the failure comes straight out of the call and not
        /// through a rejected promise.
        /// </summary>
        public Promise DoExecute() => throw new InvalidOperationException("broken");
    }
}
