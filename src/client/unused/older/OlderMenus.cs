/*
 * Changes the running menu into its older form. TurnOn replaces the way pages are turned, swaps
 * the builders of single places, adds older parts to several layers and connects the seats'
 * profile cards to the game, and only then opens the menu. It works on the managers' shared
 * instances, so they must exist before it is called.
 */
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;

namespace Vineyard.Client.Online;

/// <summary>The older menus: where they differ from today's, they put a page of their own in its place.</summary>
public static class OlderMenus
{
    /// <summary>For a menu of which only the first page has been seen.</summary>
    public static void TurnOn()
    {
        var menu = MenuManager.Instance;
        // All panels are hidden first, and then the page enters by the transition whose name
        // QueueTo makes from its place.
        menu.TurnTo = (place, page, shown) =>
        {
            MenuPanelManager.Instance.HideAll();
            page.EnterBy(QueueTo(place), shown);
        };
        // Only what is named here differs; the rest of each place is carried over. Where Opened is
        // null, the newer page's step on opening is dropped along with its layout.
        menu.Places = menu.Places with
        {
            All = [.. menu.Places.All.Select(place => place.Tab switch
            {
                MenuTab.Profile      => place with { Build = OlderProfileLayout.AddTo },
                MenuTab.Messages     => place with { Build = OlderMessages.AddTo },
                MenuTab.NewGame1     => place with { Build = OlderNewGame.AddWays, Opened = null },
                MenuTab.RunningGames => place with { Build = OlderRunningGames.AddTo },
                MenuTab.Tutorial     => place with { Build = OlderLessonsLayout.AddTo, Opened = null },
                MenuTab.Options      => place with { Build = OlderOptions.AddTo },
                MenuTab.Lobbys       => place with { Offered = () => false },
                _                    => place,
            })],
            Seats = menu.Places.Seats with { Build = OlderNewGame.AddSeats },
            Front = menu.Places.Front with { Build = AddFront },
        };
        LoadingBlockerManager.Instance.Object.Add<Dark>();
        Layers.Of(Layer.Consent).AddOlderConsent();
        Layers.Of(Layer.HandOver).AddOlderRankedQueue();
        OptionsManager.Instance.ChosenSpeed = Preferences.SpeedSlider;
        Layers.Of(Layer.GameMenu).AddOlderReport();
        var cards = SmallProfileManager.Instance.Object.Add<AllSmallProfilesManager>();
        SmallProfileManager.Instance.ShowSeat = cards.Open;
        // The game screen's manager is looked up only when the screen is built, and the cards are
        // then filled each time it raises SetUpFor.
        GameRoads.Instance.BuildScreen += () => MainGameScreenManager.Instance.SetUpFor += _ => cards.UpdateData();
        // These two come last, so that they find the new places and the new way of turning pages.
        menu.PermissionsUpdated();
        menu.PlayClicked();
    }

    /// <summary>
    /// The switch is worked out before the plus, so the prefix goes before every result: NewGame1
    /// gives "MenuToPlay", and a tab not listed, such as Profile, "MenuToProfile".
    /// </summary>
    static string QueueTo(MenuPlace place) => "MenuTo" + place.Tab switch
    {
        MenuTab.NewGame1     => "Play",
        MenuTab.NewGame2     => place.Name,
        MenuTab.NewGame3     => "Local",
        MenuTab.RunningGames => "Running",
        var tab              => tab.ToString(),
    };

    /// <summary>"Learn" has no page about the controls to which a sign could lead.</summary>
    static void AddFront(SceneObject page)
    {
        page.AddFrontPage();
        page.Find("Help")!.Active = false;
    }

    /// <summary>What lies behind the message box is dark from the beginning.</summary>
    sealed class Dark : Component
    {
        /// <summary>
        /// Set again at the end of each frame, so that hiding the panel in between doesn't last.
        /// </summary>
        protected override void EndOfFrame() => LoadingBlockerManager.Instance.Panel.Active = true;
    }
}
