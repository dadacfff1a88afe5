namespace korvo.Logic.QLN;

/// <summary>Offers and choices: steps that only decide which other steps run.</summary>
static partial class ActionController
{
    static void ExecuteOptionalAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var offer = (OptionalAction)action;
        game.RoundDescription.ReplyType = ReplyType.Bool;

        if (!PreconditionController.CheckAllPreconditions(offer.Action, game, activeplayer, true, false, null))
        {
            if (!activeplayer.IsAI && HoldsCardFor(offer.Action, game, activeplayer))
                messageManager.DisplayOptionalActionUnavailable(activeplayer.Id, offer.Action);
            AnswerOffer(false, game, activeplayer, messageManager);
            return;
        }

        if (!game.AwaitingInputFromPlayers.Contains(activeplayer.Id))
            game.AwaitingInputFromPlayers.Add(activeplayer.Id);

        // Games of the first rules never asked whether the crusher goes on.
        if (offer.FromCard == SpecificCardType.W_Crusher && game.NetworkGameInfos is { Version: <= 19 })
            AnswerOffer(true, game, activeplayer, messageManager);
        else
            messageManager.InteractionOptional(activeplayer.Id, offer, offer.FromCard, offer.FromWorker);
    }

    static void AnswerOffer(bool accepted, Game game, Player player, IQLNMessageManager port)
    {
        game.RoundDescription.BooleanReply = accepted;
        CompleteAction(game, player, port);
    }

    /// <summary>A player who holds the right card wonders why the step isn't offered; nobody else does.</summary>
    static bool HoldsCardFor(QLNActionBase offered, Game game, Player player)
    {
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

    static void CompleteOptionalAction(Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var offer = (OptionalAction)game.RoundDescription.ActionToComplete!;
        var accepted = game.RoundDescription.BooleanReply;

        if (game.InOpponentAction && activeplayer.Id != game.GiftingPlayer && !offer.Action.Optional)
        {
            if (accepted)
                game.OpponentActionCount++;
            else
                game.OpponentRefuseCount++;
        }

        if (accepted)
        {
            game.AcceptedOffer = offer.Action;
            game.RoundDescription.EnqueuedActions.Insert(0, offer.Action);
        }
        DoFollowupAction(offer, game, activeplayer, messageManager);
    }

    static void ExecuteSelectActionAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var choice = (SelectActionAction)action;
        game.RoundDescription.ReplyType = ReplyType.Integer;

        // These cards let only the owner of a mercado choose the order of their two steps.
        if (choice.FromCard is SpecificCardType.T_WinePress or SpecificCardType.T_WineCave or SpecificCardType.T_Cask
            && !PreconditionController.CheckAllPreconditions(choice.ActionsToSelectFrom[1], game, activeplayer, true, true, null))
        {
            game.RoundDescription.IntegerReply = 0;
            CompleteAction(game, activeplayer, messageManager);
            return;
        }
        messageManager.InteractionSelectAction(activeplayer.Id, choice.ActionsToSelectFrom, choice.FromCard, choice.FromWorker);
    }

    static void CompleteSelectActionAction(Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var choice = (SelectActionAction)game.RoundDescription.ActionToComplete!;
        var selected = game.RoundDescription.IntegerReply;
        var chosen = choice.ActionsToSelectFrom[selected];
        RefuseBlocked(chosen, game, activeplayer);

        // The first choice of a game is the one on the papa card.
        if (!activeplayer.MadePapaChoice)
        {
            activeplayer.MadePapaChoice = true;
            activeplayer.TookLiraOnPapa = selected == 1;
        }

        game.RoundDescription.EnqueuedActions.Insert(0, chosen);
        messageManager.DisplaySelectAction(activeplayer.Id, selected, choice.ActionsToSelectFrom, choice.FromCard);
        DoFollowupAction(choice, game, activeplayer, messageManager);
    }

    static void ExecuteSelectTwoActionsAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var choice = (SelectTwoActionsAction)action;
        game.RoundDescription.ReplyType = ReplyType.IntegerList;
        messageManager.InteractionSelectTwoActions(activeplayer.Id, choice.ActionsToSelectFrom, choice.FromCard);
    }

    static void CompleteSelectTwoActionsAction(Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var choice = (SelectTwoActionsAction)game.RoundDescription.ActionToComplete!;
        var selected = game.RoundDescription.IntegerListReply;
        if (selected.Count != 2)
            throw new RuleException("Must select 2 actions");
        if (selected[0] == selected[1])
            throw new RuleException("Can't select the same action twice");

        var first = choice.ActionsToSelectFrom[selected[0]];
        var second = choice.ActionsToSelectFrom[selected[1]];
        RefuseBlocked(first, game, activeplayer);

        game.RoundDescription.EnqueuedActions.Insert(0, first);
        game.RoundDescription.EnqueuedActions.Insert(1, second);
        messageManager.DisplaySelectTwoActions(activeplayer.Id, [.. selected], choice.ActionsToSelectFrom, choice.FromCard);
        DoFollowupAction(choice, game, activeplayer, messageManager);
    }

    /// <summary>Refuses a chosen step that couldn't start, while nothing has changed yet.</summary>
    static void RefuseBlocked(QLNActionBase chosen, Game game, Player player)
    {
        // A worker placed ahead may find nothing to do; then the step is skipped when its turn comes.
        if (chosen.Optional || game.DoingPlannerAction)
            return;
        foreach (var precondition in chosen.Preconditions)
            PreconditionController.EvaluatePrecondition(precondition, game, player, false, true, null, false);
    }

    static void ExecuteAddTriggerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var added = (AddTriggerAction)action;
        if (!activeplayer.TriggerActions.TryGetValue(added.Trigger, out var triggers))
            activeplayer.TriggerActions.Add(added.Trigger, triggers = []);
        triggers.Add(added.ActionToAdd);
        DoFollowupAction(action, game, activeplayer, messageManager);
    }

    static void ExecuteRemoveTriggerAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        var source = ((RemoveTriggerAction)action).SourceToRemove;
        var removed = 0;
        foreach (var triggers in activeplayer.TriggerActions.Values)
            removed += triggers.RemoveAll(trigger => trigger.FromCard == source);
        if (removed == 0)
            throw new RuleException("Can't find trigger to remove");
        DoFollowupAction(action, game, activeplayer, messageManager);
    }

    static void ExecutePromptUndoAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager)
    {
        if (!activeplayer.IsAI)
        {
            messageManager.InteractionPromptUndo(activeplayer.Id, action.FromCard);
            throw new RuleException("Should not get to this point");
        }

        activeplayer.Score = -99;
        game.RoundDescription.EnqueuedActions.Insert(0, new ScoringAndEndGameAction());
        DoFollowupAction(action, game, activeplayer, messageManager);
    }

    static void ExecuteContinueAction(QLNActionBase action, Game game, Player activeplayer, IQLNMessageManager messageManager) =>
        throw new NotImplementedException();
}
