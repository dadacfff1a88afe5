/*
 * Checks what training a worker costs and who may be taken back from the board. Actions are run
 * directly or reached by placing workers, and Refusal catches the message when an answer breaks a
 * rule. A worker to take back is named by three numbers: the space, 1 for the extra spot or 0 for
 * a numbered field, and the position there. Negative spaces stand for other places, -1 for the
 * yoke and -2 for the newly trained workers.
 */
using static korvo.Logic.QLN.Tests.RulesFixture;

namespace korvo.Logic.QLN.Tests;

public class TrainingTests
{
    /// <summary>
    /// The order matters: a player's SpecialWorkers flags follow it, so the soldato is the second
    /// flag.
    /// </summary>
    static readonly WorkerType[] SpecialWorkers = [WorkerType.Farmer, WorkerType.Soldato];

    /// <summary>
    /// A discount of 5 on a price of 4 makes the training free and returns no lira.
    /// </summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(1, 3)]
    [InlineData(5, 0)]
    public void TrainingCostsFourLiraLessTheDiscount(int discount, int price)
    {
        var game = new RulesFixture();
        game[0].Lira = 10;

        game.Run(0, new TrainWorkerAction { Discount = discount });

        Assert.Equal(10 - price, game[0].Lira);
        // Without UsableNow the new worker waits in NewlyTrainedWorkers and raises neither number
        // yet.
        Assert.Equal((3, 3), (game[0].WorkersPerTurn, game[0].AvailableWorkers.Count));
        Assert.Equal(game[0].Id, game.Game.NewlyTrainedWorkers.Single().Owner);
    }

    [Fact]
    public void NobodyTrainsASixthWorker()
    {
        var game = new RulesFixture();
        game[0].WorkersPerTurn = 5;
        // The discount makes the training free, so the refusal can't come from an empty purse.
        Assert.Equal("Can't train any more workers", Refusal(() => game.Run(0, new TrainWorkerAction { Discount = 4 })));
    }

    [Fact]
    public void TheOwnerOfTheAcademyEarnsFromOthers()
    {
        var game = new RulesFixture();
        game[1].StructureCards[0] = (StructureCard)game.Game.AllCards[(int)SpecificCardType.T_Academy];
        game[0].Lira = game[1].Lira = 5;

        game.Run(0, new TrainWorkerAction());
        // The trainer pays 4 for the worker and 1 to the academy's owner: 5 - 4 - 1 = 0 and 5 + 1
        // = 6.
        Assert.Equal((0, 6), (game[0].Lira, game[1].Lira));
        // Paying the owner must not leave the turn with seat 1.
        Assert.Equal(game[0].Id, game.Game.CurrentPlayer);
    }

    /// <summary>
    /// With 5 lira both kinds can be paid, so the player chooses. With 4 only a normal worker is
    /// affordable, and the question is skipped.
    /// </summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(4, false)]
    public void ASpecialWorkerCostsOneLiraMore(int lira, bool offered)
    {
        var game = new RulesFixture(specialWorkers: SpecialWorkers);
        game[0].Lira = lira;
        game.Run(0, new TrainWorkerAction { UsableNow = true });
        Assert.Equal(offered ? "ChooseWorkerType" : "EndTurn", game.Recorder.Question);
        if (!offered)
            return;

        Assert.Equal("Can't take this worker type", Refusal(() => game.Answer(0, (int)WorkerType.Grande)));
        game.Answer(0, (int)WorkerType.Soldato);
        Assert.Equal(0, game[0].Lira);
        Assert.Equal([false, true], game[0].SpecialWorkers);
        // UsableNow puts the worker at the end of the available ones straight away.
        Assert.Equal(WorkerType.Soldato, game[0].AvailableWorkers[^1].WorkerType);
    }

