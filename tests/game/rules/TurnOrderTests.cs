/*
 * Plays games through turns, seasons and final scoring, and checks who is asked next and what each
 * player gains. A test first arranges players, workers and the wake-up chart, then starts a season
 * with StartSeason or queues steps with Run, and replies through Answer, Pass and EndTurn. The
 * arranging comes first because starting a season already runs the game up to its next question.
 * Results are read from the game state or from the Recorder, which holds what was displayed and
 * the question now open. Where a rule depends on the game's version, the expected result stands
 * beside the version number.
 */
using static korvo.Logic.QLN.LorvaneOptions;

namespace korvo.Logic.QLN.Tests;

/// <summary>Who acts when, from the wake-up chart to the end of the game.</summary>
public class TurnOrderTests
{
    static readonly LorvaneOptions[] Extended = [ExtendedBoard];

    static IEnumerable<object?> Shown(RulesFixture table, string what) => table.Recorder.Displayed(what).Select(arguments => arguments[0]);

    [Fact]
    public void PlayersTakeTurnsInWakeUpOrderUntilNobodyHasWorkers()
    {
        var table = new RulesFixture();
        // A player starts with three workers, so this leaves seat 0 one worker against seat 1's
        // three. After one turn each, seat 1 has to go on alone for two more.
        table[0].AvailableWorkers.RemoveRange(1, 2);
        table.StartSeason(new StartSummerAction());

        foreach (var seat in new[] { 0, 1, 1, 1 })
            table.Answer(seat, 0, (int)ActionSpaceType.Gain1Coin, -1).EndTurn(seat);

        Assert.Equal(GamePhase.FallPhase, table.Game.GamePhase);
        // The first four changes are the summer turns; the fifth, back to seat 0, already belongs
        // to the fall that opens once the last worker is used.
        Assert.Equal([0, 1, 1, 1, 0], Shown(table, "ChangeCurrentPlayer").Select(id => table.Game.PlayerGuidsSorted.IndexOf((Guid)id!)));
    }

    [Theory]
    [InlineData(new LorvaneOptions[0])]
    [InlineData(new[] { ExtendedBoard })]
    [InlineData(new[] { ExtendedBoard, StructureCards, SpecialWorkers })]
    public void SeasonsFollowEachOtherWhenEverybodyOnlyPasses(LorvaneOptions[] options)
    {
        var table = new RulesFixture(3, options: options);
        table.StartSeason(new StartSpringAction());
        // Two full years are played, until the round index reaches 2. The step limit turns a game
        // that circles without progress into a failed test instead of an endless loop.
        for (var step = 0; table.Game.CurrentRoundIndex < 2; step++)
        {
            Assert.True(step < 200, "The game doesn't go on");
            // If nobody is awaited at all, First throws, so a game that has stalled fails here as
            // well. A pending end of turn is served before pending input.
            var awaited = table.Game.AwaitingEndTurnFromPlayers.Concat(table.Game.AwaitingInputFromPlayers).First();
            PassOn(table, table.Game.PlayerGuidsSorted.IndexOf(awaited));
        }

        GamePhase[] year = [GamePhase.SpringPhase, GamePhase.SummerPhase, GamePhase.FallPhase, GamePhase.WinterPhase];
        // The loop stops as soon as the third year has begun, hence two years of four phases plus
        // one more spring: nine phases in all.
        Assert.Equal([.. year, .. year, GamePhase.SpringPhase], Shown(table, "GamePhase").Cast<GamePhase>());
        Assert.Equal(2, table.Game.HistoryList.Count);
    }

    /// <summary>
    /// Gives the open question the plainest reply for its kind, so that the game moves on without
    /// the seat placing a worker. An action that needs more than a single 0 as its answer must get
    /// its own case here, or the default would send it a wrong reply.
    /// </summary>
    static void PassOn(RulesFixture table, int seat)
    {
        var game = table.Game;
        switch (game.RoundDescription.ActionToComplete)
        {
            case EndTurnAction: table.EndTurn(seat); break;
            case PlaceWorkerAction: table.Pass(seat); break;
            // Discards from the front of the hand: an Amount of 2 is answered with the indices 0
            // and 1.
            case DiscardAction discard: table.Answer(seat, [.. Enumerable.Range(0, discard.Amount)]); break;
            case PlaceOrMoveStarAction: table.Answer(seat, -1, 2); break;
            case WakeUpChartAction:
                // In winter the row is chosen on the chart of those who have passed, otherwise on
                // the current one. Guid.Empty marks a free row, and the last free one is taken:
                // with players only on rows 2 and 3 of seven, the answer is 6.
                var chart = game.GamePhase == GamePhase.WinterPhase ? game.PassedPlayersWakeUpChart : game.WakeUpChart;
                table.Answer(seat, Array.LastIndexOf(chart, Guid.Empty));
                break;
            default: table.Answer(seat, 0); break;
        }
    }

