/*
 * Fills one list with the cards of the game, in which the index of a card equals its id.
 * CreateAllCards calls the Add methods in a fixed order, and each appends its block behind the
 * ones before it, so a card that is added, dropped or moved shifts the cards behind it away from
 * their ids. The decks hold ids instead of cards. Those for orders, visitors and structures take a
 * run of ids from a first to a last one, so a new card must also lie within its run to be dealt.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN;

/// <summary>The card table: each card stands at the place of its id.</summary>
public static partial class GameComponentController
{
    public static List<Card> CreateAllCards(bool structureCards)
    {
        // LORVANE_COUNT sets only the capacity, which spares the list from growing; its length
        // comes from the cards that are added.
        var allCards = new List<Card>((int)LORVANE_COUNT);
        // The flag reaches only the visitors, where it gives S_Peddler one more card to draw. The
        // structure cards are added below whatever it says, so the same ids fit games with and
        // without them.
        AddVisitorCardsToAllCards(allCards, structureCards);
        AddVineCardsToAllCards(allCards);
        AddOrderCardsToAllCards(allCards);
        // The placeholders stand between the orders and the structures. T_Unknown is not among
        // them, as it opens the block of the structure cards.
        AddUnknownCardsToAllCards(allCards);
        AddStructureCardsToAllCards(allCards);
        return allCards;
    }

    /// <summary>
    /// One entry for each kind of vine, however many copies the pile holds; those counts are in
    /// Vines. The needs follow the sum of red and white: 1 needs nothing, 2 a trellis, 3 irrigation
    /// and 4 both. V_Pinot, with 1 + 1 = 2, needs a trellis just like V_Syrah with 2 + 0.
    /// </summary>
    public static void AddVineCardsToAllCards(List<Card> allCards) => allCards.AddRange(
    [
        NewVine(V_Sangiovese,        red: 1, white: 0),
        NewVine(V_Malvasia,          red: 0, white: 1),
        NewVine(V_Pinot,             red: 1, white: 1, trellis: true),
        NewVine(V_Syrah,             red: 2, white: 0, trellis: true),
        NewVine(V_Trebbiano,         red: 0, white: 2, trellis: true),
        NewVine(V_Merlot,            red: 3, white: 0, irrigation: true),
        NewVine(V_SauvignonBlanc,    red: 0, white: 3, irrigation: true),
        NewVine(V_CabernetSauvignon, red: 4, white: 0, trellis: true, irrigation: true),
        NewVine(V_Chardonnay,        red: 0, white: 4, trellis: true, irrigation: true),
    ]);

    /// <summary>
    /// Each list holds one value for each wine to deliver, in rising order, and an empty list asks
    /// for none of that kind. O_2Re_2W_5B_5S_2R, for example, wants a red 2, a white 2 and a blush
    /// 5, and gives 5 points and a residual payment of 2. CreateOrderDeck deals the ids from the
    /// first row to the last, 36 in all, so a new first or last row needs a change there too.
    /// </summary>
    public static void AddOrderCardsToAllCards(List<Card> allCards) => allCards.AddRange(
    [
        //                            red        white      blush   sparkling
        NewOrder(O_9Sp_5S_2R,         [],        [],        [],     [9], score: 5, residual: 2),
        NewOrder(O_6Re_6W_5S_2R,      [6],       [6],       [],     [],  score: 5, residual: 2),
        NewOrder(O_7Sp_4S_1R,         [],        [],        [],     [7], score: 4, residual: 1),
        NewOrder(O_1Re_3W_2S_1R,      [1],       [3],       [],     [],  score: 2, residual: 1),
        NewOrder(O_7Re_6Re_5S_2R,     [6, 7],    [],        [],     [],  score: 5, residual: 2),
        NewOrder(O_4Re_3Re_2Re_4S_1R, [2, 3, 4], [],        [],     [],  score: 4, residual: 1),
        NewOrder(O_7W_6W_5S_2R,       [],        [6, 7],    [],     [],  score: 5, residual: 2),
        NewOrder(O_4W_7Sp_6S_2R,      [],        [4],       [],     [7], score: 6, residual: 2),
        NewOrder(O_5R_2S_1R,          [5],       [],        [],     [],  score: 2, residual: 1),
        NewOrder(O_5W_2S_1R,          [],        [5],       [],     [],  score: 2, residual: 1),
        NewOrder(O_2W_8Sp_6S_2R,      [],        [2],       [],     [8], score: 6, residual: 2),
        NewOrder(O_3W_7Sp_6S_2R,      [],        [3],       [],     [7], score: 6, residual: 2),
        NewOrder(O_4Re_3Re_3S_1R,     [3, 4],    [],        [],     [],  score: 3, residual: 1),
        NewOrder(O_6B_5B_6S_2R,       [],        [],        [5, 6], [],  score: 6, residual: 2),
        NewOrder(O_4W_3W_3S_1R,       [],        [3, 4],    [],     [],  score: 3, residual: 1),
        NewOrder(O_8Re_4S_1R,         [8],       [],        [],     [],  score: 4, residual: 1),
        NewOrder(O_3Re_5W_4S_1R,      [3],       [5],       [],     [],  score: 4, residual: 1),
        NewOrder(O_5Re_3W_4S_1R,      [5],       [3],       [],     [],  score: 4, residual: 1),
        NewOrder(O_2Re_3W_2S_1R,      [2],       [3],       [],     [],  score: 2, residual: 1),
        NewOrder(O_4Re_2W_3S_1R,      [4],       [2],       [],     [],  score: 3, residual: 1),
        NewOrder(O_8W_4S_1R,          [],        [8],       [],     [],  score: 4, residual: 1),
        NewOrder(O_3Re_7B_5S_2R,      [3],       [],        [7],    [],  score: 5, residual: 2),
        NewOrder(O_6W_3S_1R,          [],        [6],       [],     [],  score: 3, residual: 1),
        NewOrder(O_3W_8Sp_6S_2R,      [],        [3],       [],     [8], score: 6, residual: 2),
        NewOrder(O_2Re_4W_3S_1R,      [2],       [4],       [],     [],  score: 3, residual: 1),
        NewOrder(O_2Re_2W_5B_5S_2R,   [2],       [2],       [5],    [],  score: 5, residual: 2),
        NewOrder(O_6B_3S_1R,          [],        [],        [6],    [],  score: 3, residual: 1),
        NewOrder(O_3W_7B_5S_2R,       [],        [3],       [7],    [],  score: 5, residual: 2),
        NewOrder(O_6Re_3S_1R,         [6],       [],        [],     [],  score: 3, residual: 1),
        NewOrder(O_3Re_1W_2S_1R,      [3],       [1],       [],     [],  score: 2, residual: 1),
        NewOrder(O_4W_3W_2W_4S_1R,    [],        [2, 3, 4], [],     [],  score: 4, residual: 2), // pays more than its name says
        NewOrder(O_8B_4S_1R,          [],        [],        [8],    [],  score: 4, residual: 1),
        NewOrder(O_3Re_3W_3S_1R,      [3],       [3],       [],     [],  score: 3, residual: 1),
        NewOrder(O_4B_2S_1R,          [],        [],        [4],    [],  score: 2, residual: 1),
        NewOrder(O_4Re_4B_4S_1R,      [4],       [],        [4],    [],  score: 4, residual: 1),
        NewOrder(O_4W_4B_4S_1R,       [],        [4],       [4],    [],  score: 4, residual: 1),
    ]);

    /// <summary>The placeholders for cards that a copy of the game hides.</summary>
    public static void AddUnknownCardsToAllCards(List<Card> allCards) => allCards.AddRange(
    [
        NewVine(V_Unknown, red: 99, white: 99),
        new VisitorCard { CardType = SummerVisitor, SpecificCardType = S_Unknown, Action = Lira(3) },
        new OrderCard   { CardType = Order,         SpecificCardType = O_Unknown, ResidualPayment = 1 },
        new VisitorCard { CardType = WinterVisitor, SpecificCardType = W_Unknown, Action = Lira(3) },
    ]);

    /// <summary>
    /// Both needs are false unless a row names them, so the rows show only what a vine requires.
    /// </summary>
    static VineCard NewVine(SpecificCardType card, int red, int white, bool trellis = false, bool irrigation = false) =>
        new() { CardType = Vine, SpecificCardType = card, Red = red, White = white, Trellis = trellis, Irrigation = irrigation };

    /// <summary>
    /// The rows pass the four lists by position, and as all have the same type, a value in the
    /// wrong column still compiles.
    /// </summary>
    static OrderCard NewOrder(
        SpecificCardType card, List<int> red, List<int> white, List<int> blush, List<int> sparkling, int score, int residual) => new()
    {
        CardType = Order, SpecificCardType = card,
        Red = red, White = white, Blush = blush, Sparkling = sparkling,
        Score = score, ResidualPayment = residual,
    };
}
