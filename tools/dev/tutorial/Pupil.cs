/*
 * Plays a newcomer who clicks through the client's lessons, help films and menu walk without a
 * window, and counts what goes wrong. TakeAllLessons follows the lessons in one chain;
 * LeaveAtEveryStep breaks each one off after ever more clicks. Both alternate between waiting for
 * the client to want a click and giving it, and Look checks the screen in between. A wait that
 * lasts too long throws a Fault, which Guard counts and which ends that run but not the next.
 */
using SkiaSharp;
using Vineyard.Client;
using Vineyard.Client.Frontend;
using Vineyard.Client.Menus;
using Vineyard.Client.Session;
using Vineyard.Client.Table;
using Vineyard.Client.Toolkit;
using Vineyard.Client.Tutorial;
using Vineyard.Scene;

namespace Vineyard.Dev;

/// <summary>Somebody who starts the game for the first time and takes its lessons. They look at each step before they go on.</summary>
sealed class Pupil : IDisposable
{
    /// <summary>
    /// Lessons 0 to 3 are led by the panels of TutorialManager, 4 to 6 by the bubbles of
    /// TutorialManager2. The two need different tests for waiting and different clicks.
    /// </summary>
    const int Lessons = 7, FirstWithBubbles = 4;
    /// <summary>
    /// The walk through the menu counts as one more chapter, which makes eight.
    /// </summary>
    public const int AllChapters = Lessons + 1;
    const double LongestSilence = 30, LongestFilm = 15;

    readonly PlayersFolder folder = new();
    readonly Headless host;
    readonly Person person;
    readonly string? pictures;
    /// <summary>
    /// How many of the host's errors have been reported. It outlasts a run, so a second run doesn't
    /// count the first one's errors again.
    /// </summary>
    int errorsCounted;

    public Pupil(int width, int height, bool compact, string? pictures)
    {
        // Errors in the client don't throw but gather in host.Errors, where Guard picks them up
        // after the run.
        host = new(width, height) { ThrowsErrors = false, DrawsAtTheEnd = false, FrameTime = 0.1f };
        (person, this.pictures) = (new(host, keys: false), pictures);
        Preferences.DesktopViewEnabled.On = !compact;
        Screens.Build(host.Stage);
        GameRoads.Instance.DrawsAhead = false;
    }

    public void Listen(Heard heard)
    {
        host.FrameTime = 0.05f;
        _ = new Listener(person, heard);
    }

    public int Chapters { get; private set; }
    public int Steps { get; private set; }
    public int Films { get; private set; }
    public int Errors { get; private set; }

    static MainGameScreenManager Table => MainGameScreenManager.Instance;
    static bool InMenu => GameHolder.Instance.GetCurrentGameData() == null && MenuManager.Instance.Live;
    static bool Asked => YesNoActionPanelManager.Instance.Active;

    /// <summary>One lesson leads to the next; the last one ends in the menu.</summary>
    public void TakeAllLessons() => Guard(() =>
    {
        Look("menu");
        // Only the first lesson is chosen in the menu; each later one has to be started by the one
        // before.
        person.Press("Tutorial 0");
        for (var lesson = 0; lesson < Lessons; lesson++)
        {
            AwaitStart(lesson);
            while (AwaitStep(lesson))
            {
                // Panel lessons are numbered one lower than their TutorialStep: step 5 of lesson 2
                // becomes "2-04", while step 5 of lesson 5 stays "5-05".
                Look($"{lesson}-{(lesson < FirstWithBubbles ? Table.TutorialStep - 1 : Table.TutorialStep):00}");
                if (!GoOn(lesson))
                    break;
            }
            // Yes leads on from a lesson that ends in a question. One that ends with a button has
            // already gone on by it.
            if (Asked)
                person.Press("YesNoPanel/Yes").Await(() => !Asked);
            if (Preferences.Tutorial(lesson).On)
                Chapters++;
        }
        AwaitMenu();
        PlayFilms();
        WalkThroughTheMenu();
        // Lessons mustn't leave a saved game in the player's folder. However many files there are,
        // this counts as one error.
        if (Directory.EnumerateFiles(folder.Path, "*.gam*", SearchOption.AllDirectories).Any())
            Count("A lesson has been saved");
    });

