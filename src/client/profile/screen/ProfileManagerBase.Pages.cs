using Vineyard.Client.Menus;

namespace Vineyard.Client.Profile;

// The signs and their pages. The older layout begins at the friends, has a page for the achievements, and turns pages by queues.
public sealed partial class ProfileManagerBase
{
    /// <summary>Only the older layout has a page "Achievements"; its page "Profile" has the statistics alone.</summary>
    public enum Tab { None = -1, Profile, Friends, Ranking, Replays, Achievements }

    /// <param name="Queue">The transitions that lead to it in the older layout.</param>
    public sealed record Page(Tab Tab, Sign Sign, SceneObject Content, string Queue);

    public required IReadOnlyList<Page> Pages { private get; init; }

    public Tab OpenTab { get; private set; }

    static Tab FirstPage => OlderLayout.InUse ? Tab.Friends : Tab.Profile;

    /// <summary>Opens a page and loads it again. The action follows when it is open.</summary>
    public void TabClicked(Tab tab, Action? action = null)
    {
        ShowTab(tab);
        if (profile != null)
            Reload(tab);
        if (OlderLayout.InUse && Pages.FirstOrDefault(page => page.Tab == tab) is { } open)
            PlayQueue(open, action);
        else
            action?.Invoke();
    }

    public void MenuToProfile(Action? action = null) => TabClicked(FirstPage, action);

    public void ProfileClicked() => MenuToProfile();

    void ConnectSigns()
    {
        foreach (var page in Pages)
            page.Sign.OnOpened(() => TabClicked(page.Tab));
    }

    void Reload(Tab tab)
    {
        if (tab == Tab.Profile && !OlderLayout.InUse)
            LoadAchievements();
        if (tab == Tab.Profile)
            LoadStatistics();
        if (tab == Tab.Friends && !OlderLayout.InUse)
            LoadFriends();
        if (tab == Tab.Ranking)
            LoadRanking();
        if (tab == Tab.Replays)
            LoadReplays();
    }

    void ShowTab(Tab tab)
    {
        OpenTab = tab;
        foreach (var page in Pages)
        {
            page.Sign.SetWithoutEvent(page.Tab == tab);
            page.Content.Active = page.Tab == tab;
        }
    }

    static void PlayQueue(Page page, Action? then)
    {
        var queues = qvTransitionQueueManager.Instance;
        if (page.Content.Get<qvPanelTweener>() is { } fade)
        {
            if (!queues.Has(page.Queue))
                queues.Add(page.Queue, [(fade, "Enter")]);
            fade.GoToTransition("Exit");
        }
        queues.CurrentState = "";
        queues.Play(page.Queue, then);
    }
}
