/*
 * Runs card actions on a small table and checks hands, piles and the question that comes next. A
 * test lays out piles and seats, starts actions with Run, replies with Answer and closes the step
 * with EndTurn, while the Recorder keeps the latest question and what was displayed. Piles are
 * drawn from the end of their list, so the last entry is the top card. Much depends on when cards
 * reach the hand: a person gets drawn cards at the end of the turn, a computer at once. Each test
 * builds its own table, so none depends on another.
 */
using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

public class CardActionTests
{
    static readonly LorvaneOptions[] WithStructures = [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards];

    static DrawAction Draw(CardType type, int amount) => new() { CardType = type, Amount = amount };

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PeopleGetTheirCardsWhenTheTurnEndsAndComputersAtOnce(bool computer)
    {
        var table = new RulesFixture();
        table[0].IsAI = computer;
        // Merlot is last in the list and is drawn first, then Syrah; Pinot remains.
        table.Game.VineDeck = [V_Pinot, V_Syrah, V_Merlot];

        table.Run(0, Draw(CardType.VineCard, 2));
        Assert.Equal(computer ? [V_Merlot, V_Syrah] : [], table[0].CardHand);
        // The cards have left the pile in both cases, even while a person's hand is still empty.
        Assert.Equal([V_Pinot], table.Game.VineDeck);

        table.EndTurn(0);
        Assert.Equal([V_Merlot, V_Syrah], table[0].CardHand);
        // Handing over the cards at the end of the turn must not display the draw a second time.
        Assert.Single(table.Recorder.Displayed("DrawCards"));
    }

    [Fact]
    public void WhoIsPassedWithoutATurnGetsHisWakeUpCardAtOnce()
    {
        var table = new RulesFixture(options: [LorvaneOptions.ExtendedBoard]);
        (table.Game.WakeUpChart[1], table.Game.WakeUpChart[3]) = (Guid.Empty, table[0].Id);
        table[0].CardHand = [.. Enumerable.Repeat(V_Pinot, 7)];
        table[0].AvailableWorkers.RemoveRange(0, 2);

        table.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.Gain1Coin, -1).EndTurn(0).Pass(1).EndTurn(1);

