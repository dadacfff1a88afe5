/*
 * Feeds recorded messages to a reload message manager and checks what they do to a game of four
 * seats. The constructor binds the manager to the fixture's game, which has to happen before a
 * test hands it a message. The fixture has begun the turn of seat 0 by then, so manager and
 * assertions look at one running game.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.Messages.Messages;

namespace korvo.Logic.QLN.Tests;

/// <summary>What else turn steps hold besides the answers of whole games: people who leave, and what doesn't belong there.</summary>
public class ReloadMessageManagerTests
{
    readonly RulesFixture table = new RulesFixture(4).Turn(0);
    readonly IReloadMessageManager reload = new GameLogicController().CreateReloadMessageManager();

    public ReloadMessageManagerTests() => reload.SetGame(table.Game);

    [Fact]
    public void SeatsChangeHandsAsRecorded()
    {
        reload.HandleMessage(new NotifyAiTakeOverMessage(table[1].Id));
        reload.HandleMessage(new NotifySurrenderActionStreamMessage(table[2].Id));
        Assert.Equal([false, true, true, false], table.Game.Players.Values.Select(player => player.IsAI));
        Assert.False(table.Game.MetaGameInfos.GameEnded);

        // Seats 1 and 2 were gone already and two people could play on. With seat 3 gone as well,
        // one is left and the game ends.
        reload.HandleMessage(new NotifySurrenderActionStreamMessage(table[3].Id));
        Assert.True(table.Game.MetaGameInfos.GameEnded);
    }

    [Fact]
    public void UndoPromptsAreSkippedAndWhatDoesNotFitIsRefused()
    {
        // Compared with the state at the end, so neither the skipped prompt nor a refused message
        // may leave a trace in the game.
        var before = JsonHelper.Serialize(table.Game);

        reload.HandleMessage(new RequestPromptUndoMessage(table[0].Id));
        Assert.Equal($"Not expecting EndTurn from this player: {table[0].Id}",
            Assert.Throws<RuleException>(() => reload.HandleMessage(new NotifyEndTurnMessage(table[0].Id))).Message);
        Assert.Equal("TypeSwitch doesn't know how to handle type korvo.Logic.Base.korvoMessaging.NotifyAchievementUnlocked",
            Assert.Throws<KeyNotFoundException>(() => reload.HandleMessage(new NotifyAchievementUnlocked())).Message);

        Assert.Equal(before, JsonHelper.Serialize(table.Game));
    }
}
