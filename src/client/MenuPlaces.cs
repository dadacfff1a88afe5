/*
 * Describes the menu as data, which Screens hands to AddMenu as Book. A place joins a tab and its
 * texts to a function that fills its page, and may add what runs on opening and a condition for
 * being offered. The lambdas look up their managers only when they run, so the table can be made
 * before those managers exist. The helpers below serve the places that need more than one call.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Online;
using Vineyard.Client.Profile;
using Vineyard.Client.Settings;
using Vineyard.Client.Tutorial;

namespace Vineyard.Client;

/// <summary>The places of the menu. A new one is a line here.</summary>
static class MenuPlaces
{
    /// <summary>
    /// Must stand above Book: static fields are initialized from top to bottom, and Book would
    /// otherwise be given null. Expansions need both the AllowDlcs switch and at least one listed
    /// expansion, so an empty list hides them even when they are allowed.
    /// </summary>
    static readonly IReadOnlyList<MenuPlace> All =
    [
        new(MenuTab.Profile,      "Profile",    "MainMenu/Profile",    "person",   page => page.AddProfile())
            { Guarded = true, Online = true, Opened = () => ProfileManagerBase.Instance.Enter() },
        new(MenuTab.Messages,     "Messages",   "MainMenu/Messages",   "mail",     page => page.AddMessages())
            { Guarded = true, Online = true, Opened = () => MessagesPage.Instance.Enter() },
        new(MenuTab.MoreGames,    "More games", "MainMenu/MoreGames",  "trophy",   page => page.AddMoreGames())
            { Guarded = true, Opened = OpenMoreGames,
              Offered = () => MoreGamesManager.Products.Any() || Menu.ShowPublishersGames != null },
        new(MenuTab.DLC,          "Expansions", "MainMenu/Expansions", "map",      AddExpansions)
            { Opened = () => DLCManagerX.Instance.Init(), Offered = () => GameParameterHolder.Instance is { AllowDlcs: true, Dlcs.Count: > 0 } },
        new(MenuTab.Lobbys,       "Lobbies",    "MainMenu/Lobbies",    "friend",   page => page.AddLobbies())
            { Opened = () => LobbysManager.Instance.Show(), Offered = () => GameParameterHolder.Instance.AllowLobbys },
        new(MenuTab.NewGame1,     "New game",   "MainMenu/NewGame",    "summer",   page => page.AddNewGame())
            { Opened = () => NewGameManager.Instance.Init() },
        new(MenuTab.RunningGames, "Running",    "MainMenu/Running",    "clock",    page => page.AddRunningGames())
            { Opened = () => OnlinePlayManager.Instance.Init(GameNews.TakeUnseen()), Focused = OnlineFocus },
        new(MenuTab.Tutorial,     "Learn",      "MainMenu/Tutorial",   "help",     page => page.AddHelp())
            { Opened = () => TutorialMenuManager2.Instance.Init() },
        new(MenuTab.Options,      "Options",    "MainMenu/Options",    "settings", page => page.AddOptions())
            { Guarded = true },
        new(MenuTab.Credits,      "Credits",    "MainMenu/Credits",    "info",     page => page.AddCredits())
            { Opened = () => CreditsManager.Instance.Restart() },
    ];

    /// <summary>
    /// These three places are named one by one and are not in the list. Front and Tournament share
    /// the tab NewGame2, so the tab alone doesn't tell them apart.
    /// </summary>
    public static readonly Places Book = new(All,
        Front: new(MenuTab.NewGame2, "Front", "MainMenu/Front", "cottage", page => page.AddFrontPage()),
        Seats: new(MenuTab.NewGame3, "Seats", "NewGame/WhoPlays", "summer", page => page.AddNewGameSetup())
            { Submitted = () => NewGameSetupManager.Instance.PlayButton.Click() },
        Tournament: new(MenuTab.NewGame2, "Tournament page", "Tournament/Title", "trophy", page => page.AddTournament()));

    /// <summary>
    /// Looked up at each use, so that no static field here holds on to a menu.
    /// </summary>
    static MenuManager Menu => MenuManager.Instance;

    static void AddExpansions(SceneObject page) => page.AddExpansions().Activated += () =>
    {
        // Activating an expansion moves the walk on only while there is one and it is shown.
        if (LorvaneSetupTutorialManager.InstanceOrNull is { Shown: true } walk)
            walk.NextStep();
    };

    /// <summary>
    /// Opening the place passes the unseen news to Init, while focusing passes this one game.
    /// </summary>
    static void OnlineFocus(Guid game) => OnlinePlayManager.Instance.Init(game);

    // With no games of our own to show, the publisher's are all that the player can have come for.
    static void OpenMoreGames()
    {
        MoreGamesManager.Instance.Init();
        if (MoreGamesManager.Products.Any())
            return;
        // When the page stands: the stall keeps a picture of what lies behind it.
        Menu.After(Times.Medium, () =>
        {
            // The player may have left the page during the delay, and then nothing opens.
            if (Menu.IsOpen(MenuTab.MoreGames))
                Menu.ShowPublishersGames?.Invoke();
        });
    }
}
