/*
 * Routes an action to its handler by its ActionType, in two separate steps. DispatchExecution
 * starts an action that is handed to it; DispatchCompletion resumes the one waiting in
 * RoundDescription.ActionToComplete once its answer is there. The answer isn't an argument: it
 * lies in the reply fields of RoundDescription, which have to be filled before completion, as
 * Foresee does. Many types are missing from the second switch because they run without an answer
 * of their own. A type that neither switch knows raises a RuleException, so a new action needs a
 * case in the first and, if it waits for an answer, in the second and in Ask too.
 */
namespace korvo.Logic.QLN;

/// <summary>Which handler runs an action, and which one takes the answer to it.</summary>
static partial class ActionController
{
    /// <summary>
    /// Runs exactly one handler for the given action, with the arguments passed on unchanged. The
    /// action comes as a parameter because it need not be the pending one. The handlers receive it
    /// as a QLNActionBase, so the case taken here is what ties a Type to the code that knows its
    /// fields; a Type that doesn't fit the class would reach the wrong handler. Nothing in this
    /// method touches the queue or ActionToComplete: that is left to the handlers and the caller.
    /// </summary>
    static void DispatchExecution(QLNActionBase action, Game game, Player player, IQLNMessageManager port)
    {
        switch (action.Type)
        {
            case ActionType.Optional:                       ExecuteOptionalAction(action, game, player, port); break;
            // The undo prompt has a question in Ask but no case in DispatchCompletion, which would
            // throw for it. Its answer arrives by RequestPromptUndo, a call that carries no value
            // besides the player.
            case ActionType.PromptUndo:                     ExecutePromptUndoAction(action, game, player, port); break;
            case ActionType.SelectAction:                   ExecuteSelectActionAction(action, game, player, port); break;
            case ActionType.SelectTwoActions:               ExecuteSelectTwoActionsAction(action, game, player, port); break;
            case ActionType.AddTrigger:                     ExecuteAddTriggerAction(action, game, player, port); break;
            case ActionType.RemoveTrigger:                  ExecuteRemoveTriggerAction(action, game, player, port); break;
            case ActionType.Continue:                       ExecuteContinueAction(action, game, player, port); break;
            // A player's turn isn't completed by an answer either: when it is pending, Ask
            // announces it and goes straight on to its follow-ups.
            case ActionType.PlayerTurn:                     ExecutePlayerTurnAction(action, game, player, port); break;
            case ActionType.ChangePlayer:                   ExecuteChangePlayerAction(action, game, player, port); break;
            case ActionType.EndTurn:                        ExecuteEndTurnAction(action, game, player, port); break;
            case ActionType.CheckVictory:                   ExecuteCheckVictoryAction(action, game, player, port); break;
            case ActionType.ScoringAndEndGame:              ExecuteScoringAndEndGameAction(action, game, player, port); break;

            // The start of the game and of each season are ordinary actions and pass through the
            // same switch as a player's steps. None of them can be completed, so a choice that
            // belongs to a season has to be an action of its own, as WakeUpChart is.
            case ActionType.StartGame:                      ExecuteStartGameAction(action, game, player, port); break;
            case ActionType.StartSpring:                    ExecuteStartSpringAction(action, game, player, port); break;
            case ActionType.StartSummer:                    ExecuteStartSummerAction(action, game, player, port); break;
            case ActionType.StartFall:                      ExecuteStartFallAction(action, game, player, port); break;
            case ActionType.StartWinter:                    ExecuteStartWinterAction(action, game, player, port); break;
            case ActionType.StartEndOfYear:                 ExecuteStartEndOfYearAction(action, game, player, port); break;

            case ActionType.WakeUpChart:                    ExecuteWakeUpChartAction(action, game, player, port); break;

            case ActionType.PlaceWorker:                    ExecutePlaceWorkerAction(action, game, player, port); break;

            case ActionType.TrainWorker:                    ExecuteTrainWorkerAction(action, game, player, port); break;
            // Retrieving one worker leaves a choice and has a completion; retrieving all of them
            // leaves none.
            case ActionType.RetrieveWorker:                 ExecuteRetrieveWorkerAction(action, game, player, port); break;
            case ActionType.RetrieveAllWorkers:             ExecuteRetrieveAllWorkersAction(action, game, player, port); break;
            case ActionType.ChooseWorkerType:               ExecuteChooseWorkerTypeAction(action, game, player, port); break;

            // The payments and scores in this group have no completion case, so none of them may
            // be left as the pending action when an answer comes in.
            case ActionType.EarnLiraForEmptyFields:         ExecuteEarnLiraForEmptyFieldsAction(action, game, player, port); break;
            case ActionType.EarnLira:                       ExecuteEarnLiraAction(action, game, player, port); break;
            case ActionType.EarnScore:                      ExecuteEarnScoreAction(action, game, player, port); break;
            case ActionType.EarnScoreForStructures:         ExecuteEarnScoreForStructuresAction(action, game, player, port); break;
            case ActionType.EarnScoreForPlantedFields:      ExecuteEarnScoreForPlantedFieldsAction(action, game, player, port); break;
            // A rise of the income counts as lost once ResidualPayment has reached
            // Player.MaxResidualPayment. IsInVain uses that to tell whether the step is worth
            // offering, a question that isn't asked again here.
            case ActionType.ChangeResidualPayment:          ExecuteChangeResidualPaymentAction(action, game, player, port); break;
            case ActionType.EarnScoreForDifferentVineTypes: ExecuteEarnScoreForDifferentVineTypesAction(action, game, player, port); break;
            case ActionType.EarnScoreForForeignWorkers:     ExecuteEarnScoreForForeignWorkersAction(action, game, player, port); break;
            case ActionType.EarnLiraPerCardInHand:          ExecuteEarnLiraPerCardInHandAction(action, game, player, port); break;
            case ActionType.EarnScoreForWorkerTotal:        ExecuteEarnScoreForWorkerTotalAction(action, game, player, port); break;
            case ActionType.EarnScoreForStructureAmount:    ExecuteEarnScoreForStructureAmountAction(action, game, player, port); break;
            case ActionType.EarnScoreForVinesTotal:         ExecuteEarnScoreForVinesTotalAction(action, game, player, port); break;
            case ActionType.ResidualPayment:                ExecuteResidualPaymentAction(action, game, player, port); break;

            case ActionType.RewardForOpponentActionStart:   ExecuteRewardForOpponentActionStart(action, game, player, port); break;
            case ActionType.RewardForOpponentActionEnd:     ExecuteRewardForOpponentActionEnd(action, game, player, port); break;
            // Innkeeper and InnkeeperWorker are different actions. The second asks for one
            // opponent and is completed with the answer, while the first has no completion.
            case ActionType.Innkeeper:                      ExecuteInnkeeperAction(action, game, player, port); break;
            case ActionType.PlaceOrMoveStar:                ExecutePlaceOrMoveStarAction(action, game, player, port); break;
            // The trade has no completion case, so any choice within it must be put by other
            // actions. A second trade is a further TradeOneForOneAction in the queue, which is how
            // IsSecondTrade tells the two apart.
            case ActionType.TradeOneForOne:                 ExecuteTradeOneForAction(action, game, player, port); break;
            case ActionType.InnkeeperWorker:                ExecuteInnkeeperWorkerAction(action, game, player, port); break;
            case ActionType.ChooseWinterOverSummer:         ExecuteChooseWinterOverSummerAction(action, game, player, port); break;

            // Of the card actions, Discard, PlayVisitor, DrawParents and DraftCards come back with
            // an answer. The others here, Draw among them, must be able to finish without one.
            case ActionType.Discard:                        ExecuteDiscardAction(action, game, player, port); break;
            case ActionType.Draw:                           ExecuteDrawAction(action, game, player, port); break;
            case ActionType.PlayVisitor:                    ExecutePlayVisitorAction(action, game, player, port); break;
            case ActionType.TakeFromDiscard:                ExecuteTakeFromDiscardAction(action, game, player, port); break;
            case ActionType.ShuffleDiscard:                 ExecuteShuffleDiscardAction(action, game, player, port); break;
            case ActionType.DrawParents:                    ExecuteDrawParentsAction(action, game, player, port); break;
            case ActionType.DraftCards:                     ExecuteDraftCardsAction(action, game, player, port); break;
            case ActionType.PassDraftCards:                 ExecutePassDraftCardsAction(action, game, player, port); break;
            case ActionType.StealCard:                      ExecuteStealCardAction(action, game, player, port); break;

            case ActionType.Plant:                          ExecutePlantAction(action, game, player, port); break;
            case ActionType.Harvest:                        ExecuteHarvestAction(action, game, player, port); break;
            case ActionType.Uproot:                         ExecuteUprootAction(action, game, player, port); break;
            case ActionType.SwitchVines:                    ExecuteSwitchVinesAction(action, game, player, port); break;
            case ActionType.BuySellFields:                  ExecuteBuySellFieldsAction(action, game, player, port); break;

            // Each MakeWineAction counts as one wine in WinesToCome, which also reserves a grape
            // for the open one. With three grapes and three more such actions queued for this turn
            // it gives min(3, 3 - 1) = 2.
            case ActionType.MakeWine:                       ExecuteMakeWineAction(action, game, player, port); break;
            case ActionType.EarnWine:                       ExecuteEarnWineAction(action, game, player, port); break;
            case ActionType.DiscardWine:                    ExecuteDiscardWineAction(action, game, player, port); break;
            case ActionType.DiscardCrushed:                 ExecuteDiscardCrushedAction(action, game, player, port); break;
            case ActionType.EarnCrushed:                    ExecuteEarnCrushedAction(action, game, player, port); break;
            // AgeWines and AgeCrushed need no choice of wines or grapes and have no completion,
            // unlike AgeOneWine and AgeSpecificWines, which ask which wines to age.
            case ActionType.AgeWines:                       ExecuteAgeWinesAction(action, game, player, port); break;
            case ActionType.AgeCrushed:                     ExecuteAgeCrushedAction(action, game, player, port); break;
            case ActionType.AgeOneWine:                     ExecuteAgeOneWineAction(action, game, player, port); break;
            case ActionType.AgeSpecificWines:               ExecuteAgeSpecificWinesAction(action, game, player, port); break;

            case ActionType.FillOrder:                      ExecuteFillOrderAction(action, game, player, port); break;
            case ActionType.SellGrapes:                     ExecuteSellGrapesAction(action, game, player, port); break;
            case ActionType.SellWineToken:                  ExecuteSellWineTokenAction(action, game, player, port); break;

            case ActionType.BuildStructure:                 ExecuteBuildStructureAction(action, game, player, port); break;
            case ActionType.UpgradeCellar:                  ExecuteUpgradeCellarAction(action, game, player, port); break;
            case ActionType.BuildSpecificStructure:         ExecuteBuildSpecificStructureAction(action, game, player, port); break;
            case ActionType.ChooseStructureCardLocation:    ExecuteChooseStructureCardLocationAction(action, game, player, port); break;
            case ActionType.DestroyStructure:               ExecuteDestroyStructureAction(action, game, player, port); break;

            // These actions are named after single cards or places. Banker, WeddingParty, Governor
            // and Oracle also have a completion; the rest of the group does not.
            case ActionType.TastingRoom:                    ExecuteTastingRoomAction(action, game, player, port); break;
            case ActionType.Manager:                        ExecuteManagerAction(action, game, player, port); break;
            case ActionType.Caravan:                        ExecuteCaravanAction(action, game, player, port); break;
            case ActionType.Banker:                         ExecuteBankerAction(action, game, player, port); break;
            case ActionType.Vendor:                         ExecuteVendorAction(action, game, player, port); break;
            case ActionType.WeddingParty:                   ExecuteWeddingPartyAction(action, game, player, port); break;
            case ActionType.Queen:                          ExecuteQueenAction(action, game, player, port); break;
            case ActionType.Politician:                     ExecutePoliticianAction(action, game, player, port); break;
            case ActionType.Governor:                       ExecuteGovernorAction(action, game, player, port); break;
            // The oracle's question reads its card type from the DrawAction at the head of the
            // queue, so that draw must stay queued until the oracle has been answered.
            case ActionType.Oracle:                         ExecuteOracleAction(action, game, player, port); break;

            // A switch statement isn't checked for completeness, so a value added to ActionType
            // without a case shows up only here, when the action is run.
            default: throw new RuleException($"Action of type {action.Type} not implemented.");
        }
    }

