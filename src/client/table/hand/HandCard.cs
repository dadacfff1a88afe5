using Vineyard.Client.Cards;

namespace Vineyard.Client.Table;

/// <summary>A card's place in the hand. It is pressed to choose the card; the keys reach every card, so that it can be read.</summary>
sealed class HandCard : Button
{
    readonly Shape offer, veil;
    Action? choose;

    public HandCard(Card card)
    {
        Colors = StateColors.None;
        offer = card.AddShape("Offer", Palette.Usable).Fill(-2.6f);
        offer.Object.SendToBack();
        veil = card.AddShape("Veil", Palette.Veil.WithAlpha(0.6f)).Fill(-0.5f);
        (offer.Radius, offer.CatchesPointer, offer.Enabled) = (Radius.Card + 2, false, false);
        (veil.Radius, veil.CatchesPointer, veil.Enabled) = (Radius.Card, false, false);
        card.Object.Add(new FocusRing { Radius = Radius.Card, OnDark = true, Distance = 7 });
        card.Object.Add(new ZoomByKeys(card));
        Clicked += () => choose?.Invoke();
    }

    /// <summary>Says what a press does, or that the card can't be chosen.</summary>
    public void Offer(Action? pressed)
    {
        choose = pressed;
        Tick();
    }

    protected override void Tick()
    {
        Interactable = choose != null || InputTypeHelper.UsesKeys;
        offer.Enabled = choose != null;
        veil.Enabled = choose == null && (SelectCardController.InstanceOrNull is { Asking: true } || InfluenceMapManager.InstanceOrNull is { Asking: true });
    }
}
