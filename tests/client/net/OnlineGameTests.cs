/*
 * Plays a real game between the client's screen and a second player who is only a Replica, over a
 * TestServer that can cut the line, lose replies or delay them. The constructor signs both up,
 * starts their game and opens it on the screen. PlayUntil then carries the game forward, answering
 * for Marta and moving Bob, until the situation a test needs has come. After the disturbance
 * AssertInStep compares the client's game with the server's, and MyTurns shows whether a turn
 * counted once.
 */
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging.Signals;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Microsoft.AspNetCore.SignalR;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Tests.Online;
using Vineyard.Dev;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Network;

/// <summary>A game of two over a real connection: Marta at the screen, and Bob without one.</summary>
public sealed class OnlineGameTests : IDisposable
{
    readonly Visit visit = Visit.Online();
    /// <summary>
    /// A fixed seed, so that with the same questions Marta gives the same answers from run to run.
    /// </summary>
    readonly RandomAI marta = new(new SubtractiveRandom(5));
    readonly Replica bob;
    readonly Guid game;

    public OnlineGameTests()
    {
        var rival = visit.Join("Bob");
        OptionsManager.Instance.ChooseSpeed(4);
        visit.Host.FrameTime = 0.1f;
        // Both must have accepted before the game can be opened, so this runs to its end before
        // the replica is made and the table is shown.
        game = visit.Await(async () =>
        {
            await visit.Me.Connect();
            var id = await rival.Invite([new() { korvoAccountID = visit.Me.Id }, new() { korvoAccountID = rival.Id }]);
            await visit.Me.Answer(id);
            return id;
        });
        bob = new(rival, game, 1);
        Open();
    }

    public void Dispose() => visit.Dispose();

    [Fact]
    public void AnErrorOfTheServerEndsInTheMenuSignedOutAndNoOnlineGameIsSavedHere()
    {
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        visit.Host.Focus(false).Focus(true).Expect("korvo Exception");
        Messages.Receive(new NotifyServerException { ErrorMessage = "broken" });
        visit.Click("MessageBox/Button").Until(() => MenuManager.Instance.IsOpen(MenuTab.NewGame1)).Run(1);
        // The game is left, the token is gone and no message box remains open.
        Assert.Equal((Guid.Empty, false, null), (GameHolder.Instance.CurrentGameGuid, PPrefs.GetString("token") is { Length: > 0 }, Visit.Message));
        // The online game left no file, although it was under way when the error came.
        Assert.Empty(Directory.GetFiles(Visit.Games));
    }

    [Fact]
    public void ALocalGameIsSavedWhenThePlayerChangesToAnOnlineOne()
    {
        Root.ToMainMenuClicked();
        visit.Until(() => MenuManager.Instance.IsOpen(MenuTab.NewGame1)).Click("Ways/Local", "Pool/Computer 1", "Seats/Play");
        visit.Until(() => GameHolder.Instance.GetCurrentGameData() != null && Asked);
        var local = Live.Id;
        // Removes what was saved while playing, so a file found at the end must come from the
        // change of game.
        SaveFiles.Delete(local);
        Messages.RequestChangeGame(game);
        visit.Until(() => GameHolder.Instance.CurrentGameGuid == game && !Root.Reloading);
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Assert.Equal([SaveFiles.GamePath(local.ToString())], Directory.GetFiles(Visit.Games));
    }

