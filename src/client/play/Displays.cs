/*
 * Turns each display the game sends into an animation, a message, a refresh or nothing. Start is
 * the way in: it gives the display to News for the prompt line, readies the end turn button if the
 * turn can only end, then lets Show pick the answer by the display's type. A null result means
 * there is nothing to wait for, while a promise stands for something still running. The game's
 * state may already be ahead of the picture, so Refresh settles the cards after it has updated the
 * numbers. Displays that match no case are left to a later refresh.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Decisions;
using Vineyard.Client.Session;
using Vineyard.Client.Table;

namespace Vineyard.Client.Play;

/// <summary>What the screen shows for each thing that happens. What isn't listed appears with the next refresh.</summary>
static partial class Displays
{
    /// <summary>
    /// These are properties and not fields, so each use asks for the present instance. A value kept
    /// in this static class would outlive the screen or game it came from.
    /// </summary>
    static MainGameScreenManager Screen => MainGameScreenManager.Instance;
    static SelectWineInteraction Wines => SelectWineInteraction.Instance;
    static SelectGrapesInteraction Grapes => SelectGrapesInteraction.Instance;
    static MakeWineInteraction Making => MakeWineInteraction.Instance;
    static Game Game => GameHolder.Game;
    static float D => Times.D;

    /// <summary>
    /// Returns what Show returns, null included, so a caller has to be ready for a display without
    /// a promise. The prompt and the button are dealt with before that, even for a display that
    /// shows nothing itself.
    /// </summary>
    public static Promise? Start(IDisplay display)
    {
        // Comes before the animation is made, so the line about a rival is there when the movement
        // begins. A display handled further down may still replace it, as SayAging does.
        News.Tell(display);
        // IsPerson is asked first, so the turn is examined only for a player who can press the
        // button. In a replay, while reloading or in a rival's turn the button isn't readied here.
        if (IsPerson(Game.CurrentPlayer) && PersonQuestions.TurnOnlyEnds(Game))
            EndTurnButton.Instance.ActivateAhead(Game.CurrentPlayer);
        return Show(display);
    }

    /// <summary>
    /// The first case that fits wins. The four curtain cases have to stand above the general ones
    /// for the same types, since below them they could not be reached. For example, lira earned by
    /// the shown player in the parlour gives null, while the same display for a rival goes on to
    /// Count. Some cases give null because another step covers them: a single wine is skipped while
    /// Making.WineMaking holds, and a chosen worker type is skipped when it is Normal. A person's
    /// own visitor or wake-up choice isn't played either, but in a replay it is.
    /// </summary>
    static Promise? Show(IDisplay display) => display switch
    {
        // The own panel and hand lie behind the parents' curtain: there would be nothing to see.
        DisplayEarnLiraCommand c when IsBehindCurtain(c.PlayerId)  => null,
        DisplayEarnScoreCommand c when IsBehindCurtain(c.PlayerId) => null,
        DisplayDrawCardsCommand c when IsBehindCurtain(c.PlayerId) => null,
        DisplayTrainWorkerCommand c when IsBehindCurtain(c.PlayerId) => null,

        // Numbers
        DisplayEarnLiraCommand c              => Count(c.PlayerId, c.Amount, (panel, step) => panel.EarnLira(step)),
        DisplayEarnScoreCommand c             => Count(c.PlayerId, c.Amount, (panel, step) => panel.EarnVP(step), soundOfGain: "EarnVP"),
        DisplayChangeResidualPaymentCommand c => Count(c.PlayerId, c.Amount, (panel, step) => panel.EarnResidual(step)),
        DisplayResidualPaymentCommand c       => ReceiveIncome(c.PlayerId, c.ResidualPayment),
        DisplayPaySoldatoCommand c            => PaySoldato(c.PayingPlayerId, c.SoldatoPlayerId),

        // The vineyard
        DisplayBuildStructureCommand c        => BuildStructureInteraction.Instance.AnimateBuildStructure(c.PlayerId, c.StructureType),
        DisplayUpgradeCellarCommand c         => BuildStructureInteraction.Instance.AnimateBuildStructure(c.PlayerId,
                                                     c.Tolarge ? StructureType.LargeCellar : StructureType.MediumCellar),
        DisplayBuildStructureCardCommand c    => CardDisplays.Build(c.PlayerId, pressed: IsPerson(c.PlayerId)),
        DisplayBuySellFieldCommand c          => SellBuyFieldsInteraction.Instance.AnimateBuySellField(c.PlayerId, c.FieldId, c.Bought),
        DisplayDestroyStructureCommand c      => StructureLocationInteraction.Instance.AnimateDestroyStructure(c.PlayerId, c.Index, c.SpecificCardType),
        DisplayPlantCommand c                 => CardDisplays.Settle(c.PlayerId)
                                                     .Then(() => PlantingInteraction.Instance.AnimatePlanting(c.PlayerId, c.CardType, c.Fieldid)),
        DisplayUprootCommand c                => Uproot(c.PlayerId),
        DisplaySwitchVinesCommand c           => PlantingInteraction.Instance.AnimateSwitchVines(c.PlayerId, c.Field1, c.Index1, c.Field2, c.Index2),
        DisplayFieldHarvestedCommand c        => HarvestInteraction.Instance.AnimateHarvestField(c.PlayerId, c.FieldId),
        DisplayEarnCrushedCommand c           => HarvestInteraction.Instance.AnimateGainCrushed(c.PlayerId, c.CrushedType, c.ActualValue),
        DisplayDiscardCrushedCommand c        => Making.EndsWithItsGrapes() ? null
                                                     : Grapes.AnimateRemoveGrapes(c.PlayerId, c.CrushedTypes, c.CrushedValues),
        DisplaySellGrapesCommand c            => Grapes.AnimateSale(c.PlayerId, c.RedGrapes, c.WhiteGrapes),
        DisplayAgeCrushedCommand c            => SayAging(c.PlayerId, "C2AAgingGrapes", c.NewReds, c.NewWhites)
                                                     .Then(() => Grapes.AnimateAgeGrapes(c.PlayerId, c.NewReds, c.NewWhites)),

        // The cellar
        DisplayMakeWineCommand c              => Making.AnimateMakeWine(c.PlayerId, c.CrushedTypes, c.CrushedValues, c.Winetype, c.WineValue),
        DisplayEarnWineCommand c              => Making.WineMaking ? null : Wines.AnimateSingleWine(c.PlayerId, c.WineType, c.ActualValue, doAge: false),
        DisplayAgeSingleWineCommand c         => Wines.AnimateSingleWine(c.PlayerId, c.WineType, c.WineValue, doAge: true),
        DisplayDiscardWineCommand c           => Wines.AnimateDiscardWine(c.PlayerId, c.WineType, c.Value),
        DisplayAgeWinesCommand c              => SayAging(c.PlayerId, "C2AAgingWine", c.RedWines, c.WhiteWines, c.BlushWines, c.SparklingWines)
                                                     .Then(() => Wines.AnimateAgeWines(c.PlayerId, c.RedWines, c.WhiteWines, c.BlushWines, c.SparklingWines)),

        // Workers and stars
        DisplayPlacedWorkerCommand c          => PlaceWorker(c),
        DisplayWakeUpChartPlacementCommand c  => IsPerson(c.PlayerId) ? null : WakeUpController.Instance.AnimateWakeUpPosition(c.PlayerId, c.Selectedindex),
        DisplayGetTemporaryWorkerCommand c    => Count(c.PlayerId, 1, (panel, _) => panel.AddWorker(WorkerType.Normal)),
        DisplayPassedCommand c                => Count(c.PlayerId, 1, (panel, _) => panel.Pass()),
        DisplayPassedUnaskedCommand c         => PassUnasked(c.PlayerId),
        DisplayTrainWorkerCommand c           => Count(c.PlayerId, 1, (panel, _) => panel.TrainWorker(WorkerType.Normal, c.UsableNow), SoundOfTraining),
        DisplayChooseWorkerTypeCommand c      => c.WorkerType == WorkerType.Normal ? null
                                                     : Count(c.PlayerId, 1, (panel, _) => panel.TrainWorker(c.WorkerType, c.UsableNow)),
        DisplayRefreshWorkersCommand          => Refresh(),
        DisplayRetrieveWorkerCommand          => Refresh(),
        DisplayPlaceOrMoveStarCommand c       => InfluenceMapManager.Instance.AnimatePlaceOrMoveStar(c.PlayerId, c.FromIndex, c.ToIndex),

        // Cards
        DisplayDrawCardsCommand c             => CardDisplays.Draw(c.PlayerId, c.Newcards),
        DisplayPlayedVisitorCommand c         => IsPerson(c.PlayerId) ? null : CardDisplays.Play(c.PlayerId, c.SpecificCardType),
        DisplayDiscardCardsCommand c          => CardDisplays.Discard(c.PlayerId, c.CardTypes, c.Indexes),
        DisplaySelectTwoActionsCommand c      => CardDisplays.Settle(c.PlayerId),
        DisplayStealCardCommand c             => CardDisplays.Steal(c.StealingPlayerId, c.VictimPlayerId, c.SpecificCardType, c.Index),
        DisplayDrawParentsCommand c           => IsShown(c.PlayerId) ? null : ShowParents(c.MamaCard, c.PapaCard),
        DisplayParentCardsCommand c           => IsShown(c.ActiveplayerId) ? ShowParents(c.Mamacard, c.Papacard) : null,
        DisplaySelectActionCommand c          => BringsParents(c.PlayerId) ? ShowPapasGift(c.Actionselected) : PutParentsAway(),

        // The year
        DisplayGamePhaseCommand c             => AfterTheParents(() => TurnTo(c.GamePhase)),
        DisplayRemoveAllWorkersCommand c      => RemoveWorkers(c.OnlyThisPlayer),
        DisplayChangeCurrentPlayerCommand c   => AfterTheParents(() => ChangePlayer(c.NewPlayerId)),
        DisplayVictoryCommand c               => Victory(c.Scoreorder),

        // Messages
        DisplayCardDrawWarningCommand c           => IsPerson(c.PlayerId) ? WarnOfDraw(c.PlayerId) : null,
        DisplayNoLegalActionsCommand c            => IsPerson(c.PlayerId) ? Mention("NoLegalActions") : null,
        DisplayOptionalActionUnavailableCommand c => IsPerson(c.PlayerId) ? WarnOfSkip(c.ImpossibleAction) : null,
        DisplayInnkeeperNotAllowedCommand         => Game.MetaGameInfos.GameType == GameType.Replay ? null : Notify("InnkeeperNotAllowed"),
        _ => null,
    };

    /// <summary>It is this player's hand and view that the screen shows.</summary>
    static bool IsShown(Guid playerId) => playerId == Screen.ActiveLocalPlayer.Id;

    /// <summary>
    /// Both halves are needed: only the shown player's panel and hand are covered, so what rivals
    /// earn or draw is still animated while the parlour is open.
    /// </summary>
    static bool IsBehindCurtain(Guid playerId) => IsShown(playerId) && Screen.InParlour;

    /// <summary>Somebody at the screen can press a button for this player. In a replay nobody does, so the own moves are shown there too.</summary>
    static bool IsPerson(Guid playerId) => IsShown(playerId) && GameHolder.Current.KindOf(playerId) == SeatKind.Person && !Screen.Reloading;

    /// <summary>Nothing is said of grapes or wines to a player who has none.</summary>
    static Promise SayAging(Guid playerId, string own, params bool[][] rows)
    {
        // The branches go from the strongest reason to the weakest. A player who isn't local gets
        // the waiting line, whatever the rows hold. For a local player one true in one row is
        // enough: rows of {false, false} and {false, true} show the term passed in. With no true
        // at all, the evening line appears in the evening, and at other times the prompt is
        // cleared.
        if (!GameHolder.Current.LocalPlayers.Contains(playerId))
            CallToActionController.Instance.WaitFor(playerId);
        else if (rows.Any(row => row.Contains(true)))
            CallToActionController.Instance.SetCAllToAction(own);
        else if (SeasonsManager.Instance.Evening)
            CallToActionController.Instance.SetCAllToAction("C2AEvening");
        else
            CallToActionController.Instance.Clear();
        // Already resolved, because setting the prompt takes no time. It is a promise only so that
        // callers can chain the aging animation with Then, which runs even if there was nothing to
        // say.
        return Deferred.Resolved;
    }

    /// <summary>The place where workers are trained has been heard already. A visitor or a building trains them, too.</summary>
    static string? SoundOfTraining =>
        Game.LastActionSpaceVisited != ActionSpaceType.W_TrainAWorker && Game.GamePhase != GamePhase.StartPhase ? "Train" : null;

    /// <summary>Refreshes the screen in the middle of a move. The game is ahead of it, and has cards in the hand that are still to be drawn.</summary>
    static Promise Refresh() => Game.GamePhase == GamePhase.StartPhase ? Screen.UpdateHUDInfos()
        : Screen.UpdateHUDInfos().Then(() => CardDisplays.Settle(Screen.ActiveLocalPlayer.Id));

    /// <summary>
    /// Takes the key of a term, not finished text, and looks it up here. The caller decides whether
    /// to wait for the promise, as a display case does by returning it, or to let it go, as Mention
    /// does.
    /// </summary>
    static Promise Notify(string term) => YesNoActionPanelManager.Instance.Tell(Term(term));

    /// <summary>The game goes on behind the message.</summary>
    static Promise? Mention(string term)
    {
        // The promise is dropped and null returned, so the next display can start while the panel
        // is still open.
        Notify(term);
        return null;
    }

    /// <summary>What the player has just done is on the table first, or they would think that this was what failed.</summary>
    static async Promise WarnOfSkip(QLNActionBase step)
    {
        // Has to finish before the input is blocked and the message opens. Refresh also settles
        // the hand outside the start phase, so the table behind the message agrees with the game.
        await Refresh();
        // Input stays blocked until the message has been awaited. Each call with true needs its
        // counterpart below, or the table would stay shut.
        Screen.BlockInput(true);
        // Picks the reason by the type of the step that can't be done. Planting and filling an
        // order have their own words, and every other step falls to the visitor text. The general
        // warning is joined on behind it.
        var why = Term(step switch { PlantAction => "Skip/Plant", FillOrderAction => "Skip/FillOrder", _ => "Skip/Visitor" });
        await YesNoActionPanelManager.Instance.Tell(Words.Join(" ", [why, Term("SkipActionWarning")])).InGame();
        Screen.BlockInput(false);
    }

    /// <summary>
    /// Shows the warning and holds up the displays until the player presses the end turn button.
    /// The caller checks IsPerson first; for anybody else nobody would press, and the wait would
    /// not end.
    /// </summary>
    static async Promise WarnOfDraw(Guid playerId)
    {
        // Turns the button's callback into something that can be awaited: the press resolves it,
        // and the method goes on from there.
        var pressed = new Deferred();
        Screen.CardDrawWarning(true);
        // The button is given its callback only after the notice is up, so a press can't come
        // before the warning it answers.
        EndTurnButton.Instance.Activate(playerId, () => pressed.Resolve());
        await pressed.InGame();
        Screen.CardDrawWarning(false);
        // Read after the press, from the action then waiting. It is true only for an EndTurnAction
        // that keeps the player; another action, or none, sets it to false and so clears an
        // earlier true.
        EndTurnButton.Instance.Skip = Game.RoundDescription.ActionToComplete is EndTurnAction { KeepPlayer: true };       // they have agreed to go on
    }
}