    [Fact]
    public void WorkersPlacedAheadActOneAfterTheOther()
    {
        var table = new RulesFixture(3, GamePhase.SummerPhase);
        table.Space(ActionSpaceType.W_DrawWineOrderCard).WorkerFields[0] = new() { Owner = table[1].Id };
        table.Space(ActionSpaceType.W_HarvestField).WorkerFields[1] = new() { Owner = table[2].Id };
        // Without a vine in the field, seat 2's harvest would have nothing to take.
        table[2].FieldsVine[0].Add(SpecificCardType.V_Pinot);
        table.StartSeason(new StartWinterAction());

        // Seat 1's worker draws its card without asking anything, so the first question is already
        // the end of that turn. The card still lies in NewCards, not in the hand.
        Assert.Equal(("EndTurn", 1), (table.Recorder.Question, table[1].NewCards[CardType.OrderCard].Count));
        table.EndTurn(1);
        Assert.Equal(("HarvestAction", true), (table.Recorder.Question, table.Game.DoingPlannerAction));
        table.Answer(2, 0);
        // The harvest is done and only the end of the turn is awaited, so any further answer must
        // be refused.
        Assert.Equal("RequestCompleteBoolean: No action to complete", RulesFixture.Refusal(() => table.Answer(2, false)));
        table.EndTurn(2);
        // The regular winter turns begin only after the last worker placed ahead has acted, and
        // the planner flag must be down by then.
        Assert.Equal(("PlaceWorker", false), (table.Recorder.Question, table.Game.DoingPlannerAction));
        Assert.Equal([table[0].Id], table.Game.AwaitingInputFromPlayers);
    }

    [Fact]
    public void AnOraclePlacedAheadCanAnswerWhenOldRulesPassItsOwnerFirst()
    {
        var table = new RulesFixture(options: Extended, specialWorkers: [WorkerType.Oracle, WorkerType.Chef], version: 29);
        table.Game.WakeUpChart = [Guid.Empty, Guid.Empty, table[0].Id, table[1].Id, Guid.Empty, Guid.Empty, Guid.Empty];
        // With no workers left, seat 0 is passed as summer starts, yet its Oracle on the board
        // still has a question that only seat 0 may answer.
        table[0].AvailableWorkers.Clear();
        table.Space(ActionSpaceType.S_TradeOneForOne).WorkerFields[0] = new() { Owner = table[0].Id, WorkerType = WorkerType.Oracle };
        table.StartSeason(new StartSummerAction());

        Assert.Equal("Oracle", table.Recorder.Question);
        Assert.Equal([table[0].Id], table.Game.AwaitingInputFromPlayers);
    }

    [Fact]
    public void PassingOnTheExtendedBoardPaysTheNextSeasonsBonus()
    {
        var table = new RulesFixture(options: Extended);
        table.Game.WakeUpChart = [Guid.Empty, Guid.Empty, table[0].Id, table[1].Id, Guid.Empty, Guid.Empty, Guid.Empty];
        table[0].IsAI = true;
        table.StartSeason(new StartSummerAction());

        table.Pass(0);
        // The second displayed argument is the kind of card. Single also proves that seat 1, which
        // hasn't passed, is paid nothing yet.
        Assert.Equal(CardType.SummerVisitorCard, Assert.Single(table.Recorder.Displayed("DrawCards"))[1]);
    }

    /// <summary>The bonuses lie in the queue one before the other, and the current player's looked like that of the one in front of it.</summary>
    [Theory]
    [InlineData(32, new[] { 0, 1, 1, 1 })]
    [InlineData(31, new[] { 0, 0, 2, 1 })]
    public void WhoIsPassedForWantOfWorkersStillGetsTheBonus(int version, int[] visitors)
    {
        var table = new RulesFixture(4, options: Extended, version: version);
        foreach (var player in table.Game.Players.Values)
            player.AvailableWorkers.Clear();
        // Seat 1 has to be the current player for the versions to differ: under 31 its visitor
        // goes to seat 2, which ends with two, while under 32 seats 1 to 3 get one each.
        table.Game.CurrentPlayer = table[1].Id;
        table.StartSeason(new StartSummerAction());

        Assert.Equal(visitors, table.Game.Players.Values.Select(player => player.CardHand.Count));
    }

