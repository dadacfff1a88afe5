using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Menus;

/// <summary>The hub of the main menu: the bar, and the place that is open behind it.</summary>
public sealed partial class MenuManager : qvSceneSingleton<MenuManager>, IGameMenu
{
    readonly Dictionary<MenuPlace, qvPanelTweener> pages = [];
    MenuPlace? open;

    public required Places Places { get; set; }
    public required MenuPanelManager Panels { private get; init; }
    public required MenuScenery Scenery { private get; init; }
    public required qvPanelTweener Bar { private get; init; }
    public required Dictionary<MenuTab, Tab> Buttons { private get; init; }
    /// <summary>All of the menu but the valley. The intro keeps it unseen.</summary>
    public required CanvasGroup MainCanvasGroup { get; init; }

    /// <summary>Brings in a page that has been built, and says when it is there.</summary>
    public Action<MenuPlace, qvPanelTweener, Action> TurnTo { private get; set; } = (_, page, shown) => MenuPanelManager.Instance.Show(page, shown);
    /// <summary>Null in a copy of the game without online play.</summary>
    public IMenuServer? Server { get; set; }
    /// <summary>Opens the publisher's stall, in an edition that has one.</summary>
    public Action? ShowPublishersGames { get; set; }
    public MenuTab Tab { get; private set; }
    internal MenuPlace? Place => open;
    public bool Online => Server != null;
    /// <summary>The player waits in the queue for ranked games. The matchmaking says so.</summary>
    public bool InRankedQueue { get; set; }

    /// <summary>For longer than a blink.</summary>
    public bool ConnectionLost { get; set; }
    public bool ShowsTournament => open == Places.Tournament;
    /// <summary>A dialog lies over the menu.</summary>
    public bool Covered => !Stage.Events.KeysReach(Panels.Object);

    public void PlayClicked() => Open(MenuTab.NewGame1);
    public void RunningClicked() => Open(MenuTab.RunningGames);
    public void TutorialClicked() => Open(MenuTab.Tutorial);
    public void OptionsClicked() => Open(MenuTab.Options);
    public void DLCClicked() => Open(MenuTab.DLC);
    public void CreditsClicked() => Open(MenuTab.Credits);
    public void ProfileClicked() => Open(MenuTab.Profile);
    public void MessagesClicked() => Open(MenuTab.Messages);
    public void MoreGamesClicked() => Open(MenuTab.MoreGames);
    public void LobbysClicked() => Open(MenuTab.Lobbys);

    /// <summary>The publisher's stall opens over the page that is open.</summary>
    public void BelmoraMoreGamesClicked()
    {
        Tab = MenuTab.BelmoraMoreGames;
        ShowPublishersGames?.Invoke();
    }

    /// <summary>Opens the running games with one of them in focus, under its sign if that is given. It resolves when they are shown.</summary>
    public Promise RunningClicked(Guid focusid, GamesFilter? filter = null)
    {
        if (filter != null)
            Preferences.RunningGamesFilter.Value = (int)filter;
        var list = Places.Of(MenuTab.RunningGames)!;
        return Present(list, () => list.Focused?.Invoke(focusid));
    }

    /// <summary>Opens a place as a click on its button does.</summary>
    public void Open(MenuTab tab) => Open(tab, null);

    /// <summary>The same, with another filling than the place's own.</summary>
    public void Open(MenuTab tab, Action? fill)
    {
        if (Places.Of(tab) is not { } place || !place.Offered())
            return;
        ParentalLockManager.Guard(place.Guarded, () =>
        {
            if (!place.Online || CheckNetworkConnection(showpopup: true))
                Present(place, fill);
        });
    }

    /// <summary>Shows the seats of a new game.</summary>
    public void OpenSeats() => Present(Places.Seats);
    public void OpenTournamentPage() => Present(Places.Tournament);

    public void OpenFront() => Present(Places.Front);

    /// <summary>One step towards the way out: from the seats to the kinds of games, from a place to the front page, from there out of the game.</summary>
    public void Back()
    {
        if (open == Places.Front)
            AskToQuit();
        else if (ShowsTournament && Tab == MenuTab.RunningGames)
            RunningClicked();
        else if (ShowsTournament || open == Places.Seats)
            PlayClicked();
        else if (open != null)
            OpenFront();
    }

