/*
 * Plays seat 0 of a three-seat online game in a headless client, while a nested Table runs the
 * server's BackendGameLogicController in the same process. The constructor makes that table the
 * server of Messages; most tests then call Open to download the game and PlayUntil to alternate
 * the client's answers with the rivals' moves. The player's turns reach the table through
 * RequestEndTurn, and rivals' moves go back through Messages.Receive. Tests disturb this traffic
 * with NextCall, Silent and Stopped, then compare both sides with AssertInStep.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Messages;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.BaseLogic.korvoMessaging.Signals.Games;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Look;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Session;

/// <summary>The first seat of an online game of three, against the server's own game controller.</summary>
public sealed class OnlineTests : IDisposable
{
    static readonly Guid Me = Id(0), GameId = Id(50);

    readonly Sitting sitting = new();
    /// <summary>
    /// Initialized after sitting, because field initializers run in textual order; the constructor
    /// connects the table to Messages once both exist.
    /// </summary>
    readonly Table server = new();

    public OnlineTests() => Messages.Server = server;

    public void Dispose() => sitting.Dispose();

    /// <summary>
    /// Answered and ReplyLost carry out the work on the server, Lost and Refused don't. The client
    /// sees the same timeout for Lost and ReplyLost, so it has to find out for itself whether its
    /// turn counted.
    /// </summary>
    enum Fate { Answered, Lost, ReplyLost, Refused }

    /// <summary>
    /// Only starts the download and its display; the caller must run the host until the game stands
    /// on the screen.
    /// </summary>
    static void Open() => _ = GameByTurnstepDownloader.GetGame(GameId).AsPromise().Done(game => Messages.DisplayReloadGame(game, local: false));

    void PlayUntil(Func<bool> holds) => sitting.PlayUntil(() =>
    {
        if (holds())
            return true;
        // Rivals move only while no message is being worked off, this game is on the screen and no
        // reload is under way, so that their moves don't land in a game about to be replaced. When
        // the own seat is awaited, LetOthersMove does nothing.
        if (Messages.Idle && GameHolder.Instance.CurrentGameGuid == GameId && !Root.Reloading)
            server.LetOthersMove();
        return false;
    });

    /// <summary>
    /// The phase is part of the condition, so a question of the same type in another phase is
    /// answered and played past.
    /// </summary>
    void PlayUntilAsked<T>() => PlayUntil(() => Asked && Messages.OpenDecision is T && Live.GamePhase == GamePhase.SummerPhase);

    void AssertInStep() => Assert.Equal(Position(server.Game), Position(Live));

    static string Position(Game game)
    {
        // Turn steps and network details are left out of the comparison. They are blanked on the
        // copy, so that checking the position doesn't disturb the game being played.
        var copy = game.PrivateCopy();
        (copy.TurnSteps, copy.NetworkGameInfos) = ([], new());
        return StateOf(copy);
    }

    [Fact]
    public void TheClockStandsAtTheAwaitedSeatAndALateRivalCanBeLeftBehind()
    {
        Open();
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var (host, kick) = (sitting.Host, TopPanelManager.Instance.VictoryButton);
        // Hours aren't folded into days: 100 hours and 90 seconds read "100:01:30". A seat is late
        // only below zero, since exactly zero still shows a clock, and the player's own lateness
        // never enables the button.
        Assert.Equal(("100:01:30", false), Show(Me, TimeSpan.FromHours(100) + TimeSpan.FromSeconds(90)));
        Assert.Equal(("Out of time", false), Show(Me, TimeSpan.FromSeconds(-1)));
        Assert.Equal(("00:00:00", false), Show(Id(2), TimeSpan.Zero));
        Assert.Equal(("Out of time", true), Show(Id(2), TimeSpan.FromSeconds(-1)));

        ParameterHolder.Instance.DebugBuild = false;
        // Two in the afternoon at an offset of two hours is 12:00 UTC, the time the refusal names.
        // Until then no question is asked and nothing reaches the server.
        ParameterHolder.Instance.NoKicksBefore = "2100-01-31T14:00:00+02:00";
        host.Click(kick).Run(1);
        Assert.Contains(host.Stage.Root.AllBelow<Text>(), text => text.Content.EndsWith("before 2100-01-31 12:00 UTC.", StringComparison.Ordinal));
        host.Type(Key.Escape).Run(1);
        Assert.Equal((Guid.Empty, false), (server.Kicked, YesNoActionPanelManager.Instance.Active));

        // A date that can't be parsed sets no limit, so the question appears and Yes sends the
        // request.
        ParameterHolder.Instance.NoKicksBefore = "no date";
        host.Click(kick).Run(1).Click("YesNoPanel/Yes").Run(100);
        // The request carries the id of the game, not of the late seat. The table only notes it,
        // so the seat stays late and the button, disabled after the click, comes back later.
        Assert.Equal((GameId, false), (server.Kicked, kick.Live));
        host.Run(30);
        Assert.True(kick.Live);

        (string, bool) Show(Guid seat, TimeSpan left)
        {
            // Stopping the server's clock keeps the remaining time exact while the host runs on;
            // otherwise 90 seconds could already read as 89.
            server.Stopped = DateTime.UtcNow;
            (Live.AwaitingInputFromPlayers, Live.MetaGameInfos.PlayerDueTimes[seat]) = ([seat], server.Time + left);
            host.Run(1);
            var clock = Assert.Single(host.Stage.Root.AllBelow<Text>(), text => text.Object.Parent!.Name == "Clock");
            Assert.Equal(seat, clock.Object.GetAbove<PlayerInfo>()!.PlayerId);
            return (clock.Content, kick.Live);
        }
    }

    [Fact]
    public void TheOwnClockStandsBesideTheSunOnlyWhileItsAwningIsHidden()
    {
        Open();
        PlayUntil(() => Asked);
        Live.MetaGameInfos.PlayerDueTimes[Me] = (server.Stopped = DateTime.UtcNow).Value + TimeSpan.FromSeconds(90);
        Assert.Equal("00:01:30", sitting.Host.Run(1).Find("TurnClock/Time").Get<Text>()!.Content);

        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // Once a worker is to be placed, the awning with its own clock is back, so the one beside
        // the sun must be gone.
        Assert.Empty(sitting.Host.Run(1).FindAll("TurnClock"));
    }

    [Fact]
    public void AnOnlineGameIsNeverSaved()
    {
        Open();
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        sitting.Host.Focus(false);
        // Pending writes are finished first, or a save still on its way would be missed by the
        // check below.
        SaveFiles.Settle();
        Assert.False(File.Exists(SaveFiles.GamePath(GameId.ToString())));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheEndOfAnotherGameIsAnnouncedOnlyIfThePlayerHasOpenedItOrTheirTimeRanOut(bool opened)
    {
        var news = new List<string?>();
        Messages.Announced += words => news.Add(words.TermName);
        // Opening and then removing the game leaves it unheld in both cases; the only difference
        // is whether the player has ever had it open.
        if (opened)
            GameHolder.Instance.SetGame(server.Game);
        GameHolder.Instance.Remove(GameId);
        Messages.Receive(new NotifyEndOfGameRanking { GameId = GameId });
        Messages.Receive(new NotifyEndGameBecauseOfTimeOutStreamMessage { GameId = GameId });
        sitting.Host.Run(3);
        // The timeout is announced first although the ranking arrived first. Without an earlier
        // opening only the timeout is left.
        Assert.Equal(opened ? ["Notifications/NotificationsTimeout", "Notifications/NotificationRanking"] : ["Notifications/NotificationsTimeout"], news);
    }

    [Fact]
    public void AYearOfTurnsKeepsClientAndServerInStepAndUndoneAnswersNeverLeave()
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        // Undo before the turn is sent must empty the recorded answers, or the server would later
        // replay moves the client has taken back.
        Root.RevertToLastStadium();
        Assert.Empty(Messages.Turn.Answers);
        PlayUntil(() => Asked && Live.CurrentRoundIndex == 1 && Messages.Turn.Answers.Count == 0);
        AssertInStep();
        // One download means that the positions agree because each move was applied, not because
        // the game was fetched again.
        Assert.Equal(1, server.Downloads);
        Assert.False(Directory.Exists(Path.Combine(UserData.Folder, "games")));
    }

    /// <summary>A rival's visitor may ask a player who has passed for cards. They aren't those over the hand limit, behind which no undo leads.</summary>
    [Fact]
    public void WhoGivesCardsAfterPassingCanStillChooseToGiveSomethingElse()
    {
        Open();
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        // Both copies get the same question, since the client's answer is later replayed against
        // the server's game and must fit there too.
        foreach (var game in (Game[])[server.Game, Live])
        {
            (game.Players[Me].HasPassed, game.RoundDescription.ReplyType) = (true, ReplyType.Integer);
            game.RoundDescription.ActionToComplete = new SelectActionAction
            {
                FromCard = SpecificCardType.W_Queen,
                ActionsToSelectFrom =
                [
                    new DiscardAction { Amount = 2, Preconditions = [new HasMinCardsPrecondition { Amount = 2 }] },
                    new EarnScoreAction { Amount = -1 },
                ],
            };
        }
        // Marks the altered position as the one undo returns to; otherwise the revert below would
        // lead to a state without this choice.
        TurnStart.Instance.Mark();
        Root.LoadInteraction(Live);
        sitting.Host.Until(() => Asked && Messages.OpenDecision is InteractionSelectActionCommand);
        // The integer is an index into ActionsToSelectFrom: 0 asks for two cards to discard, 1
        // gives a point instead.
        Messages.RequestCompleteInteger(Me, 0);
        sitting.Host.Until(() => Asked && Messages.OpenDecision is InteractionSelectDiscardsCommand);
        Assert.Contains(sitting.Host.Stage.Root.AllBelow<Text>(), text => text.Words.TermName == "C2ADiscard");

        Root.RevertToLastStadium();
        sitting.Host.Until(() => Asked);
        Assert.IsType<InteractionSelectActionCommand>(Messages.OpenDecision);
        Messages.RequestCompleteInteger(Me, 1);
        // Waits until the server has recorded the end of the turn and the client has dropped the
        // sent answers; comparing earlier could catch the two sides apart.
        PlayUntil(() => Messages.Idle && server.MyTurns > 0 && Messages.Turn.Answers.Count == 0);
        AssertInStep();
        Assert.Equal(1, server.Downloads);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMovesSinceTheLastOwnTurnAreShownIfWanted(bool wanted)
    {
        Preferences.WatchReplay.On = wanted;
        // Three stretches are played before the client downloads anything: up to the own turn,
        // through it, and through the rivals' moves after it. So the record holds both own moves,
        // which must not be replayed, and rivals' moves, which may be.
        server.Play(until: () => server.Game.GamePhase == GamePhase.SummerPhase && server.Awaited == Me);
        server.Play(until: () => server.Awaited != Me);
        server.Play(until: () => server.Awaited == Me);
        Open();
        sitting.Host.Until(() => Asked, 200);
        Assert.Equal(wanted, sitting.Started.OfType<AnswerDisplay>().Any());
        Assert.DoesNotContain(sitting.Started.OfType<AnswerDisplay>(), move => move.PlayerId == Me);
        AssertInStep();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATurnWithoutAReplyCountsOnce(bool arrived)
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        var turns = server.MyTurns;
        // A turn that arrived is recognised without the player's help. One that was lost leaves
        // its answers in place and shows a message; after the button the question returns and is
        // answered again. Either way the server must count exactly one more turn.
        server.NextCall = arrived ? Fate.ReplyLost : Fate.Lost;
        sitting.Answer();
        if (!arrived)
        {
            sitting.Host.Until(() => LoadingBlockerManager.Instance.Active).Run(1);
            Assert.NotEmpty(Messages.Turn.Answers);
            LoadingBlockerManager.Instance.ButtonClicked();
            sitting.Host.Until(() => Asked);
            sitting.Answer();
        }
        sitting.Host.Run(15);
        Assert.Equal(turns + 1, server.MyTurns);
        AssertInStep();
    }

    [Fact]
    public void TheGameGoesOnAfterTwoMessagesThatCameTogether()
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        server.NextCall = Fate.Lost;
        sitting.Answer();
        sitting.Host.Until(() => LoadingBlockerManager.Instance.Active);
        // Told while the first message is still open, so it has to wait its turn. The game may
        // only go on after both have been read, in the order they came.
        LoadingBlockerManager.Tell(Term("Errors/General"));
        Read("Errors/MoveNotSent");
        Read("Errors/General");
        sitting.Host.Until(() => Asked);
    }

    [Fact]
    public void ARefusedTurnSaysWhyAndPutsTheGameInStep()
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        server.NextCall = Fate.Refused;
        sitting.Answer();
        sitting.Host.Until(() => LoadingBlockerManager.Instance.Active).Run(1);
        Assert.Contains("It is raining.", LoadingBlockerManager.Instance.Message.Content, StringComparison.Ordinal);
        Read("Errors/TurnRefused");
        sitting.Host.Until(() => Asked, 60);
        // The server recorded nothing of the refused turn, so the client has to drop its answers
        // to stand at the same position again.
        Assert.Empty(Messages.Turn.Answers);
        AssertInStep();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhileNobodyKnowsOfATurnTheServerIsAskedAndThePlayerMayGo(bool stays)
    {
        List<string?> news = [];
        Messages.Announced += words => news.Add(words.TermName);
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        (server.NextCall, server.Silent) = (Fate.ReplyLost, true);
        sitting.Answer();
        sitting.Host.Run(60);
        Assert.Contains(sitting.Host.Stage.Root.AllBelow<Text>(), text => text.Content == "Asking if your turn arrived");
        Assert.False(LoadingBlockerManager.Instance.Active);
        if (stays)
        {
            // With downloads working again the client finds its turn in the record and announces
            // it.
            server.Silent = false;
            sitting.Host.Run(15);
            Assert.Equal(["Notifications/TurnArrived"], news);
            AssertInStep();
            return;
        }
        Root.ToRunningGamesClicked();
        sitting.Host.Until(() => GameHolder.Instance.CurrentGameGuid == Guid.Empty, 5);
    }

    [Fact]
    public void GivingUpOutlastsATurnWhoseReplyWasLost()
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        server.NextCall = Fate.ReplyLost;
        sitting.Answer();
        // NextCall holds for a single call, so the surrender after it is answered normally. It
        // must take effect on both sides although the turn before it is still unsettled.
        Messages.RequestSurrenderAction(Me, GameId);
        sitting.Host.Run(30);
        Assert.Equal((true, true), (server.Game.Players[Me].IsAI, Live.MetaGameInfos.GameEnded));
    }

    [Fact]
    public void ATakeOverInTheMiddleOfTheOwnTurnGoesAheadOfItsAnswersAndOutlastsUndo()
    {
        Open();
        PlayUntilAsked<InteractionEndTurnCommand>();
        // A copy of the list, because the take-over arriving below could change the original and
        // the comparison would then prove nothing.
        var answers = Messages.Turn.Answers.ToList();
        server.TakeOver(Id(2));
        sitting.Host.Run(2);
        Assert.Equal(answers, Messages.Turn.Answers);
        Assert.IsType<InteractionEndTurnCommand>(Messages.OpenDecision);

        // The server has the take-over but none of the unsent answers, so after undo the client
        // must keep the first and lose the second to match.
        Root.RevertToLastStadium();
        AssertInStep();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASurrenderCountsOnlyWhenTheServerHasIt(bool reached)
    {
        Open();
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        server.NextCall = reached ? Fate.Answered : Fate.Lost;
        Messages.RequestSurrenderAction(Me, GameId);
        sitting.Host.Run(3);
        // The game ends for the client only once the server has taken the surrender; a lost call
        // shows the message and leaves the game running.
        Assert.Equal((reached, !reached), (Live.MetaGameInfos.GameEnded, LoadingBlockerManager.Instance.Active));
    }

    /// <summary>
    /// Asserts the open message and presses its button, so consecutive calls also check the order
    /// of queued messages.
    /// </summary>
    void Read(string term)
    {
        sitting.Host.Run(1);
        Assert.Equal(term, LoadingBlockerManager.Instance.Message.Words.TermName);
        LoadingBlockerManager.Instance.ButtonClicked();
    }

    [Fact]
    public void MovesForAHeldGameOffTheScreenAreKeptForItsOpening()
    {
        server.Play(until: () => server.Awaited == Id(1));
        // The download has to come before the pushes, because Pushing looks the game up among the
        // held ones. The moves then reach a game that is held but not shown, and displaying it
        // must include them.
        var download = GameByTurnstepDownloader.GetGame(GameId).AsPromise();
        server.TakeOver(Id(2));
        server.LetOthersMove();
        download.Done(game => Messages.DisplayReloadGame(game, local: false));
        sitting.Host.Run(40);
        AssertInStep();
    }

    [Fact]
    public void AReplayStepsWhilePausedEndsByItselfAndLeavesItsRecordAlone()
    {
        server.Play(until: () => server.Game.GamePhase == GamePhase.SummerPhase);
        var record = GameDownloader.ReplayOf(server.Game);
        // Counted before playback, to show at the end that replaying neither used up nor added
        // steps in the record.
        var moves = record.TurnSteps!.Sum(step => step.Actions.Count);
        Messages.DisplayReplayGame(record);
        sitting.Host.Until(() => sitting.Started.OfType<AnswerDisplay>().Any(), 60);
        ReplayPlayer.Instance.Pause();
        // A move already begun is allowed to finish after the pause, so that the count taken next
        // stands still and Step adds exactly one.
        sitting.Host.Until(() => Messages.Idle, 60);

        var shown = sitting.Started.OfType<AnswerDisplay>().Count();
        ReplayPlayer.Instance.Step();
        sitting.Host.Run(20);
        Assert.Equal(shown + 1, sitting.Started.OfType<AnswerDisplay>().Count());

        ReplayPlayer.Instance.Play();
        sitting.Host.Until(() => sitting.Started.OfType<DisplayVictoryCommand>().Any(), 600);
        Assert.Equal(moves, record.TurnSteps!.Sum(step => step.Actions.Count));
    }

    [Theory]
    [InlineData("pcc", false, true)]
    [InlineData("ppc", false, false)]
    [InlineData("pp", true, false)]
    public void OnlyTheGameOfOnePersonAgainstComputersIsReported(string seats, bool secondGaveUp, bool reported)
    {
        // A score of 17.9 is reported as 17, and sharing it with the last seat still counts as a
        // win.
        sitting.Start(seats).PlayUntil(() => Asked);
        (Live.Players[Me].Score, Live.Players.Values.Last().Score) = (17.9f, 17.9f);
        // A person who gave up is played by the computer but doesn't turn the game into one
        // against computers only, so no report is expected.
        if (secondGaveUp)
            Live.Players[Id(1)].IsAI = Live.Players[Id(1)].DroppedOut = true;
        GameLogicController.EndPhase(Live, Messages);
        sitting.Host.Run(1);
        if (reported)
            Assert.True(server.Report is { AiLevel: 0, AiCount: 2, Won: true, Score: 17 });
        else
            Assert.Null(server.Report);
    }

    [Theory]
    [InlineData(GameType.Ranked, true, "ArchiveGame")]
    [InlineData(GameType.Casual, false, "ArchiveGame RemoveReplay")]
    [InlineData(GameType.League, false, "RemoveReplay")]
    [InlineData(GameType.Competition, true, "")]
    [InlineData(GameType.Local, true, "")]
    public void LeavingAGameThatHasEndedTellsTheServerWhatItsKindNeeds(GameType type, bool keepsReplay, string calls)
    {
        var host = sitting.Start("pcc").PlayUntil(() => Asked).Host;
        (Live.MetaGameInfos.GameType, Live.MetaGameInfos.GameEnded) = (type, true);
        // Read before leaving, because Live no longer refers to this game afterwards.
        var id = Live.Id;
        EndGameScreenManager.Instance.GameOver(Live.PlayerGuidsSorted);
        host.Run(4);
        if (!keepsReplay)
            host.Click("KeepReplay/Switch");
        host.Click("EndScreen/Leave").Until(() => GameHolder.Instance.CurrentGameGuid == Guid.Empty);
        // Removing empty entries turns "" into no expected calls at all. Order counts too: a
        // casual game is archived before its replay is removed.
        Assert.Equal(calls.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(call => (call, id)), server.Tidied);
    }

    /// <summary>
    /// Keeps the server's copy of the game and changes it only through Record, whose messages end
    /// up in the game's TurnSteps. These steps serve as the record for downloads, as the source of
    /// pushes and as the sequence count in replies.
    /// </summary>
    sealed class Table : IGameServer
    {
        readonly BackendGameLogicController controller = new();
        /// <summary>
        /// The fixed seed here and the one in the game's data make the rivals' choices and the
        /// game's chance the same on every run.
        /// </summary>
        readonly RandomAI chance = new(new SubtractiveRandom(3));

        public Game Game { get; } = OnlineGame.Start(new()
        {
            AdditionalGameData = new QLNAdditionalData
            {
                GameId = GameId, GameType = GameType.Casual, TurnTimeInMinutes = 600, RandomSeed = 4,
                SortedPlayerNamePairs = [.. Enumerable.Range(0, 3).Select(seat => new PlayerIdNamePic { Id = Id(seat), Name = $"Seat {seat}" })],
            },
        });

        public Fate NextCall { get; set; }
        /// <summary>No download comes through.</summary>
        public bool Silent { get; set; }
        public InsertLocalAiStatisticsSignal? Report { get; private set; }
        public List<(string Call, Guid Game)> Tidied { get; } = [];
        public int Downloads { get; private set; }
        /// <summary>
        /// Throws when nobody is awaited, so a condition given to Play has to come true before the
        /// game is over.
        /// </summary>
        public Guid Awaited => OnlineGame.Awaited(Game)!.Id;
        public int MyTurns => Moves.Count(move => move is NotifyEndTurnMessage end && end.PlayerId == Me);
        public Guid AccountId => Me;
        public DateTime Time => Stopped ?? DateTime.UtcNow;
        public DateTime? Stopped { get; set; }
        public Guid Kicked { get; private set; }

        List<korvoMessageBase> Moves => [.. Game.TurnSteps.SelectMany(step => step.Actions)];

        /// <summary>
        /// Moves any awaited seat, the player's included, with random answers and without telling
        /// the client. The question is first answered into a recorder; the answer is then applied
        /// to the game and repeated on the port, so that it is recorded as a message.
        /// </summary>
        public void Play(Func<bool> until)
        {
            while (!until())
            {
                var answer = new AnswerRecorder();
                PendingQuestion.Ask(chance, Game, answer);
                Record(port =>
                {
                    answer.Answer!.ApplyTo(Game, port);
                    AnswerRecorder.Repeat(answer.Answer, port);
                });
            }
        }

        public void LetOthersMove() => Pushing(() => Play(until: () => Awaited == Me));

        public void TakeOver(Guid player) =>
            Pushing(() => Record(port => BackendGameLogicController.RecordTakeOver(Game, player, (ServerMessageManagerBase)port)));

        public Task<GameCommandReplySignal> RequestEndTurn(EndTurnSignal signal) => Call(port =>
        {
            // The client's answers are replayed in their order before the turn is ended, since
            // each may depend on the position the earlier ones left. Closing with the port's
            // RequestEndTurn completes what the client sent.
            signal.Signals!.ForEach(controller.EndTurnTypeSwitchOnServer(Game, Me, port).Switch);
            controller.EndTurnOnServer(Game, Me, port);
            port.RequestEndTurn(Me);
        });

        public Task<GameCommandReplySignal> SurrenderGame(GuidSignal signal) =>
            Call(port => BackendGameLogicController.RecordTakeOver(Game, Me, (ServerMessageManagerBase)port));
        public async Task ArchiveGame(GuidSignal signal) => await Call(_ => Tidied.Add(("ArchiveGame", signal.Guid)));
        public Task<GameCommandReplySignal> EndGameBecauseOfDueTime(GuidSignal signal) => Call(_ => Kicked = signal.Guid);
        public async Task RemoveReplayFromAccount(RemoveReplayFromAccountSignal signal) => await Call(_ => Tidied.Add(("RemoveReplay", signal.ReplayId)));

        public Task<GameAsTurnStepsReplySignal> GameAsTurnSteps(GuidSignal signal)
        {
            // Counts attempts that Silent then fails, so Downloads is the number of requests and
            // not of games delivered.
            Downloads++;
            if (Silent)
                return Task.FromException<GameAsTurnStepsReplySignal>(new TimeoutException());
            // Packing and unpacking sends the record through its wire form, so the client builds
            // its game from that and not from the server's objects.
            return Task.FromResult(new GameAsTurnStepsReplySignal { GameAsTurnSteps = OnlineGame.Record(Game) }.Pack().Unpack());
        }

        public Task<GameReplayDataSignal> ConcreteReplay(GuidSignal signal) => throw new NotSupportedException();
        public Task InsertLocalAiStatistics(InsertLocalAiStatisticsSignal signal) => Task.FromResult(Report = signal);
        public void Logout() => throw new NotSupportedException();

        Task<GameCommandReplySignal> Call(Action<IQLNMessageManager> work)
        {
            var fate = NextCall;
            // Reset before the work runs, so a fate applies to one call and the next is answered
            // again without the test doing anything.
            NextCall = Fate.Answered;
            if (fate is Fate.Answered or Fate.ReplyLost)
                Record(work);
            // Moves is counted after the work, so the reply's sequence includes the messages this
            // call produced.
            return fate == Fate.Answered
                ? Task.FromResult(new GameCommandReplySignal { CurrentMessageSequence = Moves.Count })
                : Task.FromException<GameCommandReplySignal>(
                    fate == Fate.Refused ? new ServerException("It is raining.", CallFate.Refused) : new TimeoutException());
        }

        void Record(Action<IQLNMessageManager> work) => work((IQLNMessageManager)controller.CreateServerMessageManager("qln", Game, Game.PlayerGuidsSorted));

        /// <summary>
        /// Delivers just the moves that the work added: with 40 known before and 43 after, the last
        /// three are sent one by one. The held game's sequence goes up by one ahead of each, in
        /// step with the server's count. The client must hold the game as soon as there is a move
        /// to send.
        /// </summary>
        void Pushing(Action work)
        {
            var known = Moves.Count;
            work();
            foreach (var move in Moves[known..])
            {
                GameHolder.Instance.Games[GameId].Data.MetaGameInfos.CurrentMessageSequence++;
                Messages.Receive(move);
            }
        }
    }
}
