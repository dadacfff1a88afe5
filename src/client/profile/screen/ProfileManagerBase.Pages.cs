/*
 * Switches between the pages and loads what the open one shows. A click on a sign comes to
 * TabClicked, which calls ShowTab and, if an account is shown, Reload. ShowTab alone changes signs
 * and contents without loading, as Enter and Init need it.
 */
namespace Vineyard.Client.Profile;

// The signs and their pages.
public partial class ProfileManagerBase
{
    /// <summary>
    /// None matches no page; Init takes it to mean that the open page stays.
    /// </summary>
    public enum Tab { None = -1, Profile, Friends, Ranking, Replays }

    public sealed record Page(Tab Tab, Sign Sign, SceneObject Content);

    public required IReadOnlyList<Page> Pages { protected get; init; }

    public Tab OpenTab { get; private set; }

    /// <summary>Opens a page and loads it again. The action follows when it is open.</summary>
    public virtual void TabClicked(Tab tab, Action? action = null)
    {
        ShowTab(tab);
        if (profile != null)
            Reload(tab);
        // The action doesn't wait for the replies to what Reload has just requested.
        action?.Invoke();
    }

    public void MenuToProfile(Action? action = null) => TabClicked(FirstPage, action);

    public void ProfileClicked() => MenuToProfile();

    protected virtual Tab FirstPage => Tab.Profile;

    void Reload(Tab tab)
    {
        switch (tab)
        {
            case Tab.Profile:
                LoadAchievements();
                LoadStatistics();
                break;
            case Tab.Friends: LoadFriends(); break;
            case Tab.Ranking: LoadRanking(); break;
            case Tab.Replays: LoadReplays(); break;
        }
    }

    void ConnectSigns()
    {
        foreach (var page in Pages)
            page.Sign.OnOpened(() => TabClicked(page.Tab));
    }

    protected virtual void ShowTab(Tab tab)
    {
        OpenTab = tab;
        foreach (var page in Pages)
        {
            // With the event, the sign would call TabClicked again.
            page.Sign.SetWithoutEvent(page.Tab == tab);
            page.Content.Active = page.Tab == tab;
        }
    }
}
