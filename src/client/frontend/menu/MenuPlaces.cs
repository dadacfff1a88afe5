using Vineyard.Client.Online;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Frontend;

/// <summary>A place behind the menu bar. Its page is built when it is first opened.</summary>
/// <param name="Queue">The transitions that lead to it in the older menus.</param>
sealed record MenuPlace(MenuTab Tab, string Name, string Term, string Icon, string Queue, Action<SceneObject> Build)
{
    /// <summary>The parental lock asks first.</summary>
    public bool Guarded { get; init; }
    /// <summary>It can't be opened while the device has no network.</summary>
    public bool Online { get; init; }
    /// <summary>Fills the page, each time it is opened.</summary>
    public Action? Opened { get; init; }
    /// <summary>A place with nothing behind it is left out of the bar.</summary>
    public Func<bool> Offered { get; init; } = () => true;
}

/// <summary>The places in the order of the bar. A new place is a line here.</summary>
static class MenuPlaces
{
    public static readonly IReadOnlyList<MenuPlace> All =
    [
        new(MenuTab.Profile,      "Profile",    "MainMenu/Profile",    "person",   "MenuToProfile",   page => page.AddProfile())
            { Guarded = true, Online = true, Opened = () => ProfileManagerBase.Instance.Enter() },
        new(MenuTab.Messages,     "Messages",   "MainMenu/Messages",   "mail",     "MenuToMessages",  page => page.AddMessages())
            { Guarded = true, Online = true, Opened = () => MessagesPage.Instance.Enter() },
        new(MenuTab.MoreGames,    "More games", "MainMenu/MoreGames",  "trophy",   "MenuToMoreGames", page => page.AddMoreGames())
            { Guarded = true, Opened = OpenMoreGames,
              Offered = () => MoreGamesManager.Products.Any() || Menu.ShowPublishersGames != null },
        new(MenuTab.DLC,          "Expansions", "MainMenu/Expansions", "map",      "MenuToDLC",       page => page.AddExpansions())
            { Opened = () => DLCManagerX.Instance.Init(), Offered = () => GameParameterHolder.Instance is { AllowDlcs: true, Dlcs.Count: > 0 } },
        new(MenuTab.Lobbys,       "Lobbies",    "MainMenu/Lobbies",    "friend",   "MenuToLobbys",    page => page.AddLobbies())
            { Opened = () => LobbysManager.Instance.Show(), Offered = () => GameParameterHolder.Instance.AllowLobbys && !OlderLayout.InUse },
        new(MenuTab.NewGame1,     "New game",   "MainMenu/NewGame",    "summer",   "MenuToPlay",      page => page.AddNewGame())
            { Opened = () => NewGameManager.Instance.Init() },
        new(MenuTab.RunningGames, "Running",    "MainMenu/Running",    "clock",    "MenuToRunning",   page => page.AddRunningGames())
            { Opened = () => OnlinePlayManager.Instance.Init(GameNews.TakeUnseen()) },
        new(MenuTab.Tutorial,     "Learn",      "MainMenu/Tutorial",   "help",     "MenuToTutorial",  page => page.AddHelp())
            { Opened = () => TutorialMenuManager2.Instance.Init() },
        new(MenuTab.Options,      "Options",    "MainMenu/Options",    "settings", "MenuToOptions",   page => page.AddOptions())
            { Guarded = true },
        new(MenuTab.Credits,      "Credits",    "MainMenu/Credits",    "info",     "MenuToCredits",   page => page.AddCredits())
            { Opened = () => CreditsManager.Instance.Restart() },
    ];

    /// <summary>The seats of a new game. The bar stays at "New game".</summary>
    public static readonly MenuPlace Seats = new(MenuTab.NewGame3, "Seats", "NewGame/WhoPlays", "summer", "MenuToLocal", page => page.AddNewGameSetup());

    /// <summary>A tournament. The bar keeps the place that has led to it.</summary>
    public static readonly MenuPlace Tournament =
        new(MenuTab.NewGame2, "Tournament page", "Tournament/Title", "trophy", "MenuToTournament", page => page.AddTournament());

    /// <summary>What is seen while no place is open.</summary>
    public static readonly MenuPlace Front = new(MenuTab.NewGame2, "Front", "MainMenu/Front", "cottage", "MenuToFront", page => page.AddFrontPage());

    static MenuManager Menu => MenuManager.Instance;

    public static MenuPlace? Of(MenuTab tab) => All.FirstOrDefault(place => place.Tab == tab);

    // With no games of our own to show, the publisher's are all that the player can have come for.
    static void OpenMoreGames()
    {
        MoreGamesManager.Instance.Init();
        if (MoreGamesManager.Products.Any()) return;
        // When the page stands: the stall keeps a picture of what lies behind it.
        Menu.After(Times.Medium, () => { if (Menu.IsOpen(MenuTab.MoreGames)) Menu.ShowPublishersGames?.Invoke(); });
    }
}
