namespace Vineyard.Server;

/// <summary>Each account's stance towards another. To accept another is to ask them; two who accept each other are friends.</summary>
sealed class Friends(Store store, Accounts accounts, Notices notices, Allowances allowances)
{
    const int StrangersInAnHour = 30, SameStrangerInAnHour = 10, AskedInAnHour = 60, MostWaiting = 20;

    public const string NotWanted = "This player doesn't want to hear from you.";
    const string ManyInvitations = "This player has many invitations already.", OneStranger = "one stranger";

    static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    // The store holds the numbers.
    enum Stance { None = 0, Accepts = 1, Blocks = 2 }

    public bool Are(Guid one, Guid other) => StanceOf(one, other) == Stance.Accepts && StanceOf(other, one) == Stance.Accepts;

    public bool HasBlocked(Guid account, Guid other) => StanceOf(account, other) == Stance.Blocks;

    /// <summary>One has blocked the other, so nothing may bring them together unasked.</summary>
    public bool AreApart(Guid one, Guid other) => HasBlocked(one, other) || HasBlocked(other, one);

    /// <summary>Whoever has blocked the caller doesn't meet them, wherever that might be.</summary>
    public void RequireUnblocked(Guid caller, Guid other) => Refusal.Unless(!HasBlocked(other, caller), NotWanted);

    /// <summary>
    /// Friends may be invited at any time, strangers not too many of them, nor one to whom many invitations are open, and never those who have
    /// blocked the caller.
    /// </summary>
    /// <param name="waiting">The guest's open invitations of this kind.</param>
    public void RequireWelcome(Guid caller, Guid guest, Func<int> waiting)
    {
        RequireUnblocked(caller, guest);
        if (Are(caller, guest))
            return;
        Refusal.Unless(waiting() < MostWaiting && MayRepeat(caller, guest), ManyInvitations);
        Refusal.Unless(MayAddressStranger(caller), "You have written to many strangers. Please wait a while.");
        Refusal.Unless(MayBeAsked(guest), ManyInvitations);
    }

    /// <summary>The guest has taken an invitation up, so it doesn't count among those that could annoy them.</summary>
    public void TakenUp(Guid caller, Guid guest) => allowances.GiveBack(Pair(caller, guest), OneStranger, SameStrangerInAnHour, Hour);

    public List<Guid> Of(Guid account) => store.Ids($"""
        SELECT own.other FROM friends own JOIN friends back ON back.account = own.other AND back.other = own.account
        WHERE own.account = {account} AND own.stance = {Stance.Accepts} AND back.stance = {Stance.Accepts}
        """);

    /// <summary>Open requests, sent and received, are for the owner's eyes only.</summary>
    public List<FriendInfo> List(Guid owner, Guid viewer) =>
        [.. accounts.FindAll(owner == viewer ? Related(owner) : Of(owner)).Select(other => Entry(owner, other))];

    /// <summary>Asking somebody who has already asked means accepting them.</summary>
    public bool Ask(Guid caller, Guid other, Outbox outbox) => store.Atomically(() =>
    {
        if (other == caller || !accounts.Exists(other) || HasBlocked(other, caller))
            return false;
        if (StanceOf(caller, other) == Stance.Accepts)
            return true;
        if (!HasRoom(caller, outbox))
            return false;

        if (StanceOf(other, caller) == Stance.Accepts)
        {
            Answer(caller, other, accept: true, block: false, outbox);
            return true;
        }
        if (Asking(other) >= MostWaiting || !MayRepeat(caller, other) || !MayAddressStranger(caller) || !MayBeAsked(other))
            return false;

        Set(caller, other, Stance.Accepts);
        notices.Send(other, caller, new NotifyFriendRequest { FriendInfo = Entry(other, caller), Persistent = true }, outbox);
        outbox.TellOthers(caller, new NotifyFriendSettingsUpdate { FriendInfo = Entry(caller, other) });
        return true;
    });

    /// <summary>To block somebody needs no request of theirs.</summary>
    public void Answer(Guid caller, Guid asker, bool accept, bool block, Outbox outbox) => store.Atomically(() =>
    {
        var hasAsked = StanceOf(asker, caller) == Stance.Accepts && StanceOf(caller, asker) == Stance.None;
        if (block && !hasAsked)
        {
            Refusal.Unless(asker != caller && accounts.Exists(asker), "There is no such player.");
            Remove(caller, asker, outbox);
            Set(caller, asker, Stance.Blocks);
            return;
        }
        Refusal.Unless(hasAsked, "There is no such request.");
        notices.Settle(caller, asker);
        if (accept && !block)
        {
            Refusal.Unless(Accepted(caller) < korvoConstants.MaxFriends, $"You can only have {korvoConstants.MaxFriends} friends.");
            Set(caller, asker, Stance.Accepts);
            outbox.Tell(caller, new NotifyFriendSettingsUpdate { FriendInfo = Entry(caller, asker) });
        }
        else
        {
            Set(asker, caller, Stance.None);
            Set(caller, asker, block ? Stance.Blocks : Stance.None);
            outbox.TellOthers(caller, new NotifyRemovedFromFriendList { FriendInfo = Entry(caller, asker) });
        }
        outbox.Tell(asker, new NotifyFriendRequestAnswer { FriendInfo = Entry(asker, caller) });
    });

