/*
 * Plays the part of a person who clicks and types at random, in two ways. Fidget does a few stray
 * deeds beside a decision, while Fumble presses whatever is offered until the decision is made.
 * Both tidy up with CloseAll and store the decision number in spoiled, which marks the choice as
 * one that may no longer come out as meant. Clicks on widgets go through Poke, which ignores a
 * missing or unreachable target.
 */
using System.Numerics;
using Vineyard.Client.Look;
using Vineyard.Client.Session;
using Vineyard.Client.Settings;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Scene;

namespace Vineyard.Dev;

// What people do besides answering. It may spoil a choice, so afterwards any answer will do: but one must still be possible.
partial class Sitting
{
    static readonly Key[] Shortcuts =
        [Key.Escape, Key.Backspace, Key.Space, Key.H, Key.I, Key.P, Key.G, Key.Tab, Key.Digit1, Key.Digit2, Key.F1, Key.F4, Key.Return];
    static readonly string[] Buttons =
        ["MenuButton", "InfoButton", "HistoryButton", "ScoresButton", "PlanButton", "ParentsButton", "Bar/Undo", "Bar/Faster", "ViewBoard"];
    static readonly (int, int)[] WindowSizes = [(1280, 720), (1920, 1080), (1024, 768), (2560, 1080)];

    /// <summary>
    /// Does one to three deeds, fewer if the game is being left.
    /// </summary>
    void Fidget()
    {
        for (var deeds = random.Next(1, 4); deeds > 0 && !leaving; deeds--)
        {
            var place = new Vector2(random.NextSingle(), random.NextSingle()) * host.Stage.Screen.Size;
            // The arms are tried in order, so each gets the numbers the ones before it let
            // through: 12 fails the first and becomes a double click, five chances in 42. Only 41
            // reaches the default, so leaving is the rarest deed along with the other single
            // numbers.
            switch (random.Next(42))
            {
                case < 10: host.Click(place, random.Next(5) == 0 ? PointerButton.Right : PointerButton.Left); break;
                case < 15: host.Click(place).Click(place); break;
                case < 25: host.Type(Any(Shortcuts)); break;
                case < 33: Poke(person.Offered(Any(Buttons))); break;
                case < 35: Poke(AnythingOffered(), twice: true); break;
                case < 36: host.Size = Any(WindowSizes); break;
                // Two times in three this is speed 4, otherwise any from 0 to 4, so the games
                // mostly stay fast.
                case < 37: OptionsManager.Instance.ChooseSpeed(random.Next(3) == 0 ? random.Next(5) : 4); break;
                case < 38: host.Focus(false).Focus(true); break;
                case < 39: OptionsManager.Instance.ToggleDesktop(!DesktopViewManagerX.DesktopViewEnabled); break;
                case < 40: OptionsManager.Instance.ToggleLanguage(Any([.. Localization.Languages]).Code); break;
                case < 41: OptionsManager.Instance.ToggleQuality(!Preferences.FastPanelSwitching.On); break;
                default: Leave(); break;
            }
            // Zero steps are possible, in which case the next deed follows at once.
            host.Step(random.Next(4));
        }
        CloseAll();
        spoiled = Messages.DecisionNumber;
    }

    /// <summary>Presses what is offered, blindly, until the decision is made.</summary>
    void Fumble()
    {
        var number = Messages.DecisionNumber;
        for (var presses = 0; Asked != null && Messages.DecisionNumber == number; presses++)
        {
            // The limit counts passes through the loop, including those that only close something
            // or find nothing to press.
            if (presses > 600)
                throw new Fault(FaultKind.Stuck, $"No way of pressing answers {Asked.GetType().Name}");
            // This must be tested before the closing below: 39, 79 and so on also leave 7 when
            // divided by 8, so CloseAll would take these passes and nothing would ever be started
            // over.
            if (presses % 40 == 39)
                StartOver();
            else if (YesNoActionPanelManager.Instance is { Active: true, Content.TermName: "PassWarning" } question)
                Poke(question.YesButton.Object);
            else if (EndTurnButton.Instance is { Active: true, Button: var sun } && person.IsOffered(sun.Object))
                Poke(sun.Object, twice: random.Next(3) == 0);
            else if (presses % 8 == 7)
                CloseAll();
            else if (presses % 8 == 0 && !BackgroundFadeManager.Instance.Fading && !WakeUpController.Instance.Chart.Shown
                && (person.Offered("ViewBoard") ?? person.Offered("WakeUpViewBoard")) is { } back)
                Poke(back);
            else if (!MainGameScreenManager.Instance.Covered && !YesNoActionPanelManager.Instance.Active)
                Poke(AnythingOffered(), twice: random.Next(8) == 0);
            host.Step();
            // Fumbling can take long without an answer. Renewing the time keeps that from counting
            // as silence; the limit on passes guards this loop instead.
            lastCommand = Now;
        }
        spoiled = Messages.DecisionNumber;      // the second of two clicks may have hit the next one
        CloseAll();
    }