    [Theory]
    [InlineData(32, 1)]
    [InlineData(31, 0)]
    public void AWorkerPlacedAheadCostsNobodyTheBonus(int version, int structures)
    {
        var table = new RulesFixture(3, options: [ExtendedBoard, StructureCards], version: version);
        foreach (var player in table.Game.Players.Values)
            player.AvailableWorkers.Clear();
        // Seat 0's worker acts as fall starts, and the game then waits for seat 0 although nobody
        // has a worker to place. That is why the season is followed by EndTurn(0).
        table.Space(ActionSpaceType.F_DrawWineOrderCard).WorkerFields[1] = new() { Owner = table[0].Id };
        table.StartSeason(new StartFallAction()).EndTurn(0);

        // Winter is reached under both versions; only the card that seat 2 gets for being passed
        // differs, one under 32 and none under 31.
        Assert.Equal((GamePhase.WinterPhase, structures), (table.Game.GamePhase, table[2].CardHand.Count));
    }

    /// <summary>The second player goes from row 2 to row 5 or 0, and the third player on row 3 is next all the same.</summary>
    [Theory]
    [InlineData(32, 5, 2)]
    [InlineData(32, 0, 2)]
    [InlineData(31, 5, 0)]
    public void WhoMovesOnTheChartLeavesTheTurnToTheNextBelow(int version, int row, int next)
    {
        var table = new RulesFixture(3, version: version);
        (table[1].CardHand, table.Game.VineDeck) = ([SpecificCardType.S_Organizer], []);
        // Seat 0 has had its turn, but clearing HasPassed keeps it in the season. Otherwise seat 2
        // would be the only one left to follow, and the test would prove nothing.
        table.Turn(0).Pass(0).StopAsking()[0].HasPassed = false;
        // The first answer picks the only card in hand, the second the new row.
        table.Turn(1).Place(1, WorkerType.Normal, ActionSpaceType.S_PlayVisitorCard).Answer(1, 0).Answer(1, row);
        while (table.Recorder.Question == "EndTurn")
            table.EndTurn(1);

        // Under 32 the turn is counted from row 2, which seat 1 left, so seat 2 on row 3 follows
        // wherever seat 1 went. Under 31 a move to row 5 puts seat 1 below seat 2, and the turn
        // goes round to seat 0.
        Assert.Equal([table[next].Id], table.Game.AwaitingInputFromPlayers);
        table.Pass(next).EndTurn(next);
        // With seat 1 out of the question, 2 - next is the other of seats 0 and 2, so whoever was
        // skipped at first still gets a turn.
        Assert.Equal([table[2 - next].Id], table.Game.AwaitingInputFromPlayers);
    }

    [Fact]
    public void WhoMovesTwiceInATurnHasLeftTheFirstRow()
    {
        var table = new RulesFixture(3);
        (table[1].CardHand, table.Game.VineDeck) = ([SpecificCardType.S_Organizer], []);
        table.Turn(1).Place(1, WorkerType.Normal, ActionSpaceType.S_PlayVisitorCard).Answer(1, 0);
        // Put at the head of the queue while the first move is still being asked, this second move
        // is asked right after it, within the same turn.
        table.Game.RoundDescription.EnqueuedActions.Insert(0, new WakeUpChartAction { FromCard = SpecificCardType.S_Organizer });
        table.Answer(1, 5).Answer(1, 0);
        while (table.Recorder.Question == "EndTurn")
            table.EndTurn(1);

        // Seat 1 went from row 2 to 5 and then to 0. Counted from either new row, seat 0 would
        // follow; only the row it left first makes seat 2 the next.
        Assert.Equal([table[2].Id], table.Game.AwaitingInputFromPlayers);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(1, true)]
    public void TheBarnGivesATurnToWhoHasCardsForIt(int cards, bool isLeftOut)
    {
        var table = new RulesFixture(options: [ExtendedBoard, StructureCards]);
        table[1].StructureCards[0] = (StructureCard)table.Game.AllCards[(int)SpecificCardType.T_Barn];
        table[1].CardHand = [.. Enumerable.Repeat(SpecificCardType.V_Pinot, cards)];
        table.StartSeason(new StartFallAction());

        // With two cards in hand seat 1 is offered the Barn's action as fall starts. With one the
        // offer is skipped without a question, and seat 0 goes straight to placing a worker.
        Assert.Equal(isLeftOut ? ("PlaceWorker", table[0].Id) : ("Optional", table[1].Id), (table.Recorder.Question, table.Game.CurrentPlayer));
    }

    [Fact]
    public void CardsDrawnInATurnReachTheHandAtItsEnd()
    {
        var table = new RulesFixture();
        table.Run(0, new DrawAction { CardType = CardType.VineCard, Amount = 1 }, new DrawAction { CardType = CardType.OrderCard, Amount = 2 });
        Assert.Empty(table[0].CardHand);

        table.EndTurn(0);
        Assert.Equal(3, table[0].CardHand.Count);
        // Three cards arrive, but they are displayed once per kind, in the order in which they
        // were drawn.
        Assert.Equal([CardType.VineCard, CardType.OrderCard], table.Recorder.Displayed("DrawCards").Select(arguments => (CardType)arguments[1]!));
    }

