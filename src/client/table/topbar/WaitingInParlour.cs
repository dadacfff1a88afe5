using korvo.Logic.QLN;
using Vineyard.Client.Session;

namespace Vineyard.Client.Table;

/// <summary>
/// A rival may take a day over their parents. Meanwhile the parlour doesn't hide them, their clock, the chat and the way out of the game.
/// </summary>
sealed class WaitingInParlour(SceneObject company, SceneObject behind, SceneObject inFront, SceneObject inItsPlace) : Component
{
    protected override void Tick()
    {
        var waits = GameHolder.Instance.GetCurrentGameData() is { Data.GamePhase: GamePhase.StartPhase } record
            && (ReplayPlayer.Instance.ReplayActive || !record.IsLocal && !record.Data.AwaitingInputFromPlayers.Exists(record.LocalPlayers.Contains));
        var shelf = waits ? inFront : behind;
        if (company.Parent != shelf)
            company.SetParent(shelf);
        inItsPlace.Active = !waits;
    }
}
