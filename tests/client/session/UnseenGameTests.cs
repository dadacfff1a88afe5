/*
 * Tests the game's flow through the message queues with no screens built, mostly on a Sitting
 * whose seats are computers, persons or both. Several tests swap a computer's template in AIHolder
 * before Start, using the Slow and Broken players at the end of the class, to see how the client
 * copes with late, failing or illegal answers. Others put a question or an answer straight into
 * the queues and read what was started. AIHolder and Messages are shared static state, so each
 * test sets the switches it depends on.
 */
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client.Session;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Session;

/// <summary>Games through the queues, without a screen.</summary>
public sealed class UnseenGameTests
{
    [Fact]
    public void ComputersOnThePoolPlayTheSameGameAsComputersInTheFrame()
    {
        // The same seats and seed are played twice, once thinking within the frame and once on the
        // pool. Equal end states show that thread timing doesn't leak into the decisions.
        Assert.Equal(Play(inFrame: true), Play(inFrame: false));

        static string Play(bool inFrame)
        {
            using var sitting = new Sitting(screens: false);
            AIHolder.Instance.ThinksInFrame = inFrame;
            sitting.Start("ccc", expansion: true);
            while (sitting.Started[^1] is not DisplayVictoryCommand)
            {
                // If nobody is thinking and the queue is idle, no further command can come.
                // Without this check such a stall would loop forever instead of failing.
                Assert.True(AIHolder.Instance.Thinking || !Messages.Idle);
                sitting.Host.Step();
            }
            return StateOf(Live);
        }
    }

    /// <summary>The rules' port has an empty body for each operation, so the compiler doesn't miss any.</summary>
    [Fact]
    public void AllThatTheRulesReportBecomesACommand()
    {
        // For an operation that the class doesn't implement, the interface map gives the
        // interface's own default method, so its DeclaringType is the interface. That is what
        // marks a forgotten operation.
        var operations = typeof(MessageManager).GetInterfaceMap(typeof(IQLNMessageManager));
        Assert.DoesNotContain(operations.TargetMethods, method => method.DeclaringType == typeof(IQLNMessageManager));
    }

    [Theory]
    [InlineData(typeof(PromptUndoAction), typeof(InteractionPromptUndoCommand))]
    [InlineData(typeof(DraftCardsAction), typeof(InteractionSelectCardToDraftCommand))]
    [InlineData(typeof(PlayerTurnAction), typeof(InteractionPlayerTurnCommand))]
    public void TheQuestionsAtWhichGamesHardlyEverStandAreAskedToo(Type pending, Type asked)
    {
        using var sitting = new Sitting(screens: false).Start("pp");
        // The pending action is planted in the round, as if the game stood there, and Ask is
        // called directly. No step follows, so the question is still the first entry of the queue.
        Live.RoundDescription.ActionToComplete = (QLNActionBase)Activator.CreateInstance(pending)!;
        var player = Live.CurrentPlayer;
        ActionController.Ask(Live, Messages);
        var first = (IInteraction)Messages.GetQueuedDisplays()[0];
        Assert.Equal((asked, player), (first.GetType(), first.PlayerId));
    }

    [Theory]
    [InlineData(null, "Don't know where to start from")]
    [InlineData(typeof(TrainWorkerAction), "Don't know where to start from: TrainWorker")]
    public void AGameThatStandsAtNoQuestionSaysSo(Type? pending, string message)
    {
        // Two ways to have no question: no action at all, and an action that Ask has no question
        // for. In the second case the message adds the action's name without its "Action" ending.
        var game = new Game { RoundDescription = new() { ActionToComplete = pending == null ? null : (QLNActionBase?)Activator.CreateInstance(pending) } };
        Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => ActionController.Ask(game, new QLNDummyMessageManager())).Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AComputerThatFailsOrCheatsIsReplacedByChance(bool throws)
    {
        using var sitting = new Sitting(screens: false);
        // Errors are to be collected in Host.Errors here, since the test expects some.
        sitting.Host.ThrowsErrors = false;
        AIHolder.Instance.AITemplates[1] = _ => new Broken(throws);
        sitting.Start("cc").PlayUntil(() => Live.CurrentRoundIndex == 1);
        Assert.NotEmpty(sitting.Host.Errors);
        // A person's illegal answer fails in the queue with "Error in ExecuteNextInteraction". A
        // computer's must be caught before it gets there, so that text must be absent although
        // other errors were logged.
        Assert.DoesNotContain(sitting.Host.Errors, error => error.Text.Contains("Error in ExecuteNext"));
    }