    public void AskToQuit() => YesNoActionPanelManager.Instance.Init(Term("Menu/ConfirmQuit"), yes: QuitClicked);
    public void QuitClicked() => Stage.Quit();

    public void ShowProfileNotification(bool show) => SetNews(MenuTab.Profile, show ? 1 : 0);
    public void ShowMessagesNotification(bool show) => SetUnreadThreads(show ? Math.Max(1, Buttons[MenuTab.Messages].News) : 0);
    public void SetUnreadThreads(int count) => SetNews(MenuTab.Messages, count);
    public void SetLobbysNotification(int count) => SetNews(MenuTab.Lobbys, count);
    public void SetOpenOnlineGames(int count) => SetNews(MenuTab.RunningGames, count);

    public bool IsOpen(MenuTab tab) => Live && open?.Tab == tab;

    public void Show() => Object.Active = true;

    public void Hide()
    {
        open = null;
        FinishEntering();
        Panels.HideAll();
        foreach (var panel in pages.Values.Append(Bar))
            panel.GoToTransition("Exit");
        Scenery.SetHazy(false);
        ShowButtons();
        Object.Active = false;
    }

    /// <summary>Brings the bar in line with what this build offers to this player.</summary>
    public void PermissionsUpdated()
    {
        foreach (var place in Places.All)
            Buttons[place.Tab].Object.Active = place.Offered();
    }

    /// <summary>A button of the bar was pressed. It shows what is open, whatever comes of that.</summary>
    internal void Pressed(MenuTab tab)
    {
        ShowButtons();
        if (open?.Tab != tab)
            Open(tab);
    }

    /// <param name="fill">In place of what the place does when it is opened.</param>
    Deferred Present(MenuPlace place, Action? fill = null)
    {
        var shown = new Deferred();
        (open, Tab) = (place, place == Places.Tournament ? Tab : place.Tab);
        ShowButtons();
        MarkAsSeen(place.Tab);
        SoundManager.InstanceOrNull?.ToggleCreditsSound(place.Tab == MenuTab.Credits);
        Scenery.SetHazy(place != Places.Front);

        FinishEntering();
        var page = PageOf(place);
        TurnTo(place, page, () => shown.Resolve());
        (fill ?? place.Opened)?.Invoke();
        _ = page.Object.Get<IRefreshedPart>()?.Refresh();
        return shown;
    }

    // The player's next click doesn't wait for a page that is still coming in.
    void FinishEntering()
    {
        foreach (var page in pages.Values.Where(page => page.CurrentTransition == "Enter").ToList())
            page.GoToTransition("Enter");
    }

    qvPanelTweener PageOf(MenuPlace place)
    {
        if (pages.TryGetValue(place, out var page))
            return page;
        page = pages[place] = Panels.AddMenuPage(place);
        Panels.Panels.Add(page);
        return page;
    }

    void ShowButtons()
    {
        var lit = open == Places.Seats ? MenuTab.NewGame1 : ShowsTournament ? Tab : open?.Tab;
        foreach (var (tab, button) in Buttons)
            button.SetWithoutEvent(tab == lit);
    }

    void MarkAsSeen(MenuTab tab)
    {
        if (tab == MenuTab.DLC)
            Preferences.DLCVersion.Value = ParameterHolder.Instance.DLCVersion;
        if (tab == MenuTab.MoreGames)
            Preferences.NewGamesVersion.Value = ParameterHolder.Instance.NewGamesVersion;
        if (tab == MenuTab.Messages)
            TopPanelManager.UpdateMessageImage(false);
        if (tab is MenuTab.DLC or MenuTab.MoreGames or MenuTab.Profile)
            SetNews(tab, 0);
    }

    void SetNews(MenuTab tab, int count)
    {
        if (Buttons.TryGetValue(tab, out var button))
            button.News = count;
        // The table has one sign for letters, invitations and friends' requests.
        if (Buttons[MenuTab.Messages].News == 0 && Buttons[MenuTab.Profile].News == 0)
            TopPanelManager.UpdateMessageImage(false);
    }
}
