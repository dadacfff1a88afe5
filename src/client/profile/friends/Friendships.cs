using korvo.BaseLogic;
using Vineyard.Client.Network;

namespace Vineyard.Client.Profile;

/// <summary>
/// The four things that the player can do about a friendship. Their list changes at once; when the server refuses or doesn't answer, the
/// change is taken back, they are told, and the promise is rejected.
/// </summary>
public static class Friendships
{
    static ProfileRepo Repo => ProfileRepo.Instance;

    public static Promise Ask(Guid id, string? name, string? picture, GamesInfo? games = null)
    {
        var friend = Record(id, name, picture, games, acceptedOther: false);
        var sent = Follow(Repo.AddFriend(friend), Net.Social.PublishFriendRequest(new(friend)), reply => reply.Value);
        sent.Done(() => NotificationsManager.Instance.NewNotification(Term("Profile/RequestSent", name ?? "?")));
        return sent;
    }

    public static Promise Remove(Guid id) => Follow(Repo.RemoveFriend(id), Net.Social.RemoveFriend(new(id)));

    public static Promise Accept(Guid id, string? name, string? picture, GamesInfo? games = null) =>
        Follow(Repo.AddFriend(Record(id, name, picture, games, acceptedOther: true)), Net.Social.AnswerFriendRequest(new(accept: true, block: false, id)));

    public static Promise Reject(Guid id) => Follow(Repo.RemoveFriend(id), Net.Social.AnswerFriendRequest(new(accept: false, block: false, id)));

    static FriendInfo Record(Guid id, string? name, string? picture, GamesInfo? games, bool acceptedOther) => new()
    {
        korvoAccountID = id, DisplayName = name, ProfilePicUrl = picture, GamesInfo = games ?? new(), AcceptedSelf = true, AcceptedOther = acceptedOther,
    };

    static Deferred Follow<T>(Action takeBack, Promise<T> call, Func<T, bool>? agreed = null)
    {
        var result = new Deferred();
        call.Always(reply =>
        {
            if (call.IsResolved && agreed?.Invoke(reply) != false)
            {
                result.Resolve();
                return;
            }
            takeBack();
            // A limit is told by the server itself, in better words.
            if (call.IsRejected)
                Refusals.Tell(call.Error);
            else if (!LoadingBlockerManager.Instance.Active)
                LoadingBlockerManager.Tell(Term("Profile/RequestRefused"));
            result.Cancel();
        });
        return result;
    }
}
