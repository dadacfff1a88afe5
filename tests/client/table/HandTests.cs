/*
 * Checks how cards lie in the hand, travel to and from it, and are chosen for an answer. Most
 * tests pose a hand with OpenTable.Hold, start a card movement or a selection, and run the host
 * for a share of Times.D or until the returned promise is resolved. They then compare the shown
 * cards, their HandIndex, or the answers that the table recorded as text. The order on screen is
 * sorted and differs from the order in the game's hand, and answers and discards speak of places
 * in the latter.
 */
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Decisions;
using Vineyard.Client.Look;
using Vineyard.Client.Play;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Session;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tests.Table.OpenTable;

namespace Vineyard.Client.Tests.Table;

public sealed class HandTests
{
    static HandCardController Hand => HandCardController.Instance;
    static SelectCardController Screen => SelectCardController.Instance;
    /// <summary>
    /// Evaluated at each use, so it gives the cards as they are at that moment, from left to right.
    /// </summary>
    static IEnumerable<SpecificCardType> Shown => Hand.Cards.Select(card => card.SpecificType);

    /// <summary>
    /// Ten cards still have scale 0.7 and eleven drop to 0.6. The last of 11 cards lies at 278.4
    /// and the last of 25 at 330, so more than twice the cards take little more width.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 0, 0, 0.7)]
    [InlineData(0, 4, -200, -1.5, 2.5, 0.7)]
    [InlineData(2, 4, 67.5, 0, 0, 0.7)]
    [InlineData(9, 10, 278, -24, -10, 0.7)]
    [InlineData(10, 11, 278.4, -37.5, -12.5, 0.6)]
    [InlineData(24, 25, 330, -37.5, -12.5, 0.6)]
    public void TheFanClosesUpAndStaysInSight(int position, int count, float x, float y, float angle, float scale)
    {
        var (place, turn) = Fan.Of(new float[count])[position];
        // One tolerance serves position, angle and scale alike.
        Assert.Equal([x, y, angle, scale], [place.X, place.Y, turn, Fan.Scale(count)], (a, b) => Math.Abs(a - b) < 0.05);
    }

    /// <summary>The game is ahead of what is shown: the card that the next display brings is in its hand already.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverLooksOnSeesADrawnCardOnce(bool behindAWorkerWhoCameHome)
    {
        using var sitting = new Sitting().Start("pc").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // With no local player left, this screen merely looks on, and the hand shown is that of
        // the current player.
        GameHolder.Current.LocalPlayers.Clear();
        var rival = Sitting.Live.Players[Sitting.Id(1)];
        // The card enters the game's hand before its draw is displayed, which is the lead that the
        // summary speaks of.
        rival.CardHand.Add(V_Pinot);
        Sitting.Messages.DisplayChangeCurrentPlayer(rival.Id);
        // The worker's return is displayed first in this case, so another display runs while the
        // game already holds the card.
        if (behindAWorkerWhoCameHome)
            Sitting.Messages.DisplayRetrieveWorker(rival.Id, ActionSpaceType.S_GiveATour, 0, false);
        Sitting.Messages.DisplayDrawCards(rival.Id, CardType.VineCard, 1, [V_Pinot]);
        sitting.Host.Until(() => Sitting.Messages.Idle);
        // Both sides are sorted, so the check is for a missing or doubled card and not for its
        // position.
        Assert.Equal(rival.CardHand.Order(), Shown.Order());
    }

    [Fact]
    public void ACardIsShownLargeWhenThePointerComesToItButNotWhenItComesToThePointer()
    {
        using var table = new OpenTable().Hold(V_Merlot);
        // The place is noted while the card is there. The hand is then emptied, the pointer laid
        // on the bare spot, and the card brought back beneath it.
        var place = Hand.Cards[0].Object.Centre;
        table.Hold().Host.Point(place).Run(0.5);
        table.Hold(V_Merlot).Host.Run(1);
        Assert.Empty(CardZoom.Instance.Object.Children);
        // A movement of one unit in each direction is enough to count as the pointer coming to the
        // card.
        table.Host.Point(place + Vector2.One).Run(0.2);
        Assert.NotEmpty(CardZoom.Instance.Object.Children);
    }

