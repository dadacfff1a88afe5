/*
 * Takes the calls about the player's hand through one instance for the scene and changes nothing:
 * the methods without a result have empty bodies, and those with a promise return Deferred.When()
 * called without arguments. No argument is read, so no index, amount or card type is checked here.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

#pragma warning disable CA1822 // SKELETON
public sealed class HandCardController : qvSceneSingleton<HandCardController>
{
    /// <summary>
    /// Neither list is ever filled, so callers must cope with a count of 0.
    /// </summary>
    public IReadOnlyList<Card> SelectedCard { get; } = [];
    public IReadOnlyList<Card> Cards { get; } = [];
    public void UpdateData(Game game, Player player, SpecificCardType fromCard) { }
    public void Clear() { }
    public void ClearHidden() { }
    public Promise ArrangeCards(bool instant) => Deferred.When();
    public Promise DrawCard(SpecificCardType card) => Deferred.When();
    public Promise DiscardCard(SpecificCardType card, int index) => Deferred.When();
    public void ActivateCards(CardType type, Action action, int selectamount) { }
    public void ActivateVineCards(Action action) { }
    public void ActivateSpecificCard(SpecificCardType type, Action action) { }
    public void SelectPrev() { }
    public void SelectNext() { }
    public void CardSelection(bool shiftLeft) { }
    public Promise CardSelectionWithPromise(bool shiftLeft) => Deferred.When();
    public void VisitorSelection() { }
}
