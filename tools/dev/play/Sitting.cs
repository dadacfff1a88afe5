/*
 * Plays a game through the client by pressing what it offers, and holds what comes of it against
 * the rules. Play runs inside InNewGame, which calls Open and StartGame first and turns whatever
 * is thrown into a counted fault. PlayUntil then steps the host and reacts to the screen, passing
 * a waiting decision to Decide and from there mostly to AnswerByHand. The handlers that Open
 * attaches fill the given answers, the time of the last command and the flags for leaving, on
 * which the loop relies, so nothing may be played before Open. Faults go through Count into the
 * tally.
 */
using korvo.BaseLogic;
using korvo.Logic.QLN;
using korvo.Logic.QLN.AI;
using Vineyard.Client;
using Vineyard.Client.Network;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>One game in a client of its own, from the main menu to the end screen and back.</summary>
sealed partial class Sitting : IDisposable
{
    /// <summary>In the client's own seconds: nothing that it shows takes as long.</summary>
    const double LongestSilence = 40;
    /// <summary>
    /// Catches a game that keeps moving without ending, which the limit on silence would not
    /// notice.
    /// </summary>
    const int MostAnswers = 20_000;

    readonly PlayOptions options;
    readonly TableSetup setup;
    readonly Tally tally;
    readonly Random random;
    /// <summary>None where the player's folder is somebody else's to keep.</summary>
    readonly PlayersFolder? folder;
    readonly Headless host;
    readonly Viewer? viewer;
    readonly Person person;
    /// <summary>
    /// Every answer in the order in which it was queued. AnswerByHand keeps the count from before
    /// its presses as the index of the answer they bring, so entries must not be removed in
    /// between.
    /// </summary>
    readonly List<AnswerDisplay> given = [];
    double lastCommand;
    /// <summary>
    /// How far the host's errors have been counted, so that each is counted once however often
    /// CountErrors runs.
    /// </summary>
    int errorsCounted;
    /// <summary>The decision in which a restless person has pressed something already.</summary>
    int spoiled = -1;
    bool leaving, leftEnded, leftOpen;

    public Sitting(PlayOptions options, TableSetup setup, Tally tally, string? keptFolder = null)
    {
        (this.options, this.setup, this.tally, random) = (options, setup, tally, new(setup.Seed));
        if (keptFolder == null)
            folder = new();
        else
            PlayersFolder.Use(keptFolder);
        // A stray sign-in or report fails at once, not at a time that no seed fixes.
        (Net.Options.Value.IdentitySettings.TokenEndpoint, Net.Options.Value.ApiSettings.CoreHub) = ("", "");
        // Errors are gathered for CountErrors instead of thrown. Longer frames mean fewer steps:
        // the 40 seconds of LongestSilence are about 400 steps at 0.1, but 2400 in a window.
        host = new() { ThrowsErrors = false, DrawsAtTheEnd = false, FrameTime = options.Window ? 1 / 60f : options.Watched ? 1 / 20f : 0.1f };
        viewer = options.Window ? new("Vineyard, played by itself", host) : null;
        person = new(host, options.Keys) { Pad = options.Pad };
    }

    static MessageManager Messages => MessageManager.Instance;
    static bool InGame => GameHolder.Instance.GetCurrentGameData() != null;
    /// <summary>
    /// The stage's clock and not the machine's, so a slow computer doesn't make a game look stuck.
    /// </summary>
    double Now => host.Stage.Clock.Time;

    /// <summary>The decision that waits for a person, once all before it has been shown.</summary>
    static IInteraction? Asked =>
        Messages is { Idle: true, OpenDecision: { } decision } && InGame && GameHolder.Current.LocalPlayers.Contains(decision.PlayerId) ? decision : null;

    public void Play() => InNewGame(() =>
    {
        PlayUntil(() => leftEnded || InGame && Person.Game.MetaGameInfos.GameEnded && Messages.Idle);
        LeaveEndedGame();
        WatchReplay();
        // Reached only if nothing before it has thrown: a stuck game raises Stuck but not Games.
        tally.Games++;
    });

    void InNewGame(Action play)
    {
        try
        {
            Open();
            StartGame();
            play();
        }
        catch (Exception e)
        {
            // A fault explains itself by its message; any other exception is told in full, with
            // its stack.
            Count(FaultKind.Stuck,
                $"{(e is Fault ? e.Message : e)}\n  {setup}\n  running: {Messages.Running}\n  open: {Messages.OpenDecision}\n{OpenPromises.Describe()}");
        }
        // Stands behind the catch, so the errors of a stuck game are counted too.
        CountErrors();
    }

    public void Dispose()
    {
        // The viewer was built on the host and goes before it; the save files are settled before
        // their folder goes.
        viewer?.Dispose();
        host.Dispose();
        SaveFiles.Settle();
        folder?.Dispose();
    }