    [Fact]
    public void CardsAreSortedAndKnowTheirPlacesThroughDrawsAndDiscards()
    {
        using var table = new OpenTable(expansion: true).Hold(T_Dock, W_Judge, V_Merlot, O_6B_3S_1R, V_Pinot, S_Broker, V_Merlot);
        Assert.Equal([V_Pinot, V_Merlot, V_Merlot, S_Broker, O_6B_3S_1R, W_Judge, T_Dock], Shown);
        // HandIndex is the place in the hand as it was dealt: V_Pinot is shown first but was held
        // fifth, so it has 4.
        Assert.Equal([4, 2, 6, 5, 3, 1, 0], Hand.Cards.Select(card => card.HandIndex));

        var drawn = CardDisplays.Draw(Me.Id, [S_Banker, V_Sangiovese]);
        table.Host.Run(1.5 * Times.D);
        // Seven cards were held and two are drawn; at this moment one has arrived, so cards land
        // one after the other.
        Assert.Equal((8, false), (Hand.Cards.Count, drawn.IsFulfilled));
        table.Host.Until(() => drawn.IsResolved);

        // A whole hand goes from the front, so the places that are reported have closed up.
        var gone = CardDisplays.Discard(Me.Id, [T_Dock, W_Judge, V_Pinot, V_Chardonnay], [0, 0, -1, 7]);
        // Nine cards are held. Place 0 is taken twice, which removes T_Dock and then W_Judge, as
        // that has moved up. Place -1 and place 7 of the seven that remain remove nothing, so
        // V_Pinot stays.
        table.Host.Until(() => gone.IsResolved);
        Hand.ClearHidden();
        Assert.Equal([V_Sangiovese, V_Pinot, V_Merlot, V_Merlot, S_Banker, S_Broker, O_6B_3S_1R], Shown);
        // The places have closed up by two: V_Pinot was at 4 and is now at 2.
        Assert.Equal([6, 2, 0, 4, 5, 3, 1], Hand.Cards.Select(card => card.HandIndex));
        // Each card must begin no more than 3 units before the end of its left neighbour's name.
        Assert.All(Hand.Cards.Zip(Hand.Cards.Skip(1)), pair => Assert.True(
            pair.Second.Object.AnchoredPosition.X - pair.First.Object.AnchoredPosition.X > pair.First.NameEnd - 3, $"{pair.Second} hides the name of {pair.First}"));
    }

    [Theory]
    [InlineData("ppc", true)]
    [InlineData("pcc", false)]
    public void WhoSharesAScreenShowsTheBacksOfTheirCardsWhileAComputerMoves(string seats, bool hides)
    {
        using var table = new OpenTable(seats).Hold(V_Merlot, W_Judge);
        _ = GameRoads.Screen!.Pose(new InteractionPlaceWorkerCommand(Sitting.Id(2), false, NONE), SeatKind.Computer, NONE);
        // This card arrives during the computer's move and must be turned the same way as the two
        // already held, hence the count of 3.
        _ = CardDisplays.Draw(Me.Id, [S_Banker]);
        table.Host.Run(1);
        Assert.Equal(3, Hand.Cards.Count(card => card.Hidden == hides));
        // A question to a person shows the faces again, whichever way they lay before.
        _ = GameRoads.Screen.Pose(new InteractionPlaceWorkerCommand(Me.Id, false, NONE), SeatKind.Person, NONE);
        Assert.DoesNotContain(Hand.Cards, card => card.Hidden);
    }

