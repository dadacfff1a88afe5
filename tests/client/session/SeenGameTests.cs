/*
 * Plays local games on real screens and checks what is shown, what can be pressed and what is on
 * the disk. A test starts a game from a string of seats, p for a person and c for a computer, lets
 * PlayUntil or PlayUntilAsked carry it to a certain moment, then clicks, types or sends a display
 * to Messages and moves the host's frames on before it looks. Saved settles pending writes before
 * it reads the file. Several tests leave to the menu and start or reload a game, to show that
 * nothing is left hanging.
 */
using korvo.BaseLogic;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Vineyard.Client.Developer;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Session;

/// <summary>Local games on the real screen: undo, saves and the ways out.</summary>
public sealed class SeenGameTests : IDisposable
{
    readonly Sitting sitting = new();

    public void Dispose() => sitting.Dispose();

    /// <summary>
    /// Tied to Id(101), the id of the game that Start makes by default, and not to Live, so it can
    /// be used when no game is open.
    /// </summary>
    static string SavePath => SaveFiles.GamePath(Id(101).ToString());
    /// <summary>
    /// Both are needed: with the id already cleared, commands queued for the leaving may still be
    /// running.
    /// </summary>
    static bool InMenu => GameHolder.Instance.CurrentGameGuid == Guid.Empty && Messages.Idle;

    static Game Saved()
    {
        // Waits for writes under way, so the file read next is the last one saved.
        SaveFiles.Settle();
        return JsonHelper.Deserialize<Game>(File.ReadAllText(SavePath))!;
    }

    void LeaveAndComeBack()
    {
        Root.ToRunningGamesClicked();
        sitting.Host.Until(() => InMenu);
        // Takes the game from the file, not from memory, so what the save loses is lost here too.
        // The single step only sets the reload going; callers wait for its end themselves.
        Messages.DisplayReloadGame(Saved(), local: true);
        sitting.Host.Step();
    }

    /// <summary>Gives the first answer of a turn, and returns the turn's start.</summary>
    string BeginATurn()
    {
        sitting.PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var start = StateOf(Live);
        sitting.Answer();
        sitting.Host.Step();
        // Without a change here, a later comparison with the start would pass even if undo or
        // saving did nothing.
        Assert.NotEqual(start, StateOf(Live));
        return start;
    }

    [Theory]
    [InlineData("pcp", false)]
    [InlineData("cp", true)]
    public void AGameThatIsUndoneAndLeftAtAnyMomentRunsToItsEndScreenAndLeavesNothingBehind(string seats, bool expansion)
    {
        var whim = new Random(1);
        sitting.Start(seats, expansion: expansion).PlayUntil(() =>
        {
            // Undo needs a last stadium to go back to, and neither disturbance is tried after the
            // end. One check in 30 undoes; only the others can leave, one in 300 of them. The
            // fixed seed repeats the same choices.
            if (MainGameScreenManager.InstanceOrNull?.LastStadium != null && !Live.MetaGameInfos.GameEnded)
            {
                if (whim.Next(30) == 0)
                    Root.RevertToLastStadium();
                else if (whim.Next(300) == 0)
                    LeaveAndComeBack();
            }
            return sitting.Started[^1] is DisplayVictoryCommand && Messages.Idle;
        });
        Assert.False(Root.InputBlocked);
        Assert.False(File.Exists(SavePath));

        Root.ToMainMenuClicked();
        sitting.Host.Until(() => InMenu);
        // Looked for again after the menu, because leaving is itself an occasion to save.
        Assert.False(File.Exists(SavePath));
        Assert.Empty(GameHolder.Instance.Games);
    }

    [Fact]
    public void AGameFromBeforeTheExpansionIsPlayedOn()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Root.ToRunningGamesClicked();
        sitting.Host.Until(() => InMenu);

