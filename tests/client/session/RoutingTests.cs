/*
 * Checks what the client derives from the state of a game: the panel for a pick of actions, the
 * prompt of a decision, the last seat on the wake-up chart and the final ranking. The tests build
 * a Game with a few fields that the rule under test needs and compare what a static call returns;
 * the ranking test has GameLogicController set up a complete game instead.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using Vineyard.Client.Play;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.GamePhase;
using static korvo.Logic.QLN.SpecificCardType;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Session;

public sealed class RoutingTests
{
    /// <summary>
    /// Rows differ in few columns to show what decides. With the first option on, a farmer with two
    /// draws in spring gets Farmer, another worker Spring, and a single draw List; S_Organizer
    /// leads to Spring even in summer.
    /// </summary>
    [Theory]
    [InlineData(false, SpringPhase, NONE, false, false, ActionPanel.Spring)]
    [InlineData(false, SummerPhase, S_Organizer, false, false, ActionPanel.Spring)]
    [InlineData(false, StartPhase, NONE, false, false, ActionPanel.Papa)]
    [InlineData(false, FallPhase, W_Caravan, false, false, ActionPanel.Fall)]
    [InlineData(false, SummerPhase, NONE, true, true, ActionPanel.List)]
    [InlineData(false, SummerPhase, T_Barn, false, false, ActionPanel.List)]
    [InlineData(false, WinterPhase, W_Caravan, false, false, ActionPanel.Visitor)]
    [InlineData(true, SpringPhase, NONE, true, true, ActionPanel.Farmer)]
    [InlineData(true, SpringPhase, NONE, true, false, ActionPanel.Spring)]
    [InlineData(true, SpringPhase, NONE, false, false, ActionPanel.List)]
    [InlineData(true, FallPhase, NONE, true, false, ActionPanel.Fall)]
    [InlineData(true, FallPhase, W_Caravan, true, false, ActionPanel.Visitor)]
    [InlineData(true, SummerPhase, S_Organizer, false, false, ActionPanel.Spring)]
    [InlineData(true, StartPhase, NONE, true, false, ActionPanel.Papa)]
    [InlineData(true, WinterPhase, T_Barn, false, false, ActionPanel.List)]
    public void APickOfActionsOpensItsPanel(bool extended, GamePhase phase, SpecificCardType card, bool twoDraws, bool farmer, ActionPanel panel)
    {
        var game = new Game { LorvaneOptions = [extended, false, false, false], GamePhase = phase };
        var pick = new InteractionSelectActionCommand(
            Id(0), [new DrawAction(), twoDraws ? new DrawAction() : new EarnLiraAction()], card, farmer ? WorkerType.Farmer : WorkerType.Normal);
        Assert.Equal(panel, PersonQuestions.PanelOf(pick, game));
    }

    [Fact]
    public void EveryDecisionThatAsksSomethingHasAPromptOfItsOwnWithAText()
    {
        using var sitting = new Sitting();
        var game = new Game { LorvaneOptions = new bool[4], RoundDescription = new(), Players = new() { [Guid.Empty] = new() } };
        // Found by reflection, so a new kind of decision is checked without being listed here,
        // once the count is adjusted.
        var kinds = typeof(IInteraction).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IInteraction))).ToList();
        Assert.Equal(37, kinds.Count);
        // No constructor runs, so ids are Guid.Empty, for which the game has a player. A kind
        // without a prompt falls back to its class name, which the next check reports if Term
        // finds no text for it.
        var prompts = kinds.Except([typeof(InteractionPlayerTurnCommand), typeof(InteractionPromptUndoCommand)]).Select(kind =>
            PersonQuestions.PromptOf((IInteraction)System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(kind), game) ?? kind.Name).ToList();
        Assert.DoesNotContain(prompts, prompt => Term(prompt).ToString() == prompt);
        Assert.Equal(["C2AAgeWine", "C2ABrambling"], prompts.GroupBy(prompt => prompt).Where(same => same.Count() > 1).Select(same => same.Key).Order());
    }

    [Theory]
    [InlineData(0, "C2AGoOn")]
    [InlineData(1, "C2AEndTurn")]
    public void WhoPlayedAVisitorForAllGoesOnAfterTheOthersAnswers(int seat, string prompt)
    {
        // The turn is still to go to seat 0. If that seat is the one being asked, it goes on; seat
        // 1 really ends its turn.
        var later = new ChangePlayerAction { NewId = Id(0), AddToWaitingForPlayer = true };
        var game = new Game { RoundDescription = new() { ActionToComplete = new EndTurnAction(), EnqueuedActions = [later] }, CurrentPlayer = Id(seat) };
        Assert.Equal(prompt, PersonQuestions.PromptOf(new InteractionEndTurnCommand(Id(seat), W_GuestSpeaker), game));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(2, 1)]
    public void TheLastToWakeUpSitsJustBeforeTheStartPlayer(int start, int last)
    {
        // Four seats in a circle: start 2 makes seat 1 the last, and start 0 wraps round to seat
        // 3. FindAll also shows that no second seat qualifies.
        var game = new Game { PlayerGuidsSorted = [.. Enumerable.Range(0, 4).Select(Sitting.Id)], StartPlayer = Sitting.Id(start) };
        Assert.Equal([Sitting.Id(last)], game.PlayerGuidsSorted.FindAll(id => DisplayWakeUpChartPlacementCommand.IsLastPlayer(game, id)));
    }

    [Fact]
    public void OfEqualScoresTheRulesRankingHoldsAndWithoutOneWhoDroppedOutIsLast()
    {
        var seats = Enumerable.Range(0, 3).Select(seat => new PlayerIdNamePic { Id = Id(seat), Name = "" }).ToList();
        var game = GameLogicController.CreateNewGame(GameType.Local, Id(9), 1, false, seats, 1, null, null, 0);
        foreach (var player in game.Players.Values)
            player.Score = 20;
        game.Players[Id(0)].DroppedOut = true;
        Assert.Equal([Id(1), Id(2), Id(0)], GameRoads.Ranking(game));

        // With scores still equal, EndPhase settles a ranking in which the nine lira put seat 2
        // before seat 1.
        game.Players[Id(2)].Lira = 9;
        GameLogicController.EndPhase(game, new QLNDummyMessageManager());
        Assert.Equal([Id(2), Id(1), Id(0)], GameRoads.Ranking(game));
    }
}