    [Fact]
    public void WhatTheCaravanTurnsUpLeavesNoHand()
    {
        using var table = new OpenTable().Hold(W_Caravan, V_Pinot);
        // Place 2 lies past the end of a hand of two, so the V_Pinot that is held must stay
        // although the discarded card is of the same kind.
        var turned = CardDisplays.Discard(Me.Id, [V_Pinot], [2]);
        table.Host.Until(() => turned.IsResolved);
        Assert.Equal([V_Pinot, W_Caravan], Shown);
    }

    [Fact]
    public void ARivalsVisitorIsShownWhenHePlaysItAndNotAgainAsItLeavesHisHand()
    {
        using var table = new OpenTable();
        var rival = OpenTable.Game.Players[OpenTable.Game.PlayerGuidsSorted.First(id => id != Me.Id)];
        rival.CardHand = [S_Broker, S_Broker];
        // Empties the person's own hand and refreshes the display, which comes after the rival's
        // new hand has been set.
        table.Hold();
        var (seen, times) = (false, 0);
        // Counts the steps at which a card appears where there was none, so a card that stays for
        // many steps counts once.
        table.Host.Stepped += () =>
        {
            if (Screen.Card != null && !seen)
                times++;
            seen = Screen.Card != null;
        };
        // The counts run on from case to case. Playing S_Broker shows it once, the discard that
        // follows the play adds nothing, and discarding the other copy shows a card again.
        foreach (var (show, expected) in ((Func<Promise>, int)[])
            [(() => CardDisplays.Play(rival.Id, S_Broker), 1), (() => Discard(1), 1), (() => Discard(0), 2)])
        {
            var shown = show();
            table.Host.Until(() => shown.IsResolved).Run(2);
            Assert.Equal(expected, times);
        }

        Promise Discard(int index) => CardDisplays.Discard(rival.Id, [S_Broker], [index]);
    }

    [Fact]
    public void EveryCardOfAHugeHandCanBePointedAt()
    {
        SpecificCardType[] kinds = [V_Pinot, S_Broker, O_6B_3S_1R, W_Judge];
        // Ten cards of each of four kinds make the 40 expected below.
        using var table = new OpenTable().Hold([.. kinds.SelectMany(card => Enumerable.Repeat(card, 10))]);
        table.Host.Run(1);
        Assert.Equal(40, Hand.Cards.Count(card => table.Host.Reach(card.Object) != null));
    }

    [Fact]
    public void ADrawnCardIsHeldFaceDownUntilTheRulesShowIt()
    {
        using var table = new OpenTable();
        // The card lies among the new cards and not in the hand, so it appears as one unseen card
        // until DrawCard names it.
        Me.NewCards[CardType.OrderCard] = [O_6B_3S_1R];
        table.Hold(V_Pinot);
        Assert.Equal([V_Pinot], Shown);
        Assert.Single(table.Host.FindAll("Hand/Unseen"));
        _ = Hand.DrawCard(O_6B_3S_1R);
        Assert.Empty(table.Host.FindAll("Hand/Unseen"));
    }

    [Fact]
    public void AStolenCardLeavesTheHandWhenItIsShown()
    {
        using var table = new OpenTable().Hold(W_Judge, S_Broker, V_Pinot);
        // The 1 is the place of S_Broker in the hand as it was held.
        var stolen = CardDisplays.Steal(OpenTable.Game.PlayerGuidsSorted[1], Me.Id, S_Broker, 1);
        table.Host.Run(1.5 * Times.D);
        // In the middle of the movement the card has left the hand and is on the card screen; it
        // must not be in both.
        Assert.Equal([V_Pinot, W_Judge], Shown);
        Assert.Equal(S_Broker, Screen.Card?.SpecificType);
        table.Host.Until(() => stolen.IsResolved).Run(2);
        Assert.Equal((2, false), (Hand.Cards.Count, Screen.Shown));
    }

