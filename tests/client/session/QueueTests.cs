/*
 * Exercises the command queues behind Messages, with a Sitting that has no screens. Commands are
 * built from Step records whose work is a lambda, and Note makes one that writes its name into
 * ran, so the order of that list is the order of execution. A test queues commands, moves the
 * host's frames on and compares ran; an unresolved Deferred keeps a command running for as long as
 * the test wants. The last two tests check automatic replies and a fixed id.
 */
using System.Collections;
using System.Reflection;
using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static Vineyard.Client.Tests.Session.Sitting;

namespace Vineyard.Client.Tests.Session;

public sealed class QueueTests : IDisposable
{
    readonly Sitting sitting = new(screens: false);
    readonly List<string> ran = [];

    public void Dispose() => sitting.Dispose();

    sealed record Step(Func<Promise> Work) : ICommand
    {
        public Promise DoExecute() => Work();
    }

    Step Note(string name, Promise? end = null) => new(() =>
    {
        ran.Add(name);
        return end ?? Deferred.Resolved;
    });

    [Fact]
    public void EveryOperationOfThePortQueuesItsNamesakeWithItsArguments()
    {
        Messages.Enabled = false;
        (ICommand Command, QueueKind Queue) queued = default;
        Messages.Queued += (command, queue) => queued = (command, queue);
        var operations = typeof(IQLNMessageManager).GetMethods();
        // Guards the loop below, which would pass just as well over an interface that had lost
        // methods.
        Assert.Equal(100, operations.Length);
        foreach (var operation in operations)
        {
            var arguments = operation.GetParameters().Select(parameter => Sample(parameter.ParameterType, parameter.Position + 1)).ToArray();
            operation.Invoke(Messages, arguments);

            var type = queued.Command!.GetType();
            Assert.Equal(operation.Name + "Command", type.Name);
            Assert.Equal(operation.Name.StartsWith("Request", StringComparison.Ordinal) ? QueueKind.Request : QueueKind.Display, queued.Queue);
            var kept = type.GetConstructors().Single().GetParameters()
                .Select(parameter => type.GetProperty(parameter.Name!)!.GetValue(queued.Command)).ToArray();
            // Commands do not keep these parameters: actionsToSelectFrom takes itself and one more
            // off the end, so of five arguments the first three are compared. The cut is made at
            // the end, so such parameters have to come last.
            var dropped = operation.GetParameters().Sum(p => p.Name switch { "innkeeperOverride" => 1, "actionsToSelectFrom" => 2, _ => 0 });
            Assert.Equal(arguments[..^dropped], kept);
        }

        static object Sample(Type type, int number) =>
            type == typeof(Guid) ? Id(number)
            : type == typeof(int) ? number
            : type == typeof(bool) ? number % 2 == 0
            : type.IsEnum ? Enum.ToObject(type, number)
            : type == typeof(bool[]) ? new bool[number]
            : type == typeof(QLNActionBase) ? new DrawAction()
            : type.IsGenericType ? ListOf(type, Sample(type.GenericTypeArguments[0], number))
            : Activator.CreateInstance(type, BindingFlags.Default, null, [], null)!;

        static IList ListOf(Type type, object item)
        {
            var list = (IList)Activator.CreateInstance(type)!;
            list.Add(item);
            return list;
        }
    }

    [Fact]
    public void DisplaysGoFirstThenInteractionsThenRequestsAndTheNextStartsInTheSameCall()
    {
        var slow = new Deferred();
        Messages.TryRequest(Note("request"));
        Messages.TryInteraction(Note("slow", slow));
        Messages.TryInteraction(Note("interaction"));
        Messages.TryDisplay(Note("display"));
        sitting.Host.Step(5);
        Assert.Equal(["display", "slow"], ran);

        // Queued last, yet it overtakes the waiting interaction. No frame passes between Resolve
        // and the assertion, so the end of one command must itself start the next.
        Messages.TryDisplay(Note("late display"));
        slow.Resolve();
        Assert.Equal(["display", "slow", "late display", "interaction", "request"], ran);
    }

    [Fact]
    public void CommandsOfManyThreadsAllRunInOneFrameWithoutGrowingTheStack()
    {
        var messages = Messages;
        Parallel.For(0, 8, _ =>
        {
            for (var i = 0; i < 5000; i++)
                messages.TryRequest(Note(""));
        });
        // 8 threads times 5000 commands make 40,000, each finished at once. Starting each from
        // inside the end of the one before would nest that deep.
        sitting.Host.Step();
        Assert.Equal(40_000, ran.Count);
    }

    [Fact]
    public void AFailureAtTheStartOrLaterIsLoggedAndTheNextCommandRuns()
    {
        var failures = 0;
        Messages.ExceptionEvent += (_, _) => failures++;
        sitting.Host.ThrowsErrors = false;
        Messages.TryDisplay(new Step(() => throw new InvalidOperationException("at once")));
        Messages.TryDisplay(new Step(() => GameScope.Pause(1).Then(new Action(() => throw new InvalidOperationException("later")))));
        Messages.TryDisplay(Note("next"));
        sitting.Host.Run(2);

        Assert.Equal(["next"], ran);
        Assert.Equal(2, failures);
        Assert.Equal(2, sitting.Host.Errors.Count(error => error.Text.Contains($"Error in ExecuteNextDisplay: Step for game: {Guid.Empty}")));
    }

    [Fact]
    public void ACommandThatAnErrorInACallbackHasLeftHangingIsGivenUp()
    {
        sitting.Host.ThrowsErrors = false;
        Messages.TryDisplay(Note("hanging", new Deferred()));
        Messages.TryDisplay(Note("next"));
        sitting.Host.Run(30);
        Assert.Equal(["hanging"], ran);

        // The long wait alone did not release the queue; it takes an error elsewhere before the
        // unresolved command is given up.
        GameScope.After(0, () => throw new InvalidOperationException("in a timer"));
        sitting.Host.Run(30);
        Assert.Equal(["hanging", "next"], ran);
    }

    [Fact]
    public void TheEndOfAnAbandonedCommandDoesNotReleaseItsSuccessor()
    {
        var (old, current) = (new Deferred(), new Deferred());
        Messages.TryDisplay(Note("old", old));
        sitting.Host.Step();
        Messages.EmptyQueues();
        Messages.TryDisplay(Note("current", current));
        Messages.TryDisplay(Note("next"));
        sitting.Host.Step();
        // EmptyQueues has let go of old, but its promise still ends later. Were that taken for the
        // end of current, next would run too.
        old.Resolve();
        Assert.Equal(["old", "current"], ran);
    }

    [Fact]
    public void AutomaticRepliesAnswerTheirOwnClassOnceOrAlways()
    {
        var replies = AutoReplyManager.Instance;
        replies.Add<DisplayPassedCommand>(_ => ran.Add("once"), persistent: false);
        replies.Add<DisplayPassedCommand>(_ => ran.Add("always"), persistent: true);
        // The step between them has no reply, and its empty name missing from ran shows that
        // Execute does not run the command itself.
        foreach (var command in new ICommand[] { new DisplayPassedCommand(Id(0)), Note(""), new DisplayPassedCommand(Id(0)) })
            replies.Execute(command);
        Assert.Equal(["once", "always", "always"], ran);
    }

    [Fact]
    public void TheFirstComputerOfALobbyHasTheIdThatAllClientsKnow() => Assert.Equal("f7d93433-7b8d-82b7-e02e-264591649dac", GuidHelper.AIGuids[0].ToString());
}
