/*
 * Puts the game's questions to the player at an open table and checks the answers that reach the
 * rules as strings. A test opens an OpenTable, sets coins, grapes or discards on Me, calls a
 * controller's Setup or Show method, presses plates by name and compares table.Answers. Some
 * questions answer on the press itself; others only mark the choice, which arms the sun in the
 * bar, and pressing "Bar/Sun" sends it. Answers pile up in order through a test, so the final
 * comparison also proves that nothing else was sent in between. State must be set before the
 * question is shown, as that decides what is offered.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using Vineyard.Client.Tests.Table;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tests.Table.OpenTable;

namespace Vineyard.Client.Tests.Decisions;

public sealed class ChoiceTests
{
    /// <summary>
    /// The three controllers are read through Instance at each use and not kept, since each test
    /// opens a table of its own.
    /// </summary>
    static ChoiceController Choices => ChoiceController.Instance;
    static VisitorChoiceController Visitor => VisitorChoiceController.Instance;
    static ParentController Parents => ParentController.Instance;

    /// <summary>
    /// A negative amount is a price and carries its own condition: Coins(-5) needs at least 5
    /// coins. For a gain the limit is negative, so Coins(2) needs at least -2 and is legal for
    /// anyone.
    /// </summary>
    static EarnLiraAction Coins(int amount) => new() { Amount = amount, Preconditions = [new MinLiraPrecondition { Amount = -amount }] };
    static DrawAction Draw(CardType deck = CardType.OrderCard) => new() { CardType = deck, Amount = 1 };

    [Fact]
    public void EachListOfStepsOpensItsQuestionAndIsAnsweredInTheFormThatTheRulesExpect()
    {
        using var table = new OpenTable(expansion: true);
        // Both steps are shared by several rows. The question depends on the types, the signs and
        // the order of the steps: selling grapes before fields opens "SellOrBuy", the other way
        // round the plain "List". The last column is the form of the answer, "yes" for a yes-or-no
        // question and an index for a choice.
        var (point, grape) = (new EarnScoreAction { Amount = 1 }, new EarnCrushedAction { Value = 1 });
        (List<QLNActionBase> Steps, string Question, string Answer)[] rows =
        [
            ([new SellGrapesAction(), new BuySellFieldsAction()],                  "SellOrBuy",        "0"),
            ([new BuySellFieldsAction(), new SellGrapesAction()],                  "List",             "0"),
            ([new UprootAction { Amount = 1 }, new HarvestAction()],               "Yoke",             "0"),
            ([new BuildStructureAction(), Coins(2)],                               "BuildOrTour",      "0"),
            ([grape, grape],                                                       "TradeGrape",       "yes"),
            ([Coins(1), Draw(CardType.StructureCard)],                             "LiraOrStructure",  "0"),
            ([Draw(), new AgeOneWineAction()],                                     "WhatToDoFirst",    "0"),
            ([Draw(), new AgeSpecificWinesAction()],                               "WhatToDoFirst",    "0"),
            ([new PlaceOrMoveStarAction(), new TradeOneForOneAction()],            "WhatToDoFirst",    "0"),
            ([new PlaceOrMoveStarAction(), new FillOrderAction()],                 "WhatToDoFirst",    "0"),
            ([new PlaceOrMoveStarAction(), new MakeWineAction()],                  "WhatToDoFirst",    "0"),
            ([new MakeWineAction(), new MakeWineAction()],                         "BlushOrSparkling", "0"),
            ([Draw(), new OracleAction()],                                         "Oracle",           "yes"),
            ([new DiscardAction(), Coins(-1), point, new DiscardCrushedAction()],  "Trade",            "0"),
            ([Draw(), Coins(3), point, grape],                                        "Trade",            "0"),
            ([Draw(), Coins(3), point, new DiscardCrushedAction()],                "List",             "0"),
            ([.. CardOrder.Kinds.Select(Draw)],                                    "DrawAnyCard",      "0"),
        ];
        foreach (var (steps, question, answer) in rows)
        {
            // The promise is dropped on purpose, since the answer is read from the table's record.
            _ = Choices.ShowChoice(steps, 1);
            Assert.Equal(question, Choices.OpenQuestion);
            table.Press("Choice/Answer 0").Host.Click(table.Host.Place("Choice/Answer 0"));     // a double click answers once
            Assert.Equal([answer], table.Answers);
            // The record outlasts the question, so it is emptied before the next row expects a
            // single answer.
            table.Answers.Clear();
        }
    }

    [Theory]
    [InlineData("Harvest/Field0")]
    [InlineData("Option 0")]
    [InlineData("Buttons/Firenze")]
    public void ADoubleClickChoosesOrLetsGoAsOneClickDoes(string thing)
    {
        // The coins, the star and the planted field give each of the three questions something
        // that can be chosen.
        using var table = new OpenTable(expansion: true);
        (Me.Lira, Me.Stars, Me.FieldsVine[0]) = (4, 1, [V_Pinot]);
        if (thing.StartsWith("Harvest", StringComparison.Ordinal))
            HarvestInteraction.Instance.Setup();
        else if (thing == "Option 0")
            _ = Visitor.Setup(S_Contractor, OptionsOf(S_Contractor), 1);
        else
            InfluenceMapManager.Instance.DoPlaceOrMoveStarInteraction(Me.Id);

        // Each round is one double click and must change the mark once: on, off, on. If its second
        // click counted separately, every round would end as it began.
        foreach (var chosen in (bool[])[true, false, true])
        {
            table.Press(thing).Host.Run(0.1).Click(thing);
            Assert.Equal(chosen, Armed);
        }
        // After 0.3 the click no longer belongs to the one before, so it lets go of what the last
        // round chose. The 0.1 in the loop is still within a double click.
        table.Host.Run(0.3).Click(thing);       // a click of its own
        Assert.False(Armed);
    }

    /// <summary>What is given in a trade and what is gained for it, or two offers, are asked in the same places. Quick panels stand at once.</summary>
    [Theory]
    [InlineData("Choice/Answer 0", "0")]
    [InlineData("Offer/Answer 0", "yes")]
    public void ADoubleClickDoesNotAnswerTheNextQuestionToo(string plate, string answer)
    {
        using var table = new OpenTable();
        // With quick panels the second question is in place at once, so its plate is already under
        // the pointer when the late click comes.
        OptionsManager.Instance.ToggleQuality(true);
        Ask();
        table.Press(plate);
        // The answered decision is taken back before the same question is put again, so the second
        // one starts afresh.
        Sitting.Messages.Pose(null);
        Ask();
        // The click goes to where the pointer rests and not to a plate by name, as the second half
        // of a double click would. At 0.1 it must be swallowed; half a second later the same click
        // answers.
        table.Host.Run(0.1).Click(table.Host.Stage.Input.Pointer);
        Assert.Equal([answer], table.Answers);
        table.Host.Run(0.5).Click(table.Host.Stage.Input.Pointer);
        Assert.Equal([answer, answer], table.Answers);

        // The expected answer picks the question: "yes" opens a visitor's offer, anything else a
        // trade.
        void Ask() => _ = answer == "yes" ? Visitor.Setup(S_Swindler, new OptionalAction { Action = Coins(1) }) : Choices.ShowTradeChoice(buy: false);
    }

    [Fact]
    public void AListAnswersItsOnlyLegalStepByItselfAndKeepsTheOrderOfTwoPicks()
    {
        using var table = new OpenTable();
        // Coins(-99) cannot be paid, so drawing is the only legal step. The promise is resolved at
        // once, no question opens, and the answer "1" is the index in the full list, not among the
        // legal steps.
        Assert.True(Choices.ShowChoice([Coins(-99), Draw()], 1).IsResolved);
        Assert.Null(Choices.OpenQuestion);

        // The price is one coin more than Me has, whatever that is, hence "Coins missing: 1". Two
        // picks are asked for, and pressing 2 before 0 must give "[2, 0]" and not a sorted list.
        _ = Choices.ShowChoice([Draw(), Coins(-Me.Lira - 1), Coins(2)], 2);
        table.Press("Choice/Answer 2");
        Assert.False(table.Offers("Choice/Answer 2") || table.Offers("Choice/Answer 1"));
        Assert.Contains("Coins missing: 1", table.Said("Choice/Answer 1"), StringComparison.Ordinal);
        table.Press("Choice/Answer 0");
        Assert.Equal(["1", "[2, 0]"], table.Answers);

        table.Press();
        // With no coins neither step is legal. Then nothing is answered automatically: the list
        // stays open and the count of answers stays at 2.
        Me.Lira = 0;
        _ = Choices.ShowChoice([Coins(-1), Coins(-2)], 1);
        Assert.False(table.Press().Offers("Choice/Answer 0") || table.Offers("Choice/Answer 1"));
        Assert.Equal(("List", 2), (Choices.OpenQuestion, table.Answers.Count));
    }

    [Fact]
    public void WhoeverWouldPayForNothingIsToldAndMayDoItAllTheSame()
    {
        // Both grape places of value 1 are taken and the income is at its maximum, so the last
        // step and the Negotiator's first option would bring nothing. Each is explained by a note
        // but still accepted, which the answers "3" and "0" prove.
        using var table = new OpenTable();
        (Me.RedGrapes[1], Me.WhiteGrapes[1], Me.ResidualPayment) = (true, true, Player.MaxResidualPayment);
        _ = Choices.ShowChoice([Draw(), Coins(3), new EarnScoreAction { Amount = 1 }, new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Any }], 1);
        table.Press();
        Assert.Contains("No place for a grape", table.Said("Choice/Answer 3"), StringComparison.Ordinal);
        table.Press("Choice/Answer 3");

        _ = Visitor.Setup(S_Negotiator, OptionsOf(S_Negotiator), 1);
        table.Press();
        Assert.Contains("Your income cannot rise any more", table.Said("Option 0"), StringComparison.Ordinal);
        table.Press("Option 0", "Bar/Sun");
        Assert.Equal(["3", "0"], table.Answers);
    }

    [Fact]
    public void WorkersAreAnsweredByTheirKindAndThoseOwnedAreNotOffered()
    {
        using var table = new OpenTable(expansion: true);
        // The answer is the number of the worker's kind and not its place in the list, so the
        // expected values come from the game's own special types.
        var (first, second) = ((int)OpenTable.Game.SpecialWorkerTypes[0], (int)OpenTable.Game.SpecialWorkerTypes[1]);
        List<QLNActionBase> asked = [.. Enumerable.Repeat(new ChooseWorkerTypeAction(), 3)];
        // The preselected 1 stands for the first special type, as the first answer shows. It
        // serves for one question only: the second ShowChoice waits for a press.
        Choices.PreSelectedWorkerTypeIndex = 1;
        _ = Choices.ShowChoice(asked, 1);
        // Owning the first special worker takes its plate out of the next question.
        Me.SpecialWorkers[0] = true;
        _ = Choices.ShowChoice(asked, 1);
        Assert.False(table.Press().Offers($"Choice/Answer {first}"));
        table.Press($"Choice/Answer {second}");
        Assert.Equal([$"{first}", $"{second}"], table.Answers);
    }

    [Fact]
    public void AVisitorsOptionIsMarkedThenConfirmedAndARefreshTakesItAway()
    {
        using var table = new OpenTable();
        // Option 0 of the Broker costs 9 coins, so 4 leave 5 missing. Option 1 is then the only
        // one that can be chosen, and a second press on it does not let it go: the sun still
        // answers "1".
        Me.Lira = 4;
        _ = Visitor.Setup(S_Broker, OptionsOf(S_Broker), 1);
        Assert.False(table.Press().Offers("Option 0") || Armed);
        Assert.Contains("Coins missing: 5", table.Said("Option 0"), StringComparison.Ordinal);
        table.Press("Option 1", "Option 1", "Bar/Sun");

        _ = Visitor.Setup(S_Contractor, OptionsOf(S_Contractor), 1);
        table.Press("Option 0").Press("Option 0");        // one of three is let go again
        Assert.False(Armed);

        _ = Visitor.Setup(S_Surveyor, OptionsOf(S_Surveyor), 1);
        table.Press("Option 0");
        Assert.Contains("You would gain 6", table.Said("Option 0"), StringComparison.Ordinal);
        // The refresh comes while an option is marked. The mark, the option and the panel must all
        // be gone, and no answer may have been sent.
        table.Hold().Press();
        Assert.False(Armed || table.Offers("Option 0") || SelectCardController.Instance.Shown);

        // Me still has 4 coins, so the price of 5 rules out accepting. Refusing stays possible and
        // answers "no".
        _ = Visitor.Setup(S_Swindler, new OptionalAction { Action = Coins(-5) });
        Assert.False(table.Press().Offers("Offer/Answer 0"));
        table.Press("Offer/Answer 1");
        Assert.Equal(["1", "no"], table.Answers);
    }

    /// <summary>The test host fails on a term or a picture that is missing.</summary>
    [Fact]
    public void EveryChoiceAndOfferOfEveryCardAndPlaceCanBeTold()
    {
        using var table = new OpenTable(expansion: true);
        var game = OpenTable.Game;
        // The step to start from is the visitor's action, else the structure's action with a
        // worker, else the step that its trigger adds when it is placed. A card with none of these
        // gives null, and Walk returns at once.
        foreach (var card in game.AllCards)
            Walk(card.SpecificCardType, (card as korvo.Logic.QLN.VisitorCard)?.Action ?? (card as StructureCard)?.ActionWithWorker
                ?? ((card as StructureCard)?.ActionWhenPlaced as AddTriggerAction)?.ActionToAdd);
        foreach (var step in game.ActionSpaces.SelectMany(space => space.FieldActions ?? []))
            Walk(NONE, step);
        // Twelve spaces in one question give the longest list here, and each is marked in turn so
        // that its text is built as well.
        Look(Visitor.Setup(W_Manager, [.. game.ActionSpaces.Take(12).Select(space => space.ExtraWorkerFieldAction)], 1));
        for (var place = 0; place < 12; place++)
            Visitor.SelectChoice(place);
        table.Press("G_GiveATour/Answer 1", "Bar/Sun");
        Assert.Equal("1", table.Answers[^1]);

        // Goes depth first through a step, what follows it and what can be chosen from it, and
        // shows each question met on the way. One step can open several: an optional step with
        // choices is shown first as an offer and then as a list.
        void Walk(SpecificCardType card, QLNActionBase? step)
        {
            if (step == null)
                return;
            var choices = (step as SelectActionAction)?.ActionsToSelectFrom ?? [];
            if (step.Optional)
                Look(Visitor.Setup(card, step));
            if (step is RewardForOpponentActionStart offer)
                Look(Visitor.Setup(card, offer.OpponentAction!));
            // Visitors, which come up to W_GuestSpeaker in the enum, ask on their own panel; later
            // cards ask through the farmer's choice.
            if (choices.Count > 0)
                Look(card <= W_GuestSpeaker ? Visitor.Setup(card, choices, 1) : Choices.ShowFarmerChoice(choices));
            foreach (var next in step.FollowUpActions.Concat(choices))
                Walk(card, next);
        }

        void Look(Promise shown)
        {
            // Frames of length 1 bring the opening to its end in few steps. Texts are judged only
            // after that, when the panel stands complete.
            while (!shown.IsFulfilled)
                table.Host.Step(frameTime: 1);
            Assert.DoesNotContain(SelectCardController.Instance.Room.AllBelow<Text>(), text => text.IsCut);
        }
    }

    [Fact]
    public void AnOfferToOthersNamesTheRivalWhoPlayedTheCard()
    {
        using var table = new OpenTable();
        var game = OpenTable.Game;
        // The rival is the gifting player during an opponent's action and otherwise the player who
        // placed the worker. Each time the other field holds Me, so reading the wrong one would
        // fail for every rival. When the player is Me, no rival may be named.
        foreach (var player in game.Players.Values)
        {
            (game.InOpponentAction, game.GiftingPlayer, game.WorkerplacementPlayer) = (true, player.Id, Me.Id);
            Assert.Equal(player != Me, IsNamed(W_GuestSpeaker));
            (game.InOpponentAction, game.GiftingPlayer, game.WorkerplacementPlayer) = (false, Me.Id, player.Id);
            Assert.Equal(player != Me, IsNamed(S_Banker));
        }

        bool IsNamed(SpecificCardType card)
        {
            var shown = Visitor.Setup(card, Coins(1));
            while (!shown.IsFulfilled)
                table.Host.Step(frameTime: 1);
            // Looks for the term and not its wording, so the check does not depend on the
            // language.
            return SelectCardController.Instance.Room.AllBelow<Text>().Any(text => text.Words.TermName == "BonusActionFromRival");
        }
    }

    [Fact]
    public void PilesAreNumberedWithoutTheEmptyOnesAndAnsweredSorted()
    {
        using var table = new OpenTable();
        OpenTable.Game.SummerVisitorDiscard.Add(S_Patron);
        OpenTable.Game.OrderDiscard.Add(O_6B_3S_1R);
        OpenTable.Game.WinterVisitorDiscard.Add(W_Judge);
        // Kinds runs V, S, O, W, so [1..4] asks for the three piles that have just been given a
        // card. At most two may be taken.
        _ = Visitor.Setup(W_Innkeeper, [.. CardOrder.Kinds[1..4].Select(kind => new TakeFromDiscardAction { CardType = kind })], 2);
        // Three marks are one too many, which disarms the sun. Letting go of the middle one leaves
        // 2 and 0, pressed in that order but answered sorted as "[0, 2]".
        table.Press("Offer/Card 2", "Offer/Card 1", "Offer/Card 0");
        Assert.NotEmpty(table.Host.FindAll("Offer/Card 0/S_Patron"));
        Assert.False(Armed);
        table.Press("Offer/Card 1", "Bar/Sun");
        Assert.Equal(["[0, 2]"], table.Answers);
    }

    [Fact]
    public void OnlyTheRivalsThatAreAllowedCanBeChosen()
    {
        using var table = new OpenTable("pccc");
        var seats = OpenTable.Game.PlayerGuidsSorted;
        // The seat numbers come from the sorted player ids, so the test looks up where Me sits
        // instead of assuming a seat.
        var (own, others) = (seats.IndexOf(Me.Id), Enumerable.Range(0, 4).Where(seat => seats[seat] != Me.Id).ToList());
        // Me is on the list of allowed players and still must not be offered. The rival at
        // others[1] is not on it, so that seat is dead too.
        Visitor.SelectOpponentsSetup(Me.Id, 2, WorkerType.Innkeeper, [Me.Id, seats[others[0]], seats[others[2]]]);
        Assert.False(table.Press().Offers($"Seat {own}") || table.Offers($"Seat {others[1]}") || Armed);
        // Two is the upper limit: a single rival is enough to confirm. The answer is the seat
        // number in brackets, even for one.
        table.Press($"Seat {others[2]}", "Bar/Sun");
        Assert.Equal([$"[{others[2]}]"], table.Answers);
    }

    [Fact]
    public void AWeddingTellsWhatItsGuestsCostAndBring()
    {
        using var table = new OpenTable("pccc");
        var game = OpenTable.Game;
        Me.Lira = 5;
        game.RoundDescription.ActionToComplete = new WeddingPartyAction { MaxAmount = 2 };
        // The posed command names the wedding card and must be open before the setup, so that the
        // deal can be worked out for it. The null puts no limit on which rivals may come.
        Sitting.Messages.Pose(new InteractionSelectOpponentsCommand(Me.Id, 2, S_WeddingParty, WorkerType.Normal, null));
        Visitor.SelectOpponentsSetup(Me.Id, 2, WorkerType.Normal, null);
        var guests = Enumerable.Range(0, 4).Where(seat => game.PlayerGuidsSorted[seat] != Me.Id).Select(seat => $"Seat {seat}").ToArray();
        // Two guests make 4 coins and 2 points, so each costs 2 coins and brings 1 point. Only the
        // end of the text is compared, as other words may stand before the deal.
        Assert.EndsWith("You give 4 Coins You gain 2 Points", table.Press(guests[..2]).Said("Offer/Deal"), StringComparison.Ordinal);
    }

    [Fact]
    public void RivalsAreChosenOnTheirPanelsAndAnsweredInThatOrder()
    {
        using var table = new OpenTable("pccc");
        var panels = PlayerInfoController.Instance;
        panels.ShowPlayerSelection(Me.Id, 2);
        // As with the piles, a third mark disarms the sun and pressing a marked seat lets it go.
        // Here the order of pressing is kept: 3, 2, 1 without the 2 gives "[3, 1]".
        table.Press("Players/Seat3", "Players/Seat2", "Players/Seat1");
        Assert.False(Armed);
        table.Press("Players/Seat2", "Bar/Sun");
        panels.DoSelectPlayerCount();
        Assert.Equal(["[3, 1]", "2"], table.Answers);
        Assert.Equal(Sitting.Id(1), panels.GetPlayerInfoFromIndex(0).PlayerId);
    }

    [Fact]
    public void QuestionsThatNoUsualGameAsksCanBeAnswered()
    {
        using var table = new OpenTable(expansion: true);
        Me.CardsToDraft = [T_Cafe, T_Dock, T_Inn];
        _ = Visitor.SetupDraft();
        // One card is drafted, so pressing Card 2 replaces Card 0 and the answer is "2".
        table.Press("Offer/Card 0", "Offer/Card 2", "Bar/Sun");
        _ = Choices.ShowNumberOfOpponentsChoice(3);
        table.Press("Choice/Answer 3");
        _ = Choices.ShowWinterOverSummerChoice();
        table.Press("Choice/Answer 0");
        _ = Choices.ShowChoice(new OptionalAction { Action = Coins(2) });
        Assert.Contains("Gain 2 coins?", table.Press().Said("Choice/Head"), StringComparison.Ordinal);
        table.Press("Choice/Answer 1");
        (Me.Lira, Me.Buildings[(int)StructureType.Cottage], Me.Buildings[(int)StructureType.Windmill]) = (2, false, false);
        // 2 coins and a discount of 2 cover a price of up to 4. The Cottage can be had for that,
        // the Windmill cannot.
        BuildController.Setup(discount: 2);
        Assert.False(table.Press().Offers("Build/Windmill"));
        table.Press("Build/Cottage");
        OpenTable.Game.GamePhase = GamePhase.StartPhase;      // only then does the sun stand on the parlour's counter
        // The papa becomes selectable only after both parents have been shown, hence the Then. The
        // switch turns to the second one, index 1, which the sun confirms as "1".
        _ = Parents.ShowParents([ParentCardType.M_Orvita, ParentCardType.M_Fennic], [ParentCardType.P_Sorvin, ParentCardType.P_Brosk])
            .Then(() => Parents.SelectParent(mama: false));
        table.Press().Press("Papa/Switch", "Bar/Sun");
        Assert.Equal(["2", "3", "yes", "no", "4", "1"], table.Answers);
    }

    [Theory]
    [InlineData("Gift 0", "0")]
    [InlineData("Gift 1", "1")]
    public void ThePapasGiftsAreDeadUntilHeIsThereAndStayThroughTheStart(string gift, string answer)
    {
        // The table stops as soon as the game asks its first question, so the start is still under
        // way and the parents can be shown again under the test's control.
        using var table = new OpenTable(until: () => Sitting.Asked);
        Parents.Clear();
        var shown = Parents.ShowParents(Me.MamaCard, Me.PapaCard).Then(Parents.EnableButtons);
        // This is a moment in the middle of the showing. Neither the plates nor a direct call to
        // ChooseLira may choose a gift yet.
        table.Host.Run(2.5 * Times.D);
        Parents.ChooseLira();
        Assert.False(table.Offers(gift) || Armed);
        // The key that shows and hides one's own parents is struck during the start and must not
        // take the gifts away: the press that follows still has to find them.
        table.Host.Until(() => shown.IsResolved).Type(Key.P);
        table.Press(gift, "Bar/Sun");
        Assert.Equal([answer], table.Answers);
    }

    [Fact]
    public void ParentsAreSwitchedBackAndForth()
    {
        using var table = new OpenTable(expansion: true, until: () => Sitting.Asked && Sitting.Messages.OpenDecision is InteractionSelectBothParentsCommand);
        // Mama is switched twice, 0 to 1 and back to 0, and papa once, which gives "[0, 1]". If
        // the quick extra click counted, mama would end at 1.
        table.Press("Mama/Switch", "Papa/Switch").Press("Mama/Switch").Host.Run(0.1).Click(table.Host.Stage.Input.Pointer);      // a double click is one
        Assert.Equal(Term(Me.PapasToSelect[1].ToString()).ToString(), table.Said("Papa/Ribbon"));
        table.Press("Bar/Sun");
        Assert.Equal(["[0, 1]"], table.Answers);
    }

    [Fact]
    public void TheOwnParentsShowTheGiftTakenAndNeverLeaveTheirCurtainBehind()
    {
        using var table = new OpenTable();
        // The key, the button and the direct call are three ways to close the same view. Each
        // round opens it anew, so a curtain left by one would also disturb the next.
        foreach (var close in new Action[] { () => table.Host.Type(Key.Escape), () => table.Press("Parents/Close"), Parents.Clear })
        {
            table.Host.Type(Key.P).Run(2);
            // Gift 1 is the coins, so the flag on Me tells which of the two must carry the mark.
            Assert.Equal(Mark.Chosen, table.Host.FindAll(Me.TookLiraOnPapa ? "Gift 1" : "Gift 0").Single().Get<Choosable>()!.Mark);
            close();
            table.Host.Run(2);
            Assert.False(Parents.Shown || Sitting.Root.Curtain.Object.ActiveInTree);
        }
    }
}