    void Open()
    {
        Preferences.Speed.Value = setup.Leisurely ? 1 : 4;
        Preferences.DesktopViewEnabled.On = !setup.Compact;
        Screens.Build(host.Stage);
        AIHolder.Instance.ThinksInFrame = !options.Window;
        GameRoads.Instance.DrawsAhead = options.Window;
        Messages.CommandStarted += Note;
        // An answer is noted as it is queued, before its display runs. All go into the given ones,
        // but only some are counted as a person's.
        Messages.Queued += (command, _) =>
        {
            if (command is AnswerDisplay answer)
            {
                given.Add(answer);
                if (answer.GivenHere || answer is DisplayRequestEndTurnCommand or DisplayEndTurnCommand)       // the server may repeat old ones
                    CountAnswer(answer);
            }
            if (command is RequestBackToMenuCommand)
                (leaving, leftEnded) = (true, InGame && Person.Game.MetaGameInfos.GameEnded);
        };
        host.Stepped += Watch;
        person.Presses += _ => Look();
        person.Typed += CheckFrame;
        if (options.Sounds)
            _ = new Listener(person, tally.Heard);
    }

    /// <summary>
    /// Steps once before it first asks whether the goal holds, and again after each reaction.
    /// </summary>
    void PlayUntil(Func<bool> holds)
    {
        for (host.Step(); !holds(); host.Step())
        {
            CountErrors();
            ClickTooEarly();
            // One reaction a step, by rank: leaving comes first, then a restless whim (one step in
            // 40), then a button that must be pressed, and only then the decision.
            if (leaving)
                Resume();
            else if (options.Restless && InGame && random.Next(40) == 0)
                Fidget();
            else if (GoOn() is { } button)
                Try(() => ReadAndPress(button));
            else if (Asked is { } decision)
                Decide(decision);
            if (Now - lastCommand > LongestSilence)
                throw new Fault(FaultKind.Stuck, "Nothing is offered and nothing moves");
            if (given.Count > MostAnswers)
                throw new Fault(FaultKind.Stuck, "The game doesn't come to an end");
        }
    }

    /// <summary>The button that a message, a warning or the hand-over waits for.</summary>
    SceneObject? GoOn()
    {
        if (YesNoActionPanelManager.Instance is { Active: true, Content.TermName: "Game/LeaveEnded" } && !Messages.Idle)
            return null;        // the result takes its place
        // The first button on offer is taken, so a question with No and Yes is declined, and OK is
        // pressed only where neither is offered.
        if (YesNoActionPanelManager.Instance is { Active: true, Tweener.CurrentTransition: "Enter" } question)      // not one that is leaving
            return new[] { question.NoButton, question.YesButton, question.OkButton! }.Select(button => button.Object).FirstOrDefault(person.IsOffered);
        return Messages.Running switch
        {
            DisplayCardDrawWarningCommand when EndTurnButton.Instance.Active => EndTurnButton.Instance.Button.Object,
            DisplayChangeCurrentPlayerCommand or DisplayReloadGameV2Command => person.Offered("HandOver/Next"),
            _ => null,
        };
    }

    void Decide(IInteraction decision)
    {
        // Tells after the wait whether the same decision is still open. The wait ends after two
        // seconds even if something still moves.
        var number = Messages.DecisionNumber;
        person.Await(() => host.Stage.Tweens.Count == 0, seconds: 2);
        host.Step();
        if (Asked == null || Messages.DecisionNumber != number || GoOn() != null)
            return;       // it has answered itself
        if (leftOpen)
        {
            CloseAll();
            return;
        }
        Inspect();
        CheckUndo(decision);
        CheckRefusal(decision);
        Keep(decision);
        // A restless person fumbles at about one decision in ten, and again at the one noted as
        // spoiled.
        if (decision is InteractionPromptUndoCommand)
            person.Press("UndoPrompt/TakeBack").Await(() => Messages.DecisionNumber != number);
        else if (decision is InteractionPlayerTurnCommand)
            return;
        else if (options.Restless && (number == spoiled || random.Next(10) == 0))
            Fumble();
        else
            AnswerByHand(decision);
    }

