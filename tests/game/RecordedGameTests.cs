using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

public class RecordedGameTests
{
    static readonly string[] Games = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "recorded"));

    /// <summary>Random games hardly ever come to these. Each has tests of its own, which fail without it.</summary>
    static readonly RulesChange[] TestedAlone =
    [
        RulesChange.FirstOldRowIsFollowed, RulesChange.ParentsBeforeTheirCards, RulesChange.NoIdleTurnAtTheBarn,
        RulesChange.HighestWineAgesFirst, RulesChange.OracleFindsACard, RulesChange.LastPersonWins, RulesChange.OracleIsAskedFirst,
    ];

    /// <summary>Saved and online games go on by the rules under which they began, whatever has changed since.</summary>
    [Fact]
    public void RecordedGamesTakeTheSameCourse()
    {
        var differences = Games.AsParallel().AsOrdered().Select(path => RecordedGame.Read(path).Difference()).OfType<string>().ToList();
        Assert.True(differences.Count == 0, $"{differences.Count} of {Games.Length} games:\n" + string.Join('\n', differences));
    }

    /// <summary>CONTRIBUTING.md says how, under "A changed rule".</summary>
    [Fact]
    public void EveryVersionOfTheRulesIsRecorded() =>
        Assert.Empty(RandomGame.Versions.Except(Games.Select(RecordedGame.VersionOf)));

    /// <summary>Nobody spoils a new rule unseen: without it, one of the games would take another course.</summary>
    [Fact]
    public void EachChangeOfTheNewestRulesMattersInOneOfTheirGames()
    {
        var games = Games.Where(path => RecordedGame.VersionOf(path) == GameLogicController.NewestVersion).Select(RecordedGame.Read).ToList();
        var changes = Enum.GetValues<RulesChange>().Where(change => (int)change / 100 == GameLogicController.NewestVersion).Except(TestedAlone);
        Assert.Empty(changes.AsParallel().Where(change => !games.Exists(game => game.Notices(change))));
    }
}
