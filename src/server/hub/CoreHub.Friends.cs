/*
 * Looks up players by id or name and passes friend requests, answers and removals to friends
 * together with the caller and the outbox. Profiles and friend lists can be asked for any account,
 * not just the caller's.
 */
namespace Vineyard.Server;

/// <summary>Other players: finding them, and making friends.</summary>
partial class CoreHub
{
    [Limit(Calls = 600)]
    public AccountInfoSignal Profile(GuidSignal account) => new() { AccountInfo = accounts.Get(account.Guid).Info };

    [Limit(Calls = 30)]
    public SearchForUsersWithDisplayNameAnswerSignal SearchForUsersWithDisplayName(StringSignal text) =>
        new() { DisplayName = text.String, Users = profiles.Search(text.String, Caller) };

    /// <summary>
    /// The caller is handed over beside the account, as the list of one player is asked for by
    /// another.
    /// </summary>
    public FriendInfosSignal Friends(GuidSignal account) => new() { Friends = friends.List(account.Guid, Caller) };

    public FriendInfosSignal FriendsWithIaps(GuidSignal account) => Friends(account);

    /// <summary>
    /// A request without FriendInfo becomes one to Guid.Empty, which friends.Ask has to deal with.
    /// </summary>
    public BoolSignal PublishFriendRequest(FriendInfoSignal request) => new(friends.Ask(Caller, request.FriendInfo?.korvoAccountID ?? Guid.Empty, outbox));

    public EmptySignal AnswerFriendRequest(AnswerFriendRequestSignal answer) =>
        Done(() => friends.Answer(Caller, answer.FriendRequestId, answer.Accept, answer.Block, outbox));

    public EmptySignal RemoveFriend(GuidSignal friend) => Done(() => friends.Remove(Caller, friend.Guid, outbox));
}
