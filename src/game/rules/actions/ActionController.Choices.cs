/*
 * Puts the steps that a player accepts or picks into the queue. An Execute half asks the player
 * or, where the answer is already settled, writes the reply into game.RoundDescription and
 * completes at once, so that both ways end in the same Complete half. That half queues the picked
 * steps ahead of what is waiting and then calls DoFollowupAction. The trigger steps change
 * player.TriggerActions instead, where actions are kept by the trigger they belong to.
 */
namespace korvo.Logic.QLN;

/// <summary>Offers and choices: steps that only decide which other steps run.</summary>
static partial class ActionController
{
    static void ExecuteOptionalAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var offer = (OptionalAction)action;
        // Await comes before the tests because the automatic answers go through CompleteAction as
        // well, just like a real reply.
        Await(action, ReplyType.Bool, game);

        if (!IsWorthOffering(offer.Action, game, player))
        {
            // Only a human who holds a fitting card is told; for others the offer is dropped
            // without a message.
            if (!player.IsAI && HoldsCardFor(offer.Action, game, player))
                port.DisplayOptionalActionUnavailable(player.Id, offer.Action);
            AnswerOffer(false, game, player, port);
            return;
        }

        // The player asked may not be among those awaited yet. The test keeps the id from being
        // listed twice.
        if (!game.AwaitingInputFromPlayers.Contains(player.Id))
            game.AwaitingInputFromPlayers.Add(player.Id);

