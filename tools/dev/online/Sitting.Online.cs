using System.Diagnostics;
using korvo.BaseLogic;
using korvo.BaseLogic.korvoMessaging;
using korvo.Logic.Base.korvoMessaging;
using korvo.Logic.QLN;
using Vineyard.Client.Look;
using Vineyard.Client.Menus;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;

namespace Vineyard.Dev;

/// <summary>What a player of an online game does besides playing.</summary>
enum Temper { Calm, Undoes, Surrenders, SurrendersSoon, SurrendersInYearTwo, SendsAway }

// A person in an online game. The others are processes of their own, so waiting takes real time.
partial class Sitting
{
    readonly Stopwatch silence = new();

    /// <summary>After which messages the person has ended a turn.</summary>
    readonly HashSet<(Guid Game, int Known)> turnsEnded = [];
    IBadLine? line;
    bool deciding, overtaken;

    public Person Person => person;
    public bool ToastShown => host.FindAll("Toasts/Toast").Count > 0;

    /// <summary>The player is connected, and at a table or a menu that answers.</summary>
    static bool CanGoOn => Net.CoreHub.IsConnected && !LoadingBlockerManager.Instance.Active
        && (InGame ? AtRest && !Messages.Turn.Sending : MenuManager.Instance.Live);

    public static string Standing() =>
        $"  running: {Messages.Running}\n  open: {Messages.OpenDecision}\n{OpenPromises.Describe()}\n  "
        + string.Join("\n  ", Db.Entries.TakeLast(12).Select(entry => entry.Condition));

    public void OpenOnline(string server, IBadLine? bad)
    {
        line = bad;
        Net.Options.Value = ConnectionOptions.Of(server);
        if (line is not SilentLine)
            Net.CoreHub.DrawDelays = () => [TimeSpan.FromSeconds(0.05), TimeSpan.FromSeconds(0.3), TimeSpan.FromSeconds(1)];
        if (!setup.Leisurely)
            host.FrameTime = 0.2f;
        Open();
        Messages.CommandStarted += command =>
        {
            silence.Restart();
            if (command is DisplayReloadGameV2Command)
                turn = default;     // its answers went with the table
            if (command is RequestEndTurnCommand)
                turnsEnded.Add((Person.Game.Id, Person.Game.MetaGameInfos.CurrentMessageSequence));
            if (command is RequestEndTurnCommand or RequestSurrenderCommand)
                line?.BeforeCall();
        };
        Messages.Queued += (command, _) => overtaken |= command is DisplaySeatLeftCommand or RequestChangeGameCommand or DisplayReloadGameV2Command;
        if (line is RoughLine rough)
            NewMessageReceiver.Instance.Meddle = rough.Meddle;
        host.Stepped += () =>
        {
            // The client's clock runs many times too fast for the network, so it stands while a call is under way.
            while (Net.CoreHub is { OpenCalls: > 0, LacksToken: false })
            {
                Thread.Sleep(3);
                host.Stage.Step(0);
                (line as SilentLine)?.Watch(CanGoOn, InGame && Asked != null);
            }
            (line as SilentLine)?.Watch(CanGoOn, InGame && Asked != null);
            if (deciding && (overtaken || MessageShown))
                throw new OvertakenException();
        };
    }

    /// <summary>A frame in which the person waits. When nothing moves it takes real time.</summary>
    public void Idle()
    {
        const int Nap = 12;

        // Only on a rough line is the client soon to ask for what it may have missed: on a sound one, it must miss nothing.
        // In the menu, a toast stays as long as for people: others may write more about it, and the next order is to click it.
        var unhurried = line == null && (InGame ? Messages.Idle && !Person.Game.MetaGameInfos.GameEnded : ToastShown);
        var resting = unhurried || Messages.Idle && (InGame || host.Stage.Tweens.Count == 0);
        Thread.Sleep(resting ? Nap : Messages.Idle ? 2 : 0);
        host.Step(frameTime: unhurried ? Nap / 1000f : null);
        CountErrors();
    }

    /// <summary>Waits in real time, as others and the network need it, and tells whether it came to that.</summary>
    public bool AwaitOthers(Func<bool> holds)
    {
        for (var waited = Stopwatch.StartNew(); !holds(); Idle())
            if (waited.Elapsed > ScriptedClient.Patience)
                return false;
        return true;
    }

    /// <summary>Plays the game on the screen. False when it has left the screen before its end.</summary>
    public bool PlayOnline(Temper temper)
    {
        var (whim, me) = (temper == Temper.SurrendersSoon ? 2 : random.Next(300), Messages.Server!.AccountId);
        given.Clear();
        leaving = false;
        for (silence.Restart(); InGame && !GameRoads.Instance.Leaving; Idle())
        {
            if (MessageShown)
                ReadMessage();
            else if (AtRest && (Person.Game.MetaGameInfos.GameEnded || Person.Game.Players[me].IsAI))
                return Compare();
            else
                Attempt(() => Act(temper, hasHadEnough: HasHadEnough() && line is not SilentLine { IsDone: false }));
            if (silence.Elapsed > ScriptedClient.Patience)
                throw new Fault(FaultKind.Stuck, "Nothing is offered and nothing comes");
        }
        AwaitMenu();
        return false;

        // A ranked game that ends earlier counts for nobody.
        bool HasHadEnough() => temper == Temper.SurrendersInYearTwo ? Person.Game.CurrentRoundIndex > 0 : given.Count > whim;
    }

    public void LeaveOnlineGame()
    {
        ReadMessage();
        LeaveEndedGame();
    }

