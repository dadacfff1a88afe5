using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Version = Vineyard.Client.Look.Version;

namespace Vineyard.Client.Online;

/// <summary>The older menus: where they differ from today's, they put a page of their own in its place.</summary>
public static class OlderMenus
{
    /// <summary>For a menu of which only the first page has been seen.</summary>
    public static void TurnOn()
    {
        var menu = MenuManager.Instance;
        menu.Version = Version.v0;
        menu.Places = menu.Places with
        {
            All = [.. menu.Places.All.Select(place => place.Tab switch
            {
                MenuTab.NewGame1     => place with { Build = OlderNewGame.AddWays, Opened = null },
                MenuTab.RunningGames => place with { Build = AddRunningGames },
                MenuTab.Tutorial     => place with { Build = OlderLessonsLayout.AddTo, Opened = null },
                MenuTab.Options      => place with { Build = OlderOptions.AddTo },
                MenuTab.Lobbys       => place with { Offered = () => false },
                _                    => place,
            })],
            Seats = menu.Places.Seats with { Build = OlderNewGame.AddSeats },
            Front = menu.Places.Front with { Build = AddFront },
        };
        LoadingBlockerManager.Instance.Version = Version.v0;
        OptionsManager.Instance.ChosenSpeed = Preferences.SpeedSlider;
        Layers.Of(Layer.GameMenu).AddOlderReport();
        var cards = SmallProfileManager.Instance.Object.Add<AllSmallProfilesManager>();
        SmallProfileManager.Instance.ShowSeat = cards.Open;
        GameRoads.Instance.BuildScreen += () => MainGameScreenManager.Instance.SetUpFor += _ => cards.UpdateData();
        menu.PermissionsUpdated();
        menu.PlayClicked();
    }

    /// <summary>"Learn" has no page about the controls to which a sign could lead.</summary>
    static void AddFront(SceneObject page)
    {
        page.AddFrontPage();
        page.Find("Help")!.Active = false;
    }

    /// <summary>All games in one list, so each strip says of what kind it is.</summary>
    static void AddRunningGames(SceneObject page)
    {
        var games = page.AddRunningGames();
        games.ShowsAll = true;
        foreach (var sign in page.AllBelow<Sign>(includeInactive: true))
            sign.Object.Active = false;
        page.GetBelow<RunningGamesList>()!.AddGame = (place, entry) =>
        {
            place.AddRunningGame(entry).ClockTitle = Term("Time Left");
            var (lines, kind) = (place.Find("Strip/Lines")!, entry.ShownUnder is { } sign ? Term("Running/Filter" + sign) : default);
            lines.AddText("Gametype", kind, Lettering.Note, Palette.TextSoft).OneLine(Align.Start).Object.SendToBack();
            foreach (var line in lines.Children)
                line.Sized(0, 17);
        };
        page.Add(new SignInBox(games));
    }

    /// <summary>Says in the message box that the player is being signed in, and lets them sign out instead.</summary>
    sealed class SignInBox(OnlinePlayManager games) : Component
    {
        bool shown;

        protected override void Tick()
        {
            if (shown == games.Fetching)
                return;
            shown = games.Fetching;
            if (shown)
                LoadingBlockerManager.Instance.ShowBlock(
                    Term("Account/Login"), Term("Generic/Cancel"), ProfileManagerBase.LogoutClicked, delay: 4, delayPanel: 0.5f);
            else
                LoadingBlockerManager.Instance.HideBlock();
        }
    }
}
