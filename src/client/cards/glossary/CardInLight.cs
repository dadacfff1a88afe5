using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>One card large in a warm light, and beside it what it lets its player choose from.</summary>
public static class CardInLight
{
    /// <summary>Fills the parent. A card without options stands alone in the middle.</summary>
    public static SceneObject AddCardInLight(this IElement parent, SpecificCardType card)
    {
        const float light = 1080;
        var hasOptions = CardOption.Of(card).Count > 0;
        var middle = hasOptions ? new Vector2(262, 270) : Sizes.Canvas / 2;
        var fromMiddle = middle - Sizes.Canvas / 2;

        parent.AddBackdrop();
        parent.AddImage("Light", "scenes/card-light").CentredAt(fromMiddle.X, fromMiddle.Y, light, light, from: 0.5f, fromDown: 0.5f);

        var area = parent.Object.Add("Card in light").Centred(Sizes.Canvas.X, Sizes.Canvas.Y);
        var large = TemplateHolder.GetCard(card);
        large.Object.SetParent(area);
        large.CentredAt(middle.X, middle.Y, Sizes.Card.X, Sizes.Card.Y).Scaled(Sizes.CardOnItsScreen).Turned(hasOptions ? -2 : 0);
        if (hasOptions)
            area.AddOptions(card).At(480, 100, OptionPlates.Width, OptionPlates.Height);
        return area;
    }
}
