/*
 * Plays short scripted games to check what a special worker changes on the space where it stands.
 * A test builds a RulesFixture, often through GameWith, arranges purses, hands and board, and then
 * drives the game with Place, Run and Answer. Answers must come in the order in which the rules
 * ask, since each one completes the step that is pending. Results are read from the players and
 * from Recorder.Question, where "EndTurn" shows that no further choice was offered. Games are
 * built inside the tests, so no state passes from one to another.
 */
using korvo.BaseLogic;
using static korvo.Logic.QLN.Tests.RulesFixture;

namespace korvo.Logic.QLN.Tests;

/// <summary>What each special worker adds where it is put. Chef, soldato and messenger stand with the placement.</summary>
public class SpecialWorkerTests
{
    /// <summary>
    /// Chef is the second special worker type of the game, and seat 0 gets the worker under test on
    /// top of its usual ones.
    /// </summary>
    static RulesFixture GameWith(WorkerType worker, int seats = 3, GamePhase phase = GamePhase.SummerPhase, LorvaneOptions[]? options = null)
    {
        var game = new RulesFixture(seats, phase, options, [worker, WorkerType.Chef]);
        game.Give(0, worker);
        return game;
    }

    /// <summary>
    /// Slot 0 of the tour pays 2 lira by itself, so 3 shows the bonus lira added. Gain1Coin has no
    /// bonus to add and stays at 1.
    /// </summary>
    [Fact]
    public void TheFarmerGetsTheBonusOfAnySlot()
    {
        var game = GameWith(WorkerType.Farmer).Turn(0).Place(0, WorkerType.Farmer, ActionSpaceType.S_GiveATour, 0);
        Assert.Equal(3, game[0].Lira);

        game = GameWith(WorkerType.Farmer).Turn(0).Place(0, WorkerType.Farmer, ActionSpaceType.Gain1Coin, 0);
        Assert.Equal(1, game[0].Lira);
    }

    /// <summary>
    /// Slot 0 has no bonus, so the mafioso is asked: yes gives 2 + 2 = 4, no leaves 2. Slot 1 pays
    /// 2 + 1 = 3 and must not ask, which the null stands for.
    /// </summary>
    [Theory]
    [InlineData(0, true, 4)]
    [InlineData(0, false, 2)]
    [InlineData(1, null, 3)]
    public void TheMafiosoActsTwiceWhereThereIsNoBonus(int slot, bool? again, int lira)
    {
        var game = GameWith(WorkerType.Mafioso).Turn(0).Place(0, WorkerType.Mafioso, ActionSpaceType.S_GiveATour, slot);
        if (again is { } answer)
            game.Answer(0, answer);
        Assert.Equal("EndTurn", game.Recorder.Question);
        Assert.Equal(lira, game[0].Lira);
    }

    [Fact]
    public void TheProfessoreTakesBackANormalWorkerOfTheSeason()
    {
        var game = GameWith(WorkerType.Professore);
        game.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.S_DrawVineCard).StopAsking();
        game.Turn(0).Place(0, WorkerType.Professore, ActionSpaceType.S_GiveATour).Answer(0, true);

        // The professore stands on the tour itself and is no regular worker, so naming its own
        // place is refused. The refusal leaves the question open for the next answer.
        Assert.Equal("Can only return regular workers", Refusal(() => game.Answer(0, [(int)ActionSpaceType.S_GiveATour, 0, 0])));
        game.Answer(0, [(int)ActionSpaceType.S_DrawVineCard, 0, 0]);