    void AnswerByHand(IInteraction decision)
    {
        // The copy keeps the state in which the question was put; the real game has moved on by
        // the time the answer is compared.
        var (before, count) = (Person.Game.PrivateCopy(), given.Count);
        // Unless a deal is still to be compared, an old promise must go, or CompareDeal would hold
        // the next answer to it.
        if (dealing == null)
            person.Promised = null;
        var meant = Draw(decision, before, wisely: random.Next(4) > 0);
        if (decision is InteractionPlaceWorkerCommand || decision is InteractionEndTurnCommand && EndsNext)
            EndCounting();
        var touches = person.Touches;
        var offered = OpenOffer.Instance.Question;
        // Accepting gives two answers. With 7 given so far, the yes becomes given[7] and the one
        // to compare given[8], hence the count goes up by one.
        if (offered != null && meant is DisplayRequestCompleteBooleanCommand { Boolean: true })
        {
            // Who answers the question that would follow accepts the offer.
            meant.ApplyTo(before, new QLNDummyMessageManager());
            (decision, meant, count) = (offered, Draw(offered, before, wisely: random.Next(4) > 0), count + 1);
        }
        var succeeded = Try(() =>
        {
            // An answer that the screen doesn't offer is replaced by a random one; the 201st
            // refusal is a fault.
            for (var tries = 0; !Hands.Answer(person, decision, meant); meant = Draw(decision, before, wisely: false))
                if (++tries > 200)
                    throw new Fault(FaultKind.Difference, "None of the answers is offered");
            // On a bad line a turn may have to be looked up at the server, again and again.
            if (!(line == null ? person.Await(IsAnswered) : AwaitOthers(IsAnswered)))
                throw new Fault(FaultKind.Difference, "No answer came");
            if (!Outcomes.Same(before, meant, given[count]))
                throw new Fault(FaultKind.Difference, $"The answer came as {Hands.Tell(given[count])}");
        }, () => $"{decision.GetType().Name}: ", () => $"\n  meant {Hands.Tell(meant)} for {decision}");

        if (!setup.Leisurely)
            host.Stage.Events.LosePointer();      // to follow it through every frame takes a fifth of the time

        if (succeeded)
        {
            CountFrom(touches, decision, given[count], before);
            PressAhead();
        }

        // The fault is counted. The rest of the game may still show others.
        if (succeeded || given.Count > count)
            return;
        // No answer came by hand, so it is handed to the messages directly, or the decision would
        // stay open. An offer is declined here, as its own question is the one still waiting.
        MainGameScreenManager.Instance.UpdateHUDInfos();
        AnswerRecorder.Repeat(offered == null ? meant : new DisplayRequestCompleteBooleanCommand(meant.PlayerId, false), Messages);

        bool IsAnswered() => given.Count > count;
    }

    /// <summary>One of the answers that the rules list. Most are sensible ones, or no game would end.</summary>
    AnswerDisplay Draw(IInteraction decision, Game before, bool wisely)
    {
        // A copy of its own, so that thinking leaves the caller's untouched for further draws and
        // the comparison. The roving player's seed comes from the sitting's random numbers and so
        // repeats with the setup's seed.
        var (game, recorder) = (before.PrivateCopy(), new AnswerRecorder());
        game.Copy = false;
        PendingQuestion.Ask(wisely ? new UctAI(game, DifficultyLevel.Easy) : new RovingPlayer(new SubtractiveRandom(random.Next())), game, recorder);
        return recorder.Answer ?? throw new Fault(FaultKind.Stuck, $"The rules list no answer to {decision}");
    }

    void Inspect()
    {
        // The list is complete before the first is counted, as counting may save a picture.
        foreach (var difference in Checks.Differences(Person.Game).ToList())
            Count(FaultKind.Difference, difference);
    }

    /// <summary>Each press shows the screen as the one before has left it.</summary>
    void Look()
    {
        foreach (var flaw in Checks.Flaws(host.Stage))
            Count(FaultKind.Error, flaw);
    }

    /// <summary>
    /// Counts a fault and lets the game go on. Stuck ones and other exceptions pass through to
    /// InNewGame and end it. The texts are functions because they are needed only on failure, and
    /// the meant answer may have been redrawn by then.
    /// </summary>
    bool Try(Action deed, Func<string>? before = null, Func<string>? after = null)
    {
        try
        {
            deed();
            return true;
        }
        catch (Fault fault) when (fault.Kind != FaultKind.Stuck)
        {
            Count(fault.Kind, before?.Invoke() + fault.Message + after?.Invoke());
            return false;
        }
    }

    public void CountErrors()
    {
        var errors = host.Errors;
        for (; errorsCounted < errors.Count; errorsCounted++)
        {
            // The innermost exception names the cause. Without one, only the error's own text
            // remains after trimming.
            var cause = errors[errorsCounted].Exception?.GetBaseException();
            Count(FaultKind.Error, $"{cause?.Message} {errors[errorsCounted].Text}\n{string.Join('\n', cause?.StackTrace?.Split('\n').Take(6) ?? [])}".Trim());
        }
    }

    public void Count(FaultKind kind, string text)
    {
        // Named before the tally goes up: with seed 5 and three faults so far it is fault-5-3.png.
        // It is saved only if the tally tells the fault, so numbers may be skipped.
        var picture = Path.Combine(options.Pictures ?? "out", $"fault-{setup.Seed}-{tally.Stuck + tally.Errors + tally.Differences}.png");
        if (tally.Count(kind, setup.Seed, $"{text}\n  see {picture}"))
            host.SavePng(picture);
    }
}
