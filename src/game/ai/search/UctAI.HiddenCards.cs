using System.Runtime.InteropServices;

namespace korvo.Logic.QLN.AI;

partial class UctAI
{
    /// <summary>Makes a copy of the game into what one player knows of it: others' hands and the decks keep their size and kinds only.</summary>
    public static void HideUnknownCards(Game game, Guid thinkingPlayer)
    {
        if (!game.Copy)
            throw new InvalidOperationException("Shouldn't be hiding cards in real game");

        Hide(game.VineDeck, CardType.VineCard);
        Hide(game.SummerVisitorDeck, CardType.SummerVisitorCard);
        Hide(game.OrderDeck, CardType.OrderCard);
        Hide(game.WinterVisitorDeck, CardType.WinterVisitorCard);
        if (game.StructureDeck != null)
            Hide(game.StructureDeck, CardType.StructureCard);

        foreach (var player in game.Players.Values)
        {
            if (player.Id == thinkingPlayer)
                continue;
            for (var i = 0; i < player.CardHand.Count; i++)
                player.CardHand[i] = Game.HiddenCard(game.AllCards[(int)player.CardHand[i]].CardType);
            foreach (var (kind, cards) in player.NewCards)
                Hide(cards, kind);
        }
    }

    static void Hide(List<SpecificCardType> cards, CardType kind) => CollectionsMarshal.AsSpan(cards).Fill(Game.HiddenCard(kind));
}
