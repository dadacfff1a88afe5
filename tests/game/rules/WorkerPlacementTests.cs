/*
 * Checks where workers may be placed, what special workers change, and what happens to workers
 * sent ahead to a later season. A test puts workers on spaces directly, opens a turn with Turn or
 * Run, and calls Place with a worker, a space and a slot, where -1 means the extra spot beside the
 * numbered ones. Refusal returns the text with which the game rejects a move. Workers sent ahead
 * lie idle until StartSeason opens the season of their space.
 */
using static korvo.Logic.QLN.Tests.RulesFixture;

namespace korvo.Logic.QLN.Tests;

public class WorkerPlacementTests
{
    static readonly WorkerType[] ChefAndMessenger = [WorkerType.Chef, WorkerType.Messenger];
    static readonly WorkerType[] SoldatoAndChef = [WorkerType.Soldato, WorkerType.Chef];

    [Theory]
    [InlineData(WorkerType.Normal, ActionSpaceType.S_DrawVineCard, 0, "Worker already in this field")]
    [InlineData(WorkerType.Normal, ActionSpaceType.S_DrawVineCard, -1, "Can't place regular worker in extra spot")]
    [InlineData(WorkerType.Normal, ActionSpaceType.S_BuildStructure, 1, "Invalid slot")]
    [InlineData(WorkerType.Normal, ActionSpaceType.W_TrainAWorker, 0, "Can't place worker in future season")]
    [InlineData(WorkerType.Normal, ActionSpaceType.G_GiveATour, 0, "No such space on this board")]
    [InlineData(WorkerType.Normal, ActionSpaceType.Yoke, 0, "No yoke to work at")]
    [InlineData(WorkerType.Normal, ActionSpaceType.StructureSpace1, 0, "No structure here that needs a worker")]
    [InlineData(WorkerType.Chef, ActionSpaceType.S_DrawVineCard, 0, "Chefs cannot bump Chefs")]
    [InlineData(WorkerType.Chef, ActionSpaceType.S_GiveATour, 0, "Can't bump your own workers")]
    [InlineData(WorkerType.Messenger, ActionSpaceType.W_TrainAWorker, -1, "A Messenger needs a slot")]
    public void ImpossiblePlacementsAreRefused(WorkerType worker, ActionSpaceType space, int slot, string text)
    {
        var game = new RulesFixture(specialWorkers: ChefAndMessenger);
        // These two workers are what the refusals run into: a Chef can displace neither the
        // opponent's Chef here nor seat 0's own worker on the tour.
        game.Space(ActionSpaceType.S_DrawVineCard).WorkerFields[0] = new Worker { Owner = game[1].Id, WorkerType = WorkerType.Chef };
        game.Space(ActionSpaceType.S_GiveATour).WorkerFields[0] = new Worker { Owner = game[0].Id };
        game.Give(0, WorkerType.Chef);
        game.Give(0, WorkerType.Messenger);
        game.Turn(0);

        Assert.Equal(text, Refusal(() => game.Place(0, worker, space, slot)));
        // Three workers at the start and two given make five; a refused placement must not have
        // taken one.
        Assert.Equal(5, game[0].AvailableWorkers.Count);
        // The turn has to remain open after a refusal, so a legal placement still goes through.
        Assert.Equal("EndTurn", game.Place(0, WorkerType.Normal, ActionSpaceType.Gain1Coin).Recorder.Question);
    }

    [Fact]
    public void TheGrandeWorkerSharesAFullSpace()
    {
        var game = new RulesFixture();
        game.Space(ActionSpaceType.S_GiveATour).WorkerFields[0] = new Worker { Owner = game[1].Id };

        // An opponent stands in slot 0, so the Grande worker goes to the extra spot and still
        // earns the tour's 2 lira.
        game.Turn(0).Place(0, WorkerType.Grande, ActionSpaceType.S_GiveATour, -1);

        Assert.Equal(2, game[0].Lira);
        Assert.Single(game.Space(ActionSpaceType.S_GiveATour).ExtraWorkers);
    }

    [Fact]
    public void EverySoldatoOfOthersCostsALira()
    {
        var game = new RulesFixture(3, specialWorkers: SoldatoAndChef);
        var tour = game.Space(ActionSpaceType.S_GiveATour);
        tour.WorkerFields[0] = new Worker { Owner = game[1].Id, WorkerType = WorkerType.Soldato };
        tour.WorkerFields[1] = new Worker { Owner = game[2].Id, WorkerType = WorkerType.Soldato };
        game[0].Lira = 1;
        game.Turn(0);
        // Two opposing Soldati cost 2 lira, one to each owner. With only 1 the placement is
        // refused as a whole, and neither owner is paid a part.
        Assert.Equal("Not enough Lira", Refusal(() => game.Place(0, WorkerType.Normal, ActionSpaceType.S_GiveATour, -1)));
        Assert.Equal((1, 0, 0), (game[0].Lira, game[1].Lira, game[2].Lira));

        game[0].Lira = 2;
        game.Place(0, WorkerType.Normal, ActionSpaceType.S_GiveATour, -1);

        // The 2 lira are spent on the Soldati and the tour then pays 2, so seat 0 ends where it
        // began. The toll has to be paid beforehand; the tour's income can't cover it.
        Assert.Equal((2, 1, 1), (game[0].Lira, game[1].Lira, game[2].Lira));
    }

