/*
 * Turns the action that the game is waiting on back into a call on the port, so the question can
 * be put from the saved state alone. Ask reads RoundDescription.ActionToComplete, picks the port
 * method by the action's class and fills its arguments from that action. What may have changed
 * since the action was created, such as discounts, prerequisites or opponents' hands, is worked
 * out from the game at the moment of asking. The answer isn't handled here: it comes back through
 * the port's Request methods and is matched to the same pending action by DispatchCompletion.
 */
namespace korvo.Logic.QLN;

/// <summary>The questions of all actions that wait for an answer, each with its arguments.</summary>
static partial class ActionController
{
    /// <summary>Puts the question at which the game stands: for the first time, or again when it was loaded, rebuilt or restored.</summary>
    public static void Ask(Game game, IQLNMessageManager port)
    {
        // With nothing pending there is no point to resume from, so this throws instead of
        // guessing a question from the queue.
        var pending = game.RoundDescription.ActionToComplete ?? throw new InvalidOperationException("Don't know where to start from");
        var (id, card) = (game.CurrentPlayer, pending.FromCard);
        // The match is on the class, not on Type as in the dispatch switches, because the cases
        // need the fields of the concrete action. A subclass would also match the case of its
        // base, so it has to stand before it.
        switch (pending)
        {
            case OptionalAction a:          port.InteractionOptional(id, a, card, a.FromWorker); break;
            case DiscardAction a:           port.InteractionSelectDiscards(id, a.Amount, a.CardType, card, a.MinimumDiscardIndex); break;
            case PlayVisitorAction a:       port.InteractionPlayVisitor(id, a.CardType, card); break;
            // The workshop's part is added at asking and isn't stored in the action: with
            // a.Discount 2 and a workshop discount of 1 the port is given 3.
            case BuildStructureAction a:    port.InteractionBuildStructure(id, a.Discount + WorkshopDiscount(game.Players[id]), a.MaxValue, card); break;
            case PromptUndoAction:          port.InteractionPromptUndo(id, card); break;
            case HarvestAction:             port.InteractionHarvestAction(id, card); break;
            case MakeWineAction a:          port.InteractionMakeWine(id, a.IgnoreCellar, a.MinValue, a.Supervisor, card, a.MustBeType); break;
            case FillOrderAction a:         port.InteractionFillOrder(id, a.IgnoreTypes, card, a.SpecificOrder); break;
            case SelectActionAction a:      port.InteractionSelectAction(id, a.ActionsToSelectFrom, card, a.FromWorker); break;
            case SelectTwoActionsAction a:  port.InteractionSelectTwoActions(id, a.ActionsToSelectFrom, card); break;
            case DiscardWineAction a:       port.InteractionSelectWineToDiscard(id, a.WineType, a.MinValue, card); break;
            case UprootAction a:            port.InteractionSelectVineToUproot(id, a.Amount, card); break;
            case DiscardCrushedAction a:    port.InteractionSelectGrapesToDiscard(id, a.Amount, a.MinValue, card); break;
            case EarnCrushedAction a:       port.InteractionSelectGrapeToEarn(id, a.Value, card); break;
            case SwitchVinesAction:         port.InteractionSelectVinesToSwitch(id, card); break;
            case SellGrapesAction:          port.InteractionSelectGrapesToSell(id, card); break;
            case BuySellFieldsAction:       port.InteractionSelectBuySellField(id, card); break;
            // The opponent questions name their card themselves instead of passing on FromCard.
            // The three differ in their limit: MaxAmount, MostHelpers, or one guest.
            case WeddingPartyAction a:      port.InteractionSelectOpponents(id, a.MaxAmount, SpecificCardType.S_WeddingParty, WorkerType.Normal, null); break;
            case GovernorAction:            port.InteractionSelectOpponents(id, MostHelpers, SpecificCardType.W_Governor, WorkerType.Normal, null); break;
            case InnkeeperWorkerAction a:
                port.InteractionSelectOpponents(id, 1, SpecificCardType.NONE, WorkerType.Innkeeper, GuestsWithVisitors(a, game));
                break;
            case AgeOneWineAction:          port.InteractionSelectWineToAge(id, card); break;
            case AgeSpecificWinesAction a:  port.InteractionSelectSpecificWinesToAge(id, card, a.MaxCount); break;
            case DrawParentsAction:         port.InteractionSelectBothParents(id, SpecificCardType.NONE, game.InnkeeperOverride); break;
            case WakeUpChartAction:         port.InteractionWakeUpChart(id, card); break;
            case EndTurnAction:             port.InteractionEndTurn(id, card); break;
            case PlaceWorkerAction a:       port.InteractionPlaceWorker(id, a.Planner, card); break;
            case PlaceOrMoveStarAction:     port.InteractionPlaceOrMoveStar(id, card); break;
            case SellWineTokenAction:       port.InteractionSelectWineTokenToSell(id, card); break;
            case ChooseWorkerTypeAction:    port.InteractionChooseWorkerType(id, card); break;
            case DraftCardsAction:          port.InteractionSelectCardToDraft(id); break;
            case DestroyStructureAction:    port.InteractionDestroyStructure(id); break;
            // The oracle's question needs the kind of card to be drawn, which only the draw behind
            // it knows. That DrawAction must therefore still be first in the queue; an empty queue
            // or another action there throws.
            case OracleAction:              port.InteractionOracle(id, ((DrawAction)game.RoundDescription.EnqueuedActions[0]).CardType); break;
            case ChooseStructureCardLocationAction a:
                port.InteractionChooseStructureCardLocation(id, a.StructureCard, card);
                break;
            case ChooseWinterOverSummerAction:
                port.InteractionChooseWinterOverSummer(id, game.GiftingPlayer, card, WorkerType.Innkeeper);
                break;
            case PlantAction a:
                port.InteractionPlant(id, a.IgnoreFieldValue, IgnoresPrerequisites(a, game.Players[id]), a.Agriculturist, a.Scorefor4Value, card);
                break;
            case RetrieveWorkerAction a:
                port.InteractionSelectWorkerToRetrieve(id, a.GrandeOnly, a.IllegalAction, a.IllegalIndex, card, a.thisSeasonAndNormalOnly);
                break;
            // A player's turn is announced and then carried on at once through DoFollowupAction,
            // so here Ask can move the game forward. The follow-up runs for the first player in
            // AwaitingInputFromPlayers, which must not be empty, while the announcement goes to
            // CurrentPlayer.
            case PlayerTurnAction:
                port.InteractionPlayerTurn(id, SpecificCardType.NONE, false);
                DoFollowupAction(pending, game, game.Players[game.AwaitingInputFromPlayers[0]], port);
                break;
            // Actions that run without an answer, such as EarnLira, have no question and end here.
            // A new action that can be pending needs a case above, or a game loaded at that point
            // can't go on.
            default:
                throw new InvalidOperationException($"Don't know where to start from: {pending.Type}");
        }
    }

    // A worker placed ahead may come too late: its guests have played their visitors by now.
    static List<Guid> GuestsWithVisitors(InnkeeperWorkerAction action, Game game) =>
        action.AllowedOpponents.FindAll(id => HoldsCard(game, game.Players[id], CardType.AnyVisitor));
}