    /// <summary>Takes each lesson again and again, one step further each time, and leaves it through the game's menu while the next step begins.</summary>
    public void LeaveAtEveryStep() => Guard(() =>
    {
        host.FrameTime = 0.25f;
        for (var lesson = 0; lesson < Lessons; lesson++)
            for (var (clicks, more) = (0, true); more; clicks++)
            {
                person.Press("Bar/Learn").Press($"Tutorial {lesson}");
                AwaitStart(lesson);
                // Stops early when the lesson ends before the wanted number of clicks; Leave then
                // returns false and the next lesson's turn comes.
                for (var i = 0; i < clicks && AwaitStep(lesson) && GoOn(lesson);)
                    i++;
                // Shifts the moment of leaving by 0 to 0.75 seconds, so that different stages of
                // the change between steps are hit: after 7 clicks it waits 3 frames of 0.25.
                host.Run(clicks % 4 * host.FrameTime);
                more = Leave(lesson);
                if (!more)
                    Console.WriteLine($"lesson {lesson} was left {clicks} times before its end");
                foreach (var left in host.Stage.Root.AllBelow<Arrow>())
                    Count($"{left} is left of lesson {lesson} after {clicks} clicks");
            }
    });

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    static bool Runs(int lesson) => MainGameScreenManager.InstanceOrNull is { InTutorial: true } table && table.Tutorial == lesson;

    void AwaitStart(int lesson) => Await(() => Runs(lesson), $"Lesson {lesson} doesn't begin");

    /// <summary>Waits until the lesson wants a click. It is false when the lesson is over.</summary>
    bool AwaitStep(int lesson)
    {
        // A question or the end of the lesson also ends the wait, so that it doesn't time out
        // there. The text is made before the wait and names the step at which it began.
        Await(() => Waits(lesson) || Asked || !Table.InTutorial, $"Lesson {lesson} stands still at step {Table.TutorialStep}");
        return Waits(lesson);
    }

    /// <summary>
    /// While a question is open no lesson waits, since the question has to be answered first. Panel
    /// lessons want a click when the turn can be ended or the panel has its forward button.
    /// </summary>
    static bool Waits(int lesson) => !Asked && (lesson < FirstWithBubbles
        ? TutorialManager.InstanceOrNull is { Running: true } panels && (EndTurnButton.Instance.Active || panels.Panel.Forward != null)
        : TutorialManager2.InstanceOrNull is { Advance: true });

    /// <summary>False when that was the lesson's last button.</summary>
    bool GoOn(int lesson)
    {
        // The order matters: a deed with a target is clicked before the turn is ended, and the
        // forward button is left for the end, as it closes the lesson.
        if (lesson >= FirstWithBubbles)
            host.Click(TutorialManager2.Instance.Bubble.Sheet.Centre);
        else if (TutorialManager.Instance.Deed.Target != null)
            person.Press("Invitation/Glow");
        else if (TutorialManager.Instance.Panel.Forward == null)
            person.Confirm();
        else
        {
            person.Press(lesson == FirstWithBubbles - 1 ? "Lesson/Further" : "Lesson/Next");
            return false;
        }
        return !Asked;
    }

    /// <summary>False when the lesson had come to its end, and perhaps the next one has begun.</summary>
    bool Leave(int lesson)
    {
        Await(() => Asked || InMenu && MessageManager.Instance.Idle || person.Offered("LessonMenu") != null, "The way to the game's menu is shut");
        if (person.Offered("LessonMenu") is { } menu)
            host.Click(menu.Centre);      // the last question may come in between
        host.Run(1);
        // Read before the answers below, because they end the lesson. It is false if a question
        // has come up or another lesson runs.
        var middle = !Asked && Runs(lesson);
        if (Asked)
            person.Press("YesNoPanel/No");
        else if (Table.InTutorial)
            person.Press("InGameMenu/Leave");
        AwaitMenu();
        return middle;
    }

    /// <summary>Watches each film of the help pages to its end.</summary>
    void PlayFilms()
    {
        foreach (var term in Localization.Terms.Where(term => term.Contains("_URL_", StringComparison.Ordinal)))
            if (Localization.Optional(term) is { Length: > 0 } film && !VideoPlayerManager.CanShow(film))
                Count($"{term} names {film}, which isn't there");
        person.Press("Bar/Learn");
        var (view, page) = (VideoPlayerManager.Instance.View, TutorialMenuManager2.Instance);
        foreach (var (filter, button) in new[] { (TutorialMenuManager2.FilterType.Controls, "Video "), (TutorialMenuManager2.FilterType.FAQs, "Play") })
        {
            page.SetFilterAndToggle(filter);
            host.Run(0.5);
            // The list is made before the first click, so that what the clicks change in the scene
            // can't disturb the search.
            foreach (var film in page.Content.AllBelow<Button>().Where(found => found.Object.Name.StartsWith(button, StringComparison.Ordinal)).ToList())
            {
                film.Click();
                var length = view.Length.TotalSeconds;
                if (length is 0 or > LongestFilm)
                    Count($"The film of {film.Object.Path} takes {length:N1} s");
                // Ends when the film has played once or has stopped; TimesPlayed then tells a full
                // showing from one that broke off.
                host.Until(() => view.TimesPlayed > 0 || !view.Playing, seconds: 10_000);       // reading takes real time, which the scene's outruns
                if (view.TimesPlayed == 0)
                    Count($"The film of {film.Object.Path} breaks off");
                host.Type(Key.Escape).Run(0.5);
                Films++;
            }
        }
        page.SetFilterAndToggle(TutorialMenuManager2.FilterType.Rules);
    }

