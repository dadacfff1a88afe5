/*
 * Holds the entry points for a player's personal plan, and AddPlan puts the controller on a
 * filling object. The void operations change nothing, and the promises are resolved from the
 * start.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

// SKELETON
#pragma warning disable CA1822
public sealed class PlantController : qvSceneSingleton<PlantController>
{
    /// <summary>
    /// Can be set only from within, and no method here does so; it stays false, just as
    /// CurrentPlayer stays null.
    /// </summary>
    public bool ShowPlan { get; private set; }
    public Player? CurrentPlayer { get; private set; }

    public void Init() { }
    public void TogglePersonalPlan() { }
    public void TogglePersonalPlan(int seat) { }
    /// <summary>
    /// Already resolved, so an awaiting caller goes on without a pause.
    /// </summary>
    public Promise TogglePersonalPlanWithPromise(Player player) => Deferred.Resolved;
    public void SetCurrentPlayer(Player player) { }
    public void UpdatePersonalPlan() { }
    public void UpdateUI() { }
    public void ShowCards(IReadOnlyList<SpecificCardType> cards, IReadOnlyList<Guid>? owners = null, Words title = default) { }
    public void ShowFieldInfo(int field) { }
    public void CloseFieldInfo() { }
    public Promise PlaceWorker(Guid player, SpecificCardType card, int fromId) => Deferred.Resolved;
    public void SetInteractable(bool interactable, bool planner, bool traveler) { }
}

public static class PlanLayout
{
    public static PlantController AddPlan(this IElement parent) => parent.Object.Add("Plan").Fill().Add<PlantController>();
}
