/*
 * Turns the server's pushes about friend requests into toasts, and keeps the profile mark in the
 * menu in step with the requests still open. Wake subscribes the handlers, and each toast carries
 * a click action that looks whether a game is on. ProfileRepo hears the same pushes and stores the
 * records, so nothing is stored here.
 */
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Profile;

/// <summary>Tells of a friend request and of the answer to one. The toast leads to the other player.</summary>
sealed class FriendNews : Component
{
    static bool InMenu => GameHolder.Instance.CurrentGameGuid == Guid.Empty;

    protected override void Wake()
    {
        LPManager.Instance.AddListener<NotifyFriendRequest>(Asked);
        LPManager.Instance.AddListener<NotifyFriendRequestAnswer>(Answered);
        // Worked out again at each change of the list, so the mark goes out with the last open
        // request.
        ProfileRepo.Instance.Changed += () => MenuManager.InstanceOrNull?.ShowProfileNotification(ProfileRepo.Instance.AnyRequest);
        // Logout empties the list without raising Changed, so the mark has to be put out here.
        korvoIdentityManager.Instance.LoggedOut += () => MenuManager.InstanceOrNull?.ShowProfileNotification(false);
    }

    static void Asked(NotifyFriendRequest push)
    {
        if (push.FriendInfo is not { } other)
            return;
        // Set at once, as the repo raises Changed only when its list is there.
        MenuManager.InstanceOrNull?.ShowProfileNotification(true);
        TopPanelManager.UpdateMessageImage(true);
        NotificationsManager.Instance.NewNotification(Term("Notifications/NotificationNewFriend", Literal(other.DisplayName)), () =>
        {
            // Asked at the click, as a game may have begun or ended since the toast came.
            if (InMenu)
                ProfileManagerBase.GoTo(other.korvoAccountID);
            else
                SmallProfileManager.Instance.Init(isai: false, islocal: false, other.korvoAccountID, other.DisplayName, other.ProfilePicUrl, isOwn: false,
                canAddFriend: false, acceptrejectfriend: true);
        });
    }

    static void Answered(NotifyFriendRequestAnswer push)
    {
        if (push.FriendInfo is not { } other)
            return;
        var answer = Term(other.AcceptedOther ? "Notifications/accepted" : "Notifications/rejected");
        NotificationsManager.Instance.NewNotification(Term("Notifications/NotificationFriendReply", Literal(other.DisplayName), answer), () =>
        {
            if (InMenu)
                ProfileManagerBase.GoTo(other.korvoAccountID);
        });
    }
}
