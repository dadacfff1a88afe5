/*
 * Checks the turn clock, the copying of game records and the memory for requests already handled.
 * Each test builds its own records around a fixed Now, so the real time plays no part.
 */
using korvo.BaseLogic;

namespace Vineyard.Framework.Tests;

public class GameRecordTests
{
    static readonly Guid Player = Guid.NewGuid();
    static readonly DateTime Now = new(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    [Theory]
    [InlineData(GameType.Casual, 20, 0, 20)]
    [InlineData(GameType.Casual, 20, 5, 25)]
    [InlineData(GameType.Ranked, 60, 0, 30)]        // never more than the turn time
    [InlineData(GameType.Ranked, -90, 5, 5)]        // too late: the increment alone
    [InlineData(GameType.Ranked, -90, 45, 30)]
    [InlineData(GameType.Local, 20, 5, 1)]          // no clock on one device
    [InlineData(GameType.Tutorial, 20, 5, 1)]
    public void WhatIsLeftOfATurnCountsForTheNext(GameType type, int minutesLeft, int increment, int expectedMinutes)
    {
        var infos = new MetaGameInfos
        {
            GameType = type,
            TimeForTurn = TimeSpan.FromMinutes(30),
            AdditionalTimePerTurn = TimeSpan.FromMinutes(increment),
            PlayerDueTimes = { [Player] = Now.AddMinutes(minutesLeft) },
            PlayerTurnTimeQuotas = { [Player] = TimeSpan.FromMinutes(1) },
        };

        // Time left, at least 0, plus the increment, at most the turn time: 20 + 5 gives 25, but
        // 90 too late with 45 gives 30. Games without a clock keep the 1 set above.
        TurnTimeHelper.SetPlayerTimeQuota(infos, Player, Now);
        Assert.Equal(TimeSpan.FromMinutes(expectedMinutes), infos.PlayerTurnTimeQuotas[Player]);

        TurnTimeHelper.SetPlayerDueTime(infos, Player, Now);
        // Without a clock the old due time stays; otherwise it is Now plus the new quota.
        var due = type is GameType.Local or GameType.Tutorial ? Now.AddMinutes(minutesLeft) : Now.AddMinutes(expectedMinutes);
        Assert.Equal(due, infos.PlayerDueTimes[Player]);
    }

    [Fact]
    public void ACopyOfTheMetaRecordLeavesTheSequenceToTheLiveGame()
    {
        var infos = new MetaGameInfos { GameStartDate = Now, CurrentMessageSequence = 7, Expansions = ["a"] };
        infos.SetNextTurnDueTimeNew(Player, Now);

        var copy = new MetaGameInfos(infos);
        copy.PlayerDueTimes.Clear();
        copy.Expansions.Add("b");

        Assert.Equal((0, default(DateTime), DateTimeKind.Utc), (copy.CurrentMessageSequence, copy.NextTurnDueTime, copy.GameStartDate.Kind));
        Assert.Equal((1, 1), (infos.PlayerDueTimes.Count, infos.Expansions.Count));
        // Writes the copy back into infos: the emptied due times arrive, but sequence and next due
        // time stay.
        copy.ValueCopy(infos);
        Assert.Equal((7, Now, 0), (infos.CurrentMessageSequence, infos.NextTurnDueTime, infos.PlayerDueTimes.Count));
    }

    [Fact]
    public void ARequestIsNewOncePerPlayer()
    {
        var infos = new NetworkGameInfos();
        var signal = Guid.NewGuid();

        // Asking also records the signal, so the same question answers true the second time.
        Assert.False(infos.SignalAlreadyExecuted(Player, signal));
        Assert.True(infos.SignalAlreadyExecuted(Player, signal));
        Assert.False(infos.SignalAlreadyExecuted(Guid.NewGuid(), signal));
        Assert.True(new NetworkGameInfos(infos).SignalAlreadyExecuted(Player, Guid.NewGuid()));
    }
}