    void WalkThroughTheMenu()
    {
        person.Press("Bar/Learn");
        Look("menu-after");
        person.Press("Action 0");
        Look("walk-0");
        person.Press("Setup walk/Continue");
        var walk = LorvaneSetupTutorialManager.Instance;
        while (walk.Shown)
        {
            Await(() => walk.Armed, $"The walk stands still at {walk.CurrentStep}");
            // "walk-0" was taken before Continue, and the steps after it are numbered one below
            // CurrentStep, so step 2 gives "walk-1".
            Look($"walk-{(int)walk.CurrentStep - 1}");
            host.Click(host.Stage.Screen.Size / 2);
        }
        // The walk has to lead into lesson 4, which is left at once to get back to the menu.
        Await(() => Waits(FirstWithBubbles) && Table.Tutorial == FirstWithBubbles, "The walk doesn't end in the lesson on the extended board");
        Chapters++;
        Leave(FirstWithBubbles);
    }

    void AwaitMenu() => Await(() => InMenu && person.Offered("Bar/Learn") != null, "The menu doesn't come back");

    /// <summary>
    /// Lets the client run until the condition holds. On a timeout it throws with the promises
    /// still open, which show what the client was waiting for.
    /// </summary>
    void Await(Func<bool> holds, string otherwise)
    {
        if (!person.Await(holds, LongestSilence))
            throw new Fault(FaultKind.Stuck, $"{otherwise}\n{OpenPromises.Describe()}");
    }

    void Look(string step)
    {
        // Takes the pointer away, so that hovering at the last click doesn't affect the checks or
        // the picture.
        host.Stage.Events.LosePointer();
        host.Run(pictures == null ? 1 : 2.5);
        if (!step.StartsWith("menu", StringComparison.Ordinal))
            Steps++;
        foreach (var flaw in Checks.CutTexts(host.Stage).Concat(Flaws()).ToList())
            Count($"{step}: {flaw}");
        if (pictures != null)
            host.SavePng(Path.Combine(pictures, step + ".png"));
    }

    /// <summary>
    /// Finds arrows whose middle lies outside the window, panels that cover an arrow's target or
    /// reach below the window, masks without a hole for their target, and bubbles that hide what
    /// they show. Without a panel its comparisons are false and yield nothing.
    /// </summary>
    IEnumerable<string> Flaws()
    {
        var (root, window) = (host.Stage.Root, SKRect.Create(host.Stage.Screen.Width, host.Stage.Screen.Height));
        var panel = new Spot("Panel", () => [TutorialManager.InstanceOrNull?.Panel.Object]).Area;
        foreach (var arrow in root.AllBelow<Arrow>().Where(arrow => arrow.Target != null))
        {
            if (arrow.Area is not { } area || !window.Contains(area.MidX, area.MidY))
                yield return $"No arrow is seen at {arrow.Target!.Name}";
            else if (panel?.IntersectsWith(arrow.Target!.Area!.Value) == true)
                yield return $"The panel covers {arrow.Target.Name}";
        }
        if (panel?.Bottom >= window.Bottom)
            yield return "The panel reaches out of the window";

        foreach (var bubble in root.AllBelow<SpeechBubble>())
        {
            if (bubble.Mask is { Target: { } lit, Holes: [] } && lit != Spot.Nothing)
                yield return $"The mask has no hole for {lit.Name}";
            if (bubble.Sheet.Active && bubble.Shown.Exists(bubble.Area.IntersectsWith))
                yield return "The bubble covers what it shows";
        }
    }

    /// <summary>
    /// Only a Fault is caught; other exceptions go through to the caller. The host's errors are
    /// counted whether or not the deed came to its end.
    /// </summary>
    void Guard(Action deed)
    {
        try
        {
            deed();
        }
        catch (Fault fault)
        {
            Count(fault.Message);
            if (pictures != null)
                host.SavePng(Path.Combine(pictures, "fault.png"));
        }
        for (var errors = host.Errors; errorsCounted < errors.Count; errorsCounted++)
            Count($"{errors[errorsCounted].Text} {errors[errorsCounted].Exception}");
    }

    void Count(string error)
    {
        Errors++;
        Console.WriteLine("error: " + error);
    }
}
