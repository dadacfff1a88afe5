/*
 * Checks the edges of the game logic: setting up a game, screening requests, replacing a leaving
 * player and rolling back a failed call. Some tests go through the fixture's Turn, Answer, Pass
 * and EndTurn, others call GameLogicController directly with the game, a player's id and the port.
 * Refusals are compared by their exact text, so rewording a message breaks these tests.
 */
using korvo.BaseLogic;

namespace korvo.Logic.QLN.Tests;

/// <summary>How games begin, which answers are let in, and how seats change hands.</summary>
public class FrontDoorTests
{
    /// <summary>
    /// The expected number is half the seats, rounded up: 3 seats give 2 slots, 5 give 3.
    /// </summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(3, 2)]
    [InlineData(4, 2)]
    [InlineData(5, 3)]
    [InlineData(6, 3)]
    public void SlotsPerSpaceFollowTheNumberOfSeats(int seats, int slots) =>
        Assert.Equal(slots, new RulesFixture(seats).Game.MaxWorkersPerAction);

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    public void OnlyTwoToSixPlay(int seats) =>
        Assert.Equal("Invalid player count", Assert.Throws<RuleException>(() => new RulesFixture(seats)).Message);

    [Fact]
    public void AnAnswerMustComeFromTheRightPlayerAndBeOfTheRightKind()
    {
        var game = new RulesFixture().Turn(0);

        // Seat 1 also sends the wrong kind of reply here, yet hears "Wrong player": the sender is
        // checked before the kind.
        Assert.Equal("Wrong player", RulesFixture.Refusal(() => game.Answer(1, true)));
        Assert.Equal("Not expecting Boolean reply but IntegerList", RulesFixture.Refusal(() => game.Answer(0, true)));
        Assert.Equal("Not expecting Integer reply but IntegerList", RulesFixture.Refusal(() => game.Answer(0, 1)));
        Assert.Equal($"Not expecting EndTurn from this player: {game[0].Id}", RulesFixture.Refusal(() => game.EndTurn(0)));

        game.Pass(0);
        // Cleared by hand to reach the refusals for a round that is waiting for nothing.
        game.Game.RoundDescription.ActionToComplete = null;
        Assert.Equal("RequestEndTurn: No action to complete", RulesFixture.Refusal(() => game.EndTurn(0)));
        Assert.Equal("RequestCompleteBoolean: No action to complete", RulesFixture.Refusal(() => game.Answer(0, true)));
    }

    [Theory]
    [InlineData(GameType.Casual, 3, false)]
    [InlineData(GameType.Casual, 2, true)]
    [InlineData(GameType.Local, 3, true)]
    public void AGameEndsWhenSurrendersLeaveLessThanTwoPeople(GameType type, int people, bool ends)
    {
        foreach (var leave in new[] { GameLogicController.Surrender, GameLogicController.AITakeOver })
        {
            // The extra seat is an AI and doesn't count as a person. With 3 people, one leaving
            // makes 2 and a casual game goes on; with 2 it ends, while a local game ends even with
            // 2 left.
            var table = new RulesFixture(people + 1);
            table.Game.MetaGameInfos.GameType = type;
            table[people].IsAI = true;

            leave(table.Game, table[0].Id, table.Port);

            Assert.Equal(ends, table.Game.MetaGameInfos.GameEnded);
            // The seat isn't removed; it stays in the game, played by an AI and marked as dropped
            // out.
            Assert.True(table[0] is { IsAI: true, DroppedOut: true });
        }
    }

    [Fact]
    public void ALiveGameTakesACallAsAWholeOrNotAtAll()
    {
        // Answering 0 picks the 5 lira, but 5 + 2 - 9 is below zero, so the call fails after parts
        // of it may already have been paid out.
        var table = new RulesFixture().Run(0, new SelectActionAction { ActionsToSelectFrom = [Earn(5), Earn(1)], FollowUpActions = [Earn(2), Earn(-9)] });
        var before = JsonHelper.Serialize(table.Game);

        var call = () => GameLogicController.RequestCompleteInteger(table.Game, table[0].Id, table.Port, 0);
        Assert.Equal("Not enough Lira", Assert.Throws<RuleException>(() => GameLogicController.AllOrNothing(table.Game, call)).Message);
        // Comparing the whole serialized game also catches leftovers outside the player's lira.
        Assert.Equal(before, JsonHelper.Serialize(table.Game));
    }

    [Fact]
    public void AGameWithoutTheExpansionShowsNoStructureCards()
    {
        Assert.Equal(SpecificCardType.NONE, GameLogicController.SafeSpecificCardType(new RulesFixture().Game, SpecificCardType.T_Studio));
        // The StructureCards option isn't set here either: SpecialWorkers alone is enough for the
        // card to be shown.
        Assert.Equal(SpecificCardType.T_Studio,
            GameLogicController.SafeSpecificCardType(new RulesFixture(options: [LorvaneOptions.SpecialWorkers]).Game, SpecificCardType.T_Studio));
    }

    static EarnLiraAction Earn(int amount) => new() { Amount = amount };
}
