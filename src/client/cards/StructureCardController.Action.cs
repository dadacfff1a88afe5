namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed partial class StructureCardController
{
    public bool Interactable { get; set; }
    public void SetInteractable(bool interactable) { }
    public void OnActionClicked() { }
    public void OnActionAltClicked() { }
    public Promise PlaceWorker(Guid playerId, int fromId, bool tutorial = false) => Deferred.When();
}
