namespace korvo.Logic.QLN;

/// <summary>Cards between the decks, the discard piles, the hands and the draft. The top of a pile is its last card.</summary>
static partial class ActionController
{
    static readonly CardType[] DrawableCards =
        [CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard, CardType.StructureCard];

    static void ExecuteDrawAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var draw = (DrawAction)action;
        var queue = game.RoundDescription.EnqueuedActions;
        if (player is { OracleDraw: true, OracleAsked: false })
        {
            // The draw runs again after the question and queues its follow-ups then.
            queue.RemoveRange(0, draw.FollowUpActions.Count);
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
            oracleDiscard = new() { Amount = 1, MinimumDiscardIndex = player.CardHand.Count };
            queue.Insert(next++, oracleDiscard);
            amount++;
        }
        player.OracleAsked = false;

        if (draw.CardType == CardType.Any)
            for (var i = 0; i < amount; i++)
                queue.Insert(i, ChooseDraw(draw, game, alreadyDrawn: i));
        else
            DrawFromPile(draw, amount, next, oracleDiscard, game, player, port);
        DoFollowupAction(action, game, player, port);
    }

    static void DrawFromPile(DrawAction draw, int amount, int next, DiscardAction? oracleDiscard, Game game, Player player, IQLNMessageManager port)
    {
        var queue = game.RoundDescription.EnqueuedActions;

        // A human player gets the cards when the turn ends: what has been seen can't be taken back.
        // Who isn't awaited has no turn that could end.
        var instant = draw.Instant || player.IsAI || !game.AwaitingInputFromPlayers.Contains(player.Id);
        if (!instant)
            WarnOfHeldCards(draw, game, player, port);
        game.HaveGivenDrawWarning &= (draw.FollowUpActions.Count > 0 ? draw.FollowUpActions : queue) is [DrawAction, ..];
        if (amount <= 0)
            throw new RuleException("Trying to draw 0");

        var deck = game.Deck(draw.CardType);
        var discardPile = game.DiscardPile(draw.CardType);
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
                endTurnMissing |= !TurnEndsBeforeNextPlayer(queue);
            }
        }

        if (drawn.Count < amount && discardPile.Count > 0)
        {
            RunNext(DrawTheRest(draw, amount - drawn.Count), game);
            RunNext(new ShuffleDiscardAction { CardType = draw.CardType }, game);
            next += 2;
        }
        else if (drawn.Count < amount && oracleDiscard is not null)
        {
            queue.Remove(oracleDiscard);
            next--;
        }

        if (instant && !draw.NoAnimation)
            port.DisplayDrawCards(player.Id, draw.CardType, drawn.Count, drawn);
        if (!instant && queue is not [DrawAction or ShuffleDiscardAction or EndTurnAction, ..])
        {
            RunNext(new EndTurnAction { KeepPlayer = true }, game);
            next++;
        }
        if (endTurnMissing)
            queue.Insert(next, new EndTurnAction());
    }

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

    static DrawAction DrawTheRest(DrawAction draw, int amount) => draw.CardType == CardType.OrderCard
        ? new() { CardType = draw.CardType, Amount = amount, NoMercado = draw.NoMercado, NoAnimation = draw.NoAnimation }
        : new() { CardType = draw.CardType, Amount = amount };

    static List<SpecificCardType> HeldCards(Player player, CardType type)
    {
        if (!player.NewCards.TryGetValue(type, out var cards))
            player.NewCards[type] = cards = [];
        return cards;
    }

    static bool CanFillAtMercado(SpecificCardType card, Game game, Player player) =>
        PreconditionController.EvaluatePrecondition(
            new CanFulfilSpecificOrderPrecondition { Order = (OrderCard)game.AllCards[(int)card] }, game, player, true, false, null, false);

    static FillOrderAction FillAtMercado(SpecificCardType card, Game game) => new()
    {
        Optional = true,
        FromCard = SpecificCardType.T_Mercado,
        SpecificOrder = (OrderCard)game.AllCards[(int)card],
    };

    static bool TurnEndsBeforeNextPlayer(List<QLNActionBase> queue)
    {
        foreach (var action in queue)
            if (action is EndTurnAction or ChangePlayerAction)
                return action is EndTurnAction;
        return false;
    }

    static void ExecuteDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardAction)action;
        Await(discard, ReplyType.IntegerList, game);

        if (discard.All)
        {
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
            port.InteractionSelectDiscards(player.Id, discard.Amount, discard.CardType, discard.FromCard, discard.MinimumDiscardIndex);
    }

    static void CompleteDiscardAction(Game game, Player player, IQLNMessageManager port)
    {
        var discard = (DiscardAction)game.RoundDescription.ActionToComplete!;
        var hand = player.CardHand;
        var indexes = new List<int>(game.RoundDescription.IntegerListReply);
        indexes.Sort(static (a, b) => b.CompareTo(a));              // from the back, so that no index shifts

        var gift = discard.GiftToPlayerId != Guid.Empty;
        for (var i = 0; i < indexes.Count; i++)
        {
            if (indexes[i] < discard.MinimumDiscardIndex)
                throw new RuleException("Must discard newly acquired card");
            var card = game.AllCards[(int)hand[indexes[i]]];
            if (!card.IsOfType(discard.CardType))
                throw new RuleException("Wrong card Type");
            if (i > 0 && indexes[i] == indexes[i - 1])
                throw new RuleException("Can't discard the same card twice");
            if (!gift)
                game.DiscardPile(card.CardType);
        }

        var cards = new List<SpecificCardType>(indexes.Count);
        foreach (var index in indexes)
        {
            var card = hand[index];
            (gift ? game.Players[discard.GiftToPlayerId].CardHand : game.DiscardPile(game.AllCards[(int)card].CardType)).Add(card);
            cards.Add(card);
            hand.RemoveAt(index);
        }
        port.DisplayDiscardCards(player.Id, cards, indexes);
        DoFollowupAction(discard, game, player, port);
    }

    static void ExecutePlayVisitorAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        port.InteractionPlayVisitor(player.Id, ((PlayVisitorAction)action).CardType, action.FromCard);
    }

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
        var queue = game.RoundDescription.EnqueuedActions;
        queue.Insert(0, card.Action);
        queue.Insert(discardFirst ? 0 : 1, new DiscardAction { handIndexes = [index] });

        port.DisplayPlayedVisitor(player.Id, id);
        DoFollowupAction(play, game, player, port);
    }

    static void ExecuteTakeFromDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var type = ((TakeFromDiscardAction)action).CardType;
        var pile = game.DiscardPile(type);
        if (pile.Count == 0)
            throw new RuleException("Can't draw from empty discard");

        var card = pile[^1];
        pile.RemoveAt(pile.Count - 1);
        player.CardHand.Add(card);
        if (type == CardType.OrderCard && player.HasStructureCard(SpecificCardType.T_Mercado) && CanFillAtMercado(card, game, player))
            game.RoundDescription.EnqueuedActions.Insert(0, FillAtMercado(card, game));
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteShuffleDiscardAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var type = ((ShuffleDiscardAction)action).CardType;
        var deck = game.Deck(type);
        var discardPile = game.DiscardPile(type);
        if (deck.Count > 0)
            throw new RuleException("Discard can't be shuffled if there are still cards");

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
        var victim = game.Players[steal.TargetId];
        var card = victim.CardHand[steal.Index];
        player.CardHand.Add(card);
        victim.CardHand.RemoveAt(steal.Index);

        port.DisplayStealCard(player.Id, victim.Id, card, steal.Index);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteDraftCardsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.Integer, game);
        if (player.CardsToDraft!.Count == 1)
        {
            game.RoundDescription.IntegerReply = 0;
            CompleteAction(game, player, port);
        }
        else
            port.InteractionSelectCardToDraft(player.Id);
    }

    static void CompleteDraftCardsAction(Game game, Player player, IQLNMessageManager port)
    {
        var index = game.RoundDescription.IntegerReply;
        var card = player.CardsToDraft![index];
        player.CardsToDraft.RemoveAt(index);
        player.CardHand.Add(card);

        port.DisplayDrawCards(player.Id, game.AllCards[(int)card].CardType, 1, [card]);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    static void ExecutePassDraftCardsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        if (player.CardsToDraft is not { Count: > 0 })
            throw new RuleException("No cards to pass");

        // Every player receives the cards of the next seat.
        var seats = game.PlayerGuidsSorted;
        var first = game.Players[seats[0]].CardsToDraft;
        for (var i = 0; i < seats.Count - 1; i++)
            game.Players[seats[i]].CardsToDraft = game.Players[seats[i + 1]].CardsToDraft;
        game.Players[seats[^1]].CardsToDraft = first;
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteDrawParentsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        Await(action, ReplyType.IntegerList, game);
        if (game.AdvancedMamasPapas)
        {
            for (var i = 0; i < 2; i++)
            {
                player.MamasToSelect.Add(TakeTop(game.MamaDeck));
                player.PapasToSelect.Add(TakeTop(game.PapaDeck));
            }
            port.InteractionSelectBothParents(player.Id, SpecificCardType.NONE, game.InnkeeperOverride);
            return;
        }

        var mama = TakeTop(game.MamaDeck);
        var papa = TakeTop(game.PapaDeck);
        port.DisplayParentCards(player.Id, mama, papa, game.InnkeeperOverride);
        TakeParents(mama, papa, game, player);
        port.DisplayDrawParents(player.Id, mama, papa, game.InnkeeperOverride);
        DoFollowupAction(action, game, player, port);
    }

    static void CompleteDrawParentsAction(Game game, Player player, IQLNMessageManager port)
    {
        if (!game.AdvancedMamasPapas)
            throw new RuleException("Shouldn't be using this logic for simple M&P");

        var answer = game.RoundDescription.IntegerListReply;
        var mama = player.MamasToSelect[answer[0]];
        var papa = player.PapasToSelect[answer[1]];

        // The turn ends before the papa's choice, so that the mama's cards are in the hand by then.
        var gifts = TakeParents(mama, papa, game, player);
        game.RoundDescription.EnqueuedActions.Insert(gifts - 1, new EndTurnAction { KeepPlayer = true });
        port.DisplayDrawParents(player.Id, mama, papa, game.InnkeeperOverride);
        DoFollowupAction(game.RoundDescription.ActionToComplete, game, player, port);
    }

    /// <summary>Queues what the parents give, the mama's first, and tells how many steps that takes.</summary>
    static int TakeParents(ParentCardType mama, ParentCardType papa, Game game, Player player)
    {
        player.MamaCard = mama;
        player.PapaCard = papa;
        var fromMama = GameComponentController.CreateParentCard(mama).StartupActions;
        var fromPapa = GameComponentController.CreateParentCard(papa).StartupActions;
        game.RoundDescription.EnqueuedActions.InsertRange(0, fromPapa);
        game.RoundDescription.EnqueuedActions.InsertRange(0, fromMama);
        return fromMama.Count + fromPapa.Count;
    }

    static ParentCardType TakeTop(List<ParentCardType> deck)
    {
        var card = deck[^1];
        deck.RemoveAt(deck.Count - 1);
        return card;
    }

    static int CardsLeft(Game game, CardType type) =>
        type == CardType.StructureCard && !game.HasOption(LorvaneOptions.StructureCards)
            ? 0
            : game.Deck(type).Count + game.DiscardPile(type).Count;

    static void OnlyInSimulations(Game game)
    {
        if (!game.Copy)
            throw new RuleException("This card should only exist in simulations");
    }

    static void RecordForHistory(Game game, ActionSpaceType type, SpecificCardType card, Player player)
    {
        var space = FindSpace(game, type);
        space.CardsPlayedForHistory.Add(card);
        space.WhoPlayedForHistory.Add(player.Id);
    }
}
