/*
 * Routes a decision posed to a computer player to the IQLNAI method that settles it. Ask matches
 * on the concrete command type and hands over the game, the port, the deciding player and those
 * fields of the command that the AI method takes. The cases are sealed records, so no case can
 * hide another and their order is free. There is no default: a decision without a case, such as
 * InteractionPromptUndoCommand, passes through with nothing asked, and Decisions.Pose already
 * keeps that one away from computer players.
 */
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;

namespace Vineyard.Client.Session;

/// <summary>How a computer player is asked each decision.</summary>
public static class ComputerQuestions
{
    /// <summary>The answer goes to the port.</summary>
    public static void Ask(this IInteraction decision, IQLNAI ai, Game game, IQLNMessageManager port)
    {
        // For InteractionChooseWinterOverSummerCommand this is the stealing player, because its
        // PlayerId returns StealingPlayerId. The victim is not passed to the AI.
        var id = decision.PlayerId;
        switch (decision)
        {
            // The fields go in by position. Discount and MaxValue are both int, so swapping them
            // would still compile and change the question.
            case InteractionBuildStructureCommand c:            ai.DoBuildStructure(game, port, id, c.Discount, c.MaxValue); break;
            case InteractionChooseStructureCardLocationCommand: ai.DoChooseStructureCardLocation(game, port, id); break;
            // This command carries no action of its own, so the one offered is read from the round
            // description at the moment of asking. The game must therefore still be at the step
            // that raised the decision.
            case InteractionChooseWinterOverSummerCommand:      ai.DoOptional(game, port, id, game.RoundDescription.ActionToComplete); break;
            case InteractionChooseWorkerTypeCommand:            ai.DoChooseWorkerType(game, port, id); break;
            case InteractionDestroyStructureCommand:            ai.DoDestroyStructure(game, port, id); break;
            case InteractionEndTurnCommand:                     ai.DoEndTurn(game, port, id); break;
            // Only IgnoreTypes is handed over; SpecificOrder stays behind in the command.
            case InteractionFillOrderCommand c:                 ai.DoFillOrder(game, port, id, c.IgnoreTypes); break;
            case InteractionHarvestActionCommand:               ai.DoHarvestAction(game, port, id); break;
            case InteractionMakeWineCommand c:                  ai.DoMakeWine(game, port, id, c.IgnoreCellar, c.MinValue, c.Supervisor, c.MustBeType); break;
            case InteractionOptionalCommand c:                  ai.DoOptional(game, port, id, c.Action); break;
            // Shares DoOptional with two other cases, but passes null for the action, and ThisType
            // is not handed over. An AI's DoOptional therefore has to cope with a null action.
            case InteractionOracleCommand:                      ai.DoOptional(game, port, id, null); break;
            case InteractionPlaceOrMoveStarCommand:             ai.DoPlaceOrMoveStar(game, port, id); break;
            case InteractionPlaceWorkerCommand c:               ai.DoPlaceWorker(game, port, id, c.Planner); break;
            case InteractionPlayVisitorCommand c:               ai.DoPlayVisitor(game, port, id, c.CardType); break;
            case InteractionPlayerTurnCommand:                  ai.DoPlayerTurn(game, port, id); break;
            case InteractionSelectActionCommand c:              ai.DoSelectAction(game, port, id, c.Actions); break;
            case InteractionSelectBothParentsCommand:           ai.DoSelectBothParents(game, port, id); break;
            case InteractionSelectBuySellFieldCommand:          ai.DoSelectBuySellField(game, port, id); break;
            case InteractionSelectCardToDraftCommand:           ai.DoSelectCardToDraft(game, port, id); break;
            case InteractionSelectDiscardsCommand c:            ai.DoSelectDiscards(game, port, id, c.Amount, c.CardType, c.MinimumDiscardIndex); break;
            case InteractionSelectGrapeToEarnCommand c:         ai.DoSelectGrapeToEarn(game, port, id, c.Value); break;
            case InteractionSelectGrapesToDiscardCommand c:     ai.DoSelectGrapesToDiscard(game, port, id, c.Amount, c.MinValue); break;
            case InteractionSelectGrapesToSellCommand:          ai.DoSelectGrapesToSell(game, port, id); break;
            case InteractionSelectNumberOfOpponentsCommand c:   ai.DoSelectNumberOfOpponents(game, port, id, c.MaxAmount); break;
            // AllowedOpponents may be null here, since the record declares it nullable and the
            // port keeps a null as it came.
            case InteractionSelectOpponentsCommand c:           ai.DoSelectOpponents(game, port, id, c.Amount, c.AllowedOpponents); break;
            case InteractionSelectParentCommand c:              ai.DoSelectParent(game, port, id, c.SelectingMamas); break;
            case InteractionSelectSpecificWinesToAgeCommand c:  ai.DoSelectSpecificWinesToAge(game, port, id, c.MaxCount); break;
            case InteractionSelectTwoActionsCommand c:          ai.DoSelectTwoActions(game, port, id, c.Actions); break;
            case InteractionSelectVineToUprootCommand c:        ai.DoSelectVineToUproot(game, port, id, c.Amount); break;
            case InteractionSelectVinesToSwitchCommand:         ai.DoSelectVinesToSwitch(game, port, id); break;
            case InteractionSelectWineToAgeCommand:             ai.DoSelectWineToAge(game, port, id); break;
            case InteractionSelectWineToDiscardCommand c:       ai.DoSelectWineToDiscard(game, port, id, c.WineType, c.MinValue); break;
            case InteractionSelectWineTokenToSellCommand:       ai.DoSelectWineTokenToSell(game, port, id); break;
            // The one case where the card behind the decision matters to the call: it is reduced
            // to a flag, true for S_Organizer and false for any other card, NONE included.
            case InteractionWakeUpChartCommand c:               ai.DoWakeUpChart(game, port, id, c.Fromcard == SpecificCardType.S_Organizer); break;
            case InteractionPlantCommand c:
                ai.DoPlant(game, port, id, c.IgnoreFieldValue, c.IgnorePrerequisites, c.Agriculturist, c.Scorefor4Value);
                break;
            case InteractionSelectWorkerToRetrieveCommand c:
                // GrandeOnly and ThisSeasonAndNormalOnly are both bool but stand at opposite ends
                // of the list, with the illegal action and its index between them as a pair.
                ai.DoSelectWorkerToRetrieve(game, port, id, c.GrandeOnly, c.IllegalAction, c.IllegalIndex, c.ThisSeasonAndNormalOnly);
                break;
        }
    }
}
