using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using FriendMap = System.Collections.Generic.Dictionary<System.Guid, korvo.BaseLogic.FriendInfo>;

namespace Vineyard.Client.Profile;

/// <summary>How the player stands to an account.</summary>
public enum Relation { Stranger, Self, Friend, RequestSent, RequestReceived }

/// <summary>The way to accounts, and the player's friends as last fetched and since changed. Nothing of it goes to disk.</summary>
public sealed class ProfileRepo : qvSceneSingleton<ProfileRepo>
{
    static readonly TimeSpan MyFriendsGetSpan = TimeSpan.FromMinutes(3);

    FriendMap? friends;
    Deferred<FriendMap>? friendsPromise;
    DateTime lastMyFriendsget;

    /// <summary>A push or an action of the player has changed the list.</summary>
    public event Action? Changed;

    public static Guid MyId => AccountInformationHolder.Instance.Id;

    /// <summary>The list itself, not a copy. All who ask during a fetch share it, and it serves for three minutes.</summary>
    public Promise<FriendMap> MyFriends
    {
        get
        {
            Trace("MyFriends called: ");
            if (friendsPromise != null)
                return friendsPromise;
            var promise = new Deferred<FriendMap>();
            if (friends != null && Now - lastMyFriendsget < MyFriendsGetSpan)
                return promise.Resolve(friends);

            // Before any caller's callback: one that asks again must not find the old promise.
            (friendsPromise = promise).Always(() => friendsPromise = null);
            var fetch = Fetch(MyId);
            fetch.Fail(() => promise.RejectWith(fetch.Error)).Done(map =>
            {
                if (promise.IsFulfilled)
                    return;        // the player has signed out meanwhile
                (friends, lastMyFriendsget) = (map, Now);
                promise.Resolve(map);
            });
            return promise;
        }
    }

    static DateTime Now => Net.CoreHub.Time.GetUtcNow().UtcDateTime;

    /// <summary>The lists of others are never kept.</summary>
    public Promise<FriendMap> Friends(Guid id)
    {
        Trace("Friends called: ");
        return id == MyId ? MyFriends : Fetch(id);
    }

    /// <summary>Also tells the client whose account it is.</summary>
    public async Task<ValueOrError<korvoAccountInfo>> MyProfile()
    {
        var reply = await Net.Social.MyProfile();
        if (reply.IsError || reply.Value.AccountInfo is not { } account)
            return ValueOrError<korvoAccountInfo>.Fail(reply.Error ?? "The reply has no account", reply.Fate);
        ConvertLastOnlineToUTC(account.GamesInfo);
        AccountInformationHolder.Instance.Id = account.korvoId;
        Db.Log($"Account ID set to {account.korvoId} in ProfileRepo:MyProfile.", this);
        return account;
    }

    public Promise<korvoAccountInfo> Profile(Guid id)
    {
        var promise = new Deferred<korvoAccountInfo>();
        var call = Net.Social.Profile(new(id));
        call.Done(reply =>
        {
            if (reply.AccountInfo is not { } account)
                return;
            ConvertLastOnlineToUTC(account.GamesInfo);
            if (Find(id) is { } known)
            {
                known.DisplayName = account.DisplayName;
                known.GamesInfo = account.GamesInfo;
                known.ProfilePicUrl = account.ProfilePicUrl;
            }
            promise.Resolve(account);
        }).Always(() => promise.RejectWith(call.Error));
        return promise;
    }

    /// <summary>From memory: before the first fetch everybody is a stranger.</summary>
    public Relation RelationTo(Guid id) => id == MyId ? Relation.Self : Find(id) switch
    {
        { AcceptedSelf: true, AcceptedOther: true } => Relation.Friend,
        { AcceptedSelf: true }                      => Relation.RequestSent,
        { AcceptedOther: true }                     => Relation.RequestReceived,
        _                                           => Relation.Stranger,
    };