    [Fact]
    public void OnlyAVisitorThatCanBePlayedIsAnsweredAndTheOthersSayWhyNot()
    {
        using var table = new OpenTable();
        // S_Stonemason lacks 5 coins with these 3, while S_Banker can be played.
        Me.Lira = 3;
        table.Hold(S_Stonemason, W_Judge, S_Banker);
        Hand.ActivateCards(CardType.SummerVisitorCard, Hand.VisitorSelection, 1);
        // The selection opens on a visitor that can be played, so the answer is armed at once.
        // Going back reaches S_Stonemason, which is shown with its reason but cannot be confirmed.
        Assert.True(Armed);
        table.Press("Card area/Previous").Host.Run(1);
        Assert.Equal((S_Stonemason, false), (Screen.Card!.SpecificType, Armed));
        Assert.Contains("Coins missing: 5", WarningController.Instance.Left.Text.Words.ToString(), StringComparison.Ordinal);
        Assert.False(table.Offers("Hand/W_Judge"));
        table.Press("Card area/Next", "Bar/Sun");
        // S_Banker was held third, so its place is 2.
        Assert.Equal(["2"], table.Answers);

        var chosen = 0;
        table.Hold(S_Banker, W_Judge);
        Hand.ActivateCards(CardType.SummerVisitorCard, () => chosen++, 1);
        // With a single visitor to browse, the next one is the same card, and the callback must
        // have run once in all.
        Hand.SelectNext();
        Assert.Equal((1, (1, 1)), (chosen, Hand.Browsing));
    }

    [Fact]
    public void TheHandAnswersByItselfWithOneCardOrWithThoseToDiscard()
    {
        using var table = new OpenTable().Hold(W_Judge, S_Broker, V_Pinot);
        Hand.ActivateCards(CardType.VineCard);
        // A single vine needs no choice, so the button alone answers with its place, 2. Holding
        // the cards again then sets up the second question.
        table.Press("Bar/Sun").Hold(W_Judge, S_Broker, V_Pinot);
        Hand.ActivateCards(CardType.AnyVisitor, Hand.Discard, 2);
        table.Press("Hand/S_Broker");
        // One of two cards is chosen, which is not enough to confirm.
        Assert.False(Armed);
        table.Press("Hand/W_Judge", "Bar/Sun");
        // The list keeps the order of pressing: S_Broker at 1, then W_Judge at 0.
        Assert.Equal(["2", "[1, 0]"], table.Answers);
    }

    [Fact]
    public void TheHistoryPutsADecisionAsideAndGoesWhenThatComesBack()
    {
        using var table = new OpenTable();
        HarvestInteraction.Instance.Setup();
        // An open decision is needed first, as the history has to put it aside rather than close
        // it.
        table.Press().Host.Type(Key.H);
        Assert.True(HistoryController.Instance.Shown && Screen.ViewingBoard);
        table.Press("ViewBoard");
        Assert.Equal((false, true), (HistoryController.Instance.Shown, Screen.Asking));
    }

    [Fact]
    public void TheCardScreenSettlesHoweverItIsInterrupted()
    {
        using var table = new OpenTable();
        var opened = Open();
        // Opening takes between 1.4 and 1.6 movements; a second opening of the same card is then
        // resolved at once.
        Assert.False(Wait(1.4).IsFulfilled);
        Assert.True(Wait(0.2).IsResolved && Open().IsResolved);

        var closed = Screen.Clear(instant: false);
        table.Host.Run(Times.D);
        // Opening during the closing must resolve the closing promise, or whoever waits for it
        // would hang, and the new opening takes its full time.
        opened = Open();
        Assert.True(closed.IsResolved);
        Assert.False(Wait(1.4).IsFulfilled);
        Assert.True(Wait(0.2).IsResolved && Screen.Card != null);

        // The same button puts the card aside, together with the darkened background, and brings
        // both back.
        table.Press("ViewBoard");
        Assert.Equal((false, false, "Back to the card"), (Screen.Shown, BackgroundFadeManager.Instance.Fading, table.Said("ViewBoard")));
        table.Press("ViewBoard");
        Assert.True(Screen.Shown && BackgroundFadeManager.Instance.Fading);

        _ = Screen.Clear(instant: true);
        // With movements of no length, two steps must be enough to resolve the promise.
        ParameterHolder.GUIMovementDuration = 0;
        opened = Open();
        table.Host.Step(2);
        Assert.True(opened.IsResolved);

        static Promise Open() => Screen.Setup(S_Broker, CardType.SummerVisitorCard);

        // Returns whatever promise the variable holds after the wait, so a reopened card has to be
        // assigned to it first.
        Promise Wait(double movements)
        {
            table.Host.Run(movements * Times.D);
            return opened;
        }
    }

