namespace Vineyard.Client.Profile;

// The signs and their pages.
public sealed partial class ProfileManagerBase
{
    /// <summary>Only the older layout has a page "Achievements"; its page "Profile" has the statistics alone.</summary>
    public enum Tab { None = -1, Profile, Friends, Ranking, Replays, Achievements }

    /// <param name="Queue">The transitions that lead to it in the older layout.</param>
    public sealed record Page(Tab Tab, Sign Sign, SceneObject Content, string Queue);

    public required IReadOnlyList<Page> Pages { private get; init; }

    public Tab OpenTab { get; private set; }

    /// <summary>Opens a page and loads it again. The action follows when it is open.</summary>
    public void TabClicked(Tab tab, Action? action = null)
    {
        ShowTab(tab);
        if (profile != null)
            Style.Reload(this, tab);
        Style.Turn(Pages.FirstOrDefault(page => page.Tab == tab), action);
    }

    public void MenuToProfile(Action? action = null) => TabClicked(Style.FirstPage, action);

    public void ProfileClicked() => MenuToProfile();

    void ConnectSigns()
    {
        foreach (var page in Pages)
            page.Sign.OnOpened(() => TabClicked(page.Tab));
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
}
