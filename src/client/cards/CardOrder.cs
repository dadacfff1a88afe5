using korvo.Logic.QLN;

namespace Vineyard.Client.Cards;

/// <summary>The order in which cards stand in the hand and in lists.</summary>
public static class CardOrder
{
    public static readonly CardType[] Kinds =
        [CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard, CardType.StructureCard];

    /// <summary>Kind by kind: vines by their value, orders by their points, the others by the title that is shown. Equal ones stay as they stand.</summary>
    public static IEnumerable<T> InCardOrder<T>(this IEnumerable<T> things, Func<T, CardRecord> cardOf) =>
        from thing in things
        let card = cardOf(thing)
        orderby Array.IndexOf(Kinds, card.CardType), card switch
        {
            VineRecord vine => vine.Red + vine.White,
            OrderRecord order => order.Score,
            _ => 0,
        }, card is VisitorRecord or StructureCard ? Alphabet.KeyOf(Localization.Optional(card.SpecificCardType + "_Title")) : ""
        select thing;
}
