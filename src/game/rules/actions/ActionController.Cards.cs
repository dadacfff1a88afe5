/*
 * Moves cards between hands, decks and discard piles as steps of the action queue. A step that
 * needs an answer has two halves: Execute calls Await and then either asks the player or writes
 * the reply itself and calls CompleteAction, and Complete reads the reply and ActionToComplete
 * from game.RoundDescription. A finished step calls DoFollowupAction, and steps it brings about go
 * to the front of EnqueuedActions first. The helpers at the end are shared with the draws and the
 * planting.
 */
namespace korvo.Logic.QLN;

/// <summary>Cards between the hands and the discard piles. The top of a pile is its last card.</summary>
static partial class ActionController
{
    /// <summary>
    /// The order of the cases matters: the whole hand comes first, then indexes fixed in the
    /// action, then the case that no card fits, and only then the player's choice.
    /// </summary>
    static void ExecuteDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardAction)action;
        Await(discard, ReplyType.IntegerList, game);

        if (discard.All)
        {
            // Three cards give 2, 1, 0. An empty hand gives an empty list, and the completion then
            // moves nothing.
            var wholeHand = new List<int>(player.CardHand.Count);
            for (var i = player.CardHand.Count - 1; i >= 0; i--)
                wholeHand.Add(i);
            game.RoundDescription.IntegerListReply = wholeHand;
            CompleteAction(game, player, port);
        }
        else if (discard.handIndexes is { Count: > 0 })
        {
            game.RoundDescription.IntegerListReply = discard.handIndexes;
            CompleteAction(game, player, port);
        }
        else if (!HoldsCard(game, player, discard.CardType, discard.MinimumDiscardIndex))
        {
            // The piles can run dry between the oracle's offer and its discard.
            DoFollowupAction(action, game, player, port);
        }
        else
            Ask(game, port);
    }

    /// <summary>
    /// Goes through the answer twice, first to check and then to move, so that a refused answer
    /// leaves the hand and the piles as they were.
    /// </summary>
    static void CompleteDiscardAction(Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardAction)game.RoundDescription.ActionToComplete!;
        var hand = player.CardHand;
        // Sorting needs a copy, because the reply can be the action's own handIndexes list.
        var indexes = new List<int>(game.RoundDescription.IntegerListReply);
        indexes.Sort(static (a, b) => b.CompareTo(a));              // from the back, so that no index shifts

        // Without a receiver the id is Guid.Empty, and the cards go to the discard piles.
        var gift = discard.GiftToPlayerId != Guid.Empty;
        for (var i = 0; i < indexes.Count; i++)
        {
            // The oracle sets this limit to the size of the hand before its draw. With 4 cards
            // held, only the indexes from 4 up, the cards just drawn, may go.
            if (indexes[i] < discard.MinimumDiscardIndex)
                throw new RuleException("Must discard newly acquired card");
            var card = game.AllCards[(int)hand[indexes[i]]];
            if (!card.IsOfType(discard.CardType))
                throw new RuleException("Wrong card Type");
            // After sorting, equal indexes are neighbours: 5, 2, 2 fails at the third entry.
            if (i > 0 && indexes[i] == indexes[i - 1])
                throw new RuleException("Can't discard the same card twice");
            // The result isn't used. A lookup that throws does so here, before a card has moved.
            if (!gift)
                game.DiscardPile(card.CardType);
        }

        var cards = new List<SpecificCardType>(indexes.Count);
        foreach (var index in indexes)
        {
            // Each card goes by its own type, so one answer can feed several piles. Of two cards
            // of one type, the one with the lower index is moved last and ends on top.
            var card = hand[index];
            (gift ? game.Players[discard.GiftToPlayerId].CardHand : game.DiscardPile(game.AllCards[(int)card].CardType)).Add(card);
            cards.Add(card);
            hand.RemoveAt(index);
        }
        port.DisplayDiscardCards(player.Id, cards, indexes);
        DoFollowupAction(discard, game, player, port);
    }

    /// <summary>
    /// The reply is an index into the hand.
    /// </summary>
    static void ExecutePlayVisitorAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        Ask(game, port);
    }

    /// <summary>
    /// Leaves the played card in the hand and queues its action and a DiscardAction that takes it
    /// away.
    /// </summary>
    static void CompletePlayVisitorAction(Game game, Player player, IQLNMessageManager port)
    {
        var play = (PlayVisitorAction)game.RoundDescription.ActionToComplete!;
        var index = game.RoundDescription.IntegerReply;
        if (index >= player.CardHand.Count)
            throw new RuleException($"Cardindex {index} out of bounds {player.CardHand.Count}");

        var id = player.CardHand[index];
        if (game.AllCards[(int)id] is not VisitorCard card)
            throw new RuleException("Card is not a visitor");
        if (card.CardType != play.CardType)
            throw new RuleException("Cant play this card type");
        // Placeholder visitors can be played in a copied game only.
        if (id is SpecificCardType.S_Unknown or SpecificCardType.W_Unknown)
            OnlyInSimulations(game);

        if (card.CardType == CardType.SummerVisitorCard)
        {
            RecordForHistory(game, ActionSpaceType.S_PlayVisitorCard, id, player);
            player.Stats.SummerVisitorsPlayed++;
        }
        else
        {
            RecordForHistory(game, ActionSpaceType.W_PlayVisitorCard, id, player);
            player.Stats.WinterVisitorsPlayed++;
        }

        // The innkeeper takes from the discard piles, and must not find itself there.
        var discardFirst = card.Action is not InnkeeperAction;
        // With X waiting, the queue becomes discard, card action, X, or for the innkeeper card
        // action, discard, X. The discard keeps the index of now, so a step that runs before it
        // must not remove a card further ahead in the hand.
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Insert(0, card.Action);
        queue.Insert(discardFirst ? 0 : 1, new DiscardAction { handIndexes = [index] });

        port.DisplayPlayedVisitor(player.Id, id);
        DoFollowupAction(play, game, player, port);
    }

    /// <summary>
    /// Takes the top card only. An empty pile is an error, so whoever queues this step must make
    /// sure that a card is there.
    /// </summary>
    static void ExecuteTakeFromDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var type = ((TakeFromDiscardAction)action).CardType;
        var pile = game.DiscardPile(type);
        if (pile.Count == 0)
            throw new RuleException("Can't draw from empty discard");

        var card = pile[^1];
        pile.RemoveAt(pile.Count - 1);
        player.CardHand.Add(card);
        // An order taken this way can be filled at the mercado like a drawn one. The type test has
        // to come first, because CanFillAtMercado casts the card to OrderCard.
        if (type == CardType.OrderCard && player.HasStructureCard(SpecificCardType.T_Mercado) && CanFillAtMercado(card, game, player))
            game.RoundDescription.EnqueuedActions.Insert(0, FillAtMercado(card, game));
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// Refills a deck that has run dry. DrawFromPile queues this step only after it has emptied the
    /// deck, which is what the check demands.
    /// </summary>
    static void ExecuteShuffleDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var type = ((ShuffleDiscardAction)action).CardType;
        var deck = game.Deck(type);
        var discardPile = game.DiscardPile(type);
        if (deck.Count > 0)
            throw new RuleException("Discard can't be shuffled if there are still cards");

        // In a copied game each card returns as a placeholder: the number of cards stays right,
        // but the simulation can't know which ones they are.
        foreach (var card in discardPile)
            deck.Add(game.Copy ? Game.HiddenCard(type) : card);
        discardPile.Clear();
        GameComponentController.ShuffleDeck(game, type);

        port.DisplaySuffleDiscard(type);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteStealCardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var steal = (StealCardAction)action;
        // Victim and card are looked up before anything changes, so an index outside the victim's
        // hand throws while both hands are still whole.
        var victim = game.Players[steal.TargetId];
        var card = victim.CardHand[steal.Index];
        player.CardHand.Add(card);
        victim.CardHand.RemoveAt(steal.Index);

        port.DisplayStealCard(player.Id, victim.Id, card, steal.Index);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>
    /// The discard pile counts too, since a draw reshuffles it when the deck is empty: 1 card in
    /// the deck and 4 discarded make 5. Without the structure card option that type counts as 0,
    /// whatever the piles hold.
    /// </summary>
    static int CardsLeft(Game game, CardType type) =>
        type == CardType.StructureCard && !game.HasOption(LorvaneOptions.StructureCards)
            ? 0
            : game.Deck(type).Count + game.DiscardPile(type).Count;

    static void OnlyInSimulations(Game game)
    {
        if (!game.Copy)
            throw new RuleException("This card should only exist in simulations");
    }

    /// <summary>
    /// The two lists run in parallel: entry i of one belongs to entry i of the other, so they must
    /// grow together.
    /// </summary>
    static void RecordForHistory(Game game, ActionSpaceType type, SpecificCardType card, Player player)
    {
        var space = FindSpace(game, type);
        space.CardsPlayedForHistory.Add(card);
        space.WhoPlayedForHistory.Add(player.Id);
    }
}