    /// <summary>As somebody does who is lost.</summary>
    void StartOver()
    {
        CloseAll();
        Poke(person.Offered("Bar/Undo"));
    }

    /// <summary>Escape closes one thing after another, until it asks whether to leave. The answer is no.</summary>
    void CloseAll()
    {
        var question = YesNoActionPanelManager.Instance;
        host.Run(5 * Times.D);      // what was opened last may still be on its way
        leftOpen = Messages.Running is DisplayChangeCurrentPlayerCommand or DisplayReloadGameV2Command      // Escape doesn't reach behind these
            or DisplayOptionalActionUnavailableCommand;
        for (var keys = 0; keys < 12; keys++)
        {
            if (leaving || !InGame)
                return;
            // Read before the key is typed, because that key is the one that says no. A question
            // already open at the first key doesn't count as the last thing, so the loop goes on
            // after it.
            var last = keys > 0 && question is { Active: true, Tweener.CurrentTransition: "Enter", Content.TermName: "Game/Really Menu" };
            // The && binds first: this returns when a question is open over that one display, or
            // when the game has ended, whatever is open.
            if (question.Active && Messages.Running is DisplayOptionalActionUnavailableCommand || Person.Game.MetaGameInfos.GameEnded)
                return;
            host.Type(Key.Escape);
            if (last)
                break;
        }
        person.Await(() => !question.Active, seconds: 2);
    }

    /// <summary>
    /// Types Escape up to eight times to bring up the question, then says yes. If it doesn't come,
    /// or its button isn't offered within two seconds, the game simply goes on.
    /// </summary>
    void Leave()
    {
        var question = YesNoActionPanelManager.Instance;
        for (var keys = 0; keys < 8 && question is not { Active: true, Content.TermName: "Game/Really Menu" }; keys++)
            host.Type(Key.Escape);
        if (question is { Tweener.CurrentTransition: "Enter", Content.TermName: "Game/Really Menu" }
            && person.Await(() => person.IsOffered(question.YesButton.Object), 2))
            Poke(question.YesButton.Object);
    }

    /// <summary>
    /// Null is allowed, so callers can pass on what Offered returns unchecked. The second click
    /// goes to the same place without a step between, whatever the first has set off.
    /// </summary>
    void Poke(SceneObject? target, bool twice = false)
    {
        if (target == null || host.Reach(target) is not { } place)
            return;
        host.Click(place);
        if (twice)
            host.Click(place);
    }

    /// <summary>
    /// Shuffled, then the first that is really offered wins; null if there is none. Undo is left
    /// out because it would keep taking back what the blind presses achieve. StartOver presses it
    /// on purpose.
    /// </summary>
    SceneObject? AnythingOffered()
    {
        var all = host.Stage.Root.AllBelow<Selectable>().Where(widget => widget.IsInteractable && !widget.Object.IsSameOrBelow(TableButtons.Instance.Object))
            .ToArray();
        random.Shuffle(all);
        return all.Select(widget => widget.Object).FirstOrDefault(o => o != ActionBar.Instance.Undo.Object && person.IsOffered(o));
    }

    /// <summary>
    /// The array must not be empty: Next(0) gives 0, and the index would be out of range.
    /// </summary>
    T Any<T>(T[] things) => things[random.Next(things.Length)];
}
