/*
 * Wraps the social calls so that callers deal in typed signals and leave the sending to CoreHub;
 * nothing is cached here. Two shapes of result exist side by side. A Promise throws when it is
 * awaited after a failure, while a Task of ValueOrError completes with the error inside, and the
 * caller has to look at it or read Value. MenuServer.Ask accepts both and turns either failure
 * into an exception.
 */
using korvo.BaseLogic.korvoMessaging.Signals;

namespace Vineyard.Client.Network;

/// <summary>The server's calls about people: presence, profiles, friends, private chat, replays, the account.</summary>
public sealed class korvoSocialHub(CoreHub hub)
{
    public Promise<EmptySignal> ReportPushClientId(DoubleStringSignal signal) => hub.Execute<EmptySignal, DoubleStringSignal>(signal);

    public Promise<EmptySignal> ReportOnline(StringSignal signal) => hub.Execute<EmptySignal, StringSignal>(signal);

    public Promise<EmptySignal> SignPrivacyPolicy(SignPrivacyPolicySignal signal) => hub.Execute<EmptySignal, SignPrivacyPolicySignal>(signal);

    /// <summary>
    /// A call that needs no data may leave the signal out: null is replaced by a new EmptySignal,
    /// so the hub gets an object in either case. MenuServer.SignIn relies on this call for the name
    /// and the picture it remembers.
    /// </summary>
    public Task<ValueOrError<AccountInfoSignal>> MyProfile(EmptySignal? signal = null) => hub.ExecuteAsync<AccountInfoSignal, EmptySignal>(signal ?? new());

    public Promise<AccountInfoSignal> Profile(GuidSignal signal) => hub.Execute<AccountInfoSignal, GuidSignal>(signal);

    public Promise<IsSuccessSignal> SetProfileImage(SetProfileNameAndImageSignal signal) =>
        hub.Execute<IsSuccessSignal, SetProfileNameAndImageSignal>(signal);

    /// <summary>
    /// Takes the same signal type as SetProfileImage but brings a richer answer than success or
    /// not, so the two can't stand in for each other.
    /// </summary>
    public Promise<SetDisplayNameAnswerSignal> SetDisplayName(SetProfileNameAndImageSignal signal) =>
        hub.Execute<SetDisplayNameAnswerSignal, SetProfileNameAndImageSignal>(signal);

    public Promise<AvailableProfilePicsSignal> AvailableProfilePics(EmptySignal? signal = null) =>
        hub.Execute<AvailableProfilePicsSignal, EmptySignal>(signal ?? new());

    public Promise<SearchForUsersWithDisplayNameAnswerSignal> SearchForUsersWithDisplayName(StringSignal signal) =>
        hub.Execute<SearchForUsersWithDisplayNameAnswerSignal, StringSignal>(signal);

    public Promise<FriendInfosSignal> Friends(GuidSignal signal) => hub.Execute<FriendInfosSignal, GuidSignal>(signal);

    /// <summary>
    /// Has the same signature as Friends, so the compiler won't notice a mix-up. MenuServer.Friends
    /// uses this one, with the player's own account id.
    /// </summary>
    public Promise<FriendInfosSignal> FriendsWithIaps(GuidSignal signal) => hub.Execute<FriendInfosSignal, GuidSignal>(signal);

    public Promise<BoolSignal> PublishFriendRequest(FriendInfoSignal signal) => hub.Execute<BoolSignal, FriendInfoSignal>(signal);

    public Promise<EmptySignal> AnswerFriendRequest(AnswerFriendRequestSignal signal) => hub.Execute<EmptySignal, AnswerFriendRequestSignal>(signal);

    public Promise<EmptySignal> RemoveFriend(GuidSignal signal) => hub.Execute<EmptySignal, GuidSignal>(signal);

    public Promise<EmptySignal> SetFriendFavourite(FriendInfoSignal signal) => hub.Execute<EmptySignal, FriendInfoSignal>(signal);

    public Promise<ChatThreadInfosWithFriendsSignal> MyChatThreadInfosWithFriends(EmptySignal? signal = null) =>
        hub.Execute<ChatThreadInfosWithFriendsSignal, EmptySignal>(signal ?? new());

    public Promise<ChatThreadSignal> RequestChatThreadForUser(GuidSignal signal) => hub.Execute<ChatThreadSignal, GuidSignal>(signal);

    public Promise<ChatThreadSignal> RequestNotificationsThreadForUser(StringSignal signal) => hub.Execute<ChatThreadSignal, StringSignal>(signal);

    public Promise<StringSignal> ChatToUser(ChatToUserSignal signal) => hub.Execute<StringSignal, ChatToUserSignal>(signal);

    public Promise<EmptySignal> MarkChatThreadRead(MarkChatThreadReadSignal signal) => hub.Execute<EmptySignal, MarkChatThreadReadSignal>(signal);

    /// <summary>
    /// GameNews calls this once the player has been told of something or has accepted an
    /// invitation, since the server keeps such a message until then. The signal pairs the message's
    /// id with an account id: the creator's for an accepted invitation, the player's own for a game
    /// that has ended.
    /// </summary>
    public Promise<EmptySignal> RemovePersistedNotification(RemovePersistedNotificationSignal signal) =>
        hub.Execute<EmptySignal, RemovePersistedNotificationSignal>(signal);

    public Promise<ReplaysSignal> Replays(GuidAndPrefixSignal signal) => hub.Execute<ReplaysSignal, GuidAndPrefixSignal>(signal);

    public Promise<GameReplayDataSignal> ConcreteReplay(GuidSignal signal) => hub.Execute<GameReplayDataSignal, GuidSignal>(signal);

    /// <summary>
    /// Needs the game's prefix besides its id; MenuServer takes the prefix from ParameterHolder.
    /// </summary>
    public Promise<EmptySignal> RemoveReplayFromAccount(RemoveReplayFromAccountSignal signal) =>
        hub.Execute<EmptySignal, RemoveReplayFromAccountSignal>(signal);

    public Promise<BoolSignal> DeleteAccount(EmptySignal? signal = null) => hub.Execute<BoolSignal, EmptySignal>(signal ?? new());

    public Promise<MergeInfosSignal> AccountMergeInfos(EmptySignal? signal = null) => hub.Execute<MergeInfosSignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<StringSignal>> MergeKey(EmptySignal? signal = null) => hub.ExecuteAsync<StringSignal, EmptySignal>(signal ?? new());

    /// <summary>
    /// The same request as MergeKey for callers that want a Promise. The call's name is passed by
    /// hand because this method's own name differs from it; keep the text as it is when renaming
    /// the method.
    /// </summary>
    public Promise<StringSignal> MergeKeyAsPromise(EmptySignal? signal = null) => hub.Execute<StringSignal, EmptySignal>(signal ?? new(), "MergeKey");

    public Task<ValueOrError<EmptySignal>> MergeAccountIntoThisAccount(StringSignal signal) => hub.ExecuteAsync<EmptySignal, StringSignal>(signal);

    public Task<ValueOrError<EmptySignal>> Heartbeat(EmptySignal? signal = null) => hub.ExecuteAsync<EmptySignal, EmptySignal>(signal ?? new());

    public Task<ValueOrError<BoolSignal>> IsAdminAccount(EmptySignal? signal = null) => hub.ExecuteAsync<BoolSignal, EmptySignal>(signal ?? new());
}
