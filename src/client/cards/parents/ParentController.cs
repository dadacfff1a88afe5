/*
 * Takes the calls that show and select parent cards without acting on them: the promises come
 * straight from Deferred.When(), and Shown changes only when a caller sets it.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed class ParentController : qvSceneSingleton<ParentController>
{
    public bool Shown { get; set; }
    public Promise ShowParents(ParentCardType mama, ParentCardType papa) => Deferred.When();
    public Promise ShowParents(List<ParentCardType> mamas, List<ParentCardType> papas) => Deferred.When();
    public void SelectParents() { }
    public void SelectParent(bool selectingMamas) { }
    public void EnableButtons() { }
    public Promise ShowOwnParentsWithPromise() => Deferred.When();
    public void ShowOwnParents() { }
    public void Clear() { }
}
