/*
 * Tests the pace of a game and what is told of it: when a press on the sun ends a turn, what the
 * player is promised before he answers, what the Chronicle records as moves, and how long displays
 * stand on the screen. Some tests play a Sitting up to a given question and go on through
 * Answering.Send and clicks; others take an OpenTable and show commands on it directly. Waiting
 * goes through the host, either for some seconds or until a condition holds, and sitting.Started
 * is cleared where only later commands are to count.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Play;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Tests.Table;

public sealed class RhythmTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePressOnTheSunDuringTheOwnMoveEndsTheTurnAndADoubleClickDoesNot(bool gamepad)
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var (host, sun) = (sitting.Host, EndTurnButton.Instance);
        OptionsManager.Instance.ChooseSpeed(1);
        Answering.Send([0, (int)ActionSpaceType.S_GiveATour, 0]);
        // Both conditions are needed: the move must still be on display while the sun can already
        // be pressed.
        host.Until(() => Sitting.Messages.Running is DisplayEarnLiraCommand && sun.Active);
        // The first press is taken and turns the sun off, so the second finds nothing to press.
        for (var press = 0; press < 2; press++)
            _ = gamepad ? host.Type(GamepadButton.South) : host.Click(sun.Button);
        Assert.False(sun.Active);
        sitting.Started.Clear();
        host.Until(() => sitting.Started.Exists(command => command is DisplayRequestEndTurnCommand));
        // After the list was cleared, the question for the end of the turn may come once, and it
        // is answered without a further press.
        Assert.Single(sitting.Started, command => command is InteractionEndTurnCommand);
    }

    [Fact]
    public void WhenTheOthersHaveAnsweredACardItsTurnEndsWithoutASecondPress()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var (host, sun) = (sitting.Host, EndTurnButton.Instance);
        // The hand is emptied so that the Vendor is the one card that can be played.
        OpenTable.Me.CardHand.Clear();
        OpenTable.Me.CardHand.Add(S_Vendor);
        Answering.Send([0, (int)ActionSpaceType.S_PlayVisitorCard, 0]);
        host.Until(() => sun.Active).Run(1).Click(sun.Button);                              // plays the card
        host.Until(() => Sitting.Asked && sun.Active).Run(1).Click(sun.Button);             // lets the rival answer
        sitting.Started.Clear();
        host.Until(() => sitting.Started.Exists(command => command is InteractionEndTurnCommand));
        // Looks at the newest command and waits for the question to place a worker that goes to
        // somebody else, which shows that the turn has passed on with no third click.
        host.Until(() => sitting.Started[^1] is InteractionPlaceWorkerCommand { PlayerId: var next } && next != OpenTable.Me.Id);
    }

    [Fact]
    public void TheYokeSaysTrulyThatOneClickDecides()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // The building and a vine in the first field are put there before the answer is sent, so
        // that the Yoke has something to ask about.
        OpenTable.Me.Buildings[(int)StructureType.Yoke] = true;
        OpenTable.Me.FieldsVine[0].Add(V_Malvasia);
        Answering.Send([0, -1, -1]);
        sitting.Host.Until(() => ChoiceController.Instance.OpenQuestion == "Yoke");
        Assert.Equal(Term("Decision/OneClick"), DecisionStage.OneClickDecides);
        // A single click closes the question, as the text checked above has promised.
        sitting.Host.Run(1).Click("Answer 1");
        Assert.Null(ChoiceController.Instance.OpenQuestion);
    }

    /// <summary>
    /// Drawing two cards or taking 3 coins asks nothing more, so the sun is promised. Building
    /// leads to the question of what to build, and a trade in the queue brings a question after
    /// either answer.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Decision/ThenTheSun")]
    [InlineData(true, false, "Decision/OneClick")]      // to build asks what
    [InlineData(false, true, "Decision/OneClick")]      // another trade follows
    public void TheSunIsPromisedOnlyWhereNoAnswerLeadsToAnotherQuestion(bool builds, bool tradesAgain, string said)
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        QLNActionBase first = builds ? new BuildStructureAction { Discount = 9 } : new DrawAction { CardType = CardType.VineCard, Amount = 2 };
        // The actions go to the head of the queue, before anything already waiting there. The cast
        // gives the conditional expression a type, which two bare collection expressions would not
        // have.
        Sitting.Live.RoundDescription.EnqueuedActions.InsertRange(0,
            [new SelectActionAction { ActionsToSelectFrom = [first, new EarnLiraAction { Amount = 3 }] }, .. tradesAgain ? [new TradeOneForOneAction()] : (QLNActionBase[])[]]);
        ActionController.DoFollowupAction(null, Sitting.Live, OpenTable.Me, Sitting.Messages);
        sitting.Host.Until(() => ChoiceController.Instance.OpenQuestion != null);
        Assert.Equal(Term(said), DecisionStage.OneClickDecides);
    }

    [Fact]
    public void TheWakeUpChartPromisesTheSunOnceTheVisitorOfChoiceIsTaken()
    {
        using var sitting = new Sitting().Start("pcc").PlayUntilAsked<InteractionWakeUpChartCommand>();
        // The same question stays open while this place on the chart is freed and then taken, so
        // the text has to be worked out from the chart at each reading.
        Sitting.Live.WakeUpChart[4] = Guid.Empty;
        Assert.Equal(Term("Decision/OneClick"), DecisionStage.OneClickDecides);
        Sitting.Live.WakeUpChart[4] = Sitting.Id(1);
        Assert.Equal(Term("Decision/ThenTheSun"), DecisionStage.OneClickDecides);
    }

    [Fact]
    public void TheMovesOfAYearAreTakenBackWithTheTurn()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var before = Chronicle.Instance.Of(0).Count;
        Answering.Send([0, (int)ActionSpaceType.S_GiveATour, 0]);
        sitting.Host.Until(() => Sitting.Asked);
        // The gain is added to the move that brought it: the tour stands in the Chronicle as one
        // new entry with 2 coins, and going back removes that entry whole.
        Assert.Equal(2, Chronicle.Instance.Of(0)[^1].Gains["coin"]);
        Assert.Equal(before + 1, Chronicle.Instance.Of(0).Count);
        Sitting.Root.RevertToLastStadium();
        Assert.Equal(before, Chronicle.Instance.Of(0).Count);
    }

    [Fact]
    public void WhatRivalsAnswerToAVisitorStandsBesideItsNameAndNotBesideTheirLastMove()
    {
        // The rival loses 2 after the visitor, which opens an entry of his own instead of changing
        // his earlier pass, and the 5 that come later join it: -2 + 5 = 3. The first pass, the
        // visitor and his coin make one entry for the person, so seven commands leave four
        // entries.
        using var table = new OpenTable();
        var (year, rival) = (OpenTable.Game.CurrentRoundIndex, OpenTable.Game.PlayerGuidsSorted.First(id => id != OpenTable.Me.Id));
        // Counts the entries that are there already, to be skipped in the comparison.
        var moves = Chronicle.Instance.Of(year).Count;
        ICommand[] course =
        [
            new DisplayPassedCommand(rival), new DisplayPassedCommand(OpenTable.Me.Id), new DisplayPlayedVisitorCommand(OpenTable.Me.Id, S_Vendor),
            new DisplayEarnLiraCommand(OpenTable.Me.Id, 1), new DisplayEarnLiraCommand(rival, -2), new DisplayPassedCommand(OpenTable.Me.Id),
            new DisplayEarnLiraCommand(rival, 5),
        ];
        foreach (var command in course)
            Chronicle.Instance.Hear(command);
        Assert.Equal([(rival, 0), (OpenTable.Me.Id, 1), (rival, 3), (OpenTable.Me.Id, 0)],
            Chronicle.Instance.Of(year).Skip(moves).Select(deed => (deed.Player, deed.Gains.GetValueOrDefault("coin"))));
    }

    /// <summary>
    /// The place is heard first and gives the title. Selling a field keeps that title, while buying
    /// one back replaces it, and the coins follow with their sign.
    /// </summary>
    [Theory]
    [InlineData(false, "Actions/S_SellGrapes", 5)]
    [InlineData(true,  "History/BoughtField",  -5)]
    public void AFieldThatIsBoughtBackIsNotToldAsSold(bool bought, string? title, int coins)
    {
        using var table = new OpenTable();
        var (year, player) = (OpenTable.Game.CurrentRoundIndex, OpenTable.Me.Id);
        Chronicle.Instance.Hear(new DisplayPlacedWorkerCommand(player, 0, ActionSpaceType.S_SellGrapes, 0));
        Chronicle.Instance.Hear(new DisplayBuySellFieldCommand(player, 0, bought));
        Chronicle.Instance.Hear(new DisplayEarnLiraCommand(player, coins));
        var deed = Chronicle.Instance.Of(year)[^1];
        Assert.Equal((title, coins), (deed.Title.TermName, deed.Gains["coin"]));
    }

    [Fact]
    public void TheMovesTellTheIncomeOfOrdersAndTheCardsGivenUp()
    {
        using var sitting = new Sitting().Start("pp");
        var players = Sitting.Live.Players.Values;
        // Plays on until both incomes together exceed 2, so that the sums below are not compared
        // at zero.
        sitting.PlayUntil(() => Sitting.Asked && players.Sum(player => player.ResidualPayment) > 2);
        // Rounds count from 0, so the range needs one more than the current index to take in the
        // running year.
        var deeds = Enumerable.Range(0, Sitting.Live.CurrentRoundIndex + 1).SelectMany(Chronicle.Instance.Of).ToList();
        Assert.All(players, player =>
            Assert.Equal(player.ResidualPayment, deeds.Where(deed => deed.Player == player.Id).Sum(deed => deed.Gains.GetValueOrDefault("income"))));
        // Cards given up are recorded as negative gains; at least one such entry must have come up
        // in the game.
        Assert.Contains(deeds, deed => deed.Gains.Any(gain => gain is { Key: "vine" or "order", Value: < 0 }));
    }

    [Fact]
    public void TheMovesTellEachPassAndAllThatWasBuiltPlantedAndLost()
    {
        using var sitting = new Sitting().Start("pc", expansion: true);
        var players = Sitting.Live.Players.Values;
        // By now years 0 to 2 are over for certain, which the count of passes needs, and there are
        // structures enough to compare.
        sitting.PlayUntil(() => Sitting.Asked && Sitting.Live.CurrentRoundIndex > 3 && players.Sum(Structures) > 1);
        var deeds = Enumerable.Range(0, Sitting.Live.CurrentRoundIndex + 1).SelectMany(Chronicle.Instance.Of).ToLookup(deed => deed.Player);
        Assert.All(players, player =>
        {
            // The gains are summed with their signs, so vines or structures that were lost must
            // have been recorded as negative for the sums to match what stands on the table now.
            Assert.Equal(player.FieldsVine.Sum(field => field.Count), deeds[player.Id].Sum(deed => deed.Gains.GetValueOrDefault("plant")));
            Assert.Equal(Structures(player), deeds[player.Id].Sum(deed => deed.Gains.GetValueOrDefault("build")));
            // One pass for each of the four seasons, in each of the first three years; the running
            // year is left out because it may be incomplete.
            Assert.Equal([4, 4, 4], Enumerable.Range(0, 3).Select(year => deeds[player.Id].Count(deed => deed.Year == year && deed.Icon == "pass")));
        });

        static int Structures(Player player) => player.StructureCards.Count(card => card != null);
    }

    [Fact]
    public void AYearEndsInTheEveningWithoutTheParlourAndItsIncomeIsCounted()
    {
        using var table = new OpenTable();
        var (board, panel) = (SeasonsManager.Instance, PlayerInfoController.Instance.GetLargePlayerInfo());
        // A worker on the place hides its title. The worker and the grape are put into the game
        // first, and UpdateHUDInfos then draws them.
        OpenTable.Game.ActionSpaces[(int)ActionSpaceType.Gain1Coin].ExtraWorkers.Add(new() { Owner = OpenTable.Me.Id });
        OpenTable.Me.RedGrapes[3] = true;
        _ = Sitting.Root.UpdateHUDInfos();
        var title = BoardActionController.Instance.GetAction(ActionSpaceType.Gain1Coin)!.Object.Find("Title")!;
        Assert.False(title.Active);
        var gone = GameRoads.Screen!.Show(new DisplayRemoveAllWorkersCommand(Guid.Empty))!;
        // Show returns a promise, and the screen is read only once it is resolved, as with the two
        // commands that follow.
        table.Host.Until(() => gone.IsResolved);
        Assert.True(board.Evening && Sitting.Root.Curtain.CurrentTransition == "Exit");
        Assert.Equal("C2AEvening", CallToActionController.Instance.Key);
        Assert.True(title.Active);

        // The flags stand for the grapes after ageing, with index 4 set alone, so the grape drawn
        // at 3 must have moved to 4.
        var older = GameRoads.Screen.Show(new DisplayAgeCrushedCommand(OpenTable.Me.Id, [.. Enumerable.Range(0, 10).Select(value => value == 4)], new bool[10]))!;
        table.Host.Until(() => older.IsResolved);
        Assert.NotNull(panel.Object.Find("grape-red 4"));
        Assert.Null(panel.Object.Find("grape-red 3"));

        // The coins are read from the panel and not from the game, since the command changes only
        // what is shown.
        var coins = int.Parse(panel.Object.Find("Coins")!.Find<Text>("Number").Content, null);
        var paid = GameRoads.Screen.Show(new DisplayResidualPaymentCommand(OpenTable.Me.Id, 2))!;
        table.Host.Until(() => paid.IsResolved);
        Assert.Equal($"{coins + 2}", panel.Object.Find("Coins")!.Find<Text>("Number").Content);
    }

    [Fact]
    public void TheMenuOpensWhileAYearIsAnnounced()
    {
        using var table = new OpenTable();
        // Ten seconds are far more than the rest of the test takes, so the announcement is still
        // running when the menu is clicked.
        _ = GameOverlaysManager.Instance.DoRoundAnimation(Literal("2"), seconds: 10);
        table.Host.Step().Click(TableButtons.Instance.Menu.Object.Centre).Run(1);
        Assert.True(InGameMenuManager.Instance.Shown);
        table.Host.Click("Sheet/Back");
        Assert.False(InGameMenuManager.Instance.Shown);
    }

    [Fact]
    public void AChosenStructureCanBeTakenUpAgainAfterABuilding()
    {
        using var table = new OpenTable(expansion: true).Hold(T_Academy);
        OpenTable.Me.Lira = 9;
        BuildStructureInteraction.Instance.Setup(NONE, 0, 0);
        // The building is picked first and the card after it. The one answer sent must be the
        // card's number, with nothing left of the first choice.
        table.Press("Build/Trellis").Host.Run(0.5).Click(HandCardController.Instance.Cards[0]).Run(0.5).Click(EndTurnButton.Instance.Button);
        Assert.Equal([$"{(int)T_Academy}"], table.Answers);
    }

    [Fact]
    public void AReasonOfTwoLinesLeavesTheNameOfItsBuildingFree()
    {
        using var table = new OpenTable();
        Localization.Language = "de";
        BuildStructureInteraction.Instance.Setup(NONE, 0, 0);
        table.Host.Run(1.2);
        var cellar = table.Host.Find("Build/LargeCellar");
        var (name, reason) = (cellar.Find("Name")!, cellar.Find("Tag")!);
        // The gap between the two texts is the distance of their centres less half the height of
        // each. With centres 30 apart, a reason 24 high and a font size of 20 it is 30 - 22 = 8;
        // zero or less means that they touch.
        var apart = Math.Abs(name.Centre.Y - reason.Centre.Y) - (reason.Size.Y + name.Get<Text>()!.FontSize) / 2;
        Localization.Language = "en";       // draws the plates anew
        // The check comes after the language was set back, so a failure here does not leave German
        // to the tests that follow.
        Assert.True(apart > 0);
    }

    [Fact]
    public void WhatARivalHasDoneIsReadBeforeTheNextQuestion()
    {
        using var table = new OpenTable();
        var line = CallToActionController.Instance;
        // Both lines arrive without a pause. The first must still stand after one second, and the
        // second must have taken its place after two.
        line.Tell(Words.Term("C2APassed", "Pino"));
        line.SetCAllToAction("C2APlaceWorker");
        Assert.Equal("C2APassed", KeyAfterASecond());
        Assert.Equal("C2APlaceWorker", KeyAfterASecond());

        string? KeyAfterASecond()
        {
            table.Host.Run(1);
            return line.Key;
        }
    }

    [Fact]
    public void WhatARivalDoesTakesItsTimeOnTheScreen()
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        OptionsManager.SetSpeed(1);
        // Short frames make the 0.2 seconds below a dozen steps, so a display that ended at once
        // would be noticed.
        sitting.Host.FrameTime = 1 / 60f;
        foreach (var show in new Action[]
        {
            () => Sitting.Messages.DisplayPlant(Sitting.Id(1), V_Pinot, 0, false, false, false, false),
            () => Sitting.Messages.DisplayPlayedVisitor(Sitting.Id(1), S_Patron),
        })
        {
            show();
            sitting.Host.Run(0.2);
            Assert.False(Sitting.Messages.Idle);
            // Waits for the end before the next display is sent, so that each is timed by itself.
            sitting.Host.Until(() => Sitting.Messages.Idle);
        }
    }

    [Fact]
    public void AWorkerIsHeardAtItsPlaceAndWhoHasWaitedLongIsCalled()
    {
        using var table = new OpenTable();
        var heard = new List<string>();
        SoundManager.Instance.EffectAsked += heard.Add;
        var place = BoardActionController.Instance.Actions.First(action => action.GrandeArea.Interactable && !action.Place.InYard);
        place.SelectSlot();
        Assert.Contains(place.Place.Sound, heard);

        TurnBell.Note(GameHolder.Current, isAsked: false);
        // The bell calls only someone who has waited a while; these six seconds between the two
        // notes are that wait.
        table.Host.Run(6);
        TurnBell.Note(GameHolder.Current, isAsked: true);
        Assert.Contains("YourTurn", heard);
    }

    /// <summary>The whole window would light up and darken again between them.</summary>
    [Fact]
    public void TheBoardStaysDarkBetweenTheCardsThatARivalTurnsUp()
    {
        using var table = new OpenTable();
        var (host, fade, wasDark, timesDark) = (table.Host, BackgroundFadeManager.Instance, false, 0);
        host.Stepped += () =>
        {
            // Counts the changes from light to dark, not the dark frames: dark, dark, light, dark
            // would give 2. Three discarded cards must give 1.
            timesDark += fade.Fading && !wasDark ? 1 : 0;
            wasDark = fade.Fading;
        };
        Sitting.Messages.Enabled = true;
        Sitting.Messages.DisplayDiscardCards(Sitting.Id(1), [V_Pinot, V_Malvasia, S_Broker], [90, 91, 92]);
        host.Until(() => Sitting.Messages.Idle).Run(1);
        Assert.Equal((1, false), (timesDark, fade.Fading));
    }

    /// <summary>At that speed a sheet and its veil would stand for some frames, and the whole window would flash several times a second.</summary>
    [Fact]
    public void WhoPressesFasterSeesNothingFlash()
    {
        using var table = new OpenTable(expansion: true);
        var (messages, host, rival) = (Sitting.Messages, table.Host, OpenTable.Game.PlayerGuidsSorted.First(id => id != OpenTable.Me.Id));
        // The displays work on this stored copy, so the vine is planted there for the harvest to
        // find, and the result is read from it at the end.
        var stored = Sitting.Root.storedData.Players[rival];
        stored.FieldsVine[0].Add(V_Pinot);
        Sitting.Root.FastForwardAnimations();
        var sign = host.Stage.Root.Find("FullCurtain")!;
        // Checked after every step of the host, so one frame with a veil, the chart or the curtain
        // is enough to fail, and the message names the command that was running.
        host.Stepped += () => Assert.False(BackgroundFadeManager.Instance.Fading || WakeUpController.Instance.Chart.Shown || sign.ActiveInTree,
            $"{messages.Running} flashes up");

        messages.Enabled = true;
        messages.DisplayWakeUpChartPlacement(rival, 3);
        messages.DisplayPlayedVisitor(rival, S_Broker);
        messages.DisplayFieldHarvested(rival, 0);
        messages.DisplayEarnCrushed(rival, CrushedType.Red, 1, 1);
        messages.DisplayMakeWine(rival, [CrushedType.Red], [1], 1, WineType.Red, ignoreCellar: false, supervisor: false);
        messages.DisplayPlaceOrMoveStar(rival, -1, 2);
        messages.DisplayChangeCurrentPlayer(OpenTable.Me.Id);
        host.Until(() => messages.Idle);
        // Skipping what is seen must not skip what is done: the field is harvested, the grape of
        // value 1 was gained and used up, and the wine made from it is there.
        Assert.Equal((true, false, true), (stored.FieldsHarvestedThisYear[0], stored.RedGrapes[1], stored.RedWines[1]));
    }
}
