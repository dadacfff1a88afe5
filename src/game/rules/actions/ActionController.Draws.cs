/*
 * Turns a draw step into cards in a hand, or into other steps that must come first.
 * ExecuteDrawAction may queue the draw again behind an end of turn or the oracle's question;
 * otherwise it adds the oracle's extra card and discard, and then either queues one choice per
 * card or lets DrawFromPile take them. DrawFromPile puts cards into the hand or into
 * player.NewCards and queues mercado offers, a reshuffle with the remaining draw, and ends of
 * turn. Its position next must move with each insertion or removal ahead of it.
 */
namespace korvo.Logic.QLN;

/// <summary>Drawing cards, and what the oracle and the mercado make of a draw. The top of a pile is its last card.</summary>
static partial class ActionController
{
    /// <summary>
    /// This is also the order of the alternatives that ChooseDraw offers.
    /// </summary>
    static readonly CardType[] DrawableCards =
        [CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard, CardType.StructureCard];

    static void ExecuteDrawAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var draw = (DrawAction)action;
        var queue = game.RoundDescription.EnqueuedActions;
        // When the draw comes back after the question, OracleAsked must be set, or the same
        // question would be queued again.
        var asksOracle = player is { OracleDraw: true, OracleAsked: false } && HasMoreThan(draw, game)
            && !(draw.NoAnimation && RulesChange.OracleLeavesTheCaravan.In(game));
        if (ShowsOrdersTooEarly(draw, game, player) && !(asksOracle && RulesChange.OracleIsAskedFirst.In(game)))
        {
            // The new draw is instant and so passes this test the next time. It has no follow-ups,
            // because those of the first draw are in the queue already.
            RunNext(new DrawAction
            {
                CardType = draw.CardType, Amount = draw.Amount, Instant = true, NoMercado = draw.NoMercado, FromCard = draw.FromCard,
            }, game);
            // Queued last and so run first: the turn ends before an order is shown.
            RunNext(new EndTurnAction { KeepPlayer = true }, game);
            DoFollowupAction(null, game, player, port);
            return;
        }
        if (asksOracle)
        {
            // The draw runs again after the question and queues its follow-ups then.
            queue.RemoveRange(0, draw.FollowUpActions.Count);
            // The same draw goes back with its follow-ups, and the question, queued after it, runs
            // before it.
            RunNext(draw, game);
            RunNext(new OracleAction { CardType = draw.CardType }, game);
            DoFollowupAction(null, game, player, port);
            return;
        }

        var amount = draw.Amount;
        var next = queue is [DiscardAction, ..] ? 1 : 0;            // where the steps go that this draw brings about
        DiscardAction? oracleDiscard = null;
        if (player is { OracleDraw: true, OracleAccepted: true })
        {
            player.OracleDraw = false;
            player.OracleAccepted = false;
            player.AiOracleUsed |= game.Copy;
            // The hand must be measured before the draw, because new cards are added at its end.
            // With 5 cards held and a draw of 2, 3 are drawn and one of the indexes 5 to 7 must
            // go.
            oracleDiscard = new() { Amount = 1, MinimumDiscardIndex = player.CardHand.Count };
            queue.Insert(next++, oracleDiscard);
            amount++;
        }
        // Cleared once the draw goes ahead, so that a later draw can ask again.
        player.OracleAsked = false;

