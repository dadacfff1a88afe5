/*
 * Checks when ProfileRepo and ProfilePicsRepo answer from what they keep and when they go back to
 * the server. Each test starts with the signed-in client of ProfileVisit, acts on the shared
 * repositories, and reads the test server's Calls or Requests to see what went out. The friends
 * list is followed through expiry, pushes, logout and failed actions, the pictures from the
 * shipped ones to the copies in the user's folder.
 */
using korvo.Logic.Base.korvoMessaging;
using Microsoft.Extensions.Time.Testing;
using SkiaSharp;
using Vineyard.Client.Identity;
using Vineyard.Client.Network;
using Vineyard.Client.Profile;

namespace Vineyard.Client.Tests.Profile;

public sealed class CacheTests : ProfileVisit
{
    static ProfilePicsRepo Pics => ProfilePicsRepo.Instance;

    [Fact]
    public void OneFetchOfTheFriendsServesAllForThreeMinutes()
    {
        // Ten minutes ahead, so the list fetched at sign-in is already too old and the first read
        // below has to fetch.
        var clock = new FakeTimeProvider(DateTimeOffset.UtcNow.AddMinutes(10));
        Net.CoreHub.Time = clock;
        Visit.Server.Calls.Clear();
        var (first, second) = (Repo.MyFriends, Repo.Friends(Visit.Me.Id));
        Assert.Same(Visit.Await(first), Visit.Await(second));

        Visit.Run();
        // At 179 s the list is still served without a call; one second more makes 180 s, and the
        // next read fetches again.
        clock.Advance(TimeSpan.FromSeconds(179));
        Assert.True(Repo.MyFriends.IsResolved);
        Assert.Single(Visit.Calls("Friends"));
        clock.Advance(TimeSpan.FromSeconds(1));
        Visit.Await(Repo.MyFriends);
        Assert.Equal(2, Visit.Calls("Friends").Count());
    }

    [Fact]
    public void EachPushChangesTheList()
    {
        // The steps build on each other, as they share one id. The kind of push counts as well as
        // the flags: with only AcceptedSelf set, a settings update gives RequestSent but an answer
        // gives Stranger.
        var id = Guid.NewGuid();
        Visit.Await(Repo.MyFriends);
        (korvoMessageBase, Relation)[] steps =
        [
            (new NotifyFriendRequest { FriendInfo = Entry(id, other: true) },                    Relation.RequestReceived),
            (new NotifyFriendSettingsUpdate { FriendInfo = Entry(id, self: true) },              Relation.RequestSent),
            (new NotifyFriendRequestAnswer { FriendInfo = Entry(id, self: true) },               Relation.Stranger),
            (new NotifyFriendRequestAnswer { FriendInfo = Entry(id, self: true, other: true) },  Relation.Friend),
            (new NotifyRemovedFromFriendList { FriendInfo = Entry(id, self: true, other: true) }, Relation.Stranger),
        ];
        foreach (var (push, relation) in steps)
        {
            LPManager.Instance.HandleMessage(push);
            Assert.Equal(relation, Repo.RelationTo(id));
        }
    }

    [Fact]
    public void AFetchThatEndsAfterTheLogoutFillsNothing()
    {
        var bob = Friend("Bob");
        // Empties the list first, so that MyFriends has to make a call that can wait at the gate.
        Repo.Logout();
        var gate = Hold("Friends");
        var fetch = Repo.MyFriends;
        // The fetch is still held here, so its reply comes after the session has ended and must
        // not fill the list.
        Repo.Logout();
        gate.SetResult();
        Visit.Run();
        Assert.True(fetch.IsRejected);
        Assert.Empty(Repo.GetFriends());

        Assert.Contains(bob.Id, Visit.Await(Repo.MyFriends).Keys);
        korvoIdentityManager.Instance.Logout();
        Assert.Empty(Repo.GetFriends());
    }

