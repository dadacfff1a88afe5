using System.Runtime.InteropServices;

namespace korvo.Logic.QLN.AI;

partial class UctAI
{
    /// <summary>Makes a copy of the game into what one player knows of it: others' hands and the decks keep their size and kinds only.</summary>
    public static void HideUnknownCards(Game game, Guid thinkingPlayer)
    {
        if (!game.Copy)
            throw new InvalidOperationException("Shouldn't be hiding cards in real game");

        Hide(game.VineDeck, SpecificCardType.V_Unknown);
        Hide(game.SummerVisitorDeck, SpecificCardType.S_Unknown);
        Hide(game.OrderDeck, SpecificCardType.O_Unknown);
        Hide(game.WinterVisitorDeck, SpecificCardType.W_Unknown);
        if (game.StructureDeck is not null)
            Hide(game.StructureDeck, SpecificCardType.T_Unknown);

        foreach (var player in game.Players.Values)
        {
            if (player.Id == thinkingPlayer)
                continue;
            for (var i = 0; i < player.CardHand.Count; i++)
                player.CardHand[i] = UnknownCard(game.AllCards[(int)player.CardHand[i]].CardType);
            foreach (var (kind, cards) in player.NewCards)
                Hide(cards, UnknownCard(kind));
        }
    }

    static void Hide(List<SpecificCardType> cards, SpecificCardType unknown) => CollectionsMarshal.AsSpan(cards).Fill(unknown);

    static SpecificCardType UnknownCard(CardType kind) => kind switch
    {
        CardType.VineCard          => SpecificCardType.V_Unknown,
        CardType.SummerVisitorCard => SpecificCardType.S_Unknown,
        CardType.OrderCard         => SpecificCardType.O_Unknown,
        CardType.WinterVisitorCard => SpecificCardType.W_Unknown,
        CardType.StructureCard     => SpecificCardType.T_Unknown,
        _ => throw new InvalidOperationException("Unknown card type"),
    };
}
