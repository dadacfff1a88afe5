using System.Reflection;
using korvo.BaseLogic;

// Games share nothing, so neither do their tests.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.All)]

namespace korvo.Logic.QLN.Tests;

/// <summary>
/// A small game set up by hand and played through the front door. Seat i stands on row i + 1 of the wake-up chart with
/// a grande and two normal workers; nobody owns anything else.
/// </summary>
public sealed class RulesFixture
{
    public Game Game { get; }
    public RecordingPort Recorder { get; }
    public IQLNMessageManager Port { get; }

    public RulesFixture(
        int seats = 2, GamePhase phase = GamePhase.SummerPhase, LorvaneOptions[]? options = null, WorkerType[]? specialWorkers = null,
        int version = GameLogicController.NewestVersion)
    {
        var pairs = Enumerable.Range(1, seats).Select(seat => new PlayerIdNamePic { Id = new Guid(seat, 0, 0, new byte[8]), Name = $"Seat {seat}" });
        var enabled = new bool[(int)LorvaneOptions.COUNT];
        foreach (var option in options ?? [])
            enabled[(int)option] = true;
        if (specialWorkers != null)
            enabled[(int)LorvaneOptions.SpecialWorkers] = true;

        Game = GameLogicController.CreateNewGame(GameType.Casual, Guid.NewGuid(), 60, false, [.. pairs], 1, enabled, [.. specialWorkers ?? []], version);
        Game.GamePhase = phase;
        Port = DispatchProxy.Create<IQLNMessageManager, RecordingPort>();
        Recorder = (RecordingPort)(object)Port;
        for (var seat = 0; seat < seats; seat++)
        {
            Game.WakeUpChart[seat + 1] = this[seat].Id;
            this[seat].MadePapaChoice = true;
            TurnTimeHelper.SetPlayerTimeQuota(Game, this[seat].Id);
            foreach (var type in new[] { WorkerType.Grande, WorkerType.Normal, WorkerType.Normal })
                Give(seat, type);
        }
    }

    public Player this[int seat] => Game.Players[Game.PlayerGuidsSorted[seat]];

    public Worker Give(int seat, WorkerType type)
    {
        var worker = new Worker { Owner = this[seat].Id, WorkerType = type };
        this[seat].AvailableWorkers.Add(worker);
        return worker;
    }

    public ActionSpace Space(ActionSpaceType type) => Game.ActionSpaces.First(space => space.ActionSpaceType == type);

    /// <summary>Gives the seat an ordinary turn, up to its question where to place a worker.</summary>
    public RulesFixture Turn(int seat)
    {
        GameLogicController.CreateActionsForNextPlayer(Game, this[seat].Id);
        ActionController.DoFollowupAction(null, Game, this[seat], Port);
        return this;
    }

    /// <summary>Gives the seat a turn that consists of these steps.</summary>
    public RulesFixture Run(int seat, params QLNActionBase[] actions)
    {
        Game.RoundDescription.EnqueuedActions.AddRange(
            [new ChangePlayerAction { NewId = this[seat].Id }, new PlayerTurnAction(), .. actions, new EndTurnAction()]);
        ActionController.DoFollowupAction(null, Game, this[seat], Port);
        return this;
    }

    /// <summary>Drops the pending question and all that is queued.</summary>
    public RulesFixture StopAsking()
    {
        Game.RoundDescription.Clear(true);
        Game.AwaitingInputFromPlayers.Clear();
        Game.AwaitingEndTurnFromPlayers.Clear();
        return this;
    }

    public RulesFixture StartSeason(QLNActionBase start)
    {
        StopAsking().Game.RoundDescription.EnqueuedActions.Add(start);
        ActionController.DoFollowupAction(null, Game, this[0], Port);
        return this;
    }

    /// <summary>Places the first worker of that kind.</summary>
    public RulesFixture Place(int seat, WorkerType worker, ActionSpaceType space, int slot = 0) =>
        Answer(seat, this[seat].AvailableWorkers.FindIndex(available => available.WorkerType == worker), (int)space, slot);

    public RulesFixture Pass(int seat) => Answer(seat, -1, -1, -1);

    public RulesFixture Answer(int seat, bool answer) => Do(() => GameLogicController.RequestCompleteBoolean(Game, this[seat].Id, Port, answer));
    public RulesFixture Answer(int seat, int answer) => Do(() => GameLogicController.RequestCompleteInteger(Game, this[seat].Id, Port, answer));
    public RulesFixture Answer(int seat, params int[] answer) =>
        Do(() => GameLogicController.RequestCompleteIntegerList(Game, this[seat].Id, Port, [.. answer]));
    public RulesFixture EndTurn(int seat) => Do(() => GameLogicController.RequestEndTurn(Game, this[seat].Id, Port));

    /// <summary>The text with which the rules refuse what is tried.</summary>
    public static string Refusal(Func<RulesFixture> attempt) => Assert.Throws<RuleException>(attempt).Message;

    /// <summary>A refused answer must leave no trace, whichever test hands it in.</summary>
    RulesFixture Do(Action request)
    {
        var before = Json();
        try
        {
            request();
        }
        catch (RuleException)
        {
            Assert.Equal(before, Json());
            throw;
        }
        return this;
    }

    string Json()
    {
        var round = Game.RoundDescription;
        (round.BooleanReply, round.IntegerReply, round.IntegerListReply, round.IntegerListReply2) = (false, 0, null!, null!);
        var cards = Game.AllCards;
        Game.StripGameBeforeSaving();
        var json = JsonHelper.Serialize(Game);
        Game.AllCards = cards;
        return json;
    }
}

/// <summary>A port that answers nothing and remembers every call.</summary>
public class RecordingPort : DispatchProxy
{
    public List<(string Operation, object?[] Arguments)> Calls { get; } = [];

    /// <summary>The question that waits for an answer, without its "Interaction".</summary>
    public string Question => Calls.Last(call => call.Operation.StartsWith("Interaction", StringComparison.Ordinal)).Operation["Interaction".Length..];

    /// <summary>The arguments of every display of that name, without "Display".</summary>
    public IEnumerable<object?[]> Displayed(string what) => Calls.Where(call => call.Operation == "Display" + what).Select(call => call.Arguments);

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        Calls.Add((targetMethod!.Name, args!));
        return null;
    }
}