    [Fact]
    public void ATurnLeavesAsOneSignalAndTheRivalsTurnIsPushed()
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        // Taken before the last answer is given, because the list of answers is emptied once the
        // turn has been sent.
        var answers = Messages.Turn.Answers.Select(answer => RecordedMoves.SignalOf(answer, game)).ToList();
        Answer();
        visit.Until(() => Messages.Turn.Answers.Count == 0);
        Assert.Equal(JsonHelper.Serialize(answers), JsonHelper.Serialize(visit.Calls("EndTurn").Last().Request<EndTurnSignal>().Signals));
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        AssertInStep();
        // The game was downloaded once, at its opening; the rival's moves came by push and not by
        // a second download.
        Assert.Single(visit.Calls("GameAsTurnSteps"));
    }

    /// <summary>
    /// True cuts the line after the server has taken the turn, so only the reply is lost. False
    /// cuts it before, so the turn has to be given again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATurnWhoseConnectionIsCutCountsOnce(bool arrived)
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        var turns = MyTurns();
        if (arrived)
            visit.Server.After = CutOnce;
        else
            visit.Server.Before = CutOnce;
        Answer();
        if (!arrived)
            AnswerAgain();
        visit.Run(20);
        Assert.Equal(turns + 1, MyTurns());
        AssertInStep();

        Task CutOnce(SeenCall call)
        {
            if (call.Method != "EndTurn")
                return Task.CompletedTask;
            // Both hooks go before the cut, so that the second delivery of the turn passes
            // unhindered.
            visit.Server.Before = visit.Server.After = null;
            visit.Server.Cut(visit.Me.Id);
            return arrived ? Task.CompletedTask : throw new HubException();
        }
    }

    [Fact]
    public void ATurnThatIsDeliveredLateIsNotTakenForTheNextOne()
    {
        PlayUntilAsked<InteractionPlaceWorkerCommand>();
        Messages.RequestCompleteIntegerList(visit.Me.Id, [-1, -1, -1]);     // she passes, which she may do in winter too
        PlayUntilAsked<InteractionEndTurnCommand>();
        // Keeps the first delivery waiting inside the server while its connection is cut, as a
        // message that is still on its way.
        var (held, delivered) = (new TaskCompletionSource(), false);
        visit.Server.Before = call =>
        {
            if (call.Method != "EndTurn")
                return Task.CompletedTask;
            // Only the first delivery is held; the repeated one must get through while that one
            // waits.
            visit.Server.Before = null;
            visit.Server.Cut(visit.Me.Id);
            return held.Task;
        };
        Answer();
        AnswerAgain();
        // By now the repeated turn has counted, the rival has moved and Marta's next turn has
        // begun.
        PlayUntilAsked<InteractionPlaceWorkerCommand>();

        var turns = MyTurns();
        visit.Server.After = call => Task.FromResult(delivered |= call.Method == "EndTurn");
        held.SetResult();
        visit.Until(() => delivered);
        // The old delivery arrives in the middle of a new turn and must not end it.
        Assert.Equal(turns, MyTurns());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AClockThatIsWrongOrHasSleptIsPutRightWhenTheGameOpensAndWhenTheLineReturns(bool opens)
    {
        ServerTimeHolder.Instance.Time = DateTime.UtcNow.AddMinutes(-30);
        if (opens)
            Messages.RequestChangeGame(game);
        else
            visit.Server.Cut(visit.Me.Id);
        // The clock began 30 minutes behind; less than 10 is near enough to prove that it was set
        // from the server.
        visit.Until(() => DateTime.UtcNow - ServerTimeHolder.Instance.Time < TimeSpan.FromMinutes(10));
    }

    [Fact]
    public void TheNextGameOpensThoughTheReplyToTheTurnIsLost()
    {
        var next = visit.Begin(myTurn: true, 1440, visit.Join("Cleo"));
        PlayUntilAsked<InteractionEndTurnCommand>();
        _ = GoToNextGameManager.Instance.UpdateData();
        visit.Until(() => visit.Offered("NextGame/Go") != null);
        var (turns, look) = (MyTurns(), new TaskCompletionSource());
        visit.Server.Calls.Clear();
        // Holds the download that follows the lost reply, so the click on the next game falls
        // while the present one is still being fetched.
        visit.Server.Before = call => call.Method == "GameAsTurnSteps" && call.Request<GuidSignal>().Guid == game ? look.Task : Task.CompletedTask;
        visit.Server.After = call =>
        {
            if (call.Method == "EndTurn")
                visit.Server.Cut(visit.Me.Id);
            return Task.CompletedTask;
        };
        Answer();
        visit.Until(() => visit.Calls("GameAsTurnSteps").Any()).Until(() => visit.Offered("NextGame/Go") != null).Host.Click("NextGame/Go");
        look.SetResult();
        visit.AwaitTable(next);
        // The turn counts once although its reply was lost and the game was left before it could
        // be checked.
        Assert.Equal(turns + 1, MyTurns());
    }

    [Fact]
    public void TheNextGameStaysOnOfferWhenTheLineBreaksAsItIsAskedFor()
    {
        visit.Begin(myTurn: true, 1440, visit.Join("Cleo"));
        PlayUntilAsked<InteractionEndTurnCommand>();
        // In the first round no next game needs to be known yet; in the second one has been
        // chosen, and a failed request must not take it away.
        foreach (var known in new[] { false, true })
        {
            visit.Server.LoseReply("GetNextGame");
            _ = GoToNextGameManager.Instance.UpdateData();
            // First the hook must have gone and the line be down, then the line must be back;
            // waiting for IsOnline alone could succeed before the break.
            visit.Until(() => visit.Server.After == null && !SRManager.IsOnline).Until(() => SRManager.IsOnline);
            if (known)
                Assert.NotEqual(Guid.Empty, GoToNextGameManager.Instance.ChosenGameGuid);
            visit.Until(() => visit.Offered("NextGame/Go") != null);
        }
    }

    [Theory]
    [InlineData("from the list")]
    [InlineData("anew")]
    [InlineData("no more")]
    public void AMatchThatIsFoundWhileAnotherGameIsOpenedOrLeftOpensAfterwards(string opens)
    {
        // A game in which it is Marta's turn serves as the match; below it is announced by hand,
        // as if the queue had found it.
        var match = visit.Begin(myTurn: true, 1440, visit.Join("Cleo"));
        PlayUntilAsked<InteractionEndTurnCommand>();
        GameRoads.Instance.DrawsAhead = true;       // so the menu takes its time to come back
        if (opens == "anew")
        {
            // Here the present game is being downloaded again when the match comes in; in the
            // other two cases the table has been left first.
            Messages.Resynchronize();
        }
        else
        {
            Root.ToMainMenuClicked();
            visit.Until(() => GameHolder.Instance.CurrentGameGuid == Guid.Empty);
        }
        if (opens == "from the list")
        {
            visit.Until(() => MenuManager.Instance.IsOpen(MenuTab.NewGame1) && !GameRoads.Instance.Leaving);
            _ = MenuManager.Instance.ReloadGame(game, local: false, "");
        }
        MenuManager.WaitForOtherPlayer(match, fastQueue: true, turnTimeInMinutes: 0);
        visit.AwaitTable(match);
        // The match stays open: the menu or the earlier game must not come up over it afterwards.
        Assert.False(MenuManager.Instance.Live);
    }

    [Fact]
    public void AMoveWhosePushWasLostIsFetchedEvenAfterTheConnectionWasGivenUp()
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        PlayUntil(() => Messages.Idle && !Asked);
        // Gives up the client's line entirely, so Bob's moves can't be pushed and have to be
        // fetched by the client itself.
        Net.CoreHub.Dispose();
        LetBobMove();
        var known = Live.MetaGameInfos.CurrentMessageSequence;
        visit.Until(() => Live.MetaGameInfos.CurrentMessageSequence > known && Messages.Idle);
        AssertInStep();
    }

    [Fact]
    public void AfterAMoveOfAnUnknownKindTheGameGoesOn()
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        PlayUntil(() => Messages.Idle && !Asked);
        // The next number in the sequence, so the message is refused for its unknown type and not
        // for a gap.
        var number = Live.MetaGameInfos.CurrentMessageSequence + 1;
        visit.Server.Calls.Clear();
        visit.Server.Push(visit.Me.Id, new NotifyEndTurnMessage { GameId = game, GameMessageNumber = number, MessageType = "korvo.Later.Message" });
        visit.Until(() => visit.Calls("GameAsTurnSteps").Any());
        visit.Server.Calls.Clear();     // while the push was on its way, any number of scene seconds may have passed in silence
        visit.Run(5);
        // The unknown message must not set off request after request; one in five seconds is
        // allowed.
        Assert.InRange(visit.Calls("RequestGameMessages").Count(), 0, 1);
        PlayUntil(() => Asked);
        AssertInStep();
    }

    [Fact]
    public void ATurnPlayedOnAnotherDeviceReplacesTheOneBegunHere()
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        // The same account plays the turn from a second replica, while the answers on the screen
        // are still unsent.
        visit.Await(async () => await (await new Replica(visit.Me, game, 2).Download()).TakeTurn());
        visit.Until(() => Messages.Turn.Answers.Count == 0).Run(20);
        AssertInStep();
    }

    [Fact]
    public void PushesDuringTheOpeningLoseNeitherAMoveNorTheDecision()
    {
        PlayUntilAsked<InteractionEndTurnCommand>();
        PlayUntil(() => Messages.Idle && !Asked);
        Messages.Resynchronize();
        // The moves must fall between the start of the download and its end, so Bob waits until
        // the reload is running.
        visit.Until(() => Root.Reloading);
        LetBobMove();       // his moves and the clocks are pushed
        visit.Until(() => Asked);
        AssertInStep();
    }

    [Fact]
    public void ASurrenderLeavesOutTheAnswersThatWereNeverSent()
    {
        // At this question the turn's earlier answers exist only on the client, since they leave
        // together with the end of the turn.
        PlayUntilAsked<InteractionEndTurnCommand>();
        Messages.RequestSurrenderAction(visit.Me.Id, game);
        visit.Until(() => EndGameScreenManager.Instance.Shown);
        AssertInStep();
    }

    [Fact]
    public void WhoseSurrenderIsRefusedInARivalsTurnStillSeesTheirHand()
    {
        // A decision is open but Marta is not asked, so it belongs to Bob.
        PlayUntil(() => Messages.Idle && !Asked && Messages.OpenDecision is InteractionWakeUpChartCommand);
        visit.Server.Before = call => call.Method == "SurrenderGame" ? throw new HubException("No.") : Task.CompletedTask;
        Messages.RequestSurrenderAction(visit.Me.Id, game);
        visit.Until(() => Visit.Message?.Contains("No.") == true && Messages.Idle);
        // The refused surrender must leave the table usable: her cards are back and input is not
        // blocked.
        Assert.NotEmpty(HandCardController.Instance.Cards);
        Assert.False(Root.InputBlocked);
    }

    [Fact]
    public void AfterADownloadThatFailsTheMenuIsBackAndTheGameCanBeOpened()
    {
        visit.Server.Before = call => call.Method == "GameAsTurnSteps" ? throw new HubException("No.") : Task.CompletedTask;
        Messages.Resynchronize();
        // Both must be there: the menu behind, and the notice with a button that can be pressed.
        visit.Until(() => MenuManager.Instance.Live && LoadingBlockerManager.Instance is { Active: true, ActionButton.Live: true });
        Assert.Equal("No.", LoadingBlockerManager.Instance.Message.Content);
        LoadingBlockerManager.Instance.ButtonClicked();
        // Lifted before the game is opened again, or the second download would fail like the
        // first.
        visit.Server.Before = null;
        Open();
        AssertInStep();
    }

    void Open()
    {
        _ = MenuManager.Instance.ReloadGame(game, local: false, "");
        // Knowing the game's id is not enough; the messages must be worked off and the reload
        // finished before a test may act.
        visit.Until(() => GameHolder.Instance.CurrentGameGuid == game && Messages.Idle && !Root.Reloading);
    }

    /// <summary>
    /// Lets the random player answer the question that is open on the client's live game.
    /// </summary>
    void Answer() => PendingQuestion.Ask(marta, Live, Messages);

    /// <summary>
    /// After a failed delivery the client shows a notice; its button leads back to the question,
    /// which is then answered anew.
    /// </summary>
    void AnswerAgain()
    {
        visit.Until(() => LoadingBlockerManager.Instance is { Active: true, ActionButton.Live: true });
        LoadingBlockerManager.Instance.ButtonClicked();
        visit.Until(() => Asked);
        Answer();
    }

    void PlayUntilAsked<T>() => PlayUntil(() => Asked && Messages.OpenDecision is T);

    void PlayUntil(Func<bool> holds) => visit.Until(() =>
    {
        // Looked at before anything is answered, so the question a test waits for is still open
        // when the wait ends.
        if (holds())
            return true;
        // One step per frame at most: first Marta's own question, then the notices that hold up
        // the turn, and Bob's move only when the client is idle and waits for him.
        if (Asked)
            Answer();
        else if (Messages.Running is DisplayCardDrawWarningCommand)
            EndTurnButton.Instance.EndTurn();
        else if (YesNoActionPanelManager.Instance is { Active: true } notice)
            notice.DoAction1();
        else if (Messages.Idle && OnlineGame.Awaited(Live)?.Id == bob.Caller.Id)
            LetBobMove();
        return false;
    });

    /// <summary>
    /// Blocks until Bob is no longer awaited. He downloads the game before each turn, so he may
    /// move several times in a row and does nothing if it is not his turn.
    /// </summary>
    void LetBobMove() => TestServer.Wait(async () =>
    {
        while ((await bob.Download()).IsAwaited)
            await bob.TakeTurn();
    });

    /// <summary>
    /// The state as the server gives it to Bob, fetched afresh on each use.
    /// </summary>
    Game Theirs() => TestServer.Wait(bob.Download).Game;

    /// <summary>
    /// Counts Marta's end-of-turn messages on the server's side, so a turn that only the client
    /// believes in is left out.
    /// </summary>
    int MyTurns() => Theirs().TurnSteps[0].Actions.OfType<korvo.Logic.Base.korvoMessaging.NotifyEndTurnMessage>().Count(end => end.PlayerId == visit.Me.Id);

    /// <summary>
    /// Compares the whole state as text, so a move missed, doubled or applied in another order
    /// shows up wherever it left a trace.
    /// </summary>
    void AssertInStep() => Assert.Equal(Replica.Json(Theirs()), Replica.Json(Live));
}
