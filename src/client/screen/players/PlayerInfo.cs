/*
 * Stands for one player's panel: other code sends it gains, cards and workers, and asks it where
 * flights begin. The notifications have no effect, and its promises are resolved when returned.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class PlayerInfo : Component
{
    public Guid PlayerId { get; private set; }
    /// <summary>
    /// The colour at index 0, whatever PlayerId is.
    /// </summary>
    public PlayerColour Colour => PlayerColour.Of(0);
    /// <summary>Where flights of this player begin and end.</summary>
    public SceneObject AnimationSource => Object;

    public void HighlightPlayerInfo() { }
    public Promise StopHighlight() => Deferred.Resolved;
    public void ShowPersonalPlan() { }
    public void DrawCard(SpecificCardType card) { }
    public void DiscardCard(SpecificCardType card) { }
    public void EarnLira(int amount) { }
    public void EarnVP(int amount) { }
    public void EarnResidual(int amount) { }
    public void AddWorker(WorkerType type) { }
    public void PlaceWorker(WorkerType type) { }
    public void Pass() { }
    public Promise PlaceWorker(Guid player, SpecificCardType card, int fromId) => Deferred.Resolved;
    /// <summary>
    /// Throws for any index, so it can't be used to probe whether a structure is there.
    /// </summary>
    public StructureInfoController GetStructureInfo(int index) => throw new InvalidOperationException();
}

public sealed class StructureInfoController : Component
{
    public void OnActionClicked(int workerType = -1) { }
}