    [Fact]
    public void AStructureOnThePlanTakesOneWorkerWhileItIsFreeAndOfUse()
    {
        using var table = new OpenTable(expansion: true);
        Me.StructureCards[3] = (StructureCard)OpenTable.Game.AllCards[(int)T_Cafe];
        // The order matters for the answers: the plain worker is number 0 and the grande is number
        // 1.
        Me.AvailableWorkers = [new() { Owner = Me.Id }, new() { Owner = Me.Id, WorkerType = WorkerType.Grande }];
        PlantController.Instance.TogglePersonalPlan();
        Ask().Press("Plan/T_Cafe");       // no grape
        Me.RedGrapes[2] = true;
        // The grape is there now, but a planner's question does not accept the structure either.
        Ask(planner: true).Press("Plan/T_Cafe");
        // The second press must not send a second answer.
        Ask().Press("Plan/T_Cafe", "Plan/T_Cafe");
        // The right button opens the choice of worker, which yields the answer that begins with 1.
        Ask().Host.Click(table.Host.Place("Plan/T_Cafe"), PointerButton.Right);
        table.Press("WorkerSelector/Grande");
        // No chef is among the available workers, so this gives no answer.
        Ask().Host.Stage.Root.GetBelow<StructureCardController>()!.OnActionClicked(WorkerType.Chef);
        Me.StructureWorkers[3] = Me.AvailableWorkers[0];
        Ask().Press("Plan/T_Cafe").Press();
        // Six questions were put and two answered; the refused ones leave no trace in the list.
        Assert.Equal(["[0, 29, 0]", "[1, 29, 0]"], table.Answers);

        // Every question is posed anew through UpdateData, after a pause in which the one before
        // can settle.
        OpenTable Ask(bool planner = false)
        {
            table.Host.Run(1);
            BoardActionController.Instance.UpdateData(OpenTable.Game, interactable: true, planner, traveler: false);
            return table.Press();
        }
    }

    [Fact]
    public void TheKeysShowAStructureOfThePlanLargeWhereItsOwnLettersCanBeRead()
    {
        using var table = new OpenTable(expansion: true);
        Me.StructureCards[1] = (StructureCard)OpenTable.Game.AllCards[(int)T_Cafe];
        table.Host.Type(Key.Space).Run(1).Type(Key.Down).Type(Key.Down).Type(Key.Left).Run(0.2);
        var (small, large) = (PlantController.Instance.Mat.GetBelow<StructureCardController>()!, CardZoom.Instance.Object.GetBelow<StructureCardController>());
        // The large copy must lie to the right, clear of the letters on the small one.
        Assert.True(large?.Object.Centre.X > small.Object.Centre.X);
        // The font size counts as it appears on screen, after the scaling of the objects above it.
        Assert.All(small.Object.AllBelow<Text>(), text => Assert.True(text.FontSize * text.Object.WorldScale.X >= Lettering.Smallest));
        table.Host.Type(Key.Right).Run(0.2);
        Assert.Empty(CardZoom.Instance.Object.Children);
    }
}