        // Three usual workers and the professore make four; two were placed and one came back.
        Assert.Equal(3, game[0].AvailableWorkers.Count);
        Assert.Equal(2, game[0].Lira);
    }

    [Fact]
    public void ThePoliticoBuysTheBonusASecondTime()
    {
        var game = GameWith(WorkerType.Politico);
        game[0].RedGrapes[3] = true;
        game[0].Lira = 1;
        game.Turn(0).Place(0, WorkerType.Politico, ActionSpaceType.S_SellGrapes, 1);
        game.Answer(0, 0);
        // The sale needs two lists, and the red grape of value 3 goes in the first. The answer
        // after it accepts the politico's offer.
        GameLogicController.RequestCompleteIntegerList2(game.Game, game[0].Id, game.Port, [3], []);
        game.Answer(0, true);

        // One point for the slot's bonus and one for its repetition. The purse goes 1 + 1 for the
        // grape - 1 for the politico = 1.
        Assert.Equal(2, game[0].Score);
        Assert.Equal(1, game[0].Lira);
    }

    [Fact]
    public void TheOracleDrawsOneCardMoreAndDiscardsOne()
    {
        var game = GameWith(WorkerType.Oracle);
        game[0].IsAI = true;    // cards go straight into the hand
        game.Turn(0).Place(0, WorkerType.Oracle, ActionSpaceType.S_DrawVineCard);
        game.Answer(0, true);
        // Both cards are in the hand while the discard is pending, and that question must not be
        // taken for the one about the hand limit.
        Assert.Equal((2, false), (game[0].CardHand.Count, ActionController.AsksForHandLimit(game.Game)));
        game.Answer(0, [1]);

        Assert.Single(game[0].CardHand);
        Assert.False(game[0].OracleDraw);
    }

    /// <summary>
    /// With an empty deck and one discarded card there is a single card to draw. A second one can't
    /// follow, so the oracle's offer is left out instead of failing halfway.
    /// </summary>
    [Fact]
    public void TheOracleIsSilentAtTheLastCardOfAPile()
    {
        var game = GameWith(WorkerType.Oracle);
        game[0].IsAI = true;
        (game.Game.VineDeck, game.Game.VineDiscard) = ([], [SpecificCardType.V_Pinot]);
        game.Turn(0).Place(0, WorkerType.Oracle, ActionSpaceType.S_DrawVineCard);

        Assert.Equal("EndTurn", game.Recorder.Question);
        Assert.Single(game[0].CardHand);
    }

    [Fact]
    public void AMessengerWhoPlaysTheProducerStays()
    {
        var game = new RulesFixture(specialWorkers: [WorkerType.Messenger, WorkerType.Chef]);
        game.Space(ActionSpaceType.S_PlayVisitorCard).WorkerFields[0] =
            new Worker { Owner = game[1].Id, WorkerType = WorkerType.Messenger, ToBeActivatedMessenger = true };
        (game[1].Lira, game[1].CardHand) = (2, [SpecificCardType.S_Producer]);
        // The yoke worker gives the producer somebody to fetch; without it the card would have no
        // legal action, as in ALoneMessengerFindsNoWorkForTheProducer.
        game[1].YokeWorker = new Worker { Owner = game[1].Id };

        // The messenger acts after seat 0 has passed and ended its turn, so the next answer comes
        // from seat 1 and picks its only card.
        game.Turn(0).Pass(0).EndTurn(0).Answer(1, 0);
        Assert.Equal("Can't pick up the Producer", Refusal(() => game.Answer(1, [(int)ActionSpaceType.S_PlayVisitorCard, 0, 0])));
    }

    [Theory]
    [InlineData(true, "SelectAction")]
    [InlineData(false, "EndTurn")]
    public void TheMerchantDrawsWhenAllOthersHavePassed(bool allPassed, string question)
    {
        // Three seats are needed here, so that one opponent can still be in the game while the
        // other has passed.
        var game = GameWith(WorkerType.Merchant);
        game[1].HasPassed = true;
        game[2].HasPassed = allPassed;
        game.Turn(0).Place(0, WorkerType.Merchant, ActionSpaceType.S_GiveATour);
        Assert.Equal(question, game.Recorder.Question);
    }

    [Fact]
    public void TheTravelerUsesASpaceOfThePast()
    {
        var game = GameWith(WorkerType.Traveler, 2, GamePhase.FallPhase, [LorvaneOptions.ExtendedBoard]);
        game.Turn(0);
        // The refusal for a normal worker proves that the space really is out of season before the
        // traveler uses it.
        Assert.Equal("Can't place worker in prior season", Refusal(() => game.Place(0, WorkerType.Normal, ActionSpaceType.G_GiveATour)));

        game.Place(0, WorkerType.Traveler, ActionSpaceType.G_GiveATour, 1);     // closed to others in a game of two

        Assert.Equal(3, game[0].Lira);
    }

    [Theory]
    [InlineData(new[] { SpecificCardType.W_Merchant, SpecificCardType.V_Pinot }, null, SpecificCardType.W_Merchant)]
    [InlineData(new[] { SpecificCardType.W_Merchant, SpecificCardType.S_Surveyor }, false, SpecificCardType.S_Surveyor)]
    [InlineData(new[] { SpecificCardType.W_Merchant, SpecificCardType.S_Surveyor }, true, SpecificCardType.W_Merchant)]
    public void TheInnkeeperBuysAVisitorFromAGuest(SpecificCardType[] hand, bool? winter, SpecificCardType stolen)
    {
        // Seat 2 is the guest on the tour. Seat 1 holds the same cards but has no worker there, so
        // only the guest may be chosen.
        var game = GameWith(WorkerType.Innkeeper);
        game.Space(ActionSpaceType.S_GiveATour).WorkerFields[1] = new Worker { Owner = game[2].Id };
        game[1].CardHand.AddRange(hand);
        game[2].CardHand.AddRange(hand);
        game[0].Lira = 1;

        game.Turn(0).Place(0, WorkerType.Innkeeper, ActionSpaceType.S_GiveATour).Answer(0, true);
        Assert.Equal("Can't select this opponent", Refusal(() => game.Answer(0, [1])));

        // A search that tries the answer leaves no trace in this game.
        var before = JsonHelper.Serialize(game.Game.RoundDescription);
        GameLogicController.RequestCompleteIntegerList(game.Game.PrivateCopy(), game[0].Id, new QLNDummyMessageManager(), [2]);
        Assert.Equal(before, JsonHelper.Serialize(game.Game.RoundDescription));

        game.Answer(0, [2]);
        // A hand with one visitor leaves nothing to choose, so the first row expects no question
        // about the season.
        if (winter is { } answer)
        {
            // A reloaded game knows whom to ask about from the pending step alone.
            Assert.Equal(game[2].Id, Assert.IsType<ChooseWinterOverSummerAction>(game.Game.RoundDescription.ActionToComplete).victimPlayerId);
            game.Answer(0, answer);
        }
        // Seat 0 is no AI here, so the stolen card is looked for in the hand after the turn has
        // ended.
        game.EndTurn(0);

        Assert.Equal([stolen], game[0].CardHand);
        // The innkeeper has 1 + 2 from the tour - 1 paid = 2, and the guest receives that 1.
        Assert.Equal((2, 1), (game[0].Lira, game[2].Lira));
    }

    /// <summary>
    /// Peers compute the same game separately, so the stolen card must follow from the game's
    /// state. Two games built alike therefore have to agree, while a copy takes the first card.
    /// </summary>
    [Fact]
    public void TheInnkeeperStealsTheSameCardOnEveryPeerAndTheFirstOneInACopy()
    {
        SpecificCardType[] hand = [.. Enumerable.Range((int)SpecificCardType.W_Merchant, 30).Select(card => (SpecificCardType)card)];
        SpecificCardType Steal(bool copy)
        {
            var game = GameWith(WorkerType.Innkeeper);
            game.Game.Copy = copy;
            game.Game.GiftingPlayer = game[1].Id;
            game[1].CardHand.AddRange(hand);
            game.Run(0, new ChooseWinterOverSummerAction()).EndTurn(0);
            return game[0].CardHand.Single();
        }

        Assert.Equal(Steal(copy: false), Steal(copy: false));
        // Guards against a pick that is constantly the first card. It relies on this setup
        // choosing another one, so a change to the setup can also affect this line.
        Assert.NotEqual(hand[0], Steal(copy: false));
        Assert.Equal(hand[0], Steal(copy: true));
    }

    // Each purse holds the fee and the prices, and not a lira more: 4 for a worker, 2 for a Buyer, 8 for the Stonemason, 1 for the Politico.
    [Theory]
    [InlineData(WorkerType.Mafioso, ActionSpaceType.W_TrainAWorker, 2, 9, 0)]
    [InlineData(WorkerType.Normal, ActionSpaceType.S_PlayVisitorCard, 1, 11, 1)]
    [InlineData(WorkerType.Politico, ActionSpaceType.S_PlayVisitorCard, 1, 14, 2)]
    public void ASoldatosFeeCountsOnceAlsoForOptionalSteps(WorkerType worker, ActionSpaceType space, int slot, int lira, int buyers)
    {
        // The sums are 1 + 4 + 4 = 9, 1 + 2 + 8 = 11 and 1 + 2 + 2 + 8 + 1 = 14. A fee charged
        // again for the repeated or the bonus action would leave the purse short.
        var game = new RulesFixture(6, buyers > 0 ? GamePhase.SummerPhase : GamePhase.WinterPhase, specialWorkers: [WorkerType.Soldato, WorkerType.Mafioso]);
        game.Space(space).WorkerFields[0] = new Worker { Owner = game[1].Id, WorkerType = WorkerType.Soldato };
        game.Give(0, worker);
        game[0].Lira = lira;
        // The default answer 0 takes the first card, so the Buyers must lie before the Stonemason.
        game[0].CardHand = [.. Enumerable.Repeat(SpecificCardType.S_Buyer, buyers), SpecificCardType.S_Stonemason];

        game.Turn(0).Place(0, worker, space, slot);
        // Accepts whatever is offered until the turn can end, so that no optional step goes
        // unpaid. For a building it names the first one not yet built.
        while (game.Recorder.Question != "EndTurn")
            _ = game.Recorder.Question switch
            {
                "Optional" or "SelectGrapeToEarn" => game.Answer(0, true),
                "ChooseWorkerType" => game.Answer(0, (int)WorkerType.Normal),
                "BuildStructure" => game.Answer(0, Array.IndexOf(game[0].Buildings, false)),
                _ => game.Answer(0, 0),
            };

        Assert.Equal((0, 1), (game[0].Lira, game[1].Lira));
    }

    [Theory]
    [InlineData(25)]
    [InlineData(30)]
    [InlineData(31)]
    public void ALoneMessengerFindsNoWorkForTheProducer(int version)
    {
        var game = new RulesFixture(specialWorkers: [WorkerType.Messenger, WorkerType.Chef], version: version);
        game.Space(ActionSpaceType.S_PlayVisitorCard).WorkerFields[0] =
            new Worker { Owner = game[1].Id, WorkerType = WorkerType.Messenger, ToBeActivatedMessenger = true };
        // Makes up for the messenger put on the board by hand. With no yoke worker either, the
        // producer could take back nobody but the messenger that plays it.
        game[1].AvailableWorkers.RemoveAt(2);
        (game[1].Lira, game[1].CardHand) = (2, [SpecificCardType.S_Producer]);

        game.Turn(0).Pass(0).EndTurn(0);

        Assert.Single(game.Recorder.Displayed("NoLegalActions"));
        Assert.Equal("EndTurn", game.Recorder.Question);
    }

    /// <summary>
    /// The action is run directly with seat 1 as the allowed opponent. That seat was dealt no
    /// visitor, so the step must end without asking for a victim.
    /// </summary>
    [Fact]
    public void AnInnkeeperPlacedAheadFindsItsGuestsWithoutVisitors()
    {
        var game = GameWith(WorkerType.Innkeeper);
        game.Run(0, new InnkeeperWorkerAction { AllowedOpponents = [game[1].Id] });
        Assert.Equal("EndTurn", game.Recorder.Question);
    }
}
