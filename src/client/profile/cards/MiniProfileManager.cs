using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>Opens a player's card over the menu. It is built when it is first wanted.</summary>
public sealed class MiniProfileManager : qvSceneSingleton<MiniProfileManager>
{
    ProfileCard? card;

    /// <summary>Opens it with the buttons that fit the player's list of friends.</summary>
    public static void Show(Guid id, string? name, string? avatarUrl)
    {
        var relation = ProfileRepo.Instance.RelationTo(id);
        Instance.Init(id, name, avatarUrl, relation == Relation.Self, GuidHelper.AIGuids.Contains(id), relation == Relation.Friend,
            relation == Relation.RequestReceived);
    }

    public void Init(Guid id, string? name, string? avatarUrl, bool isOwn, bool isAi, bool isFriend, bool hasFriendRequest)
    {
        var person = !isOwn && !isAi;
        (card ??= Layers.Of(Layer.GameMenu).AddProfileCard("MiniProfile", showsRank: false)).Show(id, name, avatarUrl, results: !isAi,
            add: person && !isFriend && !hasFriendRequest, remove: person && isFriend && !hasFriendRequest, answer: person && hasFriendRequest);
    }

    public void Hide() => card?.Hide();

    protected override void Tick()
    {
        if (card is { Shown: true } && GameHolder.Instance.CurrentGameGuid != Guid.Empty)
            Hide();       // the lobby's game has begun under it
    }
}
