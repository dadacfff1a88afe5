/*
 * Checks how GetNormalizedFinish turns final scores into one value per seat, and what it does with
 * its resigned flag. NewGame builds a game that ends at 20 points with one player per score; the
 * values come back in the order of the scores and sum to zero.
 */
namespace korvo.Logic.QLN.Tests;

public class FinishTests
{
    [Theory]
    [InlineData(new[] { 20, 20 }, new[] { 0f, 0f })]
    [InlineData(new[] { 25, 20 }, new[] { 0.98f, -0.98f })]
    [InlineData(new[] { 10, 20, 10 }, new[] { -0.525f - 0.4f / 3, 1.05f + 0.8f / 3, -0.525f - 0.4f / 3 })]
    [InlineData(new[] { 10, 0, 0, 0 }, new[] { 1.44f, -0.48f, -0.48f, -0.48f })]
    [InlineData(new[] { 0, 10, 0, 0, 0 }, new[] { -0.375f, 1.5f, -0.375f, -0.375f, -0.375f })]
    [InlineData(new[] { 0, 0, 0, 0, 0, 12 }, new[] { -0.325f, -0.325f, -0.325f, -0.325f, -0.325f, 1.625f })]
    public void RankCountsBeforeTheLead(int[] scores, float[] expected)
    {
        var resigned = true;
        var finish = GameComponentController.GetNormalizedFinish(NewGame(scores), ref resigned);

        Assert.Equal(expected, finish, (one, other) => Math.Abs(one - other) < 1e-5);
    }

    [Theory]
    [InlineData(19, true)]
    [InlineData(20, false)]
    public void NobodyResignedWhenSomebodyReachedTheEnd(int best, bool expected)
    {
        // Starts as true, so the call itself has to clear it: a best score of 19 leaves it
        // standing, 20 equals GameEndingScore and clears it.
        var resigned = true;
        GameComponentController.GetNormalizedFinish(NewGame(3, best, 5), ref resigned);

        Assert.Equal(expected, resigned);
    }

    static Game NewGame(params int[] scores)
    {
        var game = new Game { GameEndingScore = 20, Players = [] };
        foreach (var score in scores)
            game.Players.Add(Guid.NewGuid(), new Player { Score = score });
        return game;
    }
}
