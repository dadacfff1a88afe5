/*
 * Checks the training of the value nets, from single formulas to whole short runs: that a written
 * net says the same in the game, that slopes and targets have the expected values, that a wider
 * net keeps what it takes over, and that a run can stop and go on. PositionOf gives a small
 * position both as a game and as the training reads it, and Tiny gives the recipe for a very short
 * run. Weights and checkpoints go into a temporary folder.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN.AI;
using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

public sealed class TrainingOfNetsTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each test and disposes of it afterwards, so the tests share
    /// neither weights nor checkpoints.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(2, null)]
    [InlineData(5, LorvaneOptions.ExtendedBoard)]
    public void AWrittenNetSaysInTheGameWhatItSaidInTraining(int seats, LorvaneOptions? option)
    {
        var kind = new NetKind(seats, option);
        var (game, position) = PositionOf(kind);
        var net = new TiedNet(kind);
        var parameters = net.DrawParameters(new Random(1));

        WeightFiles.Write(folder, kind.Shape, net.ToComboNet(parameters));
        var files = new WeightFiles(folder);
        var inGame = new LeafEvaluation(game, DifficultyLevel.Hard, new SubtractiveRandom(1), files.Read).EvaluationFunction(game, game.PlayerGuidsSorted[0]);

        // Changes inGame itself, taking out what the seats have in common, so that it can be
        // compared with the net's outputs plus the position's corrections.
        LeafEvaluation.Centre(inGame);
        AssertClose(net.Fold(parameters).Run(position).Zip(position.Corrections, (said, correction) => said + correction), inGame);
        Assert.Same(files.Read(kind.Shape), files.Read(kind.Shape));
    }

    [Fact]
    public void SlopesAreThoseOfTheError()
    {
        var kind = new NetKind(4, LorvaneOptions.ExtendedBoard);
        var lesson = new Lesson(PositionOf(kind).Position, [1, -1, 0.5f, -0.5f]);
        var (net, random) = (new TiedNet(kind), new Random(1));
        var (parameters, slopes) = (net.DrawParameters(random), new float[net.Parameters]);
        net.Fold(parameters).Study(lesson);
        net.TakeSlopes(slopes);

        // The steepest of each stretch, so that every kind of parameter has its turn.
        foreach (var (index, slope) in slopes.Index().Chunk(300).Select(stretch => stretch.MaxBy(one => Math.Abs(one.Item))))
            Assert.Equal(slope, (ErrorWith(index, 1e-3f) - ErrorWith(index, -1e-3f)) / 2e-3f, 1e-3f + 0.1f * Math.Abs(slope));

        // Studies the lesson with one parameter moved, on a copy, so that the next index starts
        // from the drawn values again. The test takes the error at +0.001 less the error at
        // -0.001, divided by 0.002, as the measured slope, and allows 0.001 plus a tenth of the
        // slope for the roughness of floats.
        float ErrorWith(int index, float change)
        {
            float[] changed = [.. parameters];
            changed[index] += change;
            return net.Fold(changed).Study(lesson);
        }
    }

    [Fact]
    public void AWiderNetTakesOverWhatTheBaseNetKnows()
    {
        var (basic, wider) = (new NetKind(4, null), new NetKind(4, LorvaneOptions.StructureCards));
        var (source, net) = (new TiedNet(basic), new TiedNet(wider));
        var parameters = source.DrawParameters(new Random(1));

        // The wider game holds the same position with no structure card laid out, so both nets
        // have to say the same.
        AssertClose(source.Fold(parameters).Run(PositionOf(basic).Position), net.Fold(net.TakeOver(source, parameters)).Run(PositionOf(wider).Position));
    }

    // The net says 0.5 and then 0.2, a correction adds 0.1 to the first, and the end is worth 1.
    [Theory]
    [InlineData(1, false, null, 0.2f + 0.6f * 0.8f - 0.1f)]
    [InlineData(7, false, null, 0.8f * (0.2f + 0.6f * 0.8f) - 0.1f)]
    [InlineData(1, true, null, 0.6f + 0.6f * 0.8f - 0.1f)]
    [InlineData(1, false, 0.4f, (0.2f + 0.6f * 0.8f + 0.4f - 0.25f) / 2 - 0.1f)]
    public void TargetsComeBackwardsFromTheEnd(int year, bool byChance, float? outlook, float target)
    {
        var course = new Course(Viewer: 0, IsLopsided: false) { End = [1, -1] };
        course.Steps.Add(new(new([], [], [0.1f, -0.1f], [], year)) { EndsByChance = byChance, Outlook = outlook is { } own ? [own, -own] : null });
        course.Steps.Add(new(new([], [], [0, 0], [], year + 1)));

        var lessons = new Targets(firstLateYear: 7, optimism: [0.25f]).Lessons(course, position => position.Year == year ? [0.5f, -0.5f] : [0.2f, -0.2f]);

        // Lessons come last step first, so the end's 1 leads. In the first row the earlier target
        // is the next value 0.2, moved 0.6 of the way to 1, which is 0.68, less the correction:
        // 0.58. In year 7 the 0.68 is first scaled by 0.8, giving 0.444. When the step ends by
        // chance, the net's own 0.5 + 0.1 takes the place of the 0.2, giving 0.98. An outlook of
        // 0.4 loses the optimism of 0.25 and is averaged in: (0.68 + 0.15) / 2 - 0.1 = 0.315.
        AssertClose([1, -1, target, -target], lessons.SelectMany(lesson => lesson.Target));
    }

    [Fact]
    public void ATrainingGoesOnWhereItStoppedAndTheThreadsChangeNothing()
    {
        Checkpoint stopped = null!, threaded = null!;
        Parallel.Invoke(() => stopped = Train("one", threads: 1, games: 1), () => threaded = Train("three", threads: 3, games: 1));
        var lines = new List<string>();
        // The same folder as the first run, so it finds that run's checkpoint after game 1 and
        // plays one more.
        var resumed = Train("one", threads: 1, games: 2, lines.Add);

        Assert.Equal(stopped.Finished, threaded.Finished);
        Assert.EndsWith("going on from game 1", lines[0]);
        Assert.Equal(2, resumed.Games);
        Assert.True(resumed.Learning.Steps > stopped.Learning.Steps);
        Assert.NotEqual(stopped.Finished, resumed.Finished);

        Checkpoint Train(string name, int threads, int games, Action<string>? tell = null) => new Training(
            Tiny(new(2, null)) with { Games = games },
            Directory.CreateDirectory(Path.Combine(folder, name)).FullName, new() { MaxDegreeOfParallelism = threads }, tell ?? (_ => { })).Run();
    }

    [Fact]
    public void TheExtendedBoardIsLearntAfterTheBaseBoard()
    {
        var kind = new NetKind(4, LorvaneOptions.ExtendedBoard);

        var finished = new Training(Tiny(kind), folder, new(), _ => { }).Run().Finished!;

        Assert.NotNull(Checkpoint.Load(folder, kind with { Option = null })?.Finished);
        // Counting the finite values catches a NaN as well as a missing parameter.
        Assert.Equal(new TiedNet(kind).Parameters, finished.Count(float.IsFinite));
    }

    static Recipe Tiny(NetKind kind) => new(kind) { FirstGames = 1, FirstSteps = 20, Games = 1, GamesInARound = 1, LastGames = 1, LastSteps = 2 };

    static (Game Game, Position Position) PositionOf(NetKind kind)
    {
        var table = new RulesFixture(kind.Seats, options: kind.Option is { } option ? [option] : []);
        (table[0].Score, table[0].RedWines[3], table[1].Lira, table[1].FieldsVine[0]) = (4, true, 5, [SpecificCardType.V_Merlot]);
        table.Game.StartPlayer = table[0].Id;
        return (table.Game, new Position.Reader(kind.Shape).Read(table.Game, table[0].Id));
    }

    static void AssertClose(IEnumerable<float> expected, IEnumerable<float> actual) =>
        Assert.Equal(expected, actual, (one, other) => Math.Abs(one - other) < 1e-4f);
}