    /// <summary>
    /// Takes no action as a parameter: the pending one is found in the game, and the handlers get
    /// only the game, player and port to find it and its reply. Both must therefore be set before
    /// the call. Nothing here clears them afterwards or checks that the player is the one who was
    /// asked.
    /// </summary>
    static void DispatchCompletion(Game game, Player player, IQLNMessageManager port)
    {
        // Read once before any handler runs, since a handler may move the game on to its next
        // question. It may be null, in which case Type is null too, no case matches and the
        // default throws.
        var action = game.RoundDescription.ActionToComplete;
        switch (action?.Type)
        {
            // BooleanReply holds the decision, with true for accepting. Accept sets it that way on
            // a copy to see where the game goes next.
            case ActionType.Optional:                       CompleteOptionalAction(game, player, port); break;
            // IntegerReply is the position in ActionsToSelectFrom, counted from 0: with three
            // steps the replies are 0, 1 and 2. IsLastQuestion tries only those that
            // Offers.Include lets through.
            case ActionType.SelectAction:                   CompleteSelectActionAction(game, player, port); break;
            case ActionType.SelectTwoActions:               CompleteSelectTwoActionsAction(game, player, port); break;
            // The end of the turn waits for an answer like any other question. A pending
            // EndTurnAction is thus the sign that everything before it is done, and IsLastQuestion
            // relies on this.
            case ActionType.EndTurn:                        CompleteEndTurnAction(game, player, port); break;

            // IntegerReply is the chosen row. Rows count from 1 and are free while their entry is
            // Guid.Empty, so for a chart of length 8 IsLastQuestion tries the free ones among 1 to
            // 7.
            case ActionType.WakeUpChart:                    CompleteWakeUpChartAction(game, player, port); break;

            case ActionType.PlaceWorker:                    CompletePlaceWorkerAction(game, player, port); break;

            case ActionType.RetrieveWorker:                 CompleteRetrieveWorkerAction(game, player, port); break;
            case ActionType.ChooseWorkerType:               CompleteChooseWorkerTypeAction(game, player, port); break;

            case ActionType.PlaceOrMoveStar:                CompletePlaceOrMoveStarAction(game, player, port); break;
            case ActionType.InnkeeperWorker:                CompleteInnkeeperWorkerAction(game, player, port); break;
            case ActionType.ChooseWinterOverSummer:         CompleteChooseWinterOverSummerAction(game, player, port); break;

            case ActionType.Discard:                        CompleteDiscardAction(game, player, port); break;
            case ActionType.PlayVisitor:                    CompletePlayVisitorAction(game, player, port); break;
            case ActionType.DrawParents:                    CompleteDrawParentsAction(game, player, port); break;
            case ActionType.DraftCards:                     CompleteDraftCardsAction(game, player, port); break;

            case ActionType.Plant:                          CompletePlantAction(game, player, port); break;
            case ActionType.Harvest:                        CompleteHarvestAction(game, player, port); break;
            case ActionType.Uproot:                         CompleteUprootAction(game, player, port); break;
            case ActionType.SwitchVines:                    CompleteSwitchVinesAction(game, player, port); break;
            case ActionType.BuySellFields:                  CompleteBuySellFieldsAction(game, player, port); break;

            case ActionType.MakeWine:                       CompleteMakeWineAction(game, player, port); break;
            case ActionType.DiscardWine:                    CompleteDiscardWineAction(game, player, port); break;
            case ActionType.DiscardCrushed:                 CompleteDiscardCrushedAction(game, player, port); break;
            // For a grape of CrushedType.Any the gain is lost only when neither the red nor the
            // white side has room for its value.
            case ActionType.EarnCrushed:                    CompleteEarnCrushedAction(game, player, port); break;
            case ActionType.AgeOneWine:                     CompleteAgeOneWineAction(game, player, port); break;
            case ActionType.AgeSpecificWines:               CompleteAgeSpecificWinesAction(game, player, port); break;

            case ActionType.FillOrder:                      CompleteFillOrderAction(game, player, port); break;
            case ActionType.SellGrapes:                     CompleteSellGrapesAction(game, player, port); break;
            case ActionType.SellWineToken:                  CompleteSellWineTokenAction(game, player, port); break;

            case ActionType.BuildStructure:                 CompleteBuildStructureAction(game, player, port); break;
            // Can follow directly on BuildStructure, since a structure card is paid for when it
            // gets its place. Foresee therefore keeps completing this step, with the first free
            // room as IntegerReply, before it compares purses.
            case ActionType.ChooseStructureCardLocation:    CompleteChooseStructureCardLocationAction(game, player, port); break;
            case ActionType.DestroyStructure:               CompleteDestroyStructureAction(game, player, port); break;

            case ActionType.Banker:                         CompleteBankerAction(game, player, port); break;
            case ActionType.WeddingParty:                   CompleteWeddingPartyAction(game, player, port); break;
            case ActionType.Governor:                       CompleteGovernorAction(game, player, port); break;
            case ActionType.Oracle:                         CompleteOracleAction(game, player, port); break;

            // Names the class here, not the Type as the other switch does. With nothing pending
            // the name in the message is left empty.
            default: throw new RuleException($"Action of type {action?.GetType().Name} not implemented.");
        }
    }
}