        // One choice is queued for each card, ahead of the oracle's discard: a draw of 2 with the
        // oracle gives three choices and then the discard.
        if (draw.CardType == CardType.Any)
            for (var i = 0; i < amount; i++)
                queue.Insert(i, ChooseDraw(draw, game, alreadyDrawn: i));
        else
            DrawFromPile(draw, amount, next, oracleDiscard, game, player, port);
        DoFollowupAction(action, game, player, port);
    }

    /// <summary>The mercado shows an order as it is drawn. What has been seen can't be taken back, so the player's step must end before.</summary>
    static bool ShowsOrdersTooEarly(DrawAction draw, Game game, Player player) =>
        draw is { CardType: CardType.OrderCard, Instant: false } && !player.IsAI && player.HasStructureCard(SpecificCardType.T_Mercado)
        && game.AwaitingInputFromPlayers.Contains(player.Id) && RulesChange.ShownOrdersStay.In(game);

    /// <summary>Whether the oracle finds one card more. Without it, the player would have to discard the only card.</summary>
    static bool HasMoreThan(DrawAction draw, Game game) =>
        !RulesChange.OracleFindsACard.In(game)
        || (draw.CardType == CardType.Any ? DrawableCards : [draw.CardType]).Sum(type => CardsLeft(game, type)) > draw.Amount;

    /// <summary>
    /// Here amount includes the oracle's extra card, and oracleDiscard, if there is one, already
    /// stands in the queue just before next.
    /// </summary>
    static void DrawFromPile(DrawAction draw, int amount, int next, DiscardAction? oracleDiscard, Game game, Player player, IQLNMessageManager port)
    {
        var queue = game.RoundDescription.EnqueuedActions;

        // A human player gets the cards when the turn ends: what has been seen can't be taken back.
        // A player who isn't awaited has no turn that could end.
        var instant = draw.Instant || player.IsAI || !game.AwaitingInputFromPlayers.Contains(player.Id);
        if (!instant)
            WarnOfHeldCards(draw, game, player, port);
        // The mark lasts only while another draw comes next, so that a later run of draws warns
        // again.
        game.HaveGivenDrawWarning &= (draw.FollowUpActions.Count > 0 ? draw.FollowUpActions : queue) is [DrawAction, ..];
        if (amount <= 0)
            throw new RuleException("Trying to draw 0");

        var deck = game.Deck(draw.CardType);
        var discardPile = game.DiscardPile(draw.CardType);
        // With a mercado, orders go into the hand even if the draw isn't instant. NoMercado
        // suppresses only the offers, not this.
        var mercado = draw.CardType == CardType.OrderCard && player.HasStructureCard(SpecificCardType.T_Mercado);
        var endTurnMissing = false;
        var drawn = new List<SpecificCardType>(amount);
        while (drawn.Count < amount && deck.Count > 0)
        {
            var card = deck[^1];
            deck.RemoveAt(deck.Count - 1);
            drawn.Add(card);
            (instant || mercado ? player.CardHand : HeldCards(player, draw.CardType)).Add(card);

            if (mercado && !draw.NoMercado && CanFillAtMercado(card, game, player))
            {
                queue.Insert(next++, FillAtMercado(card, game));
                // Looked at after each offer, because the offers need an end of turn between them
                // and the next player.
                endTurnMissing |= !TurnEndsBeforeNextPlayer(queue);
            }
        }

        // For a draw of 3 with 1 card in the deck and 4 discarded, one is drawn now, and the queue
        // begins with the shuffle and a draw of 2. Both stand ahead of the offers, hence the shift
        // by 2.
        if (drawn.Count < amount && discardPile.Count > 0)
        {
            RunNext(DrawTheRest(draw, amount - drawn.Count, game), game);
            RunNext(new ShuffleDiscardAction { CardType = draw.CardType }, game);
            next += 2;
        }
        else if (drawn.Count < amount && oracleDiscard != null)
        {
            // No card is left anywhere, so the oracle found none to spare and its discard is
            // dropped. Otherwise a draw of 1 from a single card would leave the player with
            // nothing.
            queue.Remove(oracleDiscard);
            next--;
        }

        if (instant && !draw.NoAnimation)
            port.DisplayDrawCards(player.Id, draw.CardType, drawn.Count, drawn);
        // Held cards wait for an end of turn. If a draw, a shuffle or an end of turn comes next
        // anyway, none is added here.
        if (!instant && queue is not [DrawAction or ShuffleDiscardAction or EndTurnAction, ..])
        {
            RunNext(new EndTurnAction { KeepPlayer = true }, game);
            next++;
        }
        // By now next points behind the offers, so they are answered before this turn ends.
        if (endTurnMissing)
            queue.Insert(next, new EndTurnAction());
    }

    /// <summary>
    /// Assumes that all cards chosen before came from the same type. A type with 1 card left is
    /// offered for the first card but not for the second, so no choice can lead to an empty pile.
    /// </summary>
    static SelectActionAction ChooseDraw(DrawAction draw, Game game, int alreadyDrawn)
    {
        var choices = new List<QLNActionBase>(DrawableCards.Length);
        foreach (var type in DrawableCards)
            if (CardsLeft(game, type) > alreadyDrawn)
                choices.Add(new DrawAction { CardType = type, Amount = 1, Instant = draw.Instant, FromCard = draw.FromCard });
        return new SelectActionAction { ActionsToSelectFrom = choices };
    }

    // Once for each run of draws, and only when something other than the next player's turn follows it.
    static void WarnOfHeldCards(DrawAction draw, Game game, Player player, IQLNMessageManager port)
    {
        if (game.HaveGivenDrawWarning)
            return;

        // Keeps the first step found: the draw's own follow-ups go before those of the queued
        // steps, in queue order.
        var following = FirstOtherThanDraw(draw.FollowUpActions);
        foreach (var queued in game.RoundDescription.EnqueuedActions)
            following ??= FirstOtherThanDraw(queued.FollowUpActions);
        if (following is null or ChangePlayerAction)
            return;

        game.HaveGivenDrawWarning = true;
        port.DisplayCardDrawWarning(player.Id);
    }

    static QLNActionBase? FirstOtherThanDraw(List<QLNActionBase> actions)
    {
        foreach (var action in actions)
            if (action is not DrawAction)
                return action;
        return null;
    }

    /// <summary>
    /// Carries no follow-ups, since those belong to the first draw and would run twice.
    /// </summary>
    static DrawAction DrawTheRest(DrawAction draw, int amount, Game game) => draw.CardType == CardType.OrderCard
        ? new()
        {
            CardType = draw.CardType, Amount = amount, NoMercado = draw.NoMercado, NoAnimation = draw.NoAnimation,
            Instant = draw.Instant && RulesChange.ShownOrdersStayTogether.In(game),
        }
        : new() { CardType = draw.CardType, Amount = amount };

    /// <summary>
    /// Returns the list kept in NewCards itself, made at first use, so that adding to it is enough
    /// to hold a card.
    /// </summary>
    static List<SpecificCardType> HeldCards(Player player, CardType type)
    {
        if (!player.NewCards.TryGetValue(type, out var cards))
            player.NewCards[type] = cards = [];
        return cards;
    }

    /// <summary>
    /// The card must be an order; the cast throws for any other type.
    /// </summary>
    static bool CanFillAtMercado(SpecificCardType card, Game game, Player player) =>
        PreconditionController.EvaluatePrecondition(
            new CanFulfilSpecificOrderPrecondition { Order = (OrderCard)game.AllCards[(int)card] }, game, player, true, false, null, false);

    static FillOrderAction FillAtMercado(SpecificCardType card, Game game) => new()
    {
        Optional = true,
        FromCard = SpecificCardType.T_Mercado,
        SpecificOrder = (OrderCard)game.AllCards[(int)card],
    };

    /// <summary>
    /// The first of the two kinds decides: an offer followed by EndTurnAction gives true, an offer
    /// followed by ChangePlayerAction false. A queue with neither gives false.
    /// </summary>
    static bool TurnEndsBeforeNextPlayer(List<QLNActionBase> queue)
    {
        foreach (var action in queue)
            if (action is EndTurnAction or ChangePlayerAction)
                return action is EndTurnAction;
        return false;
    }
}
