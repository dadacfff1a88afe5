/*
 * Checks in which phases and rows of the wake-up chart Game.PassingHasChoice answers yes, and that
 * it answers no once all options are off.
 */
using static korvo.Logic.QLN.GamePhase;

namespace korvo.Logic.QLN.Tests;

public class GameTests
{
    [Theory]
    [InlineData(SpringPhase, 4, false, true)]
    [InlineData(SpringPhase, 6, false, false)]
    [InlineData(SummerPhase, 4, false, false)]
    [InlineData(SummerPhase, 6, false, true)]
    [InlineData(FallPhase,   4, false, true)]
    [InlineData(WinterPhase, 4, false, true)]
    [InlineData(WinterPhase, 6, false, false)]
    [InlineData(WinterPhase, 6, true,  true)]       // the first row of the next year is taken
    [InlineData(EndPhase,    4, false, false)]
    public void SomeRowsGiveAChoiceWithThePass(GamePhase phase, int row, bool firstRowTaken, bool expected)
    {
        var game = new RulesFixture(phase: phase, options: [LorvaneOptions.ExtendedBoard]);
        game.Game.WakeUpChart = new Guid[7];
        // Rows are indexes from 0 into the seven entries: row 4 gives a choice in spring, fall and
        // winter, row 6 in summer.
        game.Game.WakeUpChart[row] = game[0].Id;
        if (firstRowTaken)
            game.Game.PassedPlayersWakeUpChart[0] = game[1].Id;

        Assert.Equal(expected, game.Game.PassingHasChoice(game[0]));
        // Chart and phase stay as they are, so a yes from above can turn into a no only through
        // the options.
        game.Game.LorvaneOptions = new bool[4];
        Assert.False(game.Game.PassingHasChoice(game[0]));
    }
}