    [Fact]
    public void AChefSendsAnOpponentHomeAndOwesABumpedSoldatoNothing()
    {
        var game = new RulesFixture(specialWorkers: SoldatoAndChef);
        var tour = game.Space(ActionSpaceType.S_GiveATour);
        tour.WorkerFields[0] = new Worker { Owner = game[1].Id, WorkerType = WorkerType.Soldato };
        game.Give(0, WorkerType.Chef);
        game[0].Lira = 1;

        game.Turn(0).Place(0, WorkerType.Chef, ActionSpaceType.S_GiveATour);

        Assert.Equal(WorkerType.Chef, tour.WorkerFields[0]!.WorkerType);
        Assert.Equal(WorkerType.Soldato, game[1].AvailableWorkers[^1].WorkerType);
        // Seat 0 has its 1 lira plus the tour's 2. Had the displaced Soldato still taken its toll,
        // the result would be 2 and 1.
        Assert.Equal((3, 0), (game[0].Lira, game[1].Lira));
    }

    [Fact]
    public void AMessengerActsInItsSeasonInPlaceOfAPlacement()
    {
        var game = new RulesFixture(specialWorkers: ChefAndMessenger);
        game.Give(0, WorkerType.Messenger);
        game.Turn(0).Place(0, WorkerType.Messenger, ActionSpaceType.W_TrainAWorker);
        // Nothing is trained yet: the placement in summer only reserves the space.
        Assert.Equal(2, game[0].WorkersPerTurn);

        // Training costs 4 lira, which are needed when the Messenger acts, not when it is placed.
        game[0].Lira = 4;
        game.StartSeason(new StartWinterAction());

        Assert.Equal(3, game[0].WorkersPerTurn);
        // Three workers and the Messenger, less the Messenger on the board, make three. The newly
        // trained worker counts for later years and is not at hand yet.
        Assert.Equal(3, game[0].AvailableWorkers.Count);
        Assert.Equal("EndTurn", game.Recorder.Question);
        Assert.Equal("PlaceWorker", game.EndTurn(0).Recorder.Question);
    }

    [Fact]
    public void PlannedWorkersActOneAfterTheOtherWhenTheirSeasonStarts()
    {
        var game = new RulesFixture();
        game.Run(0, new PlaceWorkerAction { Planner = true });
        // A planner must choose a later season and can't pass, and both refusals leave the
        // question open for the valid placement that follows.
        Assert.Equal("Can only use Planner actions in future seasons", Refusal(() => game.Place(0, WorkerType.Normal, ActionSpaceType.S_GiveATour)));
        Assert.Equal("Can't pass as Planner", Refusal(() => game.Pass(0)));
        game.Place(0, WorkerType.Normal, ActionSpaceType.W_TrainAWorker).EndTurn(0);
        game.StopAsking().Run(1, new PlaceWorkerAction { Planner = true }).Place(1, WorkerType.Normal, ActionSpaceType.W_DrawWineOrderCard).EndTurn(1);

        game[0].Lira = 4;
        game.StartSeason(new StartWinterAction());
        // Seat 1 acts first although it placed second. Seat 0's training must wait for the end of
        // that turn, so its workers and lira are still unchanged.
        Assert.Equal((2, 1), (game[0].WorkersPerTurn, game[1].NewCards.Count));
        game.EndTurn(1);
        Assert.Equal((3, 0), (game[0].WorkersPerTurn, game[0].Lira));
        Assert.Equal("PlaceWorker", game.EndTurn(0).Recorder.Question);
    }

    [Fact]
    public void PassingInSummerPaysTheBonusOfFall()
    {
        var game = new RulesFixture(options: [LorvaneOptions.ExtendedBoard]);

        game.Turn(1).Pass(1);   // on the third row: a summer visitor

        Assert.True(game[1].HasPassed);
        // The turn has not been ended, so the bonus is still among the new cards; Single makes
        // sure that one kind of card was drawn.
        Assert.Equal(CardType.SummerVisitorCard, game[1].NewCards.Keys.Single());
    }

    [Fact]
    public void TheYokeUprootsOrHarvestsOnceAYear()
    {
        var game = new RulesFixture();
        game[0].Buildings[(int)StructureType.Yoke] = true;
        game[0].FieldsVine[0].Add(SpecificCardType.V_Malvasia);

        // The first answer chooses to harvest rather than uproot, the second picks field 0.
        game.Turn(0).Place(0, WorkerType.Normal, ActionSpaceType.Yoke).Answer(0, 1).Answer(0, 0);
        Assert.True(game[0].FieldsHarvestedThisYear[0]);

        // A new turn in the same year finds the first worker still at the yoke, which has room for
        // only one.
        game.StopAsking().Turn(0);
        Assert.Equal("Worker already at yoke", Refusal(() => game.Place(0, WorkerType.Normal, ActionSpaceType.Yoke)));
    }

    [Fact]
    public void TheHookForDevelopersIsOffUnlessTheHostSwitchesItOn()
    {
        var game = new RulesFixture().Turn(0);
        // While the hook is off, the special number is treated as an ordinary worker index and
        // refused.
        Assert.Equal("Invalid worker index", Refusal(() => game.Answer(0, [-999, 0, 5])));

        ActionController.AllowCheatCodes = true;
        try
        {
            game.Answer(0, [-999, 0, 5]);
        }
        finally
        {
            // The switch is static and outlives this test, so it has to be turned off even if the
            // answer throws. Otherwise later tests would run with the hook on.
            ActionController.AllowCheatCodes = false;
        }
        Assert.Equal(5, game[0].Lira);
        // The hook changes the lira without using up the placement, so the same question is still
        // open.
        Assert.Equal("PlaceWorker", game.Recorder.Question);
    }
}
