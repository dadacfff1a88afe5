/*
 * Turns a decision of the game into what the person at the screen sees: a prompt, and then a panel
 * or a view on the board or in the hand. Pose is the way in. It may exchange an offer for the
 * question behind it, sets the prompt, and tries OpenPanel before SetUpView. A decision that
 * OpenPanel knows gives a promise to wait for, while the rest are set up and count as posed at
 * once. The code keeps no state of its own: it reads GameHolder.Game, which must already be at the
 * point where the decision is asked, and drives the singletons of the screen.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Play;

/// <summary>What the person at the screen is shown for each decision, on a table that was just refreshed.</summary>
public static partial class PersonQuestions
{
    /// <summary>
    /// These four are looked up at each use and not stored, so this static class holds no reference
    /// to a screen that has since been replaced.
    /// </summary>
    static MainGameScreenManager Screen => MainGameScreenManager.Instance;
    static ChoiceController Choices => ChoiceController.Instance;
    static VisitorChoiceController Visitor => VisitorChoiceController.Instance;
    static SelectWineInteraction Wines => SelectWineInteraction.Instance;

    /// <summary>The term of the prompt line.</summary>
    public static string? PromptOf(IInteraction decision, Game game) => decision switch
    {
        InteractionBuildStructureCommand                                          => "C2ABuild",
        InteractionChooseStructureCardLocationCommand                             => "C2AStructureLocation",
        InteractionChooseWinterOverSummerCommand                                  => "C2AWinterOrSummerVisitor",
        InteractionChooseWorkerTypeCommand                                        => "C2AWorkerType",
        InteractionDestroyStructureCommand                                        => "C2ADestroyStructure",
        InteractionEndTurnCommand when TurnGoesOn(game)                           => "C2AGoOn",
        InteractionEndTurnCommand                                                 => "C2AEndTurn",
        InteractionFillOrderCommand                                               => "C2AFillOrder",
        InteractionHarvestActionCommand                                           => "C2AHarvest",
        InteractionMakeWineCommand                                                => "C2AMakeWine",
        InteractionOptionalCommand                                                => "C2AOptional",
        InteractionOracleCommand                                                  => "C2AOracle",
        InteractionPlaceOrMoveStarCommand                                         => "C2AInfluence",
        InteractionPlaceWorkerCommand                                             => "C2APlaceWorker",
        InteractionPlantCommand                                                   => "C2APlant",
        InteractionPlayVisitorCommand { CardType: CardType.SummerVisitorCard }    => "C2APlaySummerVisitor",
        InteractionPlayVisitorCommand                                             => "C2APlayWinterVisitor",
        InteractionSelectActionCommand c when PanelOf(c, game) == ActionPanel.Papa   => "C2APapaOption",
        InteractionSelectActionCommand c when PanelOf(c, game) == ActionPanel.Farmer => "C2AFarmerBonus",
        InteractionSelectActionCommand                                            => "C2ASelectAction",
        InteractionSelectBothParentsCommand or InteractionSelectParentCommand     => "C2ABrambling",
        InteractionSelectBuySellFieldCommand                                      => "C2ASellField",
        InteractionSelectCardToDraftCommand                                       => "C2ADraft",
        InteractionSelectDiscardsCommand when ActionController.AsksForHandLimit(game) => "C2AHandLimit",
        InteractionSelectDiscardsCommand                                          => "C2ADiscard",
        InteractionSelectGrapeToEarnCommand                                       => "C2AEarnGrape",
        InteractionSelectGrapesToDiscardCommand                                   => "C2ADiscardGrapes",
        InteractionSelectGrapesToSellCommand                                      => "C2ASellGrapes",
        InteractionSelectNumberOfOpponentsCommand                                 => "C2ASelectOpponentsNumber",
        InteractionSelectOpponentsCommand                                         => "C2ASelectOpponents",
        InteractionSelectSpecificWinesToAgeCommand                                => "C2AAgeWine",
        InteractionSelectTwoActionsCommand { Fromcard: W_Caravan or W_Innkeeper } => "C2ACaravan",
        InteractionSelectTwoActionsCommand                                        => "C2ASelectTwoActions",
        InteractionSelectVineToUprootCommand { Amount: 1 }                        => "C2AUprootOne",
        InteractionSelectVineToUprootCommand                                      => "C2AUproot",
        InteractionSelectVinesToSwitchCommand                                     => "C2AVineSwitch",
        InteractionSelectWineToAgeCommand                                         => "C2AAgeWine",
        InteractionSelectWineToDiscardCommand                                     => "C2ADiscardWine",
        InteractionSelectWineTokenToSellCommand                                   => "C2ASellWine",
        InteractionSelectWorkerToRetrieveCommand                                  => "C2ARetrieveWorker",
        InteractionWakeUpChartCommand                                             => "C2AWakeUpChart",
        _ => null,
    };

    /// <summary>The prompt comes first, so that a view may put a more exact one in its place.</summary>
    internal static Promise Pose(IInteraction decision, SpecificCardType card)
    {
        // The flag is only ever narrowed here: it survives a run of end-of-turn decisions, and the
        // first decision of another kind puts it out. Nothing in this method switches it on.
        EndTurnButton.Instance.Skip &= decision is InteractionEndTurnCommand;
        // The exchange needs both an OptionalAction and a sheet for it. If SheetOf gives null, the
        // decision stays an offer and OpenPanel shows it through the visitor panel.
        if (decision is InteractionOptionalCommand { Action: OptionalAction offer } && SheetOf(offer, decision.PlayerId, card) is { } sheet)
        {
            // OpenOffer has to know the offer and its sheet before the sheet is shown, because the
            // person then answers two questions on one view. When the game later asks a decision
            // that OpenOffer answers, Posing returns early and does not come here again.
            OpenOffer.Instance.Begin(StepWords.Offer(offer.Action, card, offer.FromWorker), sheet);
            HandCardController.Instance.ShowSource(card);
            // From here on the sheet stands in for the offer, so prompt, clearing and view follow
            // its type. An offer to build, for example, gets "C2ABuild" and the view for building,
            // not "C2AOptional".
            decision = sheet;
        }
        else
            OpenOffer.Instance.ForgetRefusal();
        // A decision without a term, such as InteractionPromptUndoCommand, leaves the prompt line
        // as it was.
        if (PromptOf(decision, GameHolder.Game) is { } prompt)
            CallToActionController.Instance.SetCAllToAction(prompt);
        if (HasNoCardBeside(decision))
            SelectCardController.Instance.Clear(instant: false);
        // Null means that the decision is not one of the panel kinds, and not that a panel failed
        // to open. No type is handled in both switches, so a decision never gets a panel and a
        // view together.
        if (OpenPanel(decision, card) is { } opened)
            return opened;
        SetUpView(decision, card);
        // The views of SetUpView are not waited for. The caller goes on at once, and only the
        // opening banner can still hold it up.
        return Deferred.Resolved;
    }

    /// <summary>
    /// The question that follows when the player accepts an offer. Its sheet is shown at once, with a "No", so that nobody agrees to something
    /// that they haven't seen. What others offer is asked first, with their names.
    /// </summary>
    static IInteraction? SheetOf(OptionalAction offer, Guid id, SpecificCardType card)
    {
        // These two ask on the sheet of the offer itself.
        if (Screen.InTutorial || VisitorChoiceController.HostOf(card) != null || offer.Action is SelectActionAction or InnkeeperWorkerAction)
            return null;
        // Accept gives the state that follows a yes, and the question is read from that state. The
        // id is that of the player to whom the offer was made.
        var (after, next) = (ActionController.Accept(GameHolder.Game, id), new NextQuestion());
        // The sheet must belong to the offered action itself. If something else has to be
        // completed first, or nothing is left to complete, there is no sheet and the plain offer
        // is shown.
        if (after.RoundDescription.ActionToComplete?.Type != offer.Action.Type)
            return null;
        // Ask passes its question to next through Queue, so it has to run before Asked is read. If
        // it queues nothing, Asked is still null and the offer is shown without a sheet.
        ActionController.Ask(after, next);
        return next.Asked;
    }

    /// <summary>
    /// Takes the place of a real receiver of questions when SheetOf looks ahead: it remembers the
    /// question and neither shows nor answers it.
    /// </summary>
    sealed class NextQuestion : QLNDummyMessageManager, IQuestionCommands
    {
        /// <summary>
        /// Null until a question is queued. SheetOf makes a new object for each look ahead, so no
        /// question is left over from an earlier offer.
        /// </summary>
        public IInteraction? Asked { get; private set; }

        /// <summary>
        /// A second question would replace the first, so the last one queued counts. The explicit
        /// form means that it can be called only through IQuestionCommands.
        /// </summary>
        void IQuestionCommands.Queue(IInteraction decision) => Asked = decision;
    }

    /// <summary>The sun only turns up the cards that were drawn, or lets the others answer a visitor before the player who played it goes on.</summary>
    static bool TurnGoesOn(Game game) => game.RoundDescription.ActionToComplete is EndTurnAction { KeepPlayer: true }
        || game.RoundDescription.EnqueuedActions.Exists(next => next is ChangePlayerAction { AddToWaitingForPlayer: true } turn && turn.NewId == game.CurrentPlayer);

    /// <summary>
    /// Pose empties the card selection for these five and leaves it alone for the others. The test
    /// comes after the exchange of an offer for its sheet, so an offered worker placement clears it
    /// too.
    /// </summary>
    static bool HasNoCardBeside(IInteraction decision) => decision
        is InteractionChooseStructureCardLocationCommand or InteractionPlaceOrMoveStarCommand or InteractionPlaceWorkerCommand
        or InteractionEndTurnCommand or InteractionOracleCommand;

    /// <summary>The decisions that hold the queues until their panel has appeared.</summary>
    static Promise? OpenPanel(IInteraction decision, SpecificCardType card) => decision switch
    {
        InteractionOptionalCommand { FromWorker: >= WorkerType.Farmer } c => Visitor.Setup(c.FromWorker, c.Action),
        InteractionOptionalCommand c                                      => Visitor.Setup(card, c.Action),
        InteractionSelectActionCommand c                                  => SelectAction(c, card),
        InteractionSelectTwoActionsCommand c when card == NONE            => Choices.ShowChoice(c.Actions, 2),
        InteractionSelectTwoActionsCommand c                              => Visitor.Setup(card, c.Actions, 2),
        InteractionSelectGrapeToEarnCommand when card == NONE             => Choices.ShowChoice([Grape(CrushedType.White), Grape(CrushedType.Red)], 1),
        InteractionSelectGrapeToEarnCommand                               => Visitor.SetupSelectGrape(),
        InteractionSelectNumberOfOpponentsCommand c                       => CountOpponents(c.PlayerId, c.MaxAmount),
        InteractionSelectCardToDraftCommand                               => VisitorChoiceController.Instance.SetupDraft(),
        InteractionSelectBothParentsCommand c                             => OfferParents(c.PlayerId).Then(ParentController.Instance.SelectParents),
        InteractionSelectParentCommand c =>
            OfferParents(c.PlayerId).Then(() => ParentController.Instance.SelectParent(c.SelectingMamas)),
        InteractionWakeUpChartCommand =>
            Screen.SetCurtain(enter: false, instant: true).Then(WakeUpController.Instance.ShowWakeUpChoice),
        _ => null,
    };

    /// <summary>
    /// Takes the decisions for which OpenPanel gave null. There is no default case: a type that is
    /// missing in both switches gets no view and raises no error, so a new kind of decision must be
    /// entered in one of them, and in PromptOf if it needs a prompt.
    /// </summary>
    static void SetUpView(IInteraction decision, SpecificCardType card)
    {
        switch (decision)
        {
            case InteractionBuildStructureCommand c:              BuildStructureInteraction.Instance.Setup(card, c.Discount, c.MaxValue); break;
            case InteractionChooseStructureCardLocationCommand c: StructureLocationInteraction.Instance.Setup(c.StructureCard.SpecificCardType); break;
            case InteractionChooseWinterOverSummerCommand:        Choices.ShowWinterOverSummerChoice(); break;
            // Enumerable.Repeat is given one object, so the three entries are the same instance.
            // Only their place in the list can tell them apart, and a change to one would show in
            // all three.
            case InteractionChooseWorkerTypeCommand:              Choices.ShowChoice([.. Enumerable.Repeat(new ChooseWorkerTypeAction(), 3)], 1); break;
            // Shares its view with the placing of a structure card. NONE in place of a card is
            // what marks the call as the destroying one.
            case InteractionDestroyStructureCommand:              StructureLocationInteraction.Instance.Setup(NONE); break;
            case InteractionEndTurnCommand c:                     EndTurn(c.PlayerId); break;
            case InteractionFillOrderCommand c:
                // An order that is not prescribed is passed on as NONE, so the view never receives
                // a null here.
                FillOrderInteraction.Instance.Setup(c.IgnoreTypes, c.SpecificOrder?.SpecificCardType ?? NONE);
                break;
            case InteractionHarvestActionCommand:                 HarvestInteraction.Instance.Setup(); break;
            case InteractionMakeWineCommand c:
                MakeWineInteraction.Instance.SetupMakeWine(c.IgnoreCellar, c.MinValue, c.Supervisor, c.MustBeType);
                break;
            // Two entries of which one is chosen: a plain draw of the card type that the decision
            // names, or the oracle's action.
            case InteractionOracleCommand c:                      Choices.ShowChoice([new DrawAction { CardType = c.ThisType }, new OracleAction()], 1); break;
            case InteractionPlaceOrMoveStarCommand c:             InfluenceMapManager.Instance.DoPlaceOrMoveStarInteraction(c.PlayerId); break;
            case InteractionPlaceWorkerCommand c:                 PlaceWorker(c.PlayerId, c.Planner); break;
            case InteractionPlantCommand c:                       PlantingInteraction.Instance.Setup(c.IgnoreFieldValue, c.IgnorePrerequisites); break;
            case InteractionPlayVisitorCommand c:                 HandCardController.Instance.ActivateVisitorCards(c.CardType); break;
            case InteractionPromptUndoCommand:                    Screen.PromptUndo(); break;
            case InteractionSelectBuySellFieldCommand:            SellBuyFieldsInteraction.Instance.Setup(); break;
            case InteractionSelectDiscardsCommand c:              DiscardInteraction.Instance.Setup(c.CardType, c.Amount, c.MinimumDiscardIndex); break;
            case InteractionSelectGrapesToDiscardCommand c:       SelectGrapesInteraction.Instance.SetupDiscard(c.MinValue, c.Amount); break;
            case InteractionSelectGrapesToSellCommand:            SelectGrapesInteraction.Instance.SetupSell(); break;
            case InteractionSelectOpponentsCommand c:             Visitor.SelectOpponentsSetup(c.PlayerId, c.Amount, c.FromWorker, c.AllowedOpponents); break;
            // The three kinds of wine question share one view, and the flags tell them apart:
            // ageWine for ageing, sell for selling, neither for discarding. The first number is
            // the least value and the last the largest count. With a MaxCount of 3 this call ends
            // in 1, 3, while the ageing of a single wine ends in 1, 1.
            case InteractionSelectSpecificWinesToAgeCommand c:    Wines.Setup(0, WineType.Any, ageWine: true, sell: false, 1, c.MaxCount); break;
            case InteractionSelectVineToUprootCommand c:          UprootInteraction.Instance.Setup(c.Amount, switchVines: false); break;
            // Switching runs on the view for uprooting with the flag set. The amount is fixed at 2
            // here, whereas uprooting takes it from the decision.
            case InteractionSelectVinesToSwitchCommand:           UprootInteraction.Instance.Setup(2, switchVines: true); break;
            case InteractionSelectWineToAgeCommand:               Wines.Setup(0, WineType.Any, ageWine: true, sell: false, 1, 1); break;
            // The least value and the type come from the decision, so a card can demand a certain
            // wine. With both flags false the wine is discarded.
            case InteractionSelectWineToDiscardCommand c:         Wines.Setup(c.MinValue, c.WineType, ageWine: false, sell: false, 1, 1); break;
            // Any type will do, but the least value is 1 and not 0 as in the ageing cases.
            case InteractionSelectWineTokenToSellCommand:         Wines.Setup(1, WineType.Any, ageWine: false, sell: true, 1, 1); break;
            case InteractionSelectWorkerToRetrieveCommand c:
                RetrieveWorkerInteraction.Instance.Setup(c.IllegalAction, c.IllegalIndex, c.GrandeOnly, c.ThisSeasonAndNormalOnly);
                break;
        }
    }

    /// <summary>
    /// One of the two entries in the choice of a grape that no card asks for. The value is always
    /// 1, so the colour is all that differs.
    /// </summary>
    static EarnCrushedAction Grape(CrushedType colour) => new() { Value = 1, CrushedType = colour };

    /// <summary>
    /// Asks only how many opponents. Their panels are put into selection first, without the asking
    /// player and with an amount of 0, and the returned promise is that of the number choice alone.
    /// </summary>
    static Promise CountOpponents(Guid playerId, int most)
    {
        PlayerInfoController.Instance.ShowPlayerSelection(except: playerId, amount: 0);
        return Choices.ShowNumberOfOpponentsChoice(most);
    }

    /// <summary>
    /// Shows the parents from which the player may choose and gives a promise for their appearance.
    /// OpenPanel chains the selection to it, so nothing can be selected before the cards are there.
    /// The id must belong to a player of the current game.
    /// </summary>
    static Promise OfferParents(Guid playerId)
    {
        var player = GameHolder.Game.Players[playerId];
        // The curtain's own promise is dropped, so the cards may start to appear while it is still
        // closing. The wake-up chart, by contrast, waits for its curtain.
        Screen.SetCurtain(enter: true, instant: false);
        return ParentController.Instance.ShowParents(player.MamasToSelect, player.PapasToSelect).InGame();
    }

    /// <summary>
    /// Either opens the board for a placement or, when the season is not to be played, answers in
    /// the player's name without showing anything to click.
    /// </summary>
    static void PlaceWorker(Guid playerId, bool planner)
    {
        var (game, board) = (GameHolder.Game, BoardActionController.Instance);
        // Done on both paths and before the board can be clicked, so that a worker type picked for
        // an earlier placement does not carry over into this one.
        Choices.PreSelectedWorkerTypeIndex = -1;
        if (!MessageManager.Instance.PlaysSeason(game))
        {
            // The answer is a list of three entries, all -1. The return after it matters: without
            // it the board would open for a decision that has already been answered.
            MessageManager.Instance.RequestCompleteIntegerList(playerId, [-1, -1, -1]);
            return;
        }
        // A planner always gets the board of Fall, whatever the season: asked in summer, it turns
        // to Fall, while an ordinary placement stays in summer. The season is turned before the
        // spaces are made interactable, and UpdateData gets the same planner flag.
        board.SetSeason(planner ? Season.Fall : game.CurrentSeason(), instant: false);
        board.UpdateData(game, interactable: true, planner, traveler: false);
    }

    /// <summary>The player has nothing more to do in this turn, and no sun to press either.</summary>
    internal static bool OnlyEndsByItself(Game game) => game.RoundDescription.ActionToComplete is EndTurnAction { KeepPlayer: false } && !WaitsForTheSun(game);

    /// <summary>The player has nothing more to do in this turn than to press the sun.</summary>
    internal static bool TurnOnlyEnds(Game game) =>
        game.RoundDescription.ActionToComplete is EndTurnAction { KeepPlayer: false } && WaitsForTheSun(game) && !TurnGoesOn(game) && !Screen.InTutorial;

    /// <summary>A player who comes back only after the others' answers to a card has nothing to confirm or to take back.</summary>
    static bool WaitsForTheSun(Game game) => !Preferences.AutoConfirm.On && game.GamePhase != GamePhase.StartPhase
        && MessageManager.Instance.PlaysSeason(game) && TurnStart.Instance.HasAnswered;

    /// <summary>
    /// Ends the turn in one of two ways: the sun is lit and waits for a press, or the request goes
    /// out at once. With AutoConfirm on it is always the second.
    /// </summary>
    static void EndTurn(Guid playerId)
    {
        if (WaitsForTheSun(GameHolder.Game))
        {
            EndTurnButton.Instance.Activate(playerId, null);
            // Without this return the turn would end by itself although the sun has just been lit.
            return;
        }
        // Pose has already written a prompt for the end of the turn. Nobody is going to press
        // anything on this path, so it is taken away again.
        CallToActionController.Instance.Clear();
        Screen.ShowSkipAnimationsButton();
        MessageManager.Instance.RequestEndTurn(playerId);
    }
}