    public bool IsFriend(Guid id) => RelationTo(id) == Relation.Friend;
    public bool SentFriendRequestTo(Guid id) => RelationTo(id) == Relation.RequestSent;
    public bool GotFriendRequestFrom(Guid id) => RelationTo(id) == Relation.RequestReceived;
    /// <summary>Somebody waits for the player's answer.</summary>
    public bool AnyRequest => friends?.Values.Any(other => other is { AcceptedSelf: false, AcceptedOther: true }) == true;
    public List<FriendInfo> GetFriends() => [.. friends?.Values.Where(friend => friend is { AcceptedSelf: true, AcceptedOther: true }) ?? []];

    /// <summary>Stores the record as soon as the list is there. It gives what takes that back.</summary>
    public Action AddFriend(FriendInfo friend) => Change(friend.korvoAccountID, friend);

    /// <summary>Removes the record as soon as the list is there. It gives what takes that back.</summary>
    public Action RemoveFriend(Guid id) => Change(id, null);

    public void Logout()
    {
        friends?.Clear();
        lastMyFriendsget = default;
        friendsPromise?.Cancel();
    }

    public static void ConvertLastOnlineToUTC(GamesInfo info)
    {
        if (info.LastOnlineGlobalUTC != default)
            info.LastOnlineGlobalUTC = info.LastOnlineGlobalUTC.ToUniversalTime();
        foreach (var (game, time) in info.LastOnlineSpecificGameUTC.ToList())
            info.LastOnlineSpecificGameUTC[game] = time.ToUniversalTime();
    }

    protected override void SetUp()
    {
        var pushes = LPManager.Instance;
        pushes.AddListener<NotifyFriendRequest>(push => Pushed(push.FriendInfo, keep: true));
        pushes.AddListener<NotifyFriendRequestAnswer>(push => Pushed(push.FriendInfo, keep: push.FriendInfo?.AcceptedOther == true));
        pushes.AddListener<NotifyRemovedFromFriendList>(push => Pushed(push.FriendInfo, keep: false));
        pushes.AddListener<NotifyFriendSettingsUpdate>(push => Pushed(push.FriendInfo, keep: true));
        korvoIdentityManager.Instance.LoggedOut += Logout;
        Net.CoreHub.Returned += Renew;
    }

    /// <summary>While the connection was lost, friends may have come and gone without a push.</summary>
    void Renew()
    {
        if (friends == null)
            return;
        lastMyFriendsget = default;
        MyFriends.Done(_ => Changed?.Invoke());
    }

    static Deferred<FriendMap> Fetch(Guid id)
    {
        var promise = new Deferred<FriendMap>();
        var whose = $"{(id == MyId ? "my account" : "account")}: {id}";
        Db.Log("Friends requested for " + whose);
        var call = Net.Social.Friends(new(id));
        call.Done(reply =>
        {
            var map = new FriendMap();
            foreach (var friend in reply.Friends ?? [])
                ConvertLastOnlineToUTC((map[friend.korvoAccountID] = friend).GamesInfo);
            Db.Log($"{map.Count} friends were returned for {whose}");
            promise.Resolve(map);
        }).Fail(reply =>
        {
            Db.Log("Error in korvoFriendNotificationManager on ApiCall: " + reply.Error);
            promise.RejectWith(call.Error);
        });
        return promise;
    }

    static void Trace(string what)
    {
        if (ParameterHolder.Instance.DebugLog)
            Db.Log(what + Environment.StackTrace);
    }

    FriendInfo? Find(Guid id) => friends?.GetValueOrDefault(id);

    void Pushed(FriendInfo? friend, bool keep)
    {
        if (friend != null)
            Change(friend.korvoAccountID, keep ? friend : null);
    }

    Action Change(Guid id, FriendInfo? record)
    {
        var (list, before, fetched) = (MyFriends, (FriendInfo?)null, default(DateTime));
        list.Done(map =>
        {
            (before, fetched) = (map.GetValueOrDefault(id), lastMyFriendsget);
            Put(map, record);
        });
        // What a later fetch or push has said since is the server's word, and stays.
        return () => list.Done(map =>
        {
            if (map == friends && fetched == lastMyFriendsget && ReferenceEquals(map.GetValueOrDefault(id), record))
                Put(map, before);
        });

        void Put(FriendMap map, FriendInfo? friend)
        {
            if (friend == null)
                map.Remove(id);
            else
                map[id] = friend;
            Changed?.Invoke();
        }
    }
}