    [Fact]
    public void ALateAnswerIsDropped()
    {
        using var sitting = new Sitting(screens: false);
        using var gate = new ManualResetEventSlim();
        AIHolder.Instance.AITemplates[1] = _ => new Slow(gate);
        // The player has to think off the frame: within it, gate.Wait() would block the very
        // thread that later opens the gate.
        AIHolder.Instance.ThinksInFrame = false;
        sitting.Start("cc").Host.Until(() => AIHolder.Instance.Thinking);
        Messages.Pose(null);        // the game has gone on
        // Cleared while the player still waits at the gate, so anything in the list afterwards
        // came from the late answer. The extra 0.2 after thinking ends gives such an answer time
        // to show up.
        sitting.Started.Clear();
        gate.Set();
        sitting.Host.Until(() => !AIHolder.Instance.Thinking).Run(0.2);
        Assert.Empty(sitting.Started);
    }

    [Fact]
    public void EachLevelHasAPlayerOfItsOwn()
    {
        using var sitting = new Sitting(screens: false).Start("cc");
        var holder = AIHolder.Instance;
        // The level is the index into AITemplates: seat 0 is set to level 2, so InitAI must build
        // from template 2.
        holder.AITemplates[2] = _ => new Broken(throws: true);
        holder.SelectedAIIndex[0] = 2;
        Assert.IsType<Broken>(holder.InitAI(0, Live));
    }

    [Fact]
    public void EachComputerSeatHasItsOwnPlayerAndTheBaseOneIsNoneOfThem()
    {
        using var sitting = new Sitting(screens: false).Start("cpc");
        var holder = AIHolder.Instance;
        // Distinct keeps first occurrences in order, so the list must come down to seats 0 and 2,
        // with nothing for the person in seat 1.
        Assert.Equal([holder.SelectedAI(0, Live), holder.SelectedAI(2, Live)], holder.AllAis().Distinct());
        Assert.Same(holder.BaseAI(Live), holder.BaseAI(Live));
        Assert.DoesNotContain(holder.BaseAI(Live), holder.AllAis());
    }

    [Fact]
    public void TheSecondHalfOfADoubleClickAnswersNothing()
    {
        using var sitting = new Sitting(screens: false).Start("pp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        sitting.Started.Clear();
        // No frame runs between the two answers, so the second arrives before the first has been
        // carried out. Exactly one may become an AnswerDisplay.
        sitting.Answer();
        sitting.Answer();
        sitting.Host.Run(1);
        Assert.Single(sitting.Started.OfType<AnswerDisplay>());
    }

    [Fact]
    public void ARefusedAnswerChangesNothingAndTheQuestionComesAgain()
    {
        using var sitting = new Sitting(screens: false).Start("pp").PlayUntilAsked<InteractionPlaceWorkerCommand>();
        var (before, question) = (StateOf(Live), Messages.OpenDecision!);
        sitting.Host.Expect("Error in ExecuteNextInteraction").Expect("Invalid worker index");
        // The numbers are worker index, place and spot. No worker has index 9, so the command
        // fails while it runs, after it was accepted into the queue.
        Messages.RequestCompleteIntegerList(question.PlayerId, [9, 9, 9]);
        sitting.Host.Run(1);
        Assert.Equal(before, StateOf(Live));
        Assert.Equal(question, Messages.OpenDecision);
    }

    sealed class Slow(ManualResetEventSlim gate) : ComputerPlayer
    {
        public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<korvo.BaseLogic.AI.AIActionHolder>> moves)
        {
            // Holds the decision back until the test opens the gate, then plays the first legal
            // move, so the late answer is a valid one.
            gate.Wait();
            BaseQLNAI.CallActualAction(playerId, moves()[0], port);
        }
    }

    sealed class Broken(bool throws) : ComputerPlayer
    {
        public override void Decide(Game game, IQLNMessageManager port, Guid playerId, GameState state, Func<List<korvo.BaseLogic.AI.AIActionHolder>> moves)
        {
            if (throws)
                throw new InvalidOperationException("broken");
            // Answers with a plain 99 whatever was asked, which stands for a computer that breaks
            // the rules without throwing.
            port.RequestCompleteInteger(playerId, 99);
        }
    }
}
