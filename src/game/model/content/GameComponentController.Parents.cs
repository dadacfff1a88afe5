/*
 * Turns the id of a mama or papa into a card with the steps its player gets at the start.
 * CreateParentCard wraps the list that Inheritance returns, and Receive and Own build the gifts of
 * cards and buildings. CreateMamaDeck and CreatePapaDeck deal the ids from the first to the last
 * of each kind, so every id in those two ranges needs a row here.
 */
using static korvo.Logic.QLN.ParentCardType;
using static korvo.Logic.QLN.StructureType;

namespace korvo.Logic.QLN;

/// <summary>The mamas and papas, and what they leave to a young estate.</summary>
public static partial class GameComponentController
{
    public static ParentCard CreateParentCard(ParentCardType cardType) =>
        new() { ParentCardType = cardType, StartupActions = Inheritance(cardType) };

    /// <summary>
    /// A mama gives three cards in all, or 2 lira and two cards. A papa gives a fixed sum, except
    /// P_Brosk, and then a choice between a gift and more lira. Whoever takes the money ends with 6
    /// or 7 lira from the card, as with P_Tobrec: 4 + 2 = 6. An id without a row throws.
    /// </summary>
    static List<QLNActionBase> Inheritance(ParentCardType parent) => parent switch
    {
        M_Orvita    => [Receive(Vine), Receive(SummerVisitor), Receive(Order)],
        M_Bellune   => [Receive(Vine), Receive(SummerVisitor), Receive(WinterVisitor)],
        M_Cyrrha    => [Lira(2), Receive(SummerVisitor), Receive(Order)],
        M_Dovenne   => [Receive(WinterVisitor), Receive(Order, 2)],
        M_Elsmere   => [Receive(Vine), Receive(WinterVisitor, 2)],
        M_Fennic    => [Receive(SummerVisitor, 2), Receive(WinterVisitor)],
        M_Galtha    => [Receive(Vine), Receive(Order), Receive(WinterVisitor)],
        M_Hessaly   => [Receive(Vine), Receive(SummerVisitor, 2)],
        M_Ivrene    => [Receive(Order), Receive(WinterVisitor, 2)],
        M_Tressaly  => [Receive(SummerVisitor), Receive(Order, 2)],
        M_Kestane   => [Receive(Vine), Receive(Order, 2)],
        M_Lurienne  => [Receive(Vine, 2), Receive(SummerVisitor)],
        M_Sabrelle  => [Receive(SummerVisitor), Receive(Order), Receive(WinterVisitor)],
        M_Wistane   => [Receive(SummerVisitor), Receive(WinterVisitor, 2)],
        M_Ottilane  => [Receive(Vine, 2), Receive(Order)],
        M_Pellandre => [Lira(2), Receive(Vine), Receive(WinterVisitor)],
        M_Quorelle  => [Receive(SummerVisitor, 2), Receive(Order)],
        M_Rusmira   => [Receive(Vine, 2), Receive(WinterVisitor)],

        P_Sorvin    => [Lira(5), Choose(Score(1), Lira(2))],
        P_Tobrec    => [Lira(4), Choose(Own(Trellis), Lira(2))],
        P_Ulmarth   => [Lira(3), Choose(Own(Irrigation), Lira(3))],
        P_Varrick   => [Lira(3), Choose(Train(Free), Lira(3))],
        P_Wendrel   => [Lira(5), Choose(Own(Yoke), Lira(2))],
        P_Xandor    => [Lira(2), Choose(Own(Windmill), Lira(4))],
        P_Yorvath   => [Lira(4), Choose(Own(MediumCellar), Lira(3))],
        P_Zebrand   => [Lira(3), Choose(Own(MediumCellar), Lira(4))],
        P_Aldreth   => [Lira(2), Choose(Own(Cottage), Lira(4))],
        P_Brosk     => [Choose(Own(TastingRoom), Lira(6))],
        P_Corvane   => [Lira(1), Choose(Own(Windmill), Lira(5))],
        P_Dunmore   => [Lira(4), Choose(Score(1), Lira(3))],
        P_Elbrand   => [Lira(5), Choose(Own(Trellis), Lira(1))],
        P_Fendrick  => [Lira(2), Choose(Train(Free), Lira(4))],
        P_Garrow    => [Lira(3), Choose(Own(Cottage), Lira(3))],
        P_Holbeck   => [Lira(4), Choose(Own(Irrigation), Lira(2))],
        P_Istvarn   => [Lira(6), Choose(Own(Yoke), Lira(1))],
        P_Jaskel    => [Lira(1), Choose(Own(TastingRoom), Lira(5))],

        _ => throw new RuleException("Shouldn't reach here"),
    };

    /// <summary>
    /// The amount counts cards of one kind, so the two orders of M_Dovenne are a single step.
    /// </summary>
    static DrawAction Receive(CardType cardType, int amount = 1) => new() { Instant = true, CardType = cardType, Amount = amount };
    /// <summary>
    /// Free keeps the building from being charged; the trellis of P_Tobrec would otherwise cost 2
    /// lira.
    /// </summary>
    static BuildSpecificStructureAction Own(StructureType structure) => new() { StructureType = structure, Free = true };
}
