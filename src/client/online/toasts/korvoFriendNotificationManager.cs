/*
 * Turns the server's pushes about friends into toasts. SetUp registers a listener for each kind
 * through Announce, which gets the list of friends, has NewRank, Started or Ended put the push
 * into words, and drops it when they return null. The words go to the NotificationsManager at
 * once, or into afterTheGame when they tell the new rank of somebody at the open table; GameLeft
 * then passes that list on.
 */
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;
using Vineyard.Client.Session;

namespace Vineyard.Client.Online;

/// <summary>
/// Toasts about friends: a game of theirs has started or ended, or one has a new rank. Those who have just played with the player keep
/// theirs until the player leaves the table: it comes before the last moves are shown, and would tell who has won.
/// </summary>
public sealed class korvoFriendNotificationManager : qvSceneSingleton<korvoFriendNotificationManager>
{
    /// <summary>
    /// Keeps the order in which the news came. Announce fills it, and the GameLeft handler empties
    /// it.
    /// </summary>
    readonly List<Words> afterTheGame = [];

    /// <summary>"Bruno and Nadia"; null when no friend is among the players.</summary>
    public static string? CreateFriendsDescription(IReadOnlyDictionary<Guid, FriendInfo> friends, List<Guid>? playerIds) =>
        friends.Values.Where(friend => playerIds?.Contains(friend.korvoAccountID) == true).Select(friend => friend.DisplayName).ToList() is [_, ..] names
            ? string.Join($" {Term("Notifications/NotificationFriendsDescriptionAnd")} ", names)
            : null;

    protected override void SetUp()
    {
        Announce<NotifyFriendEloRankChanged>(NewRank);
        Announce<NotifyGameWithFriendsStarted>(Started);
        Announce<NotifyGameWithFriendsEnded>(Ended);
        GameRoads.Instance.GameLeft += () =>
        {
            foreach (var words in afterTheGame)
                NotificationsManager.Instance.NewNotification(words);
            // Without this, leaving the next game would bring the same news again.
            afterTheGame.Clear();
        };
    }

    /// <summary>
    /// With no game data, or in a local game, the pattern fails and the answer is false, so the
    /// news isn't held back.
    /// </summary>
    static bool SitsHere(Guid account) =>
        GameHolder.Instance.GetCurrentGameData() is { IsLocal: false } game && game.Data.Players.ContainsKey(account);

    /// <summary>
    /// The inner part runs when the friends have arrived, so SitsHere judges by the table as it is
    /// then, not as it was when the push came.
    /// </summary>
    void Announce<T>(Func<T, Dictionary<Guid, FriendInfo>, Words?> news) =>
        LPManager.Instance.AddListener<T>(push => ProfileRepo.Instance.MyFriends.Done(friends =>
        {
            if (news(push, friends) is not { } words)
                return;
            // Only news of a rank can wait. News that a game has started or ended goes out at
            // once, whoever sits at the table.
            if (push is NotifyFriendEloRankChanged { MatchResult.AccountId: var friend } && SitsHere(friend))
                afterTheGame.Add(words);
            else
                NotificationsManager.Instance.NewNotification(words);
        }));

    /// <summary>
    /// Null when the push has no result or its account isn't among the friends. A rank for which
    /// IndexOf finds nothing is shown by the name that the server sent.
    /// </summary>
    static Words? NewRank(NotifyFriendEloRankChanged push, Dictionary<Guid, FriendInfo> friends) =>
        push.MatchResult is { } result && friends.TryGetValue(result.AccountId, out var friend)
            ? Term("Notifications/NotificationFriendRank", friend.DisplayName, push.GamePrefix,
                Ranks.IndexOf(result.RankName) is { } rank ? Ranks.Name(rank) : Literal(result.RankName))
            : null;

    static Words? Started(NotifyGameWithFriendsStarted push, Dictionary<Guid, FriendInfo> friends) =>
        CreateFriendsDescription(friends, push.PlayerIds) is { } names
            ? Term("Notifications/NotificationGameWithFriendsStarted", Kind(push.GameType), names)
            : null;

    /// <summary>
    /// The winner is looked up among the friends too. If Bruno loses to a stranger, the toast names
    /// Bruno as a player, but the part about the winner stays at its default.
    /// </summary>
    static Words? Ended(NotifyGameWithFriendsEnded push, Dictionary<Guid, FriendInfo> friends) =>
        CreateFriendsDescription(friends, push.PlayerIds) is { } names
            ? Term("Notifications/NotificationGameWithFriendsEnded", Kind(push.GameType), names,
                friends.TryGetValue(push.WinnerId, out var winner) ? Term("Notifications/NotificationGameWithFriendsWon", winner.DisplayName) : default)
            : null;

    /// <summary>
    /// Two kinds share the term for tournaments. A kind that isn't listed, null included, is passed
    /// on as literal text and not looked up as a term.
    /// </summary>
    static Words Kind(string? gameType) => gameType switch
    {
        "Ranked" or "Casual"          => Term("GameTypes/" + gameType),
        "Tournament" or "Competition" => Term("GameTypes/Tournament"),
        _                             => Literal(gameType),
    };
}
