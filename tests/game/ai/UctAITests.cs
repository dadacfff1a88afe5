/*
 * Tests the searching computer player UctAI together with its opening book, its hiding of unknown
 * cards and its wording of moves. Single decisions are tested on a RulesFixture position: a Do
 * method is called with the position's port, the answer is read from Recorder.Calls, and what was
 * searched arrives through the Searched event. Whole games go from NewGame to PlayOut, where an
 * AIMessageManager asks for one action after another until the game reports its end.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.AI;
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

public class UctAITests
{
    /// <summary>
    /// The last two numbers bound the visits of one search. Each lower bound is one more than three
    /// fifths of the upper: 31 of 50, 61 of 100, 481 of 800.
    /// </summary>
    [Theory]
    [InlineData(DifficultyLevel.Easy, 31, 50)]
    [InlineData(DifficultyLevel.Medium, 61, 100)]
    [InlineData(DifficultyLevel.Hard, 481, 800)]
    public void ASearchAnswersOnceAndLeavesNoTrace(DifficultyLevel level, int fewest, int most)
    {
        var position = SecondYear(options: [LorvaneOptions.ExtendedBoard, LorvaneOptions.StructureCards]);
        var reports = new List<SearchReport>();
        var player = new UctAI(position.Game, level);
        player.Searched += reports.Add;
        // The player holds the live game, not a copy made here, so the text taken now is what
        // shows whether the search changed it.
        var before = JsonHelper.Serialize(position.Game);
        // Calls logged while the position was set up would otherwise be counted as answers below.
        position.Recorder.Calls.Clear();

        ((IQLNAI)player).DoPlaceWorker(position.Game, position.Port, position[0].Id, false);

        Assert.Equal(before, JsonHelper.Serialize(position.Game));
        Assert.Equal("RequestCompleteIntegerList", Assert.Single(position.Recorder.Calls).Operation);
        var report = Assert.Single(reports);
        Assert.Null(report.Error);
        Assert.InRange(report.Visits, fewest, most);
    }

    [Fact]
    public void OnTheServerItThinksAtItsLevel()
    {
        // Visits start at 0, so the range check also fails when no search is reported.
        var (position, visits) = (SecondYear(), 0);
        // The level travels as a plain number, and the cast fails if the server creates another
        // kind of player.
        var player = (UctAI)new BackendGameLogicController().CreateServerAI(position.Game, (int)DifficultyLevel.Hard);
        player.Searched += report => visits = report.Visits;
        ((IQLNAI)player).DoPlaceWorker(position.Game, position.Port, position[0].Id, false);
        Assert.InRange(visits, 481, 800);
    }

    [Fact]
    public void WhatFailsInASearchIsAnsweredAllTheSame()
    {
        var position = SecondYear();
        var reports = new List<SearchReport>();
        var player = new UctAI(position.Game, DifficultyLevel.Easy);
        player.Searched += reports.Add;

        // A card filed under AnyVisitor in another seat's new cards makes the first search fail.
        // Clearing it again lets the second search succeed with the same player, so one failure
        // must not spoil later searches.
        position[1].NewCards.Add(CardType.AnyVisitor, [SpecificCardType.S_Organizer]);
        ((IQLNAI)player).DoPlaceWorker(position.Game, position.Port, position[0].Id, false);
        position[1].NewCards.Clear();
        ((IQLNAI)player).DoPlaceWorker(position.Game, position.Port, position[0].Id, false);

        Assert.Equal(["Unknown card type", null], reports.Select(report => report.Error?.Message));
        // Two answers for two questions: the failed search also has to send one, or the game would
        // wait for it.
        Assert.Equal(2, position.Recorder.Calls.Count(call => call.Operation == "RequestCompleteIntegerList"));
    }

    [Fact]
    public void QuestionsWithOneAnswerNeedNoSearch()
    {
        var position = SecondYear(options: [LorvaneOptions.ExtendedBoard]);
        var player = new UctAI(position.Game, DifficultyLevel.Hard);
        player.Searched += _ => Assert.Fail("There was nothing to search");
        // Only field 1 has a vine, so the harvest has one possible answer, the 1 expected below.
        position[0].FieldsVine[1].Add(SpecificCardType.V_Malvasia);
        position[0].Stars = 1;
        position.Recorder.Calls.Clear();

        ((IQLNAI)player).DoHarvestAction(position.Game, position.Port, position[0].Id);
        player.DoOptional(position.Game, position.Port, position[0].Id, new PlaceOrMoveStarAction());
        ((IQLNAI)player).DoEndTurn(position.Game, position.Port, position[0].Id);
        ((IQLNAI)player).DoPlayerTurn(position.Game, position.Port, position[0].Id);

        // Four questions give three calls, because DoEndTurn and DoPlayerTurn together send a
        // single RequestEndTurn.
        Assert.Equal(["RequestCompleteInteger", "RequestCompleteBoolean", "RequestEndTurn"], position.Recorder.Calls.Select(call => call.Operation));
        Assert.Equal([1, true], position.Recorder.Calls.Take(2).Select(call => call.Arguments[1]));
    }

    [Fact]
    public void OthersHandsAndTheDecksAreUnknown()
    {
        var game = new RulesFixture(3, options: [LorvaneOptions.StructureCards]).Game;
        foreach (var player in game.Players.Values)
        {
            player.CardHand.AddRange([SpecificCardType.S_Organizer, SpecificCardType.V_Malvasia, SpecificCardType.T_Silo]);
            // The card is only read from the deck, not drawn, so the deck keeps its length.
            player.NewCards.Add(CardType.OrderCard, [game.OrderDeck[0]]);
        }
        // Masking overwrites hands and decks in place, so it is refused on the game itself and
        // accepted only on a private copy.
        Assert.Throws<InvalidOperationException>(() => UctAI.HideUnknownCards(game, game.PlayerGuidsSorted[1]));

        var masked = game.PrivateCopy();
        UctAI.HideUnknownCards(masked, game.PlayerGuidsSorted[1]);

        Assert.Equal(game.Players.GetAt(1).Value.CardHand, masked.Players.GetAt(1).Value.CardHand);
        // Seats 0 and 2 are the others, seen from seat 1. Each card becomes the unknown card of
        // its own kind, so the number and kinds of cards stay visible while their identity is
        // lost.
        foreach (var seat in new[] { 0, 2 })
        {
            Assert.Equal([SpecificCardType.S_Unknown, SpecificCardType.V_Unknown, SpecificCardType.T_Unknown], masked.Players.GetAt(seat).Value.CardHand);
            Assert.Equal([SpecificCardType.O_Unknown], masked.Players.GetAt(seat).Value.NewCards[CardType.OrderCard]);
        }
        Assert.Equal(Enumerable.Repeat(SpecificCardType.V_Unknown, game.VineDeck.Count), masked.VineDeck);
        Assert.Equal(Enumerable.Repeat(SpecificCardType.S_Unknown, game.SummerVisitorDeck.Count), masked.SummerVisitorDeck);
        Assert.Equal(Enumerable.Repeat(SpecificCardType.O_Unknown, game.OrderDeck.Count), masked.OrderDeck);
        Assert.Equal(Enumerable.Repeat(SpecificCardType.W_Unknown, game.WinterVisitorDeck.Count), masked.WinterVisitorDeck);
        Assert.Equal(Enumerable.Repeat(SpecificCardType.T_Unknown, game.StructureDeck!.Count), masked.StructureDeck);
        // Shows that the copy has deck lists of its own: masking it did not reach the game it came
        // from.
        Assert.DoesNotContain(SpecificCardType.V_Unknown, game.VineDeck);
    }

    /// <summary>
    /// A placement is the triple worker, space, slot. In 0 13 -1 worker 0 is the grande, 13 is
    /// G_DrawVineCard and -1 is no numbered slot; three times -1 is a pass. The last row has the
    /// same numbers under another action kind, and there they are only a list.
    /// </summary>
    [Theory]
    [InlineData("PlaceWorker", new[] { 0, 13, -1 }, "PlaceWorker Grande G_DrawVineCard -1", true)]
    [InlineData("PlaceWorker", new[] { -1, -1, -1 }, "PlaceWorker Pass", false)]
    [InlineData("RequestCompleteIntegerList", new[] { 0, 13, -1 }, "RequestCompleteIntegerList 0 13 -1 ", false)]
    public void PlacementsAreToldFromOtherLists(string kind, int[] numbers, string text, bool grandeDrawsAVine)
    {
        var move = new AIActionHolder { ActionIdentifier = kind, Arguments = [numbers.ToList()] };

        Assert.Equal(text, UctAI.MoveText(move, new RulesFixture()[0], GameState.PlaceWorker));
        Assert.Equal(grandeDrawsAVine, UctAI.isPlaceWorkerMoveOfType(move, ActionSpaceType.G_DrawVineCard, out var grande) && grande);
    }

    /// <summary>Worker, space and slot; the fixture's seats have a grande and two normal workers.</summary>
    [Theory]
    [InlineData(3, GamePhase.SummerPhase, 0, "2 4 1")]
    [InlineData(2, GamePhase.SummerPhase, 0, "2 4 0")]
    [InlineData(2, GamePhase.WinterPhase, 4, "2 10 0")]
    [InlineData(4, GamePhase.WinterPhase, 3, "2 10 1")]
    [InlineData(4, GamePhase.WinterPhase, 2, null)]
    public void TheBookOpensWithASaleAndATraining(int seats, GamePhase phase, int lira, string? placement)
    {
        var position = new RulesFixture(seats, phase).Turn(0);
        position[0].Lira = lira;

        var move = OpeningBook.FindMove(position.Game, position[0].Id, GameState.PlaceWorker);

        // In summer the book answers with space 4, in winter with space 10. With two seats it
        // takes slot 0; with three or four it takes slot 1, which carries the bonus on the
        // standard board. Training is chosen with 4 lira in slot 0 and with 3 lira in slot 1, but
        // 2 lira give no move at all.
        Assert.Equal(placement, move == null ? null : string.Join(' ', (List<int>)move.Arguments![0]));
        // Nothing but the round changes, so the null that follows shows that the book covers the
        // first year only.
        position.Game.CurrentRoundIndex = 1;
        Assert.Null(OpeningBook.FindMove(position.Game, position[0].Id, GameState.PlaceWorker));
    }

    [Theory]
    [InlineData(GamePhase.SummerPhase, 3, 5, "-1 -1 -1")]    // keeps the last worker for winter
    [InlineData(GamePhase.SummerPhase, 3, 0, "0 18 1")]
    [InlineData(GamePhase.SpringPhase, 4, 0, "-1 -1 -1")]    // the field is sold in summer
    public void OnTheExtendedBoardTheBookPassesEarly(GamePhase phase, int seats, int lira, string placement)
    {
        var position = new RulesFixture(seats, phase, [LorvaneOptions.ExtendedBoard]).Turn(0);
        // Takes away the two normal workers and leaves the grande, worker 0, as the last one of
        // three.
        position[0].AvailableWorkers.RemoveRange(1, 2);
        position[0].WorkersPerTurn = 3;
        position[0].Lira = lira;

        var move = OpeningBook.FindMove(position.Game, position[0].Id, GameState.PlaceWorker);

        // A pass is a move with three times -1, not null, so each row must find a move.
        Assert.Equal(placement, string.Join(' ', (List<int>)move!.Arguments![0]));
    }

    [Fact]
    public void GamesOfComputerPlayersEndByThemselvesAlsoSeveralAtOnce()
    {
        var ends = new string[4];
        // Games 0 and 2 have the same set-up, and so do 1 and 3. Each run builds its own game and
        // player and writes only its own array entry, so a difference between the halves points to
        // state shared across threads or to chance that is not seeded.
        Parallel.For(0, ends.Length, i => ends[i] = Play(everything: i % 2 == 1));

        Assert.Equal(ends[..2], ends[2..]);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhoThinksBeatsWhoGuesses(int seed)
    {
        var game = NewGame(2);
        var (thinker, guesser) = (new UctAI(game, DifficultyLevel.Easy), new RandomAI(new SubtractiveRandom(seed)));
        // The player is picked anew before each action, by whose turn it is. The seed varies only
        // the guesser.
        PlayOut(game, () => game.CurrentPlayer == game.PlayerGuidsSorted[0] ? thinker : guesser);
        Assert.True(game.Players.GetAt(0).Value.Score > game.Players.GetAt(1).Value.Score);
    }

    static string Play(bool everything)
    {
        var game = NewGame(4, everything ? [LorvaneOptions.ExtendedBoard, LorvaneOptions.SpecialWorkers, LorvaneOptions.StructureCards] : []);
        game.AdvancedMamasPapas = everything;
        var player = new UctAI(game, DifficultyLevel.Easy);
        // A failed search still answers, so without this handler its error would go unnoticed.
        player.Searched += report => Assert.Null(report.Error);
        PlayOut(game, () => player);
        return $"{game.CurrentRoundIndex} {string.Join(' ', game.Players.Values.Select(seat => seat.ScorePlayer()))}";
    }

    static Game NewGame(int seats, params LorvaneOptions[] options)
    {
        var game = new RulesFixture(seats, GamePhase.StartPhase, options).Game;
        // Drops the wake-up places the fixture handed out, because these games are played from
        // their start.
        Array.Clear(game.WakeUpChart);
        foreach (var seat in game.Players.Values)
            seat.IsAI = true;
        return game;
    }

    static void PlayOut(Game game, Func<IQLNAI> next)
    {
        // The port needs a player before StartGame, which already receives it; after that the loop
        // sets one before each action.
        var port = new AIMessageManager { game = game, Ai = next() };
        new GameLogicController().StartGame(game, port);
        while (!game.MetaGameInfos.GameEnded)
        {
            port.Ai = next();
            port.DoNextAction();
        }
    }

    static RulesFixture SecondYear(params LorvaneOptions[] options)
    {
        var position = new RulesFixture(3, options: options);
        // From round index 1 on the opening book has no move, so a placement asked here is left to
        // the search.
        position.Game.CurrentRoundIndex = 1;
        return position.Turn(0);
    }
}
