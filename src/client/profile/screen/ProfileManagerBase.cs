using korvo.BaseLogic;
using Vineyard.Client.Identity;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>The place "Profile": one account, the player's or another's, on pages under one head.</summary>
public partial class ProfileManagerBase : qvSceneSingleton<ProfileManagerBase>
{
    const string Loading = "Menu/Loading Profile";
    const float CancelAfter = 7;

    /// <summary>For who is to be shown next, and for what is done about the one who is shown.</summary>
    readonly Replies account = new();
    korvoAccountInfo? profile;

    /// <summary>Head and pages. While no account is shown, the notice stands in their place.</summary>
    public required SceneObject Content { private get; init; }
    public required Notice Notice { private get; init; }
    /// <summary>Under the notice: the way out of an account that doesn't load.</summary>
    public required Button GiveUpButton { private get; init; }
    public required ProfileHead Head { protected get; init; }

    /// <summary>The shown account; empty while there is none.</summary>
    public Guid ID => profile?.korvoId ?? Guid.Empty;
    public bool IsOwn => ID == ProfileRepo.MyId;

    /// <summary>Opens the place in the menu at an account.</summary>
    public static void GoTo(Guid id) => MenuManager.Instance.Open(MenuTab.Profile, () => Instance.Enter(id));

    /// <summary>The place has been opened. It begins at the first page, and at the own account unless another is named.</summary>
    public void Enter(Guid? id = null)
    {
        Clear();
        ShowTab(FirstPage);
        if (MenuManager.Instance.Server == null)
            Notice.NoServer();
        else if (id is { } other && other != ProfileRepo.MyId)
            Open(other);
        else
            LoadOwnProfile();
    }

    /// <summary>Signs in, if need be.</summary>
    public void LoadOwnProfile()
    {
        if (profile == null)
            Wait();
        account.Anew().Await(korvoIdentityManager.Instance.SignIn().Refusal(), refusal =>
        {
            if (refusal is { } why)
            {
                Failed(why, LoadOwnProfile, signedIn: false);
                return;
            }
            LoadingBlockerManager.Instance.ShowBlock(Term(Loading), Term("Generic/Cancel"), LogoutClicked, CancelAfter, delayPanel: 0.5f);
            account.Await(ProfileRepo.Instance.MyProfile().AsPromise().Always(() => EndBlock(Loading)), own =>
            {
                if (own.IsError)
                    Failed(Refusals.Explain(own), LoadOwnProfile, signedIn: true);
                else
                    Init(own.Value, isOwn: true, canAddFriend: true, acceptrejectfriend: false, Tab.None);
            });
        });
    }

    /// <summary>Fetches an account and shows its first page, with the buttons that fit the player's list of friends.</summary>
    public void Open(Guid id)
    {
        var repo = ProfileRepo.Instance;
        if (profile == null)
            Wait();
        var call = repo.Profile(id);
        account.Anew().Await(repo.MyFriends, Show, failed: Show);

        void Show() => account.Await(call, found =>
        {
            var relation = repo.RelationTo(id);
            Init(found, relation == Relation.Self, relation == Relation.Stranger, relation == Relation.RequestReceived, Tab.Profile);
        }, failed: () => Failed(Refusals.Explain(call.Error), () => Open(id), signedIn: false));
    }

    /// <param name="tab">With <see cref="Tab.None"/> the open page stays open.</param>
    public virtual void Init(korvoAccountInfo? profile, bool isOwn, bool canAddFriend, bool acceptrejectfriend, Tab tab)
    {
        if (profile == null || profile.korvoId == Guid.Empty)
        {
            LogoutClicked();
            return;
        }
        Clear();
        this.profile = profile;
        if (isOwn)
        {
            AccountInformationHolder.Instance.Id = profile.korvoId;
            Db.Log($"Account ID set to {profile.korvoId} in ProfileManagerBase:InitV20.", this);
            Preferences.ProfileName.Value = profile.DisplayName ?? "";
            Preferences.ProfileImage.Value = profile.ProfilePicUrl ?? "";
        }
        Head.Show(profile, isOwn);
        Head.Friendship.Show(add: canAddFriend && !isOwn, remove: !isOwn && !canAddFriend && !acceptrejectfriend, answer: acceptrejectfriend);
        ShowContent(true);
        if (tab != Tab.None)
            ShowTab(tab);

        LoadFriends();
        LoadAchievements();
        LoadStatistics();
        LoadRanking();
        if (OpenTab == Tab.Replays)
            LoadReplays();
    }

    /// <summary>Shows nobody, and drops every reply that is on its way.</summary>
    public void Clear()
    {
        profile = null;
        foreach (var replies in (Replies[])[account, friends, statistics, achievements, ranking, replays])
            replies.Anew();
        Search.Hide();
        HideProfilePicPicker();
        Friends.Clear();
        ClearStatistics();
        ShowContent(false);
    }

    protected override void SetUp()
    {
        ConnectSigns();
        var entered = false;
        Head.NameField.Submitted += _ => entered = true;
        Head.NameField.Ended += name =>
        {
            if (Stage.Input.IsHeld(Key.Escape))
                Head.NameField.SetWithoutEvent(profile?.DisplayName ?? "");
            // The keys pass through the field on their way, and that ends an editing too.
            else if (entered || name != profile?.DisplayName)
                NameChanged(name);
            entered = false;
        };
        Head.Friendship.AddButton.Clicked += AddFriendClicked;
        Head.Friendship.RemoveButton.Clicked += RemoveFriendClicked;
        Head.Friendship.AcceptButton.Clicked += AcceptFriendship;
        Head.Friendship.RejectButton.Clicked += RejectFriendship;
        ProfileRepo.Instance.Changed += FriendsChanged;
        korvoIdentityManager.Instance.LoggedOut += SignedOut;
    }

    /// <summary>Takes a message of ours away, and none that has come since.</summary>
    static void EndBlock(string term)
    {
        if (LoadingBlockerManager.Instance.Message.Words.TermName == term)
            LoadingBlockerManager.Instance.HideBlock();
    }

    void SignedOut()
    {
        Clear();
        Notice.NoAnswer(Term("Profile/NeedsAccount"), LoadOwnProfile);
    }

    void Wait()
    {
        GiveUpButton.Object.Active = false;
        Notice.Waiting(Term("Generic/Loading"));
    }

    void Failed(Words why, Action tryAgain, bool signedIn)
    {
        if (profile != null)
        {
            LoadingBlockerManager.Tell(why);
            return;
        }
        Notice.NoAnswer(why, tryAgain);
        GiveUpButton.Object.Active = signedIn;
    }

    void ShowContent(bool shown)
    {
        (Content.Active, GiveUpButton.Object.Active) = (shown, false);
        Notice.Hide();
        foreach (var page in Pages)
            page.Sign.Interactable = shown;
    }
}
