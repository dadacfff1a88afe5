using System.Numerics;
using korvo.Logic.QLN;
using Vineyard.Client.Cards;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Scene;

namespace Vineyard.Dev;

// What must hold for somebody in a hurry, who presses before the screen has come to rest.
partial class Sitting
{
    /// <summary>Who answers in this turn, and how often they have.</summary>
    (Guid Player, int Answers) turn;
    SpecificCardType visitor = SpecificCardType.NONE;
    int presses;
    /// <summary>Where the things lay that could be pressed on the last stage.</summary>
    List<Vector2> lastPieces = [];

    /// <summary>The turn of the person at the screen can only end.</summary>
    static bool EndsNext => InGame && Person.Game is { RoundDescription: { ActionToComplete: EndTurnAction { KeepPlayer: false } } round } game
        && game.CurrentPlayer == Person.Self.Id && !Preferences.AutoConfirm.On && game.GamePhase != GamePhase.StartPhase
        && !round.EnqueuedActions.Exists(next => next is ChangePlayerAction { AddToWaitingForPlayer: true } back && back.NewId == game.CurrentPlayer);

    static DecisionStage? Stage => SelectCardController.Instance.Room.AllBelow<DecisionStage>().FirstOrDefault(stage => stage.Shown);

    void CountAnswer(AnswerDisplay answer) => turn = answer is DisplayRequestEndTurnCommand or DisplayEndTurnCommand ? default
        : (answer.PlayerId, answer.PlayerId == turn.Player ? turn.Answers + 1 : 1);

    /// <summary>What has been answered in a turn can be taken back at each of its decisions.</summary>
    void CheckUndo(IInteraction decision)
    {
        if (options.Restless || turn.Answers == 0 || turn.Player != decision.PlayerId || Person.Game.GamePhase == GamePhase.StartPhase)
            return;
        // The hand limit begins a turn of its own.
        if (decision is InteractionPromptUndoCommand or InteractionSelectDiscardsCommand && Person.Self.HasPassed)
            return;
        var undo = ActionBar.Instance.Undo;
        if (!TurnStart.Instance.HasAnswered || !person.IsOffered(undo.Object))
            Count(FaultKind.Difference, $"Undo is dead at {NameOf(decision)}, after {turn.Answers} answers: {undo.Interactable}, {TurnStart.Instance.HasAnswered}");
    }

    /// <summary>The sun is pressed while the move is still being shown. The turn then ends without a second press.</summary>
    void PressAhead()
    {
        if (options.Restless || random.Next(2) == 0
            || !person.Await(() => Messages.Running is IDisplay || Asked != null, seconds: 1) || Asked != null || !EndsNext || GoOn() != null)
            return;
        host.Run(0.3);      // sooner it would be a double click
        // Who has only just come to their turn may still be told something first.
        var sun = EndTurnButton.Instance.Button.Object;
        if (Messages.Running is not IDisplay or DisplayChangeCurrentPlayerCommand || !EndsNext || GoOn() != null
            || !person.IsOffered(sun) || person.Keys && host.Stage.Events.Selected != sun)
            return;
        EndVisitor();
        var (count, shown) = (given.Count, Messages.Running);
        if (person.Keys)
            person.Type(Key.Return);
        else
            host.Click(EndTurnButton.Instance.Button.Object.Centre);
        person.Await(() => given.Count > count || Asked != null || GoOn() != null, seconds: LongestSilence);
        host.Step(2);
        if (given.Count == count && Asked is InteractionEndTurnCommand)
            Count(FaultKind.Difference, $"The sun was pressed during {shown}, and must be pressed again");
    }

    /// <summary>A stage takes no click while it rises.</summary>
    void ClickTooEarly()
    {
        if (person.Keys || options.Restless || !InGame || Messages.OpenDecision == null || Stage is not { } stage || CanvasGroup.OpacityOf(stage.Object) > 0.6f)
            return;
        var (before, count) = (Picks(), given.Count);
        if (stage.Scene.AllBelow<Choosable>().FirstOrDefault(thing => thing.Mark == Mark.May) is not { } thing || host.Reach(thing) is not { } place)
            return;
        var pace = host.FrameTime;
        host.FrameTime = 0.0001f;
        host.Click(place);
        host.FrameTime = pace;
        if (Picks() != before || given.Count != count)
            Count(FaultKind.Difference, $"{thing.Object.Path} takes a click before it stands");

        int Picks() => stage.Scene.AllBelow<Choosable>().Count(thing => thing.Mark is Mark.Chosen or Mark.Bad);
    }

    static bool IsInFoot(Choosable thing, DecisionStage stage) => stage.Object.Find("Deal") is { } foot
        && Math.Abs(thing.Object.Centre.Y - foot.Centre.Y) < Math.Abs(foot.Corner(0, 0).Y - foot.Centre.Y);

    /// <summary>The visitor that is being played takes so many presses, up to the one that ends the turn.</summary>
    void CountPresses(IInteraction decision, AnswerDisplay answer)
    {
        if (decision is InteractionPlayVisitorCommand && answer is DisplayRequestCompleteIntegerCommand { Integer: var place })
            (visitor, presses) = (Person.Self.CardHand[place], 0);
        else if (decision is InteractionPlaceWorkerCommand or InteractionEndTurnCommand && (decision is InteractionPlaceWorkerCommand || EndsNext))
            EndVisitor();
    }

    void EndVisitor()
    {
        if (visitor != SpecificCardType.NONE)
            tally.NotePresses(visitor, presses);
        visitor = SpecificCardType.NONE;
    }

    /// <summary>Who goes on clicking where the last stage had its pieces doesn't refuse an offer.</summary>
    void CheckRefusal(IInteraction decision)
    {
        if (decision is InteractionOptionalCommand && host.FindAll("Offer/Answer 1").Concat(host.FindAll("Bar/Refuse")).FirstOrDefault() is { } refusal
            && lastPieces.Exists(place => host.Reaches(place, refusal)))
            Count(FaultKind.Difference, "The refusal lies where the last stage had its pieces");
        lastPieces = Stage is { } stage
            ? [.. stage.Scene.AllBelow<Choosable>().Where(thing => thing.Interactable && thing.Live && !IsInFoot(thing, stage)).Select(thing => thing.Object.Centre)] : [];
    }
}
