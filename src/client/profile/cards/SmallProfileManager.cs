using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>Opens a player's card over the game. At this screen alone it has their name and picture; online also their results and rank.</summary>
public sealed class SmallProfileManager : qvSceneSingleton<SmallProfileManager>
{
    ProfileCard? card;

    public SmallProfileManager() => ShowSeat = player => SeatFacts.Describe(player, Init);

    public bool Shown => card is { Shown: true };

    public void Init(bool isai, bool islocal, Guid id, string? name, string? profilepicurl, bool isOwn, bool canAddFriend, bool acceptrejectfriend)
    {
        var other = !islocal && !isOwn && !isai;
        (card ??= Layers.Of(Layer.GameMenu).AddProfileCard("SmallProfile", showsRank: true)).Show(id, name, profilepicurl, results: !islocal && !isai,
            add: other && canAddFriend, remove: other && !canAddFriend && !acceptrejectfriend, answer: other && acceptrejectfriend);
    }

    /// <summary>Shows who plays a seat of the game on the screen.</summary>
    public Action<Player> ShowSeat { get; set; }

    public Guid GetID() => card?.Id ?? Guid.Empty;

    public void Hide() => card?.Hide();

    protected override void SetUp() => GameRoads.Instance.GameLeft += Hide;
}
