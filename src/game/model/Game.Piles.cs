namespace korvo.Logic.QLN;

// Each kind of card has a deck, a discard pile, and a placeholder where its cards are not to be seen.
// Games without structure cards may lack the piles for them.
public partial class Game
{
    public List<SpecificCardType> Deck(CardType type) => type switch
    {
        CardType.VineCard          => VineDeck,
        CardType.SummerVisitorCard => SummerVisitorDeck,
        CardType.OrderCard         => OrderDeck,
        CardType.WinterVisitorCard => WinterVisitorDeck,
        CardType.StructureCard     => StructureDeck!,
        _ => throw new RuleException("Unknown card type"),
    };

    public List<SpecificCardType> DiscardPile(CardType type) => type switch
    {
        CardType.VineCard          => VineDiscard,
        CardType.SummerVisitorCard => SummerVisitorDiscard,
        CardType.OrderCard         => OrderDiscard,
        CardType.WinterVisitorCard => WinterVisitorDiscard,
        CardType.StructureCard     => StructureDiscard!,
        _ => throw new RuleException("Unknown card type"),
    };

    public static SpecificCardType HiddenCard(CardType type) => type switch
    {
        CardType.VineCard          => SpecificCardType.V_Unknown,
        CardType.SummerVisitorCard => SpecificCardType.S_Unknown,
        CardType.OrderCard         => SpecificCardType.O_Unknown,
        CardType.WinterVisitorCard => SpecificCardType.W_Unknown,
        CardType.StructureCard     => SpecificCardType.T_Unknown,
        _ => throw new RuleException("Unknown card type"),
    };
}
