using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>The port of a game between computers that notes their blunders.</summary>
sealed class WatchedMatch : AIMessageManager
{
    public List<(Guid Player, Blunder Kind)> Blunders { get; } = [];

    public override void RequestCompleteIntegerList(Guid playerId, List<int> list)
    {
        if (CommonSense.Judge(game, game.Players[playerId], list) is not Blunder.None and var blunder)
            Blunders.Add((playerId, blunder));
        base.RequestCompleteIntegerList(playerId, list);
    }
}
