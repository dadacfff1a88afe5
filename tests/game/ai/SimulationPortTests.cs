/*
 * Checks how AIMessageManager passes the rules' questions on to the computer player: which are
 * asked at once, which wait in a queue, and with what arguments. The constructor wires one manager
 * to a proxy of IQLNAI that writes down the calls it gets. The tests put questions through port,
 * move the queue through simulation, which is the same object, and read the record in asked.
 */
using System.Reflection;
using korvo.Logic.QLN.AI;

namespace korvo.Logic.QLN.Tests;

/// <summary>How the port of a simulated game puts questions to its computer player.</summary>
public class SimulationPortTests
{
    readonly AskedPlayer asked;
    readonly AIMessageManager simulation;
    readonly IQLNMessageManager port;
    readonly Guid player = Guid.NewGuid();

    /// <summary>
    /// Runs anew for each test, as xUnit creates an object per test, so queue and record start
    /// empty. The PlantAction set here comes back in the question about winter over summer.
    /// </summary>
    public SimulationPortTests()
    {
        var ai = DispatchProxy.Create<IQLNAI, AskedPlayer>();
        asked = (AskedPlayer)(object)ai;
        port = simulation = new() { game = new() { RoundDescription = new() { ActionToComplete = new PlantAction() } }, Ai = ai };
    }

    [Fact]
    public void OrdinaryPlacementsWaitUntilTheyAreAskedFor()
    {
        port.InteractionPlaceWorker(player, false, SpecificCardType.NONE);
        Assert.Empty(asked.Questions);
        simulation.DoNextAction();
        Assert.Equal("DoPlaceWorker False", asked.Questions.Single());
        Assert.Equal("Wrong queuing", Assert.Throws<InvalidOperationException>(simulation.DoNextAction).Message);

        port.InteractionPlaceWorker(player, true, SpecificCardType.S_Planner);
        Assert.Equal("DoPlaceWorker True", asked.Questions.Last());

        // Two waiting placements are one too many and DoNextAction refuses them; after ClearQueue
        // a single one goes through again.
        port.InteractionPlaceWorker(player, false, SpecificCardType.NONE);
        port.InteractionPlaceWorker(player, false, SpecificCardType.NONE);
        Assert.Throws<InvalidOperationException>(simulation.DoNextAction);
        simulation.ClearQueue();
        port.InteractionPlaceWorker(player, false, SpecificCardType.NONE);
        simulation.DoNextAction();
    }

    [Fact]
    public void QuestionsBringWhatThePlayerNeeds()
    {
        port.InteractionPlayerTurn(player, SpecificCardType.NONE, keepplayer: true);
        port.InteractionPlayerTurn(player, SpecificCardType.NONE, keepplayer: false);
        port.InteractionOptional(player, new OptionalAction { Action = new HarvestAction() }, SpecificCardType.NONE, WorkerType.Normal);
        port.InteractionOracle(player, CardType.VineCard);
        port.InteractionChooseWinterOverSummer(player, Guid.Empty, SpecificCardType.NONE, WorkerType.Innkeeper);
        port.InteractionWakeUpChart(player, SpecificCardType.S_Organizer);
        port.InteractionWakeUpChart(player, SpecificCardType.NONE);

        // Seven calls make six questions, as just one of the two turns is passed on. The oracle's
        // question carries no action, hence the blank at the end of its text.
        Assert.Equal(
            ["DoPlayerTurn", $"DoOptional {typeof(HarvestAction)}", "DoOptional ", $"DoOptional {typeof(PlantAction)}",
                "DoWakeUpChart True", "DoWakeUpChart False"],
            asked.Questions);
    }

    /// <summary>The rules' port has an empty body for each operation, so the compiler doesn't miss any.</summary>
    [Fact]
    public void NoQuestionPassesTheComputersBy()
    {
        // For an operation that the class leaves to the interface's own body, the map gives a
        // target method declared by the interface itself.
        var operations = typeof(AIMessageManager).GetInterfaceMap(typeof(IQLNMessageManager));
        Assert.DoesNotContain(operations.TargetMethods, method => method.DeclaringType == typeof(IQLNMessageManager));
    }

    /// <summary>Remembers each question with what comes after game, port and player.</summary>
    public class AskedPlayer : DispatchProxy
    {
        public List<string> Questions { get; } = [];

        protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
        {
            Questions.Add(string.Join(" ", [targetMethod!.Name, .. args![3..].Select(argument => $"{argument}")]));
            return null;
        }
    }
}
