/*
 * Takes requests to show, select and mark a card, but keeps no state from them: the methods return
 * at once or hand back Deferred.When() with nothing to wait for. Whoever creates it must supply
 * Room.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed class SelectCardController : qvSceneSingleton<SelectCardController>
{
    /// <summary>
    /// Starts false and changes only when a caller sets it; Setup, Clear, Reset and
    /// ToggleVisibility leave it as it is.
    /// </summary>
    public bool Shown { get; set; }
    /// <summary>Holds the stages of all decisions: "View board" hides it.</summary>
    public required SceneObject Room { get; init; }
    public Promise Setup(SpecificCardType cardType, CardType type, bool isSelection = false, Guid playerId = default, bool shiftLeft = false) => Deferred.When();
    public void ShowCard(Guid playerId, SpecificCardType card, float duration) { }
    public Promise ShowCard(Guid playerId, SpecificCardType visitor) => Deferred.When();
    public Promise Clear(bool instant) => Deferred.When();
    public void CompleteSelection() { }
    public void Reset() { }
    public void ToggleVisibility() { }
    public void SetHighlight(bool enabled, bool fits = true) { }
    public void SetDiscount(int discount, int minValue, int maxValue) { }
    public void SetNotEnoughLira(bool show, bool discounted) { }
    public void OfferCard(Action pressed) { }
}