    /// <summary>Ends a friendship, or a request in either direction.</summary>
    public void Remove(Guid caller, Guid other, Outbox outbox) => store.Atomically(() =>
    {
        if (store.Run($"DELETE FROM friends WHERE stance = {Stance.Accepts} AND account IN ({caller}, {other}) AND other IN ({caller}, {other})") == 0)
            return;

        foreach (var (one, gone) in new[] { (caller, other), (other, caller) })
        {
            notices.Settle(one, gone);
            outbox.TellOthers(one, new NotifyRemovedFromFriendList { FriendInfo = Entry(one, gone) });
        }
    });

    public void RemoveAll(Guid account, Outbox outbox) => Related(account).ForEach(other => Remove(account, other, outbox));

    /// <summary>
    /// The friends of one account become another's too, as far as it has room, and those whom it has blocked stay blocked. What the other account
    /// has decided itself holds.
    /// </summary>
    public void HandOver(Guid from, Guid to, Outbox outbox)
    {
        foreach (var nuisance in store.Ids($"SELECT other FROM friends WHERE account = {from} AND stance = {Stance.Blocks}"))
            if (nuisance != to && StanceOf(to, nuisance) == Stance.None)
                Answer(to, nuisance, accept: false, block: true, outbox);

        var room = Math.Max(0, korvoConstants.MaxFriends - Accepted(to));
        var friends = Of(from).Where(friend => friend != to && !Are(to, friend) && !HasBlocked(friend, to) && !HasBlocked(to, friend));
        foreach (var friend in friends.Take(room).ToList())
        {
            (Guid One, Guid Other)[] sides = [(to, friend), (friend, to)];
            Array.ForEach(sides, side => Set(side.One, side.Other, Stance.Accepts));
            foreach (var (one, other) in sides)
            {
                notices.Settle(one, other);
                outbox.Tell(one, new NotifyFriendSettingsUpdate { FriendInfo = Entry(one, other) });
            }
        }
    }

    /// <summary>The account has another name or picture. Those who have only been asked to be friends didn't ask for that.</summary>
    public void TellOfChange(Guid account, Outbox outbox) =>
        Of(account).ForEach(other => outbox.Tell(other, new NotifyFriendSettingsUpdate { FriendInfo = Entry(other, account) }));

    FriendInfo Entry(Guid owner, Guid other) => Entry(owner, accounts.Get(other));

    FriendInfo Entry(Guid owner, Account account)
    {
        var (info, other) = (account.Info, account.Id);
        return new()
        {
            korvoAccountID = other, DisplayName = info.DisplayName, ProfilePicUrl = info.ProfilePicUrl, GamesInfo = info.GamesInfo,
            AcceptedSelf = StanceOf(owner, other) == Stance.Accepts,
            AcceptedOther = StanceOf(other, owner) == Stance.Accepts,
            Blocked = HasBlocked(owner, other),
        };
    }

    bool MayAddressStranger(Guid caller) => May(caller.ToString(), "strangers", StrangersInAnHour);

    /// <summary>Each wish is told at once, also one that is taken back in the next moment.</summary>
    bool MayRepeat(Guid caller, Guid guest) => May(Pair(caller, guest), OneStranger, SameStrangerInAnHour);

    /// <summary>It takes several accounts to use this up, which then keep other strangers away for a while, but no friends.</summary>
    bool MayBeAsked(Guid guest) => May(guest.ToString(), "asked by strangers", AskedInAnHour);

    bool May(string who, string what, int most) => allowances.Take(who, what, most, Hour);

    static string Pair(Guid caller, Guid guest) => $"{caller}{guest}";

    bool HasRoom(Guid account, Outbox outbox)
    {
        var count = Accepted(account);
        if (count >= korvoConstants.MaxFriends)
            outbox.Tell(account, new NotifyLimitReachedMessage { ErrorCode = LimitCodes.Friends, CurrentCount = count, Limit = korvoConstants.MaxFriends });
        return count < korvoConstants.MaxFriends;
    }

    int Accepted(Guid account) => store.Count($"SELECT count(*) FROM friends WHERE account = {account} AND stance = {Stance.Accepts}");

    /// <summary>How many wait for the account's answer.</summary>
    int Asking(Guid account) => store.Count($"""
        SELECT count(*) FROM friends WHERE other = {account} AND stance = {Stance.Accepts}
        AND NOT EXISTS (SELECT * FROM friends own WHERE own.account = {account} AND own.other = friends.account)
        """);

    List<Guid> Related(Guid account) => store.Ids($"""
        SELECT other FROM friends WHERE account = {account} AND stance = {Stance.Accepts}
        UNION SELECT account FROM friends WHERE other = {account} AND stance = {Stance.Accepts}
        """);

    Stance StanceOf(Guid account, Guid other) =>
        (Stance)store.Count($"SELECT coalesce(max(stance), 0) FROM friends WHERE account = {account} AND other = {other}");

    void Set(Guid account, Guid other, Stance stance)
    {
        if (stance == Stance.None)
            store.Run($"DELETE FROM friends WHERE account = {account} AND other = {other}");
        else
            store.Run($"INSERT OR REPLACE INTO friends VALUES ({account}, {other}, {stance})");
    }
}