    [Fact]
    public void AProducerPlacedAheadStaysToo()
    {
        var game = new RulesFixture(options: [LorvaneOptions.ExtendedBoard]);
        (game[0].Lira, game[0].CardHand) = (2, [SpecificCardType.S_Producer]);
        game.Space(ActionSpaceType.S_PlayVisitorCard).WorkerFields[0] = new() { Owner = game[0].Id };
        // A second worker on the board gives the producer somebody it may fetch.
        game.Space(ActionSpaceType.W_TrainAWorker).WorkerFields[0] = new() { Owner = game[0].Id };
        // The last space visited is deliberately not the producer's, so the refusal has to find
        // the worker whose card is being played in another way.
        game.Game.LastActionSpaceVisited = ActionSpaceType.W_TrainAWorker;

        game.StartSeason(new StartSummerAction()).Answer(0, 0);
        Assert.Equal("Can't pick up the Producer", Refusal(() => game.Answer(0, (int)ActionSpaceType.S_PlayVisitorCard, 0, 0)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void TheProducerTakesBackOthersButNotItself(int slot)
    {
        var game = new RulesFixture(3);
        var visitors = game.Space(ActionSpaceType.S_PlayVisitorCard);
        game[0].CardHand.Add(SpecificCardType.S_Producer);
        game[0].Lira = 2;
        game.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.Gain1Coin).StopAsking();
        visitors.ExtraWorkers.Add(new Worker { Owner = game[0].Id });     // stands before a producer on the extra spot
        // Leaves just the grande worker, which is placed next. The final count of 2 is therefore
        // made up of the two workers taken back.
        game[0].AvailableWorkers.RemoveAll(worker => worker.WorkerType == WorkerType.Normal);

        game.Turn(0).Place(0, WorkerType.Grande, ActionSpaceType.S_PlayVisitorCard, slot).Answer(0, 0);
        // On the extra spot the producer stands at position 1 behind the earlier worker, otherwise
        // in field 0.
        var producer = slot < 0 ? new[] { 0, 1, 1 } : [0, 0, 0];
        Assert.Equal("Can't pick up the Producer", Refusal(() => game.Answer(0, producer)));
        game.Answer(0, [0, 1, 0]).Answer(0, true);
        if (slot < 0)
            producer[2]--;      // moved up when the other one left
        // Asked again because taking the first worker shifts the extra spot from position 1 to 0;
        // a position remembered from before would now miss the producer.
        Assert.Equal("Can't pick up the Producer", Refusal(() => game.Answer(0, producer)));
        game.Answer(0, [(int)ActionSpaceType.Gain1Coin, 1, 0]);

        Assert.Equal(2, game[0].AvailableWorkers.Count);
    }

    [Theory]
    [InlineData(ActionSpaceType.S_GiveATour)]
    [InlineData(ActionSpaceType.Yoke)]
    [InlineData(ActionSpaceType.StructureSpace2)]
    public void TheGrandeWorkerIsFoundWhereverItStands(ActionSpaceType place)
    {
        var game = new RulesFixture();
        // The grande worker comes first among a new player's workers.
        var grande = game[0].AvailableWorkers[0];
        game[0].AvailableWorkers.RemoveAt(0);
        if (place == ActionSpaceType.Yoke)
            game[0].YokeWorker = grande;
        else if (place == ActionSpaceType.StructureSpace2)
            game[0].StructureWorkers[1] = grande;
        else
            game.Space(place).ExtraWorkers.Add(grande);

        // There is one grande worker to find, so it comes back without a question.
        game.Run(0, new RetrieveWorkerAction { GrandeOnly = true });

        Assert.Equal("EndTurn", game.Recorder.Question);
        Assert.Equal(WorkerType.Grande, game[0].AvailableWorkers[^1].WorkerType);
    }

    [Fact]
    public void AWinterPassClearsTheBoardButTheHistoryRemembers()
    {
        var game = new RulesFixture(phase: GamePhase.WinterPhase, options: [LorvaneOptions.ExtendedBoard]);
        // Exactly the price of a training.
        game[0].Lira = 4;
        game.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.W_TrainAWorker).StopAsking();

        game.Turn(0).Pass(0);
        Assert.Empty(game.Game.NewlyTrainedWorkers);
        Assert.Null(game.Space(ActionSpaceType.W_TrainAWorker).WorkerFields[0]);

        // Built after the board was cleared, so the trained and the placed worker must come from
        // what the game has recorded of the year.
        var year = new History(game.Game);
        Assert.Equal(game[0].Id, year.NewlyTrainedWorkers.Single().Owner);
        Assert.Single(year.ActionSpaces.SelectMany(space => space.ExtraWorkers));
    }

    [Fact]
    public void OnlyOwnWorkersComeBack()
    {
        var game = new RulesFixture();
        game.Space(ActionSpaceType.S_GiveATour).WorkerFields[0] = new Worker { Owner = game[1].Id };
        game.Game.NewlyTrainedWorkers.Add(new Worker { Owner = game[1].Id });
        game.Run(0, new RetrieveWorkerAction());

        Assert.Equal("Worker doesn't belong to player", Refusal(() => game.Answer(0, [(int)ActionSpaceType.S_GiveATour, 0, 0])));
        Assert.Equal("Worker doesn't belong to player", Refusal(() => game.Answer(0, [-2, -2, 0])));
        // Seat 0 has nobody on the yoke, which is reported as a missing worker and not as a
        // foreign one.
        Assert.Equal("Missing yoke worker", Refusal(() => game.Answer(0, [-1, -1, -1])));
    }
}
