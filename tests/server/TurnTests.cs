/*
 * Plays games on a real server and checks that turns, surrenders, claims of lost time and restarts
 * leave the server, its store and each player's replica in agreement. Begin or StoredGame.New
 * makes a game, Play moves the replicas on, and what the server refuses is checked by its sentence
 * and often by a Dump of the store before and after. A replica learns of other people's turns only
 * when it listens, which some tests use to act from an outdated position. The tests of clocks move
 * Time, the fake clock they share with the server, while the due times that players see are
 * compared with the real one.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.Messages.Signals;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Time.Testing;

namespace Vineyard.Server.Tests;

public class TurnTests : ServerTest
{
    /// <summary>
    /// Works out a turn on a private copy, so the replica stays where it is and nothing is sent.
    /// The fixed 1 makes repeated calls on one position start alike.
    /// </summary>
    static EndTurnSignal NextTurn(Replica replica) => RandomTurn.Play(replica.Game.PrivateCopy(), new(1));

    [Fact]
    public async Task AWholeGameOfPeopleAndComputersEndsAlikeForAll()
    {
        var (ada, bob) = (await Join("Ada"), await Join("Bob"));
        // The seats put two computers ahead of the two people, while the table holds replicas for
        // the people only.
        var options = new QLNAdditionalData { LorvaneOptions = [true, true, true, false], Brambling = true, SpecialWorkers = [WorkerType.Oracle] };
        var table = await Begin([ada, bob], options, seats: [Computer(), Computer(), Seat(ada), Seat(bob)]);
        await Play(table);

        var summary = await ada.Summary(table[0].Game.Id);
        Assert.True(summary.GameEnded);
        Assert.Equal(table[0].Game.PlayerGuidsSorted[..2], summary.AiPlayers);
        foreach (var replica in table)
        {
            Assert.Equal((0, false), await replica.Compare());
            Assert.Equal(replica.Game.Players.Values.Select(player => player.Score),
                ((CompactGameState)summary.GameState!).Players.Values.Select(seat => seat.Score));

            // Hear drops what comes before the push it looks for, so these two lines also demand
            // that the ranking comes ahead of the achievement.
            var ranking = await Hear<NotifyEndOfGameRanking>(replica.Caller);
            Assert.Equal(["AI", "AI", "Ada", "Bob"], ranking.WinnerPlayers.Concat(ranking.OtherPlayers).Order(StringComparer.Ordinal));
            Assert.Equal("Noob", (await Hear<NotifyAchievementUnlocked>(replica.Caller)).AchievementType);
            await Refused("The game has ended.", replica.Caller.Call("EndTurn", new EndTurnSignal([]) { GameId = summary.Id }));
        }

        await Restart();
        // Bob fetches the replay after the restart, so it comes from the store. Rebuilt from its
        // steps, the game must equal Ada's replica down to the JSON.
        var replay = (await (await Again(bob)).Call<GameReplayDataSignal>("ConcreteReplay", new GuidSignal(summary.Id))).Replay!;
        var replayed =
            OnlineGame.Rebuild(new() { AdditionalGameData = replay.AdditionalGameData, TurnSteps = replay.TurnSteps, PureAIPlayers = summary.AiPlayers });
        Assert.Equal(Replica.Json(table[0].Game), Replica.Json(replayed));
    }

    [Fact]
    public async Task WhoHasNoRightChangesNothing()
    {
        var (table, stranger) = (await Begin([await Join(), await Join()]), await Join());
        await Play(table, turns: 5);
        var (mover, waiter) = (table.Single(replica => replica.IsAwaited), table.Single(replica => !replica.IsAwaited).Caller);
        // The turn is worked out for the mover but not sent. The waiter sends the very same one
        // below, so that refusal is due to the sender and not to the content.
        var (id, turn, before) = (mover.Game.Id, NextTurn(mover), Dump());

        (string, IkorvoSignal)[] calls =
        [
            ("EndTurn", turn), ("SurrenderGame", new GuidSignal(id)), ("EndGameBecauseOfDueTime", new GuidSignal(id)),
            ("GameAsTurnSteps", new GuidSignal(id)), ("RequestGameMessages", new IntegerSignal(1) { GameId = id }), ("CompactGame", new GuidSignal(id)),
            ("ArchiveGame", new GuidSignal(id)), ("CustomGameReply", new CustomGameReplySignal(false, id)), ("RequestChatThreadForGame", new GuidSignal(id)),
            ("ChatInGame", new ChatInGameSignal { GameId = id, ChatThreadMessage = new() { Message = "Hello", Sender = waiter.Id } }),
            ("RemoveReplayFromAccount", new RemoveReplayFromAccountSignal("qln", id)),
        ];
        // A stranger gets one and the same sentence from each of these calls, as if the game
        // didn't exist.
        foreach (var (method, request) in calls)
            await Refused("There is no such game.", stranger.Call(method, request));
        await Refused("There is no such replay.", stranger.Call("ConcreteReplay", new GuidSignal(id)));

        await Refused("It is not your turn.", waiter.Call("EndTurn", turn));
        // The game has the default of 1440 minutes and the clock hasn't moved, so nobody can be
        // late.
        await Refused("No other player is out of time.", waiter.Call("EndGameBecauseOfDueTime", new GuidSignal(id)));
        await Refused("The game hasn't ended.", waiter.Call("ArchiveGame", new GuidSignal(id)));
        await Refused("There is no such invitation.", waiter.Call("CustomGameReply", new CustomGameReplySignal(false, id)));
        await Refused("This call is not implemented.", waiter.Call("MultipleGames", new ListSignal<Guid>([id])));
        Assert.Equal(before, Dump());
    }

    [Fact]
    public async Task ATurnCountsWholeOrNotAtAll()
    {
        var table = await Begin([await Join(), await Join()]);
        // Plays on until the next turn needs at least one answer. Otherwise the empty list below
        // would be a sound turn and not a spoilt one.
        while (NextTurn(table.Single(replica => replica.IsAwaited)).Signals!.Count == 0)
            await Play(table, turns: 1);
        var mover = table.Single(replica => replica.IsAwaited);
        var (sound, before) = (NextTurn(mover).Signals!, Dump());

        // In order: answers missing, one too many, an end of turn too many, a null at the end, and
        // an answer of the wrong kind.
        List<IkorvoSignal>[] spoilt =
        [
            [], [.. sound, new RequestCompleteIntegerSignal()], [.. sound, new RequestEndTurnSignal()], [.. sound, null!],
            [new RequestCompleteIntegerListSignal()],
        ];
        foreach (var answers in spoilt)
            await Assert.ThrowsAsync<HubException>(() => Send(answers));
        Assert.Equal(before, Dump());

        // A wish to undo is neither applied nor recorded.
        Assert.Equal(mover.Number + sound.Count + 1, (await Send([new RequestPromptUndoSignal(), .. sound])).CurrentMessageSequence);

        Task<GameCommandReplySignal> Send(List<IkorvoSignal> answers) =>
            mover.Caller.Call<GameCommandReplySignal>("EndTurn", new EndTurnSignal(answers) { GameId = mover.Game.Id });
    }

    [Fact]
    public async Task ATurnThatComesTwiceCountsOnceAndIsAnsweredAlike()
    {
        var table = await Begin([await Join()], seats: [Computer()]);
        await Play(table, turns: 10);
        var (ada, before) = (table[0].Caller, Dump());
        // Each acknowledged turn is sent once more just as it was, and has to bring back the
        // number of its first reply although the game has long moved on.
        foreach (var (number, turn, _) in table[0].Acknowledged)
            Assert.Equal(number, (await ada.Call<GameCommandReplySignal>("EndTurn", turn)).CurrentMessageSequence);

        // Claims to know nothing after number 0 and isn't a turn sent before, so it can't be taken
        // for a repetition and is refused as outdated.
        var another = new EndTurnSignal([new RequestPromptUndoSignal()]) { GameId = table[0].Game.Id, LastKnown = 0 };
        await Refused(korvoConstants.GameHasMovedOn, ada.Call("EndTurn", another));
        Assert.Equal(before, Dump());
    }

    [Fact]
    public async Task WhoIsAheadOfARestoredStoreIsTold()
    {
        var table = await Begin([await Join(), await Join()]);
        var id = table[0].Game.Id;
        await Play(table, turns: 4);
        // Sets the stored number back to 1, as if an older store had been put in place, while the
        // replicas know of four turns. No restart follows, so the change has to be noticed by the
        // next calls themselves.
        Service<Store>().Run($"UPDATE games SET setup = json_set(setup, '$.Record.AdditionalGameData.CurrentSequenceNumber', 1) WHERE id = {id}");
        foreach (var (caller, known) in table.Select(replica => (replica.Caller, replica.Number)))
        {
            // Asking for the message after the last known one is the usual way to catch up. It
            // must be refused here, since an empty answer would hide that the player is ahead.
            await Refused(korvoConstants.GameHasMovedOn, caller.Call("RequestGameMessages", new IntegerSignal(known + 1) { GameId = id }));
            await Refused(korvoConstants.GameHasMovedOn, caller.Call("EndTurn", new EndTurnSignal([]) { GameId = id, LastKnown = known }));
        }
    }

    [Fact]
    public async Task ATurnCountsThoughSomebodyElseHasLeftMeanwhile()
    {
        // It takes three: with two, the surrender would end the game and there would be no turn
        // left to make.
        var table = await Begin([await Join(), await Join(), await Join()]);
        var (mover, leaver) = (table.Single(replica => replica.IsAwaited), table.First(replica => !replica.IsAwaited).Caller);
        await leaver.Call("SurrenderGame", new GuidSignal(mover.Game.Id));
        // The mover hasn't listened since the surrender, so the turn is made on a position that
        // doesn't know of it yet.
        await mover.TakeTurn();
        Assert.Equal((0, false), await mover.Compare());
    }

    [Fact]
    public async Task AnEndThatCannotBeStoredCountsForNobody()
    {
        var (ada, bob) = (await Join(), await Join());
        var game = (await Begin([ada, bob]))[0].Game.Id;
        // Makes each insert into messages fail. The surrender ends a game of two and has to store
        // messages, so the whole change must be rolled back.
        Service<Store>().Run($"CREATE TRIGGER full BEFORE INSERT ON messages BEGIN SELECT RAISE(ABORT, 'full'); END");
        var before = Dump();
        await Assert.ThrowsAsync<HubException>(() => bob.Call("SurrenderGame", new GuidSignal(game)));
        Assert.Equal(before, Dump());
        // Takes the expected error out of the queue; left there, it would fail the test in
        // DisposeAsync.
        await ExpectError("SurrenderGame");
    }

    [Fact]
    public async Task ATurnReachesEveryConnectionButItsOwnAndCanBeSentAgain()
    {
        var table = await Begin([await Join(), await Join()]);
        var (mover, waiter) = (table.Single(replica => replica.IsAwaited), table.Single(replica => !replica.IsAwaited).Caller);
        // A second connection of the mover's account. It must hear of the turn like the opponent,
        // while the connection that sent the turn must not.
        var tablet = await Again(mover.Caller);
        await mover.TakeTurn();

        var (first, onTablet) = (await Hear<NotifyEndTurnMessage>(waiter), await Hear<NotifyEndTurnMessage>(tablet));
        Assert.Equal((mover.Number, mover.Number, "qln", mover.Caller.Id),
            (first.GameMessageNumber, onTablet.GameMessageNumber, first.GamePrefix, first.SentFromkorvoId));

        // The clocks come last, to all.
        while (await mover.Caller.Pushes.ReadAsync(Patience) is var message and not NotifyGameTurnTimeInfo)
            Assert.Null(message.GameMessageNumber);

        // The number asked for is included: asking from the turn's own number brings that turn
        // again.
        await waiter.Call("RequestGameMessages", new IntegerSignal(mover.Number) { GameId = mover.Game.Id });
        var again = await Hear<NotifyEndTurnMessage>(waiter);
        Assert.Equal((first.GameMessageNumber, first.GameId), (again.GameMessageNumber, again.GameId));
        // The repeated message has the same number and game but an id of its own, so a receiver
        // can't recognise it by MessageID.
        Assert.NotEqual(first.MessageID, again.MessageID);
    }

    [Theory]
    [InlineData(GameType.Casual)]
    [InlineData(GameType.Competition)]
    public async Task ComputersStandInUntilOnePersonIsLeft(GameType type)
    {
        Caller[] people = [await Join(), await Join(), await Join()];
        // Made directly through the services, as Begin only makes casual games. With zero minutes
        // the awaited player is late at once, and no clock has to be moved.
        var game = StoredGame.New(Guid.NewGuid(), type, [.. people.Select(person => Service<Accounts>().Get(person.Id).Seat())], null, minutes: 0, 0);
        game.Levels = people.ToDictionary(person => person.Id, _ => 0);
        Service<Games>().Start(game, new(null!));
        var table = await Open(game.Id, people);
        await Play(table, turns: 8);

        var late = table.Single(replica => replica.IsAwaited);
        // Of three replicas one is late, so the pattern matches the two others. One will claim the
        // time, the other will surrender.
        var (claimant, other) = table.Except([late]).ToArray() is [var one, var two] ? (one, two) : default;
        // The late player can't claim, because the others aren't awaited and so can't be out of
        // time.
        await Refused("No other player is out of time.", late.Caller.Call("EndGameBecauseOfDueTime", new GuidSignal(game.Id)));
        await claimant.Caller.Call("EndGameBecauseOfDueTime", new GuidSignal(game.Id));
        Assert.Equal(late.Caller.Id, (await Hear<NotifyAiTakeOverMessage>(late.Caller)).PlayerId);
        await Refused("You have left this game.", late.Caller.Call("SurrenderGame", new GuidSignal(game.Id)));
        Assert.Empty((await late.Caller.Call<MyGamesCompactReplySignal>("MyGamesCompact")).RunningGames!);

        // The claimant's replica shows the computer only after hearing of the takeover, and Play
        // needs to know whose turn is played by a computer.
        while (!claimant.Game.Players[late.Caller.Id].IsAI)
            await claimant.Listen(Patience);
        await Play([claimant, other], turns: 6);
        // This leaves one person and a computer. The game has to end then and not go on between
        // those two.
        await other.Caller.Call("SurrenderGame", new GuidSignal(game.Id));
        while (!claimant.IsOver)
            await claimant.Listen(Patience);

        Assert.Equal((0, false), await claimant.Compare());
        Assert.Equal([claimant.Game.Players[claimant.Caller.Id].Name], (await Hear<NotifyEndOfGameRanking>(claimant.Caller)).WinnerPlayers);
    }

    [Fact]
    public async Task TimeInWhichTheServerDoesntRunDoesntCount()
    {
        Caller[] people = [await Join(), await Join()];
        var table = await Begin(people, minutes: 60);
        // Kept as an index, because Away replaces the callers in people while their seats stay the
        // same.
        var (id, waiter) = (new GuidSignal(table[0].Game.Id), Array.FindIndex(table, replica => !replica.IsAwaited));
        // This caller's connection ends with the first Away; later only its id is used.
        var mover = people[1 - waiter];
        Time.Advance(TimeSpan.FromMinutes(40));
        await Away(TimeSpan.FromDays(3));
        // 60 minutes less the 40 played leave 20; the three days away count for nothing.
        await IsDueIn(20);

        // The machine has lost its clock, and gets it back.
        await Away(TimeSpan.FromDays(-2000));
        await IsDueIn(20);
        Time.Advance(TimeSpan.FromMinutes(18));
        await Away(TimeSpan.FromDays(2000));
        // Only 2 of the 20 minutes were left, but after a restart the awaited player has at least
        // 10. The 20 above were more than that and stayed as they were.
        await IsDueIn(10);

        // 9 of the 10 minutes are too few for a claim, and 11 are enough.
        Time.Advance(TimeSpan.FromMinutes(9));
        await Refused("No other player is out of time.", Claim());
        Time.Advance(TimeSpan.FromMinutes(2));
        await Claim();

        Task Claim() => people[waiter].Call("EndGameBecauseOfDueTime", id);

        async Task Away(TimeSpan pause)
        {
            // Has to come before Stop, since the next server has a GameTime of its own. The clock
            // is moved between the two, while no server is running.
            Service<GameTime>().Keep();
            await Stop();
            Time.AdjustTime(Time.GetUtcNow() + pause);
            await Start();
            // Again hands on the token of the old caller; without one the new caller can't rely on
            // a sign-in from before the clock jumped.
            Array.ForEach(people, person => person.Token = null);
            people = await Task.WhenAll(people.Select(Again).ToList());
        }

        // As the lists show it, and the table, which asks for later messages when it is connected again.
        async Task IsDueIn(int minutes)
        {
            // Asking for messages also brings the clocks, and Hear passes over the repeated
            // messages that come ahead of them.
            await people[waiter].Call("RequestGameMessages", new IntegerSignal(1) { GameId = id.Guid });
            var (listed, told) = (await people[waiter].Summary(id.Guid), await Hear<NotifyGameTurnTimeInfo>(people[waiter]));
            // The due times are given by the real clock although the server runs on the fake one.
            // Half a minute is allowed for the time the test itself takes.
            foreach (var times in new[] { listed.PlayerDueTimes, told.PlayerDueTimes! })
                Assert.Equal(minutes, (times[mover.Id] - DateTime.UtcNow).TotalMinutes, 0.5);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TimeInWhichTheServerWasFrozenDoesNotCount(bool clockWentOn)
    {
        var machine = new Machine();
        var gameTime = new GameTime(Service<Store>(), Time, machine);
        // Ahead is read before any time passes, as the state in which the due times in Left were
        // set.
        var (player, ahead) = (Guid.NewGuid(), gameTime.Ahead);
        Run(minutes: 15);
        // 20 minutes less the 15 that ran.
        Assert.Equal(5, Left(20), 0.1);

        // A machine that sleeps may stop its clocks, but not the day's.
        Time.Advance(TimeSpan.FromHours(clockWentOn ? 3 : 0));
        // In both cases three hours pass without a Beat, which is what tells a freeze from running
        // time.
        if (clockWentOn)
            machine.Advance(TimeSpan.FromHours(3));
        else
            machine.Slept = TimeSpan.FromHours(3);
        // 5 minutes were left, and after the freeze they are raised to 10. The 25 of the next
        // line, 40 less 15, are more and stay.
        Assert.Equal(10, Left(20), 0.1);
        Assert.Equal(25, Left(40), 0.1);

        Run(minutes: 11);
        // 20 less 15 less 11. The raise to 10 has run out and is forgotten, or this would be -1.
        Assert.Equal(-6, Left(20), 0.1);        // who still stays away is as late as ever

        void Run(int minutes)
        {
            // Goes second by second with a Beat after each, 900 for 15 minutes. A single long step
            // would look like a freeze and not count.
            for (var second = 0; second < 60 * minutes; second++)
            {
                Time.Advance(TimeSpan.FromSeconds(1));
                machine.Advance(TimeSpan.FromSeconds(1));
                gameTime.Beat();
            }
        }

        // Of so many minutes at the beginning.
        double Left(int minutes) =>
            (gameTime.Due(new() { [player] = DateTime.UtcNow + TimeSpan.FromMinutes(minutes) }, ahead)[player] - DateTime.UtcNow).TotalMinutes;
    }

    /// <summary>Its timestamps stand still while it sleeps.</summary>
    sealed class Machine : FakeTimeProvider
    {
        /// <summary>
        /// Added to the day's clock without an Advance, so setting it makes GetUtcNow jump at once.
        /// </summary>
        public TimeSpan Slept { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Slept;
        public override long GetTimestamp() => base.GetTimestamp() - Slept.Ticks;
    }

    [Fact]
    public async Task AGameThatIsHeldHoldsUpNoOther()
    {
        var (held, other) = (await Begin([await Join(), await Join()]), await Begin([await Join()], seats: [Computer()]));
        Task waiting;
        await using (var thinking = new Outbox(null!))
        {
            // The game stays locked until the outbox is disposed of at the end of the block.
            await Service<Games>().Lock(held[0].Game.Id, thinking);
            // Not awaited here, since it can't end while the game is held; awaiting it inside the
            // block would hang until patience ran out.
            waiting = Play(held, turns: 1);
            // Five turns in the other game, the computer's replies among them, have to get through
            // meanwhile.
            await Play(other, turns: 5);
            Assert.False(waiting.IsCompleted);
        }
        await waiting;
    }

    [Fact]
    public async Task AComputerMovesOnAfterARestart()
    {
        var ada = await Join();
        var seats = new List<PlayerIdNamePic> { new() { Id = Guid.NewGuid(), isAI = true }, Service<Accounts>().Get(ada.Id).Seat() };
        var game = StoredGame.New(Guid.NewGuid(), GameType.Casual, seats, null, 60, 60);
        game.Levels[seats[0].Id] = 0;
        // Closes the queue of games that wait for a computer, so this server makes no computer's
        // move and the game stands still at one.
        Service<Games>().ForComputers.Writer.Complete();
        var summary = Service<Games>().Start(game, new(null!));
        // If Ada begins, she plays until the computer is awaited; otherwise it is so already.
        if (summary.CurrentPlayers[0] == ada.Id)
            for (var replica = (await Open(game.Id, ada))[0]; replica.IsAwaited;)
                await replica.TakeTurn();
        var stopped = (await ada.Download(game.Id)).AdditionalGameData!.CurrentSequenceNumber;

        await Restart();
        var table = await Open(game.Id, await Again(ada));
        // With no turns of people allowed, Play only listens until no computer is awaited. The
        // higher number can therefore only come from the computer that the new server has set
        // going.
        await Play(table, turns: 0);
        Assert.True(table[0].Number > stopped && table[0].IsAwaited);
    }
}