        var old = Saved();
        // Turns a new save into one of the first listed version: what came later is null, not
        // empty, in the game and in each player. Playing on to round index 2 shows that two full
        // rounds get by with it.
        old.NetworkGameInfos.Version = RandomGame.Versions[0];
        old.LorvaneOptions = null!;
        (old.SpecialWorkerTypes, old.StarsInRegions, old.PassedPlayersWakeUpChart) = (null!, null!, null!);
        (old.StructureDeck, old.StructureDiscard) = (null, null);
        foreach (var player in old.Players.Values)
        {
            (player.SpecialWorkers, player.StructureWorkers, player.StructureCards) = (null!, null!, null!);
            (player.CardsToDraft, player.TriggerActions) = (null, null!);
        }
        Messages.DisplayReloadGame(old, local: true);
        sitting.PlayUntil(() => Asked && Live.CurrentRoundIndex == 2);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(-2)]
    [InlineData(0)]
    public void CoinsAreCountedOneByOneWhileInputIsBlocked(int amount)
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Host.FrameTime = 1 / 60f;
        OptionsManager.SetSpeed(1);
        var (panel, d) = (PlayerInfoController.Instance.GetPlayerInfo(Id(1)), ParameterHolder.GUIMovementDuration);
        var before = panel.Shown.Coins;
        Messages.DisplayEarnLira(Id(1), amount);
        // A quarter step in, so that each sample falls between two coins. With amount 3 the
        // samples at 0.25, 1.25, 2.25 and 3.25 d show 0, 1, 2 and 3 coins more, all with input
        // blocked. With -2 Math.Sign counts down, and with 0 the loop runs once.
        sitting.Host.Run(d / 4);
        for (var step = 0; step <= Math.Abs(amount); step++)
        {
            Assert.Equal((before + step * Math.Sign(amount), true), (panel.Shown.Coins, Root.InputBlocked));
            sitting.Host.Run(d);
        }
        sitting.Host.Run(d);
        Assert.Equal((before + amount, false, true), (panel.Shown.Coins, Root.InputBlocked, Messages.Idle));
    }

    [Theory]
    [InlineData("pp", true)]
    [InlineData("pc", false)]
    public void OnlyASecondPersonMustSayThatHeHasTakenOver(string seats, bool waits)
    {
        sitting.Start(seats).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var first = Root.ActiveLocalPlayer.Id;
        // The comparison reads as (NewPlayerId != first) == waits: with pp it looks for a change
        // to somebody else, with pc for one back to the same person. A display that is still
        // running after a further run of 10 waits for a press.
        sitting.PlayUntil(() => Messages.Running is DisplayChangeCurrentPlayerCommand change && change.NewPlayerId != first == waits).Host.Run(10);
        Assert.Equal(waits, Messages.Running is DisplayChangeCurrentPlayerCommand);
    }

    [Theory]
    [InlineData("pc")]
    [InlineData("pccccc")]
    public void TheFirstDecisionIsThereAsTheBannerGoes(string seats)
    {
        Preferences.Speed.Value = Preferences.Speed.Default;
        OptionsManager.SetSpeed(OptionsManager.StoredSpeed);
        var (host, besides) = (sitting.Host, 0f);
        host.FrameTime = 1 / 60f;
        // Adds up the time in which no banner is up, whether none has been made or it has gone.
        // Attached before Start, so loading counts too; at most 0.5 in all, or 30 frames of 1/60,
        // may pass before the first decision.
        host.Stepped += () => besides += GameOverlaysManager.InstanceOrNull is { Gone.IsFulfilled: false } ? 0 : host.FrameTime;
        sitting.Start(seats).Host.Until(() => Asked);
        Assert.Empty(host.FindAll("Overlays/Banner"));
        Assert.InRange(besides, 0, 0.5);
    }

    [Fact]
    public void TheGameGoesOnBehindTheWordThatNothingCanBeDoneButWaitsAtASkippedAction()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Messages.DisplayNoLegalActions(Id(0));
        sitting.Host.Run(1);
        // The first notice ends as a command while its panel is still open; the one below keeps
        // running and blocks input until Escape closes it.
        Assert.True(Messages.Idle && YesNoActionPanelManager.Instance.Active);

        sitting.Host.Type(Key.Escape).Run(1);
        Messages.DisplayOptionalActionUnavailable(Id(0), new HarvestAction());
        sitting.Host.Run(1);
        Assert.True(!Messages.Idle && Root.InputBlocked);
        sitting.Host.Type(Key.Escape).Run(1);
        Assert.True(Messages.Idle && !Root.InputBlocked);
    }

    /// <summary>Offers the person a step that may be left out.</summary>
    void Offer(QLNActionBase step)
    {
        // Put in front of whatever is already queued, so that DoFollowupAction offers this step
        // next. A step queued by a test beforehand comes second.
        Live.RoundDescription.EnqueuedActions.Insert(0, new OptionalAction { Action = step });
        ActionController.DoFollowupAction(null, Live, Live.Players[Id(0)], Messages);
        sitting.Host.Until(() => Asked && Messages.OpenDecision is InteractionOptionalCommand).Run(1);
    }

    /// <summary>What is offered, what is pressed to choose it, and whether it was taken.</summary>
    static readonly Dictionary<string, (QLNActionBase Step, string Choice, Func<Player, bool> IsTaken)> Offers = new()
    {
        ["a wine"]     = (new MakeWineAction(), "MakeWine/RedGrape2", me => me.HasWine(WineType.Red, 2)),
        ["a star"]     = (new PlaceOrMoveStarAction(), "Buttons/Pisa", me => me.Stars == 5),
        ["a visitor"]  = (new PlayVisitorAction { CardType = CardType.SummerVisitorCard }, "Card area/Shown card", me => !me.CardHand.Contains(SpecificCardType.S_Artisan)),
        ["a building"] = (new BuildStructureAction(), "Card area/Shown card", me => !me.CardHand.Contains(SpecificCardType.T_Cafe)),
    };

    [Theory]
    [InlineData("a wine", true)]
    [InlineData("a wine", false)]
    [InlineData("a star", true)]
    [InlineData("a star", false)]
    [InlineData("a visitor", true)]
    [InlineData("a visitor", false)]
    [InlineData("a building", true)]
    [InlineData("a building", false)]
    public void AnOfferIsTakenByAChoiceThatIsSeenAtOnceOrRefusedThere(string offer, bool accepts)
    {
        var host = sitting.Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        var (me, (step, choice, isTaken)) = (Live.Players[Id(0)], Offers[offer]);
        me.RedGrapes[2] = true;
        me.CardHand.AddRange([SpecificCardType.S_TourGuide, SpecificCardType.S_Artisan, SpecificCardType.T_Cafe]);
        me.Lira = 9;
        Offer(step);

        Assert.Contains(Localization.Translate(Client.Cards.StepWords.Again(step)!), host.Stage.Root.AllBelow<Text>().Select(text => text.Content));
        sitting.Started.Clear();
        Assert.False(EndTurnButton.Instance.Active);        // a press out of habit, to end the turn, takes nothing
        host.Click(choice).Run(1);
        // Holds the queues, so that the button is checked before the next decision can start.
        Messages.Enabled = false;
        host.Click(accepts ? "Bar/Sun" : "Bar/Refuse");
        Assert.False(EndTurnButton.Instance.Active);        // nor does it keep a choice that was refused after all
        Messages.Enabled = true;
        // A taken offer is answered twice, by the yes and then by the choice made beforehand; a
        // refused one only once.
        host.Until(() => Asked && sitting.Started.OfType<AnswerDisplay>().Count() == (accepts ? 2 : 1));
        Assert.Equal(accepts, isTaken(me));
    }

    /// <summary>The same question again would look as if the "No" had been lost.</summary>
    /// <param name="again">Who offers a second wine after the first: a Mafioso, or a visitor that allows three.</param>
    [Theory]
    [InlineData(WorkerType.Mafioso, "Let the Mafioso make wine again?")]
    [InlineData(WorkerType.Normal, "One more offer: Make another wine?")]
    public void AfterANoTheSameIsOfferedInOtherWords(WorkerType again, string asked)
    {
        var host = sitting.Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        Live.Players[Id(0)].RedGrapes[2] = true;
        // Queued first but offered second, since Offer inserts its own step in front of it.
        Live.RoundDescription.EnqueuedActions.Insert(0, new OptionalAction { Action = new MakeWineAction(), FromWorker = again });
        Offer(new MakeWineAction());
        Assert.Equal("Make another wine?", $"{OpenOffer.Instance.Title}");
        // Question is set while the repeated offer is open and null again afterwards, so it tells
        // that offer from an ordinary decision.
        host.Click("Bar/Refuse").Until(() => Asked && OpenOffer.Instance.Question != null);
        Assert.Equal(asked, $"{OpenOffer.Instance.Title}");
        host.Click("Bar/Refuse").Until(() => Asked && OpenOffer.Instance.Question == null);
        Offer(new MakeWineAction());        // in another turn, or when this one is taken back
        Assert.Equal("Make another wine?", $"{OpenOffer.Instance.Title}");
    }

    /// <summary>The next offer has its "No" in the same place.</summary>
    [Theory]
    [InlineData("pointer")]
    [InlineData("keys")]
    [InlineData("gamepad")]
    public void ADoublePressOnNoDeclinesOneOffer(string by)
    {
        var host = sitting.Start("pc", expansion: true).PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        Preferences.Speed.Value = Preferences.Speed.Default;
        // Default speed and short frames, because the test depends on how soon the next offer
        // comes up under the second press.
        host.FrameTime = 1 / 60f;
        Live.Players[Id(0)].RedGrapes[2] = true;
        Live.RoundDescription.EnqueuedActions.Insert(0, new OptionalAction { Action = new MakeWineAction() });
        Offer(new MakeWineAction());
        sitting.Started.Clear();
        host.Stage.Events.Selected = host.Find("Bar/Refuse");
        // The second click goes to where the pointer already is, not to the button found anew, as
        // a real double press would. The presses are 0.15 apart.
        for (var press = 0; press < 2; press++)
            _ = (by switch
            {
                "pointer" => host.Click(press == 0 ? host.Find("Bar/Refuse").Centre : host.Stage.Input.Pointer),
                "keys"    => host.Type(Key.Return),
                _         => host.Type(GamepadButton.South),
            }).Run(0.15);
        host.Run(1);
        // One answer and a Question that is still open: the second press has not declined the
        // repeated offer.
        Assert.Single(sitting.Started.OfType<AnswerDisplay>());
        Assert.NotNull(OpenOffer.Instance.Question);
    }

    [Theory]
    [InlineData(false, "One click decides, then press the sun")]
    [InlineData(true, "One click decides")]
    public void TheSunIsPromisedOnlyWhereYesAsksNothingMore(bool asksMore, string said)
    {
        var host = sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        QLNActionBase draw = new DrawAction { CardType = CardType.VineCard, Amount = 1 };
        // A choice of two actions leaves something to ask after the yes, a single draw does not.
        Offer(asksMore ? new SelectActionAction { ActionsToSelectFrom = [draw, new EarnLiraAction { Amount = 1 }] } : draw);
        Assert.Contains(said, host.Find("Offer").AllBelow<Text>().Select(text => text.Content));
    }

    [Fact]
    public void WithAutomaticConfirmationATurnEndsByItself()
    {
        Preferences.AutoConfirm.On = true;
        // && binds tighter than ||, so play stops at an open end of turn or at round 1. The
        // assertion tells them apart: had the person been asked, the index would still be 0.
        sitting.Start("pc").PlayUntil(() => Asked && Messages.OpenDecision is InteractionEndTurnCommand || Live.CurrentRoundIndex == 1);
        Assert.Equal(1, Live.CurrentRoundIndex);
    }

    [Fact]
    public void UndoBringsBackTheStartOfTheTurnEveryTimeAndItsArrowIsPaleThere()
    {
        sitting.Start("pc");
        var start = BeginATurn();
        // Undone twice, so that the start must survive the first undo and be kept for the next.
        for (var i = 0; i < 2; i++)
        {
            sitting.Host.Until(() => Asked).Click("Bar/Undo").Until(() => Asked);
            Assert.False(sitting.Host.Step().Find("Bar/Undo").Get<Button>()!.Interactable);
            Assert.Equal(start, StateOf(Live));
            Assert.IsType<InteractionPlaceWorkerCommand>(Messages.OpenDecision);
            BeginATurn();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheClocksOfTheServerOutlastUndo(bool undoes)
    {
        sitting.Start("pc");
        BeginATurn();
        sitting.Host.Until(() => Asked);
        var due = new DateTime(2031, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // Arrives after the turn has begun, so the state that undo returns to does not contain it.
        // The due time must be carried over; the run without undo shows that the notice is taken
        // in at all.
        Messages.Receive(new NotifyGameTurnTimeInfo(new() { [Id(0)] = TimeSpan.FromHours(1) }, new() { [Id(0)] = due }, Id(0)) { GameId = Live.Id });
        if (undoes)
            Root.RevertToLastStadium();
        sitting.Host.Until(() => Asked).Run(1);
        Assert.Equal(due, Live.MetaGameInfos.PlayerDueTimes[Id(0)]);
    }

    [Fact]
    public void UndoDuringTheWarningOfADrawShowsNothingOfWhatWaitedBehindIt()
    {
        sitting.Start("pc").PlayUntil(() => Messages.Running is DisplayCardDrawWarningCommand);
        var start = StateOf(Root.LastStadium!);
        // Emptied after the warning has started, so the list holds just what starts after the
        // undo: one interaction, and none of the displays that were queued behind the warning.
        sitting.Started.Clear();
        Root.RevertToLastStadium();
        sitting.Host.Run(3);
        Assert.Equal(start, StateOf(Live));
        Assert.IsAssignableFrom<IInteraction>(Assert.Single(sitting.Started));
    }

    [Fact]
    public void AGameLeftInMidTurnIsTakenUpAtTheStartOfThatTurnWithTheSameSeats()
    {
        sitting.Start("pc", personName: "Pino (my name)");
        var start = BeginATurn();
        Root.ToRunningGamesClicked();
        sitting.Host.Until(() => InMenu);

        Assert.Null(Saved().AllCards);
        Messages.DisplayReloadGame(Saved(), local: true);
        sitting.Host.Until(() => Root.Reloading);
        // Queued in the middle of the reload. It must wait for the unlock command, or it would run
        // against a game that is not yet on the screen.
        var pushed = new DisplayPlayerTurnEndedCommand(Id(7));
        Messages.TryInteraction(pushed);
        sitting.Host.Until(() => Asked);

        Assert.Equal(start, StateOf(Live));
        Assert.Equal([Id(0)], GameHolder.Current.LocalPlayers);
        Assert.True(sitting.Started.IndexOf(pushed) > sitting.Started.FindIndex(command => command is DisplayUnlockReloadCommand));
        sitting.PlayUntil(() => Live.CurrentRoundIndex == 1);
    }

    [Fact]
    public void TheHolderKeepsALocalGameThatIsNoLongerCurrentAtTheStartOfItsTurn()
    {
        sitting.Start("pc");
        var (start, record) = (BeginATurn(), GameHolder.Current);
        // Showing the record that is already current must not put it back; ShowNone does, after
        // which the record holds the start of the turn.
        GameHolder.Instance.Show(record);
        Assert.NotEqual(start, StateOf(record.Data));
        GameHolder.Instance.ShowNone();
        Assert.Equal(start, StateOf(record.Data));
    }

    [Fact]
    public void EachTurnOfAPersonIsOnTheDiskWithoutBeingAskedFor()
    {
        sitting.Start("cp").PlayUntil(() => Live.CurrentRoundIndex == 1);
        // Arguments are evaluated from left to right: the first answer is given before the file is
        // read, and the file still holds the state before it.
        Assert.Equal(BeginATurn(), StateOf(Saved()));
        Assert.Equal("1.0.0.0" + ParameterHolder.Commit, Saved().MetaGameInfos.ActiveGameLogicVersion);
    }

    [Fact]
    public void LosingTheFocusWritesBothFilesAndAFailedWriteKeepsTheOldOnes()
    {
        sitting.Start("pc");
        var start = BeginATurn();
        // Removes what the start of the turn has already written, so both files can only come from
        // losing the focus.
        SaveFiles.Delete(Live.Id);
        sitting.Host.Focus(false);
        var summary = JsonHelper.Deserialize<CompactGame>(File.ReadAllText(SaveFiles.SummaryPath(Live.Id.ToString())))!;
        Assert.Equal((Live.Id, start), (summary.Id, StateOf(Saved())));

        var draft = Path.Combine(UserData.Folder, "drafts", Path.GetFileName(SavePath));
        // A short hold on the draft is outlasted, and the save gets through; the longer one below
        // makes it fail.
        HeldFile.OpenBriefly(draft);
        TurnStart.Instance.Mark();
        var next = StateOf(Saved());
        Assert.NotEqual(start, next);

        // Makes the live state differ from the saved one; otherwise a write that got through could
        // not be told from one that failed.
        Live.Players[Id(0)].Lira++;
        using (HeldFile.Open(draft))
        {
            TurnStart.Instance.Mark();
            Assert.Equal(next, StateOf(Saved()));
            sitting.Host.Until(() => Visit.Message == Term("Errors/SaveInUse").ToString());
        }
    }

    [Fact]
    public void AGameThatCannotBeSavedIsNotSaidToBeAndIsTriedAgain()
    {
        sitting.Start("pc");
        BeginATurn();
        SaveFiles.Settle();
        using (HeldFile.Open(Path.Combine(UserData.Folder, "drafts", Path.GetFileName(SavePath))))
        {
            TurnStart.Instance.Mark();
            sitting.Host.Until(() => Visit.Message == Term("Errors/SaveInUse").ToString()).Click("MessageBox/Button").Run(1);
            // While the draft is held, Escape has to say that the game is unsaved. Once it is let
            // go, the next question is the ordinary one and the file matches TurnStart, so the
            // save was tried again.
            Assert.Equal("Game/LeaveUnsaved", QuestionOfEscape());
        }
        Assert.Equal("Game/Really Menu", QuestionOfEscape());
        Assert.Equal(StateOf(TurnStart.Instance.Game!), StateOf(Saved()));

        static string? QuestionOfEscape()
        {
            TopPanelManager.Instance.BackPressed();
            return YesNoActionPanelManager.Instance.Content.TermName;
        }
    }

    /// <summary>Two windows have the same game open, and the game has gone on in the other one.</summary>
    [Fact]
    public void WhatAnotherWindowHasSavedIsNeitherReplacedNorDeleted()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Root.ToRunningGamesClicked();
        sitting.Host.Until(() => InMenu);
        Messages.DisplayReloadGame(LocalGames.LoadGameFromDisk(Path.GetFileName(SavePath)), local: true);
        sitting.Host.Until(() => Asked);
        var theirs = Saved();
        // Imitates the other window: the file changes behind the back of this one, to a round that
        // this game does not reach here.
        theirs.CurrentRoundIndex = 5;
        SaveFiles.WriteWhole(SavePath, JsonHelper.Serialize(theirs));

        sitting.Host.Focus(false);      // who has only been forgotten has nothing to save
        SaveFiles.Delete(Live.Id);
        SaveFiles.Settle();
        Assert.Equal([SavePath], Directory.GetFiles(Visit.Games));
        // Playing on makes something worth saving. It goes to a second file, and theirs stays at
        // round 5.
        sitting.PlayUntil(() => Live.CurrentRoundIndex == 1).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        SaveFiles.Settle();
        var own = JsonHelper.Deserialize<Game>(File.ReadAllText(Assert.Single(Directory.GetFiles(Visit.Games), path => path != SavePath)))!;
        Assert.Equal((1, 5), (own.CurrentRoundIndex, Saved().CurrentRoundIndex));
        sitting.Host.Until(() => Visit.Message == Term("Errors/SaveParted").ToString());

        // By now the running game has a file of its own, so the same call does delete, but only
        // that one.
        SaveFiles.Delete(Live.Id);
        SaveFiles.Settle();
        Assert.Equal([SavePath], Directory.GetFiles(Visit.Games));
    }

    [Theory]
    [InlineData(typeof(DisplayReadyToPlayCommand))]
    [InlineData(typeof(DisplayCardDrawWarningCommand))]
    [InlineData(typeof(DisplayChangeCurrentPlayerCommand))]
    public void WhatWaitsForAPressDoesNotHoldUpLeaving(Type waiting)
    {
        // For a change of player only the one to Id(1) counts, and the main screen must exist, so
        // that the game is left from a display that waits on it.
        sitting.Start("pp").PlayUntil(() => Messages.Running?.GetType() == waiting && MainGameScreenManager.InstanceOrNull != null
            && (Messages.Running is not DisplayChangeCurrentPlayerCommand change || change.NewPlayerId == Id(1)));
        sitting.Host.Run(0.5);
        Root.ToMainMenuClicked();
        sitting.Host.Until(() => InMenu).Run(2);

        // A second game only gets this far if nothing of the first is still blocking the queues.
        sitting.Start("pc", seed: 2).PlayUntilAsked<InteractionPlaceWorkerCommand>();
    }

    [Fact]
    public void ANoticeThatComesJustAfterTheYesDoesNotHoldUpLeaving()
    {
        var host = sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        host.Run(1).Type(Key.Escape).Run(1);
        // Clicked on the button itself with no frame before the notice, so that the notice is
        // queued directly behind the yes.
        host.Stage.Root.Find<Button>("YesNoPanel/Yes").Click();
        Messages.DisplayOptionalActionUnavailable(Id(0), new HarvestAction());
        host.Until(() => InMenu).Run(2);
        Assert.False(YesNoActionPanelManager.Instance.Active);
    }

    [Fact]
    public void TheMenuOfAGameThatWasLeftIsClosedInTheNext()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Root.EnterMenu();
        // Leaves with the menu still open; the test never closes it, so the next game must come up
        // uncovered by itself.
        Messages.RequestBackToMenu(false);
        sitting.Host.Until(() => InMenu).Run(2);
        sitting.Start("pc", seed: 2).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Assert.False(Root.Covered);
    }

    [Fact]
    public void EscapeAsksBeforeItLeavesTheGame()
    {
        var host = sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Host;
        host.Run(1).Type(Key.Escape).Run(1).Click("YesNoPanel/No").Run(2);
        Assert.True(Asked);
        host.Type(Key.Escape).Run(1).Click("YesNoPanel/Yes").Until(() => InMenu);
    }

    [Fact]
    public void WhileTheScreenIsReloadingOnlyDisplaysRun()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Started.Clear();
        // Numbered in the order in which they should run and queued in reverse, so the sequence
        // comes from the kind of queue and not from the time of queuing.
        ICommand[] commands = [.. Enumerable.Range(0, 3).Select(i => new DisplayPlayerTurnEndedCommand(Id(i)))];
        Root.Reloading = true;
        Messages.TryRequest(commands[2]);
        Messages.TryInteraction(commands[1]);
        Messages.TryDisplay(commands[0]);
        sitting.Host.Run(1);
        Assert.Equal([commands[0]], sitting.Started);

        Root.Reloading = false;
        sitting.Host.Step();
        Assert.Equal(commands, sitting.Started);
    }

    [Fact]
    public void ALessonIsNeverSaved()
    {
        Messages.DisplayStartTutorial(0);
        sitting.Host.Until(() => MainGameScreenManager.InstanceOrNull is { InTutorial: true }).Run(3);
        TurnStart.Instance.Mark();
        sitting.Host.Focus(false);
        SaveFiles.Settle();
        Assert.False(File.Exists(SaveFiles.GamePath(Live.Id.ToString())));
    }

    [Fact]
    public void WhoGivesUpComesLastAndTheGameDoesNotReturn()
    {
        sitting.Start("pc").PlayUntil(() => Messages.Running is DisplayCardDrawWarningCommand);
        Root.SurrenderClicked();
        YesNoActionPanelManager.Instance.DoAction1();
        sitting.Host.Until(() => sitting.Started[^1] is DisplayVictoryCommand && Messages.Idle);
        Assert.Equal([Id(1), Id(0)], GameRoads.Ranking(Live));

        // Losing the focus normally saves, which here would bring the finished game back.
        sitting.Host.Focus(false);
        Root.ToMainMenuClicked();
        sitting.Host.Until(() => InMenu);
        Assert.False(File.Exists(SavePath));
    }

    [Theory]
    [InlineData("pcc", "Matchmaking/Surrender Popup")]
    [InlineData("ppc", "Game/SurrenderForAll")]
    public void WhoEndsTheGameForOthersTooIsToldSo(string seats, string question)
    {
        sitting.Start(seats).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Root.SurrenderClicked();
        Assert.Equal(question, YesNoActionPanelManager.Instance.Content.TermName);
    }

    [Fact]
    public void ACopyIsASecondGameAtTheStartOfTheTurn()
    {
        sitting.Start("pc");
        var start = BeginATurn();
        DebugViewManager.Instance!.Show();
        sitting.Host.Run(0.5).Click("SaveCopy");
        var file = Assert.Single(Directory.GetFiles(Visit.Games), path => path != SavePath);
        var copy = JsonHelper.Deserialize<Game>(File.ReadAllText(file))!;
        Assert.Equal(SaveFiles.GamePath(copy.Id.ToString()), file);
        Assert.Equal(copy.Id, JsonHelper.Deserialize<CompactGame>(File.ReadAllText(SaveFiles.SummaryPath(copy.Id.ToString())))!.Id);
        // The copy has an id of its own, which would make the states differ; with the ids alike
        // all else must match. LastStadium still carries Id(101), so the running game has not
        // turned into the copy.
        copy.Id = Live.Id;
        Assert.Equal((start, start, Id(101)), (StateOf(copy), StateOf(Saved()), Root.LastStadium!.Id));
    }

    [Fact]
    public void ARestartSavesTheGameAndLeavesAMenuThatStartsTheNext()
    {
        sitting.Start("pc");
        var start = BeginATurn();
        // Removed so that the file must come from the restart. In the second pass there is no game
        // to save, and the file has to stay as it was.
        SaveFiles.Delete(Live.Id);
        for (var i = 0; i < 2; i++)     // the second time there is no game
        {
            Messages.RestartApp();
            sitting.Host.Run(5).Click("Bar/Options");
            Assert.Equal((true, start), (InMenu, StateOf(Saved())));
        }
        sitting.Start("pc", seed: 2).PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Assert.False(Root.InputBlocked);
    }

    [Fact]
    public void AComputerWithoutAnyMoveIsToldOfAndTheGameCanBeGivenUp()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>().Host.ThrowsErrors = false;
        (Live.CurrentPlayer, Live.RoundDescription.ActionToComplete) = (Id(1), new DraftCardsAction());     // there is nothing to draft
        // Asks the computer for a draft that its state cannot answer; the error is expected, hence
        // ThrowsErrors is off.
        Messages.TryInteraction(new InteractionSelectCardToDraftCommand(Id(1)));
        sitting.Host.Run(3);
        Assert.Equal(Words.Term("Errors/ComputerStuck").ToString(), Visit.Message);

        sitting.Host.Click("MessageBox/Button").Run(1).Click("MenuButton").Run(1).Click("InGameMenu/Surrender").Run(1).Click("YesNoPanel/Yes");
        sitting.Host.Until(() => sitting.Started[^1] is DisplayVictoryCommand);
    }

    [Fact]
    public void ASaveThatCannotBeTakenUpLeadsBackToTheMenuAndStaysOnTheDisk()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Root.ToMainMenuClicked();
        sitting.Host.Until(() => InMenu);

        var damaged = Saved();
        // Damaged in memory only. The final check reads the file again, so a failed reload that
        // saved its broken state would show.
        damaged.RoundDescription.ActionToComplete = null;
        sitting.Host.ThrowsErrors = false;
        Messages.DisplayReloadGame(damaged, local: true);
        sitting.Host.Until(() => LoadingBlockerManager.Instance.Active);
        Assert.True(InMenu);
        Assert.NotNull(Saved().RoundDescription.ActionToComplete);
    }

    [Fact]
    public void ANewGameOfSeveralPeopleShowsNothingUntilTheFirstOneHasTakenOver()
    {
        // The extra run of 5 gives the hand-over time to go on by itself, which it must not.
        sitting.Start("cpp").Host.Until(() => PlayerSwitchController.InstanceOrNull?.NextButton is { Live: true, Interactable: true }).Run(5);
        Assert.Equal((GamePhase.StartPhase, Id(1)), (Live.GamePhase, Root.ActiveLocalPlayer.Id));
        Assert.True(!Asked && sitting.Host.Stage.Root.Find("HandOver/Wall")!.ActiveInTree && !ParentController.Instance.Shown);
        sitting.Host.Click("HandOver/Next").Until(() => Asked);
        Assert.Equal(("Exit", Id(1)), (Root.FullCurtain.CurrentTransition, Messages.OpenDecision!.PlayerId));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterTheOthersAnswersTheScreenGoesBackOnlyToSomebodyWhoHasSomethingToPress(bool endsByItself)
    {
        Preferences.AutoConfirm.On = endsByItself;
        sitting.Start("pp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // The other person has only the end of the turn left. With automatic confirmation nothing
        // remains to press and the screen does not end up with him; without it the change waits
        // for him.
        var (game, other) = (Live, Live.PlayerGuidsSorted.Find(id => id != Root.ActiveLocalPlayer.Id));
        (game.CurrentPlayer, game.RoundDescription.ActionToComplete) = (other, new EndTurnAction());
        Messages.DisplayChangeCurrentPlayer(other);
        sitting.Host.Run(3);
        Assert.Equal(endsByItself, Messages.Idle);
        Assert.Equal(endsByItself, Root.ActiveLocalPlayer.Id != other);
    }

    [Fact]
    public void WhoseWinesAgeBeforeHeStartsTheNextYearIsCalledOnlyOnce()
    {
        sitting.Start("pp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var other = Live.PlayerGuidsSorted.Find(id => id != Root.ActiveLocalPlayer.Id);
        Live.CurrentPlayer = other;
        Messages.DisplayChangeCurrentPlayer(other);
        Messages.DisplayGamePhase(GamePhase.SpringPhase);
        // The second change to the same person. An empty queue when the button appears shows that
        // the first one passed without a press and only this one waits.
        Messages.DisplayChangeCurrentPlayer(other);
        sitting.Host.Until(() => PlayerSwitchController.Instance.NextButton is { Live: true, Interactable: true });
        Assert.Empty(Messages.GetQueuedDisplays());
    }

    [Fact]
    public void AContinuedGameOfSeveralPeopleShowsNoCardUntilTheOneWhoIsAskedHasTakenOver()
    {
        sitting.Start("pcp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var asked = Live.CurrentPlayer;
        Assert.NotEmpty(HandCardController.Instance.Cards);
        LeaveAndComeBack();
        for (var frame = 0; frame < 100; frame++)
            sitting.Host.Step();

        Assert.Equal(("Enter", false, asked), (Root.FullCurtain.CurrentTransition, Asked, Root.ActiveLocalPlayer.Id));
        Assert.Empty(HandCardController.Instance.Cards);
        sitting.Host.Click("HandOver/Next").Until(() => Asked);
        Assert.Equal(("Exit", asked), (Root.FullCurtain.CurrentTransition, Messages.OpenDecision!.PlayerId));
        Assert.NotEmpty(HandCardController.Instance.Cards);
    }

    [Fact]
    public void TheSecondVisitorOfAnAutumnIsAskedForInTheNameOfTheCottage()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // The cottage allows a second visitor in the same autumn. The first question must be
        // answered before the second comes, with the other title.
        Live.Players[Id(0)].Buildings[(int)StructureType.Cottage] = true;
        foreach (var title in new[] { "Choice/AutumnTitle", "Choice/CottageTitle" })
        {
            sitting.PlayUntil(() => Asked && Live.GamePhase == GamePhase.FallPhase && Messages.OpenDecision is InteractionSelectActionCommand);
            Assert.Contains(sitting.Host.Stage.Root.AllBelow<Text>(), text => text.Words.TermName == title);
            sitting.Answer();
            sitting.Host.Step();
        }
    }

    [Fact]
    public void TheScreenIsHandedToThoseWhoAreAskedAndToNobodyElse()
    {
        sitting.Start("pcp").PlayUntil(() => Asked);
        // True from the start, because play has stopped at a decision and this person has been
        // asked.
        var (holder, wasAsked) = (Root.ActiveLocalPlayer.Id, true);
        sitting.PlayUntil(() =>
        {
            if (Root.ActiveLocalPlayer.Id != holder)
            {
                Assert.True(wasAsked, "The screen went to somebody who had nothing to do.");
                (holder, wasAsked) = (Root.ActiveLocalPlayer.Id, false);
            }
            if (Asked)
                Assert.Equal(holder, Messages.OpenDecision!.PlayerId);
            // Set after the check above, so a decision counts for the person who holds the screen
            // now. At the next change it shows whether he had something to do.
            wasAsked |= Asked;
            return Live.HistoryList?.Count == 2 && Asked;
        });
    }
}
