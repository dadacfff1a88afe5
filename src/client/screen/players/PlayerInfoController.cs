using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class PlayerInfoController : qvSceneSingleton<PlayerInfoController>
{
    /// <summary>The foot of the own panel, where the board has its places for the odd job and the yoke.</summary>
    public required SceneObject Yard { get; init; }

    public void UpdateData(Game game, bool init) { }
    public void UpdateFullMode() { }
    public void UpdateActiveLocalPlayer(Game game) { }
    public void UpdateCurrentPlayer(Game game, Guid currentPlayer) { }
    public void SetInteractable(bool interactable, bool planner, bool traveler) { }
    public PlayerInfo GetPlayerInfo(Guid id) => Object.GetOrAdd<PlayerInfo>();
    public PlayerInfo GetPlayerInfoFromIndex(int index) => Object.GetOrAdd<PlayerInfo>();
    public PlayerInfo GetLargePlayerInfo() => Object.GetOrAdd<PlayerInfo>();
    public void ShowPlayerSelection(Guid except, int amount) { }
    public void ClearPlayerIcon() { }
    public void ExpandAll() { }
    public Promise PlaceWorker(Guid player, SpecificCardType card, int fromId) => Deferred.Resolved;
}

public static class PlayerPanelsLayout
{
    /// <summary>The rivals' panels, and the own one in its column. Both parents are as large as the screen.</summary>
    public static PlayerInfoController AddPlayerPanels(this IElement rivals, IElement column) =>
        rivals.Object.Add("Players").Fill().Add(new PlayerInfoController { Yard = column.Object.Add("Yard").At(-163, 380, 149, 46, from: 1) });
}
