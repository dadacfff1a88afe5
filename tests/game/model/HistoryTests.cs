/*
 * Checks which workers the History of a year shows: those on the yoke, on the spaces, in
 * structures and newly trained. One test lets the fixture run two year ends; the other builds a
 * History directly, after one player has passed and taken his workers back.
 */
namespace korvo.Logic.QLN.Tests;

public class HistoryTests
{
    [Fact]
    public void AYearShowsNoWorkerOfTheYearBefore()
    {
        var game = new RulesFixture(phase: GamePhase.WinterPhase);
        game[0].YokeWorker = new Worker { Owner = game[0].Id, WorkerType = WorkerType.Grande };
        game.Space(ActionSpaceType.S_GiveATour).WorkerFields[0] = new Worker { Owner = game[1].Id };

        // The year ends twice: the first record has the Grande and one placed worker, the second
        // has neither, so both must be gone from the board in between.
        game.StartSeason(new StartEndOfYearAction()).StartSeason(new StartEndOfYearAction());

        var years = game.Game.HistoryList;
        Assert.Equal([WorkerType.Grande, null], years.Select(year => year.YokeWorkers[game[0].Id]?.WorkerType));
        Assert.Equal([1, 0], years.Select(year => year.ActionSpaces.Sum(space => space.WorkerFields.Count(worker => worker != null))));
    }

    [Fact]
    public void WorkersWhoLeftWithAPassAreRemembered()
    {
        var game = new RulesFixture(phase: GamePhase.WinterPhase, options: [LorvaneOptions.ExtendedBoard]);
        var (id, stranger) = (game[0].Id, new Worker { Owner = game[1].Id });
        game.Space(ActionSpaceType.W_TrainAWorker).WorkerFields[0] = new Worker { Owner = id };
        game[0].StructureWorkers[2] = new Worker { Owner = id };
        game.Game.NewlyTrainedWorkers.AddRange([new Worker { Owner = id }, stranger]);

        ActionController.EndOfYearActions(game.Game, game[0], victoryFound: false);
        // Only the first player's workers are taken back, so the stranger stays in the list of
        // newly trained ones.
        game.StopAsking().Run(0, new RetrieveAllWorkersAction { OnlyThisPlayer = id });
        Assert.Equal([stranger], game.Game.NewlyTrainedWorkers);
        var year = new History(game.Game);

        // The worker already taken back is still listed, ahead of the one who stayed.
        Assert.Equal([id, stranger.Owner], year.NewlyTrainedWorkers.Select(worker => worker.Owner));
        // The worker taken off his space turns up among the ExtraWorkers; Single also demands that
        // no other space has one.
        Assert.Equal(id, year.ActionSpaces.SelectMany(space => space.ExtraWorkers).Single().Owner);
        Assert.Equal(id, year.StructureWorkers[id][2]!.Owner);

        // Trained after the last pass: in spring the worker is in the supply, and nowhere else.
        game.StartSeason(new StartSpringAction());
        Assert.Empty(game.Game.NewlyTrainedWorkers);
    }
}
