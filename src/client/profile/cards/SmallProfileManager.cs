using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>Opens a player's card over the game. At this screen alone it has his name and picture; online also his results and rank.</summary>
public sealed class SmallProfileManager : qvSceneSingleton<SmallProfileManager>
{
    ProfileCard? card;

    public bool Shown => card is { Shown: true };

    public void Init(bool isai, bool islocal, Guid id, string? name, string? profilepicurl, bool isOwn, bool canAddFriend, bool acceptrejectfriend)
    {
        var other = !islocal && !isOwn && !isai;
        (card ??= Layers.Of(Layer.GameMenu).AddProfileCard("SmallProfile", showsRank: true)).Show(id, name, profilepicurl, results: !islocal && !isai,
            add: other && canAddFriend, remove: other && !canAddFriend && !acceptrejectfriend, answer: other && acceptrejectfriend);
    }

    /// <summary>Shows who plays a seat of the game on the screen.</summary>
    public void ShowSeat(Player player)
    {
        var record = GameHolder.Current;
        if (record.IsLocal)
        {
            Init(record.AiPlayers.Contains(player.Id), islocal: true, player.Id, player.Name, player.ImageUrl, isOwn: true, false, false);
            return;
        }
        ProfileRepo.Instance.MyFriends.Always(() =>
        {
            if (GameHolder.Instance.CurrentGameGuid != record.Data.Id) return;
            var relation = ProfileRepo.Instance.RelationTo(player.Id);
            Init(player.IsAI, islocal: false, player.Id, player.Name, player.ImageUrl, record.LocalPlayers.Contains(player.Id),
                relation == Relation.Stranger, relation == Relation.RequestReceived);
        });
    }

    public void Hide() => card?.Hide();

    protected override void SetUp() => GameRoads.Instance.GameLeft += Hide;
}
