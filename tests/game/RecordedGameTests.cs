using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

public class RecordedGameTests
{
    static readonly string[] Games = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "recorded"));

    /// <summary>Saved and online games go on by the rules under which they began, whatever has changed since.</summary>
    [Fact]
    public void RecordedGamesTakeTheSameCourse()
    {
        var differences = Games.AsParallel().AsOrdered().Select(RecordedGame.Difference).OfType<string>().ToList();
        Assert.True(differences.Count == 0, $"{differences.Count} of {Games.Length} games:\n" + string.Join('\n', differences));
    }

    /// <summary>CONTRIBUTING.md says how, under "A changed rule".</summary>
    [Fact]
    public void EveryVersionOfTheRulesIsRecorded() =>
        Assert.Empty(RandomGame.Versions.Except(Games.Select(RecordedGame.VersionOf)));
}
