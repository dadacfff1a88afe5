using static korvo.Logic.QLN.SpecificCardType;

namespace korvo.Logic.QLN.Tests;

/// <summary>Visitors that bring in other players. Opponents act in turns of their own, the last seat first.</summary>
public class SpecialVisitorTests
{
    [Theory]
    [InlineData(true, true, "EndTurn", 0)]
    [InlineData(true, false, "EndTurn", 1)]
    [InlineData(false, false, "SelectGrapeToEarn", 0)]
    public void AGrapeIsChosenOnlyWhereBothHaveRoom(bool red, bool white, string question, int gained)
    {
        var table = new RulesFixture();
        (table[0].RedGrapes[1], table[0].WhiteGrapes[1]) = (red, white);
        table.Run(0, new EarnCrushedAction { Value = 1, CrushedType = CrushedType.Any });

        Assert.Equal((question, gained), (table.Recorder.Question, table.Recorder.Displayed("EarnCrushed").Count()));
    }

    [Fact]
    public void TheBankerLetsOpponentsTradeAPointForLira()
    {
        var table = new RulesFixture(seats: 4);
        table[1].Score = table.Game.MinimumScore;       // nothing left to trade

        table.Run(0, new BankerAction()).EndTurn(0).Answer(3, true).EndTurn(3).Answer(2, false).EndTurn(2).EndTurn(1);
        Assert.Equal([(5, 0), (0, -5), (0, 0), (3, -1)], Purses(table));
    }

    [Theory]
    [InlineData(0, new[] { 0, 0, 0 }, new[] { 0, 0, -1 })]
    [InlineData(1, new[] { 0, 0, 0 }, new[] { 0, 0, 0 })]
    [InlineData(2, new[] { 3, 0, -3 }, new[] { 0, 0, 0 })]
    public void TheQueenTaxesTheSeatBefore(int choice, int[] lira, int[] score)
    {
        var table = new RulesFixture(seats: 3);
        table[2].CardHand = [V_Pinot, V_Syrah, S_Patron];
        table[2].Lira = 3;

        table.Run(0, new QueenAction()).EndTurn(0).Answer(2, choice);
        if (choice == 1)
            table.Answer(2, 0, 2);
        table.EndTurn(2);
        Assert.Equal(choice == 1 ? [S_Patron, V_Pinot] : [], table[0].CardHand);
        Assert.Equal(lira.Zip(score), Purses(table).Select((purse, seat) => (purse.Lira - (seat == 2 ? 3 : 0), purse.Score)));
    }

    [Fact]
    public void TheGovernorTakesSummerVisitorsOrPoints()
    {
        var table = new RulesFixture(seats: 4);
        table[1].CardHand = [V_Pinot, S_Patron];
        table[3].CardHand = [S_Vendor];

        table.Run(0, new GovernorAction()).EndTurn(0).Answer(3, [0]).EndTurn(3);
        Assert.Equal("Wrong card Type", RulesFixture.Refusal(() => table.Answer(1, [0])));
        table.Answer(1, [1]).EndTurn(1);
        Assert.Equal([S_Vendor, S_Patron], table[0].CardHand);
        Assert.Equal(1, table[0].Score);
    }

    [Fact]
    public void WhenNobodyCanGiveTheGovernorInterruptsNoTurn()
    {
        var table = new RulesFixture(seats: 4).Run(0, new GovernorAction());
        Assert.Equal(3, table[0].Score);
        Assert.Empty(table.Game.RoundDescription.EnqueuedActions);
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(9, 3)]
    public void AWeddingPartyIsAsBigAsThePurse(int lira, int guests)
    {
        var table = new RulesFixture(seats: 5);
        table[0].Lira = lira;
        table.Run(0, new WeddingPartyAction());
        Assert.Equal(guests, table.Recorder.Calls[^1].Arguments[1]);

        table.Answer(0, 2, 4);
        Assert.Equal([(lira - 4, 2), (0, 0), (2, 0), (0, 0), (2, 0)], Purses(table));
    }

    [Fact]
    public void OfTwoPlayersTheOtherIsTheGuest()
    {
        var table = new RulesFixture();
        table[1].Lira = 2;
        table.Run(1, new WeddingPartyAction());
        Assert.Equal([(2, 0), (0, 1)], Purses(table));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheProducerBringsBackWhoStandsOnTheBoardAlsoBesideATemporaryWorker(int placed)
    {
        var table = new RulesFixture();
        (table.Game.WakeUpChart[1], table.Game.WakeUpChart[6]) = (Guid.Empty, table[0].Id);
        table.Give(0, WorkerType.Normal);
        (table[0].Lira, table[0].CardHand) = (2, [SpecificCardType.S_Producer]);
        for (var i = 0; i < placed; i++)
            table.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.Gain1Coin, -1).StopAsking();

        table.Turn(0);
        var play = table.Space(ActionSpaceType.S_PlayVisitorCard).FieldActions[0];
        Assert.True(PreconditionController.CheckAllPreconditions(play, table.Game, table[0], true, false, null));
        table.Place(0, WorkerType.Grande, ActionSpaceType.S_PlayVisitorCard).Answer(0, 0).Answer(0, (int)ActionSpaceType.Gain1Coin, 1, 0);
        if (placed == 2)
            table.Answer(0, true).Answer(0, (int)ActionSpaceType.Gain1Coin, 1, 0);

        Assert.Equal("EndTurn", table.Recorder.Question);
        Assert.Equal(3, table[0].AvailableWorkers.Count);
    }

