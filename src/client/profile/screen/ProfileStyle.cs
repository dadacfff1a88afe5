using korvo.BaseLogic;
using Tab = Vineyard.Client.Profile.ProfileManagerBase.Tab;

namespace Vineyard.Client.Profile;

/// <summary>What the generations of the menu do differently on the profile. The layout chooses one when it builds the screen.</summary>
public class ProfileStyle
{
    /// <summary>How the log calls it.</summary>
    public virtual string Name => "InitV20";

    public virtual Tab FirstPage => Tab.Profile;

    /// <summary>The page at which an account opens. With <see cref="Tab.None"/> the open one stays.</summary>
    public virtual Tab PageFor(Tab asked) => asked;

    /// <summary>Shows a page whose sign was pressed.</summary>
    public virtual void Turn(ProfileManagerBase.Page? page, Action? then) => then?.Invoke();

    /// <summary>Loads again what a page shows.</summary>
    public virtual void Reload(ProfileManagerBase screen, Tab tab)
    {
        switch (tab)
        {
            case Tab.Profile:
                screen.LoadAchievements();
                screen.LoadStatistics();
                break;
            case Tab.Friends: screen.LoadFriends(); break;
            case Tab.Ranking: screen.LoadRanking(); break;
            case Tab.Replays: screen.LoadReplays(); break;
        }
    }

    public virtual void ShowMarks(ProfileHead head, korvoAccountInfo account, bool isOwn)
    {
        head.Seen.ShowLastOnline(LastOnline.Since(account.GamesInfo)).Object.Active = !isOwn;
        head.Marks.Badge.ShowRemote("badges/", account.BadgePicUrl);
        head.Marks.Corner.ShowRemote("corners/", account.CornerPicUrl);
        head.BackToOwn.Object.Active = !isOwn;
        head.BackToOwn.Object.Find<AvatarElement>("Avatar").Init(Preferences.ProfileImage.Value);
    }

    /// <param name="mine">It is the player's own list, so a request in it is theirs to answer.</param>
    public virtual void AddFriend(IElement list, FriendInfo friend, bool mine) => list.AddFriendRow(friend, mine);
}