    /// <summary>Puts away the box that tells of a failure. On a sound line none may come.</summary>
    public void ReadMessage()
    {
        if (!MessageShown)
            return;
        var box = LoadingBlockerManager.Instance;
        if (line == null)
            Count(FaultKind.Error, "The client says: " + box.Message.Content);
        person.Await(() => !MessageShown || person.IsOffered(box.ActionButton.Object) || GoOn() != null);
        if (MessageShown && GoOn() is { } notice)       // it lies over the box
            person.Press(notice).Await(() => !MessageShown || person.IsOffered(box.ActionButton.Object));
        if (MessageShown)
            person.Press(box.ActionButton).Await(() => !MessageShown, seconds: 1);
    }

    /// <summary>Asks the server until it answers.</summary>
    public T Insist<T>(Func<Task<T>> call)
    {
        for (var waited = Stopwatch.StartNew(); waited.Elapsed < ScriptedClient.Patience; Thread.Sleep(100))
        {
            var asked = call();
            while (!asked.IsCompleted && waited.Elapsed < ScriptedClient.Patience)
                Idle();
            if (asked.IsCompleted && asked.Exception?.InnerException is not ServerException)
                return asked.GetAwaiter().GetResult();
        }
        throw new Fault(FaultKind.Stuck, "The server doesn't answer");
    }

    static bool MessageShown => LoadingBlockerManager.Instance is { Active: true, ActionButton.Live: true };
    static bool AtRest => Messages.Idle && MainGameScreenManager.InstanceOrNull is { Reloading: false, SkipAnimations: false };

    void Act(Temper temper, bool hasHadEnough)
    {
        var kick = TopPanelManager.InstanceOrNull?.VictoryButton;
        if (GoOn() is { } button)
            Try(() => person.Press(button));
        else if (!AtRest)
            return;
        else if (temper is Temper.Surrenders or Temper.SurrendersSoon or Temper.SurrendersInYearTwo && hasHadEnough && person.Offered("MenuButton") != null)
            Try(() => Affirm(() => person.Press("MenuButton").Press("InGameMenu/Surrender")));
        else if (temper == Temper.SendsAway && hasHadEnough && kick is { Live: true })
            Affirm(() => Poke(kick.Object));
        else if (Asked is not { } decision)
            return;
        else if (temper != Temper.Calm && Messages.Turn.Answers.Count > 0 && random.Next(10) == 0)
        {
            turn = default;     // its answers are taken back, also when something overtakes the end of the click
            Poke(person.Offered("Bar/Undo"));
        }
        else if (Messages.Turn.Answers.Count > 0 || random.Next(16) > 0 || Compare() && Asked == decision)
            Decide(decision);
    }

    void Affirm(Action ask)
    {
        ask();
        var question = YesNoActionPanelManager.Instance;
        if (person.Await(() => question.Active, seconds: 1))
            person.Press(question.YesButton).Await(() => false, seconds: 1);
    }

    /// <summary>What the person is doing is given up when the server takes the table away meanwhile.</summary>
    void Attempt(Action deed)
    {
        (deciding, overtaken) = (true, false);
        try
        {
            deed();
        }
        catch (OvertakenException)
        {
            host.Stage.Input.PressPointer(Scene.PointerButton.Left, false);
        }
        finally
        {
            deciding = false;
        }
    }

    /// <summary>Counts a difference unless the game on the screen is what the server's record gives, up to the last message that it has taken.</summary>
    bool Compare()
    {
        var (id, known, mine) = (Person.Game.Id, Person.Game.MetaGameInfos.CurrentMessageSequence, Replica.Json(Person.Game));
        var (record, me) = (Insist(() => Net.GameBase.GameAsTurnSteps(new(id)).AsTask()).GameAsTurnSteps!, Messages.Server!.AccountId);
        var moves = record.TurnSteps![0].Actions;
        var taken = moves.OfType<NotifyEndTurnMessage>().Count(end => end.PlayerId == me && !end.ByServerAi);
        if (line is not RoughLine && taken > turnsEnded.Count(turn => turn.Game == id))      // who was killed has forgotten them
            Count(FaultKind.Difference, $"The server has {taken} turns of a person who has ended {turnsEnded.Count(turn => turn.Game == id)}");
        var left = moves.FindIndex(move => move is NotifyAiTakeOverMessage takeOver && takeOver.PlayerId == me) + 1;
        if (known > moves.Count)
            Count(FaultKind.Difference, $"The server has lost moves: it has {moves.Count} of {known}");
        else if (Theirs(known, ended: false) is var theirs && theirs != mine && (left == 0 || Theirs(left, ended: true) != mine))
        {
            var at = mine.AsSpan().CommonPrefixLength(theirs);
            Count(FaultKind.Difference, $"The game differs from the server's after message {known}\n  here  {Around(mine, at)}\n  there {Around(theirs, at)}");
        }
        return true;

        // For one who has left it, a game ends there.
        string Theirs(int count, bool ended)
        {
            var copy = JsonHelper.Deserialize<TurnStepAdditionalDataTuple>(JsonHelper.Serialize(record))!;
            copy.TurnSteps![0].Actions.RemoveRange(count, moves.Count - count);
            var game = OnlineGame.Rebuild(copy);
            if (ended && !game.MetaGameInfos.GameEnded)
                GameLogicController.EndPhase(game, new QLNDummyMessageManager());
            return Replica.Json(game);
        }

        static string Around(string text, int at) => text[Math.Max(0, at - 120)..Math.Min(text.Length, at + 80)];
    }

    sealed class OvertakenException : Exception;
}
