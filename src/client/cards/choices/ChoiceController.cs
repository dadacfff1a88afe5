/*
 * Holds a preselected worker index and offers the choices of a turn as promises that a caller can
 * await, each made by Deferred.When() with nothing passed to wait for.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed class ChoiceController : qvSceneSingleton<ChoiceController>
{
    /// <summary>
    /// Starts at -1, which is no valid index, because 0 would already mean the first entry.
    /// </summary>
    public int PreSelectedWorkerTypeIndex { get; set; } = -1;
    public void Init() { }
    public Promise ShowSpringChoice() => Deferred.When();
    public Promise ShowFallChoice() => Deferred.When();
    public Promise ShowWinterOverSummerChoice() => Deferred.When();
    public Promise ShowFarmerChoice(List<QLNActionBase> actions) => Deferred.When();
    public Promise ShowNumberOfOpponentsChoice(int max) => Deferred.When();
    public Promise ShowChoice(List<QLNActionBase> actions, int amount) => Deferred.When();
    public Promise ShowDraftChoice() => Deferred.When();
}
