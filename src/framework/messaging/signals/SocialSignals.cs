/*
 * Carries consent, profile changes, friend requests, replays and the removal of stored messages as
 * plain data. Constructors copy their arguments without checks, and several take them in another
 * order than the properties are declared in. Ids of accounts, replays and messages are all bare
 * Guids, so the compiler can't tell one kind from another. Flags default to false, so an answer
 * that sets nothing neither accepts nor blocks.
 */
namespace korvo.BaseLogic.korvoMessaging.Signals;

// Profiles, friends and replays.

/// <summary>Consent to the legal documents. False leaves a document as it was.</summary>
public class SignPrivacyPolicySignal : korvoBaseSignal<SignPrivacyPolicySignal>
{
    /// <summary>
    /// The three flags are independent: setting this one alone signs one document and leaves the
    /// other two as they were. Consent can't be withdrawn through this signal.
    /// </summary>
    public bool AcceptEula { get; set; }
    public bool AcceptPrivacyPolicy { get; set; }
    public bool AcceptTermsOfUse { get; set; }
}

/// <summary>Both are always sent, whichever changes.</summary>
public class SetProfileNameAndImageSignal : korvoBaseSignal<SetProfileNameAndImageSignal>
{
    public string? NewImage { get; set; }
    public string? NewName { get; set; }

    public SetProfileNameAndImageSignal() { }
    /// <summary>
    /// Takes the name first, although NewImage is declared first. Both are strings, so a swap would
    /// compile and exchange the two.
    /// </summary>
    public SetProfileNameAndImageSignal(string? newname, string? newpic) => (NewName, NewImage) = (newname, newpic);
}

public class SetDisplayNameAnswerSignal : korvoBaseSignal<SetDisplayNameAnswerSignal>
{
    /// <summary>
    /// Kept apart from NameChanged, so a reply can report the request as done while the name stayed
    /// the same.
    /// </summary>
    public bool Done { get; set; }
    public bool NameChanged { get; set; }
    public string? DisplayName { get; set; }
    public string? ErrorCode { get; set; }
}

public class AvailableProfilePicsSignal : korvoBaseSignal<AvailableProfilePicsSignal>
{
    /// <summary>The size of each set. Its pictures are named "set_0", "set_1" and so on.</summary>
    public Dictionary<string, int>? AvailablePics { get; set; }

    /// <summary>
    /// Full names listed one by one, for pictures that don't follow the numbered scheme of the
    /// sets.
    /// </summary>
    public List<string>? AdditionalPics { get; set; }
}

public class AccountInfoSignal : korvoBaseSignal<AccountInfoSignal>
{
    public korvoAccountInfo? AccountInfo { get; set; }
}

public class SearchForUsersWithDisplayNameAnswerSignal : korvoBaseSignal<SearchForUsersWithDisplayNameAnswerSignal>
{
    public string? DisplayName { get; set; }
    public List<korvoAccountInfo>? Users { get; set; }
}

public class MergeInfosSignal : korvoBaseSignal<MergeInfosSignal>
{
    public AccountMergeKeySet? AccountMergeKeySet { get; set; }

    public MergeInfosSignal() { }
    public MergeInfosSignal(AccountMergeKeySet? keySet) => AccountMergeKeySet = keySet;
}

public class FriendInfoSignal : korvoBaseSignal<FriendInfoSignal>
{
    public FriendInfo? FriendInfo { get; set; }

    public FriendInfoSignal() { }
    public FriendInfoSignal(FriendInfo? friendInfo) => FriendInfo = friendInfo;
}

public class FriendInfosSignal : korvoBaseSignal<FriendInfosSignal>
{
    public List<FriendInfo>? Friends { get; set; }
}

public class AnswerFriendRequestSignal : korvoBaseSignal<AnswerFriendRequestSignal>
{
    /// <summary>The account that asked.</summary>
    public Guid FriendRequestId { get; set; }

    /// <summary>
    /// Accept and Block are separate, so a refusal comes with or without a block. Nothing here
    /// rules out both being true.
    /// </summary>
    public bool Accept { get; set; }
    public bool Block { get; set; }

    public AnswerFriendRequestSignal() { }
    /// <summary>
    /// The account id ends up in FriendRequestId: a request is identified by who sent it and has no
    /// id of its own.
    /// </summary>
    public AnswerFriendRequestSignal(bool accept, bool block, Guid accountId) => (Accept, Block, FriendRequestId) = (accept, block, accountId);
}

public class ReplaysSignal : korvoBaseSignal<ReplaysSignal>
{
    public List<GameReplayData>? Replays { get; set; }
}

public class GameReplayDataSignal : korvoBaseSignal<GameReplayDataSignal>
{
    public GameReplayData? Replay { get; set; }
}

public class RemoveReplayFromAccountSignal : korvoBaseSignal<RemoveReplayFromAccountSignal>
{
    public Guid ReplayId { get; set; }

    public RemoveReplayFromAccountSignal() { }
    /// <summary>
    /// GamePrefix is inherited, so the replay is named by its game's prefix and its id together.
    /// </summary>
    public RemoveReplayFromAccountSignal(string? gamePrefix, Guid replayId) => (GamePrefix, ReplayId) = (gamePrefix, replayId);
}

/// <summary>Deletes a stored message that the client has dealt with.</summary>
public class RemovePersistedNotificationSignal : korvoBaseSignal<RemovePersistedNotificationSignal>
{
    /// <summary>
    /// A Guid in spite of its name, so it gives no order among messages.
    /// </summary>
    public Guid MsgNumber { get; set; }
    public Guid UserId { get; set; }

    public RemovePersistedNotificationSignal() { }
    /// <summary>
    /// Leaves UserId at Guid.Empty. Use the other constructor when the receiver has to be told
    /// whose message it is.
    /// </summary>
    public RemovePersistedNotificationSignal(Guid messageId) => MsgNumber = messageId;
    public RemovePersistedNotificationSignal(Guid messageId, Guid userId) => (MsgNumber, UserId) = (messageId, userId);
}