    [Fact]
    public void AFriendActionThatIsRefusedOrFailsLeavesNoTrace()
    {
        var (friend, asking, stranger) = (Friend("Bob").Id, Asking("Eve").Id, Visit.Join("Ilse").Id);
        (string Fails, Guid Id, Func<Promise> Act, string Told)[] actions =
        [
            ("",                     Guid.Empty, () => Friendships.Ask(Guid.Empty, "Nobody", null), "The friend request could not be sent."),
            ("PublishFriendRequest", stranger,   () => Friendships.Ask(stranger, "Ilse", null),     "Not today."),
            ("RemoveFriend",         friend,     () => Friendships.Remove(friend),                  "Not today."),
            ("AnswerFriendRequest",  asking,     () => Friendships.Accept(asking, "Eve", null),     "Not today."),
            ("AnswerFriendRequest",  asking,     () => Friendships.Reject(asking),                  "Not today."),
        ];
        foreach (var (fails, id, act, told) in actions)
        {
            Refuse(fails);
            var before = Repo.RelationTo(id);
            var action = act();
            // Read before the client runs again: the relation changes ahead of the server's reply
            // and goes back when the action is rejected.
            Assert.NotEqual(before, Repo.RelationTo(id));
            Visit.Until(() => action.IsRejected);
            Assert.Equal(before, Repo.RelationTo(id));
            Dismiss(told);
        }
    }

    [Fact]
    public void PicturesThatShipAreFoundAtOnceAndNoIdLeavesTheFolder()
    {
        (string?, string)[] ids = [("3", "qln_3"), ("Rum4", "qln_4"), ("QLN_3", "qln_3"), ("", "qln_std"), (null, "qln_std")];
        // A bare number and a foreign prefix both become qln_ with the number, capitals become
        // small, and a missing id gives qln_std.
        foreach (var (id, key) in ids)
        {
            Assert.True(Pics.GetProfilePic(id).IsResolved);
            Assert.Equal(new(key, Pictures.Get("avatars/" + key)), Visit.Await(Pics.GetProfilePic(id)));
        }
        Assert.All((string[])["../x_y", "..\\x_y", "/tmp/x_y", "x_y?z", ".._"], id => Assert.True(Pics.GetProfilePic(id).IsRejected));
        Assert.DoesNotContain(Visit.Server.Requests, request => request.Path.Contains('_', StringComparison.Ordinal));
    }

    [Fact]
    public void ADamagedPictureIsFetchedAgainOnceAndKept()
    {
        var kept = Path.Combine(Directory.CreateDirectory(Path.Combine(UserData.Folder, "profilepics")).FullName, "qln_12.png");
        File.WriteAllText(kept, "half a picture");
        // The server has no such picture yet, so the fetch fails, and the damaged copy must be
        // gone afterwards.
        var missing = Pics.GetProfilePic("12");
        Visit.Until(() => missing.IsRejected);
        Assert.Empty(Directory.GetFiles(Path.GetDirectoryName(kept)!));

        using var bitmap = new SKBitmap(8, 8);
        var png = bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        File.WriteAllBytes(Path.Combine(Visit.Server.Folder, "pictures", "profilepics", "qln_12.png"), png);
        File.WriteAllText(kept, "half a picture");
        Visit.Server.Requests.Clear();
        var (shown, replaced) = (Visit.Host.Stage.Content.AddAvatarElement(), Visit.Host.Stage.Content.AddAvatarElement());
        shown.Init("12");
        // The same picture in another spelling, replaced before its load ends: the late picture
        // must not cover qln_1. With the call below, three spellings share one request.
        replaced.Init("QLN_12");
        replaced.Init("qln_1");
        Assert.Equal("qln_12.png", Visit.Await(Pics.GetProfilePic("qln_12.png")).Key);
        Assert.Equal(("qln_12.png", "avatars/qln_1"), (shown.Picture!.Name, replaced.Picture!.Name));
        Assert.Equal(png, File.ReadAllBytes(kept));
        Assert.Single(Visit.Server.Requests, request => request.Path == "/profilepics/qln_12.png");
    }
}
