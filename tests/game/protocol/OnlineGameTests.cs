/*
 * Plays games through the server's controller and checks that OnlineGame.Rebuild makes the same
 * game from their record, compared as JSON. Start sets up a game from a seed; OnlineGame.Awaited
 * then names the player to move, and null ends the loop. People's turns come from RandomTurn,
 * computers' turns from a RandomAI on a manager prepared by ForComputer. AssertRebuilt takes the
 * record through JSON, replays it and compares. The tests for clocks and signals need only a
 * started game or no game at all.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.QLN.AI;
using korvo.Logic.QLN.Messages.Signals;
using Vineyard.Dev;

namespace korvo.Logic.QLN.Tests;

/// <summary>A game that the server's controller has played is the game that its record gives.</summary>
public class OnlineGameTests
{
    readonly BackendGameLogicController server = new();

    /// <summary>All rules, 2 to 6 seats; computers side by side; people who leave, at every kind of question that begins a turn.</summary>
    [Fact]
    public void WholeGamesAreRebuiltFromTheirTurnSteps() => Parallel.For(0, 4, PlayAndRebuild);

    /// <summary>
    /// The four parallel calls start at 0 to 3 and go up in steps of 4, so together they play the
    /// seeds 0 to 31 once each. They share the server controller; the game, the generator and the
    /// set of questions belong to each call alone.
    /// </summary>
    void PlayAndRebuild(int firstSeed)
    {
        var takenOverAt = new HashSet<ActionType>();
        for (var seed = firstSeed; seed < 32; seed += 4)
        {
            var (game, random) = (Start(seed), new SubtractiveRandom(seed));
            // A person's turn is played on a private copy, and only its signals are applied to the
            // live game.
            while (OnlineGame.Awaited(game) is { } awaited)
            {
                var manager = Manager(game);
                // Drawn in each round, even when nobody leaves, and it may be the awaited player
                // or somebody else.
                var leaver = game.Players.GetAt(random.Next(game.Players.Count)).Value;
                var question = game.RoundDescription.ActionToComplete!.Type;
                // Add is true the first time a kind of question comes up, so a person is replaced
                // at once there, and later with a chance of 1 in 300. The second draw happens only
                // when Add gives false, so reordering the condition changes all games that follow
                // from a seed.
                if (!awaited.IsAI && (takenOverAt.Add(question) || random.Next(300) == 0))
                {
                    // A due time in 1970 has long passed, so the awaited person drops out,
                    // whichever player triggers the check.
                    game.MetaGameInfos.PlayerDueTimes[awaited.Id] = DateTime.UnixEpoch;
                    server.InteractWithGameBecauseOfDueTimeExecuteOnServer(game, leaver.Id, manager);
                    Assert.True(awaited.DroppedOut);
                }
                else if (!leaver.IsAI && random.Next(500) == 0)
                    server.SurrenderExecuteOnServer(game, leaver.Id, manager);
                else if (awaited.IsAI)
                    server.PlayComputerTurn(game, ForComputer(manager, random));
                else
                    server.ApplyTurn(game, awaited.Id, RandomTurn.Play(game.PrivateCopy(), random).Signals, manager);
            }
            AssertRebuilt(game);
        }
        // Makes sure that the take-overs really happened: each of the four calls must have met at
        // least these three kinds.
        Assert.Superset(new HashSet<ActionType> { ActionType.DrawParents, ActionType.PlaceWorker, ActionType.EndTurn }, takenOverAt);
    }

    [Fact]
    public void AComputerFinishesWhatTheOracleAskedOfAPerson()
    {
        var table = new RulesFixture(3, options: [LorvaneOptions.SpecialWorkers], specialWorkers: [WorkerType.Oracle, WorkerType.Chef]);
        table.Give(0, WorkerType.Oracle);
        table.Turn(0).Place(0, WorkerType.Oracle, ActionSpaceType.S_DrawVineCard);
        Assert.IsType<OracleAction>(table.Game.RoundDescription.ActionToComplete);
        // The take-over is recorded while the Oracle's question is still open, so the computer has
        // to answer that question first.
        BackendGameLogicController.RecordTakeOver(table.Game, table[0].Id, Manager(table.Game));

        server.PlayComputerTurn(table.Game, ForComputer(Manager(table.Game), new(1)));
        // One card in hand and another player awaited show that the question was settled and the
        // turn came to its end.
        Assert.Single(table[0].CardHand);
        Assert.NotSame(table[0], OnlineGame.Awaited(table.Game));
    }

    [Fact]
    public void AComputersResignationIsRebuiltToo()
    {
        // Seed 2 gives four seats, the last two of them computers. People play until a computer is
        // awaited.
        var (game, random) = (Start(seed: 2), new SubtractiveRandom(1));
        while (OnlineGame.Awaited(game) is { IsAI: false } person)
            server.ApplyTurn(game, person.Id, RandomTurn.Play(game.PrivateCopy(), random).Signals, Manager(game));
        // Called for a computer, this request ends the game, and the rebuilt game has to end in
        // the same way.
        ForComputer(Manager(game), random).RequestPromptUndo(OnlineGame.Awaited(game)!.Id);

        Assert.True(game.MetaGameInfos.GameEnded);
        AssertRebuilt(game);
    }

    /// <summary>Some builds called the rules of 33 "32". Here somebody had only steps in vain to choose from, and 32 doesn't ask then.</summary>
    [Fact]
    public void AGameThatWasPlayedByLaterRulesThanItSaysIsRebuilt()
    {
        // This seed gives four people and no computer, so the loop needs only ApplyTurn.
        var (game, random) = (Start(seed: 2772), new SubtractiveRandom(2772));
        game.NetworkGameInfos.Version = 33;
        while (OnlineGame.Awaited(game) is { } person)
            server.ApplyTurn(game, person.Id, RandomTurn.Play(game.PrivateCopy(), random).Signals, Manager(game));

        // The game was played by the rules of 33; the record is then relabelled 32 in both places
        // that hold a version, and Rebuild must still arrive at the same game.
        var record = OnlineGame.Record(game);
        (record.Version, record.AdditionalGameData!.Version) = (32, 32);
        var rebuilt = OnlineGame.Rebuild(record);
        Assert.Equal(RandomGame.Json(game), RandomGame.Json(rebuilt));
    }

    [Fact]
    public void TheServersClocksHoldOverTheReplay()
    {
        var game = Start(seed: 0);
        // Replaying the turns can't produce these values, so they reach the rebuilt game only if
        // the record carries them and they win over the replay. The awaited player's due time must
        // also become NextTurnDueTime.
        var (first, due) = (OnlineGame.Awaited(game)!.Id, new DateTime(2001, 2, 3, 0, 0, 0, DateTimeKind.Utc));
        (game.MetaGameInfos.PlayerDueTimes[first], game.MetaGameInfos.PlayerTurnTimeQuotas[first]) = (due, TimeSpan.FromSeconds(7));

        var meta = Rebuild(game).MetaGameInfos;
        Assert.Equal((due, due, 7), (meta.PlayerDueTimes[first], meta.NextTurnDueTime, meta.PlayerTurnTimeQuotas[first].TotalSeconds));
    }

    [Fact]
    public void ATurnTagsItsAnswersAndNotItself()
    {
        var turn = new EndTurnSignal([new RequestCompleteIntegerSignal(Guid.Empty, 3), new RequestCompleteIntegerList2Signal(Guid.Empty, [], [1])]);
        var text = ZipHelper.UnzipText(turn.Pack().C!);

        // The text opens with Signals and no $type before it, while each answer inside has one;
        // Unpack needs that tag to make the right class again.
        Assert.StartsWith("""{"Signals":[{"$type":"korvo.Logic.QLN.Messages.Signals.RequestCompleteIntegerSignal, korvo.Logic.QLN","Integer":3,""", text);
        Assert.True(turn.Pack().Unpack().Signals is [RequestCompleteIntegerSignal { Integer: 3 }, RequestCompleteIntegerList2Signal { List: [], List2: [1] }]);
    }

    /// <summary>
    /// Seeds vary the set-up: 2 + seed % 5 seats, a ranked game for each multiple of 3, and the
    /// four lowest bits as options, so seed 5 switches on options 0 and 2. Brambling begins at 16,
    /// so the seeds 0 to 31 go through all option sets with and without it.
    /// </summary>
    static Game Start(int seed)
    {
        // Ids are made from the seat number, not at random, so a seed gives the same players each
        // time.
        var seats =
            Enumerable.Range(1, 2 + seed % 5).Select(seat => new PlayerIdNamePic { Id = new(seat, 0, 0, new byte[8]), Name = $"Seat {seat}" }).ToList();
        var setUp = new QLNAdditionalData
        {
            GameType = seed % 3 == 0 ? GameType.Ranked : GameType.Casual,
            CustomGameTimeoutMode = CustomGameTimeoutMode.AI,
            TurnTimeInMinutes = 1440,
            RandomSeed = seed,
            SortedPlayerNamePairs = seats,
            Brambling = seed >= 16,
            LorvaneOptions = [.. Enumerable.Range(0, 4).Select(option => (seed >> option & 1) == 1)],
            SpecialWorkers = [WorkerType.Innkeeper, WorkerType.Oracle],
        };
        // Computers come after the first two seats, seed % 3 of them if there are enough: seed 5
        // asks for two but has only two seats, so both stay people.
        return OnlineGame.Start(new() { AdditionalGameData = setUp, PureAIPlayers = [.. seats.Skip(2).Take(seed % 3).Select(seat => seat.Id)] });
    }

    ServerMessageManager Manager(Game game) => (ServerMessageManager)server.CreateServerMessageManager("qln", game, game.PlayerGuidsSorted);

    /// <summary>
    /// Changes the given manager and returns it. RandomAI is set after InitializeNewAiMode, so that
    /// it decides the moves, and it draws from the caller's generator.
    /// </summary>
    static ServerMessageManager ForComputer(ServerMessageManager manager, SubtractiveRandom random)
    {
        manager.InitializeNewAiMode("qln", Guid.NewGuid(), manager.Game, manager.ReceiverIds);
        manager.AI = new RandomAI(random);
        return manager;
    }

    /// <summary>
    /// The record goes through JSON first, so a part that is lost in saving also shows as a
    /// difference.
    /// </summary>
    static Game Rebuild(Game game) => OnlineGame.Rebuild(JsonHelper.Deserialize<TurnStepAdditionalDataTuple>(JsonHelper.Serialize(OnlineGame.Record(game)))!);

    static void AssertRebuilt(Game game)
    {
        var rebuilt = Rebuild(game);
        // Message numbers must run from 1 up to the current one, without a gap, a repeat or a
        // change of order.
        Assert.Equal(Enumerable.Range(1, rebuilt.MetaGameInfos.CurrentMessageSequence),
            rebuilt.TurnSteps[0].Actions.Select(message => message.GameMessageNumber!.Value));
        Assert.Equal(RandomGame.Json(game), RandomGame.Json(rebuilt));
    }
}
