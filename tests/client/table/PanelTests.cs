/*
 * Tests the players' panels, the plan of a player's estate and the hand-over between two people at
 * one screen, in whole games played without a window. A test starts a Sitting, mostly through
 * Place, which plays on until a worker is to be placed; it then changes the live game by hand,
 * sends Display commands or clicks, and runs the host for some seconds. Two states matter
 * throughout: the live game, which may be ahead, and what a panel shows, which displays change
 * step by step and UpdateData draws anew from the game. Panels can be rebuilt on a refresh, so
 * several tests fetch them again by player id before the last comparison.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using Vineyard.Dev;

namespace Vineyard.Client.Tests.Table;

/// <summary>
/// The test runner makes a new instance for each case, so each has its own Sitting, but the
/// controllers are reached through static instances that follow the sitting now open.
/// </summary>
public sealed class PanelTests : IDisposable
{
    readonly Sitting sitting = new();

    Headless Host => sitting.Host;
    static PlayerInfoController Panels => PlayerInfoController.Instance;
    static PlantController Plan => PlantController.Instance;
    static Player Self => Sitting.Root.ActiveLocalPlayer;

    public void Dispose() => sitting.Dispose();

    /// <summary>
    /// In "ccpc" the person sits at seat 2. The wide layout starts with the seat after his and ends
    /// with his own: 3, 0, 1, 2. The narrow one keeps the order of seats and adds his panel once
    /// more at the end, which makes five.
    /// </summary>
    [Theory]
    [InlineData(true, new[] { 3, 0, 1, 2 })]
    [InlineData(false, new[] { 0, 1, 2, 3, 2 })]
    public void TheRowOfSeatsFollowsTheLayoutAndTheOwnPanelComesLast(bool wide, int[] seats)
    {
        Place("ccpc");
        OptionsManager.Instance.ToggleDesktop(wide);
        Panels.UpdateData(Sitting.Live, init: false);
        Assert.Equal(seats.Select(Sitting.Id), Panels.Panels.Select(panel => panel.PlayerId));

        // The game's own Lira stays as it was, so the panels must read that value plus 3. In the
        // narrow layout this covers both panels of the person.
        Panels.GetPlayerInfo(Self.Id).EarnLira(3);
        Assert.All(Panels.Panels.Where(panel => panel.PlayerId == Self.Id), panel => Assert.Equal($"{Self.Lira + 3}", Number(panel, "Coins")));
    }

    /// <summary>The parents of each player in turn: the reader is none of them, and sees what they add to the panels.</summary>
    [Fact]
    public void InAReplayTheParentsHangBesideThePanelsUnderTheNameOfTheirChild()
    {
        // Looks for the first seed from 1 to 99 that gives four players, so that the row of panels
        // beside the parents is a full one.
        var played = new RandomGame(Enumerable.Range(1, 99).First(seed => new RandomGame(seed).Game.Players.Count == 4));
        played.Play();
        Sitting.Messages.DisplayReplayGame(GameDownloader.ReplayOf(played.Recorded()));
        Host.Until(() => ParentController.InstanceOrNull?.Shown == true);
        Assert.Equal("Mama of Player 1", Host.Find("Mama/Role").Get<Text>()!.Content);
        Assert.Equal("brings", Host.Find("Mama/Caption").Get<Text>()!.Content);
        // The right edge of a panel must lie left of the sheet's left edge. The last panel is left
        // out of this.
        Assert.All(Panels.Panels.SkipLast(1), panel => Assert.True(panel.Object.Corner(1, 0).X < Host.Find("Mama/Sheet").Corner(0, 0).X));
    }

    [Fact]
    public void DisplaysCountOnAPanelUntilTheNextRefresh()
    {
        Place("pc");
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)));
        var before = Seen();
        // Gives just the points that are missing to the final score, so the panel reaches it and
        // begins to pulsate; with 20 needed and 3 held it would be 17.
        panel.EarnVP(Sitting.Live.GameEndingScore - (int)rival.Score);
        panel.DrawCard(SpecificCardType.O_Unknown);
        foreach (var worker in rival.AvailableWorkers)
            panel.PlaceWorker(worker.WorkerType);

        Assert.True(panel.Object.GetBelow<Pulsate>()!.Enabled);
        // The order cards are counted by the first letter of their names, and the unknown card
        // that was drawn on the panel adds one.
        Assert.Equal($"{rival.CardHand.Count(card => $"{card}"[0] == 'O') + 1}", Number(panel, "Orders"));
        Assert.All(panel.Object.AllBelow<WorkerController>(), figure => Assert.EndsWith("out", figure.Object.Name));
        Host.Run(1);
        // None of the displays touched the game itself, so a refresh must bring back each text and
        // name that was there before them.
        Panels.UpdateData(Sitting.Live, init: false);
        Assert.Equal(before, Seen());
        Assert.False(panel.Object.GetBelow<Pulsate>()!.Enabled);

        // Lists the text of each part below the panel, or its name where it has no text, so that
        // changed numbers and changed figures both show up in the comparison.
        string[] Seen() => [.. panel.Object.Below().Select(part => part.Get<Text>()?.Content ?? part.Name)];
    }

    [Fact]
    public void AnIncomeThatRisesIsCounted()
    {
        Place("pc");
        var panel = Panels.GetPlayerInfo(Sitting.Id(1));
        var before = panel.Shown.Income;
        // The command carries the rise and the value before it, and the panel has to arrive at
        // their sum. The wait itself is the check.
        Sitting.Messages.DisplayChangeResidualPayment(Sitting.Id(1), 2, before);
        Host.Until(() => panel.Shown.Income == before + 2);
    }

    [Fact]
    public void WhoPlacesBesideASoldatoPaysHisOwner()
    {
        Place("pc");
        var (payer, owner) = (Panels.GetPlayerInfo(Self.Id), Panels.GetPlayerInfo(Sitting.Id(1)));
        // Both values are read before the display, because the game's Lira is not changed here and
        // the coin moves on the panels alone.
        var (had, held) = (payer.Shown.Coins, owner.Shown.Coins);
        Sitting.Messages.DisplayPaySoldato(Self.Id, Sitting.Id(1), ActionSpaceType.S_PlantVines);
        Host.Run(4);
        Assert.Equal((had - 1, held + 1), (payer.Shown.Coins, owner.Shown.Coins));
    }

    /// <summary>The rules are ahead of the screen: the income of a year is in the game before it is shown.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsYetToBeShownIsCountedOnceThoughTheScreenIsRefreshedBefore(bool catchingUp)
    {
        Place("pc");
        Sitting.Root.Reloading = catchingUp;
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)));
        var before = panel.Shown.Coins;
        // The order matters: the game gets the 3 coins first, the display is queued next, and the
        // refresh comes while that display is still waiting. The panel must hold back the 3 until
        // then and end at 3 more, not at 6 more.
        rival.Lira += 3;
        Sitting.Messages.DisplayEarnLira(rival.Id, 3);
        Panels.UpdateActiveLocalPlayer(Sitting.Live);
        // The panel is fetched anew by id, since the refresh may have put another object in the
        // place of the one held above.
        Assert.Equal(before, Panels.GetPlayerInfo(rival.Id).Shown.Coins);
        Host.Run(4);
        Assert.Equal(before + 3, Panels.GetPlayerInfo(rival.Id).Shown.Coins);
    }

    /// <summary>
    /// The open view of the parents stands between the gain and the panel. The rival's gain is
    /// refreshed from the game as well and could be counted twice; the person's own comes through
    /// the display alone and could be lost.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void WhoLooksAtTheirParentsMissesNoGainAndSeesNoneTwice(int seat, bool refreshed)
    {
        Place("pc");
        var player = Sitting.Live.Players[Sitting.Id(seat)];
        var before = Panels.GetPlayerInfo(player.Id).Shown.Coins;
        ParentController.Instance.ShowOwnParents();
        Host.Run(2);
        player.Lira += 3;
        Sitting.Messages.DisplayEarnLira(player.Id, 3);
        if (refreshed)
            Panels.UpdateActiveLocalPlayer(Sitting.Live);
        Host.Run(4);
        Assert.Equal(before + 3, Panels.GetPlayerInfo(player.Id).Shown.Coins);
    }

    [Fact]
    public void ALayoutThatIsChosenWhileARivalsWorkerIsLookedAtWaitsForTheEndOfTheMove()
    {
        Place("pc");
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)));
        var before = panel.Shown.Coins;
        rival.Lira += 3;
        Sitting.Messages.DisplayPlacedWorker(rival.Id, 0, ActionSpaceType.S_GiveATour, 0);
        Sitting.Messages.DisplayEarnLira(rival.Id, 3);
        // Waits for the moment when the rival's worker is still being shown but input is free
        // again, which is when a player can reach the options. The gain of 3 is then still queued
        // behind it.
        Host.Step().Until(() => !Sitting.Root.InputBlocked);
        Assert.IsType<DisplayPlacedWorkerCommand>(Sitting.Messages.Running);
        OptionsManager.Instance.ToggleDesktop(!DesktopViewManagerX.DesktopViewEnabled);
        Host.Run(4);
        Assert.Equal(before + 3, Panels.GetPlayerInfo(rival.Id).Shown.Coins);
        // The change of layout replaces the panels, so the one fetched at the start must be gone
        // and the count is read from its successor.
        Assert.False(panel.Object.Exists());
    }

    [Fact]
    public void WhatTheParentsGiveARivalIsCountedOnce()
    {
        // All computer players are replaced before the game starts, and they share one random
        // source with a fixed seed, so that the course of the game can be repeated.
        var (computers, whim) = (AIHolder.Instance.AITemplates, new SubtractiveRandom(1));
        for (var i = 0; i < computers.Count; i++)
            computers[i] = _ => new RandomAI(whim);
        sitting.Start("pccccc").PlayUntil(() =>
        {
            // Runs again and again while the game goes on. The game is ahead of the screen, so a
            // panel may show less than the player owns, but more would mean that a gain was
            // counted twice.
            if (PlayerInfoController.InstanceOrNull?.Panels is { } panels)
                Assert.All(panels, panel => Assert.True(panel.Shown.Coins <= Sitting.Live.Players[panel.PlayerId].Lira));
            return Sitting.Asked && Sitting.Live.GamePhase != GamePhase.StartPhase;
        });
        // Makes sure that the case came up at all: without a computer player who took the coins
        // from his papa, the checks above would prove nothing.
        Assert.Contains(Sitting.Live.Players.Values, player => player.IsAI && player.TookLiraOnPapa);
    }

    /// <summary>
    /// The rows are a worker usable at once, the same after another worker's return was displayed,
    /// and one who is not yet usable and therefore stays out of AvailableWorkers.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void ATrainedWorkerAndHisTypeStandOnThePanelAsTheNextRefreshDrawsThem(bool usableNow, bool behindOneWhoCameHome)
    {
        Place("pc", expansion: true);
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)));
        Sitting.Live.LorvaneOptions[(int)LorvaneOptions.SpecialWorkers] = true;
        var (type, pupil) = (Sitting.Live.SpecialWorkerTypes[0], new Worker { Owner = rival.Id });
        // The game is brought to its new state before the display runs, because the later refresh
        // draws from the game and serves as the measure of what the display should have left
        // behind.
        rival.WorkersPerTurn++;
        if (usableNow)
            rival.AvailableWorkers.Add(pupil);
        ShowsAsRefreshed(() =>
        {
            if (behindOneWhoCameHome)
                Sitting.Messages.DisplayRetrieveWorker(rival.Id, ActionSpaceType.S_GiveATour, 0, false);
            Sitting.Messages.DisplayTrainWorker(rival.Id, 0, usableNow);
        });
        (pupil.WorkerType, rival.SpecialWorkers[0]) = (type, true);
        ShowsAsRefreshed(() => Sitting.Messages.DisplayChooseWorkerType(rival.Id, type, usableNow));

        // Compares three pictures of the crew: before the display, after it, and after a refresh
        // from the game. The first two must differ, so a display that does nothing fails, and the
        // last two must be equal, order included.
        void ShowsAsRefreshed(Action display)
        {
            var before = Crew();
            display();
            Host.Run(2);
            var shown = Crew();
            Panels.UpdateData(Sitting.Live, init: false);
            Assert.NotEqual(before, shown);
            Assert.Equal(Crew(), shown);
        }

        string[] Crew() => [.. panel.Object.AllBelow<WorkerController>().Select(figure => figure.Object.Name)];
    }

    [Fact]
    public void AWorkerWhoIsTrainedAfterAnotherWasTakenBackIsCountedOnce()
    {
        Place("pc");
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)));
        var before = panel.Shown.Crew.Normal;
        // The game gains one worker. The worker taken back belonged to the crew already, so after
        // both displays the count may rise by one and not by two.
        rival.WorkersPerTurn++;
        Sitting.Messages.DisplayRetrieveWorker(rival.Id, ActionSpaceType.S_PlantVines, 0, extraWorker: false);
        Sitting.Messages.DisplayTrainWorker(rival.Id, 0, usableNow: false);
        Host.Run(4);
        Assert.Equal(before + 1, panel.Shown.Crew.Normal);
    }

    [Fact]
    public void ARivalsTenthCardIsCountedBesideTheirWorkers()
    {
        Place("pc");
        var (rival, panel) = (Sitting.Live.Players[Sitting.Id(1)], Panels.GetPlayerInfo(Sitting.Id(1)).Object);
        // Ten more cards make the number two digits wide, and the crew is enlarged as well, so
        // that both sides press against each other.
        rival.CardHand.AddRange(Enumerable.Repeat(SpecificCardType.W_Queen, 10));
        rival.WorkersPerTurn = 5;
        Panels.UpdateData(Sitting.Live, init: false);
        var (count, hats) = (panel.Find("WinterVisitors/Number")!.Get<Text>()!, panel.Find("Crew")!.AllBelow<WorkerController>());
        // The right edge of the digits may reach at most half a unit beyond the left edge of the
        // leftmost figure.
        Assert.InRange(count.Object.Corner(0, 0).X + count.Area.Right, 0, hats.Min(hat => hat.Object.Corner(0, 0).X) + 0.5f);
    }

    [Fact]
    public void DrawersAreRememberedOnlyWhileAllAreOpen()
    {
        OptionsManager.Instance.ToggleDesktop(false);
        Place("pc");
        // Opening both drawers turns the preference on; closing one of them is enough to turn it
        // off again.
        Host.Click("Seat0/Drawer").Click("Seat1/Drawer");
        Assert.True(Preferences.ExpandAllDrawers.On);
        // With both drawers open the lower edge of the first panel must still be clear of the
        // upper edge of the second.
        Assert.True(Panels.Panels[0].Object.Corner(0, 0).Y > Panels.Panels[1].Object.Corner(0, 1).Y);
        Host.Click("Seat0/Drawer");
        Assert.False(Preferences.ExpandAllDrawers.On);
        Assert.False(Panels.Panels[0].Object.Find("Crew")!.ActiveInTree);
    }

    [Fact]
    public void ThePlanChangesItsPlayerWithoutClosingAndKeepsHimWhileHisBuildingsAreRead()
    {
        Place("pcc");
        Host.Click("Players/Seat1").Run(1);
        // Another player's index swaps the plan that is open, while the index of the player
        // already shown closes it, as the second half of this test relies on.
        Plan.TogglePersonalPlan(2);
        Host.Run(1).Click("Plan/No LargeCellar");
        Assert.Equal((true, Sitting.Id(2)), (Plan.ShowPlan, Plan.CurrentPlayer!.Id));
        Assert.Equal("Large cellar", Plan.Mat.Find<Text>("Description/Title").Content);

        // The second call arrives while the plan is closing and must not open it again, nor leave
        // the background blocking.
        Plan.TogglePersonalPlan(2);
        Plan.TogglePersonalPlan(1);         // it is still closing
        Host.Run(1);
        Assert.False(Plan.ShowPlan || BackgroundFadeManager.Instance.Blocking);
    }

    [Fact]
    public void ThePlanLetsPickOnlyWhatItsModeIsFor()
    {
        Place("pc");
        (Self.Lira, Self.FieldsAvailable, Self.RedGrapes[3], Self.BlushWines[4]) = (6, [false, false, false], true, true);
        Host.Type(Key.Space).Run(1);
        Assert.Empty(Offered(PlantController.InteractionMode.View));
        // With 6 lira and all three entries of FieldsAvailable false, the first two fields are
        // offered and the third is not.
        Assert.Equal(["Field0", "Field1"], Offered(PlantController.InteractionMode.SellBuyField));
        Host.Click("Picks/Field1");
        Assert.Equal(["RedGrape3"], Offered(PlantController.InteractionMode.MakeWine));
        Host.Click("Picks/RedGrape3");
        // A wine is no choice in the mode for making wine, so this call must change nothing: the
        // red grape stays the one selected token, and the field picked in the earlier mode is
        // kept.
        Plan.SelectToken(Token.Wine(WineType.Blush, 4));
        Assert.Equal((1, Token.Grape(CrushedType.Red, 3)), (Plan.FieldIndex, Plan.SelectedTokens.Single()));

        IEnumerable<string> Offered(PlantController.InteractionMode mode)
        {
            Plan.Mode = mode;
            Plan.UpdateUI();
            Host.Step();
            return Plan.Mat.Find("Picks")!.Children.Select(pick => pick.Name);
        }
    }

    [Fact]
    public void EachBuildingKnowsWhetherItHasGivenItsPoint()
    {
        Place("pc");
        // Sets three flags at once: both buildings stand, but only the windmill is marked as used.
        // The Yoke is not built here, and its answer is null rather than false.
        Self.Buildings[(int)StructureType.Windmill] = Self.Buildings[(int)StructureType.TastingRoom] = Self.WindmillUsed = true;
        var estate = Estate.Of(Self, Sitting.Live);
        Assert.Equal((true, false, null), (estate.Used(StructureType.Windmill), estate.Used(StructureType.TastingRoom), estate.Used(StructureType.Yoke)));
    }

    [Fact]
    public void ALongListOfCardsIsLeafedThroughAndEscapeLeavesThePlanBelowIt()
    {
        Place("pc");
        // Eleven cards are more than the list shows at once, so Card8 can be reached only after
        // leafing to the right.
        Self.FieldsVine[0] = [.. Enumerable.Repeat(SpecificCardType.V_Pinot, 11)];
        Host.Type(Key.Space).Run(1).Click("Plan/Field0").Run(1);
        Assert.Null(Host.Reach(Host.Find("CardList/Card8")));
        Host.Click("CardList/Right").Run(1);
        Assert.NotNull(Host.Reach(Host.Find("CardList/Card8")));
        Host.Type(Key.Escape).Run(1);
        // One press of Escape takes away the topmost layer, the list, and the plan below it stays
        // open.
        Assert.True(Plan.ShowPlan && !Host.Stage.Root.AllBelow<CardRow>().Any());
    }

    [Fact]
    public void ThePlanOpensOverADecisionAndGivesItBack()
    {
        sitting.Start("pc").PlayUntilAsked<InteractionPlantCommand>();
        var decision = Sitting.Messages.OpenDecision;
        Host.Run(2).Type(Key.Space).Run(1);
        Assert.NotNull(Host.Reach(Plan.Mat.Find("Field1")!));
        Host.Type(Key.Escape).Run(1);
        // The same decision must still be open after the plan has gone, and the background stays
        // dark because the decision needs it.
        Assert.Equal((false, true, decision), (Plan.ShowPlan, BackgroundFadeManager.Instance.Fading, Sitting.Messages.OpenDecision));
    }

    [Fact]
    public void AStructureTakesAWorkerOnceAndThenOnlyUnfolds()
    {
        Place("pc", expansion: true);
        Self.StructureCards[2] = ShownGame.Find<StructureCard>(SpecificCardType.T_Cafe);
        Self.RedGrapes[2] = true;
        Panels.UpdateData(Sitting.Live, init: false);
        Panels.SetInteractable(true, false, false);
        // The copy is taken after the card and the grape were added by hand, so it holds them too.
        Sitting.Root.storedData = Sitting.Live.PrivateCopy();
        // The worker's index is asked for before the click, while he is still free to be placed.
        var (entry, worker) = (Panels.GetLargePlayerInfo().GetStructureInfo(2), Self.GetSuggestedWorkerIndex());
        Assert.True(entry.Expanded);

        Host.Run(4).Click(entry).Until(() => Sitting.Asked && Self.StructureWorkers[2] != null);
        Assert.Equal([worker, 28, 0], sitting.Started.OfType<DisplayRequestCompleteIntegerListCommand>().Last().List);
        Assert.NotNull(entry.Object.GetBelow<WorkerController>());
        Assert.False(entry.Expanded);
        // Interaction is allowed again so that the second click gets through. With a worker
        // already there it must do no more than unfold the entry, and the question stays open.
        Panels.SetInteractable(true, false, false);
        entry.OnActionClicked();
        Assert.True(entry.Expanded && Sitting.Asked);
    }

    [Fact]
    public void AWorkerThatLandsOnThePlanStandsOnThePanelToo()
    {
        Place("pc", expansion: true);
        Self.StructureCards[1] = ShownGame.Find<StructureCard>(SpecificCardType.T_Cafe);
        Panels.UpdateData(Sitting.Live, init: false);
        Sitting.Root.storedData = Sitting.Live.PrivateCopy();
        Plan.TogglePersonalPlan();
        Host.Run(2);
        Plan.PlaceWorker(Self.Id, SpecificCardType.T_Cafe, 0);
        // The plan closes by itself once the worker has landed; the panel is looked at after that.
        Host.Until(() => !Plan.ShowPlan);
        Assert.NotNull(Panels.GetLargePlayerInfo().GetStructureInfo(1).Object.GetBelow<WorkerController>());
    }

    [Fact]
    public void AfterALookAtAPlanWithAWorkerAGameWithoutThatSeatOpens()
    {
        Place("pcc", expansion: true);
        var rival = Sitting.Live.Players[Sitting.Id(2)];
        (rival.StructureCards[1], rival.StructureWorkers[1]) = (ShownGame.Find<StructureCard>(SpecificCardType.T_Cafe), new() { Owner = rival.Id });
        // The plan is left on seat 2, with a worker on its structure, when the game is quit. The
        // next game has two seats, and the test passes if it opens and plays on to its first
        // worker without failing.
        Plan.TogglePersonalPlan(2);
        Host.Run(2);
        Sitting.Root.ToRunningGamesClicked();
        Host.Until(() => GameHolder.Instance.CurrentGameGuid == Guid.Empty && Sitting.Messages.Idle);
        sitting.Start("pc", seed: 2).PlayUntilAsked<InteractionPlaceWorkerCommand>();
    }

    [Fact]
    public void ALocalGameShowsOfTheTopBarOnlyWhatItIsToldTo()
    {
        Place("pc");
        var top = TopPanelManager.Instance;
        Assert.Equal((false, ""), Seen());
        TopPanelManager.UpdateMessageImage(true);
        top.SetTutorialState(Literal("1 / 5"));
        Assert.Equal((true, ""), Seen());
        // The same call had no effect in a local game; with the type set to Tutorial the text
        // appears in the place of the clock.
        Sitting.Live.MetaGameInfos.GameType = korvo.BaseLogic.GameType.Tutorial;
        top.SetTutorialState(Literal("1 / 5"));
        Assert.Equal((true, "1 / 5"), Seen());

        (bool Lights, string Clock) Seen()
        {
            Host.Run(0.5);
            return (top.Object.AllBelow<Lights>().Any(), Panels.GetLargePlayerInfo().Parts.Clock is { Live: true } clock ? clock.Content : "");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheHandOverHidesTheTableUntilTheNextPersonTakesIt(bool quickPanels)
    {
        sitting.Start("pp");
        qvPanelTweener.FastPanelSwitching = quickPanels;
        sitting.PlayUntil(() =>
            Sitting.Live.GamePhase == GamePhase.SummerPhase && PlayerSwitchController.Instance.NextButton is { Live: true, Interactable: true });
        var handOver = Assert.IsType<DisplayChangeCurrentPlayerCommand>(Sitting.Messages.Running);
        // Waits long and then presses the key of a plan. Neither may end the hand-over, and the
        // plan must stay closed.
        Host.Run(10).Type(Key.Digit1).Run(1);
        Assert.Same(handOver, Sitting.Messages.Running);
        Assert.False(Plan.ShowPlan);
        // The wall stands, the curtain is fully opaque and no card is in the hand, so nothing of
        // either person's game can be read.
        Assert.Equal((true, 1f, 0), (Host.Stage.Root.Find("HandOver/Wall")!.ActiveInTree,
            CanvasGroup.OpacityOf(MainGameScreenManager.Instance.FullCurtain.Object), HandCardController.Instance.Cards.Count));
        Host.Click("HandOver/Next").Until(() => !ReferenceEquals(handOver, Sitting.Messages.Running));
        Assert.Equal(handOver.NewPlayerId, Panels.GetLargePlayerInfo().PlayerId);
    }

    /// <summary>It would show the cards of the one who hasn't sat down yet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASecondPressOnTheSunDoesNotTakeOverForTheNextPerson(bool gamepad)
    {
        sitting.Start("pp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        OptionsManager.Instance.ChooseSpeed(2);
        Answering.Send([0, (int)ActionSpaceType.S_GiveATour, 0]);
        Host.Until(() => Sitting.Asked && EndTurnButton.Instance.Active).Run(1).FrameTime = 1 / 60f;
        // The first press ends the turn, and the second, 0.4 seconds later, falls into the
        // hand-over that has just begun. It must not count as taking over; a press after a further
        // second does.
        for (var press = 0; press < 2; press++)
            _ = (gamepad ? Host.Type(GamepadButton.South) : Host.Type(Key.Return)).Run(0.4);
        Assert.True(Host.Run(1).Stage.Root.Find("HandOver/Wall")!.ActiveInTree && Sitting.Messages.Running is DisplayChangeCurrentPlayerCommand);
        Host.Type(Key.Return).Until(() => Sitting.Asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoTakesOverWithTheKeysGoesOnWithThem(bool quickPanels)
    {
        sitting.Start("pp").Host.Until(() => PlayerSwitchController.InstanceOrNull?.NextButton is { Live: true, Interactable: true });
        qvPanelTweener.FastPanelSwitching = quickPanels;
        // The key that takes over must leave the keyboard in charge: the arrow then selects a
        // gift, and Return chooses it, which makes the sun active.
        Host.Run(1).Type(Key.Return).Until(() => Sitting.Asked).Run(3).Type(Key.Right).Run(0.2);
        Assert.StartsWith("Gift", Host.Stage.Events.Selected?.Name);
        Host.Type(Key.Return).Run(0.2);
        Assert.True(EndTurnButton.Instance.Active);
    }

    static string Number(PlayerInfo panel, string name) => panel.Object.Find<Text>(name + "/Number").Content;

    /// <summary>
    /// The extra second lets the screen come to rest after the question for a worker has been
    /// asked, before a test reads or clicks anything.
    /// </summary>
    void Place(string seats, bool expansion = false) => sitting.Start(seats, expansion: expansion).PlayUntilAsked<InteractionPlaceWorkerCommand>().Host.Run(1);
}
