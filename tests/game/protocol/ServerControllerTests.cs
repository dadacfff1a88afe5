/*
 * Exercises the server's controller on a game of three seats: summaries, the level of computer
 * players, the checking of answers, message queues, surrender, lobby search, new games and
 * achievements. Most tests set the state of the fixture directly, have the controller create a
 * message manager for that game and then look at the game, the manager or the exception.
 * Controller and fixture are fields, and xunit makes a new instance for each case, so changes to
 * them don't reach the next one. The nested classes at the end put a manager of their own behind
 * the controller's factory method, to see what it is given.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN.Messages.Messages;
using korvo.Logic.QLN.Messages.Signals;

namespace korvo.Logic.QLN.Tests;

/// <summary>The controller of the server, apart from whole games.</summary>
public class ServerControllerTests
{
    readonly BackendGameLogicController server = new();
    readonly RulesFixture game = new(seats: 3);

    Guid Id(int seat) => game[seat].Id;

    [Fact]
    public void ASummaryNamesWhoIsWaitedFor()
    {
        game[1].IsAI = true;
        game.Game.NetworkGameInfos.Competition = Guid.NewGuid();
        game.Game.AwaitingEndTurnFromPlayers = [Id(2)];
        var summary = server.CreateCompactGame(game.Game);

        Assert.Equal([Id(2)], summary.CurrentPlayers);
        Assert.Equal([(Id(0), "Seat 1", false), (Id(1), "Seat 2", true), (Id(2), "Seat 3", false)],
            summary.Players!.Select(seat => (seat.Id, seat.Name!, seat.isAI)));
        Assert.Equal((game.Game.Id, GameType.Casual, 3), (summary.Id, summary.GameType, summary.PlayerDueTimes.Count));
        // The summary holds the same object as the game and no copy, so a later change to one
        // shows in the other.
        Assert.Same(game.Game.NetworkGameInfos.Ready, summary.ReadyPlayers);
        Assert.Equal(game.Game.NetworkGameInfos.Competition, summary.CompetitionId);

        // Seat 2 is still listed as awaited for the end of its turn, but awaited input goes first:
        // the summary then names seats 0 and 1 only.
        game.Game.AwaitingInputFromPlayers = [Id(0), Id(1)];
        // A game without network data still gets a summary, with null for the ready players and an
        // empty id for the competition.
        game.Game.NetworkGameInfos = null!;
        summary = server.CreateCompactGame(game.Game);

        Assert.Equal([Id(0), Id(1)], summary.CurrentPlayers);
        Assert.Equal((null, Guid.Empty), (summary.ReadyPlayers, summary.CompetitionId));
    }

    /// <summary>
    /// The level belongs to the awaited seat. With a map that gives seat 0 level 1, waiting for
    /// seat 0 yields 1, while waiting for seat 1 finds no entry and yields 3, the same as with no
    /// map at all.
    /// </summary>
    [Theory]
    [InlineData(0, null, 3)]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 3)]
    [InlineData(null, 1, 0)]    // nobody is waited for
    public void TheComputerPlaysAtTheLevelOfWhoIsWaitedFor(int? awaited, int? levelOfFirstSeat, int expected)
    {
        game[0].IsAI = true;
        game.Game.AwaitingInputFromPlayers = awaited is { } seat ? [Id(seat)] : [];
        game.Game.NetworkGameInfos.AiPlayersLevelMap = levelOfFirstSeat is { } level ? new() { [Id(0)] = level } : null!;
        // The cast holds because NotingController supplies this type. Level stays null until
        // InitializeAI is called, so the comparison below also proves that the call was made.
        var manager = (LevelNoter)new NotingController().CreateServerMessageManager("qln", game.Game, []);

        Assert.Equal((expected, "qln", true), (manager.Level, manager.GamePrefix, manager.BlockAi));
        Assert.NotEqual(Guid.Empty, manager.TransactionId);
    }

    [Fact]
    public void WithoutComputerPlayersNoneIsStartedOrRun()
    {
        // No seat was made a computer here, so the manager comes without an AI, and running one is
        // refused with an exception instead of being ignored.
        var manager = server.CreateServerMessageManager("qln", game.Game, []);
        Assert.Null(manager.AI);
        Assert.Equal("No AI Player found, but RunServerAI called.",
            Assert.Throws<InvalidOperationException>(() => server.RunServerAI(game.Game, manager, null!)).Message);
    }

    /// <summary>The first of each pair is on offer, the second only to a changed client.</summary>
    static readonly (QLNActionBase Step, IkorvoSignal Fair, IkorvoSignal Unfair)[] Answers =
    [
        (new DiscardAction { Amount = 2, CardType = CardType.Any }, List(0, 1), List(0)),
        (new DiscardAction { Amount = 2, CardType = CardType.Any }, List(0, 1), List(0, 1, 2)),
        (new HarvestAction(), Number(0), Number(1)),
        (new PlaceWorkerAction(), List(-1, -1, -1), List(-1, 1 << 30, 25)),
        (new PlaceOrMoveStarAction(), List(-1, 0), List(-7, 0)),
        (new SellGrapesAction(), new RequestCompleteIntegerList2Signal(default, [3], []), new RequestCompleteIntegerList2Signal(default, [], [])),
        (new DiscardCrushedAction { Amount = 1, MinValue = 4 }, List(0, 4), List(0, 3)),
        (new MakeWineAction(), List(1, 2), List(0, 3)),
        (new PlantAction { IgnorePrerequisites = true }, List(0, 1), List(0, 1, 7, 7)),
        (new SelectActionAction { ActionsToSelectFrom = [new EarnLiraAction(), Blocked] }, Number(0), Number(1)),
        (new SelectTwoActionsAction { ActionsToSelectFrom = [new EarnLiraAction(), Blocked, new EarnLiraAction()] }, List(0, 2), List(0, 1)),
    ];

    /// <summary>
    /// An alternative that can't be chosen, because the only choice inside it needs 99 lira. It has
    /// to be a property: a static field declared below the table would still be null while the
    /// table is being built. Each use also gets an object of its own.
    /// </summary>
    static SelectActionAction Blocked => new() { ActionsToSelectFrom = [new EarnLiraAction { Preconditions = [new MinLiraPrecondition { Amount = 99 }] }] };

    /// <summary>
    /// The first argument is the id of the game. It can stay at its default in these tests, since
    /// ApplyTurn is handed the game itself.
    /// </summary>
    static RequestCompleteIntegerSignal Number(int number) => new(default, number);
    static RequestCompleteIntegerListSignal List(params List<int> list) => new(default, list);

    /// <summary>
    /// The theory gets row numbers and looks up the tuple itself. Numbers can be serialized by the
    /// test runner, so each row is listed as a case of its own.
    /// </summary>
    public static TheoryData<int> Rows => [.. Enumerable.Range(0, Answers.Length)];

    [Theory]
    [MemberData(nameof(Rows))]
    public void APersonAnswersOnlyAsTheClientOffers(int row)
    {
        var (step, fair, unfair) = Answers[row];
        // One position serves all rows. Three cards in hand make two discards possible while one
        // or three are refused; only field 0 has a vine, so harvesting field 1 is refused; and a
        // grape of 3 exists, but is below the minimum of 4 in its row.
        game[0].CardHand = [SpecificCardType.V_Pinot, SpecificCardType.V_Syrah, SpecificCardType.V_Merlot];
        game[0].FieldsVine[0] = [SpecificCardType.V_Pinot];
        game[0].RedGrapes[3] = game[0].RedGrapes[4] = game[0].WhiteGrapes[2] = true;
        game[0].RedWines[1] = game[0].RedWines[2] = game[0].RedWines[3] = true;
        game.Run(0, step);

        // The unfair answer goes first on purpose: its refusal must leave the step open, or the
        // fair answer to the same question would fail on the next line.
        Assert.Equal("This isn't on offer", Record.Exception(() => Answer(unfair))?.Message);
        Assert.Null(Record.Exception(() => Answer(fair)));

        void Answer(IkorvoSignal answer) => server.ApplyTurn(game.Game, Id(0), [answer], server.CreateServerMessageManager("qln", game.Game, []));
    }

    [Fact]
    public void OnlyATurnOfTheVerySameAnswersHasArrivedAlready()
    {
        (IkorvoSignal Sent, korvoMessageBase Kept)[] answers =
        [
            (new RequestCompleteBooleanSignal(default, true), new RequestCompleteBooleanMessage(Id(0), true)),
            (new RequestCompleteBooleanSignal(default, false), new RequestCompleteBooleanMessage(Id(0), false)),
            (Number(1), new RequestCompleteIntegerMessage(Id(0), 1)),
            (Number(2), new RequestCompleteIntegerMessage(Id(0), 2)),
            (List(1, 1), new RequestCompleteIntegerListMessage(Id(0), [1, 1])),
            (List(1, 2), new RequestCompleteIntegerListMessage(Id(0), [1, 2])),
            (new RequestCompleteIntegerList2Signal(default, [1], [1]), new RequestCompleteIntegerList2Message(Id(0), [1], [1])),
            (new RequestCompleteIntegerList2Signal(default, [1], [2]), new RequestCompleteIntegerList2Message(Id(0), [1], [2])),
        ];
        // Compares each of the eight answers with each of the eight kept messages, 64 pairs, and
        // only a message's own answer may find the turn. Each kind occurs twice with one value
        // changed, as [1, 1] and [1, 2], so a comparison that looks at the type or at the first
        // number alone would find too much.
        foreach (var (sent, own) in answers)
            foreach (var (_, kept) in answers)
                Assert.Equal(kept == own, BackendGameLogicController.FindTurn([kept, new NotifyEndTurnMessage { PlayerId = Id(0) }], Id(0), [sent]) != null);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    [InlineData(1_000_000, false)]
    public void NumbersThatNobodyAskedForAreRefused(int length, bool taken)
    {
        // The one card in hand serves as the measure: it is gone once the planting was accepted.
        game[0].CardHand = [SpecificCardType.V_Pinot];
        game.Run(0, new PlantAction { IgnorePrerequisites = true });
        var manager = server.CreateServerMessageManager("qln", game.Game, []);
        // The list consists of zeros. Two of them answer the question and plant the card, so the
        // hand falls from 1 to 0. A third number, or a million, is refused as a whole and the card
        // stays.
        var failure = Record.Exception(() =>
            server.ApplyTurn(game.Game, Id(0), [new RequestCompleteIntegerListSignal(game.Game.Id, [.. new int[length]])], manager));
        Assert.Equal((taken, taken ? 0 : 1), (failure == null, game[0].CardHand.Count));
    }

    /// <summary>
    /// The prefix decides how many of the two messages below are kept as turn steps: one under
    /// "qln", both under "hoj". Numbering and queues are the same for both.
    /// </summary>
    [Theory]
    [InlineData("qln", 1)]
    [InlineData("hoj", 2)]
    public void MessagesAreNumberedThroughAndQueuedForPeople(string prefix, int steps)
    {
        game[1].IsAI = true;
        var manager = (ServerMessageManager)server.CreateServerMessageManager(prefix, game.Game, [Id(0), Id(1)]);
        manager.RequestEndTurn(Id(0));
        ((IQLNMessageManager)manager).InteractionPlaceWorker(Id(1), false, SpecificCardType.NONE);  // blocked: neither asked...
        manager.RequestCompleteInteger(Id(1), 99);                                                  // ...nor applied

        Assert.Equal((steps, 2), (game.Game.TurnSteps.Count, game.Game.MetaGameInfos.CurrentMessageSequence));
        // Seat 0 gets both messages, also the one that concerns seat 1, numbered 1 and 2 without a
        // gap. Seat 1 was named as a receiver too, but as a computer it has no queue.
        Assert.Equal([1, 2], Assert.Single(manager.MessagesToSend, queue => queue.Key == Id(0)).Value.Select(message => message.GameMessageNumber));
        Assert.DoesNotContain(Id(1), manager.MessagesToSend);
    }

    /// <summary>
    /// The last value has three meanings: true if the computer takes the seat, false if nothing
    /// happens and nothing is thrown, null if the call is refused. A ranked game hands over the
    /// seat even with the mode set to Win.
    /// </summary>
    [Theory]
    [InlineData(GameType.Ranked, CustomGameTimeoutMode.Win, true)]
    [InlineData(GameType.Casual, CustomGameTimeoutMode.AI, true)]
    [InlineData(GameType.Local, CustomGameTimeoutMode.AI, false)]
    [InlineData(GameType.Casual, CustomGameTimeoutMode.Skip, null)]
    public void TheKindOfGameDecidesWhetherAComputerStandsIn(GameType type, CustomGameTimeoutMode mode, bool? takenOver)
    {
        game.Game.MetaGameInfos.GameType = type;
        game.Game.NetworkGameInfos.AdditionalGameData = new QLNAdditionalData { CustomGameTimeoutMode = mode };
        var manager = server.CreateServerMessageManager("qln", game.Game, [Id(0)]);
        var failure = Record.Exception(() => server.SurrenderExecuteOnServer(game.Game, Id(0), manager));

        Assert.Equal(takenOver == null ? "mode not yet planned" : null, failure?.Message);
        Assert.Equal(takenOver ?? false, game[0].DroppedOut);
        // The pattern wants a queue with exactly one message, the take-over. A missing queue is
        // null and doesn't match, which is what the cases without a take-over expect.
        Assert.Equal(takenOver ?? false, manager.MessagesToSend.GetValueOrDefault(Id(0)) is [NotifyAiTakeOverMessage]);
    }

    [Fact]
    public void UnrecordedTakeOversEndTheGameWithTheLeaversLast()
    {
        var (port, other) = (new QLNDummyMessageManager(), new RulesFixture(seats: 3));
        // Of three seats one leaves and two play on, so the game isn't over. The second to leave,
        // seat 1, ends it.
        server.SetCasualAIPlayers(game.Game, [Id(0)], port);
        Assert.Equal((true, "ai_0", false), (game[0].DroppedOut, game[0].ImageUrl, game.Game.MetaGameInfos.GameEnded));
        server.IAITakeOver(game.Game, Id(1), port);
        Assert.True(game.Game.MetaGameInfos.GameEnded);

        (other[0].Score, other[1].Score, other[2].Score) = (9, 3, 5);
        // Seat 0 surrenders with the highest score, 9 against 3 and 5, so a ranking by points
        // alone would put it first. The ranks are read after EndPhase.
        BackendGameLogicController.Surrender(other.Game, other[0].Id, port);
        BackendGameLogicController.EndPhase(other.Game, port);
        Assert.Equal([0, 1, 2], other.Game.PlayerGuidsSorted.Select(id => other.Game.MetaGameInfos.PlayerIdRankDictionary[id]));
    }

    /// <summary>
    /// Each row holds the filter, the other lobby's data and the expected result. If filter or
    /// lobby is null nothing matches, while an empty filter lets anything non-null pass. In the
    /// rows with three options only the third is switched on, so a lobby that differs in the first
    /// still fits.
    /// </summary>
    public static TheoryData<QLNAdditionalDataFilter?, QLNAdditionalData?, bool> Searches => new()
    {
        { new(), new(), true },
        { null, new(), false },
        { new(), null, false },
        { new() { GameType = true }, new() { GameType = GameType.Ranked }, false },
        { new() { GameType = true }, new() { GameType = GameType.Casual }, true },
        { new() { Brambling = true }, new(), false },
        { new() { LorvaneOptions = [false, false, true] }, new(), false },
        { new() { LorvaneOptions = [false, false, true] }, new() { LorvaneOptions = [true, false, true] }, true },
        { new() { SpecialWorkers = true }, new() { SpecialWorkers = null! }, false },
        { new() { SpecialWorkers = true }, new() { SpecialWorkers = [WorkerType.Oracle, WorkerType.Chef] }, true },
    };

    /// <summary>
    /// With enumeration at discovery switched off, the rows are made when the test runs and needn't
    /// be serializable.
    /// </summary>
    [Theory]
    [MemberData(nameof(Searches), DisableDiscoveryEnumeration = true)]
    public void ALobbySearchComparesWhatItsFilterNames(QLNAdditionalDataFilter? filter, QLNAdditionalData? lobby, bool expected)
    {
        // The searcher's own wishes stay the same for all rows. Workers needn't be the same list:
        // Chef alone matches a lobby with Oracle and Chef, but not one whose list is null.
        var own = new QLNAdditionalData
        {
            GameType = GameType.Casual, Brambling = true, LorvaneOptions = [false, false, true], SpecialWorkers = [WorkerType.Chef],
        };
        Assert.Equal(expected, server.CompareAdditionalGameData(filter, own, lobby));
    }

    [Fact]
    public void GamesAreMadeOfTwoSeatsOrMore()
    {
        // UserInfo is filled without new, so the request has to create that object itself; the
        // initializer only sets its properties.
        var requests =
            Enumerable.Range(0, 2).Select(seat => new MatchMakingQueueRequest { UserInfo = { korvoId = Id(seat), ProfilePicUrl = $"qln_{seat}" } }).ToList();
        var (ranked, data) = server.CreateRankedGame(requests, new QLNAdditionalData { TurnTimeInMinutes = 60 });
        Assert.Equal([(Id(0), "qln_0"), (Id(1), "qln_1")], ((Game)ranked).Players.Values.Select(player => (player.Id, player.ImageUrl!)));
        // The seed of the game is handed back in the additional data too, so both must agree.
        Assert.Equal((((Game)ranked).RandomSeed, CustomGameTimeoutMode.AI), (((QLNAdditionalData)data).RandomSeed, data.CustomGameTimeoutMode));

        // The description is used twice: refused with one seat, accepted once a second has been
        // added to the same list.
        var wish = new CustomGameDescription { AdditionalGameData = data, SortedPlayerNamePairs = [new() { Id = Id(0) }] };
        Assert.Equal("you need at least 2 players for QLN", Assert.Throws<RuleException>(() => server.CreateGame(wish)).Message);
        wish.SortedPlayerNamePairs.Add(new() { Id = Id(1) });
        var infos = server.CreateGame(wish).MetaGameInfos;
        Assert.All([infos.InitialBaseLogicVersion, infos.InitialGameLogicVersion], version => Assert.Matches(@"^\d+\.\d+\.\d+\.\d+_server$", version));
    }

    /// <summary>
    /// The expected text is split at the blank, so the second row means two achievements, Noob and
    /// Champion, in that order. The limit is inclusive: 99 wins aren't enough, 100 are.
    /// </summary>
    [Theory]
    [InlineData(99, "Noob")]
    [InlineData(100, "Noob Champion")]
    public void AHundredWinsMakeAChampion(int wins, string expected)
    {
        var manager = server.CreateServerAchievementsManager();
        manager.CheckStatisticsAchievements(new Statistics { WonMatches = wins }, Id(0));

        // One check fills two lists, what to unlock and what to tell the player, and they must
        // name the same achievements in the same order.
        Assert.Equal(expected.Split(), manager.AchievementsToUnlock.Select(unlock => unlock.AchievementName));
        Assert.Equal(expected.Split(), manager.MsgsToSend.Cast<NotifyAchievementUnlocked>().Select(notice => notice.AchievementType));
    }

    /// <summary>
    /// Keeps the level it is given where a real manager would set up its computer player, so the
    /// level can be tested without one.
    /// </summary>
    sealed class LevelNoter : ServerMessageManagerBase
    {
        public int? Level { get; private set; }

        protected override void InitializeAI(int level) => Level = level;
    }

    /// <summary>
    /// Replaces only the step that makes the manager. Just the game is set here; the prefix, the
    /// block on the AI and the transaction id that the test reads come from the base classes.
    /// </summary>
    sealed class NotingController : BackendGameLogicController
    {
        protected override ServerMessageManagerBase CreateServerMessageManagerImpl(IBaseGameBase game, IEnumerable<Guid> receivers) =>
            new LevelNoter { Game = game };
    }
}
