/*
 * Builds the scene objects that HandCardController works on: the place beside the hand for the
 * card that the present step comes from, and the holder that it scales, lifts and fills with
 * cards. The controller makes the cards itself, and calls AddUnseenCard for each drawn card that
 * is still held face down.
 */
using korvo.Logic.QLN;

namespace Vineyard.Client.Table;

public static class HandLayout
{
    /// <summary>At 16:9 the upper half of the cards shows over the lower edge; a higher window shows more of them.</summary>
    public static HandCardController AddHand(this IElement parent)
    {
        var belowMiddle = Sizes.HandMiddle - Sizes.Canvas.Y / 2;
        var root = parent.Object.Add("Hand cards").Fill();
        root.Add(new KeyboardPanel { Open = true, Priority = -2 });

        var from = root.Add("From card").CentredAt(91, belowMiddle, 160, 1, fromDown: 0.5f);
        // The controller's Tick switches the parent of Place on and off, so Place has to stay a
        // direct child of this object, next to the pill that goes with it.
        var shown = from.Add("Shown").Fill();
        var pill = shown.AddShape("Pill", Palette.Prompt).CentredAt(0, -80, 150, 18, from: 0.5f);
        (pill.Radius, pill.CatchesPointer) = (Radius.Pill, false);
        var label = pill.AddText("Label", default, Lettering.HandNote, Palette.TextOnDark).Fill(6, 0, 6, 0).Fitted();

        return root.Add(new HandCardController
        {
            FromCard = (from.AddRise(), shown.Add("Place").Centred(1, 1).Scaled(Sizes.CardInHand).Turned(-3), label),
            Holder = root.Add("Fan").CentredAt(0, belowMiddle, 1, 1, from: 0.5f, fromDown: 0.5f).Add("Hand").Centred(1, 1),
        });
    }

    internal static SceneObject AddUnseenCard(this SceneObject fan, CardType kind)
    {
        // As large as a card, because ArrangeCards lays backs and cards out in one fan.
        var back = fan.AddImage("Unseen", "backs/" + kind).Centred(Sizes.Card.X, Sizes.Card.Y).WithTooltip(Term("Cards/Unseen"));
        back.CatchesPointer = true;
        return back.Object;
    }
}