        // Games of the first rules never asked whether the crusher goes on.
        if (offer.FromCard == SpecificCardType.W_Crusher && game.NetworkGameInfos is { Version: <= 19 })
            AnswerOffer(true, game, player, port);
        else
            Ask(game, port);
    }

    // A soldato's fee was paid with the placement. The mercado queues its offers at the draw, and an earlier one may have taken the wine.
    static bool IsWorthOffering(QLNActionBase step, Game game, Player player) =>
        PreconditionController.CheckAllPreconditions(step, game, player, true, true, null)
        && (step is not FillOrderAction { SpecificOrder: not null } || HasAnswer(step, game, player));

    /// <summary>
    /// Answers in the player's place. The answer still passes through CompleteOptionalAction, so a
    /// step that can't be offered is counted there as a refusal like any other.
    /// </summary>
    static void AnswerOffer(bool accepted, Game game, Player player, IQLNMessageManager port)
    {
        game.RoundDescription.BooleanReply = accepted;
        CompleteAction(game, player, port);
    }

    /// <summary>A player who holds the right card wonders why the step isn't offered; nobody else does.</summary>
    static bool HoldsCardFor(QLNActionBase offered, Game game, Player player)
    {
        // A step that needs no card of a given type yields null, and the method then returns
        // false.
        CardType? needed = offered switch
        {
            FillOrderAction => CardType.OrderCard,
            PlantAction => CardType.VineCard,
            PlayVisitorAction visitor => visitor.CardType,
            _ => null,
        };
        return needed is { } cardType && PreconditionController.EvaluatePrecondition(
            new HasCardTypePrecondition { CardType = cardType, Amount = 1 }, game, player, true, false, null, false);
    }

    static void CompleteOptionalAction(Game game, Player player, IQLNMessageManager port)
    {
        var offer = (OptionalAction)game.RoundDescription.ActionToComplete!;
        var accepted = game.RoundDescription.BooleanReply;

        // Counts the answers that other players give to the step of the gifting player. Offers
        // whose inner step is itself optional stay out of both counts.
        if (game.InOpponentAction && player.Id != game.GiftingPlayer && !offer.Action.Optional)
        {
            if (accepted)
                game.OpponentActionCount++;
            else
                game.OpponentRefuseCount++;
        }

        // A refusal only leaves the offered step out; DoFollowupAction is called for the offer
        // with either answer.
        if (accepted)
        {
            game.AcceptedOffer = offer.Action;
            RunNext(offer.Action, game);
        }
        DoFollowupAction(offer, game, player, port);
    }

    static void ExecuteSelectActionAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var choice = (SelectActionAction)action;
        Await(action, ReplyType.Integer, game);

        // These cards let only the owner of a mercado choose the order of their two steps.
        if (choice.FromCard is SpecificCardType.T_WinePress or SpecificCardType.T_WineCave or SpecificCardType.T_Cask
            && !PreconditionController.CheckAllPreconditions(choice.ActionsToSelectFrom[1], game, player, true, true, null))
        {
            // The second alternative can't be carried out, so the first is taken without a
            // question. For these cards the order of ActionsToSelectFrom therefore matters.
            game.RoundDescription.IntegerReply = 0;
            CompleteAction(game, player, port);
            return;
        }
        Ask(game, port);
    }

    static void CompleteSelectActionAction(Game game, Player player, IQLNMessageManager port)
    {
        var choice = (SelectActionAction)game.RoundDescription.ActionToComplete!;
        var selected = game.RoundDescription.IntegerReply;
        var chosen = choice.ActionsToSelectFrom[selected];
        // Must stay ahead of the papa flags and the queue, so that a refused choice can be made
        // again from the same state.
        RefuseBlocked(chosen, game, player);

        // The first choice of a game is the one on the papa card.
        if (!player.MadePapaChoice)
        {
            // Set once and for the first completed choice, whatever it was, so no other
            // SelectActionAction may reach a player before the papa card's. There, index 1 is the
            // lira.
            player.MadePapaChoice = true;
            player.TookLiraOnPapa = selected == 1;
        }

        RunNext(chosen, game);
        port.DisplaySelectAction(player.Id, selected, choice.ActionsToSelectFrom, choice.FromCard);
        DoFollowupAction(choice, game, player, port);
    }

    static void ExecuteSelectTwoActionsAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var choice = (SelectTwoActionsAction)action;
        Await(action, ReplyType.IntegerList, game);
        Ask(game, port);
    }

    /// <summary>
    /// The reply holds two different positions in ActionsToSelectFrom, and their order is the order
    /// in which the steps run.
    /// </summary>
    static void CompleteSelectTwoActionsAction(Game game, Player player, IQLNMessageManager port)
    {
        var choice = (SelectTwoActionsAction)game.RoundDescription.ActionToComplete!;
        var selected = game.RoundDescription.IntegerListReply;
        if (selected.Count != 2)
            throw new RuleException("Must select 2 actions");
        if (selected[0] == selected[1])
            throw new RuleException("Can't select the same action twice");

        var alternatives = choice.ActionsToSelectFrom;
        // InsertRange keeps the order given: the answer 2, 0 puts alternative 2 first, then
        // alternative 0, then the steps that were waiting.
        game.RoundDescription.EnqueuedActions.InsertRange(0, [alternatives[selected[0]], alternatives[selected[1]]]);
        // The port gets a copy of the answer, not the reply list itself.
        port.DisplaySelectTwoActions(player.Id, [.. selected], alternatives, choice.FromCard);
        DoFollowupAction(choice, game, player, port);
    }

    /// <summary>Refuses a chosen step that couldn't start, while nothing has changed yet.</summary>
    static void RefuseBlocked(QLNActionBase chosen, Game game, Player player)
    {
        // A worker placed ahead may find nothing to do; then the step is skipped when its turn comes.
        if (chosen.Optional || game.DoingPlannerAction)
            return;
        // The result isn't used, so a refusal can come only as an exception from the evaluation.
        foreach (var precondition in chosen.Preconditions)
            PreconditionController.EvaluatePrecondition(precondition, game, player, false, true, null, false);
    }

    /// <summary>
    /// The list for a trigger is made at its first use. The added action must carry its FromCard,
    /// because ExecuteRemoveTriggerAction finds it by that alone.
    /// </summary>
    static void ExecuteAddTriggerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var added = (AddTriggerAction)action;
        if (!player.TriggerActions.TryGetValue(added.Trigger, out var triggers))
            player.TriggerActions.Add(added.Trigger, triggers = []);
        triggers.Add(added.ActionToAdd);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteRemoveTriggerAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        var source = ((RemoveTriggerAction)action).SourceToRemove;
        var removed = 0;
        // A card may have added actions under several triggers, so each list is searched and all
        // its actions go in one step. Lists that become empty stay in the dictionary.
        foreach (var triggers in player.TriggerActions.Values)
            removed += triggers.RemoveAll(trigger => trigger.FromCard == source);
        if (removed == 0)
            throw new RuleException("Can't find trigger to remove");
        DoFollowupAction(action, game, player, port);
    }

    static void ExecutePromptUndoAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        if (!player.IsAI)
        {
            // For a human player Ask must not return; the throw behind it turns a return into an
            // error.
            Ask(game, port);
            throw new RuleException("Should not get to this point");
        }

        // An AI player isn't asked. Its score is set to -99 and the end of the game is queued, so
        // a line of play that leads here ends with a very poor result.
        player.Score = -99;
        RunNext(new ScoringAndEndGameAction(), game);
        DoFollowupAction(action, game, player, port);
    }

    static void ExecuteContinueAction(QLNActionBase action, Game game, Player player, IQLNMessageManager port) =>
        throw new NotImplementedException();
}
