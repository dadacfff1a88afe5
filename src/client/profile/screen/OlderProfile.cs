using korvo.BaseLogic;
using Tab = Vineyard.Client.Profile.ProfileManagerBase.Tab;

namespace Vineyard.Client.Profile;

/// <summary>
/// The profile in the older menus: it begins at the friends, has a page for the achievements, and turns pages by queues. A friend's
/// request is only named in the list, and answered on the profile of who asks.
/// </summary>
sealed class OlderProfile : ProfileStyle
{
    const int OnlineMinutes = 2;

    public override string Name => "Init";
    public override Tab FirstPage => Tab.Friends;
    public override Tab PageFor(Tab asked) => Tab.None;

    public override void Turn(ProfileManagerBase.Page? page, Action? then)
    {
        if (page == null)
        {
            then?.Invoke();
            return;
        }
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

    public override void Reload(ProfileManagerBase screen, Tab tab)
    {
        switch (tab)
        {
            case Tab.Profile: screen.LoadStatistics(); break;
            case Tab.Ranking: screen.LoadRanking(); break;
            case Tab.Replays: screen.LoadReplays(); break;
        }
    }

    public override void ShowMarks(ProfileHead head, korvoAccountInfo account, bool isOwn)
    {
        head.Seen.ShowLastOnline(isOwn ? TimeSpan.Zero : LastOnline.Since(account.GamesInfo), OnlineMinutes);
        head.GameBadge.ShowPlayed(account.GamesInfo);
        head.BackToOwn.Object.Active = false;
    }

    public override void AddFriend(IElement list, FriendInfo friend, bool mine) => list.AddOlderFriendRow(friend);
}
