using korvo.BaseLogic;

namespace korvo.Logic.QLN.Tests;

public class RulesChangeTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(19)]
    [InlineData(31)]
    [InlineData(GameLogicController.NewestVersion)]
    public void AGameHasTheChangesUpToItsOwnVersion(int version) =>
        Assert.Equal(Enum.GetValues<RulesChange>().Where(change => version == 0 || (int)change < 100 * (version + 1)), ChangesIn(version));

    [Fact]
    public void EachChangeCanBeTakenBackAlone()
    {
        var all = Enum.GetValues<RulesChange>();
        Assert.All(all, change => Assert.Equal(all.Where(other => other != change), ChangesIn((int)change)));
    }

    static IEnumerable<RulesChange> ChangesIn(int version)
    {
        var game = new Game { NetworkGameInfos = new NetworkGameInfos { Version = version } };
        return Enum.GetValues<RulesChange>().Where(change => change.In(game));
    }
}
