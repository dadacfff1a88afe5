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
    readonly List<(string What, int Touches)> counting = [];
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
        EndCounting();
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

    /// <summary>Each turn, and each visitor in it, takes so many clicks and keys, up to the one that ends the turn.</summary>
    /// <param name="before">The game in which the answer was given.</param>
    void CountFrom(int touches, IInteraction decision, AnswerDisplay answer, Game before)
    {
        if (decision is InteractionPlaceWorkerCommand && answer is DisplayRequestCompleteIntegerListCommand { List: [var worker, var place, ..] })
            counting.Add((worker < 0 ? "Pass" : ActionSpace.GetActionSpaceTypeString((ActionSpaceType)place), touches));
        else if (decision is InteractionPlayVisitorCommand && answer is DisplayRequestCompleteIntegerCommand { Integer: var card })
            counting.Add(($"{before.Players[answer.PlayerId].CardHand[card]}", touches));
    }

    void EndCounting()
    {
        foreach (var (what, touches) in counting)
            tally.NotePresses(what, person.Touches - touches);
        counting.Clear();
    }

    /// <summary>Return presses what the frame is on. That is in sight and answers, and isn't what the last Return has chosen: it would be let go.</summary>
    void CheckFrame(Key key)
    {
        if (options.Restless || !person.Keys || host.Stage.Events.Selected is not { } framed)
            return;
        if (!person.IsOffered(framed) && !person.Await(() => host.Stage.Events.Selected is not { } now || person.IsOffered(now), seconds: 1))
            Count(FaultKind.Difference, $"The frame is on what can't be pressed: {host.Stage.Events.Selected?.Path}");
        if (key == Key.Return && host.Stage.Events.Selected?.Get<Selectable>() is { IsChosen: true } chosen)
            Count(FaultKind.Difference, $"The next Return takes back what this one has chosen: {chosen.Object.Path}");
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
