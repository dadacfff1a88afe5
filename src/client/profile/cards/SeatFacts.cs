using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Profile;

/// <summary>What a card has to know of a seat in the game on the screen.</summary>
static class SeatFacts
{
    public delegate void CardInit(
        bool isai, bool islocal, Guid id, string? name, string? profilepicurl, bool isOwn, bool canAddFriend, bool acceptrejectfriend);

    /// <summary>At once in a game at this screen alone; online when the friends are known, unless the game has been left by then.</summary>
    public static void Describe(Player player, CardInit init, Action? then = null)
    {
        var record = GameHolder.Current;
        if (record.IsLocal)
        {
            init(record.AiPlayers.Contains(player.Id), islocal: true, player.Id, player.Name, player.ImageUrl, isOwn: true, false, false);
            then?.Invoke();
            return;
        }
        ProfileRepo.Instance.MyFriends.Always(() =>
        {
            if (GameHolder.Instance.CurrentGameGuid != record.Data.Id)
                return;
            var relation = ProfileRepo.Instance.RelationTo(player.Id);
            init(player.IsAI, islocal: false, player.Id, player.Name, player.ImageUrl, record.LocalPlayers.Contains(player.Id),
                relation == Relation.Stranger, relation == Relation.RequestReceived);
            then?.Invoke();
        });
    }
}
