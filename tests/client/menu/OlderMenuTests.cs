/*
 * Drives the menu screens through a Visit that has a ScriptedServer behind it instead of a
 * connection. The constructor joins the two, turns the older menus on and runs the host, so the
 * menu stands before a test's first click. A test then clicks controls by path, lets the host run
 * and compares what is offered, shown or stored in the preferences. Where the server's answer
 * matters, the test fills the ScriptedServer's lists or hands it an unfinished task before it
 * opens the screen that asks.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using static Vineyard.Client.Tests.Visit;

namespace Vineyard.Client.Tests.Menus;

public sealed class OlderMenuTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly Visit visit;

    public OlderMenuTests()
    {
        visit = new(server);
        OlderMenus.TurnOn();
        visit.Run();
    }

    public void Dispose() => visit.Dispose();

    [Fact]
    public void OnlyTheLocalGameWasEverMadeAndItsRulesStandBesideTheSeats()
    {
        visit.Host.Expect("VNEXT");
        visit.Click("Bar/New game", "Ways/Casual");
        // The click on Casual leads nowhere: the tab that New game opened is still the open one.
        Assert.True(Menu.IsOpen(MenuTab.NewGame1));

        visit.Click("Ways/Local", "Rules/Shuffle", "Rules/Brambling");
        Assert.Equal((true, true), (Preferences.Shuffle.On, Menu.CreateAdditionalGameData().Brambling));
    }

    [Fact]
    public void ComputersMayPlayAmongThemselves() =>
        Assert.NotNull(visit.Click("Bar/New game", "Ways/Local", "Stalls/Seat 1", "Pool/Computer 1", "Pool/Computer 2").Offered("Seats/Play"));

    [Fact]
    public void NobodyAgreesBeforeEveryDocumentIsTicked()
    {
        PrivacySignerManager.Get().Init(showeula: true, showprivacy: true, showterms: false, saveinprefs: true, interactable: true);
        // Two documents are shown, since showterms is false. With one of them ticked the button
        // must still be missing; the licence ticked below completes the pair.
        Assert.Null(visit.Click("Consent/Privacy").Offered("Consent/Agree"));
        visit.Click("Consent/License", "Consent/Agree");
        Assert.True(Preferences.PrivacySigned.On);
    }

    [Fact]
    public void WhoWaitsForRivalsIsOfferedTheWayOutOfTheQueue()
    {
        visit.Click("Bar/New game");
        Assert.Equal("Ranked", Offered());
        visit.Host.Type(Key.Down).Type(Key.Down);
        NewGameManager.EnterRankedClicked();
        visit.Run();
        Assert.Equal(("LeaveQueue", "LeaveQueue"), (Offered(), visit.Host.Stage.Events.Selected?.Name));

        // Names only those of the two buttons that exist, so a result of one name also proves that
        // the other is gone.
        string Offered() => string.Join(' ', ((string[])["Ranked", "LeaveQueue"]).Where(name => visit.Host.FindAll("Ways/" + name).Count > 0));
    }

    [Fact]
    public void FourLessonsGiveWayToTheManualUntilItIsPutAway()
    {
        Preferences.Tutorial(1).On = true;
        Assert.Equal("Tutorial 0, Tutorial 1 done, Tutorial 2, Tutorial 3", Lessons());
        visit.Click("Learn/Manual");
        Assert.NotEmpty(visit.Host.FindAll("Learn/Content/Part"));
        visit.Click("Learn/Manual", "Lessons/Tutorial 2").AwaitGame();
        Assert.Equal(GameType.Tutorial, GameHolder.Game.MetaGameInfos.GameType);

        // Clicks Bar/Learn before it reads, so the cards are those of a page just opened. A card
        // counts as done when it holds a Tick.
        string Lessons() => string.Join(", ", visit.Click("Bar/Learn").Host.Find("Learn/Lessons").Children
            .Select(card => card.Name + (card.Find("Tick") != null ? " done" : "")));
    }

    [Fact]
    public void AChosenSpeedWaitsForTheNextGameAndTheVolumeKnowsNoSteps()
    {
        visit.Click("Bar/Options", "Speed/SpeedQuick");
        // The choice is stored at once, as speed 1 and slider position 2, while the running time
        // scale stays 1. Only SetSpeed with the stored value brings it to 1 / 1.5, about 0.67.
        Assert.Equal((1, 2, 1), (Preferences.Speed.Value, Preferences.SpeedSlider.Value, AnimationManager.TimeScale));
        OptionsManager.SetSpeed(OptionsManager.StoredSpeed);
        Assert.Equal(1 / 1.5f, AnimationManager.TimeScale);

        visit.Host.Find("Volume/Slider").Get<Slider>()!.Value = 0.33f;
        Assert.Equal(0.33f, visit.Host.Stage.Sound.Volume, 1e-5);
    }

    [Fact]
    public void AReportSaysAboveItsFieldWhatItIsAbout()
    {
        // Null and the empty string are different cases: null brings the standard sentence, ""
        // leaves the remark empty. The input field starts empty in all three rounds.
        foreach (var (message, shown) in new[] { (null, Term("Feedback text").ToString()), ("The sun is gone", "The sun is gone"), ("", "") })
        {
            ReportBugManager.Show(message);
            visit.Run();
            Assert.Equal((shown, ""), (visit.Read("Report/Remark"), visit.Host.Find("Report/Words").Get<InputField>()!.Content));
            visit.Click("Report/Cancel");
        }
    }

    [Fact]
    public void AllGamesStandInOneListAndSayOfWhatKindTheyAre()
    {
        // Left unfinished at first, so that the waiting message can be read before the games
        // arrive.
        var answer = new TaskCompletionSource<MyGamesCompactReplySignal>();
        server.GamesAnswer = answer.Task;
        // 303 seconds are 5 minutes and 3 seconds, which gives 26:05:03. The extra 1e-7 hours,
        // about 0.36 milliseconds, keep a rounding error from showing 26:05:02.
        server.Games.RunningGames!.Add(server.Game(ScriptedServer.Me, 26 + 303 / 3600.0 + 1e-7));
        server.Games.Invites!.Add(server.Game(ScriptedServer.Rival));
        Save();
        // A filter is stored, and yet three entries must be listed below, of which the server's
        // running game and invitation make up two.
        Preferences.RunningGamesFilter.Value = (int)GamesFilter.Casual;
        visit.Click("Bar/Running");
        Assert.Equal(Term("Account/Login").ToString(), Message);
        answer.SetResult(server.Games);
        visit.Host.Until(() => Listed.Count() == 3, seconds: 1000).Run(1);
        Assert.Null(Message);
        Assert.Equal(["Casual", "Casual"], visit.Host.FindAll("Lines/Gametype").Select(kind => kind.Get<Text>()!.Content));
        Assert.Equal("Left: 26:05:03", visit.Read("Clock/Time"));
    }
}