    [Fact]
    public void APaymentToAnotherPlayerDoesNotEndTheTurn()
    {
        var table = new RulesFixture();
        // KeepPlayer lets the queue go on after the end of the turn. Seat 1 is made current just
        // to receive the lira, and the change back is needed so that the chart question goes to
        // seat 0.
        table.Run(0, new EndTurnAction { KeepPlayer = true }, new ChangePlayerAction { NewId = table[1].Id }, new EarnLiraAction { Amount = 1 },
            new ChangePlayerAction { NewId = table[0].Id }, new WakeUpChartAction());

        table.EndTurn(0).Answer(0, 0);
        Assert.Equal((1, "EndTurn"), (table[1].Lira, table.Recorder.Question));
    }

    [Theory]
    [InlineData(19, false)]
    [InlineData(20, true)]
    public void TheYearEndsTheGameWhenSomebodyHasEnough(int score, bool ends)
    {
        var table = new RulesFixture();
        table[1].Score = score;
        table.StartSeason(new CheckVictoryAction());

        Assert.Equal(ends, table.Game.GamePhase == GamePhase.EndPhase);
        // A game that ends stays in its first round; one that goes on has moved to the next.
        // Twenty points are enough, nineteen are not.
        Assert.Equal(ends ? 0 : 1, table.Game.CurrentRoundIndex);
    }

    [Theory]
    [InlineData(new[] { 3, 3, 2 }, new[] { 0, 0, 0 })]
    [InlineData(new[] { 3, 2, 0 }, new[] { 2, 0, 0 })]
    [InlineData(new[] { 2, 2, 3 }, new[] { 0, 0, 2 })]
    [InlineData(new[] { 0, 0, 0 }, new[] { 0, 0, 0 })]
    public void ARegionPaysOnlyItsSoleLeader(int[] stars, int[] points)
    {
        var table = new RulesFixture(3, options: Extended);
        // Seats level at the top get nothing, so 3, 3, 2 pays nobody while 2, 2, 3 pays seat 2 its
        // two points. A region without stars counts as level too.
        for (var seat = 0; seat < 3; seat++)
            table.Game.StarsInRegions[(int)Regions.Firenze][table[seat].Id] = stars[seat];
        GameLogicController.DoRegionalScoring(table.Game);

        Assert.Equal(points, table.Game.Players.Values.Select(player => (int)player.Score));
    }

    [Fact]
    public void RegionsPayNothingInAGameWithoutThem()
    {
        var table = new RulesFixture(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.ExcludeRegionScoring]);
        // A lone star would make seat 0 the sole leader, so only the option can keep the score at
        // 0.
        table.Game.StarsInRegions[0][table[0].Id] = 1;
        GameLogicController.EndPhase(table.Game, table.Port);
        Assert.Equal(0, table[0].Score);
    }

    [Theory]
    [InlineData(31, new[] { 1, 0, 2 })]
    [InlineData(32, new[] { 2, 0, 1 })]
    public void ThePersonWhoIsLeftHasWonWhateverTheComputersPoints(int version, int[] places)
    {
        var table = new RulesFixture(3, version: version);
        table[2].IsAI = true;
        (table[0].Score, table[1].Score, table[2].Score) = (3, 20, 12);
        GameLogicController.AITakeOver(table.Game, table[1].Id, table.Port);

        // A higher rank is better here, so 2 is the winner's. Under 31 seat 2's 12 points beat
        // seat 0's 3; under 32 seat 0 wins as the last person playing. Seat 1, which left, gets 0
        // under both despite its 20 points.
        Assert.Equal(places, table.Game.PlayerGuidsSorted.Select(id => table.Game.MetaGameInfos.PlayerIdRankDictionary[id]));
        Assert.Equal(table[Array.IndexOf(places, 2)].Id, ((List<Guid>)Assert.Single(Shown(table, "Victory"))!)[0]);
    }

    [Fact]
    public void EqualTotalsShareAPlaceAndWhoLeftIsLast()
    {
        var table = new RulesFixture(4);
        (table[0].Score, table[1].Score, table[2].Score, table[3].Score) = (12, 9, 12, 30);
        table[3].DroppedOut = true;
        GameLogicController.EndPhase(table.Game, table.Port);

        // Both totals of 12 share rank 2, and 9 gets the rank just below, so no rank is skipped
        // after a tie. Seat 3 has the most points, but having dropped out it ranks 0.
        Assert.Equal([2, 1, 2, 0], table.Game.PlayerGuidsSorted.Select(id => table.Game.MetaGameInfos.PlayerIdRankDictionary[id]));
        Assert.Equal(table[3].Id, ((List<Guid>)Assert.Single(Shown(table, "Victory"))!)[^1]);
    }
}
