/*
 * Builds the scene objects of the hand and returns the controller that gets them: at the left a
 * place for a single card with a label on a pill above it, and in the middle the fan. Both hang
 * from the lower edge by the same offset, so a change of Sizes.HandMiddle moves them together.
 */
namespace Vineyard.Client.Cards;

public static class HandLayout
{
    /// <summary>Only the upper half of the cards shows over the lower edge of the parent.</summary>
    public static HandCardController AddHand(this IElement parent)
    {
        // Turns a height counted from the top of the canvas into one counted from its lower edge,
        // as fromDown: 1 expects; it is negative for a middle above that edge.
        var fromBottom = Sizes.HandMiddle - Sizes.Canvas.Y;
        var root = parent.Object.Add("Hand cards").Fill();
        root.Add(new KeyboardPanel { Open = true, Priority = -2 });

        var from = root.Add("From card").CentredAt(91, fromBottom, 160, 1, fromDown: 1);
        var shown = from.Add("Shown").Fill();
        var pill = shown.AddShape("Pill", Palette.Prompt).CentredAt(0, -80, 150, 18, from: 0.5f);
        (pill.Radius, pill.CatchesPointer) = (Radius.Pill, false);
        var label = pill.AddText("Label", default, new Letters(10, FontWeight.SemiBold), Palette.TextOnDark).Fill(6, 0, 6, 0).Fitted();

        return root.Add(new HandCardController
        {
            FromCard = (from.AddRise(), shown.Add("Place").Centred(1, 1).Scaled(Sizes.CardInHand).Turned(-3), label),
            Holder = root.Add("Fan").CentredAt(0, fromBottom, 1, 1, from: 0.5f, fromDown: 1).Add("Hand").Centred(1, 1),
        });
    }
}
