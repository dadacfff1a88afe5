/*
 * Lists the friends of the shown account and lets the player ask for, end, accept or reject a
 * friendship with it. LoadFriends fetches the list and UpdateFriends sorts it, counts open
 * requests and shows the rows. The buttons of the head lead through Act, for adding and removing
 * after a question by Confirm, and then to LoadOwnProfile. Changes in the repository come in
 * through FriendsChanged.
 */
using korvo.BaseLogic;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

// The friends of the shown account, and the player's friendship with it. Each action ends at the own profile.
public partial class ProfileManagerBase
{
    readonly Replies friends = new();

    public required NoticedList Friends { private get; init; }
    public required Text RequestsNotice { private get; init; }
    public required PlayerSearchManager Search { private get; init; }

    public void LoadFriends()
    {
        Friends.Wait();
        RequestsNotice.Object.Active = false;
        var call = ProfileRepo.Instance.Friends(ID);
        // Anew drops the reply to an earlier request, so a slow one can't put an old list over a
        // newer one.
        friends.Anew().Await(call, map => UpdateFriends(map.Values), failed: () => Friends.Fail(Refusals.Explain(call.Error), LoadFriends));
    }

    public void AddFriendClicked() =>
        Confirm("Profile/ConfirmAddFriend", other => Friendships.Ask(other.korvoId, other.DisplayName, other.ProfilePicUrl, other.GamesInfo));

    public void RemoveFriendClicked() =>
        Confirm("Profile/ConfirmRemoveFriend", other => Friendships.Remove(other.korvoId), careful: true);

    /// <summary>
    /// An account must be shown here, as the profile is read without a check.
    /// </summary>
    public void AcceptFriendship() => Act(Friendships.Accept(ID, profile!.DisplayName, profile.ProfilePicUrl, profile.GamesInfo));
    public void RejectFriendship() => Act(Friendships.Reject(ID));

    protected virtual void AddFriend(SceneObject list, FriendInfo friend) => list.AddFriendRow(friend, mine: IsOwn);

    void UpdateFriends(IEnumerable<FriendInfo> all)
    {
        // False sorts before true, so requests the player hasn't accepted come first, then friends
        // by name.
        var sorted = all.OrderBy(friend => friend.AcceptedSelf).ThenBy(friend => friend.DisplayName, Alphabet.Order).ToList();
        var requests = IsOwn ? sorted.Count(friend => !friend.AcceptedSelf) : 0;
        RequestsNotice.Object.Active = requests > 0;
        foreach (var page in Pages.Where(page => page.Tab == Tab.Friends))
            page.Sign.ShowCount(0, requests);
        if (IsOwn && requests == 0)
            MenuManager.Instance.ShowProfileNotification(false);
        Friends.Show(sorted, AddFriend, Term(IsOwn ? "Profile/NoFriends" : "Profile/NoFriendsOfOther"));
    }

    // Not at once: the row whose button has changed the list is still at work.
    void FriendsChanged()
    {
        // The old rows stay until the reply is there, since nothing is cleared or shown as waiting
        // first.
        if (IsOwn && Live)
            After(0.1, () => friends.Anew().Await(ProfileRepo.Instance.Friends(ID), map => UpdateFriends(map.Values)));
    }

    void Confirm(string question, Func<korvoAccountInfo, Promise> action, bool careful = false)
    {
        // The account is taken when the question is put, so the answer applies to it even if the
        // profile changes meanwhile.
        var other = profile!;
        YesNoActionPanelManager.Instance.Init(Term(question), yes: () => Act(action(other)), careful: careful);
    }

    void Act(Promise action) => account.Await(Head.Friendship.During(action), LoadOwnProfile);
}
