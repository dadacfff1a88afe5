using static korvo.Logic.QLN.LorvaneOptions;

namespace korvo.Logic.QLN.Tests;

/// <summary>What a season brings, and what each row of the wake-up chart earns.</summary>
public class SeasonTests
{
    [Fact]
    public void SpringRebuildsTheWorkers()
    {
        var table = new RulesFixture(specialWorkers: [WorkerType.Chef, WorkerType.Oracle]);
        table[0].SpecialWorkers = [true, true];
        table[1].SpecialWorkers = [false, true];
        table[1].WorkersPerTurn = 4;
        table.StartSeason(new StartSpringAction());

        Assert.Equal([WorkerType.Grande, WorkerType.Chef, WorkerType.Oracle], Workers(0));
        Assert.Equal([WorkerType.Grande, WorkerType.Oracle, WorkerType.Normal, WorkerType.Normal, WorkerType.Normal], Workers(1));

        IEnumerable<WorkerType> Workers(int seat) => table[seat].AvailableWorkers.Select(worker => worker.WorkerType);
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(false, true, 2)]
    [InlineData(true, false, 0)]
    [InlineData(true, true, 1)]
    public void FallBringsVisitors(bool extended, bool cottage, int visitors)
    {
        var table = new RulesFixture(options: extended ? [ExtendedBoard] : []);
        table[0].Buildings[(int)StructureType.Cottage] = cottage;
        table.StartSeason(new StartFallAction());

        for (var visitor = 0; visitor < visitors; visitor++)
        {
            Assert.Equal("SelectAction", table.Recorder.Question);
            table.Answer(0, 1);
            if (table.Recorder.Question == "EndTurn")
                table.EndTurn(0);
        }
        Assert.Equal(visitors, table[0].CardHand.Count);
        Assert.False(table.Recorder.Question == "SelectAction" && table.Game.AwaitingInputFromPlayers.Contains(table[0].Id));
    }

    [Theory]
    [InlineData(7, 0, 0)]
    [InlineData(10, 0, 3)]
    [InlineData(10, 20, 0)]
    public void HandsAreCutAtTheEndOfAYearThatIsNotTheLast(int cards, int score, int discards)
    {
        var table = new RulesFixture(3);
        table.Game.StartPlayer = table[1].Id;
        table[1].CardHand.AddRange(Enumerable.Repeat(SpecificCardType.V_Pinot, cards));
        table[0].Score = score;
        table.StartSeason(new StartEndOfYearAction());

        var asked = table.Recorder.Calls.FindAll(call => call.Operation == "InteractionSelectDiscards").ConvertAll(call => (int)call.Arguments[1]!);
        Assert.Equal(discards > 0 ? [discards] : [], asked);
        Assert.Equal(table[0].Id, table.Game.StartPlayer);
    }

    [Fact]
    public void ANewYearPaysTheIncomeAndRenewsWhatWorksOnceAYear()
    {
        var table = new RulesFixture(phase: GamePhase.WinterPhase);
        (table[0].WindmillUsed, table[0].TastingRoomUsed, table[0].YokeWorker) = (true, true, new() { Owner = table[0].Id });
        table[0].FieldsHarvestedThisYear[1] = true;
        table[1].ResidualPayment = 3;
        table.StartSeason(new StartEndOfYearAction());

        Assert.Equal((1, false, false, null), (table.Game.CurrentRoundIndex, table[0].WindmillUsed, table[0].TastingRoomUsed, table[0].YokeWorker));
        Assert.DoesNotContain(true, table[0].FieldsHarvestedThisYear);
        Assert.Equal((0, 3), (table[0].Lira, table[1].Lira));
    }

    [Theory]
    [InlineData(23)]    // these rules ask for no end of turn after the discard
    [InlineData(31)]
    public void OthersGoOnAfterTheStartPlayersLastStepsOfTheYear(int version)
    {
        var table = new RulesFixture(phase: GamePhase.WinterPhase, options: [ExtendedBoard], version: version);
        table.Game.WakeUpChart = [Guid.Empty, Guid.Empty, table[1].Id, Guid.Empty, Guid.Empty, Guid.Empty, table[0].Id];
        table.Game.StartPlayer = table[0].Id;
        table[0].CardHand.AddRange(Enumerable.Repeat(SpecificCardType.V_Pinot, 8));

        table.Turn(0).Pass(0).EndTurn(0).Answer(0, [7]);
        if (version >= 24)
            table.EndTurn(0);

        Assert.Equal("PlaceWorker", table.Recorder.Question);
        Assert.Equal([table[1].Id], table.Game.AwaitingInputFromPlayers);
        Assert.Equal(table[0].Id, table.Game.PassedPlayersWakeUpChart[0]);
    }

    static readonly Dictionary<(bool, GamePhase), string[]> Bonuses = new()
    {
        [(false, GamePhase.SpringPhase)] = ["", "Draw VineCard", "Draw OrderCard", "EarnLira", "SelectAction", "EarnScore", "worker"],
        [(true, GamePhase.SummerPhase)]  = ["", "EarnLira", "Draw VineCard", "Draw OrderCard", "SelectAction", "EarnScore", "worker"],
        [(true, GamePhase.FallPhase)]    = ["", "", "Draw SummerVisitorCard", "Draw SummerVisitorCard", "Draw WinterVisitorCard", "Draw WinterVisitorCard", "Draw Any"],
        [(true, GamePhase.WinterPhase)]  = ["", "", "", "Draw StructureCard", "PlaceOrMoveStar", "AgeCrushed", "start player"],
    };

    [Fact]
    public void EveryRowPaysItsBonus()
    {
        foreach (var ((extended, phase), bonuses) in Bonuses)
            for (var row = 0; row < bonuses.Length; row++)
            {
                var table = new RulesFixture(phase: phase, options: extended ? [ExtendedBoard, StructureCards] : []);
                table.Game.WakeUpChart = new Guid[7];
                table.Game.WakeUpChart[row] = table.Game.CurrentPlayer = table[0].Id;
                ActionController.AwardWakeupBonus(table.Game, table[0], SpecificCardType.NONE, table.Port);

                var queued = table.Game.RoundDescription.EnqueuedActions is [var first, ..] ? first : null;
                var bonus = queued is DrawAction draw ? $"Draw {draw.CardType}"
                    : queued != null ? queued.Type.ToString()
                    : table[0].AvailableWorkers.Count == 4 ? "worker"
                    : table.Game.StartPlayer == table[0].Id ? "start player" : "";
                Assert.Equal((phase, row, bonuses[row]), (phase, row, bonus));
            }
    }

    [Theory]
    [InlineData(false, GamePhase.SpringPhase, false, 1, "Wakeupchart at selected position is already full: 1")]
    [InlineData(false, GamePhase.SpringPhase, false, 7, "Wakeupchart at selected position is already full: 7")]
    [InlineData(true, GamePhase.SpringPhase, false, 0, "You can't take position 1 on first turn")]
    [InlineData(true, GamePhase.WinterPhase, false, 0, "You can't take position 1 without having the grape token")]
    [InlineData(true, GamePhase.WinterPhase, true, 3, "You must take position 1")]
    public void SomeRowsAreClosed(bool extended, GamePhase phase, bool isStartPlayer, int row, string text)
    {
        var table = new RulesFixture(phase: phase, options: extended ? [ExtendedBoard] : []);
        table.Run(1, new WakeUpChartAction());
        if (isStartPlayer)
            table.Game.StartPlayer = table[1].Id;
        Assert.Equal(text, RulesFixture.Refusal(() => table.Answer(1, row)));
    }
}