    [Fact]
    public void TheCaravanTurnsUpACardOfEachKindAndLeavesTwo()
    {
        var table = new RulesFixture();
        table.Game.VineDeck = [];
        table.Game.VineDiscard = [V_Pinot];
        table.Game.SummerVisitorDeck = [S_Patron, S_Vendor];
        table.Game.OrderDeck = [O_5R_2S_1R];
        table.Game.WinterVisitorDeck = table.Game.WinterVisitorDiscard = [];
        table[0].CardHand = [W_Judge];
        table[0].OracleDraw = true;         // which has no part in it

        table.Run(0, new CaravanAction()).EndTurn(0).EndTurn(0);        // the vines had to be shuffled first
        table.Answer(0, 1, 0);
        Assert.Equal([W_Judge, S_Vendor, V_Pinot], table[0].CardHand);
        Assert.Equal([O_5R_2S_1R], table.Game.OrderDiscard);
    }

    /// <summary>A computer holds such cards when it has taken over a person's seat.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCaravanLeavesCardsAloneThatWereDrawnBeforeIt(bool computer)
    {
        var table = new RulesFixture();
        (table.Game.VineDeck, table.Game.SummerVisitorDeck) = ([V_Pinot], [S_Patron]);
        (table.Game.OrderDeck, table.Game.WinterVisitorDeck) = ([O_5R_2S_1R], [W_Noble]);
        table[0].IsAI = computer;
        table[0].NewCards[CardType.WinterVisitorCard] = [W_Judge];

        table.Run(0, new CaravanAction());
        if (!computer)
            table.EndTurn(0);
        table.Answer(0, 0, 3).EndTurn(0);
        Assert.Equal([W_Judge, W_Noble, V_Pinot], table[0].CardHand.Order());
        Assert.Equal((S_Patron, O_5R_2S_1R), (table.Game.SummerVisitorDiscard.Single(), table.Game.OrderDiscard.Single()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMercadoHasNoPartInAnOrderThatTheCaravanTurnsUp(bool isShuffledFirst)
    {
        var table = new RulesFixture(options: [LorvaneOptions.StructureCards]);
        table[0].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)T_Mercado];
        table[0].RedWines[5] = true;
        (table.Game.OrderDeck, table[0].CardHand) = ([], [O_6B_3S_1R]);
        (isShuffledFirst ? table.Game.OrderDiscard : table.Game.OrderDeck).Add(O_5R_2S_1R);

        table.Run(0, new CaravanAction()).EndTurn(0);
        Assert.Equal("SelectTwoActions", table.Recorder.Question);
        Assert.Empty(table.Recorder.Displayed("OptionalActionUnavailable"));
    }

    [Theory]
    [InlineData(false, GamePhase.WinterPhase, 6)]
    [InlineData(true,  GamePhase.SummerPhase, 4)]
    [InlineData(true,  GamePhase.WinterPhase, 12)]
    public void TheManagerGoesBackToEarlierSeasons(bool extended, GamePhase phase, int spaces)
    {
        var table = new RulesFixture(phase: phase, options: extended ? [LorvaneOptions.ExtendedBoard] : null);
        table.Run(0, new ManagerAction());
        Assert.Equal(spaces, ((SelectActionAction)table.Game.RoundDescription.ActionToComplete!).ActionsToSelectFrom.Count);
    }

    [Theory]
    [InlineData(-1, 6, 0)]
    [InlineData(0,  0, 3)]
    public void ThePoliticianHelpsTheUnpopular(int score, int lira, int cards)
    {
        var table = new RulesFixture();
        table[0].Score = score;
        table.Run(0, new PoliticianAction()).EndTurn(0);
        Assert.Equal((lira, cards), (table[0].Lira, table[0].CardHand.Count));
    }

    [Fact]
    public void WhatTheVendorSellsGoesToItsPlayerAndToWhoBuys()
    {
        var table = new RulesFixture(3);
        table.Run(0, new VendorAction()).EndTurn(0).Answer(2, false).EndTurn(2).Answer(1, true).EndTurn(1).EndTurn(0);
        Assert.Equal([3, 1, 0], table.Game.Players.Values.Select(player => player.CardHand.Count));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void ATastingNeedsWineAndPaysOnceAYear(bool wine, int score)
    {
        var table = new RulesFixture();
        table[0].Buildings[(int)StructureType.TastingRoom] = true;
        table[0].RedWines[1] = wine;
        table.Run(0, new TastingRoomAction(), new TastingRoomAction());
        Assert.Equal((score, wine), (table[0].Score, table[0].TastingRoomUsed));
    }

    static IEnumerable<(int Lira, int Score)> Purses(RulesFixture table) =>
        table.Game.PlayerGuidsSorted.Select(id => (table.Game.Players[id].Lira, (int)table.Game.Players[id].Score));
}
