using Vineyard.Client.Menus;

namespace Vineyard.Client.Frontend;

/// <summary>The four ways into a game: tournament, ranked, casual and local.</summary>
public sealed class NewGameManager : qvSceneSingleton<NewGameManager>
{
    /// <summary>One of the ways, as a card.</summary>
    public sealed record Way(Button Button, Shape Paper, Text Description, string Term);

    public required Way Tournament { private get; init; }
    public required Way Ranked { private get; init; }
    public required Way Casual { private get; init; }
    public required Way Local { private get; init; }
    /// <summary>Turns on the ranked card while the player waits for rivals.</summary>
    public required SceneObject Searching { private get; init; }

    /// <summary>The player waits in the queue for ranked games. The matchmaking says so, whether this page has been built or not.</summary>
    public static bool InRankedQueue => MenuManager.InstanceOrNull is { InRankedQueue: true };

    static MenuManager Menu => MenuManager.Instance;

    public void Init()
    {
        var (offered, online) = (GameParameterHolder.Instance, Menu.Server != null);
        Show(Tournament, true, online && offered.AllowTournaments);
        Show(Ranked, offered.AllowRankedGames, online);
        Show(Casual, offered.AllowCasualGames, online);
        Show(Local, offered.AllowLocalGames, true);
        Searching.Active = InRankedQueue && !Menu.ConnectionLost;
        Ranked.Paper.ShowTone(Palette.Paper, waits: Searching.Active);
        if (InRankedQueue)
            Ranked.Description.Words = Term(Menu.ConnectionLost ? "Notifications/ConnectionLost" : "Matchmaking/Abort Ranked Game Description");
        // A press too many in the intro ends here, and must not open a tournament.
        Object.GetAbove<KeyboardPanel>()?.MoveFocus(Local.Button.Object);

        void Show(Way way, bool shown, bool open)
        {
            (way.Button.Object.Active, way.Button.Interactable) = (shown, open);
            way.Description.Words = Term(open || online ? way.Term : "Errors/NoServer");
        }
    }

    public static void LocalClicked() => Seats().InitLocalGame();

    public static void FirstGame() => Seats().InitFirstGame();

    public static void CustomClicked() => ParentalLockManager.Guard(true, () => _ = Seats().InitCustomGame());

    public static void RankedGameClicked() => Menu.LaunchMatchmaker(automatchmake: false);
    public static void TournamentClicked() => Menu.Server?.OpenTournament(null);

    static NewGameSetupManager Seats()
    {
        Menu.OpenSeats();
        return NewGameSetupManager.Instance;
    }

    public static void EnterRankedClicked() => UpdateRankedGameButton(true);
    public static void ExitRankedClicked() => UpdateRankedGameButton(false);

    /// <summary>Nobody is looked for while the connection is lost.</summary>
    public static void ShowConnection(bool lost)
    {
        if (Menu.ConnectionLost == lost)
            return;
        Menu.ConnectionLost = lost;
        InstanceOrNull?.Init();
    }

    static void UpdateRankedGameButton(bool waits)
    {
        Menu.InRankedQueue = waits;
        InstanceOrNull?.Init();
    }
}
