using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>The starting piles, top card last. How many random numbers a pile takes, and in which order, is part of every recorded game.</summary>
public static partial class GameComponentController
{
    static readonly (SpecificCardType Vine, int Copies)[] Vines =
    [
        (V_Sangiovese, 4),
        (V_Malvasia, 4),
        (V_Pinot, 6),
        (V_Syrah, 5),
        (V_Trebbiano, 5),
        (V_Merlot, 5),
        (V_SauvignonBlanc, 5),
        (V_CabernetSauvignon, 4),
        (V_Chardonnay, 4),
    ];

    /// <summary>How often a card is in the game.</summary>
    public static int CopiesOf(SpecificCardType card) => Math.Max(1, Array.Find(Vines, entry => entry.Vine == card).Copies);

    public static List<SpecificCardType> CreateOrderDeck(Game game) => Shuffled(game, Cards(O_9Sp_5S_2R, O_4W_4B_4S_1R));

    public static List<SpecificCardType> CreateVineDeck(Game game) =>
        Shuffled(game, Vines.SelectMany(entry => Enumerable.Repeat(entry.Vine, entry.Copies)));

    public static List<SpecificCardType> CreateSummerVisitorDeck(Game game) => Shuffled(game, Cards(S_Surveyor, S_WeddingParty));

    public static List<SpecificCardType> CreateWinterVisitorDeck(Game game) => Shuffled(game, Cards(W_Merchant, W_GuestSpeaker));

    public static List<SpecificCardType> CreateStructureDeck(Game game) => Shuffled(game, Cards(T_WinePress, T_Silo));

    public static List<ParentCardType> CreateMamaDeck(Game game) => Shuffled(game, Parents(ParentCardType.M_Orvita, ParentCardType.M_Rusmira));

    public static List<ParentCardType> CreatePapaDeck(Game game) => Shuffled(game, Parents(ParentCardType.P_Sorvin, ParentCardType.P_Jaskel));

    /// <summary>Mixes a pile that was made from its discards.</summary>
    public static void ShuffleDeck(Game game, CardType cardType)
    {
        var deck = game.Deck(cardType);

        // Each card changes places with any card of the pile, not only with those still to come: recorded games depend on it.
        for (var i = 0; i < deck.Count; i++)
        {
            var other = game.RandGenerator.Next(deck.Count);
            (deck[i], deck[other]) = (deck[other], deck[i]);
        }
    }

    /// <summary>Gives each entry a random number, in order, and sorts by it. Equal numbers keep their order.</summary>
    static List<T> Shuffled<T>(Game game, IEnumerable<T> entries) =>
        [.. entries.Select(entry => (Entry: entry, Key: game.RandGenerator.Next())).OrderBy(keyed => keyed.Key).Select(keyed => keyed.Entry)];

    static IEnumerable<SpecificCardType> Cards(SpecificCardType first, SpecificCardType last) =>
        Enumerable.Range((int)first, last - first + 1).Select(card => (SpecificCardType)card);

    static IEnumerable<ParentCardType> Parents(ParentCardType first, ParentCardType last) =>
        Enumerable.Range((int)first, last - first + 1).Select(parent => (ParentCardType)parent);
}