        Assert.Equal(GamePhase.FallPhase, table.Game.GamePhase);
        // The card didn't wait among the new cards for an end of turn that seat 0 no longer gets:
        // the hand went from 7 straight to 8.
        Assert.Empty(table[0].NewCards);
        Assert.Equal(8, table[0].CardHand.Count);
    }

    [Fact]
    public void AnEmptyDeckIsRefilledFromItsDiscardsInTheMiddleOfADraw()
    {
        var table = new RulesFixture();
        table.Game.VineDeck = [V_Pinot];
        // Five equal cards make the result independent of the shuffle. Pinot is drawn, the five
        // become the new pile, two more are drawn and three remain.
        table.Game.VineDiscard = [V_Syrah, V_Syrah, V_Syrah, V_Syrah, V_Syrah];

        table.Run(0, Draw(CardType.VineCard, 3)).EndTurn(0);
        Assert.Equal([V_Pinot, V_Syrah, V_Syrah], table[0].CardHand);
        Assert.Equal(3, table.Game.VineDeck.Count);
        Assert.Empty(table.Game.VineDiscard);
    }

    [Fact]
    public void AComputersCopyForgetsWhatItShuffles()
    {
        var table = new RulesFixture();
        table.Game.Copy = true;
        table.Game.OrderDeck = [];
        table.Game.OrderDiscard = [O_5R_2S_1R, O_6B_3S_1R];

        table.Run(0, new ShuffleDiscardAction { CardType = CardType.OrderCard });
        // The number of cards is kept but their names are gone, so whoever calculates on the copy
        // can't read the new order from the pile.
        Assert.Equal([O_Unknown, O_Unknown], table.Game.OrderDeck);
    }

    [Fact]
    public void WhenAPileIsUsedUpTheDrawYieldsLess()
    {
        var table = new RulesFixture();
        table.Game.OrderDeck = [];

        // The pile is empty, so none of the two cards comes. The display still takes place, with 0
        // as the number, and the turn goes on instead of failing.
        table.Run(0, new DrawAction { CardType = CardType.OrderCard, Amount = 2, Instant = true });
        Assert.Equal(0, table.Recorder.Displayed("DrawCards").Single()[2]);
        Assert.Equal("EndTurn", table.Recorder.Question);
    }

    [Fact]
    public void TheOracleSwapsANewCard()
    {
        var table = new RulesFixture();
        table.Game.WinterVisitorDeck = [W_Judge, W_Noble, W_Queen];
        table[0].CardHand = [V_Pinot];
        table[0].OracleDraw = true;

        table.Run(0, Draw(CardType.WinterVisitorCard, 1));
        Assert.Equal("Oracle", table.Recorder.Question);

        table.Answer(0, true).EndTurn(0);
        // A yes draws one card more than ordered: Queen from the top, then Noble, both behind the
        // old card in the hand.
        Assert.Equal([V_Pinot, W_Queen, W_Noble], table[0].CardHand);
        // Index 0 is Pinot, which was in the hand before the draw and can't pay for the oracle.
        // The refusal leaves the question open for the answer below.
        Assert.Equal("Must discard newly acquired card", RulesFixture.Refusal(() => table.Answer(0, [0])));

        table.Answer(0, [1]).EndTurn(0);
        Assert.Equal([V_Pinot, W_Noble], table[0].CardHand);
        Assert.Equal([W_Queen], table.Game.WinterVisitorDiscard);
    }

    /// <summary>The mercado shows an order at once. Before that the step ends, and the answer to the oracle can't be taken back.</summary>
    [Fact]
    public void TheOracleIsAskedBeforeTheMercadoShowsAnOrder()
    {
        var table = new RulesFixture(options: [LorvaneOptions.StructureCards]);
        // AllCards is indexed by the number of the card, so the enum value leads to the object
        // that a structure slot holds.
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];
        table[0].OracleDraw = true;

        table.Run(0, Draw(CardType.OrderCard, 1)).Answer(0, true);
        Assert.Equal(("EndTurn", 0), (table.Recorder.Question, table[0].CardHand.Count));
        // Ending the step brings the ordered card and the oracle's extra one, and only then can
        // the player be asked which to give up.
        Assert.Equal(("SelectDiscards", 2), (table.EndTurn(0).Recorder.Question, table[0].CardHand.Count));
    }

    [Fact]
    public void TheMercadoShowsAllOrdersOfADrawAlthoughThePileIsShuffledBetweenThem()
    {
        var table = new RulesFixture(options: [LorvaneOptions.StructureCards]);
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];
        (table.Game.OrderDeck, table.Game.OrderDiscard) = ([O_5R_2S_1R], [O_6B_3S_1R]);

        // The pile holds one order, so the second comes from the discards in the middle of the
        // draw. As only one lies there, the sequence is certain despite the shuffle.
        table.Run(0, Draw(CardType.OrderCard, 2)).EndTurn(0);
        Assert.Equal([O_5R_2S_1R, O_6B_3S_1R], table[0].CardHand);
    }

    [Fact]
    public void WithoutTheOracleOneCardIsDrawn()
    {
        var table = new RulesFixture();
        table[0].OracleDraw = true;

        table.Run(0, Draw(CardType.WinterVisitorCard, 1)).Answer(0, false).EndTurn(0);
        Assert.Single(table[0].CardHand);
        // Declining uses up the offer too, so the flag may not stay set for the next draw.
        Assert.False(table[0].OracleDraw);
    }

    [Fact]
    public void NobodyIsAskedToDiscardACardThatNeverCame()
    {
        // One card is left. It goes back at once, as under the caravan, before the oracle wants one. New rules keep the oracle silent.
        var table = new RulesFixture(version: 31);
        table.Game.VineDeck = [];
        table.Game.VineDiscard = [V_Pinot];
        table[0].IsAI = true;
        table[0].OracleDraw = true;

        table.Run(0, new DrawAction { CardType = CardType.VineCard, Amount = 1, Instant = true }, new DiscardAction { handIndexes = [0] }).Answer(0, true);
        Assert.Equal("EndTurn", table.Recorder.Question);
    }

    [Fact]
    public void AFreeDrawOffersThePilesThatLast()
    {
        var table = new RulesFixture();
        table.Game.OrderDeck = [O_5R_2S_1R];
        table[0].IsAI = true;

        table.Run(0, Draw(CardType.Any, 2));
        Assert.Equal([CardType.VineCard, CardType.SummerVisitorCard, CardType.OrderCard, CardType.WinterVisitorCard], Offered());
        table.Answer(0, 0);
        Assert.Equal([CardType.VineCard, CardType.SummerVisitorCard, CardType.WinterVisitorCard], Offered());

        // Reads the choice that is pending now, so it has to be called anew after each answer. The
        // alternatives are draws themselves, and their card type tells the pile.
        IEnumerable<CardType> Offered() =>
            ((SelectActionAction)table.Game.RoundDescription.ActionToComplete!).ActionsToSelectFrom.Select(draw => ((DrawAction)draw).CardType);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMercadoOffersToFillANewOrderAsSoonAsNothingLeadsBack(bool unlessForbidden)
    {
        var table = new RulesFixture(options: WithStructures);
        table.Game.OrderDeck = [O_5R_2S_1R];
        table[0].CardHand = [O_4B_2S_1R];
        table[0].RedWines[6] = table[0].BlushWines[4] = true;
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];

        table.Run(0, new DrawAction { CardType = CardType.OrderCard, Amount = 1, NoMercado = unlessForbidden });
        // With or without the ban, the order still lies on the pile here, so nothing has been
        // revealed before the turn is ended.
        Assert.Equal(("EndTurn", 1), (table.Recorder.Question, table.Game.OrderDeck.Count));

        table.EndTurn(0);
        Assert.Equal([O_4B_2S_1R, O_5R_2S_1R], table[0].CardHand);
        // The display lists the new order alone, without the one that was in the hand before.
        Assert.Equal([O_5R_2S_1R], (List<SpecificCardType>)Assert.Single(table.Recorder.Displayed("DrawCards"))[3]!);
        if (unlessForbidden)
            return;

        Assert.Equal("Optional", table.Recorder.Question);
        // After the yes, 1 is the place of the new order in the hand, and 0 and 6 point to the red
        // wine of 6. The older order stays, and filling the new one brings 2 points.
        table.Answer(0, true).Answer(0, 1, 0, 6).EndTurn(0);
        Assert.Equal([O_4B_2S_1R], table[0].CardHand);
        Assert.Equal(2, table[0].Score);
    }

    [Theory]
    [InlineData(true, "EndTurn")]
    [InlineData(false, "Optional")]
    public void TheMercadoOffersASecondOrderOnlyWhileItsWineIsThere(bool fillsFirst, string question)
    {
        var table = new RulesFixture(options: WithStructures);
        table.Game.OrderDeck = [O_6Re_3S_1R, O_5R_2S_1R];
        // The only wine there is. If it goes into the first order, nothing is left for the second
        // and no offer follows; if the first offer is declined, the wine is still there and the
        // second order is offered.
        table[0].RedWines[6] = true;
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];

        table.Run(0, Draw(CardType.OrderCard, 2)).EndTurn(0).Answer(0, fillsFirst);
        if (fillsFirst)
            table.Answer(0, 0, 0, 6);

        Assert.Equal(question, table.Recorder.Question);
    }

    [Fact]
    public void NobodyIsAskedToFillAnOrderThatTheOracleTookBack()
    {
        var table = new RulesFixture(options: WithStructures);
        table.Game.OrderDeck = [O_4B_2S_1R, O_5R_2S_1R];
        table[0].RedWines[6] = table[0].OracleDraw = true;
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];
        table[0].StructureCards[1] = (StructureCard)table.Game.AllCards[(int)T_Veranda];
        table.Run(0, table[0].StructureCards[1]!.ActionWhenPlaced!, Draw(CardType.OrderCard, 1)).Answer(0, true).EndTurn(0);

        // The hand is O_5R_2S_1R, drawn first, and the oracle's O_4B_2S_1R. Giving up index 0
        // removes the order that the red wine of 6 could have filled, so the mercado's offer
        // lapses with a notice instead of a question.
        table.Answer(0, [0]);
        Assert.Equal([O_4B_2S_1R], table[0].CardHand);
        Assert.Equal("EndTurn", table.Recorder.Question);
        Assert.Single(table.Recorder.Displayed("OptionalActionUnavailable"));
        Assert.Equal(0, table[0].Score);        // the veranda pays for filled orders only
    }

    [Theory]
    [InlineData(S_Patron, 0)]
    [InlineData(W_Innkeeper, 1)]
    public void AVisitorLeavesTheHandBeforeItActsButTheInnkeeperAfter(SpecificCardType visitor, int stillInHand)
    {
        var table = new RulesFixture();
        table.Game.VineDiscard = [V_Pinot];
        table.Game.OrderDiscard = [O_5R_2S_1R];
        table[0].CardHand = [visitor];

        // The card type is looked up from the visitor itself, since the rows need different ones.
        // The 0 picks the only card in hand.
        table.Run(0, new PlayVisitorAction { CardType = table.Game.AllCards[(int)visitor].CardType }).Answer(0, 0);
        // The visitors ask different questions, so just the beginning is compared. What matters is
        // that the visitor is in the middle of its action when the hand is counted.
        Assert.StartsWith("Select", table.Recorder.Question, StringComparison.Ordinal);
        Assert.Equal(stillInHand, table[0].CardHand.Count);
    }

    [Fact]
    public void ADraftPassesTheCardsToTheSeatBefore()
    {
        var table = new RulesFixture(seats: 3);
        (table[0].CardsToDraft, table[1].CardsToDraft, table[2].CardsToDraft) = ([T_Cafe], [T_Shop], [T_Inn]);

        table.Run(0, new PassDraftCardsAction());
        // Seat 0 gets the cards of seat 1, seat 1 those of seat 2, and those of seat 0 go round to
        // seat 2. All hands have to move together, or one would be overwritten before it is passed
        // on.
        Assert.Equal([T_Shop, T_Inn, T_Cafe], new[] { table[0], table[1], table[2] }.Select(player => player.CardsToDraft!.Single()));
    }

    [Fact]
    public void ChosenParentsGiveTheirCardsWhenNoOthersCanBeChosenAnyMore()
    {
        var table = new RulesFixture();
        table[0].MadePapaChoice = false;
        table.Game.AdvancedMamasPapas = true;
        table.Game.MamaDeck = [ParentCardType.M_Bellune, ParentCardType.M_Orvita];
        table.Game.PapaDeck = [ParentCardType.P_Brosk, ParentCardType.P_Sorvin];

        // The indexes follow the order of drawing, from the end of each list. Index 1 is therefore
        // the first entry, Bellune and Brosk.
        table.Run(0, new DrawParentsAction()).Answer(0, 1, 1);
        Assert.Equal((ParentCardType.M_Bellune, ParentCardType.P_Brosk), (table[0].MamaCard, table[0].PapaCard));
        // The parents are settled, but their cards are held back until the step is ended. Only
        // then do three cards arrive and the papa's choice is asked.
        Assert.Equal(("EndTurn", 0), (table.Recorder.Question, table[0].CardHand.Count));

        table.EndTurn(0);
        Assert.Equal(("SelectAction", 3), (table.Recorder.Question, table[0].CardHand.Count));
        Assert.Equal(6, table.Answer(0, 1)[0].Lira);
    }
}
