/*
 * Builds everything on the stage, by one of two ways. Boot prepares the stage, shows the loading
 * layer and leaves the rest to a callback; Build does it all at once and then tells the menu that
 * loading is over. Both end in AddAll, which adds the managers and layers and connects them by
 * events and callbacks. The game table is not among them: BuildTable makes it when GameRoads
 * calls.
 */
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Cards;
using Vineyard.Client.Developer;
using Vineyard.Client.Frontend;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Online;
using Vineyard.Client.Play;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Tutorial;

namespace Vineyard.Client;

/// <summary>All that the window shows, from back to front.</summary>
public static class Screens
{
    /// <summary>The game as the player starts it: the loading vine, the intro, and then the menu.</summary>
    public static void Boot(Stage stage, IReadOnlyList<Task> loads, IPushService? notifications = null)
    {
        Prepare(stage);
        // Only the loading layer is added now. AddAll, the intro and the notifications wait in
        // this callback.
        Layers.Of(Layer.HandOver).AddBoot(loads, () =>
        {
            AddAll(stage);
            Layers.Of(Layer.HandOver).AddIntro();
            // Without a push service there is no Notifications object either.
            if (notifications != null)
                stage.Content.Add("Notifications").Add(new PushNotificationInit(notifications));
            // The returned task is not awaited, so the callback goes on while the pictures load.
            Pictures.Prepare(MenuLayout.PictureNames);
            LocalGames.ReadAllGames(most: 1);       // the first reading is the slow one
        });
    }

    /// <summary>The game with its menu open at once.</summary>
    public static void Build(Stage stage)
    {
        Prepare(stage);
        AddAll(stage);
        MenuManager.Instance.FullyLoaded(gotoplay: true);
    }

    /// <summary>
    /// Runs before anything is added, in Boot even before the loading layer, so that texts and
    /// sizes find their settings.
    /// </summary>
    static void Prepare(Stage stage)
    {
        Localization.Begin(Palette.Text);
        stage.Screen.Reference = Sizes.Canvas;
    }

    /// <summary>
    /// The order matters: OptionsManager, for one, is added at the top because its Instance is
    /// asked for further down.
    /// </summary>
    static void AddAll(Stage stage)
    {
        var screens = Layers.Of(Layer.Screen).Add("Screens").Fill();
        screens.Add<DesktopViewManagerX>();
        screens.Add<TabSelect>();
        screens.Add<qvTransitionQueueManager>();
        screens.Add<SoundManager>();
        screens.Add<QualityManager>();
        screens.Add<OptionsManager>();
        screens.AddNet();
        screens.AddIdentity();
        LPManager.Instance.AddListener<NotifyNotSignedPrivacyAgreement>(PrivacySignerManager.Missed);
        screens.AddSession();
        ReportBugManager.Watch(MessageManager.Instance);
        WebServiceHelper.Instance.GivenUp += MessageManager.Instance.RestartApp;
        ServerLink.Establish();
        // Only stores the method, so no game screen exists until it is called.
        GameRoads.Instance.BuildScreen = BuildTable;
        OptionsManager.Instance.ReportProblem = () => ReportBugManager.ShowWithoutPromise("");
        screens.AddProfileServices();
        // This is where the table of places is handed over, with the migration notice tied to
        // entering the menu.
        screens.AddMenu(MenuPlaces.Book).Entered += MigrationNoticeManager.Show;
        screens.AddOnline();
        TutorialStart.Offer();
        PublisherServices.Offer();
        Layers.Of(Layer.GameMenu).AddGlossary();
        Layers.Of(Layer.GameMenu).AddVideoPlayer();
        Layers.Of(Layer.Tooltip).Add("Zoom").Fill().Add<CardZoom>();
        Layers.Of(Layer.HandOver).AddLoadingScreen();
        Layers.Of(Layer.Tooltip).AddTooltips();
        Layers.Of(Layer.YesNo).AddYesNoPanel();
        Layers.Of(Layer.LoadingBlocker).AddMessageBox();
        Layers.Of(Layer.Developer).AddDeveloperTools();
        screens.Add("Focus").Add<FocusManager>().Object.Add<InputTypeHelper>().ForceEnablePointer();      // nothing is selected until a key asks for it
        // Prepares the game screen's pictures and the templates side by side, half a second later,
        // so that AddAll isn't held up by them.
        stage.After(0.5, () => Task.WhenAll(Pictures.Prepare(GameScreenLayout.PictureNames), TemplateHolder.Prepare()));
    }

    /// <summary>The table, with what other rooms add to it.</summary>
    static void BuildTable()
    {
        // The chat gets this same screen, and so belongs to the table just made.
        var screen = Layers.Of(Layer.Screen).AddGameScreen();
        // Without a profile manager, asking for a seat does nothing.
        screen.SeatAsked += player => SmallProfileManager.InstanceOrNull?.ShowSeat(player);
        Layers.Of(Layer.Chat).AddGameChat(screen);
    }
}
